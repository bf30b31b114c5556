#include "model/Products.h"

#include <map>
#include "core/Exceptions.h"
#include "core/Numbers.h"
#include "core/ProductFamilies.h"
#include "core/TUnitsOfMeasure.h"
#include "core/Texts.h"
#include "model/TFilterOptions.h"

namespace {
// "key <= value unit", or nothing while the value is unknown
QString LimitLine(const char* aKey, const char* aSign, int aQuantity, double aSiValue) {
    if (aSiValue <= 0) return {};
    return LineBreak + QLatin1String(aKey) + QLatin1String(aSign) + ValueText(aQuantity, aSiValue);
}

double NumberOrNone(const QString& aText) { return IsValidFloatStr(aText) ? StrToFloatAnySep(aText) : 0; }
}  // namespace

IProducts& IProduct::Variants() const {
    if (!fVariants) fVariants = std::make_shared<IProducts>();
    return *fVariants;
}

void IProduct::AddVariant(const std::shared_ptr<IProduct>& aVariant) { Variants().AddProduct(aVariant); }

QString IProduct::ToString() const {
    return QStringLiteral("Name: ") + Name + LineBreak + QLatin1Char(' ') + ClassName();
}

std::shared_ptr<IActuator> IActuator::Contains(const QString& aDrvTyp, int aZylDurch) const {
    for (const auto& variant : Variants().Only<IActuator>())
        if (variant->DrvTyp == aDrvTyp && variant->ZylDurch == aZylDurch) return variant;
    return nullptr;
}

int IActuator::GetAxisTechnologyGuiBitValue(const QString& aDrvTyp) const {
    return fConfiguration->GetAxisTechnologyGuiBitValue(aDrvTyp);
}

int IActuator::GetAxisTechnologyFilterBitValue(int aIndex) const {
    return fConfiguration->GetAxisTechnologyFilterBitValue(aIndex);
}

bool IActuator::ShowInProductFamilySelection(const QString& aFamily) const {
    return fConfiguration->ShowInProductFamilySelection(aFamily);
}

QString IActuator::HelpMessageProductFamily() const {
    return Name + LimitLine("~UsableLength", " <= ", 10, NumberOrNone(MaxHub) / 1000) +
           LimitLine("~MaxMovedMass", " <= ", 0, NumberOrNone(MaxMassHorVer)) +
           LimitLine("~RepeatingPrecision", " = ", 16, NumberOrNone(RepetitionAccuracy) / 1000);
}

std::shared_ptr<IMotor> IMotor::Contains(int aMotTyp, const QString& aDimension, const QString& aFlansch) const {
    for (const auto& variant : Variants().Only<IMotor>())
        if (variant->MotTyp == aMotTyp && variant->Dimension == aDimension && variant->Flansch == aFlansch)
            return variant;
    return nullptr;
}

int IMotor::GetMotorTechnologyGuiBitValue(int aMotTyp, bool aOrvane) const {
    return fConfiguration->GetMotorTechnologyGuiBitValue(aMotTyp, aOrvane);
}

int IMotor::GetPwrMotorTechnology(int aMotTyp) const { return fConfiguration->GetPwrMotorTechnology(aMotTyp); }

int IMotor::GetPwrSelMotorTechnology(int aIndex) const { return fConfiguration->GetPwrSelMotorTechnology(aIndex); }

bool IMotor::ShowInProductFamilySelection(const QString& aFamily) const {
    return fConfiguration->ShowInProductFamilySelection(aFamily);
}

QString IMotor::HelpMessageProductFamily() const {
    const QString technology = GetMotorDesignationByTypeChar(QChar(u'0' + MotTyp));
    return Name + QStringLiteral(" (") + technology + QLatin1Char(')') +
           LimitLine("~TopMoment", " <= ", 101, MaxMaximumTorque) +
           LimitLine(MotTyp == 1 ? "~HoldingTorque" : "~RatedMoment", " <= ", 101, MaxNominalTorque) +
           (MotTyp == 1 ? LimitLine("~SpeedMax", " <= ", 122, MaxSpeed)
                        : LimitLine("~Power", " <= ", 210, MaxNominalPower));
}

std::shared_ptr<IGear> IGear::Contains(double aTransmission) const {
    for (const auto& variant : Variants().Only<IGear>())
        if (IsFloatEqual(variant->Transmission, aTransmission)) return variant;
    return nullptr;
}

QString IGear::ToString() const {
    QString text = IProduct::ToString() + LineBreak + QStringLiteral(" mot type: ") + QString::number(MotTypeBits) +
                   LineBreak + QStringLiteral(" variants:");
    for (const auto& variant : Variants().Only<IGear>())
        text += LineBreak + QStringLiteral(" - Transmission: ") + FloatToStr(variant->Transmission) +
                QStringLiteral(" - mot type: ") + QString::number(variant->MotTypeBits);
    return text;
}

void IController::Init(const std::shared_ptr<IControllerConfiguration>& aControllerConfiguration,
                       const std::shared_ptr<IMotorConfiguration>& aMotorConfiguration) {
    fControllerConfiguration = aControllerConfiguration;
    fMotorConfiguration = aMotorConfiguration;
}

