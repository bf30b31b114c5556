#pragma once

#include <array>
#include <utility>
#include "model/TMotionTask.h"

class TVantoEdit;

// Where load and force act, seen from the guide: the same inputs on the page of the guide and on that of an expert.
template<class F>
std::array<std::pair<TVantoEdit*, TInputValue*>, 5> GuideDistances(F& aFrame) {
    TMotionTask& task = *gMotionTask_Input;
    return {{{&aFrame.edMassDistanceXAxis, &task.MassDistanceXAxis},
             {&aFrame.edMassDistanceYAxis, &task.MassDistanceYAxis},
             {&aFrame.edMassDistanceZAxis, &task.MassDistanceZAxis},
             {&aFrame.edForceDistanceY, &task.ExternalForceDistanceYAxis},
             {&aFrame.edForceDistanceZ, &task.ExternalForceDistanceZAxis}}};
}
