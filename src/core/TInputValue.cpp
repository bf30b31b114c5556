#include "core/TInputValue.h"

#include <algorithm>
#include <cmath>

#include "core/TUnitsOfMeasure.h"

void TScaleUnit::Reset(TUnitOfMeasure aSystem, int aQuantity) {
    const TQuantity& quantity = QuantityOf(aQuantity);
    fUnits = aSystem == TUnitOfMeasure::USA ? quantity.Imperial : quantity.Metric;
    if (aSystem != TUnitOfMeasure::SI_USA) return;
    for (const TScaleParam& unit : quantity.Imperial)
        if (std::none_of(fUnits.begin(), fUnits.end(), [&](const auto& aUnit) { return aUnit.Text == unit.Text; }))
            fUnits.append(unit);
}

TInputValue::TInputValue(int aQuantity, TUnitOfMeasure aSystem, int aScaleIndex)
    : fQuantity(aQuantity), fScaleList(aQuantity, aSystem) {
    SetScaleIndex(aScaleIndex);
}

double TInputValue::Factor() const { return fScaleList.Units().value(fScaleIndex, {{}, -1}).Factor; }

QString TInputValue::GetUnitText() const {
    return fScaleList.Units().value(fScaleIndex, {QStringLiteral("No text available")}).Text;
}

void TInputValue::SetScaleIndex(int aIndex) {
    fScaleIndex = aIndex >= 0 && aIndex < fScaleList.Units().size() ? aIndex : 0;
}

void TInputValue::AdaptUnitOfMeasure(TUnitOfMeasure aSystem) {
    fScaleList.Reset(aSystem, fQuantity);
    ResetIndex();
}

bool TInputValue::operator==(const TInputValue& aOther) const {
    constexpr double rounding = 1e-8;  // files have nine digits
    return std::abs(Value - aOther.Value) <= rounding * std::abs(Value);
}
