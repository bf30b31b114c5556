#pragma once

#include "controls/TVantoGrid.h"
#include "views/SharedBlocks.h"

// Sub-pages of the result details: values to look at.

struct TFrameResultDiagram : TFrameManager {
    explicit TFrameResultDiagram(QWidget* aOwner) : TFrameManager(aOwner) {
        Light({&lbTotalValues}, {&lbTotalTime, &edTotalTime, &lbTravelTime, &edTravelTime, &lbPauseTime, &edPauseTime,
                                 &lbDutyRatioMax, &edDutyRatioMax});
        Light({&lbMaximumValues}, {&lbSpeedMax, &edSpeedMax, &lbAccelerationMax, &edAccelerationMax, &lbDecelerationMax,
                                   &edDecelerationMax});
    }
    VANTO(TVantoShapePanel, PnlHints, *this, {10, -1, 250, 396});
    VANTO(TVantoPanel, PnlDiagramData, PnlHints, {0, 5, 250, 386});
    VANTO(TVantoLabel, lbDisplacementDiagram, PnlDiagramData, "~Displacement");
    VANTO(TVantoLabel, lbDisplacementValue, PnlDiagramData, "", Value);
    VANTO(TVantoLabel, lbSpeedDiagram, PnlDiagramData, "~Speed");
    VANTO(TVantoLabel, lbSpeedValue, PnlDiagramData, "", Value);
    VANTO(TVantoLabel, lbAccelerationDiagram, PnlDiagramData, "~Acceleration");
    VANTO(TVantoLabel, lbAccelerationValue, PnlDiagramData, "", Value);
    VANTO(TVantoLabel, lbTimeDiagram, PnlDiagramData, "~Time");
    VANTO(TVantoLabel, lbTimeValue, PnlDiagramData, "", Value);
    VANTO(TVantoLabel, lbTotalValues, PnlDiagramData, "~Total", Section);
    VANTO(TVantoLabel, lbTotalTime, PnlDiagramData, "~MovingTime + ~PauseTime");
    VANTO(TReadOnlyEdit, edTotalTime, PnlDiagramData, "s");
    VANTO(TVantoLabel, lbTravelTime, PnlDiagramData, "~MovingTime");
    VANTO(TReadOnlyEdit, edTravelTime, PnlDiagramData, "s", 3, {16});
    VANTO(TVantoLabel, lbPauseTime, PnlDiagramData, "~PauseTime");
    VANTO(TReadOnlyEdit, edPauseTime, PnlDiagramData, "s", 3, {20});
    VANTO(TVantoLabel, lbDutyRatioMax, PnlDiagramData, "~DutyRatio");
    VANTO(TReadOnlyEdit, edDutyRatioMax, PnlDiagramData, "%", 3, {286});
    VANTO(TVantoLabel, lbMaximumValues, PnlDiagramData, "~Maximal", Section);
    VANTO(TVantoLabel, lbSpeedMax, PnlDiagramData, "~Speed");
    VANTO(TReadOnlyEdit, edSpeedMax, PnlDiagramData, "m/s");
    VANTO(TVantoLabel, lbAccelerationMax, PnlDiagramData, "~Acceleration");
    VANTO(TReadOnlyEdit, edAccelerationMax, PnlDiagramData, "m/s²");
    VANTO(TVantoLabel, lbDecelerationMax, PnlDiagramData, "~Deceleration");
    VANTO(TReadOnlyEdit, edDecelerationMax, PnlDiagramData, "m/s²");
    VANTO(TVantoPanel, pnlBlueBGResultDiagram, *this, {265, 0, 720, 395}, cLightBlue);
};

