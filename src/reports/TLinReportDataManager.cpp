#include "reports/TLinReportDataManager.h"

#include "core/Numbers.h"
#include "core/TUnitsOfMeasure.h"
#include "core/Texts.h"
#include "database/IADSDatabase.h"
#include "interfaces/ICommonInputManager.h"
#include "interfaces/IPartslistMgr.h"
#include "model/ModelFunctions.h"
#include "model/Products.h"
#include "model/TAdapterInput.h"
#include "model/TDataManager.h"
#include "model/TFilterOptions.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "motion/TMpManager.h"
#include "motion/TMpTexts.h"
#include "partslist/TBillOfMaterials.h"
#include "results/MassMomentsOfInertia.h"
#include "results/ResultTables.h"
#include "results/ResultTexts.h"
#include "results/StepDetails.h"
#include "results/SystemTexts.h"
#include "results/TResultCompare.h"
#include "selection/TFilterManager.h"
#include "selection/TLinearProductSelection.h"
#include "views/ProductPictures.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;
using enum TMomentOfInertiaType;
using enum TPartsListComponent;

static constexpr double cMm = 1e-3;

static QString Box(bool aIsTicked) { return aIsTicked ? u"X"_s : u"o"_s; }

TAReportDataManager::TRow TLinReportDataManager::InstallationData(TTarget aTarget) {
    const TMotionTask& task = *gMotionTask_Input;
    IMechTable& axis = *GetActiveMechTable();
    const bool isGuideAllowed = gProductFilter_Input->IsGuideAllowed;
    const auto allowedMass = [] {
        return gDataManager->IsWithGuideCalculation() ? TLinearStaticCalculation::UpdateMaxAllowedMassAxial() : 0;
    };
    const QString position = GetAssemblyPosAxialText();
    TRow row = Captions({{u"lbUsableLength"_s, u"~Max_possible ~UsableLength"_s},
                         {u"lbRepetitionAccuracy"_s, u"~RepeatingPrecision"_s}});
    if (aTarget != TTarget::ProductData)
        row.insert(Captions({{u"lbAssemblyPosAxialForAcc"_s, u"~InstallationPosition, ~Axis"_s},
                             {u"AssemblyPosAxialForAcc"_s, position}}));
    double mass = 0, length = 0, accuracy = task.RepetitionAccuracy.Value;
    switch (aTarget) {
        case TTarget::Inquiry:
            row.insert(Captions({{u"lbMaxMovingMassMax"_s,
                                  position.isEmpty() ? u"~MaxMovedMass"_s : u"~MaxMovedMass ("_s + position + u')'}}));
            mass = task.MovedMassMax.Value;
            length = task.UsableLength.Value;
            break;
        case TTarget::Proposal:
            row.insert(Captions({{u"lbMaxMovingMassMax"_s, u"~MaxMovedMass"_s}}));
            if (axis.NameAsString() == u"VMUA" ||
                (gProductFilter_Input->WithCalculationGuide && task.AssemblyPosRadial.Value == 0))
                mass = allowedMass();
            if (mass > 0 && !IsPossible(&TMotionTask::MovedMassMax, mass)) mass = 0;  // another part takes less
            length = task.UsableLength.Value;
            break;
        case TTarget::ProductData:
            if (isGuideAllowed) mass = allowedMass();
            if (mass > 0)
                row.insert(Captions({{u"lbMaxMovingMassMax"_s, u"~MaxMovedMass"_s},
                                     {u"lbMaxMovingMassRemark"_s, u"("_s + position + u", ~PlanningLimit)"_s}}));
            length = axis.MaxHubAsInteger() * cMm;
            accuracy = axis.RepAccuracyAsFloat() * cMm;
    }
    if (mass > 0) row[u"MaxMovingMassMax"_s] = ValueText(QtyMass, mass);
    row[u"UsableLength"_s] = ValueText(QtyLength, length);
    row[u"RepetitionAccuracy"_s] = ValueText(QtyAccuracy, accuracy);
    return row;
}

void TLinReportDataManager::WriteGuideDistances(const QString& aPicture) {
    constexpr int page = 6;
    int image = 0;  // without a guide
    if (gProductFilter_Input->IsGuideAllowed) {
        gFilterManager->LinearProductSelection().ReadAxisProductMatrix(true);
        image = -1;
        for (int loadCase = 1; loadCase <= 4 && image <= 0; ++loadCase)
            image = GetAssemblyPosImageIndex(page, loadCase, false);
    }
    if (image >= 0) WriteReportImage(LoadImageRotated(PicGlobal, image, -1), aPicture);
}

