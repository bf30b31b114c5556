#pragma once

#include "core/TBaseThread.h"

// One call of the simulation library off the GUI thread. It lasts as long as the call, whoever asks it to end.
class TSimulationThread : public TBaseThread {
public:
    enum class TRun { Planning, MotorDiagram };
    explicit TSimulationThread(TRun aRun) : TBaseThread(gLogging), fRun(aRun) {}
    static bool IsRunning() { return gRunningSimulations > 0; }  // any of them, from its start on

protected:
    void DoInit() override;
    void DoExecute() override;

private:
    const TRun fRun;
    std::function<void()> fCall;
    static inline std::atomic<int> gRunningSimulations = 0;
};
