#include <QImage>
#include <QTemporaryFile>
#include <QThread>
#include <thread>
#include "core/Exceptions.h"
#include "core/TProgramStatus.h"
#include "database/RunLock.h"
#include "database/TDatabaseFunctions.h"
#include "database/TSqlite.h"
#include "database/TableDefinitions.h"
#include "support/TTestWorld.h"

namespace {

class Datasets : public testing::Test {
protected:
    // Rows of the file list: any table of one text column would do.
    void AddNames(const QStringList& aNames) {
        for (const auto& name : aNames) {
            fNames->Append_StartUpdate();
            fNames->Field_Set("FileName", name);
            EXPECT_TRUE(fNames->Append_StopUpdate());
        }
    }
    QString Name() { return fNames->Field_Get("FileName").GetAsString(); }
    QString AllNames() {
        QStringList names;
        for (fNames->First(); !fNames->GetEof(); fNames->Next()) names.append(Name());
        return names.join(u' ');
    }
    void ExpectErrors(const QStringList& aParts) {
        const auto errors = fWorld.TakeErrors();
        ASSERT_EQ(errors.size(), aParts.size()) << errors.join(u'\n').toStdString();
        for (int i = 0; i < errors.size(); ++i)
            EXPECT_TRUE(errors[i].contains(aParts[i]))
                << errors[i].toStdString() << " lacks " << aParts[i].toStdString();
    }
    void TearDown() override { EXPECT_EQ(fWorld.TakeErrors(), QStringList()); }

