#pragma once

#include <gtest/gtest.h>

#include "database/IADSDatabase.h"
#include "interfaces/ICommonInputManager.h"
#include "interfaces/IPartslistMgr.h"
#include "model/ModelInstances.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TMotionTask.h"
#include "model/TResultStatus.h"
#include "partslist/TBillOfMaterials.h"
#include "results/TControllerPositionListManager.h"
#include "selection/TFilterManager.h"
#include "support/TTestWorld.h"

// The small catalogue with results, and in place of the parts-list manager one that answers what the test sets.
class TResultsWorld : public testing::Test {
protected:
    class TPartslistMgr : public IPartslistMgr {
    public:
        QString GetPartOrderCode(TOrderCodeType, TPartsListComponent aComponent) override {
            return OrderCodes.value(aComponent);
        }
        bool IsBrakingResistorRequired() override { return IsResistorRequired; }
        bool HasCounterCurrentBrake() override { return false; }
        bool IsAnActuatorPA() override { return IsStrokeUnknown; }
        QStringList& UndefinedOrdercodeList() override { return Undefined; }
        QStringList& DistanceToCenterOfMassList() override { return TooFarAway; }
        QStringList WriteChoices() const override { return Choices; }
        void ReadChoices(const QStringList& aLines) override { Choices = aLines; }

        QHash<TPartsListComponent, QString> OrderCodes;
        QStringList Undefined, TooFarAway, Choices;
        bool IsResistorRequired = false, IsStrokeUnknown = false;
    };

    TResultsWorld();
    ~TResultsWorld() override;

    TPartslistMgr& PartslistMgr();
    static std::vector<TMotionProfileStep>& Steps() {
        return gMotionProfileListMgr.ActiveMotionProfileList(TMotionTableType::mtMpDetail).MpTable;
    }
    static void AddStep(double aTarget, double aMass, double aForce = 0);  // moves there; m, kg, N
    std::shared_ptr<IPartsListItem> AddItem(TPartsListComponent aComponent, const QString& aDrvTyp = {});

    // A row of Zd_Result: "SystemId 3, MOT_TYP_MOTDAT 2".
    static void AddResult(const QString& aValues);
    // Simulates a combination of the catalogue with the steps. Parts list, results and component tables stand on it.
    // aInput: more for the input document, as "Drive dStroke 0.5".
    void Simulate(const QString& aCondition, const QString& aInput);

    TTestWorld World;
};
