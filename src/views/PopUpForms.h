#pragma once

#include <QRadioButton>
#include "controls/TStringGridEx.h"
#include "core/Numbers.h"
#include "views/DialogFrames.h"

// Pop-up forms, and the pages inside those that have tabs.

struct Tform_LanguageSettings : TAFrameUserDialogSmall {
    explicit Tform_LanguageSettings(QWidget* aOwner) : TAFrameUserDialogSmall(aOwner, {347, 403}, "~SelectLanguage") {}
    VANTO(TVantoRadioButtonList, pnLanguageContainer, ShapeBlock, {}, {}, 22);
};

struct Tform_UnitSettings : TAFrameUserDialogSmall {
    explicit Tform_UnitSettings(QWidget* aOwner)
        : TAFrameUserDialogSmall(aOwner, {361, 249}, "~UnitDlgTitle", "~UnitDlg") {}
    VANTO(TVantoRadioButtonList, rbUnitOfQtySelection, ShapeBlock,
          {"~UnitDlgSI", "~UnitDlgUS", "~UnitDlgSI ~and ~UnitDlgUS"});
};

struct Tform_PathInfo : TFrameManager {
    explicit Tform_PathInfo(QWidget* aOwner) : TFrameManager(aOwner, {500, 270}) {
        lbLocalPathLink.SetClickable(true);
        ListBox1.setSelectionMode(QAbstractItemView::ExtendedSelection);
    }
    VANTO(TVantoLabel, lbPath, *this, "~localPath", Title, {10, 12});
    VANTO(TVantoLabel, lbLocalPathLink, *this, "", Note, {10, 42, 480, 16});
    VANTO(TVantoListBox, ListBox1, *this, {10, 66, 290, 162});
    VANTO(TVantoLabel, lbSelect, *this, "~Current: ~Version", Note, {310, 66, 180});
    VANTO(TVantoButton, btDelete, *this, "~Delete", {280, 238, 100, 22});
    VANTO(TVantoButton, btCancel, *this, "~Close", {390, 238, 100, 22});
};

struct TFormSaveDialog : TFrameManager {
    explicit TFormSaveDialog(QWidget* aOwner) : TFrameManager(aOwner, {344, 179}) {}
    VANTO(TVantoLabel, LabelMainTitle, *this, "~Confirmation", Title, {10, 12});
    VANTO(TVantoShapePanel, VantoShapePanel1, *this, {10, 45, 324, 92});
    VANTO(TVantoLabel, LabelBlock, VantoShapePanel1, "~FileSaveAsMBox", Note);
    VANTO(TVantoButton, btOk, *this, "~Yes", {14, 147, 100, 22});
    VANTO(TVantoButton, btNo, *this, "~Non", {124, 147, 100, 22});
    VANTO(TVantoButton, BtCancel, *this, "~Cancel", {234, 147, 100, 22});
};

struct Tform_Update : TAFrameUserDialogSmall {
    explicit Tform_Update(QWidget* aOwner)
        : TAFrameUserDialogSmall(aOwner, {367, 316}, "~Check ~version", "~Version: ~Current") {
        HideAll({&ButtonCancel, &btloadUpdate});
        ButtonOK.org.x = 257;
    }
    VANTO(TVantoImage, fImageVantoLogo, *this, {277, 14, 80, 20});
    VANTO(TVantoLabel, lbCurrentVersion, ShapeBlock, "~ProgVersion (~Current):");
    VANTO(TVantoLabel, lbCurrentVersionNumber, ShapeBlock, "", Value);
    VANTO(TVantoLabel, lbSupportPortalVersion, ShapeBlock, "~SupportPortal ~Version:");
    VANTO(TVantoLabel, lbSupportPortalVersionNumber, ShapeBlock, "", Value);
    VANTO(TVantoButton, btloadUpdate, ShapeBlock, "~Load ~version (~From ~SupportPortal)", {10, 130, 327, 36});
    VANTO(TVantoLabel, lbCloseKyrel, ShapeBlock, "[~Load: ~Close Velmora ~Version (~Current)]", Note,
          {10, 176, 327, 40});
};

