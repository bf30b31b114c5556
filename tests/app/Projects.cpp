/*
 * Drives the running program through menu actions, mouse clicks and typed keys, and checks that a
 * project survives being saved, opened, replaced and closed. The tests share the state of their
 * fixture: File is the name handed to the next save or open, Answer the button pressed when
 * unsaved changes are asked about, while Questions and Shown record what came up. A test therefore
 * sets File or Answer first, triggers a menu item, and then checks the records, the window title
 * and the global input objects. Counts and simulations finish in the event loop, so results are
 * read only after waiting for them.
 */
#include <QAction>
#include <QComboBox>
#include <QDir>
#include <QLineEdit>
#include <QTextEdit>
#include <QtEndian>
#include "TLinearProgram.h"
#include "core/TProgramStatus.h"
#include "database/IADSDatabase.h"
#include "interfaces/ICommonInputManager.h"
#include "model/TMotionTask.h"
#include "model/TProjectDataManager.h"
#include "motion/TMpManager.h"
#include "pages/TANAVIGATIONMANAGER.h"
#include "partslist/TPartslistMgr.h"
#include "views/FilterFrames.h"
#include "views/GuiProcedures.h"
#include "views/ResultFrames.h"
#include "views/TPopUp_Control.h"

using namespace Qt::Literals::StringLiterals;

// Project files, as the user's mouse and keyboard see them.
class Projects : public TLinearProgram {
protected:
    // Slots connected directly run before trigger() returns, so the effect can be checked on the
    // next line. The action has to exist under this object name. This method hides the one of the
    // base class, which needs its qualified name here.
    void Choose(const char* aMenuItem) { Window->findChild<QAction*>(QLatin1StringView(aMenuItem))->trigger(); }
    // Goes through item1, item2 and so on until a number isn't found, so a gap in the numbering
    // would end the list.
    QStringList RecentFiles() const {
        QStringList names;
        for (int i = 1; const auto* item = Window->findChild<QAction*>(u"item%1"_s.arg(i)); ++i) names += item->text();
        return names;
    }
    // Also false while there is no main frame, as the cast of a null pointer gives null.
    static bool IsStartPage() { return dynamic_cast<TFrameApplicationSelection*>(gMainFrame.data()); }
    // Moves the cursor of the shared result query, so later reads of its fields see the last row.
    // Callers simulate first, to have rows at all, and the id is set before the parts list is
    // built for it.
    static void ChooseLastResult() {
        gDatabase->GetResultQuery()->Last();
        gResultStatus_Input->SelectedSystemId = gDatabase->GetResultQuery()->Field_Get(u"SystemId"_s).GetAsInteger();
        gCommonInputManager->CreatePartsListHandling();
    }
    static QString Mass() { return Page().EdMaxMovedMass.Text(); }
    // InstallPath() has to end with a slash for the appended ".." to mean its parent. cleanPath()
    // resolves this and drops the slash at the end, so one is added again: "/x/app/" becomes
    // "/x/".
    const QString fFolder = QDir::cleanPath(Installation.InstallPath() + u".."_s) + u'/';
};

// Questions counts on through the whole test: three cancelled ways out, two saves that fail and
// one "no" make six.
TEST_F(Projects, AreNotLeftWithoutAQuestion) {
    ASSERT_TRUE(WaitForCount());
    Choose("MenuItemFileNew");  // nothing has been changed
    EXPECT_TRUE(IsStartPage());
    EXPECT_EQ(Questions, 0);

    // A new project begins on the start page. The page with the mass exists only after an
    // application has been chosen.
    QTest::mouseClick(&dynamic_cast<TFrameApplicationSelection&>(*gMainFrame).rbLinearDrives, Qt::LeftButton);
    Enter(Page().EdMaxMovedMass, "12");
    Answer = &TFormSaveDialog::BtCancel;
    // Whatever was tried, the question came exactly once more, and the window, the page and the
    // unsaved mass are still there.
    const auto stays = [&](int aQuestions) {
        EXPECT_EQ(Questions, aQuestions);
        EXPECT_TRUE(Window->isVisible());
        EXPECT_FALSE(IsStartPage());
        EXPECT_EQ(Mass(), u"12");
    };
    // close() returns false when the window has refused to close.
    EXPECT_FALSE(Window->close());
    stays(1);
    Choose("MenuItemFileNew");
    stays(2);
    Choose("MenuItemFileOpen");
    stays(3);
    Answer = &TFormSaveDialog::btOk;
    EXPECT_FALSE(Window->close());  // no name chosen
    stays(4);
    // The folder "missing" is never created, so the file can't be either.
    File = fFolder + u"missing/a.xpd"_s;
    EXPECT_FALSE(Window->close());  // can't be written
    stays(5);
    // value(0) gives an empty string if nothing was shown, so the check fails with its message
    // instead of reading past the end.
    EXPECT_TRUE(Shown.value(0).contains(File)) << qPrintable(Shown.join(u'|'));
    // A name that couldn't be written mustn't become that of the loaded project.
    EXPECT_EQ(gProjectDataManager->LoadedProject_File, QString());

    Answer = &TFormSaveDialog::btNo;
    EXPECT_TRUE(Window->close());
    EXPECT_EQ(Questions, 6);
}

