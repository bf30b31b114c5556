#include "core/MessageIds.h"
#include "core/ProductFamilies.h"
#include "core/TBroker.h"
#include "database/IADSDatabase.h"
#include "help/TAHELPMESSAGES.h"
#include "model/TDataManager.h"
#include "model/TMotionTask.h"
#include "model/TUserSelected.h"
#include "partslist/TBillOfMaterials.h"
#include "results/ResultTables.h"
#include "results/StepDetails.h"
#include "views/Captions.h"
#include "views/DialogFrames.h"
#include "views/TPopUp.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;
using enum TResMpDetailHintType;

// How the selected system does each step of the motion: the movement, and what loads axis, guide and motor.
class TStepDetailsPopUp : public TPopUp {
public:
    TStepDetailsPopUp() : TPopUp(u"TFrameMotorAxisGuideDetails"_s, {0.95, 0.9}) {}
    void Created() override;
    void SetEvents() override;
    QString Title() const override { return u"~Details ~DrivingProfile"_s; }
    void Closed(int) override { gBroker->SetMessage(msgUpdatePage); }

private:
    struct TTab {
        QString Caption, Title;
        TDetailsTable (*Create)();  // null: the movement, in three tables
        std::optional<TResMpDetailHintType> Hint;
    };
    QList<TTab> fTabs;
    void ShowTab(int aTab);
};
POPUP(TStepDetailsPopUp)

void TStepDetailsPopUp::Created() {
    LocateSelectedSystemResult();
    const auto axis = gPartsList->ItemFromPartslist(TPartsListComponent::PcAxis);
    const auto motor = gPartsList->PartsListContains_Included(TPartsListComponent::PcMotor);
    const QString title = u"~Details ~DrivingProfile"_s;
    fTabs = {{u"~DrivingProfile"_s, title, nullptr, ResMpHintMp},
             {u"~Axis"_s, title + u": ~Axis"_s, CreateAxisDetails, {}}};
    if (axis && axis->IsBallScrew()) fTabs.last().Hint = ResMpHintAxis;  // on its mean forces
    if (axis && !IsRotary() && gDataManager->IsWithGuideCalculation())
        fTabs += {axis->GuideDesignation(), title + u": ~Guide"_s, CreateGuideDetails, ResMpHintServLife};
    fTabs += {GetMotorTechnologyKey(gDatabase->GetMotDat()->MotTypAsInteger()), title + u": ~Motor"_s,
              CreateMotorDetails, gPartsList->IsSystemWithStepperOrOrvane() ? ResMpHintMotor : ResMpHintServoMot};
    QStringList captions;
    for (const auto& tab : fTabs) captions += TranslateCapitalized(tab.Caption);
    auto& tabs = Form<TFrameMotorAxisGuideDetails>().TabsetDetailsMP;
    tabs.UpdatePages(captions);
    int& active = gUserSelected_Input->ActivePageDetailPhasesOfMP;
    if (active < 0 || active >= fTabs.size()) active = 0;
    tabs.FollowPage(active);
    ShowTab(active);
}

void TStepDetailsPopUp::SetEvents() {
    auto& tabs = Form<TFrameMotorAxisGuideDetails>().TabsetDetailsMP;
    tabs.OnClick = [this, &tabs] { ShowTab(gUserSelected_Input->ActivePageDetailPhasesOfMP = tabs.TabIndex()); };
}

// ---- its tables

// Each column has its share of the grid's width, also when that changes.
static void SetWidths(TVantoGrid& aGrid, const QList<int>& aShares) {
    constexpr int scrollBar = 16;
    const int all = std::accumulate(aShares.begin(), aShares.end(), 0);
    const auto fit = [&aGrid, aShares, all] {
        const int width = int(aGrid.width() / aGrid.Zoomfactor()) - scrollBar;
        for (int column = 0; column < aShares.size(); ++column)
            aGrid.SetColWidth(column, width * aShares[column] / all);
    };
    aGrid.SetColCount(int(aShares.size()));
    aGrid.OnCellsMoved = fit;
    fit();
}

// Unit at the bottom; a long designation goes on in the line of the comment.
static QString HeaderText(TTableHeader aHead, bool aHasComments) {
    constexpr int longest = 15;
    if (aHead.Comment.isEmpty() && aHead.Designation.size() > longest) {
        const auto gap = aHead.Designation.lastIndexOf(u' ', longest);
        aHead.Comment = aHead.Designation.mid(gap + 1);
        aHead.Designation.truncate(qMax(0, gap));
    }
    QStringList lines{aHead.Designation, aHead.Comment, aHead.Unit};
    if (!aHasComments) lines.removeAt(1);
    return lines.join(u'\n');
}