// Several captions end in a version number, which code adds.
struct Tform_Info : TFrameManager {
    explicit Tform_Info(QWidget* aOwner) : TFrameManager(aOwner, {290, 534}) {}
    VANTO(TVantoImage, fImageVantoLogo, *this, {200, 14, 80, 20});
    VANTO(TVantoLabel, lbProgramm, *this, "Velmora", Title, {10, 12});
    VANTO(TVantoPanel, pnlVersions, *this, {0, 50, 290, 110});
    VANTO(TVantoLabel, LabelProgramVersion, pnlVersions, "~ProgVersion", Note);
    VANTO(TVantoLabel, LabelModellVersion, pnlVersions, "~Model ~Version", Note);
    VANTO(TVantoLabel, LabelQuzarVersion, pnlVersions, "~ProductData ~Version", Note);
    VANTO(TVantoLabel, LabelAllocationVersion, pnlVersions, "~AxisMotorComb ~Version", Note);
    VANTO(TVantoLabel, LabelDataVersion, pnlVersions, "~DatVersion", Note);
    VANTO(TVantoLabel, LabelSupportedProducts, *this, "~GuideExists:", Section, {10, 165, 270, 20});
    VANTO(TVantoRichEdit, RichEdit1, *this, {10, 190, 270, 280});
    VANTO(TVantoLabel, LabelCopyright, *this, "", Note, {10, 476, 270, 16});
    VANTO(TVantoButton, btClose, *this, "~Close", {180, 502, 100, 22});
};

struct Tform_Install : TFrameManager {
    explicit Tform_Install(QWidget* aOwner) : TFrameManager(aOwner, {644, 480}) {}
    VANTO(TVantoImage, fImageVantoLogo, *this, {553, 28, 80, 14});
    VANTO(TVantoShapePanel, VantoShapePanel1, *this, {8, 59, 322, 381});
    VANTO(TVantoLabel, LabelBlock, VantoShapePanel1, "~ProgVersion\nVelmora ~version:", Heading, {7, 10, 308, 53});
    VANTO(TVantoLabel, lbInstallInformation, VantoShapePanel1,
          "~Menu '~About':\n    * ~Check ~new ~Version\n    * ~ReleaseNotes\n\n\n\n~PreparingData...", Note,
          {7, 87, 308});
    VANTO(TVantoShapePanel, VantoShapePanel2, *this, {334, 59, 303, 381});
    VANTO(TVantoLabel, lb_Update_install, VantoShapePanel2, "~new", Heading, {7, 18, 279, 22});
    VANTO(TVantoImage, img_newProducts, VantoShapePanel2, {2, 72, 299, 289});
    VANTO(TVantoProgressbar, ProgressBarDbInit, *this, {8, 443, 629, 28});
};

struct Tform_DiagramSettings : TFrameManager {
    explicit Tform_DiagramSettings(QWidget* aOwner) : TFrameManager(aOwner, {355, 375}) { cbShowAxisCaption.hide(); }
    VANTO(TVantoGroupBox, gbDiagram, *this, "~Representation ~Diagram", {10, 10, 335, 82});
    VANTO(TVantoCheckListBox, cbShowGridLine, gbDiagram, {"~ShowGrid"});
    VANTO(TVantoLabel, lbNoOfTicks, gbDiagram, "~Ticks");
    VANTO(TVantoSpinEdit, spTicks, gbDiagram, 2, 10);
    VANTO(TVantoGroupBox, gbDesignation, *this, "~coordinate_axis", {10, 98, 335, 112});
    VANTO(TVantoCheckListBox, cbShowAxisCaption, gbDesignation, {"~Displacement: ~Designation ~Visible"});
    VANTO(TVantoLabel, lbFont, gbDesignation, "~Font ~Name");
    VANTO(TVantoComboBox, cbFontName, gbDesignation);
    VANTO(TVantoLabel, lbAxis, gbDesignation, "~Axis");
    VANTO(TVantoComboBox, cbAxis, gbDesignation);
    VANTO(TVantoLabel, lbColor, gbDesignation, "~Color");
    VANTO(TVantoColorBox, cbFontColor, gbDesignation);
    VANTO(TVantoGroupBox, gbDiagramCurves, *this, "~Line / ~Size (~100_Page '~Details')", {10, 216, 335, 116});
    VANTO(TVantoRadioButton, rbDisplacement, gbDiagramCurves, "~Displacement");
    VANTO(TVantoRadioButton, rbSpeed, gbDiagramCurves, "~Speed");
    VANTO(TVantoRadioButton, rbAcceleration, gbDiagramCurves, "~Acceleration");
    VANTO(TVantoCheckListBox, cbShowAxis, gbDiagramCurves, {"~Line ~Visible"});
    VANTO(TVantoButton, btClose, *this, "~Close", {245, 343, 100, 22});
};

