#include "model/TApplicationData.h"

#include "database/TDatabaseCon.h"

int TApplicationData::TimeStamp() { return RunTimeStamp(); }
