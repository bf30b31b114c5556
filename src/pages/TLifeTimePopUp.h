#pragma once

#include "views/TPopUp.h"

// How often the machine runs its cycle: from that follows how long a lead screw lasts.
class TLifeTimePopUp : public TPopUp {
public:
    TLifeTimePopUp() : TPopUp(QStringLiteral("TFrameLifeTimeSettings")) {}
    void Created() override;
    void Finished(int aResult) override;
    void Closed(int aResult) override;
};
