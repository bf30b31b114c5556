#include "exchange/TXpdParser.h"

#include <QFile>
#include <QRegularExpression>
#include <cmath>

#include "core/Exceptions.h"
#include "core/ILogging.h"
#include "core/Numbers.h"
#include "core/TXpdReader.h"
#include "core/Verbatim.h"
#include "model/TMotionProfileList.h"

using namespace Qt::Literals::StringLiterals;

static bool IsSame(const QString& aName, const QString& aOther) {
    return aName.compare(aOther, Qt::CaseInsensitive) == 0;
}

// --- loading

static QString ToText(std::string_view aText) { return QString::fromUtf8(aText.data(), qsizetype(aText.size())); }

TXpdParser::TDocument TXpdParser::Parse(const QByteArray& aText) {
    TDocument document;
    TParameters ignored, *parameters = &ignored;  // of the group that was opened last
    TXpdReader reader(std::string_view(aText.constData(), size_t(aText.size())));
    const auto open = [&](TGroups& aGroups) {
        aGroups.push_back({ToText(reader.Attribute("TypeOfGroup")), {}});
        parameters = &aGroups.back().Parameters;
    };
    for (auto node = reader.Next(); node != TXpdReader::End; node = reader.Next()) {
        const auto name = reader.Name();
        if (node == TXpdReader::Parameter) {
            parameters->push_back({ToText(reader.Attribute("Name")), ToText(reader.Value())});
            continue;
        }
        parameters = &ignored;
        if (name == "ProgramInformationGroup") open(document.ProgramInformation);
        if (name == "GlobalParameterGroup") open(document.GlobalParameter);
        if (name == "SystemStructure") {
            document.Structures.emplace_back();
            parameters = &document.Structures.back().Parameters;
        }
        if (document.Structures.empty()) continue;
        TStructure& structure = document.Structures.back();
        if (name == "SystemGroup") open(structure.SystemGroups);
        if (name == "Component") structure.Components.emplace_back();
        if (name == "ComponentGroup" && !structure.Components.empty()) open(structure.Components.back().Groups);
        if (name == "AccessoryGroup" && !structure.Components.empty()) open(structure.Components.back().Accessories);
        if (name == "Control") structure.Controls.emplace_back();
        if (name == "ControlGroup" && !structure.Controls.empty()) open(structure.Controls.back());
    }
    return document;
}

void TXpdParser::LoadRadedo(const QString& aText) { fDocument = Parse(aText.toUtf8()); }

// The user reads that the file is damaged and where; the log has the reason, which is in English.
static TAKyrelException Damaged(const QString& aReason) {
    gLogging->Error(u"Project file: "_s + aReason);
    static const QRegularExpression line(u"^line (\\d+):"_s);
    const QString number = line.match(aReason).captured(1);
    return TAKyrelException(u"~msgFileDamaged"_s + (number.isEmpty() ? number : u" (~FileLine %1)"_s.arg(number)));
}

// Found now, nothing has changed yet. Later it would end the take-over half way.
void TXpdParser::CheckProject() {
    if (FindStructure(u"bActive"_s, {u"True"_s}) < 0) throw Damaged(u"no active drive system"_s);
    static const QRegularExpression numbers(
        u"^(d(?!AxisSize|GearRatio|Fieldbus|NoOfPhases|StepperVoltage|WithCalculationGuide).*|i(LifeDisplacement|NumberOf.*|TimeUnit))$"_s,
        QRegularExpression::CaseInsensitiveOption);
    static const QRegularExpression amounts(  // can't be typed as negative either
        u"^d(?!DirectionMassX$)(.*Mass.*|DirectionForce[YZ]|RepetitionAccuracy|Stroke|PauseTime|(Angular)?Speed(Max|Time)|Dimension.|Density)$"_s,
        QRegularExpression::CaseInsensitiveOption);
    constexpr double largest = 1e150;  // more than can be typed or follows from it
    const auto isPossible = [](const QString& aName, const QString& aValue) {
        if (!IsValidFloatStr(aValue)) return false;
        const double value = StrToFloatAnySep(aValue);
        return std::abs(value) <= largest && (value >= 0 || !amounts.match(aName).hasMatch());
    };
    const auto check = [&](TGroups& aGroups) {
        for (auto& group : aGroups) {
            if (IsSame(group.Kind, u"Result"_s)) continue;  // nobody reads these again
            for (auto& [name, value] : group.Parameters) {
                if (!numbers.match(name).hasMatch() || isPossible(name, value)) continue;
                // Not worth the whole project: a negative distance of mass or force from the guide.
                static const QRegularExpression distances(u"^dDirection(Mass|Force)(.)$"_s,
                                                          QRegularExpression::CaseInsensitiveOption);
                const auto direction = distances.match(name);
                if (!direction.hasMatch() || !isPossible({}, value))
                    throw TAKyrelException(name + u" = "_s + value.left(50));
                const QString distance = u"~Distance%1 %2 = %3 mm"_s.arg(
                    direction.captured(1), direction.captured(2).toUpper(), FloatToStr(StrToFloatAnySep(value) * 1000));
                if (!fCorrected.contains(distance)) fCorrected += distance;
                value = u"0"_s;
            }
        }
    };
    check(fDocument.GlobalParameter);
    for (auto& structure : fDocument.Structures) {
        for (auto& component : structure.Components) check(component.Groups);
        for (auto& control : structure.Controls) check(control);
        if (structure.Controls.size() > TMotionProfileList::MostSteps)
            throw TAKyrelException(TMotionProfileList::TooManySteps(structure.Controls.size()));
    }
}

