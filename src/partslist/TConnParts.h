#pragma once

#include "database/IDataset_Intf.h"

// Which motor and encoder cables fit the motor and the controller of a system.
class TConnParts {
public:
    // Field PARTNO_: the part numbers of the fitting cables. Null: the accessory is no such cable.
    static std::shared_ptr<IQuery_Intf> checkZD_ConnParts(const QString& aDesignation, int aSelectedSystemId);
};
