#include <gtest/gtest.h>

#include <QAccessible>
#include <QTest>
#include "controls/TRbCbButtonList.h"
#include "controls/TVantoButton.h"
#include "controls/TVantoComboBox.h"
#include "controls/TVantoEdit.h"
#include "controls/TVantoLabel.h"
#include "controls/TVantoPanel.h"
#include "controls/TVantoShapeEx.h"
#include "controls/TVantoTabSet2008.h"
#include "controls/VantoWidgets.h"
#include "core/ITranslateEngine.h"
#include "support/TTestWorld.h"
#include "views/InputFrames.h"
#include "views/TSampleFrame.h"

namespace {

// What a control needs in pixels; an invalid size: whatever it gets.
QSize NeededSize(TVantoControl& aControl) {
    const QFontMetrics metrics = aControl.self->fontMetrics();
    const auto text = [&](const QString& aText, int aWidth) {
        const int flags = aWidth ? Qt::TextWordWrap : 0;
        return metrics.boundingRect(QRect(0, 0, aWidth ? aWidth : 10000, 10000), flags, aText).size();
    };
    const int width = aControl.self->width();
    if (auto* label = dynamic_cast<TVantoLabel*>(&aControl); label && !label->text().isEmpty())
        return text(label->text(), label->wordWrap() ? width : 0);
    if (auto* button = dynamic_cast<TVantoButton*>(&aControl))
        return text(button->text(), width - 2 * int(button->CaptionMargin * button->Zoomfactor()));
    if (auto* item = dynamic_cast<TRbCbButton*>(&aControl)) {
        const double zoom = gResizeBroker.GetValue();
        return {0, int(item->NeedHeight(int(width / zoom), zoom) * zoom)};
    }
    if (auto* edit = dynamic_cast<TVantoEdit*>(&aControl))
        return text(edit->Text(), 0) + QSize(edit->BtnWidth() + 8, 0);
    if (auto* combo = dynamic_cast<TVantoComboBox*>(&aControl)) return text(combo->currentText(), 0) + QSize(24, 0);
    return {};
}

QString CaptionOf(const TVantoControl& a) {
    if (auto* label = dynamic_cast<const TVantoLabel*>(&a)) return label->text();
    if (auto* button = dynamic_cast<const QAbstractButton*>(&a)) return button->text();
    if (auto* text = dynamic_cast<const TVantoRichEdit*>(&a)) return text->Text();
    return a.key.isEmpty() ? QString() : QStringLiteral("another kind");
}

bool IsLine(const TVantoControl& a) { return a.slot == TVantoControl::TSlot::Line && a.org.h == 1; }

// The controls that show something, without panels and without parts of others.
QList<TVantoControl*> Shown(TFrameManager& aFrame) {
    QList<TVantoControl*> result;
    aFrame.ForEachControl([&](TVantoControl& a) {
        if (a.self->isVisible() && !a.self->size().isEmpty() && !dynamic_cast<TVantoPanel*>(&a)) result.append(&a);
    });
    return result;
}

QRect OnPage(const TVantoControl& a) { return {a.self->mapTo(a.self->window(), QPoint()), a.self->size()}; }

class Frames : public testing::TestWithParam<QString> {
protected:
    static void SetUpTestSuite() {
        SetApplicationLook();
        fWorld = std::make_unique<TTestWorld>();
        gTranslateEngine->SetLanguages({"ENGB", "DE"});
    }
    static void TearDownTestSuite() { fWorld.reset(); }
    inline static std::unique_ptr<TTestWorld> fWorld;
    static std::string Name(const TVantoControl& a) { return a.self->objectName().toStdString(); }
};

}  // namespace

TEST_P(Frames, ShowEverythingInBothLanguages) {
    TSampleFrame frame(GetParam());
    for (const int language : {0, 1})
        for (const double zoom : {1.0, 1.5}) {
            frame.Show(language, zoom);
            SCOPED_TRACE(testing::Message() << "language " << language << ", zoom " << zoom);
            const auto controls = Shown(frame.Page());
            frame.Page().ForEachControl([](TVantoControl& a) {
                EXPECT_FALSE(CaptionOf(a).contains('~')) << CaptionOf(a).toStdString() << " has no text";
                EXPECT_TRUE(a.key.isEmpty() || !CaptionOf(a).isEmpty()) << Name(a) << " shows nothing";
            });
            for (auto* control : controls) {
                const QRect place = control->self->geometry();
                const QSize need = NeededSize(*control);
                EXPECT_LE(need.width(), place.width() + 1) << Name(*control) << " is too narrow";
                EXPECT_LE(need.height(), place.height() + 1) << Name(*control) << " is too low";
                const QRect room = control->self->parentWidget()->rect();
                EXPECT_TRUE(room.contains(place)) << Name(*control) << " is cut off";
                for (auto* other : controls) {
                    if (other == control) break;
                    if (other->self->isAncestorOf(control->self) || IsLine(*control)) continue;
                    EXPECT_FALSE(OnPage(*control).intersects(OnPage(*other)))
                        << Name(*control) << " lies over " << Name(*other);
                }
            }
        }
}

