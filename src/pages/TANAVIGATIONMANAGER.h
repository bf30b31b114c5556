#pragma once

#include <QString>
#include <memory>
#include "interfaces/IANavigation.h"

class TFrameManager;
class TGuiPro;
class TRadEdo;
class TSimulationThread;

// Page controller of the main window: shows the main pages, fills them, and runs the simulation that the result pages
// need. One lives at a time; its end ends and joins the run. GUI thread.
class TANAVIGATIONMANAGER : public IANavigation {
public:
    TANAVIGATIONMANAGER();  // releases the page that another one has left
    ~TANAVIGATIONMANAGER() override;

    // Shows the page of a tab. False: refused, the page before stays. A result page without valid results starts a
    // simulation instead and returns true; at its end the page comes over msgChangePage.
    virtual bool ChangePage(int aPageIndex) = 0;
    void ChangePageProjectDataFromPageAppl();   // on the start page, without an application
    void UpdateActiveTab(TNaviType aNaviType);  // the change has happened, or didn't
    void DestroyFrame();                        // the page and what belongs to it

    // Global picture of an axis technology of this application; -1: none.
    virtual int GetConstructionID(int /*aAxisTechnology*/) const { return -1; }

    virtual void UpdateFrame();                           // msgUpdatePage: all values and captions
    virtual void UpdateImagesAdmin() {}                   // msgUpdateAdminImages
    virtual void UpdateSystemParameterPage() {}           // msgUpdateSystemParameterPage
    virtual void InitValuesOfFrame(int aInputCode);       // msgInitPageValues
    void FilterAndDataUpdate(int aInputCode);             // msgFilterAndDataUpdate: an input has changed
    void CallSelectionFilter();                           // msgCallSelectionFilter
    virtual void CreateMessageInputValidity(int aInput);  // msgInputValidity; clears IsChangePageAllowed

    // Pop-ups.
    void UpdateFramePopUpWindow();  // msgUpdatePopUpFrame
    void OkClosePopUpForm();        // msgPopUpOk
    void CancelClosePopUpForm();    // msgPopUpCancel

    // The simulation run, in TANAVIGATIONMANAGER_Simulation.cpp. Each step answers at once: the window stays in use
    // while it goes on.
    bool IsAllowedStartSimu() const;   // there are no results for the present inputs
    void ShowSimulationProgress();     // msgShowSimulationProgress: the window in which the user may cancel
    void StartSimulationThread();      // msgStartSimulation
    void TimerProgressAction();        // msgSimulationProgressTick
    void CancelSimulation();           // by the user
    void CreateNoSimuByZeroCount();    // no combination is left: back to the active page
    bool IsSimulationRunning() const;  // from the first input written to the last result imported

    // Order of the result list.
    QString SortedFieldName = QStringLiteral("SEQU_NO");
    bool Ascending = true;

protected:
    TFrameManager& NewPage(const QString& aClass);  // hidden, in place of the page before
    void ShowPage();                                // filled
    void ChangePageProjectData();
    bool ChangePageResults();
    virtual void CreateResultPage() {}  // hidden, with its list filled

    // What the system parameters of linear and rotary applications have in common.
    void UpdateSystemparameter();
    void UpdateAssemblyPosAxial();
    static void SortAxisTechnology(QStringList& aTechnologies);  // into the order in which they are shown

private:
    void UpdateFrameMainProjectData();
    void ReturnToActivePage();

    void StartSimulation();
    void SimuThreadDone();
    void CreateSimuResult();
    void ResultsImported();
    void SimulationEnds(bool aHasResults);
    void ResultNavigation();

    std::unique_ptr<TGuiPro> fGuiPro;
    std::shared_ptr<TSimulationThread> fSimulationThread;
    std::unique_ptr<TRadEdo> fRadEdo;
};
inline std::unique_ptr<TANAVIGATIONMANAGER> gNavigationManager;
