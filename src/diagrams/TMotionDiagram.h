#pragma once

#include "diagrams/TADiagram.h"
#include "diagrams/TPlotData_Result.h"

// Position, speed and acceleration over time, each with an axis of its own.
class TMotionDiagram : public TADiagram {
public:
    explicit TMotionDiagram(QWidget* aPanel = nullptr);
    TPlotData_Result PlotData;
    void DrawDiagram(bool aZoom) override;

    // Zoom by rectangle and back by double-click, a menu, and the values under the mouse in msgRefreshDiagramCursor.
    void EnableMouse();

protected:
    void processRectZoom(QRect aRect, QMouseEvent*) override;
    void mousePressEvent(QMouseEvent* aEvent) override;
    void mouseMoveEvent(QMouseEvent* aEvent) override;
    void mouseDoubleClickEvent(QMouseEvent*) override;
    void leaveEvent(QEvent*) override;
    void contextMenuEvent(QContextMenuEvent* aEvent) override;

private:
    void ShowAll();
    void SetPoints();
    void ShowCursorValues(std::optional<QPoint> aAt);

    bool fHasMouse = false;
};
