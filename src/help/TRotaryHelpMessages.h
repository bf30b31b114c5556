#pragma once

#include "help/TAHELPMESSAGES.h"

// The messages of the rotary application.
class TRotaryHelpMessages : public TAHELPMESSAGES {
public:
    TRotaryHelpMessages();

protected:
    QVector<TMessage> Messages() const override;

private:
    void AddHintExcentricity();
    void AddHintShortestRunUp();
    void AddHintChoices();
};
