// Product filters: what an option means, and what is chosen on the other sub-pages.
#include "core/ITranslateEngine.h"
#include "core/TUnitsOfMeasure.h"
#include "core/Texts.h"
#include "help/ContextTexts.h"
#include "help/TLinearHelpMessages.h"
#include "model/Products.h"
#include "model/TDataManager.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "selection/TFilterManager.h"
#include "views/FilterFrames.h"

using namespace Qt::Literals::StringLiterals;

// ---- what is chosen

static QString ChosenFamilies(const QString& aCaption, const auto& aProducts, int aFamilies) {
    const QStringList names = NamesOf(aProducts, aFamilies);
    return u"\r\n* "_s + aCaption + u": "_s +
           (names.isEmpty() ? gTranslateEngine->TranslateNone() + u", ~Select ~ProductCategories"_s
                            : names.join(u", "_s));
}

static QString ChosenAxes() {
    if (IsRotary()) return {};
    QVector<std::shared_ptr<IActuator>> axes = gProducts->GetActuatorsOnly();
    axes.removeIf([](const auto& aAxis) { return !aAxis->ShowInOptionsList; });
    const QStringList& sizes = gProductFilter_Input->AxisSize;
    return ChosenFamilies(u"~Axis"_s, axes, gProductFilter_Input->AxisProdFamily) +
           (sizes.isEmpty() ? QString() : u"\r\n* ~size: "_s + sizes.join(u", "_s));
}
static QString ChosenMotors() {
    return ChosenFamilies(u"~Motor"_s, gProducts->GetMainMotorsOnly(), gProductFilter_Input->MotorProdFamilySum());
}
static QString ChosenControllers() {
    return ChosenFamilies(u"~Controller"_s, gProducts->GetMainControllersOnly(),
                          gProductFilter_Input->ControllerProdFamilySum());
}

static QString ChosenTechnology() {
    const TProductFilter_Input& filter = *gProductFilter_Input;
    return u"~AxisTechnology (~SystemParameter):\r\n* "_s +
           (filter.IsGantry() ? u"~GantryAxis"_s : u"~aAxisCantilever"_s) +
           (filter.IsGuideAllowed ? u", ~withGuide"_s : u", ~GuideoF"_s) +
           AxisTechnologies(filter.AxisTechnology, u"\r\n  - "_s) + u"\r\n\r\n"_s;
}

static QString ChosenText() {
    const QString head = u"~ProductCategories (~Selected):"_s,
                  guide = gDataManager->IsGuideWithoutGuideCalc()
                              ? u"\r\n\r\n~SimulationResult: ~Guide ~not ~considered"_s
                              : QString();
    if (dynamic_cast<TFrameLinearAxisFilter*>(gSubFrame.data()))
        return ChosenTechnology() + head + ChosenMotors() + ChosenControllers() + guide;
    if (dynamic_cast<TFrameSelFilterMotor*>(gSubFrame.data())) return head + ChosenAxes() + ChosenControllers() + guide;
    if (dynamic_cast<TFrameControllerSelFilter*>(gSubFrame.data())) return head + ChosenAxes() + ChosenMotors() + guide;
    if (dynamic_cast<TFrameSelFilterGear*>(gSubFrame.data()))
        return head + ChosenAxes() + ChosenMotors() + ChosenControllers() + guide +
               u"\r\n\r\n~Attention: ~OnlyStandardOnStock"_s;
    return {};
}

// ---- the family under the mouse; empty over a heading

static QString FamilyText() {
    QString text;
    const auto find = [&](std::initializer_list<const TVantoCheckListBox*> aLists, const auto& aDescribe) {
        for (const auto* list : aLists)
            if (const auto* item = list->GetSelectedItem())
                text = aDescribe(item->id) + (item->EnabledStatus() ? QString() : u"\r\n* ~DisabledAxisFamily"_s);
    };
    const auto describe = [](const auto& aProduct) {
        return aProduct ? aProduct->HelpMessageProductFamily() : QString();
    };
    if (auto* axis = dynamic_cast<TFrameLinearAxisFilter*>(gSubFrame.data()))
        find({&axis->cbProductFamiliesAxes},
             [&](const QString& aName) { return describe(gProducts->GetActuator(aName)); });
    if (auto* motor = dynamic_cast<TFrameSelFilterMotor*>(gSubFrame.data()))
        find({&motor->cbProductFamilyAC, &motor->cbProductFamilyEC, &motor->cbProductFamilyST},
             [&](const QString& aName) { return describe(gProducts->GetMotor(aName)); });
    if (auto* controller = dynamic_cast<TFrameControllerSelFilter*>(gSubFrame.data())) {
        find({&controller->CBProductFamiliesControllersAC}, [&](const QString& aName) {
            return describe(gProducts->GetController(aName)) +
                   u"\r\n* ~Simulation ~with PWM ~Frequency 8 kHz\r\n* ~power ~with PWM 16 kHz < ~Simulation"_s;
        });
        find({&controller->cbProductFamiliesControllersST}, [&](const QString& aName) {
            return describe(gProducts->GetController(aName)) + LineBreak +
                   (aName.contains(u"QRVD") ? u"Eco - ~Controller (~PowerSupply = 24 VDC)"_s
                                            : u"~PowerSupply = 24/48 VDC"_s);
        });
    }
    return text;
}

// ---- options

static QString VoltageText(const TInputValue& aVoltage, const QString& aPhases) {
    const auto text = [](double a) { return ValueText(QtyVoltage, a); };
    return u"~InputValue '~SupplyVoltage (%1)'"_s.arg(aPhases) +
           (aVoltage.Value > aVoltage.Max   ? u" > ~Max. ~Value (%1AC)"_s.arg(text(aVoltage.Max))
            : aVoltage.Value < aVoltage.Min ? u" < ~Min. ~Value (%1AC)"_s.arg(text(aVoltage.Min))
                                            : QString());
}

