#include "exchange/XpdWriter.h"

#include <QDate>

#include "core/CalcToolFormat.h"
#include "core/Numbers.h"
#include "core/Texts.h"
#include "database/IADSDatabase.h"
#include "exchange/ControllerPositions.h"
#include "model/TDataManager.h"
#include "model/TFilterOptions.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TProjectDataManager.h"
#include "model/TXpdParam.h"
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

// The document from top to bottom. "Project" parameters are in project files only.
class TXpdWriter {
public:
    TXpdWriter(TXMLType aKind, const TXpdSystem& aSystem)
        : fIsProject(aKind == TXMLType::XmProject), fSystem(aSystem), fText(fIsProject ? 65536 : 16384) {}
    QString Write();

private:
    using N = QLatin1StringView;
    void P(N aName, const QString& aValue) { fText.Parameter(aName, aValue); }
    void P(N aName, double aValue) { fText.Parameter(aName, FloatToStrUS(aValue)); }
    void P(N aName, const TInputValue& aValue) { P(aName, aValue.Value); }
    void P(N aName, const QStringList& aValues) {  // numbered from 0
        for (int i = 0; i < aValues.size(); ++i) fText.Parameter(aName, aValues[i], i);
    }
    static QStringList Options(const TOptionList& aList, int aBits);

    void ProgramInformation();
    void GlobalParameter();
    void SystemStructure(int aProfile);
    void Drive();
    void DriveInfo();
    void DriveParameter();
    void MountingKit();
    void Motor();
    void Coupling();
    void Gear();
    void Controller();
    void CableMotor();
    void Part(const QString& aNumber, const QString& aExtern, const QString& aOrderCode);
    void StepResults(bool aMotor);
    void Accessories(bool aOfMotor);
    void ControllerPosition(const TControllerPos& aPosition);

    const bool fIsProject;
    const TXpdSystem& fSystem;
    const TApplicationType fApplication = gMotionTask_Input->ApplicationType;
    const bool fIsRotary = fApplication == TApplicationType::AtRot;
    const TProject& fProject = gProjectDataManager->Project_Input;
    TXmlText fText;
};

// The names of the options whose bits are all set.
QStringList TXpdWriter::Options(const TOptionList& aList, int aBits) {
    QStringList names;
    for (const auto& option : aList)
        if ((aBits & option.BitValue) == option.BitValue) names += option.Name;
    return names;
}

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
    GlobalParameter();
    if (!fIsProject) {
        SystemStructure(0);
    } else {
        for (int profile = 0; profile < (fIsRotary ? 2 : 1); ++profile) {
            DeleteControllerPosMp();
            FillControllerPosFromMp(profile, TXMLType::XmProject);
            SystemStructure(profile);
        }
    }
    return fText.Finish();
}

void TXpdWriter::ProgramInformation() {
    const TElement information(fText, "VantoCalcTool:ProgramInformation"_L1);
    const auto group = [this](int aId) { return TElement(fText, "ProgramInformationGroup"_L1, "Settings"_L1, aId); };
    {
        const TElement settings = group(1);
        P("sKeyWord"_L1, fProject.KeyWord);
        P("sAction"_L1, fProject.Action);
        if (!fIsProject) return;
        P("sProjectVersionInfo"_L1, QDate::currentDate().toString(u"yyyy-M-d"));
        P("sProgramVersionInfo"_L1, fProject.ProductVersionInfo);
        P("sProductModelVersionInfo"_L1, fProject.ProductModelVersionInfo);
        P("sDataVersionInfo"_L1, fProject.DataVersionInfo);
        P("sProjectStructureVersionInfo"_L1, fProject.FileStructureVersionInfo);
        P("sApplication"_L1, fProject.Application());
    }
    {
        const TElement settings = group(2);
        P("sCustomerId"_L1, fProject.CustomerID);
        P("sCustomerDepartment"_L1, fProject.CustomerDepartment);
        P("sCustomerFax"_L1, fProject.CustomerFax);
        P("sCustomerEditor"_L1, fProject.CustomerEditor);
        P("sCustomerEmail"_L1, fProject.CustomerEmail);
        P("sCustomerTelephone"_L1, fProject.CustomerTelephone);
        P("sCustomerAddress1"_L1, fProject.CustomerAddress1);
        P("sCustomerAddress2"_L1, fProject.CustomerAddress2);
        P("sCustomerAddress3"_L1, fProject.CustomerAddress3);
        P("sProjectId"_L1, fProject.ProjectID);
        P("sProjectName1"_L1, fProject.ProjectName1);
        P("sProjectName2"_L1, fProject.ProjectName2);
        P("sProjectEditor"_L1, fProject.ProjectEditor);
        P("sProjectEmail"_L1, fProject.ProjectEmail);
        P("sVantoAddress1"_L1, fProject.VantoAddress1);
        P("sVantoAddress2"_L1, fProject.VantoAddress2);
        P("sProjectRemarks"_L1, fProject.ProjectRemarks);
    }
    {
        const TElement settings = group(3);
        P("iColumnsOnOff"_L1, QStringList(fProject.ColumnOnOff.begin(), fProject.ColumnOnOff.end()));
    }
    const TElement settings = group(4);
    constexpr int coreRange = 4, completion = 32;
    const int state = fProject.ProductState();
    if (state & coreRange)
        fText.Parameter("sProductStateType-"_L1,
                        TFilterOptions::ProductStatusMainRange().GetName(state & completion ? 1 : 0), 0);
    int number = 1;  // 0 stays free without a main range
    for (const auto& name : Options(TFilterOptions::ProductStatusSpecialRange(), state) +
                                Options(TFilterOptions::ProductStatusJqxRange(), state))
        fText.Parameter("sProductStateType-"_L1, name, number++);
    P("sPartsListView"_L1, fProject.ShowJQXpartsList_XPD());
}

