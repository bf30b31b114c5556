#pragma once

#include <QStringList>

// Turns the dialect of the query texts (TOP, SELECT … INTO, CONVERT, CONTAINS …) into that of SQLite.
// Texts in quotes, spacing and the case of names stay.
QString TranslateSql(const QString& aSql);

// header WHERE ( ( c1 ) AND ( c2 ) ) after tail. A WHERE on the bracket level where the header ends goes on with AND.
QString JoinSql(const QStringList& aConditions, const QString& aHeader, const QString& aAfter, const QString& aTail);

// For conditions that travel as text. Everything else from outside is bound to a '?'.
QString SqlNumber(const QString& aText);           // the number, "-1" when the text is none
QString SqlNumberList(const QStringList& aTexts);  // numbers joined by ", "; "-1" when none is left
QString SqlText(const QString& aText);             // in single quotes
