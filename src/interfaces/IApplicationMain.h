#pragma once

#include <QString>

// The main window, as pages, inputs and pop-ups use it. Everything else goes over the bus: msgEnableAction enables the
// menu item or command that its text names (value 1, else 0).
class IApplicationMain {
public:
    virtual ~IApplicationMain() = default;

    virtual void ResizeTimerTimer() = 0;         // lays out window and page at once, at the zoom of the window
    virtual void StartResizeTimer() = 0;         // the same in 300 ms
    virtual void SetDesktopPanelHeight() = 0;    // the part of it that result lists need after their page was filled
    virtual void StartUiUpdateDelayTimer() = 0;  // updates the page once the present event is over

    virtual void EnableTabSetGuiTimerTimer() = 0;  // the main tabs take clicks again
    // Back from a page change that was refused: shows the system parameters, or goes on counting the time in the busy
    // message while that is open.
    virtual void ResultPagesNaviTimerTimer() = 0;
    virtual void StopResultPagesNaviTimer() = 0;

    virtual QString Caption() const = 0;
    virtual void SetCaption(const QString& aCaption) = 0;

    // The start page has chosen an application.
    virtual QString AutoLoadProjectFromParam() const = 0;  // project file from the command line, once; else empty
    virtual void ResetInputForNewProject(bool aStoredPrjLoaded) = 0;
    virtual void AFileOpenExecute() = 0;  // opens that file and forgets it; without one it asks
};
inline IApplicationMain* gApplicationMain = nullptr;  // null: no main window, as in tests of single pages
