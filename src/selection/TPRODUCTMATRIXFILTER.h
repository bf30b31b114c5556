#pragma once

#include <QMap>
#include <QStringList>
#include <QVector>

// A row of the product matrix: an axis family with one variant of its guide.
struct TProductMatrixLine {
    enum TColour : int { White = 0xFFFFFF, Offered = 0xFFECD0, Remaining = 0xDC9100 };
    QString ProductFamily, GuideDesignation;
    QString DrvTyp;         // guide digits of the drive-type code; empty in the header row
    QMap<int, int> fSizes;  // axis size → colour of the cell, red in the low byte
};

// The overview of linear axis families and sizes, with the sizes that the current inputs leave.
class TPRODUCTMATRIXFILTER {
public:
    void CreateProductMatrix();
    void UpdateProductMatrix();  // marks what the axis-data query of the database holds now

    const QVector<TProductMatrixLine>& Lines() const { return fProductMatrixSmallDict; }  // the header row first
    const QStringList& SelFilterAxisSizes() const { return fSelFilterAxisSizes; }         // ascending

private:
    static QString ReadGuideDesignation(const QString& aFamily, const QString& aCode);
    QVector<TProductMatrixLine> fProductMatrixSmallDict;
    QStringList fSelFilterAxisSizes;
};
