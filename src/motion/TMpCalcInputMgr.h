#pragma once

#include "core/TInputValue.h"

// The units of the motion calculator's inputs, in the unit system of the motion profile. Numbers: 200 travel time,
// 201 displacement, 202 constant-speed displacement, which has the same unit, 203 speed, 204 acceleration,
// 205 deceleration.
class TMpCalcInputMgr {
public:
    TMpCalcInputMgr();
    TInputValue MpTravelTime, MpDisplacement, MpSpeed, MpAcceleration, MpDeceleration;

    TInputValue* Find(int aNo);  // null: unknown
    void UpdateScaleList();      // after a change of the unit system
};
