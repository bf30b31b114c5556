#include "results/TResultEvaluation.h"

#include "TResultsWorld.h"
#include "interfaces/IAFilterInputMgr.h"
#include "model/TGLOBALPARAM.h"
#include "model/TProductFactory.h"
#include "model/TProductFilter_Input.h"

namespace {

using ResultEvaluation = TResultsWorld;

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

TEST_F(ResultEvaluation, MakesTheResultFilterAnewWhenTheSelectionHasChanged) {
    gMotionTask_Input->ApplicationType = TApplicationType::AtRot;
    AddResult("SystemId 1");
    const auto manager = std::make_shared<IAFilterInputMgr>();
    gResultFilterInputManager = manager;
    TResultEvaluation::EvaluateImportedResults();
    EXPECT_TRUE(gResultFilterInputManager);
    gProductFilter_Input->MotorBrake = 2;
    TResultEvaluation::EvaluateImportedResults();
    EXPECT_FALSE(gResultFilterInputManager);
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
