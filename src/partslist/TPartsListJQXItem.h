#pragma once

#include "partslist/TPARTSLISTITEM.h"

// A drive package: axis, motor and more under one part number. Stands in the place of the axis.
class TPartsListJQXItem : public TPARTSLISTITEM {
public:
    explicit TPartsListJQXItem(TUnitOfMeasure aUnitOfMeasure = TUnitOfMeasure::SI) : TPARTSLISTITEM(aUnitOfMeasure) {
        QuzarTab = QzJqx;
    }
    void replaceWith(const IPartsListItem& aPartsListItem) override {
        if (const auto* package = dynamic_cast<const TPartsListJQXItem*>(&aPartsListItem))
            CableLength = package->CableLength;
        TPARTSLISTITEM::replaceWith(aPartsListItem);
    }

    int NummerZylElk = 0;      // its combination in ALLOC_JQX
    QString CableLength;       // m, of its motor cable: "2.5"
    QStringList CableLengths;  // that it is offered with
};
using IJQXPartsListItem = TPartsListJQXItem;
