#pragma once

#include "controls/TVantoComboBox.h"
#include "controls/TVantoTabSet2008.h"
#include "views/SharedBlocks.h"

// The filter page and its sub-pages.

struct TFrameMainFilter : TFrameManager {
    using TFrameManager::TFrameManager;
    VANTO(TVantoLabel, LabelMainTitle, *this, "~FilterSelection", Title, {275, 18});
    VANTO(TVantoShapePanel, PnlHints, *this, {10, 45, 250, 465});
    VANTO(TVantoLabel, LabelHintsCaption, PnlHints, "~hint", Heading);
    VANTO(TVantoTabSet2008, TabGuiFilter, *this, {270, 45, 715, 25});
    VANTO(TVantoPanel, PnlSelectionFilter, *this, {0, 73, 985, 437});
};

struct TFilterSubFrame : TSubPageFrame {
    TFilterSubFrame(QWidget* aOwner, const QString& aBlock1, const QString& aBlock2)
        : TSubPageFrame(aOwner, cSubPageGrid, aBlock1, aBlock2) {}
    TProductRangeBlock Range{PanelBlock1};
};

struct TFrameLinearAxisFilter : TFilterSubFrame {
    explicit TFrameLinearAxisFilter(QWidget* aOwner) : TFilterSubFrame(aOwner, "", "") {
        btFilterAxisFamilyReset.ownRow = true;
        btServiceLifeLS.rowItem = 0;
        lbServiceLifeBS.hide();
        edServiceLifeDisplaceBS.spokenKey = lbServiceLifeBS.key;
        lbSpindleTechnologyType.help = {62};
        lbGuideDesignType.help = {77};
        LbGuideTechnologyType.help = {80};
        Together({cbSpindleTechnologyType.GetItem(1), &lbServiceLifeBS, &edServiceLifeDisplaceBS});
    }
    VANTO(TVantoLabel, lbProductFamiliesAxis, PanelBlock1, "~ProductCategories", Section);
    VANTO(TVantoCheckListBox, cbProductFamiliesAxes, PanelBlock1, {}, {188});
    VANTO(TVantoButton, btFilterAxisFamilyReset, PanelBlock1, "~Selection: ~All");
    VANTO(TVantoButton, btOpenProductMatrix, PanelBlock1, "~Details");
    VANTO(TVantoLabel, lbActuatorDomain, PanelBlock2, "~ApplicationConditions - ~Axis", Section);
    VANTO(TVantoRadioButtonList, RbActuatorDomain, PanelBlock2,
          {"~StandardConstruction", "~SafeForFood", "~CuttingOil"}, {71, 72, 73});
    VANTO(TVantoPanel, PanelGuideSelection, PanelBlock2);
    VANTO(TVantoLabel, lbGuideDesignType, PanelGuideSelection, "~Slide", Section);
    VANTO(TVantoCheckListBox, cbGuideDesignType, PanelGuideSelection, {"~aProtected", "~aExtended"}, {79, 78});
    VANTO(TVantoLabel, LbGuideTechnologyType, PanelGuideSelection, "~GuideGantryAxis", Section);
    VANTO(TVantoCheckListBox, cbGuideTechnologyType, PanelGuideSelection,
          {"~aGuideSlide", "~aGuideRoller", "~aGuideBall", "~aGuideHeavy"}, {81, 82, 83, 84});
    VANTO(TVantoPanel, PanelSpindleSelection, PanelBlock2);
    VANTO(TVantoLabel, lbSpindleTechnologyType, PanelSpindleSelection, "~AxisTechnology ~Spindle", Section);
    VANTO(TVantoLabel, lbServiceLifeBS, PanelSpindleSelection, "~LifeTime (~SpindleBall)");  // without the list
    VANTO(TVantoCheckListBox, cbSpindleTechnologyType, PanelSpindleSelection, {"~SpindleLead", "~SpindleBall"},
          {0, 62});
    VANTO(TVantoButton, btServiceLifeLS, PanelSpindleSelection, "~LifeTime");
    VANTO(TVantoEdit, edServiceLifeDisplaceBS, PanelSpindleSelection, "km", 0, {62, 63});
};

