#pragma once

#include <QString>
#include <memory>

// Dialogs for folders without widgets. Texts may hold keys and CR LF.
class IDialogs {
public:
    virtual ~IDialogs() = default;
    virtual void ShowInformation(const QString& aText) = 0;  // both wait for OK
    virtual void ShowWarning(const QString& aText) = 0;
    virtual bool Confirm(const QString&) { return false; }  // Yes or Cancel
    // Both give "" when cancelled, else a name with the extension ("csv"). aProposal: just a name, or the caller's own
    // file, which may be replaced without a question.
    virtual QString GetSaveFileName(const QString& aExtension, const QString& aProposal = {}) = 0;  // may be replaced
    virtual QString GetOpenFileName(const QString& /*aExtension*/) { return {}; }
};
inline std::unique_ptr<IDialogs> gDialogs;
