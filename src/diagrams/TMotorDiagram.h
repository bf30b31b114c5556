#pragma once

#include "diagrams/TADiagram.h"
#include "diagrams/TPlotDataMotor.h"

// Peak and nominal torque of a motor over its speed, and what the motion asks of it.
class TMotorDiagram : public TADiagram {
public:
    explicit TMotorDiagram(QWidget* aPanel = nullptr);
    TPlotDataMotor PlotData;
    std::vector<TOperatingPoint> Steps;
    std::optional<TOperatingPoint> Effective;
    void DrawDiagram(bool aZoom) override;

    std::function<void(std::optional<TOperatingPoint>)> OnCursor;  // what the mouse points at; nothing outside

protected:
    void mouseMoveEvent(QMouseEvent* aEvent) override;
    void leaveEvent(QEvent*) override { ShowCursorValues({}); }

private:
    void ShowCursorValues(std::optional<QPoint> aAt);
    class TMarks;
    TMarks* fMarks;  // of the plot
};
