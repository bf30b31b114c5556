#include "model/TMotionProfileStep.h"

#include "model/TDataManager.h"
#include "model/TMotionTask.h"

void TMotionProfileStep::SetMovingMass(double aValue) {
    fMovingMass = aValue;
    CalculateDefaultJerk();
}

// Heavy loads are moved more gently; a gear unit (largest ratio offered by default: 5) takes load off the motor.
void TMotionProfileStep::CalculateDefaultJerk() {
    switch (gMotionTask_Input->ApplicationType) {
        case TApplicationType::AtLin:
        case TApplicationType::AtExpert: {
            const double ratio = gDataManager->IsGearAllowed(0) ? 5 : 1;
            const double mass = fMovingMass / (ratio * ratio);
            Jerk = mass > 300 ? 100 : 1500 - mass * 14 / 3;
            break;
        }
        case TApplicationType::AtRot:
            Jerk = 1'000'000;
            break;
        case TApplicationType::AtNone:
            Jerk = 0;
            break;
    }
}
