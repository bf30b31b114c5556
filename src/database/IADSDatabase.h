#pragma once

#include "database/IDataset_Intf.h"
#include "database/TypedTables.h"

// Renames columns of a protected product file and joins conditions to a query text.
class ITableEncryption {
public:
    virtual ~ITableEncryption() = default;
    // header WHERE ( ( c1 ) AND ( c2 ) ) after; a WHERE that the header already has goes on with AND.
    virtual QString PrepareSql(const QStringList& aConditions, const QString& aHeader, const QString& aAfter = {}) = 0;
};

// The one database object. Tables and shared queries are made on first use, belong to the GUI thread and are shared:
// their current row is part of the interface between callers. Folders end with '/'.
class IADSDatabase {
public:
    virtual ~IADSDatabase() = default;

    virtual QString GetInstallPath() const = 0;           // of the program file
    virtual QString GetLocaluserPath() const = 0;         // the user's own data
    virtual QString GetLocaluserPathVersion() const = 0;  // the same for this program version
    virtual QString GetTablesPath() const = 0;            // local copy of the product data
    virtual QString GetReportsPath() const = 0;           // of this run
    virtual QString GetTempInstallPath() const = 0;       // of this run

    virtual IConnection_Intf* GetConnection() = 0;  // run file and product file; its path ends with "zd.add"
    virtual IConnection_Intf* GetReportConnection() = 0;
    virtual IConnection_Intf* GetZDSettingsConnection() = 0;
    virtual IConnection_Intf* GetFilesConnection() = 0;  // list of project files
    void SetConnectPath(const QString& aPath) { GetConnection()->SetConnectPath(aPath); }

    virtual std::unique_ptr<IQuery_Intf> CreateQuery() = 0;   // on the calling thread's own connection
    virtual ITable_Intf* GetTable(const QString& aName) = 0;  // any table of schema.tsv; null for another name
    virtual IQuery_Intf* GetQuery(const QString& aName) = 0;  // shared query of that name

    // Components
    IZD_MechData* GetZD_MechData() { return Typed<IZD_MechData>(QStringLiteral("ZD_MECHDATA")); }
    IZD_AxisData* GetZD_AxisData() { return Typed<IZD_AxisData>(QStringLiteral("ZD_AXISDATA")); }
    ITable_Intf* GetZD_DriveData() { return GetTable(QStringLiteral("ZD_DRIVEDATA")); }
    ITable_Intf* GetZylDat() { return GetTable(QStringLiteral("ZYLDAT")); }
    ITable_Intf* GetAchDat() { return GetTable(QStringLiteral("ACHDAT")); }
    IMotDat* GetMotDat() { return Typed<IMotDat>(QStringLiteral("MOTDAT")); }
    IGtrDat* GetGtrDat() { return Typed<IGtrDat>(QStringLiteral("GTRDAT")); }
    IControl* GetControl() { return Typed<IControl>(QStringLiteral("CONTROL")); }
    ITable_Intf* GetKupDat() { return GetTable(QStringLiteral("KUPDAT")); }
    IMounting* GetMounting() { return Typed<IMounting>(QStringLiteral("MOUNTING")); }

    // Configuration, accessories, pictures, languages, versions
    ITable_Intf* GetSap_Quzar() { return GetTable(QStringLiteral("SAP_QUZAR")); }
    ITable_Intf* GetAlloc_Jqx() { return GetTable(QStringLiteral("Alloc_Jqx")); }
    ITable_Intf* GetZD_Accessories() { return GetTable(QStringLiteral("ZD_ACCESSORIES")); }
    ITable_Intf* GetZD_IMGGLOBAL() { return GetTable(QStringLiteral("ZD_IMGGLOBAL")); }
    ITable_Intf* GetZD_IMGAXIS() { return GetTable(QStringLiteral("ZD_IMGAXIS")); }
    ITable_Intf* GetZD_IMGMOTOR() { return GetTable(QStringLiteral("ZD_IMGMOTOR")); }
    ITable_Intf* GetZD_IMGCONTROL() { return GetTable(QStringLiteral("ZD_IMGCONTROL")); }
    ITable_Intf* GetZD_LanguageCODE() { return GetTable(QStringLiteral("ZD_LANGUAGECODE")); }
    ITable_Intf* GetZD_Version() { return GetTable(QStringLiteral("ZD_Version")); }
    ITable_Intf* GetVersion_Table() { return GetTable(QStringLiteral("VERSION")); }

    // The program's own
    ITable_Intf* GetZd_SimuExchange() { return GetTable(QStringLiteral("ZD_SimuExchange")); }
    ITable_Intf* GetZD_KennArray() { return GetTable(QStringLiteral("ZD_KennArray")); }
    IZD_Result* GetZd_Result() { return Typed<IZD_Result>(QStringLiteral("Zd_Result")); }
    ITable_Intf* GetZD_ACCTMP() { return GetTable(QStringLiteral("ZD_ACCTMP")); }
    ITable_Intf* GetZD_Settings() { return GetTable(QStringLiteral("ZD_Settings")); }
    ITable_Intf* GetZd_FileList() { return GetTable(QStringLiteral("ZD_FileList")); }

