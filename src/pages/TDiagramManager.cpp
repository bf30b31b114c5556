/*
 * Creates the diagrams inside the panels of the pages, has them drawn and shows their figures in
 * the labels and the grid around them. SelectDiagramType picks the diagram by two things that must
 * agree: the type in gDiagramStrg and the class of the frame in gMainFrame or gSubFrame. A diagram
 * is made once per panel and reused afterwards, with its handlers attached at that first time. The
 * steps chosen for the torque-speed diagram live in gUserSelected_Input, so grid and diagram work
 * on the same set.
 */
#include "pages/TDiagramManager.h"

#include "core/TUnitsOfMeasure.h"
#include "diagrams/TDiagramStrg.h"
#include "diagrams/TMotionDiagram.h"
#include "diagrams/TMotorDiagram.h"
#include "interfaces/IVelmora.h"
#include "model/ModelFunctions.h"
#include "model/TUserSelected.h"
#include "model/TUserSettingsMgr.h"
#include "views/DetailsFrames.h"
#include "views/InputFrames.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;
using enum TDiagramTypes;

// The diagram of a panel; made when it is asked for first.
template<class D>
static D& DiagramIn(TVantoPanel& aPanel, const std::function<void(D&)>& aMade = {}) {
    // A panel keeps one class of diagram for its lifetime: asking for another class later makes
    // this cast throw std::bad_cast.
    if (auto* diagram = aPanel.findChild<QCustomPlot*>()) return dynamic_cast<D&>(*diagram);
    auto* diagram = new D(&aPanel);  // the panel owns it
    // Runs only for a new diagram, so handlers set here aren't attached again with each drawing.
    if (aMade) aMade(*diagram);
    diagram->SetSpokenName(TranslateCapitalized(diagram->spokenKey));
    diagram->SetZoomfactor(aPanel.Zoomfactor());
    diagram->show();
    return *diagram;
}

// ---- torque over speed

static void ShowSelectedSteps(TVantoGrid& aGrid) {
    // Row 0 holds the captions, so row 1 is step 0 and row 3 is step 2. The same offset applies in
    // SelectSteps.
    for (int row = 1; row < aGrid.RowCount(); ++row)
        aGrid.SetCheckboxChecked(0, row, gUserSelected_Input->SelMpStepsTorqueSpeedDiagram.contains(row - 1));
}

// A check box adds or removes its step; anywhere else in the row the step is chosen alone.
static void SelectSteps(TVantoGrid& aGrid) {
    // Edited in place: the set is emptied and rebuilt from the grid, so no step that has left the
    // grid can stay in it.
    auto& steps = gUserSelected_Input->SelMpStepsTorqueSpeedDiagram;
    steps.clear();
    // In column 0 the boxes of all rows count, in any other column just the selected row. With
    // steps 0 and 2 ticked, a click on the number in row 2 leaves step 1 alone, and the boxes are
    // then set to match.
    for (int row = 1; row < aGrid.RowCount(); ++row)
        if (aGrid.SelectedCol == 0 ? aGrid.GetCheckboxValue(0, row) : row == aGrid.SelectedRow()) steps.insert(row - 1);
    ShowSelectedSteps(aGrid);
}

// Writes one row per operating point below the captions. Column 0 has the check box, so the values
// start in column 1 and must keep the order of the captions. Without steps only the caption row
// remains.
static void FillStepGrid(TVantoGrid& aGrid, const std::vector<TOperatingPoint>& aSteps) {
    aGrid.SetRowCount(int(aSteps.size()) + 1);
    const QString captions[] = {{},
                                TranslateCapitalized(u"~No"_s),
                                u"n [%1]"_s.arg(TUnitsOfMeasure::ReadDefaultUnitOfQty(QtyAngularSpeed)),
                                u"M_max [%1]"_s.arg(TUnitsOfMeasure::ReadDefaultUnitOfQty(QtyTorque))};
    for (int column = 0; const auto& caption : captions)
        aGrid.SetCellObject(column++, 0, {.Text = caption, .TextAlignment = Qt::AlignCenter});
    for (int row = 1; const auto& step : aSteps) {
        aGrid.SetCellObject(0, row, {.TextAlignment = Qt::AlignCenter, .CheckboxExists = true});
        const QString values[] = {QString::number(row),
                                  TUnitsOfMeasure::FloatToStrStdValue(QtyAngularSpeed, step.Speed),
                                  TUnitsOfMeasure::FloatToStrExactValue(QtyTorque, 3, step.Torque)};
        for (int column = 1; const auto& value : values)
            aGrid.SetCellObject(column++, row, {.Text = value, .TextAlignment = Qt::AlignRight});
        ++row;
    }
    // The cells have just been written anew, so their boxes are ticked from the stored selection.
    ShowSelectedSteps(aGrid);
}

// Shows the figures for the point under the cursor. Without a point the labels are hidden, and the
// function returns before the empty optional is read.
static void ShowCursorValues(TFrameTorqueSpeedDiagram& aFrame, const TMotorDiagram& aDiagram,
                             const std::optional<TOperatingPoint>& aAt) {
    for (QWidget* widget :
         std::initializer_list<QWidget*>{&aFrame.lbRotary, &aFrame.lbrotaryValue, &aFrame.lbTorque,
                                         &aFrame.lbTorqueValue, &aFrame.lbTorque_cont, &aFrame.edTorque_cont_Value})
        widget->setVisible(aAt.has_value());
    // The RMS labels also need an effective point in the diagram.
    for (auto* label : {&aFrame.lbRMS, &aFrame.lbRmsValue}) label->setVisible(aAt && aDiagram.Effective);
    if (!aAt) return;
    const auto torques = aDiagram.PlotData.TorquesAt(aAt->Speed);
    const auto torque = [](double a) { return TUnitsOfMeasure::FloatToStrExactValueAndQty(QtyTorque, 2, a); };
    aFrame.lbrotaryValue.SetCaption(ValueText(QtyAngularSpeed, aAt->Speed));
    // This is the torque of the point itself, whereas the two captions below take the torques of
    // the curves at its speed.
    aFrame.edTorque_cont_Value.SetCaption(ValueText(QtyTorque, aAt->Torque));
    aFrame.lbTorqueValue.SetCaption(torque(torques.Torque));
    aFrame.lbRmsValue.SetCaption(torque(torques.M_Nenn_Res));
}

