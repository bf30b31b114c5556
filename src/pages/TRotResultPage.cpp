#include "database/IADSDatabase.h"
#include "model/TMassMomentOfInertia.h"
#include "model/TResultStatus.h"
#include "motion/TMpManager.h"
#include "pages/TResultPage.h"
#include "results/TControllerPositionListManager.h"
#include "selection/TRotaryStaticCalculation.h"
#include "views/ResultFrames.h"

class TRotResultPage : public TFrameMainRotResult, public TResultPage {
public:
    using TFrameMainRotResult::TFrameMainRotResult;

protected:
    void UpdateValues() override {
        const TMotionTimes times = gControllerPositionListManager->UpdateMotionTimes();
        gResultStatus_Input->TotalTravelTime = times.TravelTime;
        gResultStatus_Input->TotalPauseTime = times.PauseTime;
        constexpr int length = 10, inertia = 100, torque = 101, time = 200;
        const bool isRunUp = TRotaryStaticCalculation::IsRunUp();
        Show(edMassMomOfInertiaMax, inertia, gMpManager->GetMpTableMaxMovingMass());
        Show(edExcentricity, length, gMassMomentOfInertia_Input->Excentricity.Value);
        Show(edExternalTorqueMax, torque, gMpManager->GetMpTableMaxForce());
        Show(edMovingAndPauseTime, time,
             isRunUp ? gDatabase->GetResultQuery()->Field_Get(QStringLiteral("AccelerationTime")).GetAsFloat()
                     : times.TravelTime + times.PauseTime);
        Show(edPauseTime, time, times.PauseTime);
        edPauseTime.setVisible(!isRunUp);
        lbPauseTime.setVisible(!isRunUp);
    }
};
PAGE(TRotResultPage)
