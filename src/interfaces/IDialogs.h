#pragma once

#include <QString>
#include <memory>

// Dialogs for folders without widgets. Texts may hold keys and CR LF.
class IDialogs {
public:
    virtual ~IDialogs() = default;
    virtual void ShowInformation(const QString& aText) = 0;  // both wait for OK
    virtual void ShowWarning(const QString& aText) = 0;
    virtual bool Confirm(const QString&) { return false; }           // Yes or Cancel
    virtual QString GetSaveFileName(const QString& aExtension) = 0;  // "csv"; "" when cancelled
};
inline std::unique_ptr<IDialogs> gDialogs;