std::shared_ptr<IController> IController::Contains(int aMotTyp, const QString& aCurrent, const QString& aVoltage,
                                                   const QString& aPhase) const {
    const auto same = [](const QString& stored, const QString& wanted) {
        return stored.compare(wanted.trimmed(), Qt::CaseInsensitive) == 0;
    };
    for (const auto& variant : Variants().Only<IController>())
        if (variant->MotTyp == aMotTyp && same(variant->RatedCurrent, aCurrent) &&
            same(variant->InputVoltage, aVoltage) && same(variant->Phase, aPhase))
            return variant;
    return nullptr;
}

void IController::UpdateFieldbus() {
    for (const auto& variant : Variants().Only<IController>()) Fieldbus |= variant->Fieldbus;
}

void IController::UpdateSafety() {
    for (const auto& variant : Variants().Only<IController>()) Safety |= variant->Safety;
}

bool IController::IsServoController() const {
    Require(fControllerConfiguration != nullptr, QStringLiteral("IsServoController, no valid controllerconfiguration"));
    return fControllerConfiguration->IsServoController(MotTyp);
}

bool IController::IsStepperController() const {
    Require(fControllerConfiguration != nullptr,
            QStringLiteral("IsStepperController, no valid controllerconfiguration"));
    return fControllerConfiguration->IsStepperController(MotTyp);
}

int IController::getControllerTechnologySelectBitValue(int aIndex) const {
    Require(fControllerConfiguration != nullptr,
            QStringLiteral("getControllerTechnologySelectBitValue, no valid controllerconfiguration"));
    return fControllerConfiguration->GetControllerTechnologySelectBitValue(aIndex);
}

int IController::getMotorTechnologyGuiBitValue(int aMotTyp) const {
    return fMotorConfiguration->GetMotorTechnologyGuiBitValue(aMotTyp, false);
}

bool IController::showInProductFamilySelection(const QString& aFamily) const {
    return fControllerConfiguration->ShowInProductFamilySelection(aFamily);
}

QString IController::HelpMessageProductFamily() const {
    const QString technology = fControllerConfiguration->GetTranslation(TechnologyGuiAs2Exp);
    return technology.isEmpty() ? Name : Name + QStringLiteral(" (") + technology + QLatin1Char(')');
}

QString IController::ToString() const {
    QString text = IProduct::ToString() + LineBreak + QStringLiteral(" FilterBit: ") +
                   QString::number(SortedNameIndexAs2Exp) + LineBreak + QStringLiteral(" variants:");
    for (const auto& variant : Variants().Only<IController>())
        text += LineBreak + QStringLiteral("   - MotTyp: ") + QString::number(variant->MotTyp) +
                QStringLiteral("   - RatedCurrent: ") + variant->RatedCurrent + QStringLiteral("   - InputVoltage: ") +
                variant->InputVoltage + QStringLiteral("   - Phase: ") + variant->Phase +
                QStringLiteral("   - Fieldbus: ") + QString::number(variant->Fieldbus) +
                QStringLiteral("   - Safety: ") + QString::number(variant->Safety);
    return text;
}

int IProducts::GetActuatorSelectAllValue() const {
    int families = 0;
    for (const auto& actuator : GetActuatorsOnly()) families |= actuator->SortedNameIndexAs2Exp;
    return families;
}

QStringList IProducts::GetActuatorTechnologies() const {
    QStringList technologies;
    for (const auto& family : GetActuatorsOnly())
        for (const auto& variant : family->Variants().Only<IActuator>()) {
            const QString technology = QString::number(variant->TechnologyGuiAs2Exp);
            if (TFilterOptions::AxisTechnology().GetIndex_ByBitValue(variant->TechnologyGuiAs2Exp) >= 0 &&
                !technologies.contains(technology))
                technologies += technology;
        }
    return technologies;
}

std::map<double, int> IProducts::GearRatios() const {
    std::map<double, int> ratios;
    for (const auto& family : Only<IGear>())
        for (const auto& variant : family->Variants().Only<IGear>())
            ratios[variant->Transmission] |= variant->MotTypeBits;
    return ratios;
}

QStringList IProducts::GetAllGearTransmissions() const {
    QStringList lines;
    for (const auto& [ratio, motTypes] : GearRatios()) lines += FloatToStrUS(ratio);
    return lines;
}

QStringList IProducts::GetAllGearTransmissionsAndMotTypes() const {
    QStringList lines;
    for (const auto& [ratio, motTypes] : GearRatios())
        lines += FloatToStrUS(ratio) + QLatin1Char('=') + QString::number(motTypes);
    return lines;
}

void IProducts::CreateGearStagesList(QStringList& aRatios) {
    for (QString& line : aRatios) {
        const double ratio = StrToFloatAnySep(line);
        line += QLatin1String(ratio <= 10 ? "=1" : ratio <= 100 ? "=2" : "=3");
    }
}

QStringList IProducts::GetFieldbusOrderAdaption() {
    QStringList lines;
    for (const auto& option : TFilterOptions::FieldbusController())
        lines += QStringLiteral("%1=%2").arg(option.BitValue).arg(lines.size());
    return lines;
}

QString IProducts::ToString() const {
    QString text;
    for (const auto& product : List()) text += product->ToString();
    return text;
}
