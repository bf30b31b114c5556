#include "exchange/TrialRun.h"

#include <QScopedValueRollback>

#include "core/Exceptions.h"
#include "core/ILogging.h"
#include "database/IADSDatabase.h"
#include "exchange/TSIMULATION.h"
#include "exchange/TSimulatedSystem.h"
#include "exchange/XpdFields.h"
#include "exchange/XpdWriter.h"
#include "model/ModelFunctions.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TResultStatus.h"
#include "motion/TMpManager.h"
#include "selection/TFilterManager.h"
#include "selection/TLinearProductSelection.h"
#include "selection/TRotaryProductSelection.h"

using namespace Qt::Literals::StringLiterals;

// With the inputs as they are now
static TSimulatedSystem SimulateSelected() {
    TXpdSystem system;
    for (const TXpdPart& part : XpdParts) system.Parts.*part.Number = gResultStatus_Input.get()->*part.Chosen;
    system.Parts.GearRatio.clear();  // that of the gear unit
    system.Stroke = std::max(system.Stroke, gDatabase->GetZd_Result()->Field_Get(u"DRIVESTROKE_"_s).GetAsFloat());
    return {0, gSimulation->Simulate(WriteXMLOutput(TXMLType::XmSimu, system))};
}

bool IsOfferedWith(TInputValue TMotionTask::*aInput, double aValue) {
    const QScopedValueRollback input((gMotionTask_Input.get()->*aInput).Value, aValue);
    const QScopedValueRollback steps(gMotionProfileListMgr.ActiveMotionProfileList(TMotionTableType::mtMpDetail));
    gMpManager->FollowSystemParameters();
    if (aInput != &TMotionTask::UsableLength && gMpManager->GetMpTableMaxMovingMass() < aValue) return false;  // typed
    if (!(IsRotary() ? gFilterManager->RotaryProductSelection().IsSelectedLeft({})
                     : gFilterManager->LinearProductSelection().IsSelectedLeft({})))
        return false;
    if (IsRunUp()) return true;  // its time is among the conditions
    try {
        const TSimulatedSystem system = SimulateSelected();
        double time = 0;
        bool isFastEnough = system.Messages.front() == TSimulatedSystem::Simulated;
        for (int i = 0; i < int(system.Steps.size()) && isFastEnough; ++i) {
            const auto& step = system.Steps[i];
            time += step.PlanningTime;
            isFastEnough = TResultFilter::FilterTravelTimeMpStep(i, step.PlanningTime - step.PauseTime);
        }
        const double life = system.CycleValue("LifeDisplacementSpindle"_L1);
        return isFastEnough && TResultFilter::FilterTimeLimitResult(time) &&
               (life == 0 || life >= gMotionTask_Input->ServiceLifeDisplaceCircBalls.Value);
    } catch (const TAKyrelException& e) {
        gLogging->Error(e);
        return false;
    }
}
