// Writes pictures of all controls in their states: gallery [folder]. Look at them after every change of a control.
#include <QAbstractItemView>
#include <QApplication>
#include <QDir>
#include <QPainter>
#include <memory>

#include "controls/TRbCbButtonList.h"
#include "controls/TStringGridEx.h"
#include "controls/TVantoButton.h"
#include "controls/TVantoComboBox.h"
#include "controls/TVantoEdit.h"
#include "controls/TVantoGrid.h"
#include "controls/TVantoLabel.h"
#include "controls/TVantoPanel.h"
#include "controls/TVantoProgressbar.h"
#include "controls/TVantoShapeEx.h"
#include "controls/TVantoTabSet2008.h"
#include "controls/VantoWidgets.h"

namespace {

// Draws a stand-alone sample, so the gallery needs no picture from a database: a grey rail with a
// blue slide on it. The slide is centred (112 + 96 / 2 = 160, half of 320) and ends at 46 + 46 =
// 92, where the rail begins.
QPixmap AxisPicture() {
    QPixmap picture(320, 150);
    // A new QPixmap has undefined contents, so it must be filled before anything is drawn.
    // Transparent lets the background of the control show through.
    picture.fill(Qt::transparent);
    QPainter painter(&picture);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(QPen(QColor(90, 105, 120), 4));
    painter.setBrush(QColor(228, 234, 240));
    painter.drawRect(6, 92, 308, 34);
    painter.setBrush(cBlue);
    painter.drawRect(112, 46, 96, 46);
    return picture;
}

// Base of the sheets: a white window background, which child widgets inherit as long as they set
// no palette of their own.
struct TSheet : QWidget {
    TSheet() {
        QPalette white = palette();
        white.setColor(QPalette::Window, cWhite);
        setPalette(white);
    }
};

// Rows as on the input pages.
struct TRowsSheet : TSheet {
    // Members are constructed in the order in which they are declared, so a panel has to stand
    // above the controls that name it as their parent.
    VANTO(TVantoTabSet2008, tabs, *this, {10, 6, 976, 28}, TVantoTabSet2008::Main);
    VANTO(TVantoLabel, title, *this, "System parameters", TVantoLabel::Title, {275, 52});
    VANTO(TVantoShapePanel, hints, *this, {10, 85, 250, 465});
    VANTO(TVantoLabel, hintsCaption, hints, "Hints", TVantoLabel::Heading);
    VANTO(TVantoRichEdit, hintsText, hints, {10, 40, 230, 415});
    // The ground holds the two blocks: 5 + 352 = 357, a gap of 5, then 362 + 352 = 714 of 720. It
    // starts 5 to the right of the hints, which end at 260, and has the same height.
    VANTO(TVantoPanel, ground, *this, {265, 85, 720, 465}, cLightBlue);
    VANTO(TVantoShapePanel, block1, ground, {5, 5, 352, 455});
    VANTO(TVantoLabel, heading1, block1, "Necessary inputs", TVantoLabel::Heading);
    VANTO(TVantoLabel, lbType, block1, "Selection, axis type", TVantoLabel::Section);
    VANTO(TVantoShapeEx, lineType, block1);
    VANTO(TVantoRadioButtonList, rbType, block1, {"Gantry axis", "Cantilever axis"}, {60}, 30);
    VANTO(TVantoCheckListBox, clbGuide, block1, {"with guide"}, {59});
    VANTO(TVantoLabel, lbPosition, block1, "Mounting position", TVantoLabel::Section);
    VANTO(TVantoRadioButtonList, rbPosition, block1,
          {"Horizontal", "Vertical (+90° start position = bottom)", "Vertical (-90° start position = top)",
           "User-defined"},
          {41});
    VANTO(TVantoImage, imgPosition, block1);
    VANTO(TVantoEdit, edPosition, block1, "°", 0, {41});
    VANTO(TVantoLabel, lbLoad, block1, "Axis", TVantoLabel::Section);
    VANTO(TVantoLabel, lbMass, block1, "Moved mass");
    VANTO(TVantoEdit, edMass, block1, "kg", 3, {42, 44});
    VANTO(TVantoLabel, lbForce, block1, "Additional force (in the direction of the movement, with sign)");
    VANTO(TVantoEdit, edForce, block1, "N", 1, {42, 44});
    VANTO(TVantoLabel, lbAccuracy, block1, "Repetition accuracy");
    VANTO(TVantoLabel, lbAccuracyExt, block1, "+/-", TVantoLabel::Sign);
    VANTO(TVantoEdit, edAccuracy, block1, "mm", 3, {42, 44});
    VANTO(TVantoShapePanel, block2, ground, {362, 5, 352, 455});
    VANTO(TVantoLabel, heading2, block2, "Optional inputs", TVantoLabel::Heading);
    VANTO(TVantoLabel, lbTechnology, block2, "Axis technology", TVantoLabel::Section);
    VANTO(TVantoCheckListBox, cbTechnology, block2, {"Toothed belt\n0.420 .. 0.655 s", "Spindle\n0.880 .. 1.920 s"},
          {61}, 30);
    VANTO(TVantoLabel, lbVoltage, block2, "Supply voltage", TVantoLabel::Section);
    VANTO(TVantoCheckListBox, cbVoltage, block2, {"Single-phase", "Three-phase"});
    VANTO(TVantoEdit, edSingle, block2, "VAC", 0);
    VANTO(TVantoEdit, edThree, block2, "VAC", 0);
    VANTO(TVantoLabel, lbCable, block2, "Cable length");
    VANTO(TVantoComboBox, comboCable, block2, {"1.5", "2.5", "5"});
    VANTO(TVantoLabel, lbLength, block2, "Required stroke reserve (both sides)");
    VANTO(TVantoEdit, edLength, block2, "mm", 1);
    VANTO(TVantoLabel, lbInertia, block2, "Mass moment of inertia");
    VANTO(TVantoSpeedButton, btInertia, block2);
    VANTO(TVantoEdit, edInertia, block2, "kgcm²", 3);
    VANTO(TVantoLabel, lbCycles, block2, "Number of cycles");
    VANTO(TVantoEdit, edCycles, block2, "", 0);
    VANTO(TVantoLabel, lbSpeed, block2, "Max. speed");
    VANTO(TVantoLabel, lbValueSpeed, block2, "1.250", TVantoLabel::Value);
    VANTO(TVantoLabel, lbUnitSpeed, block2, "m/s", TVantoLabel::Unit);
    VANTO(TVantoLabel, lbXSpeed, block2, "X", TVantoLabel::Sign);
    VANTO(TVantoLabel, lbLoadFactor, block2, "Load factor of the axis");
    VANTO(TVantoProgressbar, pbLoadFactor, block2);
    VANTO(TVantoButton, btReset, block2, "Default");

