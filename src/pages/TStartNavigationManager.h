#pragma once

#include "pages/TANAVIGATIONMANAGER.h"

// The start page, on which the user chooses the application.
class TStartNavigationManager : public TANAVIGATIONMANAGER {
public:
    TStartNavigationManager();
    TApplicationType ApplicationType() const override { return TApplicationType::AtNone; }
    bool ChangePage(int aPageIndex) override;
    void UpdateFrame() override;
    void UpdateImagesAdmin() override;
};
