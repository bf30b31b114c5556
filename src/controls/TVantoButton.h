#pragma once

#include <QAbstractButton>
#include "controls/TVantoControl.h"

// Push button. Enter presses it too while it has the focus.
class TVantoButton : public QAbstractButton, public TVantoControl {
public:
    TVantoButton(const char* aName, QWidget& aParent, const QString& aKey = {}, Place aPlace = {});
    std::function<void()> OnClick;
    void SetCaption(const QString& aCaption) override;
    void SetAccessKey(QString& aTaken);  // of the present caption; aTaken: those of the other buttons
    bool WordWrap = true;
    int CaptionMargin = 6;  // left and right of a wrapped caption, design pixels
    int NeedHeight(int aWidth, double aFactor) override;
    TSpoken Spoken() const override { return {QAccessible::Button, QAbstractButton::text()}; }
    QSize sizeHint() const override;

protected:
    void paintEvent(QPaintEvent*) override;
    void keyPressEvent(QKeyEvent* aEvent) override;

private:
    QString fMarkedCaption;  // with its access key; empty: it has none
};

// Small button before a value: opens something that helps to find it.
class TVantoSpeedButton : public TVantoButton {
public:
    TVantoSpeedButton(const char* aName, QWidget& aParent, const QString& aText = QStringLiteral("…"),
                      Place aPlace = {});
};
