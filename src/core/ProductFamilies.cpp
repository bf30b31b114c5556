#include "core/ProductFamilies.h"

#include <QSet>
#include <QStringList>
#include <iterator>
#include <mutex>

#include "core/Exceptions.h"
#include "core/ILogging.h"

namespace {

using enum TProductFamilyType;

const char* const Series[] = {
    "",          "KJT",        "VRZ",        "KZVA",       "VQTC",    "VQTF",    "VYBA",    "VYBC",    "KJTA",
    "VQTD",      "VMUB",       "VFZA",       "VYDA",       "VMUA",    "VXJA",    "VYBB",    "VQTB",    "",
    "",          "VPNB",       "VKWA",       "VPNA",  // axes
    "",          "VCSA",       "integrated",          // mounting kits
    "",          "QRVD-ST",    "QRVC-ST",    "QRVB-AS",    "QRVB-ST", "QRVA-AS", "KPY-DC",  "KPY-LAC", "WNLF-EC",
    "QRXK-ST",   "",           "YPH-DCI",    "WNLF-EC",    "WNKB-AS", "WNKA-AS", "WNKD-AS", "WNKC-AS", "WNKA-ST",
    "WNKA-ST-E", "integrated", "integrated",                // motors
    "VYBC",      "VMUA",       "VPNA",                      // drive packages
    "",          "WGTA",       "WGTB",       "integrated",  // gear units
    "",          "VCRA",       "",           "Accessory",  ""};
static_assert(std::size(Series) == int(NoProductFamilyDefined) + 1);

bool Contains(const QString& aTypeCode, const char* aSeries) {
    return aTypeCode.contains(QLatin1StringView(aSeries), Qt::CaseInsensitive);
}

TProductFamilyType FirstFamily(const QString& aTypeCode, std::initializer_list<TProductFamilyType> aFamilies,
                               TProductFamilyType aNone) {
    for (const TProductFamilyType family : aFamilies)
        if (Contains(aTypeCode, Series[int(family)])) return family;
    return aNone;
}

TProductFamilyType Checked(const QString& aTypeCode, TProductFamilyType aFamily, bool aWarn = true) {
    if (aWarn) CheckProductFamilyTypeFound(aTypeCode, aFamily);
    return aFamily;
}

}  // namespace

QString ProductFamilyTypeToStr(TProductFamilyType aFamily) { return QString::fromLatin1(Series[int(aFamily)]); }

TProductFamilyType GetAxisProductFamilyType(const QString& aTypeCode, bool aWarn) {
    TProductFamilyType family = FirstFamily(aTypeCode, {AxKJTA}, AxNone);
    if (family == AxNone && aTypeCode.section(u'-', 0, 0).compare(QStringLiteral("KJT"), Qt::CaseInsensitive) == 0)
        family = AxKJT;  // its three letters may stand by chance in another code
    if (family == AxNone)
        family = FirstFamily(aTypeCode,
                             {AxVRZ, AxKZVA, AxVQTC, AxVQTF, AxVYBA, AxVYBC, AxVQTD, AxVMUB, AxVFZA, AxVYDA, AxVMUA,
                              AxVXJA, AxVYBB, AxVQTB, AxVPNB, AxVKWA, AxVPNA},
                             AxNone);
    return Checked(aTypeCode, family, aWarn);
}

TProductFamilyType GetMotorProductFamilyType(const QString& aTypeCode, bool aWarn) {
    TProductFamilyType family = FirstFamily(
        aTypeCode, {MtWNKA_ST_E, MtWNKA_ST, MtYPH_DCI, MtWNLF_EC, MtWNKB_AS, MtWNKA_AS, MtWNKD_AS, MtWNKC_AS}, MtNone);
    if (family == MtNone && (Contains(aTypeCode, "VMUA-ST") || Contains(aTypeCode, "VPNA-ST")))
        family = MtStepperInJqxAxes;
    if (family == MtNone && Contains(aTypeCode, "VFZA")) family = MtVFZAintegrated;
    return Checked(aTypeCode, family, aWarn);
}

TProductFamilyType GetControllerProductFamilyType(const QString& aTypeCode, bool aWarn) {
    return Checked(aTypeCode,
                   FirstFamily(aTypeCode,
                               {CtlQRVD_ST, CtlQRVC_ST, CtlQRVB_AS, CtlQRVB_ST, CtlQRVA_AS, CtlKPY_DC, CtlKPY_LAC,
                                CtlWNLF_EC, CtlQRXK_ST},
                               CtlNone),
                   aWarn);
}

