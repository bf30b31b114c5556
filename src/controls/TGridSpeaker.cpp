#include "controls/TGridSpeaker.h"

#include <QAccessibleWidget>
#include "controls/TStringGrid.h"

namespace {

// Cells have no widget: this one stands for the cell as long as the grid has it.
class TCell : public QAccessibleInterface, public QAccessibleTableCellInterface, public QAccessibleActionInterface {
public:
    TCell(TStringGrid& aGrid, int aCol, int aRow) : col(aCol), row(aRow), fGrid(&aGrid) {}
    const int col, row;  // of the grid, headings included

    bool isValid() const override { return fGrid && fGrid->IsCellInRange(col, row); }
    QObject* object() const override { return nullptr; }
    QWindow* window() const override { return parent() ? parent()->window() : nullptr; }
    QAccessibleInterface* parent() const override {
        return fGrid ? QAccessible::queryAccessibleInterface(fGrid.data()) : nullptr;
    }
    QAccessibleInterface* childAt(int, int) const override { return nullptr; }
    QAccessibleInterface* child(int) const override { return nullptr; }
    int childCount() const override { return 0; }
    int indexOfChild(const QAccessibleInterface*) const override { return -1; }
    QString text(QAccessible::Text aKind) const override {
        return isValid() && aKind == QAccessible::Name ? fGrid->TextOf(col, row).simplified() : QString();
    }
    void setText(QAccessible::Text, const QString&) override {}
    QRect rect() const override {
        if (!isValid()) return {};
        const QRect place = fGrid->CellRect(col, row) & fGrid->viewport()->rect();
        return {fGrid->viewport()->mapToGlobal(place.topLeft()), place.size()};
    }
    // Also with a check box: readers say the whole row where they come to a cell.
    QAccessible::Role role() const override { return IsHeading() ? QAccessible::ColumnHeader : QAccessible::Cell; }
    QAccessible::State state() const override {
        QAccessible::State state;
        state.invalid = !isValid();
        if (state.invalid) return state;
        state.disabled = !fGrid->isEnabled();
        state.invisible = !fGrid->isVisible();
        state.offscreen = rect().isEmpty();
        state.focusable = true;
        state.focused = fGrid->hasFocus() && col == fGrid->Col() && row == fGrid->Row();
        state.selectable = !IsHeading();
        state.selected = isSelected();
        const auto check = fGrid->CheckOf(col, row);
        state.checkable = check.has_value();
        state.checked = check.value_or(false);
        return state;
    }
    void* interface_cast(QAccessible::InterfaceType aType) override {
        if (IsHeading()) return nullptr;
        if (aType == QAccessible::TableCellInterface) return static_cast<QAccessibleTableCellInterface*>(this);
        return aType == QAccessible::ActionInterface && state().checkable
                   ? static_cast<QAccessibleActionInterface*>(this)
                   : nullptr;
    }

    QStringList actionNames() const override { return {QStringLiteral("toggle")}; }  // so readers know it
    void doAction(const QString&) override {
        if (isValid()) fGrid->ClickCell(col, row);
    }
    QStringList keyBindingsForAction(const QString&) const override { return {QStringLiteral("Space")}; }

    bool isSelected() const override { return isValid() && !IsHeading() && fGrid->IsRowSelected(row); }
    QList<QAccessibleInterface*> columnHeaderCells() const override {
        QList<QAccessibleInterface*> headings;
        for (int i = 0; isValid() && i < fGrid->FixedRows(); ++i)
            headings += parent()->child(i * fGrid->ColCount() + col);
        return headings;
    }
    QList<QAccessibleInterface*> rowHeaderCells() const override { return {}; }
    int columnIndex() const override { return col; }
    int rowIndex() const override { return fGrid ? row - fGrid->FixedRows() : -1; }
    int columnExtent() const override { return 1; }
    int rowExtent() const override { return 1; }
    QAccessibleInterface* table() const override { return parent(); }

private:
    bool IsHeading() const { return fGrid && row < fGrid->FixedRows(); }
    const QPointer<TStringGrid> fGrid;
};

// Its children are the cells, row by row from the headings on, then the widgets inside. Rows of the table begin below
// the headings.
class TGridSpeaker : public QAccessibleWidget, public QAccessibleTableInterface {
public:
    explicit TGridSpeaker(TStringGrid& aGrid) : QAccessibleWidget(&aGrid, QAccessible::Table), fGrid(aGrid) {}
    ~TGridSpeaker() override {
        for (const auto cell : std::as_const(fCells)) QAccessible::deleteAccessibleInterface(cell);
    }

