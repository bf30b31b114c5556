#pragma once

#include "interfaces/IDialogs.h"

// Message boxes and file dialogs over the window in use.
class TDialogs : public IDialogs {
public:
    void ShowInformation(const QString& aText) override;
    void ShowWarning(const QString& aText) override;
    bool Confirm(const QString& aText) override;
    QString GetSaveFileName(const QString& aExtension, const QString& aProposal) override;
    QString GetOpenFileName(const QString& aExtension) override;
};
