#include "TSqliteFile.h"

#include <stdexcept>

TSqliteQuery::TSqliteQuery(sqlite3* aDatabase, const std::string& aSql) : fStatement(nullptr, sqlite3_finalize) {
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v2(aDatabase, aSql.c_str(), -1, &statement, nullptr) != SQLITE_OK)
        throw std::runtime_error(sqlite3_errmsg(aDatabase));
    fStatement.reset(statement);
}

TSqliteQuery& TSqliteQuery::Bind(int aIndex, sqlite3_int64 aValue) {
    sqlite3_bind_int64(fStatement.get(), aIndex, aValue);
    return *this;
}

TSqliteQuery& TSqliteQuery::Bind(int aIndex, const QByteArray& aText) {
    sqlite3_bind_text(fStatement.get(), aIndex, aText.constData(), int(aText.size()), SQLITE_STATIC);
    return *this;
}

bool TSqliteQuery::Step() {
    const int result = sqlite3_step(fStatement.get());
    if (result == SQLITE_ROW) return true;
    Reset();
    if (result != SQLITE_DONE) throw std::runtime_error(sqlite3_errmsg(sqlite3_db_handle(fStatement.get())));
    return false;
}

QByteArray TSqliteQuery::Text(int aColumn) const {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(fStatement.get(), aColumn));
    return QByteArray(text, sqlite3_column_bytes(fStatement.get(), aColumn));
}

TSqliteFile::TSqliteFile(const std::string& aFile, TMode aMode) : fDatabase(nullptr, sqlite3_close) {
    sqlite3* database = nullptr;
    const int flags = SQLITE_OPEN_NOMUTEX | (aMode == ReadOnly ? SQLITE_OPEN_READONLY : SQLITE_OPEN_READWRITE);
    const int result = sqlite3_open_v2(aFile.c_str(), &database, flags, nullptr);
    fDatabase.reset(database);
    if (result != SQLITE_OK) throw std::runtime_error("cannot open " + aFile);
    sqlite3_busy_timeout(database, 5000);
    sqlite3_db_config(database, SQLITE_DBCONFIG_DQS_DML, 0, nullptr);  // a misspelt name is an error, not a text
}

std::string Quoted(const std::string& aName) {
    std::string quoted = "\"";
    for (char c : aName) quoted += c == '"' ? "\"\"" : std::string(1, c);
    return quoted + '"';
}
