#pragma once

#include "core/TInputValue.h"

class TUnitsOfMeasure {  // all static
public:
    static void SetUnitSystem(TUnitOfMeasure aSystem);           // called by the settings manager
    static QString ReadDefaultUnitOfQty(int aQuantity);          // "mm"; "" without units
    static double ReadFactorForDefaultUnitOfQty(int aQuantity);  // 1 without units
    static double ReadFactorForUnitOfQty(TUnitOfMeasure aSystem, int aQuantity, const QString& aUnit);
    // caption + " [" + unit + "]", "v [m/s]"; "" without a caption
    static QString UpdateDefaultUnitOfQty(int aQuantity);
    static double ConvertSiValueIntoDefaultView(int aQuantity, double aValue, bool aConvert = true);
    static double ConvertDefaultInputValueIntoSi(int aQuantity, double aValue);
    static QString FloatToStrStdValue(int aQuantity, double aValue, bool aConvert = true);        // 0.0125 m → "12.5"
    static QString FloatToStrStdValueAndQty(int aQuantity, double aValue, bool aConvert = true);  // "12.5 mm"
    // always aDecimals digits
    static QString FloatToStrExactValue(int aQuantity, int aDecimals, double aValue, bool aConvert = true);
    static QString FloatToStrExactValueAndQty(int aQuantity, int aDecimals, double aValue, bool aConvert = true);
    // some descriptions put the flag before the value: that order must not compile
    static double ConvertSiValueIntoDefaultView(int, bool, double) = delete;
    static QString FloatToStrStdValue(int, bool, double) = delete;
    static QString FloatToStrStdValueAndQty(int, bool, double) = delete;
    static QString FloatToStrExactValue(int, int, bool, double) = delete;
    static QString FloatToStrExactValueAndQty(int, int, bool, double) = delete;
    static QString HasValueOnlyHiddenFigures(int aQuantity, double aValue, bool aWithUnit = false,
                                             const QString& aUnit = {});
    // between "K", "°C", "°F"
    static double ConvertTemperature(double aValue, const QString& aFrom, const QString& aTo);
    static QString ConvertKelvinToCelsius(double aValue);  // 293.15 → "20"
};