void TXpdWriter::GlobalParameter() {
    const TElement parameters(fText, "VantoCalcTool:GlobalParameter"_L1);
    const TElement group(fText, "GlobalParameterGroup"_L1, "Environment"_L1);
    P("dTemperatureAmbient"_L1, fProject.TemperatureProject);
    if (!fIsProject) return;
    P("dDutyRatio"_L1, fProject.DutyRatio);
    P("dPausetime"_L1, fProject.PauseTime);
    P("dPressure"_L1, fProject.Pressure);
    P("iNumberOfCycles"_L1, fProject.NumberOfCycles);
    P("iNumberOfShifts"_L1, fProject.NumberOfShifts);
    P("iTimeUnit"_L1, fProject.CyclesPer);
    P("dTotalTime"_L1, fProject.TotalTime);
}

void TXpdWriter::SystemStructure(int aProfile) {
    TElement structure(fText, "SystemStructure"_L1);
    structure.Id(fIsProject ? aProfile + 1 : fSystem.Number);
    const bool isActive =
        !fIsProject || aProfile == gDataManager->ConvertMpTypeToXpdSystemStruc(fProject.MotionProfile);
    P("bActive"_L1, isActive ? u"True"_s : u"False"_s);
    if (fIsProject) P("sMotionProfileName"_L1, fIsRotary && aProfile == 0 ? u"RunUp"_s : u"Detailed"_s);
    if (fIsProject || fApplication == TApplicationType::AtExpert) P("sApplication"_L1, fProject.Application());
    {
        const TElement block(fText, "VantoCalcTool:SystemBlock"_L1);
        {
            const TElement message(fText, "SystemGroup"_L1, "Message"_L1, 1);
            fText.Placeholder();
        }
        Drive();
        MountingKit();
        Motor();
        Coupling();
        Gear();
        Controller();
        CableMotor();
    }
    {
        const TElement block(fText, "VantoCalcTool:ControlBlock"_L1);
        int number = 0;
        for (const auto& position : ActiveControllerPositions().ControllerPosList) {
            const TElement control(fText, "Control"_L1, "ControllerPosition"_L1, ++number);
            const TElement group(fText, "ControlGroup"_L1, "Parameter"_L1);
            ControllerPosition(position);
        }
    }
    const TElement results(fText, "VantoCalcTool:ResultBlock"_L1);
}

// --- components

void TXpdWriter::Part(const QString& aNumber, const QString& aExtern, const QString& aOrderCode) {
    P("iDbNr"_L1, aNumber);
    P("bExtern"_L1, aExtern);
    P("sOrderCode"_L1, aOrderCode);
}

