#pragma once

#include <QString>
#include <memory>
#include <vector>

// Parameters of the calculation-tool document. Numbers are texts with '.'.
struct TXpdGlobalParam {
    QString LifeCycles = QStringLiteral("0"), LifeTime = QStringLiteral("0");
    QString TemperatureMotor = QStringLiteral("1000.000");
};

struct TControllerPos {
    int Id = 0;  // position in the list, from 1
    QString Mode = QStringLiteral("A");
    QString Condition = QStringLiteral("le"), SpeedCondition = QStringLiteral("le");
    QString AccelerationCondition = QStringLiteral("eq"), DecelerationCondition = QStringLiteral("eq");
    QString InputValuePosition = QStringLiteral("0"), TargetPosition = QStringLiteral("0");
    QString Mass = QStringLiteral("0"), Force = QStringLiteral("0"), TotalTime = QStringLiteral("0");
    QString SpeedMax = QStringLiteral("0"), SpeedDisplacement = QStringLiteral("0"), SpeedTime = QStringLiteral("0");
    QString AccelerationMax = QStringLiteral("0"), Decelerationmax = QStringLiteral("0"),
            AccelerationTime = QStringLiteral("0");
    QString PauseTime = QStringLiteral("0"), DutyRatio = QStringLiteral("0");
    QString LateralAccelerationY = QStringLiteral("0"), LateralAccelerationZ = QStringLiteral("0");
};

struct TControllerPositions {
    std::vector<TControllerPos> ControllerPosList;
    TControllerPos& AddControllerPosition() {
        TControllerPos& position = ControllerPosList.emplace_back();
        position.Id = int(ControllerPosList.size());
        return position;
    }
    void ClearControllerPositions() { ControllerPosList.clear(); }
};
struct TXpdParamLin : TControllerPositions {};  // linear and expert applications
struct TXpdParamRot : TControllerPositions {};

inline std::unique_ptr<TXpdGlobalParam> gXpdGlobalParam;
inline std::unique_ptr<TXpdParamLin> gXpdParamLin;
inline std::unique_ptr<TXpdParamRot> gXpdParamRot;
