#pragma once

#include <QTimer>
#include "controls/TVantoComboBox.h"
#include "controls/TVantoGrid.h"
#include "controls/TVantoProgressbar.h"
#include "controls/TVantoTabSet2008.h"
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "views/SharedBlocks.h"

// Frames of the user dialogs.

// Large dialog: hints, two blocks of a height of their own, OK and Cancel.
struct TAFrameUserDialog : TPageFrame {
    TAFrameUserDialog(QWidget* aOwner, const QString& aTitle, const QString& aBlock1, const QString& aBlock2,
                      int aHeight)
        : TPageFrame(
              aOwner, aTitle, aBlock1, aBlock2,
              {{10, 45, 200, aHeight + 47}, {215, 45, 720, aHeight + 47}, {5, 5, 352, aHeight}, {362, 5, 352, aHeight}},
              {946, aHeight + 112}) {
        LabelMainTitle.org = {10, 12};
    }
    TVantoShapePanel& ShapeControlHints = PnlHints;
    VANTO(TVantoButton, ButtonOK, PnlBlueBackground, "~Ok", {484, grid.content.h - 32, 110, 22});
    VANTO(TVantoButton, ButtonCancel, PnlBlueBackground, "~Cancel", {604, grid.content.h - 32, 110, 22});
};

struct TFramePrintDialog : TAFrameUserDialog {
    explicit TFramePrintDialog(QWidget* aOwner)
        : TAFrameUserDialog(aOwner, "~Documentation / ~FilePrint", "~Documentation", "~FilePrint", 455) {
        HideAll({&lbInputsNewer, &lbDiagramsDetails, &ProgressBarDiagrams, &ButtonOK});  // nothing to confirm
        ButtonCancel.key = "~Close";
    }
    VANTO(TVantoLabel, LabelPrintDocumentation, PanelBlock1, "~Selection", Section);
    VANTO(TVantoLabel, lbInputsNewer, PanelBlock1, "~msgInputsNewer", Note);
    VANTO(TVantoButton, ButtonPrintAll, PanelBlock1, "~Select ~All");
    VANTO(TVantoButton, btPrintDefault, PanelBlock1, "~Default");
    VANTO(TVantoCheckListBox, cbPrintDocuSpec, PanelBlock1, {"~ProjectData", "~enquiry", "~DrivingProfiles"});
    VANTO(TVantoCheckListBox, cbPrintDocuSolution, PanelBlock1,
          {"~SolutionTarvik", "~PartsList, ~SystemData", "~Diagrams", "~Diagrams, ~Details", "~Motor ~diagram",
           "~DynamicData", "~ProductData"});
    VANTO(TVantoLabel, lbDiagramsDetails, PanelBlock1, "~Diagrams, ~Details", Section);
    VANTO(TVantoCheckListBox, cbPrintDocuDetails, PanelBlock1,
          {"~Details, ~DrivingProfile", "~Details, ~DrivingProfile - ~Axis", "~Details, ~DrivingProfile - ~Guide",
           "~Details, ~DrivingProfile - ~Motor"});
    VANTO(TVantoLabel, LabelPrintResultList, PanelBlock1, "~ResultList (~PrintedAlone)", Section);
    VANTO(TVantoCheckListBox, cbPrintResultList, PanelBlock1, {"~ResultList", "~ProductComparison"});
    VANTO(TVantoLabel, lbPrintExecute, PanelBlock2, "~FilePrint ~Selection", Section);
    VANTO(TVantoButton, btPrintPreview, PanelBlock2, "~Preview");
    VANTO(TVantoButton, BtPrintExecute, PanelBlock2, "~FilePrint");
    VANTO(TVantoButton, btnSendMail, PanelBlock2, "~AsMail");
    VANTO(TVantoLabel, LabelSaveExportedFile, PanelBlock2, "~SaveExportedFile", Section);
    VANTO(TVantoCheckListBox, cbChangePdfOptions, PanelBlock2, {"~Change Pdf ~Options"});
    VANTO(TVantoButton, btSaveAsPdfDefault, PanelBlock2, "~Save_As_PDF");
    VANTO(TVantoProgressbar, ProgressBarDiagrams, PanelBlock2);
};

