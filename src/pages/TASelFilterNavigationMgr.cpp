#include "pages/TASelFilterNavigationMgr.h"

#include <QLineEdit>
#include <QScopedValueRollback>
#include "core/Numbers.h"
#include "core/ProductFamilies.h"
#include "core/TProgramStatus.h"
#include "input/TAFILTERINPUTMGR.h"
#include "interfaces/IAContextHelp.h"
#include "interfaces/IANavigation.h"
#include "interfaces/ICommonInputManager.h"
#include "model/InputRanges.h"
#include "model/Products.h"
#include "model/TMotionTask.h"
#include "model/TUserSettings.h"
#include "pages/TPage.h"
#include "selection/TProductSelection.h"
#include "views/Captions.h"
#include "views/FilterFrames.h"
#include "views/ProductPictures.h"
#include "views/TTab_Control.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

using F = TProductFilter_Input;

TFrameMainFilter* TASelFilterNavigationMgr::Page() { return dynamic_cast<TFrameMainFilter*>(gMainFrame.data()); }

template<class F>
static F* SubPage() {
    return dynamic_cast<F*>(gSubFrame.data());
}

// ---- sub-pages

void TASelFilterNavigationMgr::Initialize() {
    auto& tabs = Page()->TabGuiFilter;
    TTab_Control::SelFilter.Open(tabs);
    TAFILTERINPUTMGR::CheckAndSetGearTab();
    tabs.OnChange = [this](int aTab, bool& aIsAllowed) { aIsAllowed = ChangePage(aTab); };
    if (!ChangePage(TTab_Control::SelFilter.Active())) ChangePage(0);
    tabs.FollowPage(TTab_Control::SelFilter.Active());
}

bool TASelFilterNavigationMgr::ChangePage(int aTab) {
    static const QHash<TAvailablePageFilter, QString> frames{
        {TAvailablePageFilter::PtAxisSelFilter, u"TFrameLinearAxisFilter"_s},
        {TAvailablePageFilter::PtMotorSelFilter, u"TFrameSelFilterMotor"_s},
        {TAvailablePageFilter::PtGearSelFilter, u"TFrameSelFilterGear"_s},
        {TAvailablePageFilter::PtControllerSelFilter, u"TFrameControllerSelFilter"_s},
        {TAvailablePageFilter::PtComponentFilter, u"TFrameSelFilterExpertOrdercode"_s}};
    if (!gNavigation->IsChangeToPageAllowed) return false;
    auto& page = *Page();
    int& active = TTab_Control::SelFilter.Active();
    const int before = active;
    const auto kind = TTab_Control::SelFilter.GetTabIndex(aTab, page.TabGuiFilter);
    if (!IsPageAllowed(kind)) {
        active = before;
        return false;
    }
    const QScopedValueRollback oneAtATime(gNavigation->IsChangeToPageAllowed, false);
    TFrameManager::Release(gSubFrame);
    gSubFrame = TFrameManager::Create(frames[kind], &page.PnlSelectionFilter);
    InitValuesOfFrame();
    UpdateFrame();
    UpdateImages();
    TranslateFrame();
    gCommonInputManager->SetEvents();
    gSubFrame->OrderTabs();
    gResizeBroker.SetMessage(gProgramStatus.ScaleFactor);
    gSubFrame->show();
    return true;
}

void TASelFilterNavigationMgr::InitValuesOfFrame() {
    if (auto* motor = SubPage<TFrameSelFilterMotor>()) CreateFamilies(*motor);
    if (auto* controller = SubPage<TFrameControllerSelFilter>()) CreateFamilies(*controller);
    if (auto* gear = SubPage<TFrameSelFilterGear>()) CreateGearRatioBoxes(*gear);
}

void TASelFilterNavigationMgr::UpdateFrame() {
    if (!Page() || !gSubFrame) return;
    TProductSelection::ReadOfferedFamilies();
    if (auto* range = gSubFrame->Block<TProductRangeBlock>()) UpdateProductState(*range, *gProductFilter_Input);
    ShowScaleUnitAndValue();
    if (auto* motor = SubPage<TFrameSelFilterMotor>()) UpdateMotorFilter(*motor);
    if (auto* controller = SubPage<TFrameControllerSelFilter>()) UpdateControllerFilter(*controller);
    if (auto* gear = SubPage<TFrameSelFilterGear>()) UpdateGearFilter(*gear);
}

