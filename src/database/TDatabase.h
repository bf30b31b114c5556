#pragma once

#include "database/IADSDatabase.h"
#include "database/TQuery.h"
#include "database/TSqlTranslator.h"
#include "database/TTable.h"

class TDatabase final : public IADSDatabase, private ITableEncryption {
public:
    TDatabase(std::shared_ptr<ILogging> aLogging, const QString& aInstallPath);
    ~TDatabase() override;

    QString GetInstallPath() const override { return fInstallPath; }
    QString GetLocaluserPath() const override;
    QString GetLocaluserPathVersion() const override;
    QString GetTablesPath() const override;
    QString GetReportsPath() const override;
    QString GetTempInstallPath() const override;

    IConnection_Intf* GetConnection() override { return fRun.get(); }
    IConnection_Intf* GetReportConnection() override { return fReports.get(); }
    IConnection_Intf* GetZDSettingsConnection() override { return fSettings.get(); }
    IConnection_Intf* GetFilesConnection() override { return fFiles.get(); }

    std::unique_ptr<IQuery_Intf> CreateQuery() override;
    ITable_Intf* GetTable(const QString& aName) override;
    IQuery_Intf* GetQuery(const QString& aName) override;

    void MasterSourceIsResult() override;
    void MasterSourceIsACompTable() override;
    void MasterSource_ResetAll() override;

    QString GetResultFilterTempViewName() const override { return Numbered(u"ZD_ResultFilterTemp"); }
    QString GetResultFilterViewName() const override { return Numbered(u"ZD_ResultFilter"); }
    QString GetResultTempTableName() const override { return Numbered(u"ZD_ResultList"); }

    QVector<ITable_Intf*> GetTempTableList() override;
    void CleanTempTables(bool aAlsoOthers) override;
    void CleanDbViews() override;
    bool CreateAllReportTables(IADSDatabase* aDatabase) override;
    void DropTable(const QString& aName) override;
    void DropView(const QString& aName) override;

    QString ReadSingleCompTableValue(const QString& aTable, const QString& aColumn, int aNumber) override;
    QString ReadMeldDatText(int aNumber, const QString& aLanguageCode) override;
    std::unique_ptr<IQuery_Intf> ReadMultipleComponentTableDataSet(const QString& aTable, const QString& aFields,
                                                                   const QString& aCondition,
                                                                   const QVariantList& aValues) override;

    void SetVersion_Database(const QString& aVersion) override { fVersion = aVersion; }
    QString GetVersion_Database() const override { return fVersion; }

    ITableEncryption* GetTableEncryption() override { return this; }
    void CheckEncryption(bool aActive) override;
    bool GetIsEncrypted() override;

    bool IsInstallationCompleted() override;
    void InstallationCompleted(bool aCompleted) override;
    bool IsNumberOfGearsAdded() const override;
    int GetNumberOfGears() const override;
    void SetNumberOfGears(int aNumber) override;
    bool IsNumberOfFieldbusAdded() const override;
    int GetNumberOfFieldbus() const override;
    void SetNumberOfFieldbus(int aNumber) override;
    bool IsSetDefaultAmbientTemperature() const override;
    void SetDefaultAmbientTemperature(double aKelvin) override;
    QString GetConfigText(const QString& aKey) const override;

private:
    QString PrepareSql(const QStringList& aConditions, const QString& aHeader, const QString& aAfter) override {
        return JoinSql(aConditions, aHeader, aAfter, {});
    }
    QString Numbered(QStringView aName) const { return aName.toString() + QString::number(fRunNumber); }
    QString ReadValue(const QString& aSql, int aNumber);  // of the first row; "-9999" without one
    void Drop(const QString& aKind, const QString& aName);
    QJsonValue Config(const QString& aKey) const;
    void SetConfig(const QString& aKey, const QJsonValue& aValue);

    const std::shared_ptr<ILogging> fLogging;
    const QString fInstallPath;
    const int fRunNumber;
    std::atomic<bool> fIsMapped = true;  // columns of a protected product file
    QString fVersion;
    std::shared_ptr<TDbConnection> fRun, fReports, fSettings, fFiles;
    // by the names that callers use, so one table may stand here more than once
    QHash<QString, std::shared_ptr<TTable>> fTables;
    QHash<QString, std::shared_ptr<TQuery>> fQueries;
};
