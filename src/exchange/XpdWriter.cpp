#include "exchange/XpdWriter.h"

#include "core/CalcToolFormat.h"
#include "core/Numbers.h"
#include "core/Texts.h"
#include "exchange/XpdFields.h"
#include "model/TDataManager.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TProjectDataManager.h"
#include "results/ResultTables.h"
#include "results/TControllerPositionListManager.h"

using namespace Qt::Literals::StringLiterals;

TXpdSystem::TXpdSystem()
    : Parts(*gProjectFile_Input),
      Voltage(gResultStatus_Input->SelMot_Voltage),
      ControlMode(gResultStatus_Input->SelMot_CtlMode),
      Stroke(gMotionTask_Input->UsableLength.Value) {}

namespace {

// Appends elements to one text: each tag begins a line unless it follows text.
class TXmlText {
public:
    class TElement {  // open as long as the object lives
    public:
        TElement(TXmlText& aText, QLatin1StringView aName) : fText(aText), fName(aName) { fText.Open(aName); }
        // with its kind, and its number unless that is below 0
        TElement(TXmlText& aText, QLatin1StringView aName, QLatin1StringView aKind, int aId = -1)
            : TElement(aText, aName) {
            fText.Add(" TypeOf"_L1, aName.endsWith("Group"_L1) ? "Group"_L1 : aName, "=\""_L1, aKind, u'"');
            if (aId >= 0) Id(aId);
        }
        ~TElement() { fText.Close(fName); }
        void Id(int aId) { fText.Add(" Id=\""_L1, QString::number(aId), u'"'); }

    private:
        TXmlText& fText;
        QLatin1StringView fName;
    };

    explicit TXmlText(qsizetype aSize) {
        fText.reserve(aSize);
        const QLatin1StringView format(CalcToolNamespace);
        Add(R"(<?xml version="1.0" encoding="UTF-8"?> <VantoCalcTool:SystemTool xmlns:VantoCalcTool=")"_L1, format,
            R"(" xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance"  xsi:schemaLocation=")"_L1, format,
            " VantoCalcTool.xsd\"> \r\n"_L1);
    }
    QString Finish() { return std::move(fText) + "</VantoCalcTool:SystemTool>\r\n"_L1; }

    void Placeholder() {  // a parameter without name and value
        EndTag();
        fText += "<VantoCalcTool:Parameter/>\r\n"_L1;
    }
    void Parameter(QLatin1StringView aName, const QString& aValue, int aNumber = -1) {
        EndTag();
        Add("<Parameter xmlns=\""_L1, QLatin1StringView(CalcToolNamespace), "\" Name=\""_L1, aName);
        if (aNumber >= 0) fText += QString::number(aNumber);
        if (aValue.isEmpty()) return Add("\"/>\r\n"_L1);
        fText += "\">"_L1;
        AddEscaped(aValue);
        fText += "</Parameter>\r\n"_L1;
    }

private:
    template<class... T>
    void Add(const T&... aParts) {
        ((fText += aParts), ...);
    }
    void Open(QLatin1StringView aName) {
        EndTag();
        Add(u'<', aName);
        fIsTagOpen = true;
        // Elements without prefix inherit the format from the outermost of them.
        if (aName.startsWith("VantoCalcTool:"_L1) || fDefaultDepth > 0) {
            fDefaultDepth += fDefaultDepth > 0;
            return;
        }
        Add(" xmlns=\""_L1, QLatin1StringView(CalcToolNamespace), u'"');
        fDefaultDepth = 1;
    }
    void Close(QLatin1StringView aName) {
        if (std::exchange(fIsTagOpen, false))
            fText += "/>\r\n"_L1;
        else
            Add("</"_L1, aName, ">\r\n"_L1);
        fDefaultDepth -= fDefaultDepth > 0;
    }
    void EndTag() {
        if (std::exchange(fIsTagOpen, false)) fText += ">\r\n"_L1;
    }
    void AddEscaped(const QString& aValue) {
        for (const QChar c : aValue) {
            if (c == u'<')
                fText += "&lt;"_L1;
            else if (c == u'>')
                fText += "&gt;"_L1;
            else if (c == u'&')
                fText += "&amp;"_L1;
            else if (c == u'\r')
                fText += "&#13;"_L1;                         // readers drop a plain one
            else if (c >= u' ' || c == u'\n' || c == u'\t')  // no document may hold other control characters
                fText += c;
        }
    }

    QString fText;
    bool fIsTagOpen = false;
    int fDefaultDepth = 0;  // open elements since the outermost one without prefix
};
using TElement = TXmlText::TElement;

