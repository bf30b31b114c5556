#pragma once

#include "selection/IFilterThreadMgr.h"

// Explains an empty selection: adds conditions step by step until a query finds nothing.
class TZeroResultDiagnosis {
public:
    void Select(const QString& aSelect);  // "SELECT TOP 11 * FROM …" for the steps that follow; conditions start anew
    // aHelp: the message for the case that this step leaves nothing. A step whose conditions are all empty is left out.
    void Add(THelpMsg aHelp, QStringList aConditions);
    void AddAll(THelpMsg aHelp);  // a step without a condition of its own

    bool Run(const TAskDatabase& aAsk);  // in any thread; true when a step leaves nothing
    void CreateHelpMessage() const;      // of the step at which the run ended, 237 when all steps found something

private:
    struct TStep {
        THelpMsg Help;
        bool IsFirst;  // of its select
        QString Statement;
    };
    QString fSelect;
    QStringList fConditions;  // so far
    bool fIsNewSelect = false;
    QVector<TStep> fSteps;
    QVector<TFilterResult> fResults;
};
