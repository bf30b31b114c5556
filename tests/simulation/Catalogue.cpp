// The library on the program's own tables and real products.
#include <gtest/gtest.h>

#include "TSmallWorld.h"
#include "database/IADSDatabase.h"
#include "database/RunLock.h"
#include "support/TTestWorld.h"

TEST(Simulation, MovesWhatTheCatalogueCombines) {
    const TTestWorld world;
    const auto systems = gDatabase->CreateQuery();
    ASSERT_TRUE(systems->Query(
        "SELECT A.*, KUPP_NR_MECHDATA, DRV_TYP_MECHDATA, MOT_TYP_DRIVEDATA, ZKS_DRIVEDATA FROM ZylElkMaster A INNER "
        "JOIN "
        "ZD_MECHDATA ON ZYL_NR_MECHDATA = ZYL_NR_ALLOCELK AND MOUNT_NR_MECHDATA = MOUNT_NR_ALLOCELK INNER JOIN "
        "ZD_DRIVEDATA ON MOT_NR_DRIVEDATA = MOT_NR_ALLOCELK AND CONT_NR_DRIVEDATA = CONTROL_NR_ALLOCELK AND "
        "GTR_NR_DRIVEDATA = GTR_NR_ALLOCELK WHERE NUMMER_ALLOCELK % 7 = 0"));
    ITable_Intf* exchange = gDatabase->GetZd_SimuExchange();
    gDatabase->GetConnection()->BeginUpdate();
    for (int id = 1; !systems->GetEof(); systems->Next(), ++id) {
        const auto number = [&](const char* aField) { return systems->Field_Get(aField).GetAsInteger(); };
        const bool rotary =
            systems->Field_Get("DRV_TYP_MECHDATA").GetAsString().startsWith('9') || number("ZYL_NR_ALLOCELK") == 0;
        const bool stepper = number("MOT_TYP_DRIVEDATA") == 1;
        const QString values =
            QString(
                "Drive iDbNr %1, MountingKit iDbNr %2, Motor iDbNr %3, Coupling iDbNr %4, Gear iDbNr %5, "
                "Controller iDbNr %6, Controller dVoltage %7, Controller iMode %8, Drive dStroke 0.05")
                .arg(number("ZYL_NR_ALLOCELK"))
                .arg(number("MOUNT_NR_ALLOCELK"))
                .arg(number("MOT_NR_ALLOCELK"))
                .arg(number("KUPP_NR_MECHDATA"))
                .arg(number("GTR_NR_ALLOCELK"))
                .arg(number("CONTROL_NR_ALLOCELK"))
                .arg(stepper ? number("ZKS_DRIVEDATA") : 0)
                .arg(stepper ? id % 2 : 1);
        const QStringList steps =
            rotary ? QStringList{"dTargetAngle 1.5, dMassMomentOfInertiaCentric 0.0005, dPauseTime 0.2",
                                 "dTargetAngle 0, dMassMomentOfInertiaCentric 0.0005, dPauseTime 0.2"}
                   : QStringList{"dTargetPosition 0.05, dMass 0.5, dPauseTime 0.2",
                                 "dTargetPosition 0, dMass 0.5, dPauseTime 0.2"};
        exchange->Append_StartUpdate();
        exchange->Field_Set("SIMU_ID", id);
        exchange->Field_Set("GuiPro", QString::fromUtf8(InputDocument(id, values, steps)));
        exchange->Field_Set("CancelFlag", false);
        ASSERT_TRUE(exchange->Append_StopUpdate());
    }
    gDatabase->GetConnection()->EndUpdate();

    int last = 0;
    CallLibrary(gDatabase->GetTablesPath(), RunTimeStamp(), "ZD_SimuExchange", 0, "optimisation",
                [&](int aCount) { last = aCount; });
    EXPECT_EQ(last, systems->RecordCount());
    EXPECT_GT(last, 300);
    for (exchange->First(); !exchange->GetEof(); exchange->Next()) {
        const TResultDocument result(exchange->Field_Get("RadEdo").GetAsString().toUtf8());
        const int id = exchange->Field_Get("SIMU_ID").GetAsInteger();
        ASSERT_EQ(result.Messages, QList<int>{9999}) << exchange->Field_Get("GuiPro").GetAsString().toStdString();
        const double time = result.Value("Control 1 dPlanningTime");
        EXPECT_TRUE(time > 0.22 && time < 5) << id << ": " << time;
        for (const char* load : {"Motor 0 dEffCycleLoadFactorMotor", "Controller 0 dEffCycleLoadFactorController"})
            EXPECT_TRUE(result.Value(load) > 0 && result.Value(load) < 1.3) << id << ' ' << load;
    }
}
