#include "views/TPopUp_Control.h"

#include <QPainter>
#include "controls/TVantoButton.h"
#include "controls/TVantoTabSet2008.h"
#include "core/Exceptions.h"
#include "core/ILogging.h"
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "interfaces/ICommonInputManager.h"
#include "views/PopUpForms.h"
#include "views/TranslateFrames.h"

namespace {

// The first input. Where there is none, the button that ends the form: an Enter too many must not press another one.
void FocusFirst(TFrameManager& aForm) {
    for (auto* widget : aForm.findChildren<QWidget*>()) {
        const bool isHidden = widget->testAttribute(Qt::WA_WState_ExplicitShowHide) && widget->isHidden();
        if (!(widget->focusPolicy() & Qt::TabFocus) || !widget->isEnabled() || isHidden) continue;
        const auto* text = dynamic_cast<TVantoRichEdit*>(widget);
        const bool isInput = !dynamic_cast<TVantoButton*>(widget) && !dynamic_cast<TVantoTabSet2008*>(widget);
        if (isInput && !(text && text->isReadOnly())) return widget->setFocus(Qt::TabFocusReason);
    }
    for (const int result : {MrOk, MrCancel})
        if (auto* button = ButtonOf(aForm, result)) return button->setFocus();
}

}  // namespace

// ---- the dimming layer

TfrShadow::TfrShadow(QWidget& aMainWindow) : QWidget(&aMainWindow) {
    resize(aMainWindow.size());
    aMainWindow.installEventFilter(this);
    raise();
    show();
}
void TfrShadow::paintEvent(QPaintEvent*) { QPainter(this).fillRect(rect(), QColor(0, 0, 0, 100)); }
bool TfrShadow::eventFilter(QObject* aObject, QEvent* aEvent) {
    if (aEvent->type() == QEvent::Resize && aObject == parentWidget()) resize(parentWidget()->size());
    return QWidget::eventFilter(aObject, aEvent);
}
void TPopUp_Control::ShowShadowFrame() {
    if (!gShadowForm) gShadowForm = new TfrShadow(fMainWindow);
}

// ---- the life of a pop-up

void TPopUp_Control::Build(std::unique_ptr<TPopUp> aPopUp) {
    Release();
    fPopUp = std::move(aPopUp);
    const auto popUp = fPopUp;
    try {
        ShowShadowFrame();
        auto* window = new TPopUpWindow(&fMainWindow, popUp->Share);
        fWindow = window;
        window->AsksForEachNumber = popUp->AsksForEachNumber();
        gDialogFrame = TFrameManager::Create(popUp->FormClass, &window->Content);
        Require(gDialogFrame, popUp->FormClass);
        window->Show(*gDialogFrame);
        window->ZoomContent(gProgramStatus.ScaleFactor);
        popUp->Created();
        if (gCommonInputManager) gCommonInputManager->SetEvents();
        popUp->Init();
        TranslateFrame();
        popUp->Fill();
        popUp->Update();
        window->ZoomContent(gProgramStatus.ScaleFactor);  // also what came after
        gDialogFrame->OrderTabs();
        FocusFirst(*gDialogFrame);
        gDialogFrame->show();
        if (!ButtonOf(*gDialogFrame, MrOk) && !ButtonOf(*gDialogFrame, MrCancel))
            window->setWindowFlag(Qt::FramelessWindowHint);  // only the program closes it
    } catch (...) {
        Release();
        throw;
    }
}

void TPopUp_Control::Open(std::unique_ptr<TPopUp> aPopUp) {
    Build(std::move(aPopUp));
    // Later, as the button that closes it is still in its event.
    connect(
        fWindow, &QDialog::finished, this,
        [this, window = fWindow](int aResult) {
            if (window && window == fWindow) Finish(aResult);
        },
        Qt::QueuedConnection);
    fWindow->open();
}

int TPopUp_Control::ShowModal(std::unique_ptr<TPopUp> aPopUp) {
    Build(std::move(aPopUp));
    const QPointer<TPopUpWindow> window = fWindow;
    const int result = window->exec();
    if (!window || window != fWindow) return MrCancel;  // closed by the program
    Finish(result);
    return result;
}

void TPopUp_Control::SetModalResult(int aResult) {
    if (!fWindow) return;
    const auto popUp = fPopUp;
    if (aResult == MrOk) {
        const auto* button = ButtonOf(*gDialogFrame, MrOk);
        if (!popUp->IsOkAllowed(!button || button->isEnabled())) return;
    }
    if (aResult == MrCancel) try {
            popUp->Cancelled();
        } catch (const std::exception& e) { gLogging->Error(e, QStringLiteral("TPopUp_Control.SetModalResult")); }
    if (fWindow && popUp == fPopUp) fWindow->done(aResult);
}

