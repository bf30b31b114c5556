// A whole planning run: 20,000 systems from written inputs to stored results.
#include <sys/resource.h>

#include <chrono>
#include <cstdio>

#include "simulation/TSmallWorld.h"

namespace {

constexpr int Systems = 20000;

// Every parameter that the program writes for a linear system.
const char Values[] =
    "Environment dTemperatureAmbient 298.15, Drive dWithCalculationGuide 1, Drive bWithCalculationLateralAcc False, "
    "Drive dDirectionMassX 0, Drive dDirectionMassY 0, Drive dDirectionMassZ 0.05, Drive dDirectionForceX 0, "
    "Drive dDirectionForceY 0, Drive dDirectionForceZ 0, Drive dForceX 0, Drive dForceY 0, Drive dForceZ 0, "
    "Drive dRepetitionAccuracy 0.0001, Drive bExtern False, Drive sOrderCode VRZ-80-1000-TB-KF-0H, Drive dStroke 1, "
    "Drive dStartPosition 0, Drive dAssemblyPositionAxial 0, Drive dAssemblyPositionRadial 0, "
    "Drive iLifeDisplacement 5000000, Drive iLifeCycle 0, Drive iLifeTime 0, MountingKit iDbNr 0, "
    "MountingKit bExtern False, MountingKit sOrderCode VCSA-A-S80-A60, Motor bExtern False, "
    "Motor sOrderCode WNKB-AS-60-M-LS-AM, Motor dTemperature 1000.00000, Coupling iDbNr 0, Coupling bExtern False, "
    "Gear bExtern False, Gear sOrderCode WGTB-60-P-G3, Gear dRatio , Gear bIsAnyRatio 0, Controller bExtern False, "
    "Controller sOrderCode QRVA-AS-C5-3A-Mx, Controller dVoltage 230, Controller iMode 1, CableMotor iDbNr 0, "
    "CableMotor iDbSap 0, CableMotor sComponentType Drive, CableMotor iComponentId 1, CableMotor dLength 5";
const char Step[] =
    "dTargetPosition %1, dMass %2, dForce 0, dTotalTime 0, dSpeedMax 0, dSpeedDisplacement 0, dSpeedTime 0, "
    "dAccelerationMax 0, dDecelerationMax 0, dPauseTime 0.2, dDutyRatio 0, dLateralAccelerationY 0, "
    "dLateralAccelerationZ 0";

}  // namespace

int main() {
    TSmallWorld world;
    for (int i = 1; i <= 200; ++i) {
        world.AddProduct("ZD_MECHDATA",
                         QString("ZYL_NR %1, DRV_TYP 1161, WIRK_DURCH 31.83, F_NUTZ %2, V_MAX_ACHS 5, A_MAX_ZUL 50, "
                                 "M_MAX_K 6, _MASSE_KOLB_SUM 0.9, _F_R0_SUM 20, REIB_Z4 0.02, TRAEG_MOMA 25, "
                                 "TRAEG_MOMB 25, TRAEG_HUB 0.07, _L_0 300, KUPP_TRAEG 15, FY_MAX 3000, FZ_MAX 3000, "
                                 "MX_MAX 20, MY_MAX 110, MZ_MAX 110")
                             .arg(i)
                             .arg(300 + i));
        world.AddProduct("MOTDAT", QString("NUMMER %1, MOT_TYP 2, STIL_MOM 1.6, BEMESS_MOM 1.3, SPITZ_MOM %2, "
                                           "NENN_DREH 3000, KNICK_MAX 3600, DREH_MAX 5400, NENNSTROM 2.6, "
                                           "STROM_MAX 10.4, TRAEG_ROTO 0.42, MRO 0.02")
                                       .arg(i)
                                       .arg(4 + i / 100.0));
    }
    world.AddProduct("GTRDAT", "NUMMER 1, GTR_I 3, MRO 0.03, MM 0.03, TRAEG_GTRA 8, DREH_MOM 8, ALPHA_MAX 50000");
    world.AddProduct("CONTROL", "NUMMER 1, U_NETZ 230, ZKS 325, I_NENN 3, I_MAX 9");
    world.Text("BEGIN");
    for (int i = 0; i < Systems; ++i)
        world.AddSystem(QString("Drive iDbNr %1, Motor iDbNr %2, Gear iDbNr 1, Controller iDbNr 1, %3")
                            .arg(i % 200 + 1)
                            .arg(i / 200 % 200 + 1)
                            .arg(Values),
                        {QString(Step).arg("0.8", "10"), QString(Step).arg("0.3", "5"), QString(Step).arg("0", "2")});
    world.Text("COMMIT");

    const auto processorTime = [] {
        rusage usage;
        getrusage(RUSAGE_SELF, &usage);
        return double(usage.ru_utime.tv_sec + usage.ru_stime.tv_sec) +
               double(usage.ru_utime.tv_usec + usage.ru_stime.tv_usec) / 1e6;
    };
    const auto start = std::chrono::steady_clock::now();
    const double before = processorTime();
    world.Run();
    const double time = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    const double processor = processorTime() - before;
    rusage usage;
    getrusage(RUSAGE_SELF, &usage);
    std::printf("%d systems in %.2f s: %.0f a second, %.2f ms of one core each, largest memory %ld MB\n", Systems, time,
                Systems / time, processor / Systems * 1000, usage.ru_maxrss / 1024);
    std::printf("input %s bytes, result %s bytes, accepted %s\n",
                world.Text("SELECT length(GuiPro) FROM ZD_SimuExchange").constData(),
                world.Text("SELECT length(RadEdo) FROM ZD_SimuExchange").constData(),
                world.Text("SELECT count(*) FROM ZD_SimuExchange WHERE RadEdo LIKE '%>9999<%'").constData());
}
