/*
 * Fills the details page of the selected result with one sub-frame at a time below a header of
 * order codes and sizes. A tab change swaps the global gSubFrame, and Update then finds out which
 * class that frame has and calls the ShowValues overload for it. The overloads take ready-made
 * texts from the model, and ShowRows writes them into the frame, an empty text hiding its row. The
 * two diagram frames go on through Draw to TDiagramManager, which decides by the diagram type and
 * the shown frame what is drawn. Frames are created without values, so Update has to run after
 * each change of sub-page.
 */
#include "core/MessageIds.h"
#include "core/Numbers.h"
#include "core/ProductFamilies.h"
#include "core/TBroker.h"
#include "core/TUnitsOfMeasure.h"
#include "database/IADSDatabase.h"
#include "diagrams/TDiagramStrg.h"
#include "interfaces/ICommonInputManager.h"
#include "interfaces/IPartslistMgr.h"
#include "model/ModelFunctions.h"
#include "model/TDataManager.h"
#include "model/TMotionTask.h"
#include "model/TResultStatus.h"
#include "model/TUserSelected.h"
#include "pages/TDiagramManager.h"
#include "pages/TPage.h"
#include "partslist/TBillOfMaterials.h"
#include "results/ResultTables.h"
#include "results/ResultTexts.h"
#include "results/SystemTexts.h"
#include "views/Captions.h"
#include "views/DetailsFrames.h"
#include "views/ResultFrames.h"
#include "views/TTab_Control.h"

using namespace Qt::Literals::StringLiterals;
using enum TPartsListComponent;

// Why the selected system fits: its parts in the header, and a tab each for diagrams, dynamic data and product data.
class TDetailsPage : public TFrameMainResultDetails, public TPage {
public:
    using TFrameMainResultDetails::TFrameMainResultDetails;
    void Created() override;
    void SetEvents() override;
    void Update() override;

private:
    void OpenSubPage(int aTab);
    void UpdateHeader();
};
PAGE(TDetailsPage)

// ---- sub-pages

void TDetailsPage::Created() {
    // The tabs are opened first, because the sub-page to create follows from the tab that is
    // active afterwards.
    TTab_Control::Details.Open(TabguiDetails);
    OpenSubPage(TTab_Control::Details.Active());
}

void TDetailsPage::SetEvents() {
    TabguiDetails.OnChange = [this](int aTab, bool& aIsAllowed) {
        // The result of ChangeSubPage decides whether the tab may change. The inner lambda holds
        // aTab by reference, so it has to run before this handler returns and can't be kept for
        // later.
        aIsAllowed = ChangeSubPage([&] { OpenSubPage(aTab); }, msgUpdateDetailsPage);
    };
    btShowValuesComparison.OnClick = [] { gBroker->SetMessage(msgOpenMotorAxisGuideDetails); };
}

// Replaces the sub-frame by that of a tab. The old one is released before gSubFrame is
// overwritten, as the pointer to it is lost then.
void TDetailsPage::OpenSubPage(int aTab) {
    using enum TAvailablePageProductData;
    // The class name of the frame for each kind of tab. A further frame also needs a ShowValues
    // overload and a place in the list in Update, otherwise it opens but gets no values. A key
    // that isn't in the table yields an empty name.
    static const QHash<TAvailablePageProductData, QString> frames{{PtMotionDiagram, u"TFrameResultDiagram"_s},
                                                                  {PtMotorDiagram, u"TFrameTorqueSpeedDiagram"_s},
                                                                  {PtDynamicData, u"TFrameDynamicData"_s},
                                                                  {PtProductDataMotor, u"TFrameProductDataMotor"_s},
                                                                  {PtProductDataAxis, u"TFrameProductDataAxis"_s}};
    TFrameManager::Release(gSubFrame);
    // aTab is only a position in the tab control; GetTabIndex turns it into the key of the table
    // above.
    gSubFrame = Create(frames[TTab_Control::Details.GetTabIndex(aTab, TabguiDetails)], &PnlResultDetails);
    gSubFrame->show();
}

