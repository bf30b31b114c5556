#include "reports/TReportPreview.h"

#include <QGraphicsItem>
#include <QGraphicsView>
#include <QKeyEvent>
#include <QScrollBar>
#include <QToolBar>
#include <QWheelEvent>
#include "controls/Look.h"
#include "core/ITranslateEngine.h"
#include "reports/TReportDocument.h"
#include "views/TDialogs.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

namespace {

constexpr double cGap = 6;  // mm between the sheets

class TSheet : public QGraphicsItem {
public:
    TSheet(const TReportDocument& aDocument, int aPage) : fDocument(aDocument), fPage(aPage) {}
    QRectF boundingRect() const override { return QRectF({}, fDocument.Pages[fPage].Size).adjusted(-1, -1, 1, 1); }
    void paint(QPainter* aPainter, const QStyleOptionGraphicsItem*, QWidget*) override {
        const QRectF sheet({}, fDocument.Pages[fPage].Size);
        aPainter->fillRect(sheet.adjusted(-0.3, -0.3, 0.3, 0.3), cSilver);
        aPainter->fillRect(sheet, Qt::white);
        fDocument.Paint(*aPainter, fPage);
    }

private:
    const TReportDocument& fDocument;
    const int fPage;
};

}  // namespace

TReportPreview::TReportPreview(const TReportDocument& aDocument, const QList<TCommand>& aCommands)
    : QDialog(DialogOwner(),
              Qt::Dialog | Qt::WindowTitleHint | Qt::WindowMaximizeButtonHint | Qt::WindowCloseButtonHint),
      fDocument(aDocument) {
    setWindowTitle(TranslateCapitalized(u"~Preview"_s));
    auto* scene = new QGraphicsScene(this);
    double y = 0;
    for (int i = 0; i < aDocument.Pages.size(); ++i) {
        auto* sheet = new TSheet(aDocument, i);
        const QSizeF size = aDocument.Pages[i].Size;
        sheet->setPos(-size.width() / 2, y);
        scene->addItem(sheet);
        fPlaces.append({sheet->pos(), size});
        y += size.height() + cGap;
    }
    fView = new QGraphicsView(scene);
    fView->setBackgroundBrush(cLightBlue);
    fView->setFrameShape(QFrame::NoFrame);
    fView->setFocusPolicy(Qt::NoFocus);
    fView->viewport()->installEventFilter(this);

    auto* bar = new QToolBar;
    const auto add = [&](const QString& aText, const QString& aTip, auto aDo) {
        bar->addAction(aText, this, aDo)->setToolTip(gTranslateEngine->Translate(aTip));
    };
    add(u"|◀"_s, u"~FirstPage"_s, [this] { ShowPage(0); });
    add(u"◀"_s, u"~PreviousPage"_s, [this] { ShowPage(Page() - 1); });
    bar->addWidget(fPageText = new QLabel);
    add(u"▶"_s, u"~NextPage"_s, [this] { ShowPage(Page() + 1); });
    add(u"▶|"_s, u"~LastPage"_s, [this] { ShowPage(int(fPlaces.size()) - 1); });
    bar->addSeparator();
    add(u"−"_s, u"~ZoomSmaller"_s, [this] { Zoom(0.8); });
    add(u"+"_s, u"~ZoomLarger"_s, [this] { Zoom(1.25); });
    add(u"↔"_s, u"~PageWidth"_s, [this] { ShowWhole(false); });
    add(u"↕"_s, u"~WholePage"_s, [this] { ShowWhole(true); });
    bar->addSeparator();
    for (const auto& [caption, command] : aCommands) add(TranslateCapitalized(caption), {}, command);
    add(TranslateCapitalized(u"~Close"_s), u"Esc"_s, [this] { reject(); });

    auto* layout = new QVBoxLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
    layout->setSpacing(0);
    layout->addWidget(bar);
    layout->addWidget(fView);
    if (const auto* window = parentWidget()) resize(window->size());
    connect(fView->verticalScrollBar(), &QScrollBar::valueChanged, this, &TReportPreview::UpdatePage);
    gPreview = this;
}

TReportPreview::~TReportPreview() { delete fView; }  // its scroll bar moves once more: the number must still be there

void TReportPreview::showEvent(QShowEvent* aEvent) {
    QDialog::showEvent(aEvent);
    ShowWhole(false);
    ShowPage(0);
}

void TReportPreview::Zoom(double aFactor) {
    const double zoom = std::clamp(fView->transform().m11() * aFactor, 0.5, 40.0);
    fView->setTransform(QTransform::fromScale(zoom, zoom));
}

void TReportPreview::ShowWhole(bool aPage) {
    if (fPlaces.isEmpty()) return;
    const int page = Page();
    const QSizeF size = fPlaces[page].size() + QSizeF(cGap, cGap);
    const double width = fView->viewport()->width() / size.width(),
                 height = fView->viewport()->height() / size.height();
    const double zoom = aPage ? std::min(width, height) : width;
    fView->setTransform(QTransform::fromScale(zoom, zoom));
    ShowPage(page);
}

void TReportPreview::ShowPage(int aPage) {
    if (aPage < 0 || aPage >= fPlaces.size()) return;
    const double half = fView->viewport()->height() / fView->transform().m22() / 2;
    fView->centerOn(0, fPlaces[aPage].top() - cGap / 2 + half);
    UpdatePage();
}

int TReportPreview::Page() const {
    const double middle = fView->mapToScene(fView->viewport()->rect().center()).y();
    const auto page = std::ranges::find_if(fPlaces, [&](const QRectF& a) { return a.bottom() + cGap > middle; });
    return qMax(0, qMin(int(page - fPlaces.begin()), int(fPlaces.size()) - 1));
}

void TReportPreview::UpdatePage() {
    fPageText->setText(u" %1 / %2 "_s.arg(fPlaces.isEmpty() ? 0 : Page() + 1).arg(fPlaces.size()));
}

void TReportPreview::keyPressEvent(QKeyEvent* aEvent) {
    if (aEvent->matches(QKeySequence::ZoomIn)) return Zoom(1.25);
    if (aEvent->matches(QKeySequence::ZoomOut)) return Zoom(0.8);
    switch (aEvent->key()) {
        case Qt::Key_PageUp:
            return ShowPage(Page() - 1);
        case Qt::Key_PageDown:
            return ShowPage(Page() + 1);
        case Qt::Key_Home:
            return ShowPage(0);
        case Qt::Key_End:
            return ShowPage(int(fPlaces.size()) - 1);
        default:
            QDialog::keyPressEvent(aEvent);
    }
}

bool TReportPreview::eventFilter(QObject* aObject, QEvent* aEvent) {
    if (aEvent->type() == QEvent::Wheel)
        if (auto* wheel = static_cast<QWheelEvent*>(aEvent); wheel->modifiers() & Qt::ControlModifier) {
            Zoom(wheel->angleDelta().y() > 0 ? 1.25 : 0.8);
            return true;
        }
    return QDialog::eventFilter(aObject, aEvent);
}