TProductFamilyType GetGearProductFamilyType(const QString& aTypeCode) {
    return Checked(aTypeCode, FirstFamily(aTypeCode, {GtrWGTA, GtrWGTB}, GtrIntegrated));
}
TProductFamilyType GetMountingKitFamilyType(const QString& aTypeCode) {
    return Checked(aTypeCode, FirstFamily(aTypeCode, {MountKMountingKit}, MountKIntegrated));
}
TProductFamilyType GetExtGuideFamilyType(const QString& aTypeCode) {
    return Checked(aTypeCode, FirstFamily(aTypeCode, {ExtGuideVCRA}, ExtGuideNone));
}
TProductFamilyType GetAccessoryFamilyType(const QString& aTypeCode) {
    return Checked(aTypeCode, Contains(aTypeCode, "QHWA") ? IsAnTreloAccessory : AccNone);  // braking resistors
}
TProductFamilyType GetJqxProductFamilyType(const QString& aTypeCode) {
    return Checked(aTypeCode, FirstFamily(aTypeCode, {JqxVYBC, JqxVMUA, JqxVPNA}, AxNone));
}

void CheckProductFamilyTypeFound(const QString& aTypeCode, TProductFamilyType aFamily) {
    static const QSet<TProductFamilyType> noneValues = {AxNone,  MountKNone,   CtlNone, MtNone,
                                                        GtrNone, ExtGuideNone, AccNone, NoProductFamilyDefined};
    if (!noneValues.contains(aFamily)) return;
    const QString code = aTypeCode == u"#" || aTypeCode == u"$$$-None" ? QString() : aTypeCode;
    {
        static std::mutex lock;
        static QSet<QString> reported;
        const std::lock_guard guard(lock);
        if (reported.contains(code)) return;
        reported.insert(code);
    }
    DeveloperMessage(QStringLiteral("Product Family Type not found: ") + code);
}

QString GetExtGuideSeriesForActuator(const QString& aActuatorCode) {
    return Contains(aActuatorCode, "VXJA") || Contains(aActuatorCode, "VMUA") ? QStringLiteral("VCRA") : QString();
}

QString GetMotorTechnologyKey(int aMotorType) {
    switch (aMotorType) {
        case 1:
            return QStringLiteral("~aMotorStepper");
        case 2:
            return QStringLiteral("~aMotorServoAC");
        case 5:
            return QStringLiteral("~aMotorServoEC");
        default:
            return {};
    }
}

QString GetMotorDesignationByTypeChar(QChar aMotorType) {
    static const QStringList keys = {"~aMotorStepper", "~aMotorServoAC", "~aMotorServoDC", "~MotorLinear", "~aMotorEC"};
    return keys.value(aMotorType.digitValue() - 1);
}

QString GetActuatorDesignationByTypeChars(QChar aConstruction, QChar aTechnology) {
    switch (aConstruction.unicode()) {
        case u'1':
            return QStringLiteral("~DriveLinearDrive");
        case u'2':
            if (aTechnology == u'1') return QStringLiteral("~aAxisCantilever");
            [[fallthrough]];
        case u'4':
            return QStringLiteral("~DriveElectroCylinder");
        case u'3':
            return QStringLiteral("~DriveMiniSlide");
        case u'9':
            return QStringLiteral("~RotaryModule");
        default:
            return {};
    }
}

QString GetJqxDesignationKey() { return QStringLiteral("~JQX"); }

QString TProductTranslations::GetProductTypeByDesignation(const QString& aKey) {
    static const QStringList motor = {"~MotorLine", "~MotorCable"};
    static const QStringList encoder = {"~EncoderLine", "~EncoderCable", "~ResolverLine"};
    if (motor.contains(aKey, Qt::CaseInsensitive)) return QStringLiteral("MotorCable");
    if (encoder.contains(aKey, Qt::CaseInsensitive)) return QStringLiteral("MeasSysCable");
    return {};
}

TPartsListComponent TProductTranslations::GetAccessoryMainComp(const QString& aName) {
    const int value = QMetaEnum::fromType<TPartsListComponent>().keyToValue(qPrintable(aName));
    return value < 0 ? TPartsListComponent::PcNone : TPartsListComponent(value);
}

QString TProductTranslations::GetGuideTranslation(QChar aGuideTechnology) {
    static const QStringList keys = {"~GuideoF", "~aGuideBall", "~aGuideRoller", "~aGuideSlide", "~aGuideHeavy"};
    return keys.value(aGuideTechnology.digitValue(), keys[1]);  // the others are ball guides too
}

QString TProductTranslations::CreateOrderCodeDesc(int aGuide, int aCover, int aVariant, bool aExtended) {
    Require(aGuide >= 0 && aGuide <= 9 && aCover >= 0 && aCover <= 9, QStringLiteral("no valid drv_typ given"));
    static const QStringList guides = {"",
                                       "~KF-GK_Abbr",
                                       "~RF-GK_Abbr",
                                       "~aGuideSlide",
                                       "~KF-HD_Abbr",
                                       "~GuideBallCage_Abbr",
                                       "~KF-GK_Abbr",
                                       "~BallBearing"};
    QStringList parts = {guides.value(aGuide == 4 && aVariant == 3 ? 1 : aGuide)};
    if (aCover == 2 || aCover == 4) parts += QStringLiteral("~SlideExtended");
    if (aCover == 3 || ((aCover == 4 || aCover == 7) && aExtended)) parts += QStringLiteral("~SlideProtected");
    parts.removeAll(QString());
    return u'\'' + parts.join(QStringLiteral(", ")) + u'\'';
}
