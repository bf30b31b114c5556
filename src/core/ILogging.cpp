#include "core/ILogging.h"

#include "core/TProgramStatus.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <cstdio>
#include <mutex>

namespace {

class TLogging : public ILogging {
public:
    TLogging() {
        const QString target = qEnvironmentVariable("VELMORA_LOG");
        if (target.isEmpty()) return;
        if (target != "-") {
            fFile.setFileName(target);
            if (fFile.open(QIODevice::Append)) return;
            std::fprintf(stderr, "%s: %s\n", qUtf8Printable(target), qUtf8Printable(fFile.errorString()));
        }
        fFile.open(stderr, QIODevice::WriteOnly);
    }
    void Initialize(const QString& aTimeStamp, const QString& aName) override {
        fName = aName;
        WriteLine(fFile, aName + ' ' + aTimeStamp);
    }
    void Write(TLevel aLevel, const QString& aText) override {
        static const char* const names[] = {"FATAL: ", "ERROR: ", "WARN: ", "DEBUG: "};
        if (fFile.isOpen())
            WriteLine(fFile, QDateTime::currentDateTime().toString(QStringLiteral("yyyy-MM-dd HH:mm:ss.zzz ")) +
                                 names[int(aLevel)] + aText);
    }
    void WriteToConsole(const QString& aLine) override {
        QFile console;
        if (fFile.isOpen() && console.open(stderr, QIODevice::WriteOnly)) WriteLine(console, aLine);
    }
    void WriteToTemp(const QString& aContents, const QString& aFile) override {
        if (!gProgramStatus.TestModus) return;
        QFile file(QDir::temp().filePath(aFile.isEmpty() ? fName + ".txt" : QFileInfo(aFile).fileName()));
        if (!file.open(QIODevice::WriteOnly) || file.write(aContents.toUtf8()) < 0)
            Warn(file.fileName() + ": " + file.errorString());
    }

private:
    void WriteLine(QFile& aTarget, const QString& aLine) {
        const std::lock_guard lock(fMutex);
        if (!aTarget.isOpen()) return;
        aTarget.write(aLine.toUtf8() + '\n');
        aTarget.flush();
    }
    std::mutex fMutex;
    QFile fFile;  // closed: nothing is logged
    QString fName = QStringLiteral("Velmora_Logging");
};

QString WithException(const QString& aText, const std::exception& aException) {
    const QString reason = QString::fromUtf8(aException.what());
    return aText.isEmpty() ? reason : aText + " - " + reason;
}

}  // namespace

std::shared_ptr<ILogging> CreateLogging() { return std::make_shared<TLogging>(); }

void ILogging::Fatal(const std::exception& aException, const QString& aText) {
    Write(TLevel::Fatal, WithException(aText, aException));
}
void ILogging::Error(const std::exception& aException, const QString& aText) {
    Write(TLevel::Error, WithException(aText, aException));
}
void ILogging::Warn(const std::exception& aException, const QString& aText) {
    Write(TLevel::Warn, WithException(aText, aException));
}

void DeveloperMessage(const QString& aText) {
    if (gLogging) gLogging->Warn(aText);
    if (!gProgramStatus.TestModus || !gShowDeveloperMessage || !qApp) return;
    QMetaObject::invokeMethod(qApp, [aText] {
        if (gShowDeveloperMessage) gShowDeveloperMessage(aText);
    });
}
