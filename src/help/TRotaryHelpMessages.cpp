#include "help/TRotaryHelpMessages.h"

#include "core/Numbers.h"
#include "core/TUnitsOfMeasure.h"
#include "help/THelpMessagesFactory.h"
#include "model/TFilterOptions.h"
#include "model/TMassMomentOfInertia.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "model/TSolutionRequ.h"
#include "selection/TFilterManager.h"
#include "selection/TRotaryProductSelection.h"

using namespace Qt::Literals::StringLiterals;

std::shared_ptr<IAHelpMessages> THelpMessagesFactory::CreateRotaryHelpmessages() {
    return std::make_shared<TRotaryHelpMessages>();
}

static QString ChosenActuators(int aTechnology) {
    constexpr int motor = 2, rotaryModule = 4;
    QStringList chosen;
    if (aTechnology & motor) chosen += u"~Motor"_s;
    if (aTechnology & rotaryModule) chosen += u"~RotaryModule"_s;
    return chosen.join(u"; "_s);
}

static QString ChosenBrake(int aBrake) {
    const TOptionList& brakes = TFilterOptions::MotorBrake();
    return brakes.GetText(std::max(0, brakes.GetIndex_ByBitValue(aBrake)));
}

QVector<TAHELPMESSAGES::TMessage> TRotaryHelpMessages::Messages() const {
    const QString loads =
        (Task().MassMomOfInertiaMax.Value > 0 ? u"\n     * ~52_Mass_Moment_Of_Inertia = {inertia}"_s : QString()) +
        (Task().ExternalTorqueMaxAbs.Value > 0 ? u"\n     * ~TorqueAdditional = {torque}"_s : QString());
    const QString actuators = ChosenActuators(Filter().AxisTechnology);
    const QString brake =
        uR"(~FilterSelection: 0 ~Results
{PreviousSystems}

~aBrake: %1
#. ~Select: ~100_Page ~FilterSelection => '~aBrake')"_s.arg(ChosenBrake(Filter().MotorBrake));
    return {{237,
             {},
             uR"(~msgNotMatchingCombSysPara.

#. ~Select: ~100_page ~SystemParameter
~52_Mass_Moment_Of_Inertia, ~TorqueAdditional, ..
{Technologies})"_s,
             actuators},
            {246, u"~RunUpAndContOperation"_s,
             uR"(~InputValue = %1

{ShortestRunUp})"_s.arg(ValueText(fInput->RunUpTime, fInput->RunUpTime.Value)),
             u"~TimeRunUp"_s, false},
            {264, u"~FilterSelection '~TorqueAdditional'"_s,
             uR"(~TorqueAdditional ~RotaryModule
~FilterSelection: 0 ~Results
     * ~InputValue = {torque}
{ProductRange}

{PreviousAxes}
{LoadLimits}
{Excentricity})"_s,
             actuators},
            {265, u"~FilterSelection '~TorqueAdditional'"_s,
             uR"(~TorqueAdditional: ~msgNotMatchingCombSysPara
~FilterSelection: 0 ~Results%1

{PreviousSystems}
{LoadLimits}
{Excentricity}
{Choices})"_s.arg(loads),
             actuators},
            {266, u"~FilterSelection '~52_Mass_Moment_Of_Inertia'"_s,
             uR"(~52_Mass_Moment_Of_Inertia ~RotaryModule
~FilterSelection: 0 ~Results
     * ~InputValue = {inertia}

{PreviousAxes}
{LoadLimits})"_s,
             actuators},
            {267, u"~FilterSelection '~52_Mass_Moment_Of_Inertia'"_s,
             uR"(~52_Mass_Moment_Of_Inertia: ~msgNotMatchingCombSysPara
~FilterSelection: 0 ~Results
     * ~InputValue = {inertia}

{PreviousSystems}
{LoadLimits}
{Choices})"_s,
             actuators},
            {269, u"~FilterSelection '~AngularSpeedEnd'"_s,
             uR"(~AngularSpeedEnd
     * ~InputValue = {speed}

{PreviousSystems}
%1)"_s.arg(RangeLines(Task().FinalSpeed.Max, u"0 < ~AngularSpeedEnd <= {speed.max}"_s)),
             actuators},
            {273,
             {},
             uR"(~msgNotMatchingCombSysPara.

{PreviousAxes}
{Technologies})"_s,
             actuators},
            {277, u"~FilterSelection '~aBrake'"_s, brake, actuators},
            {282, u"~ProductCategories"_s,
             uR"(~FilterSelection '~ProductCategories': 0 ~Results
{PreviousAxes}

~Select: ~AxisTechnology (~100_Page '~SystemParameter'))"_s,
             actuators, false}};
}

TRotaryHelpMessages::TRotaryHelpMessages() {
    fBuilders.insert({{u"Excentricity"_s, [this] { AddHintExcentricity(); }},
                      {u"ShortestRunUp"_s, [this] { AddHintShortestRunUp(); }},
                      {u"Choices"_s, [this] { AddHintChoices(); }}});
}

// The weight of the load turns the drive too.
void TRotaryHelpMessages::AddHintExcentricity() {
    const double distance = fInput->Excentricity;
    if (distance == 0 || IsAssemblyPosVertical(Task().AssemblyPosAxial.Value)) return;
    AddLines(
        u"~TorqueAdditional (~InstallationPosition ~not ~Vertical)\n"
        "~54_Distance_of_centre_of_gravity_to_rotary_axis = "_s +
        ValueText(Task().Excentricity, distance));
}

void TRotaryHelpMessages::AddHintShortestRunUp() {
    const TInputValue& time = fInput->RunUpTime;
    AddLines(u"#. ~msgIncreaseValue:\n     * ~TimeRunUp >= "_s + ValueText(time, time.Min, AtLeast));
}

// Ratios and products that aren't chosen, where they help: alone or only together.
void TRotaryHelpMessages::AddHintChoices() {
    const QString ratios =
                      u"#. ~msgIncreaseValue (~100_page '~FilterSelection | ~Gear'):\n     * ~GearTransmissionRatio"_s,
                  range = u"~Select ~100_Page ~FilterSelection: '~ProductRange'\n     * ~FullRange"_s;
    if (fInput->MoreRatiosHelp) AddLines(ratios);
    if (fInput->FullRangeHelps) AddLines(u"#. "_s + range);
    if (fInput->BothHelp && !fInput->MoreRatiosHelp && !fInput->FullRangeHelps)
        AddLines(ratios + u"\n~and\n"_s + range);
}
