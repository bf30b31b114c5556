#include "database/TTable.h"

#include <QBuffer>
#include <QFile>
#include <QImage>
#include "core/Exceptions.h"
#include "core/Numbers.h"

TTable::TTable(std::shared_ptr<TDbConnection> aConnection, const TTableDefinition& aDefinition,
               const QString& aTableName)
    : TDataset(std::move(aConnection)), fDefinition(aDefinition), fTableName(aTableName) {}

bool TTable::IsFileOfItsOwn() const {
    return fDefinition.File == TTableFile::Settings || fDefinition.File == TTableFile::Files;
}

static bool IsMissingTable(const TAKyrelException& aReason) { return aReason.Message().startsWith(u"no such table"); }

bool TTable::Open() {
    if (GetActive()) return true;
    if (fTableName.isEmpty() || !Db()) return false;
    try {
        StartRows(SqlName());
    } catch (const TAKyrelException& e) {
        if (!IsMissingTable(e)) LogFailure(fTableName, e);  // not created yet: no rows
    }
    return GetActive();
}

void TTable::Close() { TDataset::Close(); }

void TTable::SetTableName(const QString& aName) {
    Close();
    fTableName = aName;
    if (IsFileOfItsOwn()) fConnection->CloseFile();
}

void TTable::SetIndexName(const QString& aColumn) {
    fOrder = aColumn.isEmpty() ? aColumn : QuotedName(aColumn);
    ForgetRows();
}

static void CompleteTable(TSqlite& aDb, const TTableDefinition& aDefinition, const QString& aName) {
    QStringList present;
    {
        TStatement columns(aDb, QStringLiteral("SELECT lower(name) FROM pragma_table_info(?)"), {aName});
        while (columns.Step()) present.append(columns.Text(0));
    }
    if (present.isEmpty()) aDb.Exec(aDefinition.CreateTableSql(aName));
    for (const auto& column : aDefinition.Columns)
        if (!present.isEmpty() && !present.contains(column.Name.toLower()))
            aDb.Exec(QStringLiteral("ALTER TABLE %1 ADD COLUMN %2 %3")
                         .arg(QuotedName(aName), QuotedName(column.Name), column.Type));
    for (const auto& index : aDefinition.CreateIndexSql(aName)) aDb.Exec(index);
}

bool TTable::CreateTable(IADSDatabase*) {
    Close();
    if (!CanChange() || fTableName.isEmpty() || !fConnection->Db(true)) return false;
    fConnection->BeginUpdate();
    bool isDone = true;
    try {
        CompleteTable(*Db(), fDefinition, SqlName());
    } catch (const TAKyrelException& e) {
        LogFailure(QStringLiteral("creating ") + fTableName, e);
        isDone = false;
    }
    fConnection->EndUpdate();
    return isDone;
}

// ---- writing

static QByteArray Png(const QImage& aImage) {
    QByteArray bytes;
    QBuffer buffer(&bytes);
    buffer.open(QIODevice::WriteOnly);
    aImage.save(&buffer, "PNG");
    return bytes;
}

// The value as the column holds it; nothing when it doesn't fit.
static std::optional<QVariant> Convert(const QVariant& aValue, const QString& aType) {
    if (aValue.isNull()) return QVariant();
    if (aType == u"BLOB") {
        if (aValue.typeId() == QMetaType::QByteArray) return aValue;
        if (aValue.canConvert<QImage>() && aValue.typeId() != QMetaType::QString) return Png(aValue.value<QImage>());
        QFile file(aValue.toString());
        if (!file.open(QIODevice::ReadOnly)) return {};
        return file.readAll();
    }
    const bool isWhole = aType == u"INTEGER";
    if (!isWhole && aType != u"REAL") return IField_Intf(aValue, {}).GetAsString();
    if (aValue.typeId() != QMetaType::QString)
        return isWhole ? QVariant(RoundHalfAwayFromZero(aValue.toDouble())) : QVariant(aValue.toDouble());
    const QString text = aValue.toString().trimmed();
    if (text.isEmpty()) return QVariant();
    for (const auto& [name, value] : {std::pair(u"true", 1), std::pair(u"false", 0)})
        if (text.compare(QStringView(name), Qt::CaseInsensitive) == 0) return qint64(value);
    bool isNumber = false;
    if (const qint64 whole = text.toLongLong(&isNumber); isWhole && isNumber) return whole;
    const double number = QString(text).replace(u',', u'.').toDouble(&isNumber);
    if (!isNumber || (isWhole && number != std::floor(number))) return {};
    return isWhole ? QVariant(qint64(number)) : QVariant(number);
}

