/*
 * Walks, searches, filters and links the rows of one table by row id, fetching ids and values only
 * when asked. Public calls pass through Ready, which opens the table, brings the master up to date
 * first and then finds a row if there is none. The list of ids, the position in it and the values
 * of the current row are caches; stamps taken from the connection's change counters tell when they
 * are outdated. A version number rises whenever the current row or its values may differ, and
 * details compare it to learn that their link must be built again.
 */
#include "database/TDataset.h"

#include "core/Exceptions.h"
#include "database/TSqlTranslator.h"

static const QString NoRow = QStringLiteral("0");  // the condition

TDataset::TDataset(std::shared_ptr<TDbConnection> aConnection) : fConnection(std::move(aConnection)) {
    fConnection->fDatasets.insert(this);
}

TDataset::~TDataset() {
    if (!fConnection->IsOwnThread()) return;  // its thread has ended, and the connection goes with the last dataset
    Master_Reset();
    // Each detail lets go of this master, or it would keep a pointer to a destroyed object.
    // Master_Reset removes the detail from fDetails, so the loop runs over a copy.
    for (auto* detail : QSet(fDetails)) detail->Master_Reset();
    fConnection->fDatasets.remove(this);
}

void TDataset::LogFailure(const QString& aText, const std::exception& aReason) const {
    if (fConnection->Logging()) fConnection->Logging()->Error(aReason, aText);
}

// ---- open and close

void TDataset::StartRows(const QString& aSource) {
    fSource = aSource;
    fRowSql = QStringLiteral("SELECT * FROM %1 WHERE %2 = ?").arg(QuotedName(aSource), fKey);
    fColumns.clear();
    fColumnIndex.clear();
    {
        // Only the column names and types are wanted here, whatever row 0 yields. The block ends
        // the statement before the first row is searched.
        TStatement row(*Db(), fRowSql, {0});
        row.Step();  // a kept statement learns of new columns only now
        for (int i = 0; i < row.ColumnCount(); ++i) fColumns.append({row.ColumnName(i), row.ColumnType(i)});
    }
    fActive = true;
    fOtherValues = {};
    ForgetRows();
    SetRow(FindRow({}, {}), 0);
}

// A new row is posted while the dataset is still active. The filter is lost, but the link to a
// master stays and applies again when Ready reopens the table.
void TDataset::Close() {
    PostNewRow();
    fActive = false;
    fFilter.clear();
    ForgetRows();
    SetRow(0, -1);
}

void TDataset::Activate_Reset() {
    if (fActive) Close();
}

bool TDataset::Ready() {
    if (!fActive && !Open()) return false;
    FollowMaster();
    if (fRowId == 0 && !fRows.IsKnown && !NewRow()) {  // a filter or link that passed no row has gone
        SetRow(FindRow({}, {}), 0);
        // Reading the list marks it as known, so an empty result isn't searched again on every
        // call until ForgetRows.
        if (fRowId == 0) ReadRows();
    }
    return fActive;
}

// ---- rows

QString TDataset::Select(const QStringList& aConditions, const QString& aColumn) const {
    // Empty conditions are skipped and the others get brackets, so an OR inside one can't reach
    // into the next: "", "a = 1 OR a = 2" and "b > 1" become WHERE (a = 1 OR a = 2) AND (b > 1).
    QString sql =
        QStringLiteral("SELECT %1 FROM %2").arg(aColumn.isEmpty() ? fKey : QuotedName(aColumn), QuotedName(fSource));
    QString before = QStringLiteral(" WHERE (");
    for (const auto& condition : aConditions) {
        if (condition.isEmpty()) continue;
        sql += before + condition + u')';
        before = QStringLiteral(" AND (");
    }
    sql += QStringLiteral(" ORDER BY ");
    if (!fOrder.isEmpty()) sql += fOrder + QStringLiteral(", ");
    // The key comes last to settle ties, so the first row found by FindRow is also the first in
    // the list of ReadRows.
    return sql + fKey;
}

