#include "CharacteristicCurve.h"

#include <algorithm>
#include <vector>

#include "TMotorCurves.h"

QByteArray CharacteristicCurve(const TSystemInput& aInput, const TComponents& aComponents) {
    constexpr int parts = 48;
    const TMotorCurves motor(aInput, aComponents);
    std::vector<double> speeds;
    for (int i = 0; i <= parts; ++i) speeds.push_back(motor.EndSpeed() * i / parts);
    const double bend = motor.BendSpeed();
    const auto next = std::upper_bound(speeds.begin(), speeds.end(), bend);
    if (bend > 0 && next != speeds.end()) speeds.insert(next, bend);

    QByteArray text;
    int index = 0;
    for (double speed : speeds) {
        text += QByteArray::number(++index);
        for (double value : {speed, motor.ContinuousTorque(speed), motor.PeakTorque(speed)})
            text += ';' + QByteArray::number(value, 'g', 9);
        text += ";0;0;0;0;0;";
    }
    text.chop(1);
    return text;
}
