#include <QAction>
#include <QDir>
#include <QMenu>
#include <QMenuBar>
#include "TLinearProgram.h"
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "database/RunLock.h"
#include "interfaces/IVelmora.h"
#include "interfaces/THelpMessageData.h"
#include "model/TGLOBALPARAM.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TUserSettingsMgr.h"
#include "partslist/TBillOfMaterials.h"
#include "views/DialogFrames.h"
#include "views/FilterFrames.h"
#include "views/MainPages.h"
#include "views/TPopUp_Control.h"

using namespace Qt::Literals::StringLiterals;

class MenusAndPopUps : public TLinearProgram {
protected:
    template<class F>
    F& Open(const char* aMenuItem) {
        Window->findChild<QAction*>(QLatin1StringView(aMenuItem))->trigger();
        return dynamic_cast<F&>(*gDialogFrame);
    }
    static bool IsClosed() {
        return WaitFor([] { return !gPopUpControl->IsOpened_AnyPopUp(); });
    }
};

TEST_F(MenusAndPopUps, SayWhatADisabledItemNeeds) {
    const auto reasons = [this] {
        QStringList texts;
        for (auto* menu : Window->menuBar()->findChildren<QMenu*>()) {
            emit menu->aboutToShow();
            for (const auto* item : menu->actions())
                if (item->isVisible() && !item->isSeparator() && !item->isEnabled())
                    texts += item->text().remove(u'&') + u'|' + item->toolTip();
        }
        return texts;
    };
    const QString recent = u"Recent projects|Recent projects: none"_s;
    EXPECT_EQ(reasons(), QStringList{recent});
    Window->findChild<QAction*>(u"MenuItemFileNew"_s)->trigger();
    EXPECT_EQ(reasons(), (QStringList{"Save|Select: Application", "Save as|Select: Application", recent,
                                      "Print|Select: Application"}));
}

// The papers show the steps, which follow it.
TEST_F(MenusAndPopUps, FinishWhatIsTyped) {
    Page().EdExternalForceMax.Edit().setFocus();
    QTest::keyClicks(&Page().EdExternalForceMax.Edit(), u"70"_s);
    Open<TFrameManager>("MenuItemFilePrint");
    EXPECT_EQ(gMotionProfileListMgr.getMpStepSI(0).RelativeForce(), -70);
}

TEST_F(MenusAndPopUps, ShowALanguageBeforeItIsChosen) {
    auto& form = Open<Tform_LanguageSettings>("MenuItemSettingsLanguageSelect");
    const auto texts = [&] {
        return QStringList{form.LabelMainTitle.text(), form.window()->windowTitle(), form.ButtonOK.text(),
                           form.ButtonCancel.text()};
    };
    const QStringList english = texts();
    QTest::mouseClick(form.pnLanguageContainer.GetItem(0), Qt::LeftButton);
    EXPECT_EQ(texts(), QStringList({"Sprache wählen", "Sprache wählen", "OK", "Abbrechen"}));
    QTest::keyClick(form.window(), Qt::Key_Escape);
    ASSERT_TRUE(IsClosed());
    EXPECT_EQ(gUserSettingsMgr->LanguageCode(), 1);
    auto& again = Open<Tform_LanguageSettings>("MenuItemSettingsLanguageSelect");
    EXPECT_EQ(again.LabelMainTitle.text(), english[0]);
}

TEST_F(MenusAndPopUps, DeleteOnlyTheFoldersOfOtherVersions) {
    const QDir user(gVelmora->LocalUserPath()), elsewhere(Installation.InstallPath() + u"../elsewhere"_s);
    for (const auto* name : {"V0.9.0", "V1.0.0.3/Tables", "V11.0.0", "temp_installfolder"})
        ASSERT_TRUE(user.mkpath(name));
    ASSERT_TRUE(elsewhere.mkpath(u"inside"_s) && QFile::link(elsewhere.path(), user.filePath(u"V0.8.0"_s)));
    auto& form = Open<Tform_PathInfo>("MenuItemSettingsLocalpath");
    EXPECT_EQ(form.ListBox1.Items(), QStringList({"V0.8.0", "V0.9.0", "V1.0.0.3", "V11.0.0"}));
    EXPECT_FALSE(form.btDelete.isEnabled());
    form.ListBox1.selectAll();
    QTest::mouseClick(&form.btDelete, Qt::LeftButton);  // not confirmed
    EXPECT_EQ(form.ListBox1.count(), 4);

    IsConfirmed = true;
    const auto running = LockFile(user.filePath(u"V0.9.0/Run5.lock"_s));
    ASSERT_TRUE(running->tryLock(0));
    QTest::mouseClick(&form.btDelete, Qt::LeftButton);
    EXPECT_EQ(form.ListBox1.Items(), QStringList{"V0.9.0"});
    EXPECT_TRUE(Shown.value(0).endsWith(u"V0.9.0"_s)) << qPrintable(Shown.join(u'|'));
    EXPECT_EQ(user.entryList(QDir::Dirs | QDir::NoDotAndDotDot),
              QStringList({"temp_installfolder", "V0.9.0", "V1.0.0"}));
    EXPECT_TRUE(elsewhere.exists(u"inside"_s));
}

