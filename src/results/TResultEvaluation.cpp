#include "results/TResultEvaluation.h"

#include <QElapsedTimer>

#include "database/IADSDatabase.h"
#include "interfaces/IAFilterInputMgr.h"
#include "interfaces/ICommonInputManager.h"
#include "interfaces/IPartslistMgr.h"
#include "model/Products.h"
#include "model/TDataManager.h"
#include "model/TGLOBALPARAM.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "model/TPropertyHandler.h"
#include "model/TResultStatus.h"
#include "results/ResultTables.h"
#include "selection/TFilterManager.h"
#include "selection/TLinearStaticCalculation.h"
#include "selection/TRotaryStaticCalculation.h"

using namespace Qt::Literals::StringLiterals;

static bool IsRunUp() { return gDataManager->ReadActiveMp() == TMotionTableType::mtMpRunUpAndContOp; }

bool TResultEvaluation::Start() {
    IZD_Result& results = *gDatabase->GetZd_Result();
    TResultStatus& status = *gResultStatus_Input;
    const auto hasNothingLeft = [&](TResultHintKind aReason) {
        gGlobalParam->fNoResultType = quint8(aReason);
        return false;
    };

    status.ZdResultCount = results.RecordCount();
    if (status.ZdResultCount == 0) {
        const bool isTooFarAway = !gCommonInputManager->MaterialsList().DistanceToCenterOfMassList().isEmpty();
        return hasNothingLeft(isTooFarAway ? RhCentreOfMass : RhNoResult);
    }
    gFilterManager->Results().FILTERTIMEANDSTROKES();
    results.First();
    const int rows = results.RecordCount();
    const int tooSlow = int(status.TimeDeleteList.size()), tooShortLived = int(status.ServiceDisplaceDelList.size());
    if (rows - tooSlow - tooShortLived < 1) {
        if (rows <= tooSlow) return hasNothingLeft(IsRunUp() ? RhRunUpTime : RhCycleTime);
        return hasNothingLeft(rows <= tooShortLived ? RhServiceLife : RhServiceLifeAndTime);
    }

    if (TPropertyHandler::IsModified(*gProductFilter_Input, *gProductFilter_SimuSnapshot) ||
        TPropertyHandler::IsModified(*gProductFilter_Input, *gProductFilter_ApplSnapshot))
        gResultFilterInputManager.reset();
    fRows = 0;
    return true;
}

// Hints of a row as bits: 1, 2, 4 its axis slides at standstill, 8 centre of mass, 16 braking resistor, 64 slow motor,
// 128 stroke outside the catalogue.
static int HintsOfCurrentRow(IPartslistMgr& aPartslistMgr) {
    enum {
        Slides = 1,
        SlidesWithBrake = 2,
        HeldByBrake = 4,
        CentreOfMass = 8,
        BrakingResistor = 16,
        SlowMotor = 64,
        Stroke = 128
    };
    const TMotionTask& task = *gMotionTask_Input;
    IZD_Result& result = *gDatabase->GetZd_Result();
    IMotDat& motor = *gDatabase->GetMotDat();
    int hints = 0;
    if (IsRotary()) {
        const double torque = task.ExternalTorqueMaxAbs.Value +
                              TRotaryStaticCalculation::StaticCalcTorqueByExcentricity(TCalcValueType::VtMax);
        if (torque > motor.Field_Get(u"HM_BREMSE_MOTDAT"_s).GetAsFloat()) hints = SlidesWithBrake;
    } else if (!motor.Field_Get(u"MOT_NAME_MOTDAT"_s).GetAsString().isEmpty()) {
        double gliding = 0, force = 0;
        TLinearStaticCalculation::UpdateGlidingOfAxis(gliding, force);
        const bool hasBrake = motor.Field_Get(u"MASSE_BREM_MOTDAT"_s).GetAsFloat() > 0;
        hints = gliding > 0 ? (hasBrake ? SlidesWithBrake : Slides) : hasBrake ? HeldByBrake : 0;
        const bool hasDistance =
            std::max({task.MassDistanceYAxis.Value, task.MassDistanceZAxis.Value, task.ExternalForceDistanceYAxis.Value,
                      task.ExternalForceDistanceZAxis.Value}) > 0;
        if (hasDistance && gDatabase->GetZD_MechData()->NameAsString() == u"KJTA") hints += CentreOfMass;
    }
    const int motorType = result.Field_Get(u"MOT_TYP_MOTDAT"_s).GetAsInteger();
    if ((motorType == 2 || motorType == 5) && !IsRunUp() && aPartslistMgr.IsBrakingResistorRequired())
        hints += BrakingResistor;
    if (result.Field_Get(u"FlagMinimumConstantSpeed"_s).GetAsInteger() == 1) hints += SlowMotor;
    if (aPartslistMgr.IsAnActuatorPA()) hints += Stroke;
    return hints;
}

