#pragma once

#include <span>
#include <vector>

#include "results/TCONTROLLERPOSITIONRESULT.h"

// What the simulation found for one drive system, read from its result document.
struct TSimulatedSystem {
    enum TCode {  // others name the limit that the system breaks
        Simulated = 9999,
        SimulatedWithWarnings = 9998,
        InputNotReadable = 8991
    };

    // Raises TAKyrelException when the document is damaged, or accepted but incomplete. Any thread.
    TSimulatedSystem(int aSystemId, const QByteArray& aDocument);
    bool HasSteps() const { return !Steps.empty(); }  // so every accepted system
    double CycleValue(QLatin1StringView aColumn) const;

    int SystemId;
    std::vector<int> Messages;  // the code, then the details of an expert's system
    int Axis = 0, MountingKit = 0, Motor = 0, Gear = 0, Controller = 0;  // component numbers, 0 = none
    double Stroke = 0, GearRatio = 0, Voltage = 0;
    int ControlMode = 0;
    std::vector<double> Cycle;  // of the whole motion profile, in the order of CycleFields
    std::vector<TCONTROLLERPOSITIONRESULT> Steps;
};

// Where the values of the whole motion profile stand in the document, and the column of Zd_Result that they go to.
struct TCycleField {
    enum TComponent { Drive, MountingKit, Motor, Coupling, Gear, Controller };
    TComponent Component;
    const char* Parameter;
    const char* Column;
};
std::span<const TCycleField> CycleFields();
