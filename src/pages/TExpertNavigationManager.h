#pragma once

#include "pages/TANAVIGATIONMANAGER.h"

class TExpertNavigationManager : public TANAVIGATIONMANAGER {
public:
    TApplicationType ApplicationType() const override { return TApplicationType::AtExpert; }
};
