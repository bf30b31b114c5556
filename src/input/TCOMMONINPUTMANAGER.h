#pragma once

#include <QObject>
#include "input/TNumericInput.h"
#include "interfaces/ICommonInputManager.h"
#include "partslist/TPartslistMgr.h"

struct TAmbientBlock;
struct TFrameMotionProfileToExcel;
struct TTotalTimeBlock;

// The inputs that all application kinds share: ambient temperature, total time and the parts list. What only one page has
// is wired by the page (pages/TPage.h).
class TCOMMONINPUTMANAGER : public ICommonInputManager {
public:
    void SetEvents() override;
    void SetTravelTime() override;

    // Parts list: TCOMMONINPUTMANAGER_PartsList.cpp
    IPartslistMgr& MaterialsList() override;
    void CreatePartsListHandling() override;

private:
    void WireTotalTime(TTotalTimeBlock& aBlock);
    void WireAmbient(TAmbientBlock& aBlock);
    // Which column of a spreadsheet holds a quantity of the motion profile: TCOMMONINPUTMANAGER_Spreadsheet.cpp
    static void WireSpreadsheet(TFrameMotionProfileToExcel& aDialog);

    std::unique_ptr<TPartslistMgr> fMaterialsList;
    TNumericInput fInput;
};
