#pragma once

#include "selection/IFilterThreadMgr.h"

// Explains an empty selection: adds conditions step by step until a query finds nothing.
class TZeroResultDiagnosis {
public:
    void Select(const QString& aSelect);  // "SELECT TOP 11 * FROM …" for the steps that follow; conditions start anew
    // aHelp: the message for the case that this step leaves nothing. A step whose conditions are all empty is left out.
    void Add(THelpMsg aHelp, const QStringList& aConditions);
    void AddAll(THelpMsg aHelp);  // a step without a condition of its own

    QStringList Statements() const;
    // Composes the message of the step at which the results end, 237 when all steps found something.
    void CreateHelpMessage(const TFilterResults& aResults) const;

private:
    struct TStep {
        THelpMsg Help;
        QString Statement;
    };
    QVector<TStep> fSteps;
    QString fSelect;
    QStringList fConditions;
};
