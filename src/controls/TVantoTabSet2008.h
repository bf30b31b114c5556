#pragma once

#include <QTimer>
#include "controls/TVantoControl.h"

// Row of tabs. Disabled ones can't be selected; arrows appear when they don't fit. Starts empty.
class TVantoTabSet2008 : public QWidget, public TVantoControl {
public:
    enum Style { Main, Sub };  // Main: blue edge above the selected tab; Sub: selected tab light blue
    TVantoTabSet2008(const char* aName, QWidget& aParent, Place aPlace = {}, Style aStyle = Sub);

    std::function<void(int aNewTab, bool& aAllowChange)> OnChange;  // before every change of the selection
    std::function<void()> OnClick;                                  // after it

    const QStringList& Tabs() const { return fTabs; }
    int TabIndex() const { return fTabIndex; }  // -1: none
    // Asks `OnChange` like a click does. Disabled tabs are ignored; an index out of range throws TAKyrelException.
    void SetTabIndex(int aIndex);
    void SelectPage(int aIndex) { SetTabIndex(aIndex); }
    void FollowPage(int aIndex);      // the page is there already: asks nobody, selects a disabled tab too
    TSpoken Spoken() const override;  // all tabs, and the selected one
    void SelectNext(bool aForward);   // wraps around; stays when the neighbour is disabled
    void Clear();
    void UpdatePages(const QStringList& aNames);                               // nothing selected afterwards
    void UpdatePages(const QStringList& aNames, const QList<bool>& aEnabled);  // keeps the selection; silent
    void SetTabText(int aIndex, const QString& aText);
    void DisablePage(int aIndex) { DisablePages({aIndex}); }
    void EnablePage(int aIndex) { EnablePages({aIndex}); }
    void DisablePages(const QList<int>& aIndices);
    void EnablePages(const QList<int>& aIndices);
    bool IsPageEnabled(int aIndex) const { return !fDisabledTabs.contains(aIndex); }
    void ShowNavigation() { show(); }
    void HideNavigation() { hide(); }
    void SetTabBackColorSelected(QColor aColor);
    bool EnableTabs = true;  // off: no tab can be selected

    int FirstIndex() const { return fFirstIndex; }  // the first tab shown
    QRect ItemRect(int aIndex) const;               // empty when not in view
    int ItemAtPos(QPoint aPos) const;               // -1: none
    int NeedHeight(int, double) override { return 28; }

protected:
    void changeEvent(QEvent* aEvent) override;
    void paintEvent(QPaintEvent*) override;
    void resizeEvent(QResizeEvent*) override;
    void mousePressEvent(QMouseEvent* aEvent) override;
    void mouseReleaseEvent(QMouseEvent*) override;
    void mouseMoveEvent(QMouseEvent* aEvent) override;
    void leaveEvent(QEvent*) override;
    void keyPressEvent(QKeyEvent* aEvent) override;

private:
    void Replace(const QStringList& aNames, const QList<int>& aDisabled, int aSelected);
    void LayOut();
    void ShowTab(int aIndex);
    void Scroll(int aDirection);
    void SetHover(int aTab, int aArrow);
    int FreeWidth() const;                  // without the arrows
    QRect ArrowRect(int aDirection) const;  // -1 left, 1 right
    int ArrowAt(QPoint aPos) const;         // 0: none
    bool CanScroll(int aDirection) const;

    const Style fStyle;
    QStringList fTabs;
    QList<int> fDisabledTabs;
    QList<int> fWidths;
    int fTabIndex = -1, fFirstIndex = 0;
    int fHoverTab = -1, fHoverArrow = 0, fPressedArrow = 0;
    bool fArrows = false;
    QColor fTabBackColorSelected;
    QTimer fRepeat;
};
