#include "selection/TZeroResultDiagnosis.h"

#include "database/IADSDatabase.h"
#include "interfaces/IAHelpMessages.h"
#include "model/TMotionTask.h"

void TZeroResultDiagnosis::Select(const QString& aSelect) {
    fSelect = aSelect;
    fConditions.clear();
    fIsNewSelect = true;
}

void TZeroResultDiagnosis::Add(THelpMsg aHelp, QStringList aConditions) {
    aConditions.removeAll({});
    if (aConditions.isEmpty()) return;
    fConditions += aConditions;
    AddAll(aHelp);
}

void TZeroResultDiagnosis::AddAll(THelpMsg aHelp) {
    fSteps +=
        {aHelp, std::exchange(fIsNewSelect, false), gDatabase->GetTableEncryption()->PrepareSql(fConditions, fSelect)};
}

bool TZeroResultDiagnosis::Run(const TAskDatabase& aAsk) {
    for (const TStep& step : std::as_const(fSteps)) {
        fResults += aAsk(step.Statement);
        if (fResults.last().RecordCount == 0) return true;
    }
    return false;
}

void TZeroResultDiagnosis::CreateHelpMessage() const {
    constexpr THelpMsg NoSingleCause = 237;
    constexpr int DirectDriveOnly = -99;
    THelpMsg cause = NoSingleCause;
    QStringList criteria;
    double left = 0;
    for (int i = 0; i < fResults.size(); ++i) {
        const TFilterResult& result = fResults[i];
        if (fSteps[i].IsFirst) criteria.clear();
        const QString help = QString::number(fSteps[i].Help) + u'=';
        if (criteria.filter(help).isEmpty()) criteria += help + QString::number(result.RecordCount);
        if (result.RecordCount == 0) {
            cause = fSteps[i].Help;
            break;
        }
        const bool isDirectDrive = IsRotary() && result.RecordCount == 1 &&
                                   result.Field_Get(QStringLiteral("NUMMER_MECHDATA")).GetAsInteger() == 0;
        left = isDirectDrive ? DirectDriveOnly : result.RecordCount;
    }
    gHelpMessages->CreateHelpMessage(cause, criteria, cause == NoSingleCause ? -1 : left);
}
