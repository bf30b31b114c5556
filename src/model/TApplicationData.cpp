#include "model/TApplicationData.h"
#include "database/RunLock.h"

int TApplicationData::TimeStamp() { return RunTimeStamp(); }
