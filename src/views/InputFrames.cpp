#include "views/InputFrames.h"

void TFrameMainMotionProfile::ArrangeForLateralAcceleration() {
    PnlBlueBackground.org = {5, 45, 980, 465};
    PanelMotionProfileEdit.org.w = 970;
    MpGrid.org.w = 968;
    PnlHints.org = {10, 280, 150, 225};
    PnlHints.raise();
    ImgAssemblyPosRadial.org.y = 34;
    LabelHintsContents.org = {10, 110, 130, 105};
    PanelBlock1.org.x = 160;
    PanelBlock2.org.x = 567;
    PanelBlock2.org.w = 408;  // ends with the table
}
