// The result pages have no tab before the simulation can be run: nothing here is asked for.
#include "pages/TANAVIGATIONMANAGER.h"

bool TANAVIGATIONMANAGER::IsAllowedStartSimu() const { return false; }
bool TANAVIGATIONMANAGER::IsSimulationRunning() const { return false; }
bool TANAVIGATIONMANAGER::ChangePageResults() { return false; }
void TANAVIGATIONMANAGER::ShowSimulationProgress() {}
void TANAVIGATIONMANAGER::StartSimulationThread() {}
void TANAVIGATIONMANAGER::TimerProgressAction() {}
void TANAVIGATIONMANAGER::CancelSimulation() {}
void TANAVIGATIONMANAGER::CreateNoSimuByZeroCount() { ReturnToActivePage(); }
