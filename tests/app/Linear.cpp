#include <QAction>
#include <QRegularExpression>
#include <QTimer>
#include "TLinearProgram.h"
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "database/IADSDatabase.h"
#include "exchange/TSimulationThread.h"
#include "interfaces/ICommonInputManager.h"
#include "model/TResultStatus.h"
#include "results/ResultTables.h"
#include "views/DialogFrames.h"
#include "views/FilterFrames.h"
#include "views/MainPages.h"
#include "views/TDialogs.h"
#include "views/TPopUp_Control.h"

using namespace Qt::Literals::StringLiterals;

// The linear application, as the user's mouse and keyboard see it.
class Linear : public TLinearProgram {
protected:
    static QString Counts() { return Page().LabelHintsContents.Text(); }
};

TEST_F(Linear, ShowsHowManySystemsAreLeft) {
    ASSERT_TRUE(WaitForCount());
    const QString axes = QString::number(gFilterManager->Selection().ActuatorFilterCount) + u" Axes"_s;
    EXPECT_TRUE(WaitFor([&] { return Counts().contains(axes); }));
    const QString first = Counts();

    Enter(Page().EdMaxMovedMass, "60");
    EXPECT_TRUE(WaitFor([&] { return Counts() != first; })) << qPrintable(first);
}

TEST_F(Linear, ShowsWhatWasCountedWhileAPopUpWasOpen) {
    ASSERT_TRUE(WaitForCount() && WaitFor([] { return !Counts().contains(u"---"_s); }));
    const QString first = Counts();
    const int count = gFilterManager->Selection().SystemFilterCount;
    Enter(Page().EdMaxMovedMass, "60");
    gBroker->SetMessage(msgOpenUnitSettings);
    EXPECT_TRUE(WaitFor([&] { return gFilterManager->Selection().SystemFilterCount != count; }));
    gBroker->SetMessage(msgClosePopUp);
    EXPECT_TRUE(WaitFor([&] { return Counts() != first; }));

    Show(PgMotionProfile);
    gBroker->SetMessage(msgOpenUnitSettings);
    gBroker->SetMessage(msgUpdatePage);  // as a count does when it ends
    gBroker->SetMessage(msgClosePopUp);
    const auto* diagram = gMainFrame->findChild<QWidget*>(u"DiagramImage"_s);
    EXPECT_TRUE(diagram && diagram->isVisible());
}

TEST_F(Linear, ExplainsARefusedInputWithoutTheMouse) {
    ASSERT_TRUE(WaitForCount());
    Enter(Page().edUsableLength, "0");
    EXPECT_TRUE(WaitFor([] { return Counts().contains(u"1 mm <= Usable length"); }));
    Enter(Page().edUsableLength, "400");
    EXPECT_TRUE(WaitFor([] { return !Counts().contains(u"Usable length"); }));

    gBroker->SetMessage(msgSelectMainTab, IndexOfMainPage(PgFilter));
    auto& axis = dynamic_cast<TFrameLinearAxisFilter&>(*gSubFrame);
    QTest::keyClicks(&axis.edServiceLifeDisplaceBS.Edit(), u"99"_s);
    EXPECT_TRUE(WaitFor([&] { return axis.LabelHintsContents.Text().contains(u"<= Service life (ball screw) <= "); }));
}

TEST_F(Linear, IsUsedByKeyboard) {
    Page().EdMaxMovedMass.Edit().setFocus();
    QStringList stops;
    do {
        QTest::keyClick(Window->focusWidget(), Qt::Key_Tab);
        stops += Window->focusWidget()->objectName();
        ASSERT_NE(Window->focusWidget(), Window->centralWidget()) << qPrintable(stops.join(u' '));
    } while (Window->focusWidget() != &Page().EdMaxMovedMass.Edit() && stops.size() < 30);
    EXPECT_LT(stops.size(), 30) << qPrintable(stops.join(u' '));
}

TEST_F(Linear, SaysWhatBringsSystemsBack) {
    ASSERT_TRUE(WaitForCount());
    QString message;
    QTimer answer;
    QObject::connect(&answer, &QTimer::timeout, [&] {
        if (auto* window = dynamic_cast<TFrameMessagesSmall*>(gDialogFrame.data())) {
            message += window->MemoMessageSmall.Text();
            QTest::mouseClick(&window->ButtonOK, Qt::LeftButton);
        }
    });
    answer.start(50);
    const QRegularExpression offer(u"Max. moved mass <=? ([\\d.]+) kg"_s);
    const auto follow = [&](const char* aMass) {
        message.clear();
        Enter(Page().EdMaxMovedMass, aMass);
        EXPECT_TRUE(WaitFor([&] { return !message.isEmpty(); }));
        EXPECT_TRUE(message.contains(QString::fromLatin1(aMass) + u" kg"_s)) << qPrintable(message);
        EXPECT_EQ(gFilterManager->Selection().SystemFilterCount, 0);

        const QString mass = offer.match(message).captured(1);
        message.clear();
        Enter(Page().EdMaxMovedMass, mass.toUtf8().constData());
        EXPECT_TRUE(WaitForCount()) << qPrintable(mass);
        EXPECT_EQ(message, QString());
        return mass.toDouble();
    };
    const double gantry = follow("500");
    auto* cantilever = Page().rbAxisConstructionType.GetItem(1);
    QTest::mouseClick(cantilever, Qt::LeftButton, {}, QPoint(8, cantilever->height() / 2));
    EXPECT_TRUE(WaitForCount());  // its families and limits are read
    EXPECT_LT(follow("200"), gantry);
}

