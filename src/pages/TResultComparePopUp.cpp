#include <QElapsedTimer>
#include <QTimer>
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "results/TResultCompare.h"
#include "views/DialogFrames.h"
#include "views/TPopUp.h"

// The marked systems side by side. Hundreds may be marked, and each needs a parts list: the first rows are there at
// once, the others follow while the window is open.
class TResultComparePopUp : public TPopUp {
public:
    TResultComparePopUp() : TPopUp(QStringLiteral("TFrameResultsCompare"), {0.9, 0.6}) {
        fNext.callOnTimeout([this] { Continue(5); });
    }
    void Created() override;
    void Fill() override { Continue(50); }
    void Closed(int) override { gBroker->SetMessage(msgUpdatePage); }

private:
    void Continue(int aMilliseconds);
    void Show(int aRow, const QVector<TDetailsCell>& aCells, QColor aBackground);

    TVantoGrid& Grid() const { return Form<TFrameResultsCompare>().CompareResultGrid; }
    TResultCompare fSystems;
    QList<int> fColumns;  // that are shown
    int fRead = 0;        // systems
    QTimer fNext;
};
POPUP(TResultComparePopUp)

namespace {
struct TColumn {
    int Width;
    Qt::Alignment Alignment;
};
constexpr auto L = Qt::AlignLeft, C = Qt::AlignHCenter, R = Qt::AlignRight;
constexpr TColumn cColumns[]{{30, C}, {78, L}, {110, L}, {38, C}, {58, R},  {58, R},  {90, L},
                             {58, R}, {58, R}, {58, R},  {48, R}, {175, L}, {150, L}, {70, L},
                             {72, R}, {58, R}, {58, R},  {58, R}, {58, R},  {58, R}};
}  // namespace

void TResultComparePopUp::Created() {
    const auto header = TResultCompare::ReadResultCompareHeader();
    QList<int> widths;
    for (int column = 0; column < header.size(); ++column) {
        if (header[column].Designation.isEmpty()) continue;
        fColumns += column;
        widths += cColumns[column].Width;
    }
    Grid().SetColWidths(widths);
    Grid().SetFixedCols(1);  // the number stays in view
    Grid().SetRowCount(1 + 2 * int(fSystems.getSelectedSystems().size()));
    for (int col = 0; col < fColumns.size(); ++col) {
        const auto& [designation, comment, unit] = header[fColumns[col]];
        QStringList lines{designation, comment, unit};
        lines.removeAll({});
        Grid().SetCellObject(col, 0, {.Text = lines.join(u'\n'), .TextAlignment = C});
    }
}

void TResultComparePopUp::Continue(int aMilliseconds) {
    QElapsedTimer time;
    time.start();
    for (; fRead < fSystems.getSelectedSystems().size() && time.elapsed() < aMilliseconds; ++fRead) {
        const auto [product, simulation] = fSystems.ReadResultCompareDataRows(fRead);
        Show(2 * fRead + 1, product, cWhite);
        Show(2 * fRead + 2, simulation, cNearWhite);
    }
    if (fRead < fSystems.getSelectedSystems().size())
        fNext.start(0);
    else
        fNext.stop();
}

void TResultComparePopUp::Show(int aRow, const QVector<TDetailsCell>& aCells, QColor aBackground) {
    for (int col = 0; col < fColumns.size(); ++col) {
        const TDetailsCell cell = aCells.value(fColumns[col]);
        Grid().SetCellObject(col, aRow,
                             {.Text = cell.IsBar ? QString() : cell.Text,
                              .TextAlignment = cColumns[fColumns[col]].Alignment,
                              .BackGroundColor = aBackground,
                              .ProzBar = cell.IsBar,
                              .ProzValue = cell.Ratio});
    }
}
