#include "help/TLinearContextHelp.h"

#include "core/Texts.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "selection/TFilterManager.h"
#include "views/PageFrames.h"
#include "views/TAdapterFrame.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

QString TLinearContextHelp::CreateSelFilterCountStr() {
    const int systems = gFilterManager->FilterCount(), axes = gFilterManager->ActuatorFilterCount();
    const auto number = [](int aCount) { return aCount < 1 ? u"---"_s : QString::number(aCount); };
    const QString many = systems >= 600 ? u">> 500"_s : systems > 500 ? u"> 500"_s : number(systems);
    const QString actuators = IsRotary() ? axes == 1 ? u" ~RotaryModule"_s : u" ~RotaryModules"_s
                              : axes < 2 ? u" ~Axis"_s
                                         : u" ~Actuators"_s;
    QString text = u"~FilterSelection"_s + LineBreak + many + u" ~Systems (~static) "_s;
    constexpr int steppers = 8 + 16, with48V = 2;
    const auto& filter = *gProductFilter_Input;
    if ((filter.MotorTechnology & steppers) && !(filter.ControllerVoltageStepper & with48V))
        text += u"~aMotorStepper (48 VDC) ~Attention: ~Selected = 24 VDC)"_s;
    return TranslateCapitalized(text + LineBreak + number(axes) + actuators);
}

void TLinearContextHelp::ManageHelp(const TVantoControl*) {
    if (!TAdapterFrame().IsSelectionFrame()) return;
    if (auto* frame = dynamic_cast<TBlocksFrame*>(gSubFrame ? gSubFrame.data() : gMainFrame.data()))
        frame->LabelHintsContents.SetText(CreateSelFilterCountStr());
}
