// Where the values of the details pages come from.
#include "core/Numbers.h"
#include "core/TUnitsOfMeasure.h"
#include "database/IADSDatabase.h"
#include "help/ContextTexts.h"
#include "interfaces/ICommonInputManager.h"
#include "interfaces/IPartslistMgr.h"
#include "model/ModelFunctions.h"
#include "model/TMotionTask.h"
#include "model/TUserSettings.h"
#include "motion/TMpManager.h"
#include "motion/TMpTexts.h"
#include "partslist/TBillOfMaterials.h"
#include "results/ResultTables.h"
#include "results/ResultTexts.h"
#include "results/TControllerPositionListManager.h"
#include "selection/TRotaryStaticCalculation.h"

using namespace Qt::Literals::StringLiterals;
using enum TPartsListComponent;

static double Result(const QString& aColumn) { return gDatabase->GetZd_Result()->Field_Get(aColumn).GetAsFloat(); }
static double Rated(ITable_Intf* aTable, const QString& aColumn) { return aTable->Field_Get(aColumn).GetAsFloat(); }

// ---- dynamic data

static QString StepOfMaximumText() {
    auto& steps = *gControllerPositionListManager;
    const int step = (IsRotary() ? steps.UpdateMaxFeedTorqueRot() : steps.UpdateMaxFeedForce()).Step;
    return step < 0 ? QString() : u"~DrivingProfile ~Step ~no. = %1"_s.arg(step + 1);
}

static QString FeedForceText() {
    const auto axis = gPartsList->ItemFromPartslist(PcAxis);
    if (IsRotary()) return u"~helpDtlCalcMaxTorqueOutput"_s;
    if (!axis || !axis->IsBallScrew()) return u"~helpDtlCalcMaxForce"_s;
    return u"~helpDtlCalcMaxForce (%1)\r\n~msgResValueDiffersFromCatalogue\r\n~LifeTime: ~CalcMeanFeedForce (~Spindle): %2\r\n%3"_s
        .arg(StepOfMaximumText(), ValueText(QtyForce, Result(u"MeanFeedForceMechanicCycle"_s)),
             GetSpindleServiceLifeHint());
}

static QString RotatingInertiaText() {
    const bool hasLoad = IsRotary() && gMpManager->GetMpTableMaxMovingMass() > 0;
    const bool hasAxis = gDatabase->GetZylDat()->Field_Get(u"DRV_TYP_ZYLDAT"_s).GetAsInteger() > 0;
    return u"~helpDtlMtmRotatory"_s + (hasLoad ? u": = ~Max. ~InputValue (~DrivingProfile)"_s : QString()) +
           (hasAxis ? u" + ~ProductData"_s : QString());
}

static QString EmergencyText(const QString& aValue, const QString& aCondition) {
    QString text = u"%1\r\n~WorstCase ~with '%2'\r\n~Max_Possible ~Deceleration = %3"_s.arg(
        aValue, aCondition,
        ValueText(IsRotary() ? QtyAngularAcceleration : QtyAcceleration, Result(u"EmergencyDecelAtLoad"_s)));
    if (gDatabase->GetControl()->IsIntegrated())
        text += u"\r\n* ~Controller = "_s +
                gCommonInputManager->MaterialsList().GetPartOrderCode(TOrderCodeType::OtDetailed, PcControl);
    return text + u"\r\n"_s + GetBrakingResistorHintText();
}

static QString BrakingEnergyText() {
    constexpr int servoEC = 5;
    constexpr double withoutResistor = 0.7;  // J
    if (gDatabase->GetMotDat()->MotTypAsInteger() != servoEC) return {};
    const QString text = u"~Deceleration - ~Energy\r\n* ~WorstCase ~with ~Friction (~calculated ~with 50 %) = "_s +
                         ValueText(QtyEnergy, Result(u"BrakingEnergyMax"_s)) +
                         u"\r\n* ~Max_Possible ~without ~ExternalBrakeResist = "_s +
                         ValueText(QtyEnergy, withoutResistor);
    if (gPartsList->ItemFromPartslist(PcBrakeResistor)) return text;
    return text + u"\r\n\r\n* ~Power\r\n"_s + ValueText(QtyPower, Result(u"PowerChopper"_s)) +
           u": ~Controller ~loading ~without ~ExternalBrakeResist"_s;
}

// While the controller gives a stepper motor less than its rated current.
static QString StepperLimitText() {
    const double controller = Rated(gDatabase->GetControl(), u"I_NENN_CONTROL"_s);
    if (Rated(gDatabase->GetMotDat(), u"NENNSTROM_MOTDAT"_s) <= controller) return {};
    return u"~msgResValueDiffersFromCatalogue:\r\n~PlanningLimit: ~RatedCurrent ~Controller (%1)"_s.arg(
        ValueText(QtyCurrent, controller));
}

