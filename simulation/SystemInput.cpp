#include "SystemInput.h"

#include <QXmlStreamReader>
#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <stdexcept>

#include "core/CalcToolFormat.h"

using namespace Qt::StringLiterals;

namespace {

template<class Owner, class Value>
struct TField {
    int Component;  // position in the system block; unused for steps
    QLatin1StringView Name;
    Value Owner::*Member;
};

enum { Drive, MountingKit, Motor, Coupling, Gear, Controller, CableMotor };

constexpr std::array Numbers{
    TField<TSystemInput, int>{Drive, "iDbNr"_L1, &TSystemInput::Axis},
    TField<TSystemInput, int>{MountingKit, "iDbNr"_L1, &TSystemInput::MountingKit},
    TField<TSystemInput, int>{Motor, "iDbNr"_L1, &TSystemInput::Motor},
    TField<TSystemInput, int>{Coupling, "iDbNr"_L1, &TSystemInput::Coupling},
    TField<TSystemInput, int>{Gear, "iDbNr"_L1, &TSystemInput::Gear},
    TField<TSystemInput, int>{Controller, "iDbNr"_L1, &TSystemInput::Controller},
    TField<TSystemInput, int>{Controller, "iMode"_L1, &TSystemInput::ControlMode},
    TField<TSystemInput, int>{Drive, "dWithCalculationGuide"_L1, &TSystemInput::WithGuide},
};

constexpr std::array Values{
    TField<TSystemInput, double>{Drive, "dStroke"_L1, &TSystemInput::Stroke},
    TField<TSystemInput, double>{Drive, "dAssemblyPositionAxial"_L1, &TSystemInput::AxialAngle},
    TField<TSystemInput, double>{Drive, "dAssemblyPositionRadial"_L1, &TSystemInput::RadialAngle},
    TField<TSystemInput, double>{Drive, "iLifeDisplacement"_L1, &TSystemInput::RequiredTravel},
    TField<TSystemInput, double>{Drive, "dMaxMovedMass"_L1, &TSystemInput::EccentricMass},
    TField<TSystemInput, double>{Drive, "dExcentricity"_L1, &TSystemInput::Eccentricity},
    TField<TSystemInput, double>{Drive, "dDirectionMassX"_L1, &TSystemInput::MassX},
    TField<TSystemInput, double>{Drive, "dDirectionMassY"_L1, &TSystemInput::MassY},
    TField<TSystemInput, double>{Drive, "dDirectionMassZ"_L1, &TSystemInput::MassZ},
    TField<TSystemInput, double>{Drive, "dDirectionForceY"_L1, &TSystemInput::ForceY},
    TField<TSystemInput, double>{Drive, "dDirectionForceZ"_L1, &TSystemInput::ForceZ},
    TField<TSystemInput, double>{Gear, "dRatio"_L1, &TSystemInput::GearRatio},
    TField<TSystemInput, double>{Controller, "dVoltage"_L1, &TSystemInput::Voltage},
    TField<TSystemInput, double>{CableMotor, "dLength"_L1, &TSystemInput::CableLength},
};

constexpr std::array StepValues{
    TField<TStepInput, double>{0, "dTargetPosition"_L1, &TStepInput::Target},
    TField<TStepInput, double>{0, "dTargetAngle"_L1, &TStepInput::Target},
    TField<TStepInput, double>{0, "dMass"_L1, &TStepInput::Load},
    TField<TStepInput, double>{0, "dMassMomentOfInertiaCentric"_L1, &TStepInput::Load},
    TField<TStepInput, double>{0, "dForce"_L1, &TStepInput::Force},
    TField<TStepInput, double>{0, "dTorque"_L1, &TStepInput::Force},
    TField<TStepInput, double>{0, "dTotalTime"_L1, &TStepInput::TravelTime},
    TField<TStepInput, double>{0, "dSpeedMax"_L1, &TStepInput::Speed},
    TField<TStepInput, double>{0, "dAngularSpeedMax"_L1, &TStepInput::Speed},
    TField<TStepInput, double>{0, "dSpeedDisplacement"_L1, &TStepInput::ConstantDistance},
    TField<TStepInput, double>{0, "dAngle"_L1, &TStepInput::ConstantDistance},
    TField<TStepInput, double>{0, "dSpeedTime"_L1, &TStepInput::ConstantTime},
    TField<TStepInput, double>{0, "dAccelerationMax"_L1, &TStepInput::Acceleration},
    TField<TStepInput, double>{0, "dAngularAccelerationMax"_L1, &TStepInput::Acceleration},
    TField<TStepInput, double>{0, "dDecelerationMax"_L1, &TStepInput::Deceleration},
    TField<TStepInput, double>{0, "dAngularDecelerationMax"_L1, &TStepInput::Deceleration},
    TField<TStepInput, double>{0, "dPauseTime"_L1, &TStepInput::PauseTime},
    TField<TStepInput, double>{0, "dDutyRatio"_L1, &TStepInput::DutyRatio},
    TField<TStepInput, double>{0, "dLateralAccelerationY"_L1, &TStepInput::LateralY},
    TField<TStepInput, double>{0, "dLateralAccelerationZ"_L1, &TStepInput::LateralZ},
};

bool IsSame(QStringView aName, QLatin1StringView aOther) { return aName.compare(aOther, Qt::CaseInsensitive) == 0; }

double ToNumber(QString aText) {
    aText = aText.trimmed();
    if (aText.isEmpty() || IsSame(aText, "False"_L1)) return 0;
    if (IsSame(aText, "True"_L1)) return 1;
    bool ok = false;
    double value = aText.replace(u',', u'.').toDouble(&ok);
    if (!ok || !std::isfinite(value)) throw std::runtime_error("no number");
    return value;
}

template<class Owner, class Value, size_t Count>
void Assign(const std::array<TField<Owner, Value>, Count>& aFields, int aComponent, QStringView aName,
            const QString& aText, Owner& aOwner) {
    for (const auto& field : aFields)
        if (field.Component == aComponent && IsSame(aName, field.Name))
            aOwner.*field.Member = Value(std::clamp<double>(ToNumber(aText), std::numeric_limits<Value>::lowest(),
                                                            std::numeric_limits<Value>::max()));
}

}  // namespace

