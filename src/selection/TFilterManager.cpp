#include "selection/TFilterManager.h"

#include "selection/TExpertProductSelection.h"
#include "selection/TLinearResultFilter.h"
#include "selection/TPRODUCTMATRIXFILTER.h"
#include "selection/TRotaryProductSelection.h"
#include "selection/TRotaryResultFilter.h"

struct TFilterManager::TFilters {
    TLinearProductSelection LinearSelection;
    TRotaryProductSelection RotarySelection;
    TExpertProductSelection ExpertSelection;
    TLinearResultFilter LinearResults;
    TRotaryResultFilter RotaryResults;
    TPRODUCTMATRIXFILTER ProductMatrix;
};

TFilterManager::TFilterManager() : fFilters(std::make_unique<TFilters>()) {}
TFilterManager::~TFilterManager() = default;

TProductSelection& TFilterManager::Selection() {
    switch (gMotionTask_Input->ApplicationType) {
        case TApplicationType::AtRot:
            return fFilters->RotarySelection;
        case TApplicationType::AtExpert:
            return fFilters->ExpertSelection;
        default:
            return fFilters->LinearSelection;
    }
}
TResultFilter& TFilterManager::Results() {
    if (IsRotary()) return fFilters->RotaryResults;
    return fFilters->LinearResults;
}

TLinearProductSelection& TFilterManager::LinearProductSelection() { return fFilters->LinearSelection; }
TRotaryProductSelection& TFilterManager::RotaryProductSelection() { return fFilters->RotarySelection; }
TPRODUCTMATRIXFILTER& TFilterManager::ProductMatrixFilter() { return fFilters->ProductMatrix; }
