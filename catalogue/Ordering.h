#pragma once

#include <vector>
#include "catalogue/Products.h"

// An article as it is ordered.
struct TOrderArticle {
    QString Code, PartNumber;
    const TAxis* Axis = nullptr;  // of an axis or drive package
    const TMotor* Motor = nullptr;
};

// A combination that is sold as drive package.
struct TPackage {
    int Combination;
    const TAxis* Axis;
    const TDrive* Drive;
};

// Order codes, how they are described, and the articles behind them (ordering.txt).
std::vector<TOrderArticle> WriteOrderCodes(TProductFile& aFile, const TSourceTables& aSource,
                                           const TProducts& aProducts, const std::vector<TPackage>& aPackages,
                                           TNumbers& aNumbers);
void WriteAccessories(TProductFile& aFile, const TSourceTables& aSource, const TProducts& aProducts,
                      const std::vector<TOrderArticle>& aArticles, TNumbers& aNumbers);
