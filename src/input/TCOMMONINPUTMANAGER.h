#pragma once

#include <QObject>
#include "input/TNumericInput.h"
#include "interfaces/ICommonInputManager.h"
#include "partslist/TPartslistMgr.h"

struct TAmbientBlock;
struct TFrameAccessories;
struct TFrameMotionProfileToExcel;
struct TFramePartsListShow;
struct TTotalTimeBlock;

// The inputs that all application kinds share: ambient temperature, total time and the parts list. What only one page has
// is wired by the page (pages/TPage.h).
class TCOMMONINPUTMANAGER : public ICommonInputManager {
public:
    void SetEvents() override;
    void SetTravelTime() override;

    // Parts list and its page: TCOMMONINPUTMANAGER_PartsList.cpp
    IPartslistMgr& MaterialsList() override;
    void CreatePartsListHandling() override;
    // Takes the option with this number and code for the selected item, as the grid of options shows them.
    void OrderCodeOptionsSelection(const QString& aPartNo, const QString& aOrderCode);

private:
    void WireTotalTime(TTotalTimeBlock& aBlock);
    void WireAmbient(TAmbientBlock& aBlock);
    // Which column of a spreadsheet holds a quantity of the motion profile: TCOMMONINPUTMANAGER_Spreadsheet.cpp
    static void WireSpreadsheet(TFrameMotionProfileToExcel& aDialog);
    void WirePartsList(TFramePartsListShow& aPage);
    void WireAccessories(TFrameAccessories& aPage);

    std::unique_ptr<TPartslistMgr> fMaterialsList;
    TNumericInput fInput;
};
