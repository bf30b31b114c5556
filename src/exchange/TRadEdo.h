#pragma once

#include <QString>
#include <functional>
#include <memory>

class TResultImport;

// Imports what the simulation has found for the systems of the exchange table: into Zd_Result, gResultStatus_Input and
// gControllerPositionListManager. GUI thread.
class TRadEdo {
public:
    ~TRadEdo();  // ends the import; aDone isn't called then
    // Answers at once and calls aDone when the import has ended. After a cancel there are no results.
    // Systems whose documents can't be used are left out.
    void LoadRadEdo(std::function<void()> aDone);
    QString Failure;  // that has ended the import: there are no results then either
    void TellUser()
        const;  // afterwards, when its window has gone: which documents that were, and what overloads a drive

    // Inputs and results of the run as files in the user's folder. The import writes both.
    static void CreateGuiPro_RadEdo(bool aGuiPro, bool aRadEdo);

private:
    void Finish();
    void TakeOverResults();
    void FindLimits();  // systems that exceed the user's time or the life of their screw

    std::shared_ptr<TResultImport> fImport;
    std::function<void()> fDone;
};
