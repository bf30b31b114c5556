#pragma once

#include "controls/IVantoProgressbar.h"
#include "core/TAGenericObserver.h"

// How the main window behaves while something longer is going on.
struct TObserverGUI_ConfigObject {
    Qt::CursorShape Cursor = Qt::ArrowCursor;
    bool Enable = false;  // takes input
};

class TObserver_GUI : public TAGenericObserver<const TObserverGUI_ConfigObject&> {
public:
    void notifyProjectLoading(bool aLoading) { notify({aLoading ? Qt::WaitCursor : Qt::ArrowCursor, !aLoading}); }
};

// For the installation of the product data. aMax above 0: a new run of so many steps begins, else one step is done.
inline void ProgressBarUpdate(IVantoProgressbar& aBar, int aMax) {
    if (aMax < 1) return aBar.SetPosition(aBar.Position() + 1);
    aBar.SetMinPos(0);
    aBar.SetMaxPos(aMax);
    aBar.SetPosition(0);
}
