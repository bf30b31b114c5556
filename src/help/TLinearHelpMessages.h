#pragma once

#include "help/TAHELPMESSAGES.h"

// The messages of the linear and the expert application.
class TLinearHelpMessages : public TAHELPMESSAGES {
public:
    TLinearHelpMessages();

protected:
    QVector<TMessage> Messages() const override;

private:
    void AddHintMassRange();
    void AddHintReduceLoad();
    void AddHintOtherGuides();
};