// ---- values

namespace {

// Null if the parts list has no axis; the callers use that to hide what belongs to an axis or to
// show a placeholder.
std::shared_ptr<IPartsListItem> Axis() { return gPartsList->ItemFromPartslist(PcAxis); }
QString OrderCode(TPartsListComponent aComponent, TOrderCodeType aType = TOrderCodeType::OtDetailed) {
    return gCommonInputManager->MaterialsList().GetPartOrderCode(aType, aComponent);
}

// A row: "500 mm", the unit for its button. Without a text there is no row.
struct TRow {
    TVantoLabel& Caption;
    TReadOnlyEdit& Value;
    QString Text;
};
// Splits each text into number and unit, and shows or hides caption and value together. The hidden
// state is set on every call, so a row that was empty for one system comes back for the next one.
void ShowRows(std::initializer_list<TRow> aRows) {
    for (const auto& [caption, value, text] : aRows) {
        const auto [number, unit] = TUnitsOfMeasure::SplitUnit(text);
        value.SetText(number);
        // A text without a unit leaves the button caption as it was.
        if (!unit.isEmpty()) value.SetBtnCaption(unit);
        caption.setHidden(text.isEmpty());
        value.setHidden(text.isEmpty());
    }
}

// The type has to be set before the call, because SelectDiagramType reads it from gDiagramStrg and
// draws only if it matches the frame shown. DiagramResultMotor, for example, needs a
// TFrameTorqueSpeedDiagram in gSubFrame.
void Draw(TDiagramTypes aType) {
    gDiagramStrg->DiagramType = aType;
    TDiagramManager::SelectDiagramType();
}

// The parameter only selects the overload: captions and step grid of this frame are filled while
// the diagram is drawn.
void ShowValues(TFrameTorqueSpeedDiagram&) { Draw(TDiagramTypes::DiagramResultMotor); }

void ShowValues(TFrameResultDiagram& a) {
    const bool isRunUp = IsRunUp();
    // A reference, so that the correction below is stored in the user's selection. Drawing the
    // diagram reads the same value later and so shows the same step as the texts.
    int& step = gUserSelected_Input->SelMpStepsResMotionDiagram;
    // A step left over from another system may lie beyond the present count. With a count of 4,
    // step 4 stays and step 5 becomes -1. A run-up always gets -1.
    if (isRunUp || step > gResultStatus_Input->ControllerPositionCount) step = -1;
    const TMotionTexts texts = GetMotionTexts(step);
    ShowRows({{a.lbTotalTime, a.edTotalTime, texts.TotalTime},
              {a.lbTravelTime, a.edTravelTime, texts.TravelTime},
              {a.lbPauseTime, a.edPauseTime, texts.PauseTime},
              {a.lbDutyRatioMax, a.edDutyRatioMax, isRunUp ? QString() : texts.DutyRatio},
              {a.lbSpeedMax, a.edSpeedMax, texts.Speed},
              {a.lbAccelerationMax, a.edAccelerationMax, texts.Acceleration},
              {a.lbDecelerationMax, a.edDecelerationMax, texts.Deceleration}});
    Draw(TDiagramTypes::DiagramResMpAllSteps);
}

// Shows the calculated loads, speeds, torques and currents. What depends on more than an empty
// text is set after ShowRows, which would otherwise undo it.
void ShowValues(TFrameDynamicData& a) {
    const TDynamicTexts texts = GetDynamicTexts();
    ShowRows({{a.LbMassMomentTran, a.edMassMomentTran, texts.InertiaLoad},
              {a.LbMassMomentRot, a.edMassMomentRot, texts.InertiaRotating},
              {a.lbMassMomentExtern, a.edMassMomentExtern, texts.InertiaExternal},
              {a.lbMassMomentRatio, a.edMassMomentRatio, texts.InertiaRatio},
              {a.LbCalcMaxSpeed, a.edCalcMaxSpeed, texts.Speed},
              {a.LbCalcMaxAcc, a.edCalcMaxAcc, texts.Acceleration},
              {a.LbCalcMaxFeedForce, a.edCalcMaxFeedForce, texts.FeedForce},
              {a.lbForceLossesAxis, a.edForceLossesAxis, texts.ForceReserve},
              {a.LbMaxJerk, a.edMaxJerk, texts.Jerk},
              {a.lbEmergencyDisplacementMax, a.edEmergencyDisplacementMax, texts.EmergencyDisplacement},
              {a.LbMaxRotSpeedPinion, a.edMaxRotSpeedPinion, texts.ShaftSpeed},
              {a.LbCalcMaxTorqueInputShaft, a.edCalcMaxTorqueInputShaft, texts.ShaftTorque},
              {a.lbMaxRotSpeedMotor, a.edMaxRotSpeedMotor, texts.MotorSpeed},
              {a.lbHalfStepFrequency, a.edHalfStepFrequency, texts.HalfStepFrequency},
              {a.lbTorqueAcc, a.edTorqueAcc, texts.MotorTorque},
              {a.lbTorqueLossesMotorGear, a.edTorqueLossesMotorGear, texts.MotorTorqueLosses},
              {a.lbTorqueEffective, a.edTorqueEffective, texts.MotorTorqueEffective},
              {a.lbPowerMaxCalc, a.edPowerMaxCalc, texts.PowerMax},
              {a.lbPowerEffective, a.edPowerEffective, texts.PowerEffective},
              {a.lbCurrentMaxCalc, a.edCurrentMaxCalc, texts.CurrentMax},
              {a.lbCurrentEffective, a.edCurrentEffective, texts.CurrentEffective},
              {a.lbCurrentEmergency, a.edCurrentEmergency, texts.CurrentEmergency},
              {a.lbPowerBrakingRes, a.edPowerBrakingRes, texts.BrakingPower},
              {a.lbBrakingEnergyMax, a.edBrakingEnergyMax, texts.BrakingEnergy}});
    const bool hasAxis = Axis() != nullptr, isRunUp = IsRunUp();
    a.LbShaftEndMountKit.setVisible(hasAxis);
    // Hides the value only; the caption stays as ShowRows left it, visible if there is a text for
    // the ratio.
    a.edMassMomentRatio.setHidden(isRunUp);  // its caption names the profile then
    // The message needs both conditions: no axis in the parts list and no run-up.
    a.lbmsgRigidCoupling.setHidden(hasAxis || isRunUp);
}

// Shows the axis data in three groups: rows for every axis, rows for axes that aren't rotary, and
// the guide loads, which also need a guide calculation.
void ShowValues(TFrameProductDataAxis& a) {
    const TAxisTexts texts = GetAxisTexts();
    const bool isRotary = IsRotary();
    SetKey(a.lbAxisOrderCode, OrderCode(PcAxis));
    ShowRows({{a.LbPlanningLimitForce, a.edPlanningLimitForce, texts.UsableForce},
              {a.lbMaxAcceleration, a.edMaxAcceleration, texts.Acceleration},
              {a.lbMaxSpeed, a.edMaxSpeed, texts.Speed},
              {a.lbSlideGuide, a.edInertiaAxis, texts.Inertia}});
    // Set for both kinds of axis, so that the panel reappears when a linear system follows a
    // rotary one. For a rotary axis the rows below are neither filled nor hidden one by one.
    a.PanelBlock2.setHidden(isRotary);
    if (isRotary) return;
    ShowRows({{a.LbUsableLengthMax, a.edUsableLengthMax, texts.Stroke},
              {a.LbRepetitionAccuracy, a.edRepetitionAccuracy, texts.RepetitionAccuracy},
              {a.LabelMaxMoment, a.edMaxMoment, texts.ShaftTorque},
              {a.lbInertiaSpindlePinion, a.edInertiaSpindlePinion, texts.ShaftInertia},
              {a.LabelFeedConstant, a.edFeedConstant, texts.FeedConstant}});
    const bool hasGuide = gDataManager->IsWithGuideCalculation();
    // Turns the text into an empty one if there is no guide calculation, which makes ShowRows hide
    // the row. The heading above the rows follows the same flag.
    const auto guide = [hasGuide](const QString& aText) { return hasGuide ? aText : QString(); };
    a.LabelBlock2_2.setVisible(hasGuide);
    ShowRows({{a.LbTorqueMx, a.edTorqueMx, guide(texts.Mx)},
              {a.LbTorqueMy, a.edTorqueMy, guide(texts.My)},
              {a.LbTorqueMz, a.edTorqueMz, guide(texts.Mz)},
              {a.LbForceFy, a.edForceFy, guide(texts.Fy)},
              {a.LbForceFz, a.edForceFz, guide(texts.Fz)}});
}

// Shows motor, gear, controller and brake resistors in this order. The motor and gear texts come
// from the model, while some controller values are read straight from columns of its database
// record.
void ShowValues(TFrameProductDataMotor& a) {
    IControl& controller = *gDatabase->GetControl();
    // Gives the column as the text stored, without a conversion of units; the currents below are
    // read as numbers and formatted by ValueText instead.
    const auto ofController = [&](const QString& aColumn) { return controller.Field_Get(aColumn).GetAsString(); };
    const TMotorTexts motor = GetMotorTexts();
    SetKey(a.lbOrderCodeMotor, OrderCode(PcMotor));
    ShowRows({{a.lbRatedSpeedRot, a.edRatedSpeedRot, motor.Speed},
              {a.lbRatedTorque, a.edRatedTorque, motor.Torque},
              {a.lbMaxTorque, a.edMaxTorque, motor.PeakTorque},
              {a.lbRatedCurrent, a.edRatedCurrent, motor.Current},
              {a.lbMaxCurrent, a.edMaxCurrent, motor.PeakCurrent},
              {a.lbRatedVoltage, a.edRatedVoltage, motor.Voltage},
              {a.lbInertiaRot, a.edInertiaRot, motor.Inertia},
              {a.lbHoldingTorqueBrake, a.edHoldingTorqueBrake, motor.BrakeTorque}});

    const TGearTexts gear = GetGearTexts();
    // An integrated gear gets no inertia row of its own, even if there is a text for it.
    const bool isIntegrated = gDatabase->GetGtrDat()->IsIntegrated();
    // An empty ratio stands for a system without a gear, and then the whole panel is hidden.
    a.PnlGearData.setHidden(gear.Ratio.isEmpty());
    SetKey(a.lbOrderCodeGear, OrderCode(PcGear));
    // A ratio has no unit, so its unit button takes no width.
    a.edGearTransmissionRatio.SetBtnWidth(0);
    ShowRows({{a.lbGearTransmissionRatio, a.edGearTransmissionRatio, gear.Ratio},
              {a.lbEfficiencyFactor, a.edEfficiencyFactor, gear.Efficiency},
              {a.lbGearTorqueOut, a.edGearTorqueOut, gear.Torque},
              {a.lbGearInertia, a.edGearInertia, isIntegrated ? QString() : gear.Inertia}});

    SetKey(a.lbOrderCodeController, OrderCode(PcControl));
    const auto current = [&](const QString& aColumn) {
        return ValueText(QtyCurrent, controller.Field_Get(aColumn).GetAsFloat());
    };
    // For a stepper motor the circuit voltage row is dropped, whatever the column holds.
    const bool isStepper = gDatabase->GetMotDat()->MotTypAsInteger() == Stepper;
    const TBrakeResistorTexts internal = GetInternalBrakeResistorTexts(), external = GetExternalBrakeResistorTexts();
    ShowRows({{a.lbVoltageLogicSection, a.edVoltageLogicSection, GetLogicVoltageText()},
              {a.lbVoltagePowerSection, a.edVoltagePowerSection, ofController(u"U_NETZ_CONTROL"_s)},
              {a.lbCircuitVoltage, a.edCircuitVoltage, isStepper ? QString() : ofController(u"ZKS_CONTROL"_s)},
              {a.lbRatedCurrentControl, a.edRatedCurrentControl, current(u"I_NENN_CONTROL"_s)},
              {a.lbMaxCurrentControl, a.edMaxCurrentControl, current(u"I_MAX_CONTROL"_s)},
              {a.lbInternalBrakeResistor, a.edInternalBrakeResistor, internal.Resistance},
              {a.lbInternalBrakeResistorPower, a.edInternalBrakeResistorPower, internal.Power},
              {a.lbExternalBrakeResistorMax, a.edExternalBrakeResistorMax, external.Resistance},
              {a.lbExternalBrakeResistorPower, a.edExternalBrakeResistorPower, external.Power}});
    // An empty resistance means that there is no external brake resistor.
    const bool hasExternal = !external.Resistance.isEmpty();
    SetKey(a.lbOrderCodeBrakeResist, external.OrderCode);
    a.lbExternalBrakeResistor.setVisible(hasExternal);
    // Shown only for an external resistor without an order code: with a resistance but no code it
    // is visible, and it goes as soon as there is a code.
    a.lbExtBrakeResistorPowerOperator.setVisible(hasExternal && external.OrderCode.isEmpty());
}

// Tries the frame classes in the order given and calls the ShowValues overload of the first that
// fits. An overload for a further class has to stand above this template to be found.
template<class... F>
void ShowValuesOf(QWidget* aFrame) {
    // The comma expression yields true after the call, which ends the fold over ||, so at most one
    // overload runs. A null frame fails every cast, and nothing is shown.
    const auto show = []<class T>(T* aFound) { return aFound && (ShowValues(*aFound), true); };
    (show(dynamic_cast<F*>(aFrame)) || ...);
}

}  // namespace

