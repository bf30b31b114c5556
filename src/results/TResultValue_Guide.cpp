#include "results/TResultValue_Guide.h"

#include "core/TUnitsOfMeasure.h"
#include "model/ModelFunctions.h"

using namespace Qt::Literals::StringLiterals;
using enum TCalcMode;

TResultValue_Guide::TLoads TResultValue_Guide::Loads(const TRecord& r, TCalcMode aCalcMode) {
    switch (aCalcMode) {
        case CmAcceleration:
            return {r.GuideFy_Acc, r.GuideFz_Acc, r.GuideMx_Acc, r.GuideMy_Acc, r.GuideMz_Acc};
        case CmSpeed:
        case CmPause:
            return {r.GuideFy_Speed, r.GuideFz_Speed, r.GuideMx_Speed, r.GuideMy_Speed, r.GuideMz_Speed};
        case CmDeceleration:
            return {r.GuideFy_Dec, r.GuideFz_Dec, r.GuideMx_Dec, r.GuideMy_Dec, r.GuideMz_Dec};
        default:
            return {};
    }
}

TResultValue_Guide::TLoads TResultValue_Guide::PermittedLoads() {
    return {MechValue(u"FY_MAX"_s), MechValue(u"FZ_MAX"_s), MechValue(u"MX_MAX"_s), MechValue(u"MY_MAX"_s),
            MechValue(u"MZ_MAX"_s)};
}

double TResultValue_Guide::LoadFactor(const TRecord& aRecord, TCalcMode aCalcMode, const TLoads& aPermitted) {
    const TLoads loads = Loads(aRecord, aCalcMode);
    double sum = 0;
    for (size_t i = 0; i < loads.size(); ++i) sum += std::abs(Ratio(loads[i], aPermitted[i]));
    return sum;
}

double TResultValue_Guide::F_v_OfOnePhase(TCalcMode aCalcMode, int aStep) const {
    return LoadFactor(StepRecord(aStep), aCalcMode, PermittedLoads());
}

std::pair<int, int> TResultValue_Guide::Steps(TCalcMode aCalcMode, int aStep) const {
    if (aCalcMode == CmCycle) return {0, StepCount()};
    const bool exists = aCalcMode == CmAllPhasesOfStep && aStep >= 0 && aStep < StepCount();
    return exists ? std::pair(aStep, aStep + 1) : std::pair(0, 0);
}

void TResultValue_Guide::TLoadSum::Add(const TRecord& aRecord, const TLoads& aPermitted) {
    for (const TCalcMode phase : {CmAcceleration, CmSpeed, CmDeceleration}) {
        const double load = LoadFactor(aRecord, phase, aPermitted);
        AbsMax = std::max(AbsMax, load);
        Cubes += CubeShare(aRecord, phase, load);
    }
}

TResultValue_Guide::TLoadSum TResultValue_Guide::SumOfLoads(TCalcMode aCalcMode, int aStep) const {
    const auto [first, end] = Steps(aCalcMode, aStep);
    const TLoads permitted = PermittedLoads();
    TLoadSum sum;
    for (int step = first; step < end; ++step) sum.Add(StepRecord(step), permitted);
    return sum;
}

double TResultValue_Guide::LoadFactorGuide_AbsMax(TCalcMode aCalcMode, int aStep) const {
    return SumOfLoads(aCalcMode, aStep).AbsMax;
}
double TResultValue_Guide::LoadFactorGuide_Mean_StepOrCycle(TCalcMode aCalcMode, int aStep) const {
    return LimitTo99(std::cbrt(Ratio(SumOfLoads(aCalcMode, aStep).Cubes, CalcDisplacement(aCalcMode, aStep))));
}

TResultValue_Guide::TCycleLoads TResultValue_Guide::CycleLoads(std::span<const TRecord> aSteps,
                                                               const TLoads& aPermitted) {
    TLoadSum sum;
    double way = 0, position = 0;
    for (const TRecord& step : aSteps) {
        sum.Add(step, aPermitted);
        way += std::abs(step.TargetPosition - position);
        position = step.TargetPosition;
    }
    return {sum.AbsMax, std::cbrt(Ratio(sum.Cubes, way))};
}

TTableHeader TResultValue_Guide::ReadTableHeader(TDocuType aDocuType, int aCol) const {
    constexpr int force = 2, torque = 101, sum = 12;
    constexpr double referenceDistance = 5e6;  // m, for which the loads are permitted
    static constexpr TColumn columns[] = {
        {u"~No"},
        {u"~Phase"},
        {u"F_y", force},
        {u"F_z", force},
        {u"M_x", torque},
        {u"M_y", torque},
        {u"M_z", torque},
        {u"|F_y| /", -1, u"F_y_max", u"[%]"},
        {u"|F_z| /", -1, u"F_z_max", u"[%]"},
        {u"|M_x| /", -1, u"M_x_max", u"[%]"},
        {u"|M_y| /", -1, u"M_y_max", u"[%]"},
        {u"|M_z| /", -1, u"M_z_max", u"[%]"},
        {u"F_v  1)", -1, u"", u"[%]"},
    };
    if (aDocuType != TDocuType::DtProductData) return {};
    TTableHeader header = Header(columns, aCol);
    if (aCol == sum) header.Comment = u'(' + ValueText(QtyTravel, referenceDistance) + u')';
    return header;
}
