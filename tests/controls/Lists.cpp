#include <gtest/gtest.h>

#include <QAbstractItemView>
#include <QAccessible>
#include <QMenu>
#include <QToolButton>
#include <QWheelEvent>
#include "../support/WaitFor.h"
#include "Page.h"
#include "core/Exceptions.h"

namespace {
struct ListTest : testing::Test {
    TPage page;
    TVantoCheckListBox& checks = page.cbFamily;
    TVantoRadioButtonList& radios = page.rbPosition;
};
}  // namespace

TEST_F(ListTest, KeyboardMovesAndChecks) {
    int clicks = 0;
    radios.OnClickCheck = checks.OnClickCheck = [&] { ++clicks; };
    radios.SetValue(0, true);
    page.edForce.setFocus();
    QTest::keyClick(&page.edForce.Edit(), Qt::Key_Tab);
    ASSERT_TRUE(radios.hasFocus());
    EXPECT_TRUE(page.testAttribute(Qt::WA_KeyboardFocusChange));  // the item shows it
    QTest::keyClick(&radios, Qt::Key_Down);
    EXPECT_EQ(radios.GetSelectedIndex(), 1);
    EXPECT_FALSE(radios.IsChecked(0));

    checks.ItemEnabled(1, false);
    checks.setFocus();
    page.setAttribute(Qt::WA_KeyboardFocusChange, false);  // so far by mouse
    QTest::keyClick(&checks, Qt::Key_Space);
    QTest::keyClick(&checks, Qt::Key_Down);  // over the disabled item
    EXPECT_TRUE(page.testAttribute(Qt::WA_KeyboardFocusChange));
    QTest::keyClick(&checks, Qt::Key_Space);
    EXPECT_EQ(checks.CheckedValues(), 1 + 4);
    EXPECT_EQ(clicks, 3);
}

TEST_F(ListTest, IsATabStopWhileThereIsSomethingToChoose) {
    const auto next = [&] {
        radios.setFocus();
        QTest::keyClick(&radios, Qt::Key_Tab);
        return ControlOf(QApplication::focusWidget())->self;
    };
    page.edAngle.hide();
    checks.DisableAll();
    EXPECT_EQ(next(), &page.comboCable);
    checks.ItemEnabled(2, true);
    EXPECT_EQ(next(), &checks);
    checks.SetVisible(2, false);
    EXPECT_EQ(next(), &page.comboCable);
}

TEST_F(ListTest, TellsReadersTheItemWithTheKeyboard) {
    checks.setFocus();
    QTest::keyClick(&checks, Qt::Key_Space);
    const auto heard = [&] {
        const auto* item = QAccessible::queryAccessibleInterface(&checks)->focusChild();
        return item->text(QAccessible::Name) + (item->state().checked ? " checked" : "") +
               (item->state().focused ? " focused" : "");
    };
    EXPECT_EQ(heard(), "A checked focused");
    QTest::keyClick(&checks, Qt::Key_Down);
    EXPECT_EQ(heard(), "B focused");
}

TEST_F(ListTest, TheWheelChangesNoChoice) {
    page.comboCable.SetItems({"One", "Two"});
    page.comboCable.SetItemIndex(0);
    page.comboCable.setFocus();
    const QPoint place = page.comboCable.rect().center();
    QWheelEvent down(place, page.comboCable.mapToGlobal(place), {}, {0, -120}, {}, {}, Qt::NoScrollPhase, false);
    QCoreApplication::sendEvent(&page.comboCable, &down);
    EXPECT_EQ(page.comboCable.ItemIndex(), 0);
}

