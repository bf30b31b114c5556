#include "help/Advice.h"

#include <QScopedValueRollback>
#include <cmath>

#include "core/TUnitsOfMeasure.h"
#include "help/TTaskInput.h"
#include "model/Products.h"
#include "model/TProductFilter_Input.h"
#include "model/TPropertyHandler.h"
#include "motion/TMpManager.h"
#include "selection/TFilterManager.h"

using namespace Qt::Literals::StringLiterals;

// The value next to the present one for which systems are left, SI. In the user's unit it has few digits.
static std::optional<double> FindLimit(const TTaskInput& aInput) {
    double& value = aInput.Input().Value;
    const QScopedValueRollback former(value);
    const auto fits = [&](double aView) {
        value = aInput.ToSi(aView);
        return gFilterManager->IsAnySystemLeft();
    };
    double good = aInput.ToView(aInput.Harmless), bad = aInput.ToView(value);
    if (good == bad || !fits(good)) return {};
    for (int i = 0; i < 20 && std::abs(bad - good) > 0.005 * std::max(std::abs(good), std::abs(bad)); ++i) {
        const double middle = (good + bad) / 2;
        (fits(middle) ? good : bad) = middle;
    }
    const int decimals = QuantityOf(aInput.Quantity).Decimals;
    const double digit = std::pow(10, std::max(std::floor(std::log10(std::abs(bad))) - 2, -1.0 * decimals));
    const double direction = bad > good ? 1 : -1;
    double rounded = direction * std::floor(direction * bad / digit + 1e-9) * digit;
    while (direction * (rounded - good) > 0 && !fits(rounded)) rounded -= direction * digit;
    return aInput.ToSi(rounded);
}

namespace {

struct TOption {
    QString Caption, Page;
    void (*Apply)(TProductFilter_Input&);
};

const QVector<TOption>& Options() {
    using F = TProductFilter_Input;
    const QString all = u": ~All"_s, parameters = u"~SystemParameter"_s, axis = u"~FilterSelection | ~Axis"_s,
                  motor = u"~FilterSelection | ~Motor"_s, controller = u"~FilterSelection | ~Controller"_s;
    static const QVector<TOption> options{
        {u"~GantryAxis"_s, parameters, [](F& f) { f.AxisConstruction = 2; }},
        {u"~AxisTechnology"_s + all, parameters, [](F& f) { f.AxisTechnology = F().AxisTechnology; }},
        {u"~ProductRange: ~FullRange"_s, axis, [](F& f) { f.ProductStateRb = 36; }},
        {u"~ProductCategories"_s + all, axis, [](F& f) { f.AxisProdFamily = gProducts->GetActuatorSelectAllValue(); }},
        {u"~Size"_s + all, axis, [](F& f) { f.AxisSize.clear(); }},
        {u"~Guide"_s + all, axis,
         [](F& f) { f.GuideTechnologyType = F().GuideTechnologyType, f.GuideDesign = F().GuideDesign; }},
        {u"~ProductCategories"_s + all, motor,
         [](F& f) {
             f.MotorTechnology = F().MotorTechnology;
             f.MotorProdFamilyAC = f.MotorProdFamilyEC = f.MotorProdFamilyST = -1;
         }},
        {u"~aBrake: ~aVantoRecommend"_s, motor, [](F& f) { f.MotorBrake = 4; }},
        {u"~Assembly"_s + all, motor, [](F& f) { f.MountingKitTechnology = F().MountingKitTechnology; }},
        {u"~GearTransmissionRatio: ~Default"_s, u"~FilterSelection | ~Gear"_s,
         [](F& f) {
             f.GearRatiosDefault = F().GearRatiosDefault;
             f.GearRatios_Ec = F().GearRatios_Ec, f.GearRatios_AcSt = F().GearRatios_AcSt;
         }},
        {u"~ProductCategories"_s + all, controller,
         [](F& f) {
             f.ControllerProdFamilyAC = f.ControllerProdFamilyEC = f.ControllerProdFamilyST = -1;
             f.ControllerVoltageServoNoOfPhases = F().ControllerVoltageServoNoOfPhases;
         }},
        {u"~FieldbusProtocol: ~aNone"_s, controller, [](F& f) { f.FieldbusAdd = F().FieldbusAdd; }}};
    return options;
}

bool IsHelpful(const TOption& aOption) {
    TProductFilter_Input& filter = *gProductFilter_Input;
    const TProductFilter_Input former = filter;
    const auto restore = qScopeGuard([&] { filter = former; });
    aOption.Apply(filter);
    if (!TPropertyHandler::IsModified(filter, former)) return false;
    // The families of the other construction are read when it is chosen: only the axes can be asked for.
    return filter.AxisConstruction == former.AxisConstruction ? gFilterManager->IsAnySystemLeft()
                                                              : !gFilterManager->ReadAxisFamilyNameList(true).isEmpty();
}

}  // namespace

void TAdvice::Add(const QString& aVerb, const QString& aPage, const QString& aChange, const QString& aLink) {
    const QString item = u"     * "_s,
                  head = u"# "_s + aVerb + (aPage.isEmpty() ? QString() : u" (~100_Page "_s + aPage + u')') + u":\n"_s;
    fText += (head == fHead ? item + aLink : head + item) + aChange + u'\n';
    fHead = head;
}

TAdvice FindAdvice() {
    TAdvice advice;
    const auto addLimit = [&](const TTaskInput& aInput, std::optional<double> aLimit, const QString& aLink) {
        if (!aLimit) return;
        const bool isTooLarge = aInput.Input().Value > *aLimit;
        advice.Add(isTooLarge ? u"~msgReduceValue"_s : u"~msgIncreaseValue"_s, aInput.Page,
                   aInput.Caption + (isTooLarge ? u" <= "_s : u" >= "_s) + aInput.Text(*aLimit), aLink);
    };
    if (!gFilterManager->IsAnySystemLeft()) {
        for (const TTaskInput& input : TTaskInput::All()) addLimit(input, FindLimit(input), u"~or "_s);
        for (const TOption& option : Options())
            if (IsHelpful(option)) advice.Add(u"~Select"_s, option.Page, option.Caption);
        if (gMpManager) gMpManager->FollowSystemParameters();
    }
    if (advice.Text().isEmpty())
        for (const TTaskInput& input : TTaskInput::All()) addLimit(input, input.ExceededLimit(), u"~and "_s);
    if (advice.Text().isEmpty()) advice.Add(u"~msgSeveralInputs"_s, {}, u"~SystemParameter, ~FilterSelection"_s);
    return advice;
}
