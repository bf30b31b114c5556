#pragma once

#include <span>
#include <variant>
#include <vector>

#include "core/GlobalTypes.h"
#include "model/TMotionProfileStep.h"

class TOptionList;
class TProject;
struct TExpertInput;
struct TProjectFile;
struct TResultStatus;
struct TXpdSystem;

// What calculation-tool documents hold, as one list of places, names and members, for writing and for reading.

// The groups of parameters in the order of a document.
enum class TXpdPlace : quint8 {
    Program,
    Customer,
    Columns,
    Range,
    Environment,
    Guide,  // from here on those of the components, see XpdGroups
    AxisInfo,
    AxisParameter,
    MountingKitInfo,
    MotorInfo,
    MotorParameter,
    CouplingInfo,
    GearInfo,
    GearParameter,
    ControllerInfo,
    ControllerParameter,
    CableInfo,
    CablePort,
    CableParameter,
    ResultFilter  // a group of the program information
};
struct TXpdGroup {
    TXpdPlace Place;
    TXpdMainParts Component;
    QLatin1StringView Kind;
};
extern const std::span<const TXpdGroup> XpdGroups;

struct TXpdField {
    enum TUse {
        Project = 1,  // in project files only
        Linear = 2,   // in linear and expert applications only
        Rotary = 4,
        Keeps = 8,    // a file without it leaves the start value; else a number is 0 then, and a text empty
        Absent = 16,  // is read, but there is nothing to write now
    };
    struct TText {
        QString (*Get)(const TProject&);
        void (*Set)(TProject&, const QString&) = nullptr;
    };
    struct TList {  // written as "name0", "name1" … without the null texts
        QStringList (*Get)(const TProject&);
        void (*Set)(TProject&, const QStringList&);
    };
    struct TOptions {  // as a list of those whose bits are all set
        int* Bits;
        const TOptionList* List;
    };
    struct TCount {
        int* Value;
        int Min, Max;  // others are not read
    };

    TXpdPlace Place;
    QLatin1StringView Name;
    std::variant<double*, QString*, const QString*, TText, TList, TOptions, TCount> Value;  // const: not read
    int Use = 0;

    bool IsList() const { return std::holds_alternative<TList>(Value) || std::holds_alternative<TOptions>(Value); }
    QString Text(const TProject& aProject) const;      // unless it is a list
    QStringList List(const TProject& aProject) const;  // if it is one
    void Set(TProject& aProject, const QStringList& aValues) const;
};
// In the order of a document. The parts, voltage, control mode and stroke are those of the system.
std::vector<TXpdField> XpdFields(TProject& aProject, TXpdSystem& aSystem);

// What is known of a component of the drive system.
struct TXpdPart {
    TPartsListComponent Component;    // PcNone: the coupling
    QString TResultStatus::*Chosen;   // its number in the chosen system
    QString TExpertInput::*ByExpert;  // null: nobody chooses it
    QString TProjectFile::*Number, TProjectFile::*Extern, TProjectFile::*OrderCode, TProjectFile::*PartNo;
};
extern const std::span<const TXpdPart> XpdParts;

// A step with what only documents say of it.
struct TXpdStep : TMotionProfileStep {
    double AccelerationTime = 0;  // of the run-up
    QString DutyRatio = QStringLiteral("0");
};
// Forces: the simulation takes them relative to the movement.
TXpdStep XpdStep(int aStepNo, int aProfile, TXMLType aKind);

struct TXpdStepField {
    const char *Linear, *Rotary;  // names; null: not in such an application
    struct TValue {
        QString (*Get)(const TXpdStep&);
        void (*Set)(TMotionProfileStep&, const QString&) = nullptr;  // null: not read
    } Value;
    bool IsInProjectsOnly = false;
};
extern const std::span<const TXpdStepField> XpdStepFields;

// "<=" is "le" in a document, and so on; "" for any other text.
QString ConditionStrToXml(const QString& aComparison);
QString ConditionXmlToStr(const QString& aCode);
