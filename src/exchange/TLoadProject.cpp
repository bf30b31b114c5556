#include "exchange/TLoadProject.h"

#include <cmath>

#include "core/Numbers.h"
#include "core/TProgramStatus.h"
#include "database/IADSDatabase.h"
#include "exchange/ControllerPositions.h"
#include "model/TDataManager.h"
#include "model/TFilterOptions.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TProjectDataManager.h"
#include "motion/TMpManager.h"
#include "selection/ProductOptions.h"

using namespace Qt::Literals::StringLiterals;
using enum TXpdMainParts;

namespace {

// Follows TXpdWriter. Names of parameters that only older files have are read where the current ones are missing.
class TProjectReader {
public:
    void Read();
    void ReadMotionProfile() const;

private:
    using TNumbers = std::initializer_list<std::pair<const char*, TInputValue*>>;

    QString Text(TXpdMainParts aComponent, const char* aGroup, const QString& aName,
                 const QString& aDefault = {}) const {
        return fXpd.GetComponentValue(fStructure, aComponent, QLatin1String(aGroup), aName, aDefault);
    }
    double Number(TXpdMainParts aComponent, const char* aGroup, const QString& aName, double aDefault = 0) const {
        return StrToFloatAnySep(Text(aComponent, aGroup, aName, FloatToStrUS(aDefault)));
    }
    void Numbers(const char* aGroup, const TNumbers& aNumbers) const {  // of the axis
        for (const auto& [name, value] : aNumbers) value->Value = Number(xpdActuator, aGroup, QLatin1String(name));
    }
    // "name-0", "name-1" …; empty ones are left out
    QStringList List(TXpdMainParts aComponent, const char* aGroup, const QString& aName, int aCount) const {
        QStringList values;
        for (int i = 0; i < aCount; ++i) values += Text(aComponent, aGroup, aName + u'-' + QString::number(i));
        values.removeAll(QString());
        return values;
    }
    int Options(TXpdMainParts aComponent, const char* aGroup, const QString& aName, const TOptionList& aOptions,
                int aDefault = 0) const {
        int bits = 0;
        for (const QString& name : List(aComponent, aGroup, aName, aOptions.Count()))
            bits |= qMax(0, aOptions.GetBitValue_ByName(name));
        return bits ? bits : aDefault;
    }

    void Header();
    void Linear();
    void Rotary();
    void Families();
    void AxisSizes();
    void Parts();
    void GearRatios();
    void ProductState();
    void Options();
    void OrderLength();
    void Accessories();
    void Fieldbus();

