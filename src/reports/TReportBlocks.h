#pragma once

#include <QDomElement>
#include <memory>
#include "interfaces/IReport.h"
#include "reports/TReportData.h"
#include "reports/TReportDocument.h"

// A piece that no page break tears.
struct TReportStrip {
    double Height = 0;
    QVector<TReportItem> Items;
    bool WithNext = false;                     // stays on the page of the next one
    bool IsGap = false;                        // vanishes at the top of a page
    bool IsBreak = false;                      // begins a page
    std::shared_ptr<const TReportStrip> Head;  // captions: come again on each page

    void Add(const TReportStrip& aOther, double aX, double aY);
};
using TReportStrips = QVector<TReportStrip>;

// Turns the blocks of the template into strips: puts the values in, breaks the lines, leaves out what has no text.
class TReportBlocks {
public:
    struct TPlace {  // the row that names without a table mean
        QString Table;
        int Row = 0;
    };
    TReportBlocks(const QDomElement& aRoot, const TReportData& aData, const TReportRun& aRun, const QString& aDate);

    TReportStrips Blocks(const QDomElement& aParent, double aWidth, const TPlace& aPlace) const;
    QString Fill(const QString& aPattern, const TPlace& aPlace) const;  // a text whose fields are all empty is empty

    // What the pages are so far.
    QString Title;
    int Page = 1, Pages = 1;
    double Room = 0;                                      // height of a page between header and footer
    bool IsEdge = false;                                  // header and footer keep to one line
    TReportSteps Progress = [](qsizetype, qsizetype) {};  // of a table

private:
    struct TLook {
        double Size;  // pt
        bool IsBold = false;
        QColor Color = Qt::black;
        QString Align = QStringLiteral("left");
    };
    struct TLine {
        double X, Width;
        QString Text;
    };
    struct TCell {
        QString Text;
        TLook Look;
        bool IsTick = false;
    };
    TLook Look(const QDomElement& aElement, TLook aLook) const;
    QFont Font(const TLook& aLook) const;
    QVector<TLine> Break(const QString& aText, const TLook& aLook, double aWidth, int aMost) const;
    TReportItem Words(const QVector<TLine>& aLines, const TLook& aLook) const;
    QString Field(const QString& aField, const TPlace& aPlace) const;

    TReportStrips Block(const QDomElement& aElement, double aWidth, const TPlace& aPlace) const;
    TReportStrips Paragraph(const QDomElement& aElement, double aWidth, const TPlace& aPlace) const;
    TReportStrips Section(const QDomElement& aElement, double aWidth, const TPlace& aPlace) const;
    TReportStrips Rows(const QDomElement& aElement, double aWidth, const TPlace& aPlace) const;
    TReportStrips Table(const QDomElement& aElement, double aWidth) const;
    TCell HeadCell(const QDomElement& aTable, const QDomElement& aColumn) const;
    void FitWords(const QVector<QVector<TCell>>& aRows, QVector<double>& aWidths) const;
    static bool EndsWithSums(const QVector<QVector<TCell>>& aRows, int aRow);
    std::shared_ptr<const TReportStrip> TableHead(const QVector<TCell>& aCells, const QVector<double>& aWidths) const;
    QString Caption(const QDomElement& aTable, const QDomElement& aColumn) const;
    TReportStrips Picture(const QDomElement& aElement, double aWidth, const TPlace& aPlace) const;
    TReportStrips Columns(const QDomElement& aElement, double aWidth, const TPlace& aPlace) const;
    TReportStrips Each(const QDomElement& aElement, double aWidth) const;
    TReportStrip Row(const QVector<TCell>& aCells, const QVector<double>& aWidths, double aPad, int aMost = 30) const;

    const TReportData& fData;
    const TReportRun& fRun;
    const QString fDate;
    QStringList fFamilies;
    TLook fLook;
    QHash<QString, TLook> fStyles;
};
