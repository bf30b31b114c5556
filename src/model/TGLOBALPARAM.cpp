#include "model/TGLOBALPARAM.h"

void TGLOBALPARAM::SetInitValue() {
    SimulationCancel = false;
    DeleteNotDefinedMountingKits = -1;
    TravelTimeToothBeltExists = TravelTimeSpindleExists = TravelTimeDirectDriveExists = false;
}
