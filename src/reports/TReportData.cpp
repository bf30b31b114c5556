#include "reports/TReportData.h"

#include "database/IADSDatabase.h"
#include "database/TableDefinitions.h"

TReportData TReportData::Read(IADSDatabase& aDatabase) {
    TReportData data;
    for (const auto& definition : TableDefinitions()) {
        if (definition.File != TTableFile::Reports) continue;
        ITable_Intf& table = *aDatabase.GetTable(definition.Name);
        for (table.First(); !table.GetEof(); table.Next()) {
            TRow row;
            for (const auto& [name, type] : definition.Columns) {
                const IField_Intf field = table.Field_Get(name, {});
                row.insert(name.toLower(), type == u"BLOB" ? QVariant(QImage::fromData(field.GetAsBlobStream()))
                                                           : QVariant(field.GetAsString()));
            }
            data.Add(definition.Name, row);
        }
    }
    return data;
}
