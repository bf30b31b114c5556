#pragma once

#include <QTimer>
#include "controls/TStringGridEx.h"
#include "controls/TVantoTabSet2008.h"
#include "views/SharedBlocks.h"

// Pages on which the user describes the application.

struct TFrameApplicationSelection : TPageFrame {  // a block for each kind, which its picture fills
    explicit TFrameApplicationSelection(QWidget* aOwner) : TPageFrame(aOwner, "~Application") {
        LabelHintsContents.key = "~ApplicationInfoLinear";
        rbLinearDrives.fontSize = rbRotaryDrives.fontSize = 16;
        ImApplicationLinear.spokenKey = rbLinearDrives.key;
        ImApplicationRotary.spokenKey = rbRotaryDrives.key;
        Light({&ImApplicationLinear}, {&rbLinearDrives});
        Light({&ImApplicationRotary}, {&rbRotaryDrives});
    }
    VANTO(TVantoRadioButton, rbLinearDrives, PanelBlock1, "~LinearDrives", {10, 10, 332, 30});
    VANTO(TVantoImage, ImApplicationLinear, PanelBlock1, {26, 60, 300, 340});
    VANTO(TVantoRadioButton, rbRotaryDrives, PanelBlock2, "~RotaryDrives", {10, 10, 332, 30});
    VANTO(TVantoImage, ImApplicationRotary, PanelBlock2, {26, 60, 300, 340});
};

struct TFrameLinearSystemParameter : TPageFrame {
    explicit TFrameLinearSystemParameter(QWidget* aOwner)
        : TPageFrame(aOwner, "~SystemParameter", "~MustInput", "~OptionalInput") {
        HideAll({&clbWithCalculationGantryAsYoke, &cbHighestPrecision, &clbWithCalculationLateralAcc});
        Time.lbCriticalAndTotalTime.key = "~CycleTime (~Maximal)\n~OutAndBackWithPauses";
        Together({cbHighestPrecision.GetItem(0), &LabelRepetitionAccuracy, &LabelRepetitionAccuracyExt,
                  &edRepetitionAccuracy});
        Light({&LabelMaxMovedMass, &EdMaxMovedMass, &LabelExternalForce, &EdExternalForceMax, &LabelUsableLength,
               &edUsableLength, &LabelRepetitionAccuracy, &edRepetitionAccuracy, cbHighestPrecision.GetItem(0)},
              {&Load.LabelAxisLoad});
    }
    VANTO(TVantoPanel, pnlConstruction, PanelBlock1);
    VANTO(TVantoLabel, lbConstruction, pnlConstruction, "~Selection, ~AxisType", Section);
    VANTO(TVantoRadioButtonList, rbAxisConstructionType, pnlConstruction, {"~GantryAxis", "~aAxisCantilever"}, {60});
    VANTO(TVantoCheckListBox, clbWithGuide, pnlConstruction, {"~withGuide"}, {59});
    VANTO(TVantoCheckListBox, clbWithCalculationGantryAsYoke, pnlConstruction, {"~CalcGantryInYokeOperation"});
    VANTO(TVantoCheckListBox, cbHighestPrecision, pnlConstruction, {"~highestPrecision"}, {50});
    VANTO(TVantoCheckListBox, clbWithCalculationLateralAcc, pnlConstruction, {"~CalcWithLateralAcc"});
    TAssemblyPositionBlock Position{PanelBlock1,
                                    LabelHintsContents,
                                    {"~Horizontal", "~Vertical (+90° ~Startposition = ~Bottom)",
                                     "~Vertical (-90° ~Startposition = ~Top)", "~UserDefined"}};
    TLoadBlock Load{PanelBlock1, "~Axis"};
    VANTO(TVantoLabel, LabelMaxMovedMass, Load.pnlInputLoad, "~MaxMovedMass");
    VANTO(TVantoEdit, EdMaxMovedMass, Load.pnlInputLoad, "kg", 3, {42, 44});
    VANTO(TVantoLabel, LabelExternalForce, Load.pnlInputLoad, "~AdditionalForce (~AxialForce)");
    VANTO(TVantoEdit, EdExternalForceMax, Load.pnlInputLoad, "N", 1, {52, 55});
    VANTO(TVantoLabel, LabelUsableLength, Load.pnlInputLoad, "~UsableLength");
    VANTO(TVantoEdit, edUsableLength, Load.pnlInputLoad, "mm", 3, {48, 49});
    VANTO(TVantoLabel, LabelRepetitionAccuracy, Load.pnlInputLoad, "~RepeatingPrecision");
    VANTO(TVantoLabel, LabelRepetitionAccuracyExt, Load.pnlInputLoad, "+/-", Sign);
    VANTO(TVantoEdit, edRepetitionAccuracy, Load.pnlInputLoad, "mm", 3, {50});
    TTotalTimeBlock Time{PanelBlock2, "~CycleTime ~simulation"};
    TAxisTechnologyBlock Technology{PanelBlock2};
    TAmbientBlock Ambient{PanelBlock2};
};

