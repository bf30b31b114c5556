#pragma once

#include <QStringList>
#include <memory>

class ILogging;

bool CheckFileExists(const QString& aFile);  // a file, not a folder
// exactly one '/' between; an empty part gives the other
QString JoinPath(const QString& aFirst, const QString& aSecond);
QString ExtractFolder(const QString& aFile);         // "a/b.txt" → "a/"
QString GetParentFolder(const QString& aPath);       // "a/b" → "a"; "" stays ""
QString ExtractLastPathPart(const QString& aPath);   // "a/b/" → "b"; also GetLastPathPart
QString ExtractFileExtension(const QString& aPath);  // ".xpd"; the last part itself when it has no dot
// ignores the case of names; "" when missing
QString FindInstalledFile(const QString& aFolder, const QString& aRelative);
// full paths of files, sorted; "*" matches all; case ignored
QStringList GetFolderFiles(const QString& aFolder, const QString& aPattern, bool aRecursive);
// the same for folders, which callers also ask GetFolderFiles for
QStringList GetSubFolders(const QString& aFolder, const QString& aPattern, bool aRecursive);
bool DeleteFileSafe(const QString& aFile);  // false when missing or locked, never raises
// with content, links are removed and not followed; true when missing; failure: log and TSystem_Exception "Error deleting directory: …"
bool DeleteFolder(const QString& aFolder, ILogging* aLogging);

class TFileWriter {  // UTF-8; the former file stays until Commit succeeds
public:
    bool Initialize(const QString& aPath, bool aOverwrite);      // false: append
    void WriteNoTimestamp(const QString& aText, bool aNewLine);  // CR LF when asked
    bool Commit();                                               // writes, flushes, renames
    QString Error() const;  // "No access to file, seems to be in use already." + the system's text
};
