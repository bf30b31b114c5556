#include <gtest/gtest.h>

#include <QEventLoop>
#include <QTimer>
#include "Page.h"

// A page is replaced from an event of its own control: at once, or while a message of the handler waits for its answer.
TEST(Release, FromEveryEventOfItsOwn) {
    struct TCase {
        const char* name;
        std::function<void(TPage&, std::function<void()>)> set;
        std::function<void(TPage&)> act;
        bool mayWait = true;  // the toolkit itself doesn't survive it while it moves the focus
    };
    const auto key = [](QWidget& aWidget, Qt::Key aKey) { QTest::keyPress(&aWidget, aKey); };
    const TCase cases[] = {
        {"button", [](auto& p, auto f) { p.btReset.OnClick = f; }, [&](auto& p) { key(p.btReset, Qt::Key_Return); }},
        {"unit", [](auto& p, auto f) { p.edMass.BtnOnClick = f; },
         [](auto& p) { p.edMass.template findChild<QAbstractButton*>()->click(); }},
        {"unit by key", [](auto& p, auto f) { p.edMass.BtnOnClick = f; },
         [&](auto& p) { key(p.edMass.Edit(), Qt::Key_F4); }},
        {"typing", [](auto& p, auto f) { p.edMass.OnChange = f; }, [&](auto& p) { key(p.edMass.Edit(), Qt::Key_1); }},
        {"leaving", [](auto& p, auto f) { p.edMass.OnExit = f; },
         [](auto& p) {
             p.edMass.setFocus();
             p.btReset.setFocus();
         },
         false},
        {"enter key", [](auto& p, auto f) { p.edMass.OnExit = f; },
         [&](auto& p) { key(p.edMass.Edit(), Qt::Key_Return); }},
        {"step",
         [](auto& p, auto f) {
             p.edMass.SetScrollActive(true);
             p.edMass.OnChange = f;
         },
         [&](auto& p) { key(p.edMass.Edit(), Qt::Key_Up); }},
        {"item", [](auto& p, auto f) { p.cbFamily.OnClickCheck = f; }, [](auto& p) { p.cbFamily.GetItem(1)->click(); }},
        {"item by key", [](auto& p, auto f) { p.rbPosition.OnClickCheck = f; },
         [&](auto& p) {
             p.rbPosition.setFocus();
             key(p.rbPosition, Qt::Key_Space);
         }},
        {"tab", [](auto& p, auto f) { p.tabs.OnChange = [f](int, bool&) { f(); }; },
         [](auto& p) { QTest::mousePress(&p.tabs, Qt::LeftButton, {}, p.tabs.ItemRect(2).center()); }},
        {"after the tab", [](auto& p, auto f) { p.tabs.OnClick = f; }, [&](auto& p) { key(p.tabs, Qt::Key_End); }},
        {"combo box", [](auto& p, auto f) { p.comboCable.OnChange = f; },
         [&](auto& p) { key(p.comboCable, Qt::Key_Down); }},
        {"grid", [](auto& p, auto f) { p.grid.OnExecuteCellSelect = f; },
         [](auto& p) { QTest::mousePress(p.grid.viewport(), Qt::LeftButton, {}, p.grid.CellRect(1, 2).center()); }},
        {"header by key", [](auto& p, auto f) { p.grid.OnVantoGridFixedCellExt = [f](int, int) { f(); }; },
         [&](auto& p) {
             key(p.grid, Qt::Key_Up);
             key(p.grid, Qt::Key_Return);
         }},
        {"selecting a cell", [](auto& p, auto f) { p.grid.OnSelectCellExt = [f](int, int, bool&) { f(); }; },
         [&](auto& p) { key(p.grid, Qt::Key_Down); }},
        {"leaving the grid", [](auto& p, auto f) { p.grid.OnExitGridExt = f; },
         [](auto& p) {
             p.grid.setFocus();
             p.btReset.setFocus();
         },
         false},
    };
    for (const auto& c : cases)
        for (const bool waiting : {false, true}) {
            if (waiting && !c.mayWait) continue;
            const QPointer<TPage> page = new TPage;
            int calls = 0;
            c.set(*page, [&, page] {
                if (++calls > 1) return;
                if (!waiting) {
                    page->hide();
                    page->deleteLater();
                    return;
                }
                QEventLoop loop;
                QTimer::singleShot(0, &loop, [&] { page->deleteLater(); });
                QObject::connect(page, &QObject::destroyed, &loop, &QEventLoop::quit);
                loop.exec();
            });
            c.act(*page);
            EXPECT_EQ(calls, 1) << c.name;
            QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
            EXPECT_FALSE(page) << c.name;
        }
}

// What a page does while it goes reaches nobody: its focused edit isn't "left".
TEST(Release, GoesSilently) {
    int calls = 0;
    {
        TPage page;
        page.edMass.OnExit = page.grid.OnExitGridExt = [&] { ++calls; };
        page.edMass.setFocus();
        QTest::keyClicks(&page.edMass.Edit(), "1");
    }
    {
        TPage page;
        page.grid.OnExitGridExt = [&] { ++calls; };
        page.grid.setFocus();
        page.grid.SetEditing(true);
    }
    EXPECT_EQ(calls, 0);
}
