#pragma once

#include "selection/IFilterThreadMgr.h"

// Explains an empty selection: adds conditions step by step until a query finds nothing.
class TZeroResultDiagnosis {
public:
    void Select(const QString& aSelect);  // "SELECT TOP 11 * FROM …" for the steps that follow; conditions start anew
    // aHelp: the message for the case that this step leaves nothing. A step whose conditions are all empty is left out.
    void Add(THelpMsg aHelp, QStringList aConditions);
    void AddAll(THelpMsg aHelp);  // a step without a condition of its own

    const QStringList& Statements() const { return fStatements; }
    // Composes the message of the step at which the results end, 237 when all steps found something.
    void CreateHelpMessage(const TFilterResults& aResults) const;
    bool Explain() const;  // runs the steps at once; true when one leaves nothing: then its message is composed

private:
    struct TStep {
        THelpMsg Help;
        bool IsFirst;  // of its select
    };
    QString fSelect;
    QStringList fConditions;  // so far
    bool fIsNewSelect = false;
    QVector<TStep> fSteps;
    QStringList fStatements;
};
