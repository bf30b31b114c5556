#include "pages/TLinSelFilterNavigationMgr.h"

#include "core/Numbers.h"
#include "core/ProductFamilies.h"
#include "core/TProgramStatus.h"
#include "help/TAHELPMESSAGES.h"
#include "interfaces/IDialogs.h"
#include "model/TAdapterInput.h"
#include "model/TExpertInput.h"
#include "model/TFilterOptions.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "pages/TPage.h"
#include "selection/TFILTERPRODUCTDATABASE.h"
#include "selection/TFilterManager.h"
#include "views/Captions.h"
#include "views/FilterFrames.h"
#include "views/ProductPictures.h"

using namespace Qt::Literals::StringLiterals;

constexpr int cLeadScrew = 1;  // bit of the spindle technology

template<class F>
static F* SubPage() {
    return dynamic_cast<F*>(gSubFrame.data());
}

// Only those count that the other inputs admit: the page doesn't let the user take away the others.
static bool IsOneFamilyAtMost() {
    const QStringList& chosen = gProductFilter_Input->ActuatorNameList;
    return std::ranges::count_if(gFilterManager->Selection().ReadAxisFamilyNameList(),
                                 [&](const QString& a) { return chosen.isEmpty() || chosen.contains(a); }) <= 1;
}

bool TLinSelFilterNavigationMgr::IsPageAllowed(TAvailablePageFilter aPage) {
    if (aPage != TAvailablePageFilter::PtComponentFilter || IsOneFamilyAtMost()) return true;
    gDialogs->ShowWarning(u"Expert - ~Selection:\r\n~Select 1 ~ProductCategories ~exclusively"_s);
    return false;
}

void TLinSelFilterNavigationMgr::InitValuesOfFrame() {
    TASelFilterNavigationMgr::InitValuesOfFrame();
    if (auto* axis = SubPage<TFrameLinearAxisFilter>()) {
        const TProductFilter_Input& filter = *gProductFilter_Input;
        gFilterManager->Selection().CreateFilterDiagnosis(FtAxisTechnologyNow, false);
        if (!axis->cbProductFamiliesAxes.Count())
            for (const auto& family : FamiliesOf<IActuator>())
                axis->cbProductFamiliesAxes.AddItem(family->Name, family->Name);
        axis->PanelGuideSelection.setVisible(filter.IsGantry() && filter.IsGuideAllowed);
        axis->PanelSpindleSelection.setVisible(TAdapterInput::WithScrew(FtSelActuator));
        const bool hasLeadScrews = gProgramStatus.IsWithLeadScrew > 0;  // else there is nothing to choose
        axis->cbSpindleTechnologyType.setVisible(hasLeadScrews);
        axis->lbServiceLifeBS.setVisible(!hasLeadScrews);
    }
    if (SubPage<TFrameSelFilterExpertOrdercode>()) {
        if (!gFilterProductDatabase) gFilterProductDatabase = std::make_unique<TFILTERPRODUCTDATABASE>();
        gFilterProductDatabase->ReadCurrentDataForAxisExpertFilter();
        gFilterProductDatabase->ReadCurrentDataForMountKitExpertFilter();
        gFilterProductDatabase->ReadCurrentDataForMotorExpertFilter();
    }
}

void TLinSelFilterNavigationMgr::UpdateFrame() {
    TASelFilterNavigationMgr::UpdateFrame();
    if (auto* axis = SubPage<TFrameLinearAxisFilter>()) UpdateAxisFilterPage(*axis);
    if (auto* orderCodes = SubPage<TFrameSelFilterExpertOrdercode>(); orderCodes && gFilterProductDatabase)
        UpdateExpertOrderCodeFilter(*orderCodes);
}

void TLinSelFilterNavigationMgr::ShowScaleUnitAndValue() {
    TASelFilterNavigationMgr::ShowScaleUnitAndValue();
    auto* axis = SubPage<TFrameLinearAxisFilter>();
    if (!axis) return;
    double longest = 0;  // m
    QString remark;
    TAHELPMESSAGES::IsServiceLifeCircBallsWithGuide(longest, remark);
    const TInputValue& life = gMotionTask_Input->ServiceLifeDisplaceCircBalls;
    TPage::ShowInput(axis->edServiceLifeDisplaceBS, life, 0, !IsValueOutOfRange(life.Value, life.Min, longest));
}

// ---- axes

