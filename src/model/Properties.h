#pragma once

#include <QStringList>
#include <tuple>
#include "core/TInputValue.h"

// Every data container lists its properties once, in a static function properties(): copying, comparing and listing follow from it.
// It is a function because a table of member pointers needs the complete class.
enum TPropertyUse : unsigned {
    UseNone = 0,
    PartCopy = 1,
    FullCopy = 2,
    Compare = 4,
    UseA = PartCopy | FullCopy | Compare,
    UseF = FullCopy | Compare,  // the result filter keeps its own
    UseC = PartCopy | FullCopy
};

template<class O, class T>
struct TProperty {
    const char* Name;
    T O::*At;
    unsigned Use = UseA;
};
#define PROPERTY(name, ...) \
    TProperty { #name, &O::name __VA_OPT__(, ) __VA_ARGS__ }

// A quantity of the given code with its start value in SI units.
inline TInputValue Quantity(int aCode, double aValue = 0, double aMin = 0, double aMax = -1) {
    TInputValue quantity(aCode);
    quantity.Value = aValue;
    quantity.Min = aMin;
    quantity.Max = aMax;
    return quantity;
}

// The same with limits from the product data. Until they are read nothing counts as out of range.
inline TInputValue LimitedQuantity(int aCode, double aValue) {
    TInputValue quantity = Quantity(aCode, aValue, 0, 1e9);
    quantity.MaxLow = 0;
    return quantity;
}