void TASelFilterNavigationMgr::ShowScaleUnitAndValue() {
    if (gContextHelp) gContextHelp->Refresh();  // an input may be refused now, or no more
    auto* controller = SubPage<TFrameControllerSelFilter>();
    if (!controller) return;
    const TMotionTask& task = *gMotionTask_Input;
    TPage::ShowNumber(controller->edSinglePhaseValue, task.ServoVoltageSinglePhase, 0);
    TPage::ShowNumber(controller->edThreePhaseValue, task.ServoVoltageThreePhase, 0);
    constexpr double shortest = 0.1, longest = 25;  // m
    auto& cable = controller->comboMotContCableLength;
    const double length = task.MotorCableLength.Value;
    QStringList lengths;
    for (const double offered : {1.5, 2.5, 5., 7., 10., 15., 20., 25.}) lengths += FloatToStr(offered);
    const bool isAnotherLanguage = cable.Items() != lengths;
    cable.SetItems(lengths);
    if (isAnotherLanguage || !cable.hasFocus()) cable.setEditText(FloatToStrDecimals(3, true, length));
    cable.SetInvalidInput(!IsNumberText(cable.currentText()) || IsValueOutOfRange(length, shortest, longest));
}

// ---- families

void TASelFilterNavigationMgr::UpdateFamilies(TVantoCheckListBox& aList, const TFamilies& aFamilies, int aOffered,
                                              int aChosen) {
    for (int item = 0; const auto& family : aFamilies) {
        const int bit = family->SortedNameIndexAs2Exp;
        aList.ItemEnabled(item, aOffered & bit);
        aList.SetValue(item++, (aChosen & bit) == bit);
    }
}

static void AddFamily(TVantoCheckListBox& aList, const IProduct& aFamily, const QString& aRemark,
                      const QImage& aPicture) {
    aList.AddItem(aFamily.Name + aRemark, aFamily.Name).SetBmp(QPixmap::fromImage(aPicture));
}

// ---- motors

void TASelFilterNavigationMgr::CreateFamilies(TFrameSelFilterMotor& aFrame) {
    if (aFrame.cbProductFamilyAC.Count()) return;
    const auto create = [](TVantoCheckListBox& aList, int aTechnologies) {
        for (const auto& motor : FamiliesOf<IMotor>(aTechnologies))
            AddFamily(aList, *motor,
                      motor->TechnologyGuiAs2Exp == F::OpenLoopStepper     ? u" (~aControlOpenLoop)"_s
                      : motor->TechnologyGuiAs2Exp == F::ClosedLoopStepper ? u" (~aControlClosedLoop)"_s
                                                                           : QString(),
                      GetGraphicFromDb(PicMotor, GetImageIdMotorFamily(GetMotorProductFamilyType(motor->Name, true))));
    };
    create(aFrame.cbProductFamilyAC, F::AcServo);
    create(aFrame.cbProductFamilyEC, F::EcServo);
    create(aFrame.cbProductFamilyST, F::Steppers);
}

void TASelFilterNavigationMgr::UpdateMotorFilter(TFrameSelFilterMotor& aFrame) {
    using O = TFilterOptions;
    const TProductFilter_Input& filter = *gProductFilter_Input;
    constexpr int brakeAsRecommended = 2, mountedParallel = 1;  // items
    WriteList(aFrame.rbBrake, filter.MotorBrake, O::MotorBrake());
    aFrame.rbBrake.SetVisible(brakeAsRecommended, O::MotorBrake().Count() > brakeAsRecommended);
    WriteList(aFrame.cbNoOrAngledOrintegrGearbox, filter.GearRatiosDefault, O::GearRatiosDefault());
    WriteList(aFrame.cbMotorMounting, filter.MountingKitTechnology, O::MountingKit());
    if (IsRotary()) {
        const bool withFeatherKey = filter.FeatherKeyAllowed == 1;
        aFrame.cbFeatherkey.show();
        aFrame.cbFeatherkey.SetValue(0, withFeatherKey);
        for (QWidget* widget :
             {aFrame.lbGearRatiosDefault.self, aFrame.cbNoOrAngledOrintegrGearbox.self, aFrame.cbMotorMounting.self})
            widget->setVisible(!withFeatherKey);
        aFrame.cbMotorMounting.ItemEnabled(mountedParallel, false);
    }
    const int offered = gFilterOptions->OfferedMotors, chosen = filter.MotorProdFamilySum();
    UpdateFamilies(aFrame.cbProductFamilyAC, FamiliesOf<IMotor>(F::AcServo), offered, chosen);
    UpdateFamilies(aFrame.cbProductFamilyEC, FamiliesOf<IMotor>(F::EcServo), offered, chosen);
    UpdateFamilies(aFrame.cbProductFamilyST, FamiliesOf<IMotor>(F::Steppers), offered, chosen);
}

