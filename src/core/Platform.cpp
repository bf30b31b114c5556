#include "core/Platform.h"

#include <QCoreApplication>
#include <QDesktopServices>
#include <QDir>
#include <QFileInfo>
#include <QSettings>
#include <QStandardPaths>
#include <QUrl>
#ifdef Q_OS_UNIX
#include <fcntl.h>
#include <pwd.h>
#include <unistd.h>
#endif

#include "core/Exceptions.h"
#include "core/ILogging.h"

namespace {

constexpr auto Maker = "Vanto", Product = "Velmora";

#ifdef Q_OS_UNIX
// Names of folders are any bytes, but a QString can't hold those that aren't UTF-8. An open folder has another name.
QString FolderName(const char* aVariable) {
    static QHash<QByteArray, int> open;
    const QByteArray path = qgetenv(aVariable);
    if (QFile::encodeName(QFile::decodeName(path)) == path) return {};  // as usual
    if (!open.contains(path)) open[path] = ::open(path.constData(), O_PATH | O_DIRECTORY | O_CLOEXEC);
    return QStringLiteral("/proc/%1/fd/%2/").arg(getpid()).arg(open[path]);
}
#endif

void RequireAccess(const QSettings& aSettings) {
    if (aSettings.status() != QSettings::NoError)
        throw TSystem_Exception(QStringLiteral("No access to the settings in ") + aSettings.fileName());
}

}  // namespace

QString GetWindowsUserName() {
#ifdef Q_OS_UNIX
    passwd entry;
    passwd* found = nullptr;
    char texts[4096];
    getpwuid_r(getuid(), &entry, texts, sizeof texts, &found);
    const QString name = found ? QString::fromLocal8Bit(found->pw_name) : QString();
#else
    const QString name = qEnvironmentVariable("USERNAME");
#endif
    if (name.isEmpty()) throw TSystem_Exception(QStringLiteral("The system gives no name for the current user."));
    return name;
}

QString GetLocalAppDataProductPath() { return GetWindowsFolderPath(10) + QStringLiteral("%1/%2/").arg(Maker, Product); }

QString GetWindowsFolderPath(int aNumber) {
    static const QHash<int, QStandardPaths::StandardLocation> locations = {
        {1, QStandardPaths::GenericCacheLocation}, {5, QStandardPaths::DesktopLocation},
        {8, QStandardPaths::FontsLocation},        {10, QStandardPaths::GenericDataLocation},
        {13, QStandardPaths::DocumentsLocation},   {16, QStandardPaths::ApplicationsLocation},
        {22, QStandardPaths::TemplatesLocation},   {23, QStandardPaths::TempLocation}};
    if (aNumber == 24) {
        try {
            return GetWindowsUserName();
        } catch (const TSystem_Exception&) { return QStringLiteral("User name unknown"); }
    }
    if (!locations.contains(aNumber)) return {};
#ifdef Q_OS_UNIX
    if (aNumber == 10) {
        if (const QString data = FolderName("XDG_DATA_HOME"); !data.isEmpty()) return data;
        if (const QString home = FolderName("HOME"); !home.isEmpty() && !qEnvironmentVariableIsSet("XDG_DATA_HOME"))
            return home + QStringLiteral(".local/share/");
    }
#endif
    const QString folder = QStandardPaths::writableLocation(locations[aNumber]);
    return folder.isEmpty() || folder.endsWith(u'/') ? folder : folder + u'/';
}

bool ShellExecuteOpen(const QString& aFileOrUrl) {
    static const QStringList schemes = {"http", "https", "mailto"};
    const bool isPath = QFileInfo::exists(aFileOrUrl);
    const QUrl url = isPath ? QUrl::fromLocalFile(QFileInfo(aFileOrUrl).absoluteFilePath()) : QUrl(aFileOrUrl);
    if ((isPath || schemes.contains(url.scheme())) && QDesktopServices::openUrl(url)) return true;
    if (gLogging) gLogging->Warn(QStringLiteral("could not be opened: ") + aFileOrUrl);
    return false;
}

bool IsMsiInstallation() {
#ifdef Q_OS_WIN
    // Installer packages write into the 32-bit part of the registry, also for a 64-bit program.
    const QSettings machine(QStringLiteral("HKEY_LOCAL_MACHINE\\SOFTWARE\\Wow6432Node\\%1\\%2").arg(Maker, Product),
                            QSettings::NativeFormat);
#else
    const QSettings machine(QSettings::SystemScope, Maker, Product);
#endif
    RequireAccess(machine);
    return machine.value("CheckForUpdate").toString() == u"1";
}

void SetRegKeysForExternalSoftware(const QString& aVersion) {
    QSettings user(QSettings::UserScope, Maker, Product);
    user.setValue("Version", aVersion);
    user.setValue("BinDirectory", QDir::toNativeSeparators(QCoreApplication::applicationFilePath()));
    user.sync();
    RequireAccess(user);
}

TFileVersionInfo ReadFileVersionInfo(const QString& aFile) {
    TFileVersionInfo info;
    if (QFileInfo(aFile) != QFileInfo(QCoreApplication::applicationFilePath())) return info;
    info.CompanyName = Maker;
    info.ProductName = info.InternalName = info.OriginalFilename = Product;
    info.FileDescription = QStringLiteral(VELMORA_DESCRIPTION);
    info.FileVersion = info.ProductVersion = QStringLiteral(VELMORA_VERSION);
    return info;
}

QString GetFileVersionText(const QString& aFile, int aKind) {
    const TFileVersionInfo info = ReadFileVersionInfo(aFile);
    switch (aKind) {
        case 0: {
            const bool isRelease = info.FileVersion.count(u'.') == 3 && info.FileVersion.endsWith(QStringLiteral(".0"));
            return isRelease ? info.FileVersion.chopped(2) : info.FileVersion;
        }
        case 1:
            return info.ProductVersion;
        case 2:
            return info.Comments;
        default:
            return {};
    }
}
