#pragma once

#include "pages/TANAVIGATIONMANAGER.h"

struct TFrameLinearSystemParameter;

// The pages of the linear application.
class TLinNavigationManager : public TANAVIGATIONMANAGER {
public:
    TApplicationType ApplicationType() const override { return TApplicationType::AtLin; }
    bool ChangePage(int aPageIndex) override;
    void UpdateFrame() override;
    void UpdateImagesAdmin() override;

    // TLinNavigationManager_SystemParameters.cpp
    void UpdateSystemParameterPage() override;
    int GetConstructionID(int aAxisTechnology) const override;  // 2 toothed belt, 92 spindle

private:
    void ChangePageSystemParameter();
    void ChangePageFilter();
    void CreateResultPage() override;
    void UpdateResultPage();

    void FillSystemParameterPage();
    static void UpdateSystemParameterInputs(TFrameLinearSystemParameter& aFrame);
    void UpdateAxisTechnology(TFrameLinearSystemParameter& aFrame);
    static void UpdateMainPages();
};
