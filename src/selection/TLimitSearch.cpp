#include "selection/TLimitSearch.h"

#include <cmath>
#include <limits>

#include "core/Numbers.h"
#include "core/TUnitsOfMeasure.h"
#include "model/NumberRows.h"

namespace {
using M = TMotionTask;

double RoundToThreeDigits(const TInputValue& aInput, double aValue) {
    if (aValue == 0) return 0;
    const int magnitude = int(std::floor(std::log10(std::abs(aValue))));
    return RoundToDecimals(aValue, std::min(2 - magnitude, DecimalsOf(aInput, QuantityOf(aInput.Quantity()).Decimals)));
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
    for (const TTaskInput& input : TaskInputs) {
        if (input.Harmless < 0) continue;
        TInputValue& limit = fLimits.*input.At;
        limit.Max = -1, limit.Min = std::numeric_limits<double>::lowest();  // those of the products would be no help
        const double offset = InUnitOf(limit, 0);
        fTrials.push_back({input.At, input.Harmless, InUnitOf(limit, 1) - offset, offset});
    }
}

bool TLimitSearch::Run(const TQuestion& aIsAnySystemLeft) {
    bool isFound = false;
    for (const auto& [member, harmless, factor, offset] : fTrials) {
        const double value = (fLimits.*member).Value;
        const auto isAnySystemLeft = [&](double aShown) {
            TSelectionInput trial = fInput;
            Change(trial, member, (aShown - offset) / factor);
            return aIsAnySystemLeft(trial);
        };
        double good = harmless * factor + offset, bad = value * factor + offset;
        if (good == bad || !isAnySystemLeft(good)) continue;  // another one is to blame
        for (;;) {
            const double middle = RoundToThreeDigits(fLimits.*member, (good + bad) / 2);
            if (middle == good || middle == bad) break;
            (isAnySystemLeft(middle) ? good : bad) = middle;
        }
        const double limit = (good - offset) / factor;
        TInputValue& found = fLimits.*member;
        (limit < found.Value ? found.Max : found.Min) = limit;
        isFound = true;
    }
    return isFound || FindTogether(aIsAnySystemLeft);
}

// All of them without harm, then as many as possible as they are.
bool TLimitSearch::FindTogether(const TQuestion& aIsAnySystemLeft) {
    const auto helps = [&](const TSelectionInput::TMembers& aMembers) {
        TSelectionInput trial = fInput;
        for (const TTrial& input : fTrials)
            if (aMembers.contains(input.At)) Change(trial, input.At, input.Harmless);
        return aIsAnySystemLeft(trial);
    };
    if (!aIsAnySystemLeft(WithoutLoad())) return false;
    TSelectionInput::TMembers changed;
    for (const TTrial& input : fTrials) changed.prepend(input.At);
    for (const auto member : TSelectionInput::TMembers(changed)) {
        TSelectionInput::TMembers fewer = changed;
        fewer.removeOne(member);
        if (helps(fewer)) changed = fewer;
    }
    fTogether = changed;
    return true;
}

TSelectionInput TLimitSearch::WithoutLoad() const {
    TSelectionInput input = fInput;
    for (const TTrial& trial : fTrials) Change(input, trial.At, trial.Harmless);
    return input;
}
