#pragma once

#include <QString>
#include "core/GlobalTypes.h"

QString ProductFamilyTypeToStr(TProductFamilyType aFamily);  // series code ("WNKA-ST"); "" where there is no family

// The family whose series code occurs in a type code or family name; a none value ("MtNone") when there is none.
// aWarn: an unknown code goes to CheckProductFamilyTypeFound. The functions without it always do that.
TProductFamilyType GetAxisProductFamilyType(const QString& aTypeCode, bool aWarn);
TProductFamilyType GetMotorProductFamilyType(const QString& aTypeCode, bool aWarn);
TProductFamilyType GetControllerProductFamilyType(const QString& aTypeCode, bool aWarn);
TProductFamilyType GetGearProductFamilyType(const QString& aTypeCode);
TProductFamilyType GetMountingKitFamilyType(const QString& aTypeCode);
TProductFamilyType GetExtGuideFamilyType(const QString& aTypeCode);
TProductFamilyType GetAccessoryFamilyType(const QString& aTypeCode);
TProductFamilyType GetJqxProductFamilyType(const QString& aTypeCode);
// A developer message for a none value, once for each code.
void CheckProductFamilyTypeFound(const QString& aTypeCode, TProductFamilyType aFamily);

QString GetExtGuideSeriesForActuator(const QString& aActuatorCode);  // "" when no external guide fits

enum TMotorType { Stepper = 1, ServoAC = 2, ServoEC = 5 };  // MOT_TYP_ of the product data

// "~Key" texts; "" for an unknown digit.
QString GetMotorTechnologyKey(int aMotorType);
QString GetMotorDesignationByTypeChar(QChar aMotorType);
QString GetActuatorDesignationByTypeChars(QChar aConstruction, QChar aTechnology);
QString GetJqxDesignationKey();

class TProductTranslations {
public:
    static QString GetProductTypeByDesignation(
        const QString& aKey);  // "MotorCable" or "MeasSysCable" for a cable's key
    static TPartsListComponent GetAccessoryMainComp(const QString& aName);  // by the member's name ("PcAxis")
    static QString GetGuideTranslation(QChar aGuideTechnology);
    // Quoted text for a query: '~KF-GK_Abbr, ~aProtected'. Guide and cover are digits of the drive type.
    static QString CreateOrderCodeDesc(int aGuide, int aCover, int aVariant, bool aExtended);
};