struct Tform_ProductMatrix : TFrameManager {
    explicit Tform_ProductMatrix(QWidget* aOwner) : TFrameManager(aOwner, {890, 619}) {}
    VANTO(TVantoLabel, LabelMainTitleSub, *this, "~ProductCategories, ~Details", Title, {10, 12});
    VANTO(TVantoLabel, LabelBlock1, *this, "~AxisTechnology / ~size", Heading, {10, 44, 600, 22});
    VANTO(TStringGridEx, sgProductMatrix, *this, {100, 170, 20}, {10, 70, 870, 468});
    VANTO(TVantoShapeEx, ImageGuideExists, *this, {10, 546, 14, 14}, cSelectedStep, cSilver);
    VANTO(TVantoLabel, LabelGuideExists, *this, "~GuideExists", Note, {30, 546, 250, 14});
    VANTO(TVantoShapeEx, ImageGuideValid, *this, {290, 546, 14, 14}, cBlue);
    VANTO(TVantoLabel, LabelGuideValid, *this, "~ValidSystems1\n~Static", Note, {310, 546, 300});
    VANTO(TVantoLabel, lbHelpProductMatrix, *this, "", Note, {10, 580, 520, 30});
    VANTO(TVantoButton, btReset, *this, "~Reset", {560, 587, 100, 22});
    VANTO(TVantoButton, ButtonOk, *this, "~Ok", {670, 587, 100, 22});
    VANTO(TVantoButton, ButtonCancel, *this, "~Cancel", {780, 587, 100, 22});
};

// A row of tabs over the page in Panel1.
struct TTabForm : TFrameManager {
    TTabForm(QWidget* aOwner, const char* aTabName, QSize aSize)
        : TFrameManager(aOwner, aSize), tabs(aTabName, *this, {10, 10, aSize.width() - 20, 25}) {}
    TVantoTabSet2008 tabs;
    VANTO(TVantoPanel, Panel1, *this, {10, 35, DesignSize.width() - 20, DesignSize.height() - 77}, cLightBlue);
    VANTO(TVantoButton, ButtonOK, *this, "~Ok", {DesignSize.width() - 220, DesignSize.height() - 32, 100, 22});
    VANTO(TVantoButton, ButtonCancel, *this, "~Cancel", {DesignSize.width() - 110, DesignSize.height() - 32, 100, 22});
};
struct Tform_MassMomOfInertia : TTabForm {
    explicit Tform_MassMomOfInertia(QWidget* aOwner) : TTabForm(aOwner, "tabSetMassMomOfInertia", {899, 541}) {}
    TVantoTabSet2008& tabSetMassMomOfInertia = tabs;
};
struct Tform_MotionCalc : TTabForm {
    explicit Tform_MotionCalc(QWidget* aOwner) : TTabForm(aOwner, "tabSetMotionCalc", {899, 523}) {}
    TVantoTabSet2008& tabSetMotionCalc = tabs;
};
struct Tform_ResultFilter : TTabForm {
    explicit Tform_ResultFilter(QWidget* aOwner) : TTabForm(aOwner, "tabSetResultFilter", {970, 670}) {}
    TVantoTabSet2008& tabSetResultFilter = tabs;
};