QString DisplayHelpFrameDynamicData(THelpMsg aHelpMsg) {
    LocateSelectedSystemResult();
    const QString phases = u"~Details: ~button '~Details ~DrivingProfile' -> "_s;
    const QString cable = u"~Result ~With ~CableLength = %1 m%2"_s.arg(
        FloatToStrDecimals(1, true, gMotionTask_Input->MotorCableLength.Value),
        gMotionTask_Input->IsKind({TApplicationType::AtExpert}) ? QString()
                                                                : u" (~100_Page '~FilterSelection | ~Controller')"_s);
    const auto axis = gPartsList->ItemFromPartslist(PcAxis);
    switch (aHelpMsg) {
        case 287:
            return u"~helpDtlMTMtranslatory.\r\n\r\n~With ~Max ~MovedMass: ~DrivingProfile"_s;
        case 288:
            return RotatingInertiaText();
        case 289:
            return u"~helpDtlMTMexternal"_s;
        case 290:
            return u"~helpDtlRatioOfInertia"_s;
        case 291:
            return FeedForceText();
        case 292:
            return (axis && axis->IsRotaryModule() ? u"~RelatingToTakeoff (~RotaryModule, %1:1)\r\n"_s.arg(
                                                         FormatFloatMax2Dec(MechValue(u"VPNB_I"_s)))
                                                   : QString()) +
                   StepOfMaximumText() + u"\r\n"_s + phases + u"~Axis"_s;
        case 293:
            return u"~helpDtlCalcMaxTorque\r\n"_s + cable + u"\r\n"_s + phases + u"~Motor"_s;
        case 294:
            return EmergencyText(u"~EmergencyDisplacementMax:"_s,
                                 IsRotary() ? u"~calculated ~AngularSpeedMax"_s : u"~CalcMaxSpeed"_s);
        case 295:
            return EmergencyText(u"~EmergencyCurrentMax:"_s, u"~MaxRotSpeedMotor"_s);
        case 296:
            return cable;
        case 297:
            return u"~Details: ~SystemData ~with ~Axis"_s +
                   (gDatabase->GetGtrDat()->TransmissionAsFloat() > 1 ? u" ~and ~gear"_s : QString()) +
                   u": ~button '~Details ~DrivingProfile' -> ~Motor"_s;
        case 298:
            return gPartsList->IsSystemWithStepper() ? StepperLimitText() : QString();
        case 300: {
            const bool isEccentric =
                IsRotary() && TRotaryStaticCalculation::StaticCalcTorqueByExcentricity(TCalcValueType::VtMax) > 0;
            return isEccentric ? u"~EccentricWeightMean"_s : QString();
        }
        case 302:
            return BrakingEnergyText();
        default:
            return {};
    }
}

// ---- product data

QString DisplayHelpFrameProductDataAxis(THelpMsg aHelpMsg) {
    const QString differs = u"~msgResValueDiffersFromCatalogue: "_s;
    switch (aHelpMsg) {
        case 50:
            return IsRotary() ? QString() : CreateCommonLinearHelp(aHelpMsg);
        case 304:
            return IsRotary()
                       ? QString()
                       : u"~Displacement, ~Max_Possible ~and ~DependingOn:\r\n~ProductCategories, ~Size, ~Slide (~Length)"_s;
        case 306:
            return u"~helpResPlanningLimitForce"_s;
        case 307:
            return differs + u"~Torque Mx"_s;
        case 308:
            return differs + u"~Torque My"_s;
        case 309:
            return differs + u"~Torque Mz"_s;
        case 310:
            return differs + u"~Force Fy"_s;
        case 311:
            return differs + u"~Force Fz"_s;
        default:
            return {};
    }
}

static QString HoldingTorqueText() {
    if (!gPartsList->IsSystemWithStepperOrOrvane()) return {};
    const QString text = StepperLimitText();
    if (!text.isEmpty() || !IsClosedLoopLifting()) return text;
    return u"~msgResValueDiffersFromCatalogue:\r\n~PlanningLimit (~aMotorStepper, ~aControlClosedLoop)"_s;
}

QString DisplayHelpFrameProductDataMotor(THelpMsg aHelpMsg) {
    LocateSelectedSystemResult();
    switch (aHelpMsg) {
        case 299:
            return HoldingTorqueText();
        case 300:
            return u"~Value = ~CurrentEffective"_s;
        case 301:
            return GetBrakingResistorHintText();
        default:
            return {};
    }
}

QString DisplayHelpFrameResultDiagram(THelpMsg aHelpMsg) {
    if (aHelpMsg == 285) return TMpTexts::OfKind(u"~helpDetailsDiagrams"_s);
    if (aHelpMsg != 286) return CreateHelpTextMotionProfile(aHelpMsg);
    return u"\aK ~DutyRatio (~Calculated)\ak \r\n~DutyRatioMin: ~Settings ~userDefined = "_s +
           ValueText(QtyPercent, gUserSettings_Input->DutyRatioMin.Value);
}