TEST_P(Frames, TellScreenReadersWhatEveryInputIsCalled) {
    if (GetParam() == "TfrDebugFrame") return;  // for developers
    TSampleFrame frame(GetParam());
    frame.Show(0, 1);
    for (auto* control : Shown(frame.Page())) {
        QWidget* input = control->self->focusProxy() ? control->self->focusProxy() : control->self;
        if (!(input->focusPolicy() & Qt::TabFocus)) continue;
        const auto* told = QAccessible::queryAccessibleInterface(input);
        EXPECT_FALSE(told->text(QAccessible::Name).isEmpty()) << Name(*control);
        EXPECT_NE(told->role(), QAccessible::Client) << Name(*control);
        const auto* box = dynamic_cast<TVantoComboBox*>(control);
        EXPECT_TRUE(!box || told->text(QAccessible::Description).startsWith(box->currentText())) << Name(*control);
    }
}

// Tab goes through the page as it is read: block by block, down the rows.
TEST_P(Frames, TabReachesEveryInput) {
    TSampleFrame frame(GetParam());
    frame.Show(0, 1);
    frame.Window().activateWindow();
    QList<QWidget*> inputs, reached;
    for (auto* widget : frame.Page().findChildren<QWidget*>())
        if (widget->isVisible() && widget->isEnabled() && widget->focusPolicy() & Qt::TabFocus && !widget->focusProxy())
            inputs.append(widget);
    if (inputs.isEmpty()) return;
    for (inputs[0]->setFocus(); reached.size() < 200; QTest::keyClick(QApplication::focusWidget(), Qt::Key_Tab)) {
        auto* now = QApplication::focusWidget();
        ASSERT_TRUE(now);
        if (reached.contains(now)) break;
        if (!reached.isEmpty()) {
            const auto *control = ControlOf(now), *before = ControlOf(reached.last());
            const QRect from = OnPage(*before), to = OnPage(*control);
            EXPECT_TRUE(to.top() >= from.top() - 3 || to.left() >= from.right())
                << Name(*before) << " leads back to " << Name(*control);
        }
        reached.append(now);
    }
    for (auto* widget : inputs) EXPECT_TRUE(reached.contains(widget)) << "Tab misses " << Name(*ControlOf(widget));
}

// The first event replaces the page; whatever comes after it reaches nobody.
TEST_P(Frames, GoInTheirOwnEvents) {
    TSampleFrame frame(GetParam());
    frame.Show(0, 1);
    gMainFrame = &frame.Page();
    if (&frame.Frame() != &frame.Page()) gSubFrame = &frame.Frame();
    int events = 0;
    const auto release = [&events] {
        ++events;
        TFrameManager::Release(gMainFrame);
    };
    QList<std::function<void()>> acts;
    frame.Page().ForEachControl([&](TVantoControl& a) {
        if (auto* button = dynamic_cast<TVantoButton*>(&a)) {
            button->OnClick = release;
            acts.append([button] { button->click(); });
        } else if (auto* item = dynamic_cast<TRbCbButton*>(&a)) {
            item->OnClickCheck = release;
            acts.append([item] { item->click(); });
        } else if (auto* edit = dynamic_cast<TVantoEdit*>(&a); edit && !edit->ReadOnly()) {
            edit->OnChange = edit->OnExit = release;
            acts.append([edit] { QTest::keyClick(&edit->Edit(), Qt::Key_Backspace); });
        } else if (auto* tabs = dynamic_cast<TVantoTabSet2008*>(&a); tabs && tabs->Tabs().size() > 1) {
            tabs->OnClick = release;
            acts.append([tabs] { tabs->SetTabIndex(1); });
        }
    });
    for (const auto& act : acts) act();
    EXPECT_EQ(events, acts.isEmpty() ? 0 : 1);
    EXPECT_EQ(gMainFrame.isNull() && gSubFrame.isNull(), !acts.isEmpty());
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    gMainFrame = gSubFrame = nullptr;
}

INSTANTIATE_TEST_SUITE_P(All, Frames, testing::ValuesIn(TFrameManager::ClassNames()),
                         [](const auto& a) { return a.param.toStdString(); });

TEST(SharedBlocks, AreFoundInEveryFrameThatHasThem) {
    const TFrameLinearSystemParameter linear(nullptr);
    const TFrameRotSystemParameter rotary(nullptr);
    EXPECT_EQ(linear.Block<TAmbientBlock>(), &linear.Ambient);
    EXPECT_EQ(rotary.Block<TAmbientBlock>(), &rotary.Ambient);
    EXPECT_EQ(rotary.Block<TProductRangeBlock>(), nullptr);
}

TEST(Partners, OfOneQuantityLightUpAndExplainTheSame) {
    TFrameLinearSystemParameter page(nullptr);
    const auto isBlue = [](const TVantoLabel& a) { return a.palette().color(QPalette::WindowText) == cBlue; };
    page.Position.rbAssemblyPosAxialSelection.GetItem(1)->Highlight(true);
    EXPECT_TRUE(isBlue(page.Position.lbAssemblyPosAxial));
    EXPECT_EQ(page.Position.lbAssemblyPosAxial.GetHelpMessage(), 41);
    page.edRepetitionAccuracy.Highlight(true);
    EXPECT_TRUE(isBlue(page.LabelRepetitionAccuracy) && isBlue(page.LabelRepetitionAccuracyExt));
    EXPECT_TRUE(isBlue(page.Load.LabelAxisLoad));
    EXPECT_FALSE(isBlue(page.LabelMaxMovedMass));
}
