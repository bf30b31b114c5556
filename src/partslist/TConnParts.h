#pragma once

#include "database/IDataset_Intf.h"

// Which motor and encoder cables fit the motor and the controller of a system.
class TConnParts {
public:
    // Field PARTNO_: the part numbers of the fitting cables. Null: the accessory is no such cable.
    // aMotorName: order code; empty or "integrated": that of the system.
    static std::shared_ptr<IQuery_Intf> checkZD_ConnParts(const QString& aMotorName, const QString& aDesignation,
                                                          int aSelectedSystemId);
};
