#include "app/TAPPLICATIONCONTROL.h"
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "exchange/WebAddresses.h"
#include "interfaces/IVelmora.h"
#include "views/PopUpForms.h"
#include "views/TPopUp.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

// Is there a newer program? Asks again; the answer translates the window anew.
class TUpdatePopUp : public TPopUp {
public:
    TUpdatePopUp() : TPopUp(u"Tform_Update"_s) {}
    void SetEvents() override {
        Form<Tform_Update>().btloadUpdate.OnClick = [] { OpenPage(DownloadAddress()); };
    }
    void Translate() override {
        auto& form = Form<Tform_Update>();
        const bool isOnline = gProgramStatus.HasInternetAccess, isNew = TAPPLICATIONCONTROL::IsNewVersionKnown();
        const bool isKnown = isOnline && gProgramStatus.SupportPortalVersion != u"-1";
        form.LabelBlock.SetCaption(TranslateCapitalized(!isOnline  ? u"Internet ~NotAvailable"_s
                                                        : !isKnown ? u"~SupportPortal ~NotAvailable"_s
                                                        : isNew    ? u"~version ~available (~new):"_s
                                                                   : u"~Version: ~Current"_s));
        form.lbCurrentVersionNumber.SetCaption(gVelmora->FileVersion());
        form.lbSupportPortalVersionNumber.SetCaption(gProgramStatus.SupportPortalVersion);
        for (auto* label : {&form.lbSupportPortalVersion, &form.lbSupportPortalVersionNumber})
            label->setVisible(isKnown);
        // An installer package brings new versions itself.
        const bool canLoad = isNew && !gProgramStatus.IsMsiInstallation && !DownloadAddress().isEmpty();
        form.btloadUpdate.setVisible(canLoad);
        form.lbCloseKyrel.setVisible(canLoad);
    }
    void Fill() override { gBroker->SetMessage(msgCheckInternet); }
};
POPUP(TUpdatePopUp)
