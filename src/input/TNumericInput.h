#pragma once

#include <initializer_list>

class TInputValue;
class TVantoEdit;

// What the user does to a number between entering its edit and finishing the input.
class TNumericInput {
public:
    // To call on each change, before the new value is stored. What was typed, in SI units; above the edit's MaxValue that
    // one counts, and is shown.
    double Typed(TVantoEdit& aEdit, const TInputValue& aInput);
    // Keeps the value that the input had before the first change. Typed again, it comes back exactly.
    double Begin(const TInputValue& aInput, double aValue);
    bool Finish(const TInputValue& aInput);  // the edit is left, or Enter pressed: true when the value has changed

    // For defaults, which every new project takes over: tells the user when one of the edits is marked invalid.
    static bool AreValid(std::initializer_list<const TVantoEdit*> aEdits);

private:
    const TInputValue* fInput = nullptr;
    double fLastInputValue = 0;
};