TEST_F(Projects, ComeBackAsTheyWereSaved) {
    // The text from before is passed in so that waiting doesn't end on the hint of the former
    // inputs. At the start there is none, and {} lets through whatever hint is filled and without
    // dashes.
    const auto isCounted = [](const QString& aBefore) {  // and shown
        const QString hint = Page().LabelHintsContents.Text();
        return !hint.isEmpty() && hint != aBefore && !hint.contains(u"---"_s);
    };
    ASSERT_TRUE(WaitFor([&] { return isCounted({}); }));
    const QString before = Page().LabelHintsContents.Text();
    Enter(Page().EdMaxMovedMass, "12");
    ASSERT_TRUE(WaitFor([&] { return isCounted(before); }));
    // Kept for 12 kg, to be compared with the count after opening. The mass alone wouldn't show
    // that the filter was worked out anew.
    const int count = gFilterManager->Selection().SystemFilterCount;
    File = fFolder + u"drive.xpd"_s;
    Choose("MenuItemFileSave");
    EXPECT_TRUE(QFile::exists(File));
    EXPECT_TRUE(Window->windowTitle().endsWith(File)) << qPrintable(Window->windowTitle());
    Enter(Page().EdMaxMovedMass, "14");
    EXPECT_TRUE(WaitFor([&] { return Window->windowTitle().endsWith(File + u" (modified)"_s); }));

    // The 14 hasn't been saved, so opening asks once. That 12 comes back shows that the 14 was
    // dropped and didn't get into the file.
    Choose("MenuItemFileOpen");
    EXPECT_EQ(Questions, 1);
    EXPECT_EQ(Mass(), u"12");
    EXPECT_TRUE(gProgramStatus.fEnabledPages.contains(PgResults)) << "one click away";
    EXPECT_TRUE(WaitFor([&] { return gFilterManager->Selection().SystemFilterCount == count; }));
    EXPECT_TRUE(Window->windowTitle().endsWith(File)) << qPrintable(Window->windowTitle());

    // Starts the program anew with the project as its argument. It then has to pass the start page
    // without a click.
    Run({File});
    Window->Start();
    EXPECT_TRUE(WaitFor([] { return gMainFrame && !IsStartPage(); }));
    EXPECT_EQ(Mass(), u"12");
    // The file has been saved and opened several times but is listed once. The "&" makes the
    // number the key of the menu item.
    EXPECT_EQ(RecentFiles(), QStringList{u"&1 "_s + File});
    Enter(Page().EdMaxMovedMass, "16");  // what is simulated follows the inputs
    EXPECT_TRUE(WaitFor([] { return gMpManager->GetMpTableMaxMovingMass() == 16; }));
    Choose("MenuItemFileSave");
    // The same once more after a save, since saving mustn't cut the simulated mass off from the
    // input field.
    Enter(Page().EdMaxMovedMass, "17");
    EXPECT_TRUE(WaitFor([] { return gMpManager->GetMpTableMaxMovingMass() == 17; }));
    Choose("MenuItemFileSave");
    EXPECT_TRUE(Window->close());
    // Still the one question from opening over the 14. Closing straight after a save adds none.
    EXPECT_EQ(Questions, 1);
    EXPECT_TRUE(Shown.isEmpty()) << qPrintable(Shown.join(u'|'));
}

// The mass is far too large for the drives on offer, so the filter comes to zero. The file carries
// it into a fresh start, where the message has to name the 5000 kg.
TEST_F(Projects, SayWhenNoDriveFits) {
    Enter(Page().EdMaxMovedMass, "5000");
    File = fFolder + u"drive.xpd"_s;
    Choose("MenuItemFileSave");

    Run({File});
    Window->Start();
    ASSERT_TRUE(WaitFor([] { return gFilterManager->Selection().SystemFilterCount == 0; }));
    QString told;
    QTimer answer;
    // Answers from within the event loop, even if Show() hasn't returned yet. Every 10 ms it looks
    // for the message, and as long as there is none it does nothing. The text is copied before the
    // click, as the window may be gone afterwards.
    QObject::connect(&answer, &QTimer::timeout, [&] {
        auto* window = dynamic_cast<TFrameMessagesSmall*>(gDialogFrame.data());
        if (!window) return;
        told = window->MemoMessageSmall.Text();
        QTest::mouseClick(&window->ButtonOK, Qt::LeftButton);
    });
    answer.start(10);
    Show(PgResults);
    EXPECT_TRUE(WaitFor([&] { return told.contains(u"5000 kg"); })) << qPrintable(told);
}

TEST_F(Projects, AreSimulatedWithVoltagesThatControllersTake) {
    ASSERT_TRUE(WaitForCount());
    // Written straight into the input object, so no field has checked it before the project is
    // saved.
    gMotionTask_Input->ServoVoltageSinglePhase.Value = 300;  // on the filter page, which hasn't been left yet
    File = fFolder + u"drive.xpd"_s;
    Choose("MenuItemFileSave");
    Choose("MenuItemFileOpen");
    ConfirmMessages();
    ASSERT_TRUE(WaitForCount());
    Show(PgResults);
    // The results were asked for, but the program leads back to the page where the voltage is
    // entered.
    EXPECT_EQ(ActivePageId(), PgFilter);
}

