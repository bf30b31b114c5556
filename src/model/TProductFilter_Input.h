#pragma once

#include <memory>
#include "model/Properties.h"

// What the products must be like. Everything that restricts the selection starts open.
struct TProductFilter_Input {
    enum TConstruction { Gantry = 2, Cantilever = 4, RotaryModule = 512 };
    enum TTechnology { Toothbelt = 2, LeadScrew = 8, BallScrews = 84, Screws = LeadScrew | BallScrews };  // linear axes
    enum TMotors {
        AcServo = 1,
        EcServo = 2,
        OpenLoopStepper = 8,
        ClosedLoopStepper = 16,  // "low-voltage servo" in some texts
        Steppers = OpenLoopStepper | ClosedLoopStepper,
        AllMotors = AcServo | EcServo | Steppers
    };
    enum TBrake { WithoutBrake = 1, WithBrake = 2, BrakeAsRecommended = 4 };
    enum TProductRange { CoreRange = 4, FullRange = 36 };

    int AxisConstruction = Gantry;  // one of them
    bool IsGuideAllowed = true;
    bool WithCalculationGuide = true;
    bool WithCalculationGantryAsYoke = false;
    int AxisTechnology = 94;          // bits, see TFilterOptions::AxisTechnology; 6 in rotary applications
    int SpindleTechnologyType = 3;    // bits: 1 lead screw, 2 ball screw
    int GuideTechnologyType = 126;    // bits
    int GuideDesign = 226;            // bits: 226 neither, 136 protected, 230 extended, 152 both
    int MountingKitTechnology = 7;    // bits
    int ActuatorDomainRb = 1;         // 1 standard, 2 food, 4 oil
    int AxisProdFamily = -1;          // family bits; below 1 nothing chosen, -1 not read yet
    int MotorTechnology = AllMotors;  // bits
    int MotorBrake = WithoutBrake;
    int FeatherKeyAllowed = 0;   // 1: motors with feather key, no rotary module
    int MotorProdFamilyAC = -1;  // family bits by technology, as AxisProdFamily
    int MotorProdFamilyEC = -1;
    int MotorProdFamilyST = -1;
    int ControllerProdFamilyAC = -1;
    int ControllerProdFamilyEC = -1;
    int ControllerProdFamilyST = -1;
    int ControllerVoltageServoNoOfPhases = 3;  // bits: 1 single phase, 2 three phases
    int ControllerVoltageStepper = 3;          // bits: 1 24 V, 2 48 V; never 0
    int GearRatiosDefault = 3;                 // bits: 1 without, 2 with gear unit
    QStringList GearRatios_Ec{QStringLiteral("5"), QStringLiteral("20")};
    QStringList GearRatios_AcSt{QStringLiteral("3"), QStringLiteral("5")};
    QStringList GearRatioAdd{QStringLiteral("3"), QStringLiteral("5"), QStringLiteral("20")};  // "---": no gear unit
    QStringList AxisSize;
    QStringList MotorSize;                             // result filter only; "---": 0
    bool IsOptSizesAxis = true;                        // result filter only
    int ProductStateRb = CoreRange;                    // or FullRange, 0 neither
    int ProductStateCbSpecialRange = 0;                // bits: 2 extended options, 8 not for new projects
    int ProductStateCbJqx = 16;                        // 16 drive packages
    QStringList FieldbusAdd{QStringLiteral("0")};      // codes; the first one is the chosen bus, "0" none
    QStringList SafetyAdd;                             // safety bits
    QStringList ActuatorNameList, ControllerNameList;  // chosen families; empty: all
    QStringList MotorNameList = DefaultMotorNameList();

    static QStringList DefaultMotorNameList();  // also stands in for a project file without motor families

