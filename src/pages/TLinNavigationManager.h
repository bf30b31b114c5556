#pragma once

#include "pages/TANAVIGATIONMANAGER.h"

class TLinNavigationManager : public TANAVIGATIONMANAGER {
public:
    TApplicationType ApplicationType() const override { return TApplicationType::AtLin; }
};

class TRotNavigationManager : public TANAVIGATIONMANAGER {
public:
    TApplicationType ApplicationType() const override { return TApplicationType::AtRot; }
};