struct TformSub_MassMomOfInertia : TFrameManager {
    explicit TformSub_MassMomOfInertia(QWidget* aOwner) : TFrameManager(aOwner, {879, 464}) {
        ListBoxDensity.slot = TVantoControl::TSlot::Full;
    }
    VANTO(TVantoShapePanel, PanelBlock1, *this, {5, 5, 430, 454});
    VANTO(TVantoLabel, lbHeadLine, PanelBlock1, "~InputData", Heading);
    VANTO(TVantoLabel, lbMassMomentOfInertiaInput, PanelBlock1, "~52_Mass_Moment_Of_Inertia");
    VANTO(TVantoLabel, SimpleLabel5, PanelBlock1, "J", Sign);
    VANTO(TVantoEdit, edMassMomOfInertiaInput, PanelBlock1, "kgcm²", 3);
    VANTO(TVantoLabel, lbThickness, PanelBlock1, "~57_Thickness");
    VANTO(TVantoLabel, Label1, PanelBlock1, "h", Sign);
    VANTO(TVantoEdit, edThickness, PanelBlock1, "mm", 3);
    VANTO(TVantoLabel, lbMovedMassInput, PanelBlock1, "~53_Mass");
    VANTO(TVantoLabel, SimpleLabel6, PanelBlock1, "m", Sign);
    VANTO(TVantoEdit, edMovedMassInput, PanelBlock1, "kg", 3);
    VANTO(TVantoLabel, lbExcentricity, PanelBlock1, "~54_Distance_of_centre_of_gravity_to_rotary_axis");
    VANTO(TVantoEdit, edExcentricity, PanelBlock1, "mm", 3);
    VANTO(TVantoPanel, PnlDensity, PanelBlock1);
    VANTO(TVantoLabel, lbDensity, PnlDensity, "~58_Density[kg/dm³]", Section);
    VANTO(TVantoRadioButtonList, rbtl_densitySelection, PnlDensity,
          {FloatToStr(7.8) + " (~Material-Steel)", FloatToStr(2.7) + " (~Material-Alu)", "~OtherMaterial"});
    VANTO(TVantoLabel, lbDensity1, PnlDensity, "", Note);
    VANTO(TVantoListBox, ListBoxDensity, PnlDensity);
    VANTO(TVantoLabel, lbFooter, PanelBlock1, "~Results", Section);
    VANTO(TVantoLabel, lbMassMomentOfInertiaResult, PanelBlock1, "~52_Mass_moment_of_inertia (~ThisBody)");
    VANTO(TVantoLabel, SimpleLabel1, PanelBlock1, "J", Sign);
    VANTO(TReadOnlyEdit, edMassMomOfInertiaResult, PanelBlock1, "kgcm²");
    VANTO(TVantoLabel, LbmassResult, PanelBlock1, "~53_Mass");
    VANTO(TVantoLabel, SimpleLabel2, PanelBlock1, "m", Sign);
    VANTO(TReadOnlyEdit, edMassResult, PanelBlock1, "kg");
    VANTO(TVantoLabel, lbOtherBodies, PanelBlock1, "", Note);
    VANTO(TVantoShapePanel, PanelBlock2, *this, {440, 5, 434, 454});
    VANTO(TVantoImage, ImgMassMom, PanelBlock2, {10, 10, 414, 434});
};

