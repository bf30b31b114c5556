/*
 * Supplies the data of the motor diagram: the torque curves stored for the selected system, and
 * the operating points that its motion steps and its whole cycle demand. LoadData() must fill
 * Curve before TorquesAt() can interpolate in it; the two free functions read the calculated
 * results and don't depend on it.
 */
#include "diagrams/TPlotDataMotor.h"

#include <algorithm>
#include <cmath>

#include "core/Numbers.h"
#include "database/IADSDatabase.h"
#include "database/TDatabaseFunctions.h"
#include "model/TResultStatus.h"
#include "partslist/TBillOfMaterials.h"
#include "results/TControllerPositionListManager.h"

using namespace Qt::Literals::StringLiterals;

bool TPlotDataMotor::LoadData() {
    Curve.clear();
    ITable_Intf& table = *gDatabase->GetZD_KennArray();
    table.Close();  // another connection writes it
    table.Filter(TDatabaseFunctions::MotorDiagramFilterStr(QString::number(gResultStatus_Input->SelectedSystemId)));
    const QStringList numbers = table.Field_Get(u"KennlinienArray"_s, {}).GetAsString().split(u';');
    table.Filter_Reset();
    constexpr int record = 9, speed = 1, nominal = 2, peak = 3;
    // A record has nine numbers, of which three are used. With 18 numbers they start at 0 and 9; a
    // tail too short to reach the peak torque is dropped, and an empty text gives no point.
    for (int i = 0; i + peak < numbers.size(); i += record)
        Curve.push_back({StrToFloatAnySep(numbers[i + speed]), StrToFloatAnySep(numbers[i + nominal]),
                         StrToFloatAnySep(numbers[i + peak])});
    return !Curve.empty();
}

// Needs Curve sorted by speed. Speeds below the first point, or not below the last, give zero
// torques.
TPlotDataMotor::TPoint TPlotDataMotor::TorquesAt(double aSpeed) const {
    const auto next = std::ranges::upper_bound(Curve, aSpeed, {}, &TPoint::Drehzahl);
    if (next == Curve.begin() || next == Curve.end()) return {aSpeed};
    const TPoint &a = *std::prev(next), &b = *next;
    // The divisor is above zero even with equal speeds in the curve, as upper_bound() puts aSpeed
    // strictly below b. Between 2 at speed 100 and 1 at 200, speed 150 gives 1.5.
    const double share = (aSpeed - a.Drehzahl) / (b.Drehzahl - a.Drehzahl);
    return {aSpeed, std::lerp(a.M_Nenn_Res, b.M_Nenn_Res, share), std::lerp(a.Torque, b.Torque, share)};
}

std::vector<TOperatingPoint> ReadStepPoints() {
    std::vector<TOperatingPoint> points;
    for (int i = 0; i < gResultStatus_Input->ControllerPositionCount; ++i)
        if (const auto* step = gControllerPositionListManager->GetControllerPositionResult(i))
            points.push_back({std::abs(step->AngularSpeedMax_Motor), std::abs(step->TorqueMaxMotor)});
    return points;
}

std::optional<TOperatingPoint> ReadEffectivePoint() {
    if (gPartsList->IsSystemWithStepper()) return {};
    auto& result = TControllerPositionListManager::LocateSystem(gResultStatus_Input->SelectedSystemId);
    const auto value = [&](const QString& aField) { return result.Field_Get(aField, u"0"_s).GetAsFloat(); };
    return TOperatingPoint{value(u"AngularSpeedEffective_Motor"_s), value(u"TorqueEffective_Motor"_s)};
}
