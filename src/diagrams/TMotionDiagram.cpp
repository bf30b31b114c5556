/*
 * Draws position, speed and acceleration of the steps in PlotData over time, one graph with its
 * own value axis for each quantity. Entry i of cCurves describes graph(i), so the table and the
 * axes in the constructor must keep the same order. DrawDiagram() sets captions, colours and pens,
 * ShowAll() then fits the ranges unless a zoom is kept, and SetPoints() samples what is in view.
 * Zoom, menu and cursor values need EnableMouse() first.
 */
#include "diagrams/TMotionDiagram.h"

#include <QMenu>

#include "core/ITranslateEngine.h"
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TUnitsOfMeasure.h"
#include "model/ModelFunctions.h"
#include "model/TMotionTask.h"
#include "model/TResultStatus.h"
#include "model/TUserSelected.h"
#include "model/TUserSettingsMgr.h"

using namespace Qt::Literals::StringLiterals;

namespace {

struct TCurve {  // told apart by colour and by line
    const char *NameLin, *NameRot;
    // Lets one loop read the three quantities. The values are SI and need the factor of Quantity()
    // before they go on an axis.
    double TMotionPoint::*Value;
    Qt::PenStyle Line;
    int QuantityLin, QuantityRot;
    bool (TUserSettingsMgr::*IsShown)() const;
    int (TUserSettingsMgr::*Color)() const;

    // Asks IsRotary() on each call, so after a change of the application the next DrawDiagram()
    // picks the other name and unit.
    const char* Name() const { return IsRotary() ? NameRot : NameLin; }
    int Quantity() const { return IsRotary() ? QuantityRot : QuantityLin; }
};
using S = TUserSettingsMgr;
constexpr std::array cCurves{
    TCurve{"~Displacement", "~AngleRot", &TMotionPoint::Position, Qt::SolidLine, QtyLength, QtyAngle, &S::ZdShowHub,
           &S::ZdHubColor},
    TCurve{"~Speed", "~AngularSpeed", &TMotionPoint::Speed, Qt::DashLine, QtySpeed, QtyAngularSpeed, &S::ZdShowSpeed,
           &S::ZdSpeedColor},
    TCurve{"~Acceleration", "~Acceleration", &TMotionPoint::Acceleration, Qt::DotLine, QtyAcceleration,
           QtyAngularAcceleration, &S::ZdShowAcceleration, &S::ZdAccelerationColor}};

QColor Color(int aSetting) { return QColor::fromRgb(ColorToARGB(aSetting)); }

}  // namespace

TMotionDiagram::TMotionDiagram(QWidget* aPanel) : TADiagram(aPanel) {
    for (auto* axis : {yAxis, yAxis2, axisRect()->addAxis(QCPAxis::atRight)}) AddCurve(axis);
}

// With aZoom the axis ranges stay as they are, provided that no unit has changed; without it the
// whole motion is shown.
void TMotionDiagram::DrawDiagram(bool aZoom) {
    SetAxis(*xAxis, TUnitsOfMeasure::UpdateDefaultUnitOfQty(QtyTime), Color(gUserSettingsMgr->ZdTimeColor()), true);
    QList<QCPGraph*> shown;
    bool isZoomed = aZoom;
    for (int i = 0; i < graphCount(); ++i) {
        const TCurve& curve = cCurves[size_t(i)];
        const bool isShown = (*gUserSettingsMgr.*curve.IsShown)();
        const QColor color = Color((*gUserSettingsMgr.*curve.Color)());
        QCPAxis& axis = *graph(i)->valueAxis();
        axis.setVisible(isShown);
        const QString caption = TUnitsOfMeasure::UpdateDefaultUnitOfQty(curve.Quantity());
        // Has to run before SetAxis() gets the new caption. One changed caption is enough to fit
        // the axes again, even that of a hidden curve.
        isZoomed &= axis.label() == caption;  // else the range has another unit
        SetAxis(axis, caption, color, shown.isEmpty());
        graph(i)->setVisible(isShown);
        graph(i)->setPen(Pen(color, curve.Line));
        graph(i)->setName(gTranslateEngine->Translate(QString::fromLatin1(curve.Name())));
        if (isShown) shown += graph(i);
    }
    SetLayout(shown);
    // The ranges must be final before SetPoints(), which samples just the time that xAxis shows.
    if (!isZoomed) ShowAll();
    SetPoints();
    replot(rpQueuedRefresh);
}