struct TFrameRotSystemParameter : TPageFrame {
    explicit TFrameRotSystemParameter(QWidget* aOwner)
        : TPageFrame(aOwner, "~SystemParameter", "~MustInput", "~OptionalInput") {
        Position.lbAssemblyPosAxial.key = "~InstallationPosition (~AxisOfRotation)";
        edExcentricity.SetReadOnly(true);
        LbMotionProfileType.help = {27};
        SpeedButtonMTM.help = {46};
        SpeedButtonMTM.spokenKey = "~CalcInertia";
        HideAll({&lbFInalSpeed, &edFinalSpeed, &LineResultList});  // the next section has its own line
        Light({&lbMassMomOfInertiaMax, &edMassMomOfInertiaMax, &lbExcentricity, &edExcentricity, &LbExternalTorqueMax,
               &edExternalTorqueMax},
              {&Load.LabelAxisLoad});
        Light({&lbFInalSpeed, &edFinalSpeed}, {&LbMotionProfileType});
    }
    TAssemblyPositionBlock Position{PanelBlock1, LabelHintsContents, {"~Horizontal", "~Vertical", "~UserDefined"}};
    TLoadBlock Load{PanelBlock1, "~Motor / ~RotaryModule"};
    VANTO(TVantoLabel, lbMassMomOfInertiaMax, Load.pnlInputLoad, "~52_Mass_Moment_Of_Inertia");
    VANTO(TVantoSpeedButton, SpeedButtonMTM, Load.pnlInputLoad);
    VANTO(TVantoEdit, edMassMomOfInertiaMax, Load.pnlInputLoad, "kgcm²", 3, {46, 47});
    VANTO(TVantoLabel, lbExcentricity, Load.pnlInputLoad, "~54_Distance_of_centre_of_gravity_to_rotary_axis");
    VANTO(TVantoEdit, edExcentricity, Load.pnlInputLoad, "mm", 3, {45});
    VANTO(TVantoLabel, lbMovedMassFromInertiaCalc, Load.pnlInputLoad, "", Note);
    VANTO(TVantoLabel, LbExternalTorqueMax, Load.pnlInputLoad, "~TorqueAdditional");
    VANTO(TVantoEdit, edExternalTorqueMax, Load.pnlInputLoad, "Nm", 2, {56, 58});
    VANTO(TVantoRadioButtonList, rbExternalTorqueAccDecSelection, Load.pnlInputLoad,
          {"~Decelerating", "~Accelerating"});
    VANTO(TVantoLabel, LbMotionProfileType, PanelBlock2, "~DrivingProfile", Section);
    VANTO(TVantoRadioButtonList, rbMotionProfileType, PanelBlock2,
          {"~RunUpAndContOperation", "~DrivingProfileDetailed"}, {32, 31});
    VANTO(TVantoLabel, lbFInalSpeed, PanelBlock2, "~AngularSpeedEnd");
    VANTO(TVantoEdit, edFinalSpeed, PanelBlock2, "1/min", 0, {250, 251});
    TTotalTimeBlock Time{PanelBlock2, "~CycleTime (~Maximal)"};
    VANTO(TVantoShapeEx, LineResultList, PanelBlock2);
    TAxisTechnologyBlock Technology{PanelBlock2};
    TAmbientBlock Ambient{PanelBlock2};
};

