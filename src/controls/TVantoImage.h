#pragma once

#include <QPixmap>
#include "controls/TVantoControl.h"

// A picture scaled from its original; the scaled copy is kept until size or screen changes.
class TScaledPicture {
public:
    QPixmap original;
    // inside aRect with the picture's proportions
    void Draw(QPainter& aPainter, const QRect& aRect, Qt::Alignment aAlign = Qt::AlignCenter) const;

private:
    mutable QPixmap fScaled;
    mutable qint64 fOf = 0;
};

class TVantoImage : public QWidget, public TVantoControl {
public:
    TVantoImage(const char* aName, QWidget& aParent, Place aPlace = {});
    void SetPicture(const QPixmap& aPicture);
    const QPixmap& Picture() const { return fPicture.original; }
    void SetClickable(bool aOn);  // hand cursor, Tab stop, Enter and Space click too
    std::function<void()> OnClick;
    Qt::Alignment Alignment = Qt::AlignCenter;
    int NeedHeight(int aWidth, double aFactor) override;
    TSpoken Spoken() const override {
        return {focusPolicy() == Qt::NoFocus ? QAccessible::Graphic : QAccessible::Button};
    }

protected:
    void paintEvent(QPaintEvent*) override;
    void mouseReleaseEvent(QMouseEvent* aEvent) override;
    void keyPressEvent(QKeyEvent* aEvent) override;

private:
    TScaledPicture fPicture;
};
