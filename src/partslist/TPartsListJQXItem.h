#pragma once

#include "partslist/TPARTSLISTITEM.h"

// A drive package: axis, motor and more under one part number. Stands in the place of the axis.
class TPartsListJQXItem : public TPARTSLISTITEM {
public:
    using TPARTSLISTITEM::TPARTSLISTITEM;

    int NummerZylElk = 0;      // its combination in ALLOC_JQX
    QString CableLength;       // of its motor cable: "5 m"
    QStringList CableLengths;  // that it is offered with
};
using IJQXPartsListItem = TPartsListJQXItem;