// ---- controllers

void TASelFilterNavigationMgr::CreateFamilies(TFrameControllerSelFilter& aFrame) {
    if (aFrame.CBProductFamiliesControllersAC.Count()) return;
    const auto create = [](TVantoCheckListBox& aList, int aTechnology) {
        for (const auto& controller : FamiliesOf<IController>(aTechnology))
            AddFamily(aList, *controller, {},
                      GetGraphicFromDb(PicController, GetImageIdControllerFamily(
                                                          GetControllerProductFamilyType(controller->Name, true))));
    };
    create(aFrame.CBProductFamiliesControllersAC, F::AcServo);
    create(aFrame.cbProductFamiliesControllersST, F::OpenLoopStepper);

    aFrame.comboMotContCableLength.SetReadonly(false);

    QStringList buses;
    for (const auto& bus : TFilterOptions::FieldbusController()) buses += bus.Text;
    aFrame.comboBusConnection.SetItems(buses);
}

void TASelFilterNavigationMgr::UpdateControllerFilter(TFrameControllerSelFilter& aFrame) {
    using O = TFilterOptions;
    const TProductFilter_Input& filter = *gProductFilter_Input;
    const int offered = gFilterOptions->OfferedControllers, chosen = filter.ControllerProdFamilySum();
    UpdateFamilies(aFrame.CBProductFamiliesControllersAC, FamiliesOf<IController>(F::AcServo), offered, chosen);
    UpdateFamilies(aFrame.cbProductFamiliesControllersST, FamiliesOf<IController>(F::OpenLoopStepper), offered, chosen);

    // A voltage can be chosen for the controllers that offer several.
    const auto enable = [](TVantoCheckListBox& aVoltages, const TVantoCheckListBox& aFamilies, const QStringList& aOf) {
        bool isOffered = false;
        for (int i = 0; i < aFamilies.Count(); ++i)
            if (aFamilies.IsChecked(i) && aFamilies.IsItemEnabled(i))
                isOffered |= std::any_of(aOf.begin(), aOf.end(),
                                         [&](const QString& a) { return aFamilies.GetItem(i)->id.contains(a); });
        isOffered ? aVoltages.EnableAll() : aVoltages.DisableAll();
    };
    WriteList(aFrame.cbNoOfPhasesServo, filter.ControllerVoltageServoNoOfPhases, O::NoOfPhasesControllerServo());
    WriteList(aFrame.cbControllerVoltageStepper, filter.ControllerVoltageStepper, O::ControllerVoltageStepper());
    enable(aFrame.cbNoOfPhasesServo, aFrame.CBProductFamiliesControllersAC, {QString()});
    enable(aFrame.cbControllerVoltageStepper, aFrame.cbProductFamiliesControllersST, {u"QRVC-ST"_s, u"QRVB-ST"_s});

    const TMotionTask& task = *gMotionTask_Input;
    for (auto* edit : {&aFrame.edSinglePhaseValue, &aFrame.edThreePhaseValue}) edit->setEnabled(HasAcServo());
    aFrame.btVoltageOk.setEnabled(
        !IsFloatEqual(task.ServoVoltageSinglePhase.Value, gUserSettings_Input->DefaultServoVoltage1Phase) ||
        !IsFloatEqual(task.ServoVoltageThreePhase.Value, gUserSettings_Input->DefaultServoVoltage3Phases));
    aFrame.comboBusConnection.SetItemIndex(
        qMax(0, O::FieldbusController().GetIndex_ByBitValue(filter.FieldbusAdd.value(0).toInt())));
}
