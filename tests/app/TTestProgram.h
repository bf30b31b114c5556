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
#include "support/WaitFor.h"

// The whole program as a new user has it. Message boxes are recorded in place of being shown.
class TTestProgram : public testing::Test {
protected:
    explicit TTestProgram(TTestInstallation::TCatalogue aCatalogue = TTestInstallation::TCatalogue::Small)
        : Installation(aCatalogue) {
        RegisterModelClasses();
        const QString calc = QFileInfo(QStringLiteral(LIBRARY)).path();  // stands beside what else is installed
        QFile::link(calc, Installation.InstallPath() + QStringLiteral("Calc"));
        QFile::link(QFileInfo(calc).path() + QStringLiteral("/Reports"),
                    Installation.InstallPath() + QStringLiteral("Reports"));
        Run();
    }
    void Run(const QStringList& aArguments = {}) {  // ends the one before
        Window.reset();
        Window.emplace(TCommandLine(aArguments), Installation.InstallPath());
        gDialogs = std::make_unique<TDialogRecorder>(*this);
    }

    struct TDialogRecorder : IDialogs {
        explicit TDialogRecorder(TTestProgram& aTest) : test(aTest) {}
        void ShowInformation(const QString& aText) override { test.Shown += aText; }
        void ShowWarning(const QString& aText) override { test.Shown += aText; }
        bool Confirm(const QString&) override { return test.IsConfirmed; }
        QString GetSaveFileName(const QString&, const QString&) override { return test.File; }
        QString GetOpenFileName(const QString&) override { return test.File; }
        TTestProgram& test;
    };
    TTestInstallation Installation;
    QStringList Shown;
    bool IsConfirmed = false;
    QString File;  // that the user chooses; "": cancels
    std::optional<TApplicationMain> Window;
};
