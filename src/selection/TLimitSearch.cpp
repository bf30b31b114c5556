#include "selection/TLimitSearch.h"

#include <cmath>

#include "core/Numbers.h"
#include "core/TUnitsOfMeasure.h"

using namespace Qt::Literals::StringLiterals;

namespace {
using M = TMotionTask;
constexpr struct {
    TInputValue M::*Member;
    int Quantity;
    double Harmless;  // SI; with this value no system fails because of it
} Inputs[] = {{&M::MovedMassMax, QtyMass, 0},
              {&M::UsableLength, QtyLength, 0.001},
              {&M::ExternalForceMaxAbs, QtyForce, 0},
              {&M::RepetitionAccuracy, QtyAccuracy, 0.01},
              {&M::MassMomOfInertiaMax, QtyInertia, 0},
              {&M::ExternalTorqueMaxAbs, QtyTorque, 0},
              {&M::FinalSpeed, QtyAngularSpeed, 0.2},
              {&M::MassDistanceXAxis, QtyDistance, 0},
              {&M::MassDistanceYAxis, QtyDistance, 0},
              {&M::MassDistanceZAxis, QtyDistance, 0},
              {&M::ExternalForceDistanceYAxis, QtyDistance, 0},
              {&M::ExternalForceDistanceZAxis, QtyDistance, 0},
              {&M::AmbientTemperature, QtyTemperature, 298.15}};

double RoundToThreeDigits(int aQuantity, double aValue) {
    if (aValue == 0) return 0;
    const int magnitude = int(std::floor(std::log10(std::abs(aValue))));
    return RoundToDecimals(aValue, std::min(2 - magnitude, QuantityOf(aQuantity).Decimals));
}

double Shown(int aQuantity, double aValue) {
    if (aQuantity != QtyTemperature) return TUnitsOfMeasure::ConvertSiValueIntoDefaultView(aQuantity, aValue);
    return TUnitsOfMeasure::ConvertTemperature(aValue, u"K"_s, gMotionTask_Input->AmbientTemperature.GetUnitText());
}

// In the user's own motion profile each step has its load. The permitted ones are lower in all of them.
bool HasOwnLoads(const TSelectionInput& aInput) { return !aInput.IsRotary() && aInput.Steps.IsUsersOwn; }
void Change(TSelectionInput& aInput, TInputValue M::*aMember, double aValue) {
    (aInput.Task.*aMember).Value = aValue;
    if (!HasOwnLoads(aInput)) return;
    for (auto& step : aInput.Steps.MpTable) {
        if (aMember == &M::MovedMassMax) step.SetMovingMass(std::min(step.MovingMass(), aValue));
        if (aMember == &M::ExternalForceMaxAbs) step.Force = std::clamp(step.Force, -aValue, aValue);
    }
}
}  // namespace

TLimitSearch::TLimitSearch(const TSelectionInput& aInput) : fInput(aInput), fLimits(aInput.Task) {
    double& force = fLimits.ExternalForceMaxAbs.Value;
    if (HasOwnLoads(aInput))
        for (const auto& step : aInput.Steps.MpTable) force = std::max(force, std::abs(step.Force));
    for (const auto& input : Inputs) {
        TInputValue& limit = fLimits.*input.Member;
        limit.Min = limit.Max = -1;  // those of the products would be no help
        const double offset = Shown(input.Quantity, 0);
        fUnits.push_back({Shown(input.Quantity, 1) - offset, offset});
    }
}

void TLimitSearch::Run(const TQuestion& aIsAnySystemLeft) {
    bool isFound = false;
    for (size_t i = 0; i < fUnits.size(); ++i) {
        const auto& [member, quantity, harmless] = Inputs[i];
        const auto [factor, offset] = fUnits[i];
        const double value = (fLimits.*member).Value;
        const auto isAnySystemLeft = [&](double aShown) {
            TSelectionInput trial = fInput;
            Change(trial, member, (aShown - offset) / factor);
            return aIsAnySystemLeft(trial);
        };
        double good = harmless * factor + offset, bad = value * factor + offset;
        if (value <= 0 || good == bad || !isAnySystemLeft(good)) continue;  // another one is to blame
        for (;;) {
            const double middle = RoundToThreeDigits(quantity, (good + bad) / 2);
            if (middle == good || middle == bad) break;
            (isAnySystemLeft(middle) ? good : bad) = middle;
        }
        const double limit = (good - offset) / factor;
        TInputValue& found = fLimits.*member;
        (limit < found.Value ? found.Max : found.Min) = limit;
        isFound = true;
    }
    if (!isFound) FindTogether(aIsAnySystemLeft);
}

// All of them without harm, then as many as possible as they are.
void TLimitSearch::FindTogether(const TQuestion& aIsAnySystemLeft) {
    const auto helps = [&](const TSelectionInput::TMembers& aMembers) {
        TSelectionInput trial = fInput;
        for (const auto& input : Inputs)
            if (aMembers.contains(input.Member)) Change(trial, input.Member, input.Harmless);
        return aIsAnySystemLeft(trial);
    };
    TSelectionInput::TMembers changed;
    for (const auto& input : Inputs)
        if ((fLimits.*input.Member).Value > 0) changed.prepend(input.Member);
    if (!helps(changed)) return;
    for (const auto member : TSelectionInput::TMembers(changed)) {
        TSelectionInput::TMembers fewer = changed;
        fewer.removeOne(member);
        if (helps(fewer)) changed = fewer;
    }
    fTogether = changed;
}