bool TResultEvaluation::Continue() {
    IZD_Result& results = *gDatabase->GetZd_Result();
    IPartslistMgr& partslistMgr = gCommonInputManager->MaterialsList();
    if (fRows == 0) {
        gDatabase->MasterSourceIsResult();
        results.First();
    }
    results.MoveBy(fRows + 1 - results.RecNo());  // others may have moved it
    QElapsedTimer time;
    time.start();
    gDatabase->GetConnection()->BeginUpdate();
    for (; !results.GetEof() && time.elapsed() < 5; results.Next(), ++fRows)
        if (const int hints = HintsOfCurrentRow(partslistMgr)) results.Field_Set(u"ImageId_"_s, hints);
    gDatabase->GetConnection()->EndUpdate();
    return !results.GetEof();
}

// --- which technologies occur

static bool HasResults(const QString& aCondition) {
    const auto query = gDatabase->CreateQuery();
    return query->Query(u"SELECT TOP 1 SystemId FROM %1 WHERE "_s.arg(gDatabase->GetZd_Result()->GetTableName()) +
                        aCondition) &&
           query->RecordCount() > 0;
}

int TResultEvaluation::ReadResMotorTechnology() {
    int bits = 0;
    for (const auto& motor : gProducts->GetMotorsOnly()) {
        const QString mode = motor->IsStepperMotor()  ? u" AND CTL_Mode_ = 0"_s
                             : motor->IsOrvaneMotor() ? u" AND CTL_Mode_ = 1"_s
                                                      : QString();
        const bool isKnown = (bits & motor->TechnologyGuiAs2Exp) == motor->TechnologyGuiAs2Exp;
        if (!isKnown && HasResults(u"MOT_TYP_MOTDAT = %1"_s.arg(motor->MotTyp) + mode))
            bits |= motor->TechnologyGuiAs2Exp;
    }
    return bits;
}

static int TwoBits(const QString& aFirst, const QString& aSecond) {
    return (HasResults(aFirst) ? 1 : 0) + (HasResults(aSecond) ? 2 : 0);
}
int TResultEvaluation::ReadResVoltageValue() { return TwoBits(u"Voltage_ = 24"_s, u"Voltage_ = 48"_s); }
int TResultEvaluation::ReadResControllerPhaseValue() {
    return TwoBits(u"MOT_TYP_MOTDAT = 2 AND ZKS_CONTROL < 400"_s, u"MOT_TYP_MOTDAT = 2 AND ZKS_CONTROL >= 400"_s);
}
int TResultEvaluation::ReadResControllerTypeStepperValue() {
    return TwoBits(u"MOT_TYP_MOTDAT = 1 AND CONT_NAME_CONTROL LIKE 'QRVD%'"_s,
                   u"MOT_TYP_MOTDAT = 1 AND CONT_NAME_CONTROL LIKE 'QRVC%'"_s);
}
