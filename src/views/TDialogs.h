#pragma once

#include <QApplication>
#include <QPointer>
#include <QWidget>
#include "interfaces/IDialogs.h"

// A dialog belongs to what outlives it: the preview that opened it, else the main window. Pop-ups come and go meanwhile.
QWidget* DialogOwner();
inline QPointer<QWidget> gPreview;  // null: none is shown

// Gives the keyboard back to the window that had it: after a dialog some desktops activate the main window, also where a
// pop-up is open. Stands before the dialog, so that it outlives it.
class TKeepActiveWindow {
public:
    TKeepActiveWindow() : fWindow(QApplication::activeWindow()) {}
    ~TKeepActiveWindow() {
        if (fWindow) fWindow->activateWindow();
    }
    Q_DISABLE_COPY_MOVE(TKeepActiveWindow)

private:
    const QPointer<QWidget> fWindow;
};

// Message boxes and file dialogs.
class TDialogs : public IDialogs {
public:
    void ShowInformation(const QString& aText) override;
    void ShowWarning(const QString& aText) override;
    bool Confirm(const QString& aText) override;
    QString GetSaveFileName(const QString& aExtension, const QString& aProposal) override;
    QString GetOpenFileName(const QString& aExtension) override;
};
