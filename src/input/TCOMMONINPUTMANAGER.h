#pragma once

#include "interfaces/ICommonInputManager.h"

// The inputs that all application kinds share: start page, ambient temperature and total time, buttons of the result
// pages.
class TCOMMONINPUTMANAGER : public ICommonInputManager {
public:
    IPartslistMgr& MaterialsList() override;
    void SetEvents() override;

    static void SetTravelTime();  // ranges of the travel times in the results, into gGlobalParam
};
