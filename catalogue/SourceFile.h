#pragma once

#include <QHash>
#include <QStringList>
#include <vector>
#include "core/Exceptions.h"

// A fault in a source file: "texts.tsv:12: …".
struct TSource_Exception : TAKyrelException {
    TSource_Exception(const QString& aFile, int aLine, const QString& aText)
        : TAKyrelException(QStringLiteral("%1:%2: %3").arg(aFile).arg(aLine).arg(aText)) {}
};

struct TSourceLine {
    int Number;
    QString Text;
};

// Lines of <folder>/<file>, without empty ones and comments ("#" in front).
std::vector<TSourceLine> ReadSourceLines(const QString& aFolder, const QString& aFile);

// A row of a source table. Every value is asked for by its column; one that can't be read ends the run.
class TSourceRow {
public:
    TSourceRow(const QString& aFile, int aLine) : fFile(aFile), fLine(aLine) {}
    void Set(const QString& aColumn, const QString& aText) { fTexts[aColumn] = aText; }
    QString Text(const char* aColumn) const;  // "-" is ""
    QStringList List(const char* aColumn, QChar aSeparator = u',') const;
    int Int(const char* aColumn) const { return ToInt(Text(aColumn)); }
    double Number(const char* aColumn) const { return ToNumber(Text(aColumn)); }
    int ToInt(const QString& aText) const;
    double ToNumber(const QString& aText) const;
    void Check(bool aCondition, const QString& aText) const {
        if (!aCondition) throw TSource_Exception(fFile, fLine, aText);
    }

private:
    QString fFile;
    int fLine;
    QHash<QString, QString> fTexts;
};

// A file of source tables: "@name", a line of column names, rows. Columns are separated by blanks, the last one takes the
// rest of its line.
class TSourceTables {
public:
    TSourceTables(const QString& aFolder, const QString& aFile);
    // aColumns: the names that the table must have, separated by blanks
    const std::vector<TSourceRow>& Table(const char* aName, const QString& aColumns) const;

private:
    struct TTable {
        int Line = 0;
        QString Columns;
        std::vector<TSourceRow> Rows;
    };
    QString fFile;
    QHash<QString, TTable> fTables;
};
