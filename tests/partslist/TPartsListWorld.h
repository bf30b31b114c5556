#pragma once

#include "interfaces/IAHelpMessages.h"
#include "interfaces/ICommonInputManager.h"
#include "interfaces/IDialogs.h"
#include "interfaces/THelpMessageData.h"
#include "model/TProductFactory.h"
#include "partslist/TPartsWorld.h"
#include "partslist/TPartslistMgr.h"

// Parts lists of combinations of the catalogue.
class TPartsListWorld : public TPartsWorld {
protected:
    class TInputs : public ICommonInputManager {
    public:
        IPartslistMgr& MaterialsList() override { return Manager; }
        void SetEvents() override {}
        TPartslistMgr Manager;
    };
    struct THelp : IAHelpMessages {
        void CreateHelpMessage(THelpMsg, const TSelectionInput&, const QStringList&, double) override {}
        void CreateHelpMessageResults(TResultHintKind, int) override {}
    };
    struct TDialogs : IDialogs {
        void ShowInformation(const QString&) override {}
        void ShowWarning(const QString&) override {}
        QString GetSaveFileName(const QString&, const QString&) override { return {}; }
    };

    explicit TPartsListWorld(TTestWorld::TCatalogue aCatalogue = TTestWorld::TCatalogue::Small)
        : TPartsWorld(aCatalogue) {
        RegisterModelClasses();
        gProducts = TProductsFactory::CreateProducts();
        gCommonInputManager = std::make_shared<TInputs>();
        gHelpMessages = std::make_shared<THelp>();
        gDialogs = std::make_unique<TDialogs>();
        gHelpMessageData.Init();
    }
    ~TPartsListWorld() override {
        gDialogs.reset();
        gHelpMessages.reset();
        gCommonInputManager.reset();
        gProducts.reset();
    }

    // Of the first combination that fits. aResult: what the simulation found, "Chopper 80, PowerChopper 150".
    static void Build(const QString& aCondition, const QString& aResult = {}) {
        SelectSystem(aCondition);
        for (const QString& value : aResult.split(", ", Qt::SkipEmptyParts))
            gDatabase->GetZd_Result()->Field_Set(value.section(' ', 0, 0), value.section(' ', 1));
        BuildAgain();
    }
    static void BuildAgain() {
        PartslistMgr().Reset();
        PartslistMgr().CreatePartsList();
    }

    static QString Lines() {  // "number code" of each part, "-" without number
        QStringList lines;
        for (const auto& item : gPartsList->List())
            lines += (item->PartNo.isEmpty() ? "-" : item->PartNo) + ' ' + item->OrderCode();
        return lines.join('\n');
    }
    static std::shared_ptr<IPartsListItem> Part(TPartsListComponent aPart) {
        return gPartsList->ItemFromPartslist(aPart);
    }
};
