#pragma once

#include <QString>

struct TCatalogueOptions {
    QString Out;                                      // folder of the program; gets "Tables"
    QString Sources = QStringLiteral(":/catalogue");  // folder of the source files
};

// Writes the product data. Raises TAKyrelException and leaves existing files as they were when a source or a check fails.
void BuildCatalogue(const TCatalogueOptions& aOptions);
