#pragma once

#include "database/TDataset.h"
#include "database/TypedTables.h"

// A table of schema.tsv under the name that it has in its file.
class TTable : public TDataset, public virtual ITable_Intf {
public:
    TTable(std::shared_ptr<TDbConnection> aConnection, const TTableDefinition& aDefinition, const QString& aTableName);
    ~TTable() override { TTable::Close(); }

    bool Open() override;
    void Close() override;

    QString GetTableName() const override { return fTableName; }
    void SetTableName(const QString& aName) override;
    void SetIndexName(const QString& aColumn) override;
    bool CreateTable(IADSDatabase* aDatabase) override;
    void Append_StartUpdate() override;
    bool Append_StopUpdate() override;
    void Edit_StartEditMode() override { Append_StopUpdate(); }
    bool Field_Set(const QString& aField, const QVariant& aValue) override;
    bool SetAll(const QString& aField, const QVariant& aValue) override;
    bool Delete() override;
    bool Field_Delete(const QString& aField, const QString& aValue) override;
    void EmptyTable() override;
    bool Delete_DataField(const QString& aField) override;

    // Settings and file list: the table's name is that of the file, in the folder of the connection.
    bool IsFileOfItsOwn() const;

protected:
    void PostNewRow() override { Append_StopUpdate(); }
    const QVariantList* NewRow() const override { return fNewRow ? &*fNewRow : nullptr; }
    bool CanChange() const override { return fDefinition.File != TTableFile::Product; }

private:
    QString FieldText(const QString& aField) const;  // for the log
    QString SqlName() const { return IsFileOfItsOwn() ? fDefinition.Name : fTableName; }
    std::optional<QVariant> ToColumn(const QString& aField, const QVariant& aValue, int& aColumn);
    // Runs a change; a failure is logged under the field's name.
    bool Write(const QString& aField, const QString& aSql, const QVariantList& aValues);

    const TTableDefinition& fDefinition;
    QString fTableName;
    std::optional<QVariantList> fNewRow;
};