// Gives the first matching id in the order of the dataset, or 0 when there is none or the
// statement fails. The filter holds for searches too. Either the condition or the link is used,
// never both, so one list of values fits the placeholders.
qint64 TDataset::FindRow(const QString& aCondition, const QVariantList& aValues) {
    // A search leaves the link aside.
    const auto link = aCondition.isEmpty() ? fLink : QString();
    try {
        TStatement find(*Db(), Select({aCondition, link, fFilter}) + QStringLiteral(" LIMIT 1"),
                        aCondition.isEmpty() ? fLinkValues : aValues);
        return find.Step() ? find.Int(0) : 0;
    } catch (const TAKyrelException& e) {
        LogFailure(QStringLiteral("searching %1 for %2 %3").arg(fSource, aCondition + link, fFilter), e);
        return 0;
    }
}

// After a write of its own the dataset moves only the first number forward. A difference in the
// second still makes RefreshRows drop the list.
std::pair<qint64, qint64> TDataset::Stamp() const { return {Db()->Changes(), Db()->DataVersion()}; }

void TDataset::ForgetRows() {
    fRows.IsKnown = false;
    fPosition = -1;
}

void TDataset::ReadRows() {
    if (fRows.IsKnown) return;
    // The list counts as known even if reading fails, which leaves a count of 0 without a retry on
    // each call. The stamp is taken before reading, so a later write shows as a difference.
    fRows = {true, 0, {}, CanChange() ? Stamp() : std::pair<qint64, qint64>()};
    try {
        // An unchanging table in plain rowid order needs no list: the ids must run from 1 without
        // gaps, so a highest id of 500 means 500 rows, and position 499 is id 500.
        if (!CanChange() && fFilter.isEmpty() && fLink.isEmpty() && fOrder.isEmpty() && fKey == u"rowid") {
            TStatement last(*Db(), QStringLiteral("SELECT max(rowid) FROM ") + QuotedName(fSource), {}, false);
            if (last.Step()) fRows.Count = int(last.Int(0));
            return;
        }
        TStatement rows(*Db(), Select({fLink, fFilter}), fLinkValues, false);
        while (rows.Step()) fRows.Ids.push_back(rows.Int(0));
        fRows.Count = int(fRows.Ids.size());
    } catch (const TAKyrelException& e) { LogFailure(QStringLiteral("reading %1 %2").arg(fSource, fFilter), e); }
}

// The rows as they are now: others may have written.
void TDataset::RefreshRows() {
    if (CanChange() && fRows.IsKnown && fRows.Stamp != Stamp()) ForgetRows();
}

int TDataset::Position() {
    ReadRows();
    if (fPosition >= 0) return fPosition;
    const auto& ids = fRows.Ids;
    if (ids.empty()) return fPosition = int(fRowId) - 1;
    // With an order of its own the ids aren't sorted and are searched one by one; otherwise they
    // ascend and can be halved.
    if (!fOrder.isEmpty()) return fPosition = int(std::find(ids.begin(), ids.end(), fRowId) - ids.begin());
    // For ids 3, 7, 9 and a vanished row 5 the result is 0, so a step of 1 leads to 7. This
    // position is not kept.
    const auto at = std::lower_bound(ids.begin(), ids.end(), fRowId);
    // A row that has gone stands between its neighbours: the next one follows.
    if (at == ids.end() || *at != fRowId) return int(at - ids.begin()) - 1;
    return fPosition = int(at - ids.begin());
}

void TDataset::SetRow(qint64 aId, int aPosition) {
    fRowId = aId;
    fPosition = aId ? aPosition : -1;
    fEof = false;
    ForgetValues();
}