struct TFrameLifeTimeSettings : TAFrameUserDialog {
    explicit TFrameLifeTimeSettings(QWidget* aOwner)
        : TAFrameUserDialog(aOwner, "~LifeTime (~CycleCount)", "~driveTechnology", "~Application - ~Cycle", 300) {
        HideAll({&lbSubTitle, &ButtonDefault});
    }
    VANTO(TVantoLabel, lbSubTitle, *this, "", Note, {400, 18, 300, 14});
    VANTO(TVantoButton, ButtonDefault, PnlBlueBackground, "~Default", {5, grid.content.h - 32, 110, 22});
    VANTO(TVantoLabel, lbSpindleTechnologyType, PanelBlock1, "~AxisTechnology: ~SpindleLead", Section);
    VANTO(TVantoImage, imgActuatorServiceLife, PanelBlock1, {10, 70, 332, 220});
    VANTO(TVantoLabel, lbLifeTimeNoOfCycles, PanelBlock2, "~CycleCount");
    VANTO(TVantoEdit, edLifeTimeNoOfCycles, PanelBlock2, "", 0);
    VANTO(TVantoLabel, lbLifeTimeTimeBase, PanelBlock2, "~CyclesIn");
    VANTO(TVantoComboBox, cbLifeTimeTimeBase, PanelBlock2, {"~LTMinute", "~LTHour", "~LTDay", "~LTWeek", "~LTMonth"});
    VANTO(TVantoLabel, lbShiftOperationSelection, PanelBlock2, "~ShiftOperation", Section);
    VANTO(TVantoRadioButtonList, rbShiftOperationSelection, PanelBlock2,
          {"1-~ShiftOperation", "2-~ShiftOperation", "3-~ShiftOperation"});
};

struct TFrameMotionProfileToExcel : TAFrameUserDialog {
    explicit TFrameMotionProfileToExcel(QWidget* aOwner)
        : TAFrameUserDialog(aOwner, "~DrivingProfile / Excel", "~DrivingProfile", "Excel", 400) {}
    VANTO(TVantoListBox, lbxTarvikMp, PanelBlock1, {10, 40, 332, 350});
    VANTO(TVantoListBox, lbxExcelMp, PanelBlock2, {10, 40, 332, 350});
    VANTO(TVantoButton, Reset, PnlBlueBackground, "~Reset", {5, grid.content.h - 32, 110, 22});
    VANTO(TVantoButton, ButtonDefault, PnlBlueBackground, "~Default", {125, grid.content.h - 32, 110, 22});
};

// Small dialog: title, one block, OK and Cancel.
struct TAFrameUserDialogSmall : TFrameManager {
    TAFrameUserDialogSmall(QWidget* aOwner, QSize aSize, const QString& aTitle = {}, const QString& aBlock = {})
        : TFrameManager(aOwner, aSize), title(aTitle), block(aBlock) {}
    const QString title, block;
    VANTO(TVantoLabel, LabelMainTitle, *this, title, Title, {10, 12});
    VANTO(TVantoShapePanel, ShapeBlock, *this, {10, 45, DesignSize.width() - 20, DesignSize.height() - 87});
    VANTO(TVantoLabel, LabelBlock, ShapeBlock, block, Section);
    VANTO(TVantoButton, ButtonOK, *this, "~Ok", {DesignSize.width() - 220, DesignSize.height() - 32, 100, 22});
    VANTO(TVantoButton, ButtonCancel, *this, "~Cancel", {DesignSize.width() - 110, DesignSize.height() - 32, 100, 22});
};

