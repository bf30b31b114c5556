#include "core/Platform.h"

#include <gtest/gtest.h>

#include <QCoreApplication>
#include <QDesktopServices>
#include <QFileInfo>
#include <QSettings>
#include <QTemporaryDir>
#include <QUrl>

#include "core/Exceptions.h"

namespace {

TEST(Platform, ReadsWhoLooksAfterUpdates) {
    const QTemporaryDir folder;
    QSettings::setPath(QSettings::NativeFormat, QSettings::SystemScope, folder.path());
    EXPECT_FALSE(IsMsiInstallation());
    for (const char* value : {"1", "0", " 1", ""}) {
        QSettings(QSettings::SystemScope, "Vanto", "Velmora").setValue("CheckForUpdate", value);
        EXPECT_EQ(IsMsiInstallation(), QString(value) == "1") << value;
    }
    QSettings::setPath(QSettings::NativeFormat, QSettings::SystemScope, "/etc/xdg");
}

TEST(Platform, LeavesVersionAndProgramForOthers) {
    SetRegKeysForExternalSoftware("1.2.3");
    const QSettings user(QSettings::UserScope, "Vanto", "Velmora");
    EXPECT_EQ(user.value("Version").toString(), "1.2.3");
    EXPECT_EQ(user.value("BinDirectory").toString(), QCoreApplication::applicationFilePath());

    QSettings::setPath(QSettings::NativeFormat, QSettings::UserScope, "/dev/null/none");
    EXPECT_THROW(SetRegKeysForExternalSoftware("1.2.3"), TSystem_Exception);
    QSettings::setPath(QSettings::NativeFormat, QSettings::UserScope, qEnvironmentVariable("XDG_CONFIG_HOME"));
}

TEST(Platform, KnowsFoldersAndUser) {
    EXPECT_EQ(GetLocalAppDataProductPath(), qEnvironmentVariable("XDG_DATA_HOME") + "/Vanto/Velmora/");
    EXPECT_EQ(GetWindowsFolderPath(10), qEnvironmentVariable("XDG_DATA_HOME") + '/');
    for (const int number : {-1, 2, 17, 28}) EXPECT_EQ(GetWindowsFolderPath(number), "");
    EXPECT_EQ(GetWindowsFolderPath(24), GetWindowsUserName());
}

TEST(Platform, KnowsItsOwnVersionOnly) {
    const QString program = QCoreApplication::applicationFilePath();
    EXPECT_EQ(GetFileVersionText(program, 0).count('.'), 2);
    EXPECT_EQ(ReadFileVersionInfo(program).ProductName, "Velmora");
    EXPECT_EQ(GetFileVersionText("/bin/sh", 0), "");
}

class TOpened : public QObject {
    Q_OBJECT
public:
    QList<QUrl> Urls;
public slots:
    void Open(const QUrl& aUrl) { Urls.append(aUrl); }
};

TEST(Platform, OpensWebAddressesAndExistingPathsOnly) {
    TOpened opened;
    const QStringList schemes = {"http", "https", "mailto", "file", "ftp"};
    for (const QString& scheme : schemes) QDesktopServices::setUrlHandler(scheme, &opened, "Open");
    const QTemporaryDir folder;
    for (const QString& target : {QString("https://example.org/a?b=1"), QString("mailto:a@example.org"), folder.path()})
        EXPECT_TRUE(ShellExecuteOpen(target)) << qPrintable(target);
    for (const QString& target : {QString("ftp://example.org"), folder.path() + "/missing", QString("file:///missing")})
        EXPECT_FALSE(ShellExecuteOpen(target)) << qPrintable(target);
    EXPECT_EQ(opened.Urls.size(), 3);
    for (const QString& scheme : schemes) QDesktopServices::unsetUrlHandler(scheme);
}

}  // namespace

#include "Platform.moc"
