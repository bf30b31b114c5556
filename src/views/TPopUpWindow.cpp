#include "views/TPopUpWindow.h"

#include <QKeyEvent>
#include <QScopedValueRollback>
#include <QScreen>
#include <QStyle>
#include "controls/TVantoButton.h"
#include "core/TProgramStatus.h"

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
}

void TPopUpWindow::Show(TFrameManager& aFrame) {
    fFrame = &aFrame;
    org = {0, 0, aFrame.DesignSize.width(), aFrame.DesignSize.height()};
}

QRect TPopUpWindow::Room() const {
    constexpr int frame = 4;
    const int title = style()->pixelMetric(QStyle::PM_TitleBarHeight);
    return screen()->availableGeometry().adjusted(frame, frame + title, -frame, -frame);
}

double TPopUpWindow::Fitting(double aFactor) const {
    if (!fShare.isEmpty() || !org.w || !org.h) return aFactor;
    const QSizeF room = Room().size();
    return std::min({aFactor, room.width() / org.w, room.height() / org.h});
}

void TPopUpWindow::ZoomContent(double aFactor) {
    const double factor = Fitting(aFactor);
    const QRect room = Room(), main = parentWidget() ? parentWidget()->window()->geometry() : room;
    if (fShare.isEmpty())
        setFixedSize(int(org.w * factor), int(org.h * factor));
    else
        setFixedSize(QSizeF(main.width() * fShare.width(), main.height() * fShare.height()).toSize());
    if (fFrame) fFrame->ForEachControl([=](TVantoControl& a) { a.SetZoomfactor(factor); });
    const QPoint place = main.center() - QPoint(width(), height()) / 2;
    move(qBound(room.left(), place.x(), qMax(room.left(), room.right() - width())),
         qBound(room.top(), place.y(), qMax(room.top(), room.bottom() - height())));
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

void TPopUpWindow::keyPressEvent(QKeyEvent* aEvent) {
    switch (aEvent->key()) {
        case Qt::Key_Return:
        case Qt::Key_Enter: {  // where there is nothing to confirm it closes, but it never stops a run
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
