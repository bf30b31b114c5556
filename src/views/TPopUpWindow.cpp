#include "views/TPopUpWindow.h"

#include <QKeyEvent>
#include <QScopedValueRollback>
#include <QScreen>
#include <QScrollBar>
#include "controls/TVantoButton.h"
#include "controls/TVantoEdit.h"
#include "controls/TVantoPanel.h"
#include "core/TProgramStatus.h"
#include "views/GuiProcedures.h"

int ResultOf(const TVantoButton& aButton) {
    static const QHash<QString, int> results{{"buttonok", MrOk},     {"btok", MrOk},        {"buttoncancel", MrCancel},
                                             {"btcancel", MrCancel}, {"btclose", MrCancel}, {"btno", MrNo}};
    return results.value(aButton.objectName().toLower());
}

TVantoButton* ButtonOf(TFrameManager& aFrame, int aResult) {
    TVantoButton* found = nullptr;
    aFrame.ForEachControl([&](TVantoControl& a) {
        auto* button = dynamic_cast<TVantoButton*>(&a);
        if (button && ResultOf(*button) == aResult && !button->isHidden()) found = button;
    });
    return found;
}

TPopUpWindow::TPopUpWindow(QWidget* aMainWindow, QSizeF aShare)
    : QDialog(aMainWindow), TVantoControl(this, "PopUp"), fShare(aShare) {
    setWindowModality(aMainWindow ? Qt::WindowModal : Qt::ApplicationModal);
    setWindowFlags(Qt::Dialog | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowCloseButtonHint);
    setWindowFlag(Qt::WindowMaximizeButtonHint, !fShare.isEmpty());
    fView.setFocusPolicy(Qt::NoFocus);
    fView.setWidget(&Content);
    connect(fView.verticalScrollBar(), &QScrollBar::valueChanged, this, &TPopUpWindow::KeepButtonsInView);
}

void TPopUpWindow::Show(TFrameManager& aFrame) {
    fFrame = &aFrame;
    org = {0, 0, aFrame.DesignSize.width(), aFrame.DesignSize.height()};
}

// The main window has its frame already.
QMargins TPopUpWindow::Frame() const {
    const QWidget* main = parentWidget() ? parentWidget()->window() : this;
    return FrameMargins(*main);
}

double TPopUpWindow::Fitting(double aFactor) const {
    if (!fShare.isEmpty() || !org.w || !org.h) return aFactor;
    const QSizeF room = screen()->availableGeometry().marginsRemoved(Frame()).size();
    return std::min(aFactor, std::max(SmallestZoom, std::min(room.width() / org.w, room.height() / org.h)));
}

void TPopUpWindow::ZoomContent(double aFactor) {
    const double factor = Fitting(aFactor);
    const QRect screen = this->screen()->availableGeometry(), room = screen.marginsRemoved(Frame());
    const QRect main = parentWidget() ? parentWidget()->window()->geometry() : screen;
    const QSize content(int(org.w * factor), int(org.h * factor));
    if (fShare.isEmpty()) {
        const int bar = content.height() > room.height() ? fView.verticalScrollBar()->sizeHint().width() : 0;
        setFixedSize((content + QSize(bar, 0)).boundedTo(room.size()));
        Content.resize(content);
    } else if (!isMaximized()) {
        const QSize share = QSizeF(main.width() * fShare.width(), main.height() * fShare.height()).toSize();
        resize(share.expandedTo(content.boundedTo(room.size())));  // a small main window has too little room for it
    }
    FillWindow();
    if (fFrame) fFrame->ForEachControl([=](TVantoControl& a) { a.SetZoomfactor(factor); });
    KeepButtonsInView();
    if (isMaximized()) return;
    QRect place({}, size().grownBy(Frame()));
    place.moveCenter(main.center());
    move(qBound(screen.left(), place.x(), qMax(screen.left(), screen.right() + 1 - place.width())),
         qBound(screen.top(), place.y(), qMax(screen.top(), screen.bottom() + 1 - place.height())));
}

void TPopUpWindow::SetLeastHeight(int aHeight) {
    fLeastHeight = aHeight;
    FillWindow();
}

