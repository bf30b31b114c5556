#include "input/TLinInputmanager.h"

#include <QScopeGuard>
#include <numbers>
#include "controls/TVantoTabSet2008.h"
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TryFinally.h"
#include "database/TDatabaseFunctions.h"
#include "interfaces/IANavigation.h"
#include "model/TDataManager.h"
#include "model/TGLOBALPARAM.h"
#include "model/TMotionTask.h"
#include "views/ExpertFrames.h"
#include "views/GuiProcedures.h"
#include "views/InputFrames.h"

static void RunMinMaxFilter() {
    gNavigation->ActivateFilterMinMaxTotal = true;
    gBroker->SetMessage(msgRunMinMaxFilter);
    gNavigation->ActivateFilterMinMaxTotal = false;
}

// Another construction, or with guide instead of without: other axes.
static void ResetAxisTechnologyAndFilter() {
    auto& mainTabs = *gGlobalParam->TabGui;
    mainTabs.EnableTabs = false;
    const auto finish = qScopeGuard([&] { mainTabs.EnableTabs = true; });
    const auto reset = [] {
        gBroker->SetMessage(msgSelectAllAxisFamilies);
        gDataManager->Reset_AxisTechnology();
        TProductFilter_Input& input = *gProductFilter_Input;
        input.ActuatorNameList.clear();
        input.AxisProdFamily = -1;
        gDataManager->AxisTechnologyGuiInitialised = gDataManager->AxisTechnologyDataInitialised = false;
        TDatabaseFunctions::UpdateIsWithLeadScrew(input.AxisConstruction & 2, input.IsGuideAllowed);
        gBroker->SetMessage(msgFilterAndDataUpdate);
        UpdateGuideSelectionEnabled();
    };
    TryFinally(reset, [] {
        gBroker->SetMessage(msgUpdateAdminImages);
        gBroker->SetMessage(msgUpdateSystemParameterPage);
    });
}

static void RbAxisConstructionTypeClickCheck(int aItem) {
    constexpr int gantry = 2, cantilever = 4;
    const int former = aItem == 0 ? cantilever : gantry;
    if (!(gProductFilter_Input->AxisConstruction & former)) return;
    gProductFilter_Input->AxisConstruction = gantry + cantilever - former;
    ResetAxisTechnologyAndFilter();
}

void TLinInputmanager::RbAssemblyPosRadialClickCheck(const TRbCbButtonList& aList) {
    const bool isSideways = !aList.IsChecked(0) && aList.IsChecked(1);
    const double angle = isSideways ? std::numbers::pi / 2 : 0;
    double& value = gMotionTask_Input->AssemblyPosRadial.Value;
    gBroker->SetMessage(msgUpdatePage);
    if (std::exchange(value, angle) != angle) StartFilterUpdate();
}

void TLinInputmanager::SetEvents() {
    TLinFilterInputMgr::SetEvents();
    if (auto* page = dynamic_cast<TFrameLinearSystemParameter*>(gMainFrame.data())) {
        page->rbAxisConstructionType.OnClickCheck = [&list = page->rbAxisConstructionType] {
            RbAxisConstructionTypeClickCheck(list.ItemIndex());
        };
        page->clbWithGuide.OnClickCheck = [&list = page->clbWithGuide] {
            gBroker->SetMessage(msgSetGuideAllowed, list.IsChecked(0));
            gBroker->SetMessage(msgSetGuideCalculation, list.IsChecked(0));
            ResetAxisTechnologyAndFilter();
        };
        page->clbWithCalculationGantryAsYoke.OnClickCheck = [&list = page->clbWithCalculationGantryAsYoke] {
            gBroker->SetMessage(msgSetGantryAsYoke, list.IsChecked(0));
            RunMinMaxFilter();
            gBroker->SetMessage(msgUpdatePage);
        };
        Wire(page->EdMaxMovedMass, msgSetMovedMass, 101);
        Wire(page->edUsableLength, msgSetUsableLength, 103);
        Wire(page->edRepetitionAccuracy, msgSetRepetitionAccuracy, 104);
        Wire(page->EdExternalForceMax, msgSetExternalForce, 110);
        Wire(page->Technology.cbAxisTechnology, {TInputCategory::IcAxisTechnologyMain, &F::AxisTechnology});
    }
    if (auto* page = dynamic_cast<TFrameMainLinearGuide*>(gMainFrame.data())) {
        page->clbWithCalcGuideAndLateral.OnClickCheck = [&list = page->clbWithCalcGuideAndLateral] {
            gBroker->SetMessage(msgSetGuideCalculation, list.IsChecked(0));
            RunMinMaxFilter();
            gBroker->SetMessage(msgSetLateralAccCalc, list.IsChecked(1));
            gBroker->SetMessage(msgFilterAndDataUpdate);
            gBroker->SetMessage(msgUpdatePage);
        };
        Wire(page->edMassDistanceXAxis, msgSetMassDistanceX, 121);
        Wire(page->edMassDistanceYAxis, msgSetMassDistanceY, 122);
        Wire(page->edMassDistanceZAxis, msgSetMassDistanceZ, 123);
        Wire(page->edForceDistanceY, msgSetForceDistanceY, 124);
        Wire(page->edForceDistanceZ, msgSetForceDistanceZ, 125);
        auto& position = page->rbAssemblyPositionRadialSelection;
        position.OnClickCheck = Bound([this, &position] { RbAssemblyPosRadialClickCheck(position); });
    }
    if (auto* page = dynamic_cast<TFrameExpertSystemParameter*>(gMainFrame.data())) {
        auto& position = page->rbAssemblyPosRadial;
        position.OnClickCheck = Bound([this, &position] { RbAssemblyPosRadialClickCheck(position); });
    }
}
