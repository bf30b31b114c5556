#pragma once

#include <memory>

#include "core/GlobalTypes.h"

class TMotionDiagram;
class TMotorDiagram;
class TSimulationThread;

// Fills the diagrams with what they show, and draws them. Each diagram belongs to its frame or to the report. GUI thread.
class TDiagramStrg {
public:
    ~TDiagramStrg();                                       // ends and joins its run
    TDiagramTypes DiagramType = TDiagramTypes::NoDiagram;  // msgSetDiagramType: what msgSelectDiagramType draws

    void DrawMotionDiagram(TMotionDiagram& aDiagram, int aStep);  // simulated step from 1, -1: all
    // Without the curve of the motor it draws the operating points and has the simulation calculate the curve. At the end
    // of that run comes msgSelectDiagramType.
    void DrawMotorDiagram(TMotorDiagram& aDiagram);

    // Draws a diagram of the selected system into the report tables: DiagramReportResMpSingleStep the step into the current
    // row of ZD_DiagramSteps, the others into their column of ZD_ReportImages. DiagramReportMotor also writes the values of
    // the operating points; the curve must be there already.
    void CreateReportDiagramImage(TDiagramTypes aType, int aStep = -1);

private:
    std::shared_ptr<TSimulationThread> fCurveRun;
};
inline std::unique_ptr<TDiagramStrg> gDiagramStrg;
