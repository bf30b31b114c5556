#pragma once

// What the imported results say as a whole: why nothing is left, and which technologies occur. GUI thread.
class TResultEvaluation {
public:
    static void EvaluateImportedResults();

    // Bits of the technologies, voltages and controllers among the results.
    static int ReadResMotorTechnology();
    static int ReadResVoltageValue();                // 1 24 V, 2 48 V
    static int ReadResControllerPhaseValue();        // 1 single phase, 2 three phases
    static int ReadResControllerTypeStepperValue();  // 1 QRVD, 2 QRVC
};
