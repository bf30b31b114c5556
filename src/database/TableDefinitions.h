#pragma once

#include <QStringList>
#include <QVector>

// What schema.tsv says about a table. Serves the program and the one that builds the product file.
enum class TTableFile { Product, Run, Files, Settings, Reports };

struct TTableDefinition {
    struct TColumn {
        QString Name, Type;
    };
    QString Name;
    TTableFile File = TTableFile::Product;
    QVector<TColumn> Columns;
    QStringList Indices;  // columns of each index, joined by ", "

    // aTableName: the name in the file where it differs, for the tables with a run number
    QString CreateTableSql(const QString& aTableName = {}) const;
    QStringList CreateIndexSql(const QString& aTableName = {}) const;  // each only when it is missing
};

const QVector<TTableDefinition>& TableDefinitions();                // in the order of schema.tsv
const TTableDefinition* FindTableDefinition(const QString& aName);  // without regard to case; null when unknown

QString QuotedName(const QString& aName);  // table or column in double quotes