    TTestWorld fWorld;
    ITable_Intf* fNames = gDatabase->GetZd_FileList();
    ITable_Intf* fResult = gDatabase->GetZd_Result();
};

TEST_F(Datasets, FieldsAsTextNumberAndBoolean) {
    const auto query = gDatabase->CreateQuery();
    query->Query(
        "SELECT NULL AS empty, 3.0 AS three, 12.5 AS half, -2.5 AS down, '2,5' AS comma, 'abc' AS word, 'True' AS "
        "yes, 0 AS "
        "zero, 1e20 AS big, 0.1 + 0.2 AS noise, '' AS blank");
    const struct {
        const char *Field, *Default, *Text;
        double Number;
        int Whole;
        bool Flag;
    } cases[] = {
        {"empty", "-9999", "", -9999, -9999, false},
        {"empty", "7", "", 7, 7, false},
        {"missing", "-9999", "-9999", -9999, -9999, false},
        {"missing", "none", "none", -9999, -9999, false},
        {"missing", "1", "1", 1, 1, false},
        {"THREE", "-9999", "3", 3, 3, true},
        {"half", "-9999", "12.5", 12.5, 13, true},
        {"down", "-9999", "-2.5", -2.5, -3, true},
        {"comma", "-9999", "2,5", 2.5, 3, true},
        {"word", "5", "abc", 5, 5, false},
        {"yes", "-9999", "True", -9999, -9999, true},
        {"zero", "-9999", "0", 0, 0, false},
        {"big", "-9999", "1e+20", 1e20, std::numeric_limits<int>::max(), true},
        {"noise", "-9999", "0.30000000000000004", 0.30000000000000004, 0, true},
        {"blank", "-9999", "", -9999, -9999, false},
    };
    for (const auto& [name, fallback, text, number, whole, flag] : cases) {
        const auto field = query->Field_Get(name, fallback);
        EXPECT_EQ(field.GetAsString(), text) << name;
        EXPECT_EQ(field.GetAsFloat(), number) << name;
        EXPECT_EQ(field.GetAsInteger(), whole) << name;
        EXPECT_EQ(field.GetAsBoolean(), flag) << name;
    }
    query->Query("SELECT NUMMER_MOTDAT FROM MOTDAT WHERE NUMMER_MOTDAT < 0");
    EXPECT_EQ(query->Field_Get("NUMMER_MOTDAT", "-9999").GetAsString(), "-9999");
    EXPECT_TRUE(query->GetEof());
    EXPECT_EQ(query->RecNo(), 0);
}

TEST_F(Datasets, MovesThroughTheRows) {
    AddNames({"a", "b", "c", "d"});
    EXPECT_EQ(Name(), "d");
    fNames->Close();
    EXPECT_EQ(Name(), "a");  // opens and stands on the first row
    fNames->MoveBy(2);
    EXPECT_EQ(Name() + QString::number(fNames->RecNo()), "c3");
    fNames->MoveBy(-9);
    EXPECT_EQ(Name(), "a");
    EXPECT_FALSE(fNames->GetEof());
    fNames->Last();
    EXPECT_FALSE(fNames->GetEof());
    fNames->Next();
    EXPECT_TRUE(fNames->GetEof());
    EXPECT_EQ(Name(), "d");  // loops that search to the end read it afterwards

    fNames->Filter("FileName <> 'b'");
    EXPECT_EQ(fNames->RecordCount(), 3);
    fNames->Next();
    EXPECT_EQ(Name(), "c");
    EXPECT_FALSE(fNames->Locate_DataSet("FileName", "b"));
    EXPECT_EQ(Name(), "c");
    fNames->Filter_Reset();
    EXPECT_EQ(Name(), "c");
    EXPECT_TRUE(fNames->Locate_DataSet("filename", "b"));
    fNames->Next();
    EXPECT_EQ(Name(), "c");
    AddNames({"A"});
    fNames->SetIndexName("FileName");
    EXPECT_EQ(AllNames(), "A a b c d");

    fNames->Filter("nonsense = 5");
    EXPECT_EQ(fNames->RecordCount(), 0);
    EXPECT_EQ(Name(), "-9999");
    fNames->Filter_Reset();
    EXPECT_EQ(Name(), "A");
    ExpectErrors({"nonsense = 5"});
}

TEST_F(Datasets, DeletesRows) {
    AddNames({"a", "b", "c", "b", "d"});
    fNames->Locate_DataSet("FileName", "a");
    EXPECT_TRUE(fNames->Delete());
    EXPECT_EQ(Name(), "b");
    EXPECT_TRUE(fNames->Field_Delete("FileName", "b"));
    EXPECT_FALSE(fNames->Field_Delete("FileName", "b"));
    EXPECT_EQ(AllNames(), "c d");
    EXPECT_TRUE(fNames->GetEof());
    EXPECT_TRUE(fNames->Delete());
    EXPECT_TRUE(fNames->GetEof());
    EXPECT_EQ(Name(), "c");
    fNames->EmptyTable();
    EXPECT_EQ(fNames->RecordCount(), 0);
    EXPECT_FALSE(fNames->Delete());
}

TEST_F(Datasets, ConvertsWhatIsWritten) {
    const struct {
        const char* Field;
        QVariant Value;
        bool IsWritten;
        const char* Text;
    } cases[] = {
        {"TravelTime", "1,25", true, "1.25"}, {"TravelTime", 0.5f, true, "0.5"},  {"TravelTime", "", true, ""},
        {"TravelTime", "soon", false, ""},    {"SystemId", " 12 ", true, "12"},   {"SystemId", true, true, "1"},
        {"SystemId", "False", true, "0"},     {"SystemId", 2.5, true, "3"},       {"SystemId", "2.5", false, "3"},
        {"LFDCODE_", 12.0, true, "12"},       {"LFDCODE_", "0211", true, "0211"}, {"nonsense", 1, false, "-9999"},
    };
    int errors = 0;
    for (const auto& [field, value, isWritten, text] : cases) {
        EXPECT_EQ(fResult->Field_Set(field, value), isWritten) << field << value.toString().toStdString();
        EXPECT_EQ(fResult->Field_Get(field).GetAsString(), text) << field;
        errors += !isWritten;
    }
    EXPECT_EQ(fResult->RecordCount(), 1);  // the first value made the row
    ExpectErrors(QStringList(errors, "aDataset=" + fResult->GetTableName() + ", Field="));

    QImage image(3, 2, QImage::Format_RGB32);
    image.fill(Qt::red);
    auto* pictures = gDatabase->GetZD_ReportImages();
    EXPECT_TRUE(pictures->Field_Set("ImVantologo", image));
    pictures->Close();
    EXPECT_EQ(QImage::fromData(pictures->Field_Get("ImVantologo").GetAsBlobStream()), image);
}

TEST_F(Datasets, AddsRows) {
    fNames->Append_StopUpdate();  // without an open row: nothing
    fNames->Append_StartUpdate();
    fNames->Field_Set("FileName", "a");
    fNames->Append_StartUpdate();  // stores the first
    fNames->Field_Set("FileName", "b");
    fNames->Close();  // stores the second
    EXPECT_EQ(AllNames(), "a b");
    auto* connection = gDatabase->GetZDSettingsConnection();
    connection->BeginUpdate();
    gDatabase->GetZD_Settings()->Field_Set("TotalTime", 60);
    connection->EndUpdate();
    gDatabase->GetZD_Settings()->Close();
    EXPECT_EQ(gDatabase->GetZD_Settings()->Field_Get("TotalTime").GetAsInteger(), 60);
}

// A settings file of an older version lacks columns; reading another one must leave the present one alone.
TEST_F(Datasets, ReadsAndCompletesAnOlderSettingsFile) {
    auto* settings = gDatabase->GetZD_Settings();
    settings->Field_Set("NoOfShifts", 3);
    const QString name = settings->GetTableName(), folder = gDatabase->GetZDSettingsConnection()->GetConnectPath();
    settings->Close();
    QTemporaryDir older;
    ASSERT_TRUE(QFile::copy(folder + name + ".adt", older.filePath("ZD_Settings000900000000.adt")));

    gDatabase->GetZDSettingsConnection()->SetConnectPath(older.path());
    settings->SetTableName("ZD_Settings000900000000");
    EXPECT_TRUE(settings->Delete_DataField("Pressure"));
    EXPECT_FALSE(settings->GetFields().contains("Pressure"));
    settings->Field_Set("NoOfShifts", 2);
    EXPECT_TRUE(settings->CreateTable(gDatabase));
    EXPECT_EQ(settings->GetFields().last(), "Pressure");
    EXPECT_EQ(settings->Field_Get("NoOfShifts").GetAsInteger(), 2);

    gDatabase->GetZDSettingsConnection()->SetConnectPath(folder);
    settings->SetTableName(name);
    EXPECT_EQ(settings->Field_Get("NoOfShifts").GetAsInteger(), 3);
}

TEST_F(Datasets, OtherRowsAreReadWithoutMoving) {
    AddNames({"b", "a", "c"});
    fNames->First();
    const auto at = [&](int aRow) { return fNames->Field_GetAt(aRow, "FileName", "none").GetAsString(); };
    EXPECT_EQ((QStringList{at(3), at(2), at(0), at(4)}), (QStringList{"c", "a", "none", "none"}));
    EXPECT_EQ(fNames->Field_GetAll("FileName"), (QStringList{"b", "a", "c"}));
    EXPECT_EQ(fNames->Field_GetAll("missing"), QStringList());
    EXPECT_EQ(Name(), "b");
    fNames->Next();
    fNames->Field_Set("FileName", "d");
    EXPECT_EQ(at(2), "d");
    auto* query = gDatabase->GetSqlWorkerQuery();
    for (const char* value : {"1", "2"}) {  // not what the query before had in that row
        query->Query(QString("SELECT 0 AS x UNION ALL SELECT ") + value);
        EXPECT_EQ(query->Field_GetAt(2, "x").GetAsString(), value);
    }
}

TEST_F(Datasets, DetailsFollowTheirMaster) {
    gDatabase->MasterSourceIsResult();
    gDatabase->MasterSourceIsACompTable();
    auto* motors = gDatabase->GetMotDat();
    const auto motor = [&] { return motors->Field_Get("NUMMER_MOTDAT").GetAsInteger(); };
    EXPECT_EQ(motor(), -9999);
    for (const int number : {7, 12}) {
        fResult->Append_StartUpdate();
        fResult->Field_Set("SystemId", number);
        EXPECT_EQ(motor(), -9999);
        fResult->Field_Set("MOT_NR_ALLOCELK", number);
        EXPECT_EQ(motor(), number);  // while the row is still open
        fResult->Field_Set("MOUNT_NR_ALLOCELK", 5);
    }
    fResult->Append_StopUpdate();
    const auto query = gDatabase->CreateQuery();
    query->Query("SELECT KUPP_NR_MOUNTING FROM MOUNTING WHERE NUMMER_MOUNTING = 5");
    EXPECT_EQ(gDatabase->GetKupDat()->Field_Get("NUMMER_KUPDAT").GetAsInteger(),
              query->Field_Get("KUPP_NR_MOUNTING").GetAsInteger());  // through two links

    EXPECT_TRUE(motors->Locate_DataSet("NUMMER_MOTDAT", "3"));  // the whole table
    fResult->Field_Set("Selected", 2);
    EXPECT_EQ(motor(), 3);
    fResult->First();
    EXPECT_EQ(motor(), 7);
    EXPECT_EQ(motors->RecordCount(), 1);
    gDatabase->MasterSource_ResetAll();
    EXPECT_EQ(motors->RecordCount(), 22);

    auto* list = gDatabase->GetResultQuery();
    list->Query("SELECT 51 AS IMGID_MOTOR_ UNION ALL SELECT 45");
    TDatabaseFunctions::SetImageTableMasterSources();
    for (; !list->GetEof(); list->Next())
        EXPECT_EQ(gDatabase->GetZD_IMGMOTOR()->Field_Get("ID_").GetAsString(),
                  list->Field_Get("IMGID_MOTOR_").GetAsString());
}

TEST_F(Datasets, QueriesThatFail) {
    auto* query = gDatabase->GetSqlWorkerQuery();
    EXPECT_FALSE(query->Query("SELECT * FROM nowhere"));
    EXPECT_EQ(query->RecordCount(), 0);  // not tried again
    EXPECT_FALSE(query->GetActive());
    EXPECT_EQ(query->Field_Get("x", "-9999").GetAsString(), "-9999");
    EXPECT_FALSE(query->Query("SELECT \"MOT_NAME\" FROM MOTDAT"));  // a misspelt name is no text
    EXPECT_FALSE(query->Execute("DELETE FROM MOTDAT"));
    EXPECT_FALSE(query->Query("SELECT 1; DROP TABLE Zd_Result"));
    ExpectErrors({"querying with SELECT * FROM nowhere", "querying with ", "executing sql with ", "querying with "});
    EXPECT_TRUE(query->Query("SELECT NUMMER_MOTDAT FROM MOTDAT WHERE MOT_NAME_MOTDAT = ?", {"WNKA-ST-42-S-S"}));
    EXPECT_EQ(query->Field_Get("NUMMER_MOTDAT", "").GetAsInteger(), 7);
    EXPECT_TRUE(query->Query());  // the same text and value again
    EXPECT_EQ(query->RecordCount(), 1);
    query->Close();
    EXPECT_EQ(query->GetSql(), "");
}

TEST_F(Datasets, SharedQueriesAndTheirOtherNames) {
    auto* combinations = gDatabase->GetZDQuery();
    combinations->SetSql("SELECT MOT_TYP_DRIVEDATA, CONT_NAME_DRIVEDATA FROM ZD_DRIVEDATA WHERE MOT_NR_DRIVEDATA = 15");
    EXPECT_EQ(combinations->Field_Get("Mot_Typ_MotDat").GetAsInteger(), 5);  // a text alone is enough to open it
    EXPECT_EQ(combinations->Field_Get("CONT_NAME_CONTROL").GetAsString(), "WNLF-EC-C7-1C");
}

TEST_F(Datasets, ReadersOfTheTypedTables) {
    auto* motors = gDatabase->GetMotDat();
    auto* gears = gDatabase->GetGtrDat();
    auto* controllers = gDatabase->GetControl();
    motors->Locate_DataSet("NUMMER_MOTDAT", "20");
    EXPECT_TRUE(motors->IsIntegrated());
    EXPECT_EQ(motors->OrderCode_Default(), "");
    motors->Locate_DataSet("MOT_NAME_MOTDAT", "WNLF-EC-65-S-AM");
    EXPECT_EQ(motors->Name_Short() + ' ' + motors->OrderCode_Default(), "WNLF-EC WNLF-EC-65-S-AM");
    EXPECT_EQ(motors->MotTyp_Default(), 5);
    controllers->Locate_DataSet("NUMMER_CONTROL", "14");
    EXPECT_TRUE(controllers->IsIntegrated());

    const struct {
        const char* Gear;
        double Ratio;
        bool IsGear;
    } cases[] = {{"0", 1, false}, {"4", 3, true}, {"6", 1, true}};
    for (const auto& [gear, ratio, isGear] : cases) {
        gears->Locate_DataSet("NUMMER_GTRDAT", gear);
        EXPECT_EQ(gears->TransmissionAsFloat(), ratio) << gear;
        EXPECT_EQ(gears->IsGearInclAngledGear(), isGear) << gear;
    }
    EXPECT_EQ(gears->NameAsString_Short(), "WGTB");

    auto* axes = gDatabase->GetZD_AxisData();
    axes->Locate_DataSet("NUMMER_AXISDATA", "25");
    EXPECT_EQ(axes->OrderCode_Default() + axes->ZylDurchAsString() + axes->DrvTypeAsString(), "KJTA402111");
    EXPECT_DOUBLE_EQ(axes->StrokeReserveAsFloat_Total_SI(), 0.02);  // a quarter of the size at either end
    axes->Locate_DataSet("NUMMER_AXISDATA", "0");
    EXPECT_EQ(axes->OrderCode_Default(), "");
    EXPECT_EQ(gDatabase->ReadSingleCompTableValue("MOTDAT", "MOT_NAME_MOTDAT", 7), "WNKA-ST-42-S-S");
    EXPECT_EQ(gDatabase->ReadSingleCompTableValue("MOTDAT", "MOT_NAME_MOTDAT", 700), "-9999");
    EXPECT_EQ(gDatabase->ReadMeldDatText(8260, "DE"), "Geschwindigkeit zu hoch");
    EXPECT_EQ(gDatabase->ReadMeldDatText(8260, "ENGB"), "Speed too high");
    EXPECT_EQ(gDatabase->ReadMultipleComponentTableDataSet("MOTDAT", "MOT_NAME_MOTDAT", "MOT_TYP_MOTDAT = ?", {5})
                  ->RecordCount(),
              4);
}

TEST_F(Datasets, FunctionsOverSeveralTables) {
    const auto query = gDatabase->CreateQuery();
    query->Query(TDatabaseFunctions::AxisTechnologySelectSql("_AXISDATA", 3) + " FROM ZD_AXISDATA) AS t");
    QStringList sums;
    for (const auto& field : query->GetFields()) sums.append(query->Field_Get(field, "").GetAsString());
    EXPECT_EQ(sums.join(u' '), "16 19 17 2 0 1");  // belt, screw, ball and lead screw, linear, none
    const struct {
        bool IsGantry, IsGuided;
        int Count;
    } cases[] = {{true, true, 0}, {false, true, 1}, {false, false, 1}};
    for (const auto& [isGantry, isGuided, count] : cases) {
        TDatabaseFunctions::UpdateIsWithLeadScrew(isGantry, isGuided);
        EXPECT_EQ(gProgramStatus.IsWithLeadScrew > 0, count > 0) << isGantry << isGuided;
    }
    query->Query("SELECT " + TDatabaseFunctions::FSchubSql() +
                 " AS Force, NUMMER_MECHDATA, NUMMER_DRIVEDATA FROM ZD_MECHDATA, "
                 "ZD_DRIVEDATA WHERE NUMMER_MECHDATA = 100003 AND NUMMER_DRIVEDATA = 9");
    gDatabase->GetZD_MechData()->Locate_DataSet("NUMMER_MECHDATA", "100003");
    gDatabase->GetZD_DriveData()->Locate_DataSet("NUMMER_DRIVEDATA", "9");
    EXPECT_DOUBLE_EQ(TDatabaseFunctions::FSchubCalc(gDatabase->GetZD_MechData()),
                     query->Field_Get("Force", "").GetAsFloat());
    EXPECT_TRUE(TDatabaseFunctions::CreateAndIsEmptyTempTable(fResult));
    fResult->Field_Set("SystemId", 1);
    EXPECT_FALSE(TDatabaseFunctions::CreateAndIsEmptyTempTable(fResult));
    gDatabase->CleanTempTables(true);
    EXPECT_TRUE(TDatabaseFunctions::CreateAndIsEmptyTempTable(fResult));
}

// The simulation writes its results through a connection of its own while the program asks it to stop.
TEST_F(Datasets, TwoConnectionsOnTheTablesOfARun) {
    auto* systems = gDatabase->GetZd_SimuExchange();
    for (int id = 1; id <= 200; ++id) {
        systems->Append_StartUpdate();
        systems->Field_Set("SIMU_ID", id);
        systems->Append_StopUpdate();
    }
    std::atomic<int> written = 0;
    std::thread simulation([&written, path = gDatabase->GetTablesPath(), number = RunTimeStamp()] {
        const auto db = TSqlite::OpenRun(path, "zd.add", number);
        for (int id = 1;; id = id % 200 + 1, ++written) {
            {
                TStatement flag(*db, "SELECT CancelFlag FROM ZD_SimuExchange WHERE SIMU_ID = ?", {id});
                if (!flag.Step() || flag.Int(0)) return;
            }
            db->Exec("UPDATE ZD_SimuExchange SET RadEdo = ?, iMessage = 9999 WHERE SIMU_ID = ?", {"<xml/>", id}, true);
        }
    });
    while (written < 300) QThread::yieldCurrentThread();
    EXPECT_TRUE(systems->SetAll("CancelFlag", true));
    simulation.join();
    systems->First();
    EXPECT_EQ(systems->Field_Get("iMessage").GetAsInteger(), 9999);
}

TEST_F(Datasets, ARunningQueryIsCancelled) {
    std::unique_ptr<IQuery_Intf> query;
    std::atomic<bool> isReady = false;
    bool isDone = true, isUsable = false;
    std::thread worker([&] {
        query = gDatabase->CreateQuery();
        isReady = true;
        isDone = query->Query("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n) SELECT COUNT(*) FROM n");
        const auto other = gDatabase->CreateQuery();
        isUsable = other->Query("SELECT * FROM MOTDAT") && other->RecordCount() == 22;
    });
    while (!isReady) QThread::yieldCurrentThread();
    query->Cancel();  // before or while it runs
    worker.join();
    EXPECT_FALSE(isDone);
    EXPECT_TRUE(isUsable);
}

// One message that names the file; everything read gives its default.
TEST_F(Datasets, UnusableProductFiles) {
    QTemporaryDir folder;
    const QString file = folder.filePath("zd.add");
    QFile good(gDatabase->GetTablesPath() + "zd.add");
    ASSERT_TRUE(good.open(QIODevice::ReadOnly));
    const QByteArray bytes = good.readAll();
    const struct {
        const char* What;
        QByteArray Contents;
    } cases[] = {{"missing", {}},
                 {"malformed", bytes.chopped(5000)},
                 {"not a database", "some text, longer than nothing"},
                 {"another kind", QByteArray(bytes).replace(68, 4, "ABCD")}};  // the identification in the header
    for (const auto& [what, contents] : cases) {
        if (!contents.isEmpty()) {
            QFile bad(file);
            ASSERT_TRUE(bad.open(QIODevice::WriteOnly) && bad.write(contents) == contents.size());
        }
        gDatabase->SetConnectPath(file);
        EXPECT_EQ(gDatabase->GetMotDat()->RecordCount(), 0);
        EXPECT_EQ(gDatabase->GetMotDat()->Field_Get("MOT_NAME_MOTDAT").GetAsString(), "-9999");
        EXPECT_TRUE(gDatabase->GetConnection()->GetErrorText().contains(file));
        const auto errors = fWorld.TakeErrors();
        EXPECT_TRUE(errors.size() == 1 && errors[0].contains(file) && errors[0].contains(what))
            << what << ": " << errors.join(u'\n').toStdString();
    }
    gDatabase->SetConnectPath({});
    EXPECT_EQ(gDatabase->GetMotDat()->RecordCount(), 0);  // not connected is no failure
}

// A protected file stores its columns under other names.
TEST_F(Datasets, ProtectedColumns) {
    EXPECT_TRUE(gDatabase->GetIsEncrypted());
    gDatabase->SetConnectPath({});
    {
        TSqlite db(gDatabase->GetTablesPath() + "zd.add", TSqlite::TMode::ReadWrite);
        db.Exec("ALTER TABLE MOTDAT RENAME COLUMN MOT_NAME_MOTDAT TO x1");
        for (const auto& column : FindTableDefinition("MOTDAT")->Columns)
            db.Exec("INSERT INTO ZD_ColumnMap VALUES ('MOTDAT', ?, ?)",
                    {column.Name, column.Name == u"MOT_NAME_MOTDAT" ? QString("x1") : column.Name});
    }
    gDatabase->SetConnectPath(gDatabase->GetTablesPath() + "zd.add");
    auto* motors = gDatabase->GetMotDat();
    EXPECT_TRUE(motors->Locate_DataSet("MOT_NAME_MOTDAT", "WNKA-ST-42-S-S"));
    EXPECT_EQ(motors->NummerAsInteger(), 7);
    EXPECT_EQ(motors->GetFields().size(), FindTableDefinition("MOTDAT")->Columns.size());
    const auto query = gDatabase->CreateQuery();
    EXPECT_TRUE(query->Query("SELECT * FROM MOTDAT WHERE MOT_NAME_MOTDAT LIKE 'WNLF%'"));
    EXPECT_EQ(query->RecordCount(), 4);
    gDatabase->CheckEncryption(false);
    EXPECT_FALSE(motors->Locate_DataSet("MOT_NAME_MOTDAT", "WNKA-ST-42-S-S"));
}

}  // namespace
