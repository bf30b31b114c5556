#pragma once

#include <QAbstractButton>
#include "controls/TVantoImage.h"

class TRbCbButtonList;

// Option with mark, caption and maybe a picture; an item of a list or a control of its own.
class TRbCbButton : public QAbstractButton, public TVantoControl {
public:
    TRbCbButton(const char* aName, QWidget& aParent, const QString& aKey, bool aRadio, Place aPlace = {},
                TRbCbButtonList* aList = nullptr);
    std::function<void()> OnClickCheck;  // clicked while enabled
    const bool radio;
    QString id;  // what the item stands for, never translated

    QString Caption() const { return text(); }
    void SetCaption(const QString& aCaption) override;
    bool IsChecked() const { return isChecked(); }
    void SetIsChecked(bool aOn) { setChecked(aOn); }
    bool EnabledStatus() const { return isEnabled(); }
    void SetEnabledStatus(bool aOn) { setEnabled(aOn); }
    void SetBmp(const QPixmap& aPicture);
    void FreeBmp() { SetBmp({}); }
    bool ImageAssigned() const { return !fBmp.original.isNull(); }
    void SetPanelExist(bool aOn);  // availability mark: blue square before the caption
    int Index_Item() const { return fIndex; }
    TRbCbButtonList* List() const { return fList; }

    int NeedHeight(int aWidth, double aFactor) override;
    int HeightWithPicture(int aWidth, double aFactor, int aPicture) const;  // aPicture: its height at most
    void SetZoomfactor(double aFactor) override;
    void UpdateFontColor(QColor aColor) override;
    TSpoken Spoken() const override { return {radio ? QAccessible::RadioButton : QAccessible::CheckBox, text()}; }

protected:
    bool event(QEvent* aEvent) override;
    void nextCheckState() override;
    void paintEvent(QPaintEvent*) override;
    void keyPressEvent(QKeyEvent* aEvent) override;

private:
    friend TRbCbButtonList;
    int TextLeft() const;
    void ReleaseOthers(bool aOn);  // single radio buttons of one panel belong together
    TRbCbButtonList* const fList;
    int fIndex = -1;
    TScaledPicture fBmp;
    bool fPanelExist = false;
};

class TVantoRadioButton : public TRbCbButton {
public:
    TVantoRadioButton(const char* aName, QWidget& aParent, const QString& aKey = {}, Place aPlace = {})
        : TRbCbButton(aName, aParent, aKey, true, aPlace) {}
};
class TVantoCheckbox : public TRbCbButton {
public:
    TVantoCheckbox(const char* aName, QWidget& aParent, const QString& aKey = {}, Place aPlace = {})
        : TRbCbButton(aName, aParent, aKey, false, aPlace) {}
};

// The marks alone, also for cells of grids.
void DrawCheckMark(QPainter& aPainter, const QRectF& aBox, bool aRadio, bool aChecked, bool aEnabled, bool aHover);
