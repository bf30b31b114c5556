#include "exchange/TSimulationThread.h"

#include <QScopeGuard>

#include "exchange/TSIMULATION.h"

void TSimulationThread::DoInit() {
    fCall = fRun == TRun::Planning ? gSimulation->StartPlanningSimu() : gSimulation->StartMotorDiagram();
    ++gRunningSimulations;
}

void TSimulationThread::DoExecute() {
    const auto done = qScopeGuard([] { --gRunningSimulations; });
    fCall();
}
