#pragma once

#include "model/TMotionProfileList.h"
#include "model/TProject.h"

// The project that the user edits, and the one read from a file.
class TProjectDataManager {
public:
    TProject Project_Input{TProjectMode::PmmInput};
    TProject Project_Loaded{TProjectMode::PmmLoad};
    QString LoadedProject_File;  // full path; empty: none
    bool IsProjectLoaded() const { return !LoadedProject_File.isEmpty(); }
    // Another program wrote it and will write it again: it is opened, never saved. The quotation system reads its own.
    bool IsExchangeFile() const;
    bool HasOwnFile() const { return IsProjectLoaded() && !IsExchangeFile(); }
    void SetFile(const QString& aFile);                 // that was opened or saved just now
    bool IsOwnFileChanged(const QString& aFile) const;  // whether it is that one, and others have changed it since

    void CopyInputIntoLoaded();
    void CopyLoadedIntoInput();
    bool IsModifiedLoadedProject() const;

private:
    QByteArray fFileHash;
    TMotionProfileList fLoadedSteps;  // the detailed profile when the project was begun, loaded or saved
};
inline std::unique_ptr<TProjectDataManager> gProjectDataManager;