// The selected result is located first, since the header and the rows below read from the current
// records.
void TDetailsPage::Update() {
    LocateSelectedSystemResult();
    // The button needs an axis that isn't rotary and an action known to the broker, because its
    // click does nothing but send this message.
    btShowValuesComparison.setVisible(!IsRotary() && gBroker->Actions.contains(msgOpenMotorAxisGuideDetails));
    UpdateHeader();
    ShowValuesOf<TFrameResultDiagram, TFrameTorqueSpeedDiagram, TFrameDynamicData, TFrameProductDataAxis,
                 TFrameProductDataMotor>(gSubFrame);
}

// Writes the parts into the header, with dashes where there is no axis or no gear. The size is
// asked of the mechanics table only if there is an axis.
void TDetailsPage::UpdateHeader() {
    const QString none = u"---"_s;
    const auto axis = Axis();
    // A rotary axis shows its detailed order code, any other the one of type OtResult.
    const auto type = IsRotary() ? TOrderCodeType::OtDetailed : TOrderCodeType::OtResult;
    IGtrDat& gear = *gDatabase->GetGtrDat();
    SetKey(pnAxisOrderCodeValue, axis ? OrderCode(PcAxis, type) : none);
    SetKey(pnSizeValue, axis ? GetActiveMechTable()->ZylDurchAsString() : none);
    SetKey(pnMotorOrderCodeValue, OrderCode(PcMotor));
    // Keeps the first two words, number and unit: "400 V 3 ph" would become "400 V".
    SetKey(pnVoltageValue, GetSupplyVoltageText().Voltage.section(u' ', 0, 1));  // without the phases
    SetKey(pnGearValue, gear.IsGearInclAngledGear() ? GearRatioToStr(true, gear.TransmissionAsFloat()) : none);
}