struct TFrameTorqueSpeedDiagram : TFrameManager {
    explicit TFrameTorqueSpeedDiagram(QWidget* aOwner) : TFrameManager(aOwner) {
        HideAll({&lbRotary, &lbrotaryValue, &lbTorque, &lbTorqueValue, &lbTorque_cont, &edTorque_cont_Value, &lbRMS,
                 &lbRmsValue});  // of the place under the mouse
        for (auto* label : {&lbMpGridStepInfo, &lbRMS, &lbRmsValue}) label->SetFontColor(cBlue);
        for (auto* label : {&lbTorque, &lbTorqueValue}) label->SetFontColor(cRed);
        GridMpSteps.rowHeight = 140;
        GridMpSteps.SetFixedRowHeight(20);
    }
    VANTO(TVantoShapePanel, PnlHints, *this, {10, -1, 250, 396});
    VANTO(TVantoLabel, lbGriMpStepsInfoHeader, PnlHints, "~AngularSpeed - ~Torque ~diagram", Section);
    VANTO(TVantoLabel, lbMpGridStepInfo, PnlHints, "☑ = ~Step ~ShowSelected", Note);
    VANTO(TVantoGrid, GridMpSteps, PnlHints, {25, 30, 70, 80});
    VANTO(TVantoLabel, lbRMSxLegend, PnlHints, "⊕ = ~Calculated (~Cycle)\n~AvgSpeed");
    VANTO(TVantoLabel, lbRmsXValue, PnlHints, "", Value);
    VANTO(TVantoLabel, lbRMSyLegend, PnlHints, "~MomentEffective");
    VANTO(TVantoLabel, lbRmsYValue, PnlHints, "", Value);
    VANTO(TVantoLabel, lbRotary, PnlHints, "~AngularSpeed");
    VANTO(TVantoLabel, lbrotaryValue, PnlHints, "", Value);
    VANTO(TVantoLabel, lbTorque, PnlHints, "~TopMoment");
    VANTO(TVantoLabel, lbTorqueValue, PnlHints, "", Value);
    VANTO(TVantoLabel, lbTorque_cont, PnlHints, "~Torque");
    VANTO(TVantoLabel, edTorque_cont_Value, PnlHints, "", Value);
    VANTO(TVantoLabel, lbRMS, PnlHints, "~RatedMoment");
    VANTO(TVantoLabel, lbRmsValue, PnlHints, "", Value);
    VANTO(TVantoPanel, pnlBlueBGTorqueSpeedDiagram, *this, {265, 0, 720, 395}, cLightBlue);
};

// Two blocks of read-only values.
struct TAFrameDetails : TSubPageFrame {
    TAFrameDetails(QWidget* aOwner, const QString& aBlock1, const QString& aBlock2)
        : TSubPageFrame(aOwner, cDetailsGrid, aBlock1, aBlock2) {
        LabelHintsContents.key = "~helpDetailsProductData";
        LabelHintsContents.org.y = 6;  // below the heading in the frame around
    }
};

