#include "selection/TRotaryProductSelection.h"

#include "core/Numbers.h"
#include "database/IADSDatabase.h"
#include "model/InputRanges.h"
#include "model/TFilterOptions.h"
#include "model/TSolutionRequ.h"

using namespace Qt::Literals::StringLiterals;
using TSizing = TRotaryStaticCalculation;

// --- conditions

static QString MotorsOnlySQL(const TSelectionInput& aInput) {
    return aInput.Filter.FeatherKeyAllowed == 1 ? u"ZYL_NR_MECHDATA=0"_s : QString();
}

QString TRotaryProductSelection::ChosenTechnologySQL(const TSelectionInput& aInput) const {
    return AxisTechnologySQL(aInput.Filter.AxisTechnology);
}

QStringList TRotaryProductSelection::CreateActuatorFilter(const TSelectionInput& aInput) const {
    return {MotorsOnlySQL(aInput),
            GuideDesignSQL(),
            GuideTechnologySQL(),
            MaxTorqueSQL(aInput),
            MaxInertiaHorVerSQL(aInput, 1),
            MaxInertiaHorVerSQL(aInput, 2),
            AxisTemperatureSQL(aInput),
            PreferenceSQL(aInput, u"_MECHDATA"_s),
            aInput.IsRunUp() ? MaxFinalSpeedSQL(aInput, FtAxisTechnology) : QString()};
}

QStringList TRotaryProductSelection::SizingConditions(const TSelectionInput& aInput) const {
    QStringList conditions{TSizing::FilterExtTorqueMaxAbs(aInput), TSizing::FilterExtTorqueNominalMean(aInput),
                           TSizing::FilterMaxExtInertia(aInput)};
    if (aInput.IsRunUp()) conditions += {MaxFinalSpeedSQL(aInput, FtSystemNow), RunUpTorqueSQL(aInput)};
    return conditions;
}

// --- what axes and combinations can do

void TRotaryProductSelection::ReadAxisFamilyNamesExt() const {
    constexpr int Both = 6;
    ReadAxisFamilies(AxisTechnologySQL(Both));
}

QString TRotaryProductSelection::MinMaxValuesSQL(const TSelectionInput& aInput) const {
    return u"SELECT  MAX("_s + TSizing::StaticCalcMaxInertiaSql(aInput, TCompareType::ctCalcValue) +
           u") AS InertiaMax, "_s + TSizing::GetStaticCalcExtTorqueMaxSql() + u" AS TorqueMax,"_s +
           TSizing::GetNominalTorqueMaxSql() + u" AS TorqueNominal, MAX("_s + TSizing::GetMotorRpmInRadPerSecSql() +
           u") AS SpeedMax, MAX("_s + TSizing::GetMotorRunUpTimeSql() + u") AS RunUpTimeMax FROM "_s +
           AllocationJoin(aInput);
}

void TRotaryProductSelection::ReadMinMaxValues(const TFilterResult& aResult) {
    const auto read = [&](const QString& aColumn) { return aResult.Field_Get(aColumn).GetAsFloat(); };
    TMotionTask& task = *gMotionTask_Input;
    task.ExternalTorqueMaxAbs.Max = read(u"TorqueMax"_s);
    task.ExternalTorqueMaxAbs.MaxLow = read(u"TorqueNominal"_s);
    task.MassMomOfInertiaMax.Max = read(u"InertiaMax"_s);
    gSolutionRequ_Input->RunUpTime.Max = read(u"RunUpTimeMax"_s);
    gSolutionRequ_Input->RunUpTime.MaxLow = 3;
    TFilterOptions& options = *gFilterOptions;
    options.ProductDataSpeedMax = read(u"SpeedMax"_s);
    options.ProductDataAccDecMax = std::min(ReadMaxAcceleration(), 200000.0);
    if (options.PossibleAccDecMax == 0) options.PossibleAccDecMax = options.ProductDataAccDecMax;
}

double TRotaryProductSelection::GetShortestRunUpTime() const {
    const TSelectionInput input;
    QStringList conditions = CreateSystemFilter(input);
    conditions.removeOne(RunUpTorqueSQL(input));
    const auto query = gDatabase->CreateQuery();
    query->Query(PrepareSql(
        conditions, u"SELECT MIN("_s + RunUpTimeMinSql(input) + u") AS RunUpTimeMin FROM "_s + AllocationJoin(input)));
    return std::max(query->Field_Get(u"RunUpTimeMin"_s).GetAsFloat(), gSolutionRequ_Input->RunUpTime.Min);
}

double TRotaryProductSelection::ReadMaxAccelerationOfCombi() {
    const int drive = gDatabase->GetZD_DriveData()->Field_Get(u"NUMMER_DRIVEDATA"_s).GetAsInteger();
    if (drive < 1) return 0;
    const auto query = gDatabase->CreateQuery();
    query->Query(
        u"SELECT MAX("_s + TSizing::MaxAccelerationMaxSql({}) +
        u") AS MaxAccThisCombi FROM ZD_MECHDATA, ZD_DRIVEDATA"
        " WHERE NUMMER_MECHDATA = %1 AND NUMMER_DRIVEDATA = %2"_s.arg(gDatabase->GetZD_MechData()->NummerAsInteger())
            .arg(drive));
    return query->Field_Get(u"MaxAccThisCombi"_s).GetAsFloat();
}

