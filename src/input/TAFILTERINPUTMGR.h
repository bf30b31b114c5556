#pragma once

#include "interfaces/IAFilterInputMgr.h"

// Base of the input managers of the application kinds and of the result filter.
class TAFILTERINPUTMGR : public IAFilterInputMgr {
public:
    void SetEvents() override;

    static void RestoreFilterValues();  // the result filter was cancelled
    static void CheckAndSetGearTab();   // rotary: no gear units for motors with feather key
};
