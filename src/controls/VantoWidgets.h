#pragma once

#include <QListWidget>
#include <QScrollArea>
#include <QSpinBox>
#include <QTextEdit>
#include <QWheelEvent>
#include "controls/TVantoControl.h"

// Text with highlighted parts; read-only unless switched. In a text "\aK" and one more character begin a highlighted
// part, "\ak" and one more end it.
class TVantoRichEdit : public QTextEdit, public TVantoControl {
public:
    TVantoRichEdit(const char* aName, QWidget& aParent, Place aPlace = {});
    std::function<void()> OnChange;  // the user changed the text
    void SetText(const QString& aText);
    QString Text() const { return toPlainText(); }
    void SetReadOnly(bool aOn);
    void SetCaption(const QString& aCaption) override { SetText(aCaption); }
    int NeedHeight(int aWidth, double aFactor) override;
    void UpdateFontColor(QColor aColor) override;
    TSpoken Spoken() const override { return isReadOnly() ? TSpoken{QAccessible::StaticText, Text()} : TSpoken(); }

protected:
    void paintEvent(QPaintEvent* aEvent) override;

private:
    void UpdateFocus();
    QString fMarkedText;
};

// A text to read, of several lines.
class TVantoMemo : public TVantoRichEdit {
public:
    using TVantoRichEdit::TVantoRichEdit;
};

// Shows what is larger than its window, and follows the Tab key there. A page that goes with the keyboard moves nothing.
class TScrollBox : public QScrollArea {
public:
    explicit TScrollBox(QWidget* aParent) : QScrollArea(aParent) { setFrameShape(QFrame::NoFrame); }

protected:
    bool focusNextPrevChild(bool aNext) override {
        const auto* focus = window()->focusWidget();
        return focus && !focus->isVisible() ? QWidget::focusNextPrevChild(aNext)
                                            : QScrollArea::focusNextPrevChild(aNext);
    }
};

class TVantoListBox : public QListWidget, public TVantoControl {
public:
    TVantoListBox(const char* aName, QWidget& aParent, Place aPlace = {});
    std::function<void()> OnClick;  // the user chose a line, also by key
    QStringList Items() const;
    void SetItems(const QStringList& aItems);
    int ItemIndex() const { return currentRow(); }
    void SetItemIndex(int aIndex);

protected:
    void keyPressEvent(QKeyEvent* aEvent) override;

private:
    bool fByCode = false;
};

// A whole number. One that it refuses stays there in red.
class TVantoSpinEdit : public QSpinBox, public TVantoControl {
public:
    TVantoSpinEdit(const char* aName, QWidget& aParent, int aMin, int aMax, Place aPlace = {});
    std::function<void()> OnChange;  // the user entered a valid value
    bool InvalidInput() const { return value() < fMin || value() > fMax; }
    int Value() const { return value(); }
    void SetValue(int aValue);
    int NeedHeight(int, double) override;
    void stepBy(int aSteps) override;

protected:
    void keyPressEvent(QKeyEvent* aEvent) override;
    void wheelEvent(QWheelEvent* aEvent) override { aEvent->ignore(); }  // scrolls the page

private:
    const int fMin, fMax;
};