struct TformSub_MotionCalc : TBlocksFrame {
    explicit TformSub_MotionCalc(QWidget* aOwner)
        : TBlocksFrame(aOwner, {{5, 5, 250, 436}, {255, 0, 624, 446}, {5, 5, 304, 436}, {314, 5, 304, 436}},
                       "~InputValues", "~DPcalc", {879, 446}) {
        LabelHintsContents.org.h = 134;
        Together({&lbMpCalcMode, &lbMPcalcDisplacementInput, &edMpCalcDisplacementInput});
        for (auto* edit : {&edMpCalcDisplacementInput, &edMpCalcSpeedMaxInput, &edMpCalcTravelTimeInput,
                           &edMpCalcAccelerationInput, &edMpCalcDecelerationInput, &edMPcalcDisplaceSpeedInput})
            edit->SetScrollActive(true);
    }
    TVantoShapePanel& ShapeControlHints = PnlHints;
    VANTO(TVantoLabel, lbHeaderInputHints, PnlHints, "", Section, {10, 172, 230, 20});
    VANTO(TVantoMemo, meInputHints, PnlHints, {10, 196, 230, 88});
    VANTO(TVantoImage, imgSpeedTrapezePopUp, PnlHints, {10, 286, 230, 100});
    VANTO(TVantoLabel, lbUseCursorKeys, PnlHints, "~UseCursorKeysOrSpinEdit", Note, {10, 392, 230, 40});
    VANTO(TVantoLabel, lbMpCalcMode, PanelBlock1, "", Note);
    VANTO(TVantoLabel, lbMPcalcDisplacementInput, PanelBlock1, "~Displacement s");
    VANTO(TVantoEdit, edMpCalcDisplacementInput, PanelBlock1, "mm", 3, {13});
    VANTO(TVantoLabel, lbMPcalcSpeedMaxInput, PanelBlock1, "~MaxSpeed v");
    VANTO(TVantoEdit, edMpCalcSpeedMaxInput, PanelBlock1, "m/s", 3, {17});
    VANTO(TVantoLabel, lbMpCalcTravelTimeInput, PanelBlock1, "~MovingTime t");
    VANTO(TVantoLabel, lbTimeOperator, PanelBlock1, ">=", Sign);
    VANTO(TVantoEdit, edMpCalcTravelTimeInput, PanelBlock1, "s", 3, {16});
    VANTO(TVantoLabel, lbMPcalcAccelerationInput, PanelBlock1, "~Acceleration a1");
    VANTO(TVantoEdit, edMpCalcAccelerationInput, PanelBlock1, "m/s²", 3, {19});
    VANTO(TVantoLabel, lbMPcalcDecelerationInput, PanelBlock1, "~Deceleration a2");
    VANTO(TVantoEdit, edMpCalcDecelerationInput, PanelBlock1, "m/s²", 3, {19});
    VANTO(TVantoLabel, lbMPcalcDisplaceSpeedInput, PanelBlock1, "~Displacement (~MaxSpeed) s_v");
    VANTO(TVantoEdit, edMPcalcDisplaceSpeedInput, PanelBlock1, "mm", 3, {17});
    VANTO(TVantoLabel, LabelMPcalc, PanelBlock2, "", Note);
    VANTO(TVantoLabel, lbMpCalcTimeValue, PanelBlock2, "~MovingTime t");
    VANTO(TReadOnlyEdit, edMpCalcTravelTimeValue, PanelBlock2, "s", 3, {16});
    VANTO(TVantoLabel, lbMpCalcSpeedValue, PanelBlock2, "~MaxSpeed v");
    VANTO(TReadOnlyEdit, edMPcalcSpeedMaxValue, PanelBlock2, "m/s", 3, {17});
    VANTO(TVantoLabel, lbMpCalcDisplaceSpeedValue, PanelBlock2, "~Displacement (~MaxSpeed) s_v");
    VANTO(TReadOnlyEdit, edMPcalcDisplaceSpeedValue, PanelBlock2, "mm", 3, {17});
    VANTO(TVantoLabel, lbMpCalcTimeSpeedValue, PanelBlock2, "~TimeV (~MaxSpeed) t_v");
    VANTO(TReadOnlyEdit, edMPcalcTimeSpeedValue, PanelBlock2, "s", 3, {17});
    VANTO(TVantoLabel, lbMpCalcAccelerationValue, PanelBlock2, "~Acceleration a1");
    VANTO(TReadOnlyEdit, edMPcalcAccelerationValue, PanelBlock2, "m/s²", 3, {19});
    VANTO(TVantoLabel, lbMpCalcDecelerationValue, PanelBlock2, "~Deceleration a2");
    VANTO(TReadOnlyEdit, edMPcalcDecelerationValue, PanelBlock2, "m/s²", 3, {19});
    VANTO(TVantoLabel, lbMpCalcTimeAccValue, PanelBlock2, "~AccelerationTime t_a1");
    VANTO(TReadOnlyEdit, edMPcalcTimeAccelerationValue, PanelBlock2, "s", 3, {19});
    VANTO(TVantoLabel, lbMpCalcTimeDecValue, PanelBlock2, "~DecelerationTime t_a2");
    VANTO(TReadOnlyEdit, edMPcalcTimeDecelerationValue, PanelBlock2, "s", 3, {19});
};

