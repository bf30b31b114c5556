#pragma once

#include <QHash>
#include <QVariant>
#include <atomic>
#include <memory>
#include "core/Exceptions.h"

struct sqlite3;
struct sqlite3_stmt;

// The contents are broken: another try won't help.
struct TDamagedFile_Exception : TAKyrelException {
    using TAKyrelException::TAKyrelException;
};

// One open SQLite file with the functions of the query dialect; used on the thread that opened it.
// Every failure is a TAKyrelException that names the file or gives the engine's text.
class TSqlite {
public:
    enum class TMode { Create, ReadWrite, ReadOnly };
    TSqlite(const QString& aFile, TMode aMode);
    ~TSqlite();
    TSqlite(const TSqlite&) = delete;

    // The tables of one run: its own file, with the product file read-only beside it as "zd". Statements find the tables
    // of both by their plain names and create new ones in the run file.
    // aColumnMap: the columns of a protected product file appear under their plain names.
    static std::unique_ptr<TSqlite> OpenRun(const QString& aTablesPath, const QString& aProductFile, int aRunNumber,
                                            bool aColumnMap = true);
    static QString RunFile(const QString& aTablesPath, int aRunNumber);

    // Raises when the product file is missing, foreign or damaged.
    static void CheckProductFile(const QString& aFile);

    // one statement without rows; aKeep: it will come again with other values
    void Exec(const QString& aSql, const QVariantList& aValues = {}, bool aKeep = false);
    qint64 Changes() const;  // rows written through this connection so far
    qint64 DataVersion();    // changes when another connection has written
    qint64 LastInsertId() const;
    void RollBack();    // a transaction that is still open
    QString DiskError;  // the last reason why the disk took something not; cleared by whoever reads it
    void SetCancelFlag(
        const std::atomic<bool>* aFlag);  // statements end with an error soon after it is set; null: none

private:
    friend class TStatement;
    void CheckProducts(const QString& aSchema);
    void AttachProducts(const QString& aFile, bool aColumnMap);
    void ForgetStatements();
    [[noreturn]] void Fail();

    sqlite3* fDb = nullptr;
    QHash<QString, sqlite3_stmt*> fStatements;  // prepared and at rest
};

// One statement, normally kept by the connection for its next use. Let it go before the next change of its tables:
// an open one blocks it.
class TStatement {
public:
    TStatement(TSqlite& aDb, const QString& aSql, const QVariantList& aValues = {}, bool aKeep = true);
    ~TStatement();
    TStatement(const TStatement&) = delete;

    bool Step();  // true: there is a row
    int ColumnCount() const;
    QString ColumnName(int aColumn) const;
    QString ColumnType(int aColumn) const;  // as declared, "" for a computed one
    QVariant Value(int aColumn) const;      // qint64, double, QString, QByteArray or nothing for NULL
    qint64 Int(int aColumn) const;
    QString Text(int aColumn) const;

private:
    TSqlite& fDb;
    QString fSql;
    bool fKeep;
    sqlite3_stmt* fStatement = nullptr;
};
