#include "selection/TAFILTER.h"

#include "database/IADSDatabase.h"

void TAFILTER::Add(QStringList& aList, const QString& aCondition) {
    if (!aCondition.isEmpty()) aList += aCondition;
}

QString TAFILTER::IdListSQL(const QString& aColumn, bool& aFound, const QStringList& aIds) {
    if (aIds.isEmpty()) aFound = false;
    return aColumn + QStringLiteral(" IN (") +
           (aIds.isEmpty() ? QStringLiteral("-1") : aIds.join(QStringLiteral(", "))) + u')';
}

QStringList TAFILTER::ReadValues(const QStringList& aConditions, const QString& aHeader, const QString& aTail) {
    const QString sql = gDatabase->GetTableEncryption()->PrepareSql(aConditions, aHeader, {}, true, aTail);
    if (const auto known = fValues.constFind(sql); known != fValues.cend()) return *known;
    const auto query = gDatabase->CreateQuery();
    if (!query->Query(sql)) return {};
    const QString column = query->GetFields().value(0);
    QStringList values;
    for (; !query->GetEof(); query->Next()) values += query->Field_Get(column).GetAsString();
    values.removeDuplicates();
    if (fValues.size() >= 20) fValues.clear();
    return *fValues.insert(sql, values);
}
