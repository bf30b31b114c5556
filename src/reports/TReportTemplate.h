#pragma once

#include <QDomDocument>
#include "core/GlobalTypes.h"

// How the documents look: blocks that follow one another down the page, without coordinates and without words. Read and
// checked once, never changed.
class TReportTemplate {
public:
    // Raises TSystem_Exception that names the file and everything unknown in it: elements, attributes, tables, columns.
    explicit TReportTemplate(const QString& aFile);

    QDomElement Root() const { return fDocument.documentElement(); }
    static TDocuType Kind(const QDomElement& aPage);  // DtNone: no such kind

private:
    QDomDocument fDocument;
};

// A reference to a column within a text: "Column" of the table at hand or "Table.Column".
struct TReportColumn {
    TReportColumn(const QString& aField, const QString& aTableAtHand);
    QString Table, Column;
};
