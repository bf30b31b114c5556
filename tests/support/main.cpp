// Runs the tests of a folder without a screen and without touching the user's own data.
#include <gtest/gtest.h>

#include <QTemporaryDir>
#ifdef WITH_WIDGETS
#include <QApplication>
using TTestApplication = QApplication;
#else
#include <QGuiApplication>
using TTestApplication = QGuiApplication;
#endif

int main(int aCount, char** aArguments) {
    const QTemporaryDir home;
    qputenv("XDG_DATA_HOME", home.path().toUtf8());
    qputenv("XDG_CONFIG_HOME", home.path().toUtf8());
    if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
    TTestApplication application(aCount, aArguments);
    testing::InitGoogleTest(&aCount, aArguments);
    return RUN_ALL_TESTS();
}
