#pragma once

#include <functional>
#include "app/TAPPLICATIONCONTROL.h"
#include "core/MessageIds.h"

class TApplicationMain;
struct TMessage;

// Turns every message of the bus into one action; its only subscriber. What an action raises reaches the sender.
class TDISPATCHER {
public:
    explicit TDISPATCHER(TApplicationMain& aMain);
    ~TDISPATCHER();
    static bool Handles(int aId);  // other ids have no effect

    TApplicationMain& Main;
    TAPPLICATIONCONTROL Control;
};
