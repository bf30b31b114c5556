#include "model/TFilterOptions.h"

#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"

namespace {
using L = TOptionList;
using F = TProductFilter_Input;
const L& ByKind(const L& aLinear, const L& aRotary) { return IsRotary() ? aRotary : aLinear; }
}  // namespace

int TOptionList::GetBitValue(int aIndex) const {
    return aIndex >= 0 && aIndex < Count() ? fOptions[aIndex].BitValue : -1;
}
QString TOptionList::GetName(int aIndex) const { return fOptions.value(aIndex).Name; }
QString TOptionList::GetText(int aIndex) const { return fOptions.value(aIndex).Text; }
int TOptionList::GetBitValue_ByName(const QString& aName) const { return GetBitValue(GetIndex_ByName(aName)); }

int TOptionList::GetIndex_ByName(const QString& aName) const {
    for (int i = 0; i < Count(); ++i)
        if (IsNameAtIndex(i, aName)) return i;
    return -1;
}

int TOptionList::GetIndex_ByBitValue(int aBitValue) const {
    for (int i = 0; i < Count(); ++i)
        if (fOptions[i].BitValue == aBitValue) return i;
    return -1;
}

bool TOptionList::IsNameAtIndex(int aIndex, const QString& aName) const {
    return aIndex >= 0 && aIndex < Count() && fOptions[aIndex].Name.compare(aName, Qt::CaseInsensitive) == 0;
}

int TOptionList::BitSum() const {
    int sum = 0;
    for (const TOption& option : fOptions) sum |= option.BitValue;
    return sum;
}

QStringList TOptionList::ToStringList() const {
    QStringList lines;
    for (const TOption& option : fOptions) lines += option.Name + QLatin1Char('=') + QString::number(option.BitValue);
    return lines;
}

const L& TFilterOptions::AxisTechnology() {
    static const L linear{{"TOOTHBELT", "~Toothbelt", F::Toothbelt}, {"SCREW", "~Spindle", F::Screws}};
    static const L rotary{{"DIRECTDRIVE", "~Motor", 2}, {"TOOTHBELT", "~RotaryModule", 4}};
    return ByKind(linear, rotary);
}

const L& TFilterOptions::AxisTechnology_XPD() {
    static const L linear{{"TOOTHBELT", "", F::Toothbelt},
                          {"SPINDLEBALLSCREW", "", F::BallScrews},
                          {"SPINDLELEADSCREW", "", F::LeadScrew}};
    return ByKind(linear, AxisTechnology());
}

const L& TFilterOptions::AssemblyPositionSelection() {
    static const L linear{{"HORIZONTAL", "~Horizontal", 0},
                          {"VERTICAL_UP", "~Vertical ~upwards", 1},
                          {"VERTICAL_DOWN", "~Vertical ~downwards", 2},
                          {"USERSELECTED", "~UserDefined", 3}};
    static const L rotary{
        {"HORIZONTAL", "~Horizontal", 0}, {"VERTICAL_UP", "~Vertical", 1}, {"USERSELECTED", "~UserDefined", 3}};
    return ByKind(linear, rotary);
}

const L& TFilterOptions::MotionProfiles() {
    static const L linear{{"Detailed", "~DrivingProfileDetailed", 1}};
    static const L rotary{{"RunUp", "~RunUpAndContOperation", 0}, {"Detailed", "~DrivingProfileDetailed", 1}};
    return ByKind(linear, rotary);
}

const L& TFilterOptions::MotorBrake() {
    static const L linear{{"WITHOUT", "~aNone", 1}, {"WITH", "~With", 2}, {"RECOMMENDATION", "~aVantoRecommend", 4}};
    static const L rotary{{"WITHOUT", "~aNone", 1}, {"WITH", "~With", 2}};
    return ByKind(linear, rotary);
}

const L& TFilterOptions::AxisSpindleTechnology() {
    static const L list{{"SPINDLELEADSCREW", "~SpindleLead", 1}, {"SPINDLEBALLSCREW", "~SpindleBall", 2}};
    return list;
}

const L& TFilterOptions::GuideTechnology() {
    static const L list{{"PLAIN", "~aGuideSlide", 8},
                        {"ROLLER", "~aGuideRoller", 4},
                        {"CIRCULATINGBALL", "~aGuideBall", 98},
                        {"HEAVYDUTY", "~aGuideHeavy", 16}};
    return list;
}

const L& TFilterOptions::GuideDesign() {
    static const L list{{"COVER", "~aProtected", 0}, {"EXTENDEDSLIDE", "~aExtended", 1}};
    return list;
}

const L& TFilterOptions::MountingKit() {
    static const L list{{"AXIAL", "~MotorAssemblyAxial", 1},
                        {"PARALLEL", "~MotorAssemblyParallel", 2},
                        {"ANGLEDGEAR", "~AngledGear", 4}};
    return list;
}

const L& TFilterOptions::ActuatorDomain() {
    static const L list{{"Std", "~StandardConstruction", 1}, {"Food", "~SafeForFood", 2}, {"Oil", "~CuttingOil", 4}};
    return list;
}

const L& TFilterOptions::MotorTechnology() {
    static const L list{{"SERVOAC", "~aMotorServoAC", F::AcServo},
                        {"SERVOEC", "~aMotorEC", F::EcServo},
                        {"STEPPER", "~aMotorStepper", F::OpenLoopStepper},
                        {"ORVANE", "~aMotorStepper, ~aControlClosedLoop", F::ClosedLoopStepper}};
    return list;
}

const L& TFilterOptions::GearRatiosDefault() {
    static const L list{{"WITHOUTGEAR", "~results ~WithoutGear", 1},
                        {"WITHGEAR", "~results ~with ~Gear (~GearTransmissionRatio > 1:1)", 2}};
    return list;
}

const L& TFilterOptions::NoOfPhasesControllerServo() {
    static const L list{{"1", "~SinglePhase", 1}, {"3", "~ThreePhase", 2}};
    return list;
}

const L& TFilterOptions::ControllerVoltageStepper() {
    static const L list{{"24", "24 VDC", 1}, {"48", "48 VDC", 2}};
    return list;
}

const L& TFilterOptions::ProductStatusMainRange() {
    static const L list{{"CORERANGE", "~CoreRange", 4}, {"COMPLETE", "~FullRange", 36}};
    return list;
}

const L& TFilterOptions::ProductStatusSpecialRange() {
    static const L list{{"INDIVIDUAL", "~Additional: ~ExtendedOptions", 2}, {"POSSIBLE", "~aNotForNewProjects", 8}};
    return list;
}

const L& TFilterOptions::ProductStatusJqxRange() {
    static const L list{{"JQX", "~JQX", 16}};
    return list;
}

const L& TFilterOptions::FieldbusController() {
    static const L list{
        {"FELDBUS_NO", "~NoPreference", 0}, {"FELDBUS_IO", "I/O", 1},       {"FELDBUS_EN", "EtherNet/IP", 2},
        {"FELDBUS_CO", "CANopen", 4},       {"FELDBUS_DN", "DeviceNet", 8}, {"FELDBUS_EC", "EtherCAT", 16},
        {"FELDBUS_PB", "PROFIBUS", 32},     {"FELDBUS_PN", "PROFINET", 64}, {"FELDBUS_SC", "SERCOS", 128},
        {"FELDBUS_MB", "Modbus", 256},      {"FELDBUS_IL", "IO-Link", 512}, {"FELDBUS_FL", "FL", 1024}};
    return list;
}
