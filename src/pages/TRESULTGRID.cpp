#include "pages/TRESULTGRID.h"

#include "core/MessageIds.h"
#include "core/Numbers.h"
#include "core/TBroker.h"
#include "core/TBusyCursor.h"
#include "core/TProgramStatus.h"
#include "core/Texts.h"
#include "database/IADSDatabase.h"
#include "help/ContextTexts.h"
#include "interfaces/ICommonInputManager.h"
#include "interfaces/IVelmora.h"
#include "model/TDataManager.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "model/TResultStatus.h"
#include "model/TUserSelected.h"
#include "model/TUserSettingsMgr.h"
#include "pages/TANAVIGATIONMANAGER.h"
#include "results/ResultTables.h"
#include "results/ResultTexts.h"
#include "views/ProductPictures.h"
#include "views/TAdapterFrame.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;
using enum TResultColumnType;

namespace {

constexpr int cMarked = 2, cNotMarked = 1;  // Selected in Zd_Result: for the comparison
const QString cNone = u"---"_s;

using TColumn = TRESULTGRID::TColumn;

bool IsLinear() { return !IsRotary(); }

QList<TColumn> Columns() {
    constexpr int axisSize = 218, directDrive = 2;
    const bool isLinear = IsLinear(), hasAxis = isLinear || gProductFilter_Input->AxisTechnology != directDrive;
    const bool isRunUp = gDataManager->ReadActiveMp() == TMotionTableType::mtMpRunUpAndContOp;
    QList<TColumn> columns;
    if (isLinear) columns += {RcolChecked, {}, u"Selected"_s};
    columns += {{RcolWarning, {}, u"ImageId_"_s, 230}, {RcolSequence, u"~No"_s, u"Sequ_No"_s, 217}};
    if (hasAxis)
        columns += {{RcolAxis, isLinear ? u"~Axis"_s : u"~RotaryModule"_s, u"AxisTechnology"_s, 61},
                    {RcolAxisSize, isLinear ? u"~Size"_s : u"~Axis ~Size"_s, u"Size_Axis"_s, axisSize}};
    if (isLinear) columns += {RcolGuide, u"~Guide"_s, u"GuideDesign"_s, 80};
    columns += {{RcolMotor, u"~Motor"_s, u"MotorTechnology"_s, 87},
                {RcolMotorSize, u"~Motor ~Size"_s, u"Mot_Size_"_s, 221},
                {RcolGear, u"~Gears"_s, u"GTR_I_GTRDAT"_s, 224}};
    if (hasAxis) columns += {RcolLoadAxis, u"~Axis"_s, u"LoadFactorAxisBar"_s, 225};
    if (gDataManager->IsWithGuideCalculation()) columns += {RcolLoadGuide, u"~Guide"_s, u"LoadFactorGuideBar"_s, 226};
    columns += {{RcolLoadMotor, u"~Motor"_s, u"LoadFactorMotorBar"_s, 227},
                {RcolLoadCtrl, u"~Controller"_s, u"LoadFactorCtrlBar"_s, 228},
                isRunUp ? TColumn{RcolTravelTime, u"~TimeRunUp"_s, u"AccelerationTime"_s, 245}
                        : TColumn{RcolTravelTime, u"~Movingtime"_s, u"TravelTime"_s, 229}};
    if (gProgramStatus.TestModus)
        columns += {{RcolRang, u"Rang"_s, u"Rang"_s},
                    {RcolNummer, u"Nummer"_s, u"Nummer"_s},
                    {RcolSystemID, u"SystemId"_s, u"SystemId"_s}};
    return columns;
}

QSet<QString> MarkedSystems() {
    const auto marked = gDatabase->CreateQuery();
    marked->Query(
        u"SELECT SystemId FROM %1 WHERE Selected = %2"_s.arg(gDatabase->GetResultTempTableName()).arg(cMarked));
    const QStringList systems = marked->Field_GetAll(u"SystemId"_s);
    return {systems.begin(), systems.end()};
}

Qt::Alignment AlignmentOf(TResultColumnType aType) {
    switch (aType) {
        case RcolAxis:
        case RcolGuide:
        case RcolMotor:
            return Qt::AlignLeft;
        case RcolSequence:
        case RcolAxisSize:
        case RcolMotorSize:
        case RcolGear:
            return Qt::AlignHCenter;
        default:
            return Qt::AlignRight;
    }
}

}  // namespace

