#include "database/TableDefinitions.h"

#include <gtest/gtest.h>
#include <sqlite3.h>

// Every statement made from schema.tsv must run: a double column or an index on a missing one fails here.
TEST(TableDefinitions, AllTablesCanBeCreated) {
    sqlite3* db = nullptr;
    ASSERT_EQ(sqlite3_open(":memory:", &db), SQLITE_OK);
    int reports = 0;
    for (const auto& table : TableDefinitions()) {
        reports += table.File == TTableFile::Reports;
        for (const QString& sql : QStringList(table.CreateTableSql()) + table.CreateIndexSql())
            EXPECT_EQ(sqlite3_exec(db, sql.toUtf8().constData(), nullptr, nullptr, nullptr), SQLITE_OK)
                << sql.toStdString();
    }
    sqlite3_close(db);
    EXPECT_EQ(reports, 30);
    EXPECT_EQ(FindTableDefinition(QStringLiteral("zd_result")), FindTableDefinition(QStringLiteral("Zd_Result")));
}
