#pragma once

#include "core/ITabTranslation.h"
#include "model/TUserSelected.h"

class TVantoTabSet2008;

// A row of tabs that depends on the application and the project. A tab's position isn't the number of its page: rotary
// applications lack the first tab of the filter. The position chosen last is remembered.
class TTabFamily {
public:
    using TList = const QStringList& (ITabTranslation::*)();
    using TReset = void (ITabTranslation::*)();
    constexpr TTabFamily(TList aList, TReset aReset, int TUserSelected::*aActive)
        : fList(aList), fReset(aReset), fActive(aActive) {}

    void AddAvailablePages(TVantoTabSet2008& aTabs) const;        // as many as there are now, without captions
    void TranslateAvailablePages(TVantoTabSet2008& aTabs) const;  // captions in the current language
    void RefreshAvailablePages(TVantoTabSet2008& aTabs) const;    // the same, and all can be chosen
    void Open(TVantoTabSet2008& aTabs) const;                     // all that, with the tab chosen last
    int& Active() const { return *gUserSelected_Input.*fActive; }

protected:
    int ChoosePage(int aPosition, const TVantoTabSet2008& aTabs) const;
    void Enable(TVantoTabSet2008& aTabs, int aPage, bool aEnabled) const;

private:
    const QStringList& Lines() const { return (*gTabTranslation.*fList)(); }
    TList fList;
    TReset fReset;
    int TUserSelected::*fActive;
};

template<class TPage>
class TTabPages : public TTabFamily {
public:
    using TTabFamily::TTabFamily;
    // The page behind a tab, which becomes the active one. A tab that can't be chosen stands for the first.
    TPage GetTabIndex(int aPosition, const TVantoTabSet2008& aTabs) const {
        return TPage(ChoosePage(aPosition, aTabs));
    }
    // Nothing when the application has no such page.
    void EnablePage(TVantoTabSet2008& aTabs, TPage aPage) const { Enable(aTabs, int(aPage), true); }
    void DisablePage(TVantoTabSet2008& aTabs, TPage aPage) const { Enable(aTabs, int(aPage), false); }
};

// TTab_Control::Details.GetTabIndex(…)
struct TTab_Control {
#define TABS(Page, Name)                                                                          \
    static constexpr TTabPages<Page> Name {                                                       \
        &ITabTranslation::Name##_TabTranslation, &ITabTranslation::Reset_##Name##_TabTranslation, \
            &TUserSelected::ActivePage##Name                                                      \
    }
    TABS(TAvailablePageFilter, SelFilter);
    TABS(TAvailablePageFilter, ResFilter);
    TABS(TAvailablePageMMOI, MassMomOfInertia);
    TABS(TAvailablePageMotionProfileCalc, MotionCalc);
    TABS(TAvailablePagePartsList, PartsList);
    TABS(TAvailablePageProductData, Details);
#undef TABS
};
