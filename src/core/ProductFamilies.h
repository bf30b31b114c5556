#pragma once

#include <QString>
#include "core/GlobalTypes.h"

QString GetExtGuideSeriesForActuator(const QString& aActuatorCode);  // "VCRA" for codes with VXJA or VMUA, else ""
// 1 "~aMotorStepper", 2 "~aMotorServoAC", 5 "~aMotorServoEC", else ""
QString GetMotorTechnologyKey(int aMotorType);
// '1' "~aMotorStepper", '2' "~aMotorServoAC", '3' "~aMotorServoDC", '4' "~MotorLinear", '5' "~aMotorEC"
QString GetMotorDesignationByTypeChar(QChar aMotorType);
// '9' "~RotaryModule", '1' "~DriveLinearDrive", '2' with '1' "~aAxisCantilever", other '2' and '4' "~DriveElectroCylinder", '3' "~DriveMiniSlide", else ""
QString GetActuatorDesignationByTypeChars(QChar aConstruction, QChar aTechnology);
QString GetJqxDesignationKey();  // "~JQX"

class TProductTranslations {  // all static
public:
    // ~MotorLine, ~MotorCable → "MotorCable"; ~EncoderLine, ~EncoderCable, ~ResolverLine → "MeasSysCable"; else ""; no case
    static QString GetProductTypeByDesignation(const QString& aKey);
    // the member's name ("PcAxis" …), else PcNone
    static TPartsListComponent GetAccessoryMainComp(const QString& aName);
    // '2' "~aGuideRoller", '3' "~aGuideSlide", '4' "~aGuideHeavy", '0' "~GuideoF", else "~aGuideBall"
    static QString GetGuideTranslation(QChar aGuideTechnology);
    // quoted SQL text, e.g. '~KF-GK_Abbr, ~aProtected'
    static QString CreateOrderCodeDesc(int aGuide, int aCover, int aVariant, bool aExtended);
};
