/*
 * Plots peak and nominal torque over speed, with the operating points of the selected steps and
 * the effective point on top. DrawDiagram() converts the SI data to the user's units, fills the
 * four graphs and collects the marks; TMarks then places their numbers when the plot is painted,
 * as only then the pixel positions are settled. The order of the graphs is shared knowledge:
 * TMarks::Lines() takes graphs 0 and 1 for the curves to avoid. Mouse positions go the other way,
 * from pixels back to SI, and out through OnCursor.
 */
#include "diagrams/TMotorDiagram.h"

#include "controls/Look.h"
#include "core/ITranslateEngine.h"
#include "core/Numbers.h"
#include "core/TUnitsOfMeasure.h"
#include "model/TUserSelected.h"

using namespace Qt::Literals::StringLiterals;

// The numbers beside the marks of the steps. Steps whose values look the same share a mark. A number keeps clear of the
// marks, the curves and the other numbers; where there is no room it is left out.
class TMotorDiagram::TMarks : public QCPAbstractItem {
public:
    using QCPAbstractItem::QCPAbstractItem;
    // One circle in the diagram with the numbers of the steps that fall on it. Values places it,
    // Shown decides which steps belong to it.
    struct TMark {
        QPointF Values, Shown;  // as they are, and with the digits that the list of steps has
        QStringList Steps;
    };
    std::vector<TMark> Marks;
    QFont Font;
    QColor Color;
    // A negative distance tells QCustomPlot that the item is not hit, so it can't be selected.
    double selectTest(const QPointF&, bool, QVariant*) const override { return -1; }

protected:
    // The curves in pixels, as lines from point to point.
    QList<QLineF> Lines() const {
        QList<QLineF> lines;
        // Graphs 0 and 1 are peak and nominal torque by the order of curves[] in DrawDiagram().
        // The other two have no lines.
        for (int curve = 0; curve < 2; ++curve) {
            std::optional<QPointF> before;
            for (const auto& [speed, torque] : *parentPlot()->graph(curve)->data()) {
                const QPointF at(parentPlot()->xAxis->coordToPixel(speed), parentPlot()->yAxis->coordToPixel(torque));
                if (before) lines += QLineF(*before, at);
                before = at;
            }
        }
        return lines;
    }
    // The ends are tested first, since a line wholly inside the rectangle meets none of its sides.
    // The first corner is repeated to close the outline.
    static bool Crosses(const QLineF& aLine, const QRectF& aRect) {
        if (aRect.contains(aLine.p1()) || aRect.contains(aLine.p2())) return true;
        const QPointF corners[] = {aRect.topLeft(), aRect.topRight(), aRect.bottomRight(), aRect.bottomLeft(),
                                   aRect.topLeft()};
        for (int i = 0; i < 4; ++i)
            if (aLine.intersects({corners[i], corners[i + 1]}) == QLineF::BoundedIntersection) return true;
        return false;
    }

    void draw(QCPPainter* aPainter) override {
        QList<QRectF> taken;
        const QList<QLineF> lines = Lines();
        const QFontMetricsF metrics(Font);
        const double room = metrics.height() / 2;
        const auto place = [&](const TMark& a) {
            const auto* plot = parentPlot();
            return QPointF(plot->xAxis->coordToPixel(a.Values.x()), plot->yAxis->coordToPixel(a.Values.y()));
        };
        // The squares of all marks are reserved before the first number is placed, so that no
        // number covers a mark that comes later in the list. With a text height of 16 pixels, room
        // is 8 and a square measures 16 by 16.
        for (const auto& mark : Marks) taken += QRectF(place(mark) - QPointF(room, room), QSizeF(2 * room, 2 * room));
        aPainter->setFont(Font);
        aPainter->setPen(Color);
        for (const auto& mark : Marks) {
            // Many steps on one mark are cut off with an ellipsis at 12 * room, six times the text
            // height.
            const QString text = metrics.elidedText(mark.Steps.join(u','), Qt::ElideRight, 12 * room);
            const QSizeF size = metrics.size(0, text);
            const QPointF at = place(mark);
            const double left = at.x() - size.width() / 2, right = at.x() + room, middle = at.y() - size.height() / 2;
            const double above = at.y() - room - size.height(), below = at.y() + room;
            const double before = at.x() - room - size.width();
            // Tried in order of preference: above, right, below, left, then the four diagonal
            // places. The first free one wins, so earlier marks choose before later ones.
            for (const QPointF& corner :
                 {QPointF(left, above), QPointF(right, middle), QPointF(left, below), QPointF(before, middle),
                  QPointF(right, above), QPointF(right, below), QPointF(before, below), QPointF(before, above)}) {
                const QRectF rect(corner, size);
                const auto isTaken = [&](const QRectF& a) { return a.intersects(rect); };
                const auto isCrossed = [&](const QLineF& a) { return Crosses(a, rect); };
                // The number must lie wholly inside the clip rectangle, or it would be painted cut
                // off.
                if (!QRectF(clipRect()).contains(rect) || std::ranges::any_of(taken, isTaken) ||
                    std::ranges::any_of(lines, isCrossed))
                    continue;
                aPainter->drawText(rect, Qt::AlignCenter, text);
                taken += rect;
                break;
            }
        }
    }
};

// An item registers with its plot on construction and is deleted by it, so fMarks needs no
// destructor here.
TMotorDiagram::TMotorDiagram(QWidget* aPanel) : TADiagram(aPanel), fMarks(new TMarks(this)) {
    for (int i = 0; i < 4; ++i) AddCurve(yAxis);
}

