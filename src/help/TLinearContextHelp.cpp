#include "help/TLinearContextHelp.h"

#include "core/Texts.h"
#include "help/ContextTexts.h"
#include "interfaces/IVelmora.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "selection/TExpertProductSelection.h"
#include "selection/TFilterManager.h"
#include "views/DetailsFrames.h"
#include "views/ExpertFrames.h"
#include "views/FilterFrames.h"
#include "views/InputFrames.h"
#include "views/PartsListFrames.h"
#include "views/ResultFrames.h"
#include "views/TAdapterFrame.h"
#include "views/TPopUp_Control.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

QString TLinearContextHelp::CreateSelFilterCountStr() {
    const TProductSelection& selection = gFilterManager->Selection();
    const int systems = selection.SystemFilterCount, axes = selection.ActuatorFilterCount;
    const auto number = [](int aCount) { return aCount < 1 ? u"---"_s : QString::number(aCount); };
    const QString many = systems >= 600 ? u">> 500"_s : systems > 500 ? u"> 500"_s : number(systems);
    const QString actuators = IsRotary() ? axes == 1 ? u" ~RotaryModule"_s : u" ~RotaryModules"_s
                              : axes < 2 ? u" ~Axis"_s
                                         : u" ~Actuators"_s;
    const QString subject = IsRotary() && axes == 0 ? u" ~Motor - ~Gear"_s : u" ~Systems"_s;
    QString text = u"~FilterSelection"_s + LineBreak + many + subject + u" (~static) "_s;
    constexpr int with48V = 2;
    const auto& filter = *gProductFilter_Input;
    if ((filter.MotorTechnology & filter.Steppers) && !(filter.ControllerVoltageStepper & with48V))
        text += u"~aMotorStepper (48 VDC) ~Attention: ~Selected = 24 VDC)"_s;
    return TranslateCapitalized(text + LineBreak + number(axes) + actuators);
}

namespace {

template<class F>
bool Is(const TFrameManager* aFrame) {
    return dynamic_cast<const F*>(aFrame);
}

const struct TComposer {
    bool (*IsFor)(const TFrameManager*);
    QString (*Compose)(THelpMsg);
    THelpMsg Page = 0;       // explains the page itself
    bool KeepsPage = false;  // above the text of a control
} cComposers[] = {{Is<TFrameLinearSystemParameter>, DisplayHelpFrameSystemParameter},
                  {Is<TFrameRotSystemParameter>, DisplayHelpFrameSystemParameter},
                  {Is<TFilterSubFrame>, DisplayHelpFrameFilter, 0, true},
                  {Is<TFrameMainLinearGuide>, DisplayHelpFrameGuide},
                  {Is<TFrameMainMotionProfile>, CreateHelpTextMotionProfile, 33},
                  {Is<TResultFrame>, DisplayHelpFrameResult, 34},
                  {Is<TFrameResultDiagram>, DisplayHelpFrameResultDiagram},
                  {Is<TFrameDynamicData>, DisplayHelpFrameDynamicData},
                  {Is<TFrameProductDataAxis>, DisplayHelpFrameProductDataAxis},
                  {Is<TFrameProductDataMotor>, DisplayHelpFrameProductDataMotor},
                  {Is<TFramePartsListShow>, DisplayHelpFramePartsList},
                  {Is<TFrameAccessories>, DisplayHelpFramePartsList},
                  {Is<TFrameSystemData>, DisplayHelpFramePartsList},
                  {Is<TFrameExpertSystemParameter>, DisplayHelpFrameExpertSystemParameter},
                  {Is<TFrameSelFilterExpertOrdercode>, DisplayHelpFrameOrderCodes},
                  {Is<TFrameMainExpertResult>, DisplayHelpFrameExpertResult}};

TVantoRichEdit* PanelOf(TFrameManager* aFrame) {
    if (auto* results = dynamic_cast<TResultFrame*>(aFrame)) return &results->LabelHintsContents;
    if (auto* blocks = dynamic_cast<TBlocksFrame*>(aFrame)) return &blocks->LabelHintsContents;
    auto* details = dynamic_cast<TFrameMainResultDetails*>(gMainFrame.data());
    return details ? &details->LabelHintsContentsCommon : nullptr;  // the diagram has its values there
}

// Why an input is refused, else what the page is about.
QString PageText(TFrameManager& aFrame, const TComposer& aComposer) {
    QString text;
    aFrame.ForEachControl([&](const TVantoControl& aControl) {
        const auto* edit = dynamic_cast<const TVantoEdit*>(&aControl);
        if (text.isEmpty() && edit && edit->InvalidInput() && !edit->ReadOnly() && !edit->isHidden())
            text = aComposer.Compose(edit->GetHelpMessage());
    });
    return text.isEmpty() ? aComposer.Compose(aComposer.Page) : text;
}

QString Paragraphs(const QStringList& aTexts) {
    const QString gap = LineBreak + LineBreak;
    QStringList paragraphs = aTexts.join(gap).split(gap, Qt::SkipEmptyParts);
    paragraphs.removeDuplicates();  // the mouse may be over the input that the page speaks of
    return paragraphs.join(gap);
}

QString SelectionText() {
    if (!gMotionTask_Input->IsKind({TApplicationType::AtExpert})) return TLinearContextHelp::CreateSelFilterCountStr();
    const QString axis = TExpertProductSelection::AxisText();
    return Paragraphs({axis.isEmpty() ? axis : TranslateCapitalized(u"~FilterSelection\r\n"_s + axis),
                       TranslateCapitalized(TExpertProductSelection::PhaseOutText())});
}

}  // namespace

TLinearContextHelp::TLinearContextHelp() {
    fShowTimer.setSingleShot(true);
    QObject::connect(&fShowTimer, &QTimer::timeout, [this] { Show(); });
}

void TLinearContextHelp::ManageHelp(const TVantoControl* aControl) {
    const bool isText = dynamic_cast<const TVantoRichEdit*>(aControl);  // who reads the hints keeps them
    if (!isText) fControl = aControl ? aControl->self : nullptr;
    fShowTimer.start();
}

void TLinearContextHelp::Refresh() {
    fPage = nullptr;
    fShowTimer.start();
}

void TLinearContextHelp::RefreshNow() {
    fPage = nullptr;
    Show();
}

void TLinearContextHelp::Show() {
    const auto* control = dynamic_cast<const TVantoControl*>(fControl.data());
    if (control && !fControl->isVisible()) control = nullptr;
    if (gVelmora->IsOpened_AnyPopUp()) {
        if (gPopUpControl) gPopUpControl->ManageHelp(control, DisplayHelpFramePopUpForms);
        return;
    }
    TFrameManager* frame = gSubFrame ? gSubFrame.data() : gMainFrame.data();
    const auto* composer = std::ranges::find_if(cComposers, [&](const auto& a) { return a.IsFor(frame); });
    TVantoRichEdit* panel = composer == std::end(cComposers) ? nullptr : PanelOf(frame);
    if (!panel) return;
    const THelpMsg number = control ? control->GetHelpMessage() : 0;
    QString text = number ? composer->Compose(number) : QString();
    if (text.isEmpty() || composer->KeepsPage) {
        if (fPage != frame) fPageText = PageText(*frame, *composer);
        fPage = frame;
        text = Paragraphs({fPageText, panel->key, text});
    }
    const QString selection = TAdapterFrame().IsSelectionFrame() ? SelectionText() : QString();
    panel->SetText(Paragraphs({selection, TranslateCapitalized(text)}));
}
