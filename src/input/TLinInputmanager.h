#pragma once

#include "input/TLinFilterInputMgr.h"

// Moves the inputs of the linear (and the expert) application into the model.
class TLinInputmanager : public TLinFilterInputMgr {
public:
    TLinInputmanager();
    void SetEvents() override;

    static void SetEventsImages();  // the pictures of the result page open the documentation; after each new picture
};
