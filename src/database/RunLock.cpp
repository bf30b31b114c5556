#include "database/RunLock.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QDir>
#include <QFileInfo>
#include <QLockFile>
#include <QRegularExpression>
#include "core/Exceptions.h"
#include "core/Files.h"
#include "core/ILogging.h"
#include "core/Platform.h"

static int gRunNumber = 0;
static std::unique_ptr<QLockFile> gRunLock;

QString VersionPath() {
    const auto version = GetFileVersionText(QCoreApplication::applicationFilePath(), 0);
    return JoinPath(GetLocalAppDataProductPath(), QStringLiteral("V%1/").arg(version));
}

std::unique_ptr<QLockFile> LockFile(const QString& aFile) {
    auto lock = std::make_unique<QLockFile>(aFile);
    // From then on only the system's own lock counts. It ends with the program, whatever became of the file.
    lock->setStaleLockTime(1000);
    return lock;
}

bool IsLockedByOther(const QString& aFile) {
    const auto lock = LockFile(aFile);
    // One that nobody has is removed with the object, or stays in a folder that can't be written.
    // An empty one was left by a program that was killed at its start.
    return QFileInfo::exists(aFile) && !lock->tryLock(0) && lock->error() == QLockFile::LockFailedError &&
           QFileInfo(aFile).size() > 0;
}

static QString RunLock(int aNumber) { return VersionPath() + QStringLiteral("Run%1.lock").arg(aNumber); }

int RunTimeStamp() {
    if (gRunLock) return gRunNumber;
    QDir().mkpath(VersionPath());
    const auto now = QDateTime::currentDateTime();
    const auto date = now.date();
    const auto time = now.time();
    gRunNumber = date.month() * 1296000 + date.day() * 43200 + time.hour() * 1800 + time.minute() * 30 + time.second();
    for (gRunLock = LockFile(RunLock(gRunNumber)); !gRunLock->tryLock(0); gRunLock = LockFile(RunLock(++gRunNumber)))
        if (gRunLock->error() != QLockFile::LockFailedError) {  // no access: a higher number wouldn't help
            if (gLogging) gLogging->Error(VersionPath() + QStringLiteral(" can't be written"));
            break;
        }
    return gRunNumber;
}

void EndRun() { gRunLock.reset(); }

bool IsRunActive(int aNumber) { return (gRunLock && aNumber == gRunNumber) || IsLockedByOther(RunLock(aNumber)); }

static int NumberAtEnd(const QString& aName) {
    static const QRegularExpression digits(QStringLiteral("(\\d+)$"));
    return digits.match(QFileInfo(aName).completeBaseName()).captured(1).toInt();
}

bool IsOfOtherRun(const QString& aFile) {
    const int number = NumberAtEnd(aFile);
    return number != gRunNumber && IsRunActive(number);
}

void DeleteEndedRunLocks() {
    for (const auto& lock : GetFolderFiles(VersionPath(), QStringLiteral("Run*.lock"), false)) IsOfOtherRun(lock);
}

void DeleteLeftovers(const QString& aFolder, const QString& aPattern, int aHours) {
    const auto before = QDateTime::currentDateTime().addSecs(-3600LL * aHours);
    const auto entries =
        QDir(aFolder).entryInfoList({aPattern}, QDir::AllEntries | QDir::NoDotAndDotDot | QDir::Hidden);
    for (const auto& entry : entries) {
        if (entry.lastModified() > before || IsRunActive(NumberAtEnd(entry.fileName()))) continue;
        try {
            if (entry.isDir())
                DeleteFolder(entry.filePath(), gLogging.get());
            else
                DeleteFileSafe(entry.filePath());
        } catch (const TSystem_Exception&) {}  // logged; tried again at the next start
    }
}
