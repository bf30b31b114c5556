#pragma once

#include "help/TAHELPMESSAGES.h"

// The messages of the linear and the expert application.
class TLinearHelpMessages : public TAHELPMESSAGES {
protected:
    const QVector<TMessage>& Messages() const override;
};
