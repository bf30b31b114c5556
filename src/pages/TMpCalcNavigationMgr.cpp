#include "core/MessageIds.h"
#include "core/Numbers.h"
#include "core/TBroker.h"
#include "core/TUnitsOfMeasure.h"
#include "input/TNumericInput.h"
#include "interfaces/IAContextHelp.h"
#include "motion/TMpManager.h"
#include "motion/TMpTexts.h"
#include "views/Captions.h"
#include "views/PopUpForms.h"
#include "views/ProductPictures.h"
#include "views/TPopUp_Control.h"
#include "views/TTabPopUp.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

namespace {

using TStep = TMotionProfileStep;

// A value of the step with the pages that show it. Inputs can be written.
struct TRow {
    int No;  // whose unit it has
    TVantoLabel& Label;
    TVantoEdit& Edit;
    int Pages;  // bits
    double (*Read)(const TStep&);
    void (*Write)(TStep&, double) = nullptr;
};

double PhaseTime(double aSpeed, double aAcceleration) {
    return gMpManager->MpDiagnosis.MpAdaptionCalc.CalcTimeSumJerk(aSpeed, aAcceleration).Sum();
}

std::vector<TRow> RowsOf(TformSub_MotionCalc& a) {
    constexpr int first = 1, second = 2, third = 4;
#define VALUE(Name) [](const TStep& s) { return s.Name(); }
#define INPUT(Name) VALUE(Name), [](TStep& s, double aValue) { s.Set##Name(aValue); }
    return {
        {201, a.lbMPcalcDisplacementInput, a.edMpCalcDisplacementInput, first | second | third,
         [](const TStep& s) { return s.Delta; }, [](TStep& s, double aValue) { s.Delta = aValue; }},
        {203, a.lbMPcalcSpeedMaxInput, a.edMpCalcSpeedMaxInput, first | second, INPUT(Speed)},
        {200, a.lbMpCalcTravelTimeInput, a.edMpCalcTravelTimeInput, second | third, INPUT(TimeTravel)},
        {204, a.lbMPcalcAccelerationInput, a.edMpCalcAccelerationInput, third, INPUT(Acceleration)},
        {205, a.lbMPcalcDecelerationInput, a.edMpCalcDecelerationInput, third, INPUT(Deceleration)},
        {202, a.lbMPcalcDisplaceSpeedInput, a.edMPcalcDisplaceSpeedInput, first, INPUT(Stroke_v)},
        {200, a.lbMpCalcTimeValue, a.edMpCalcTravelTimeValue, first, VALUE(TimeTravel)},
        {203, a.lbMpCalcSpeedValue, a.edMPcalcSpeedMaxValue, third, VALUE(Speed)},
        {202, a.lbMpCalcDisplaceSpeedValue, a.edMPcalcDisplaceSpeedValue, second | third, VALUE(Stroke_v)},
        {200, a.lbMpCalcTimeSpeedValue, a.edMPcalcTimeSpeedValue, first | second | third, VALUE(Time_v)},
        {204, a.lbMpCalcAccelerationValue, a.edMPcalcAccelerationValue, first | second, VALUE(Acceleration)},
        {204, a.lbMpCalcDecelerationValue, a.edMPcalcDecelerationValue, first | second, VALUE(Deceleration)},
        {200, a.lbMpCalcTimeAccValue, a.edMPcalcTimeAccelerationValue, first | second | third,
         [](const TStep& s) { return PhaseTime(s.Speed(), s.Acceleration()); }},
        {200, a.lbMpCalcTimeDecValue, a.edMPcalcTimeDecelerationValue, first | second | third,
         [](const TStep& s) { return PhaseTime(s.Speed(), s.Deceleration()); }},
    };
#undef INPUT
#undef VALUE
}

// An input takes the decimals that the user types, a result has those that count.
int DecimalsOf(const TRow& aRow, const TInputValue& aInput) {
    return ::DecimalsOf(aInput, aRow.Write || aRow.No == 200 || !TMpAdaptionCalc::IsRotary() ? 3 : 0);
}

}  // namespace

// The motion calculator: completes the selected step from the values that are known, while the user types.
class TMpCalcNavigationMgr : public TMotionCalcPopUp {
public:
    void Created() override;
    void SetEvents() override;
    void Translate() override;
    void Update() override;
    bool AsksForEachNumber() const override { return true; }  // they complete the step differently
    void Finished(int aResult) override;
    void Closed(int aResult) override;

private:
    static TStep& Step() { return *gMpManager->MpDiagnosis.MpAdaptionCalc.MpStepCopyForCalc; }
    static int PageNo() { return TTab_Control::MotionCalc.Active(); }
    static TformSub_MotionCalc& Page() {
        return dynamic_cast<TformSub_MotionCalc&>(*gPopUpControl->FormSub_PopUp_Opened());
    }
    void CalcMotionCalcPage(const TVantoEdit* aTyping = nullptr);
    void ShowHints(const TMpCalcAnswer& aAnswer);
    int fShownPage = -1;
    TNumericInput fInput;
};
POPUP(TMpCalcNavigationMgr)

void TMpCalcNavigationMgr::Created() {
    gMpManager->MpDiagnosis.MpAdaptionCalc.AssignMpCalcStep();
    TTab_Control::MotionCalc.Open(Form<Tform_MotionCalc>().tabs);
    gPopUpControl->Initialize_Sub(u"TformSub_MotionCalc"_s);
    Page().imgSpeedTrapezePopUp.SetPicture(SpeedTrapezePicture(TMpAdaptionCalc::IsRotary()));
}

