#pragma once

#include <QString>
#include <QVector>
#include "core/GlobalTypes.h"

struct TScaleParam {
    QString Text;
    double Factor = 1;
};

class TScaleUnit {  // the display units of one quantity code
public:
    explicit TScaleUnit(int aQuantity = 900, TUnitOfMeasure aSystem = TUnitOfMeasure::SI) { Reset(aSystem, aQuantity); }
    void Reset(TUnitOfMeasure aSystem, int aQuantity);
    const QVector<TScaleParam>& Units() const { return fUnits; }

private:
    QVector<TScaleParam> fUnits;
};

class TInputValue {  // a plain value, copied as such
public:
    explicit TInputValue(int aQuantity = 900, TUnitOfMeasure aSystem = TUnitOfMeasure::SI, int aScaleIndex = 0);
    double Value = 0, Min = 0, Max = -1, MaxLow = -1;  // SI; -1: no upper limit
    double Value_Factored() const;                     // Value × Factor()
    double Factor() const;                             // of the selected unit; -1 without units
    QString GetUnitText() const;                       // of the selected unit; "No text available" without units
    int ScaleIndex() const;
    void SetScaleIndex(int aIndex);                   // outside the list: 0
    void IncScaleIndex();                             // next unit, from the last to the first
    void ResetIndex();                                // back to the default unit
    void AdaptUnitOfMeasure(TUnitOfMeasure aSystem);  // new unit list, default unit, same Value
    const TScaleUnit& ScaleList() const;
    bool operator==(const TInputValue& aOther) const { return Value == aOther.Value; }  // decides "modified"
private:
    int fQuantity, fScaleIndex;
    TScaleUnit fScaleList;
};