void TLinReportDataManager::AddFaxInquiry(TRow& aRow) {
    constexpr int gantryPicture = 3, cantileverPicture = 4, belt = 2;
    const bool isGantry = gProductFilter_Input->IsGantry(),
               hasBelts = gProducts->GetActuatorTechnologies().contains(QString::number(belt));
    WriteReportImage(LoadImageAsMounted(isGantry ? gantryPicture : cantileverPicture), u"FaxInquiry_imConstruction"_s);
    WriteGuideDistances(u"FaxInquiry_imGuideDistances"_s);
    aRow.insert(InstallationData(TTarget::Inquiry));
    aRow.insert(Captions({{u"lbAdditionalExternalForce"_s, u"~AdditionalForce"_s},
                          {u"lbCheck3AxisTechnology"_s, u"~Check 3: ~AxisTechnology"_s},
                          {u"lbFRTitle5"_s, u"~FRTitle5"_s},
                          {u"lbGantryAxis"_s, u"~GantryAxis"_s},
                          {u"lbCantileverAxis"_s, u"~aAxisCantilever"_s},
                          {u"lbToothbelt"_s, u"~Toothbelt"_s},
                          {u"lbSpindle"_s, u"~Spindle"_s},
                          {u"lbDirectDrive"_s, u"~DirectDrive"_s}}));
    const TOptionList& domains = TFilterOptions::ActuatorDomain();  // the first one is the standard
    if (const int domain = domains.GetIndex_ByBitValue(gProductFilter_Input->ActuatorDomainRb); domain > 0)
        aRow.insert(Lines(
            {{u"Conditions"_s, u"~ApplicationConditions - ~Axis"_s, TranslateCapitalized(domains.GetText(domain))}}));
    aRow.insert({{u"AdditionalExternalForce"_s, TMpTexts::Force(gMotionTask_Input->ExternalForceMaxAbs.Value)},
                 {u"GantryAxis"_s, Box(isGantry)},
                 {u"CantileverAxis"_s, Box(!isGantry)},
                 {u"ToothBelt"_s, Box(hasBelts && (gProductFilter_Input->AxisTechnology & belt))},
                 {u"Spindle"_s, Box(TAdapterInput::WithScrew(1))},
                 {u"DirectDrive"_s, Box(false)}});
}

void TLinReportDataManager::AddProposal(TRow& aRow) {
    WriteGuideDistances(u"Proposal_imGuideDistances"_s);
    aRow.insert(InstallationData(TTarget::Proposal));
    aRow.insert(Captions({{u"lbExternalForce"_s, u"~AdditionalForce"_s}}));
    if (const double longest = GetActiveMechTable()->MaxHubAsInteger() * cMm;
        IsPossible(&TMotionTask::UsableLength, longest))
        aRow[u"UsableLengthMax"_s] = ValueText(QtyLength, longest, AtMost);
    aRow.insert({{u"MovingMassMax"_s, ValueText(QtyMass, gMpManager->GetMpTableMaxMovingMass())},
                 {u"RepetitionAccuracyMin"_s, ValueText(QtyAccuracy, GetActiveMechTable()->RepAccuracyAsFloat() * cMm)},
                 {u"ExternalForce"_s, TMpTexts::Force(gMpManager->GetMpTableMaxForce())}});
}

void TLinReportDataManager::AddDynamicData(TRow& aRow) {
    aRow.insert(Captions({{u"lbAxis"_s, u"~Axis"_s},
                          {u"lbAxisType"_s, u"~Type"_s},
                          {u"lbCalcMaxSpeed"_s, u"~CalcMaxSpeed"_s},
                          {u"lbCalcMaxAcc"_s, u"~CalcMaxAcc"_s},
                          {u"lbCalcMaxFeedForce"_s, u"~CalcMaxFeedForce"_s},
                          {u"lbMassMomentOfInertia"_s, u"~52_Mass_Moment_Of_Inertia"_s},
                          {u"lbMassMomentTran"_s, u"~MassMomentTran"_s},
                          {u"lbMassMomentRot"_s, u"~MassMomentRot"_s},
                          {u"lbMassMomentExtern"_s, u"~MassMomentForeign"_s},
                          {u"lbMassMomentRatio"_s, u"~MassMomentRelation"_s}}));
    aRow[u"AxisType"_s] = gCommonInputManager->MaterialsList().GetPartOrderCode(TOrderCodeType::OtDetailed, PcAxis);
    aRow[u"MassMomentTran"_s] = GetDynamicTexts().InertiaLoad;
    const TSpindleServiceLife life = GetSpindleServiceLifeTexts();
    if (life.Caption.isEmpty()) return;
    aRow[u"EffectiveFeedForce"_s] = TranslateCapitalized(
        u"~LifeTime: ~CalcMeanFeedForce (~Spindle) "_s + Result(u"MeanFeedForceMechanicCycle"_s, QtyForce) + LineBreak +
        u'(' + life.Caption + u' ' + life.Value + life.CalculationInfo + u')');
}