struct TFrameSelFilterMotor : TFilterSubFrame {
    explicit TFrameSelFilterMotor(QWidget* aOwner) : TFilterSubFrame(aOwner, "~Motortechnology", "~Motor") {
        cbFeatherkey.hide();
        lbAssemblyMotor.help = {85};
        cbMotorMounting.HeadedBy(lbAssemblyMotor);
    }
    VANTO(TVantoLabel, lbMotorTechnology, PanelBlock1, "~aMotorServoAC", Section);
    VANTO(TVantoCheckListBox, cbProductFamilyAC, PanelBlock1, {}, {202});
    VANTO(TVantoLabel, lbBrushlessMotorsEC, PanelBlock1, "~aMotorEC", Section);
    VANTO(TVantoCheckListBox, cbProductFamilyEC, PanelBlock1, {}, {203});
    VANTO(TVantoLabel, lbStepperMotors, PanelBlock1, "~aMotorStepper", Section);
    VANTO(TVantoCheckListBox, cbProductFamilyST, PanelBlock1, {}, {204});
    VANTO(TVantoLabel, lbBrake, PanelBlock2, "~aBrake", Section);
    VANTO(TVantoRadioButtonList, rbBrake, PanelBlock2, {"~aNone", "~With", "~aVantoRecommend"}, {93});
    VANTO(TVantoLabel, lbGearRatiosDefault, PanelBlock2, "~Gear - ~Options", Section);
    VANTO(TVantoCheckListBox, cbNoOrAngledOrintegrGearbox, PanelBlock2,
          {"~results ~WithoutGear", "~results ~with ~Gear (~GearTransmissionRatio > 1:1)"});
    VANTO(TVantoLabel, lbAssemblyMotor, PanelBlock2, "~Assembly ~Motor", Section);
    VANTO(TVantoCheckListBox, cbFeatherkey, PanelBlock2, {"~FeatherKeyShaft (~Without ~axis ~or ~gear)"}, {86});
    VANTO(TVantoCheckListBox, cbMotorMounting, PanelBlock2,
          {"~MotorAssemblyAxial (~ShaftEnd)", "~MotorAssemblyParallel (~Spindle)", "~AngledGear"}, {85});
};

