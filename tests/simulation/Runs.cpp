// The library as the program calls it: limits, damaged documents, cancel, curve.
#include <gtest/gtest.h>

#include "TSmallWorld.h"

namespace {

const QString Axis =
    "ZYL_NR 1, DRV_TYP 1261, SPINDEL_ST 10, F_NUTZ 1200, F_MAX_X 2500, V_MAX_ACHS 0.8, A_MAX_ZUL 15, M_MAX_K 4.5, "
    "_MASSE_KOLB_SUM 1.4, _F_R0_SUM 60, REIB_Z4 0.1, TRAEG_SP 5, TRAEG_HUB 20, KUPP_TRAEG 10, LAUFLEIST 5000, "
    "FY_MAX 3000, FZ_MAX 3000, MX_MAX 30, MY_MAX 150, MZ_MAX 150";
const QString Motor =
    "NUMMER 1, MOT_TYP 2, STIL_MOM 1.6, BEMESS_MOM 1.3, SPITZ_MOM 4.8, NENN_DREH 3000, KNICK_MAX 3600, DREH_MAX 5400, "
    "NENNSTROM 2.6, STROM_MAX 10.4, TRAEG_ROTO 0.42, MRO 0.02";
const QString Controller = "NUMMER 1, U_NETZ 230, ZKS 325, I_NENN 3, I_MAX 9";
const QString System =
    "Drive iDbNr 1, Motor iDbNr 1, Controller iDbNr 1, Drive dStroke 0.5, Drive dWithCalculationGuide 1, "
    "Drive dAssemblyPositionAxial 1.5707963267949, Drive dDirectionMassZ 0.08";
const QString Step = "dTargetPosition 0.4, dMass 25, dSpeedMax 0.4, dAccelerationMax 4, dPauseTime 0.3";

// With a change in the row of one table.
void AddProducts(TSmallWorld& aWorld, const QString& aTable = {}, const QString& aChange = {}) {
    const auto add = [&](const QString& aName, const QString& aValues) {
        aWorld.AddProduct(aName, aName == aTable ? aValues + ", " + aChange : aValues);
    };
    add("ZD_MECHDATA", Axis);
    add("MOTDAT", Motor);
    add("CONTROL", Controller);
    add("ZD_DRIVEDATA", "MOT_NR 1, CONT_NR 1, _FI_RATIO_LIN 8");
}

}  // namespace

TEST(Simulation, NamesTheLimitThatAMotionBreaks) {
    const struct {
        int Code;
        QString Table;  // empty: the change is in the document
        QString Change;
    } cases[] = {
        {8275, "ZD_MECHDATA", "F_NUTZ 300"},
        {8275, "ZD_MECHDATA", "KNICK_EUL 1e-6, S2_KNICK 2, E_MOD 210000, WIRK_DURCH 4, NULL_LAENG 0.1"},
        {8320, "ZD_MECHDATA", "A_MAX_ZUL 3.9"},
        {8901, "ZD_MECHDATA", "M_MAX_K 0.6"},
        {8902, "MOTDAT", "SPITZ_MOM 0.95, STIL_MOM 0.94, BEMESS_MOM 0.93"},
        {8903, "MOTDAT", "STIL_MOM 0.5, BEMESS_MOM 0.45"},
        {8905, "CONTROL", "I_NENN 0.9"},
        {8906, "ZD_MECHDATA", "MY_MAX 15"},
        {8907, "", "Drive dStroke 0.39"},
        {8990, "MOTDAT", "SPITZ_MOM 0"},
        {8990, "", "Motor iDbNr 2"},
    };
    for (const auto& c : cases) {
        TSmallWorld world;
        AddProducts(world, c.Table, c.Change);
        const QString system = c.Table.isEmpty() ? System + ", " + c.Change : System;
        const int plain = world.AddSystem(system, {Step});
        const int expert = world.AddSystem(system + ", System sApplication Expert", {Step});
        world.Run();
        EXPECT_EQ(world.Result(plain).Messages, QList<int>{c.Code});
        // an expert sees the motion with what is wrong, unless nothing can be calculated
        const QList<int> messages = world.Result(expert).Messages;
        EXPECT_EQ(messages.value(0), c.Code == 8990 ? 8990 : 9998) << c.Code;
        EXPECT_TRUE(messages.contains(c.Code)) << c.Code;
        EXPECT_EQ(world.Result(expert).Controls, c.Code == 8990 ? 0 : 1);
        if (c.Code != 8902) continue;
        const TResultDocument result = world.Result(expert);
        EXPECT_NEAR(result.Value("Control 1 dPossibleTorque"), 0.95 * result.Value("Motor 1 dAvailableMaxMotorTorque"),
                    1e-6);
    }
}

