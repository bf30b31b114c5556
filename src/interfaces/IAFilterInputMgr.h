#pragma once

#include <memory>

#include "core/TClassRegistry.h"

// Moves the inputs of the pages (gInputManager) or of the result filter (gResultFilterInputManager) into the model.
class IAFilterInputMgr : public virtual IInterface {
public:
    // Gives the controls of the present page, or of the open result filter, their handlers; any number of times.
    virtual void SetEvents() {}
    virtual void RunWaitingFilter() {}  // the page goes: no further click will come
};
inline std::shared_ptr<IAFilterInputMgr> gInputManager;  // of the loaded application kind
// Whoever changes the results that it was built from releases it; it is made anew on its next use.
inline std::shared_ptr<IAFilterInputMgr> gResultFilterInputManager;
