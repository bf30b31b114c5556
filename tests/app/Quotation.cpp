/*
 * Starts the program with the arguments of a calling system and checks how it hands back a project
 * together with an output file. Each test begins with a running program in which the linear drives
 * are chosen. Apply() refreshes and returns the menu item that saves both files and closes the
 * window. Where something stands in the way, the tests expect a message, an open window and no
 * output file.
 */
#include <QAction>
#include <QDir>
#include <QMenu>

#include "TLinearProgram.h"
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "interfaces/THelpMessageData.h"
#include "model/TMotionTask.h"
#include "model/TResultStatus.h"
#include "partslist/TBillOfMaterials.h"

// The program as the quotation system starts it.
class Quotation : public TLinearProgram {
protected:
    // The members are initialised before this body runs, so the path of the output file can be
    // passed on as an argument.
    Quotation() {
        Run({"CALLER=KWB", "XMLOUTPATH=" + fOut});
        Start();
        Choose(&TFrameApplicationSelection::rbLinearDrives);
    }
    // The menu is never really opened here, so its signal is sent by hand. The program gets the
    // chance to update the item as it would for a user.
    QAction& Apply() {
        Q_EMIT Window->findChild<QMenu*>("MenuItemFile")->aboutToShow();
        return *Window->findChild<QAction*>("MenuItemExitAndApply");
    }
    // The order matters: fOut is built from fFolder, which therefore has to come first.
    const QString fFolder = QDir::cleanPath(Installation.InstallPath() + "..") + '/', fOut = fFolder + "out.xml";
};

TEST_F(Quotation, GetsProjectAndDocumentOrNeither) {
    EXPECT_TRUE(Apply().isVisible());
    // There is nothing to hand over before a simulation, so the item is shown but can't be used.
    EXPECT_FALSE(Apply().isEnabled());
    ASSERT_TRUE(WaitForCount() && Simulate());
    File = fFolder + "a.xpd";
    gMotionTask_Input->MovedMassMax.Value += 50;
    Apply().trigger();  // the drive is that of the former mass
    EXPECT_EQ(Shown, QStringList{"~msgInputsNewer"});
    EXPECT_FALSE(QFile::exists(File) || QFile::exists(fOut));
    // Takes back exactly the 50 added above, so the simulated drive matches the inputs again
    // without another simulation.
    gMotionTask_Input->MovedMassMax.Value -= 50;

    File.clear();
    Shown.clear();
    gPartsList->Clear();
    const auto axis = std::make_shared<IPartsListItem>();
    axis->TypeOfComponent = TPartsListComponent::PcAxis;
    // This axis has an order code but no part number yet, which is enough to be refused. The
    // message names the code.
    axis->SetOrderCode("VXJA-25");
    gPartsList->Add(axis);
    Apply().trigger();  // it can't be ordered
    EXPECT_TRUE(Shown.value(0).endsWith(" VXJA-25")) << qPrintable(Shown.join('|'));

    axis->PartNo = "8041234";
    const auto gear = std::make_shared<IPartsListItem>();
    gear->TypeOfComponent = TPartsListComponent::PcGear;
    gear->IsVantoCataloguePart = false;  // made to order: has no number, and nothing is left to choose
    gPartsList->Add(gear);
    QStringList messages;
    // From here on messages are collected in this list and no longer in Shown, which keeps its
    // single entry.
    gBroker->Actions[msgShowMessage] = [&](auto&) { messages += gHelpMessageData.MessageText; };
    // First only the length of the axis is wrong, then only the gear is invalid. The gear is the
    // second item, so its message has to name row 2.
    for (const bool isLengthWrong : {true, false}) {
        axis->ErrorMsgType = isLengthWrong ? RhStroke22 : 0;
        gear->InvalidPartsListItem = !isLengthWrong;
        Apply().trigger();
    }
    gear->InvalidPartsListItem = false;
    EXPECT_TRUE(messages.size() == 2 && messages[1].contains("~Row 2")) << qPrintable(messages.join('|'));

    // File has been empty since it was cleared above, so no name is given and nothing is written.
    Apply().trigger();  // the user cancels
    File = fFolder + "missing/a.xpd";
    Apply().trigger();
    // Entry 0 is still the message about the axis. Cancelling added none, so the failed save is
    // entry 1.
    EXPECT_TRUE(Shown.value(1).contains(File)) << qPrintable(Shown.join('|'));
    EXPECT_TRUE(Window->isVisible());
    EXPECT_FALSE(QFile::exists(fOut));

    File = fFolder + "a.xpd";
    Apply().trigger();
    EXPECT_FALSE(Window->isVisible());
    EXPECT_TRUE(QFile::exists(File) && QFile::exists(fOut));
    EXPECT_EQ(Shown.size(), 2) << qPrintable(Shown.join('|'));
}

