#pragma once

#include <QStringList>
#include <QVector>
#include <memory>

// One list of options. The names are written into project files and compared without regard to case.
class TOptionList {
public:
    struct TOption {
        QString Name, Text;
        int BitValue;
    };
    TOptionList(std::initializer_list<TOption> aOptions) : fOptions(aOptions) {}
    int Count() const { return int(fOptions.size()); }
    int GetBitValue(int aIndex) const;                   // -1 outside the list
    QString GetName(int aIndex) const;                   // "" outside the list
    QString GetText(int aIndex) const;                   // key to translate
    int GetBitValue_ByName(const QString& aName) const;  // -1 when absent, also the next two
    int GetIndex_ByName(const QString& aName) const;
    int GetIndex_ByBitValue(int aBitValue) const;
    bool IsNameAtIndex(int aIndex, const QString& aName) const;
    int BitSum() const;                // all options together
    QStringList ToStringList() const;  // "name=bit value"
    auto begin() const { return fOptions.cbegin(); }
    auto end() const { return fOptions.cend(); }

private:
    QVector<TOption> fOptions;
};

// The options that the filter pages offer, and what the product data allow for the current selection.
class TFilterOptions {
public:
    // These five depend on the kind of application; the expert kind counts as linear.
    static const TOptionList& AxisTechnology();
    static const TOptionList& AxisTechnology_XPD();  // the names in files
    static const TOptionList& AssemblyPositionSelection();
    static const TOptionList& MotionProfiles();
    static const TOptionList& MotorBrake();  // as recommended: not in rotary applications

    static const TOptionList& AxisSpindleTechnology();
    static const TOptionList& GuideTechnology();
    static const TOptionList& GuideDesign();
    static const TOptionList& MountingKit();
    static const TOptionList& ActuatorDomain();
    static const TOptionList& MotorTechnology();
    static const TOptionList& GearRatiosDefault();
    static const TOptionList& NoOfPhasesControllerServo();
    static const TOptionList& ControllerVoltageStepper();
    static const TOptionList& ProductStatusMainRange();
    static const TOptionList& ProductStatusSpecialRange();
    static const TOptionList& ProductStatusJqxRange();
    static const TOptionList& FieldbusController();

    // For a list that may be missing.
    static int GetBitValue(const TOptionList* aList, int aIndex) { return aList ? aList->GetBitValue(aIndex) : -1; }
    static QString GetItemName(const TOptionList* aList, int aIndex) {
        return aList ? aList->GetName(aIndex) : QString();
    }
    static int GetIndexOfName(const TOptionList* aList, const QString& aName) {
        return aList ? aList->GetIndex_ByName(aName) : -1;
    }

    double ProductDataSpeedMax = 0, ProductDataAccDecMax = 0, PossibleAccDecMax = 0;  // SI
    int AvailableAxisTechnology = 0, AvailableMotorTechnology = 0;                    // bits
    int OfferedMotors = -1, OfferedControllers = -1;  // families that no other input greys out; -1: not known yet
    double MinActuatorTemp = -9999, MaxActuatorTemp = -9999;  // kelvin; below -1000: no limit
    double MinMotorTemp = -9999, MaxMotorTemp = -9999;
};
inline std::unique_ptr<TFilterOptions> gFilterOptions;
