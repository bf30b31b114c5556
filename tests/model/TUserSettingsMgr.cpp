#include "model/TUserSettingsMgr.h"

#include <gtest/gtest.h>

#include <QDir>
#include <QFile>
#include <QGuiApplication>
#include <QScreen>
#include "core/ITranslateEngine.h"
#include "core/Numbers.h"
#include "core/TUnitsOfMeasure.h"
#include "core/Texts.h"
#include "database/IADSDatabase.h"
#include "database/TSqlite.h"
#include "model/ModelInstances.h"
#include "model/TDataManager.h"
#include "model/TMotionTask.h"
#include "support/TTestWorld.h"

class UserSettings : public testing::Test {
protected:
    UserSettings() { Restart(); }
    ~UserSettings() override {
        gUserSettingsMgr.reset();
        ReleaseModelInstances();
    }

    // The program starts anew and finds the settings of its last run.
    void Restart() {
        CreateModelInstances();
        gUserSettingsMgr = std::make_unique<TUserSettingsMgr>();
        gUserSettingsMgr->Initialize(gLogging);
        gUserSettingsMgr->InitUserSettings();
    }
    QString File() const { return gDatabase->GetLocaluserPathVersion() + fTable->GetTableName() + ".adt"; }
    // The settings of this run become those of another version.
    void MoveTo(const QString& aVersion) {
        gDatabase->GetZDSettingsConnection()->SetConnectPath(gDatabase->GetZDSettingsConnection()->GetConnectPath());
        const QString folder = gDatabase->GetLocaluserPath() + "V" + aVersion;
        QDir().mkpath(folder);
        EXPECT_TRUE(QFile::rename(File(), folder + "/ZD_Settings" + VersionToDigitStr(aVersion) + ".adt"));
    }
    QString Stored(const QString& aColumn) {
        const QString text = fTable->Field_Get(aColumn).GetAsString();
        fTable->Close();
        return text;
    }

    TTestWorld fWorld;
    ITable_Intf* fTable = gDatabase->GetZD_Settings();
};

TEST_F(UserSettings, FirstStartStoresTheDefaults) {
    EXPECT_EQ(QStringList({Stored("TotalTime"), Stored("DefaultAmbientTemp"), Stored("DetailsOn"), Stored("Language")}),
              QStringList({"60", "298.15", "1", "ENGB"}));
    EXPECT_EQ(gUserSettingsMgr->ReadLanguageCodeFromTable(gUserSettingsMgr->LanguageCode()), "ENGB");
    EXPECT_EQ(fWorld.TakeErrors(), QStringList());
}

TEST_F(UserSettings, EverySettingSurvivesARestart) {
    gUserSettingsMgr->TotalTimeLimit_SetValue(12.5);
    gUserSettingsMgr->SetIsDetailsOn(false);
    gUserSettingsMgr->SetZdFontName("Arial");
    gUserSettingsMgr->SetZdHubColor(0x123456);
    gUserSettingsMgr->SetZdShowSpeed(false);
    gUserSettingsMgr->SetLastUpdateCheckTime(1LL << 40);
    gUserSettingsMgr->SetLanguageCode(0);
    gUserSettingsMgr->UpdateSelUnitOfMeasure(2, 1);
    gUserSettingsMgr->UpdateSelUnitOfMeasure(1, 5);
    gUserSettingsMgr->SetResultGridColWidthLin(16, 800);
    gUserSettingsMgr->SetResultGridColWidthLin(3, 10);
    gUserSettingsMgr->SetResultGridColWidthRot(5, 99);
    gUserSettingsMgr->DefaultAmbientTemperature_SetValue(310);
    Restart();
    const TUserSettings& settings = *gUserSettings_Input;
    EXPECT_EQ(settings.TotalTime.Value, 12.5);
    EXPECT_EQ(std::tuple(settings.IsDetailsOn, settings.IsResultZoomOn, settings.ZdShowSpeed),
              std::tuple(false, true, false));
    EXPECT_EQ(settings.ZdFontName, "Arial");
    EXPECT_EQ(settings.ZdHubColor, 0x123456);
    EXPECT_EQ(settings.LastUpdateCheckTime, 1LL << 40);
    EXPECT_EQ(settings.LanguageName, "DE");
    EXPECT_EQ(gTranslateEngine->Translate("~Axis"), "Achse");
    EXPECT_EQ(gUserSettingsMgr->UnitOfMeasure(), TUnitOfMeasure::SI_USA);
    EXPECT_EQ(gUserSettingsMgr->ResultgridColsLin().mid(3, 1) + gUserSettingsMgr->ResultgridColsLin().mid(16),
              QStringList({QString::number(TUserSettings::ReadResListDefaultColWidth_Lin(3)), "800"}));
    EXPECT_EQ(gUserSettingsMgr->ResultgridColsRot()[5], "99");
    EXPECT_EQ(gMotionTask_Input->AmbientTemperature.Value, 310);
    double project, user;
    EXPECT_FALSE(gUserSettingsMgr->CompareUserSettingsAndProjectValues(project, user));
}

