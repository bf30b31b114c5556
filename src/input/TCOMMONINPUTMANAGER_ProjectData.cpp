#include "core/Exceptions.h"
#include "core/Files.h"
#include "core/ILogging.h"
#include "core/MessageIds.h"
#include "core/Numbers.h"
#include "core/TBroker.h"
#include "input/TCOMMONINPUTMANAGER.h"
#include "interfaces/IApplicationMain.h"
#include "interfaces/IDialogs.h"
#include "model/TProjectFile.h"
#include "model/TUserSettingsMgr.h"
#include "partslist/PartsListExport.h"
#include "views/InputFrames.h"

using namespace Qt::Literals::StringLiterals;

// The texts with which new projects begin.
static void SaveAsDefault() {
    try {
        TFileWriter file;
        if (file.Initialize(TProjectFile::DefaultsFile(), true)) {
            for (const auto& [key, text] : TProjectFile::DefaultsKeys())
                file.WriteNoTimestamp(key + u'=' + gProjectFile_Input.get()->*text, true);
            if (file.Commit()) return;
        }
        gLogging->Error(file.Error());
    } catch (const TSystem_Exception& failure) { gLogging->Error(failure); }
    gDialogs->ShowWarning(u"~Default ~Data ~not ~OK"_s);
}

QList<std::pair<TVantoEdit*, QString TProjectFile::*>> TCOMMONINPUTMANAGER::ProjectTexts(TFrameMainProjectData& aPage) {
    using O = TProjectFile;
    return {{&aPage.edCustomerNo, &O::CustomerID},
            {&aPage.edCustomerDepartment, &O::CustomerDepartment},
            {&aPage.edCustomerFax, &O::CustomerFax},
            {&aPage.edCustomerEditor, &O::CustomerEditor},
            {&aPage.edCustomerEMail, &O::CustomerEmail},
            {&aPage.edCustomerPhone, &O::CustomerTelephone},
            {&aPage.edCustomerAddressLine1, &O::CustomerAddress1},
            {&aPage.edCustomerAddressLine2, &O::CustomerAddress2},
            {&aPage.edCustomerAddressLine3, &O::CustomerAddress3},
            {&aPage.edProjectNo, &O::ProjectID},
            {&aPage.edProjectName1, &O::ProjectName1},
            {&aPage.edProjectName2, &O::ProjectName2},
            {&aPage.edProjectEngineer, &O::ProjectEditor},
            {&aPage.edProjectEngineerEmail, &O::ProjectEmail},
            {&aPage.edVantoAddressLine1, &O::VantoAddress1},
            {&aPage.edVantoAddressLine2, &O::VantoAddress2}};
}

void TCOMMONINPUTMANAGER::WireProjectData(TFrameMainProjectData& aPage) {
    for (const auto& [edit, text] : ProjectTexts(aPage))
        edit->OnChange = [edit, text] {
            gProjectFile_Input.get()->*text = edit->Text();
            if (gApplicationMain) gApplicationMain->UpdateCaption();
        };
    aPage.edProjectRemarks.OnChange = [&edit = aPage.edProjectRemarks] {
        gProjectFile_Input->ProjectRemarks = edit.Text().replace(u'\n', u"[{-eol-}]"_s);
        if (gApplicationMain) gApplicationMain->UpdateCaption();
    };
    aPage.edProductionPlant.OnChange = [&edit = aPage.edProductionPlant] {
        gUserSettingsMgr->SetProductionPlant(int(RoundHalfAwayFromZero(edit.Value())));
    };
    aPage.btPrintDocu.OnClick = [] { gBroker->SetMessage(msgOpenPrintDialog); };
    aPage.btWritePartslistToExcel.OnClick = ExportPartsListToXls;
    aPage.btSaveAsDefault.OnClick = SaveAsDefault;
}