// The exchange file is its own: the project goes back there without a question. If it can't, the user names another one.
TEST_F(Quotation, GetsItsOwnFileBack) {
    const QString folder = fFolder + "given/", given = folder + "VantoCalcTool.xpd";
    ASSERT_TRUE(QDir().mkpath(folder));
    ConfirmMessages();  // that the drive for 11 kg isn't among those for 12 kg
    File = given;
    Window->findChild<QAction*>("MenuItemFileSave")->trigger();
    // In the first round no other name is on offer, so the program can only close if it writes to
    // the given file by itself. In the second the folder vanishes after opening: one message
    // comes, and the project goes to other.xpd.
    for (const bool canBeWritten : {true, false}) {
        Run({"CALLER=KWB", "XMLOUTPATH=" + fOut});
        Start();
        File = given;
        Window->findChild<QAction*>("MenuItemFileOpen")->trigger();
        const char* mass = canBeWritten ? "11" : "12";
        Enter(Page().EdMaxMovedMass, mass);
        ASSERT_TRUE(WaitForCount() && Simulate());
        ASSERT_TRUE(canBeWritten || QDir(folder).removeRecursively());
        File = canBeWritten ? QString() : fFolder + "other.xpd";
        Apply().trigger();
        EXPECT_FALSE(Window->isVisible());
        EXPECT_EQ(Shown.size(), canBeWritten ? 0 : 1) << qPrintable(Shown.join('|'));
        QFile saved(canBeWritten ? given : File);
        ASSERT_TRUE(saved.open(QIODevice::ReadOnly));
        // The brackets on both sides make it the whole value, so 11 wouldn't be found in 110. The
        // mass differs in each round, which tells the new contents from those opened.
        EXPECT_TRUE(saved.readAll().contains(QByteArray("Name=\"dMaxMovedMass\">") + mass + '<'));
    }
}

TEST_F(Quotation, RefusesPathsOfAnotherSystem) {
    ASSERT_TRUE(WaitForCount() && Simulate());
    // A drive letter with either kind of slash, and a relative path with a backslash. The path is
    // set directly, which spares a new start for each.
    for (const char* path : {"C:\\temp\\out.xml", "C:/temp/out.xml", "temp\\out.xml"}) {
        Shown.clear();
        gProgramStatus.XmlOUTPath = path;
        Apply().trigger();
        EXPECT_TRUE(Shown.value(0).startsWith("Folder missing or wrong")) << path;
    }
    EXPECT_TRUE(Window->isVisible());
}

TEST_F(Quotation, AsksBeforeAnotherProjectOnly) {
    EXPECT_TRUE(Window->findChild<QAction*>("MenuItemFileSave")->isVisible());
    EXPECT_FALSE(Window->findChild<QAction*>("MenuItemFileSaveAs")->isVisible());
    // New and Open would replace the project, so each asks and, once cancelled, leaves the 12 in
    // place. Closing the window asks nothing, although the change is still unsaved.
    Answer = &TFormSaveDialog::BtCancel;
    Enter(Page().EdMaxMovedMass, "12");
    for (const char* item : {"MenuItemFileNew", "MenuItemFileOpen"}) Window->findChild<QAction*>(item)->trigger();
    EXPECT_EQ(Questions, 2);
    EXPECT_EQ(Page().EdMaxMovedMass.Text(), "12");
    EXPECT_TRUE(Window->close());
    EXPECT_EQ(Questions, 2);
}
