#pragma once

// What the imported results say as a whole: hints of every row, why nothing is left, and which technologies
// occur. GUI thread.
class TResultEvaluation {
public:
    void EvaluateImportedResults() {
        for (bool goesOn = Start(); goesOn;) goesOn = Continue();
    }
    // The same in parts of a few ms, between which windows stay alive: both answer whether there is more to do.
    bool Start();
    bool Continue();

    // Bits of the technologies, voltages and controllers among the results.
    static int ReadResMotorTechnology();
    static int ReadResVoltageValue();                // 1 24 V, 2 48 V
    static int ReadResControllerPhaseValue();        // 1 single phase, 2 three phases
    static int ReadResControllerTypeStepperValue();  // 1 QRVD, 2 QRVC

private:
    int fRows = 0;  // that have their hints
};
