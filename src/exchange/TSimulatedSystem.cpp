#include "exchange/TSimulatedSystem.h"

#include <bitset>
#include <string_view>
#include <unordered_map>

#include "core/Exceptions.h"
#include "core/TXpdReader.h"

using namespace Qt::Literals::StringLiterals;

std::span<const TCycleField> CycleFields() {
    using enum TCycleField::TComponent;
    static constexpr TCycleField fields[] = {
        {Drive, "dEffCycleLoadFactorDrive", "LoadFactorAxisEffCycle"},
        {Drive, "dEffCycleLoadFactorGuide", "LoadFactorGuideEffCycle"},
        {Motor, "dEffCycleLoadFactorMotor", "LoadFactorMotorEffCycle"},
        {Controller, "dEffCycleLoadFactorController", "LoadFactorCtrlEffCycle"},
        {Drive, "dSpeedMax", "SpeedMax"},
        {Drive, "dAccelerationMax", "AccelerationMax"},
        {Drive, "dDecelerationMax", "DecelerationMax"},
        {Drive, "dMaxJerk", "JerkMax_Actuator"},
        {Drive, "dForceMax", "ForceMax"},
        {Drive, "dForceEffective", "ForceEffective"},
        {Drive, "dMeanFeedForceMechanic", "MeanFeedForceMechanicCycle"},
        {Drive, "iLifeDisplacementSpindle", "LifeDisplacementSpindle"},
        {Drive, "dForceLifeDisplacementSpindle", "ForceLifeDisplacementSpindle"},
        {Drive, "dAngularSpeedMax", "AngularSpeedMax_Actuator"},
        {Drive, "dAngularAccelerationMax", "AngularAccelerationMax_Actuator"},
        {Drive, "dAngularDecelerationMax", "AngularDecelerationMax_Actuator"},
        {Drive, "dTorqueMax", "TorqueMax_Drive"},
        {Drive, "dEmergencyDeceleration", "EmergencyDecelAtLoad"},
        {Drive, "dEmergencyDisplacement", "EmergencyDisplaceAtLoad"},
        {Motor, "iFlagMinimumConstantSpeed", "FlagMinimumConstantSpeed"},
        {Motor, "dAngularSpeed", "AngularSpeedMax_Motor"},
        {Motor, "dAngularSpeedEffective", "AngularSpeedEffective_Motor"},
        {Motor, "dAngularAccelerationMax", "AngularAccelerationMax_Motor"},
        {Motor, "dAngularDecelerationMax", "AngularDecelerationMax_Motor"},
        {Motor, "dMaxJerk", "JerkMax_Motor"},
        {Motor, "dTorqueMax", "TorqueMax_Motor"},
        {Motor, "dTorqueEffective", "TorqueEffective_Motor"},
        {Motor, "dCurrentMax", "CurrentMax"},
        {Motor, "dCurrentEffective", "CurrentEffective"},
        {Motor, "dPowerMax", "PowerMax"},
        {Motor, "dPowerEffective", "PowerEffective"},
        {Motor, "dEmergencyCurrent", "EmergencyCurrent"},
        {Motor, "dInertiaFactor", "InertiaFactor"},
        {Motor, "dChopper", "Chopper"},
        {Motor, "dPowerChopper", "PowerChopper"},
        {Motor, "dBrakingEnergyMax", "BrakingEnergyMax"},
    };
    return fields;
}

namespace {

using TStepSource = TControllerPositionField::TSource;
using TFieldSet = std::bitset<128>;  // of ControllerPositionFields

struct TSameName {  // equality and hash
    using is_transparent = void;
    bool operator()(std::string_view a, std::string_view b) const { return TXpdReader::IsSame(a, b); }
    size_t operator()(std::string_view aName) const {
        size_t hash = 14695981039346656037u;
        for (const char c : aName) hash = (hash ^ size_t(TXpdReader::Lower(c))) * 1099511628211u;
        return hash;
    }
};
// Positions in a table of fields by name; a parameter may go to several fields.
using TNames = std::unordered_map<std::string_view, std::vector<size_t>, TSameName, TSameName>;

template<class F, class C>
TNames NamesOf(std::span<const F> aFields, C aIsWanted) {
    TNames names;
    for (size_t i = 0; i < aFields.size(); ++i)
        if (aIsWanted(aFields[i])) names[aFields[i].Parameter].push_back(i);
    return names;
}

const std::vector<size_t>& Positions(const TNames& aNames, std::string_view aName) {
    static const std::vector<size_t> none;
    const auto found = aNames.find(aName);
    return found == aNames.end() ? none : found->second;
}

const TNames& CycleNames(int aComponent) {
    static const auto names = [] {
        std::vector<TNames> all;
        for (int component = 0; component <= TCycleField::Controller; ++component)
            all.push_back(NamesOf(CycleFields(), [&](const auto& aField) { return aField.Component == component; }));
        return all;
    }();
    static const TNames none;
    return aComponent >= 0 && aComponent < int(names.size()) ? names[size_t(aComponent)] : none;
}

const TNames& StepNames(TStepSource aSource) {
    static const auto names = [] {
        std::vector<TNames> all;
        for (const auto source : {TStepSource::Drive, TStepSource::Motor, TStepSource::Result, TStepSource::Profile})
            all.push_back(
                NamesOf(ControllerPositionFields(), [&](const auto& aField) { return aField.Source == source; }));
        all.back()["dTargetAngle"] = all.back()["dTargetPosition"];
        return all;
    }();
    return names[size_t(aSource)];
}

// Takes over one parameter after the other, as the place in the document tells.
class TResultReader {
public:
    TResultReader(TSimulatedSystem& aSystem, const QByteArray& aDocument)
        : fSystem(aSystem), fReader(std::string_view(aDocument.constData(), size_t(aDocument.size()))) {}

