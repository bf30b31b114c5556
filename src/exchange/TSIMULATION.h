#pragma once

#include <QLibrary>
#include <functional>
#include <memory>

// Binds the simulation library, which works on the tables of the run. GUI thread.
class TSIMULATION {
public:
    ~TSIMULATION();
    void LoadSimulationLibrary(const QString& aFolder);  // raises TAKyrelException when it can't be loaded
    QString Version() { return Text("VRNKVERS"); }       // of the library, "1.0.0"; empty: it tells none
    QString Failure() { return Text("VRNKFAIL"); }       // that ended its last call early

    // A run in two parts: these prepare it here and answer the call of the library, for any thread. It does nothing when
    // the library lacks its functions.
    std::function<void()> StartPlanningSimu();  // all systems of the exchange table; tells its progress in gGlobalParam
    std::function<void()> StartMotorDiagram();  // the curve of the selected system's motor, unless it is stored already

    QByteArray Simulate(const QString& aInput);  // one system, at once: its result document; empty: it has failed

    static bool IsMotorDiagramAvailable();  // that curve is stored
    static void CancelPlanningSimu();  // ends the call within milliseconds; the first system is marked as cancelled

private:
    QString Text(const char* aFunction);
    std::function<void()> Call(const QString& aExchangeTable, const QString& aTargetTable, int aSystemId,
                               const char* aMode, void (*aProgress)(int));

    QLibrary fLibrary;
    QFunctionPointer fRun = nullptr, fSave = nullptr;
};
inline std::unique_ptr<TSIMULATION> gSimulation;