void TXpdParser::LoadProjectFile(const QString& aFile) {
    fLoadError.clear();
    try {
        QFile file(aFile);
        if (!file.open(QIODevice::ReadOnly)) throw TAKyrelException(file.errorString());
        constexpr qint64 megabyte = 1024 * 1024, most = 100;  // of any project; a larger file would fill the memory
        if (file.size() > most * megabyte) throw TAKyrelException(u"~msgFileTooLarge %1 MB"_s.arg(most));
        TXpdParser project;
        try {
            project.fDocument = Parse(file.readAll());
        } catch (const TAKyrelException& e) { throw Damaged(e.Message()); }
        project.CheckProject();
        *this = std::move(project);
    } catch (const TAKyrelException& e) {
        fLoadError = Verbatim(aFile) + u": "_s + e.Message();
        gLogging->Error(e, u"while loading project file"_s);
    }
}

// --- places in the document

const TXpdParser::TParameter* TXpdParser::Find(const TParameters& aParameters, const QString& aName) {
    for (const auto& parameter : aParameters)
        if (IsSame(parameter.Name, aName)) return &parameter;
    return nullptr;
}

QString TXpdParser::Value(const TParameters& aParameters, const QString& aName) {
    const auto* parameter = Find(aParameters, aName);
    return parameter ? parameter->Value : QString();
}

// The entry, or an empty one when the document has fewer.
template<class T>
static const T& At(const std::vector<T>& aList, int aIndex) {
    static const T none;
    return aIndex >= 0 && aIndex < int(aList.size()) ? aList[size_t(aIndex)] : none;
}

const TXpdParser::TStructure& TXpdParser::Structure(int aIndex) const { return At(fDocument.Structures, aIndex); }

int TXpdParser::FindStructure(const QString& aParameter, const QStringList& aValues) const {
    for (size_t i = 0; i < fDocument.Structures.size(); ++i)
        for (const auto& parameter : fDocument.Structures[i].Parameters)
            if (IsSame(parameter.Name, aParameter) && aValues.contains(parameter.Value, Qt::CaseInsensitive))
                return int(i);
    return -1;
}

// --- values

QString TXpdParser::GetGlobalParam(const QString& aName) const {
    return Value(At(fDocument.GlobalParameter, 0).Parameters, aName);
}

QString TXpdParser::GetProgramInformation(const QString& aName) const {
    for (const auto& group : fDocument.ProgramInformation)
        if (const auto* parameter = Find(group.Parameters, aName)) return parameter->Value;
    return {};
}

QString TXpdParser::GetSettingParam(int aGroup, const QString& aName) const {
    return Value(At(fDocument.ProgramInformation, aGroup).Parameters, aName);
}

int TXpdParser::GetActiveSystemStructureXpd() const {
    const int index = FindStructure(u"bActive"_s, {u"True"_s});
    Require(index >= 0, u"No active system structure could be found."_s);
    return index;
}

int TXpdParser::GetDetailedSystemStruct() const {
    const int index = FindStructure(u"sMotionProfileName"_s, {u"Detailed"_s, u"CriticalDisplacement"_s});
    Require(index >= 0, u"No detailed system structure could be found."_s);
    return index;
}

TApplicationType TXpdParser::GetApplicationType() const {
    for (const auto& parameter : Structure(GetActiveSystemStructureXpd()).Parameters) {
        if (!IsSame(parameter.Name, u"sApplication"_s)) continue;
        if (IsSame(parameter.Value, u"Linear"_s)) return TApplicationType::AtLin;
        if (IsSame(parameter.Value, u"Rotary"_s)) return TApplicationType::AtRot;
        if (IsSame(parameter.Value, u"Expert"_s)) return TApplicationType::AtExpert;
    }
    // Old files tell it by their key word only.
    for (const auto& parameter : At(fDocument.ProgramInformation, 0).Parameters)
        for (const QString& text : {parameter.Name, parameter.Value})
            if (text.contains(u"fDisplacementRotatory"_s, Qt::CaseInsensitive)) return TApplicationType::AtRot;
    return TApplicationType::AtLin;
}

QStringList TXpdParser::GetSystemblockValues(int aStructure, const QString& aName) const {
    QStringList values;
    for (const auto& group : Structure(aStructure).SystemGroups)
        if (const auto& first = At(group.Parameters, 0); IsSame(first.Name, aName)) values += first.Value;
    return values;
}

QString TXpdParser::GetComponentValue(int aStructure, TXpdMainParts aComponent, const QString& aGroupKind,
                                      const QString& aName, const QString& aDefault) const {
    for (const auto& group : At(Structure(aStructure).Components, int(aComponent)).Groups) {
        if (!IsSame(group.Kind, aGroupKind)) continue;
        const QString value = Value(group.Parameters, aName);
        return value.isEmpty() ? aDefault : value;
    }
    return aDefault;
}

int TXpdParser::GetAccessoryCount(TXpdMainParts aComponent) const {
    return int(At(Structure(0).Components, int(aComponent)).Accessories.size());
}

QString TXpdParser::GetAccessoryValue(TXpdMainParts aComponent, int aAccessory, const QString& aName) const {
    return Value(At(At(Structure(0).Components, int(aComponent)).Accessories, aAccessory).Parameters, aName);
}

int TXpdParser::GetMotionProfileStepsCount(int aStructure) const { return int(Structure(aStructure).Controls.size()); }

QString TXpdParser::GetMotionProfileValue(int aStructure, int aStep, const QString& aName) const {
    return Value(At(At(Structure(aStructure).Controls, aStep), 0).Parameters, aName);
}
