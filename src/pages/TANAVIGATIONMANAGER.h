#pragma once

#include <QString>
#include <functional>
#include <memory>
#include "interfaces/IANavigation.h"

class TGuiPro;
class TRadEdo;
class TSimulationThread;
struct TFrameSimulationProgress;

// Page controller of the main window: shows the main pages, fills them, and runs the simulation that the result pages
// need. One lives at a time; its end releases the page, and ends and joins the run. GUI thread.
class TANAVIGATIONMANAGER : public IANavigation {
public:
    TANAVIGATIONMANAGER();
    ~TANAVIGATIONMANAGER() override;

    // Shows the page at TargetTabByProgram. False: refused, the page before stays. A result page without valid results
    // starts a simulation instead and returns true; at its end the page comes over msgChangePage.
    virtual bool ChangePage(int aPageIndex) = 0;
    void ChangePageProjectDataFromPageAppl();   // on the start page, without an application
    void UpdateActiveTab(TNaviType aNaviType);  // the change has happened, or goes back
    void DestroyFrame();                        // the page and what belongs to it

    virtual void UpdateFrame();                            // msgUpdatePage: all values and captions
    virtual void UpdateImagesAdmin() {}                    // msgUpdateAdminImages
    virtual void UpdateSystemParameterPage() {}            // msgUpdateSystemParameterPage
    virtual void InitValuesOfFrame(int aInputCode);        // msgInitPageValues
    void FilterAndDataUpdate(int aInputCode);              // msgFilterAndDataUpdate: an input has changed
    void CallSelectionFilter();                            // msgCallSelectionFilter
    virtual void CreateMessageInputValidity(int aInput);   // msgInputValidity; clears IsChangePageAllowed
    void UpdateMotionDiagram();                            // msgUpdateMotionDiagram
    void RefreshDiagramLayout();                           // msgRefreshDiagramLayout
    void RefreshDiagramCursorValue(const QString& aText);  // msgRefreshDiagramCursor

    // Pop-ups.
    void UpdateFramePopUpWindow();  // msgUpdatePopUpFrame
    void OkClosePopUpForm();        // msgPopUpOk
    void CancelClosePopUpForm();    // msgPopUpCancel; cancels the simulation when its window is open

    // The simulation run: msgShowSimulationProgress opens its window, msgStartSimulation its thread.
    bool IsAllowedStartSimu() const;  // the inputs have changed since the last one
    void ShowSimulationProgress();
    void StartSimulationThread();
    void TimerProgressAction();        // msgSimulationProgressTick
    void CreateNoSimuByZeroCount();    // no combination is left: back to the active page
    bool IsSimulationRunning() const;  // from the first input written to the last result imported

    // Other limits for the results that are there: works like a run, without simulating.
    void RefilterResults();
    // True: results are left after the limits of time and service life. Else composes the message that says why not.
    bool HelpResultLimitLists(bool aShowMessage);

    // Order of the result list.
    QString SortedFieldName = QStringLiteral("SEQU_NO");
    bool Ascending = true;
};
inline std::unique_ptr<TANAVIGATIONMANAGER> gNavigationManager;
