#pragma once

#include "controls/IVantoProgressbar.h"
#include "controls/TVantoControl.h"

// A bar filled to aPart (0 to 1) with a centred text, also for cells of grids. The text is black until the bar has
// passed it, then white and bold.
void DrawBar(QPainter& aPainter, const QRect& aRect, double aPart, QColor aColor, QColor aGround, const QString& aText);

// Bar with the percentage or a text of its own; progress and load factors.
class TVantoProgressbar : public QWidget, public TVantoControl, public IVantoProgressbar {
public:
    TVantoProgressbar(const char* aName, QWidget& aParent, Place aPlace = {});
    int Position() const override { return fPosition; }
    void SetMaxPos(int aValue) override;
    void SetMinPos(int aValue) override;
    void SetPosition(int aValue) override;
    void SetCaption(const QString& aCaption) override;  // shown in place of the percentage; "" shows that again
    void SetColor(QColor aColor);                       // of the filled part
    int NeedHeight(int, double) override;
    TSpoken Spoken() const override;
    double Part() const;     // filled part, 0 to 1
    int Percentage() const;  // 0 to 100

protected:
    void paintEvent(QPaintEvent*) override;

private:
    template<class T>
    void Set(T& aField, const T& aValue);
    int fMinPos = 0, fMaxPos = 0, fPosition = 0;
    QString fCaption;
    QColor fColor = cBlue;
};
