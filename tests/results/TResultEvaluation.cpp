#include "results/TResultEvaluation.h"

#include "TResultsWorld.h"
#include "interfaces/IAFilterInputMgr.h"
#include "model/TGLOBALPARAM.h"
#include "model/TProductFactory.h"
#include "model/TProductFilter_Input.h"

namespace {

class ResultEvaluation : public TResultsWorld {
protected:
    static int Hints(int aSystem) {
        gDatabase->GetZd_Result()->Locate_DataSet("SystemId", QString::number(aSystem));
        return gDatabase->GetZd_Result()->Field_Get("ImageId_").GetAsInteger();
    }
    // A motor of the catalogue, and the axis and mounting kit of a combination.
    static QString Products(const QString& aMotor, const QString& aDrvTyp) {
        const auto query = gDatabase->CreateQuery();
        query->Query(
            "SELECT NUMMER_MOTDAT, MOT_TYP_MOTDAT, ZYL_NR_MECHDATA, MOUNT_NR_MECHDATA FROM MOTDAT, ZD_MECHDATA "
            "WHERE " +
            aMotor + " AND DRV_TYP_MECHDATA = " + aDrvTyp);
        const auto value = [&](const char* aField) { return query->Field_Get(aField).GetAsString(); };
        return ", MOT_NR_ALLOCELK " + value("NUMMER_MOTDAT") + ", MOT_TYP_MOTDAT " + value("MOT_TYP_MOTDAT") +
               ", ZYL_NR_ALLOCELK " + value("ZYL_NR_MECHDATA") + ", MOUNT_NR_ALLOCELK " + value("MOUNT_NR_MECHDATA");
    }
};

}  // namespace

TEST_F(ResultEvaluation, TellsWhyNothingIsLeft) {
    const auto mode = [](bool aIsRunUp) {
        gMotionTask_Input->SelectedMpMode =
            aIsRunUp ? TMotionTableType::mtMpRunUpAndContOp : TMotionTableType::mtMpDetail;
    };
    const struct {
        int Rows;
        QStringList TooSlow, TooShortLived, TooFarAway;
        bool IsRunUp;
        int Reason;
    } cases[] = {
        {0, {}, {}, {}, false, 1},
        {0, {}, {}, {"4"}, false, 33},
        {3, {"1", "2", "3"}, {}, {}, false, 2},
        {3, {"1", "2", "3"}, {}, {}, true, 3},
        {3, {}, {"1", "2", "3"}, {}, false, 5},
        {3, {"1", "2"}, {"3"}, {}, false, 6},
        {3, {"1"}, {"3"}, {}, false, 0},
    };
    gMotionTask_Input->ApplicationType = TApplicationType::AtRot;
    for (const auto& c : cases) {
        gDatabase->GetZd_Result()->EmptyTable();
        for (int system = 1; system <= c.Rows; ++system) AddResult(QString("SystemId %1, ImageId_ -1").arg(system));
        gResultStatus_Input->TimeDeleteList = c.TooSlow;
        gResultStatus_Input->ServiceDisplaceDelList = c.TooShortLived;
        PartslistMgr().TooFarAway = c.TooFarAway;
        mode(c.IsRunUp);
        gGlobalParam->fNoResultType = 0;
        TResultEvaluation().EvaluateImportedResults();
        EXPECT_EQ(gGlobalParam->fNoResultType, c.Reason);
        EXPECT_EQ(gResultStatus_Input->ZdResultCount, c.Rows);
    }
}

TEST_F(ResultEvaluation, WritesHints) {
    const auto manager = std::make_shared<IAFilterInputMgr>();
    gResultFilterInputManager = manager;
    AddStep(0.4, 20);
    const QString motor = "MOT_NAME_MOTDAT LIKE 'WNKB-AS%' AND MASSE_BREM_MOTDAT";
    AddResult("SystemId 1, ImageId_ -1" + Products(motor + " = 0", "'1211'"));
    AddResult("SystemId 2, ImageId_ -1, FlagMinimumConstantSpeed 1" + Products(motor + " > 0", "'1211'"));
    AddResult("SystemId 3, ImageId_ -1" + Products(motor + " = 0", "'2111'"));
    TResultEvaluation evaluation;
    evaluation.EvaluateImportedResults();
    EXPECT_EQ(Hints(1), -1);
    EXPECT_EQ(Hints(2), 4 + 64);
    EXPECT_TRUE(gResultFilterInputManager);
    EXPECT_EQ(World.TakeErrors(), QStringList());

    // Vertical, the load slides down unless a brake holds it.
    gMotionTask_Input->AssemblyPosAxial.Value = 1.5707963;
    gMotionTask_Input->MassDistanceYAxis.Value = 0.1;
    PartslistMgr().IsResistorRequired = PartslistMgr().IsStrokeUnknown = true;
    gProductFilter_Input->MotorBrake = 2;
    evaluation.EvaluateImportedResults();
    EXPECT_EQ(Hints(1), 1 + 16 + 128);
    EXPECT_EQ(Hints(2), 4 + 16 + 64 + 128);
    EXPECT_EQ(Hints(3), 1 + 8 + 16 + 128);    // KJTA
    EXPECT_FALSE(gResultFilterInputManager);  // what it was made from has changed
}

TEST_F(ResultEvaluation, FindsTheTechnologiesThatOccur) {
    RegisterModelClasses();
    gProducts = TProductsFactory::CreateProducts();
    for (const auto& [type, bit] : {std::pair(2, 1), {5, 2}, {1, 8}, {1, 16}}) {
        const auto motor = TProductFactory::CreateMotor();
        motor->MotTyp = type;
        motor->TechnologyGuiAs2Exp = bit;
        gProducts->AddProduct(motor);
    }
    using E = TResultEvaluation;
    EXPECT_EQ(E::ReadResMotorTechnology() + E::ReadResVoltageValue(), 0);
    AddResult("SystemId 1, MOT_TYP_MOTDAT 1, CTL_Mode_ 1, Voltage_ 24, CONT_NAME_CONTROL QRVC-ST-C5, ZKS_CONTROL 48");
    EXPECT_EQ(E::ReadResMotorTechnology(), 16);
    AddResult("SystemId 2, MOT_TYP_MOTDAT 1, CTL_Mode_ 0, Voltage_ 48, CONT_NAME_CONTROL QRVB-ST-C5, ZKS_CONTROL 48");
    AddResult("SystemId 3, MOT_TYP_MOTDAT 2, CTL_Mode_ 1, Voltage_ 400, CONT_NAME_CONTROL QRVD-AS, ZKS_CONTROL 565");
    EXPECT_EQ(E::ReadResMotorTechnology(), 1 + 8 + 16);
    EXPECT_EQ(E::ReadResVoltageValue(), 3);
    EXPECT_EQ(E::ReadResControllerPhaseValue(), 2);
    EXPECT_EQ(E::ReadResControllerTypeStepperValue(), 2);
    gProducts.reset();
}