struct TFrameMainLinearGuide : TPageFrame {
    explicit TFrameMainLinearGuide(QWidget* aOwner) : TPageFrame(aOwner, "~Guide", "~AxisTechnology", "~Parameters") {
        edMovingMassMaxValue.SetReadOnly(true);
        edExternalForceMaxValue.SetReadOnly(true);
        LabelHintsContents.org = {10, 194, 230, 261};
        PrepareGuideDistances(*this);
        Light({&ImgAssemblyPosRadial}, {&LabelAssemblyPositionRadial});
        Light({&LbMovingMassMax, &edMovingMassMaxValue, &LabelGuideLoadDistanceX, &edMassDistanceXAxis,
               &LabelGuideLoadDistanceY, &edMassDistanceYAxis, &LabelGuideLoadDistanceZ, &edMassDistanceZAxis},
              {&LabelGuideDistanceMass});
        Light({&LbExternalForceMax, &edExternalForceMaxValue, &LbGuideLoadForceY, &edForceDistanceY, &lbGuideLoadForceZ,
               &edForceDistanceZ},
              {&LbGuideDistanceForce});
        clbWithCalcGuideAndLateral.HeadedBy(lbWithCalculationGuide);
        ImgAssemblyPosRadial.help = {210};
        ImgAssemblyPosRadial.rowHeight = 64;
        LabelGuideDistanceMass.help = {212};
        LbGuideDistanceForce.help = {213};
    }
    VANTO(TVantoPanel, PnlImagesGuide, PnlHints, {10, 34, 230, 150});
    VANTO(TVantoImage, ImgAxisConstruction1, PnlImagesGuide, {0, 0, 112, 72});
    VANTO(TVantoImage, ImgAxisConstruction2, PnlImagesGuide, {118, 0, 112, 72});
    VANTO(TVantoImage, ImgAxisConstruction3, PnlImagesGuide, {0, 78, 112, 72});
    VANTO(TVantoImage, ImgAxisConstruction4, PnlImagesGuide, {118, 78, 112, 72});
    VANTO(TStringGridEx, sgProductMatrix, PanelBlock1, {100, 200, 20}, {10, 40, 332, 268});
    VANTO(TVantoShapeEx, ImageGuideExists, PanelBlock1, {10, 310, 14, 14}, cSelectedStep);
    VANTO(TVantoLabel, LabelGuideExists, PanelBlock1, "~GuideExists", Note, {30, 310, 312});
    VANTO(TVantoShapeEx, ImageGuideValid, PanelBlock1, {10, 332, 14, 14}, cBlue);
    VANTO(TVantoLabel, LabelGuideValidSystems, PanelBlock1, "~ValidSystems1 ~Static", Note, {30, 332, 312});
    VANTO(TVantoLabel, lbWithCalculationGuide, PanelBlock1, "~Simulation (~guide)", Section, {10, 370, 332, 20});
    VANTO(TVantoCheckListBox, clbWithCalcGuideAndLateral, PanelBlock1,
          {"~guide ~Considered (~Integrated ~guide, ~GuideUnit)", "~CalcWithLateralAcc"}, {0, 211}, 20,
          {10, 395, 332, 50});
    VANTO(TVantoLabel, LabelAssemblyPositionRadial, PanelBlock2, "~InstallationPosition, ~Guide", Section);
    VANTO(TVantoShapeEx, LineAssemblyPositionRadial, PanelBlock2);
    VANTO(TVantoRadioButtonList, rbAssemblyPositionRadialSelection, PanelBlock2, {"~TopOrDown", "~Sideways"}, {210});
    VANTO(TVantoImage, ImgAssemblyPosRadial, PanelBlock2);
    VANTO(TVantoLabel, LabelGuideDistanceMass, PanelBlock2, "~DistanceMass", Section);
    VANTO(TVantoShapeEx, Shape1, PanelBlock2);
    VANTO(TVantoLabel, LbMovingMassMax, PanelBlock2, "~MaxMovedMass");
    VANTO(TVantoEdit, edMovingMassMaxValue, PanelBlock2, "kg", 3, {42});
    VANTO(TVantoLabel, LabelGuideLoadDistanceX, PanelBlock2, "X-~Direction (~AlongAxis)");
    VANTO(TVantoEdit, edMassDistanceXAxis, PanelBlock2, "mm", 3, {212});
    VANTO(TVantoLabel, LabelGuideLoadDistanceY, PanelBlock2, "Y-~Direction (~AcrossAxis)");
    VANTO(TVantoEdit, edMassDistanceYAxis, PanelBlock2, "mm", 3, {212});
    VANTO(TVantoLabel, LabelGuideLoadDistanceZ, PanelBlock2, "Z-~Direction (~AwayFromAxis)");
    VANTO(TVantoEdit, edMassDistanceZAxis, PanelBlock2, "mm", 3, {212});
    VANTO(TVantoLabel, LbGuideDistanceForce, PanelBlock2, "~DistanceForce", Section);
    VANTO(TVantoShapeEx, ShGuideDistanceForce, PanelBlock2);
    VANTO(TVantoLabel, LbExternalForceMax, PanelBlock2, "~AdditionalForce (~AxialForce)");
    VANTO(TVantoEdit, edExternalForceMaxValue, PanelBlock2, "N", 1, {52});
    VANTO(TVantoLabel, LbGuideLoadForceY, PanelBlock2, "Y-~Direction (~AcrossAxis)");
    VANTO(TVantoEdit, edForceDistanceY, PanelBlock2, "mm", 3, {213});
    VANTO(TVantoLabel, lbGuideLoadForceZ, PanelBlock2, "Z-~Direction (~AwayFromAxis)");
    VANTO(TVantoEdit, edForceDistanceZ, PanelBlock2, "mm", 3, {213});
};