struct TFrameSimulationProgress : TAFrameUserDialogSmall {
    explicit TFrameSimulationProgress(QWidget* aOwner)
        : TAFrameUserDialogSmall(aOwner, {500, 370}, "~Simulation", "~HelpCalcSystems01") {
        HideAll({&ButtonOK, &lbLoadProductData, &lbStartSimulation, &lbResultsSave, &lbCalcResultList,
                 &lbCalcResultListCount, &lbOptimumSizes});  // each is shown when its step runs
        TimerProgress.setInterval(50);
        TimerProgress.callOnTimeout([] { gBroker->SetMessage(msgSimulationProgressTick); });
    }
    VANTO(TVantoLabel, lbCalcSystems, ShapeBlock, "~helpCalcSystems02", Note);
    VANTO(TVantoLabel, lbCalculate, ShapeBlock, "~Calculate", Section);
    VANTO(TVantoLabel, lbAxisMotorComb, ShapeBlock, "-  ~creation ~AxisMotorComb");
    VANTO(TVantoLabel, lbAxisMotorCombCount, ShapeBlock, "", Value);
    VANTO(TVantoLabel, lbAxisMotorCombRemark, ShapeBlock, "", Note);
    VANTO(TVantoLabel, lbLoadProductData, ShapeBlock, "-  ~LoadProductData");
    VANTO(TVantoLabel, lbStartSimulation, ShapeBlock, "-  ~Simulation");
    VANTO(TVantoLabel, lbResultsSave, ShapeBlock, "-  ~Results ~Save");
    VANTO(TVantoLabel, lbCalcResultList, ShapeBlock, "-  ~Results ~DynamicData");
    VANTO(TVantoLabel, lbCalcResultListCount, ShapeBlock, "", Value);
    VANTO(TVantoLabel, lbOptimumSizes, ShapeBlock, "-  ~OptimumSizes");
    VANTO(TVantoProgressbar, SimuProgressbar, *this, {10, 338, 370, 22});
    VANTO(TVantoImage, ImageVantoLogo, *this, {390, 14, 100, 20});
    QTimer TimerProgress;
};

struct TFrameMessagesSmall : TAFrameUserDialogSmall {
    explicit TFrameMessagesSmall(QWidget* aOwner) : TAFrameUserDialogSmall(aOwner, {500, 300}) {
        HideAll({&ImageVantoLogo, &ProgressBarDbInit});
    }
    VANTO(TVantoRichEdit, MemoMessageSmall, ShapeBlock, {10, 40, 460, 165});
    VANTO(TVantoImage, ImageVantoLogo, *this, {390, 14, 100, 20});
    VANTO(TVantoProgressbar, ProgressBarDbInit, *this, {10, 268, 480, 22});
};

// The two frames with grids follow the size of their window.
struct TFrameResultsCompare : TFrameManager {
    explicit TFrameResultsCompare(QWidget* aOwner) : TFrameManager(aOwner, {920, 440}) {
        CompareResultGrid.SetFixedRowHeight(60);
        CompareResultGrid.BarBgColor = cSkyBlue;
        ButtonCancel.orgRight = 110;
        ButtonCancel.orgBottom = 32;
    }
    VANTO(TVantoLabel, LabelMainTitle, *this, "~ProductComparison", Title, {10, 12});
    VANTO(TVantoGrid, CompareResultGrid, *this, {}, {10, 45, -10, -52});
    VANTO(TVantoButton, ButtonCancel, *this, "~Close", {0, 0, 100, 22});
};

struct TFrameMotorAxisGuideDetails : TFrameManager {
    explicit TFrameMotorAxisGuideDetails(QWidget* aOwner) : TFrameManager(aOwner, {920, 660}) {
        ButtonCancel.orgRight = 110;
        ButtonCancel.orgBottom = 32;
        lbHintsDetailsMP.orgBottom = 42;
    }
    VANTO(TVantoLabel, LabelMainTitle, *this, "", Title, {10, 12, -10, 24});
    VANTO(TVantoTabSet2008, TabsetDetailsMP, *this, {10, 42, -10, 25});
    VANTO(TVantoPanel, pnlBackground, *this, {10, 67, -10, -47}, cLightBlue);
    VANTO(TVantoLabel, lbHeaderGrid1, pnlBackground, "~Axis, ~Loading", Section, {10, 5, -10, 20});
    VANTO(TVantoGrid, VantoGrid1, pnlBackground, {}, {10, 28, -10, 150});
    VANTO(TVantoLabel, lbHeaderGrid2, pnlBackground, "~Axis, ~DynamicData", Section, {10, 186, -10, 20});
    VANTO(TVantoGrid, VantoGrid2, pnlBackground, {}, {10, 209, -10, 150});
    VANTO(TVantoLabel, lbHeaderGrid3, pnlBackground, "~Motor", Section, {10, 367, -10, 20});
    VANTO(TVantoGrid, VantoGrid3, pnlBackground, {}, {10, 390, -10, -10});
    VANTO(TVantoLabel, lbHintsDetailsMP, *this, "", Note, {10, 0, -130, 40});
    VANTO(TVantoButton, ButtonCancel, *this, "~Close", {0, 0, 100, 22});
};
