#pragma once

#include <QPointer>
#include <QWidget>
#include <vector>
#include "core/Numbers.h"

class TVantoControl;

inline int RoundHalfAwayFromZeroInt(double aValue) { return int(RoundHalfAwayFromZero(aValue)); }

// Announces the zoom factor of the main window to every control. Belongs to the GUI thread.
class TResizeBroker {
public:
    void meldeAn(TVantoControl* aControl);  // controls do it themselves; parents stand before their children
    void meldeAb(TVantoControl* aControl);
    void SetMessage(double aFactor);            // rescales all controls once, with painting of `fHandle` off
    double GetValue() const { return fValue; }  // the last factor; 0 before the first
    int getCount() const;
    QPointer<QWidget> fHandle;  // the main window

private:
    std::vector<TVantoControl*> fControls;  // null: gone during a broadcast
    double fValue = 0;
    int fRounds = 0;  // broadcasts under way
};
inline TResizeBroker gResizeBroker;
