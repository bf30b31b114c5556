#pragma once

#include <QString>

// What the operating system knows. Paths use '/', folders end with it.

QString GetWindowsUserName();          // login name; raises TSystem_Exception when there is none
QString GetLocalAppDataProductPath();  // the user's own data of this program; not created here
// Folders by number: 1 cache, 5 desktop, 8 fonts, 10 local application data, 13 documents, 16 program menu,
// 22 templates, 23 temporary files. 24 is the login name, all others are "".
QString GetWindowsFolderPath(int aNumber);
bool ShellExecuteOpen(const QString& aFileOrUrl);  // http, https, mailto and existing local paths; a failure is logged

// Values that other software of the maker reads or leaves. Raise TSystem_Exception when there is no access.
bool IsMsiInstallation();  // an installer package looks after updates
void SetRegKeysForExternalSoftware(const QString& aVersion);

struct TFileVersionInfo {
    QString Comments, CompanyName, FileDescription, FileVersion, InternalName, OriginalFilename, ProductName,
        ProductVersion;
};
TFileVersionInfo ReadFileVersionInfo(const QString& aFile);  // filled for the running program, else empty
// 0 FileVersion without a fourth part "0", 1 ProductVersion, 2 Comments
QString GetFileVersionText(const QString& aFile, int aKind);