// Appending is right only without filter, link and order, and for an id above the earlier ones,
// because Position searches by halves. Otherwise the list is read again when needed.
void TDataset::RowAdded(qint64 aId) {
    if (fRows.IsKnown && fFilter.isEmpty() && fLink.isEmpty() && fOrder.isEmpty()) {
        fRows.Ids.push_back(aId);
        SetRow(aId, fRows.Count++);
        fRows.Stamp.first = Db()->Changes();
    } else {
        ForgetRows();
        SetRow(aId, -1);
    }
}

void TDataset::RowRemoved(int aPosition) {
    if (aPosition < 0 || fRows.Id(aPosition) != fRowId) {  // a located row outside the link
        ForgetRows();
        return SetRow(FindRow({}, {}), 0);
    }
    fRows.Ids.erase(fRows.Ids.begin() + aPosition);
    fRows.Stamp.first = Db()->Changes();
    // The following row moves up into the gap. Removing the last of three gives min(2, 1) = 1, the
    // new last row, and sets the end mark; removing the only row gives -1, no row. SetRow clears
    // fEof, so it is set afterwards.
    const int next = qMin(aPosition, --fRows.Count - 1);
    SetRow(next < 0 ? 0 : fRows.Id(next), next);
    fEof = next < aPosition;
}

// Expects exactly one write since the caches were valid: a stamp one behind the counter moves
// along, and any other gap means that something else changed too. The version rises in either
// case, so details check their link.
void TDataset::ValueWritten(int aColumn, const QVariant& aValue) {
    if (fFilter.isEmpty() && fOrder.isEmpty() && fRows.Stamp.first == Db()->Changes() - 1) ++fRows.Stamp.first;
    ++fVersion;
    if (fValues.Fields.isEmpty() || fValues.Stamp != Db()->Changes() - 1) return ForgetValues();
    fValues.Fields[aColumn] = aValue;
    ++fValues.Stamp;
}

void TDataset::First() {
    PostNewRow();
    if (!Ready()) return;
    RefreshRows();
    if (fRows.IsKnown)
        SetRow(fRows.Count ? fRows.Id(0) : 0, 0);
    else
        SetRow(FindRow({}, {}), 0);
}

void TDataset::Last() {
    // Moving by the whole count overshoots from any row and is held at the last one; the end mark
    // this sets is cleared again.
    MoveBy(RecordCount());
    fEof = false;
}

void TDataset::MoveBy(int aRows) {
    PostNewRow();
    if (aRows == 0 || !Ready()) return;
    // The known list isn't refreshed here, so a loop with Next keeps its footing while rows are
    // written.
    const int target = Position() + aRows;
    const int last = fRows.Count - 1;
    if (last >= 0) {
        const int position = qBound(0, target, last);
        SetRow(fRows.Id(position), position);
    }
    // Only a step past the last row sets the end: with three rows, Next on position 2 has target 3
    // and stays there with fEof true. A step before the first row just stops at it.
    fEof = target > last;
}

bool TDataset::GetEof() { return !Ready() || fEof || fRowId == 0; }

int TDataset::RecNo() { return Ready() && fRowId ? Position() + 1 : 0; }

int TDataset::RecordCount() {
    if (!Ready()) return 0;
    RefreshRows();
    ReadRows();
    return fRows.Count;
}

// ---- search and filter

int TDataset::ColumnIndex(const QString& aName) {
    const auto known = fColumnIndex.constFind(aName);
    if (known != fColumnIndex.cend()) return *known;
    const QString name = fOtherNames.value(aName.toUpper(), aName);
    // Searching from the end lets the last of several equal names win. Misses are remembered as -1
    // as well, until StartRows clears the index.
    int index = int(fColumns.size()) - 1;
    while (index >= 0 && fColumns[index].Name.compare(name, Qt::CaseInsensitive) != 0) --index;
    fColumnIndex.insert(aName, index);
    return index;
}

