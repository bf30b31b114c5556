#pragma once

// All containers in all their roles, gFilterOptions, gDataManager and gProjectDataManager. They live as long as the
// program and are never replaced: loading or resetting a project changes their values only.
void CreateModelInstances();
void ReleaseModelInstances();

// Classes that are created by their registered name.
void RegisterModelClasses();