TEST_F(Linear, EndsWhileItSimulates) {
    ASSERT_TRUE(WaitForCount());
    EnableMainPage(PgResults);
    gBroker->SetMessage(msgSelectMainTab, IndexOfMainPage(PgResults));
    ASSERT_TRUE(WaitFor([] { return TSimulationThread::IsRunning(); }));
    Window->close();
    Window.reset();
    EXPECT_FALSE(TSimulationThread::IsRunning());
}

TEST_F(Linear, ShowsTheNextResultAfterItHasToldOfALostOne) {
    ASSERT_TRUE(WaitForCount());
    const auto open = [](int aPage) {
        EnableMainPage(aPage);
        gBroker->SetMessage(msgSelectMainTab, IndexOfMainPage(aPage));
        return WaitFor([=] { return ActivePageId() == aPage && !gPopUpControl->IsOpened_AnyPopUp(); });
    };
    ASSERT_TRUE(open(PgResults));
    IQuery_Intf& results = *gDatabase->GetResultQuery();
    double slowest = 0;
    for (results.First(); !results.GetEof(); results.Next())
        if (const double time = results.Field_Get(u"TravelTime"_s).GetAsFloat(); time > slowest) {
            slowest = time;
            gResultStatus_Input->SelectedSystemId = results.Field_Get(u"SystemId"_s).GetAsInteger();
        }
    gCommonInputManager->CreatePartsListHandling();
    gResultStatus_Input->Choose();
    ASSERT_TRUE(open(PgSystemParameter));
    Enter(Page().Time.EdCriticalAndTotalTime, qPrintable(QString::number(slowest + 0.4 - 0.01)));  // with its pauses

    gDialogs = std::make_unique<TDialogs>();  // the real box, over the window of the simulation
    int boxes = 0;
    QTimer answer;
    QObject::connect(&answer, &QTimer::timeout, [&] {
        auto* box = dynamic_cast<TPopUpWindow*>(QApplication::activeModalWidget());
        if (!gProgramStatus.IsMessageDlgIsActive || !box) return;
        ++boxes;
        QTest::keyClick(box, Qt::Key_Return);
    });
    answer.start(50);
    ASSERT_TRUE(open(PgResults));
    EXPECT_EQ(boxes, 1);
    EXPECT_TRUE(LocateSelectedSystem(results));
    EXPECT_LT(results.Field_Get(u"TravelTime"_s).GetAsFloat(), slowest);
}

TEST_F(Linear, ReturnsToTheStartPage) {
    ASSERT_TRUE(WaitForCount());
    const auto* lifetime = Window->findChild<QAction*>(u"MenuItemSettingsLifetime"_s);
    EXPECT_EQ(lifetime->text().remove(u'&'), u"Service life (lead screw)");
    gBroker->SetMessage(msgSelectMainTab, 0);
    EXPECT_TRUE(dynamic_cast<TFrameApplicationSelection*>(gMainFrame.data()));
    EXPECT_EQ(gProgramStatus.ActivePageMain, 0);
    EXPECT_EQ(lifetime->text().remove(u'&'), u"Service life");
}

// The next field may be left while the limits are read.
TEST_F(Linear, KnowsTheLimitsOfTheMountingPosition) {
    ASSERT_TRUE(WaitForCount());
    const double& heaviest = gMotionTask_Input->MovedMassMax.Max;
    const double lying = heaviest;
    gMotionTask_Input->AssemblyPosAxial.Value = std::numbers::pi / 2;
    gBroker->SetMessage(msgFilterAndDataUpdate);
    Enter(Page().EdMaxMovedMass, "9");
    EXPECT_TRUE(WaitFor([&] { return heaviest < lying; })) << heaviest;

    QTest::mouseClick(Page().Position.rbAssemblyPosAxialSelection.GetItem(3), Qt::LeftButton, {}, QPoint(8, 8));
    Enter(Page().Position.edAssemblyPosAxial, "-45");
    EXPECT_DOUBLE_EQ(gMotionTask_Input->AssemblyPosAxial.Value, -std::numbers::pi / 4);
}
