#pragma once

#include "database/IDataset_Intf.h"

// Whether a linear axis slides while its drive is off. N, m, rad. Any thread but for Now; aRead gives the product data of
// one system.
struct TAxisAtRest {
    static TAxisAtRest Now();  // of the user's task
    double Force, Length,
        Position;  // along the axis by the motion profile, with sign; usable length; mounting position

    double Load(const TReadField& aRead) const;  // with the weight of the axis itself
    static double Hold(const TReadField& aRead, double aLoad, bool aWithBrake, bool aHalfBreakaway);
    double Gliding(const TReadField& aRead) const;  // above 0 it slides
};