    // Puts the controls into different states side by side, so that one picture shows, for
    // example, a highlighted edit next to an ordinary one.
    TRowsSheet() {
        resize(1000, 560);
        tabs.UpdatePages({"Application", "System parameters", "Selection filter", "Guide", "Motion profile", "Results",
                          "Details", "Parts list", "Project data"});
        tabs.DisablePages({6, 7});
        // Counted from 0, this is the tab whose name the title repeats.
        tabs.SetTabIndex(1);
        rbType.SetValue(0, true);
        // Both lists have exactly two items. The two items of cbTechnology are given different
        // flags on purpose, and below the first is set while the second is disabled.
        for (int i : {0, 1}) {
            rbType.GetItem(i)->SetBmp(AxisPicture());
            cbTechnology.GetItem(i)->SetBmp(AxisPicture());
            cbTechnology.ExistPanelsShow(i, i == 0);
        }
        cbTechnology.SetValue(0, true);
        cbTechnology.ItemEnabled(1, false);
        clbGuide.SetValue(0, true);
        rbPosition.SetValue(3, true);
        imgPosition.SetPicture(AxisPicture());
        edPosition.SetValue(30);
        // Finds the widgets at any depth. The cast leaves out plain Qt widgets, which are no
        // TVantoControl. The texts above are already readable, so the function returns each as it
        // is and no translation engine is needed.
        for (auto* widget : findChildren<QWidget*>())
            if (auto* control = dynamic_cast<TVantoControl*>(widget))
                control->Translate([](const QString& aText, bool, int) { return aText; });
        edSingle.rowItem = 0;
        edSingle.SetValue(230);
        edThree.SetValue(400);
        edMass.SetValue(12.5);
        // Set by hand, as no mouse is over the sheet when it is grabbed.
        edMass.Highlight(true);
        edForce.SetValue(0);
        edAccuracy.SetValue(0.002);
        // The mark is switched on directly and doesn't depend on the number beside it.
        edAccuracy.SetInvalidInput(true);
        edLength.SetScrollActive(true);
        edLength.SetValue(12.5);
        // Seven digits, to show how a long number fits into the edit.
        edCycles.SetValue(1200000);
        comboCable.SetItemIndex(1);
        pbLoadFactor.SetMaxPos(100);
        pbLoadFactor.SetPosition(64);
        lbXSpeed.SetFontColor(cRed);
        hintsText.SetText(
            "Maximum moved mass\n\nThe mass that the axis moves, without its own slide. The sum of all loads "
            "counts, also of those that are picked up on the way.\n\n0 kg … 300 kg");
    }
};

// One column for each state.
struct TStatesSheet : TSheet {
    // The value of a state is its column, and Count, being last, is the number of columns. The
    // names in the constructor have to follow the same order.
    enum State { Normal, Hover, Focus, Invalid, ReadOnly, Disabled, Count };
    // These two are members with the sheet as parent. They are destroyed before the QWidget part
    // of the sheet and leave its list of children by then, so they aren't deleted twice. The
    // controls made with new have no other owner than their parent.
    TVantoTabSet2008 sub{"sub", *this, {10, 330, 520, 25}}, narrow{"narrow", *this, {10, 370, 300, 25}};
    // Controls to be pictured with the focus. Save() gives it to them one after the other, in this
    // order.
    QList<QWidget*> focused;

