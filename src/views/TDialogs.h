#pragma once

#include <QPointer>
#include <QWidget>
#include "interfaces/IDialogs.h"

// A dialog belongs to what outlives it: the preview that opened it, else the main window. Pop-ups come and go meanwhile.
QWidget* DialogOwner();
inline QPointer<QWidget> gPreview;  // null: none is shown

// After a dialog some desktops give the keyboard to the main window, also where a pop-up is open: the pop-up gets it back.
void ActivatePopUp();

// Message boxes and file dialogs.
class TDialogs : public IDialogs {
public:
    void ShowInformation(const QString& aText) override;
    void ShowWarning(const QString& aText) override;
    bool Confirm(const QString& aText) override;
    QString GetSaveFileName(const QString& aExtension, const QString& aProposal) override;
    QString GetOpenFileName(const QString& aExtension) override;
};