// With both unit systems the motion profile decides, on its page. A run-up has none.
TEST_F(UserSettings, TheMotionProfileHasItsOwnUnits) {
    using enum TMotionTableType;
    gUserSettingsMgr->UpdateSelUnitOfMeasure(int(TUnitOfMeasure::USA), 1);
    gUserSettingsMgr->UpdateSelUnitOfMeasure(int(TUnitOfMeasure::SI_USA), 1);
    gMotionTask_Input->ApplicationType = TApplicationType::AtRot;
    for (const auto& [profile, unit] : {std::pair{mtMpRunUpAndContOp, "mm"}, {mtMpDetail, "in"}}) {
        gDataManager->WriteMotionProfileMode(gDataManager->ConvertMpTypeToXpdSystemStruc(profile));
        EXPECT_EQ(TUnitsOfMeasure::ReadDefaultUnitOfQty(QtyLength), unit);
    }
}

TEST_F(UserSettings, TheLanguageSaysHowNumbersLookWhereTheSystemDoesNot) {
    for (const auto& [language, text] : {std::pair("DE", "0,5"), {"ENGB", "0.5"}}) {
        gUserSettingsMgr->SetLanguageCode(gUserSettingsMgr->ReadLanguageCodeFromTable(0) == language ? 0 : 1);
        EXPECT_EQ(gUserSettings_Input->LanguageName, language);
        EXPECT_EQ(FloatToStr(0.5), text);
    }
}

TEST_F(UserSettings, ANewVersionTakesOverTheNewestOlderSettingsAndKeepsItsOwn) {
    gUserSettingsMgr->SetNoOfShifts(3);
    MoveTo("1.10");
    Restart();
    EXPECT_EQ(gUserSettings_Input->NoOfShifts, 3);
    gUserSettingsMgr->SetNoOfShifts(2);
    gUserSettingsMgr->SetLanguageCode(0);
    MoveTo("1.4");

    // The older table lacks columns of this version.
    IConnection_Intf* connection = gDatabase->GetZDSettingsConnection();
    const QString path = connection->GetConnectPath(), name = fTable->GetTableName();
    connection->SetConnectPath(gDatabase->GetLocaluserPath() + "V1.10/");
    fTable->SetTableName("ZD_Settings" + VersionToDigitStr("1.10"));
    EXPECT_TRUE(fTable->Delete_DataField("ProductionPlant"));
    connection->SetConnectPath(path);
    fTable->SetTableName(name);
    EXPECT_TRUE(fTable->CreateTable(gDatabase));  // the program was ended here: its table has no row yet

    Restart();
    EXPECT_EQ(gUserSettings_Input->NoOfShifts, 3);
    EXPECT_EQ(Stored("NoOfShifts"), "3");
    EXPECT_EQ(gUserSettings_Input->LanguageName, "ENGB");
    gUserSettingsMgr->SetProductionPlant(7);  // in the first session already
    Restart();
    EXPECT_EQ(gUserSettings_Input->ProductionPlant, 7);
}

