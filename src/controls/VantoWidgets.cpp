#include "controls/VantoWidgets.h"

#include <QKeyEvent>
#include <QPainter>
#include <QScopedValueRollback>
#include <QSignalBlocker>
#include "controls/TSpeaker.h"
#include "controls/TVantoPanel.h"

TVantoRichEdit::TVantoRichEdit(const char* aName, QWidget& aParent, Place aPlace)
    : QTextEdit(&aParent), TVantoControl(this, aName, {}, aPlace) {
    setTabChangesFocus(true);
    setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    viewport()->setAutoFillBackground(false);
    SetReadOnly(true);
    connect(document(), &QTextDocument::contentsChanged, this, [this] {
        updateGeometry();  // its row follows
        UpdateFocus();
        if (isReadOnly()) TellName(*this);
    });
    connect(this, &QTextEdit::textChanged, this, [this] {
        if (!isReadOnly() && hasFocus()) Raise(OnChange);
    });
}
void TVantoRichEdit::SetReadOnly(bool aOn) {
    setReadOnly(aOn);
    SpokenAnew();
    UpdateFocus();
    setFrameShape(aOn ? NoFrame : StyledPanel);
    document()->setDocumentMargin(aOn ? 0 : 3);
}
// A text to read is a Tab stop too: keys scroll and copy it, and screen readers tell it.
void TVantoRichEdit::UpdateFocus() {
    setFocusPolicy(isReadOnly() && document()->isEmpty() ? Qt::NoFocus : Qt::StrongFocus);
}
void TVantoRichEdit::paintEvent(QPaintEvent* aEvent) {
    QTextEdit::paintEvent(aEvent);
    QPainter painter(viewport());
    const QRect frame = viewport()->rect().adjusted(-1, 0, 0, 0);  // its left side would cross the letters
    DrawFocus(painter, *this, frame, isReadOnly() && hasFocus());
}
void TVantoRichEdit::SetText(const QString& aText) {
    QStringList parts = QString(aText).remove(u'\r').split(u'\a');
    QList<QChar> styles{QChar()};
    for (int i = 1; i < parts.size(); ++i) {
        styles.append(parts[i].isEmpty() ? QChar() : parts[i][0]);
        parts[i].remove(0, 2);
    }
    if (aText == fMarkedText && toPlainText() == parts.join(QString())) return;  // keeps the place in a long text
    const QSignalBlocker silence(this);
    clear();
    QTextCursor cursor(document());
    const QTextCharFormat plain;
    QTextCharFormat highlighted;
    highlighted.setFontWeight(QFont::Bold);
    highlighted.setForeground(cBlue);
    for (int i = 0; i < parts.size(); ++i) cursor.insertText(parts[i], styles[i] == u'K' ? highlighted : plain);
    if (isReadOnly()) setTextCursor(QTextCursor(document()));  // a long text is read from its beginning
    fMarkedText = aText;
}
int TVantoRichEdit::NeedHeight(int aWidth, double aFactor) {  // all its text, but not the whole page
    if (isReadOnly() && document()->isEmpty()) return 0;
    return qBound(TVantoPanel::RowHeight, TextHeight(toPlainText(), aWidth, aFactor), 160);
}
void TVantoRichEdit::UpdateFontColor(QColor aColor) { SetTextColor(*this, QPalette::Text, aColor); }

TVantoListBox::TVantoListBox(const char* aName, QWidget& aParent, Place aPlace)
    : QListWidget(&aParent), TVantoControl(this, aName, {}, aPlace) {
    slot = TSlot::Value;
    rowHeight = 80;
    setUniformItemSizes(true);
    connect(this, &QListWidget::itemSelectionChanged, this, [this] {
        if (!fByCode) Raise(OnClick);
    });
}
QStringList TVantoListBox::Items() const {
    QStringList result;
    for (int i = 0; i < count(); ++i) result << item(i)->text();
    return result;
}
void TVantoListBox::SetItems(const QStringList& aItems) {
    const QScopedValueRollback code(fByCode, true);
    clear();
    addItems(aItems);
}
void TVantoListBox::SetItemIndex(int aIndex) {
    const QScopedValueRollback code(fByCode, true);
    setCurrentRow(aIndex);
}

void TVantoListBox::keyPressEvent(QKeyEvent* aEvent) {
    const bool isArrow = aEvent->key() == Qt::Key_Up || aEvent->key() == Qt::Key_Down;
    if (isArrow && currentItem() && selectedItems().isEmpty())  // the first key takes the line where the keyboard is
        setCurrentItem(currentItem(), QItemSelectionModel::ClearAndSelect);
    else
        QListWidget::keyPressEvent(aEvent);
}

TVantoSpinEdit::TVantoSpinEdit(const char* aName, QWidget& aParent, int aMin, int aMax, Place aPlace)
    : QSpinBox(&aParent), TVantoControl(this, aName, {}, aPlace), fMin(aMin), fMax(aMax) {
    slot = TSlot::Value;
    if (auto* panel = dynamic_cast<TVantoPanel*>(&aParent); panel && InRow()) panel->PairWithCaption(*this);
    setRange(0, 999);  // the toolkit would take another value in place of one that it refuses
    setToolTip(QStringLiteral("%1 … %2").arg(aMin).arg(aMax));
    setAlignment(Qt::AlignRight);
    setKeyboardTracking(false);  // the 2 of a 20 isn't meant
    connect(this, &QSpinBox::valueChanged, this, [this] {
        SetTextColor(*this, QPalette::Text, InvalidInput() ? cRed : QColor(Qt::black));
        if (!InvalidInput()) Raise(OnChange);
    });
}
void TVantoSpinEdit::SetValue(int aValue) {
    const QSignalBlocker silence(this);
    setValue(aValue);
}
void TVantoSpinEdit::keyPressEvent(QKeyEvent* aEvent) {
    QSpinBox::keyPressEvent(aEvent);
    if (InvalidInput() && IsClickKey(*aEvent)) aEvent->accept();  // Enter closes no window over it
}
void TVantoSpinEdit::stepBy(int aSteps) { setValue(qBound(fMin, value() + aSteps, fMax)); }
int TVantoSpinEdit::NeedHeight(int, double) { return TVantoPanel::RowHeight; }
