#include "results/TControllerPositionListManager.h"

#include "core/Exceptions.h"
#include "core/Numbers.h"
#include "database/TDatabaseFunctions.h"
#include "model/TDataManager.h"
#include "model/TMotionTask.h"
#include "model/TResultStatus.h"

using namespace Qt::Literals::StringLiterals;

void TControllerPositionListManager::Reset() { *this = {}; }

TControllerPositionListManager::TSteps TControllerPositionListManager::StepsOf(int aSystemId) {
    for (; fIndexed < ListControllerPosResult.size(); ++fIndexed) {
        TSteps& steps = fSteps[ListControllerPosResult[fIndexed].SystemId];
        if (steps.Count == 0) steps.First = fIndexed;
        if (steps.First + size_t(steps.Count) == fIndexed) ++steps.Count;
    }
    return fSteps.value(aSystemId);
}

IZD_Result& TControllerPositionListManager::LocateSystem(int aSystemId) {
    TDatabaseFunctions::LocateSystem(*gDatabase->GetZd_Result(), aSystemId);
    return *gDatabase->GetZd_Result();
}

const TCONTROLLERPOSITIONRESULT* TControllerPositionListManager::GetControllerPositionResult(int aStep, int aSystemId) {
    if (aSystemId < 0) aSystemId = gResultStatus_Input->SelectedSystemId;
    if (aSystemId <= 0) return nullptr;
    LocateSystem(aSystemId);
    const TSteps steps = StepsOf(aSystemId);
    if (steps.Count == 0) return nullptr;
    Require(aStep >= 0 && aStep < steps.Count,
            u"No controller position was found for SystemId=%1 and motion step no.=%2"_s.arg(aSystemId).arg(aStep));
    return &ListControllerPosResult[steps.First + size_t(aStep)];
}

// Calls aUse(record, number of the step from 1) until it answers false.
template<class F>
void TControllerPositionListManager::ForEachStep(F aUse, int aSystemId) {
    for (int step = 0; step < gResultStatus_Input->ControllerPositionCount; ++step) {
        const TRecord* record = GetControllerPositionResult(step, aSystemId);
        if (!record || !aUse(*record, step + 1)) return;
    }
}

double TControllerPositionListManager::UpdateDisplacementSum() {
    double sum = 0, position = 0;
    ForEachStep([&](const TRecord& aRecord, int) {
        sum += std::abs(aRecord.TargetPosition - position);
        position = aRecord.TargetPosition;
        return true;
    });
    return sum;
}

TStepMaximum TControllerPositionListManager::MaxAmount(std::initializer_list<double TRecord::*> aValues) {
    TStepMaximum maximum;
    ForEachStep([&](const TRecord& aRecord, int aNumber) {
        for (const auto value : aValues)
            if (const double amount = std::abs(aRecord.*value); IsFloatGreater(amount, maximum.Value))
                maximum = {amount, aNumber - 1};
        return true;
    });
    return maximum;
}

TStepMaximum TControllerPositionListManager::UpdateMaxFeedForce() {
    return MaxAmount(
        {&TRecord::FeedForceMechanicAcc, &TRecord::FeedForceMechanicDec, &TRecord::FeedForceMechanicConst});
}
TStepMaximum TControllerPositionListManager::UpdateMaxFeedTorqueRot() {
    return MaxAmount(
        {&TRecord::FeedTorqueMechanicAcc, &TRecord::FeedTorqueMechanicDec, &TRecord::FeedTorqueMechanicConst});
}
TStepMaximum TControllerPositionListManager::UpdateInTorqueAxisAtShaftEnd() {
    return MaxAmount({&TRecord::InTorqueAxisAcc, &TRecord::InTorqueAxisDec, &TRecord::InTorqueAxisCons});
}

double TControllerPositionListManager::UpdateLoadFactorCtrlMaxCycle() {
    return MaxAmount({&TRecord::LoadFactorCtrlMaxAbsStep}).Value;
}
double TControllerPositionListManager::UpdateLoadFactorMotorMaxCycle() {
    return MaxAmount({&TRecord::LoadFactorMotorMaxAbsStep}).Value;
}
double TControllerPositionListManager::ReadTorqueMaxCycle_Motor() {
    return MaxAmount({&TRecord::TorqueMaxAvailable_Motor}).Value;
}
double TControllerPositionListManager::ReadTorqueMaxCycle_Appl() { return MaxAmount({&TRecord::TorqueMaxMotor}).Value; }
double TControllerPositionListManager::UpdateConstantTorqueMaxMotor() {
    return MaxAmount({&TRecord::TorqueConstantMotor}).Value;
}

double TControllerPositionListManager::UpdateMaxAccOfStep_Axis(int aSelDiagramStep) {
    const bool isRotary = IsRotary();
    const auto acceleration = isRotary ? &TRecord::AngularAccelerationMax_Axis : &TRecord::AccelerationMax;
    const auto deceleration = isRotary ? &TRecord::AngularDecelerationMax_Axis : &TRecord::DecelerationMax;
    double maximum = 0;
    ForEachStep([&](const TRecord& aRecord, int aNumber) {
        if (aSelDiagramStep == -1 || aSelDiagramStep == aNumber)
            maximum = std::max({maximum, std::abs(aRecord.*acceleration), std::abs(aRecord.*deceleration)});
        return true;
    });
    return maximum;
}

double TControllerPositionListManager::UpdateMinAccTimeOfStep(int aSelectedDiagramStep, int aSystemId) {
    double minimum = 1e6;
    const auto compare = [&](const TRecord& aRecord, int aNumber) {
        if (aSelectedDiagramStep != -1 && aSelectedDiagramStep != aNumber) return true;
        const double jerk = std::abs(aRecord.JerkMax_Actuator);
        const double ramp = jerk > 0 ? std::abs(aRecord.AngularAccelerationMax_Axis) / jerk : 0;
        minimum =
            std::min(minimum, ramp + std::min(std::abs(aRecord.AccelerationTime), std::abs(aRecord.DecelerationTime)));
        return true;
    };
    ForEachStep(compare, aSystemId);
    return minimum;
}

TMotionTimes TControllerPositionListManager::UpdateMotionTimesUpToStep(int aSelectedDiagramStep) {
    TMotionTimes times;
    const TMotionTableType profile = gDataManager->ReadActiveMp();
    if (gResultStatus_Input->ControllerPositionCount > 0 && !GetControllerPositionResult(0)) times.TravelTime = -1;
    ForEachStep([&](const TRecord& aRecord, int aNumber) {
        if (aNumber == aSelectedDiagramStep) return false;
        times.TravelTime += aRecord.PlanningTime - aRecord.PauseTime;
        if (profile == TMotionTableType::mtMpDetail) {
            times.PauseTime += aRecord.PauseTime;
            const double total = times.TravelTime + times.PauseTime;
            times.DutyRatio = total > 0 ? times.TravelTime / total : 0;
        } else if (profile == TMotionTableType::mtMpRunUpAndContOp && times.PauseTime == 0) {
            times.PauseTime = aRecord.PauseTime;
            times.DutyRatio = aRecord.DutyRatio;
        }
        return true;
    });
    return times;
}

double TControllerPositionListManager::Jerk_CtrlPosRes(int aStep) {
    const TRecord* record = GetControllerPositionResult(aStep);
    Require(record, u"no valid jerk was found for motion step nr.=%1"_s.arg(aStep));
    return record->JerkMax_Actuator;
}
