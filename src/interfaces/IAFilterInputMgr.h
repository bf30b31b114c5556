#pragma once

#include <memory>

#include "core/TClassRegistry.h"

// The inputs of a filter pop-up. Whoever changes what it was built from releases it; it is made anew on its next use.
class IAFilterInputMgr : public virtual IInterface {};
inline std::shared_ptr<IAFilterInputMgr> gResultFilterInputManager;
