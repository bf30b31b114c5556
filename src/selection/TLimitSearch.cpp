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

// In the unit that the user reads.
double Shown(int aQuantity, double aValue) {
    if (aQuantity != QtyTemperature) return TUnitsOfMeasure::ConvertSiValueIntoDefaultView(aQuantity, aValue);
    return TUnitsOfMeasure::ConvertTemperature(aValue, u"K"_s, gMotionTask_Input->AmbientTemperature.GetUnitText());
}
double ToSi(int aQuantity, double aValue) {
    if (aQuantity != QtyTemperature) return TUnitsOfMeasure::ConvertDefaultInputValueIntoSi(aQuantity, aValue);
    return TUnitsOfMeasure::ConvertTemperature(aValue, gMotionTask_Input->AmbientTemperature.GetUnitText(), u"K"_s);
}
}  // namespace

bool TLimitSearch::Next() {
    for (; fInput < std::size(Inputs); ++fInput, fIsGoodKnown = false) {
        const auto& [member, quantity, harmless] = Inputs[fInput];
        if (fIsGoodKnown) {
            fTried = RoundToThreeDigits(quantity, (fGood + fBad) / 2);
            if (fTried != fGood && fTried != fBad) return true;
            fLimits.emplaceBack(fInput, ToSi(quantity, fGood));
        } else {
            const double value = (gMotionTask_Input.get()->*member).Value;
            fTried = Shown(quantity, harmless);
            fBad = Shown(quantity, value);
            if (value > 0 && fTried != fBad) return true;
        }
    }
    return false;
}

void TLimitSearch::Enter(TMotionTask& aTask) const {
    const auto& input = Inputs[fInput];
    (aTask.*input.Member).Value = ToSi(input.Quantity, fTried);
}

void TLimitSearch::Answer(bool aIsAnySystemLeft) {
    if (aIsAnySystemLeft) {
        fGood = fTried;
        fIsGoodKnown = true;
    } else if (fIsGoodKnown) {
        fBad = fTried;
    } else {
        ++fInput;  // another one is to blame
    }
}

void TLimitSearch::SetLimits(TMotionTask& aTask) const {
    for (const auto& [index, limit] : fLimits) {
        TInputValue& input = aTask.*Inputs[index].Member;
        (limit < input.Value ? input.Max : input.Min) = limit;
    }
}
