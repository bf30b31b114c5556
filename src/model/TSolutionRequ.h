#pragma once

#include <memory>
#include "model/Properties.h"

struct TSolutionRequ {
    TInputValue RunUpTime = LimitedQuantity(QtyTime, 1);  // MaxLow holds for servo motors

    static constexpr auto properties() {
        using O = TSolutionRequ;
        return std::tuple{PROPERTY(RunUpTime)};
    }
};
inline std::unique_ptr<TSolutionRequ> gSolutionRequ_Input, gSolutionRequ_Loaded;
inline std::unique_ptr<TSolutionRequ> gSolutionRequ_LimitsSnapshot;  // as of the last evaluation of results