void TMpCalcNavigationMgr::SetEvents() {
    TMotionCalcPopUp::SetEvents();
    for (const TRow& row : RowsOf(Page())) {
        if (!row.Write) continue;
        TInputValue& input = *gMpManager->MpCalcInputMgr.Find(row.No);
        row.Edit.OnChange = [=, this, &input] {
            row.Write(Step(), fInput.Typed(row.Edit, input));
            CalcMotionCalcPage(&row.Edit);
        };
        row.Edit.BtnOnClick = [=, this, &input] {
            input.IncScaleIndex();
            CalcMotionCalcPage();
        };
    }
}

void TMpCalcNavigationMgr::Update() {
    if (std::exchange(fShownPage, PageNo()) == PageNo()) return;
    Translate();
    CalcMotionCalcPage();
    if (gContextHelp) gContextHelp->Refresh();
}

// Everything is written but the text that is being typed.
void TMpCalcNavigationMgr::CalcMotionCalcPage(const TVantoEdit* aTyping) {
    const TMpCalcAnswer answer = gMpManager->MpDiagnosis.CalcMotionCalcPage(PageNo());
    for (const TRow& row : RowsOf(Page())) {
        const bool isShown = row.Pages & 1 << PageNo();
        row.Label.setVisible(isShown);
        row.Edit.setVisible(isShown);
        if (&row.Edit == aTyping) continue;
        const TInputValue& input = *gMpManager->MpCalcInputMgr.Find(row.No);
        row.Edit.SetBtnCaption(input.GetUnitText());
        row.Edit.IsForThousands = QuantityOf(input.Quantity()).Decimals < 2;
        const double shown = row.Read(Step()) * input.Factor();
        row.Edit.SetDecimals(std::max(DecimalsOf(row, input), DecimalsOf(input.Quantity(), shown)));
        const bool hasValue = row.Write || answer.IsValid;
        row.Edit.SetText(hasValue ? FloatToStrDecimals(row.Edit.Decimals(), true, shown) : QString());
        row.Edit.UpdateCurrentDecimals();
    }
    Form<Tform_MotionCalc>().ButtonOK.setEnabled(answer.IsValid);
    ShowHints(answer);
}

void TMpCalcNavigationMgr::ShowHints(const TMpCalcAnswer& aAnswer) {
    auto& page = Page();
    page.lbTimeOperator.setVisible(PageNo() == 1);
    page.lbTimeOperator.SetCaption(aAnswer.Relation);
    const QColor color = aAnswer.IsValid ? cBlue : cRed;
    page.lbHeaderInputHints.SetFontColor(color);
    page.lbHeaderInputHints.SetCaption(TranslateCapitalized(aAnswer.IsValid ? u"~Hint"_s : u"~InputInvalid"_s));
    page.meInputHints.SetFontColor(color);
    page.meInputHints.SetText(TranslateCapitalized(aAnswer.Text));
    page.lbHeaderInputHints.setVisible(!aAnswer.Text.isEmpty());
    page.meInputHints.setVisible(!aAnswer.Text.isEmpty());
}

void TMpCalcNavigationMgr::Translate() {
    TMotionCalcPopUp::Translate();
    const bool isRotary = TMpAdaptionCalc::IsRotary();
    const QString speed = isRotary ? u"~AngularSpeedMax"_s : u"~MaxSpeed"_s, way = TMpTexts::StrokeName(),
                  sign = isRotary ? u"n"_s : u"v"_s, waySign = isRotary ? u"φ"_s : u"s"_s;
    using enum TMotionProfileGridColumns;
    const QString wayAtSpeed = u"%1 %2_%3"_s.arg(TMpTexts::ColumnName(MpColStroke_v), waySign, sign);
    const QString inputs[] = {u"%1-%2-%1_%2"_s, u"t-%1-%2"_s, u"t-%1-a"_s};
    const QString results[] = {u"~MaxAcceleration"_s, u"~Acceleration, "_s + way, speed + u", "_s + way};
    auto& page = Page();
    const std::pair<TVantoLabel&, QString> captions[] = {
        {page.LabelBlock1,
         u"~InputValues "_s + QString(inputs[PageNo()]).replace(u"%1"_s, waySign).replace(u"%2"_s, sign)},
        {page.LabelMPcalc, u"~Calculate: "_s + results[PageNo()]},
        {page.lbMpCalcMode, (isRotary ? way : u"~TravelDistance"_s) + u": ~Relative (~Mode = R)"_s},
        {page.lbMPcalcDisplacementInput, way + u' ' + waySign},
        {page.lbMPcalcSpeedMaxInput, speed + u' ' + sign},
        {page.lbMpCalcSpeedValue, speed + u' ' + sign},
        {page.lbMPcalcDisplaceSpeedInput, wayAtSpeed},
        {page.lbMpCalcDisplaceSpeedValue, wayAtSpeed},
        {page.lbMpCalcTimeSpeedValue, TMpTexts::ColumnName(MpColTime_v) + u" t_"_s + sign}};
    for (const auto& [label, key] : captions) ShowText(label, key);
}

void TMpCalcNavigationMgr::Finished(int aResult) {
    if (aResult != MrOk) return;
    gMpManager->MpDiagnosis.MpAdaptionCalc.CopyMpCalcStepToMpTableStepSi();
    gMpManager->KeepCell(gUserSelected_Input->SelectedMpStepEdit, TMotionProfileGridColumns::MpColStroke);
}

void TMpCalcNavigationMgr::Closed(int aResult) {
    if (!gMpManager) return;  // the program ends
    gMpManager->StepsChanged();
    gBroker->SetMessage(msgUpdatePage);
    if (aResult == MrOk) gBroker->SetMessage(msgFilterAndDataUpdate);
}