double TRotaryProductSelection::ReadMaxAcceleration() {
    if (fDrives.isEmpty()) {
        const TSelectionInput input;
        const auto query = gDatabase->CreateQuery();
        query->Query(u"SELECT DISTINCT _SHAFTTORQUESPITZ_DRIVEDATA AS Torque, "_s +
                     TSizing::StaticCalcMaxInertiaSql(input, TCompareType::ctOnlyValue) + u" AS Inertia FROM "_s +
                     AllocationJoin(input));
        for (; !query->GetEof(); query->Next())
            fDrives += {query->Field_Get(u"Torque"_s).GetAsFloat(), query->Field_Get(u"Inertia"_s).GetAsFloat()};
    }
    const double load =
        gMotionTask_Input->ExternalTorqueMaxAbs.Value + TSizing::StaticCalcTorqueByExcentricity(TCalcValueType::VtMax);
    double acceleration = 0.001;  // callers divide by it
    for (const TDrive& drive : std::as_const(fDrives))
        acceleration = std::max(acceleration,
                                (drive.Torque - load) / (drive.Inertia + gMotionTask_Input->MassMomOfInertiaMax.Value));
    return acceleration;
}

void TRotaryProductSelection::CalcPossibleAccDecMax() {
    const double speed = gMotionTask_Input->FinalSpeed.Value;
    const double acceleration = gFilterOptions->PossibleAccDecMax = ReadMaxAcceleration();
    gSolutionRequ_Input->RunUpTime.Min = std::max(std::sqrt(speed / 1000000 * 2), speed / acceleration);
}

// --- why nothing is left

THelpMsg TRotaryProductSelection::CheckInputLimits() const {
    const TMotionTask& task = *gMotionTask_Input;
    const TInputValue &inertia = task.MassMomOfInertiaMax, &torque = task.ExternalTorqueMaxAbs,
                      &time = gSolutionRequ_Input->RunUpTime;
    const bool isRunUp = TSizing::IsRunUp();
    const struct {
        bool IsOutside;
        THelpMsg Help;
    } limits[] = {{isRunUp && !FinalSpeedRange().Contains(task.FinalSpeed.Value), 269},
                  {IsFloatGreater(torque.Value, torque.Max), 265},
                  {IsFloatGreater(inertia.Value, inertia.Max), 267},
                  {isRunUp && IsFloatLess(time.Value, time.Min), 246}};  // too short for any other fault
    for (const auto& limit : limits)
        if (limit.IsOutside) return limit.Help;
    return 0;
}

void TRotaryProductSelection::AddActuatorZeroResultSteps(const TSelectionInput& aInput,
                                                         TZeroResultDiagnosis& aDiagnosis) const {
    aDiagnosis.Select(u"SELECT TOP 11 * FROM ZD_MECHDATA"_s);
    // Motors without a module meet every condition on modules: the choice between the two comes first.
    aDiagnosis.Add(273, {ChosenTechnologySQL(aInput), MotorsOnlySQL(aInput)});
    aDiagnosis.Add(273, {GuideTechnologySQL(), GuideDesignSQL()});
    aDiagnosis.Add(266, {MaxInertiaHorVerSQL(aInput, 1), MaxInertiaHorVerSQL(aInput, 2)});
    aDiagnosis.Add(264, {MaxTorqueSQL(aInput)});
    if (aInput.IsRunUp()) aDiagnosis.Add(269, {MaxFinalSpeedSQL(aInput, FtAxisTechnology)});
    aDiagnosis.Add(262, {AxisTemperatureSQL(aInput)});
    aDiagnosis.Add(279, {PreferenceSQL(aInput, u"_MECHDATA"_s)});
    aDiagnosis.Add(282, {AxisFamilySQL(aInput)});  // the last one: families are looked up with all other conditions
}

void TRotaryProductSelection::AddCombinationZeroResultSteps(const TSelectionInput& aInput,
                                                            TZeroResultDiagnosis& aDiagnosis) const {
    aDiagnosis.Select(u"SELECT TOP 11 * FROM "_s + AllocationJoin(aInput));
    aDiagnosis.Add(273, {FilterAxisIdList(aInput)});
    aDiagnosis.Add(276, {CombinationIdListSQL(aInput)});
    aDiagnosis.Add(279, {ProductStateSQL(aInput, FtSystemNow)});
    aDiagnosis.Add(275, {GearIdListSQL(aInput)});
    aDiagnosis.Add(275, {CouplingSQL(aInput), GearByAssemblySQL(aInput), GearRatioSQL(aInput, FtSystemNow),
                         MountingKitGearSQL(aInput)});
    aDiagnosis.Add(267, {TSizing::FilterMaxExtInertia(aInput)});
    aDiagnosis.Add(265, {TSizing::FilterExtTorqueMaxAbs(aInput), TSizing::FilterExtTorqueNominalMean(aInput)});
    if (!aInput.IsRunUp()) return;
    aDiagnosis.Add(269, {MaxFinalSpeedSQL(aInput, FtSystemNow)});
    aDiagnosis.Add(270, {RunUpTorqueSQL(aInput)});
    aDiagnosis.Add(271, {RunUpTimeSQL(aInput)});
}
