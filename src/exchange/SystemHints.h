#pragma once

#include "core/GlobalTypes.h"
#include "selection/AxisAtRest.h"

// What the user's task contributes to the hints of all systems; taken along when the import starts.
struct THintTask {
    static THintTask Now();  // GUI thread
    bool IsRotary = false;
    bool HasDistance = false;  // of mass or force from the axis
    double Torque = 0;         // N·m, rotary: external one and weight
    TAxisAtRest Axis{};        // linear
};

// The hints of a simulated system as bits: 1, 2, 4 its axis slides at standstill, 8 centre of mass, 16 braking resistor,
// 64 slow motor, 128 stroke outside the catalogue; -1: none. aSystem gives its results and product data. Any thread.
int SystemHints(const THintTask& aTask, const TReadField& aSystem);
