#include <cmath>
#include <numbers>

#include "model/TFilterOptions.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TMotionTask.h"
#include "model/TUserSelected.h"
#include "motion/TMpDiagnosis.h"
#include "motion/TMpTexts.h"

using namespace TMpTexts;

namespace {

constexpr double AccelerationMin = 0.01;

// Checks one page of the motion calculator. Lines hold what is wrong; without them the result may be used.
struct TMpCalcCheck {
    const TMpAdaptionCalc& Calc;
    const TMotionProfileStep& Step;
    QStringList Lines = {};
    const bool Rotary = TMpAdaptionCalc::IsRotary();
    const double SpeedMax = gFilterOptions->ProductDataSpeedMax;
    const double AccelerationMax = gFilterOptions->ProductDataAccDecMax;

    double SmallestAcceleration() const { return Rotary ? std::numbers::pi / 30 : AccelerationMin; }

    // --- inputs

    void CheckSpeedInput() {
        const QString minimum = Speed(TMpDiagnosis::SpeedMin());
        if (Step.Speed() <= 0)
            Lines += SpeedName() + ": ~msgValueBiggerNull";
        else if (Step.Speed() <= TMpDiagnosis::SpeedMin())
            Lines += {QStringLiteral("~Min %1 = %2").arg(SpeedName(), minimum),
                      QStringLiteral("~msgIncreaseValue: %1 >= %2").arg(SpeedName(), minimum)};
    }

    void CheckTimeAndStrokeInput() {
        if (Step.TimeTravel() <= 0) Lines += "~MovingTime: ~msgValueBiggerNull";
        if (Step.Delta <= 0 && !Rotary) Lines += StrokeName() + ": ~msgValueBiggerNull";
    }

    void CheckAccelerationInput(const QString& aName, double aValue) {
        if (aValue == 0)
            Lines += aName + ": ~msgValueBiggerNull";
        else if (aValue <= AccelerationMin)
            Lines += aName + " < ~min.: ~msgIncreaseValue >= " + Acceleration(SmallestAcceleration());
        else if (aValue > AccelerationMax)
            Lines += aName + ": ~msgReduceValue <= " + Acceleration(AccelerationMax);
    }

    void CheckInputs(int aPageNo) {
        const double usableLength = gMotionTask_Input->UsableLength.Value;
        if (!Rotary && usableLength + 1e-6 < std::abs(Step.Delta)) {
            Lines += StrokeName() + ": ~msgDPStroke2Long = " + Stroke(usableLength);
        } else if (aPageNo == 0) {
            if (std::abs(Step.Delta) <= Step.Stroke_v()) {
                Lines += "~DisplacementV: ~msgDPStrokeV2Big01 = " + Stroke(Step.Delta);
                return;
            }
            if (Step.Delta == 0) Lines += StrokeName() + ": ~msgValueBiggerNull";
            if (Step.Stroke_v() + 1e-6 < 0) Lines += "~DisplacementV: ~msgValueBiggerNull";
            CheckSpeedInput();
        } else {
            CheckTimeAndStrokeInput();
            if (aPageNo == 1) return CheckSpeedInput();
            CheckAccelerationInput("~Acceleration", Step.Acceleration());
            CheckAccelerationInput("~Deceleration", Step.Deceleration());
        }
    }

    // --- results; the last two give a text for the user

    void CheckMpCalcResult_Acceleration(double aAcceleration) {
        const double stroke = std::abs(Step.Delta), stroke_v = Step.Stroke_v(), minimum = SmallestAcceleration();
        const auto speedWith = [&](double aLimit) {
            return Calc.MaxSpeedByAccelDisplaceCalc(stroke, stroke_v, aLimit, aLimit);
        };
        const double jerkOnly = Calc.AdaptAccToDisplacementJerk(stroke - stroke_v).Acceleration;
        const double reachable = speedWith(std::min(jerkOnly, AccelerationMax));
        const double shortest = Calc.TotalDisplacement(stroke_v, Step.Speed(), AccelerationMax, AccelerationMax);
        if (Step.Speed() - reachable > 1e-6) {
            Lines += QStringLiteral("~msgReduceValue: %1 <= %2").arg(SpeedName(), Speed(reachable, AtMost));
            if (shortest > stroke && Step.Speed() <= SpeedMax) {
                const bool isAxisTooShort = !Rotary && shortest > gMotionTask_Input->UsableLength.Value;
                Lines += QStringLiteral("~msgIncreaseValue: %1 >= %2")
                             .arg(isAxisTooShort ? QStringLiteral("~UsableLength") : StrokeName(),
                                  Stroke(shortest, AtLeast));
            }
        } else if (aAcceleration <= minimum) {
            Lines +=
                {QStringLiteral("~Acceleration / ~Deceleration < ~Min ~Value (%1)").arg(Acceleration(minimum)),
                 QStringLiteral("~msgIncreaseValue: %1 > %2").arg(SpeedName(), Speed(speedWith(minimum), AtLeast))};
        }
    }

