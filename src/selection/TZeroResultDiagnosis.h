#pragma once

#include "selection/IFilterThreadMgr.h"

struct TSelectionInput;

// A condition of a selection, and the message for the case that it leaves nothing.
struct TCondition {
    THelpMsg Help;
    QString Sql;  // empty: restricts nothing
};
using TConditions = QVector<TCondition>;

// Explains an empty selection: adds its conditions one after the other until a query finds nothing.
class TZeroResultDiagnosis {
public:
    void Add(const QString& aSelect, const TConditions& aConditions);  // "SELECT TOP 11 * FROM …"

    bool Run(const TAskDatabase& aAsk);  // in any thread; true when a condition leaves nothing
    THelpMsg Cause() const { return fSteps[fResults.size() - 1].Help; }  // of the last condition that was tried
    // Of the condition at which the run ended, 237 when all of them left something
    void CreateHelpMessage(const TSelectionInput& aInput, bool aWithStepsBefore = true) const;

private:
    struct TStep {
        THelpMsg Help;
        bool IsFirst;  // of its select
        QString Statement;
    };
    QVector<TStep> fSteps;
    QVector<TFilterResult> fResults;
};
