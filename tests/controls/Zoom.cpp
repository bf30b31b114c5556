#include <gtest/gtest.h>

#include <QImage>
#include <QLineEdit>
#include <QPainter>
#include <QScrollBar>
#include <cmath>
#include "Page.h"
#include "controls/TMouseHelp.h"
#include "controls/TVantoProgressbar.h"
#include "controls/VantoWidgets.h"

TEST(Zoom, RoundsHalfAwayFromZero) {
    for (const auto& [value, expected] : {std::pair{2.5, 3}, {-2.5, -3}, {2.4999, 2}, {0.0, 0}, {-0.4, 0}})
        EXPECT_EQ(RoundHalfAwayFromZeroInt(value), expected) << value;
}

TEST(Zoom, PlacesFollowTheFactor) {
    QWidget page;
    page.resize(600, 400);
    TVantoPanel panel("panel", page, {0, 0, 200, 50});
    TVantoLabel label("label", page, "", TVantoLabel::Text, {66, 10, 100, 20});
    TVantoLabel right("right", page, "", TVantoLabel::Text, {500, 0, 50, 20});
    right.orgRight = 100;
    TVantoImage still("still", page, {5, 5, 10, 10});
    still.ZoomAllowed = false;
    still.setGeometry(5, 5, 10, 10);
    TVantoImage made("made", page);
    made.setGeometry(20, 40, 60, 80);  // by code: its place counts as the design

    gResizeBroker.SetMessage(0.5);  // nobody could read it
    EXPECT_EQ(gResizeBroker.GetValue(), 0.5);
    EXPECT_EQ(label.geometry(), QRect(50, 8, 75, 15));
    EXPECT_EQ(made.geometry(), QRect(15, 30, 45, 60));

    gResizeBroker.SetMessage(1.5);
    EXPECT_EQ(label.x(), 99);
    EXPECT_EQ(label.font().pixelSize(), 17);  // 16.5
    EXPECT_EQ(still.geometry(), QRect(5, 5, 10, 10));

    panel.resize(300, 80);  // only the design counts
    page.resize(1200, 800);
    gResizeBroker.SetMessage(2);
    EXPECT_EQ(label.x(), 132);
    EXPECT_EQ(panel.geometry(), QRect(0, 0, 400, 100));
    EXPECT_EQ(right.x(), 1000);
    EXPECT_EQ(made.geometry(), QRect(40, 80, 120, 160));
    gResizeBroker.SetMessage(1);
}

// Controls come and go while the factor is announced.
TEST(Zoom, ListMayChangeDuringABroadcast) {
    struct TDoor : TVantoPanel {
        using TVantoPanel::TVantoPanel;
        void SetZoomfactor(double aFactor) override {
            TVantoPanel::SetZoomfactor(aFactor);
            if (then) std::exchange(then, {})();
        }
        std::function<void()> then;
    };
    QWidget page;
    const int before = gResizeBroker.getCount();
    TDoor door("door", page, {0, 0, 10, 10});
    auto goes = std::make_unique<TVantoPanel>("goes", page, Place{0, 0, 10, 10});
    TVantoPanel stays("stays", page, {10, 0, 10, 10});
    std::unique_ptr<TVantoPanel> comes;
    door.then = [&] {
        goes.reset();
        comes = std::make_unique<TVantoPanel>("comes", page, Place{0, 0, 10, 10});
        gResizeBroker.SetMessage(3);  // and even another factor
    };
    gResizeBroker.SetMessage(2);
    EXPECT_EQ(stays.x(), 20);
    EXPECT_EQ(gResizeBroker.getCount(), before + 3);
    gResizeBroker.SetMessage(1);
}

