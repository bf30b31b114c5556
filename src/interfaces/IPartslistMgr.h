#pragma once

#include <QStringList>

#include "core/GlobalTypes.h"
#include "core/TClassRegistry.h"

// Builds the parts list of the selected system (gPartsList) and keeps its order codes.
class IPartslistMgr : public virtual IInterface {
public:
    // Of the first item of that kind; the translated "~integrated" when another item contains it; else empty.
    virtual QString GetPartOrderCode(TOrderCodeType aOrderCodeType, TPartsListComponent aComponent) = 0;
    virtual QString GetPartPartNo(TPartsListComponent) { return {}; }  // of the first item of that kind

    // The current row of Zd_Result decides.
    virtual bool IsBrakingResistorRequired() = 0;  // besides the one in the controller
    virtual bool HasCounterCurrentBrake() = 0;
    virtual bool IsAnActuatorPA() = 0;  // the catalogue lacks the axis with this stroke

    // Of the chosen system. Components without a valid order code, bits: 1 axis, 2 motor, 4 controller, 8 gear unit,
    // 16 mounting kit, 32 drive package, 64 undefined order code, 128 distance to the centre of mass.
    virtual int NoZylDueToPreference() const { return 0; }
    virtual bool InvalidOrderCode() const { return false; }

    // The user's choices for the other systems, in lines of a project file.
    virtual QStringList WriteChoices() const = 0;
    virtual void ReadChoices(const QStringList& aLines) = 0;

    // What the import of results found. Its lines: "system id=kind of part", and system ids.
    virtual QStringList& UndefinedOrdercodeList() = 0;
    virtual QStringList& DistanceToCenterOfMassList() = 0;
};
