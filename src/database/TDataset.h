#pragma once

#include <optional>
#include "database/TDbConnection.h"

// The rows of one table of the connection, named by their row ids. Counting, searching and filtering is left to SQLite;
// no statement stays open and no row but the current one is held.
class TDataset : public virtual IDataset_Intf {
public:
    ~TDataset() override;

    void Close() override;
    void Activate_Reset() override;
    bool GetActive() const override { return fActive; }
    void First() override;
    void Last() override;
    void Next() override { MoveBy(1); }
    void MoveBy(int aRows) override;
    bool GetEof() override;
    int RecNo() override;
    int RecordCount() override;
    bool Locate_DataSet(const QString& aField, const QString& aValue) override;
    void Filter(const QString& aCondition) override;
    void Filter_Reset() override;
    void Master(const QString& aDetailFields, const QString& aMasterFields, IDataset_Intf* aMaster) override;
    void Master_Reset() override;
    IField_Intf Field_Get(const QString& aField, const QString& aDefault) override;
    IField_Intf Field_GetAt(int aRow, const QString& aField, const QString& aDefault) override;
    QStringList Field_GetAll(const QString& aField) override;
    QStringList GetFields() override;

    const QString& Source() const { return fSource; }  // name of the table
    // Columns that callers also ask for by another name, in upper case.
    void SetOtherNames(const QHash<QString, QString>& aColumns) { fOtherNames = aColumns; }

protected:
    explicit TDataset(std::shared_ptr<TDbConnection> aConnection);

    struct TColumn {
        QString Name, Type;  // as declared; "" for a computed one
    };
    virtual void PostNewRow() {}
    virtual const QVariantList* NewRow() const { return nullptr; }  // values of a row that isn't stored yet
    virtual bool CanChange() const { return false; }                // also by others

    void StartRows(const QString& aSource);  // open on this table, on its first row
    bool Ready();                            // open, and on the row that the master asks for
    int ColumnIndex(const QString& aName);   // -1 when missing
    QString Equals(const QString& aField, const QVariant& aValue,
                   QVariantList& aValues);  // the condition field = value
    int Position();                         // of the current row, from 0
    void SetRow(qint64 aId, int aPosition);
    void ForgetRows();
    void ForgetValues();
    // After a change of the own: what is known of the rows stays.
    void RowAdded(qint64 aId);
    void RowRemoved(int aPosition);
    void ValueWritten(int aColumn, const QVariant& aValue);
    void LogFailure(const QString& aText, const std::exception& aReason) const;
    TSqlite* Db() const { return fConnection->Db(); }

    std::shared_ptr<TDbConnection> fConnection;
    QString fKey = QStringLiteral("_rowid_");
    QString fOrder;  // in SQL, besides the stored order
    QVector<TColumn> fColumns;
    qint64 fRowId = 0;  // 0: no row
    bool fEof = false;

private:
    struct TRows {  // row ids in the order of the dataset
        bool IsKnown = false;
        int Count = 0;
        std::vector<qint64> Ids;  // empty: 1, 2, 3 …
        std::pair<qint64, qint64> Stamp;
        qint64 Id(int aPosition) const { return Ids.empty() ? aPosition + 1 : Ids[size_t(aPosition)]; }
    };
    std::pair<qint64, qint64> Stamp() const;
    void ReadRows();
    void RefreshRows();
    struct TValues {          // of one row
        QVariantList Fields;  // empty: not read
        qint64 RowId = 0, Stamp = 0;
    };
    bool ReadValues(qint64 aId, TValues& aValues);
    std::optional<QVariant> Value(const QString& aField);
    void FollowMaster();
    QString Select(const QStringList& aConditions, const QString& aColumn = {}) const;  // the key unless given
    qint64 FindRow(const QString& aCondition, const QVariantList& aValues);
    int Version();  // changes with the current row and its values

    QString fSource, fFilter;
    QString fRowSql;
    QHash<QString, int> fColumnIndex;
    QHash<QString, QString> fOtherNames;
    TRows fRows;
    int fPosition = -1;  // of the current row; -1: not looked up yet
    bool fActive = false;
    TValues fValues, fOtherValues;  // of the current row, and of the last other one
    int fVersion = 0;

    TDataset* fMaster = nullptr;
    QSet<TDataset*> fDetails;
    QStringList fDetailFields, fMasterFields;
    QString fLink;  // condition that the master's row makes of them
    QVariantList fLinkValues;
    int fMasterVersion = -1;
    qint64 fMasterRow = 0;
    bool fIsLocated = false;  // stands on a row of its own until the master moves
};
