#include "help/TTaskInput.h"

#include "core/Numbers.h"
#include "core/TUnitsOfMeasure.h"

using namespace Qt::Literals::StringLiterals;

constexpr int Temperature = 201;

const QVector<TTaskInput>& TTaskInput::All() {
    using M = TMotionTask;
    const QString parameters = u"~SystemParameter"_s, guide = u"~Guide"_s, axis = u"~FilterSelection | ~Axis"_s,
                  controller = u"~FilterSelection | ~Controller"_s;
    static const QVector<TTaskInput> inputs{
        {u"mass"_s, &M::MovedMassMax, 0, 0, u"~MaxMovedMass"_s, parameters},
        {u"length"_s, &M::UsableLength, 10, 0.001, u"~UsableLength"_s, parameters},
        {u"force"_s, &M::ExternalForceMaxAbs, 2, 0, u"~AdditionalForce"_s, parameters},
        {u"inertia"_s, &M::MassMomOfInertiaMax, 100, 0, u"~52_Mass_Moment_Of_Inertia"_s, parameters},
        {u"torque"_s, &M::ExternalTorqueMaxAbs, 101, 0, u"~TorqueAdditional"_s, parameters},
        {u"temperature"_s, &M::AmbientTemperature, Temperature, 293.15, u"~EnvironmentTemperature"_s, parameters},
        {u"accuracy"_s, &M::RepetitionAccuracy, 16, 0.01, u"~RepeatingPrecision"_s, parameters},
        {u"massX"_s, &M::MassDistanceXAxis, 17, 0, u"~DistanceMass X"_s, guide},
        {u"massY"_s, &M::MassDistanceYAxis, 17, 0, u"~DistanceMass Y"_s, guide},
        {u"massZ"_s, &M::MassDistanceZAxis, 17, 0, u"~DistanceMass Z"_s, guide},
        {u"forceY"_s, &M::ExternalForceDistanceYAxis, 17, 0, u"~DistanceForce Y"_s, guide},
        {u"forceZ"_s, &M::ExternalForceDistanceZAxis, 17, 0, u"~DistanceForce Z"_s, guide},
        {u"life"_s, &M::ServiceLifeDisplaceCircBalls, 15, 5e6, u"~LifeTime (~SpindleBall)"_s, axis},
        {u"singlePhase"_s, &M::ServoVoltageSinglePhase, 211, 230, u"~SupplyVoltage (~SinglePhase)"_s, controller},
        {u"threePhases"_s, &M::ServoVoltageThreePhase, 211, 400, u"~SupplyVoltage (~ThreePhase)"_s, controller},
        {u"cable"_s, &M::MotorCableLength, 10, 1, u"~CableLength"_s, controller}};
    return inputs;
}

const TTaskInput* TTaskInput::Find(const QString& aName) {
    const auto found = std::ranges::find(All(), aName, &TTaskInput::Name);
    return found == All().end() ? nullptr : &*found;
}

bool TTaskInput::IsAlwaysInMetres() const { return Member == &TMotionTask::MotorCableLength; }

double TTaskInput::ToView(double aSi) const {
    if (Quantity == Temperature) return TUnitsOfMeasure::ConvertTemperature(aSi, u"K"_s, Input().GetUnitText());
    return IsAlwaysInMetres() ? aSi : TUnitsOfMeasure::ConvertSiValueIntoDefaultView(Quantity, aSi);
}
double TTaskInput::ToSi(double aView) const {
    if (Quantity == Temperature) return TUnitsOfMeasure::ConvertTemperature(aView, Input().GetUnitText(), u"K"_s);
    return IsAlwaysInMetres() ? aView : TUnitsOfMeasure::ConvertDefaultInputValueIntoSi(Quantity, aView);
}

QString TTaskInput::Text(double aSi) const {
    const QString unit = Quantity == Temperature ? Input().GetUnitText()
                         : IsAlwaysInMetres()    ? u"m"_s
                                                 : TUnitsOfMeasure::ReadDefaultUnitOfQty(Quantity);
    return TUnitsOfMeasure::FloatToStrStdValue(Quantity, ToView(aSi), false) + u' ' + unit;
}

std::optional<double> TTaskInput::ExceededLimit() const {
    const TInputValue& input = Input();
    if (input.Value <= 0 && Harmless > 0) return Harmless;  // nothing to do, or no such thing
    if (input.Max > 0 && IsFloatGreater(input.Value, std::max(input.Max, Harmless))) return input.Max;
    if (IsFloatLess(input.Value, std::min(input.Min, Harmless), 1e-9)) return input.Min;
    return {};
}

QString TTaskInput::Text() const {
    const auto limit = ExceededLimit();
    return Text(Input().Value) + (limit ? (Input().Value > *limit ? u" > "_s : u" < "_s) + Text(*limit) : QString());
}
