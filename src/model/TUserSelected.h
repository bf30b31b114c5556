#pragma once

#include <QSet>
#include <memory>
#include "model/Properties.h"

// Where the user stands in the pages. Never copied or compared.
struct TUserSelected {
    // tab position chosen last in each family
    int ActivePageSelFilter = 0, ActivePageResFilter = 0, ActivePageMassMomOfInertia = 0, ActivePageMotionCalc = 0;
    int ActivePagePartsList = 0, ActivePageDetails = 0, ActivePageDetailPhasesOfMP = 0;
    int PreviousTab = 0, TargetTabClicked = 0;  // main tab indexes: before the change, and the one clicked
    int SelectedMpStepEdit = 0;                 // from 0
    int SelectedMpTableColumn = 2;              // TMotionProfileGridColumns
    int SelMpStepsResMotionDiagram = -1;        // -1 whole profile, else the step from 1
    QSet<int> SelMpStepsTorqueSpeedDiagram;     // from 0
    int SelectedAssemblyPosAxialMode = -1;      // index in AssemblyPositionSelection; -1: derive it from the angle

    void InitTabs();  // a loaded project must not show the tabs and the mode of the previous one

    static constexpr auto properties() {
        using O = TUserSelected;
        return std::tuple{PROPERTY(ActivePageSelFilter, UseNone),
                          PROPERTY(ActivePageResFilter, UseNone),
                          PROPERTY(ActivePageMassMomOfInertia, UseNone),
                          PROPERTY(ActivePageMotionCalc, UseNone),
                          PROPERTY(ActivePagePartsList, UseNone),
                          PROPERTY(ActivePageDetails, UseNone),
                          PROPERTY(ActivePageDetailPhasesOfMP, UseNone),
                          PROPERTY(PreviousTab, UseNone),
                          PROPERTY(TargetTabClicked, UseNone),
                          PROPERTY(SelectedMpStepEdit, UseNone),
                          PROPERTY(SelectedMpTableColumn, UseNone),
                          PROPERTY(SelMpStepsResMotionDiagram, UseNone),
                          PROPERTY(SelectedAssemblyPosAxialMode, UseNone)};
    }
};
inline std::unique_ptr<TUserSelected> gUserSelected_Input, gUserSelected_Loaded;

inline void TUserSelected::InitTabs() {
    ActivePageSelFilter = ActivePageResFilter = ActivePageMassMomOfInertia = ActivePageMotionCalc = 0;
    ActivePagePartsList = ActivePageDetails = ActivePageDetailPhasesOfMP = 0;
    SelMpStepsResMotionDiagram = SelectedAssemblyPosAxialMode = -1;
}
