#include "selection/TAFILTER.h"

#include <QScopedValueRollback>

#include "database/IADSDatabase.h"
#include "interfaces/IVelmora.h"

void TAFILTER::Add(QStringList& aList, const QString& aCondition) {
    if (!aCondition.isEmpty()) aList += aCondition;
}

QString TAFILTER::IdListSQL(const QString& aColumn, bool& aFound, const QStringList& aIds) {
    if (aIds.isEmpty()) aFound = false;
    return aColumn + QStringLiteral(" IN (") +
           (aIds.isEmpty() ? QStringLiteral("-1") : aIds.join(QStringLiteral(", "))) + u')';
}

namespace {
struct TUnknownValues {
    QString Sql;
};
}  // namespace

void TAFILTER::WithValues(TFilterType aKind, const std::function<void()>& aAsk) {
    const QScopedValueRollback isReadingLater(fIsReadingLater, true);
    try {
        aAsk();
    } catch (const TUnknownValues& unknown) {
        gVelmora->FilterThreadMgr().ReadValuesThread(
            aKind, unknown.Sql, [this, aKind, aAsk, sql = unknown.Sql](const QStringList& aValues) {
                KeepValues(sql, aValues);
                WithValues(aKind, aAsk);
            });
    }
}

QStringList TAFILTER::ReadValues(const QStringList& aConditions, const QString& aHeader, const QString& aTail) {
    const QString sql = gDatabase->GetTableEncryption()->PrepareSql(aConditions, aHeader, {}, true, aTail);
    if (const auto known = fValues.constFind(sql); known != fValues.cend()) return *known;
    if (fIsReadingLater) throw TUnknownValues{sql};
    const auto query = gDatabase->CreateQuery();
    if (!query->Query(sql)) return {};
    KeepValues(sql, TFilterResult(*query, true).Values);
    return fValues[sql];
}

void TAFILTER::KeepValues(const QString& aSql, const QStringList& aValues) {
    if (fValues.size() >= 20) fValues.clear();
    fValues.insert(aSql, aValues);
}
