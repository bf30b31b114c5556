#pragma once

#include <gtest/gtest.h>

#include <QFile>
#include <QFileInfo>
#include <QTest>
#include <optional>

#include "app/TApplicationMain.h"
#include "app/TCommandLine.h"
#include "interfaces/IDialogs.h"
#include "model/ModelInstances.h"
#include "support/TTestWorld.h"

// The whole program as a new user has it. Message boxes are recorded in place of being shown.
class TTestProgram : public testing::Test {
protected:
    TTestProgram() {
        RegisterModelClasses();
        QFile::link(QFileInfo(QStringLiteral(LIBRARY)).path(), Installation.InstallPath() + QStringLiteral("Calc"));
        Run();
    }
    void Run(const QStringList& aArguments = {}) {  // ends the one before
        Window.reset();
        Window.emplace(TCommandLine(aArguments), Installation.InstallPath());
        gDialogs = std::make_unique<TDialogRecorder>(Shown);
    }

    struct TDialogRecorder : IDialogs {
        explicit TDialogRecorder(QStringList& aShown) : Shown(aShown) {}
        void ShowInformation(const QString& aText) override { Shown += aText; }
        void ShowWarning(const QString& aText) override { Shown += aText; }
        QString GetSaveFileName(const QString&) override { return {}; }
        QStringList& Shown;
    };
    TTestInstallation Installation;
    QStringList Shown;
    std::optional<TApplicationMain> Window;
};