static void ShowTable(TVantoGrid& aGrid, const TDetailsTable& aTable, bool aHasComments = true) {
    using enum TDetailsRow::TKind;
    constexpr int top = 2, line = 14, gapHeight = 6;  // top: frame line of a cell
    // The widest tables have no room to spare: axes with a ball screw, and guides.
    static const QHash<int, QList<int>> narrow{{12, {5, 17, 7, 7, 7, 10, 7, 11, 11, 11, 11, 11}},
                                               {13, {5, 18, 7, 7, 7, 7, 7, 12, 12, 12, 12, 12, 12}}};
    const int columns = int(aTable.Header.size());
    const bool hasPhases = aTable.Rows.value(0).Kind == Phase;
    QList<int> shares(columns, 10);
    shares[0] = 5;
    if (hasPhases) shares[1] = 18;
    shares = narrow.value(columns, shares);
    aGrid.ClearGrid();
    aGrid.SetRowCount(int(aTable.Rows.size()) + 1);
    SetWidths(aGrid, shares);
    aGrid.SetFixedRowHeight(line * (aHasComments ? 3 : 2) + 6);
    for (int column = 0; column < columns; ++column)
        aGrid.SetCellObject(
            column, 0, {.Text = HeaderText(aTable.Header[column], aHasComments), .TextAlignment = Qt::AlignHCenter});
    aGrid.InterlineTitleRow = 0;
    for (int row = 1; const TDetailsRow& details : aTable.Rows) {
        const bool isCaption = details.Kind == Caption, isSum = details.Kind == Cycle || details.Kind == Total;
        if (isCaption) {  // the row before is free for its title
            aGrid.InterlineTitleRow = row - 1;
            aGrid.InterlineTitleText = {details.Cells[1].Text, aTable.MeanNote};
            aGrid.SetRowHeight(row - 1, TVantoGrid::DefaultRowHeight);
        }
        aGrid.SetRowHeight(row, details.Kind == Gap ? gapHeight
                                : isCaption         ? 2 * line + 6
                                                    : TVantoGrid::DefaultRowHeight);
        for (int column = 0; column < details.Cells.size(); ++column) {
            const TDetailsCell& cell = details.Cells[column];
            const bool isName = hasPhases && column == 1;
            QString text = cell.Text;
            if (isCaption) text = isName ? QString() : text.replace(u" ["_s, u"\n["_s).replace(u"/ "_s, u"/\n"_s);
            aGrid.SetCellObject(column, row,
                                {.Text = text,
                                 .TextAlignment = isName ? Qt::AlignLeft : Qt::AlignRight,
                                 .BackGroundColor = isCaption ? cNearWhite : Qt::white,
                                 .Bold = isCaption || isSum,
                                 .ProzBar = cell.IsBar,
                                 .ProzValue = cell.Ratio,
                                 .Percent100Color = cRed,
                                 .Boxline = isSum ? top : 0});
        }
        ++row;
    }
    aGrid.SetCurrentCell(0, 1);
}

void TStepDetailsPopUp::ShowTab(int aTab) {
    using enum TDocuType;
    auto& form = Form<TFrameMotorAxisGuideDetails>();
    const TTab& tab = fTabs[aTab];
    const bool isMovement = !tab.Create;
    ShowText(form.LabelMainTitle, tab.Title);
    const QString hint = tab.Hint ? TAHELPMESSAGES::CreateHelpMessageResMpDetails(*tab.Hint) : QString();
    form.lbHintsDetailsMP.SetCaption(QString(hint).remove(u'\r'));
    for (QWidget* widget : std::initializer_list<QWidget*>{&form.lbHeaderGrid1, &form.lbHeaderGrid2, &form.VantoGrid2,
                                                           &form.lbHeaderGrid3, &form.VantoGrid3})
        widget->setVisible(isMovement);
    form.VantoGrid1.org = isMovement ? Place{10, 28, -10, 150} : Place{10, 10, -10, -10};
    form.VantoGrid1.SetZoomfactor(form.VantoGrid1.Zoomfactor());
    dynamic_cast<TPopUpWindow&>(*form.window()).SetLeastHeight(isMovement ? 640 : 0);
    if (!isMovement) return ShowTable(form.VantoGrid1, tab.Create());
    ShowTable(form.VantoGrid1, CreateMotionDetails(DtMotionProfile), false);
    ShowTable(form.VantoGrid2, CreateMotionDetails(DtDynamicData));
    ShowTable(form.VantoGrid3, CreateMotionDetails(DtProductData));
}