// By another window or a colleague.
TEST_F(Projects, AreNotReplacedUnaskedWhenOthersHaveChangedThem) {
    File = fFolder + u"drive.xpd"_s;
    Choose("MenuItemFileSave");
    // One more byte at the end is enough to make the file differ from what this program wrote.
    QFile file(File);
    ASSERT_TRUE(file.open(QIODevice::Append) && file.write(" "));
    file.close();
    // A second name for the same file. Comparing names wouldn't reveal that saving there replaces
    // the changed contents.
    const QString link = fFolder + u"link.xpd"_s;
    ASSERT_TRUE(QFile::link(File, link));
    Enter(Page().EdMaxMovedMass, "12");
    // A save that went through takes "(modified)" out of the title, one that was refused leaves it
    // there.
    const auto isSaved = [&](const char* aMenuItem) {
        Choose(aMenuItem);
        return !Window->windowTitle().endsWith(u"(modified)");
    };
    // The same file is tried in three ways: by Save, by Save As under its own name, and by Save As
    // through the link. None may overwrite it while IsConfirmed is false.
    EXPECT_FALSE(isSaved("MenuItemFileSave"));
    EXPECT_FALSE(isSaved("MenuItemFileSaveAs"));
    File = link;
    EXPECT_FALSE(isSaved("MenuItemFileSaveAs"));
    IsConfirmed = true;
    EXPECT_TRUE(isSaved("MenuItemFileSave"));
    // After the confirmed save the file is again as this program wrote it, so the next save goes
    // through although nothing is confirmed any more.
    IsConfirmed = false;
    Enter(Page().EdMaxMovedMass, "13");
    EXPECT_TRUE(isSaved("MenuItemFileSave"));
}

// In each kind of field, and with what follows from it.
TEST_F(Projects, HoldWhatIsStillBeingTyped) {
    // The rows work on one project, one after the other: each value is saved and opened along with
    // those typed before it. A new row therefore also has to get along with the earlier ones.
    const struct {
        int Page, Tab;  // of the filter page or the parts list
        const char *Field, *Text;
    } fields[] = {
        {PgSystemParameter, 0, "EdExternalForceMax", "100"},
        {PgSystemParameter, 0, "EdCriticalAndTotalTime", "7"},
        {PgFilter, 0, "edServiceLifeDisplaceBS", "6000"},
        {PgFilter, 3, "edSinglePhaseValue", "225"},
        {PgFilter, 3, "comboMotContCableLength", "7"},
        {PgGuide, 0, "edMassDistanceYAxis", "20"},
        {PgMotionProfile, 0, "EdSelect", "300"},
        {PgProjectData, 0, "edCustomerNo", "4711"},
        {PgProjectData, 0, "edProjectRemarks", "two words"},
        {PgPartsList, 0, "edRequiredStrokeReserve", "10"},
        {PgPartsList, 1, "fg_AccessoriesGrid", "7"},
        {PgSystemParameter, 0, "edTempUser", "31"},
    };
    File = fFolder + u"typed.xpd"_s;
    ConfirmMessages();  // that the temperature isn't the usual one
    ASSERT_TRUE(WaitForCount());
    for (const auto& field : fields) {
        SCOPED_TRACE(field.Field);
        // Leads to the page and returns the widget that takes the keys: the editor inside a grid
        // cell, the line edit of a combo box, the focus proxy if there is one, or else the widget
        // itself. It is called again after opening, because the page may then be a new object.
        const auto find = [&]() -> QWidget& {
            // The parts list is there only after a simulation. EXPECT is used because ASSERT can't
            // return from a lambda that has a result.
            EXPECT_TRUE(field.Page != PgPartsList || Simulate());
            Show(field.Page);
            if (auto* page = dynamic_cast<TFrameMainFilter*>(gMainFrame.data()))
                page->TabGuiFilter.SetTabIndex(field.Tab);
            if (auto* page = dynamic_cast<TFrameMainPartsList*>(gMainFrame.data()))
                page->TabGuiPartsList.SetTabIndex(field.Tab);
            auto* widget = gMainFrame->findChild<QWidget*>(QLatin1StringView(field.Field));
            if (auto* grid = dynamic_cast<TVantoGrid*>(widget)) {  // the quantity of the first accessory
                constexpr int check = 0, quantity = 3;
                // Ticked only if it isn't yet. After opening, the tick comes with the project, and
                // another click would take it away.
                if (!grid->GetCheckboxValue(check, 1)) grid->ClickCell(check, 1);
                grid->SetCurrentCell(quantity, 1);
                for (int i = 0; i < 2; ++i) grid->ClickCell(quantity, 1);  // chooses the row, then the cell
                return *grid->findChild<QLineEdit*>();
            }
            auto* combo = dynamic_cast<QComboBox*>(widget);
            return combo ? *combo->lineEdit() : widget->focusProxy() ? *widget->focusProxy() : *widget;
        };
        QWidget& edit = find();
        // The _L1 literal compares the text, where two plain char pointers would compare
        // addresses. These steps aren't repeated after opening, so the field has to get its
        // reserve from the project.
        if (field.Field == "edRequiredStrokeReserve"_L1) {  // where the reserve can be typed
            ChooseLastResult();
            PartslistMgr().SelectOrderLength(-1);
            gBroker->SetMessage(msgUpdatePage);
        }
        Window->activateWindow();  // pop-ups have been open
        EXPECT_TRUE(QTest::qWaitForWindowActive(&*Window));
        edit.setFocus();
        // Selects the old contents, so that the typed text replaces them instead of being added.
        QTest::keyClick(&edit, Qt::Key_A, Qt::ControlModifier);
        QTest::keyClicks(&edit, QLatin1StringView(field.Text));
        // Saved by shortcut while the cursor is still in the field. A click elsewhere would end
        // the input first and hide the case this test is about.
        QTest::keyClick(&edit, Qt::Key_S, Qt::ControlModifier);
        EXPECT_TRUE(Window->windowTitle().endsWith(File)) << qPrintable(Window->windowTitle());

        Choose("MenuItemFileOpen");
        EXPECT_EQ(Questions, 0);
        ASSERT_TRUE(WaitForCount());
        const QWidget& opened = find();
        // Remarks are typed into a QTextEdit, which has no text(). For the other fields the cast
        // to a reference throws if the widget is no QLineEdit.
        const auto* text = dynamic_cast<const QTextEdit*>(&opened);
        EXPECT_EQ(text ? text->toPlainText() : dynamic_cast<const QLineEdit&>(opened).text(),
                  QLatin1StringView(field.Text));
    }
    // The force was typed in the first row, so this value has come through the saves and openings
    // of the eleven rows after it.
    EXPECT_EQ(gProductFilter_Input->MotorBrake, 4) << "as the force asks for";
}

