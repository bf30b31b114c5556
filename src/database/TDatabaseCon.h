#pragma once

#include "core/ILogging.h"
#include "database/IADSDatabase.h"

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

// Number of this run of the program, in names of tables and folders: month·1296000 + day·43200 + hour·1800 + minute·30 +
// second, the next free one when another running program has it. Taken at the first call.
int RunTimeStamp();