TEST(Simulation, KeepsWantedValuesAndTimes) {
    TSmallWorld world;
    AddProducts(world);
    const struct {
        const char* Step;
        const char* Name;
        double Low, High;
    } cases[] = {
        {"dTotalTime 1.2", "Control 1 dPlanningTime", 1.2, 1.2},
        {"dTotalTime 1.2, dAccelerationMax 6", "Control 1 dPlanningTime", 1.2, 1.2},
        {"dTotalTime 1.2, dAccelerationMax 6", "Drive 1 dAccelerationMax", 6, 6},
        {"dTotalTime 0.01", "Control 1 dPlanningTime", 0.5, 1},  // impossible: as fast as the drive can
        {"dAccelerationMax 6, dDecelerationMax 3", "Drive 1 dDecelerationMax", -3, -3},
        {"dSpeedMax 0.3", "Drive 1 dSpeedMax", 0.3, 0.3},
        {"dSpeedMax 3", "Drive 1 dSpeedMax", 0.1, 0.8},  // a slower axis is no fault
        {"dSpeedDisplacement 0.39, dSpeedMax 0.2", "Control 1 dSpeedTime", 0.39 / 0.2, 2},
        {"dMass 0, dTargetPosition 0", "Control 1 dPlanningTime", 0.001, 0.02},  // a step that goes nowhere
    };
    for (const auto& c : cases) world.AddSystem(System, {QString("dTargetPosition 0.4, dMass 5, ") + c.Step});
    world.Run();
    int system = 0;
    for (const auto& c : cases) {
        const TResultDocument result = world.Result(++system);
        ASSERT_EQ(result.Messages, QList<int>{9999}) << c.Step;
        EXPECT_GE(result.Value(c.Name), c.Low - 1e-6) << c.Step;
        EXPECT_LE(result.Value(c.Name), c.High + 1e-6) << c.Step;
    }
}

// The results permit 5 % more than the wanted time. Each shorter one gets the same answer, and that can be entered.
TEST(Simulation, TellsExpertsTheTimeThatTheDriveNeeds) {
    const auto simulate = [](double aMass, double aTime, const char* aMore = "") {
        TSmallWorld world;
        AddProducts(world);
        const QString step = QString("dMass %1, dPauseTime 0.1, dTotalTime %2").arg(aMass).arg(aTime) + aMore;
        const int system = world.AddSystem(System + ", System sApplication Expert",
                                           {"dTargetPosition 0.4, " + step, "dTargetPosition 0, " + step});
        world.Run();
        return world.Result(system);
    };
    const QString up = "Control 1 dPlanningTime", possible = "Control 1 dPossibleTime";
    const double fastest = simulate(2, 0).Value(up);
    const TResultDocument inTime = simulate(2, 0.96 * (fastest - 0.1));
    EXPECT_EQ(inTime.Messages, QList<int>{9999});
    EXPECT_NEAR(inTime.Value(up), fastest, 1e-6);
    for (const double mass : {2, 20, 70, 79}) {  // the last ones heat the motor
        const double needed = simulate(mass, 0.01).Value(possible);
        EXPECT_GT(needed, 0.1);
        EXPECT_LT(needed, 1.01 * (simulate(mass, 0).Value(up) - 0.1)) << mass;
        for (const double share : {0.3, 0.6, 0.8, 0.9})
            EXPECT_NEAR(simulate(mass, share * needed).Value(possible), needed, 1e-6) << mass << ' ' << share;
        for (const double share : {1 + 1e-5, 1.001, 1.02})
            EXPECT_EQ(simulate(mass, share * needed).Messages, QList<int>{9999}) << mass << ' ' << share;
    }
    EXPECT_FALSE(simulate(120, 0.3).Messages.contains(8909));  // too much for it at any time
    EXPECT_GT(simulate(87.2, 0.76).Value(possible), 1.5);      // cool only as fast as it moves there

    const TResultDocument gentle = simulate(2, 1, ", dAccelerationMax 1");
    EXPECT_EQ(gentle.Messages, (QList<int>{9998, 8909}));
    EXPECT_NEAR(gentle.Value(possible), gentle.Value(up) - 0.1, 1e-6);
    EXPECT_GT(gentle.Value(possible), 2 * std::sqrt(0.4));
}

