#pragma once

#include "core/GlobalTypes.h"
#include "model/TMotionProfileList.h"

struct TFrameMainMotionProfile;

// Edits the cells of the step table in a field that lies over the selected one. What is typed counts at once, so that
// nothing is lost whatever comes next; Esc takes it back. GUI thread.
class TMpTableInputMgr {
public:
    explicit TMpTableInputMgr(TFrameMainMotionProfile& aFrame);
    void RefreshGrid();          // steps, units or columns have changed
    void MpGridSaveLastInput();  // the input is finished: the systems are counted
    void GoToFault();            // of the selected step: the user goes on there

private:
    void SetEvents();
    void KeyDown(int& aKey, Qt::KeyboardModifiers aShift);
    void KeyPress(QChar& aKey);
    void Typed();
    void TakeBack();
    void SelectCell(int aCol, int aStep);  // leaves the one before
    void SelectAll();
    void AddMpStep(bool aInsert);
    void DeleteMpRow();
    void StepsChanged(int aSelected);
    static void SwitchMpUnitOfMeasure();
    void ShowText();
    void NameField();
    void PlaceField();

    TFrameMainMotionProfile& fFrame;
    TMotionProfileList fBefore;  // the steps before the first key
    QString fTextBefore;         // of the cell
    QString fTypedUnit;          // of the column while the user types; null: the field shows the text of the cell
    QString fFault, fFaultCell;  // of the step, and where readers were told
    bool fIsUntouched = false;   // since the cell was selected
};
