#pragma once

#include <QString>
#include <memory>

// Parameters of the calculation-tool document. Numbers are texts with '.'.
struct TXpdGlobalParam {
    QString LifeCycles = QStringLiteral("0"), LifeTime = QStringLiteral("0");
    QString TemperatureMotor = QStringLiteral("1000.000");
};

inline std::unique_ptr<TXpdGlobalParam> gXpdGlobalParam;