void TMotorDiagram::DrawDiagram(bool) {
    const QString torque = TUnitsOfMeasure::ReadDefaultUnitOfQty(QtyTorque);
    SetAxis(*xAxis, TUnitsOfMeasure::UpdateDefaultUnitOfQty(QtyAngularSpeed), Qt::black, true);
    SetAxis(*yAxis, u"M [%1]"_s.arg(torque), Qt::black, true);
    const double speedFactor = TUnitsOfMeasure::ReadFactorForDefaultUnitOfQty(QtyAngularSpeed);
    const double torqueFactor = TUnitsOfMeasure::ReadFactorForDefaultUnitOfQty(QtyTorque);

    QVector<QCPGraphData> peak, nominal, steps, effective;
    // With fewer than three points there is no curve to draw; both torque graphs are then emptied
    // and left out of the layout.
    if (PlotData.Curve.size() >= 3)
        for (const auto& point : PlotData.Curve) {
            peak.append({point.Drehzahl * speedFactor, point.Torque * torqueFactor});
            nominal.append({point.Drehzahl * speedFactor, point.M_Nenn_Res * torqueFactor});
        }
    fMarks->Marks.clear();
    const auto rounded = [](double aValue, double aDigits) {
        return RoundHalfAwayFromZero(aValue * aDigits) / aDigits;
    };
    for (int i = 0; i < int(Steps.size()); ++i) {
        if (!gUserSelected_Input->SelMpStepsTorqueSpeedDiagram.contains(i)) continue;
        const QPointF values(Steps[size_t(i)].Speed * speedFactor, Steps[size_t(i)].Torque * torqueFactor);
        // Speed is compared in whole numbers and torque with three decimals, in the units shown.
        // Steps at 1499.6 and 1500.3 with torques 2.0004 and 1.9996 both become 1500 and 2, so
        // they share one mark.
        const QPointF shown(rounded(values.x(), 1), rounded(values.y(), 1000));
        auto mark = std::ranges::find(fMarks->Marks, shown, &TMarks::TMark::Shown);
        if (mark == fMarks->Marks.end()) {
            // The mark stays at the exact values of its first step. insert() may move the vector,
            // so its result replaces the iterator.
            mark = fMarks->Marks.insert(mark, {values, shown, {}});
            steps.append({values.x(), values.y()});
        }
        // The selection counts steps from 0, the numbers in the diagram from 1.
        mark->Steps += QString::number(i + 1);
    }
    if (Effective) effective.append({Effective->Speed * speedFactor, Effective->Torque * torqueFactor});

    const auto scatter = [&](QCPScatterStyle::ScatterShape aShape, QColor aColor) {
        return QCPScatterStyle(aShape, QPen(aColor, 1.5 * Zoomfactor()), Qt::NoBrush, 7 * Zoomfactor());
    };
    // Points refers to the local vectors above, which have to outlive this table. Entry i goes to
    // graph(i).
    const struct {
        const char* Name;
        const QVector<QCPGraphData>& Points;
        QPen Line;
        QCPScatterStyle Mark;
    } curves[] = {{"~TopMoment", peak, Pen(cRed), {}},
                  {"~RatedMoment", nominal, Pen(Qt::blue, Qt::DashLine), {}},
                  {"~Step", steps, Qt::NoPen, scatter(QCPScatterStyle::ssCircle, cRed)},
                  {"~MomentEffective", effective, Qt::NoPen, scatter(QCPScatterStyle::ssPlusCircle, Qt::blue)}};
    double speedMax = 0, torqueMax = 0;
    QList<QCPGraph*> shown;
    for (int i = 0; const auto& curve : curves) {
        QCPGraph& line = *graph(i++);
        line.setName(gTranslateEngine->Translate(QString::fromLatin1(curve.Name)));
        line.setPen(curve.Line);
        line.setScatterStyle(curve.Mark);
        // Without the flag for sorted data the container sorts by speed, which the steps need:
        // they arrive in the order of the motion.
        line.data()->set(curve.Points);
        if (!curve.Points.isEmpty()) shown += &line;
        for (const auto& point : curve.Points) {
            speedMax = qMax(speedMax, point.key);
            torqueMax = qMax(torqueMax, point.value);
        }
    }
    SetLayout(shown);
    // With nothing above zero the previous range stays, since a range from 0 to 0 could not be
    // drawn.
    if (speedMax > 0) xAxis->setRange(0, FullTicks(*xAxis, speedMax));
    if (torqueMax > 0) yAxis->setRange(0, FullTicks(*yAxis, torqueMax));
    // Handed over before the replot, which is queued and calls TMarks::draw() later.
    fMarks->Font = Font();
    fMarks->Color = cRed;
    replot(rpQueuedRefresh);
}

void TMotorDiagram::mouseMoveEvent(QMouseEvent* aEvent) {
    const QPoint at = aEvent->position().toPoint();
    ShowCursorValues(MouseInDiagram(at) ? std::optional(at) : std::nullopt);
}

// Divides by the factors that DrawDiagram() multiplied with, so the receiver gets SI units
// whatever the axes show. Outside the diagram it gets nullopt and can clear its display.
void TMotorDiagram::ShowCursorValues(std::optional<QPoint> aAt) {
    SetCursorLines(aAt.value_or(QPoint()), aAt.has_value(), true);
    if (!aAt) return Raise(OnCursor, std::nullopt), void();
    Raise(OnCursor, TOperatingPoint{
                        xAxis->pixelToCoord(aAt->x()) / TUnitsOfMeasure::ReadFactorForDefaultUnitOfQty(QtyAngularSpeed),
                        yAxis->pixelToCoord(aAt->y()) / TUnitsOfMeasure::ReadFactorForDefaultUnitOfQty(QtyTorque)});
}
