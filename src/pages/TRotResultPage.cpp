#include "database/IADSDatabase.h"
#include "model/TMassMomentOfInertia.h"
#include "model/TResultStatus.h"
#include "motion/TMpManager.h"
#include "pages/TResultPage.h"
#include "results/ResultTables.h"
#include "results/TControllerPositionListManager.h"
#include "selection/TRotaryStaticCalculation.h"
#include "views/ResultFrames.h"

class TRotResultPage : public TFrameMainRotResult, public TResultPage {
public:
    using TFrameMainRotResult::TFrameMainRotResult;

protected:
    void UpdateValues(const TMotionTimes& aTimes) override {
        const bool isRunUp = IsRunUp();
        Show(edMassMomOfInertiaMax, QtyInertia, gMpManager->GetMpTableMaxMovingMass());
        Show(edExcentricity, QtyLength, gMassMomentOfInertia_Input->Excentricity.Value);
        Show(edExternalTorqueMax, QtyTorque, gMpManager->GetMpTableMaxForce());
        Show(edMovingAndPauseTime, QtyTime,
             isRunUp ? ListedValue(QStringLiteral("AccelerationTime")).GetAsFloat()
                     : aTimes.TravelTime + aTimes.PauseTime);
        Show(edPauseTime, QtyTime, aTimes.PauseTime);
        edPauseTime.setVisible(!isRunUp);
        lbPauseTime.setVisible(!isRunUp);
    }
};
PAGE(TRotResultPage)