TEST_F(Projects, KeepThePartsListOfTheirSystem) {
    const auto build = [] { gCommonInputManager->CreatePartsListHandling(); };
    // The whole list as one text, so that a changed length, item or quantity shows up in a single
    // comparison.
    const auto partsList = [] { return gPartsList->GetPartsListDataAsCSV().toStdString(); };
    ASSERT_TRUE(WaitForCount() && Simulate());
    ChooseLastResult();
    File = fFolder + u"drive.xpd"_s;
    Choose("MenuItemFileSave");
    const std::string first = partsList();

    // The user's choices begin here: a stroke reserve, then an accessory and its quantity of 3.
    PartslistMgr().SelectOrderLength(-1);
    gBroker->SetMessage(msgSetStrokeReserve, 0.01);
    PartslistMgr().UpdateOrderCodeWithLength();
    gPartsListData_Input->KindOfPartsList = TAvailablePagePartsList::PtAccessoriesAxis;
    gBroker->SetMessage(msgResetAccessories);
    PartslistMgr().GetSelectedAccessoriesList().SetSelectedItemIndex(0);
    gBroker->SetMessage(msgMarkAccessory);
    PartslistMgr().SetQuantity(*PartslistMgr().GetSelectedItem(), u"3"_s);
    EXPECT_TRUE(Window->windowTitle().endsWith(u"(modified)"));
    const std::string chosen = partsList();
    // Without a difference here, the comparisons further down would hold even if the choices were
    // lost.
    EXPECT_NE(chosen, first);
    // Building the list again for the same system has to keep the choices too, not only saving and
    // opening.
    build();
    EXPECT_EQ(partsList(), chosen);

    Choose("MenuItemFileSave");
    Choose("MenuItemFileOpen");
    EXPECT_EQ(Questions, 0);
    // Opening leaves the list empty. It is built by the next simulation, and only then can the
    // saved choices be put back into it.
    EXPECT_EQ(gPartsList->Count(), 0);
    ASSERT_TRUE(WaitForCount() && Simulate());
    EXPECT_EQ(partsList(), chosen);

    // Another language has nothing to write anew after a simulation that was cancelled.
    Show(PgSystemParameter);
    Enter(Page().EdMaxMovedMass, "10.1");
    ASSERT_TRUE(WaitForCount());
    Show(PgResults);
    // If the simulation were over already, the cancel message would have nothing to stop.
    ASSERT_TRUE(gNavigationManager->Simulation.IsRunning());
    gBroker->SetMessage(msgPopUpCancel);
    ASSERT_TRUE(WaitFor([] { return !gNavigationManager->Simulation.IsRunning(); }));
    WritePartsListAnew();
    // Neither the slightly larger mass nor the cancelled run may have cost the choices, so a
    // complete simulation has to bring the same text.
    ASSERT_TRUE(Simulate());
    EXPECT_EQ(partsList(), chosen);
}

