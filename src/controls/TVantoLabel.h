#pragma once

#include <QLabel>
#include "controls/TVantoControl.h"

class TVantoLabel : public QLabel, public TVantoControl {
public:
    // Text: caption of a value. Section: bold, its separator follows as TVantoShapeEx. Note: text over the full width.
    enum Style { Text, Title, Heading, Section, Note, Sign, Value, Unit };
    TVantoLabel(const char* aName, QWidget& aParent, const QString& aKey = {}, Style aStyle = Text, Place aPlace = {});
    Style LabelStyle() const { return fStyle; }
    void SetCaption(const QString& aCaption) override;
    void Names(TVantoControl& aControl);  // screen readers call it by this caption
    int NeedHeight(int aWidth, double aFactor) override;
    int SpaceAbove() const override;
    void UpdateFontColor(QColor aColor) override;
    void SetClickable(bool aOn);  // a link: hand cursor, Tab stop, Enter and Space click too
    std::function<void()> OnClick;
    bool underline = true;  // of a section; off where a TVantoShapeEx follows

protected:
    void mouseReleaseEvent(QMouseEvent* aEvent) override;
    void keyPressEvent(QKeyEvent* aEvent) override;
    void paintEvent(QPaintEvent* aEvent) override;

private:
    const Style fStyle;
    QList<QPointer<QWidget>> fNamed;
};