struct TFrameSelFilterGear : TFilterSubFrame {
    explicit TFrameSelFilterGear(QWidget* aOwner) : TFilterSubFrame(aOwner, "~Gear", "~StandardGears") {}
    VANTO(TVantoLabel, lbGearRatiosDefault, PanelBlock1, "~Gear - ~Options", Section);
    VANTO(TVantoCheckListBox, cbNoOrAngledOrIntegrGearbox, PanelBlock1,
          {"~results ~WithoutGear", "~results ~with ~Gear (~GearTransmissionRatio > 1:1)"});
    VANTO(TVantoButton, btGearRatioReset, PanelBlock2, "~Default");
    // The boxes of the gear ratios are made at run time, below the label of their stage.
    VANTO(TVantoPanel, pnlACStdGears, PanelBlock2, {0, 38, 352, 62});
    VANTO(TVantoLabel, LbAcStdGears, pnlACStdGears, "~aMotorServoAC / ~aMotorStepper", Section, {10, 0, 332, 18});
    VANTO(TVantoLabel, lbStdGearRatiosACST1Stage, pnlACStdGears, "1 ~stage", Note, {10, 24, 100, 14});
    VANTO(TVantoLabel, lbStdGearRatiosACST2Stage, pnlACStdGears, "2 ~stages", Note, {120, 24, 100, 14});
    VANTO(TVantoLabel, lbStdGearRatiosACST3Stage, pnlACStdGears, "3 ~stages", Note, {230, 24, 100, 14});
    VANTO(TVantoPanel, pnlECStdGears, PanelBlock2, {0, 104, 352, 138});
    VANTO(TVantoLabel, LbECStdGears, pnlECStdGears, "~aMotorEC (~type 'WNLF')", Section, {10, 0, 332, 18});
    VANTO(TVantoLabel, lbStdGearRatiosEC1Stage, pnlECStdGears, "1 ~stage", Note, {10, 24, 332, 14});
    VANTO(TVantoLabel, lbStdGearRatiosEC2Stage, pnlECStdGears, "2 ~stages", Note, {10, 62, 332, 14});
    VANTO(TVantoLabel, lbStdGearRatiosEC3Stage, pnlECStdGears, "3 ~stages", Note, {10, 100, 332, 14});
    VANTO(TVantoLabel, LbSpecialGears, PanelBlock2, "~SpecialGears", Heading, {10, 250, 332, 20});
    VANTO(TVantoLabel, lbGearContactVanto, PanelBlock2, "~PleaseContactVanto", Note, {10, 272, 332, 14});
    VANTO(TVantoPanel, pnlSpecialGearsAC, PanelBlock2, {0, 292, 352, 138});
    VANTO(TVantoLabel, LbAcDcSpecialGears, pnlSpecialGearsAC, "~aMotorServoAC / ~aMotorStepper", Section,
          {10, 0, 332, 18});
    VANTO(TVantoLabel, lbSpecialGearRatiosACST1Stage, pnlSpecialGearsAC, "1 ~Stage", Note, {10, 24, 332, 14});
    VANTO(TVantoLabel, lbSpecialGearRatiosACST2Stage, pnlSpecialGearsAC, "2 ~Stages", Note, {10, 62, 332, 14});
    VANTO(TVantoLabel, lbSpecialGearRatiosACST3Stage, pnlSpecialGearsAC, "3 ~Stages", Note, {10, 100, 332, 14});
};

struct TFrameControllerSelFilter : TFilterSubFrame {
    explicit TFrameControllerSelFilter(QWidget* aOwner)
        : TFilterSubFrame(aOwner, "~Controller", "~Controller (~Voltage)") {
        edSinglePhaseValue.rowItem = 0;
        edSinglePhaseValue.spokenKey = "~SupplyVoltage AC, ~SinglePhase";
        edThreePhaseValue.spokenKey = "~SupplyVoltage AC, ~ThreePhase";
        btVoltageOk.ownRow = true;
        Together({cbNoOfPhasesServo.GetItem(0), &edSinglePhaseValue});
        Together({cbNoOfPhasesServo.GetItem(1), &edThreePhaseValue});
        Light({&edSinglePhaseValue, &edThreePhaseValue}, {&lbControllerVoltageServo});
        Light({&lbControllerVoltageServo}, {&edSinglePhaseValue, &edThreePhaseValue});
        Together({&lbCableMotorController, &lbMotContCableLength, &comboMotContCableLength});
    }
    VANTO(TVantoLabel, lbProductFamiliesController, PanelBlock1, "~Controller ~aMotorServoAC", Section);
    VANTO(TVantoCheckListBox, CBProductFamiliesControllersAC, PanelBlock1, {}, {206});
    VANTO(TVantoLabel, lbProductCategoriesST, PanelBlock1, "~Controller ~aMotorStepper", Section);
    VANTO(TVantoCheckListBox, cbProductFamiliesControllersST, PanelBlock1, {}, {208});
    VANTO(TVantoLabel, lbCableMotorController, PanelBlock1, "~Wire ~Motor - ~Controller", Section);
    VANTO(TVantoLabel, lbMotContCableLength, PanelBlock1, "~CableLength [m]");
    VANTO(TVantoComboBox, comboMotContCableLength, PanelBlock1, {}, {183});
    VANTO(TVantoLabel, lbControllerVoltageServo, PanelBlock2, "~SupplyVoltage AC", Section);
    VANTO(TVantoCheckListBox, cbNoOfPhasesServo, PanelBlock2, {"~SinglePhase", "~ThreePhase"});
    VANTO(TVantoEdit, edSinglePhaseValue, PanelBlock2, "VAC", 0, {184, 248});
    VANTO(TVantoEdit, edThreePhaseValue, PanelBlock2, "VAC", 0, {184, 249});
    VANTO(TVantoButton, btVoltageOk, PanelBlock2, "~FileSave");
    VANTO(TVantoLabel, lbControllerVoltageStepper, PanelBlock2,
          "~SupplyVoltage DC\n(~aMotorStepper, ~Controller QRVC-ST/QRVB-ST)", Section);
    VANTO(TVantoCheckListBox, cbControllerVoltageStepper, PanelBlock2, {"24 VDC", "48 VDC"}, {185});
    VANTO(TVantoLabel, lbControllerAdditional, PanelBlock2, "~Controller (~Additional_Options)", Section);
    VANTO(TVantoLabel, lbIOCommunications, PanelBlock2, "I/O - ~Options", Note);
    VANTO(TVantoLabel, lbBusConnection, PanelBlock2, "~FieldbusProtocol");
    VANTO(TVantoComboBox, comboBusConnection, PanelBlock2);
};

