#include "selection/TRotaryResultFilter.h"

#include "selection/TRotaryFilter.h"

using namespace Qt::Literals::StringLiterals;

TConditions TRotaryResultFilter::AxisConditions(const TSelectionInput& aInput) const {
    return {{273, TRotaryFilter::AxisTechnologySQL(aInput.ResultFilter.AxisTechnology)},
            {273, TRotaryFilter::GuideDesignSQL()}};
}

QString TRotaryResultFilter::ListColumns(const TSelectionInput&) const {
    return u"AccelerationTime, AngularAccelerationMax_Motor, JerkMax_Actuator,"
           " CASE   WHEN DRV_Typ_MECHDATA =    '0' THEN '---'"
           "  WHEN DRV_TYP_MECHDATA LIKE '_1__' THEN '~Toothbelt'"
           "  WHEN DRV_TYP_MECHDATA LIKE '_8__' THEN '~Cogwheel' END AS AxisTechnology, "_s;
}