    // Reports
    ITable_Intf* GetZD_GeneralData() { return GetTable(QStringLiteral("ZD_GeneralData")); }
    ITable_Intf* GetZD_ReportImages() { return GetTable(QStringLiteral("ZD_ReportImages")); }
    ITable_Intf* GetZD_CoverSheet() { return GetTable(QStringLiteral("ZD_CoverSheet")); }
    ITable_Intf* GetZD_FaxInquiry() { return GetTable(QStringLiteral("ZD_FaxInquiry")); }
    ITable_Intf* GetZD_MotionProfileHead() { return GetTable(QStringLiteral("ZD_MotionProfileHead")); }
    ITable_Intf* GetZD_MotionProfile() { return GetTable(QStringLiteral("ZD_MotionProfile")); }
    ITable_Intf* GetZD_Proposal() { return GetTable(QStringLiteral("ZD_Proposal")); }
    ITable_Intf* GetZD_PartsListHead() { return GetTable(QStringLiteral("ZD_PartsListHead")); }
    ITable_Intf* GetZD_PartsList() { return GetTable(QStringLiteral("ZD_PartsList")); }
    ITable_Intf* GetZD_SystemData() { return GetTable(QStringLiteral("ZD_SystemData")); }
    ITable_Intf* GetZD_DiagramData() { return GetTable(QStringLiteral("ZD_DiagramData")); }
    ITable_Intf* GetZD_DiagramSteps() { return GetTable(QStringLiteral("ZD_DiagramSteps")); }
    ITable_Intf* GetZD_DynamicData() { return GetTable(QStringLiteral("ZD_DynamicData")); }
    ITable_Intf* GetZD_ProductData() { return GetTable(QStringLiteral("ZD_ProductData")); }
    ITable_Intf* GetZD_ResultListHead() { return GetTable(QStringLiteral("ZD_ResultListHead")); }
    ITable_Intf* GetZD_ResultList() { return GetTable(QStringLiteral("ZD_ResultList")); }

    // Shared queries
    IQuery_Intf* GetZDQuery() { return GetQuery(QStringLiteral("ZDQuery")); }          // complete combinations
    IQuery_Intf* GetResultQuery() { return GetQuery(QStringLiteral("ResultQuery")); }  // the result list
    IQuery_Intf* GetZD_AxisDataQuery() { return GetQuery(QStringLiteral("ZD_AxisDataQuery")); }  // product matrix
    IQuery_Intf* GetMotdatQuery() { return GetQuery(QStringLiteral("MotdatQuery")); }  // motors of the order codes
    // left on the row of the order code returned last
    IQuery_Intf* GetSapQuzarQuery() { return GetQuery(QStringLiteral("SapQuzarQuery")); }
    IQuery_Intf* GetZdPropCodeQuery() { return GetQuery(QStringLiteral("ZdPropCodeQuery")); }  // order-code pattern
    IQuery_Intf* GetAccessoriesQuery() { return GetQuery(QStringLiteral("AccessoriesQuery")); }
    IQuery_Intf* GetSqlWorkerQuery() { return GetQuery(QStringLiteral("SqlWorkerQuery")); }  // anything short
    IQuery_Intf* GetDebugQuery() { return GetQuery(QStringLiteral("DebugQuery")); }          // developer page

    // What a master link or a report takes as its source: the dataset itself.
    IDataset_Intf* GetResultQuerySource() { return GetResultQuery(); }

    virtual void MasterSourceIsResult() = 0;      // component tables follow Zd_Result
    virtual void MasterSourceIsACompTable() = 0;  // couplings follow the mounting kit
    virtual void MasterSource_ResetAll() = 0;

    // Names that carry the run number
    virtual QString GetResultFilterTempViewName() const = 0;  // view: rows that pass the result filter
    virtual QString GetResultFilterViewName() const = 0;      // view: columns of the result list
    virtual QString GetResultTempTableName() const = 0;       // its numbered copy

    virtual QVector<ITable_Intf*> GetTempTableList() = 0;  // the tables of the run
    virtual void CleanTempTables(bool aAlsoOthers) = 0;    // true: also what programs left that no longer run
    virtual void CleanDbViews() = 0;
    virtual bool CreateAllReportTables(IADSDatabase* aDatabase) = 0;
    virtual void DropTable(const QString& aName) = 0;  // if it exists
    virtual void DropView(const QString& aName) = 0;

    // "-9999" without a row
    virtual QString ReadSingleCompTableValue(const QString& aTable, const QString& aColumn, int aNumber) = 0;
    virtual QString ReadMeldDatText(int aNumber, const QString& aLanguageCode) = 0;
    // ordered by aFields; aValues for the '?' of the condition
    virtual std::unique_ptr<IQuery_Intf> ReadMultipleComponentTableDataSet(const QString& aTable,
                                                                           const QString& aFields,
                                                                           const QString& aCondition,
                                                                           const QVariantList& aValues = {}) = 0;

    virtual void SetVersion_Database(const QString& aVersion) = 0;  // of the product data, kept in memory
    virtual QString GetVersion_Database() const = 0;

    virtual ITableEncryption* GetTableEncryption() = 0;
    virtual void CheckEncryption(bool aActive) = 0;  // false before an installation
    virtual bool GetIsEncrypted() = 0;

    // config.json in the version folder
    virtual bool IsInstallationCompleted() = 0;  // and the product file can be opened
    virtual void InstallationCompleted(bool aCompleted) = 0;
    virtual bool IsNumberOfGearsAdded() const = 0;
    virtual int GetNumberOfGears() const = 0;
    virtual void SetNumberOfGears(int aNumber) = 0;
    virtual bool IsNumberOfFieldbusAdded() const = 0;
    virtual int GetNumberOfFieldbus() const = 0;
    virtual void SetNumberOfFieldbus(int aNumber) = 0;
    virtual bool IsSetDefaultAmbientTemperature() const = 0;
    virtual void SetDefaultAmbientTemperature(double aKelvin) = 0;
    virtual QString GetConfigText(const QString& aKey) const = 0;  // what an administrator has set; "": nothing

private:
    template<class T>
    T* Typed(const QString& aName) {
        return dynamic_cast<T*>(GetTable(aName));
    }
};
inline IADSDatabase* gDatabase = nullptr;
