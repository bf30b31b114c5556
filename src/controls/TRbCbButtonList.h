#pragma once

#include <QMap>
#include <QScrollArea>
#include <QTimer>
#include <memory>
#include <vector>
#include "controls/TRbCbButton.h"

class TVantoLabel;

// Scrolling list of radio buttons or check boxes. One Tab stop: arrows move inside and choose a
// radio button, Space checks a box.
// Item numbers count from 0; one out of range is ignored and reads as false or "".
class TRbCbButtonList : public QScrollArea, public TVantoControl {
public:
    std::function<void()> OnClickCheck;   // the user checked an item, `ItemIndex` tells which
    std::function<void()> OnDelayChange;  // `DelayMiliSec` after the last of several clicks
    // "only this" was chosen, or "all": -1, disabled items too. Checks nothing itself.
    std::function<void(int aBitPattern)> OnSelectPopUpMenu;
    int DelayMiliSec = 20;
    int MinItemheight;         // design pixels
    bool HorzLine = false;     // lines between the items
    bool PopUpActive = false;  // context menu "only this" and "all"

    int Count() const { return int(fItems.size()); }
    void SetItems(const QStringList& aKeys);  // new items; the keys are their captions until `Translate`
    void HeadedBy(TVantoLabel& aHeading);     // lights up with the items; in a row that is the label above it
    TRbCbButton& AddItem(const QString& aKey, const QString& aId = {});
    void Clear() { SetItems({}); }
    void DeleteItem(int aItemNo);
    TRbCbButton* GetItem(int aItemNo) const;  // null out of range
    TRbCbButton* GetItem(const QString& aId) const;
    TRbCbButton* GetSelectedItem() const;         // the item under the mouse, or null
    int ItemIndex() const { return fItemIndex; }  // the item clicked last, -1: none
    int GetSelectedIndex() const;                 // the first checked item, -1: none

    QString GetCaption(int aItemNo) const;
    using TVantoControl::SetCaption;
    void SetCaption(int aItemNo, const QString& aCaption);
    void AddCaption(int aItemNo, const QString& aLine);  // a further line
    bool IsChecked(int aItemNo) const;
    void SetValue(int aItemNo, bool aValue);
    bool IsItemEnabled(int aItemNo) const;
    void ItemEnabled(int aItemNo, bool aValue);
    void EnableAll();
    void DisableAll();
    bool IsVisible(int aItemNo) const;
    void SetVisible(int aItemNo, bool aValue);
    void SetClick(int aItemNo);                        // as if the user clicked it, also a disabled one
    void ExistPanelsShow(int aItemNo, bool aVisible);  // availability mark
    bool ImagesAssigned() const;
    void ImagesClear();

    // Lines "name=value", one per item. Without them item i counts 2 to the power i, up to item 30.
    const QStringList& FilterValues() const { return fFilterValues; }
    void SetFilterValues(const QStringList& aLines) { fFilterValues = aLines; }
    int ItemValue(int aItemNo) const;
    int CheckedValues() const;  // sum over the checked items
    void CheckAllItems();       // raises `OnSelectPopUpMenu` as "all" does

    void Translate(const TTranslate_Func& aTranslate) override;
    // What its panel wants, in design pixels.
    struct TRoom {
        int Picture = 30;       // at least so high is an item with a picture
        QMap<int, int> Beside;  // height of the value that stands in the line of an item
        bool operator==(const TRoom&) const = default;
    };
    const TRoom& Room() const { return fRoom; }
    void SetRoom(const TRoom& aRoom);
    int ItemNo(int aRowItem) const { return aRowItem < 0 ? qMax(0, Count() - 1) : aRowItem; }
    QList<int> ItemHeights(int aWidth, double aFactor, const TRoom& aRoom) const;
    int NeedHeight(int aWidth, double aFactor) override;
    void SetZoomfactor(double aFactor) override;
    void UpdateFontColor(QColor aColor) override;
    TSpoken Spoken() const override;
    bool HasKeyboard(const TRbCbButton& aItem) const;
    ~TRbCbButtonList() override;

protected:
    TRbCbButtonList(const char* aName, QWidget& aParent, bool aRadio, const QStringList& aKeys, QList<THelpMsg> aHelp,
                    int aItemHeight, Place aPlace);
    void resizeEvent(QResizeEvent* aEvent) override;
    void keyPressEvent(QKeyEvent* aEvent) override;
    void focusInEvent(QFocusEvent* aEvent) override;
    void focusOutEvent(QFocusEvent* aEvent) override;
    void contextMenuEvent(QContextMenuEvent* aEvent) override;
    bool event(QEvent* aEvent) override;
    bool eventFilter(QObject* aObject, QEvent* aEvent) override;

private:
    friend TRbCbButton;
    bool ButtonClick(TRbCbButton& aItem);  // false: the item is gone
    void ItemsChanged();
    void Number(int aItemNo);
    template<class F>
    TRbCbButton* Find(F aFits) const;
    void LayOut();
    int Next(int aFrom, int aStep) const;
    void SetCurrent(int aItemNo);
    void UpdateFocus() { setFocusPolicy(Next(-1, 1) < 0 ? Qt::NoFocus : Qt::StrongFocus); }  // nothing to choose

    const bool fRadio;
    TVantoLabel* fHeading = nullptr;
    QWidget fBody;         // holds the items
    struct TDeleteLater {  // the list may be filled anew by an event of its item
        void operator()(TRbCbButton* aItem) const {
            aItem->silent = true;
            aItem->hide();
            aItem->deleteLater();
        }
    };
    std::vector<std::unique_ptr<TRbCbButton, TDeleteLater>> fItems;
    TRoom fRoom;
    QStringList fFilterValues;
    QString fOnlyThis, fAll;  // captions of the context menu; the first one stands before that of the item
    QTimer fDelayTimer;
    int fItemIndex = -1;
    int fCurrent = -1;  // the item with the keyboard
};

class TVantoRadioButtonList : public TRbCbButtonList {
public:
    TVantoRadioButtonList(const char* aName, QWidget& aParent, const QStringList& aKeys = {},
                          QList<THelpMsg> aHelp = {}, int aItemHeight = 20, Place aPlace = {})
        : TRbCbButtonList(aName, aParent, true, aKeys, std::move(aHelp), aItemHeight, aPlace) {}
};
class TVantoCheckListBox : public TRbCbButtonList {
public:
    TVantoCheckListBox(const char* aName, QWidget& aParent, const QStringList& aKeys = {}, QList<THelpMsg> aHelp = {},
                       int aItemHeight = 20, Place aPlace = {})
        : TRbCbButtonList(aName, aParent, false, aKeys, std::move(aHelp), aItemHeight, aPlace) {}
};
