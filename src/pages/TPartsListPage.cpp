#include "core/MessageIds.h"
#include "interfaces/ICommonInputManager.h"
#include "model/TPartsListData.h"
#include "pages/PartsListSubPages.h"
#include "pages/TPage.h"
#include "partslist/TPartslistMgr.h"
#include "views/Captions.h"
#include "views/PartsListFrames.h"
#include "views/ResultFrames.h"
#include "views/TTab_Control.h"

using namespace Qt::Literals::StringLiterals;
using enum TAvailablePagePartsList;
using enum TPartsListComponent;

// What can be ordered for the selected system: its parts, their accessories, and what the order codes mean. Each has a
// tab; the sub-pages do their work themselves, as main pages do.
class TPartsListPage : public TFrameMainPartsList, public TPage {
public:
    using TFrameMainPartsList::TFrameMainPartsList;
    void Created() override;
    void SetEvents() override;
    void Begin() override { SubPage().Begin(); }
    void Update() override;

private:
    void OpenSubPage(int aTab);
    static TPage& SubPage() { return dynamic_cast<TPage&>(*gSubFrame); }
};
PAGE(TPartsListPage)

// ---- order codes, position by position

class TSystemDataPage : public TFrameSystemData, public TPage {
public:
    using TFrameSystemData::TFrameSystemData;
    void Update() override {
        const auto axis = gPartsList->ItemFromPartslist(PcAxis), motor = gPartsList->ItemFromPartslist(PcMotor);
        ShowText(LabelBlock1, axis ? axis->OrderCode() : QString());
        ShowText(LabelBlock2, motor ? motor->OrderCode() : u"~Motor ~integrated"_s);
        PanelBlock1.setVisible(bool(axis));  // a motor alone takes its place
        PanelBlock2.org.x = axis ? grid.block2.x : grid.block1.x;
        PanelBlock2.SetZoomfactor(PanelBlock2.Zoomfactor());
        reSysDataAxis.SetText(axis ? DescribeOrderCode(*axis) : QString());
        reSysDataMotor.SetText(motor ? DescribeOrderCode(*motor) : QString());
    }
};
PAGE(TSystemDataPage)

// ---- sub-pages

void TPartsListPage::Created() {
    TTab_Control::PartsList.Open(TabGuiPartsList);
    OpenSubPage(TTab_Control::PartsList.Active());
}

void TPartsListPage::SetEvents() {
    TabGuiPartsList.OnChange = [this](int aTab, bool& aIsAllowed) {
        aIsAllowed = ChangeSubPage([&] { OpenSubPage(aTab); }, msgUpdatePartsListPage);
        if (aIsAllowed) Begin();
    };
}

void TPartsListPage::OpenSubPage(int aTab) {
    TFrameManager *NewTPartsPage(QWidget*), *NewTAccessoriesPage(QWidget*);
    static const QHash<TAvailablePagePartsList, TMake> pages{{PtShowPartsList, NewTPartsPage},
                                                             {PtAccessoriesAxis, NewTAccessoriesPage},
                                                             {PtAccessoriesMotor, NewTAccessoriesPage},
                                                             {PtSystemData, NewTSystemDataPage}};
    const auto kind = TTab_Control::PartsList.GetTabIndex(aTab, TabGuiPartsList);
    gPartsListData_Input->KindOfPartsList = kind;
    TFrameManager::Release(gSubFrame);
    gSubFrame = pages[kind](&pnlPartsList);
    HideWhileEmpty(LabelHintsCaption, dynamic_cast<TSubPageFrame&>(*gSubFrame).LabelHintsContents);
    SubPage().Created();
    SubPage().SetEvents();
    gSubFrame->show();
}

void TPartsListPage::Update() {
    for (const auto page : {PtAccessoriesAxis, PtAccessoriesMotor})
        if (PartslistMgr().HasAccessories(page))
            TTab_Control::PartsList.EnablePage(TabGuiPartsList, page);
        else
            TTab_Control::PartsList.DisablePage(TabGuiPartsList, page);
    SubPage().Update();
}
