#pragma once

#include <QMap>
#include <QStringList>
#include <atomic>
#include <memory>
#include "core/GlobalTypes.h"

class TVantoPanel;
class TVantoTabSet2008;

// What main window, pages, simulation run and result import tell each other while the program runs.
// No object means that the program is closing: then touch nothing more.
class TGLOBALPARAM {
public:
    // Where pages are built; the widgets belong to the main window.
    TVantoPanel* FrameParent = nullptr;
    TVantoTabSet2008* TabGui = nullptr;  // main tabs

    // The simulation run. The atomic members are shared with its thread.
    std::atomic<bool> StopSimulation = false;    // ends the steps of a run
    std::atomic<bool> SimulationCancel = false;  // the user cancelled
    std::atomic<int> SimuCount = 0;              // systems of the run; -1 when it starts
    std::atomic<int> ProgressCountAxisMotorComb = 0;
    std::atomic<int> ProgressCountSimulation = 0;  // 1 input written, 2 library runs, 3 import, 4 import done, -1 reset
    std::atomic<int> ProgressCountCalcResults = 0;

    // The import of results.
    quint8 fNoResultType = 0;        // why the list is empty: TResultHintKind, 0 not set
    QMap<int, int> RejectedSystems;  // by number of the message (MeldDat) that names the limit they break

    // Cycle times of the fitting axes, s.
    bool TravelTimeToothBeltExists = false, TravelTimeSpindleExists = false, TravelTimeDirectDriveExists = false;
    double TravelTimeToothBeltMin = 0, TravelTimeToothbeltMax = 0, TravelTimeSpindleMin = 0, TravelTimeSpindleMax = 0,
           TravelTimeDirectDriveMin = 0, TravelTimeDirectDriveMax = 0;

    // Files and dialogs.
    int DeleteNotDefinedMountingKits = -1;         // -1 not asked, 0 warn, 1 delete
    bool SimulateNewSupportPortalVersion = false;  // test switch: every known portal version counts as newer

    void SetInitValue();  // back to no application
};
inline std::unique_ptr<TGLOBALPARAM> gGlobalParam;