TSystemInput ReadSystemInput(const QByteArray& aDocument) {
    TSystemInput input;
    QXmlStreamReader xml(aDocument);
    if (!xml.readNextStartElement() || xml.name() != u"SystemTool" ||
        xml.namespaceUri() != QLatin1StringView(CalcToolNamespace))
        throw std::runtime_error("no calculation-tool document");
    int component = -1;
    int group = 0;  // of the present control
    while (!xml.atEnd()) {
        if (xml.readNext() != QXmlStreamReader::StartElement) continue;
        const QStringView element = xml.name();
        if (element == u"SystemStructure") {
            input.Id = xml.attributes().value("Id"_L1).toInt();
        } else if (element == u"Component") {
            ++component;
        } else if (element == u"Control") {
            input.Steps.emplace_back();
            group = 0;
        } else if (element == u"ControlGroup") {
            ++group;
        } else if (element == u"Parameter") {
            const QString name = xml.attributes().value("Name"_L1).toString();
            const QString text = xml.readElementText();
            if (!input.Steps.empty()) {
                if (group == 1) Assign(StepValues, 0, name, text, input.Steps.back());
                if (IsSame(name, "dTargetAngle"_L1)) input.Rotary = true;
            } else if (component >= 0) {
                Assign(Numbers, component, name, text, input);
                Assign(Values, component, name, text, input);
            } else if (IsSame(name, "dTemperatureAmbient"_L1)) {
                input.Temperature = ToNumber(text);
            } else if (IsSame(name, "sApplication"_L1)) {
                input.Expert = IsSame(text, "Expert"_L1);
            }
        }
    }
    if (xml.hasError() || input.Steps.empty()) throw std::runtime_error("damaged calculation-tool document");
    return input;
}
