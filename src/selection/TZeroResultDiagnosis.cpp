#include "selection/TZeroResultDiagnosis.h"

#include "database/IADSDatabase.h"
#include "interfaces/IAHelpMessages.h"
#include "model/TMotionTask.h"

void TZeroResultDiagnosis::Select(const QString& aSelect) {
    fSelect = aSelect;
    fConditions.clear();
}

void TZeroResultDiagnosis::Add(THelpMsg aHelp, QStringList aConditions) {
    aConditions.removeAll({});
    if (aConditions.isEmpty()) return;
    fConditions += aConditions;
    AddAll(aHelp);
}

void TZeroResultDiagnosis::AddAll(THelpMsg aHelp) {
    fHelps += aHelp;
    fStatements += gDatabase->GetTableEncryption()->PrepareSql(fConditions, fSelect);
}

void TZeroResultDiagnosis::CreateHelpMessage(const TFilterResults& aResults) const {
    constexpr THelpMsg NoSingleCause = 237;
    constexpr int DirectDriveOnly = -99;
    QStringList criteria;
    double left = 0;
    for (int i = 0; i < aResults.size(); ++i) {
        const TFilterResult& result = aResults[i];
        const QString help = QString::number(fHelps[i]) + u'=';
        if (criteria.filter(help).isEmpty()) criteria += help + QString::number(result.RecordCount);
        if (result.RecordCount == 0) return gHelpMessages->CreateHelpMessage(fHelps[i], criteria, left);
        const bool isDirectDrive = gMotionTask_Input->ApplicationType == TApplicationType::AtRot &&
                                   result.RecordCount == 1 &&
                                   result.Field_Get(QStringLiteral("NUMMER_MECHDATA")).GetAsInteger() == 0;
        left = isDirectDrive ? DirectDriveOnly : result.RecordCount;
    }
    gHelpMessages->CreateHelpMessage(NoSingleCause, criteria, -1);
}
