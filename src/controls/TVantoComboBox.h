#pragma once

#include <QComboBox>
#include <QWheelEvent>
#include "controls/TVantoControl.h"

// Drop-down list; long entries wrap.
class TVantoComboBox : public QComboBox, public TVantoControl {
public:
    TVantoComboBox(const char* aName, QWidget& aParent, const QStringList& aKeys = {}, QList<THelpMsg> aHelp = {},
                   Place aPlace = {});
    std::function<void()> OnChange;  // the user chose or typed
    std::function<void()> OnExit;    // he left the box

    QStringList Items() const;
    void SetItems(const QStringList& aItems);  // selects nothing
    int ItemIndex() const { return currentIndex(); }
    void SetItemIndex(int aIndex) { setCurrentIndex(aIndex); }
    void SetReadonly(bool aOn);
    bool InvalidInput() const { return fInvalidInput; }
    void SetInvalidInput(bool aOn);
    void SetSpokenHeading(const QString& aHeading);  // several boxes may have the same caption

    void Translate(const TTranslate_Func& aTranslate) override;  // one key per entry; the selection stays
    THelpMsg GetHelpMessage() const override { return help.value(fInvalidInput && help.size() > 1 ? 1 : 0); }
    int NeedHeight(int, double) override;
    void UpdateFontColor(QColor aColor) override;
    void showPopup() override;

protected:
    void focusOutEvent(QFocusEvent* aEvent) override;
    bool eventFilter(QObject* aObject, QEvent* aEvent) override;
    void paintEvent(QPaintEvent*) override;
    void wheelEvent(QWheelEvent* aEvent) override { aEvent->ignore(); }  // scrolling must not change a choice

private:
    void Describe();
    QString fHeading;
    bool fInvalidInput = false;
};

// Drop-down list of colours.
class TVantoColorBox : public TVantoComboBox {
public:
    TVantoColorBox(const char* aName, QWidget& aParent, Place aPlace = {});
    QColor Selected() const;
    void SetSelected(QColor aColor);  // a colour that isn't offered is added
};
