#pragma once

#include <QTabBar>
#include "controls/TVantoControl.h"

// Row of tabs, drawn by the application's style. Disabled ones can't be selected. Starts empty.
class TVantoTabSet2008 : public QTabBar, public TVantoControl {
public:
    enum Style { Main, Sub };  // Main: blue edge above the selected tab; Sub: selected tab light blue
    TVantoTabSet2008(const char* aName, QWidget& aParent, Place aPlace = {}, Style aStyle = Sub);

    std::function<void(int aNewTab, bool& aAllowChange)> OnChange;  // before every change of the selection
    std::function<void()> OnClick;                                  // after it

    QStringList Tabs() const;
    int TabIndex() const { return fTabIndex; }  // -1: none
    // Asks `OnChange` like a click does. Disabled tabs are ignored; an index out of range throws TAKyrelException.
    void SetTabIndex(int aIndex);
    void SelectPage(int aIndex) { SetTabIndex(aIndex); }
    void FollowPage(int aIndex);     // the page is there already: asks nobody, selects a disabled tab too
    void SelectNext(bool aForward);  // wraps around; stays when the neighbour is disabled
    void Clear() { UpdatePages({}); }
    void UpdatePages(const QStringList& aNames);                               // nothing selected afterwards
    void UpdatePages(const QStringList& aNames, const QList<bool>& aEnabled);  // keeps the selection; silent
    void SetTabText(int aIndex, const QString& aText) { setTabText(aIndex, aText); }
    void DisablePage(int aIndex) { SetPagesEnabled({aIndex}, false); }
    void EnablePage(int aIndex) { SetPagesEnabled({aIndex}, true); }
    void DisablePages(const QList<int>& aIndices) { SetPagesEnabled(aIndices, false); }
    void EnablePages(const QList<int>& aIndices) { SetPagesEnabled(aIndices, true); }
    bool IsPageEnabled(int aIndex) const { return isTabEnabled(aIndex); }
    void ShowNavigation() { show(); }
    void HideNavigation() { hide(); }
    void SetTabBackColorSelected(QColor aColor) { SetTextColor(*this, QPalette::Base, aColor); }
    bool EnableTabs = true;  // off: no tab can be selected

    int FirstIndex() const;                                   // the first tab shown as a whole
    QRect ItemRect(int aIndex) const;                         // without the gap to the next one
    int ItemAtPos(QPoint aPos) const { return tabAt(aPos); }  // -1: none
    int NeedHeight(int, double) override { return 28; }

protected:
    QSize tabSizeHint(int aIndex) const override;
    QSize minimumTabSizeHint(int aIndex) const override { return tabSizeHint(aIndex); }
    void initStyleOption(QStyleOptionTab* aOption, int aIndex) const override;
    void mousePressEvent(QMouseEvent* aEvent) override;
    void keyPressEvent(QKeyEvent* aEvent) override;
    void wheelEvent(QWheelEvent* aEvent) override { aEvent->ignore(); }

private:
    void SetPagesEnabled(const QList<int>& aIndices, bool aEnabled);
    void FollowToolkit();
    int Gap(int aIndex) const { return aIndex < count() - 1 ? Px(3) : 0; }
    int fTabIndex = -1;  // the toolkit always has a current tab, and never a disabled one
};