inline constexpr TPageGrid cMotionProfileGrid{
    {10, 45, 150, 465}, {165, 45, 820, 465}, {5, 235, 402, 225}, {412, 235, 402, 225}};

struct TFrameMainMotionProfile : TPageFrame {
    explicit TFrameMainMotionProfile(QWidget* aOwner)
        : TPageFrame(aOwner, "~DrivingProfile", "", "", cMotionProfileGrid) {
        HideAll({&EdSelect, &MeResultDiagramCalc, &pnWithoutMPCheck, &btnSwitchUnitOfMeasure});
        LabelHintsContents.org.h = 335;
        EdSelect.SetColor(cSelectedStep);
        MpGrid.spokenKey = "~DrivingProfile";
        imgSpeedTrapeze.spokenKey = btMPCalc.key;
        TimerMpUpdate.setInterval(150);
        TimerMpUpdate.setSingleShot(true);
        btMpAppendLine.help = {22};
    }
    void ArrangeForLateralAcceleration();  // two more columns: the table takes the whole width, the hints go below it

    VANTO(TVantoImage, ImgAssemblyPosRadial, PnlHints, {10, 385, 130, 70});
    VANTO(TVantoShapePanel, PanelMotionProfileEdit, PnlBlueBackground, {5, 5, 810, 225});
    VANTO(TStringGridEx, MpGrid, PanelMotionProfileEdit, {30, 50, 50, 90, 50, 40, 50, 80, 64, 64, 85, 85, 50},
          {1, 1, 808, 190});
    VANTO(TVantoEdit, EdSelect, *MpGrid.viewport(), "", 3, {}, {0, 0, 50, 20});  // lies over the selected cell
    VANTO(TVantoButton, btMpAppendLine, PanelMotionProfileEdit, "~NewLine ↓", {5, 197, 130, 22});
    VANTO(TVantoButton, btMPInsertLine, PanelMotionProfileEdit, "~InsertLine", {145, 197, 130, 22});
    VANTO(TVantoButton, btMPDeleteLine, PanelMotionProfileEdit, "~DeleteLine", {285, 197, 130, 22});
    VANTO(TVantoButton, btMPCalc, PanelMotionProfileEdit, "~DPCalc", {425, 197, 185, 22});
    VANTO(TVantoButton, btImportExcelMp, PanelMotionProfileEdit, "~DrivingProfile / Excel", {620, 197, 185, 22});
    VANTO(TVantoButton, btnSwitchUnitOfMeasure, PanelMotionProfileEdit, "US => SI", {204, 4, 70, 17});
    TVantoShapePanel& PanelBlock_12 = PanelBlock1;  // holds the diagram of the step, or its faults
    VANTO(TVantoMemo, MeResultDiagramCalc, PanelBlock_12, {10, 10, 382, 205});
    VANTO(TVantoImage, imgSpeedTrapeze, PanelBlock2, {10, 10, 382, 205});
    VANTO(TVantoPanel, pnWithoutMPCheck, PnlBlueBackground, {5, 5, 810, 225});
    QTimer TimerMpUpdate;  // the step table refreshes EdSelect
};