    int MotorProdFamilySum() const { return Sum(MotorProdFamilyAC, MotorProdFamilyEC, MotorProdFamilyST); }
    int ControllerProdFamilySum() const {
        return Sum(ControllerProdFamilyAC, ControllerProdFamilyEC, ControllerProdFamilyST);
    }
    void ControllerProdFamilySum_SetValue(
        int aValue);  // shared out by the technology of the families; below 0: not read
    int ProductStateCombiOrAxis() const { return ProductStateRb + ProductStateCbSpecialRange + ProductStateCbJqx; }
    int Variants() const { return ActuatorDomainRb | (FeatherKeyAllowed ? 8 : 0); }  // bits, of the parts to order
    bool IsGearAllowed() const { return GearRatiosDefault != 1; }
    bool IsGantry() const { return AxisConstruction & Gantry; }
    bool IsProtectedGuide() const { return (GuideDesign & 136) == 136; }
    int SafeForFood() const { return ActuatorDomainRb == 2 ? 2 : 1; }  // older form of the domain
    void SetSafeForFood(int aValue) { ActuatorDomainRb = aValue == 2 ? 2 : 1; }
    bool UpdateAxistechnologyBySpindleTechnology();  // true when AxisTechnology changed
    void UpdateMotorTechnologyFilterValue();         // from the chosen motor families
    void InitGearRatioList();

    static constexpr auto properties() {
        using O = TProductFilter_Input;
        return std::tuple{PROPERTY(AxisConstruction),
                          PROPERTY(IsGuideAllowed),
                          PROPERTY(WithCalculationGuide),
                          PROPERTY(WithCalculationGantryAsYoke),
                          PROPERTY(AxisTechnology),
                          PROPERTY(SpindleTechnologyType),
                          PROPERTY(GuideTechnologyType),
                          PROPERTY(GuideDesign),
                          PROPERTY(MountingKitTechnology),
                          PROPERTY(ActuatorDomainRb),
                          PROPERTY(AxisProdFamily),
                          PROPERTY(MotorTechnology),
                          PROPERTY(MotorBrake),
                          PROPERTY(FeatherKeyAllowed),
                          PROPERTY(MotorProdFamilyAC),
                          PROPERTY(MotorProdFamilyEC),
                          PROPERTY(MotorProdFamilyST),
                          PROPERTY(ControllerProdFamilyAC),
                          PROPERTY(ControllerProdFamilyEC),
                          PROPERTY(ControllerProdFamilyST),
                          PROPERTY(ControllerVoltageServoNoOfPhases),
                          PROPERTY(ControllerVoltageStepper),
                          PROPERTY(GearRatiosDefault),
                          PROPERTY(GearRatios_Ec),
                          PROPERTY(GearRatios_AcSt),
                          PROPERTY(GearRatioAdd, UseF),
                          PROPERTY(AxisSize, UseF),
                          PROPERTY(MotorSize, UseF),
                          PROPERTY(IsOptSizesAxis, UseF),
                          PROPERTY(ProductStateRb),
                          PROPERTY(ProductStateCbSpecialRange),
                          PROPERTY(ProductStateCbJqx),
                          PROPERTY(FieldbusAdd),
                          PROPERTY(SafetyAdd),
                          PROPERTY(ActuatorNameList, UseC),  // the families above say the same, in any order
                          PROPERTY(ControllerNameList, UseC),
                          PROPERTY(MotorNameList, UseC)};
    }

private:
    static int Sum(int aFirst, int aSecond, int aThird);  // -1 when none has been read
};
inline std::unique_ptr<TProductFilter_Input> gProductFilter_Input, gProductFilter_Loaded;
inline std::unique_ptr<TProductFilter_Input> gProductFilter_SimuSnapshot;    // as of the last simulation
inline std::unique_ptr<TProductFilter_Input> gProductFilter_ApplSnapshot;    // when the application kind was loaded
inline std::unique_ptr<TProductFilter_Input> gProductFilter_FilterSnapshot;  // last finished count of combinations
inline std::unique_ptr<TProductFilter_Input> gProductFilter_Res;          // the result filter, shared by both projects
inline std::unique_ptr<TProductFilter_Input> gProductFilter_ResSnapshot;  // last confirmed result filter
