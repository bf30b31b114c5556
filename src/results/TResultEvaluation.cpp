#include "results/TResultEvaluation.h"

#include "database/IADSDatabase.h"
#include "interfaces/IAFilterInputMgr.h"
#include "interfaces/ICommonInputManager.h"
#include "interfaces/IPartslistMgr.h"
#include "model/Products.h"
#include "model/TDataManager.h"
#include "model/TGLOBALPARAM.h"
#include "model/TProductFilter_Input.h"
#include "model/TPropertyHandler.h"
#include "model/TResultStatus.h"
#include "selection/TFilterManager.h"

using namespace Qt::Literals::StringLiterals;

void TResultEvaluation::EvaluateImportedResults() {
    IZD_Result& results = *gDatabase->GetZd_Result();
    TResultStatus& status = *gResultStatus_Input;
    const auto hasNothingLeft = [](TResultHintKind aReason) { gGlobalParam->fNoResultType = quint8(aReason); };

    status.ZdResultCount = results.RecordCount();
    if (status.ZdResultCount == 0) {
        const bool isTooFarAway = !gCommonInputManager->MaterialsList().DistanceToCenterOfMassList().isEmpty();
        return hasNothingLeft(isTooFarAway ? RhCentreOfMass : RhNoResult);
    }
    gFilterManager->Results().FILTERTIMEANDSTROKES();
    const int rows = results.RecordCount();
    const int tooSlow = int(status.TimeDeleteList.size()), tooShortLived = int(status.ServiceDisplaceDelList.size());
    if (rows - tooSlow - tooShortLived < 1) {
        if (rows <= tooSlow) return hasNothingLeft(IsRunUp() ? RhRunUpTime : RhCycleTime);
        return hasNothingLeft(rows <= tooShortLived ? RhServiceLife : RhServiceLifeAndTime);
    }

    if (TPropertyHandler::IsModified(*gProductFilter_Input, *gProductFilter_SimuSnapshot) ||
        TPropertyHandler::IsModified(*gProductFilter_Input, *gProductFilter_ApplSnapshot))
        gResultFilterInputManager.reset();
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