void TMotionDiagram::ShowAll() {
    const auto& steps = PlotData.Steps;
    if (steps.empty()) return;
    const auto set = [](QCPAxis& aAxis, double aMin, double aMax) {
        // A minimum of zero or more is kept as it is; a negative one goes through the same
        // rounding function as the maximum.
        aAxis.setRange(aMin < 0 ? CalculateMaxDiagramValue(aMin) : aMin, CalculateMaxDiagramValue(aMax));
    };
    set(*xAxis, steps.front().Start, steps.back().End);
    for (int i = 0; i < graphCount(); ++i) {
        const TCurve& curve = cCurves[size_t(i)];
        const double factor = TUnitsOfMeasure::ReadFactorForDefaultUnitOfQty(curve.Quantity());
        double min = 1e300, max = -1e300;
        // The phase index runs up to PhaseCount itself, which is the end of the last phase, so the
        // target position counts too.
        for (const auto& step : steps)  // a phase begins where each value is largest
            for (int phase = 0; phase <= TMotionCurve::PhaseCount; ++phase) {
                // The run-up ends before the deceleration, which the axis shows all the same.
                const double time = step.Start + step.Curve.PhaseStart(phase);
                // Index 2 is the acceleration by the order of cCurves. Position and speed are read
                // no later than the end of the step.
                const double value = step.At(i == 2 ? time : qMin(time, step.End)).*curve.Value * factor;
                min = qMin(min, value);
                max = qMax(max, value);
            }
        set(*graph(i)->valueAxis(), min, max);
    }
}

void TMotionDiagram::SetPoints() {
    const QCPRange shown = xAxis->range();
    const auto isShown = [&](const TPlotStep& a) { return a.End >= shown.lower && a.Start <= shown.upper; };
    const auto count = qMax(1, int(std::ranges::count_if(PlotData.Steps, isShown)));
    // Shares 400 intervals among the steps in view: up to 8 steps get 50 per phase, 20 steps get
    // 20, and from 100 steps on it stays at 4.
    const int points = qBound(4, 400 / count, 50);  // of a phase
    std::array<QVector<QCPGraphData>, cCurves.size()> data;
    std::array<double, cCurves.size()> factors;
    for (size_t i = 0; i < data.size(); ++i)
        factors[i] = TUnitsOfMeasure::ReadFactorForDefaultUnitOfQty(cCurves[i].Quantity());
    for (const auto& step : PlotData.Steps) {
        if (!isShown(step)) continue;
        const auto add = [&](double aTime) {
            const TMotionPoint point = step.At(aTime);
            for (size_t i = 0; i < data.size(); ++i) data[i].append({aTime, point.*cCurves[i].Value * factors[i]});
        };
        for (int phase = 0; phase < TMotionCurve::PhaseCount; ++phase) {
            const double from = qMax(shown.lower, step.Start + step.Curve.PhaseStart(phase));
            const double to = std::min({shown.upper, step.End, step.Start + step.Curve.PhaseStart(phase + 1)});
            // A phase that is empty or out of view has from >= to and adds nothing. Otherwise both
            // of its ends are sampled, so the corners of the curve are exact.
            for (int i = 0; from < to && i <= points; ++i) add(from + (to - from) * i / points);
        }
        // Carries the lines on through the pause, which belongs to no phase, to the end of the
        // step or of the view.
        add(qMin(shown.upper, step.End));
        // One line over many steps would take seconds: a gap ends it.
        for (auto& line : data) line.append({step.End, qQNaN()});
    }
    for (int i = 0; i < graphCount(); ++i) {
        // The true promises data sorted by time. That holds because the steps follow one another
        // and each is sampled forwards, with its NaN last.
        graph(i)->data()->set(data[size_t(i)], true);
        // DrawDiagram() sets the pen anew before this, so the thin line lasts just until fewer
        // steps are in view.
        QPen pen = graph(i)->pen();
        if (count > 50) pen.setWidth(1);  // they stand close to each other; and wider lines take ten times as long
        graph(i)->setPen(pen);
    }
}