std::optional<QVariant> TTable::ToColumn(const QString& aField, const QVariant& aValue, int& aColumn) {
    aColumn = Ready() ? ColumnIndex(aField) : -1;
    std::optional<QVariant> value;
    if (aColumn >= 0) value = Convert(aValue, fColumns[aColumn].Type);
    if (!value)
        LogFailure(FieldText(aField), TConversion_Exception(aColumn < 0 ? QStringLiteral("no such column")
                                                                        : QStringLiteral("wrong value")));
    return value;
}

QString TTable::FieldText(const QString& aField) const {
    return QStringLiteral("aDataset=") + fTableName + QStringLiteral(", Field=") + aField;
}

bool TTable::Write(const QString& aField, const QString& aSql, const QVariantList& aValues) {
    try {
        Db()->Exec(aSql, aValues, true);
        return true;
    } catch (const TAKyrelException& e) {
        LogFailure(FieldText(aField), e);
        return false;
    }
}

void TTable::Append_StartUpdate() {
    Append_StopUpdate();
    if (!Ready()) return;
    fNewRow = QVariantList(fColumns.size());
    ForgetValues();
}

bool TTable::Append_StopUpdate() {
    if (!fNewRow) return true;
    const QVariantList values = std::exchange(fNewRow, std::nullopt).value();
    const QString places = QStringLiteral("?") + QStringLiteral(", ?").repeated(values.size() - 1);
    const bool isStored =
        Write({}, QStringLiteral("INSERT INTO %1 VALUES (%2)").arg(QuotedName(Source()), places), values);
    if (isStored) RowAdded(Db()->LastInsertId());
    return isStored;
}

bool TTable::Field_Set(const QString& aField, const QVariant& aValue) {
    int column = -1;
    const auto value = ToColumn(aField, aValue, column);
    if (!value) return false;
    const bool isFirst = !fNewRow && fRowId == 0;
    if (isFirst) Append_StartUpdate();
    if (fNewRow) {
        (*fNewRow)[column] = *value;
        ForgetValues();
        return !isFirst || Append_StopUpdate();
    }
    const QString sql = QStringLiteral("UPDATE %1 SET %2 = ? WHERE _rowid_ = ?")
                            .arg(QuotedName(Source()), QuotedName(fColumns[column].Name));
    if (!Write(aField, sql, {*value, fRowId})) return false;
    ValueWritten(column, *value);
    return true;
}

bool TTable::SetAll(const QString& aField, const QVariant& aValue) {
    Append_StopUpdate();
    int column = -1;
    const auto value = ToColumn(aField, aValue, column);
    const auto sql = QStringLiteral("UPDATE %1 SET %2 = ?").arg(QuotedName(Source()), QuotedName(aField));
    return value && Write(aField, sql, {*value});
}

bool TTable::Delete() {
    Append_StopUpdate();
    if (!Ready() || fRowId == 0) return false;
    const int position = Position();
    if (!Write({}, QStringLiteral("DELETE FROM %1 WHERE _rowid_ = ?").arg(QuotedName(Source())), {fRowId}))
        return false;
    RowRemoved(position);
    return true;
}

bool TTable::Field_Delete(const QString& aField, const QString& aValue) {
    Append_StopUpdate();
    if (!Ready()) return false;
    QVariantList values;
    const QString condition = Equals(aField, aValue, values);
    const qint64 before = Db()->Changes();
    if (!Write(aField, QStringLiteral("DELETE FROM %1 WHERE ").arg(QuotedName(Source())) + condition, values))
        return false;
    First();
    return Db()->Changes() > before;
}

void TTable::EmptyTable() {
    Close();
    if (fTableName.isEmpty() || !Db()) return;
    try {
        Db()->Exec(QStringLiteral("DELETE FROM ") + QuotedName(SqlName()));
    } catch (const TAKyrelException& e) {
        if (!IsMissingTable(e)) throw TAKyrelException(fTableName + QStringLiteral(": ") + e.Message());
    }
}

bool TTable::Delete_DataField(const QString& aField) {
    Close();
    try {
        if (auto* db = Db()) {
            db->Exec(QStringLiteral("ALTER TABLE %1 DROP COLUMN %2").arg(QuotedName(SqlName()), QuotedName(aField)));
            return true;
        }
    } catch (const TAKyrelException& e) {
        if (fConnection->Logging())
            fConnection->Logging()->Warn(e,
                                         QStringLiteral("--> correct, if field: %1 was not created, yet").arg(aField));
    }
    return false;
}
