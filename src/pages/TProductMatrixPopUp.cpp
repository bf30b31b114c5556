#include <QPainter>
#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TUnitsOfMeasure.h"
#include "core/Texts.h"
#include "model/Products.h"
#include "model/TProductFilter_Input.h"
#include "pages/ProductMatrixText.h"
#include "selection/TFilterManager.h"
#include "views/Captions.h"
#include "views/PopUpForms.h"
#include "views/TPopUp.h"

using namespace Qt::Literals::StringLiterals;
using TLine = TProductMatrixLine;

namespace {

constexpr int cFirstSize = 2;  // column; before it family and guide

// What was clicked last: a cell, a line (no size) or the column of a size (no family).
struct TMark {
    QString Family, Guide;
    int Size = 0;
    bool IsEmpty() const { return Family.isEmpty() && !Size; }
    bool Contains(const TLine& aLine, int aSize) const {
        return !IsEmpty() && (Family.isEmpty() || (aLine.ProductFamily == Family && aLine.DrvTyp == Guide)) &&
               (!Size || Size == aSize);
    }
};

// The axes that the filter admits; the guide is chosen on its page.
struct TAxisChoice {
    QStringList Sizes, Names;
    int Families = -1;
    bool operator==(const TAxisChoice&) const = default;
    static TAxisChoice Present() {
        const auto& filter = *gProductFilter_Input;
        return {filter.AxisSize, filter.ActuatorNameList, filter.AxisProdFamily};
    }
    void Use() const {
        auto& filter = *gProductFilter_Input;
        filter.AxisSize = Sizes;
        filter.ActuatorNameList = Names;
        filter.AxisProdFamily = Families;
        gFilterManager->Selection().SystemFilterCount = -1;
        if (Families > 0) gBroker->SetMessage(msgFilterAndDataUpdate);
    }
};

const QVector<TLine>& Lines() { return gFilterManager->ProductMatrixFilter().Lines(); }

}  // namespace

// All axis families and sizes, and which of them the inputs leave. A click chooses what is left of a cell, a line or a
// size.
class TProductMatrixPopUp : public TPopUp {
public:
    TProductMatrixPopUp() : TPopUp(u"Tform_ProductMatrix"_s) {}
    void Created() override;
    void SetEvents() override;
    void Translate() override;
    void Update() override;
    bool Act(const TMessage& aMessage) override { return aMessage.Id == msgShowWarning; }  // the help line tells it
    void Cancelled() override;
    void Closed(int aResult) override;

private:
    static void ReadMatrix();
    void ProductMatrixClick();
    void ProductMatrixResetClick();
    void DrawCell(QPainter& aPainter, int aCol, int aRow, const QRect& aRect) const;
    static int SizeOf(int aCol) {  // 0: no column of a size
        return gFilterManager->ProductMatrixFilter().SelFilterAxisSizes().value(aCol - cFirstSize).toInt();
    }
    Tform_ProductMatrix& Window() const { return Form<Tform_ProductMatrix>(); }

    const TAxisChoice fBefore = TAxisChoice::Present();
    TMark fMark;
};
POPUP(TProductMatrixPopUp)

void TProductMatrixPopUp::ReadMatrix() {
    gBroker->SetMessage(msgReadAxisProductMatrix, 1);
    gBroker->SetMessage(msgUpdateProductMatrix, 0, u"All"_s);
}

void TProductMatrixPopUp::Created() {
    gBroker->SetMessage(msgCreateProductMatrix);
    ReadMatrix();
    auto& grid = Window().sgProductMatrix;
    const int sizes = int(gFilterManager->ProductMatrixFilter().SelFilterAxisSizes().size());
    constexpr int family = 100, guide = 250, widest = 40;
    QList<int> widths{family, guide};
    widths.resize(cFirstSize + sizes, qMin(widest, (grid.org.w - family - guide - 15) / qMax(1, sizes)));
    grid.SetColWidths(widths);
    grid.SetRowCount(int(Lines().size()));
}

void TProductMatrixPopUp::SetEvents() {
    auto& grid = Window().sgProductMatrix;
    grid.OnDrawCell = [this](QPainter& aPainter, int aCol, int aRow, const QRect& aRect) {
        DrawCell(aPainter, aCol, aRow, aRect);
    };
    grid.OnReadCell = [](int aCol, int aRow) {
        const TLine line = Lines().value(aRow);
        const int size = SizeOf(aCol);
        const QString text = ProductMatrixText(line, aCol, line.fSizes.value(size));
        if (!size) return text;
        return aRow && text.isEmpty() ? QString() : aRow ? u"%1: %2"_s.arg(size).arg(text) : QString::number(size);
    };
    grid.OnClick = [this] { ProductMatrixClick(); };
    Window().btReset.OnClick = [this] { ProductMatrixResetClick(); };
}

void TProductMatrixPopUp::Translate() {
    constexpr double least = 0.01;  // m/s²
    ShowText(Window().LabelGuideValid,
             u"~ValidSystems1\n~Static (~Acceleration = %1)"_s.arg(ValueText(QtyAcceleration, least)));
}

