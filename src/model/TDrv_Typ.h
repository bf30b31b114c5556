#pragma once

#include <QString>

// The drive type of an axis: four digits for construction, drive technology, guide technology and guide design,
// or the text "0" for a motor without mechanics. Any other text, such as "-9999", has only digits 0.
class TDrv_Typ {
public:
    explicit TDrv_Typ(const QString& aCode = {});
    const QString& Code() const { return fCode; }
    int AxisConstruction() const { return Digit(0); }
    int AxisTechnology() const { return Digit(1); }
    int GuideTechnology() const { return Digit(2); }
    int GuideDesign() const { return Digit(3); }

    bool IsMotorOnly() const { return fCode == QLatin1String("0"); }
    bool IsGantry() const { return AxisConstruction() == 1; }
    bool IsCanti() const { return AxisConstruction() == 2; }
    bool IsRotaryModule() const { return AxisConstruction() == 9; }

    bool IsToothbelt() const { return AxisTechnology() == 1; }
    bool IsLeadScrew() const { return AxisTechnology() == 3; }
    bool IsCogWheel() const { return AxisTechnology() == 8; }
    bool IsLinearMotor() const { return AxisTechnology() == 5; }
    bool IsSpindleBall() const { return AxisTechnology() == 2; }
    bool IsSpindleBallWithCentralSupport() const { return AxisTechnology() == 4; }
    bool IsSpindleBallRace() const { return AxisTechnology() == 6; }
    bool IsBallScrew() const { return IsSpindleBall() || IsSpindleBallWithCentralSupport() || IsSpindleBallRace(); }
    bool IsScrew() const { return IsLeadScrew() || IsBallScrew(); }

    bool IsWithGuide() const { return GuideTechnology() != 0; }
    bool IsWithExternalGuide() const { return GuideDesign() == 5; }
    bool IsWithBallBearing() const {
        return GuideTechnology() == 1 || (GuideTechnology() >= 4 && GuideTechnology() <= 8);
    }
    bool IsWithRollerGuide() const { return GuideTechnology() == 2; }
    bool IsWithSlideGuide() const { return GuideTechnology() == 3; }
    bool IsWithHeavyDuty() const { return GuideTechnology() == 4; }

private:
    QString fCode;
    bool fIsType = false;  // four digits
    int Digit(int aPosition) const { return fIsType ? fCode[aPosition].digitValue() : 0; }
};
