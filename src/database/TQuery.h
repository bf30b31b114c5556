#pragma once

#include "database/TDataset.h"

// The result of a select as a table of its own: SQLite numbers its rows in the order of the select.
class TQuery : public TDataset, public IQuery_Intf {
public:
    explicit TQuery(std::shared_ptr<TDbConnection> aConnection);
    ~TQuery() override;

    bool Open() override;
    void Close() override;  // clears text and order too

    bool Query(const QString& aSql, const QVariantList& aValues = {}) override;
    bool Query(const QStringList& aConditions, const QString& aHeader, const QString& aTail) override;
    bool Query() override;
    bool Execute(const QString& aSql, const QVariantList& aValues = {}) override;
    QString GetSql() const override { return fSql; }
    void SetSql(const QString& aSql) override;
    void OrderBy(const QString& aColumns) override;
    QString GetOrder() const override { return fOrder; }
    void Cancel() override { fIsCancelled = true; }

private:
    bool Run(const QString& aSql, const QString& aText);
    void DropResult();

    QString fSql;
    QVariantList fSqlValues;
    bool fHasFailed = false;  // tried again only when asked to
    std::atomic<bool> fIsCancelled = false;
};