    void Read() {
        for (auto node = fReader.Next(); node != TXpdReader::End; node = fReader.Next())
            if (node == TXpdReader::Element)
                Element(fReader.Name());
            else if (fStructure == 1)
                Parameter(fReader.Attribute("Name"));
    }

    void RequireComplete() const {
        const auto fields = ControllerPositionFields();
        for (size_t step = 0; step < fFound.size(); ++step)
            for (size_t i = 0; i < fields.size(); ++i)
                if (fields[i].IsRequired && !fFound[step][i])
                    throw TAKyrelException(
                        u"step %1 lacks %2"_s.arg(step + 1).arg(QLatin1StringView(fields[i].Parameter)));
        if (fFound.empty()) throw TAKyrelException(u"no motion steps"_s);
    }

private:
    void Element(std::string_view aName) {
        if (aName == "SystemStructure") {
            ++fStructure;
        } else if (aName == "Component") {
            ++fComponent;
        } else if (aName == "ComponentGroup") {
            fIsResult = fReader.Attribute("TypeOfGroup") == "Result";
            fStep = fIsResult ? size_t(std::max(0, fReader.Id())) : 0;
        } else if (aName == "Control") {
            fStep = ++fControls;
            fControlGroup = 0;
        } else if (aName == "ControlGroup") {
            ++fControlGroup;
        }
    }

    void Parameter(std::string_view aName) {
        if (fControls > 0) {
            SetStep(fControlGroup == 1 ? TStepSource::Profile : TStepSource::Result, aName);
        } else if (fComponent < 0) {
            if (TXpdReader::IsSame(aName, "iMessage")) fSystem.Messages.push_back(Int());
        } else if (!fIsResult) {
            SetInput(aName);
        } else if (fStep == 0) {
            for (const size_t i : Positions(CycleNames(fComponent), aName)) fSystem.Cycle[i] = fReader.Number();
        } else {
            SetStep(fComponent == TCycleField::Drive ? TStepSource::Drive : TStepSource::Motor, aName);
        }
    }

    void SetInput(std::string_view aName) {
        using S = TSimulatedSystem;
        using C = TCycleField;
        static constexpr std::tuple<int, std::string_view, double S::*> numbers[] = {
            {C::Drive, "dStroke", &S::Stroke},
            {C::Gear, "dRatio", &S::GearRatio},
            {C::Controller, "dVoltage", &S::Voltage}};
        static constexpr std::tuple<int, std::string_view, int S::*> ids[] = {
            {C::Drive, "iDbNr", &S::Axis},
            {C::MountingKit, "iDbNr", &S::MountingKit},
            {C::Motor, "iDbNr", &S::Motor},
            {C::Gear, "iDbNr", &S::Gear},
            {C::Controller, "iDbNr", &S::Controller},
            {C::Controller, "iMode", &S::ControlMode}};
        const auto is = [&](int aComponent, std::string_view aWanted) {
            return aComponent == fComponent && TXpdReader::IsSame(aName, aWanted);
        };
        for (const auto& [component, name, member] : numbers)
            if (is(component, name)) fSystem.*member = fReader.Number();
        for (const auto& [component, name, member] : ids)
            if (is(component, name)) fSystem.*member = Int();
    }

    int Int() const {
        const double value = fReader.Number();
        if (std::abs(value) > std::numeric_limits<int>::max()) throw TAKyrelException(u"a number is too large"_s);
        return int(value);
    }

    void SetStep(TStepSource aSource, std::string_view aName) {
        if (fStep > fFound.size()) {
            if (fStep != fFound.size() + 1) throw TAKyrelException(u"motion steps out of order"_s);
            fFound.emplace_back();
            fSystem.Steps.emplace_back().SystemId = fSystem.SystemId;
        }
        for (const size_t i : Positions(StepNames(aSource), aName)) {
            fSystem.Steps[fStep - 1].*ControllerPositionFields()[i].Value = fReader.Number();
            fFound[fStep - 1][i] = true;
        }
    }

    TSimulatedSystem& fSystem;
    TXpdReader fReader;
    std::vector<TFieldSet> fFound;  // by step
    int fStructure = 0, fComponent = -1, fControlGroup = 0;
    size_t fControls = 0;
    size_t fStep = 0;  // from 1; 0: the whole profile
    bool fIsResult = false;
};

}  // namespace

TSimulatedSystem::TSimulatedSystem(int aSystemId, const QByteArray& aDocument)
    : SystemId(aSystemId), Cycle(CycleFields().size()) {
    TResultReader reader(*this, aDocument);
    reader.Read();
    if (Messages.empty()) throw TAKyrelException(u"no message code"_s);
    if (Messages.front() == Simulated || Messages.front() == SimulatedWithWarnings) reader.RequireComplete();
}

double TSimulatedSystem::CycleValue(QLatin1StringView aColumn) const {
    const auto fields = CycleFields();
    for (size_t i = 0; i < fields.size(); ++i)
        if (aColumn == QLatin1StringView(fields[i].Column)) return Cycle[i];
    Require(false, aColumn);
    return 0;
}
