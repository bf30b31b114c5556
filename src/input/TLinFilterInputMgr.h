#pragma once

#include "input/TAFILTERINPUTMGR.h"

// Adds the inputs that only linear axes have: families, guide, spindle.
class TLinFilterInputMgr : public TAFILTERINPUTMGR {
public:
    void SetEvents() override;
};

class TRotFilterInputMgr : public TAFILTERINPUTMGR {};
