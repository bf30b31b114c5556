#include "core/Numbers.h"
#include "interfaces/IAContextHelp.h"
#include "interfaces/IApplicationMain.h"
#include "pages/TPage.h"
#include "selection/TExpertProductSelection.h"
#include "views/Captions.h"
#include "views/ExpertFrames.h"
#include "views/FilterFrames.h"
#include "views/MainPages.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

// On this page an expert chooses the parts of his system.
class TExpertFilterPage : public TFrameMainExpertFilter, public TPage {
public:
    using TFrameMainExpertFilter::TFrameMainExpertFilter;

    void Created() override {
        gSubFrame = TFrameManager::Create(u"TFrameSelFilterExpertOrdercode"_s, &PnlSelectionFilter);
        SetKey(Codes().lbMountingKitHint, u"~MountingKit"_s);  // there is no other page for it
        HideWhileEmpty(LabelHintsCaption, Codes().LabelHintsContents);
        gSubFrame->show();
    }
    void SetEvents() override {
        for (const auto& [combo, choice] : Combos())
            combo->OnChange = [this, combo, choice] {
                TExpertProductSelection::Choose(choice, combo->currentData(cValue).toString());
                Update();
                gApplicationMain->UpdateCaption();
            };
        Codes().rbStepperVoltage.OnClickCheck = [this] {
            TExpertProductSelection::Choose(
                TExpertProductSelection::StepperSupplies().value(Codes().rbStepperVoltage.ItemIndex()));
            gApplicationMain->UpdateCaption();
        };
    }
    void Update() override {
        EnableMainPage(PgMotionProfile);
        const auto combos = Combos();
        for (const auto& list : TExpertProductSelection::ReadLists()) {
            TVantoComboBox& combo = *std::ranges::find(combos, list.Choice, &TCombo::Choice)->Combo;
            const QString& chosen = gExpertInput_Input.get()->*list.Choice;
            QStringList texts{TranslateCapitalized(u"~ShopExportSettings_Choose"_s)};
            for (const auto& entry : list.Entries) {
                const QString text = TExpertProductSelection::ShownText(entry.Text);
                texts += text.contains(u'~') ? TranslateCapitalized(text) : NumbersToUserSep(text);
            }
            combo.SetItems(texts);
            combo.setItemData(0, u"-1"_s, cValue);
            combo.SetItemIndex(0);
            for (int i = 1; const auto& entry : list.Entries) {
                combo.setItemData(i, entry.Value, cValue);
                if (entry.Value == chosen) combo.SetItemIndex(i);
                ++i;
            }
            combo.SetInvalidInput(!list.IsPossible);
        }
        ShowStepperSupplies();
        if (gContextHelp) gContextHelp->Refresh();  // says what is still to be chosen
    }

private:
    void ShowStepperSupplies() {
        auto& list = Codes().rbStepperVoltage;
        const auto supplies = TExpertProductSelection::StepperSupplies();
        list.Clear();
        for (const auto& supply : supplies) ShowText(list.AddItem({}), supply.Text());
        list.SetValue(int(supplies.indexOf(TExpertProductSelection::StepperSupply())), true);
        list.setHidden(supplies.isEmpty());
        Codes().lbMotorVoltage1.setHidden(supplies.isEmpty());
    }

    static constexpr int cValue = Qt::UserRole + 1;
    using E = TExpertInput;
    struct TCombo {
        TVantoComboBox* Combo;
        TExpertProductSelection::TChoice Choice;
    };
    static QList<TCombo> Combos() {
        TFrameSelFilterExpertOrdercode& a = Codes();
        return {
            {&a.comboSelExpertAxisSize, &E::SelAxisSize},      {&a.comboSelSpindlePitch, &E::SelSpindlePitch},
            {&a.comboSelOrderCodeAxis, &E::SelAxisOrderCode},  {&a.comboSelOrdercodeMountKit, &E::SelMountKitOrderCode},
            {&a.comboSelExpertMotorSize, &E::SelMotorSize},    {&a.comboSelOrderCodeMotor, &E::SelMotorOrderCode},
            {&a.comboSelExpertGearRatio, &E::SelExpGearRatio}, {&a.comboSelOrderCodeGear, &E::SelGearOrderCode},
            {&a.comboSelOrderCodeCtrl, &E::SelCtlrOrderCode}};
    }
    static TFrameSelFilterExpertOrdercode& Codes() { return dynamic_cast<TFrameSelFilterExpertOrdercode&>(*gSubFrame); }
};
PAGE(TExpertFilterPage)