// Belts, grease and protection for the surroundings. Without guide fewer variants exist.
static QString ActuatorDomainText(int aItem) {
    const TProductFilter_Input& filter = *gProductFilter_Input;
    const QString food = u"* ~HelpFoodSpindle\r\n* ~HelpFoodBelt"_s;
    const QString texts[] = {u"* ~Toothbelt\r\n  - ~ChloropreneRubber (CR)"_s,
                             filter.IsGantry() ? food : food + u"\r\n* ~HelpFoodGuideUnit"_s,
                             u"* ~ToothBelt ~coated\r\n  - ~PolyurethanTextile (PU2)"_s,
                             u"* ~ProtectionClass IP40"_s,
                             food,
                             {}};
    if (!filter.IsGuideAllowed && filter.IsGantry()) return {};
    return texts[aItem + (filter.IsGuideAllowed ? 0 : 3)];
}

// They leave out results too.
static QString TimeLimits() {
    return IsRunUp() ? u"* ~TimeRunUp (~Systemparameter)"_s
                     : u"* ~MovingTime (~DrivingProfile ~step)\r\n* ~Max. ~CycleTime (~Systemparameter)"_s;
}

QString CreateHelpTextFilterInput(THelpMsg aHelpMsg) {
    const TMotionTask& task = *gMotionTask_Input;
    switch (aHelpMsg) {
        case 61:
            return AxisTechnologyText();
        case 62:
            return TAHELPMESSAGES::ServiceLifeText();
        case 63:
            return CreateCommonLinearHelp(aHelpMsg);
        case 66:
            return u"~CoreRangeWorldwide"_s;
        case 67:
            return u"~CompleteRangeHint"_s;
        case 68:
            return u"~IndivRangeHint"_s;
        case 69:
            return u"~JQX (JQX):\r\n~JQXDesc\r\n* ~HelpJQXEasy&Fast\r\n* ~HelpJQXStartUp\r\n* ~HelpJQXSimple\r\n* ~HelpJQXLowPriced\r\n* ~IncreaseOfDeliveryTime"_s;
        case 70:
            return u"~aNotForNewProjects\r\n~PhaseOutHint"_s;
        case 71:
        case 72:
        case 73:
            return ActuatorDomainText(aHelpMsg - 71);
        case 77:
            return u"~aProtected:\r\n~helpFilterCover\r\n\r\n~aExtended:\r\n~HelpFilterGuide"_s;
        case 78:
            return u"~Slide = ~aExtended:\r\n(~Not ~aExtended: ~aGuideHeavy)"_s;
        case 79:
            return u"~Slide = ~aProtected:\r\n~helpFilterCover"_s;
        case 80:
        case 81:
        case 82:
        case 83:
            return u"~HelpFilterGuide"_s;
        case 84:
            return u"~HelpGuideTechnologyHeavy"_s;
        case 85:
            return u"~parallelKit:\r\n~Results ~onlyWith ~Spindle ~DriveTechnology"_s;
        case 86:
            return u"~HelpFilterFeatherKey"_s;
        case 87:
            return u"~HelpFilterMotorTechnology"_s;
        case 93:
            return u"~HelpFilterBrake"_s + (IsRotary() ? QString() : u"\r\n\r\n~HelpVantoRecommendation"_s);
        case 183:
            return u"~max. ~CableLength = 25 m\r\n~aMotorServoAC <= 100 m: ~msgVantoOffer01\r\n"
                   "~Select ~wire ~with X- ~length (Vanto ~ProductConfigurator)"_s;
        case 184:
            return u"~HelpFilterVoltages\r\n\r\n~HelpFilterVoltageAc"_s;
        case 185:
            return u"~HelpFilterVoltages\r\n\r\n~HelpFilterVoltageDc"_s;
        case 186:
            return u"~aMotorServoAC, ~aMotorStepper:\r\n~helpFilterGearVariants"_s;
        case 218:
            return u"~helpFilterAxisSizes"_s;
        case 220:
            return u"~if ~FilterView = 0 ~Results, ~PossibleReason:\r\n"_s + TimeLimits() +
                   (IsRotary() ? QString() : u"\r\n* ~LifeTime ~SpindleBall (~FilterSelection, ~Axis)"_s);
        case 222:
            return u"~if ~FilterView = 0 (~with ~motor ~size (~Selected)), ~PossibleReason:\r\n"_s + TimeLimits();
        case 248:
            return VoltageText(task.ServoVoltageSinglePhase, u"~SinglePhase"_s);
        case 249:
            return VoltageText(task.ServoVoltageThreePhase, u"~ThreePhase"_s);
        default:
            return {};
    }
}

// ---- the filter page

QString DisplayHelpFrameFilter(THelpMsg aHelpMsg) {
    const bool isFamily = aHelpMsg == 188 || (aHelpMsg >= 202 && aHelpMsg <= 209);
    if (isFamily) return FamilyText();
    const QString text = aHelpMsg <= 1 ? ChosenText() : CreateHelpTextFilterInput(aHelpMsg);
    const TProductFilter_Input& filter = *gProductFilter_Input;
    const bool isProtected = dynamic_cast<TFrameLinearAxisFilter*>(gSubFrame.data()) && filter.IsGantry() &&
                             filter.IsGuideAllowed && filter.IsProtectedGuide();
    return text.isEmpty() || !isProtected ? text
                                          : text + u"\r\n\r\n~AxisDesign ~aProtected ~or\r\n~Slide = ~with ~cover"_s;
}
