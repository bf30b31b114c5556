/*
 * Writes the product tables into a new SQLite file. The constructor opens one transaction and
 * creates the tables, Add() and AddRow() fill them, and Complete() has to come last, since it
 * builds the indices and commits. Add() matches values to columns by name and notes which names
 * were offered and which found a column, so that Complete() can refuse a file in which a value got
 * lost.
 */
#include "catalogue/ProductFile.h"

#include "core/Exceptions.h"
#include "database/TableDefinitions.h"

// Goes by way of text: 12345.6 becomes "1.235e+04" and then 12350.
double Rounded(double aValue) { return QByteArray::number(aValue, 'g', 4).toDouble(); }

double TValues::Set(const char* aColumn, double aValue) {
    const double rounded = Rounded(aValue);
    fValues[Key(aColumn)] = rounded;
    return rounded;
}

int TValues::Set(const char* aColumn, int aValue) {
    fValues[Key(aColumn)] = aValue;
    return aValue;
}

QVariant TValues::Value(const char* aColumn) const {
    const auto value = fValues.constFind(Key(aColumn));
    // A name that was never set stops the run here instead of counting as 0.
    Require(value != fValues.constEnd(), QStringLiteral("value %1 is missing").arg(QString::fromLatin1(aColumn)));
    return *value;
}

TProductFile::TProductFile(const QString& aFile) : fDatabase(aFile, TSqlite::TMode::Create) {
    // These must precede BEGIN and the first table: SQLite fixes the page size when the file gets
    // its content, and can't change journal or synchronous mode inside a transaction. Without a
    // journal there is no rollback, so a file whose writing broke off has to be made anew.
    for (const char* setting :
         {"page_size = 4096", "application_id = 1514422612", "journal_mode = OFF", "synchronous = OFF"})
        Execute(QStringLiteral("PRAGMA ") + QLatin1StringView(setting));
    Execute(QStringLiteral("BEGIN"));
    for (const auto& table : TableDefinitions())
        if (table.File == TTableFile::Product) Execute(table.CreateTableSql());
}

const TProductFile::TTable& TProductFile::Table(const char* aName) {
    TTable& table = fTables[aName];
    // A filled Insert marks a table that was prepared by an earlier call.
    if (!table.Insert.isEmpty()) return table;
    const auto* definition = FindTableDefinition(QString::fromLatin1(aName));
    Require(definition, QStringLiteral("table %1 is unknown").arg(QString::fromLatin1(aName)));
    QStringList marks;
    for (const auto& column : definition->Columns) {
        // The name is cut at its last underscore, so MAS_HOR_X would match the value MAS_HOR.
        // Without an underscore left(-1) keeps the whole name.
        table.Columns.append(column.Name.left(column.Name.lastIndexOf('_')).toUpper());
        table.Empty.append(column.Type == u"TEXT" ? QVariant(QString()) : QVariant(0));
        marks.append(QStringLiteral("?"));
    }
    table.Insert = QStringLiteral("INSERT INTO %1 VALUES (%2)")
                       .arg(QuotedName(definition->Name), marks.join(QStringLiteral(", ")));
    return table;
}

void TProductFile::Add(const char* aTable, std::initializer_list<const TValues*> aValues) {
    // Has to be asked before Table(), which creates the entry.
    const bool first = !fTables.contains(aTable);
    const TTable& table = Table(aTable);
    QVariantList row = table.Empty;
    for (int i = 0; i < row.size(); ++i)
        for (const TValues* values : aValues) {
            const auto value = values->All().constFind(table.Columns[i]);
            if (value == values->All().constEnd()) continue;
            row[i] = *value;
            if (first) fTaken.insert(table.Columns[i]);
            break;
        }
    // Names are noted with the first row only, so the rows of a table should offer the same names.
    if (first)
        for (const TValues* values : aValues)
            for (auto value = values->All().constBegin(); value != values->All().constEnd(); ++value)
                fGiven.insert(value.key());
    AddRow(aTable, row);
}

void TProductFile::AddRow(const char* aTable, const QVariantList& aRow) {
    const TTable& table = Table(aTable);
    Require(aRow.size() == table.Columns.size(),
            QStringLiteral("%1 has other columns").arg(QString::fromLatin1(aTable)));
    fDatabase.Exec(table.Insert, aRow, true);
}

void TProductFile::Complete() {
    // A value may go unused in one table if another takes it.
    const QStringList lost = (fGiven - fTaken).values();
    Require(lost.isEmpty(), QStringLiteral("no table has a column for %1").arg(lost.join(QStringLiteral(", "))));
    // Building an index once is faster than updating it with each row, and ANALYZE needs the
    // finished indices for its statistics.
    for (const auto& table : TableDefinitions())
        if (table.File == TTableFile::Product)
            for (const QString& sql : table.CreateIndexSql()) Execute(sql);
    Execute(QStringLiteral("ANALYZE"));
    Execute(QStringLiteral("COMMIT"));
}

std::vector<QStringList> TProductFile::Select(const QString& aSql) {
    // Uses the writing connection, so it also sees rows that aren't committed yet.
    TStatement statement(fDatabase, aSql, {}, false);
    std::vector<QStringList> rows;
    while (statement.Step()) {
        QStringList& row = rows.emplace_back();
        for (int i = 0; i < statement.ColumnCount(); ++i) row.append(statement.Text(i));
    }
    return rows;
}
