#pragma once

#include "pages/TANAVIGATIONMANAGER.h"

// The pages of the linear application.
class TLinNavigationManager : public TANAVIGATIONMANAGER {
public:
    TApplicationType ApplicationType() const override { return TApplicationType::AtLin; }
    bool ChangePage(int aPageIndex) override;
    void UpdateFrame() override;
    void UpdateImagesAdmin() override;
    void UpdateSystemParameterPage() override;
    void InitValuesOfFrame(int aInputCode) override;

    // Picture of an axis technology (2 toothed belt, 92 spindle) for the chosen construction; -1: none.
    static int ReadLinearConstructionID(int aAxisTechnology);
};
