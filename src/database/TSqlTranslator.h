#pragma once

#include <QString>

// Turns the dialect of the query texts (TOP, ROWNUM, SELECT … INTO, CONVERT, CONTAINS …) into that of SQLite.
// One pass over the tokens: texts in quotes, spacing and the case of names stay.
class TSqlTranslator {
public:
    static QString Translate(const QString& aSql);
};

// For conditions that travel as text. Everything else from outside is bound to a '?'.
QString SqlNumber(const QString& aText);           // the number, "-1" when the text is none
QString SqlNumberList(const QStringList& aTexts);  // numbers joined by ", "; "-1" when none is left
QString SqlText(const QString& aText);             // in single quotes
