#pragma once

#include "views/TPopUp.h"

// The window of the simulation run: its steps, the present one highlighted, and how far that is. Its timer asks for the
// updates. Closing it cancels the run.
class TSimulationProgress : public TPopUp {
public:
    TSimulationProgress() : TPopUp(QStringLiteral("TFrameSimulationProgress")) {}
    void Created() override;
    void Update() override;
    void Cancelled() override;
};
