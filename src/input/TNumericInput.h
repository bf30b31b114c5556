#pragma once

class TInputValue;
class TVantoEdit;

// What the user does to a number between entering its edit and finishing the input.
class TNumericInput {
public:
    // Before each change to aValue (SI): keeps the value that the input had before the first one. Returns the value to
    // store: typed again, the former one comes back exactly.
    double Begin(const TInputValue& aInput, double aValue);
    // Sends what was typed, in SI units and at most the edit's MaxValue.
    void Change(TVantoEdit& aEdit, const TInputValue& aInput, int aMessage);
    bool Finish(const TInputValue& aInput);  // the edit is left, or Enter pressed: true when the value has changed

private:
    const TInputValue* fInput = nullptr;
    double fLastInputValue = 0;
};
