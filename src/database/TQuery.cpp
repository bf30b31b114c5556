#include "database/TQuery.h"

#include <QRegularExpression>

#include "core/Exceptions.h"
#include "database/TSqlTranslator.h"

TQuery::TQuery(std::shared_ptr<TDbConnection> aConnection) : TDataset(std::move(aConnection)) {
    fKey = QStringLiteral("rowid");
}

TQuery::~TQuery() {
    if (fConnection->IsOwnThread()) DropResult();
}

void TQuery::DropResult() {
    const QString result = Source();
    const bool isOpen = GetActive();
    TDataset::Close();
    if (!isOpen) return;
    try {
        Db()->Exec(QStringLiteral("DROP TABLE q.") + QuotedName(result));
    } catch (const TAKyrelException& e) { LogFailure(result, e); }
}

void TQuery::Close() {
    DropResult();
    SetSql({});
    fOrder.clear();
}

void TQuery::SetSql(const QString& aSql) {
    fSql = aSql;
    fSqlValues.clear();
    fHasFailed = false;
}

void TQuery::OrderBy(const QString& aColumns) {
    const QString order = TranslateSql(aColumns);
    if (order == fOrder) return;
    fOrder = order;
    ForgetRows();
}

bool TQuery::Open() { return GetActive() || (!fSql.isEmpty() && !fHasFailed && Query()); }

bool TQuery::Query() {
    static std::atomic<int> number = 0;
    DropResult();
    fHasFailed = true;
    if (fSql.isEmpty() || fIsCancelled || !Db()) return false;
    const QString result = QStringLiteral("query%1").arg(++number), text = QStringLiteral("querying with ");
    const QString select = TranslateSql(fSql);
    // A whole table is copied into one that exists: SQLite then takes its rows as they are, three times as fast.
    static const QRegularExpression wholeTable(QStringLiteral("^SELECT \\* FROM \\w+$"));
    const bool isCopy = wholeTable.match(select).hasMatch();
    const QString rows = isCopy ? QStringLiteral(" LIMIT 0") : QString();
    if (!Run(QStringLiteral("CREATE TABLE q.%1 AS ").arg(result) + select + rows, text) ||
        (isCopy && !Run(QStringLiteral("INSERT INTO q.%1 ").arg(result) + select, text)))
        return false;
    fHasFailed = false;
    StartRows(result);
    return true;
}

bool TQuery::Query(const QString& aSql, const QVariantList& aValues) {
    SetSql(aSql);
    fSqlValues = aValues;
    return Query();
}

bool TQuery::Query(const QStringList& aConditions, const QString& aHeader, const QString& aTail) {
    return Query(JoinSql(aConditions, aHeader, {}, aTail));
}

bool TQuery::Execute(const QString& aSql, const QVariantList& aValues) {
    DropResult();
    SetSql(aSql);
    fSqlValues = aValues;
    const bool isDone = !fIsCancelled && Db() && Run(TranslateSql(aSql), QStringLiteral("executing sql with "));
    SetSql({});
    return isDone;
}

bool TQuery::Run(const QString& aSql, const QString& aText) {
    Db()->SetCancelFlag(&fIsCancelled);
    bool isDone = false;
    try {
        Db()->Exec(aSql, fSqlValues);
        isDone = true;
    } catch (const TAKyrelException& e) {
        if (!fIsCancelled) LogFailure(aText + fSql, e);
    }
    Db()->SetCancelFlag(nullptr);
    return isDone;
}
