#pragma once

#include <QStringList>
#include <functional>
#include <memory>
#include "core/GlobalTypes.h"

struct TTabConditions {  // what the lists depend on; given by the shell, so core needs no parts list
    std::function<TApplicationType()> ApplicationType;
    std::function<bool()> HasTorqueSpeedDiagram, HasAxis;
};
class ITabTranslation {
public:
    virtual ~ITabTranslation() = default;
    virtual void Initialize(const TTabConditions& aConditions) = 0;
    virtual const QStringList& SelFilter_TabTranslation() = 0;  // lines "key text=page", in tab order
    virtual const QStringList& ResFilter_TabTranslation() = 0;
    virtual const QStringList& MassMomOfInertia_TabTranslation() = 0;
    virtual const QStringList& MotionCalc_TabTranslation() = 0;
    virtual const QStringList& PartsList_TabTranslation() = 0;
    virtual const QStringList& Details_TabTranslation() = 0;
    virtual void Reset_SelFilter_TabTranslation() = 0;  // … one for each list
};
std::shared_ptr<ITabTranslation> CreateTabTranslation();
inline std::shared_ptr<ITabTranslation> gTabTranslation;