    const TXpdParser& fXpd = gLoadedProject_Parser;
    const int fStructure = fXpd.GetActiveSystemStructureXpd();
    const bool fIsRotary = IsRotary();
    TProject& fProject = gProjectDataManager->Project_Loaded;
};

void TProjectReader::Read() {
    gDataManager->WriteMotionProfileMode(fStructure);
    Header();
    fIsRotary ? Rotary() : Linear();
    Families();
    AxisSizes();
    Parts();
    GearRatios();
    ProductState();
    Options();
    OrderLength();
    Accessories();
    Fieldbus();
}

void TProjectReader::Header() {
    const auto number = [this](const char* aName) {
        return StrToFloatAnySep(fXpd.GetGlobalParam(QLatin1String(aName)));
    };
    fProject.TemperatureProject = number("dTemperatureAmbient");
    fProject.DutyRatio.Value = number("dDutyRatio");
    fProject.PauseTime.Value = number("dPauseTime");
    fProject.Pressure.Value = number("dPressure");
    fProject.TotalTime.Value = number("dTotalTime");
    const auto count = [&](int& aValue, const char* aName, int aMax) {
        if (const qint64 value = RoundHalfAwayFromZero(number(aName)); value >= 1 && value <= aMax) aValue = int(value);
    };
    count(fProject.NumberOfCycles, "iNumberOfCycles", 1000000000);
    count(fProject.NumberOfShifts, "iNumberOfShifts", 1000000000);
    count(fProject.CyclesPer, "iTimeUnit", 5);

    fProject.KeyWord = fXpd.GetSettingParam(0, u"sKeyWord"_s);
    fProject.Action = fXpd.GetSettingParam(0, u"sAction"_s);
    const std::pair<const char*, QString&> texts[] = {{"sCustomerID", fProject.CustomerID},
                                                      {"sCustomerDepartment", fProject.CustomerDepartment},
                                                      {"sCustomerFax", fProject.CustomerFax},
                                                      {"sCustomerEditor", fProject.CustomerEditor},
                                                      {"sCustomerEmail", fProject.CustomerEmail},
                                                      {"sCustomerTelephone", fProject.CustomerTelephone},
                                                      {"sCustomerAddress1", fProject.CustomerAddress1},
                                                      {"sCustomerAddress2", fProject.CustomerAddress2},
                                                      {"sCustomerAddress3", fProject.CustomerAddress3},
                                                      {"sProjectId", fProject.ProjectID},
                                                      {"sProjectName1", fProject.ProjectName1},
                                                      {"sProjectName2", fProject.ProjectName2},
                                                      {"sProjectEditor", fProject.ProjectEditor},
                                                      {"sProjectEmail", fProject.ProjectEmail},
                                                      {"sVantoAddress1", fProject.VantoAddress1},
                                                      {"sVantoAddress2", fProject.VantoAddress2},
                                                      {"sProjectRemarks", fProject.ProjectRemarks}};
    for (const auto& [name, value] : texts) value = fXpd.GetSettingParam(1, QLatin1String(name));
    for (size_t i = 0; i < fProject.ColumnOnOff.size(); ++i)
        fProject.ColumnOnOff[i] = fXpd.GetSettingParam(2, u"iColumnsOnOff"_s + QString::number(i));
}

// --- system parameters

void TProjectReader::Linear() {
    TProject& p = fProject;
    Numbers("Parameter", {{"dAssemblyPositionAxial", &p.AssemblyPositionAxial},
                          {"dAssemblyPositionRadial", &p.AssemblyPositionRadial},
                          {"dMaxMovedMass", &p.MovedMassMax},
                          {"dStroke", &p.UsableLength}});
    Numbers("Info", {{"dRepetitionAccuracy", &p.RepetitionAccuracy}});
    Numbers("Guide", {{"dDirectionMassX", &p.MassDistanceXAxis},
                      {"dDirectionMassY", &p.MassDistanceYAxis},
                      {"dDirectionMassZ", &p.MassDistanceZAxis},
                      {"dDirectionForceY", &p.ExternalForceDistanceYAxis},
                      {"dDirectionForceZ", &p.ExternalForceDistanceZAxis}});
    const double force = Number(xpdActuator, "Guide", u"dForceX"_s);
    p.ExternalForceMaxAbs.Value = std::abs(force);
    p.Decelerating = force < 0;

    p.SetAxisConstruction_String(Text(xpdActuator, "Info", u"sAxisConstructionType-0"_s));
    p.SetWithCalculationGantryAsYoke_String(Text(xpdActuator, "Info", u"bWithCalculationGantryAsYoke"_s));
    p.AxisTechnology = Options(xpdActuator, "Info", u"sAxisTechnologyType"_s, TFilterOptions::AxisTechnology_XPD());
    using F = TProductFilter_Input;
    const int screws =
        ((p.AxisTechnology & F::LeadScrew) ? 1 : 0) + ((p.AxisTechnology & F::BallScrews) == F::BallScrews ? 2 : 0);
    p.SpindleTechnologyType = screws ? screws : 3;
    p.GuideTechnologyType = Options(xpdActuator, "Guide", u"sGuideTechnologyType"_s, TFilterOptions::GuideTechnology());
    const QStringList designs = List(xpdActuator, "Guide", u"sGuideDesignType"_s, 2);
    const bool isCovered = designs.contains(u"COVER"_s, Qt::CaseInsensitive);
    const bool isExtended = designs.contains(u"EXTENDEDSLIDE"_s, Qt::CaseInsensitive);
    p.GuideDesignType = isCovered ? (isExtended ? 152 : 136) : isExtended ? 246 : 226;
}

void TProjectReader::Rotary() {
    TProject& p = fProject;
    const double mode = Number(xpdActuator, "Parameter", u"dMMIMode"_s);
    if (mode >= 0 && mode <= double(TMMoIMode::mmShaftAcross))
        p.MMOIMode = TMMoIMode(int(mode));  // the dimensions follow it
    TInputValue dimensions[3];
    Numbers("Parameter", {{"dAssemblyPositionAxial", &p.AssemblyPositionAxial},
                          {"dAssemblyPositionRadial", &p.AssemblyPositionRadial},
                          {"dMassMomentOfInertiaCentric", &p.MassMomentOfInertia},
                          {"dMassMomentOfInertiaCentric", &p.MMOIMassMomOfInertiaResult},
                          {"dMaxMovedMass", &p.MMOIMovedMassResult},
                          {"dExcentricity", &p.Excentricity},
                          {"dExcentricity", &p.MMOIExcentricity},
                          {"dMassMomentOfInertiaInput", &p.MMOIMassMomOfInertiaInput},
                          {"dMovedMassInput", &p.MMOIMovedMassInput},
                          {"dDimension1", &dimensions[0]},
                          {"dDimension2", &dimensions[1]},
                          {"dDimension3", &dimensions[2]}});
    p.MMOIDimension1_SetValue(dimensions[0].Value);
    p.MMOIDimension2_SetValue(dimensions[1].Value);
    p.MMOIDimension3_SetValue(dimensions[2].Value);
    p.SetMMOIDensity(Number(xpdActuator, "Parameter", u"dDensity"_s));
    p.StartPosition = Number(xpdActuator, "Parameter", u"dStartAngle"_s);
    const double torque = Number(xpdActuator, "Parameter", u"dMaxTorque"_s);
    p.ExternalTorqueMaxAbs.Value = std::abs(torque);
    p.Decelerating = torque < 0;

    const int runUp = gDataManager->ConvertMpTypeToXpdSystemStruc(TMotionTableType::mtMpRunUpAndContOp);
    p.FinalSpeed.Value = StrToFloatAnySep(fXpd.GetMotionProfileValue(runUp, 0, u"dAngularSpeedMax"_s));
    p.RunUpTime.Value = StrToFloatAnySep(fXpd.GetMotionProfileValue(runUp, 0, u"dAccelerationTime"_s));
    p.AxisConstruction = 512;
    p.AxisTechnology = Options(xpdActuator, "Info", u"sAxisTechnologyType"_s, TFilterOptions::AxisTechnology_XPD());
}

// --- selection

// The bits of the families are found by their names when the product data are read.
void TProjectReader::Families() {
    constexpr int count = 31;  // as many as a set of families can hold
    const auto names = [this](TXpdMainParts aComponent) {
        return List(aComponent, "Info", u"sProductFamily"_s, count);
    };
    fProject.SetActuatorNameList(names(xpdActuator));

    QStringList motors = names(xpdMotor);
    if (motors.isEmpty()) motors = TProductFilter_Input::DefaultMotorNameList();
    if (const QStringList older = List(xpdMotor, "Info", u"sMotorsServo"_s, 2); !older.isEmpty())
        for (const QString& name : {u"WNKC"_s, u"WNKA"_s})
            if (!older.contains(name, Qt::CaseInsensitive))
                motors.removeAll(GetFamilyName_ByOldName(name, TInputCategory::IcProductFamiliesMotor));
    fProject.SetMotorNameList(motors);

    QStringList controllers = names(xpdController);
    // No page shows this one. No names at all mean every family.
    if (const QString hidden = u"WNLF-EC"_s; !controllers.isEmpty() && !controllers.contains(hidden))
        controllers += hidden;
    fProject.SetControllerNameList(controllers);

    TProductFilter_Input& selection = fProject.fProductFilter_Sel;
    selection.AxisProdFamily = -1;
    selection.MotorProdFamilyAC = selection.MotorProdFamilyEC = selection.MotorProdFamilyST = -1;
    selection.ControllerProdFamilySum_SetValue(-1);
}

void TProjectReader::AxisSizes() {
    fProject.SetAxisSizeMode(Text(xpdActuator, "Info", u"dAxisSizeMode"_s));
    const QStringList sizes = List(xpdActuator, "Parameter", u"dAxisSize"_s, 100);
    const bool isOptimised = fProject.fProductFilter_Res.IsOptSizesAxis;
    fProject.SetAxisSizeSelection(isOptimised ? sizes : QStringList());
    fProject.SetAxisSizeResult(isOptimised ? QStringList() : sizes);
}

void TProjectReader::Parts() {
    TProjectFile& file = fProject.fProjectFile;
    TResultStatus& chosen = fProject.fResultStatus;
    const struct {
        TXpdMainParts Component;
        QString &Chosen, &Number, &Extern, &OrderCode, &PartNo;
    } parts[] = {
        {xpdActuator, chosen.SelZylNr_AllocElk, file.IdbNrAxis, file.ExternAxis, file.OrderCodeAxis, file.PartNoAxis},
        {xpdMountingKit, chosen.SelMountNr_AllocElk, file.IdbNrMounting, file.ExternMounting, file.OrderCodeMounting,
         file.PartNoMounting},
        {xpdMotor, chosen.SelMotNr_AllocElk, file.IdbNrMotor, file.ExternMotor, file.OrderCodeMotor, file.PartNoMotor},
        {xpdCoupling, chosen.SelKuppNr_Mounting, file.IdbNrCoupling, file.ExternCoupling, file.OrderCodeCoupling,
         file.PartNoCoupling},
        {xpdGear, chosen.SelGtrNr_AllocElk, file.IdbNrGear, file.ExternGear, file.OrderCodeGear, file.PartNoGear},
        {xpdController, chosen.SelControlNr_AllocElk, file.IdbNrController, file.ExternController,
         file.OrderCodeController, file.PartNoController},
    };
    const auto truth = [](const QString& aText) {
        return aText.compare(u"True"_s, Qt::CaseInsensitive) == 0 ? u"True"_s : u"False"_s;
    };
    for (const auto& part : parts) {
        const auto text = [&](const char* aName) { return Text(part.Component, "Info", QLatin1String(aName)); };
        part.Chosen = part.Number = TResultStatus::ComponentNumber(text("iDbNr"));
        part.Extern = truth(text("bExtern"));
        part.OrderCode = text("sOrderCode");
        part.PartNo = TResultStatus::ComponentNumber(text("iPartNo"));
    }
    if (fProject.fMotionTask.ApplicationType == TApplicationType::AtExpert) {
        TExpertInput& expert = fProject.fExpertInput;
        expert.SelAxisOrderCode = file.IdbNrAxis;
        expert.SelMountKitOrderCode = file.IdbNrMounting;
        expert.SelMotorOrderCode = file.IdbNrMotor;
        expert.SelGearOrderCode = file.IdbNrGear;
        expert.SelCtlrOrderCode = file.IdbNrController;
    }
    fProject.SelMot_Voltage = TResultStatus::ComponentNumber(Text(xpdController, "Parameter", u"dVoltage"_s));
    fProject.SelMot_CtlMode = TResultStatus::ComponentNumber(Text(xpdController, "Parameter", u"iMode"_s));
    file.GearRatio = FloatStrToPointSep(Text(xpdGear, "Parameter", u"dRatio"_s));
    file.AnyGearRatio = truth(Text(xpdGear, "Parameter", u"bIsAnyRatio"_s));
}

void TProjectReader::GearRatios() {
    const int count = gDatabase->GetNumberOfGears();
    const auto ratios = [&](const QString& aName) { return List(xpdGear, "Info", aName, count); };
    const QStringList older = ratios(u"dGearRatioAdd"_s);
    QStringList acSt = ratios(u"dGearRatioACST"_s), ec = ratios(u"dGearRatioEC"_s);
    if (acSt.isEmpty() && ec.isEmpty()) acSt = ec = older;
    fProject.SetGearRatios_AcSt(acSt);
    fProject.SetGearRatios_Ec(ec);
    QStringList all = older + acSt + ec;
    if (all.isEmpty()) all = TProductFilter_Input().GearRatioAdd;
    if (const QString& chosen = fProject.GearRatio; !chosen.isEmpty() && chosen != u"1") all += chosen;
    all.removeDuplicates();
    fProject.SetGearRatioAdd(all);
    fProject.GearRatiosDefault = Options(xpdGear, "Info", u"sGearRatiosDefault"_s, TFilterOptions::GearRatiosDefault(),
                                         fProject.GearRatiosDefault);
}

void TProjectReader::ProductState() {
    const TOptionList* lists[] = {&TFilterOptions::ProductStatusMainRange(),
                                  &TFilterOptions::ProductStatusSpecialRange(),
                                  &TFilterOptions::ProductStatusJqxRange()};
    int count = 0, state = 0;
    for (const auto* list : lists) count += list->Count();
    for (int i = 0; i < count; ++i) {
        QString name = fXpd.GetSettingParam(3, u"sProductStateType-"_s + QString::number(i));
        if (name.compare(u"STANDARD"_s, Qt::CaseInsensitive) == 0) name = u"COMPLETE"_s;  // of older files
        for (const auto* list : lists) state |= qMax(0, list->GetBitValue_ByName(name));
    }
    fProject.SetProductState(state);
    fProject.ShowJQXpartsList = lists[2]->GetBitValue_ByName(fXpd.GetSettingParam(3, u"sPartsListView"_s)) > 0;
}

void TProjectReader::Options() {
    TProject& p = fProject;
    const auto guide = [this](const char* aName, const QString& aDefault = {}) {
        return Text(xpdActuator, "Guide", QLatin1String(aName), aDefault);
    };
    p.SetGuideAllowed_String(guide("bUseGuide"));
    const QString isCalculated = p.fProductFilter_Sel.IsGuideAllowed ? p.WithCalculationGuide_String() : u"0"_s;
    p.SetWithCalculationGuide_String(guide("dWithCalculationGuide", isCalculated));
    p.SetWithCalculationLateralAcc_String(guide("bWithCalculationLateralAcc"));
    p.SetMotorBrake_String(guide("sBrakeType"));
    constexpr int recommended = 4;
    gProgramStatus.IsAllowedBrakeWithVantoRecomd = p.MotorBrake == recommended;

    using F = TFilterOptions;
    p.MountingKit = Options(xpdMountingKit, "Info", u"sMountingKit"_s, F::MountingKit(), p.MountingKit);
    p.MotorTechnology = Options(xpdMotor, "Info", u"sMotorTechnologyType"_s, F::MotorTechnology(), p.MotorTechnology);
    p.SetFeatherKeyAllowed_String(Text(xpdMotor, "Info", u"bUseFeatherKey"_s));
    p.NoOfPhasesControllerServo = Options(xpdController, "Parameter", u"dNoOfPhasesAC"_s,
                                          F::NoOfPhasesControllerServo(), p.NoOfPhasesControllerServo);
    p.VoltageValueStepper = Options(xpdController, "Parameter", u"dStepperVoltageValue"_s,
                                    F::ControllerVoltageStepper(), p.VoltageValueStepper);
    for (auto [name, value] : {std::pair(u"dServoVoltageValue-0"_s, &p.VoltageValueServoSinglePhase),
                               std::pair(u"dServoVoltageValue-1"_s, &p.VoltageValueServoThreePhase)})
        value->Value = Number(xpdController, "Parameter", name, value->Value);
    p.MotorCableLength.Value = Number(xpdMotorCable, "Parameter", u"dLength"_s, 10);
    p.ServiceLifeDisplacement.Value =
        Number(xpdActuator, "Parameter", u"iLifeDisplacement"_s, p.ServiceLifeDisplacement.Value);

    if (const QString domain = Text(xpdActuator, "Parameter", u"sDomainProps"_s); !domain.isEmpty())
        p.ActuatorDomain = qMax(1, F::ActuatorDomain().GetBitValue_ByName(domain));
    else
        p.SetSafeForFood(Number(xpdActuator, "Parameter", u"dSafeForFood"_s, p.SafeForFood()) == 2 ? 2 : 1);
}

void TProjectReader::OrderLength() {
    TProjectFile& stroke = fProject.fProjectFile;
    stroke.OrderLengthAxis = stroke.IdbNrAxis;
    const double type = Number(xpdActuator, "Parameter", u"iOrderLengthType"_s);
    stroke.OrderLengthType = type == 1 || type == 2 ? int(type) : 0;
    stroke.OrderLength = Number(xpdActuator, "Parameter", u"dOrderLength"_s);
    stroke.StrokeReserve = Number(xpdActuator, "Parameter", u"dStrokeReserve"_s);
}

void TProjectReader::Accessories() {
    QStringList& accessories = fProject.fPartsListData.Accessories_Loaded;
    accessories.clear();
    for (const auto component :
         {xpdActuator, xpdMountingKit, xpdMotor, xpdCoupling, xpdGear, xpdController, xpdMotorCable})
        for (int i = 0; i < fXpd.GetAccessoryCount(component); ++i) {
            const auto text = [&](const QString& aName) { return fXpd.GetAccessoryValue(component, i, aName); };
            const QString partNo = text(u"iPartNo"_s), amount = text(u"iAmount"_s);
            if (!IsNumberText(partNo) || !IsNumberText(amount)) continue;
            QString parent = text(u"sParent"_s);
            if (QStringList{u"PcControl"_s, u"PcMotor"_s}.contains(parent, Qt::CaseInsensitive))
                parent = u"PcMotorController"_s;
            accessories += partNo + u"<>"_s + amount + u'=' + text(u"sOrderCode1"_s) + u"<>"_s + parent;
        }
    accessories.removeDuplicates();  // motor and controller have the same ones
}

void TProjectReader::Fieldbus() {
    const int count = gDatabase->GetNumberOfFieldbus();
    QStringList names = List(xpdController, "Info", u"sFieldbusAdd"_s, count);
    if (names.isEmpty()) names = List(xpdController, "Parameter", u"dFieldbusAdd"_s, count);
    QStringList codes;
    for (const QString& name : names)
        if (const int code = TFilterOptions::FieldbusController().GetBitValue_ByName(name); code > 0)
            codes += QString::number(code);
    fProject.SetFieldbusAdd(codes);
    if (codes.isEmpty()) fProject.InitFieldbusList();
}

// --- motion

void TProjectReader::ReadMotionProfile() const {
    gUserSelected_Input->SelectedMpStepEdit = gUserSelected_Loaded->SelectedMpStepEdit = 0;
    const int profiles = qMin(fIsRotary ? 2 : 1, fXpd.GetNumberOfSystemStructuresXpd());
    for (int profile = 0; profile < profiles; ++profile) {
        const TMotionTableType mode = gDataManager->ConvertMpEnumToMpMode(profile);
        auto& steps = gMotionProfileListMgr.ActiveMotionProfileList(mode).MpTable;
        steps.clear();
        for (int i = 0; i < fXpd.GetMotionProfileStepsCount(profile); ++i) {
            const auto text = [&](const char* aName) {
                return fXpd.GetMotionProfileValue(profile, i, QLatin1String(aName));
            };
            const auto number = [&](const char* aLinear, const char* aRotary = nullptr) {
                return StrToFloatAnySep(text(fIsRotary && aRotary ? aRotary : aLinear));
            };
            TMotionProfileStep& step = steps.emplace_back();
            step.Mode = text("sMode");
            step.StrokeInput = number("dInputValuePosition");
            gMotionProfileListMgr.UpdateDelta_MpStep(mode, i);  // the force below has its sign already
            step.Compare_t = ConditionXmlToStr(text("sCondition"));
            step.Compare_v = ConditionXmlToStr(text("sSpeedCondition"));
            step.ManualInput = step.Compare_v != u"=";  // only the motion calculator writes that
            step.SetTimeTravel(number("dTotalTime"));
            const double time = number("dSpeedTime");
            step.SetTime_v(time != 0 ? time : number("dTimeSpeed"));
            step.SetTimePause(number("dPauseTime"));
            step.SetMovingMass(number("dMass", "dMassMomentOfInertiaCentric"));
            step.Force = number("dForce", "dTorque");
            step.SetSpeed(number("dSpeedMax", "dAngularSpeedMax"));
            step.SetStroke_v(number("dSpeedDisplacement", "dAngle"));
            step.SetAcceleration(number("dAccelerationMax", "dAngularAccelerationMax"));
            step.SetDeceleration(number("dDecelerationMax", "dAngularDecelerationMax"));
            step.LateralAccelerationY = number("dLateralAccelerationY");
            step.LateralAccelerationZ = number("dLateralAccelerationZ");
        }
    }
    gMpManager->StepsChanged();
}

}  // namespace

void TLoadProject::LoadData() {
    if (!gProjectDataManager->IsProjectLoaded()) return;
    gProjectDataManager->CopyInputIntoLoaded();  // start values of what the file lacks
    TProjectReader reader;
    reader.Read();
    gProjectDataManager->CopyLoadedIntoInput();
    reader.ReadMotionProfile();
}