    QString CheckMpCalcResult_AccFromTime(double aAcceleration, double aStroke_v) {
        const double stroke = std::abs(Step.Delta), speed = Step.Speed(), time = Step.TimeTravel();
        const auto jerkOnly = Calc.AdaptAccToDisplacementJerk(stroke);
        const double limit = std::min(jerkOnly.Acceleration, AccelerationMax);
        const double speedLimit = Calc.MaxSpeedByAccelDisplaceCalc(stroke, 0, limit, limit);
        const QString speedLimitText = Speed(speedLimit, AtMost);
        QString message, relation = "=";

        const double shortest = Calc.CreateMinTravelTimeSimpleMP(Step);
        if (aAcceleration > limit) {
            if (speed > speedLimit)
                Lines += {(Rotary ? "~AngularSpeedMax  = " : "~SpeedMax  = ") + speedLimitText,
                          QStringLiteral("~msgReduceValue: %1 <= %2").arg(SpeedName(), speedLimitText)};
            else
                Lines += "~msgIncreaseValue ~MovingTime >= " + Time(shortest, AtLeast);
            Lines += {(Rotary ? "~AngleRot (~With ~AngularSpeedMax) = " : "~Displacement (~With ~MaxSpeed) = ") +
                          Stroke(aStroke_v) + (aStroke_v != 0 ? " (~Trapeze)" : " (~Triangle)"),
                      "~Acceleration = " + Acceleration(aAcceleration),
                      "~Max. ~Acceleration (~ProductCategories) <= " + Acceleration(limit)};
        } else if (speed - speedLimit > 1e-6) {
            Lines += {"~msgDPSpeed2High01 ~Displacement = " + Stroke(stroke),
                      QStringLiteral("~msgReduceValue: %1 <= %2").arg(SpeedName(), speedLimitText), "~AND / ~OR",
                      "~msgIncreaseValue: " + StrokeName()};
        } else if (aAcceleration <= 0 || time + 1e-4 < shortest) {
            Lines +=
                {QStringLiteral("%1 %2 ~NotPossible ~with ~MovingTime %3").arg(SpeedName(), Speed(speed), Time(time)),
                 "~msgIncreaseValue ~MovingTime >= " + Time(shortest, AtLeast)};
        } else {
            std::tie(message, relation) = DescribeProfile(shortest);
        }
        if (!Lines.isEmpty() && relation == u"<=") relation.clear();
        return message + '&' + relation;
    }

    // What the wanted travel time leads to, and whether a shorter one is possible.
    std::pair<QString, QString> DescribeProfile(double aShortest) const {
        const double speed = Step.Speed(), time = Step.TimeTravel();
        const auto wanted = Calc.AdaptAccelAndSpeedDisplace(time, Step.Delta, speed);
        if (wanted.Acceleration <= 0.001)
            return {"~acceleration = 0" + LineBreak + "~msgIncreaseValue ~MovingTime ~and / ~or ~speed", {}};
        if (std::trunc(time * 1000) == std::trunc(aShortest * 1000)) return {{}, "="};

        const double reached =
            Calc.TimeSum(wanted.Displacement_SpeedConst, speed, wanted.Acceleration, wanted.Acceleration);
        const bool trapeze = std::trunc(wanted.Displacement_SpeedConst * 1000) != 0;
        QStringList lines{QStringLiteral("~MovingTime = %1 ~Possible ~With:").arg(Time(reached)),
                          " * ~Acceleration = " + Acceleration(wanted.Acceleration),
                          QStringLiteral(" * ~DrivingProfile = %1 (s_v = %2)")
                              .arg(trapeze ? QStringLiteral("~Trapeze") : QStringLiteral("~Triangle"),
                                   Stroke(wanted.Displacement_SpeedConst))};
        const auto fastest = Calc.AdaptAccelAndSpeedDisplace(aShortest, Step.Delta, speed);
        if (fastest.Acceleration > AccelerationMax) {
            lines += QStringLiteral(
                         "~msgIncreaseValue ~acceleration <= %1 "
                         "(~100_page '~MovingTime - ~Displacement - ~Acceleration')")
                         .arg(Acceleration(AccelerationMax));
        } else if (RoundHalfAwayFromZero(aShortest * 1000) < RoundHalfAwayFromZero(reached * 1000)) {
            lines += {QStringLiteral("~Possible ~Min. ~MovingTime = %1 ~With").arg(Time(aShortest)),
                      " * ~Max. ~Acceleration = " + Acceleration(fastest.Acceleration),
                      QStringLiteral(" * ~DrivingProfile ~Trapeze (~aExtended, s_v = %1)")
                          .arg(Stroke(fastest.Displacement_SpeedConst))};
            return {lines.join(LineBreak), "<="};
        }
        return {lines.join(LineBreak), "="};
    }

