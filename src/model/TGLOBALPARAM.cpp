#include "model/TGLOBALPARAM.h"

#include "core/TProgramStatus.h"

void TGLOBALPARAM::SetInitValue() {
    ActiveThread = TStatus::SaReady;
    SimulationCancel = false;
    DeleteNotDefinedMountingKits = -1;
    ResultGridTopRow = 1;
    TravelTimeToothBeltExists = TravelTimeSpindleExists = TravelTimeDirectDriveExists = false;
}

void TGLOBALPARAM::InitTabGuiMain(TProgType aProgType) {
    ActiveProgType = aProgType;
    gProgramStatus.fEnabledPagesConst.clear();
    if (aProgType == TProgType::PtKyrel)
        gProgramStatus.fEnabledPagesConst = {PgApplication, PgSystemParameter, PgExpertSystemParameter, PgDebug};
}