struct TFrameDynamicData : TAFrameDetails {
    explicit TFrameDynamicData(QWidget* aOwner) : TAFrameDetails(aOwner, "~Axis", "~Motor") {
        lbmsgRigidCoupling.hide();
        Together({&lbMassMomentExtern, &edMassMomentExtern, &lbmsgRigidCoupling});
        Together({&LbMaxEnvirTemp, &edMaxEnvirTemp, &LbSettingsUserDefined});
        LabelHintsContents.org.h = 210;
        LabelHintsContents.key = "~helpDetailsDynamicData";
    }
    TVantoRichEdit& LabelHintsContentsDynData = LabelHintsContents;
    VANTO(TVantoPanel, PnlDisplayData, PnlHints, {1, 225, 248, 165}, cWhite);
    VANTO(TVantoLabel, lbMassMomentOfInertia, PnlDisplayData, "~52_Mass_Moment_of_inertia", Section);
    VANTO(TVantoLabel, LbMassMomentTran, PnlDisplayData, "~MassMomentTran");
    VANTO(TReadOnlyEdit, edMassMomentTran, PnlDisplayData, "kgcm²", 3, {287});
    VANTO(TVantoLabel, LbMassMomentRot, PnlDisplayData, "~MassMomentRot");
    VANTO(TReadOnlyEdit, edMassMomentRot, PnlDisplayData, "kgcm²", 3, {288});
    VANTO(TVantoLabel, lbMassMomentExtern, PnlDisplayData, "~MassMomentForeign");
    VANTO(TReadOnlyEdit, edMassMomentExtern, PnlDisplayData, "kgcm²", 3, {289});
    VANTO(TVantoLabel, lbMassMomentRatio, PnlDisplayData, "~MassMomentRelation");
    VANTO(TReadOnlyEdit, edMassMomentRatio, PnlDisplayData, "", 3, {290});
    VANTO(TVantoLabel, lbmsgRigidCoupling, PnlDisplayData, "~OnlyWith ~msgRigidCoupling", Note);
    VANTO(TVantoLabel, LbCalcMaxSpeed, PanelBlock1, "~CalcMaxSpeed");
    VANTO(TReadOnlyEdit, edCalcMaxSpeed, PanelBlock1, "m/s");
    VANTO(TVantoLabel, LbCalcMaxAcc, PanelBlock1, "~CalcMaxAcc");
    VANTO(TReadOnlyEdit, edCalcMaxAcc, PanelBlock1, "m/s²");
    VANTO(TVantoLabel, LbCalcMaxFeedForce, PanelBlock1, "~CalcMaxFeedForce");
    VANTO(TReadOnlyEdit, edCalcMaxFeedForce, PanelBlock1, "N", 3, {291});
    VANTO(TVantoLabel, lbForceLossesAxis, PanelBlock1, "~Max. ~Force ~LossesFrom ~Axis");
    VANTO(TReadOnlyEdit, edForceLossesAxis, PanelBlock1, "N", 3, {292});
    VANTO(TVantoLabel, LbMaxJerk, PanelBlock1, "~MaxJerkRot");
    VANTO(TReadOnlyEdit, edMaxJerk, PanelBlock1, "m/s³");
    VANTO(TVantoLabel, lbEmergencyDisplacementMax, PanelBlock1, "~EmergencyDisplacementMax");
    VANTO(TReadOnlyEdit, edEmergencyDisplacementMax, PanelBlock1, "mm", 3, {294});
    VANTO(TVantoLabel, LbShaftEndMountKit, PanelBlock1, "~ShaftEnd ~MountingKit ~Motor", Section);
    VANTO(TVantoLabel, LbMaxRotSpeedPinion, PanelBlock1, "~MaxRotSpeedPinion");
    VANTO(TReadOnlyEdit, edMaxRotSpeedPinion, PanelBlock1, "1/min", 3, {296});
    VANTO(TVantoLabel, LbCalcMaxTorqueInputShaft, PanelBlock1, "~TopMoment ~Pinion");
    VANTO(TReadOnlyEdit, edCalcMaxTorqueInputShaft, PanelBlock1, "Nm", 3, {293});
    VANTO(TVantoLabel, LbSettingsUserDefined, PanelBlock1, "", Note);
    VANTO(TVantoLabel, LbMaxEnvirTemp, PanelBlock1, "~MaxEnvirTemp");
    VANTO(TReadOnlyEdit, edMaxEnvirTemp, PanelBlock1, "°C");
    VANTO(TVantoLabel, lbMaxRotSpeedMotor, PanelBlock2, "~MaxRotSpeedMotor");
    VANTO(TReadOnlyEdit, edMaxRotSpeedMotor, PanelBlock2, "1/min", 3, {296});
    VANTO(TVantoLabel, lbHalfStepFrequency, PanelBlock2, "~HalfStepFrequency");
    VANTO(TReadOnlyEdit, edHalfStepFrequency, PanelBlock2, "Hz", 0);
    VANTO(TVantoLabel, lbTorqueAcc, PanelBlock2, "~TopMoment");
    VANTO(TReadOnlyEdit, edTorqueAcc, PanelBlock2, "Nm");
    VANTO(TVantoLabel, lbTorqueLossesMotorGear, PanelBlock2,
          "~PeakTorqueLossesFrom ~Acceleration ~and ~Friction (~motor)");
    VANTO(TReadOnlyEdit, edTorqueLossesMotorGear, PanelBlock2, "Nm", 3, {297});
    VANTO(TVantoLabel, lbTorqueEffective, PanelBlock2, "~MomentEffective");
    VANTO(TReadOnlyEdit, edTorqueEffective, PanelBlock2, "Nm", 3, {300});
    VANTO(TVantoLabel, lbPowerMaxCalc, PanelBlock2, "~PowerMaxCalc");
    VANTO(TReadOnlyEdit, edPowerMaxCalc, PanelBlock2, "W");
    VANTO(TVantoLabel, lbPowerEffective, PanelBlock2, "~PowerEffective");
    VANTO(TReadOnlyEdit, edPowerEffective, PanelBlock2, "W");
    VANTO(TVantoLabel, lbCurrentMaxCalc, PanelBlock2, "~CurrentMaxCalc");
    VANTO(TReadOnlyEdit, edCurrentMaxCalc, PanelBlock2, "A", 3, {298});
    VANTO(TVantoLabel, lbCurrentEffective, PanelBlock2, "~CurrentEffective");
    VANTO(TReadOnlyEdit, edCurrentEffective, PanelBlock2, "A");
    VANTO(TVantoLabel, lbCurrentEmergency, PanelBlock2, "~EmergencyCurrentMax");
    VANTO(TReadOnlyEdit, edCurrentEmergency, PanelBlock2, "A", 3, {295});
    VANTO(TVantoLabel, lbPowerBrakingRes, PanelBlock2, "~BrakingResistor: ~Power (~MeanValue, ~Calculated)");
    VANTO(TReadOnlyEdit, edPowerBrakingRes, PanelBlock2, "W");
    VANTO(TVantoLabel, lbBrakingEnergyMax, PanelBlock2, "~max. ~BrakingEnergy (~Calculated)");
    VANTO(TReadOnlyEdit, edBrakingEnergyMax, PanelBlock2, "J", 3, {302});
};

