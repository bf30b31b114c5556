#include "input/TNumericInput.h"

#include <cmath>
#include "controls/TVantoEdit.h"
#include "core/Numbers.h"
#include "core/TBroker.h"
#include "core/TInputValue.h"

double TNumericInput::Begin(const TInputValue& aInput, double aValue) {
    if (fInput != &aInput) fLastInputValue = aInput.Value;
    fInput = &aInput;
    return std::abs(aValue - fLastInputValue) <= 1e-12 * std::abs(aValue) ? fLastInputValue : aValue;
}

void TNumericInput::Change(TVantoEdit& aEdit, const TInputValue& aInput, int aMessage) {
    const double shown = aEdit.Value();
    const bool isTooLarge = aEdit.MaxValue > 0 && shown > aEdit.MaxValue;
    gBroker->SetMessage(aMessage, Begin(aInput, (isTooLarge ? aEdit.MaxValue : shown) / aInput.Factor()));
    if (isTooLarge) aEdit.SetText(FloatToStr(aEdit.MaxValue));
}

bool TNumericInput::Finish(const TInputValue& aInput) {
    const bool hasChanged = fInput == &aInput && fLastInputValue != aInput.Value;
    fInput = nullptr;
    return hasChanged;
}
