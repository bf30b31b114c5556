/*
 * Opens a database file when a dataset first needs it and closes it together with the datasets
 * that use it. Db is the way to the file and runs only on the thread that created the connection;
 * other threads may ask CurrentUse. Updates nest by a counter, and only the outermost pair begins
 * and commits a transaction.
 */
#include "database/TDbConnection.h"

#include "core/Exceptions.h"
#include "database/TDataset.h"

// One atomic counter serves all connections, so no two of them ever share a number.
static int NextUse() {
    static std::atomic<int> number = 0;
    return ++number;
}

TDbConnection::TDbConnection(std::shared_ptr<ILogging> aLogging, TOpen aOpen, const QString& aPath)
    : fLogging(std::move(aLogging)),
      fOpen(std::move(aOpen)),
      fPath(aPath),
      fUse(NextUse()),
      fThread(QThread::currentThreadId()) {}

TDbConnection::~TDbConnection() = default;

void TDbConnection::Log(const QString& aText) const {
    if (fLogging) fLogging->Error(aText);
}

void TDbConnection::SetConnectPath(const QString& aPath) {
    // This must come before the lock: CloseFile takes the same mutex, which can't be locked twice
    // by one thread.
    CloseFile();
    const std::lock_guard lock(fMutex);
    fPath = aPath;
}

std::pair<QString, int> TDbConnection::CurrentUse() const {
    const std::lock_guard lock(fMutex);
    return {fPath, fUse};
}

QString TDbConnection::GetErrorText() {
    Db();
    return fError;
}

void TDbConnection::CloseFile() {
    // Datasets close first, as they may still post a new row; then open updates are committed, and
    // only then the file goes.
    for (auto* dataset : QSet(fDatasets)) dataset->Close();
    while (fUpdates > 0) EndUpdate();
    fDb.reset();
    fIsTried = false;
    fError.clear();
    const std::lock_guard lock(fMutex);
    fUse = NextUse();
}

void TDbConnection::CloseTable(const QString& aName) {
    for (auto* dataset : QSet(fDatasets))
        if (dataset->Source().compare(aName, Qt::CaseInsensitive) == 0) dataset->Close();
}

TSqlite* TDbConnection::Db(bool aCreate) {
    if (!IsOwnThread()) Require(false, QStringLiteral("dataset of another thread"));
    // Only an exception sets fIsTried. A file that was merely missing is tried again, for instance
    // with aCreate.
    if (fDb || fIsTried || fPath.isEmpty()) return fDb.get();
    try {
        fDb = fOpen(fPath, aCreate);
        if (fDb && fUpdates > 0) fDb->Exec(QStringLiteral("BEGIN IMMEDIATE"));
    } catch (const TAKyrelException& e) {
        fIsTried = true;
        fDb.reset();
        fError = e.Message();
        Log(fError);
    }
    return fDb.get();
}

void TDbConnection::BeginUpdate() {
    auto* db = Db();  // before counting: a file opened now begins its transaction here
    if (fUpdates++ > 0 || !db) return;
    try {
        db->Exec(QStringLiteral("BEGIN IMMEDIATE"));
    } catch (const TAKyrelException& e) { Log(QStringLiteral("%1: %2").arg(fPath, e.Message())); }
}

void TDbConnection::EndUpdate() {
    if (fUpdates == 0 || --fUpdates > 0 || !fDb) return;
    try {
        fDb->Exec(QStringLiteral("COMMIT"));
    } catch (const TAKyrelException& e) {
        Log(QStringLiteral("%1: %2").arg(fPath, e.Message()));
        // A failed commit can leave the transaction open, which would make the next BEGIN fail.
        fDb->RollBack();
    }
}

QString TDbConnection::TakeDiskError() { return fDb ? std::exchange(fDb->DiskError, {}) : fError; }
