#include "help/TLinearContextHelp.h"

#include "core/Texts.h"
#include "help/ContextTexts.h"
#include "interfaces/IVelmora.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "selection/TFilterManager.h"
#include "views/ResultFrames.h"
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

namespace {

struct TPanel {
    TVantoRichEdit* Contents = nullptr;
    QString (*Compose)(THelpMsg) = nullptr;
    THelpMsg Page = 0;  // explains the page itself
};

TPanel PanelOfPage() {
    if (auto* frame = dynamic_cast<TResultFrame*>(gMainFrame.data()))
        return {&frame->LabelHintsContents, DisplayHelpFrameResult, 34};
    return {};
}

}  // namespace

void TLinearContextHelp::ManageHelp(const TVantoControl* aControl) {
    fControl = aControl ? aControl->self : nullptr;
    Refresh();
}

void TLinearContextHelp::Refresh() {
    if (gVelmora->IsOpened_AnyPopUp()) return;
    if (TAdapterFrame().IsSelectionFrame()) {
        if (auto* frame = dynamic_cast<TBlocksFrame*>(gSubFrame ? gSubFrame.data() : gMainFrame.data()))
            frame->LabelHintsContents.SetText(CreateSelFilterCountStr());
        return;
    }
    const TPanel panel = PanelOfPage();
    if (!panel.Contents || fControl == panel.Contents) return;  // who reads it keeps it
    const auto* control = dynamic_cast<const TVantoControl*>(fControl.data());
    QString text = control && fControl->isVisible() ? panel.Compose(control->GetHelpMessage()) : QString();
    if (text.isEmpty()) text = panel.Compose(panel.Page);
    panel.Contents->SetText(TranslateCapitalized(text));
}