TEST(Simulation, AnswersEveryDocumentAndTellsItsProgress) {
    TSmallWorld world;
    AddProducts(world);
    const int good = world.AddSystem(System, {Step});
    const QByteArray text = world.Text("SELECT GuiPro FROM ZD_SimuExchange");
    const QByteArray damaged[] = {
        "",
        "no XML",
        "<html/>",
        text.left(text.size() / 2),
        QByteArray(text).replace("SystemTool", "SystemFool"),
        QByteArray(text).replace("/VantoCalcTool\"", "/Other\""),
        QByteArray(text).replace(">25<", ">much<"),
        QByteArray(text).replace(">25<", ">nan<"),
    };
    for (const QByteArray& document : damaged) world.AddDocument(document);
    const int huge = world.AddDocument(QByteArray(text).replace(">25<", ">1e300<"));
    for (int i = 0; i < 50; ++i) world.AddSystem(System, {Step});
    world.Run();
    EXPECT_EQ(world.Result(good).Messages, QList<int>{9999});
    for (int system = good + 1; system < huge; ++system)
        EXPECT_EQ(world.Result(system).Messages, QList<int>{8991}) << system;
    EXPECT_LT(world.Result(huge).Messages.value(0), 9000);
    EXPECT_EQ(world.Text("SELECT count(*) FROM ZD_SimuExchange WHERE RadEdo LIKE '%>9999<%'"), "51");
    ASSERT_GE(world.Progress.size(), 2u);
    EXPECT_EQ(world.Progress.front(), 1);
    EXPECT_EQ(world.Progress.back(), huge + 50);
    EXPECT_TRUE(std::is_sorted(world.Progress.begin() + 1, world.Progress.end()));
}

TEST(Simulation, StopsWhenCancelled) {
    TSmallWorld world;
    AddProducts(world);
    world.Text("BEGIN");
    for (int i = 0; i < 3000; ++i) world.AddSystem(System, {Step});
    world.Text("COMMIT");
    world.OnProgress = [&](int aCount) {
        if (aCount > 100) world.Text("UPDATE ZD_SimuExchange SET CancelFlag = 1");
    };
    world.Run();
    const int done = world.Text("SELECT count(RadEdo) FROM ZD_SimuExchange").toInt();
    EXPECT_GT(done, 100);
    EXPECT_LT(done, 400);
}

TEST(Simulation, GivesTheMotorsCurve) {
    TSmallWorld world;
    AddProducts(world);
    const int system = world.AddSystem(System, {Step});
    const int damaged = world.AddDocument("damaged");
    for (int id : {damaged, 99, system}) world.Call("ZD_KennArray", id, "characteristicfunction");
    EXPECT_EQ(world.Text("SELECT count(*) FROM ZD_KennArray"), "1");
    const QList<QByteArray> numbers =
        world
            .Text(
                "SELECT KennlinienArray FROM ZD_KennArray WHERE Simu_Id = 1 AND KennlinienArrayType = "
                "'KENNLINIENARRAYMOTORKENNLINIE'")
            .split(';');
    ASSERT_EQ(numbers.size(), 50 * 9);
    // speed, continuous torque, peak torque: standstill, then the end speed
    EXPECT_EQ(numbers[1].toDouble(), 0);
    EXPECT_NEAR(numbers[2].toDouble(), 1.6, 1e-6);
    EXPECT_NEAR(numbers[3].toDouble(), 4.1718, 1e-4);
    EXPECT_NEAR(numbers[49 * 9 + 1].toDouble(), 5400 * 3.14159265 / 30, 1e-4);
    EXPECT_EQ(numbers[49 * 9 + 3].toDouble(), 0);
}

TEST(Simulation, ReadsProtectedProductFiles) {
    TSmallWorld world;
    AddProducts(world);
    for (const char* table : {"ZD_MECHDATA", "MOTDAT"}) world.Protect(table);
    const int system = world.AddSystem(System, {Step});
    world.Run();
    EXPECT_EQ(world.Result(system).Messages, QList<int>{9999});
}

TEST(Simulation, SurvivesAMissingDatabase) {
    TSmallWorld world;
    AddProducts(world);
    world.AddSystem(System, {Step});
    world.Call("No \"such\" table", 1, "characteristicfunction");
    world.Text("DROP TABLE ZD_SimuExchange");
    world.Run();
    world.Call("ZD_KennArray", 1, "characteristicfunction");
    EXPECT_EQ(world.Text("SELECT count(*) FROM ZD_KennArray"), "0");
}
