#pragma once

#include <QDialog>
#include <functional>

class QGraphicsView;
class QLabel;
class TReportDocument;

// Shows the pages as they will be printed.
class TReportPreview : public QDialog {
public:
    using TCommand = std::pair<QString, std::function<void()>>;  // caption, what it does
    TReportPreview(const TReportDocument& aDocument, const QList<TCommand>& aCommands);
    ~TReportPreview() override;

protected:
    void keyPressEvent(QKeyEvent* aEvent) override;
    bool eventFilter(QObject* aObject, QEvent* aEvent) override;  // Ctrl and wheel: zoom
    void showEvent(QShowEvent* aEvent) override;

private:
    void Zoom(double aFactor);
    void ShowWhole(bool aPage);  // false: the width of a page
    void ShowPage(int aPage);
    int Page() const;  // in the middle of the window
    void UpdatePage();

    const TReportDocument& fDocument;
    QVector<QRectF> fPlaces;
    QGraphicsView* fView;
    QLabel* fPageText;
};
