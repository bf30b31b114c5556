#include <cmath>
#include <numbers>

#include "model/TFilterOptions.h"
#include "model/TMotionTask.h"
#include "motion/TMpDiagnosis.h"
#include "motion/TMpTexts.h"

using namespace TMpTexts;

namespace {

constexpr double AccelerationMin = 0.01;

// Works out one page of the motion calculator. Lines hold what is wrong; without them the step gets the results.
struct TMpCalcPage {
    const TMpAdaptionCalc& Calc;
    TMotionProfileStep& Step;
    QStringList Lines = {};
    QString Remark = {}, Relation = QStringLiteral("=");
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
        if (Step.Delta <= 0) Lines += StrokeName() + ": ~msgValueBiggerNull";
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
        if (!Rotary && usableLength + 1e-6 < Step.Delta) {
            Lines += StrokeName() + ": ~msgDPStroke2Long = " + Stroke(usableLength);
        } else if (aPageNo == 0) {
            if (Step.Delta <= 0)
                Lines += StrokeName() + ": ~msgValueBiggerNull";
            else if (Step.Delta <= Step.Stroke_v())
                Lines += "~DisplacementV: ~msgDPStrokeV2Big01 = " + Stroke(Step.Delta);
            CheckSpeedInput();
        } else {
            CheckTimeAndStrokeInput();
            if (aPageNo == 1) return CheckSpeedInput();
            CheckAccelerationInput("~Acceleration", Step.Acceleration());
            CheckAccelerationInput("~Deceleration", Step.Deceleration());
        }
    }

    // --- results

    void Calculate(int aPageNo) {
        CheckInputs(aPageNo);
        if (!Lines.isEmpty()) return;
        if (aPageNo == 0)
            CalculateFromSpeed();
        else if (aPageNo == 1)
            CalculateFromTimeAndSpeed();
        else
            CalculateFromTimeAndAcceleration();
    }

    void Take(double aSpeed, double aStroke_v, double aAcceleration, double aDeceleration, double aTime) {
        Step.SetSpeed(aSpeed);
        Step.SetStroke_v(aStroke_v);
        Step.SetTime_v(Calc.TimeDisplacement_SpeedConst(aStroke_v, aSpeed));
        Step.SetAcceleration(aAcceleration);
        Step.SetDeceleration(aDeceleration);
        Step.SetTimeTravel(aTime);
    }

    // The highest speed of the products over that displacement.
    double ReachableSpeed(double aStroke_v) const {
        const double jerkOnly = Calc.AdaptAccToDisplacementJerk(Step.Delta - aStroke_v).Acceleration;
        const double limit = std::min(jerkOnly, AccelerationMax);
        return Calc.MaxSpeedByAccelDisplaceCalc(Step.Delta, aStroke_v, limit, limit);
    }

    void CalculateFromSpeed() {
        const double speed = Step.Speed(), stroke_v = Step.Stroke_v(), minimum = SmallestAcceleration();
        const double reachable = ReachableSpeed(stroke_v);
        const double acceleration = Calc.MaxAccelBySpeedDisplaceCalc(Step.Delta, stroke_v, speed);
        if (speed - reachable > 1e-6) {
            Lines += QStringLiteral("~msgReduceValue: %1 <= %2").arg(SpeedName(), Speed(reachable, AtMost));
            if (speed > SpeedMax) return;
            const double needed = Calc.TotalDisplacement(stroke_v, speed, AccelerationMax, AccelerationMax);
            const bool isAxisTooShort = !Rotary && needed > gMotionTask_Input->UsableLength.Value;
            Lines += QStringLiteral("~msgIncreaseValue: %1 >= %2")
                         .arg(isAxisTooShort ? QStringLiteral("~UsableLength") : StrokeName(), Stroke(needed, AtLeast));
        } else if (acceleration <= minimum) {
            const double slowest = Calc.MaxSpeedByAccelDisplaceCalc(Step.Delta, stroke_v, minimum, minimum);
            Lines += {QStringLiteral("~Acceleration / ~Deceleration < ~Min ~Value (%1)").arg(Acceleration(minimum)),
                      QStringLiteral("~msgIncreaseValue: %1 > %2").arg(SpeedName(), Speed(slowest, AtLeast))};
        } else {
            Take(speed, stroke_v, acceleration, acceleration,
                 Calc.TimeSum(stroke_v, speed, acceleration, acceleration));
        }
    }

    void CalculateFromTimeAndSpeed() {
        const double speed = Step.Speed(), time = Step.TimeTravel(), reachable = ReachableSpeed(0);
        const auto [acceleration, stroke_v] = Calc.AdaptAccelAndSpeedDisplace(time, Step.Delta, speed);
        TMotionProfileStep fastest;
        fastest.Delta = Step.Delta;
        fastest.SetSpeed(speed);
        fastest.Acceleration_Empty = fastest.Deceleration_Empty = true;
        const double shortest = Calc.CreateMinTravelTimeSimpleMP(fastest);
        if (speed - reachable > 1e-6) {
            Lines += {"~msgDPSpeed2High01 ~Displacement = " + Stroke(Step.Delta),
                      QStringLiteral("~msgReduceValue: %1 <= %2").arg(SpeedName(), Speed(reachable, AtMost)),
                      "~AND / ~OR", "~msgIncreaseValue: " + StrokeName()};
        } else if (acceleration <= 0 || acceleration - 1e-6 > AccelerationMax) {
            Lines +=
                {QStringLiteral("%1 %2 ~NotPossible ~with ~MovingTime %3").arg(SpeedName(), Speed(speed), Time(time)),
                 "~msgIncreaseValue ~MovingTime >= " + Time(shortest, AtLeast)};
            if (acceleration > 0)
                Lines += {"~Acceleration = " + Acceleration(acceleration),
                          "~Max. ~Acceleration (~ProductCategories) <= " + Acceleration(AccelerationMax)};
        } else if (acceleration <= SmallestAcceleration()) {
            Lines += {QStringLiteral("~Acceleration / ~Deceleration < ~Min ~Value (%1)")
                          .arg(Acceleration(SmallestAcceleration())),
                      "~msgIncreaseValue: " + SpeedName()};
        } else {
            Take(speed, stroke_v, acceleration, acceleration, time);
            DescribeProfile(shortest);
        }
    }