TEST_F(Projects, KeepAStrokeReserveThatWasTypedForAnotherAxis) {
    // Searches from the first row and stops only at a match, so the results must contain a drive
    // whose type starts with the given digits.
    const auto choose = [](const QString& aDriveType) {  // the first result of this kind
        IQuery_Intf& results = *gDatabase->GetResultQuery();
        results.First();
        while (!results.Field_Get(u"DRV_TYP_MECHDATA"_s).GetAsString().startsWith(aDriveType)) results.Next();
        gResultStatus_Input->SelectedSystemId = results.Field_Get(u"SystemId"_s).GetAsInteger();
        gCommonInputManager->CreatePartsListHandling();
    };
    const auto isWrong = [] { return gPartsList->ItemFromPartslist(TPartsListComponent::PcAxis)->HasWrongLength(); };
    ASSERT_TRUE(WaitForCount() && Simulate());
    choose(u"11"_s);  // toothed belt
    gBroker->SetMessage(msgSetStrokeReserve, 0.01);
    PartslistMgr().UpdateOrderCodeWithLength();
    EXPECT_FALSE(isWrong());
    choose(u"12"_s);  // screws come without
    EXPECT_TRUE(isWrong());
    File = fFolder + u"reserve.xpd"_s;
    // The first round saves the reserve that doesn't suit the screw, and it must still be wrong
    // after opening. The second sets it to 0 before saving, and the error must stay away. So
    // isWrong() is true when doesWithout is false, and the reverse.
    for (const bool doesWithout : {false, true}) {
        if (doesWithout) {
            gBroker->SetMessage(msgSetStrokeReserve, 0);
            PartslistMgr().UpdateOrderCodeWithLength();
        }
        Choose("MenuItemFileSave");
        Choose("MenuItemFileOpen");
        ASSERT_TRUE(WaitForCount() && Simulate());
        EXPECT_NE(isWrong(), doesWithout);
    }
    // The 0 was meant for the screw only. Back on the toothed belt, its own reserve is there
    // again, with twice the 0.01 that was sent in the message.
    choose(u"11"_s);
    EXPECT_DOUBLE_EQ(gPartsList->ItemFromPartslist(TPartsListComponent::PcAxis)->StrokeReserve.Value, 0.02);
}

// The filter of the results and the drive among them belong to the project too.
TEST_F(Projects, KeepWhatIsChosenAmongTheResults) {
    const auto results = [] { return gDatabase->GetResultQuery()->RecordCount(); };
    // Rows count from 1, so select(left) takes the last one. Setting the row alone isn't taken as
    // a choice here, which is why the handler of the cell is called as well.
    const auto select = [](int aRow) {
        auto& grid = dynamic_cast<TResultFrame&>(*gMainFrame).VantoResultGrid;
        grid.SetSelectedRow(aRow);
        grid.OnExecuteCellSelect();
    };
    // A reference to the global filter, so the changes below take effect and the checks after
    // opening see what was loaded.
    TProductFilter_Input& filter = *gProductFilter_Res;
    ASSERT_TRUE(WaitForCount() && Simulate());
    const int all = results();
    gBroker->SetMessage(msgOpenResultFilter);
    filter.MotorTechnology = 1;
    filter.IsOptSizesAxis = false;
    filter.MotorSize.removeLast();
    filter.GearRatioAdd = QStringList{"---"};
    gBroker->SetMessage(msgActivateResultFilter20);
    gBroker->SetMessage(msgPopUpOk);
    // Fewer rows prove that the filter works. Otherwise the equal count after opening would say
    // nothing about it.
    ASSERT_TRUE(WaitFor([&] { return results() < all; }));
    const int left = results();
    // Makes sure that the last row, chosen now, and row 1, chosen at the end, are different
    // drives.
    ASSERT_GT(left, 2);
    select(left);
    // Both are copies, because opening the project fills the global objects again.
    const TResultStatus chosen = *gResultStatus_Input;
    const TProductFilter_Input saved = filter;
    File = fFolder + u"drive.xpd"_s;
    Choose("MenuItemFileSave");

    Choose("MenuItemFileOpen");
    EXPECT_EQ(Questions, 0);
    ASSERT_TRUE(WaitForCount() && Simulate());
    EXPECT_EQ(results(), left);
    EXPECT_EQ(filter.MotorTechnology, 1);
    EXPECT_EQ(filter.MotorSize, saved.MotorSize);
    EXPECT_EQ(filter.GearRatioAdd, saved.GearRatioAdd);
    EXPECT_EQ(gResultStatus_Input->SelMotNr_AllocElk, chosen.SelMotNr_AllocElk);
    EXPECT_EQ(gResultStatus_Input->SelZylNr_AllocElk, chosen.SelZylNr_AllocElk);
    // Putting back the filter and the drive isn't a change by the user. Choosing another row is
    // one, as the next lines check.
    EXPECT_TRUE(Window->windowTitle().endsWith(File)) << qPrintable(Window->windowTitle());
    select(1);
    EXPECT_TRUE(Window->windowTitle().endsWith(u"(modified)")) << qPrintable(Window->windowTitle());

    // A drive that can't do it any more is named once.
    ConfirmMessages();
    EXPECT_TRUE(Shown.isEmpty()) << qPrintable(Shown.join(u'|'));
    // Both rounds expect a total of one message: 60 kg brings it, and 59 kg mustn't add a second
    // for a drive that has been given up already.
    for (const char* mass : {"60", "59"}) {
        Show(PgSystemParameter);
        Enter(Page().EdMaxMovedMass, mass);
        ASSERT_TRUE(WaitForCount() && Simulate());
        EXPECT_EQ(Shown.filter(u"The result selected before"_s).size(), 1) << qPrintable(Shown.join(u'|'));
    }
}