    // Creates a control in the column of its state and returns it for further settings. The extra
    // arguments go between the parent and the place, so the constructor of C must take them in
    // that order. Columns are 150 apart: Disabled is 5 and starts at 760, and a width of 126 ends
    // at 886 of the sheet's 910.
    template<class C, class... A>
    C& Add(State aState, int aY, int aWidth, int aHeight, A&&... a) {
        auto* control = new C("control", *this, std::forward<A>(a)..., Place{10 + 150 * aState, aY, aWidth, aHeight});
        // There is no real mouse, so the attribute that Qt itself sets on entering a widget is set
        // here. Highlight() is called as well, for what the control does on its own.
        control->setAttribute(Qt::WA_UnderMouse, aState == Hover);
        if (aState == Hover) control->Highlight(true);
        // Only noted here: the focus can't be given until the sheet is shown.
        if (aState == Focus) focused << control;
        control->setEnabled(aState != Disabled);
        return *control;
    }
    TStatesSheet() {
        resize(910, 560);
        const char* const names[] = {"normal", "mouse over", "focus", "invalid", "read-only", "disabled"};
        // Each pass fills one column from top to bottom. States that a control isn't given here,
        // such as invalid for the free text or read-only for the combo box, leave it looking
        // normal in that column.
        for (int i = 0; i < Count; ++i) {
            const auto state = State(i);
            (new TVantoLabel("lb", *this, "", TVantoLabel::Section, {10 + 150 * i, 8, 130, 18}))->SetCaption(names[i]);
            // The empty list needs its type written out, because a bare {} can't be deduced for
            // the forwarded arguments of Add().
            auto& edit = Add<TVantoEdit>(state, 40, 126, 22, "mm", 3, QList<THelpMsg>{});
            edit.SetValue(1250.5);
            edit.SetInvalidInput(state == Invalid);
            edit.SetReadOnly(state == ReadOnly);
            auto& steps = Add<TVantoEdit>(state, 68, 126, 22, "m/s", 3, QList<THelpMsg>{});
            steps.SetScrollActive(true);
            steps.SetValue(2.5);
            steps.SetInvalidInput(state == Invalid);
            steps.SetReadOnly(state == ReadOnly);
            auto& text = Add<TVantoEdit>(state, 96, 126, 22, "", TVantoEdit::FreeText, QList<THelpMsg>{});
            text.SetText("free text");
            text.SetReadOnly(state == ReadOnly);
            auto& combo = Add<TVantoComboBox>(state, 124, 126, 22, QStringList{"one", "two"}, QList<THelpMsg>{});
            combo.SetItemIndex(0);
            combo.SetInvalidInput(state == Invalid);
            Add<TVantoButton>(state, 152, 126, 22, "Default").setText("Default");
            // A long text on a button of 36 instead of 22 in height, to show how it is broken into
            // lines.
            Add<TVantoButton>(state, 180, 126, 36, "").setText("Filter view of all the results");
            // Off and on stand 20 apart: radio buttons at 224 and 244, check boxes at 264 and 284.
            // The last ends at 304, above the tabs at 330.
            for (const bool on : {false, true}) {
                Add<TVantoRadioButton>(state, 224 + 20 * on, 126, 20, "Radio button").SetIsChecked(on);
                Add<TVantoCheckbox>(state, 264 + 20 * on, 126, 20, "Check box").SetIsChecked(on);
            }
        }
        sub.UpdatePages({"Axis", "Motor", "Gear", "Controller"}, {true, true, false, true});
        sub.SetTabIndex(0);
        // Five tabs in a width of 300, against four in 520 above. The middle one is selected, so
        // there are others on both sides of it.
        narrow.UpdatePages({"Diagrams", "Motor diagram", "Dynamic data", "Product data axis", "Product data motor"});
        narrow.SetTabIndex(2);
        int x = 10;
        // The values cover empty, full and one beyond the maximum of 100. The maximum is set
        // before the position.
        for (const int value : {0, 30, 64, 100, 120}) {
            auto* bar = new TVantoProgressbar("pb", *this, {x, 410, 126, 18});
            bar->SetMaxPos(100);
            bar->SetPosition(value);
            x += 150;
        }
        // The group box is the parent of the controls that follow, and they are given no place of
        // their own.
        auto* box = new TVantoGroupBox("gb", *this, "", {10, 440, 280, 110});
        box->SetCaption("Diagram");
        (new TVantoCheckListBox("cb", *box, {"Show grid lines"}))->SetValue(0, true);
        (new TVantoLabel("lb", *box))->SetCaption("Ticks");
        new TVantoSpinEdit("sp", *box, 2, 10);
        (new TVantoLabel("lb", *box))->SetCaption("Colour");
        (new TVantoColorBox("cl", *box))->SetSelected(cBlue);
        auto* list = new TVantoListBox("list", *this, {310, 440, 180, 110});
        list->SetItems(
            {"Version 1.0.0", "Version 1.1.0", "Version 1.2.0", "Version 1.3.0", "Version 1.4.0", "Version 2"});
        list->SetItemIndex(1);
        // Starts without items and gets them one by one, which tests AddItem(). The value is set
        // afterwards, when item 1 exists.
        auto* scrolling = new TVantoRadioButtonList("rb", *this, {}, {}, 20, {510, 440, 180, 110});
        for (const char* language : {"Deutsch", "English", "Español", "Français", "Italiano", "Svenska", "Türkçe"})
            scrolling->AddItem(language);
        scrolling->SetValue(1, true);
        // A text field for input, hence not read-only. It joins the controls with focus after all
        // those of the columns.
        auto* remarks = new TVantoRichEdit("remarks", *this, {710, 495, 180, 55});
        remarks->SetReadOnly(false);
        remarks->SetText("Remarks to the project");
        focused << remarks;
        auto* memo = new TVantoMemo("memo", *this, {710, 440, 180, 50});
        memo->SetText("Step 2: the speed can't be reached on this distance. Raise the acceleration or the distance.");
    }
};

struct TGridsSheet : TSheet {
    // The 14 widths add up to 960, 15 less than the width of the grid.
    VANTO(TVantoGrid, results, *this, {25, 25, 35, 130, 45, 70, 110, 60, 55, 85, 85, 85, 85, 65}, {10, 10, 975, 240});
    VANTO(TVantoGrid, details, *this, {260, 90, 90, 90}, {10, 260, 540, 180});
    VANTO(TStringGridEx, matrix, *this, {100, 120, 20, 20, 20, 20, 20}, {570, 260, 330, 180});