TRESULTGRID::TRESULTGRID(TVantoGrid& aGrid) : fGrid(&aGrid) {
    aGrid.SetFixedRows(1);
    aGrid.SetColCount(int(Columns().size()));
    RestoreColumnWidths();
    aGrid.OnExecuteCellSelect = [this] { ExecuteCellSelect(); };
    aGrid.OnVantoGridFixedCellExt = [this](int aCol, int) { VantoGridFixedCellExt(aCol); };
    aGrid.OnColWidthsChanged = [this] { SaveColumnWidths(); };
    aGrid.OnReadCell = [this](int aCol, int aRow) { return CellOf(aCol, aRow); };
    aGrid.OnCellHint = [](const TCellSettings& aCell) {
        return CreateHelpTextLoadColumn(aCell.ResultColumnType, aCell.SystemID.toInt());
    };
}

void TRESULTGRID::ReadData() {
    if (!fGrid) return;
    const TBusyCursor busy;
    const QString& sorted = gNavigationManager->SortedFieldName;
    fGrid->ZoomAllowed = gUserSettingsMgr->IsResultZoomOn();
    gBroker->SetMessage(msgSortResults, 0, sorted);
    LocateSelectedSystem(*gDatabase->GetResultQuery());
    LocateSelectedSystem(*gDatabase->GetZd_Result());
    fMarked = MarkedSystems();

    constexpr int warningSign = 300;
    fGrid->ClearGrid();
    fGrid->ClearBmpList();
    fWarning = fGrid->AddPicture(QPixmap::fromImage(GetGraphicFromDb(PicGlobal, warningSign)));
    fGrid->SetRowCount(gDatabase->GetResultQuery()->RecordCount() + 1);
    fColumns = Columns();
    for (int col = 0; const auto& column : fColumns) {
        const auto alignment = AlignmentOf(column.Type);
        fGrid->SetCellObject(col, 0,
                             {.Text = TranslateCapitalized(column.Heading),
                              .TextAlignment = alignment == Qt::AlignLeft ? alignment : Qt::AlignHCenter,
                              .Helpmessage = column.Help,
                              .ResultColumnType = column.Type});
        if (column.SortField.compare(sorted, Qt::CaseInsensitive) == 0)
            fGrid->SortArrow_Col = gNavigationManager->Ascending ? col : -col;
        ++col;
    }
    LocateSelectedSystemResult();
    gBroker->SetMessage(msgUpdatePage);
    ShowSelectedBar();
}

TCellSettings TRESULTGRID::CellOf(int aCol, int aRow) const {
    const TColumn& column = fColumns[aCol];
    const auto read = [&](const QString& aField) { return gDatabase->GetResultQuery()->Field_GetAt(aRow, aField); };
    const auto field = read(column.SortField);
    const auto translated = [&] { return TranslateCapitalized(field.GetAsString()); };
    TCellSettings cell{.TextAlignment = AlignmentOf(column.Type),
                       .Helpmessage = column.Help,
                       .ResultColumnType = column.Type,
                       .SystemID = read(u"SystemId"_s).GetAsString()};
    switch (column.Type) {
        case RcolChecked:
            cell.CheckboxExists = true;
            cell.CheckboxChecked = fMarked.contains(cell.SystemID);
            break;
        case RcolWarning:
            if (field.GetAsInteger() > 0) cell.BmpListIndex = fWarning;
            break;
        case RcolAxis:
            cell.Text = field.GetAsString() == cNone  // a motor without rotary module
                            ? cNone
                            : translated() + u' ' + read(u"ZYL_NAME_MECHDATA"_s).GetAsString();
            break;
        case RcolGuide:
            cell.Text = translated();
            break;
        case RcolMotor:
            cell.Text = translated() + u' ' + CopyToNthChar(read(u"MOT_NAME_MOTDAT"_s).GetAsString(), u"-"_s, 2);
            break;
        case RcolAxisSize:
        case RcolMotorSize:
            cell.Text = field.GetAsString() == u"0" ? cNone : field.GetAsString();
            break;
        case RcolGear:
            cell.Text = GearRatioText(read);
            break;
        case RcolLoadAxis:
        case RcolLoadGuide:
        case RcolLoadMotor:
        case RcolLoadCtrl:
            if (column.Type == RcolLoadAxis && read(u"ZYL_NR_ALLOCELK"_s).GetAsInteger() < 1) {
                cell.Text = cNone;
                cell.TextAlignment = Qt::AlignHCenter;
                break;
            }
            cell.ProzBar = true;
            cell.ProzValue = field.GetAsFloat() / 100;
            break;
        case RcolTravelTime:
            cell.Text = FloatToStrFixed(field.GetAsFloat(), 3) + u" s"_s;
            break;
        default:
            cell.Text = field.GetAsString();
    }
    return cell;
}

