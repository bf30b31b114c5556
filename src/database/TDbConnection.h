#pragma once

#include <QSet>
#include <QThread>
#include <functional>
#include <mutex>
#include "core/ILogging.h"
#include "database/IDataset_Intf.h"
#include "database/TSqlite.h"
#include "database/TableDefinitions.h"

class TDataset;

// The file behind some datasets, opened at their first use. Belongs to one thread.
class TDbConnection : public IConnection_Intf {
public:
    // opens the file of a path; null when it is missing and not to be created
    using TOpen = std::function<std::unique_ptr<TSqlite>(const QString& aPath, bool aCreate)>;
    TDbConnection(std::shared_ptr<ILogging> aLogging, TOpen aOpen, const QString& aPath = {});
    ~TDbConnection() override;

    QString GetConnectPath() const override { return fPath; }
    void SetConnectPath(const QString& aPath) override;
    QString GetErrorText() override;
    void BeginUpdate() override;
    void EndUpdate() override;
    QString TakeDiskError() override;

    bool IsOwnThread() const { return QThread::currentThreadId() == fThread; }
    // For connections of other threads: the path, and a number that changes when the file may be another one.
    std::pair<QString, int> CurrentUse() const;

    TSqlite* Db(bool aCreate = false);  // null when not connected
    void CloseFile();                   // with all datasets; opens again on next use
    void CloseTable(const QString& aName);
    const std::shared_ptr<ILogging>& Logging() const { return fLogging; }
    void Log(const QString& aText) const;
    QSet<TDataset*> fDatasets;

private:
    std::shared_ptr<ILogging> fLogging;
    TOpen fOpen;
    mutable std::mutex fMutex;  // guards path and use
    QString fPath, fError;
    int fUse = 0;
    std::unique_ptr<TSqlite> fDb;
    bool fIsTried = false;  // a file that can't be used is reported once
    int fUpdates = 0;
    const Qt::HANDLE fThread;
};
