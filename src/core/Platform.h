#pragma once

#include <QString>

// What the operating system knows. Paths use '/' and folders end with it.

struct TFileVersionInfo {
    QString Comments, CompanyName, FileDescription, FileVersion, InternalName, LegalCopyright, LegalTrademarks,
        OriginalFilename, ProductName, ProductVersion;
};

QString GetWindowsUserName();                                // TSystem_Exception when there is none
QString GetLocalAppDataProductPath();                        // not created here
int GetWindowsMajorVersion();                                // 10 on every system
bool ShellExecuteOpen(const QString& aFileOrUrl);            // http, https, mailto and existing local paths only
TFileVersionInfo ReadFileVersionInfo(const QString& aFile);  // filled for the own program, else empty
QString GetFileVersionText(const QString& aFile,
                           int aKind);  // 0 FileVersion without a fourth part "0", 1 ProductVersion, 2 Comments
