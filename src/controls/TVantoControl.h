#pragma once

#include <QAccessible>
#include <QFont>
#include <QList>
#include <QPalette>
#include <QPointer>
#include <QWidget>
#include <functional>
#include <optional>
#include "controls/Look.h"
#include "controls/TResizeBroker.h"
#include "core/GlobalTypes.h"
#include "core/ITranslateEngine.h"

class TVantoPanel;

// Design pixels, relative to the parent. All 0: the control stands in the next row of its panel, which places it.
// Width 0 with a place: as wide and high as its content. Width or height below 0: up to this distance from the parent's
// right or lower edge, so that the control grows with it.
struct Place {
    int x = 0, y = 0, w = 0, h = 0;
    bool operator==(const Place&) const = default;
};

// One control of a frame: its member name is its object name. Declare it below its parent.
#define VANTO(Class, Name, ...) \
    Class Name { #Name, __VA_ARGS__ }

// What every control has beside its Qt base class: place and font at zoom 1, caption key, help numbers, partners.
// Events are public std::function members with one handler each; = {} clears one. Writes by code raise nothing.
class TVantoControl {
public:
    // Place in a row: Caption, Line and Full begin one, the others join it, each slot once. Beside a list (Full) any
    // number of values may stand.
    enum class TSlot { Caption, Sign, Value, Unit, Picture, Line, Full };

    TVantoControl(QWidget* aSelf, const char* aName, const QString& aKey = {}, Place aOrg = {});
    virtual ~TVantoControl();
    TVantoControl(const TVantoControl&) = delete;

    QWidget* const self;
    QString key;              // "~Key" text of the caption; empty when code writes it
    Place org;                // to move a control change this, then call `SetZoomfactor` or wait for the next broadcast
    int orgRight = 0;         // above 0: distance of the left edge from the parent's right edge, kept at every zoom
    int orgBottom = 0;        // the same from the upper edge to the parent's lower one
    int fontSize = 11;        // design pixels
    bool ZoomAllowed = true;  // off: place and size stay as they are
    TSlot slot = TSlot::Full;
    int rowIndent = 0;    // in a row: further to the right by this
    int rowHeight = 0;    // in a row: height, 0: as needed
    int rowItem = -1;     // value beside a list: stands in the line of this item, -1: the last
    bool ownRow = false;  // begins a row although it could join the one before

    static constexpr double SmallestZoom = 0.75;  // of a window that would be larger than the screen
    double Zoomfactor() const { return fZoomfactor; }
    int Px(double aDesign) const { return RoundHalfAwayFromZeroInt(aDesign * fZoomfactor); }
    virtual void SetZoomfactor(double aFactor);
    void SetOrgValues();   // the present place becomes the design place
    void ParentResized();  // keeps the distance to its edges
    // Height in design pixels for a width in design pixels; asked by the panel, never while painting.
    virtual int NeedHeight(int aWidth, double aFactor);
    virtual int SpaceAbove() const { return 0; }

    virtual void SetCaption(const QString&) {}
    virtual void Translate(const TTranslate_Func& aTranslate);  // the caption, if `key` has one; any number of times

    QList<THelpMsg> help;
    void AttachHelpMessage(THelpMsg aNumber) { help.append(aNumber); }
    void DetachHelpMessage(THelpMsg aNumber) { help.removeOne(aNumber); }
    virtual THelpMsg GetHelpMessage() const { return help.value(0); }  // of what is under the mouse now

    // Partners take the highlight colour of this control; one-way.
    void AttachObserved(TVantoControl& aPartner);
    void DetachObserved(TVantoControl& aPartner);
    bool HasPartnersOrHelp() const { return !help.isEmpty() || !fObserved.isEmpty(); }
    void Highlight(bool aOn);                // this control and its partners blue, or back to their own colour
    virtual void UpdateFontColor(QColor) {}  // for now; invalid input stays red, disabled text grey
    void SetFontColor(QColor aColor);        // the colour of its own
    QColor FontColor() const { return fFontColor; }

    // What a screen reader is told beside the caption. An empty role: the toolkit knows this kind of control.
    struct TSpoken {
        std::optional<QAccessible::Role> Role = {};
        QString Name = {}, Value = {};
        int Percent = -1;         // of a progress bar
        QWidget* Part = nullptr;  // of a list: the item with the keyboard
    };
    virtual TSpoken Spoken() const { return {}; }
    QString spokenKey;  // its name where no caption of its own says it
    void SetSpokenName(const QString& aCaption, bool aIsHeading = false);  // a heading only where it has no caption
    void SpokenChanged() const;                                            // its value, or where in it the keyboard is
    void SpokenAnew() const;  // it stands for something else now: readers take it for another control

    bool silent = false;  // its frame is going: raises nothing any more
    // Calls a copy, as a handler may replace itself. False: the control didn't survive it, touch nothing.
    template<class... P, class... A>
    bool Raise(std::function<void(P...)> aEvent, A&&... a) {
        const QPointer<QWidget> alive = self;
        if (aEvent && !silent) aEvent(std::forward<A>(a)...);
        return alive;
    }

    int TextHeight(const QString& aText, int aWidth, double aFactor) const;  // wrapped, design pixels

protected:
    QFont FontAt(double aFactor) const;
    virtual bool KeepsPlace() const { return !ZoomAllowed; }
    virtual double ContentZoom() const { return fZoomfactor; }  // of font and content
    void PutInPlace();                                          // from `org` to pixels
    bool InRow() const { return fPanel; }
    void SetTextColor(QWidget& aWidget, QPalette::ColorRole aRole, QColor aColor);

private:
    friend TVantoPanel;
    QPointer<QWidget> fPanel;  // the panel that places it in rows
    QList<QPointer<QWidget>> fObserved;
    QColor fFontColor = Qt::black;
    double fZoomfactor = 1;
    bool fHighlighted = false, fHasCaption = false;
};

// The control that a widget is or belongs to; null outside all controls.
TVantoControl* ControlOf(QWidget* aWidget);
