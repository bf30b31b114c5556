#pragma once

#include "selection/TLinearFilter.h"

// The expert application chooses components by their order codes, see TFILTERPRODUCTDATABASE.
class TExpertLinFilter : public TLinearFilter {};

class TExpertProductSelection : public TLinearFilter {
public:
    double ExpertMovedMassMax = 0;  // kg, recommended; 0: not known
};
