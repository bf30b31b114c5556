#pragma once

#include <QFileInfo>
#include <QTest>

#include "exchange/TGuiPro.h"
#include "exchange/TRadEdo.h"
#include "exchange/TSIMULATION.h"
#include "exchange/TSimulationThread.h"
#include "interfaces/IAHelpMessages.h"
#include "interfaces/IDialogs.h"
#include "model/TGLOBALPARAM.h"
#include "results/TResultsWorld.h"
#include "selection/TTempFilterOptions.h"
#include "support/WaitFor.h"

// The small catalogue with the real simulation library, and recorders of what the user is told.
class TExchangeWorld : public TResultsWorld {
protected:
    struct TDialogs : IDialogs {
        void ShowInformation(const QString& aText) override { Texts += aText; }
        void ShowWarning(const QString& aText) override { Texts += aText; }
        QString GetSaveFileName(const QString&, const QString&) override { return {}; }
        QStringList Texts;
    };
    struct THelp : IAHelpMessages {
        void CreateHelpMessage(THelpMsg, const TSelectionInput&, const QStringList&, double) override {}
        void CreateHelpMessageResults(TResultHintKind, int) override {}
        void CreateHelpMsgForExpertResult(const QString& aDocument) override { ExpertDocuments += aDocument; }
        QStringList ExpertDocuments;
    };

    TExchangeWorld() : Help(std::make_shared<THelp>()) {
        gDialogs = std::make_unique<TDialogs>();
        gHelpMessages = Help;
        gSimulation = std::make_unique<TSIMULATION>();
        gSimulation->LoadSimulationLibrary(QFileInfo(LIBRARY).path());
    }
    ~TExchangeWorld() override {
        gSimulation.reset();
        gHelpMessages.reset();
        gDialogs.reset();
    }
    static QStringList& Dialogs() { return static_cast<TDialogs&>(*gDialogs).Texts; }

    // What the product selection would leave: the combinations that meet a condition.
    static void Select(const QString& aCondition, const QString& aMore = {}) {
        const QString header = TTempFilterOptions::CreateSQLHeader({}, FtSystemNow);
        gDatabase->GetZDQuery()->Query(header + aMore + " WHERE " + aCondition);
    }

    // The three parts of a planning run, each until it calls back.
    static void Wait(const std::function<void(std::function<void()>)>& aStart) {
        bool isDone = false;
        aStart([&] { isDone = true; });
        ASSERT_TRUE(WaitFor([&] { return isDone; }));
    }
    static void WriteInput() {
        gDatabase->GetZd_SimuExchange()->EmptyTable();
        auto input = std::make_unique<TGuiPro>();
        Wait([&](auto aDone) {
            input->CreateGuiProText([&input, aDone] {
                input.reset();  // as its owner may do
                aDone();
            });
        });
    }
    static void Simulate() {
        const auto thread = std::make_shared<TSimulationThread>(TSimulationThread::TRun::Planning);
        Wait([&](auto aDone) {
            thread->OnTerminate = aDone;
            thread->Start();
        });
    }
    static void Import() {
        auto results = std::make_unique<TRadEdo>();
        Wait([&](auto aDone) {
            results->LoadRadEdo([&results, aDone] {
                results->TellUser();
                results.reset();
                aDone();
            });
        });
    }

    std::shared_ptr<THelp> Help;
};
