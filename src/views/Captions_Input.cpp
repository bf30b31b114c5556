#include "core/Numbers.h"
#include "core/TProgramStatus.h"
#include "core/TUnitsOfMeasure.h"
#include "interfaces/THelpMessageData.h"
#include "model/TDataManager.h"
#include "model/TMassMomentOfInertia.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "model/TUserSettings.h"
#include "views/Captions.h"
#include "views/FilterFrames.h"
#include "views/InputFrames.h"

using namespace Qt::Literals::StringLiterals;

QString MovedMassFromInertiaCalc() {
    constexpr int mass = 0;
    const TInputValue& moved = gMassMomentOfInertia_Input->MovedMassResult;
    if (moved.Value <= 0) return {};
    return u"~MovedMass: "_s + TUnitsOfMeasure::FloatToStrStdValue(mass, moved.Value_Factored(), false) + u' ' +
           moved.GetUnitText();
}

QString ServoVoltagesText() {
    constexpr int voltage = 211, singlePhase = 1, threePhases = 2;
    const TMotionTask& task = *gMotionTask_Input;
    QStringList voltages;
    const int phases = gProductFilter_Input->ControllerVoltageServoNoOfPhases;
    if (phases & singlePhase)
        voltages += TUnitsOfMeasure::FloatToStrStdValue(voltage, task.ServoVoltageSinglePhase.Value);
    if (phases & threePhases)
        voltages += TUnitsOfMeasure::FloatToStrStdValue(voltage, task.ServoVoltageThreePhase.Value);
    return voltages.join(u"; "_s) + u" VAC"_s;
}

static void SetCaptions(TAmbientBlock& aBlock) {
    const TMotionTask& task = *gMotionTask_Input;
    const TUserSettings& settings = *gUserSettings_Input;
    const auto origin = [](bool aIsDefault) { return aIsDefault ? u"\n(~UserDefined)"_s : u"\n(~ProjectData)"_s; };
    SetKey(aBlock.lbTempUser, u"~MaxEnvirTemp"_s + origin(IsFloatEqual(task.AmbientTemperature.Value,
                                                                       settings.DefaultAmbientTemperature)));
    aBlock.edTempUser.SetBtnCaption(task.AmbientTemperature.GetUnitText());
    SetKey(aBlock.LbVoltageUserDefined,
           u"~SupplyVoltage ~Controller AC"_s +
               origin(IsFloatEqual(task.ServoVoltageSinglePhase.Value, settings.DefaultServoVoltage1Phase) &&
                      IsFloatEqual(task.ServoVoltageThreePhase.Value, settings.DefaultServoVoltage3Phases)));
    SetKey(aBlock.LbVoltageValueSettings, ServoVoltagesText());
}

void SetCaptions(TFrameLinearSystemParameter& aFrame) {
    constexpr int asRecommended = TProductFilter_Input::BrakeAsRecommended;
    constexpr double highestPrecision = 1e-5;  // m
    if (gProgramStatus.InputStatusMotorBrake & asRecommended || !(gProductFilter_Input->MotorBrake & asRecommended))
        SetKey(aFrame.Position.lbAssemblyPosAxialExt, {});
    else if (gHelpMessageData.HeaderWindow == u"~aBrake"_s && gHelpMessageData.HeaderBlock.isEmpty() &&
             !gHelpMessageData.MessageText.isEmpty())  // other messages are for their window
        SetKey(aFrame.Position.lbAssemblyPosAxialExt, gHelpMessageData.MessageText);
    const double accuracy = gMotionTask_Input->RepetitionAccuracy.Value;
    SetKey(*aFrame.cbHighestPrecision.GetItem(0), accuracy >= 0 && accuracy < highestPrecision
                                                      ? u"~highestPrecision"_s
                                                      : u"~highestPrecision (~inAddition)"_s);
    SetCaptions(aFrame.Ambient);
}

void SetCaptions(TFrameRotSystemParameter& aFrame) {
    const bool isRunUp = IsRunUp();
    SetKey(aFrame.lbMovedMassFromInertiaCalc, MovedMassFromInertiaCalc());
    SetKey(aFrame.lbFInalSpeed, isRunUp ? u"~AngularSpeedEnd"_s : u"~AngleRot"_s);
    SetKey(aFrame.Time.lbCriticalAndTotalTime,
           isRunUp ? u"~TimeRunUp"_s : u"~MovingTime + ~PauseTime\n(~OutAndBackAtFirst)"_s);
    SetCaptions(aFrame.Ambient);
}

void SetCaptions(TFrameMainLinearGuide& aFrame) {
    constexpr int acceleration = 23;
    SetKey(aFrame.LabelGuideValidSystems,
           u"~ValidSystems1 ~Static\n(~Acceleration = %1)"_s.arg(ValueText(acceleration, 0.01)));
}

void SetCaptions(TFrameControllerSelFilter& aFrame) {
    const auto caption = [&](int aItem, const QString& aKey, const TInputValue& aVoltage) {
        SetKey(*aFrame.cbNoOfPhasesServo.GetItem(aItem),
               u"%1 (%2 .. %3 VAC)"_s.arg(aKey).arg(int(aVoltage.Min)).arg(int(aVoltage.Max)));
    };
    caption(0, u"~SinglePhase"_s, gMotionTask_Input->ServoVoltageSinglePhase);
    caption(1, u"~ThreePhase"_s, gMotionTask_Input->ServoVoltageThreePhase);
}

void SetCaptions(TFrameSelFilterExpertOrdercode& aFrame) {
    const QString orderCode = GetShopExport7Text();
    for (auto* label : {&aFrame.lbOrderCodeActuator, &aFrame.lbOrderCodeMotor, &aFrame.lbOrderCodeGear,
                        &aFrame.lbOrderCodeController})
        SetKey(*label, orderCode);
}
