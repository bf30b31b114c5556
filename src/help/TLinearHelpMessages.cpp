#include "help/TLinearHelpMessages.h"

#include "help/THelpMessagesFactory.h"

using namespace Qt::Literals::StringLiterals;

std::shared_ptr<IAHelpMessages> THelpMessagesFactory::CreateLinearHelpmessages() {
    return std::make_shared<TLinearHelpMessages>();
}

const QVector<TAHELPMESSAGES::TMessage>& TLinearHelpMessages::Messages() const {
    const QString none = u"~msgNoMatchOfSelValue"_s, parameters = u"~SystemParameter"_s, filter = u"~FilterSelection"_s;
    static const QVector<TMessage> messages =
        CommonMessages() +
        QVector<TMessage>{
            {62, {}, u"~LifeTime"_s, u"~LifeTime (~SpindleBall)"_s, u"life"_s},
            {238, parameters, u"~UsableLength"_s, none, u"length"_s},
            {239, parameters, u"~UsableLength"_s, u"~helpInputsErrorUsableLengthMaxDisplacement"_s, u"length"_s},
            {240, parameters, u"~AdditionalForce"_s, none, u"force"_s},
            {241, parameters, u"~RepeatingPrecision"_s, none, u"accuracy"_s},
            {242, parameters, u"~RepeatingPrecision"_s, u"~msgResultsNotMatchingAccuracy"_s, u"accuracy"_s},
            {247, parameters, u"~AssemblyPosition"_s, u"~JQX: ~OnlyWith ~AssemblyPosition \"~Horizontal\""_s},
            {254, parameters, u"~MovingMass"_s, none, u"mass"_s},
            {255, parameters, u"~MovingMass (~Axis)"_s, u"~msgMassLoad2Big"_s, u"mass"_s},
            {256, parameters, u"~MovingMass (~Toothbelt)"_s, u"~msgMassLoad2Big"_s, u"mass"_s},
            {257, parameters, u"~MovingMass (~AxisMotorComb)"_s, u"~msgMassLoad2Big"_s, u"mass"_s},
            {258, parameters, u"~AxialForce (~Axis)"_s, u"~msgForceLoad2Big"_s, u"force mass"_s},
            {259, parameters, u"~AxialForce (~AxisMotorComb)"_s, u"~msgForceLoad2Big"_s, u"force mass"_s},
            {260, parameters, u"~Guide"_s, u"~msgGuideLoad"_s, u"mass massX massY massZ force forceY forceZ"_s},
            {261, parameters, u"~Guide (~GantryWithToothbelt VYBC)"_s, u"~msgGuideLoad"_s, u"mass length"_s},
            {268, parameters, u"~MassMomentRelation"_s, u"~msgMassLoad2Big"_s, u"mass"_s},
            {273, filter, u"~AxisTechnology, ~Guide"_s},
            {274, filter, u"~AxisSize"_s, none, u"sizes"_s},
            {280, filter, u"~Controller"_s},
            {281, filter, u"~BrakingResistor"_s},
            {283, filter, u"~MountingKit"_s},
        };
    return messages;
}
