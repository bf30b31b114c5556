#pragma once

#include "interfaces/IAHelpMessages.h"

// Composes the messages. The numbers of an application kind come from its own class.
class TAHELPMESSAGES : public IAHelpMessages {
public:
    void CreateHelpMessage(THelpMsg aNumber, const QStringList& aCriteria, double aCount) override;
    void CreateHelpMessageResults(TResultHintKind aKind, int aSystemId) override;

    // Longest travel that a ball screw can be asked for, m, and whether it considers the guide (a text with keys).
    static bool IsServiceLifeCircBallsWithGuide(double& aMax, QString& aHelpStr);

    // TAHELPMESSAGES_Results.cpp
    static double CreateMinAccTimeOfAllResults();                              // s; 1e6 without results
    static QString CreateHelpMessageResMpDetails(TResMpDetailHintType aKind);  // notes on formulas, translated

protected:
    struct TMessage {  // why nothing fits
        THelpMsg Number;
        QString Page;         // that has the input
        QString Criterion;    // its name; later messages tell too what it has left
        QString Cause = {};   // a sentence, followed by the values of
        QString Inputs = {};  // names of TTaskInput, or "sizes", "range", "ratios"
    };
    static QVector<TMessage> CommonMessages();
    virtual const QVector<TMessage>& Messages() const = 0;  // of the kind, with the common ones

private:
    static void Compose(const QString& aTitle, const QString& aText, const QString& aAdvice, bool aIsForEnquiry,
                        const QString& aRemark = {});
};
