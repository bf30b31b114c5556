#pragma once

#include "interfaces/IAHelpMessages.h"

// Makes what gHelpMessages holds, whenever an application kind is loaded.
struct THelpMessagesFactory {
    static std::shared_ptr<IAHelpMessages> CreateLinearHelpmessages();  // also for the expert application
    static std::shared_ptr<IAHelpMessages> CreateRotaryHelpmessages();
};