// Pages of the result filter.
struct TResultFilterFrame : TBlocksFrame {
    TResultFilterFrame(QWidget* aOwner, const QString& aBlock1, const QString& aBlock2 = {})
        : TBlocksFrame(aOwner, {{5, 5, 230, 583}, {235, 0, 715, 593}, {5, 5, 350, 583}, {360, 5, 350, 583}}, aBlock1,
                       aBlock2, {950, 593}) {
        PanelBlock2.setVisible(!aBlock2.isEmpty());
    }
    TProductRangeBlock Range{PanelBlock1};
};

struct TformSub_ResultFilterRot : TResultFilterFrame {
    explicit TformSub_ResultFilterRot(QWidget* aOwner, const QString& aBlock2 = {})
        : TResultFilterFrame(aOwner, "~Axis", aBlock2) {
        pnlAxisSizes.rowHeight = 126;
        cbAxisSize1.HeadedBy(LbAxisSize1);
        cbAxisSize2.HeadedBy(LbAxisSize2);
    }
    TVantoLabel& lbBlockFilterAxis = LabelBlock1;
    VANTO(TVantoLabel, lbAxisTechnologyType, PanelBlock1, "~AxisTechnology", Section);
    VANTO(TVantoCheckListBox, cbAxisTechnologyType, PanelBlock1, {}, {61});
    VANTO(TVantoLabel, lbAxisSizeMode, PanelBlock1, "~AxisSize", Section);
    VANTO(TVantoRadioButtonList, rbAxisSizeMode, PanelBlock1, {"~aZylDurchSolutions", "~aZylDurchFree"}, {218});
    VANTO(TVantoPanel, pnlAxisSizes, PanelBlock1);
    VANTO(TVantoLabel, LbAxisSize1, pnlAxisSizes, "~Size (~aZylDurchFree)", Section, {10, 0, 160, 20});
    VANTO(TVantoCheckListBox, cbAxisSize1, pnlAxisSizes, {}, {220}, 20, {10, 24, 160, 102});
    VANTO(TVantoPanel, pnlAxisSizes2, pnlAxisSizes, {170, 0, 180, 126});
    VANTO(TVantoLabel, LbAxisSize2, pnlAxisSizes2, "~Size (~aZylDurchFree)", Section, {10, 0, 160, 20});
    VANTO(TVantoCheckListBox, cbAxisSize2, pnlAxisSizes2, {}, {220}, 20, {10, 24, 160, 102});
};

struct TformSub_ResultFilterLin : TformSub_ResultFilterRot {
    explicit TformSub_ResultFilterLin(QWidget* aOwner) : TformSub_ResultFilterRot(aOwner, "~Guide") {
        lbSpindleTechnologyType.help = {62};
        LbGuideTechnologyType.help = {80};
        LbGuideDesignType.help = {77};
    }
    VANTO(TVantoLabel, lbSpindleTechnologyType, PanelBlock1, "~Spindle ~driveTechnology", Section);
    VANTO(TVantoShapeEx, LineSpindleTechnologyType, PanelBlock1);
    VANTO(TVantoCheckListBox, cbSpindleTechnologyType, PanelBlock1, {"~SpindleLead", "~SpindleBall"}, {0, 62});
    TVantoShapePanel& pnlBlockFilterGuide = PanelBlock2;
    TVantoLabel& LbBlockFilterGuide = LabelBlock2;
    VANTO(TVantoLabel, LbGuideTechnologyType, PanelBlock2, "~GuideGantryAxis", Section);
    VANTO(TVantoCheckListBox, cbGuideTechnologyType, PanelBlock2,
          {"~aGuideSlide", "~aGuideRoller", "~aGuideBall", "~aGuideHeavy"}, {81, 82, 83, 84});
    VANTO(TVantoLabel, LbGuideDesignType, PanelBlock2, "~Slide", Section);
    VANTO(TVantoCheckListBox, cbGuideDesignType, PanelBlock2, {"~aProtected", "~aExtended"}, {79, 78});
};

