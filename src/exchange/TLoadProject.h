#pragma once

#include "exchange/TXpdParser.h"

// Takes over the project of gLoadedProject_Parser: into the loaded project, from there into the input project, and its
// steps into the motion profile. Before: LoadProjectFile without an error, the application of its kind with start values
// (InitLIN, InitROT), and the name in LoadedProject_File: without it nothing happens. Snapshots are up to the caller.
class TLoadProject {
public:
    void LoadData();
};