TEST_F(ListTest, CodeRaisesNothingAndClicksDo) {
    int clicks = 0, delayed = 0;
    checks.OnClickCheck = radios.OnClickCheck = [&] { ++clicks; };
    checks.OnDelayChange = [&] { ++delayed; };
    checks.SetValue(0, true);
    radios.SetValue(2, true);
    radios.SetValue(1, true);
    EXPECT_EQ(radios.GetSelectedIndex(), 1);
    radios.SetValue(1, false);
    EXPECT_EQ(radios.GetSelectedIndex(), -1);
    checks.SetValue(9, true);
    checks.SetClick(-1);
    EXPECT_FALSE(checks.IsChecked(9));
    EXPECT_EQ(clicks, 0);

    checks.ItemEnabled(0, false);
    QTest::mouseClick(checks.GetItem(0), Qt::LeftButton);
    EXPECT_EQ(clicks, 0);
    checks.SetClick(0);  // works for a disabled item too, and leaves it disabled
    EXPECT_FALSE(checks.IsChecked(0));
    EXPECT_FALSE(checks.IsItemEnabled(0));
    QTest::mouseClick(checks.GetItem(1), Qt::LeftButton);
    EXPECT_EQ(checks.ItemIndex(), 1);
    EXPECT_EQ(clicks, 2);
    EXPECT_TRUE(WaitFor([&] { return delayed > 0; }));
    EXPECT_EQ(delayed, 1);
}

TEST_F(ListTest, MenuReportsPatterns) {
    QList<int> patterns;
    checks.OnSelectPopUpMenu = [&](int aPattern) { patterns << aPattern; };
    checks.PopUpActive = true;
    checks.SetFilterValues({"a=1", "b=4", "c=16"});
    checks.ItemEnabled(1, false);
    checks.CheckAllItems();
    checks.SetFilterValues({});
    checks.setFocus();
    QTest::keyClick(&checks, Qt::Key_End);
    QContextMenuEvent event(QContextMenuEvent::Keyboard, {}, {});
    QCoreApplication::sendEvent(&checks, &event);
    auto* menu = checks.findChild<QMenu*>();
    ASSERT_TRUE(menu);
    menu->actions()[0]->trigger();  // "only this"
    EXPECT_EQ(patterns, (QList<int>{-1, 4}));
    EXPECT_FALSE(checks.IsChecked(2));  // the handler decides what to do with it
}

TEST_F(ListTest, ItemsChangeAtRunTime) {
    const int y = page.comboCable.y();
    checks.AddItem("D", "family D").key = "~D";
    checks.SetValue(3, true);
    QCoreApplication::processEvents();
    EXPECT_GT(page.comboCable.y(), y);
    for (const auto& suffix : {" one", " two"})
        checks.Translate([&](const QString& aKey, bool, int) { return aKey + suffix; });
    EXPECT_EQ(checks.GetCaption(3), "~D two");
    EXPECT_EQ(checks.GetItem("family D")->Index_Item(), 3);
    checks.DeleteItem(0);
    EXPECT_TRUE(checks.IsChecked(2));
    checks.OnClickCheck = [&] { checks.SetItems({"X"}); };  // the clicked item goes
    QTest::mouseClick(checks.GetItem(0), Qt::LeftButton);
    QCoreApplication::processEvents();
    EXPECT_EQ(checks.Count(), 1);
    checks.Clear();
    EXPECT_EQ(checks.GetSelectedItem(), nullptr);
    EXPECT_EQ(checks.Count(), 0);
}

TEST_F(ListTest, ComboBoxKeepsItsChoiceWhenTranslated) {
    int changes = 0;
    auto& combo = page.comboCable;
    combo.OnChange = [&] { ++changes; };
    combo.SetItems({"~One", "~Two"});
    EXPECT_EQ(combo.ItemIndex(), -1);
    combo.SetItemIndex(1);
    for (const auto& language : {"en", "de"})
        combo.Translate([&](const QString& aKey, bool, int) { return aKey.mid(1) + language; });
    EXPECT_EQ(combo.currentText(), "Twode");
    EXPECT_EQ(changes, 0);
    QTest::keyClick(&combo, Qt::Key_Up);
    EXPECT_EQ(combo.ItemIndex(), 0);
    EXPECT_EQ(changes, 1);
}

TEST_F(ListTest, LongEntriesOfComboBoxesWrap) {
    auto& combo = page.comboCable;
    combo.SetItems({"short", QString("A long entry ").repeated(10)});
    combo.showPopup();
    QCoreApplication::processEvents();
    auto& rows = *combo.view();
    const QRect first = rows.visualRect(rows.model()->index(0, 0)), second = rows.visualRect(rows.model()->index(1, 0));
    EXPECT_GE(second.height(), first.height() * 3 / 2);
    const int needed = rows.fontMetrics().boundingRect(second, Qt::TextWordWrap, combo.itemText(1)).height();
    EXPECT_LE(needed, second.height());
    EXPECT_LE(second.width(), rows.viewport()->width());
    combo.hidePopup();
}