static void DrawMotorDiagram(TFrameTorqueSpeedDiagram& aFrame) {
    // The handlers keep references to the frame and the diagram. That holds because the diagram
    // belongs to a panel of this very frame.
    auto& diagram = DiagramIn<TMotorDiagram>(aFrame.pnlBlueBGTorqueSpeedDiagram, [&](TMotorDiagram& a) {
        a.OnCursor = [&](auto aAt) { ShowCursorValues(aFrame, a, aAt); };
        aFrame.GridMpSteps.OnExecuteCellSelect = [&] {
            SelectSteps(aFrame.GridMpSteps);
            a.DrawDiagram(false);
        };
    });
    // Drawing comes first, as the grid and the legend read Steps and Effective from the diagram
    // afterwards.
    gDiagramStrg->DrawMotorDiagram(diagram);
    FillStepGrid(aFrame.GridMpSteps, diagram.Steps);
    const auto& effective = diagram.Effective;
    for (QWidget* widget : std::initializer_list<QWidget*>{&aFrame.lbRMSxLegend, &aFrame.lbRmsXValue,
                                                           &aFrame.lbRMSyLegend, &aFrame.lbRmsYValue})
        widget->setVisible(effective.has_value());
    // The legend is hidden by now, and the optional must not be dereferenced when empty.
    if (!effective) return;
    aFrame.lbRmsXValue.SetCaption(ValueText(QtyAngularSpeed, effective->Speed));
    aFrame.lbRmsYValue.SetCaption(TUnitsOfMeasure::FloatToStrExactValueAndQty(QtyTorque, 3, effective->Torque));
}

// ---- all diagrams

void TDiagramManager::SelectDiagramType() {
    if (!gVelmora->DrawDiagram_Allowed()) return;
    const auto type = gDiagramStrg->DiagramType;
    if (auto* page = dynamic_cast<TFrameMainMotionProfile*>(gMainFrame.data()); page && type == DiagramEditMp) {
        auto& diagram = DiagramIn<TMotionDiagram>(page->PanelBlock_12, [](auto& a) { a.help = {23}; });
        // The diagram is visible only if the edited step could be calculated; the result is asked
        // anew each time, so it can reappear.
        diagram.setVisible(diagram.PlotData.CalcEditedStep());
        diagram.DrawDiagram(false);
    }
    if (auto* page = dynamic_cast<TFrameResultDiagram*>(gSubFrame.data()); page && type == DiagramResMpAllSteps) {
        gDiagramStrg->DrawMotionDiagram(
            DiagramIn<TMotionDiagram>(page->pnlBlueBGResultDiagram, [](auto& a) { a.EnableMouse(); }),
            gUserSelected_Input->SelMpStepsResMotionDiagram);
        // An empty list clears the figures of the previous drawing and gives the labels their
        // colours.
        RefreshDiagramCursorValue({});
    }
    if (auto* page = dynamic_cast<TFrameTorqueSpeedDiagram*>(gSubFrame.data()); page && type == DiagramResultMotor)
        DrawMotorDiagram(*page);
}

void TDiagramManager::RefreshDiagramLayout() {
    if (!gMainFrame) return;
    // The search also covers nested children. Every plot found has to be a TADiagram, otherwise
    // the cast to a reference throws.
    for (auto* diagram : gMainFrame->findChildren<QCustomPlot*>()) dynamic_cast<TADiagram&>(*diagram).DrawDiagram(true);
    RefreshDiagramCursorValue({});  // their colours
}

// Expects the values in the order of the rows below: displacement, speed, acceleration, time. A
// shorter list is allowed, as value() gives an empty string past the end. Nothing happens while
// another sub-frame is shown.
void TDiagramManager::RefreshDiagramCursorValue(const QStringList& aValues) {
    auto* frame = dynamic_cast<TFrameResultDiagram*>(gSubFrame.data());
    if (!frame) return;
    const struct {
        TVantoLabel &Caption, &Value;
        int Color;
    } rows[] = {{frame->lbDisplacementDiagram, frame->lbDisplacementValue, gUserSettingsMgr->ZdHubColor()},
                {frame->lbSpeedDiagram, frame->lbSpeedValue, gUserSettingsMgr->ZdSpeedColor()},
                {frame->lbAccelerationDiagram, frame->lbAccelerationValue, gUserSettingsMgr->ZdAccelerationColor()},
                {frame->lbTimeDiagram, frame->lbTimeValue, gUserSettingsMgr->ZdTimeColor()}};
    for (int i = 0; const auto& row : rows) {
        // The stored colour has red in its lowest byte, so it is converted before QColor takes it.
        for (auto* label : {&row.Caption, &row.Value}) label->SetFontColor(QColor::fromRgb(ColorToARGB(row.Color)));
        row.Value.SetCaption(aValues.value(i++));
    }
}
