#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "model/TUserSettingsMgr.h"
#include "views/GuiProcedures.h"
#include "views/PopUpForms.h"
#include "views/TPopUp.h"

using namespace Qt::Literals::StringLiterals;

class TUnitPopUp : public TPopUp {
public:
    TUnitPopUp() : TPopUp(u"Tform_UnitSettings"_s) {}
    void Created() override { List().SetValue(int(gUserSettingsMgr->UnitOfMeasure()), true); }
    void Finished(int aResult) override {
        fIsChanged = aResult == MrOk;
        if (!fIsChanged) return;
        gUserSettingsMgr->UpdateSelUnitOfMeasure(List().GetSelectedIndex(), 1);
        gBroker->SetMessage(msgUpdateScaleUnits);
    }
    void Closed(int) override {
        if (!fIsChanged) return;
        WritePartsListAnew();
        gBroker->SetMessage(msgUpdatePage);
    }

private:
    TVantoRadioButtonList& List() const { return Form<Tform_UnitSettings>().rbUnitOfQtySelection; }
    bool fIsChanged = false;
};
POPUP(TUnitPopUp)