    int childCount() const override { return CellCount() + QAccessibleWidget::childCount(); }
    QAccessibleInterface* child(int aIndex) const override {
        if (aIndex >= CellCount()) return QAccessibleWidget::child(aIndex - CellCount());
        return aIndex < 0 ? nullptr : Cell(aIndex % fGrid.ColCount(), aIndex / fGrid.ColCount());
    }
    int indexOfChild(const QAccessibleInterface* aChild) const override {
        if (const auto* cell = dynamic_cast<const TCell*>(aChild)) return cell->row * fGrid.ColCount() + cell->col;
        const int index = QAccessibleWidget::indexOfChild(aChild);
        return index < 0 ? index : index + CellCount();
    }
    QAccessibleInterface* childAt(int aX, int aY) const override {
        const QPoint cell = fGrid.CellAt(fGrid.viewport()->mapFromGlobal(QPoint(aX, aY)));
        return cell.x() < 0 ? QAccessibleWidget::childAt(aX, aY) : Cell(cell.x(), cell.y());
    }
    QAccessibleInterface* focusChild() const override {
        return fGrid.hasFocus() ? Cell(fGrid.Col(), fGrid.Row()) : QAccessibleWidget::focusChild();
    }
    void* interface_cast(QAccessible::InterfaceType aType) override {
        return aType == QAccessible::TableInterface ? static_cast<QAccessibleTableInterface*>(this)
                                                    : QAccessibleWidget::interface_cast(aType);
    }

    QAccessibleInterface* cellAt(int aRow, int aCol) const override { return Cell(aCol, aRow + fGrid.FixedRows()); }
    int rowCount() const override { return qMax(0, fGrid.RowCount() - fGrid.FixedRows()); }
    int columnCount() const override { return fGrid.ColCount(); }
    QString columnDescription(int aCol) const override {
        QStringList headings;
        for (int row = 0; row < fGrid.FixedRows(); ++row) headings += fGrid.TextOf(aCol, row).simplified();
        return headings.join(u' ').simplified();
    }
    QString rowDescription(int) const override { return {}; }
    QAccessibleInterface* caption() const override { return nullptr; }
    QAccessibleInterface* summary() const override { return nullptr; }

    // Rows are selected as a whole, by the keyboard and the mouse.
    QList<int> selectedRows() const override {
        QList<int> rows;
        for (int row = 0; row < rowCount(); ++row)
            if (isRowSelected(row)) rows += row;
        return rows;
    }
    QList<QAccessibleInterface*> selectedCells() const override {
        QList<QAccessibleInterface*> cells;
        for (const int row : selectedRows())
            for (int col = 0; col < columnCount(); ++col) cells += cellAt(row, col);
        return cells;
    }
    int selectedCellCount() const override { return selectedRowCount() * columnCount(); }
    int selectedRowCount() const override { return int(selectedRows().size()); }
    bool isRowSelected(int aRow) const override { return fGrid.IsRowSelected(aRow + fGrid.FixedRows()); }
    int selectedColumnCount() const override { return 0; }
    QList<int> selectedColumns() const override { return {}; }
    bool isColumnSelected(int) const override { return false; }
    bool selectRow(int) override { return false; }
    bool selectColumn(int) override { return false; }
    bool unselectRow(int) override { return false; }
    bool unselectColumn(int) override { return false; }
    void modelChange(QAccessibleTableModelChangeEvent*) override {}

private:
    int CellCount() const { return fGrid.ColCount() * fGrid.RowCount(); }
    QAccessibleInterface* Cell(int aCol, int aRow) const {  // made when it is asked for the first time
        if (!fGrid.IsCellInRange(aCol, aRow)) return nullptr;
        auto& cell = fCells[{aCol, aRow}];
        if (!cell) cell = QAccessible::registerAccessibleInterface(new TCell(fGrid, aCol, aRow));
        return QAccessible::accessibleInterface(cell);
    }
    TStringGrid& fGrid;
    mutable QHash<std::pair<int, int>, QAccessible::Id> fCells;
};

}  // namespace

static QAccessibleInterface* ToldCell(TStringGrid& aGrid, int aCol, int aRow) {  // null: nobody listens
    auto* told = QAccessible::isActive() ? QAccessible::queryAccessibleInterface(&aGrid) : nullptr;
    return told ? told->child(aRow * aGrid.ColCount() + aCol) : nullptr;
}

void TellCheck(TStringGrid& aGrid, int aCol, int aRow) {
    auto* cell = ToldCell(aGrid, aCol, aRow);
    if (!cell) return;
    if (aCol != aGrid.Col()) {  // the reader is in another cell of the row
        QAccessibleEvent focus(cell, QAccessible::Focus);
        return QAccessible::updateAccessibility(&focus);
    }
    QAccessible::State changed;
    changed.checked = true;
    QAccessibleStateChangeEvent event(cell, changed);
    QAccessible::updateAccessibility(&event);
}

void TellSelection(TStringGrid& aGrid) {
    auto* cell = ToldCell(aGrid, aGrid.Col(), aGrid.Row());
    if (!cell) return;
    QAccessibleEvent event(cell, QAccessible::Selection);
    QAccessible::updateAccessibility(&event);
}

QAccessibleInterface* NewGridSpeaker(TStringGrid& aGrid) { return new TGridSpeaker(aGrid); }
