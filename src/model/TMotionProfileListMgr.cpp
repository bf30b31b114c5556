#include "model/TMotionProfileListMgr.h"

#include <algorithm>
#include <cmath>

#include "core/Numbers.h"
#include "model/TDataManager.h"
#include "model/TMotionTask.h"

using enum TMotionTableType;

namespace {
auto& [Detailed, RunUp, Saved] = gMotionProfileLists;

bool IsEqualMpStep(const TMotionProfileStep& a, const TMotionProfileStep& b) {
    using S = TMotionProfileStep;
    const auto isNear = [](double x, double y) { return IsFloatEqual(x, y, 1e-9 + 1e-6 * std::abs(x)); };
    const auto near = [&](auto... aField) { return (isNear(std::invoke(aField, a), std::invoke(aField, b)) && ...); };
    const auto same = [&](auto... aField) { return ((a.*aField == b.*aField) && ...); };
    return near(&S::StrokeInput, &S::AbsolutePosition, &S::Acceleration, &S::Deceleration, &S::Delta, &S::Force,
                &S::MovingMass, &S::Speed, &S::Stroke_v, &S::TimePause, &S::TimeTravel, &S::Time_v) &&
           same(&S::Acceleration_Empty, &S::Deceleration_Empty, &S::Speed_Empty, &S::Stroke_v_Empty,
                &S::TimePause_Empty, &S::TimeTravel_Empty, &S::Time_v_Empty, &S::ManualInput, &S::Compare_t,
                &S::Compare_v, &S::Mode, &S::LateralAccelerationY, &S::LateralAccelerationZ);
}
}  // namespace

TMotionProfileList& TMotionProfileListMgr::SavedList() { return Saved; }

TMotionProfileList& TMotionProfileListMgr::ActiveMotionProfileList(TMotionTableType aMpMode) {
    const auto mode = aMpMode == mtMpNone ? gMotionTask_Input->SelectedMpMode : aMpMode;
    return mode == mtMpRunUpAndContOp ? RunUp : Detailed;
}

TMotionProfileStep TMotionProfileListMgr::CopyMpStep(int aStepNo, int aMpTypeEnum) {
    const auto mode = aMpTypeEnum < 0 ? mtMpNone : gDataManager->ConvertMpEnumToMpMode(aMpTypeEnum);
    TMotionProfileStep step;
    if (aMpTypeEnum < 0 || mode != mtMpNone) CopyMpStepValues(ActiveMotionProfileList(mode).MpTable.at(aStepNo), step);
    return step;
}

void TMotionProfileListMgr::CopyMpStepValues(const TMotionProfileStep& aMpStepSource,
                                             TMotionProfileStep& aMpStepTarget) {
    const QString message = aMpStepTarget.MessageText;
    aMpStepTarget = aMpStepSource;
    aMpStepTarget.MessageText = message;
    aMpStepTarget.CalculateDefaultJerk();
}

TMotionProfileStep& TMotionProfileListMgr::getMpStepSI(int aMpStepNo) {
    return ActiveMotionProfileList().MpTable.at(aMpStepNo);
}

int TMotionProfileListMgr::GetStepCount() { return int(ActiveMotionProfileList().MpTable.size()); }

int TMotionProfileListMgr::GetStepCount(int aMpTypeEnum) {
    return GetStepCount(gDataManager->ConvertMpEnumToMpMode(aMpTypeEnum));
}

int TMotionProfileListMgr::GetStepCount(TMotionTableType aMpType) {
    const bool known = aMpType == mtMpDetail || aMpType == mtMpRunUpAndContOp;
    return known ? int(ActiveMotionProfileList(aMpType).MpTable.size()) : 0;
}

bool TMotionProfileListMgr::IsEqual(const TMotionProfileList& a, const TMotionProfileList& b) {
    return std::ranges::equal(a.MpTable, b.MpTable, IsEqualMpStep);
}
bool TMotionProfileListMgr::IsModified() { return !IsEqual(ActiveMotionProfileList(), Saved); }

void TMotionProfileListMgr::ResetMpDetailedLists() {
    Detailed.ResetSteps();
    Saved.ResetSteps();
}

void TMotionProfileListMgr::ResetMpRunUpLists() { RunUp.ResetSteps(); }

void TMotionProfileListMgr::ResetMpLists() {
    ResetMpDetailedLists();
    ResetMpRunUpLists();
}

double TMotionProfileListMgr::StartOfStep(TMotionTableType aMpMode, int aIndex) {
    return aIndex <= 0 ? gMotionTask_Input->StartPosition
                       : ActiveMotionProfileList(aMpMode).MpTable.at(aIndex - 1).AbsolutePosition;
}

void TMotionProfileListMgr::UpdateDelta_MpStep(TMotionTableType aMpMode, int aIndex) {
    if (GetStepCount(aMpMode) == 0) return;
    auto& step = ActiveMotionProfileList(aMpMode).MpTable.at(aIndex);
    const double start = StartOfStep(aMpMode, aIndex), force = step.RelativeForce();
    const bool relative = step.IsRelative();
    if (!relative) step.Mode = QStringLiteral("A");
    step.AbsolutePosition = relative ? step.StrokeInput + start : step.StrokeInput;
    step.Delta = relative ? step.StrokeInput : step.StrokeInput - start;
    step.SetRelativeForce(force);
}