TEST_F(UserSettings, ADamagedTableStartsWithDefaultsAndIsKept) {
    gUserSettingsMgr->SetNoOfShifts(3);
    MoveTo("1.0.1");  // an older table doesn't step in
    Restart();
    gUserSettingsMgr->SetNoOfShifts(2);
    fWorld.TakeErrors();
    for (const qint64 start : {0, 4096}) {  // of the file, and of its rows
        SCOPED_TRACE(start);
        gDatabase->GetZDSettingsConnection()->SetConnectPath(gDatabase->GetZDSettingsConnection()->GetConnectPath());
        QFile file(File());
        ASSERT_TRUE(file.open(QIODevice::ReadWrite) && file.seek(start));
        file.write(QByteArray(int(file.size() - start), 'x'));
        file.close();
        Restart();
        EXPECT_EQ(gUserSettings_Input->NoOfShifts, 1);
        EXPECT_EQ(fWorld.TakeErrors().size(), 1);
        QFile damaged(File() + ".damaged");
        EXPECT_TRUE(damaged.open(QIODevice::ReadOnly) && damaged.readAll().endsWith("xxx"));
        gUserSettingsMgr->SetNoOfShifts(2);
        Restart();
        EXPECT_EQ(gUserSettings_Input->NoOfShifts, 2);
    }
}

TEST_F(UserSettings, UnreadableValuesAndStrayColumns) {
    for (const auto& [column, value] :
         {std::pair("DetailsOn", "2"), std::pair("ResultZoom", ""), std::pair("CyclesPer", ""),
          std::pair("DefaultServoVoltage1Phase", ""), std::pair("LanguageCode", "9"), std::pair("Language", "XX"),
          std::pair("ResultGridCol3", "801")})
        EXPECT_TRUE(fTable->Field_Set(column, QString(value))) << column;
    fTable->Close();
    TSqlite(File(), TSqlite::TMode::ReadWrite).Exec("ALTER TABLE ZD_Settings ADD COLUMN ResultGridCol17 INTEGER");
    Restart();
    EXPECT_FALSE(gUserSettings_Input->IsDetailsOn);
    EXPECT_TRUE(gUserSettings_Input->IsResultZoomOn);
    EXPECT_EQ(Stored("CyclesPer"), "1");
    EXPECT_EQ(gUserSettings_Input->DefaultServoVoltage1Phase, -1);
    EXPECT_EQ(gMotionTask_Input->ServoVoltageSinglePhase.Value, 230);
    EXPECT_EQ(gUserSettings_Input->LanguageName, "ENGB");
    EXPECT_EQ(gUserSettingsMgr->ResultgridColsLin()[3],
              QString::number(TUserSettings::ReadResListDefaultColWidth_Lin(3)));
    EXPECT_FALSE(fTable->GetFields().contains("ResultGridCol17"));
}

TEST_F(UserSettings, TheWindowFitsTheFirstScreen) {
    gUserSettingsMgr->SetScreenLeft(30000);
    gUserSettingsMgr->SetScreenTop(5);
    gUserSettingsMgr->SetScreenWidth(20000);
    gUserSettingsMgr->SetScreenHeight(100);
    gUserSettingsMgr->WriteScreenSettings();
    const QRect area = QGuiApplication::primaryScreen()->availableGeometry();
    EXPECT_EQ(QStringList({Stored("ScreenLeft"), Stored("ScreenTop"), Stored("ScreenWidth"), Stored("ScreenHeight")}),
              QStringList({"0", "5", QString::number(area.x() + area.width()), "100"}));
}