    QString CheckMpCalcResult_SpeedFromTime(double aSpeed) {
        const double stroke = std::abs(Step.Delta);
        const auto jerkOnly = Calc.AdaptAccToDisplacementJerk(stroke);
        const double limit = std::min(jerkOnly.Acceleration, AccelerationMax);
        if (std::max(Step.Acceleration(), Step.Deceleration()) - 1e-6 > limit) {
            AddTooHighAcceleration(limit, Calc.TotalDisplacement(0, aSpeed, Step.Acceleration(), Step.Deceleration()));
        } else if (aSpeed - 1e-6 > jerkOnly.Speed) {
            Lines +=
                {Rotary ? "~calculated ~AngularSpeedMax > ~maximal ~value" : "~calculated ~MaxSpeed > ~maximal ~value",
                 "~msgIncreaseValue: ~Acceleration / ~Deceleration > " + Acceleration(limit),
                 QStringLiteral("~msgDPAcc2Low = %1 ~and ~Displacement = %2")
                     .arg(Time(Step.TimeTravel()), Stroke(stroke))};
        }
        if (!Lines.isEmpty()) return {};
        if (Step.Speed() < TMpDiagnosis::SpeedMin()) {
            Lines += {QStringLiteral("~calculated %1 < ~Min ~value (%2)")
                          .arg(Rotary ? QStringLiteral("~AngularSpeedMax") : QStringLiteral("~MaxSpeed"),
                               Speed(TMpDiagnosis::SpeedMin())),
                      "~msgReduceValue: ~MovingTime"};
            return {};
        }

        const double time = Calc.TimeSum(Step.Stroke_v(), Step.Speed(), Step.Acceleration(), Step.Deceleration());
        if (Step.TimeTravel() / time < 0.995) {
            AddTooShortTime(
                std::min(Calc.AdaptAccToDisplacementJerk(stroke - Step.Stroke_v()).Acceleration, AccelerationMax),
                time);
            return {};
        }
        const bool trapeze = std::abs(Step.Stroke_v()) > 0.01 * stroke;
        const QString speedName = Rotary ? QStringLiteral("~AngularSpeedMax") : QStringLiteral("~MaxSpeed");
        return TMpTexts::Lines({trapeze ? "~DrivingProfile = ~trapeze " : "~DrivingProfile = ~triangle ", "",
                                Rotary
                                    ? "(~Calculated ~with ~Angle, ~MaxSpeedAngular, ~Acceleration / ~Deceleration)"
                                    : "(~Calculated ~with ~Displacement, ~MaxSpeed, ~Acceleration / ~Deceleration)"}) +
               (trapeze ? QStringLiteral("%1 ~with %2 = %3")
                              .arg(Rotary ? QStringLiteral("~RotationAngle") : QStringLiteral("~Displacement"),
                                   speedName, Stroke(Step.Stroke_v()))
                        : speedName + " = " + Speed(Step.Speed()));
    }

    void AddTooHighAcceleration(double aLimit, double aNeededStroke) {
        const bool tooHigh = aNeededStroke < Step.Delta;
        if (tooHigh)
            Lines += "~msgDPAcc2High ~CalcMaxAcc";
        else
            Lines +=
                {QStringLiteral("~Calculated %1 (%2) > ~InputValue")
                     .arg(Rotary ? QStringLiteral("~Angle") : QStringLiteral("~Displacement"), Stroke(aNeededStroke)),
                 "~DrivingProfile ~notPossible"};
        Lines += {"~msgReduceValue:", "* ~Acceleration = ~Deceleration < " + Acceleration(aLimit)};
        if (tooHigh && Step.MovingMass() > 1) Lines += "* ~MovingMass (~MaxJerkRot => ~high)";
    }

    void AddTooShortTime(double aLimit, double aNeededTime) {
        const auto increase = [&](const QString& aName, double aValue) {
            return QStringLiteral("* %1 > %2 (<%3)").arg(aName, Acceleration(aValue), Acceleration(aLimit));
        };
        Lines += {QStringLiteral("~InputValue ~smaller ~Calculated ~MovingTime (%1)").arg(Time(aNeededTime)),
                  "~msgIncreaseValue:", increase("~Acceleration", Step.Acceleration()),
                  increase("~Deceleration", Step.Deceleration()), "* ~MovingTime > " + Time(aNeededTime)};
    }
};

}  // namespace

void TMpDiagnosis::VerifyMpInputsAndUpdateHints(int aPageNo) {
    auto& step = MpAdaptionCalc.MpStepCopyForCalc.value();
    TMpCalcCheck check{MpAdaptionCalc, step};
    check.CheckInputs(aPageNo);
    step.MessageText = Lines(check.Lines);
}

QString TMpDiagnosis::IsValidMpCalcResult(double aCalcResult1, double aCalcResult2) {
    auto& step = MpAdaptionCalc.MpStepCopyForCalc.value();
    TMpCalcCheck check{MpAdaptionCalc, step};
    const int page = gUserSelected_Input->ActivePageMotionCalc;
    QString text;
    if (page == 0)
        check.CheckMpCalcResult_Acceleration(aCalcResult1);
    else
        text = page == 1 ? check.CheckMpCalcResult_AccFromTime(aCalcResult1, aCalcResult2)
                         : check.CheckMpCalcResult_SpeedFromTime(aCalcResult1);
    step.MessageText = Lines(check.Lines);
    return text;
}
