#pragma once

#include <QTimer>

#include "TTestProgram.h"
#include "controls/TVantoEdit.h"
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "partslist/TBillOfMaterials.h"
#include "results/ResultTables.h"
#include "selection/TFilterManager.h"
#include "views/InputFrames.h"
#include "views/MainPages.h"
#include "views/PopUpForms.h"

// The program after the user has chosen a kind of drives. The question whether to save is answered at once.
class TLinearProgram : public TTestProgram {
protected:
    explicit TLinearProgram(
        TVantoRadioButton TFrameApplicationSelection::*aKind = &TFrameApplicationSelection::rbLinearDrives,
        TTestInstallation::TCatalogue aCatalogue = TTestInstallation::TCatalogue::Small)
        : TTestProgram(aCatalogue) {
        QObject::connect(&fAnswer, &QTimer::timeout, [this] {
            auto* question = dynamic_cast<TFormSaveDialog*>(gDialogFrame.data());
            if (!question) return;
            ++Questions;
            QTest::mouseClick(&(question->*Answer), Qt::LeftButton);
        });
        fAnswer.start(20);
        Start();
        Choose(aKind);
    }
    void ConfirmMessages() {  // from now on
        QObject::connect(&fConfirm, &QTimer::timeout, [] {
            if (auto* window = dynamic_cast<TFrameMessagesSmall*>(gDialogFrame.data()))
                QTest::mouseClick(&window->ButtonOK, Qt::LeftButton);
        });
        fConfirm.start(10);
    }
    static void Choose(TVantoRadioButton TFrameApplicationSelection::*aKind) {
        QTest::mouseClick(&(dynamic_cast<TFrameApplicationSelection&>(*gMainFrame).*aKind), Qt::LeftButton);
    }
    void Start() {
        Window->Start();
        EXPECT_TRUE(WaitFor([] { return dynamic_cast<TFrameApplicationSelection*>(gMainFrame.data()); }));
    }
    static TFrameLinearSystemParameter& Page() { return dynamic_cast<TFrameLinearSystemParameter&>(*gMainFrame); }
    static void Enter(TVantoEdit& aEdit, const char* aText) {
        aEdit.Edit().setFocus();
        aEdit.Edit().selectAll();
        QTest::keyClicks(&aEdit.Edit(), QString::fromLatin1(aText));
        QTest::keyClick(&aEdit.Edit(), Qt::Key_Return);
    }
    static bool WaitForCount() {
        return WaitFor([] { return gFilterManager->Selection().SystemFilterCount > 0; });
    }
    static void Show(int aPage) {
        EnableMainPage(aPage);
        gBroker->SetMessage(msgSelectMainTab, IndexOfMainPage(aPage));
    }
    static bool Simulate(int aPage = PgResults) {  // and show the results
        Show(aPage);
        return WaitFor([=] { return ActivePageId() == aPage && IsResultAvailable() && gPartsList->Count() > 0; });
    }

    int Questions = 0;
    TVantoButton TFormSaveDialog::*Answer = &TFormSaveDialog::btNo;

private:
    QTimer fAnswer, fConfirm;
};