void TXpdWriter::Drive() {
    const TElement component(fText, "Component"_L1, "Drive"_L1, 1);
    {
        const TElement guide(fText, "ComponentGroup"_L1, "Guide"_L1);
        if (fIsRotary) P("dExcentricity"_L1, fProject.Excentricity);
        P("dWithCalculationGuide"_L1, fProject.WithCalculationGuide_String());
        P("bWithCalculationLateralAcc"_L1, fProject.WithCalculationLateralAcc_String());
        P("dDirectionMassX"_L1, fProject.MassDistanceXAxis);
        P("dDirectionMassY"_L1, fProject.MassDistanceYAxis);
        P("dDirectionMassZ"_L1, fProject.MassDistanceZAxis);
        P("dDirectionForceX"_L1, 0);
        P("dDirectionForceY"_L1, fProject.ExternalForceDistanceYAxis);
        P("dDirectionForceZ"_L1, fProject.ExternalForceDistanceZAxis);
        P("dForceX"_L1, fProject.ExternalForceMaxInclSignSingleMp());
        P("dForceY"_L1, 0);
        P("dForceZ"_L1, 0);
        if (fIsProject) {
            P("bUseGuide"_L1, fProject.GuideAllowed_String());
            P("sBrakeType"_L1, fProject.MotorBrake_String());
            P("sGuideTechnologyType-"_L1, Options(TFilterOptions::GuideTechnology(), fProject.GuideTechnologyType));
            QStringList designs{fProject.GuideDesignCover_String(), fProject.GuideDesignExtended_String()};
            designs.removeAll(QString());
            P("sGuideDesignType-"_L1, designs);
        }
    }
    DriveInfo();
    DriveParameter();
    StepResults(false);
    Accessories(false);
}

static QStringList AxisTechnologies(bool aIsRotary, int aBits) {
    const QList<std::pair<int, QString>> linear{
        {2, u"TOOTHBELT"_s}, {4, u"SPINDLEBALLSCREW"_s}, {8, u"SPINDLELEADSCREW"_s}};
    const QList<std::pair<int, QString>> rotary{{2, u"DIRECTDRIVE"_s}, {4, u"TOOTHBELT"_s}};
    QStringList names;
    for (const auto& [bit, name] : aIsRotary ? rotary : linear)
        if (aBits & bit) names += name;
    return names;
}

void TXpdWriter::DriveInfo() {
    const TElement info(fText, "ComponentGroup"_L1, "Info"_L1);
    if (fIsProject) {
        P("sAxisConstructionType-0"_L1, fProject.AxisConstruction_String());
        if (!fIsRotary) P("bWithCalculationGantryAsYoke"_L1, fProject.WithCalculationGantryAsYoke_String());
        P("sAxisTechnologyType-"_L1, AxisTechnologies(fIsRotary, fProject.AxisTechnology));
        if (!fIsRotary)
            P("sProductFamily-"_L1, fProject.ActuatorNameList());
        else  // of the selected system
            P("dTransmissionRatio"_L1,
              gDatabase->GetZD_MechData()->Field_Get(u"VPNB_I_MECHDATA"_s).GetAsString().replace(u',', u'.'));
    }
    if (!fIsRotary) P("dRepetitionAccuracy"_L1, fProject.RepetitionAccuracy);
    Part(fSystem.Parts.IdbNrAxis, fSystem.Parts.ExternAxis, fSystem.Parts.OrderCodeAxis);
    if (!fIsProject) return;
    P("iPartNo"_L1, fSystem.Parts.PartNoAxis);
    P("dAxisSizeMode"_L1, fProject.AxisSizeMode());
}

void TXpdWriter::DriveParameter() {
    const TElement parameter(fText, "ComponentGroup"_L1, "Parameter"_L1);
    if (fIsRotary) {
        P("dMassMomentOfInertiaCentric"_L1, fProject.MassMomentOfInertia);
        P("dStartAngle"_L1, fProject.StartPosition);
        P("dMaxMovedMass"_L1, fProject.MMOIMovedMassResult);
        P("dMovedMassInput"_L1, fProject.MMOIMovedMassInput);
        P("dMassMomentOfInertiaInput"_L1, fProject.MMOIMassMomOfInertiaInput);
        P("dMMIMode"_L1, int(fProject.MMOIMode));
        P("dDimension1"_L1, fProject.MMOIDimension1());
        P("dDimension2"_L1, fProject.MMOIDimension2());
        P("dDimension3"_L1, fProject.MMOIDimension3());
        P("dDensity"_L1, fProject.MMOIDensity());
        P("dExcentricity"_L1, fProject.Excentricity);
        P("dMaxTorque"_L1, fProject.ExternalTorqueMaxInclSignSingleMp());
    } else {
        P("dStroke"_L1, fSystem.Stroke);
        P("dStartPosition"_L1, 0);
        if (fIsProject) P("dMaxMovedMass"_L1, fProject.MovedMassMax);
    }
    P("dAssemblyPositionAxial"_L1, fProject.AssemblyPositionAxial);
    P("dAssemblyPositionRadial"_L1, fProject.AssemblyPositionRadial);
    P("iLifeDisplacement"_L1, fProject.ServiceLifeDisplacement);
    P("iLifeCycle"_L1, gXpdGlobalParam->LifeCycles);
    P("iLifeTime"_L1, gXpdGlobalParam->LifeTime);
    if (!fIsProject) return;
    if (const TProjectFile& stroke = fProject.fProjectFile;
        stroke.OrderLengthType > 0 && stroke.OrderLengthAxis == stroke.IdbNrAxis) {
        P("iOrderLengthType"_L1, stroke.OrderLengthType);
        P("dOrderLength"_L1, stroke.OrderLength);
        P("dStrokeReserve"_L1, stroke.StrokeReserve);
    }
    const bool isOptimised = fProject.AxisSizeMode() == u"optimised";
    P("dAxisSize-"_L1, isOptimised ? fProject.AxisSizeSelection() : fProject.AxisSizeResult());
    P("sDomainProps"_L1, fProject.ActuatorDomain == 1 ? u"Std"_s : fProject.ActuatorDomain == 2 ? u"Food"_s : u"Oil"_s);
}