struct TFrameProductDataAxis : TAFrameDetails {
    explicit TFrameProductDataAxis(QWidget* aOwner) : TAFrameDetails(aOwner, "~Axis", "~Pinion") {}
    VANTO(TVantoLabel, lbAxisOrderCode, PanelBlock1, "", Note);
    VANTO(TVantoLabel, LbUsableLengthMax, PanelBlock1, "~Displacement, ~maximal");
    VANTO(TReadOnlyEdit, edUsableLengthMax, PanelBlock1, "mm", 3, {304});
    VANTO(TVantoLabel, LbIntermediatePositions, PanelBlock1, "~IntermediatePositions");
    VANTO(TReadOnlyEdit, edIntermediatePositions, PanelBlock1);
    VANTO(TVantoLabel, LbRepetitionAccuracy, PanelBlock1, "~RepeatingPrecision");
    VANTO(TReadOnlyEdit, edRepetitionAccuracy, PanelBlock1, "mm", 3, {50});
    VANTO(TVantoLabel, LbPlanningLimitForce, PanelBlock1, "~UsableForce (~PlanningLimit)");
    VANTO(TReadOnlyEdit, edPlanningLimitForce, PanelBlock1, "N", 3, {306});
    VANTO(TVantoLabel, lbMaxAcceleration, PanelBlock1, "~MaxAcceleration");
    VANTO(TReadOnlyEdit, edMaxAcceleration, PanelBlock1, "m/s²");
    VANTO(TVantoLabel, lbMaxSpeed, PanelBlock1, "~MaxSpeed");
    VANTO(TReadOnlyEdit, edMaxSpeed, PanelBlock1, "m/s");
    VANTO(TVantoLabel, lbSlideGuide, PanelBlock1, "~52_Mass_moment_of_inertia (~MassMomentTran; ~SlideGuide)");
    VANTO(TReadOnlyEdit, edInertiaAxis, PanelBlock1, "kgcm²");
    VANTO(TVantoLabel, lbMaxEnvirTempAxis, PanelBlock1, "~MaxAllowedEnvirTemp");
    VANTO(TReadOnlyEdit, edMaxEnvirTempAxis, PanelBlock1, "°C");
    VANTO(TVantoLabel, LabelMaxMoment, PanelBlock2, "~MaxMoment");
    VANTO(TReadOnlyEdit, edMaxMoment, PanelBlock2, "Nm");
    VANTO(TVantoLabel, lbInertiaSpindlePinion, PanelBlock2, "~52_Mass_moment_of_inertia");
    VANTO(TReadOnlyEdit, edInertiaSpindlePinion, PanelBlock2, "kgcm²");
    VANTO(TVantoLabel, LabelFeedConstant, PanelBlock2, "~FeedConstant");
    VANTO(TReadOnlyEdit, edFeedConstant, PanelBlock2, "mm", 1);
    VANTO(TVantoLabel, LabelBlock2_2, PanelBlock2, "~Guide", Section);
    VANTO(TVantoLabel, LbTorqueMx, PanelBlock2, "~Torque Mx");
    VANTO(TReadOnlyEdit, edTorqueMx, PanelBlock2, "Nm", 3, {307});
    VANTO(TVantoLabel, LbTorqueMy, PanelBlock2, "~Torque My");
    VANTO(TReadOnlyEdit, edTorqueMy, PanelBlock2, "Nm", 3, {308});
    VANTO(TVantoLabel, LbTorqueMz, PanelBlock2, "~Torque Mz");
    VANTO(TReadOnlyEdit, edTorqueMz, PanelBlock2, "Nm", 3, {309});
    VANTO(TVantoLabel, LbForceFy, PanelBlock2, "~Force Fy");
    VANTO(TReadOnlyEdit, edForceFy, PanelBlock2, "N", 3, {310});
    VANTO(TVantoLabel, LbForceFz, PanelBlock2, "~Force Fz");
    VANTO(TReadOnlyEdit, edForceFz, PanelBlock2, "N", 3, {311});
};

