#include "database/TQuery.h"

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
}

void TQuery::SetSql(const QString& aSql) {
    fSql = aSql;
    fSqlValues.clear();
    fHasFailed = false;
}

bool TQuery::Open() { return GetActive() || (!fSql.isEmpty() && !fHasFailed && Query()); }

bool TQuery::Query() {
    static std::atomic<int> number = 0;
    DropResult();
    fHasFailed = true;
    if (fSql.isEmpty() || fIsCancelled || !Db()) return false;
    const QString result = QStringLiteral("query%1").arg(++number);
    if (!Run(QStringLiteral("CREATE TABLE q.%1 AS ").arg(result) + TranslateSql(fSql),
             QStringLiteral("querying with ")))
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
