// Runs the tests of a folder without a screen, in plain English and in a home of their own.
#include <gtest/gtest.h>

#include <QApplication>
#include <QFont>
#include <QTemporaryDir>

int main(int aCount, char** aArguments) {
    const QTemporaryDir home;
    for (const char* name : {"HOME", "XDG_DATA_HOME", "XDG_CONFIG_HOME", "XDG_CACHE_HOME", "XDG_RUNTIME_DIR"})
        qputenv(name, home.path().toUtf8());
    qputenv("LC_ALL", "C.UTF-8");
    qunsetenv("LANGUAGE");
    if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(aCount, aArguments);
    application.setFont(QFont("Liberation Sans", 9));  // texts are equally wide on every machine
    testing::InitGoogleTest(&aCount, aArguments);
    return RUN_ALL_TESTS();
}
