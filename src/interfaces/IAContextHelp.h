#pragma once

#include <memory>

#include "core/GlobalTypes.h"
#include "core/TClassRegistry.h"

class TVantoControl;

// Explains what is under the mouse in the help panel of the page or pop-up; null: explains the page itself.
class IAContextHelp : public virtual IInterface {
public:
    virtual TApplicationType ApplicationType() const = 0;  // that it was made for
    virtual void ManageHelp(const TVantoControl* aControl) = 0;
    virtual void Refresh() = 0;     // the same control again: its value, the selection or the language has changed
    virtual void RefreshNow() = 0;  // a message comes that the panel must agree with
};
inline std::shared_ptr<IAContextHelp> gContextHelp;
