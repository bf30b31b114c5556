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

    // Its option with another motor cable and, as far as there is one, everything else the same. Null: none.
    std::shared_ptr<TPartsListJQXItem> WithCable(const QString& aLength) const {
        const auto rest = [](const TPartsListJQXItem& a) {
            return QString(a.OrderCode()).remove(u'+' + a.CableLength);
        };
        std::shared_ptr<TPartsListJQXItem> found;
        for (const auto& item : OrderCodeOptions) {
            const auto option = std::static_pointer_cast<TPartsListJQXItem>(item);
            if (option->CableLength == aLength && (!found || rest(*option) == rest(*this))) found = option;
        }
        return found;
    }

    int NummerZylElk = 0;      // its combination in ALLOC_JQX
    QString CableLength;       // m, of its motor cable: "2.5"
    QStringList CableLengths;  // that it is offered with
};
using IJQXPartsListItem = TPartsListJQXItem;
