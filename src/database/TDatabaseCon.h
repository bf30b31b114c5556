#pragma once

#include "core/ILogging.h"
#include "database/IADSDatabase.h"
#include "database/RunLock.h"

class TDatabase;

// Owns the database object for the run of the program.
class TDatabaseCon {
public:
    // aInstallPath: folder of the program file unless given
    explicit TDatabaseCon(std::shared_ptr<ILogging> aLogging, const QString& aInstallPath = {});
    ~TDatabaseCon();  // closes everything and removes the files of this run
    IADSDatabase* GetDatasource() const;

private:
    std::unique_ptr<TDatabase> fDatabase;
};
inline std::unique_ptr<TDatabaseCon> gDatabaseCon;
