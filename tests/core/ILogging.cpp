#include "core/ILogging.h"

#include <gtest/gtest.h>

#include <QFile>
#include <QRegularExpression>
#include <QTemporaryDir>

#include "core/Exceptions.h"

TEST(Logging, WritesLinesToTheFileThatTheEnvironmentNames) {
    const QTemporaryDir folder;
    const QString name = folder.filePath("Prüfung.log");
    qputenv("VELMORA_LOG", name.toLocal8Bit());
    const auto log = CreateLogging();
    qunsetenv("VELMORA_LOG");
    log->Initialize("4711", "Velmora_Logging");
    log->Error(TSystem_Exception(QStringLiteral("Gerät fehlt")), "reading");
    log->Warn("slow");
    log->Fatal(std::runtime_error("end"));

    QFile file(name);
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    const QString time = R"(\d{4}-\d\d-\d\d \d\d:\d\d:\d\d\.\d{3} )";
    const QRegularExpression expected("^Velmora_Logging 4711\n" + time + "ERROR: reading - Gerät fehlt\n" + time +
                                      "WARN: slow\n" + time + "FATAL: end\n$");
    const QString text = QString::fromUtf8(file.readAll());
    EXPECT_TRUE(expected.match(text).hasMatch()) << qPrintable(text);
}