// Texts without unit.
struct TFrameMainProjectData : TPageFrame {
    explicit TFrameMainProjectData(QWidget* aOwner)
        : TPageFrame(aOwner, "~ProjectData", "~CustomerData", "~ProjectData", cProjectGrid) {
        PnlHints.hide();
        PanelBlock1.ValueWidth = PanelBlock2.ValueWidth = 280;
        edProjectRemarks.slot = TVantoControl::TSlot::Value;
        edProjectRemarks.rowHeight = 100;
        HideAll({&lbProductionPlant, &edProductionPlant, &btWritePartslistToExcel});  // for experts
        edProjectRemarks.SetReadOnly(false);
        edProjectRemarks.spokenKey = LabelProjectRemarks.key;
    }
    VANTO(TVantoLabel, LabelCustomerNo, PanelBlock1, "~CustomerNoPROGR");
    VANTO(TVantoEdit, edCustomerNo, PanelBlock1);
    VANTO(TVantoLabel, lbCustomerDepartment, PanelBlock1, "~Department");
    VANTO(TVantoEdit, edCustomerDepartment, PanelBlock1);
    VANTO(TVantoLabel, LabelCustomerPhone, PanelBlock1, "~CustomerPhone");
    VANTO(TVantoEdit, edCustomerPhone, PanelBlock1);
    VANTO(TVantoLabel, LabelCustomerFax, PanelBlock1, "~CustomerFax");
    VANTO(TVantoEdit, edCustomerFax, PanelBlock1);
    VANTO(TVantoLabel, lbContactPerson, PanelBlock1, "~ContactPerson");
    VANTO(TVantoEdit, edCustomerEditor, PanelBlock1);
    VANTO(TVantoLabel, LabelCustomerEMail, PanelBlock1, "~Email");
    VANTO(TVantoEdit, edCustomerEMail, PanelBlock1);
    VANTO(TVantoLabel, LabelCustomerAddress, PanelBlock1, "~Company");
    VANTO(TVantoEdit, edCustomerAddressLine1, PanelBlock1);
    VANTO(TVantoLabel, lbCustomerStreet, PanelBlock1, "~StreetPOBox");
    VANTO(TVantoEdit, edCustomerAddressLine2, PanelBlock1);
    VANTO(TVantoLabel, lbCustomerZipCode, PanelBlock1, "~ZIPCity");
    VANTO(TVantoEdit, edCustomerAddressLine3, PanelBlock1);
    VANTO(TVantoLabel, LabelProjectNo, PanelBlock2, "~ProjectNo");
    VANTO(TVantoEdit, edProjectNo, PanelBlock2);
    VANTO(TVantoLabel, LabelProjectDesignation, PanelBlock2, "~ProjectName");
    VANTO(TVantoEdit, edProjectName1, PanelBlock2);
    VANTO(TVantoEdit, edProjectName2, PanelBlock2);
    VANTO(TVantoLabel, LabelProjectEngineer, PanelBlock2, "~Editor");
    VANTO(TVantoEdit, edProjectEngineer, PanelBlock2);
    VANTO(TVantoLabel, LabelProjEngineerEmail, PanelBlock2, "~Email");
    VANTO(TVantoEdit, edProjectEngineerEmail, PanelBlock2);
    VANTO(TVantoLabel, lbVantoAddress, PanelBlock2, "~Vanto_Address");
    VANTO(TVantoEdit, edVantoAddressLine1, PanelBlock2);
    VANTO(TVantoEdit, edVantoAddressLine2, PanelBlock2);
    VANTO(TVantoLabel, LabelProjectRemarks, PanelBlock2, "~ProjectRemarks");
    VANTO(TVantoRichEdit, edProjectRemarks, PanelBlock2);
    VANTO(TVantoLabel, lbProductionPlant, PanelBlock2, "~ProductionPlant");
    VANTO(TVantoEdit, edProductionPlant, PanelBlock2, "", 0);
    VANTO(TVantoButton, btPrintDocu, PanelBlock2, "~Documentation / ~FilePrint");
    VANTO(TVantoButton, btWritePartslistToExcel, PanelBlock2, "~PartsList => Stuel.xls");
    VANTO(TVantoButton, btSaveAsDefault, PanelBlock2, "~UseAsDefaults");
};