// The document from top to bottom.
class TXpdWriter {
public:
    TXpdWriter(TXMLType aKind, const TXpdSystem& aSystem)
        : fKind(aKind), fSystem(aSystem), fText(fIsProject ? 65536 : 16384) {}
    QString Write();

private:
    using N = QLatin1StringView;
    void P(N aName, const QString& aValue) { fText.Parameter(aName, aValue); }
    void P(N aName, double aValue) { P(aName, FloatToStrUS(aValue)); }
    void Fields(TXpdPlace aPlace);

    void ProgramInformation();
    void SystemStructure(int aProfile);
    void Component(TXpdMainParts aPart, N aName);
    void StepResults(bool aMotor);
    void Accessories(bool aOfMotor);

    const TXMLType fKind;
    const bool fIsProject = fKind == TXMLType::XmProject;
    TXpdSystem fSystem;
    const bool fIsRotary = IsRotary();
    TProject& fProject = gProjectDataManager->Project_Input;
    const std::vector<TXpdField> fFields = XpdFields(fProject, fSystem);
    TXmlText fText;
};

QString TXpdWriter::Write() {
    {
        const TElement group(fText, "VantoCalcTool:SystemToolGroup"_L1, "System"_L1);
        fText.Placeholder();
    }
    {
        const TElement information(fText, "VantoCalcTool:SystemInformation"_L1);
        const TElement group(fText, "SystemInformationGroup"_L1, "Creator"_L1, 1);
        fText.Placeholder();
    }
    ProgramInformation();
    {
        const TElement parameters(fText, "VantoCalcTool:GlobalParameter"_L1);
        const TElement group(fText, "GlobalParameterGroup"_L1, "Environment"_L1);
        Fields(TXpdPlace::Environment);
    }
    const int active = gDataManager->ConvertMpTypeToXpdSystemStruc(fProject.MotionProfile);
    if (!fIsProject) SystemStructure(active);
    for (int profile = 0; fIsProject && profile < (fIsRotary ? 2 : 1); ++profile) SystemStructure(profile);
    return fText.Finish();
}

void TXpdWriter::Fields(TXpdPlace aPlace) {
    const int others =
        TXpdField::Absent | (fIsProject ? 0 : TXpdField::Project) | (fIsRotary ? TXpdField::Linear : TXpdField::Rotary);
    for (const TXpdField& field : std::ranges::equal_range(fFields, aPlace, {}, &TXpdField::Place)) {
        if (field.Use & others) continue;
        if (!field.IsList()) {
            P(field.Name, field.Text(fProject));
            continue;
        }
        const QStringList values = field.List(fProject);
        for (int i = 0; i < values.size(); ++i)
            if (!values[i].isNull()) fText.Parameter(field.Name, values[i], i);
    }
}

void TXpdWriter::ProgramInformation() {
    using enum TXpdPlace;
    const TElement information(fText, "VantoCalcTool:ProgramInformation"_L1);
    int number = 0;
    for (const TXpdPlace place : {Program, Customer, Columns, Range, ResultFilter}) {
        const TElement group(fText, "ProgramInformationGroup"_L1, "Settings"_L1, ++number);
        Fields(place);
        if (!fIsProject) return;
    }
}

void TXpdWriter::SystemStructure(int aProfile) {
    TElement structure(fText, "SystemStructure"_L1);
    structure.Id(fIsProject ? aProfile + 1 : fSystem.Number);
    const bool isActive = aProfile == gDataManager->ConvertMpTypeToXpdSystemStruc(fProject.MotionProfile);
    const bool isRunUp = fIsRotary && aProfile == 0;
    P("bActive"_L1, isActive ? u"True"_s : u"False"_s);
    if (fIsProject) P("sMotionProfileName"_L1, isRunUp ? u"RunUp"_s : u"Detailed"_s);
    if (fIsProject || fProject.fMotionTask.ApplicationType == TApplicationType::AtExpert)
        P("sApplication"_L1, fProject.Application());
    {
        using enum TXpdMainParts;
        const TElement block(fText, "VantoCalcTool:SystemBlock"_L1);
        {
            const TElement message(fText, "SystemGroup"_L1, "Message"_L1, 1);
            fText.Placeholder();
        }
        Component(xpdActuator, "Drive"_L1);
        Component(xpdMountingKit, "MountingKit"_L1);
        Component(xpdMotor, "Motor"_L1);
        Component(xpdCoupling, "Coupling"_L1);
        Component(xpdGear, "Gear"_L1);
        Component(xpdController, "Controller"_L1);
        Component(xpdMotorCable, "CableMotor"_L1);
    }
    {
        const TElement block(fText, "VantoCalcTool:ControlBlock"_L1);
        for (int i = 0; i < gMotionProfileListMgr.GetStepCount(aProfile); ++i) {
            const TElement control(fText, "Control"_L1, "ControllerPosition"_L1, i + 1);
            const TElement group(fText, "ControlGroup"_L1, "Parameter"_L1);
            const TXpdStep step = XpdStep(i, aProfile, fKind);
            for (const TXpdStepField& field : XpdStepFields)
                if (const char* name = fIsRotary ? field.Rotary : field.Linear;
                    name && (fIsProject || !field.IsInProjectsOnly))
                    P(N(name), field.Value.Get(step));
        }
    }
    const TElement results(fText, "VantoCalcTool:ResultBlock"_L1);
}