TEST(Rows, LieBelowEachOtherAndCloseGaps) {
    TPage page;
    const auto below = [&](const QWidget& aUpper, const QWidget& aLower) {
        return aLower.geometry().top() > aUpper.geometry().bottom();
    };
    for (const double zoom : {1.0, 1.3, 2.0}) {
        gResizeBroker.SetMessage(zoom);
        EXPECT_TRUE(below(page.heading, page.lbSection));
        EXPECT_EQ(page.line.geometry().bottom(), page.lbSection.geometry().bottom());
        EXPECT_TRUE(below(page.lbSection, page.edMass));
        EXPECT_TRUE(below(page.edMass, page.edForce));
        EXPECT_TRUE(below(page.edForce, page.rbPosition));
        EXPECT_TRUE(below(page.rbPosition, page.cbFamily));
        EXPECT_EQ(page.edMass.x(), page.comboCable.x());
        EXPECT_LT(page.lbMass.geometry().right(), page.edMass.x());
        // the angle stands in the line of the last item
        const auto* item = page.rbPosition.GetItem(2);
        const int line = item->mapTo(&page.block, QPoint(0, item->height() / 2)).y();
        EXPECT_NEAR(page.edAngle.geometry().center().y(), line, 1);
    }
    gResizeBroker.SetMessage(1);
    const int y = page.edForce.y(), section = page.lbSection.y();
    page.lbMass.SetCaption("A caption so long that it takes three lines beside its value, or at the very least two");
    QCoreApplication::processEvents();
    EXPECT_GT(page.edForce.y(), y);
    page.lbMass.hide();
    page.edMass.hide();
    QCoreApplication::processEvents();
    EXPECT_EQ(page.edForce.y(), y - TVantoPanel::RowHeight - TVantoPanel::Gap);
    page.heading.hide();
    QCoreApplication::processEvents();
    EXPECT_LT(page.lbSection.y(), section);
}

// A page that is shown comes to rest, and painting it places nothing.
TEST(Rows, PaintingNeverPlacesControls) {
    struct TCount : QObject {
        bool eventFilter(QObject*, QEvent* aEvent) override {
            paints += aEvent->type() == QEvent::Paint;
            layouts += aEvent->type() == QEvent::LayoutRequest || aEvent->type() == QEvent::Resize ||
                       aEvent->type() == QEvent::Move;
            return false;
        }
        int paints = 0, layouts = 0;
    } count;
    TPage page;
    page.rbPosition.SetCaption(1, "An item with a caption that doesn't fit into a single line of this list");
    page.cbFamily.GetItem(0)->SetBmp(QPixmap(100, 50));
    for (int i = 0; i < 20; ++i) QCoreApplication::processEvents();
    qApp->installEventFilter(&count);
    page.update();
    for (auto* widget : page.findChildren<QWidget*>()) widget->update();
    for (int i = 0; i < 20; ++i) QCoreApplication::processEvents();
    EXPECT_GT(count.paints, 20);
    EXPECT_EQ(count.layouts, 0);
    count.paints = 0;
    for (int i = 0; i < 20; ++i) QCoreApplication::processEvents();
    EXPECT_EQ(count.paints, 0);
}

TEST(MouseHelp, LightsUpPartnersAndTellsTheNumber) {
    TPage page;
    QList<int> told;
    TMouseHelp help([&](TVantoControl*, THelpMsg aNumber) { told << aNumber; });
    const auto enter = [](QWidget& aWidget) {
        QEnterEvent event({}, {}, {});
        QCoreApplication::sendEvent(&aWidget, &event);
    };
    const auto colour = [](QWidget& aWidget) { return aWidget.palette().color(QPalette::WindowText); };
    enter(page.edMass.Edit());
    EXPECT_EQ(colour(page.lbMass), cBlue);
    EXPECT_EQ(page.edMass.Edit().palette().color(QPalette::Text), cBlue);
    page.edForce.SetInvalidInput(true);
    enter(page.lbForce);
    EXPECT_EQ(colour(page.lbMass), QColor(Qt::black));
    EXPECT_EQ(page.edForce.Edit().palette().color(QPalette::Text), cRed);  // also while hovered
    enter(page.edForce.Edit());
    page.cbFamily.ItemEnabled(1, false);
    enter(*page.cbFamily.GetItem(1));
    enter(page);
    EXPECT_EQ(told, (QList<int>{42, 52, 55, 61, 0}));
}