void TXpdWriter::MountingKit() {
    const TElement component(fText, "Component"_L1, "MountingKit"_L1, 1);
    const TElement info(fText, "ComponentGroup"_L1, "Info"_L1);
    Part(fSystem.Parts.IdbNrMounting, fSystem.Parts.ExternMounting, fSystem.Parts.OrderCodeMounting);
    if (!fIsProject) return;
    P("iPartNo"_L1, fSystem.Parts.PartNoMounting);
    P("sMountingKit-"_L1, Options(TFilterOptions::MountingKit(), fProject.MountingKit));
}

void TXpdWriter::Motor() {
    const TElement component(fText, "Component"_L1, "Motor"_L1, 1);
    {
        const TElement info(fText, "ComponentGroup"_L1, "Info"_L1);
        if (fIsProject) {
            P("sProductFamily-"_L1, fProject.MotorNameList());
            P("bUseFeatherKey"_L1, fProject.FeatherKeyAllowed_String());
        }
        Part(fSystem.Parts.IdbNrMotor, fSystem.Parts.ExternMotor, fSystem.Parts.OrderCodeMotor);
        if (fIsProject) {
            P("iPartNo"_L1, fSystem.Parts.PartNoMotor);
            P("sMotorTechnologyType-"_L1, Options(TFilterOptions::MotorTechnology(), fProject.MotorTechnology));
        }
    }
    {
        const TElement parameter(fText, "ComponentGroup"_L1, "Parameter"_L1);
        P("dTemperature"_L1, gXpdGlobalParam->TemperatureMotor);
    }
    StepResults(true);
    Accessories(true);
}

void TXpdWriter::Coupling() {
    const TElement component(fText, "Component"_L1, "Coupling"_L1, 1);
    const TElement info(fText, "ComponentGroup"_L1, "Info"_L1);
    P("iDbNr"_L1, fSystem.Parts.IdbNrCoupling);
    P("bExtern"_L1, fSystem.Parts.ExternCoupling);
    if (!fIsProject) return;
    P("sOrderCode"_L1, fSystem.Parts.OrderCodeCoupling);
    P("iPartNo"_L1, fSystem.Parts.PartNoCoupling);
}

void TXpdWriter::Gear() {
    const TElement component(fText, "Component"_L1, "Gear"_L1, 1);
    {
        const TElement info(fText, "ComponentGroup"_L1, "Info"_L1);
        P("iDbNr"_L1, fSystem.Parts.IdbNrGear);
        P("bExtern"_L1, fSystem.Parts.ExternGear);
        if (fSystem.Parts.IdbNrGear != u"0") P("sOrderCode"_L1, fSystem.Parts.OrderCodeGear);
        if (fIsProject) {
            P("iPartNo"_L1, fSystem.Parts.PartNoGear);
            P("sGearRatiosDefault-"_L1, Options(TFilterOptions::GearRatiosDefault(), fProject.GearRatiosDefault));
            for (auto* list : {&gProductFilter_Input->GearRatios_AcSt, &gProductFilter_Input->GearRatios_Ec})
                SortListKeepChooseFirst(*list, CompareStrAsFloat);
            P("dGearRatioACST-"_L1, fProject.GearRatios_AcSt());
            P("dGearRatioEC-"_L1, fProject.GearRatios_Ec());
        }
    }
    const TElement parameter(fText, "ComponentGroup"_L1, "Parameter"_L1);
    P("dRatio"_L1, fSystem.Parts.GearRatio);
    P("bIsAnyRatio"_L1, fSystem.Parts.AnyGearRatio);
}

