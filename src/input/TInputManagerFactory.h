#pragma once

#include "interfaces/IAFilterInputMgr.h"
#include "interfaces/ICommonInputManager.h"

// The results go into gCommonInputManager (once, at start-up), gInputManager (when an application kind is loaded) and
// gResultFilterInputManager (when results are shown and it is empty).
struct TInputManagerFactory {
    static std::shared_ptr<ICommonInputManager> CreateCommonInputManager();
    static std::shared_ptr<IAFilterInputMgr> CreateLinInputManager();  // also for the expert application
    static std::shared_ptr<IAFilterInputMgr> CreateLinFilterInputManager();
    static std::shared_ptr<IAFilterInputMgr> CreateRotFilterInputManager();
};
