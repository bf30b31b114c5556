#pragma once

#include <sqlite3.h>

#include <QByteArray>
#include <memory>
#include <string>

// A prepared statement; values are bound from 1, columns counted from 0. Failures throw std::runtime_error.
class TSqliteQuery {
public:
    TSqliteQuery(sqlite3* aDatabase, const std::string& aSql);

    TSqliteQuery& Bind(int aIndex, sqlite3_int64 aValue);
    TSqliteQuery& Bind(int aIndex, const QByteArray& aText);  // must outlive the next Step
    bool Step();                                              // true: there is a row; false: finished and reset
    void Reset() { sqlite3_reset(fStatement.get()); }
    sqlite3_int64 Integer(int aColumn) const { return sqlite3_column_int64(fStatement.get(), aColumn); }
    double Number(int aColumn) const { return sqlite3_column_double(fStatement.get(), aColumn); }
    QByteArray Text(int aColumn) const;

private:
    std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> fStatement;
};

// One connection to one file, used by one thread.
class TSqliteFile {
public:
    enum TMode { ReadOnly, ReadWrite };

    TSqliteFile(const std::string& aFile, TMode aMode);

    TSqliteQuery Prepare(const std::string& aSql) { return TSqliteQuery(fDatabase.get(), aSql); }
    void Execute(const std::string& aSql) { Prepare(aSql).Step(); }

private:
    std::unique_ptr<sqlite3, decltype(&sqlite3_close)> fDatabase;
};

std::string Quoted(const std::string& aName);  // a table or column name for a statement
