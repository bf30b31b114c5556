#pragma once

#include "controls/TVantoControl.h"

// A separator line, or with a height of its own a coloured area (legends).
class TVantoShapeEx : public QWidget, public TVantoControl {
public:
    TVantoShapeEx(const char* aName, QWidget& aParent, Place aPlace = {}, QColor aColor = cSilver,
                  QColor aOutline = {});
    int NeedHeight(int, double) override { return 1; }

protected:
    void paintEvent(QPaintEvent*) override;

private:
    QColor fColor, fOutline;
};