void TRESULTGRID::Shown() {
    if (!fGrid) return;
    fGrid->setFocus();
    ShowSelectedBar();  // now that the grid has its height
}

void TRESULTGRID::ShowSelectedBar() {
    if (!fGrid || gVelmora->IsOpened_ResultPopUp()) return;
    IQuery_Intf& systems = *gDatabase->GetResultQuery();
    if (!LocateSelectedSystem(systems)) return;
    const int row = systems.Field_Get(gDatabase->GetResultGridPosFieldName()).GetAsInteger();
    fGrid->SetSelectedRow(row);
    fGrid->SetTopRow(row);
}

// ---- the user's selection

void TRESULTGRID::ExecuteCellSelect() {
    const int row = fGrid->SelectedRow();
    fGrid->PopupMenu = TAdapterFrame().GetSelectionPopUpMenu();
    if (row < 1) return;
    if (fGrid->GetCheckboxExists(fGrid->SelectedCol, row) && std::exchange(fGrid->TriggerEvent, false)) {
        StoreCompareMark(row);
        return fGrid->SetSelectedRow(fGrid->CheckboxRow);  // a mark selects nothing
    }
    const int system = fGrid->GetSystemID(0, row).toInt();
    if (system == gResultStatus_Input->SelectedSystemId) return;
    gResultStatus_Input->SelectedSystemId = system;
    ++gResultStatus_Input->Changes;
    IQuery_Intf& systems = *gDatabase->GetResultQuery();
    systems.MoveBy(row - systems.RecNo());  // nobody needs to search the list for it
    gUserSelected_Input->ActivePagePartsList = 0;
    LocateSelectedSystemResult();
    gCommonInputManager->CreatePartsListHandling();
    gBroker->SetMessage(msgUpdatePage);
}

void TRESULTGRID::StoreCompareMark(int aRow) {
    const int mark = fGrid->GetCheckboxValue(fGrid->SelectedCol, aRow) ? cMarked : cNotMarked;
    // the list is a copy of the results
    for (const QString& table : {gDatabase->GetZd_Result()->GetTableName(), gDatabase->GetResultTempTableName()})
        gDatabase->CreateQuery()->Execute(u"UPDATE "_s + table + u" SET Selected = ? WHERE SystemId = ?"_s,
                                          {mark, fGrid->GetSystemID(0, aRow)});
    gBroker->SetMessage(msgUpdatePage);
}

// ---- its order

void TRESULTGRID::VantoGridFixedCellExt(int aCol) {
    const QString field = fColumns[aCol].SortField;
    TANAVIGATIONMANAGER& order = *gNavigationManager;
    order.Ascending = order.SortedFieldName.compare(field, Qt::CaseInsensitive) != 0 || !order.Ascending;
    order.SortedFieldName = field;
    ReadData();
}

// ---- widths of the columns, kept for the next start

// The settings count all columns, also the load of the guide when there is none.
static int SettingOf(int aCol) {
    constexpr int guideLoad = 10;
    return aCol + (IsLinear() && aCol >= guideLoad && !gDataManager->IsWithGuideCalculation() ? 1 : 0);
}

void TRESULTGRID::SaveColumnWidths() {
    constexpr int firstVariable = 2;
    for (int col = firstVariable; col < fGrid->ColCount(); ++col) {
        const int width = fGrid->ColWidth(col);
        if (IsLinear())
            gUserSettingsMgr->SetResultGridColWidthLin(SettingOf(col), width);
        else
            gUserSettingsMgr->SetResultGridColWidthRot(col, width);
    }
    RestoreColumnWidths();
}

void TRESULTGRID::RestoreColumnWidths() {
    const QStringList& widths =
        IsLinear() ? gUserSettingsMgr->ResultgridColsLin() : gUserSettingsMgr->ResultgridColsRot();
    for (int col = 0; col < fGrid->ColCount(); ++col) fGrid->SetColWidth(col, widths.value(SettingOf(col)).toInt());
}
