/*
 * Turns axis types, motor types and list indexes into technology bits, and tests such bits and
 * family names for the filter pages. The bit schemes differ between functions: motor type 2 is 1
 * in GetMotorTechnologyGuiBitValue but 4 in GetPwrMotorTechnology, so their results must not be
 * mixed.
 */
#include "model/TechnologyTables.h"

#include "model/TDrv_Typ.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"

namespace {
using F = TProductFilter_Input;
// Bit 30 is the highest that keeps a signed int positive, so 31 and above give 0 like a negative
// index. Index 3 gives 8.
int BitAt(int aIndex) { return aIndex < 0 || aIndex > 30 ? 0 : 1 << aIndex; }
bool IsFamily(const QString& aFamily) { return !aFamily.isEmpty() && aFamily != QLatin1String("$$$-None"); }
}  // namespace

int IAxisConfiguration::GetAxisTechnologyGuiBitValue(const QString& aDrvTyp) const {
    const TDrv_Typ type(aDrvTyp);
    if (IsRotary()) {
        if (type.IsMotorOnly()) return 2;
        return type.IsRotaryModule() && (type.IsToothbelt() || type.IsCogWheel()) ? 4 : 0;
    }
    // The first match wins, so the order decides for a type that answers to more than one test.
    return type.IsToothbelt() ? F::Toothbelt : type.IsScrew() ? F::Screws : type.IsLinearMotor() ? 32 : 0;
}

int IAxisConfiguration::GetAxisTechnologyFilterBitValue(int aIndex) const { return BitAt(aIndex); }

bool IAxisConfiguration::IsContainedInAxisTechnology(int aBits, int aValue) const {
    // All bits of the value must be present: 6 contains 4 but not 5. A value of 0 is contained in
    // every set.
    const auto contains = [aBits](int value) { return (aBits & value) == value; };
    return contains(aValue) || (aValue == F::Screws && (contains(F::LeadScrew) || contains(F::BallScrews)));
}

bool IAxisConfiguration::ShowInProductFamilySelection(const QString& aFamily) const { return IsFamily(aFamily); }

int IMotorConfiguration::GetMotorTechnologyGuiBitValue(int aMotTyp, bool aOrvane) const {
    switch (aMotTyp) {
        case 1:
            return aOrvane ? 16 : 8;
        case 2:
            return 1;
        case 5:
            return 2;
        default:
            return 0;
    }
}

int IMotorConfiguration::GetPwrMotorTechnology(int aMotTyp) const {
    // The range check is needed because BitAt alone would turn type 0 into 1.
    return aMotTyp >= 1 && aMotTyp <= 5 ? BitAt(aMotTyp) : 0;
}

int IMotorConfiguration::GetPwrSelMotorTechnology(int aIndex) const { return BitAt(aIndex); }

bool IMotorConfiguration::ShowInProductFamilySelection(const QString& aFamily) const {
    // these steppers are built into axes and follow WNKA-ST
    return IsFamily(aFamily) && !aFamily.startsWith(QLatin1String("VMUA-ST")) &&
           !aFamily.startsWith(QLatin1String("VPNA-ST"));
}

int IControllerConfiguration::GetControllerTechnologySelectBitValue(int aIndex) const { return BitAt(aIndex); }

bool IControllerConfiguration::ShowInProductFamilySelection(const QString& aFamily) const { return IsFamily(aFamily); }

// Expects the bits of GetMotorTechnologyGuiBitValue, not motor types: type 5 becomes 2 there and
// gets the EC key here. Both stepper bits share one key.
QString IControllerConfiguration::GetTranslation(int aTechnology) const {
    switch (aTechnology) {
        case 1:
            return QStringLiteral("~aMotorServoAC");
        case 2:
            return QStringLiteral("~aMotorEC");
        case 8:
        case 16:
            return QStringLiteral("~aMotorStepper");
        default:
            return {};
    }
}
