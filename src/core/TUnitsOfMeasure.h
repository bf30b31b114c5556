#pragma once

#include "core/TInputValue.h"

// What the program knows about a quantity code; codes that nobody knows have no units.
struct TQuantity {
    QString Caption;  // symbol in the heads of tables and diagrams, may be empty
    QVector<TScaleParam> Metric, Imperial;
    int Decimals = 3;
};
const TQuantity& QuantityOf(int aCode);

inline constexpr double ZeroCelsius = 273.15;  // K

// Values and texts in the user's default unit of a quantity. Texts carry the user's decimal separator. Temperatures (201)
// are not converted here: see ConvertTemperature.
class TUnitsOfMeasure {
public:
    static void SetUnitSystem(TUnitOfMeasure aSystem);  // the one that default units are taken from

    static QString ReadDefaultUnitOfQty(int aQuantity);          // "mm"; "" without units
    static double ReadFactorForDefaultUnitOfQty(int aQuantity);  // 1 without units
    // Finds units of the other system too ("mm" for an imperial user); an unknown unit is a programming error.
    static double ReadFactorForUnitOfQty(TUnitOfMeasure aSystem, int aQuantity, const QString& aUnit);
    static QString UpdateDefaultUnitOfQty(int aQuantity);  // "v [m/s]"; "" without a caption

    // aConvert false: the value is in the display unit already.
    static double ConvertSiValueIntoDefaultView(int aQuantity, double aValue, bool aConvert = true);
    static double ConvertDefaultInputValueIntoSi(int aQuantity, double aValue);
    static QString FloatToStrStdValue(int aQuantity, double aValue, bool aConvert = true);        // 0.0125 m → "12.5"
    static QString FloatToStrStdValueAndQty(int aQuantity, double aValue, bool aConvert = true);  // "12.5 mm"
    static std::pair<QString, QString> SplitUnit(const QString& aText);                           // "2.5", "lbf in"
    // Always aDecimals digits.
    static QString FloatToStrExactValue(int aQuantity, int aDecimals, double aValue, bool aConvert = true);
    static QString FloatToStrExactValueAndQty(int aQuantity, int aDecimals, double aValue, bool aConvert = true);

    // Swapped arguments would convert silently: they must not compile.
    static double ConvertSiValueIntoDefaultView(int, bool, double) = delete;
    static QString FloatToStrStdValue(int, bool, double) = delete;
    static QString FloatToStrStdValueAndQty(int, bool, double) = delete;
    static QString FloatToStrExactValue(int, int, bool, double) = delete;
    static QString FloatToStrExactValueAndQty(int, int, bool, double) = delete;

    // "< 0.001" for an SI value too small to be seen in the unit (empty: the default one), else "".
    static QString HasValueOnlyHiddenFigures(int aQuantity, double aValue, bool aWithUnit = false,
                                             const QString& aUnit = {});

    static double ConvertTemperature(double aValue, const QString& aFrom, const QString& aTo);  // "K", "°C", "°F"
    static QString ConvertKelvinToCelsius(double aValue);                                       // 293.15 → "20"
};

QString WithUnit(const QString& aText, const QString& aUnit);  // "5 mm", "90°"

// The value in the unit of the user, with that unit: "12.5 mm". A limit is rounded to the side on which it is kept: a
// minimum up, a maximum down. Without aDecimals those of the quantity.
enum TRounding { Nearest, AtLeast, AtMost };
QString ValueText(int aQuantity, double aValue, TRounding aRounding = Nearest, int aDecimals = -1);
// In the unit of an input, as the user would type it there.
double InUnitOf(const TInputValue& aInput, double aValue);
QString ValueText(const TInputValue& aInput, double aValue, TRounding aRounding = Nearest, int aDecimals = -1);
double HalfDigit(int aQuantity);  // SI; what is shown of a value may differ from it by so much
// Decimals that show as much as aOfFirstUnit do in the first unit: larger units need more.
int DecimalsOf(const TInputValue& aInput, int aOfFirstUnit);
int DecimalsOf(int aQuantity, double aShown);  // those of the quantity; slow speeds need more
