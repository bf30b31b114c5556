// Why no axis or no combination is left.
#include "core/Numbers.h"
#include "selection/TLinearProductSelection.h"

using namespace Qt::Literals::StringLiterals;
using TSizing = TLinearStaticCalculation;

THelpMsg TLinearProductSelection::CheckInputLimits() const {
    const TMotionTask& task = *gMotionTask_Input;
    const TInputValue &force = task.ExternalForceMaxAbs, &accuracy = task.RepetitionAccuracy,
                      &length = task.UsableLength;
    constexpr double ShortestLength = 0.001;
    const struct {
        bool IsOutside;
        THelpMsg Help;
    } limits[] = {{IsValueOutOfRange(force.Value, force.Min, force.Max), 240},
                  {IsFloatLess(accuracy.Value, accuracy.Min, 1e-9), 241},  // any axis may be better than needed
                  {IsValueOutOfRange(length.Value, ShortestLength, length.Max), 238}};
    for (const auto& limit : limits)
        if (limit.IsOutside) return limit.Help;
    return 0;
}

void TLinearProductSelection::AddActuatorZeroResultSteps(const TSelectionInput& aInput,
                                                         TZeroResultDiagnosis& aDiagnosis) const {
    const bool isPayloadLimited = IsPayloadLimited(aInput);
    aDiagnosis.Select(u"SELECT TOP 11 * FROM ZD_MECHDATA"_s);
    // The construction is given: the limits of the load are those of its axes.
    aDiagnosis.Add(239, {AxisConstructionSQL(aInput), GuideSQL(aInput), StrokeSQL(aInput)});
    aDiagnosis.Add(242, {RepetitionAccuracySQL(aInput)});
    if (isPayloadLimited) aDiagnosis.Add(254, {TSizing::StaticCalcMovedMassMaxSql(aInput, 0)});
    aDiagnosis.Add(255, {TSizing::StaticCalcMovedMassMaxSql(aInput, 3)});
    aDiagnosis.Add(258, {TSizing::StaticCalcExternalForceMax(aInput, 1)});
    if (isPayloadLimited && aInput.Filter.IsGuideAllowed)
        aDiagnosis.Add(260, {TSizing::StaticCalcGuideLoadSql(aInput)});
    aDiagnosis.Add(262, {AxisTemperatureSQL(aInput)});
    aDiagnosis.Add(273, {AxisTechnologySQL(aInput, FtSelActuator)});
    aDiagnosis.Add(273, {GuideTechnologySQL(aInput, FtSelActuator)});
    aDiagnosis.Add(273, {GuideDesignSQL(aInput, FtSelActuator)});
    aDiagnosis.Add(279, {PreferenceSQL(aInput, u"_MECHDATA"_s)});
    // These two concern one family only: they matter where the steps before leave no other.
    aDiagnosis.Add(247, {GantryExclusionSQL(aInput)});
    aDiagnosis.Add(261, {TSizing::Deflection_VYBCTB(aInput)});
    aDiagnosis.Add(283, {MountingKitTechnologySQL(aInput)});
    if (!aInput.Filter.AxisSize.isEmpty()) aDiagnosis.Add(274, {GetAxisSizeFilter(aInput)});
    aDiagnosis.Add(282, {AxisFamilySQL(aInput)});  // the last one: families are looked up with all other conditions
}

void TLinearProductSelection::AddCombinationZeroResultSteps(const TSelectionInput& aInput,
                                                            TZeroResultDiagnosis& aDiagnosis) const {
    const TProductFilter_Input& input = aInput.Filter;
    aDiagnosis.Select(u"SELECT TOP 11 * FROM "_s + AllocationJoin(aInput));
    aDiagnosis.Add(273, {FilterAxisIdList(aInput)});
    aDiagnosis.Add(263, {DriveTemperatureSQL(aInput)});  // there are such drives, but perhaps not for these axes
    aDiagnosis.Add(279, {PreferenceSQL(aInput, u"_DRIVEDATA"_s)});
    aDiagnosis.Add(276, {CombinationIdListSQL(aInput)});
    aDiagnosis.Add(279, {ProductStateSQL(aInput, FtSystemNow)});
    aDiagnosis.Add(283, {CouplingSQL(aInput)});
    aDiagnosis.Add(275, {GearByAssemblySQL(aInput), GearRatioSQL(aInput, FtSystemNow), MountingKitGearSQL(aInput)});
    if (input.MotorBrake & 4) aDiagnosis.Add(278, {TSizing::StaticCalcVantoRecommendSql(aInput)});
    aDiagnosis.Add(257, {TSizing::StaticCalcMovedMassMaxSql(aInput, 1), TSizing::StaticCalcMovedMassMaxSql(aInput, 2),
                         TSizing::StaticCalcMovedMassMaxSql(aInput, 3)});
    if (!input.IsGantry() && (input.AxisTechnology & TProductFilter_Input::Toothbelt))
        aDiagnosis.Add(256, {TSizing::StaticCalcMovedMassMaxCantiTB(aInput)});
    aDiagnosis.Add(259, {TSizing::StaticCalcExternalForceMax(aInput, 2)});
    aDiagnosis.Add(268, {TSizing::StaticCalcMassInertiaRatioStr(aInput)});
}