// Numbers and texts compare with columns of either kind; a computed column has no type that would convert.
QString TDataset::Equals(const QString& aField, const QVariant& aValue, QVariantList& aValues) {
    const int column = ColumnIndex(aField);
    // A missing column or a null value matches no row. The result must not be empty, since FindRow
    // takes an empty condition for no search at all.
    if (column < 0 || aValue.isNull()) return NoRow;
    const QString& type = fColumns[column].Type;
    const QString text = IField_Intf(aValue, {}).GetAsString();
    const QString condition = QuotedName(fColumns[column].Name) + QStringLiteral(" = ?");
    aValues.append(text);
    if (type.startsWith(u"TEXT")) return condition;
    bool isNumber = false;
    const double number = QString(text).replace(u',', u'.').toDouble(&isNumber);
    if (!isNumber) return condition;
    if (!type.isEmpty()) {
        aValues.last() = number;
        return condition;
    }
    // A computed column is compared with both forms: "3,5" is bound as that text and as the number
    // 3.5, one for each placeholder.
    aValues.append(number);
    return condition + QStringLiteral(" OR ") + condition;
}

bool TDataset::Locate_DataSet(const QString& aField, const QString& aValue) {
    PostNewRow();
    if (!Ready()) return false;
    QVariantList values;
    const QString condition = Equals(aField, aValue, values);
    const qint64 id = FindRow(condition, values);
    if (!id) return false;
    SetRow(id, -1);
    // Keeps the located row even if it lies outside the link, until FollowMaster sees the master
    // on another row. A failed search leaves the current row as it was.
    fIsLocated = fMaster;
    if (fMaster) fMasterRow = fMaster->fRowId;
    return true;
}

void TDataset::Filter(const QString& aCondition) {
    PostNewRow();
    fFilter.clear();
    if (!Ready()) return;
    ForgetRows();
    fFilter = TranslateSql(aCondition);
    try {
        TStatement test(*Db(), Select({fFilter}), {}, false);
    } catch (const TAKyrelException& e) {
        LogFailure(QStringLiteral("filtering %1 with %2").arg(fSource, aCondition), e);
        // A condition that SQLite rejects shows no rows rather than all of them.
        fFilter = NoRow;
    }
    First();
}

// The current row stays. If the filter had left none, Ready searches again because the list is no
// longer known.
void TDataset::Filter_Reset() {
    fFilter.clear();
    ForgetRows();
}

// ---- master and detail

void TDataset::Master(const QString& aDetailFields, const QString& aMasterFields, IDataset_Intf* aMaster) {
    auto* master = dynamic_cast<TDataset*>(aMaster);
    const QStringList fields = aDetailFields.split(u';'), masterFields = aMasterFields.split(u';');
    const bool isLinked = fMaster == master && fDetailFields == fields && fMasterFields == masterFields;
    // Linking again in the same way costs nothing, except after a search, when it brings the
    // detail back to the row of its master.
    if (isLinked && !fIsLocated) return;  // and on its row
    Master_Reset();
    fMaster = master;
    if (!fMaster) return;
    fMaster->fDetails.insert(this);
    fDetailFields = fields;
    fMasterFields = masterFields;
    Require(fDetailFields.size() == fMasterFields.size(), aDetailFields + QStringLiteral(" = ") + aMasterFields);
    // Versions count up from 0, so -1 makes the next Ready build the link.
    fMasterVersion = -1;
}

void TDataset::Master_Reset() {
    if (!fMaster) return;
    fMaster->fDetails.remove(this);
    fMaster = nullptr;
    fLink.clear();
    fLinkValues.clear();
    fIsLocated = false;
    ForgetRows();
}

int TDataset::Version() {
    if (!Ready()) return 0;
    // Any change through the connection may have touched the current row, so its values are
    // dropped, which raises the version.
    if (CanChange() && !fValues.Fields.isEmpty() && fValues.Stamp != Db()->Changes()) ForgetValues();
    return fVersion;
}

