#include "selection/TRotaryResultFilter.h"

#include "core/Exceptions.h"
#include "core/Numbers.h"
#include "core/TProgramStatus.h"
#include "database/IADSDatabase.h"
#include "model/TDataManager.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TSolutionRequ.h"
#include "model/TUserSettings.h"

using namespace Qt::Literals::StringLiterals;

void TRotaryResultFilter::ActivateFilterResult(int aFilterType) {
    if (!IsResultFilterInput(aFilterType)) throw TNotYetDefined_Exception(u"unknown filter type"_s);
    fFilterList.clear();
    Add(fFilterList, ProductStateSQL(aFilterType));
    AddAxisTechnologyFilter();
    Add(fFilterList, GetAxisSizeFilter(aFilterType));
    Add(fFilterList, GearRatioSQL(aFilterType));
    for (const int kind : {1, 2, 3}) Add(fFilterList, MotorPropertySQL(FtResult20, kind));
    Add(fFilterList, ChopperSQL());
    Add(fFilterList, ResultMotorSizeSQL());
    if (gProgramStatus.TestModus) gProgramStatus.DebugResultFilter = fFilterList;
    ActivateResultFilterView(aFilterType);
}

bool TRotaryResultFilter::CheckZeroResult_Simu() {
    TZeroResultDiagnosis diagnosis;
    AddResultZeroResultSteps(diagnosis);
    ExplainZeroResult_Simu(diagnosis);
    return true;
}

bool TRotaryResultFilter::FilterTimeLimitResult(double aPlanningTime) {
    return IsFloatGreaterOrEqual(TRotaryStaticCalculation::IsRunUp() ? gSolutionRequ_Input->RunUpTime.Value
                                                                     : gUserSettings_Input->TotalTime.Value,
                                 aPlanningTime);
}

bool TRotaryResultFilter::FilterTravelTimeMpStep(int aLfdNr, double aTravelTime) {
    if (gDataManager->ReadActiveMp() != TMotionTableType::mtMpDetail) return true;
    const TMotionProfileStep& step = gMotionProfileListMgr.getMpStepSI(aLfdNr);
    return step.TimeTravel_Empty || step.TimeTravel() * 1.05 >= aTravelTime;
}

void TRotaryResultFilter::FormatResultList(bool aIsFormResultFilter) {
    const QString view = gDatabase->GetResultFilterViewName();
    gDatabase->DropView(view);
    CreateResultFilterView(aIsFormResultFilter,
                           u" Create View "_s + view +
                               u" AS SELECT  AccelerationTime, AngularAccelerationMax_Motor, JerkMax_Actuator,"
                               " CASE   WHEN DRV_Typ_MECHDATA =    '0' THEN '---'"
                               "  WHEN DRV_TYP_MECHDATA LIKE '_1__' THEN '~Toothbelt'"
                               "  WHEN DRV_TYP_MECHDATA LIKE '_8__' THEN '~Cogwheel' END AS AxisTechnology, "_s);
}
