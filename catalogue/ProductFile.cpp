#include "catalogue/ProductFile.h"

#include <sqlite3.h>
#include "core/Exceptions.h"
#include "database/TableDefinitions.h"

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
    Require(value != fValues.constEnd(), QStringLiteral("value %1 is missing").arg(QString::fromLatin1(aColumn)));
    return *value;
}

TProductFile::TProductFile(const QString& aFile) : fDatabase(nullptr, sqlite3_close) {
    sqlite3* database = nullptr;
    const int result = sqlite3_open(aFile.toUtf8().constData(), &database);
    fDatabase.reset(database);
    Check(result, aFile);
    Execute(
        QStringLiteral("PRAGMA page_size = 4096; PRAGMA application_id = 1514422612; PRAGMA journal_mode = OFF;"
                       "PRAGMA synchronous = OFF; BEGIN"));
    for (const auto& table : TableDefinitions())
        if (table.File == TTableFile::Product) Execute(table.CreateTableSql());
}

TProductFile::~TProductFile() {
    for (const auto& table : std::as_const(fTables)) sqlite3_finalize(table.Insert);
}

TProductFile::TTable& TProductFile::Table(const char* aName) {
    TTable& table = fTables[aName];
    if (table.Insert) return table;
    const auto* definition = FindTableDefinition(QString::fromLatin1(aName));
    Require(definition, QStringLiteral("table %1 is unknown").arg(QString::fromLatin1(aName)));
    QStringList marks;
    for (const auto& column : definition->Columns) {
        table.Columns.append(column.Name.left(column.Name.lastIndexOf('_')).toUpper());
        table.Empty.append(column.Type == u"TEXT" ? QVariant(QString()) : QVariant(0));
        marks.append(QStringLiteral("?"));
    }
    const QString sql = QStringLiteral("INSERT INTO %1 VALUES (%2)")
                            .arg(QuotedName(definition->Name), marks.join(QStringLiteral(", ")));
    Check(sqlite3_prepare_v2(fDatabase.get(), sql.toUtf8().constData(), -1, &table.Insert, nullptr), sql);
    return table;
}

void TProductFile::Add(const char* aTable, std::initializer_list<const TValues*> aValues) {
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
    int place = 0;
    for (const QVariant& value : aRow) {
        ++place;
        const int type = value.typeId();
        if (!value.isValid()) {
            sqlite3_bind_null(table.Insert, place);
        } else if (type == QMetaType::QString) {
            const QByteArray text = value.toString().toUtf8();
            sqlite3_bind_text(table.Insert, place, text.constData(), int(text.size()), SQLITE_TRANSIENT);
        } else if (type == QMetaType::QByteArray) {
            const QByteArray data = value.toByteArray();
            sqlite3_bind_blob(table.Insert, place, data.constData(), int(data.size()), SQLITE_TRANSIENT);
        } else if (type == QMetaType::Double) {
            sqlite3_bind_double(table.Insert, place, value.toDouble());
        } else {
            sqlite3_bind_int64(table.Insert, place, value.toLongLong());
        }
    }
    Check(sqlite3_step(table.Insert) == SQLITE_DONE ? SQLITE_OK : SQLITE_ERROR, QString::fromLatin1(aTable));
    sqlite3_reset(table.Insert);
}

void TProductFile::Complete() {
    const QStringList lost = (fGiven - fTaken).values();
    Require(lost.isEmpty(), QStringLiteral("no table has a column for %1").arg(lost.join(QStringLiteral(", "))));
    for (const auto& table : TableDefinitions())
        if (table.File == TTableFile::Product)
            for (const QString& sql : table.CreateIndexSql()) Execute(sql);
    Execute(QStringLiteral("ANALYZE; COMMIT"));
}

std::vector<QStringList> TProductFile::Select(const QString& aSql) {
    sqlite3_stmt* statement = nullptr;
    Check(sqlite3_prepare_v2(fDatabase.get(), aSql.toUtf8().constData(), -1, &statement, nullptr), aSql);
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> owner(statement, sqlite3_finalize);
    std::vector<QStringList> rows;
    while (sqlite3_step(statement) == SQLITE_ROW) {
        QStringList row;
        for (int i = 0; i < sqlite3_column_count(statement); ++i)
            row.append(QString::fromUtf8(reinterpret_cast<const char*>(sqlite3_column_text(statement, i))));
        rows.push_back(row);
    }
    return rows;
}

void TProductFile::Execute(const QString& aSql) {
    Check(sqlite3_exec(fDatabase.get(), aSql.toUtf8().constData(), nullptr, nullptr, nullptr), aSql);
}

void TProductFile::Check(int aResult, const QString& aWhat) {
    if (aResult != SQLITE_OK)
        throw TSystem_Exception(
            QStringLiteral("%1: %2").arg(aWhat, QString::fromUtf8(sqlite3_errmsg(fDatabase.get()))));
}
