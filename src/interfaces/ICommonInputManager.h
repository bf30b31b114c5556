#pragma once

#include <memory>

#include "core/TClassRegistry.h"

class IPartslistMgr;

// What all application kinds have in common on their input pages.
class ICommonInputManager : public virtual IInterface {
public:
    virtual IPartslistMgr& MaterialsList() = 0;  // made on first use
};
inline std::shared_ptr<ICommonInputManager> gCommonInputManager;
