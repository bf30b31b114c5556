#include "model/TAdapterInput.h"

#include "core/Numbers.h"
#include "core/TProgramStatus.h"
#include "interfaces/IAFilterInputMgr.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"

static const TProductFilter_Input* InputOf(int aInputKind) {
    if (IsResultFilterInput(aInputKind)) return gResultFilterInputManager ? gProductFilter_Res.get() : nullptr;
    return gInputManager ? gProductFilter_Input.get() : nullptr;
}

int TAdapterInput::GetGuideDesign(int aInputKind) {
    const auto* input = InputOf(aInputKind);
    return input ? input->GuideDesign : -1;
}

int TAdapterInput::GetGuideTechnology(int aInputKind) {
    const auto* input = InputOf(aInputKind);
    return input ? input->GuideTechnologyType : -1;
}

int TAdapterInput::GetProductState(int aInputKind) {
    const auto* input = InputOf(aInputKind);
    return input ? input->ProductStateCombiOrAxis() : -99;
}

double TAdapterInput::GetAngle() { return gMotionTask_Input->AssemblyPosAxial.Value; }

static bool IsLinear() { return !IsRotary(); }

bool TAdapterInput::IsGantry() { return gInputManager && IsLinear() && gProductFilter_Input->IsGantry(); }

bool TAdapterInput::WithScrew(int aInputKind) {
    const auto* input = InputOf(aInputKind);
    const bool isOffered = IsResultFilterInput(aInputKind) || gProgramStatus.ActuatorTechnologySum > 2 ||
                           gMotionTask_Input->IsKind({TApplicationType::AtExpert});  // has chosen the axis itself
    return input && IsLinear() && isOffered && (input->AxisTechnology & TProductFilter_Input::Screws);
}

bool TAdapterInput::WithBallScrew() {
    constexpr int ballScrew = 2;
    const bool isChoice = gProgramStatus.IsWithLeadScrew > 0;
    return WithScrew(FtSelActuator) && (!isChoice || gProductFilter_Input->SpindleTechnologyType & ballScrew);
}