// ---- mouse

void TMotionDiagram::EnableMouse() {
    fHasMouse = true;
    // From here on QCustomPlot hands a finished selection rectangle to processRectZoom().
    setSelectionRectMode(QCP::srmZoom);
    selectionRect()->setPen(QPen(cBlue, 1, Qt::DashLine));
}

// Ignores rectangles under 2 pixels, such as a plain click leaves. Zooming the axes alone would
// stretch the old points, so DrawDiagram(true) samples the new range.
void TMotionDiagram::processRectZoom(QRect aRect, QMouseEvent*) {
    const QRect rect = aRect.normalized() & axisRect()->rect();
    if (rect.width() < 2 || rect.height() < 2) return;
    axisRect()->zoom(rect, axisRect()->axes());
    DrawDiagram(true);
}

void TMotionDiagram::mousePressEvent(QMouseEvent* aEvent) {
    if (aEvent->button() == Qt::LeftButton) QCustomPlot::mousePressEvent(aEvent);  // others would zoom too
}

void TMotionDiagram::mouseMoveEvent(QMouseEvent* aEvent) {
    QCustomPlot::mouseMoveEvent(aEvent);
    const QPoint at = aEvent->position().toPoint();
    if (fHasMouse) ShowCursorValues(MouseInDiagram(at) ? std::optional(at) : std::nullopt);
}

void TMotionDiagram::leaveEvent(QEvent*) {
    if (fHasMouse) ShowCursorValues({});
}

void TMotionDiagram::mouseDoubleClickEvent(QMouseEvent*) {
    if (fHasMouse) DrawDiagram(false);
}

void TMotionDiagram::ShowCursorValues(std::optional<QPoint> aAt) {
    // The lines are hidden while a zoom rectangle is being drawn; the values still go out.
    SetCursorLines(aAt.value_or(QPoint()), aAt && !selectionRect()->isActive(), false);
    QStringList texts;
    // The order is position, speed, acceleration, time, whether or not a curve is visible. An
    // empty list means that the mouse is outside.
    if (aAt) {
        const double time = xAxis->pixelToCoord(aAt->x());
        const TMotionPoint point = PlotData.At(time);
        for (int i = 0; i < graphCount(); ++i) {
            const TCurve& curve = cCurves[size_t(i)];
            const int decimals = DecimalsOf(curve.Quantity(), graph(i)->valueAxis()->range().size());
            texts += TUnitsOfMeasure::FloatToStrExactValueAndQty(curve.Quantity(), decimals, point.*curve.Value);
        }
        texts += ValueText(QtyTime, time);
    }
    gBroker->SetMessage(msgRefreshDiagramCursor, 0, {}, texts);
}

void TMotionDiagram::contextMenuEvent(QContextMenuEvent* aEvent) {
    if (!fHasMouse) return;
    // popup() returns at once, so the menu must outlive this method and deletes itself when
    // closed.
    auto* menu = new QMenu(this);
    menu->setAttribute(Qt::WA_DeleteOnClose);
    menu->addAction(gTranslateEngine->Translate(u"~Options"_s), [] { gBroker->SetMessage(msgOpenDiagramSettings); });
    menu->addAction(gTranslateEngine->Translate(u"~Zoom"_s) + u" 100 %"_s, [this] { DrawDiagram(false); });
    const int count = gResultStatus_Input->ControllerPositionCount;
    if (count > 1) menu->addSeparator();
    // With 3 steps the entries read 1 .. 3, 1, 2 and 3 and select -1, 1, 2 and 3, as
    // CalcDiagramData() counts them. A single step offers no choice.
    for (int i = 0; count > 1 && i <= count; ++i) {
        const int step = i == 0 ? -1 : i;
        const QString number = i == 0 ? u"1 .. %1"_s.arg(count) : QString::number(i);
        auto* item = menu->addAction(gTranslateEngine->Translate(u"~DrivingProfile "_s) + number, [step] {
            gUserSelected_Input->SelMpStepsResMotionDiagram = step;
            gBroker->SetMessage(msgUpdateDetailsPage);
        });
        item->setCheckable(true);
        item->setChecked(step == gUserSelected_Input->SelMpStepsResMotionDiagram);
    }
    menu->popup(aEvent->globalPos());
}
