#pragma once

#include "selection/TPRODUCTMATRIXFILTER.h"
#include "views/TranslateFrames.h"

// What a cell of the product matrix says: family, guide, or whether a size is offered. Its colour says the same.
inline QString ProductMatrixText(const TProductMatrixLine& aLine, int aCol, int aColour) {
    const QString text = aCol == 0                                  ? aLine.ProductFamily
                         : aCol == 1                                ? aLine.GuideDesignation
                         : aColour == TProductMatrixLine::Remaining ? QStringLiteral("~ValidSystems1")
                         : aColour == TProductMatrixLine::Offered   ? QStringLiteral("~GuideExists")
                                                                    : QString();
    return TranslateCapitalized(text).trimmed();
}
