#include "views/TFrameManager.h"

#include <QAction>
#include <QEvent>
#include <QLineEdit>
#include "controls/TVantoComboBox.h"
#include "controls/TVantoPanel.h"
#include "controls/VantoWidgets.h"

TFrameBlock::TFrameBlock(TVantoPanel& aIn) : in(aIn) {
    QWidget* widget = &aIn;
    while (widget && !dynamic_cast<TFrameManager*>(widget)) widget = widget->parentWidget();
    if (widget) static_cast<TFrameManager*>(widget)->fBlocks.append(this);
}

TFrameManager::TFrameManager(QWidget* aOwner, QSize aDesignSize) : QWidget(aOwner), DesignSize(aDesignSize) {
    hide();  // until all its controls are in place
    if (!aOwner) return;
    resize(aOwner->size());
    aOwner->installEventFilter(this);
}

bool TFrameManager::eventFilter(QObject* aObject, QEvent* aEvent) {
    if (aEvent->type() == QEvent::Resize && aObject == parentWidget()) resize(parentWidget()->size());
    return QWidget::eventFilter(aObject, aEvent);
}

void TFrameManager::resizeEvent(QResizeEvent*) {
    ForEachControl([](TVantoControl& a) { a.ParentResized(); });
}

void TFrameManager::Release(QPointer<TFrameManager>& aFrame) {
    const QPointer<TFrameManager> old = std::exchange(aFrame, nullptr);
    if (!old) return;
    for (auto* frame : {&gMainFrame, &gSubFrame, &gDialogFrame})
        if (*frame && (*frame == old || old->isAncestorOf(*frame))) frame->clear();
    old->ForEachControl([](TVantoControl& a) { a.silent = true; });
    old->hide();
    old->deleteLater();
}

static void NameByHeading(TVantoControl& aControl, const QString& aHeading) {
    aControl.SetSpokenName(aHeading, true);
    auto* combo = dynamic_cast<TVantoComboBox*>(&aControl);
    if (!combo) return;
    combo->SetSpokenHeading(aHeading);
    if (combo->lineEdit()) combo->lineEdit()->setAccessibleName(combo->accessibleName());
}

void TFrameManager::Translate(const TTranslate_Func& aTranslate) {
    QString heading;
    ForEachControl([&](TVantoControl& a) {
        a.Translate(aTranslate);
        const auto* label = dynamic_cast<TVantoLabel*>(&a);
        if (!a.spokenKey.isEmpty())
            a.SetSpokenName(aTranslate(a.spokenKey, false, -1));
        else if (dynamic_cast<TVantoGroupBox*>(&a))
            heading = aTranslate(a.key, false, -1);
        else if (!label)
            NameByHeading(a, heading);
        else if (label->LabelStyle() >= Title && label->LabelStyle() <= Section && !label->text().isEmpty())
            heading = label->key == QLatin1String("~hint") ? QString() : label->text();  // that names nothing else
    });
    QString accessKeys;
    for (auto* action : findChildren<QAction*>()) {  // of its menus; the first text is the key
        if (action->data().isNull()) action->setData(action->text());
        action->setText(WithAccessKey(aTranslate(action->data().toString(), false, -1), accessKeys));
    }
}

// Tab comes to aNext after aWidget, before it begins again at the window.
static bool IsBehind(const QWidget* aWidget, const QWidget* aNext) {
    const QWidget *window = aWidget->window(), *widget = aWidget;
    do widget = widget->nextInFocusChain();
    while (widget != aNext && widget != window);
    return widget == aNext;
}

void TFrameManager::OrderTabs() {
    QList<std::pair<QWidget*, Qt::FocusPolicy>> stops;
    for (auto* widget : findChildren<QWidget*>()) {  // in the order of their making, parents first
        // a list may get something to choose later, a text its content
        const bool isStop = widget->focusPolicy() & Qt::TabFocus || dynamic_cast<TRbCbButtonList*>(widget) ||
                            dynamic_cast<TVantoRichEdit*>(widget);
        if (isStop && !widget->focusProxy() && widget->window() == window())
            stops.append({widget, widget->focusPolicy()});
    }
    for (const auto& stop : stops) stop.first->setFocusPolicy(Qt::StrongFocus);  // the toolkit orders no others
    // Moves as little as possible: the toolkit leaves the frame of an edit where it was, and Tab would enter there.
    for (int i = 1; i < stops.size(); ++i)
        if (!IsBehind(stops[i - 1].first, stops[i].first)) setTabOrder(stops[i - 1].first, stops[i].first);
    for (const auto& [widget, policy] : stops) widget->setFocusPolicy(policy);
}

void Light(const QList<TVantoControl*>& aLeaders, const QList<TVantoControl*>& aFollowers) {
    for (auto* leader : aLeaders)
        for (auto* follower : aFollowers) leader->AttachObserved(*follower);
}
void Together(const QList<TVantoControl*>& aControls) {
    Light(aControls, aControls);
    const auto explained = std::find_if(aControls.begin(), aControls.end(), [](auto* a) { return !a->help.isEmpty(); });
    if (explained == aControls.end()) return;
    for (auto* control : aControls)
        if (control->help.isEmpty()) control->help = (*explained)->help.mid(0, 1);
}

void HideAll(std::initializer_list<TVantoControl*> aControls) {
    for (auto* control : aControls) control->self->hide();
}