void TLinReportDataManager::AddProductData(TRow& aRow) {
    const auto axis = Item(PcAxis);
    const TAxisTexts texts = GetAxisTexts();
    aRow.insert(InstallationData(TTarget::ProductData));
    aRow.insert(Captions({{u"lbAxis"_s, u"~Axis"_s},
                          {u"lbAxisType"_s, u"~Type"_s},
                          {u"lbInertiaSlideGuide"_s, u"~52_Mass_Moment_Of_Inertia"_s},
                          {u"lbInertiaSlideGuideExt"_s, u"(~MassMomentTran; ~SlideGuide)"_s},
                          {u"lbTorquePinSpin"_s, u"~MaxMoment"_s},
                          {u"lbInertiaPinSpin"_s, u"~52_Mass_moment_of_inertia"_s},
                          {u"lbFeedConstant"_s, u"~FeedConstant"_s},
                          {u"lbTorqueX"_s, u"~Torque Mx"_s},
                          {u"lbTorqueY"_s, u"~Torque My"_s},
                          {u"lbTorqueZ"_s, u"~Torque Mz"_s},
                          {u"lbForceY"_s, u"~Force Fy"_s},
                          {u"lbForceZ"_s, u"~Force Fz"_s}}));
    aRow.insert({{u"AxisOrderCode"_s,
                  gCommonInputManager->MaterialsList().GetPartOrderCode(TOrderCodeType::OtDetailed, PcAxis)},
                 {u"TorquePinSpin"_s, texts.ShaftTorque},
                 {u"InertiaPinSpin"_s, texts.ShaftInertia},
                 {u"FeedConstant"_s, texts.FeedConstant},
                 {u"TorqueX"_s, texts.Mx},
                 {u"TorqueY"_s, texts.My},
                 {u"TorqueZ"_s, texts.Mz},
                 {u"ForceY"_s, texts.Fy},
                 {u"ForceZ"_s, texts.Fz}});
    if (axis && (axis->IsToothbelt() || axis->IsScrew()))
        aRow.insert(Captions({{u"lbPinionSpindle"_s, axis->IsToothbelt() ? u"~Pinion"_s : u"~Spindle"_s}}));
}

void TLinReportDataManager::WriteZd_MpDetailsGeneral() {
    TAReportDataManager::WriteZd_MpDetailsGeneral();
    WriteDetails(u"ZD_MpDetailsGeneral"_s, u"_01"_s, CreateMotionDetails(TDocuType::DtMotionProfile));
    WriteDetails(u"ZD_MpDetailsGeneral"_s, u"_02"_s, CreateMotionDetails(TDocuType::DtDynamicData));
}

void TLinReportDataManager::WriteZd_MpDetailsAxis() {
    const TDetailsTable details = CreateAxisDetails();
    MarkOverload(u"Zd_Mp_DetailsMotorPercent_Mmax_Mmean"_s, details, 11);
    WriteDetails(u"ZD_MpDetailsAxis"_s, {}, details);
}

void TLinReportDataManager::WriteZd_MpDetailsGuideLoad() {
    WriteDetails(u"ZD_MpDetailsGuideLoad"_s, {}, CreateGuideDetails());
}

void TLinReportDataManager::WriteZd_ResultCompare() {
    TResultCompare systems;
    TDetailsTable table{TResultCompare::ReadResultCompareHeader(), {}};
    const auto count = systems.getSelectedSystems().size();
    for (int i = 0; i < count; ++i) {
        ListProgress(i, count);
        for (const auto& cells : systems.ReadResultCompareDataRows(i)) table.Rows.append({TDetailsRow::Step, cells});
    }
    WriteDetails(u"ZD_ResultCompare"_s, {}, table);
}
