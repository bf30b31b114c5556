#include "selection/TZeroResultDiagnosis.h"

#include "database/IADSDatabase.h"
#include "interfaces/IAHelpMessages.h"
#include "selection/TSelectionInput.h"

void TZeroResultDiagnosis::Add(const QString& aSelect, const TConditions& aConditions) {
    const auto first = fSteps.size();
    QStringList sqls;
    for (const auto& [help, sql] : aConditions) {
        if (sql.isEmpty()) continue;
        sqls += sql;
        const bool isSameCause = fSteps.size() > first && fSteps.last().Help == help;
        if (!isSameCause) fSteps += {help, fSteps.size() == first, {}};
        fSteps.last().Statement = gDatabase->GetTableEncryption()->PrepareSql(sqls, aSelect);
    }
}

bool TZeroResultDiagnosis::Run(const TAskDatabase& aAsk) {
    for (const TStep& step : std::as_const(fSteps)) {
        fResults += aAsk(step.Statement);
        if (fResults.last().RecordCount == 0) return true;
    }
    return false;
}

void TZeroResultDiagnosis::CreateHelpMessage(const TSelectionInput& aInput, bool aWithStepsBefore) const {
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
        const bool isDirectDrive = aInput.IsRotary() && result.RecordCount == 1 &&
                                   result.Field_Get(QStringLiteral("NUMMER_MECHDATA")).GetAsInteger() == 0;
        left = isDirectDrive ? DirectDriveOnly : result.RecordCount;
    }
    if (!aWithStepsBefore) criteria.clear();
    gHelpMessages->CreateHelpMessage(cause, aInput, criteria, cause == NoSingleCause ? -1 : left);
}
