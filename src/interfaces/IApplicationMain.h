#pragma once

// The main window, as pages, inputs and pop-ups use it. Everything else goes over the bus: msgEnableAction enables the
// menu item or command that its text names (value 1, else 0).
class IApplicationMain {
public:
    virtual ~IApplicationMain() = default;

    virtual void ResizeTimerTimer() = 0;         // lays out window and page at once, at the zoom of the window
    virtual void StartResizeTimer() = 0;         // the same in 300 ms
    virtual void SetDesktopPanelHeight() = 0;    // the part of it that result lists need after their page was filled
    virtual void StartUiUpdateDelayTimer() = 0;  // updates the page once the present event is over

    virtual void AExitAndApplyExecute() = 0;  // hands the chosen drive to the quotation system and ends

    virtual void UpdateCaption() = 0;  // project file, and whether its inputs have changed

    virtual void ResetInputForNewProject() = 0;  // the start page is shown: nothing is left of the project before
};
inline IApplicationMain* gApplicationMain = nullptr;  // null: no main window, as in tests of single pages
