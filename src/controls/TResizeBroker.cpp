#include "controls/TResizeBroker.h"

#include <QScopeGuard>
#include <algorithm>
#include "controls/TVantoControl.h"

void TResizeBroker::meldeAn(TVantoControl* aControl) { fControls.push_back(aControl); }

void TResizeBroker::meldeAb(TVantoControl* aControl) {
    const auto last = std::find(fControls.rbegin(), fControls.rend(), aControl);  // what goes is mostly young
    if (last == fControls.rend()) return;
    if (fRounds)
        *last = nullptr;
    else
        fControls.erase(std::next(last).base());
}

int TResizeBroker::getCount() const { return int(std::count_if(fControls.begin(), fControls.end(), std::identity{})); }

void TResizeBroker::SetMessage(double aFactor) {
    fValue = aFactor;
    const bool frozen = fHandle && fHandle->updatesEnabled();
    if (frozen) fHandle->setUpdatesEnabled(false);
    ++fRounds;
    const auto finish = qScopeGuard([&] {
        if (--fRounds == 0) std::erase(fControls, nullptr);
        if (frozen && fHandle) fHandle->setUpdatesEnabled(true);
    });
    const size_t count = fControls.size();  // controls made meanwhile wait for the next broadcast
    for (size_t i = 0; i < count; ++i)
        if (fControls[i]) fControls[i]->SetZoomfactor(aFactor);
}
