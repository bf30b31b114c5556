#include "selection/IFilterThreadMgr.h"

TFilterResult::TFilterResult(IQuery_Intf& aQuery) : RecordCount(aQuery.RecordCount()) {
    if (RecordCount == 0) return;
    const QStringList names = aQuery.GetFields();
    for (const QString& name : names) fFirstRow.insert(name.toUpper(), aQuery.Field_Get(name));
}

IField_Intf TFilterResult::Field_Get(const QString& aName) const {
    return fFirstRow.value(aName.toUpper(), IField_Intf(QStringLiteral("-9999")));
}
