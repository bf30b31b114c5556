#include "database/IADSDatabase.h"
#include "model/TPartsListData.h"
#include "model/TResultStatus.h"
#include "pages/PagesWorld.h"
#include "partslist/PartsListActions.h"
#include "partslist/TPartslistMgr.h"
#include "views/PartsListFrames.h"
#include "views/ResultFrames.h"

namespace {

// The parts list of one of the results.
class PartsListPage : public PagesWorld {
protected:
    PartsListPage() {
        AddPartsListActions();
        GoTo(PgSystemParameter);
    }
    // Of the first system that fits, once the simulation has found it.
    static void Show(const QString& aCondition) {
        gFilterManager->ActivateFilterSystemIdList(FtSystemNow, false);
        GoTo(PgResults);
        ASSERT_TRUE(QTest::qWaitFor([] { return !gNavigationManager->Simulation.IsRunning(); }, 60000));
        const auto system = gDatabase->CreateQuery();
        system->Query("SELECT SystemId FROM " + gDatabase->GetZd_Result()->GetTableName() + " WHERE " + aCondition);
        ASSERT_GT(system->RecordCount(), 0) << qPrintable(aCondition);
        gResultStatus_Input->SelectedSystemId = system->Field_Get("SystemId").GetAsInteger();
        gCommonInputManager->CreatePartsListHandling();
        GoTo(PgPartsList);
        ASSERT_EQ(ActivePageId(), PgPartsList);
    }
    template<class F>
    static F& SubPage() {
        return dynamic_cast<F&>(*gSubFrame);
    }
    static TFramePartsListShow& Parts() { return SubPage<TFramePartsListShow>(); }
    static void Click(TVantoGrid& aGrid, int aCol, int aRow) {
        aGrid.ShowCell(aCol, aRow);
        QTest::mouseClick(aGrid.viewport(), Qt::LeftButton, {}, aGrid.CellRect(aCol, aRow).center());
    }
    static std::string Code(int aRow = 1) { return Parts().fg_PartsListGrid.GetTextValue(4, aRow).toStdString(); }
};

TEST_F(PartsListPage, TheOrderCodeFollowsTheReserveWhileItIsTyped) {
    Show("DRV_TYP_MECHDATA = '1111'");
    auto& reserve = Parts().edRequiredStrokeReserve;
    const struct {
        const char *Text, *Total;
        bool IsInvalid;
    } cases[] = {{"50", "600", false}, {"999", "2498", false}, {"1000", "2500", true}, {"0", "500", false}};
    for (const auto& c : cases) {
        reserve.Edit().selectAll();
        QTest::keyClicks(&reserve.Edit(), c.Text);
        EXPECT_EQ(Code(), std::string("VRZ-80-500-TB-KF-GK-") + c.Text + 'H');
        EXPECT_EQ(reserve.Text(), c.Text);
        EXPECT_EQ(Parts().edPartsListTotalDisplacement.Text(), c.Total);
        EXPECT_EQ(reserve.InvalidInput(), c.IsInvalid);
    }
}

TEST_F(PartsListPage, AnOptionTakesThePlaceOfThePart) {
    Show("DRV_TYP_MECHDATA = '1211'");
    auto& options = Parts().fg_OrderCodeOptionsGrid;
    ASSERT_EQ(options.RowCount(), 3);
    EXPECT_EQ(options.SelectedRow(), 1);
    const int changes = gPartsListData_Input->Changes;
    Click(options, 1, 2);
    EXPECT_TRUE(Code().ends_with("-0H-F1")) << Code();
    EXPECT_EQ(Code(), options.GetTextValue(1, 2).toStdString());
    EXPECT_EQ(Parts().fg_PartsListGrid.GetTextValue(1, 1), options.GetTextValue(0, 2));
    EXPECT_EQ(options.SelectedRow(), 2);
    EXPECT_GT(gPartsListData_Input->Changes, changes);
    Click(Parts().fg_PartsListGrid, 4, 2);
    EXPECT_EQ(Parts().fg_PartsListGrid.SelectedRow(), 2);
    EXPECT_EQ(Parts().LabelBlock1.isHidden(), gPartsList->getItem(1)->OrderCodeOptions.size() < 2);
}

}  // namespace
