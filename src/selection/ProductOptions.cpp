#include "selection/ProductOptions.h"

#include "model/TFilterOptions.h"
#include "model/TProductFilter_Input.h"

QStringList CreateGantryAxisSeriesList() { return {QStringLiteral("VYBC")}; }

void AddBitValue_ByOldName(int& aBits, const QString& aName, const TOptionList* aList, TInputCategory aCategory) {
    using F = TProductFilter_Input;
    const struct {
        TInputCategory Category;
        const char* Name;
        int Bits;
    } oldNames[] = {
        {TInputCategory::IcAxisTechnologySpindle, "SPINDLELEADSCREW", F::LeadScrew},
        {TInputCategory::IcAxisTechnologySpindle, "SPINDLEBALLSCREW", F::BallScrews},
        // also the name of what is now the complete range
        {TInputCategory::IcProductStateCore, "PREFERRED", F::CoreRange},
        {TInputCategory::IcProductStateExtd, "EXTENDED",
         std::max(0, TFilterOptions::GetBitValue(aList,
                                                 TFilterOptions::GetIndexOfName(aList, QStringLiteral("INDIVIDUAL"))))},
    };
    for (const auto& old : oldNames)
        if (old.Category == aCategory && aName.compare(QLatin1String(old.Name), Qt::CaseInsensitive) == 0)
            aBits |= old.Bits;
}

QString GetFamilyName_ByOldName(const QString& aName, TInputCategory aCategory) {
    const struct {
        TInputCategory Category;
        const char *Old, *Current;
    } names[] = {{TInputCategory::IcProductFamiliesMotor, "WNKA", "WNKA-AS"},
                 {TInputCategory::IcProductFamiliesMotor, "WNKC", "WNKC-AS"},
                 {TInputCategory::IcProductFamiliesController, "ECO_CONT_ST", "QRVD-ST"},
                 {TInputCategory::IcProductFamiliesController, "STANDARD_CONT_ST", "QRVC-ST"}};
    for (const auto& name : names)
        if (name.Category == aCategory && aName.compare(QLatin1String(name.Old), Qt::CaseInsensitive) == 0)
            return QLatin1String(name.Current);
    return {};
}

bool IsScrewTechnologySelected(int aTechnologyBits, const QString& aName, TInputCategory aCategory) {
    using F = TProductFilter_Input;
    return aCategory == TInputCategory::IcAxisTechnologyMain &&
           aName.compare(QLatin1String("SCREW"), Qt::CaseInsensitive) == 0 &&
           ((aTechnologyBits & F::LeadScrew) || (aTechnologyBits & F::BallScrews) == F::BallScrews);
}

bool ContainsOptionCode(const QString& aOption, const QString& aOrderCode) {
    return aOrderCode.contains(aOption, Qt::CaseInsensitive);
}
bool IsOptionP0(const QString& aOrderCode) { return ContainsOptionCode(QStringLiteral("P0"), aOrderCode); }
bool IsOptionF1OrPU1(const QString& aOrderCode) {
    return ContainsOptionCode(QStringLiteral("F1"), aOrderCode) ||
           ContainsOptionCode(QStringLiteral("PU1"), aOrderCode);
}
bool IsOptionP3(const QString& aOrderCode) { return ContainsOptionCode(QStringLiteral("P3"), aOrderCode); }
bool IsOptionS1(const QString& aOrderCode) { return ContainsOptionCode(QStringLiteral("S1"), aOrderCode); }
bool IsOptionPU2(const QString& aOrderCode) { return ContainsOptionCode(QStringLiteral("PU2"), aOrderCode); }
QString WithoutDomain(QString aOrderCode) {
    for (const char* option : {"-F1", "-PU1", "-PU2"}) aOrderCode.remove(QLatin1String(option));
    return aOrderCode;
}
