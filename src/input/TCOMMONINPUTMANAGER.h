#pragma once

#include <QObject>
#include "input/TNumericInput.h"
#include "interfaces/ICommonInputManager.h"
#include "model/TProjectFile.h"

class TFrameManager;
struct TAmbientBlock;
struct TFrameApplicationSelection;
struct TFrameMainProjectData;
struct TFrameMotionProfileToExcel;
struct TTotalTimeBlock;

// The inputs that all application kinds share: start page, ambient temperature and total time, project data, buttons of
// the other pages and dialogs.
class TCOMMONINPUTMANAGER : public ICommonInputManager {
public:
    IPartslistMgr& MaterialsList() override;
    void SetEvents() override;
    void CreatePartsListHandling() override;
    void SetTravelTime() override;

    // The edits of the project data, each with the text that it shows.
    static QList<std::pair<TVantoEdit*, QString TProjectFile::*>> ProjectTexts(TFrameMainProjectData& aPage);

private:
    void WirePage(TFrameManager& aPage);
    static void WireDialog(TFrameManager& aDialog);
    static void WireApplicationSelection(TFrameApplicationSelection& aPage);
    void WireTotalTime(TTotalTimeBlock& aBlock);
    void WireAmbient(TAmbientBlock& aBlock);
    static void WireProjectData(TFrameMainProjectData& aPage);  // TCOMMONINPUTMANAGER_ProjectData.cpp
    // Which column of a spreadsheet holds a quantity of the motion profile: TCOMMONINPUTMANAGER_Spreadsheet.cpp
    static void WireSpreadsheet(TFrameMotionProfileToExcel& aDialog);

    std::shared_ptr<IPartslistMgr> fMaterialsList;
    TNumericInput fInput;
};
