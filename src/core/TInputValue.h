#pragma once

#include <QString>
#include <QVector>
#include "core/GlobalTypes.h"

// The codes of the quantities. Values count in SI units: kg, N, m, rad, s, K.
enum TQuantityCode {
    QtyMass = 0,
    QtyForce = 2,
    QtyLength = 10,
    QtyTravel = 15,    // of a service life
    QtyAccuracy = 16,  // repetition accuracy
    QtyDistance = 17,  // of a load from the guide
    QtySpeed = 22,
    QtyAcceleration = 23,
    QtyJerk = 24,
    QtyInertia = 100,
    QtyTorque = 101,
    QtyAngle = 110,
    QtyFrequency = 121,
    QtyAngularSpeed = 122,
    QtyAngularAcceleration = 123,
    QtyAngularJerk = 124,
    QtyTime = 200,
    QtyTemperature = 201,
    QtyPercent = 202,
    QtyPressure = 203,
    QtyPower = 210,
    QtyVoltage = 211,
    QtyCurrent = 220,
    QtyResistance = 221,
    QtyEnergy = 223
};

struct TScaleParam {
    QString Text;
    double Factor = 1;  // value in this unit = SI value × factor
};

// The units in which a quantity can be shown; the first one is the default.
class TScaleUnit {
public:
    explicit TScaleUnit(int aQuantity = 900, TUnitOfMeasure aSystem = TUnitOfMeasure::SI) { Reset(aSystem, aQuantity); }
    void Reset(TUnitOfMeasure aSystem, int aQuantity);
    const QVector<TScaleParam>& Units() const { return fUnits; }

private:
    QVector<TScaleParam> fUnits;
};

// A quantity with the unit in which the user reads and enters it.
class TInputValue {
public:
    explicit TInputValue(int aQuantity = 900, TUnitOfMeasure aSystem = TUnitOfMeasure::SI, int aScaleIndex = 0);

    double Value = 0, Min = 0, Max = -1, MaxLow = -1;  // SI; a maximum of -1: no limit

    double Value_Factored() const { return Value * Factor(); }
    double Factor() const;        // of the selected unit; -1 without units
    QString GetUnitText() const;  // of the selected unit; "No text available" without units

    int ScaleIndex() const { return fScaleIndex; }
    void SetScaleIndex(int aIndex);  // outside the list: 0
    void IncScaleIndex() { SetScaleIndex(fScaleIndex + 1); }
    void ResetIndex() { fScaleIndex = 0; }
    void AdaptUnitOfMeasure(TUnitOfMeasure aSystem);  // selects the default unit, keeps Value
    const TScaleUnit& ScaleList() const { return fScaleList; }
    int Quantity() const { return fQuantity; }  // TQuantityCode

    bool operator==(const TInputValue& aOther) const;  // decides "modified": not by what files and units round off

private:
    int fQuantity, fScaleIndex = 0;
    TScaleUnit fScaleList;
};
