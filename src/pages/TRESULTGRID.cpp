#include "pages/TRESULTGRID.h"

#include "core/MessageIds.h"
#include "core/Numbers.h"
#include "core/TBroker.h"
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
#include "views/GuiProcedures.h"
#include "views/ProductPictures.h"
#include "views/TAdapterFrame.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;
using enum TResultColumnType;

namespace {

constexpr int cMarked = 2, cNotMarked = 1;  // Selected in Zd_Result: for the comparison
const QString cNone = u"---"_s;

struct TColumn {
    TResultColumnType Type;
    QString Heading, SortField;
    THelpMsg Help = 0;
};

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
                {RcolGear, u"~Gears"_s, u"TOTALGEARRATIO"_s, 224}};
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

// What a cell shows of the current system of the query.
void Fill(TCellSettings& aCell, const TColumn& aColumn, IQuery_Intf& aSystem, int aWarning) {
    const auto read = [&](const QString& aField) { return aSystem.Field_Get(aField); };
    const auto field = read(aColumn.SortField);
    const auto translated = [&] { return TranslateCapitalized(field.GetAsString()); };
    switch (aColumn.Type) {
        case RcolChecked:
            aCell.CheckboxExists = true;
            aCell.CheckboxChecked = field.GetAsInteger() == cMarked;
            break;
        case RcolWarning:
            if (!QStringList{QString(), u"-1"_s}.contains(field.GetAsString())) aCell.BmpListIndex = aWarning;
            break;
        case RcolAxis:
            aCell.Text = field.GetAsString() == cNone  // a motor without rotary module
                             ? cNone
                             : translated() + u' ' + read(u"ZYL_NAME_MECHDATA"_s).GetAsString();
            break;
        case RcolGuide:
            aCell.Text = translated();
            break;
        case RcolMotor:
            aCell.Text = translated() + u' ' + CopyToNthChar(read(u"MOT_NAME_MOTDAT"_s).GetAsString(), u"-"_s, 2);
            break;
        case RcolAxisSize:
        case RcolMotorSize:
            aCell.Text = field.GetAsString() == u"0" ? cNone : field.GetAsString();
            break;
        case RcolGear:
            aCell.Text = read(u"MRO_GTRDAT"_s).GetAsFloat() == 0
                             ? cNone
                             : GearRatioToStr(read(u"GTR_NR_ALLOCELK"_s).GetAsInteger() != 0, field.GetAsFloat());
            break;
        case RcolLoadAxis:
        case RcolLoadGuide:
        case RcolLoadMotor:
        case RcolLoadCtrl:
            if (aColumn.Type == RcolLoadAxis && read(u"ZYL_NR_ALLOCELK"_s).GetAsInteger() < 1) {
                aCell.Text = cNone;
                aCell.TextAlignment = Qt::AlignHCenter;
                break;
            }
            aCell.ProzBar = true;
            aCell.ProzValue = field.GetAsFloat() / 100;
            break;
        case RcolTravelTime:
            aCell.Text = FloatToStrFixed(field.GetAsFloat(), 3) + u" s"_s;
            break;
        default:
            aCell.Text = field.GetAsString();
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
    aGrid.OnCellHint = [](const TCellSettings& aCell) {
        return CreateHelpTextLoadColumn(aCell.ResultColumnType, aCell.SystemID.toInt());
    };
}

void TRESULTGRID::ReadData() {
    if (!fGrid) return;
    const TBusyCursor busy;
    const auto columns = Columns();
    fGrid->ZoomAllowed = gUserSettingsMgr->IsResultZoomOn();
    gBroker->SetMessage(msgSortResults, 0, gNavigationManager->SortedFieldName);
    ReadResultSystemNumbers();

    constexpr int warningSign = 300;
    fGrid->ClearGrid();
    fGrid->ClearBmpList();
    const int warning = fGrid->AddPicture(QPixmap::fromImage(GetGraphicFromDb(PicGlobal, warningSign)));
    IQuery_Intf& systems = *gDatabase->GetResultQuery();
    fGrid->SetRowCount(systems.RecordCount() + 1);
    for (int col = 0; const auto& column : columns) {
        const auto alignment = AlignmentOf(column.Type);
        fGrid->SetCellObject(col, 0,
                             {.Text = TranslateCapitalized(column.Heading),
                              .TextAlignment = alignment == Qt::AlignLeft ? alignment : Qt::AlignHCenter,
                              .Helpmessage = column.Help,
                              .ResultColumnType = column.Type});
        if (column.SortField.compare(gNavigationManager->SortedFieldName, Qt::CaseInsensitive) == 0)
            fGrid->SortArrow_Col = gNavigationManager->Ascending ? col : -col;
        ++col;
    }
    systems.First();
    for (int row = 1; !systems.GetEof(); systems.Next(), ++row) {
        const QString id = systems.Field_Get(u"SystemId"_s).GetAsString();
        for (int col = 0; const auto& column : columns) {
            TCellSettings cell{.TextAlignment = AlignmentOf(column.Type),
                               .Helpmessage = column.Help,
                               .ResultColumnType = column.Type,
                               .SystemID = id};
            Fill(cell, column, systems, warning);
            fGrid->SetCellObject(col++, row, cell);
        }
    }
    LocateSelectedSystemResult();
    gBroker->SetMessage(msgUpdatePage);
    ShowSelectedBar();
}

void TRESULTGRID::Shown() {
    if (!fGrid) return;
    fGrid->setFocus();
    ShowSelectedBar();  // now that the grid has its height
}

void TRESULTGRID::ShowSelectedBar() {
    if (!fGrid || gVelmora->IsOpened_ResultPopUp()) return;
    IQuery_Intf& systems = *gDatabase->GetResultQuery();
    if (!systems.Locate_DataSet(u"SystemId"_s, QString::number(gResultStatus_Input->SelectedSystemId))) return;
    const int row = systems.Field_Get(gDatabase->GetResultGridPosFieldName()).GetAsInteger();
    fGrid->SetSelectedRow(row);
    fGrid->SetTopRow(row);
}

// ---- the user's selection

void TRESULTGRID::ExecuteCellSelect() {
    const int row = fGrid->SelectedRow();
    fGrid->PopupMenu = TAdapterFrame().GetSelectionPopUpMenu();
    if (row < 1) return;
    if (fGrid->GetCheckboxExists(fGrid->SelectedCol, row)) StoreCompareMark(row);
    const int system = fGrid->GetSystemID(0, row).toInt();
    if (system == gResultStatus_Input->SelectedSystemId) return;
    gResultStatus_Input->SelectedSystemId = system;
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
    const QString field = Columns()[aCol].SortField;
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
