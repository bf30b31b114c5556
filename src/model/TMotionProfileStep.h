#pragma once

#include <QString>
#include <functional>

// What a check has found wrong in a step: a code for each of its inputs, 0: nothing.
struct TMpFaults {
    int StrokeInput = 0, MovingMass = 0, Force = 0, TimeTravel = 0, Speed = 0, Stroke_v = 0, Time_v = 0;
    int Acceleration = 0, Deceleration = 0;
    int Compare_t = 0;  // an exact travel time needs speed, acceleration and deceleration
    bool operator==(const TMpFaults&) const = default;
    bool HasFaultCode() const { return *this != TMpFaults(); }
};

// One step of a motion profile in SI units: a movement from one position to the next, its load and its limits.
// Rotary applications keep angle, inertia and torque in the fields for stroke, mass and force.
class TMotionProfileStep {
public:
    QString Mode;                 // "A": StrokeInput is a target position, "R": a displacement
    double StrokeInput = 0;       // as typed
    double AbsolutePosition = 0;  // at the end of the step
    double Delta = 0;             // end minus start; its sign is the direction
    double Force = 0;             // signed
    QString Compare_t;            // travel time: "" none, "<=" at most, "=" exactly
    QString Compare_v;            // the same for the speed
    double Jerk = 0;
    double LateralAccelerationY = 0;  // these two count only while TDataManager::IsLateralAccActive
    double LateralAccelerationZ = 0;
    bool ManualInput = false;  // the user added the step; else its values count as calculated
    // Filled from the system parameters, or typed as they are: these cells follow them. Not saved.
    bool FollowsLength = false, FollowsMass = false, FollowsForce = false;
    TMpFaults Faults;     // as of the last check
    QString MessageText;  // hint on them, once it was asked for

    // "Empty" = not given. Writing a value sets its flag to "is exactly 0"; a new step has 0 and false. Of Stroke_v and
    // Time_v one may have a value that follows the other one and the speed.
    bool TimeTravel_Empty = false;
    bool Speed_Empty = false;
    bool Stroke_v_Empty = false;
    bool Time_v_Empty = false;
    bool Acceleration_Empty = false;
    bool Deceleration_Empty = false;
    bool TimePause_Empty = false;

    double TimeTravel() const { return fTimeTravel; }  // without the pause
    double Speed() const { return fSpeed; }
    double Stroke_v() const { return fStroke_v; }  // displacement at constant speed
    double Time_v() const { return fTime_v; }      // time at constant speed
    double Acceleration() const { return fAcceleration; }
    double Deceleration() const { return fDeceleration; }  // positive
    double TimePause() const { return fTimePause; }
    void SetTimeTravel(double aValue) { Set(fTimeTravel, TimeTravel_Empty, aValue); }
    void SetSpeed(double aValue) { Set(fSpeed, Speed_Empty, aValue); }
    void SetStroke_v(double aValue) { Set(fStroke_v, Stroke_v_Empty, aValue); }
    void SetTime_v(double aValue) { Set(fTime_v, Time_v_Empty, aValue); }
    void SetAcceleration(double aValue) { Set(fAcceleration, Acceleration_Empty, aValue); }
    void SetDeceleration(double aValue) { Set(fDeceleration, Deceleration_Empty, aValue); }
    void SetTimePause(double aValue) { Set(fTimePause, TimePause_Empty, aValue); }

    double MovingMass() const { return fMovingMass; }
    // The force as the user reads and enters it: relative to the direction of travel.
    double RelativeForce() const { return Delta < 0 ? 0 - Force : Force; }
    void SetRelativeForce(double aValue) { Force = Delta < 0 ? 0 - aValue : aValue; }
    bool IsRelative() const { return Mode.compare(u"R", Qt::CaseInsensitive) == 0; }
    void SetMovingMass(double aValue);  // replaces Jerk by the default of this mass
    void CalculateDefaultJerk();

private:
    static void Set(double& aField, bool& aEmpty, double aValue) {
        aField = aValue;
        aEmpty = aValue == 0;
    }
    double fTimeTravel = 0;
    double fSpeed = 0;
    double fStroke_v = 0;
    double fTime_v = 0;
    double fAcceleration = 0;
    double fDeceleration = 0;
    double fTimePause = 0;
    double fMovingMass = 0;
};

// A number of a step for a table of them: MpNumber<&TMotionProfileStep::Speed, &TMotionProfileStep::SetSpeed>
struct TMpNumber {
    double (*Read)(const TMotionProfileStep&);
    void (*Write)(TMotionProfileStep&, double);
};
template<auto aRead, auto aWrite = aRead>
inline constexpr TMpNumber MpNumber{[](const TMotionProfileStep& aStep) -> double { return std::invoke(aRead, aStep); },
                                    [](TMotionProfileStep& aStep, double aValue) {
                                        if constexpr (std::is_member_object_pointer_v<decltype(aWrite)>)
                                            aStep.*aWrite = aValue;
                                        else
                                            (aStep.*aWrite)(aValue);
                                    }};