struct TformSub_ResultFilterMotor : TResultFilterFrame {
    explicit TformSub_ResultFilterMotor(QWidget* aOwner) : TResultFilterFrame(aOwner, "~Motor", "~Gear") {
        pnlMotorSizes.rowHeight = 140;
        lbSizeMotorsServo.help = lbSizeMotorST.help = {222};
        for (auto* sizes : {&cbMotorSizeAC, &cbMotorSizeST}) sizes->HeadedBy(lbMotorSizes);
    }
    TVantoLabel &lbBlockFilterMotor = LabelBlock1, &lbBlockFilterGear = LabelBlock2,
                &LbHintsCaption = LabelHintsCaption;
    VANTO(TVantoLabel, LbMotorTechnologyType, PanelBlock1, "~MotorTechnology", Section);
    VANTO(TVantoCheckListBox, cbMotorTechnologyType, PanelBlock1,
          {"~aMotorServoAC", "~aMotorEC", "~aMotorStepper", "~aMotorStepper, ~aControlClosedLoop"}, {87});
    VANTO(TVantoLabel, LbBrakeMode, PanelBlock1, "~aBrake", Section);
    VANTO(TVantoRadioButtonList, rbBrakeMode, PanelBlock1, {"~aNone", "~With", "~aVantoRecommend"}, {93});
    VANTO(TVantoLabel, lbMotorSizes, PanelBlock1, "~Motor ~Size", Section);
    VANTO(TVantoPanel, pnlMotorSizes, PanelBlock1);
    VANTO(TVantoLabel, lbSizeMotorsServo, pnlMotorSizes, "~MotorsServo", Note, {10, 0, 160, 16});
    VANTO(TVantoCheckListBox, cbMotorSizeAC, pnlMotorSizes, {}, {222}, 20, {10, 18, 160, 122});
    VANTO(TVantoLabel, lbSizeMotorST, pnlMotorSizes, "~aMotorStepper", Note, {180, 0, 160, 16});
    VANTO(TVantoCheckListBox, cbMotorSizeST, pnlMotorSizes, {}, {222}, 20, {180, 18, 160, 122});
    VANTO(TVantoLabel, lbGearRatioAdditional, PanelBlock2, "~GearTransmissionRatio", Section);
    VANTO(TVantoCheckListBox, cbGearRatio, PanelBlock2, {}, {186});
};

struct TformSub_ResultFilterController : TResultFilterFrame {
    explicit TformSub_ResultFilterController(QWidget* aOwner) : TResultFilterFrame(aOwner, "~Controller (~Voltage)") {}
    TVantoLabel &lbBlockFilterController = LabelBlock1, &LbHintsCaption = LabelHintsCaption;
    VANTO(TVantoLabel, lbControllerVoltageServoMode, PanelBlock1, "~SupplyVoltage ~Controller (~aMotorServoAC)",
          Section);
    VANTO(TVantoCheckListBox, cbNoOfPhasesServoMode, PanelBlock1, {"~SinglePhase", "~ThreePhase"}, {185});
    VANTO(TVantoLabel, lbControllerVoltageStepperMode, PanelBlock1,
          "~SupplyVoltage ~Controller QRVC-ST (~aMotorStepper)", Section);
    VANTO(TVantoCheckListBox, cbControllerVoltageStepperMode, PanelBlock1, {"24 VDC", "48 VDC"}, {185});
};