void TLinSelFilterNavigationMgr::UpdateAxisFilterPage(TFrameLinearAxisFilter& aFrame) {
    const TProductFilter_Input& filter = *gProductFilter_Input;
    constexpr int standard = 0, food = 1, oil = 2;  // items
    aFrame.RbActuatorDomain.SetValue(filter.ActuatorDomainRb == 1   ? standard
                                     : filter.ActuatorDomainRb == 2 ? food
                                                                    : oil,
                                     true);
    aFrame.RbActuatorDomain.ItemEnabled(oil, filter.IsGantry() || filter.IsGuideAllowed);
    UpdateAxisFamilies(aFrame);
    WriteList(aFrame.cbGuideTechnologyType, filter.GuideTechnologyType, TFilterOptions::GuideTechnology());
    WriteGuideDesign(aFrame.cbGuideDesignType, filter.GuideDesign);

    const int spindles = filter.SpindleTechnologyType;
    WriteList(aFrame.cbSpindleTechnologyType, spindles, TFilterOptions::AxisSpindleTechnology());
    const bool canChoose = !aFrame.cbSpindleTechnologyType.isHidden();
    aFrame.btServiceLifeLS.setVisible(canChoose && spindles & cLeadScrew);
    aFrame.edServiceLifeDisplaceBS.setVisible(TAdapterInput::WithBallScrew());
}

// "KJT - 25/32": the sizes of the family that the input admits.
static QString CreateHelpActuatorSizes(const IProduct& aFamily) {
    const QStringList& admitted = gProductFilter_Input->AxisSize;
    QMap<int, QString> sizes;
    for (const auto& variant : aFamily.Variants().Only<IActuator>())
        if (const QString size = QString::number(variant->ZylDurch); admitted.isEmpty() || admitted.contains(size))
            sizes[variant->ZylDurch] = size;
    return sizes.isEmpty() ? aFamily.Name : aFamily.Name + u" - "_s + sizes.values().join(u'/');
}

void TLinSelFilterNavigationMgr::UpdateAxisFamilies(TFrameLinearAxisFilter& aFrame) {
    const TFamilies families = FamiliesOf<IActuator>();
    auto& list = aFrame.cbProductFamiliesAxes;
    UpdateFamilies(list, families, FamiliesNamed(families, gFilterManager->Selection().ReadAxisFamilyNameList()),
                   gProductFilter_Input->AxisProdFamily);
    for (int i = 0; i < list.Count(); ++i)
        SetKey(*list.GetItem(i), list.IsItemEnabled(i) ? CreateHelpActuatorSizes(*families[i]) : families[i]->Name);
}

// The pictures show the chosen guide.
void TLinSelFilterNavigationMgr::UpdateImages() {
    auto* axis = SubPage<TFrameLinearAxisFilter>();
    if (!axis) return;
    auto& list = axis->cbProductFamiliesAxes;
    const int guide = gProductFilter_Input->GuideDesign;
    if (list.ImagesAssigned() && fGuideShown == guide) return;
    fGuideShown = guide;
    for (int i = 0; i < list.Count(); ++i) {
        auto& item = *list.GetItem(i);
        item.SetBmp(QPixmap::fromImage(
            GetGraphicFromDb(PicAxis, GetImageIdAxisFamily(GetAxisProductFamilyType(item.id, true)))));
    }
}

// ---- order codes

void TLinSelFilterNavigationMgr::UpdateExpertOrderCodeFilter(TFrameSelFilterExpertOrdercode& aFrame) {
    const TFILTERPRODUCTDATABASE& offered = *gFilterProductDatabase;
    const TExpertInput& chosen = *gExpertInput_Input;
    QStringList axisCodes;
    for (const auto& axis : offered.AxisOrdercodeProps)
        axisCodes += QString(axis.ap_AxisSelectionCode).replace(u"%%"_s, u"..."_s);  // any stroke
    const struct {
        TVantoComboBox& Combo;
        const QStringList& Entries;
        const QString& Chosen;
    } combos[] = {{aFrame.comboSelExpertAxisSize, offered.AXISSIZEMODE, chosen.SelAxisSize},
                  {aFrame.comboSelSpindlePitch, offered.SpindlePitchMode, chosen.SelSpindlePitch},
                  {aFrame.comboSelOrderCodeAxis, axisCodes, chosen.SelAxisOrderCode},
                  {aFrame.comboSelOrdercodeMountKit, offered.MountKitSelectionCode, chosen.SelMountKitOrderCode},
                  {aFrame.comboSelExpertMotorSize, offered.MOTORSIZEMODE, chosen.SelMotorSize},
                  {aFrame.comboSelOrderCodeMotor, offered.MOTORSelectionCODE, chosen.SelMotorOrderCode}};
    for (const auto& [combo, entries, selected] : combos) {
        QStringList texts = entries;
        for (QString& text : texts) text = NumbersToUserSep(text);
        combo.SetItems(texts);
        if (entries.value(0).startsWith(u'~')) combo.setItemText(0, TranslateCapitalized(entries[0]));
        if (!entries.isEmpty()) combo.SetItemIndex(qMax(0, int(entries.lastIndexOf(selected))));
    }
    // Gear unit and controller have pages of their own.
    HideAll({&aFrame.lbMotorVoltage1, &aFrame.rbStepperVoltage, &aFrame.lbGear, &aFrame.lbGearTransmissionRatio,
             &aFrame.comboSelExpertGearRatio, &aFrame.lbOrderCodeGear, &aFrame.comboSelOrderCodeGear,
             &aFrame.lbController, &aFrame.lbOrderCodeController, &aFrame.comboSelOrderCodeCtrl});
}
