#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "interfaces/IApplicationMain.h"
#include "model/TUserSettingsMgr.h"
#include "views/GuiProcedures.h"
#include "views/PopUpForms.h"
#include "views/TPopUp_Control.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

class TLanguagePopUp : public TPopUp {
public:
    TLanguagePopUp() : TPopUp(u"Tform_LanguageSettings"_s) {}
    void Created() override {
        for (int i = 0; Code(i) != u"-9999"; ++i) List().AddItem(Key(i));
        List().SetValue(gUserSettingsMgr->LanguageCode(), true);
    }
    void SetEvents() override {
        List().OnClickCheck = [] { gPopUpControl->TranslatePopUp(); };
    }
    void Translate() override {  // each language names itself, the chosen one also what the window says
        for (int i = 0; i < List().Count(); ++i) List().SetCaption(i, TranslateCapitalized(Key(i), false, i));
        auto& form = Form<Tform_LanguageSettings>();
        for (TVantoControl* text :
             std::initializer_list<TVantoControl*>{&form.LabelMainTitle, &form.ButtonOK, &form.ButtonCancel})
            text->SetCaption(TranslateCapitalized(text->key, false, List().GetSelectedIndex()));
    }
    void Finished(int aResult) override {
        const int language = List().GetSelectedIndex();
        fIsChanged = aResult == MrOk && language >= 0 && language != gUserSettingsMgr->LanguageCode();
        if (fIsChanged) gUserSettingsMgr->SetLanguageCode(language);
    }
    void Closed(int) override {
        if (!fIsChanged) return;
        gBroker->SetMessage(msgTranslateMainWindow);
        WritePartsListAnew();
        gBroker->SetMessage(msgUpdatePage);  // numbers may look different too
        TranslateFrame();
        gBroker->SetMessage(msgReadResultGrid);
        gApplicationMain->StartUiUpdateDelayTimer();
    }

private:
    TVantoRadioButtonList& List() const { return Form<Tform_LanguageSettings>().pnLanguageContainer; }
    static QString Code(int aIndex) { return gUserSettingsMgr->ReadLanguageCodeFromTable(aIndex); }
    static QString Key(int aIndex) { return u"~P_LANGUAGE_ISO_"_s + Code(aIndex); }
    bool fIsChanged = false;
};
POPUP(TLanguagePopUp)
