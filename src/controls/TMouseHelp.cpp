#include "controls/TMouseHelp.h"

#include <QApplication>

TMouseHelp::TMouseHelp(std::function<void(TVantoControl*, THelpMsg)> aShow) : fShow(std::move(aShow)) {
    qApp->installEventFilter(this);
}

TVantoControl* TMouseHelp::Control() const { return dynamic_cast<TVantoControl*>(fNow.data()); }

bool TMouseHelp::eventFilter(QObject* aObject, QEvent* aEvent) {
    if (!aObject->isWidgetType()) return false;
    auto* widget = static_cast<QWidget*>(aObject);
    switch (aEvent->type()) {
        case QEvent::Enter:
            Over(widget);
            break;
        case QEvent::Leave:
            Over(widget->parentWidget());
            break;
        case QEvent::MouseMove:  // grids answer for the cell, but only after they have seen the event
            QMetaObject::invokeMethod(
                this, [this] { Tell(); }, Qt::QueuedConnection);
            break;
        default:
            break;
    }
    return false;
}

void TMouseHelp::Over(QWidget* aWidget) {
    auto* control = ControlOf(aWidget);
    QWidget* const now = control ? control->self : nullptr;
    if (now == fNow) return;
    if (auto* old = Control()) old->Highlight(false);
    fNow = now;
    if (control && control->HasPartnersOrHelp()) control->Highlight(true);
    fNumber = -1;
    Tell();
}

void TMouseHelp::Tell() {
    auto* control = Control();
    const int number = control ? control->GetHelpMessage() : 0;
    if (number == fNumber) return;
    fNumber = number;
    if (fShow) fShow(control, THelpMsg(number));
}