// For experts: choose by order code. The captions of the order codes follow the language of the shop.
struct TFrameSelFilterExpertOrdercode : TSubPageFrame {
    explicit TFrameSelFilterExpertOrdercode(QWidget* aOwner) : TSubPageFrame(aOwner, cSubPageGrid, "~Axis", "~Motor") {
        PanelBlock1.ValueWidth = PanelBlock2.ValueWidth = 220;  // for order codes
    }
    VANTO(TVantoLabel, lbSizeActuator, PanelBlock1, "~Axis ~Size");
    VANTO(TVantoComboBox, comboSelExpertAxisSize, PanelBlock1, {}, {64});
    VANTO(TVantoLabel, lbSpindlePitch, PanelBlock1, "~SpindlePitch");
    VANTO(TVantoComboBox, comboSelSpindlePitch, PanelBlock1, {}, {64});
    VANTO(TVantoLabel, lbOrderCodeActuator, PanelBlock1, "~ShopExport_7");
    VANTO(TVantoComboBox, comboSelOrderCodeAxis, PanelBlock1, {}, {312});
    VANTO(TVantoLabel, lbMountingKitHint, PanelBlock1,
          "~MountingKit\n~100_Page '~FilterSelection | ~Motor'\n-> '~AssemblyPosition ~Motor'");
    VANTO(TVantoComboBox, comboSelOrdercodeMountKit, PanelBlock1, {}, {312});
    VANTO(TVantoLabel, lbSizeMotor, PanelBlock2, "~Motor ~size");
    VANTO(TVantoComboBox, comboSelExpertMotorSize, PanelBlock2, {}, {64});
    VANTO(TVantoLabel, lbOrderCodeMotor, PanelBlock2, "~ShopExport_7");
    VANTO(TVantoComboBox, comboSelOrderCodeMotor, PanelBlock2, {}, {312});
    VANTO(TVantoLabel, lbMotorVoltage1, PanelBlock2, "~SupplyVoltage", Section);
    VANTO(TVantoRadioButtonList, rbStepperVoltage, PanelBlock2, {}, {185});
    VANTO(TVantoLabel, lbGear, PanelBlock2, "~gear", Section);
    VANTO(TVantoLabel, lbGearTransmissionRatio, PanelBlock2, "~GearTransmissionRatio");
    VANTO(TVantoComboBox, comboSelExpertGearRatio, PanelBlock2, {}, {64});
    VANTO(TVantoLabel, lbOrderCodeGear, PanelBlock2, "~ShopExport_7");
    VANTO(TVantoComboBox, comboSelOrderCodeGear, PanelBlock2, {}, {312});
    VANTO(TVantoLabel, lbController, PanelBlock2, "~Controller", Section);
    VANTO(TVantoLabel, lbOrderCodeController, PanelBlock2, "~ShopExport_7");
    VANTO(TVantoComboBox, comboSelOrderCodeCtrl, PanelBlock2, {}, {312});
};