void TPopUpWindow::FillWindow() {
    fView.resize(size());
    if (fShare.isEmpty()) return;
    const int least = int(fLeastHeight * gProgramStatus.ScaleFactor);
    const int bar = least > height() ? fView.verticalScrollBar()->sizeHint().width() : 0;
    Content.resize(width() - bar, qMax(least, height()));
    KeepButtonsInView();
}
void TPopUpWindow::resizeEvent(QResizeEvent* aEvent) {
    QDialog::resizeEvent(aEvent);
    FillWindow();
}

void TPopUpWindow::showEvent(QShowEvent* aEvent) {
    QDialog::showEvent(aEvent);
    KeepButtonsInView();  // only now its frame has the size of the content
}

void TPopUpWindow::KeepButtonsInView() {
    if (!fGround && Content.height() <= height()) return;
    auto* last = fFrame ? ButtonOf(*fFrame, MrCancel) : nullptr;
    if (!last && fFrame) last = ButtonOf(*fFrame, MrOk);
    if (!last) return;
    QWidget& owner = *last->parentWidget();
    if (!fGround) {
        const auto* panel = dynamic_cast<TVantoPanel*>(&owner);
        fGround = new QWidget(&owner);
        fGround->setPalette(panel ? panel->Color() : cWhite);
        fGround->setAutoFillBackground(true);
    }
    const int below = Content.height() - fView.viewport()->height() - fView.verticalScrollBar()->value();
    fGround->setVisible(below > 0);
    fGround->raise();
    for (auto* child : owner.findChildren<QAbstractButton*>(Qt::FindDirectChildrenOnly))
        if (auto* button = dynamic_cast<TVantoButton*>(child); button && button->org.y == last->org.y) {
            button->SetZoomfactor(button->Zoomfactor());  // in its place
            button->move(button->x(), button->y() - below);
            button->raise();
        }
    fGround->setGeometry(0, last->y() - last->Px(8), owner.width(), owner.height());
}

void TPopUpWindow::SetZoomfactor(double aFactor) {
    if (Fitting(aFactor) == aFactor) return ZoomContent(aFactor);
    // The controls hear the main window's factor too, after this window.
    QMetaObject::invokeMethod(
        this, [this, aFactor] { ZoomContent(aFactor); }, Qt::QueuedConnection);
}

void TPopUpWindow::reject() {
    const QScopedValueRollback esc(gProgramStatus.IsEscPressed, true);
    Press(MrCancel, MrOk);
}

// Behind the input with the keyboard; while the form can't end yet, also before it.
TVantoEdit* TPopUpWindow::NextZero() const {
    const auto* ok = ButtonOf(*fFrame, MrOk);
    const bool canEnd = !ok || ok->isEnabled();
    if (canEnd && !AsksForEachNumber) return nullptr;
    QList<TVantoEdit*> before, behind;
    bool isBehind = false;
    fFrame->ForEachControl([&](TVantoControl& a) {
        auto* edit = dynamic_cast<TVantoEdit*>(&a);
        if (!edit) return;
        if (edit->isAncestorOf(focusWidget()))
            isBehind = true;
        else if (edit->NumbersOnly && edit->Value() == 0 && edit->isVisible() && edit->isEnabled() && !edit->ReadOnly())
            (isBehind ? behind : before) += edit;
    });
    return behind.value(0, canEnd ? nullptr : before.value(0));
}

void TPopUpWindow::keyPressEvent(QKeyEvent* aEvent) {
    switch (aEvent->key()) {
        case Qt::Key_Return:
        case Qt::Key_Enter: {  // where there is nothing to confirm it closes, but it never stops a run
            if (auto* next = fFrame ? NextZero() : nullptr) return next->Edit().setFocus(Qt::TabFocusReason);
            const auto* button = fFrame ? ButtonOf(*fFrame, MrCancel) : nullptr;
            return Press(MrOk, button && button->key == QLatin1String("~Close") ? MrCancel : 0);
        }
        case Qt::Key_Escape:
            return reject();
        default:
            QWidget::keyPressEvent(aEvent);
    }
}

void TPopUpWindow::Press(int aResult, int aElse) {
    if (!fFrame) return;
    TVantoButton* button = ButtonOf(*fFrame, aResult);
    if (!button) button = ButtonOf(*fFrame, aElse);
    if (button) button->Raise(button->OnClick);
}