TEST_F(ListTest, SingleRadioButtonsOfOnePanelReleaseEachOther) {
    TVantoRadioButton speed("speed", page.block), force("force", page.block), elsewhere("elsewhere", page);
    TVantoCheckbox check("check", page.block);
    check.SetIsChecked(true);
    elsewhere.SetIsChecked(true);
    radios.SetValue(1, true);
    speed.SetIsChecked(true);
    force.click();
    EXPECT_FALSE(speed.IsChecked());
    EXPECT_TRUE(force.IsChecked() && check.IsChecked() && elsewhere.IsChecked() && radios.IsChecked(1));
}

TEST(Tabs, AskBeforeTheyChange) {
    TPage page;
    auto& tabs = page.tabs;
    QStringList events;
    bool allow = true;
    tabs.OnChange = [&](int aNew, bool& aAllow) {
        events << QString::number(aNew);
        aAllow = allow;
    };
    tabs.OnClick = [&] { events << "click"; };
    const auto click = [&](int aTab) { QTest::mouseClick(&tabs, Qt::LeftButton, {}, tabs.ItemRect(aTab).center()); };
    click(0);
    click(1);  // disabled
    allow = false;
    click(2);
    EXPECT_EQ(tabs.TabIndex(), 0);
    allow = true;
    QTest::keyClick(&tabs, Qt::Key_Right);  // over the disabled one
    EXPECT_EQ(tabs.TabIndex(), 2);
    EXPECT_EQ(events, QStringList({"0", "click", "2", "2", "click"}));
    events.clear();
    tabs.UpdatePages({"A", "B", "C", "D"}, {true, false, true, true});
    EXPECT_EQ(tabs.TabIndex(), 2);
    EXPECT_EQ(events, QStringList());
    tabs.SetTabIndex(3);
    tabs.SelectNext(true);
    EXPECT_EQ(tabs.TabIndex(), 0);
    EXPECT_THROW(tabs.SetTabIndex(4), TAKyrelException);
}

TEST(Tabs, TurnThePageWhenAScreenReaderPressesThem) {
    TPage page;
    auto& tabs = page.tabs;
    bool allow = true;
    tabs.OnChange = [&](int, bool& aAllow) { aAllow = allow; };
    tabs.SetTabIndex(0);
    const auto press = [&](int aTab) {
        auto* tab = QAccessible::queryAccessibleInterface(&tabs)->child(aTab);
        tab->actionInterface()->doAction(QAccessibleActionInterface::pressAction());
        QCoreApplication::processEvents();
        return tab->text(QAccessible::Name);
    };
    EXPECT_EQ(press(2), "Three");
    EXPECT_EQ(tabs.TabIndex(), 2);
    allow = false;
    press(0);
    EXPECT_EQ(tabs.TabIndex(), 2);
    EXPECT_EQ(tabs.currentIndex(), 2);
}

TEST(Tabs, ScrollWhenTheyDontFit) {
    QWidget page;
    TVantoTabSet2008 tabs("tabs", page, {0, 0, 300, 28});
    QStringList names;
    for (int i = 0; i < 12; ++i) names << QString("Page %1").arg(i);
    tabs.UpdatePages(names);
    gResizeBroker.SetMessage(1);
    page.show();
    QTest::mouseClick(tabs.childAt(290, 14), Qt::LeftButton);
    EXPECT_EQ(tabs.FirstIndex(), 1);
    EXPECT_EQ(tabs.TabIndex(), -1);
    tabs.SetTabIndex(11);
    EXPECT_FALSE(tabs.ItemRect(11).isEmpty());
    EXPECT_LT(tabs.ItemRect(11).right(), tabs.findChild<QToolButton*>()->x());
    tabs.SetTabIndex(0);
    EXPECT_EQ(tabs.FirstIndex(), 0);
}