// The program's own choices follow the inputs, those of the user stay.
TEST_F(Projects, LeaveOutOnlyWhatTheUserHasLeftOut) {
    const auto results = [] { return gDatabase->GetResultQuery()->RecordCount(); };
    // Goes to the page with the mass first, as Enter() needs its field, and returns only when both
    // the count and the simulation are through.
    const auto simulate = [](const char* aMass) {
        Show(PgSystemParameter);
        Enter(Page().EdMaxMovedMass, aMass);
        return WaitForCount() && Simulate();
    };
    const auto openAgain = [&] {
        Choose("MenuItemFileSave");
        Choose("MenuItemFileOpen");
    };
    const auto choose = [&](int aRange) {
        gProductFilter_Input->ProductStateRb = aRange;
        gBroker->SetMessage(msgFilterAndDataUpdate);
    };
    constexpr int core = 4, full = 36;
    ConfirmMessages();
    File = fFolder + u"drive.xpd"_s;

    // The first result is the program's own choice. When the mass jumps from 5 to 60, the list has
    // to begin at its first row again instead of looking for the former drive.
    for (const char* mass : {"5", "60"}) {
        ASSERT_TRUE(simulate(mass));
        EXPECT_EQ(ListedValue(u"Sequ_No"_s).GetAsInteger(), 1) << "nobody has chosen a result";
    }
    Show(PgSystemParameter);
    Enter(Page().EdMaxMovedMass, "5");
    // The project is saved with 5 kg while the results are still those of 60 kg. Opening it
    // mustn't turn their first row into a choice of the user, which would bring a message when it
    // no longer fits.
    openAgain();  // not simulated yet
    ASSERT_TRUE(simulate("60"));
    EXPECT_EQ(ListedValue(u"Sequ_No"_s).GetAsInteger(), 1);
    EXPECT_TRUE(Shown.isEmpty()) << qPrintable(Shown.join(u'|'));
    gBroker->SetMessage(msgOpenResultFilter);
    gBroker->SetMessage(msgSetOptimalAxisSizes, 1);
    // The user opens the filter and takes all axis sizes there are, so nothing is left out,
    // however long the list is for this mass.
    gProductFilter_Res->AxisSize = gFilterManager->Results().AllResultAxisSizes;
    gBroker->SetMessage(msgActivateResultFilter20);
    gBroker->SetMessage(msgPopUpOk);
    ASSERT_TRUE(WaitFor([] { return !gPopUpControl->IsOpened_AnyPopUp(); }));
    const QStringList large = gProductFilter_Res->AxisSize;
    openAgain();
    choose(full);
    ASSERT_TRUE(simulate("5"));
    // The sizes saved at 60 kg are fewer than those possible at 5 kg. Taken literally, the saved
    // list would shut out the new sizes, though the user never deselected them.
    EXPECT_GT(gProductFilter_Res->AxisSize.size(), large.size());
    EXPECT_EQ(gProductFilter_Res->AxisSize.size(), gFilterManager->Results().AllResultAxisSizes.size());
    const int all = results();

    choose(core);
    ASSERT_TRUE(simulate("5"));
    EXPECT_LT(results(), all);
    // Saved before the next simulation, so the file holds the wide range together with a result
    // filter that stems from the narrow one. The count has to be that of the wide range.
    choose(full);
    openAgain();
    ASSERT_TRUE(simulate("5"));
    EXPECT_EQ(results(), all) << "the filter was that of other results";
    EXPECT_TRUE(Shown.isEmpty()) << qPrintable(Shown.join(u'|'));
}

// Another program writes it again.
TEST_F(Projects, OfTheExchangeFileAreNeverSavedThere) {
    auto& save = *Window->findChild<QAction*>(u"MenuItemFileSave"_s);
    // Nothing but its name makes this the exchange file, and it is recognised in lower case too.
    File = fFolder + u"vantocalctool.xpd"_s;
    Choose("MenuItemFileSave");
    Choose("MenuItemFileOpen");
    Enter(Page().EdMaxMovedMass, "12");
    // Even a changed input doesn't enable Save here. Save As under another name does, and the
    // project then belongs to that file.
    EXPECT_FALSE(save.isEnabled());
    File = fFolder + u"drive.xpd"_s;
    Choose("MenuItemFileSaveAs");
    EXPECT_TRUE(save.isEnabled());
    EXPECT_EQ(gProjectDataManager->LoadedProject_File, File);
}

