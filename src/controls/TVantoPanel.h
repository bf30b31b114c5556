#pragma once

#include "controls/TRbCbButtonList.h"

class TVantoLabel;

// A panel that places its controls in rows: caption left, sign, value right; lists with a picture or values beside
// them; two buttons side by side, one beside the heading; nested panels over the full width. Hidden and empty rows take
// no room. Where the rows don't fit they move together, and then the longest list scrolls. It does so again whenever a
// caption changes or a control is shown or hidden.
class TVantoPanel : public QWidget, public TVantoControl {
public:
    TVantoPanel(const char* aName, QWidget& aParent, Place aPlace = {}, QColor aColor = {});
    static constexpr int RowHeight = 22, Gap = 6;
    int Margin = 10, ValueWidth = 126, SignWidth = 22, UnitWidth = 42;
    QList<TVantoControl*> rows;                   // in order of construction
    void PairWithCaption(TVantoControl& aValue);  // of its row: they light up together and explain the same
    TVantoLabel* HeadingOfLast() const;           // the label right above the last row; null: something else
    QColor Color() const { return fColor; }
    void PlaceRows();  // at once; otherwise it happens before the next painting

    int NeedHeight(int aWidth, double aFactor) override;  // of the rows as they were last
    int SpaceAbove() const override;
    void SetZoomfactor(double aFactor) override;

protected:
    bool event(QEvent* aEvent) override;
    void paintEvent(QPaintEvent*) override;
    QColor fColor, fOutline;
    int fTop = 0;  // free space above the first row

private:
    using TRow = QList<TVantoControl*>;
    static constexpr int MostDense = 6;
    struct TSpace {
        double factor;
        int density = 0;  // 0: loose
        const TVantoControl* scrolling = nullptr;
        int scrollHeight = 0;  // of that list
    };
    struct TPlaced {
        TVantoControl* control;
        Place place;
        TRbCbButtonList::TRoom room = {};  // of a list
    };
    using TPlaces = std::vector<TPlaced>;
    // Where everything would stand, also in the panels inside. Measuring changes nothing.
    struct TPlan {
        int height = 0;
        TPlaces places;
    };
    void BuildRows();
    static int HeightOf(TVantoControl& a, int aWidth, const TSpace& aSpace);
    TPlan Measure(int aWidth, const TSpace& aSpace) const;
    int MeasureColumns(const TRow& aRow, int aY, int aRight, const TSpace& aSpace, TPlaces& aPlaces) const;
    int MeasureBesideList(const TRow& aRow, int aY, int aRight, const TSpace& aSpace, TPlaces& aPlaces) const;
    int Fit(double aFactor);  // as dense as its height and the blocks beside it want; the height of its rows
    int Arrange(const TSpace& aSpace);
    void PutRows();
    QList<TRow> fRows;
    int fDensity = 0, fNeededDensity = 0;
};

// White with a silver outline: the blocks of a page.
class TVantoShapePanel : public TVantoPanel {
public:
    TVantoShapePanel(const char* aName, QWidget& aParent, Place aPlace = {});
};

// A block with a caption in its frame.
class TVantoGroupBox : public TVantoShapePanel {
public:
    TVantoGroupBox(const char* aName, QWidget& aParent, const QString& aKey = {}, Place aPlace = {});
    void SetCaption(const QString& aCaption) override;

protected:
    void paintEvent(QPaintEvent* aEvent) override;

private:
    QString fCaption;
};
