#pragma once

#include "help/TAHELPMESSAGES.h"

// Those chosen among the ones that the page System parameters offers, each as a line that begins with the bullet.
QString AxisTechnologies(int aChosen, const QString& aBullet);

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