// ---- choosing

void TProductMatrixPopUp::ProductMatrixClick() {
    const auto& grid = Window().sgProductMatrix;
    const TLine line = grid.Row() > 0 ? Lines().value(grid.Row()) : TLine();
    const TMark mark{line.ProductFamily, line.DrvTyp, SizeOf(grid.Col())};
    if (mark.IsEmpty()) return;
    fMark = mark;
    QMap<int, QString> sizes;
    TAxisChoice choice{{}, {}, 0};
    for (const TLine& other : Lines().mid(1))
        for (const auto& [size, colour] : other.fSizes.asKeyValueRange()) {
            if (colour != TLine::Remaining || !fMark.Contains(other, size)) continue;
            sizes[size] = QString::number(size);
            if (!choice.Names.contains(other.ProductFamily)) choice.Names += other.ProductFamily;
        }
    choice.Sizes = sizes.values();
    for (const auto& actuator : gProducts->GetActuatorsOnly())
        if (choice.Names.contains(actuator->Name)) choice.Families |= actuator->SortedNameIndexAs2Exp;
    choice.Use();
    Update();
}

void TProductMatrixPopUp::ProductMatrixResetClick() {
    fMark = {};
    Window().sgProductMatrix.SetCurrentCell(0, 0);
    TAxisChoice{{}, {}, gProducts->GetActuatorSelectAllValue()}.Use();
    gBroker->SetMessage(msgCreateProductMatrix);
    ReadMatrix();
    Update();
}

void TProductMatrixPopUp::Cancelled() {
    if (TAxisChoice::Present() != fBefore) fBefore.Use();
}

void TProductMatrixPopUp::Closed(int) {
    ReadMatrix();
    gBroker->SetMessage(msgUpdatePage);
}

// ---- what is shown

void TProductMatrixPopUp::Update() {
    const auto& filter = *gProductFilter_Input;
    const int count = gFilterManager->Selection().SystemFilterCount;
    const bool isChosen = filter.AxisProdFamily > 0;
    QString text;
    if (isChosen) {
        text = (count < 0 ? u"..."_s : QString::number(count)) + u" ~Systems (~static)"_s;
        const bool isFromMatrix = !filter.AxisSize.isEmpty();
        if (isFromMatrix)
            text += u": "_s + filter.ActuatorNameList.join(u'\\') + u", ~size: "_s + filter.AxisSize.join(u'\\');
        if (isFromMatrix && count > 0) text += u"\n~ValidSystems1 ~available"_s;
    } else {
        const auto isMarked = [this](const TLine& aLine) {
            return fMark.Size && !fMark.Family.isEmpty() && fMark.Contains(aLine, fMark.Size) &&
                   aLine.fSizes.contains(fMark.Size);
        };
        const bool isOffered = std::ranges::any_of(Lines(), isMarked);
        text = isOffered ? u"~GuideExists: ~Select ~Reset ~or ~DisabledAxisFamily"_s : u"~ValidSystems1: ~None"_s;
    }
    auto& window = Window();
    ShowText(window.lbHelpProductMatrix, text);
    window.lbHelpProductMatrix.SetFontColor(isChosen && count != 0 ? QColor(Qt::black) : cRed);
    window.ButtonOk.setEnabled(isChosen && count > 0);
    window.sgProductMatrix.Repaint();
}

// A click chooses sizes and families: with a guide its family's other guides in these sizes too.
static bool IsChosen(const TLine& aLine, int aSize) {
    const auto& filter = *gProductFilter_Input;
    return filter.AxisSize.contains(QString::number(aSize)) && filter.ActuatorNameList.contains(aLine.ProductFamily);
}

void TProductMatrixPopUp::DrawCell(QPainter& aPainter, int aCol, int aRow, const QRect& aRect) const {
    const TLine& line = Lines()[aRow];
    const int size = SizeOf(aCol), colour = aRow && size ? line.fSizes.value(size, TLine::White) : int(TLine::White);
    const bool isHeader = aRow == 0;
    const bool isMarked = isHeader ? size && fMark.Family.isEmpty() && fMark.Size == size
                          : size   ? colour == TLine::Remaining && IsChosen(line, size)
                                   : !fMark.Family.isEmpty() && !fMark.Size && fMark.Contains(line, 0);
    aPainter.fillRect(aRect.adjusted(0, 0, -1, -1), isMarked                     ? cLightGrey
                                                    : colour == TLine::Remaining ? cBlue
                                                    : colour == TLine::Offered   ? cSelectedStep
                                                                                 : cWhite);
    aPainter.setPen(Qt::black);
    if (isHeader && size) aPainter.drawText(aRect, Qt::AlignCenter, QString::number(size));
    if (!size) {
        const int indent = aPainter.fontMetrics().horizontalAdvance(u"   "_s);
        aPainter.drawText(aRect.adjusted(indent, 0, 0, 0), Qt::AlignVCenter, ProductMatrixText(line, aCol, colour));
    }
    if (isHeader) aPainter.fillRect(QRect(aRect.left(), aRect.bottom() - 1, aRect.width(), 2), Qt::black);
}
