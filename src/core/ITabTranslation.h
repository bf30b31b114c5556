#pragma once

#include "core/GlobalTypes.h"

#include <QStringList>
#include <functional>
#include <memory>

struct TTabConditions {  // what the lists depend on
    std::function<TApplicationType()> ApplicationType;
    std::function<bool()> HasTorqueSpeedDiagram, HasAxis;
};

// Captions of the tabs inside pages and pop-up forms: lines "~Key text=page" in tab order.
// A list is made at its first request and stays until its reset.
class ITabTranslation {
public:
    virtual ~ITabTranslation() = default;
    virtual void Initialize(const TTabConditions& aConditions) = 0;
    virtual const QStringList& SelFilter_TabTranslation() = 0;
    virtual const QStringList& ResFilter_TabTranslation() = 0;
    virtual const QStringList& MassMomOfInertia_TabTranslation() = 0;
    virtual const QStringList& MotionCalc_TabTranslation() = 0;
    virtual const QStringList& PartsList_TabTranslation() = 0;
    virtual const QStringList& Details_TabTranslation() = 0;
    virtual void Reset_SelFilter_TabTranslation() = 0;
    virtual void Reset_ResFilter_TabTranslation() = 0;
    virtual void Reset_MassMomOfInertia_TabTranslation() = 0;
    virtual void Reset_MotionCalc_TabTranslation() = 0;
    virtual void Reset_PartsList_TabTranslation() = 0;
    virtual void Reset_Details_TabTranslation() = 0;
};
std::shared_ptr<ITabTranslation> CreateTabTranslation();
inline std::shared_ptr<ITabTranslation> gTabTranslation;
