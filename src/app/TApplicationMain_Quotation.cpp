// Started by the quotation system, the program hands the chosen drive back as a document when it ends.
#include <QAction>
#include <QDir>
#include <QMenu>
#include "app/TApplicationMain.h"
#include "controls/Look.h"
#include "core/Exceptions.h"
#include "core/Files.h"
#include "core/ILogging.h"
#include "core/TProgramStatus.h"
#include "core/Texts.h"
#include "core/Verbatim.h"
#include "database/IADSDatabase.h"
#include "exchange/TKWBXML.h"
#include "interfaces/IDialogs.h"
#include "model/TResultStatus.h"
#include "pages/TANAVIGATIONMANAGER.h"
#include "partslist/PartsListExport.h"
#include "partslist/TBillOfMaterials.h"
#include "results/ResultTexts.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

// As the menu opens: which result it would be, and whether there is one.
void TApplicationMain::UpdateKWBMenuItemSave() {
    if (!gProgramStatus.IsKwbCaller) return;
    QAction& item = *fActions[u"AExitAndApply"_s];
    const bool isChosen = gResultStatus_Input->SelectedSystemId > 0 && gPartsList->Count() > 0;
    item.setEnabled(isChosen);
    if (!isChosen) return;
    QString accessKeys;  // of the other items
    for (const auto* other : qobject_cast<QMenu*>(item.parent())->actions())
        if (other != &item) accessKeys += other->text().section(u'&', 1).left(1);
    item.setText(WithAccessKey(TranslateCapitalized(GetApplyText()), accessKeys));
}

void TApplicationMain::AExitAndApplyExecute() {
    if (WriteKwbBillOfMaterials()) close();
}

// No document may stand for a project that hasn't been saved.
bool TApplicationMain::WriteKwbBillOfMaterials() {
    const QString& path = gProgramStatus.XmlOUTPath;
    const QString name = ExtractLastPathPart(path), folder = ExtractFolder(path);
    const auto refuse = [](const QString& aText) {
        gDialogs->ShowWarning(aText);
        return false;
    };
    if (!gProgramStatus.IsKwbCaller) return false;
    // Here a path of another system would be the name of a file in the working folder.
    const bool isForeign = QDir::isRelativePath(path) && (path.contains(u'\\') || path.indexOf(u':') == 1);
    if (name.isEmpty() || folder.isEmpty() || isForeign)
        return refuse(u"Folder missing or wrong: '%1'"_s.arg(Verbatim(folder)));
    if (!name.contains(u'.'))
        return refuse(u"File name missing or wrong: '%1'"_s.arg(Verbatim(name)) + LineBreak + u"in folder "_s +
                      Verbatim(folder));
    if (!gNavigationManager->HasValidResults()) return refuse(u"~msgInputsNewer"_s);
    if (const auto item = gPartsList->GetOpenPart()) return refuse(u"~Select ~options: "_s + item->OrderCode());
    if (HasWrongLength() || HasUnsuitableAccessories()) return false;
    QString reason;
    try {
        TKWBXML document;
        document.CreateXml();
        if (!AFileSaveExecute()) return false;  // has told why
        reason = document.saveXml(path);
    } catch (const TAKyrelException& e) { reason = e.Message(); }
    if (reason.isEmpty()) return true;
    return refuse(u"Could not save file = '%1'"_s.arg(Verbatim(name)) + LineBreak + u"in folder "_s + Verbatim(folder) +
                  LineBreak + reason);
}
