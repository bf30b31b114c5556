#include "app/TVelmora.h"
#include "database/IADSDatabase.h"
#include "model/TProjectDataManager.h"
#include "views/GuiProcedures.h"
#include "views/PopUpForms.h"
#include "views/TPopUp.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

// Versions and products.
class TInfoPopUp : public TPopUp {
public:
    TInfoPopUp() : TPopUp(u"Tform_Info"_s) {}
    void Translate() override {
        auto& form = Form<Tform_Info>();
        const TProject& project = gProjectDataManager->Project_Input;
        const auto show = [](TVantoLabel& aLabel, const QString& aVersion) {
            aLabel.SetCaption(TranslateCapitalized(aLabel.key + u": "_s + aVersion));
            aLabel.setHidden(aVersion.isEmpty());
        };
        show(form.LabelProgramVersion, gVelmora->FileVersion());
        show(form.LabelModellVersion, project.ProductModelVersionInfo);
        show(form.LabelQuzarVersion, project.QuzarVersionInfo);
        show(form.LabelAllocationVersion, project.AllocationVersionInfo);
        show(form.LabelDataVersion, project.DataVersionInfo);
        form.LabelCopyright.SetCaption(Copyright);
        LoadTextFileToRichEdit(gDatabase->GetInstallPath() + u"Help/SupportedComponents.txt"_s, form.RichEdit1);
    }
};
POPUP(TInfoPopUp)
