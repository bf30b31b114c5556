#include "views/TMpTableNavigationMgr.h"

#include <QPainter>
#include "controls/TStringGridEx.h"
#include "core/TUnitsOfMeasure.h"
#include "model/TDataManager.h"
#include "model/TUserSelected.h"
#include "motion/TMpManager.h"
#include "motion/TMpTexts.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;
using enum TMotionProfileGridColumns;

namespace {

struct TColumn {
    int Width, WidthLateral, WidthRotary;  // the second one beside lateral accelerations
    THelpMsg HelpLinear, HelpRotary;
};
constexpr TColumn cColumns[] = {
    {30, 30, 30, 0, 0},   {38, 38, 38, 10, 10}, {74, 74, 66, 13, 13}, {84, 90, 84, 11, 12}, {50, 50, 70, 14, 15},
    {40, 40, 40, 16, 16}, {50, 54, 46, 16, 16}, {90, 94, 90, 17, 18}, {64, 70, 68, 17, 18}, {64, 68, 56, 17, 18},
    {85, 88, 84, 19, 19}, {75, 78, 74, 19, 19}, {50, 50, 50, 20, 20}, {0, 62, 0, 21, 21},   {0, 62, 0, 21, 21},
};

// Titles over several columns.
constexpr struct {
    int First, Last;
    const char *Linear, *Rotary;
} cGroups[] = {
    {0, 4, "~StartPosition = 0", "~StartPosition = 0"},
    {5, 6, "~MovingTime", "~MovingTime"},
    {7, 9, "~MaxSpeed", "~AngularSpeedMax"},
    {10, 11, "~Acceleration", "~Acceleration"},
    {12, 12, "", ""},
    {13, 14, "~LateralAcceleration", ""},
};

// Centred, or from its beginning where it is too long.
void DrawCaption(QPainter& aPainter, const QRect& aRect, const QString& aText) {
    const QRect room = aRect.adjusted(2, 0, -2, 0);
    const bool fits = aPainter.fontMetrics().horizontalAdvance(aText) <= room.width();
    aPainter.drawText(room, Qt::AlignVCenter | (fits ? Qt::AlignHCenter : Qt::AlignLeft), aText);
}

enum THeaderRow { Group, Name, Unit };

QString ColumnName(int aCol) { return TranslateCapitalized(TMpTexts::ColumnName(TMotionProfileGridColumns(aCol))); }
QString ColumnUnit(int aCol) {
    return aCol == int(MpColMode) ? u"A, R"_s
                                  : TUnitsOfMeasure::UpdateDefaultUnitOfQty(
                                        gMpManager->GetScaleTypeForMpCol(TMotionProfileGridColumns(aCol)));
}
QString GroupTitle(int aCol) {
    for (const auto& group : cGroups)
        if (aCol >= group.First && aCol <= group.Last)
            return TranslateCapitalized(QLatin1StringView(TMpAdaptionCalc::IsRotary() ? group.Rotary : group.Linear));
    return {};
}

// The same name may stand below several titles. The first one is about the whole table.
QString ReadCell(int aCol, int aRow) {
    switch (aRow) {
        case Group:
            return aCol > cGroups[0].Last && GroupTitle(aCol) != ColumnName(aCol) ? GroupTitle(aCol) : QString();
        case Name:
            return ColumnName(aCol);
        case Unit:
            return ColumnUnit(aCol);
        default:
            return gMpManager->ReadMpTableCellText(aCol, aRow);
    }
}

}  // namespace

TMpTableNavigationMgr::TMpTableNavigationMgr(TStringGridEx& aMpGrid) : fMpGrid(aMpGrid) {
    fMpGrid.OnReadCell = ReadCell;
    fMpGrid.OnDrawCell = [this](QPainter& aPainter, int aCol, int aRow, const QRect& aRect) {
        MpGridDrawCell(aPainter, aCol, aRow, aRect);
    };
}

void TMpTableNavigationMgr::InitMpCells() {
    const bool isLateral = gDataManager->IsLateralAccActive();
    QList<int> widths;
    fMpGrid.help.clear();
    for (const TColumn& column : cColumns) {
        const int width = TMpAdaptionCalc::IsRotary() ? column.WidthRotary
                          : isLateral                 ? column.WidthLateral
                                                      : column.Width;
        if (!width) break;
        widths += width;
        fMpGrid.AttachHelpMessage(TMpAdaptionCalc::IsRotary() ? column.HelpRotary : column.HelpLinear);
    }
    fMpGrid.SetColWidths(widths);
}

void TMpTableNavigationMgr::MpGridDrawCell(QPainter& aPainter, int aCol, int aRow, const QRect& aRect) const {
    if (aRow == Group) return DrawGroupTitle(aPainter, aCol, aRect);
    const int step = aRow - HeaderRows;
    const bool isSelected = aCol == int(MpColStepNo) && step == gUserSelected_Input->SelectedMpStepEdit;
    aPainter.fillRect(aRect, isSelected ? cSelectedStep : cWhite);
    aPainter.setPen(cSilver);
    aPainter.drawLine(aRect.topRight(), aRect.bottomRight());
    if (aRow != Name) aPainter.drawLine(aRect.bottomLeft(), aRect.bottomRight());
    aPainter.setPen(Qt::black);
    if (aRow == Name) {
        DrawCaption(aPainter, aRect, ColumnName(aCol));
    } else if (aRow == Unit) {
        DrawCaption(aPainter, aRect, ColumnUnit(aCol));
    } else {
        if (gMpManager->IsCellFaulty(aCol, aRow)) {
            DrawOutline(aPainter, aRect.adjusted(1, 1, -1, -1), cRed);
            aPainter.setPen(cRed);
        }
        aPainter.drawText(aRect.adjusted(0, 0, -5, 0), Qt::AlignVCenter | Qt::AlignRight,
                          gMpManager->ReadMpTableCellText(aCol, aRow));
    }
}

void TMpTableNavigationMgr::DrawGroupTitle(QPainter& aPainter, int aCol, const QRect& aRect) const {
    for (const auto& group : cGroups) {
        if (aCol < group.First || aCol > group.Last) continue;
        const int last = qMin(group.Last, fMpGrid.ColCount() - 1);
        const QRect all = fMpGrid.CellRect(group.First, 0) | fMpGrid.CellRect(last, 0);
        aPainter.save();
        aPainter.setClipRect(aRect, Qt::IntersectClip);  // each cell draws its part
        aPainter.fillRect(aRect, cWhite);
        aPainter.setPen(cSilver);
        aPainter.drawLine(all.topRight(), all.bottomRight());
        aPainter.drawLine(all.bottomLeft(), all.bottomRight());
        const bool isGiven = group.First == 0 || group.First == int(MpColLateralAccelerationY);
        aPainter.setPen(isGiven ? cBlue : QColor(Qt::black));
        const QString title = GroupTitle(aCol);
        if (group.First == 0)
            aPainter.drawText(all.adjusted(5, 0, 0, 0), Qt::AlignVCenter | Qt::AlignLeft, title);
        else
            DrawCaption(aPainter, all, title);
        aPainter.restore();
    }
}
