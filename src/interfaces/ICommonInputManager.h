#pragma once

#include <memory>

#include "core/TClassRegistry.h"

class IPartslistMgr;

// What all application kinds have in common on their input pages.
class ICommonInputManager : public virtual IInterface {
public:
    virtual IPartslistMgr& MaterialsList() = 0;  // made on first use
    // Gives the controls of the page or the open pop-up their handlers; begins with SetEvents of the pop-up control.
    virtual void SetEvents() = 0;
    virtual void CreatePartsListHandling() {}  // a result has become the selected system
    virtual void SetTravelTime() {}            // travel times of the results, by axis technology, into gGlobalParam
};
inline std::shared_ptr<ICommonInputManager> gCommonInputManager;