// With the motor cable and the controller that the user has chosen, also at the next start of the program.
TEST_F(Projects, KeepTheChosenDrivePackage) {
    // Everything after the first "-FL": "X-FL+10E+C5DIO" gives "+10E+C5DIO".
    const auto ending = [] { return gPartsList->getItem(0)->ShownOrderCode().section(u"-FL"_s, 1); };
    Enter(Page().EdMaxMovedMass, "1");
    ASSERT_TRUE(WaitForCount() && Simulate());
    const auto package = gDatabase->CreateQuery();
    package->Query(
        u"SELECT SystemId FROM %1 WHERE CTL_Mode_ = 1 AND NUMMER_ALLOCELK IN (SELECT "
        "_NUMMER_ALLOCELK_AllocJqx FROM Alloc_Jqx)"_s.arg(gDatabase->GetZd_Result()->GetTableName()));
    ASSERT_GT(package->RecordCount(), 0);
    gResultStatus_Input->SelectedSystemId = package->Field_Get(u"SystemId"_s).GetAsInteger();
    gCommonInputManager->CreatePartsListHandling();
    EXPECT_EQ(ending(), u"+10E+C5DIO");
    IPartsListItem& item = *gPartsList->getItem(0);
    // A copy of the list, because the iterator found in it is still needed while the item it came
    // from is being replaced.
    const TPARTSLISTITEM::TList options = item.OrderCodeOptions;
    const auto option = std::ranges::find_if(options, [](auto& a) { return a->OrderCode().endsWith(u"+2.5E+C5LK"); });
    ASSERT_NE(option, options.end());
    PartslistMgr().ReplacePartsListItemWith(item, **option);
    File = fFolder + u"package.xpd"_s;
    // Switching counts as a change of the project, and the list shows the other view only after it
    // has been built again.
    const auto changeView = [] {
        PartslistMgr().SwitchPackageView();
        EXPECT_TRUE(gProjectDataManager->IsModifiedLoadedProject());
        gCommonInputManager->CreatePartsListHandling();
    };
    // The first round saves the package as one item, the second as its components. The view is
    // switched back after opening, so that the order code can be read in the same place. Run()
    // begins a new program each time, so the choice can only come from the file.
    for (const bool isSavedAsComponents : {false, true}) {
        if (isSavedAsComponents) changeView();
        Choose("MenuItemFileSave");
        Run();
        Start();
        Choose("MenuItemFileOpen");
        ASSERT_TRUE(WaitForCount() && Simulate());
        if (isSavedAsComponents) changeView();
        EXPECT_EQ(ending(), u"+2.5E+C5LK");
    }
}

TEST_F(Projects, BeginWithDataOfTheirOwn) {
    gProjectFile_Input->CustomerID = u"A"_s;
    gPartsListData_Input->Accessories_Loaded = QStringList{u"1<>1=A<>PcAxis"_s};
    Choose("MenuItemFileNew");
    ASSERT_TRUE(IsStartPage());
    // Both texts are joined, so one comparison shows that neither the customer nor the accessories
    // are left.
    EXPECT_EQ(gProjectFile_Input->CustomerID + gPartsListData_Input->Accessories_Loaded.join(u' '), QString());
    // What is entered before an application is chosen belongs to the new project already, and
    // choosing one mustn't clear it.
    gProjectFile_Input->CustomerID = u"B"_s;  // on the page of the project data, which is there already
    QTest::mouseClick(&dynamic_cast<TFrameApplicationSelection&>(*gMainFrame).rbLinearDrives, Qt::LeftButton);
    EXPECT_EQ(gProjectFile_Input->CustomerID, u"B");
    Choose("MenuItemFileNew");  // it was the wrong application
    TLinearProgram::Choose(&TFrameApplicationSelection::rbRotaryDrives);
    EXPECT_EQ(gProjectFile_Input->CustomerID, u"B");
    EXPECT_EQ(Questions, 1);
}

TEST_F(Projects, DontSufferFromTheSystemOfTheOneBefore) {
    ASSERT_TRUE(WaitForCount() && Simulate());
    // Enters the selected system as one without an order code, for example "7=99" for system 7.
    // The list has to be reset and built again to take notice.
    PartslistMgr().UndefinedOrdercodeList() += u"%1=99"_s.arg(gResultStatus_Input->SelectedSystemId);
    gPartsList->Reset();
    gBroker->SetMessage(msgCreatePartsList);
    ASSERT_NE(PartslistMgr().NoZylDueToPreference(), 0) << "it can't be ordered";
    EnableMainPage(PgGuide);
    EXPECT_TRUE(gProgramStatus.fEnabledPages.contains(PgGuide)) << "inputs can always be changed";
    // The new project must drop this state, or its filter page would stay locked because of a
    // system it doesn't contain.
    Choose("MenuItemFileNew");
    QTest::mouseClick(&dynamic_cast<TFrameApplicationSelection&>(*gMainFrame).rbLinearDrives, Qt::LeftButton);
    EXPECT_TRUE(gProgramStatus.fEnabledPages.contains(PgFilter));
    EXPECT_EQ(PartslistMgr().NoZylDueToPreference(), 0);
}