void TXpdWriter::Controller() {
    const TElement component(fText, "Component"_L1, "Controller"_L1, 1);
    {
        const TElement info(fText, "ComponentGroup"_L1, "Info"_L1);
        if (fIsProject) P("sProductFamily-"_L1, fProject.ControllerNameList());
        Part(fSystem.Parts.IdbNrController, fSystem.Parts.ExternController, fSystem.Parts.OrderCodeController);
        if (fIsProject) {
            P("iPartNo"_L1, fSystem.Parts.PartNoController);
            QStringList buses;
            for (const auto& bus : TFilterOptions::FieldbusController())
                if (fProject.FieldbusAdd().contains(QString::number(bus.BitValue))) buses += bus.Name;
            P("sFieldbusAdd-"_L1, buses);
        }
    }
    {
        const TElement parameter(fText, "ComponentGroup"_L1, "Parameter"_L1);
        P("dVoltage"_L1, fSystem.Voltage);
        P("iMode"_L1, fSystem.ControlMode);
        if (fIsProject) {
            P("dNoOfPhasesAC-"_L1,
              Options(TFilterOptions::NoOfPhasesControllerServo(), fProject.NoOfPhasesControllerServo));
            P("dServoVoltageValue-0"_L1, fProject.VoltageValueServoSinglePhase);
            P("dServoVoltageValue-1"_L1, fProject.VoltageValueServoThreePhase);
            P("dStepperVoltageValue-"_L1,
              Options(TFilterOptions::ControllerVoltageStepper(), fProject.VoltageValueStepper));
        }
    }
    Accessories(true);
}

void TXpdWriter::CableMotor() {
    const TElement component(fText, "Component"_L1, "CableMotor"_L1, 1);
    {
        const TElement info(fText, "ComponentGroup"_L1, "Info"_L1);
        P("iDbNr"_L1, 0);
        P("iDbSap"_L1, 0);
    }
    {
        const TElement port(fText, "ComponentGroup"_L1, "Port"_L1);
        P("sComponentType"_L1, u"Drive"_s);
        P("iComponentId"_L1, 1);
    }
    const TElement parameter(fText, "ComponentGroup"_L1, "Parameter"_L1);
    P("dLength"_L1, fProject.MotorCableLength);
}

// What the selected system reaches in each step.
void TXpdWriter::StepResults(bool aMotor) {
    if (!fIsProject || !IsResultAvailable()) return;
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

// --- motion

void TXpdWriter::ControllerPosition(const TControllerPos& aPosition) {
    const auto name = [this](N aLinear, N aRotary) { return fIsRotary ? aRotary : aLinear; };
    if (fIsProject) {
        P("sMode"_L1, aPosition.Mode);
        P("dInputValuePosition"_L1, aPosition.InputValuePosition);
        if (fIsRotary) P("dAccelerationTime"_L1, aPosition.AccelerationTime);
    }
    P(name("dTargetPosition"_L1, "dTargetAngle"_L1), aPosition.TargetPosition);
    P(name("dMass"_L1, "dMassMomentOfInertiaCentric"_L1), aPosition.Mass);
    P(name("dForce"_L1, "dTorque"_L1), aPosition.Force);
    P("dTotalTime"_L1, aPosition.TotalTime);
    P(name("dSpeedMax"_L1, "dAngularSpeedMax"_L1), aPosition.SpeedMax);
    P(name("dSpeedDisplacement"_L1, "dAngle"_L1), aPosition.SpeedDisplacement);
    P("dSpeedTime"_L1, aPosition.SpeedTime);
    P(name("dAccelerationMax"_L1, "dAngularAccelerationMax"_L1), aPosition.AccelerationMax);
    P(name("dDecelerationMax"_L1, "dAngularDecelerationMax"_L1), aPosition.Decelerationmax);
    P("dPauseTime"_L1, aPosition.PauseTime);
    P("dDutyRatio"_L1, aPosition.DutyRatio);
    if (!fIsRotary) {
        P("dLateralAccelerationY"_L1, aPosition.LateralAccelerationY);
        P("dLateralAccelerationZ"_L1, aPosition.LateralAccelerationZ);
    }
    if (!fIsProject) return;
    P("sSpeedCondition"_L1, aPosition.SpeedCondition);
    P("sAccelerationCondition"_L1, aPosition.AccelerationCondition);
    P("sDecelerationCondition"_L1, aPosition.DecelerationCondition);
    P("sCondition"_L1, aPosition.Condition);
}

}  // namespace

QString WriteXMLOutput(TXMLType aKind, const TXpdSystem& aSystem) { return TXpdWriter(aKind, aSystem).Write(); }
