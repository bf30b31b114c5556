#pragma once

#include "views/TFrameManager.h"

class QMenu;
class TStringGridEx;
class TVantoGrid;

// Which page the main window shows, and its controls that other parts use; null where the page has none.
class TAdapterFrame {
public:
    bool IsResultFrame() const;  // linear or rotary
    bool IsExpertResultFrame() const;
    bool IsSystemParamFrame() const;
    bool IsFilterFrame() const;
    bool IsSelectionFrame() const;  // its inputs decide how many systems are counted
    bool IsMotioprofileFrame() const;
    bool IsResultDetailsFrame() const;
    bool IsPartsListFrame() const;
    TVantoGrid* GetVantoResultGrid() const;
    TStringGridEx* GetMotionProfileGrid() const;
    QMenu* GetSelectionPopUpMenu() const;  // of the linear result list
    // Picture of the chosen axis, motor or controller (TPictureTable); hidden without one.
    void SetImageMainResult(int aTableKind, int aImageId) const;

private:
    template<class F>
    F* As() const {
        return dynamic_cast<F*>(fFrame.data());
    }
    const QPointer<TFrameManager> fFrame = gMainFrame;
};
