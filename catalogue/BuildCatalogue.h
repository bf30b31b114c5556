#pragma once

#include <QStringList>

struct TCatalogueOptions {
    QString Out;                                      // folder of the program; gets "Tables"
    QStringList Only = {};                            // articles to keep, such as "VRZ-80" and "WNKB-AS-60"; empty: all
    int Scale = 1;                                    // for load tests: so many times the combinations of axes
    QString Sources = QStringLiteral(":/catalogue");  // folder of the source files
};

// Writes the product data. Raises TAKyrelException and leaves existing files as they were when a source or a check fails.
// Gives the lines that numbers.txt lacks: without them new articles get other numbers when more of them come.
QStringList BuildCatalogue(const TCatalogueOptions& aOptions);
