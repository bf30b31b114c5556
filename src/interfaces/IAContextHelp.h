#pragma once

#include <memory>

#include "core/GlobalTypes.h"
#include "core/TClassRegistry.h"

class TVantoControl;

// Explains what is under the mouse in the help panel of the page; null: explains the page itself.
class IAContextHelp : public virtual IInterface {
public:
    virtual TApplicationType ApplicationType() const = 0;  // that it was made for
    virtual void ManageHelp(const TVantoControl* aControl) = 0;
    virtual void ManageHelpForPopUpForms(const TVantoControl* aControl) = 0;  // the same for the open pop-up
};
inline std::shared_ptr<IAContextHelp> gContextHelp;
