#pragma once

#include <QList>
#include <QString>

// How a controller runs a stepper motor. Each way makes another drive system of the same parts.
struct TStepperSupply {
    int ControlMode = 0, Voltage = 24;  // 0 open, 1 closed loop; V
    bool operator==(const TStepperSupply&) const = default;

    QString Text() const {
        return QString::number(Voltage) +
               (ControlMode ? QStringLiteral(" VDC, ~aControlClosedLoop") : QStringLiteral(" VDC, ~aControlOpenLoop"));
    }
    static QList<int> Voltages(const QString& aController) {
        return aController.startsWith(u"QRVD-") ? QList{24} : QList{24, 48};
    }
};
