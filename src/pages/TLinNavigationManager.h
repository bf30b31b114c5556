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
    // Picture of an axis technology (2 toothed belt, 92 spindle) for the chosen construction; -1: none.
    static int ReadLinearConstructionID(int aAxisTechnology);

private:
    void ChangePageSystemParameter();
    void ChangePageFilter();
    void CreateResultPage() override;
    void UpdateResultPage();

    void FillSystemParameterPage();
    static void UpdateSystemParameterInputs(TFrameLinearSystemParameter& aFrame);
    static void UpdateAxisTechnology(TFrameLinearSystemParameter& aFrame);
    static void UpdateMainPages();
};
