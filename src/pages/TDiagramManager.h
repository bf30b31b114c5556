#pragma once

#include <QStringList>

// The diagrams on the pages: puts them into their frames and shows there what they tell. Each belongs to its frame.
class TDiagramManager {
public:
    static void SelectDiagramType();     // msgSelectDiagramType: draws that of gDiagramStrg, if its frame is shown
    static void RefreshDiagramLayout();  // msgRefreshDiagramLayout: the user's settings; what is shown of it stays
    static void RefreshDiagramCursorValue(const QStringList& aValues);  // msgRefreshDiagramCursor; empty: outside
};
