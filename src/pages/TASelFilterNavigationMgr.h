#pragma once

#include <memory>
#include "core/TInputValue.h"
#include "model/Products.h"
#include "pages/TAFILTERNAVIGATIONMGR.h"

class TVantoCheckListBox;
class TVantoEdit;
struct TFrameControllerSelFilter;
struct TFrameMainFilter;
struct TFrameSelFilterGear;
struct TFrameSelFilterMotor;

// The filter page: shows one of its sub-pages and fills it. Made anew for each filter page, once gMainFrame is the page.
class TASelFilterNavigationMgr : public TAFILTERNAVIGATIONMGR {
public:
    void Initialize();                     // tabs, and the sub-page shown last
    bool ChangePage(int aTab);             // false: refused, the sub-page before stays
    void UpdateFrame() override;           // msgUpdateFilterPage
    virtual void InitValuesOfFrame();      // msgInitLinSelFilterValues, msgInitRotSelFilterValues: what is offered
    virtual void ShowScaleUnitAndValue();  // msgShowFilterScaleUnits: values and units of the edits
    virtual void UpdateImages() {}         // msgUpdateAdminImages: pictures that depend on the inputs

protected:
    virtual bool IsPageAllowed(TAvailablePageFilter) { return true; }  // false: has told the user why

    // The lists show the families in the order of the products, as the input managers expect.
    using TFamilies = QVector<std::shared_ptr<IProduct>>;
    template<class P>
    static TFamilies FamiliesOf(int aTechnologies = -1) {
        TFamilies families;
        for (const auto& family : gProducts->Only<P>(true))
            if (family->TechnologyGuiAs2Exp & aTechnologies) families += family;
        return families;
    }
    static void UpdateFamilies(TVantoCheckListBox& aList, const TFamilies& aFamilies, int aOffered, int aChosen);

private:
    static TFrameMainFilter* Page();  // null: another page is shown
    static void CreateFamilies(TFrameSelFilterMotor& aFrame);
    static void CreateFamilies(TFrameControllerSelFilter& aFrame);
    static void UpdateMotorFilter(TFrameSelFilterMotor& aFrame);
    static void UpdateControllerFilter(TFrameControllerSelFilter& aFrame);
    static void CreateGearRatioBoxes(TFrameSelFilterGear& aFrame);  // TASelFilterNavigationMgr_Gear.cpp, also the next
    static void UpdateGearFilter(TFrameSelFilterGear& aFrame);
};
inline std::unique_ptr<TASelFilterNavigationMgr> gSelFilterNavigationMgr;

class TRotSelFilterNavigationMgr : public TASelFilterNavigationMgr {};
