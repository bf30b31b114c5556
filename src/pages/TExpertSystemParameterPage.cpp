#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "input/TLinInputmanager.h"
#include "model/InputRanges.h"
#include "pages/GuideDistances.h"
#include "pages/TPage.h"
#include "selection/TExpertProductSelection.h"
#include "views/ExpertFrames.h"
#include "views/MainPages.h"
#include "views/ProductPictures.h"

// The system parameters of an expert. Mass and force are those of the motion profile.
class TExpertSystemParameterPage : public TFrameExpertSystemParameter, public TPage {
public:
    using TFrameExpertSystemParameter::TFrameExpertSystemParameter;

    void Created() override {
        rbExternalForceAccDecSelection.hide();
        LabelAxisAdditional.hide();
        rbAxisAdditional.hide();
        gProgramStatus.IsFilterAllowed = true;
        gBroker->SetMessage(msgReadAllFamilyNames);
        TExpertProductSelection::ReadMotionLimits();
        InsertMainPageAfter(PgMotionProfile, PgExpertFilter);
        EnableMainPage(PgProjectData);
    }
    void SetEvents() override {
        auto& inputs = dynamic_cast<TLinInputmanager&>(Inputs());
        TMotionTask& task = *gMotionTask_Input;
        inputs.Wire(EdAssemblyPosAxial, task.AssemblyPosAxial);
        inputs.Wire(edUsableLength, task.UsableLength);
        inputs.Wire(edRepetitionAccuracy, task.RepetitionAccuracy);
        for (const auto& [edit, input] : GuideDistances(*this)) inputs.Wire(*edit, *input);
        inputs.WireAssemblyPosRadial(rbAssemblyPosRadial);
    }
    void Update() override {
        const TMotionTask& task = *gMotionTask_Input;
        ShowInput(EdAssemblyPosAxial, task.AssemblyPosAxial, 2);
        ShowNumber(edUsableLength, task.UsableLength);
        const double accuracy = task.RepetitionAccuracy.Value;  // 0: any will do
        ShowInput(edRepetitionAccuracy, task.RepetitionAccuracy, 3,
                  accuracy == 0 || RepetitionAccuracyRange().Contains(accuracy));
        ShowInput(lbMaxMovedMassGuideValue, task.MovedMassMax, 3);
        ShowInput(LbExternalForceGuideValue, task.ExternalForceMaxAbs, 3);
        for (const auto& [edit, input] : GuideDistances(*this)) ShowInput(*edit, *input, 3);
        rbAssemblyPosRadial.SetValue(task.AssemblyPosRadial.Value == 0 ? 0 : 1, true);
        constexpr int gantryPicture = 3;
        imgAssemblyPosAxial.SetPicture(QPixmap::fromImage(LoadImageAsMounted(gantryPicture)));
    }
};
PAGE(TExpertSystemParameterPage)