struct TFrameProductDataMotor : TAFrameDetails {
    explicit TFrameProductDataMotor(QWidget* aOwner) : TAFrameDetails(aOwner, "~Motor", "~Controller") {
        Together({&lbSupplyVoltageControl, &lbVoltageLogicSection, &edVoltageLogicSection});
        Together({&lbSupplyVoltageControl, &lbVoltagePowerSection, &edVoltagePowerSection});
    }
    VANTO(TVantoLabel, lbOrderCodeMotor, PanelBlock1, "", Note);
    VANTO(TVantoLabel, lbRatedSpeedRot, PanelBlock1, "~RatedSpeed");
    VANTO(TReadOnlyEdit, edRatedSpeedRot, PanelBlock1, "1/min");
    VANTO(TVantoLabel, lbRatedTorque, PanelBlock1, "~RatedMoment");
    VANTO(TReadOnlyEdit, edRatedTorque, PanelBlock1, "Nm", 3, {299});
    VANTO(TVantoLabel, lbRatedCurrent, PanelBlock1, "~RatedCurrent");
    VANTO(TReadOnlyEdit, edRatedCurrent, PanelBlock1, "A");
    VANTO(TVantoLabel, lbMaxTorque, PanelBlock1, "~TopMoment");
    VANTO(TReadOnlyEdit, edMaxTorque, PanelBlock1, "Nm");
    VANTO(TVantoLabel, lbMaxCurrent, PanelBlock1, "~CurrentPeak");
    VANTO(TReadOnlyEdit, edMaxCurrent, PanelBlock1, "A");
    VANTO(TVantoLabel, lbRatedVoltage, PanelBlock1, "~RatedVoltage");
    VANTO(TReadOnlyEdit, edRatedVoltage, PanelBlock1, "V");
    VANTO(TVantoLabel, lbInertiaRot, PanelBlock1, "~52_Mass_Moment_Of_Inertia");
    VANTO(TReadOnlyEdit, edInertiaRot, PanelBlock1, "kgcm²");
    VANTO(TVantoLabel, lbHoldingTorqueBrake, PanelBlock1, "~HoldingTorque (~aBrake)");
    VANTO(TReadOnlyEdit, edHoldingTorqueBrake, PanelBlock1, "Nm");
    VANTO(TVantoLabel, lbMaxEnvirTempMotor, PanelBlock1, "~MaxAllowedEnvirTemp");
    VANTO(TReadOnlyEdit, edMaxEnvirTempMotor, PanelBlock1, "°C");
    VANTO(TVantoPanel, PnlGearData, PanelBlock1);
    VANTO(TVantoLabel, LbGear, PnlGearData, "~Gear", Section);
    VANTO(TVantoLabel, lbOrderCodeGear, PnlGearData, "", Note);
    VANTO(TVantoLabel, lbGearTransmissionRatio, PnlGearData, "~GearTransmissionRatio");
    VANTO(TReadOnlyEdit, edGearTransmissionRatio, PnlGearData);
    VANTO(TVantoLabel, lbEfficiencyFactor, PnlGearData, "~EfficiencyFactor");
    VANTO(TReadOnlyEdit, edEfficiencyFactor, PnlGearData, "%");
    VANTO(TVantoLabel, lbGearTorqueOut, PnlGearData, "~Max. ~Torque (~RelatingToTakeoff)");
    VANTO(TReadOnlyEdit, edGearTorqueOut, PnlGearData, "Nm");
    VANTO(TVantoLabel, lbGearInertia, PnlGearData, "~52_Mass_Moment_Of_Inertia");
    VANTO(TReadOnlyEdit, edGearInertia, PnlGearData, "kgcm²");
    VANTO(TVantoLabel, lbOrderCodeController, PanelBlock2, "", Note);
    VANTO(TVantoLabel, lbSupplyVoltageControl, PanelBlock2, "~SupplyVoltage", Note);
    VANTO(TVantoLabel, lbVoltageLogicSection, PanelBlock2, "~LogicSection");
    VANTO(TReadOnlyEdit, edVoltageLogicSection, PanelBlock2, "VDC");
    VANTO(TVantoLabel, lbVoltagePowerSection, PanelBlock2, "~PowerSection");
    VANTO(TReadOnlyEdit, edVoltagePowerSection, PanelBlock2, "VAC");
    VANTO(TVantoLabel, lbCircuitVoltage, PanelBlock2, "~IntermediateCircuitVoltage");
    VANTO(TReadOnlyEdit, edCircuitVoltage, PanelBlock2, "VDC");
    VANTO(TVantoLabel, lbRatedCurrentControl, PanelBlock2, "~RatedCurrent");
    VANTO(TReadOnlyEdit, edRatedCurrentControl, PanelBlock2, "A");
    VANTO(TVantoLabel, lbMaxCurrentControl, PanelBlock2, "~CurrentPeak");
    VANTO(TReadOnlyEdit, edMaxCurrentControl, PanelBlock2, "A", 3, {300});
    VANTO(TVantoLabel, lbInternalBrakeResistor, PanelBlock2, "~BrakingResistor, ~integrated");
    VANTO(TReadOnlyEdit, edInternalBrakeResistor, PanelBlock2, "Ω", 3, {301});
    VANTO(TVantoLabel, lbInternalBrakeResistorPower, PanelBlock2, "~BrakingResistor, ~Power (~MeanValue)");
    VANTO(TReadOnlyEdit, edInternalBrakeResistorPower, PanelBlock2, "W", 3, {301});
    VANTO(TVantoLabel, lbExternalBrakeResistor, PanelBlock2, "~ExternalBrakeResist", Section);
    VANTO(TVantoLabel, lbOrderCodeBrakeResist, PanelBlock2, "", Note);
    VANTO(TVantoLabel, lbExternalBrakeResistorMax, PanelBlock2, "~ExternalBrakeResistMax");
    VANTO(TReadOnlyEdit, edExternalBrakeResistorMax, PanelBlock2, "Ω", 3, {301});
    VANTO(TVantoLabel, lbExternalBrakeResistorPower, PanelBlock2, "~BrakingResistor, ~Power (~MeanValue)");
    VANTO(TVantoLabel, lbExtBrakeResistorPowerOperator, PanelBlock2, ">=", Sign);
    VANTO(TReadOnlyEdit, edExternalBrakeResistorPower, PanelBlock2, "W", 3, {301});
};
