#include "views/TTab_Control.h"

#include "controls/TVantoTabSet2008.h"
#include "views/TranslateFrames.h"

static int PageOf(const QString& aLine) { return aLine.section(u'=', 1).toInt(); }

void TTabFamily::AddAvailablePages(TVantoTabSet2008& aTabs) const {
    (*gTabTranslation.*fReset)();
    aTabs.UpdatePages(QStringList(Lines().size(), QString()));
}

void TTabFamily::TranslateAvailablePages(TVantoTabSet2008& aTabs) const {
    for (int tab = 0; tab < aTabs.Tabs().size(); ++tab)
        aTabs.SetTabText(tab, TranslateCapitalized(Lines().value(tab).section(u'=', 0, 0)));
    aTabs.ShowNavigation();
}

void TTabFamily::RefreshAvailablePages(TVantoTabSet2008& aTabs) const {
    TranslateAvailablePages(aTabs);
    for (int tab = 0; tab < aTabs.Tabs().size(); ++tab) aTabs.EnablePage(tab);
}

void TTabFamily::Open(TVantoTabSet2008& aTabs) const {
    AddAvailablePages(aTabs);
    RefreshAvailablePages(aTabs);
    ChoosePage(Active(), aTabs);
    aTabs.FollowPage(Active());
}

int TTabFamily::ChoosePage(int aPosition, const TVantoTabSet2008& aTabs) const {
    const bool canBeChosen = aPosition >= 0 && aPosition < aTabs.Tabs().size() && aTabs.IsPageEnabled(aPosition);
    Active() = canBeChosen ? aPosition : 0;
    return PageOf(Lines().value(Active()));
}

void TTabFamily::Enable(TVantoTabSet2008& aTabs, int aPage, bool aEnabled) const {
    for (int tab = 0; tab < aTabs.Tabs().size(); ++tab)
        if (PageOf(Lines().value(tab)) != aPage)
            continue;
        else if (aEnabled)
            aTabs.EnablePage(tab);
        else
            aTabs.DisablePage(tab);
}