    // What the wanted travel time leads to, and whether a shorter one is possible.
    void DescribeProfile(double aShortest) {
        const auto milliseconds = [](double aTime) { return RoundHalfAwayFromZero(aTime * 1000); };
        const double reached = Calc.TimeSum(Step.Stroke_v(), Step.Speed(), Step.Acceleration(), Step.Deceleration());
        if (milliseconds(aShortest) >= milliseconds(Step.TimeTravel())) return;
        const auto fastest = Calc.AdaptAccelAndSpeedDisplace(aShortest, Step.Delta, Step.Speed());
        Relation = "<=";
        Remark =
            QStringList{QStringLiteral("~MovingTime = %1 ~Possible ~With:").arg(Time(reached)),
                        " * ~Acceleration = " + Acceleration(Step.Acceleration()),
                        QStringLiteral(" * ~DrivingProfile = %1 (s_v = %2)")
                            .arg(Step.Stroke_v() < 0.001 ? QStringLiteral("~Triangle") : QStringLiteral("~Trapeze"),
                                 Stroke(Step.Stroke_v())),
                        QStringLiteral("~Possible ~Min. ~MovingTime = %1 ~With").arg(Time(aShortest)),
                        " * ~Max. ~Acceleration = " + Acceleration(std::min(fastest.Acceleration, AccelerationMax)),
                        QStringLiteral(" * ~DrivingProfile ~Trapeze (~aExtended, s_v = %1)")
                            .arg(Stroke(fastest.Displacement_SpeedConst))}
                .join(LineBreak);
    }

    void CalculateFromTimeAndAcceleration() {
        const double a1 = Step.Acceleration(), a2 = Step.Deceleration(), time = Step.TimeTravel();
        const double limit = std::min(Calc.AdaptAccToDisplacementJerk(Step.Delta).Acceleration, AccelerationMax);
        const auto [speed, stroke_v] = Calc.AdaptSpeedAndSpeedDisplace(time, Step.Delta, a1, a2);
        const double needed = Calc.TimeSum(stroke_v, speed, a1, a2);
        if (std::max(a1, a2) - 1e-6 > limit) {
            Lines += {"~msgDPAcc2High ~CalcMaxAcc",
                      "~msgReduceValue:", "* ~Acceleration = ~Deceleration <= " + Acceleration(limit, AtMost)};
            if (Step.MovingMass() > 1) Lines += "* ~MovingMass (~MaxJerkRot => ~high)";
        } else if (speed < TMpDiagnosis::SpeedMin()) {
            Lines += {QStringLiteral("~calculated %1 < ~Min ~value (%2)")
                          .arg(MaxSpeedName(), Speed(TMpDiagnosis::SpeedMin())),
                      "~msgReduceValue: ~MovingTime"};
        } else if (needed - time > 1e-4) {
            Lines += {QStringLiteral("~InputValue ~smaller ~Calculated ~MovingTime (%1)").arg(Time(needed)),
                      "~msgIncreaseValue:", "* ~MovingTime >= " + Time(needed, AtLeast)};
            for (const auto& [name, value] : {std::pair("~Acceleration", a1), {"~Deceleration", a2}})
                if (value < limit)
                    Lines += QStringLiteral("* %1 > %2 (<= %3)")
                                 .arg(QLatin1StringView(name), Acceleration(value), Acceleration(limit, AtMost));
        } else {
            Take(speed, stroke_v, a1, a2, time);
            const bool isTrapeze = stroke_v > 0.01 * Step.Delta;
            Remark = (isTrapeze ? "~DrivingProfile = ~trapeze" : "~DrivingProfile = ~triangle") + LineBreak +
                     (isTrapeze ? QStringLiteral("%1 ~with %2 = %3").arg(StrokeName(), MaxSpeedName(), Stroke(stroke_v))
                                : MaxSpeedName() + " = " + Speed(speed));
        }
    }
    QString MaxSpeedName() const { return Rotary ? QStringLiteral("~AngularSpeedMax") : QStringLiteral("~MaxSpeed"); }
};

}  // namespace

TMpCalcAnswer TMpDiagnosis::CalcMotionCalcPage(int aPageNo) {
    TMpCalcPage page{MpAdaptionCalc, MpAdaptionCalc.MpStepCopyForCalc.value()};
    page.Calculate(aPageNo);
    const bool isValid = page.Lines.isEmpty();
    return {isValid, isValid ? page.Remark : Lines(page.Lines), page.Relation};
}