void TPopUp_Control::Finish(int aResult) {
    const auto popUp = fPopUp;
    try {
        popUp->Finished(aResult);
    } catch (const std::exception& e) { gLogging->Error(e, QStringLiteral("TPopUp_Control.Finish")); }
    if (popUp == fPopUp) Close(aResult);
}

void TPopUp_Control::Release() { Close(MrCancel); }

void TPopUp_Control::Close(int aResult) {
    const auto popUp = std::exchange(fPopUp, nullptr);
    TFrameManager::Release(gDialogFrame);
    for (QWidget* widget : {static_cast<QWidget*>(fWindow), static_cast<QWidget*>(gShadowForm)})
        if (widget) {
            widget->hide();
            widget->deleteLater();
        }
    const bool wasOpen = fWindow || gShadowForm;
    fPage.clear();
    fWindow.clear();
    gShadowForm.clear();
    if (wasOpen && OnReleased) OnReleased();
    if (popUp) popUp->Closed(aResult);
}

TFrameManager* TPopUp_Control::Initialize_Sub(const QString& aPageClass) {
    auto& form = dynamic_cast<TTabForm&>(*gDialogFrame);
    TFrameManager::Release(fPage);
    fPage = TFrameManager::Create(aPageClass, &form.Panel1);
    Require(fPage, aPageClass);
    fWindow->ZoomContent(gProgramStatus.ScaleFactor);
    fPage->show();
    return fPage;
}

// ---- the open pop-up

bool TPopUp_Control::IsOpened_ResultPopUp() const { return dynamic_cast<Tform_ResultFilter*>(gDialogFrame.data()); }
bool TPopUp_Control::IsOpened_DiagramSettings() const {
    return dynamic_cast<Tform_DiagramSettings*>(gDialogFrame.data());
}

void TPopUp_Control::SetEvents() {
    if (!fWindow) return;
    gDialogFrame->ForEachControl([this](TVantoControl& a) {
        auto* button = dynamic_cast<TVantoButton*>(&a);
        switch (button ? ResultOf(*button) : 0) {
            case MrOk:
                button->OnClick = [] { gBroker->SetMessage(msgPopUpOk); };
                break;
            case MrCancel:
                button->OnClick = [] { gBroker->SetMessage(msgPopUpCancel); };
                break;
            case MrNo:
                button->OnClick = [this] { SetModalResult(MrNo); };
        }
    });
    fPopUp->SetEvents();
}

void TPopUp_Control::TranslatePopUp() {
    if (!fWindow) return;
    gDialogFrame->Translate(TranslateCapitalized);
    fPopUp->Translate();
    QString title = fMainWindow.windowTitle(), accessKeys;
    gDialogFrame->ForEachControl([&](TVantoControl& a) {
        if (auto* button = dynamic_cast<TVantoButton*>(&a)) button->SetAccessKey(accessKeys);
        const auto* label = dynamic_cast<TVantoLabel*>(&a);
        if (label && label->LabelStyle() == TVantoLabel::Title && !label->text().isEmpty()) title = label->text();
    });
    const QString key = fPopUp->Title();
    fWindow->setWindowTitle(key.isEmpty() ? title : TranslateCapitalized(key));
}

void TPopUp_Control::Update() {
    if (fPopUp) fPopUp->Update();
}

bool TPopUp_Control::Act(const TMessage& aMessage) {
    const auto popUp = fPopUp;  // may close itself
    return popUp && popUp->Act(aMessage);
}

THelpMsg TPopUp_Control::ManageHelp(const TVantoControl* aControl, const std::function<QString(THelpMsg)>& aHelpText) {
    auto* page = dynamic_cast<TBlocksFrame*>(fPage ? fPage.data() : gDialogFrame.data());
    const THelpMsg pageHelp = fPopUp ? fPopUp->DefaultHelp() : 0;
    if (!page || !pageHelp) return 0;
    constexpr THelpMsg none = 1;  // as 0: the control has nothing of its own to say
    const THelpMsg number = aControl ? aControl->GetHelpMessage() : 0;
    QString text = number > none ? aHelpText(number) : QString();
    if (text.isEmpty()) text = aHelpText(pageHelp);
    page->LabelHintsContents.SetText(TranslateCapitalized(text));
    page->LabelHintsCaption.setVisible(!text.isEmpty());
    return number;
}
