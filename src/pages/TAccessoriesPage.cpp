#include "pages/TPage.h"
#include "views/PartsListFrames.h"

class TAccessoriesPage : public TFrameAccessories, public TPage {
public:
    using TFrameAccessories::TFrameAccessories;
};
PAGE(TAccessoriesPage)