    TGridsSheet() {
        resize(995, 450);
        // One head for each column of results, in the same order. The first two are empty, as
        // these columns hold the check box and the warning picture.
        const QStringList heads{"",     "",     "No",   "Axis",  "Size",  "Guide",      "Motor",
                                "Size", "Gear", "Axis", "Guide", "Motor", "Controller", "Time"};
        // Row 0 is the head, which leaves 39 rows of data, far more than a height of 240 shows at
        // once.
        results.SetRowCount(40);
        results.ShowSelectedRow = results.SortArrow_Show = true;
        results.SetSelectedRow(3);
        QPixmap warning(32, 32);
        warning.fill(Qt::transparent);
        QPainter painter(&warning);
        painter.setRenderHint(QPainter::Antialiasing);
        painter.setBrush(QColor(255, 200, 0));
        painter.drawPolygon(QPolygon{{16, 3}, {30, 29}, {2, 29}});
        // Painting must be finished before the pixmap is handed over.
        painter.end();
        results.AddPicture(warning);
        for (int c = 0; c < heads.size(); ++c)
            results.SetCellObject(
                c, 0,
                {.Text = heads[c], .TextAlignment = c == 3 || c == 5 || c == 6 ? Qt::AlignLeft : Qt::AlignHCenter});
        // Starts at 1 to spare the heads. The check box is set in each third row and the picture
        // appears in rows 2, 6, 10 and so on, so row 6 has both and row 3, the selected one, is
        // checked.
        for (int r = 1; r < results.RowCount(); ++r) {
            results.SetCellObject(0, r, {.CheckboxExists = true, .CheckboxChecked = r % 3 == 0});
            if (r % 4 == 2) results.SetPicture(1, r, 0, cWhite);
            results.SetCellObject(2, r, {.Text = QString::number(r), .TextAlignment = Qt::AlignHCenter});
            results.SetCellObject(3, r, {.Text = "Toothed belt TB-G"});
            results.SetCellObject(4, r, {.Text = "70", .TextAlignment = Qt::AlignHCenter});
            results.SetCellObject(5, r, {.Text = "Roller"});
            results.SetCellObject(6, r, {.Text = "Servo AC, compact"});
            results.SetCellObject(7, r, {.Text = "60", .TextAlignment = Qt::AlignHCenter});
            results.SetCellObject(8, r, {.Text = "3:1", .TextAlignment = Qt::AlignHCenter});
            // The formula scatters the bars between 0 and 1.24, so some pass 100 percent: row 1 in
            // column 9 gives 63 % 125, thus 0.63, and row 3 in column 11 gives 231 % 125 = 106,
            // thus 1.06.
            for (int c = 9; c < 13; ++c)
                results.SetCellObject(
                    c, r, {.ProzBar = true, .ProzValue = (r * c * 7 % 125) / 100.0, .Percent100Color = cRed});
            results.SetCellObject(13, r, {.Text = "0.655", .TextAlignment = Qt::AlignRight});
        }
        details.SetRowCount(9);
        // Leaves room for the heads of two lines, such as "Step" above "1".
        details.SetFixedRowHeight(30);
        details.InterlineTitleRow = 4;
        details.InterlineTitleText = QStringList{"Motor", "Step 1 to 3"};
        // Column 0 holds the names and row 0 the heads, the rest the same number. Row 2 is red in
        // all columns, and column 1 alone has a Boxline.
        for (int c = 0; c < 4; ++c)
            for (int r = 0; r < 9; ++r)
                details.SetCellObject(c, r,
                                      {.Text = r ? (c ? "12.5" : "Max. speed") : (c ? "Step\n1" : "Load"),
                                       .TextAlignment = c ? Qt::AlignRight : Qt::AlignLeft,
                                       .FontColor = r == 2 ? cRed : QColor(Qt::black),
                                       .Boxline = c == 1 ? 1 : 0});
        matrix.SetRowCount(9);
        matrix.SetFixedRows(1);
        // Paints the whole cell itself. Row 0 and the first two columns are white. Elsewhere the
        // sum of column and row decides, which gives diagonals: column 2 in row 1 has the sum 3
        // and is blue, column 3 in row 1 has 4 and gets cSelectedStep.
        matrix.OnDrawCell = [](QPainter& aPainter, int aCol, int aRow, const QRect& aRect) {
            aPainter.fillRect(aRect, aRow && aCol > 1 ? (aCol + aRow) % 3 ? cSelectedStep : cBlue : cWhite);
            aPainter.setPen(cSilver);
            // The lines fall one pixel outside the cell on each side, as drawRect() puts the right
            // one at left + width: a cell from 100 with a width of 20 gets lines at 99 and 120.
            aPainter.drawRect(aRect.adjusted(-1, -1, 0, 0));
            aPainter.setPen(Qt::black);
            // Text appears only in the head and the first two columns. The head counts in tens,
            // from 0 to 60.
            if (aCol < 2 || !aRow)
                aPainter.drawText(aRect.adjusted(4, 0, 0, 0), Qt::AlignVCenter,
                                  aRow ? "TB-G" : QString::number(aCol * 10));
        };
    }
};

// Saves a widget just as it is now shown. qFatal() ends the program, so a missing picture can't go
// unnoticed.
void Grab(QWidget& aWidget, const QString& aFile) {
    if (!aWidget.grab().save(aFile)) qFatal("%s can't be written", qUtf8Printable(aFile));
}

// Saves a sheet at both zoom factors, as "rows-1.png" and "rows-1.5.png" for instance. The widgets
// in aFocused must be direct children of the sheet, because pos() counts from the parent and is
// used as the place in the picture.
void Save(QWidget& aSheet, const QString& aName, const QList<QWidget*>& aFocused = {}) {
    // The size at zoom 1, read once, so that each factor applies to it and not to the size left by
    // the pass before.
    const QSize size = aSheet.size();
    for (const double zoom : {1.0, 1.5}) {
        aSheet.resize(size * zoom);
        gResizeBroker.SetMessage(zoom);
        aSheet.show();
        // Layout and painting have to be done before the sheet is grabbed.
        QCoreApplication::processEvents();
        QPixmap picture = aSheet.grab();
        QPainter painter(&picture);
        for (auto* widget : aFocused) {  // only one can have it at a time
            widget->activateWindow();
            widget->setFocus(Qt::TabFocusReason);
            // Many styles draw a focus frame only if the window has this attribute, which Qt
            // otherwise sets when the keyboard is used to move the focus.
            aSheet.setAttribute(Qt::WA_KeyboardFocusChange);
            QCoreApplication::processEvents();
            // Covers the picture of the widget without focus by one with it, so that the finished
            // sheet shows several focused controls together.
            painter.drawPixmap(widget->pos(), widget->grab());
        }
        painter.end();
        const QString file = QStringLiteral("%1-%2.png").arg(aName).arg(zoom);
        if (!picture.save(file)) qFatal("%s can't be written", qUtf8Printable(file));
    }
}

}  // namespace