TEST_F(MenusAndPopUps, KeepTheProjectUntilTheyAreClosed) {
    gBroker->SetMessage(msgOpenMotionCalc);
    QTest::keyClick(gDialogFrame->window(), Qt::Key_Escape);
    for (const auto& leave : std::initializer_list<std::function<void()>>{
             [] { gBroker->SetMessage(msgSelectMainTab, 0); },
             [this] { Window->findChild<QAction*>(u"menuItemExpertTool"_s)->trigger(); }}) {
        leave();
        EXPECT_EQ(ActivePageId(), PgSystemParameter);
    }
    EXPECT_TRUE(IsClosed());
}

TEST_F(MenusAndPopUps, DontLoseTheSecondMessage) {
    const auto send = [](const QString& aText) {
        gHelpMessageData = {u"~Results"_s, {}, aText, TMsgHandlingType::MhInputValue};
        gBroker->SetMessage(msgShowMessage);
        gHelpMessageData.Init();
    };
    QStringList shown;
    QTimer answer;
    QObject::connect(&answer, &QTimer::timeout, [&] {
        auto* frame = dynamic_cast<TFrameMessagesSmall*>(gDialogFrame.data());
        if (!frame || shown.size() > 2) return;
        shown += frame->MemoMessageSmall.Text();
        if (shown.size() == 1) send(u"B"_s);
        QTest::keyClick(frame->window(), shown.size() == 1 ? Qt::Key_Return : Qt::Key_Escape);
    });
    answer.start(0);
    send(u"A"_s);
    EXPECT_EQ(shown, (QStringList{"A", "B"}));
    EXPECT_FALSE(gPopUpControl->IsOpened_AnyPopUp());
    answer.stop();

    // The second button leads to the enquiry.
    QTimer::singleShot(0, [] { dynamic_cast<TFrameMessagesSmall&>(*gDialogFrame).ButtonCancel.click(); });
    send(u"C"_s);
    EXPECT_TRUE(WaitFor([] { return dynamic_cast<TFramePrintDialog*>(gDialogFrame.data()); }));
}

TEST_F(MenusAndPopUps, DeleteAnUndefinedMountingKitOnRequest) {
    const auto kit = std::make_shared<TPARTSLISTITEM>();
    kit->TypeOfComponent = TPartsListComponent::PcMountingKit;
    gPartsList->Add(kit);
    for (const bool isDeleted : {false, true}) {
        QTimer::singleShot(0, [=] {
            auto& frame = dynamic_cast<TFrameMessagesSmall&>(*gDialogFrame);
            (isDeleted ? frame.ButtonCancel : frame.ButtonOK).click();
        });
        gHelpMessageData = {u"~MountingKit"_s, {}, u"?"_s, TMsgHandlingType::MhDeleteMountingKitInPartsList};
        gBroker->SetMessage(msgShowMessage);
        EXPECT_EQ(gPartsList->ItemFromPartslist(TPartsListComponent::PcMountingKit) == nullptr, isDeleted);
        EXPECT_EQ(gGlobalParam->DeleteNotDefinedMountingKits, isDeleted);
    }
}

TEST_F(MenusAndPopUps, ExplainARefusedInputOnce) {
    ASSERT_TRUE(WaitForCount());
    Enter(Page().edUsableLength, "0.5");
    EnableMainPage(PgResults);
    int shown = 0;
    QTimer answer;
    QObject::connect(&answer, &QTimer::timeout, [&] {
        if (!dynamic_cast<TFrameMessagesSmall*>(gDialogFrame.data())) return;
        ++shown;
        QTest::keyClick(gDialogFrame->window(), Qt::Key_Return);
    });
    answer.start(0);
    gBroker->SetMessage(msgSelectMainTab, IndexOfMainPage(PgResults));
    EXPECT_EQ(shown, 1);
    EXPECT_EQ(ActivePageId(), PgSystemParameter);
}

TEST_F(MenusAndPopUps, LeadExpertsToTheOrderCodes) {
    auto& item = *Window->findChild<QAction*>("MenuItemExpertFuncs");
    const auto isOffered = [&](bool aIsExpert) {
        gProgramStatus.IsVantoExpertUser = aIsExpert;
        emit Window->findChild<QMenu*>("MenuItemProgramSettings")->aboutToShow();
        return item.isVisible();
    };
    EXPECT_FALSE(isOffered(false));
    EXPECT_TRUE(isOffered(true));
    gBroker->SetMessage(msgSelectMainTab, IndexOfMainPage(PgFilter));
    const auto& tabs = dynamic_cast<TFrameMainFilter&>(*gMainFrame).TabGuiFilter;
    for (const int count : {5, 4}) {
        item.trigger();
        EXPECT_EQ(tabs.Tabs().size(), count);
    }
}
