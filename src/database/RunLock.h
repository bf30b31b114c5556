#pragma once

#include <QLockFile>
#include <memory>

std::unique_ptr<QLockFile> LockFile(const QString& aFile);  // free when the program that had it has ended
bool IsLockedByOther(const QString& aFile);

// Each running program of this version holds a number of its own by a lock file in its version folder.
QString VersionPath();  // the user's own data for this program version, '/' at the end
// Number of this run, in names of tables and folders: month·1296000 + day·43200 + hour·1800 + minute·30 + second, or the
// next free one when another running program has it. Taken at the first call.
int RunTimeStamp();
void EndRun();  // gives it back
bool IsRunActive(int aNumber);
bool IsOfOtherRun(const QString& aFile);  // that runs and has its number at the end of the name
void DeleteEndedRunLocks();
// Removes what ended runs left: files or folders named pattern + run number in the folder, at least so old.
void DeleteLeftovers(const QString& aFolder, const QString& aPattern, int aHours = 0);
