#pragma once

#include "selection/TProductSelection.h"
#include "selection/TResultFilter.h"

class TLinearProductSelection;
class TPRODUCTMATRIXFILTER;
class TRotaryProductSelection;

// The way into the product selection.
class TFilterManager {
public:
    TFilterManager();
    ~TFilterManager();

    // Those of the application kind; as long as there is none, of the linear one
    TProductSelection& Selection();
    TResultFilter& Results();

    TLinearProductSelection& LinearProductSelection();
    TRotaryProductSelection& RotaryProductSelection();
    TPRODUCTMATRIXFILTER& ProductMatrixFilter();

private:
    struct TFilters;
    const std::unique_ptr<TFilters> fFilters;
};
inline std::unique_ptr<TFilterManager> gFilterManager;