void TDataset::FollowMaster() {
    if (!fMaster) return;
    const int version = fMaster->Version();
    if (version == fMasterVersion) return;
    fMasterVersion = version;
    QStringList conditions;
    QVariantList values;
    // Detail field ID_ and a master value of 7 give the condition "ID_" = ? with 7 bound. A master
    // without a row yields null, and so a detail without rows.
    for (int i = 0; i < fMasterFields.size(); ++i)
        conditions.append(Equals(fDetailFields[i], fMaster->Value(fMasterFields[i]).value_or(QVariant()), values));
    const QString link = u'(' + conditions.join(QStringLiteral(") AND (")) + u')';
    const bool isMoved = fIsLocated && fMaster->fRowId != fMasterRow;
    if (link == fLink && values == fLinkValues && !isMoved) return;
    fLink = link;
    fLinkValues = values;
    fIsLocated = false;
    ForgetRows();
    SetRow(FindRow({}, {}), 0);
}

// ---- values

void TDataset::ForgetValues() {
    fValues.Fields.clear();
    ++fVersion;
}

bool TDataset::ReadValues(qint64 aId, TValues& aValues) {
    if (aId == 0) return false;
    const qint64 changes = CanChange() ? Db()->Changes() : 0;
    if (!aValues.Fields.isEmpty() && aValues.RowId == aId && aValues.Stamp == changes) return true;
    // The fields are emptied before reading, so a failed read never passes for a valid row.
    aValues = {{}, aId, changes};
    try {
        TStatement row(*Db(), fRowSql, {aId});
        if (!row.Step()) return false;
        aValues.Fields.reserve(fColumns.size());
        for (int i = 0; i < fColumns.size(); ++i) aValues.Fields.append(row.Value(i));
        return true;
    } catch (const TAKyrelException& e) {
        LogFailure(QStringLiteral("reading a row of ") + fSource, e);
        return false;
    }
}

// No value means a missing column or no readable row; a stored null comes back as a null QVariant.
// A row not stored yet takes precedence over the table.
std::optional<QVariant> TDataset::Value(const QString& aField) {
    if (!Ready()) return {};
    const int column = ColumnIndex(aField);
    if (column < 0) return {};
    if (const auto* row = NewRow()) return row->value(column);
    if (!ReadValues(fRowId, fValues)) return {};
    return fValues.Fields[column];
}

IField_Intf TDataset::Field_Get(const QString& aField, const QString& aDefault) {
    const auto value = Value(aField);
    return value ? IField_Intf(*value, aDefault) : IField_Intf(aDefault);
}

IField_Intf TDataset::Field_GetAt(int aRow, const QString& aField, const QString& aDefault) {
    const int column = Ready() ? ColumnIndex(aField) : -1;
    // Rows count from 1 here. RecordCount also fills the list that Id needs. The values go into
    // fOtherValues, so the current row stays and several fields of one other row take a single
    // read.
    if (column < 0 || aRow < 1 || aRow > RecordCount() || !ReadValues(fRows.Id(aRow - 1), fOtherValues))
        return IField_Intf(aDefault);
    return {fOtherValues.Fields[column], aDefault};
}

QStringList TDataset::Field_GetAll(const QString& aField) {
    QStringList texts;
    const int column = Ready() ? ColumnIndex(aField) : -1;
    if (column < 0) return texts;
    try {
        TStatement rows(*Db(), Select({fLink, fFilter}, fColumns[column].Name), fLinkValues, false);
        while (rows.Step()) texts += IField_Intf(rows.Value(0), {}).GetAsString();
    } catch (const TAKyrelException& e) { LogFailure(QStringLiteral("reading ") + fSource + u'.' + aField, e); }
    return texts;
}

QStringList TDataset::GetFields() {
    QStringList names;
    if (!Ready()) return names;
    for (const auto& column : std::as_const(fColumns))
        if (column.Name != u"_rowid_") names.append(column.Name);
    return names;
}
