/*
 * Converts the steps of a motion profile into the controller positions of a document, with numbers
 * written as text. The list belongs to the linear or the rotary parameters, chosen by the kind of
 * application at the moment of the call. Filling appends, so whoever wants to replace the list
 * calls DeleteControllerPosMp() first. Comparison signs pass through one table that serves both
 * directions.
 */
#include "exchange/ControllerPositions.h"

#include "core/Numbers.h"
#include "model/ModelFunctions.h"
#include "model/TDataManager.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TProjectDataManager.h"
#include "model/TXpdParam.h"

using namespace Qt::Literals::StringLiterals;

// Don't keep the reference across a change of the application: it would go on naming the list of
// the former kind.
TControllerPositions& ActiveControllerPositions() {
    if (IsRotary()) return *gXpdParamRot;
    return *gXpdParamLin;
}

void DeleteControllerPosMp() { ActiveControllerPositions().ClearControllerPositions(); }

// Run-up and continuous operation: turns practically for ever.
static void SetRunUp(TControllerPos& aPosition) {
    const TProject& project = gProjectDataManager->Project_Input;
    const double time = project.RunUpTime.Value, speed = project.FinalSpeed.Value;
    aPosition.AccelerationTime = FloatToStrUS(time);
    aPosition.SpeedMax = FloatToStrUS(speed);
    // The target lies 10000 run-up times away at full speed: 2 s at a speed of 100 give 2000000.
    aPosition.TargetPosition = FloatToStrUS(time * 10000 * speed);
    aPosition.Mass = FloatToStrUS(project.MassMomentOfInertia.Value);
    aPosition.Force = FloatToStrUS(project.ExternalTorqueMaxInclSignSingleMp());
}

void FillControllerPosFromMp(int aStructure, TXMLType aKind) {
    const TApplicationType kind = gMotionTask_Input->ApplicationType;
    const bool isRunUp = gDataManager->ConvertMpEnumToMpMode(aStructure) == TMotionTableType::mtMpRunUpAndContOp;
    const int count = gMotionProfileListMgr.GetStepCount(aStructure);
    // An empty profile gets start positions instead, one for a run-up and two otherwise; the loop
    // below then has nothing to do.
    if (count == 0)
        for (int i = 1; i <= (isRunUp ? 1 : 2); ++i) EnsureControllerPosition(aStructure, kind, i);

    for (int i = 0; i < count; ++i) {
        const TMotionProfileStep step = gMotionProfileListMgr.CopyMpStep(i, aStructure);
        TControllerPos position;
        // Positions count from 1, the steps of the profile from 0.
        position.Id = i + 1;
        position.Mode = step.Mode;
        position.InputValuePosition = FloatToStrUS(step.StrokeInput);
        position.SpeedCondition = ConditionStrToXml(step.Compare_v);
        position.Condition = ConditionStrToXml(step.Compare_t);
        position.TargetPosition = FloatToStrUS(step.AbsolutePosition);
        position.Mass = FloatToStrUS(step.MovingMass());
        // aKind is the kind of document, not to be mixed up with kind, the application type used
        // above.
        position.Force = FloatToStrUS(aKind == TXMLType::XmSimu ? step.RelativeForce() : step.Force);
        position.TotalTime = FloatToStrUS(step.TimeTravel());
        position.SpeedMax = FloatToStrUS(step.Speed());
        position.SpeedDisplacement = FloatToStrUS(step.Stroke_v());
        position.SpeedTime = FloatToStrUS(step.Time_v());
        position.AccelerationMax = FloatToStrUS(step.Acceleration());
        position.Decelerationmax = FloatToStrUS(step.Deceleration());
        position.PauseTime = FloatToStrUS(step.TimePause());
        position.DutyRatio.clear();
        // Gets the pause time and the emptied duty ratio together, so both must be set before this
        // call.
        GetControllerPosDefaults(position.PauseTime, position.DutyRatio, aStructure);
        if (!IsRotary() && gDataManager->IsLateralAccActive()) {
            position.LateralAccelerationY = FloatToStrUS(step.LateralAccelerationY);
            position.LateralAccelerationZ = FloatToStrUS(step.LateralAccelerationZ);
        }
        // Has to follow the assignments above, as it overwrites time, speed, target, mass and
        // force of the step.
        if (isRunUp) SetRunUp(position);
        ActiveControllerPositions().ControllerPosList.push_back(position);
    }
}

// Compared as whole texts, so the order of the entries doesn't matter and "<" can't be taken for
// "<=".
static constexpr std::pair<QStringView, QStringView> Conditions[] = {
    {u"=", u"eq"}, {u"<=", u"le"}, {u"<", u"lo"}, {u">=", u"be"}, {u">", u"bg"}};

QString ConditionStrToXml(const QString& aComparison) {
    for (const auto& [comparison, code] : Conditions)
        if (aComparison == comparison) return code.toString();
    return {};
}

QString ConditionXmlToStr(const QString& aCode) {
    for (const auto& [comparison, code] : Conditions)
        if (aCode == code) return comparison.toString();
    return {};
}