void TXpdWriter::Component(TXpdMainParts aPart, N aName) {
    using enum TXpdMainParts;
    const TElement component(fText, "Component"_L1, aName, 1);
    for (const TXpdGroup& group : XpdGroups) {
        if (group.Component != aPart) continue;
        const TElement element(fText, "ComponentGroup"_L1, group.Kind);
        Fields(group.Place);
    }
    if (aPart == xpdActuator || aPart == xpdMotor) StepResults(aPart == xpdMotor);
    if (aPart == xpdActuator || aPart == xpdMotor || aPart == xpdController) Accessories(aPart != xpdActuator);
}

// What the selected system reaches in each step.
void TXpdWriter::StepResults(bool aMotor) {
    if (!fIsProject || !IsResultAvailable()) return;
    if (gDataManager->IsModifiedSimuInput() || gMotionProfileListMgr.IsModified()) return;  // those of other inputs
    const int steps = qMin(gMotionProfileListMgr.GetStepCount(), gResultStatus_Input->ControllerPositionCount);
    for (int i = 0; i < steps; ++i) {
        const auto* result = gControllerPositionListManager->GetControllerPositionResult(i);
        if (!result) return;
        const TElement group(fText, "ComponentGroup"_L1, "Result"_L1, i + 1);
        P("dAngularSpeed"_L1, aMotor ? result->AngularSpeedMax_Motor : result->AngularSpeedMax_Axis);
        P("dAngularAcceleration"_L1,
          aMotor ? result->AngularAccelerationMax_Motor : result->AngularAccelerationMax_Axis);
        P("dAngularDeceleration"_L1,
          aMotor ? result->AngularDecelerationMax_Motor : result->AngularDecelerationMax_Axis);
        if (!aMotor && !fIsRotary) {
            P("dSpeed"_L1, result->SpeedMax);
            P("dAcceleration"_L1, result->AccelerationMax);
            P("dDeceleration"_L1, result->DecelerationMax);
        }
        P("dJerkMax"_L1, aMotor ? result->JerkMax_Motor : result->JerkMax_Actuator);
    }
}

// Motor and controller have the same ones, the axis all others.
void TXpdWriter::Accessories(bool aOfMotor) {
    if (!fIsProject) return;
    // part number <> amount = order code <> parent
    struct TAccessory {
        QString PartNo, Amount, OrderCode, Parent;
    };
    QVector<TAccessory> accessories;
    const QString separator = u"<>"_s;
    for (const QString& line : fProject.fPartsListData.Accessories_Loaded) {
        const QString name = CopyToNthChar(line, u"="_s, 1), value = line.mid(name.size() + 1);
        const QString orderCode = CopyToNthChar(value, separator, 1);
        const QString parent = value.mid(orderCode.size() + separator.size());
        if ((parent == u"PcMotorController") == aOfMotor)
            accessories.append(
                {CopyToNthChar(name, separator, 1), CopyAfterSubStr(name, separator), orderCode, parent});
    }
    if (accessories.isEmpty()) return;
    const TElement accessory(fText, "VantoCalcTool:Accessory"_L1);
    for (int i = 0; i < accessories.size(); ++i) {
        const TElement group(fText, "AccessoryGroup"_L1, "Accessory"_L1, i);
        P("iPartNo"_L1, accessories[i].PartNo);
        P("sOrderCode1"_L1, accessories[i].OrderCode);
        P("sParent"_L1, accessories[i].Parent);
        P("iAmount"_L1, accessories[i].Amount);
    }
}

}  // namespace

QString WriteXMLOutput(TXMLType aKind, const TXpdSystem& aSystem) { return TXpdWriter(aKind, aSystem).Write(); }
