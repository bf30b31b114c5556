#include "TLinearProgram.h"
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "views/MainPages.h"
#include "views/TfrDebugFrame.h"

// The conditions that the page shows are those that the user's number comes from.
TEST_F(TLinearProgram, ExplainsItsCountToDevelopers) {
    EXPECT_FALSE(IsMainPageAvailable(PgDebug));
    Run({"APP=TEST"});
    Start();
    gBroker->SetMessage(msgSelectMainTab, IndexOfMainPage(PgDebug));
    EXPECT_EQ(Shown, QStringList{"Select an application for debugging"});
    Choose(&TFrameApplicationSelection::rbLinearDrives);
    ASSERT_TRUE(WaitForCount());
    gBroker->SetMessage(msgSelectMainTab, IndexOfMainPage(PgDebug));
    auto& frame = dynamic_cast<TfrDebugFrame&>(*gMainFrame);
    auto& tab = *frame.tabs[0];
    const auto click = [&](size_t aButton) { QTest::mouseClick(tab.buttons[aButton].get(), Qt::LeftButton); };
    click(2);  // all conditions
    click(0);
    EXPECT_EQ(tab.count.Text().toInt(), gFilterManager->Selection().SystemFilterCount);
    tab.list.SetValue(0, false);
    click(0);
    EXPECT_GT(tab.count.Text().toInt(), gFilterManager->Selection().SystemFilterCount);
}
