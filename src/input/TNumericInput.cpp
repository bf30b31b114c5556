#include "input/TNumericInput.h"

#include <cmath>
#include "controls/TVantoEdit.h"
#include "core/Numbers.h"
#include "core/TInputValue.h"
#include "interfaces/IDialogs.h"

double TNumericInput::Begin(const TInputValue& aInput, double aValue) {
    if (fInput != &aInput) fLastInputValue = aInput.Value;
    fInput = &aInput;
    return std::abs(aValue - fLastInputValue) <= 1e-12 * std::abs(aValue) ? fLastInputValue : aValue;
}

double TNumericInput::Typed(TVantoEdit& aEdit, const TInputValue& aInput) {
    const bool isTooLarge = aEdit.MaxValue > 0 && aEdit.Value() > aEdit.MaxValue;
    if (isTooLarge) aEdit.SetText(FloatToStr(aEdit.MaxValue));
    const double typed = Begin(aInput, aEdit.Value() / aInput.Factor());
    const bool isAsShown = RoundToDecimals(fLastInputValue * aInput.Factor(), aEdit.Decimals()) == aEdit.Value();
    return isAsShown ? fLastInputValue : typed;
}

bool TNumericInput::Finish(const TInputValue& aInput) {
    const bool hasChanged = fInput == &aInput && fLastInputValue != aInput.Value;
    fInput = nullptr;
    return hasChanged;
}

bool TNumericInput::AreValid(std::initializer_list<const TVantoEdit*> aEdits) {
    const bool areValid = std::none_of(aEdits.begin(), aEdits.end(), [](auto* a) { return a->InvalidInput(); });
    if (!areValid) gDialogs->ShowInformation(QStringLiteral("~Error_InvalidValue"));
    return areValid;
}
