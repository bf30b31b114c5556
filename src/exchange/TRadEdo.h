#pragma once

#include <QTimer>
#include <functional>
#include <memory>

#include "results/TResultEvaluation.h"

class TResultImport;

// Imports what the simulation has found for the systems of the exchange table: into Zd_Result, gResultStatus_Input and
// gControllerPositionListManager. GUI thread.
class TRadEdo {
public:
    TRadEdo();
    ~TRadEdo();  // ends the import; aDone isn't called then
    // Answers at once and calls aDone when the import has ended. After a cancel there are no results.
    // Documents that can't be used are named in one warning; the other systems are imported.
    void LoadRadEdo(std::function<void()> aDone);
    QString Failure;  // that has ended the import: there are no results then either

    // Inputs and results of the run as files in the user's folder. The import writes both.
    static void CreateGuiPro_RadEdo(bool aGuiPro, bool aRadEdo);

private:
    void GoOn(bool (TRadEdo::*aPart)());  // calls it, and the evaluation later on as long as there is more to do
    bool TakeOverResults();
    bool Evaluate() { return fEvaluation.Continue(); }
    void FindLimits();  // systems that exceed the user's time or the life of their screw
    void TellUser() const;

    std::shared_ptr<TResultImport> fImport;
    TResultEvaluation fEvaluation;
    QTimer fTimer;  // for the evaluation
    std::function<void()> fDone;
};
