#pragma once

#include "core/GlobalTypes.h"
#include "model/TProjectFile.h"

// The drive system that a document is about. Starts as that of the input project.
struct TXpdSystem {
    TXpdSystem();
    TProjectFile Parts;            // numbers, order codes and part numbers of its components
    QString Voltage, ControlMode;  // of the motor
    double Stroke;                 // m
    int Number = 1;                // "Id" of the structure of a simulation input
};

// A calculation-tool document of the input project, complete as text: a project file, or the simulation input of one
// system with the selected motion profile.
// Writing a project file sorts the project's lists of gear ratios.
QString WriteXMLOutput(TXMLType aKind, const TXpdSystem& aSystem = {});
