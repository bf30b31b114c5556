#pragma once

#include <QHash>
#include <QSet>
#include <QStringList>
#include <QVariant>
#include <vector>
#include "database/TSqlite.h"

double Rounded(double aValue);  // to 4 significant digits

// Values of an article, by column name without the ending of the table; several tables may take them.
class TValues {
public:
    // Computed numbers are rounded before anything else is worked out from them. Gives what was stored.
    double Set(const char* aColumn, double aValue);
    int Set(const char* aColumn, int aValue);
    void Keep(const char* aColumn, double aValue) { fValues[Key(aColumn)] = aValue; }  // as it is, not rounded
    void Set(const char* aColumn, const QString& aValue) { fValues[Key(aColumn)] = aValue; }
    double operator[](const char* aColumn) const { return Value(aColumn).toDouble(); }
    int Int(const char* aColumn) const { return Value(aColumn).toInt(); }
    QString Text(const char* aColumn) const { return Value(aColumn).toString(); }
    bool Has(const char* aColumn) const { return fValues.contains(Key(aColumn)); }
    const QHash<QString, QVariant>& All() const { return fValues; }

private:
    static QString Key(const char* aColumn) { return QString::fromLatin1(aColumn).toUpper(); }
    QVariant Value(const char* aColumn) const;
    QHash<QString, QVariant> fValues;
};

// The file of the product tables while it is being written: one transaction, tables and indices as in schema.tsv.
class TProductFile {
public:
    explicit TProductFile(const QString& aFile);
    // The first of the values that has a column counts; a column that none has holds 0 or "".
    void Add(const char* aTable, std::initializer_list<const TValues*> aValues);
    void AddRow(const char* aTable, const QVariantList& aRow);  // every column
    void Complete();                                            // indices and statistics
    std::vector<QStringList> Select(const QString& aSql);
    void Execute(const QString& aSql) { fDatabase.Exec(aSql); }

private:
    struct TTable {
        QString Insert;
        QStringList Columns;  // upper case, without the ending
        QVariantList Empty;
    };
    const TTable& Table(const char* aName);

    TSqlite fDatabase;
    QHash<QByteArray, TTable> fTables;
    QSet<QString> fGiven, fTaken;  // names of values
};
