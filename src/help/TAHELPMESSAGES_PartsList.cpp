// What is wrong with the stroke that an axis is to be ordered with.
#include "core/ITranslateEngine.h"
#include "core/Numbers.h"
#include "core/TProgramStatus.h"
#include "core/TUnitsOfMeasure.h"
#include "core/Texts.h"
#include "exchange/WebAddresses.h"
#include "help/TAHELPMESSAGES.h"
#include "interfaces/THelpMessageData.h"
#include "model/ModelFunctions.h"
#include "model/TMotionTask.h"
#include "partslist/TPartslistMgr.h"

using namespace Qt::Literals::StringLiterals;

static QString LengthText(double aLength, TRounding aRounding = Nearest) {
    return ValueText(gMotionTask_Input->UsableLength, aLength, aRounding);
}

void TAHELPMESSAGES::UpdateCommonHelpForPopUpAndContext(TResultHintKind aKind) {
    const auto axis = gPartsList->ItemFromPartslist(TPartsListComponent::PcAxis);
    if (!axis) return;
    fMsgIndex = 0;
    const QString name = GetActiveMechTable()->NameAsString();
    const double shortest = axis->MinHub / 1000.0, longest = axis->MaxHub / 1000.0, order = axis->OrderLength.Value;
    const auto add = [&](const QString& aBlock, const QString& aLines) {
        gHelpMessageData.HeaderWindow = aKind == RhBasket ? u"~Export ~Partslist"_s : u"~Partslist"_s;
        gHelpMessageData.HeaderBlock = aBlock;
        AddLines(aLines);
    };
    const auto reserveText = [&](double aLength, TRounding aRounding) {  // as typed: on one side
        return ValueText(axis->StrokeReserve, aLength / 2, aRounding);
    };
    const QString more = u"#. ~msgIncreaseValue:\n   * ~Displacement ~InAddition >= "_s +
                         reserveText(axis->StrokeReserveMin, AtLeast),
                  selected = u"~Selected ~UsableLength: {length}"_s;
    switch (aKind) {
        case RhStroke20:
            return add(u"~Min ~Displacement"_s, name + u" ~Min ~Displacement = "_s + LengthText(shortest, AtLeast) +
                                                    u"\n\n"_s + more + u"\n\n"_s + selected + u'\n');
        case RhStroke21: {
            // A longer axis may have room for it within what is built in.
            const bool hasRoom = axis->StrokeCalcType == TStrokeCalcType::ScStrokeResInDesign &&
                                 IsFloatGreaterOrEqual(axis->StrokeReserve.Value, -2 * axis->StrokeReserveIntegrated);
            const QString longer =
                hasRoom ? u"#. ~UsableLength >= "_s + LengthText(shortest - axis->StrokeReserve.Value, AtLeast) + u'\n'
                        : QString();
            add(u"~Displacement ~InAddition"_s, u'\n' + more + u'\n' + longer + selected);
            gHelpMessageData.MessageTextLines += CreateHelpMessageUsableLengthMinStroke();
            return;
        }
        case RhStroke22: {
            const bool isAdded = axis->StrokeCalcType != TStrokeCalcType::ScStrokeResInDesign;
            const double enough =
                isAdded ? gMotionTask_Input->UsableLength.Value + axis->StrokeReserve.Value - axis->StrokeReserveMax
                        : order;
            return add(u"~Displacement ~InAddition"_s,
                       uR"(~Max. ~Displacement ~InAddition %1 (~Simulation) = %2

#. ~MsgReduceValue
   ~Displacement ~InAddition

#. ~100_Page '~Systemparameter':
   * ~msgIncreaseValue:
     ~UsableLength >= %3
   * ~New ~results / ~Simulation
)"_s.arg(name, reserveText(axis->StrokeReserveMax, AtMost), LengthText(enough, AtLeast)) +
                           selected);
        }
        case RhStroke23:
            return add(u"~Maximal ~Displacement"_s,
                       u"%1 ~Maximal ~Displacement = %2\n\n#. ~msgReduceValue:\n  * %3\n"_s.arg(
                           name, LengthText(longest, AtMost),
                           IsFloatGreater(gMotionTask_Input->UsableLength.Value, longest)
                               ? u"~UsableLength (~100_Page '~Systemparameter')"_s
                               : u"~Displacement ~InAddition <= "_s + reserveText(axis->StrokeReserveMax, AtMost)) +
                           selected);
        case RhBasket: {
            const bool hasBasket = !gProgramStatus.IsKwbCaller && !WebSetting("WebShop").isEmpty();
            const QString heading = hasBasket ? u"~NotPossible: ~Export Vanto Online ~basket"_s : u"~StandardLength"_s;
            if (PartslistMgr().IsAnActuatorPA())
                return add(heading,
                           uR"(~Axis %1

~SpecialDesign (Lumetrix): ~Displacement %2
~NotExisting ~in ~Catalogue
~PleaseContactVanto)"_s.arg(axis->OrderCode(), LengthText(order)));
            const TORDERLENGTH& length = PartslistMgr().OrderLength();
            const QString first = length.SelectedDefaultStroke == 0 ? u" (~Min. ~possible)"_s : QString();
            const QString other = length.Xlength ? u"~msgSeveralOptions:\n#. ~Continue ~With '~UsableLength' "
                                                   "({length})\n\n#. "_s
                                                 : QString();
            return add(heading,
                       uR"(* ~CalcatedResults ~with = {length}
* ~StandardLength%1 = %2
* ~CalcStrokeReserve = %3

%4~Continue ~With '~StandardLength' (%2)
   => ~msgIncreaseValue '~UsableLength'
      (~100_Page '~Systemparameter'))"_s.arg(first, LengthText(order, AtMost),
                                             LengthText(std::abs(gMotionTask_Input->UsableLength.Value - order)),
                                             other));
        }
        default:
            return;
    }
}

QString TAHELPMESSAGES::CreateHelpMessageUsableLengthMinStroke() {
    const double usable = gMotionTask_Input->UsableLength.Value;
    const double shortest = GetActiveMechTable()->MinHubAsInteger() / 1000.0;
    if (!IsFloatLess(usable, shortest)) return {};
    return gTranslateEngine->Translate(u"\r\n\r\n~InputData ~UsableLength: %1\r\n%2 - ~Min ~Displacement: %3"_s.arg(
        LengthText(usable), GetActiveMechTable()->NameAsString(), LengthText(shortest)));
}