TEST_F(Projects, ThatCantBeOpenedLeaveThePresentOne) {
    Enter(Page().EdMaxMovedMass, "12");
    for (const char* contents : {"", "no project"}) {
        File = fFolder + u"other.xpd"_s;
        QFile file(File);
        // For the empty text the file isn't even created, so the first round opens a name that
        // doesn't exist. The second finds a file with the wrong contents.
        ASSERT_TRUE(!*contents || (file.open(QIODevice::WriteOnly) && file.write(contents) > 0));
        file.close();
        Shown.clear();
        Choose("MenuItemFileOpen");
        EXPECT_TRUE(Shown.value(0).contains(File)) << qPrintable(Shown.join(u'|'));
        EXPECT_EQ(Mass(), u"12");
        EXPECT_EQ(gProjectDataManager->LoadedProject_File, QString());
    }
}

TEST_F(Projects, RecentFiles) {
    // Twelve names leave eight, the newest first. The second "1" moves up instead of appearing
    // twice, "a&B" replaces "A&b" as case doesn't matter, and 0 and 2 drop out. A single "&" would
    // mark a shortcut key, so it is doubled in the menu.
    for (const char* name : {"0", "1", "2", "3", "4", "5", "6", "7", "8", "A&b", "1", "a&B"})
        Window->AddLastFileName(QLatin1StringView(name));
    EXPECT_EQ(RecentFiles(), (QStringList{"&1 a&&B", "&2 1", "&3 8", "&4 7", "&5 6", "&6 5", "&7 4", "&8 3"}));

    // The program has to let go of the table before it is overwritten. The next start must then
    // get by with an empty list and be able to fill it again.
    Window.reset();
    QFile table(fFolder + u"Vanto/Velmora/ZD_FileList.adt"_s);
    ASSERT_TRUE(table.open(QIODevice::WriteOnly) && table.write("damaged") > 0);
    table.close();
    Run();
    Start();
    EXPECT_EQ(RecentFiles(), QStringList());
    Window->AddLastFileName(u"new"_s);
    EXPECT_EQ(RecentFiles(), QStringList{"&1 new"});

    // Reads four bytes at offset 24, highest byte first. The result is 0 if the table can't be
    // opened.
    const auto changes = [&] {  // the file counts its transactions
        if (!table.open(QIODevice::ReadOnly) || !table.seek(24)) return 0u;
        const QByteArray count = table.read(4);
        table.close();
        return qFromBigEndian<quint32>(count.constData());
    };
    const quint32 before = changes();
    Window->AddLastFileName(u"newer"_s);
    // Adding a name takes a single transaction, however many entries have to move.
    EXPECT_EQ(changes(), before + 1);
}

// The steps of the motion and where the load sits belong to the project as the masses do.
TEST_F(Projects, KeepTheMovement) {
    ASSERT_TRUE(WaitForCount());
    Show(PgGuide);
    Enter(dynamic_cast<TFrameMainLinearGuide&>(*gMainFrame).edMassDistanceYAxis, "20");
    gMpManager->UpdateMpTableFieldSi(1, TMotionProfileGridColumns::MpColSpeed, 0.2);
    Show(PgMotionProfile);
    // Looked up at each call, since opening a project may replace the page and leave an older
    // reference dangling.
    const auto field = []() -> TVantoEdit& { return dynamic_cast<TFrameMainMotionProfile&>(*gMainFrame).EdSelect; };
    // Types without Return, so the value is still being edited when the next step begins.
    const auto type = [&](const char* aTarget) {
        field().Edit().selectAll();
        QTest::keyClicks(&field().Edit(), QString::fromLatin1(aTarget));
    };
    type("300");
    File = fFolder + u"steps.xpd"_s;
    Choose("MenuItemFileSave");  // in the middle of the input
    // Return now ends an input whose value is in the file already, so it mustn't mark the project
    // as modified.
    QTest::keyClick(&field().Edit(), Qt::Key_Return);
    Choose("MenuItemFileNew");
    EXPECT_EQ(Questions, 0) << "nothing has changed since";

    Choose("MenuItemFileOpen");
    // The 20 typed in the field is held as 0.02 in the input object.
    EXPECT_EQ(gMotionTask_Input->MassDistanceYAxis.Value, 0.02);
    Show(PgMotionProfile);
    EXPECT_EQ(gMpManager->ReadMpTableCellText(2, 3), u"300");
    EXPECT_FALSE(gMpManager->IsCellFaulty(int(TMotionProfileGridColumns::MpColSpeed), 4)) << "limits came later";
    type("250");
    QTest::keyClick(&field().Edit(), Qt::Key_Return);
    EXPECT_TRUE(Window->windowTitle().endsWith(u"(modified)")) << qPrintable(Window->windowTitle());
    gMpManager->BackupMpSteps();  // as after a simulation
    gMpManager->UpdateMpTableFieldSi(0, TMotionProfileGridColumns::MpColStroke, -0.1);
    // Leaves the page of the motion first. Ending up there again can then only come from asking
    // for the results.
    Show(PgSystemParameter);
    ConfirmMessages();
    Show(PgResults);
    EXPECT_EQ(ActivePageId(), PgMotionProfile) << "there is the fault";
    Choose("MenuItemFileNew");
    EXPECT_EQ(Questions, 1);
}
