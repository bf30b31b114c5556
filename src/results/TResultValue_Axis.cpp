#include "results/TResultValue_Axis.h"

#include "partslist/TBillOfMaterials.h"
#include "results/ResultTexts.h"

using namespace Qt::Literals::StringLiterals;

double TResultValue_Axis::Read_F_Mean_InclMaxAxis(TCalcMode aCalcMode, int aStep) const {
    switch (aCalcMode) {
        case M::CmAllPhasesOfStep:
            return aStep < 0 ? 0 : StepRecord(aStep).MeanFeedForceMechanicStep;
        case M::CmAcceleration:
        case M::CmSpeed:
        case M::CmDeceleration:
            return CalcTotalLoadForce(aCalcMode, aStep);
        case M::CmCycle:
            return ResultValue(u"MeanFeedForceMechanicCycle"_s);
        case M::CmMeanCycleProduct:
            return ResultValue(u"ForceLifeDisplacementSpindle"_s);
        default:
            return 0;
    }
}

double TResultValue_Axis::Percent_F_abs_max(TCalcMode aCalcMode, int aStep) const {
    return LimitTo99(Ratio(DriveForce(aCalcMode, aStep), DriveForce(M::CmMaxAbsCycleProduct, -1)));
}
double TResultValue_Axis::Percent_F_Usable(TCalcMode aCalcMode, int aStep) const {
    return LimitTo99(Ratio(std::abs(CalcTotalLoadForce(aCalcMode, aStep)), DriveForce(M::CmMaxAbsCycleProduct, -1)));
}
double TResultValue_Axis::Percent_F_mean(TCalcMode aCalcMode, int aStep) const {
    return Ratio(Read_F_Mean_InclMaxAxis(aCalcMode, aStep), Read_F_Mean_InclMaxAxis(M::CmMeanCycleProduct, -1));
}
double TResultValue_Axis::Percent_F_UsableMax_Fmean_max(TCalcMode aCalcMode, int aStep) const {
    const double force =
        aCalcMode == M::CmCycle ? DriveForce(aCalcMode, aStep) : std::abs(CalcTotalLoadForce(aCalcMode, aStep));
    return Ratio(force, Read_F_Mean_InclMaxAxis(M::CmMeanCycleProduct, -1));
}

TTableHeader TResultValue_Axis::ReadTableHeader(int aCol) const {
    constexpr int force = 2, factor = 10;
    static constexpr TColumn columns[] = {
        {u"~No"},
        {u"~Phase"},
        {u"F_ext", force},
        {u"F_grav", force},
        {u"F_acc", force},
        {u"F_load_sum", force, u"(Σ F_ext)"},
        {u"F_fric", force},
        {u"|F_load_sum", force, u"+ F_fric|", u" [#]"},
        {u"F_feed_max", force, u"(F_usable_", u"max) [#]"},
        {u"F_load_sum/", -1, u"F_feed_max", u"[%]"},
        {u"F_mean_max", force, u"fB = "},
        {u"F_load_sum/", -1, u"F_mean_max", u"[%]"},
    };
    const auto axis = gPartsList->ItemFromPartslist(TPartsListComponent::PcAxis);
    if (aCol >= factor && (IsRotary() || !axis || !axis->IsBallScrew())) return {};
    TTableHeader header = Header(columns, aCol);
    if (aCol == factor) header.Comment += OperatingFactorText();
    return header;
}
