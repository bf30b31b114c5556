#pragma once

#include <QByteArray>
#include <QStringList>
#include <QVariant>
#include <functional>
#include <memory>

class IADSDatabase;

class IField_Intf {  // a value, not a live cell: stays valid when the row changes
public:
    IField_Intf(const QString& aDefault) : fDefault(aDefault) {}  // column, row or table missing
    IField_Intf(const QVariant& aValue, const QString& aDefault) : fValue(aValue), fDefault(aDefault), fExists(true) {}

    QString GetAsString() const;  // "" for NULL, the default when the column or row is missing
    int GetAsInteger() const;     // numbers: the default as number for NULL and for text that is none, else -9999
    qint64 GetAsInt64() const;    // the same for numbers that an int can't hold
    double GetAsFloat() const;
    bool GetAsBoolean() const;  // a stored "true" or number other than 0
    QByteArray GetAsBlobStream() const;

private:
    QVariant fValue;  // qint64, double, QString, QByteArray or nothing for NULL
    QString fDefault;
    bool fExists = false;
};

using TReadField = std::function<IField_Intf(const QString& aColumn)>;  // of one row, wherever it comes from

class IDataset_Intf {  // tables and queries
public:
    virtual ~IDataset_Intf() = default;
    virtual bool Open() = 0;
    virtual void Close() = 0;            // without filter at the next use; links stay
    virtual void Activate_Reset() = 0;   // Close when open
    virtual bool GetActive() const = 0;  // open now
    virtual void First() = 0;
    virtual void Last() = 0;
    virtual void Next() = 0;
    virtual void MoveBy(int aRows) = 0;  // also backwards
    virtual bool GetEof() = 0;
    virtual int RecNo() = 0;  // from 1, 0 without rows
    virtual int RecordCount() = 0;
    virtual bool Locate_DataSet(const QString& aField, const QString& aValue) = 0;
    virtual void Filter(const QString& aCondition) = 0;
    virtual void Filter_Reset() = 0;
    // names joined by ';'
    virtual void Master(const QString& aDetailFields, const QString& aMasterFields, IDataset_Intf* aMaster) = 0;
    virtual void Master_Reset() = 0;
    virtual IField_Intf Field_Get(const QString& aField, const QString& aDefault = "-9999") = 0;
    // Without moving: a field of the row with that RecNo, and the texts of all rows.
    virtual IField_Intf Field_GetAt(int aRow, const QString& aField, const QString& aDefault = "-9999") = 0;
    virtual QStringList Field_GetAll(const QString& aField) = 0;
    virtual QStringList GetFields() = 0;  // in table order
};

class ITable_Intf : public virtual IDataset_Intf {
public:
    virtual QString GetTableName() const = 0;  // the name for FROM, with the run number where it has one
    virtual void SetTableName(const QString& aName) = 0;
    virtual void SetIndexName(const QString& aColumn) = 0;  // rows ordered by this column, then as stored
    virtual bool CreateTable(IADSDatabase* aDatabase) = 0;
    virtual void Append_StartUpdate() = 0;
    virtual bool Append_StopUpdate() = 0;
    virtual void Edit_StartEditMode() = 0;  // back to writing the current row; drops nothing
    virtual bool Field_Set(const QString& aField, const QVariant& aValue) = 0;  // a QImage goes in as PNG
    // one UPDATE over all rows: Selected, CancelFlag
    virtual bool SetAll(const QString& aField, const QVariant& aValue) = 0;
    virtual bool Delete() = 0;
    virtual bool Field_Delete(const QString& aField, const QString& aValue) = 0;
    virtual void EmptyTable() = 0;
    virtual bool Delete_DataField(const QString& aField) = 0;
};

class IQuery_Intf : public virtual IDataset_Intf {
public:
    virtual bool Query(const QString& aSql, const QVariantList& aValues = {}) = 0;  // '?' in the text
    virtual bool Query(const QStringList& aConditions, const QString& aHeader, const QString& aTail) = 0;
    virtual bool Query() = 0;  // the present text again
    // no result rows; closed afterwards, text cleared
    virtual bool Execute(const QString& aSql, const QVariantList& aValues = {}) = 0;
    virtual QString GetSql() const = 0;  // as given, before translation: callers cut it and run it again
    virtual void SetSql(const QString& aSql) = 0;
    virtual void OrderBy(const QString& aColumns) = 0;  // in SQL, "" = as selected; other selects keep it until Close
    virtual QString GetOrder() const = 0;
    virtual void Cancel() = 0;  // any thread: ends a running statement; this query runs nothing more
};

class IConnection_Intf {
public:
    virtual ~IConnection_Intf() = default;
    virtual QString GetConnectPath() const = 0;  // "…/zd.add" or a folder; "" = not connected
    // closes the datasets of the connection, opens on next use
    virtual void SetConnectPath(const QString& aPath) = 0;
    virtual QString GetErrorText() = 0;  // why the path can't be used, with the file's name; "" when it can
    virtual void BeginUpdate() = 0;      // one transaction around many Field_Set; nests
    virtual void EndUpdate() = 0;
    virtual QString TakeDiskError() = 0;  // why something wasn't written since the last call; "": the disk took all
};
