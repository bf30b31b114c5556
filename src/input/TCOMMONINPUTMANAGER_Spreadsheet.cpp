#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "core/Texts.h"
#include "input/TCOMMONINPUTMANAGER.h"
#include "interfaces/IDialogs.h"
#include "model/TUserSettingsMgr.h"
#include "views/DialogFrames.h"

using namespace Qt::Literals::StringLiterals;

// The setting has a hexadecimal digit for each quantity: the number of its column, 0 for none.
static QString NoColumns() { return QString(21, u'0'); }

static void AssignColumn(const TVantoListBox& aQuantities, const TVantoListBox& aColumns) {
    if (aColumns.ItemIndex() < 0) return gDialogs->ShowInformation(u"~Select: Excel"_s);
    const int quantity = aQuantities.ItemIndex();
    const QChar column = QString::number(gProgramStatus.SelectedExcelCol, 16).toUpper().back();
    QString columns = gUserSettingsMgr->ExcelToMpCols().leftJustified(NoColumns().size(), u'0');
    if (quantity < 0 || quantity >= columns.size()) return;
    if (const auto former = columns.indexOf(column); former >= 0 && former != quantity) {
        const QStringList names = aQuantities.Items();
        const QString columnName = aColumns.Items().value(gProgramStatus.SelectedExcelCol - 1);
        const bool isMoved = gDialogs->Confirm(gTranslateEngine->Translate(u"~msgColumnInUse"_s)
                                                   .arg(columnName, names.value(former), names.value(quantity)));
        if (!isMoved) return gBroker->SetMessage(msgUpdatePopUpFrame);
        columns[former] = u'0';
    }
    columns[quantity] = column;
    gUserSettingsMgr->SetExcelToMpCols(columns);
    gBroker->SetMessage(msgUpdatePopUpFrame);
}

void TCOMMONINPUTMANAGER::WireSpreadsheet(TFrameMotionProfileToExcel& aDialog) {
    aDialog.lbxExcelMp.OnClick = [&columns = aDialog.lbxExcelMp] {
        gProgramStatus.SelectedExcelCol = columns.ItemIndex() + 1;
        gBroker->SetMessage(msgUpdatePopUpFrame);
    };
    aDialog.lbxTarvikMp.OnClick = [&aDialog] { AssignColumn(aDialog.lbxTarvikMp, aDialog.lbxExcelMp); };
    aDialog.Reset.OnClick = [&aDialog] {
        gUserSettingsMgr->SetExcelToMpCols(NoColumns());
        gProgramStatus.SelectedExcelCol = 1;
        for (auto* list : {&aDialog.lbxTarvikMp, &aDialog.lbxExcelMp}) list->SetItemIndex(-1);
        gBroker->SetMessage(msgUpdatePopUpFrame);
    };
}
