#pragma once

#include "core/TInputValue.h"
#include "help/TAHELPMESSAGES.h"

// The messages of the linear and the expert application.
class TLinearHelpMessages : public TAHELPMESSAGES {
public:
    TLinearHelpMessages();

protected:
    QVector<TMessage> Messages() const override;

private:
    void AddHintMassRange();
    void AddHintDistances();
    void AddHintReduceLoad();
    // Of inputs with a limit that they exceed only those: to reduce another one doesn't help.
    void AddHintReduce(const QVector<std::pair<const TInputValue*, QString>>& aInputs);
    void AddHintOtherGuides();
    void AddList(const QString& aHead,
                 const QVector<std::pair<bool, QString>>& aItems);  // the true ones; none: no head
};