// Saves the three sheets and then a combo box with its open list, which needs a window of its own.
int main(int aCount, char** aArguments) {
    // Must be set before the QApplication is created, which chooses its platform then. With
    // offscreen no display is needed, and a value from outside still has priority.
    if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(aCount, aArguments);
    SetApplicationLook();
    const QDir folder(application.arguments().value(1, QStringLiteral(".")));
    // Creates the folder itself, with its parents, if it doesn't exist.
    folder.mkpath(QStringLiteral("."));
    Save(*std::make_unique<TRowsSheet>(), folder.filePath("rows"));
    // Kept in a variable, unlike the sheet before, because its list of controls with focus is
    // needed for the same call.
    auto states = std::make_unique<TStatesSheet>();
    Save(*states, folder.filePath("states"), states->focused);
    auto grids = std::make_unique<TGridsSheet>();
    Save(*grids, folder.filePath("grids"), {&grids->results});

    QWidget window;
    // Declared after its parent and therefore destroyed first, so the window doesn't try to delete
    // it.
    TVantoComboBox combo("combo", window,
                         {"Plug, straight\n5-pin", "Plug, angled, with a long name\n5-pin", "Open end\n4 wires"}, {},
                         {10, 10, 160, 58});
    combo.SetItemIndex(1);
    // The last sheet was saved at 1.5, so the zoom has to be set back before this window is shown.
    gResizeBroker.SetMessage(1);
    window.show();
    combo.showPopup();
    QCoreApplication::processEvents();
    Grab(combo, folder.filePath("combo.png"));
    // The open list is a top-level window and isn't part of the combo's own picture, so it is
    // reached through its view and saved separately.
    Grab(*combo.view()->window(), folder.filePath("popup.png"));
}
