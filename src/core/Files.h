#pragma once

#include <QFile>
#include <QStringList>
#include <memory>

class ILogging;

// Texts of paths: '\' is read like '/', results hold '/' only.
QString JoinPath(const QString& aFirst, const QString& aSecond);  // one '/' between; an empty part gives the other
QString ExtractFolder(const QString& aFile);                      // "a/b.txt" → "a/"
QString GetParentFolder(const QString& aPath);                    // "a/b" → "a"; "a" → ""
QString ExtractLastPathPart(const QString& aPath);                // "a/b/" → "b"
QString ExtractFileExtension(const QString& aPath);               // ".xpd"; the last part itself when it has no dot

bool CheckFileExists(const QString& aFile);  // a file, not a folder
// Full path of a file or folder, whatever the case of its name on the disk; "" when missing.
QString FindInstalledFile(const QString& aFolder, const QString& aRelative);
// Sorted full paths of files or folders by name ("*.xpd"), without regard to case.
QStringList GetFolderFiles(const QString& aFolder, const QString& aPattern, bool aRecursive);
QStringList GetSubFolders(const QString& aFolder, const QString& aPattern, bool aRecursive);

bool DeleteFileSafe(const QString& aFile);  // false when missing or locked, never raises
// With its content; links are removed, not followed. True also when there is none; raises TSystem_Exception on failure.
bool DeleteFolder(const QString& aFolder, ILogging* aLogging);

// All of it, as far as the disk; else the system's reason. For files that are open as Unbuffered.
QString WriteToDisk(QFileDevice& aFile, const QByteArray& aContents);

QString RenameFile(const QString& aFrom, const QString& aTo);  // replaces aTo in one step; else the system's reason

// Writes a text file in UTF-8. Nothing is saved before Commit has answered true; until then, and after a failure,
// the former file stays as it was. What a program that was killed while saving has left goes with the next save.
class TFileWriter {
public:
    bool Initialize(const QString& aPath, bool aOverwrite);        // false: append
    void WriteNoTimestamp(const QString& aText, bool aNewLine);    // a new line is CR LF
    void Write(const QByteArray& aBytes) { fContents += aBytes; }  // for other encodings
    bool Commit();
    QString Error() const { return fError; }  // for the user, with the system's reason

private:
    bool Fail(const QString& aText);

    struct TUnfinished : QFile {
        using QFile::QFile;
        ~TUnfinished() override { remove(); }
    };
    std::unique_ptr<TUnfinished> fFile;
    QString fPath, fTarget;  // as given; behind a link the file itself
    QByteArray fContents;
    QString fError;
};