TEST(ScrollBox, StaysWhenAPageGoesWithTheKeyboard) {
    TScrollBox box(nullptr);
    QWidget content;
    QLineEdit page(&content), other(&content);
    content.resize(900, 900);
    other.move(700, 700);
    box.setWidget(&content);
    box.resize(200, 200);
    box.show();
    box.activateWindow();
    ASSERT_TRUE(QTest::qWaitForWindowActive(&box));
    page.setFocus();
    page.hide();
    EXPECT_TRUE(other.hasFocus());
    EXPECT_EQ(box.horizontalScrollBar()->value(), 0);
    page.show();
    page.setFocus();
    QTest::keyClick(&page, Qt::Key_Tab);
    EXPECT_GT(box.horizontalScrollBar()->value(), 0);
}

TEST(SpinEdit, KeepsWhatItRefusesInRed) {
    QWidget window;
    VANTO(TVantoSpinEdit, ticks, window, 2, 10, {0, 0, 126, 22});
    QList<int> taken;
    ticks.OnChange = [&] { taken += ticks.Value(); };
    ticks.SetValue(5);
    ticks.selectAll();
    QTest::keyClicks(&ticks, "12\r");
    EXPECT_EQ(ticks.text(), "12");
    EXPECT_TRUE(ticks.InvalidInput());
    EXPECT_EQ(ticks.palette().color(QPalette::Text), cRed);
    EXPECT_EQ(taken, QList<int>());
    QTest::keyClick(&ticks, Qt::Key_Up);  // to the highest that it takes
    EXPECT_EQ(taken, QList<int>{10});
    EXPECT_EQ(ticks.palette().color(QPalette::Text), QColor(Qt::black));
}

TEST(Progressbar, ShowsItsPart) {
    QWidget page;
    TVantoProgressbar bar("bar", page);
    struct TCase {
        int min, max, position, percent;
    };
    for (const auto& c :
         {TCase{0, 8, 3, 38}, {0, 10, 12, 100}, {0, 0, 5, 0}, {7, 7, 7, 0}, {10, 20, 15, 50}, {0, 10, -1, 0}}) {
        bar.SetMinPos(c.min);
        bar.SetMaxPos(c.max);
        bar.SetPosition(c.position);
        EXPECT_EQ(bar.Percentage(), c.percent) << c.min << " " << c.max << " " << c.position;
        bar.grab();
    }
}

// Where the screen is scaled by a fraction, only the whole pixels of a control can be seen.
TEST(Outline, KeepsItsFourSides) {
    for (const double scale : {1.0, 1.25, 1.5, 1.75, 2.0})
        for (int offset = 0; offset < 4; ++offset) {
            QImage screen(100, 100, QImage::Format_RGB32);
            screen.fill(Qt::white);
            QPainter painter(&screen);
            const QPointF from = QPointF(offset, offset) * scale, to = QPointF(offset + 21, offset + 13) * scale;
            const QRect seen(QPoint(int(std::ceil(from.x())), int(std::ceil(from.y()))),
                             QPoint(int(to.x()) - 1, int(to.y()) - 1));
            painter.setClipRect(seen);
            painter.scale(scale, scale);
            painter.translate(offset, offset);
            DrawOutline(painter, {0, 0, 21, 13}, cRed);
            for (const QPoint side : {QPoint(seen.center().x(), seen.top()), QPoint(seen.center().x(), seen.bottom()),
                                      QPoint(seen.left(), seen.center().y()), QPoint(seen.right(), seen.center().y())})
                EXPECT_EQ(screen.pixelColor(side), cRed) << scale << " at " << offset;
        }
}
