#pragma once

#include "controls/TVantoLabel.h"
#include "controls/TVantoPanel.h"
#include "controls/VantoWidgets.h"
#include "views/TFrameManager.h"

// Places of the hints panel, the content panel and its two blocks, so that all pages look alike.
struct TPageGrid {
    Place hints, content, block1, block2;
};
inline constexpr TPageGrid cStandardGrid{{10, 45, 250, 465}, {265, 45, 720, 465}, {5, 5, 352, 455}, {362, 5, 352, 455}};
inline constexpr TPageGrid cNarrowHintsGrid{
    {10, 45, 150, 465}, {165, 45, 820, 465}, {5, 5, 402, 455}, {412, 5, 402, 455}};
inline constexpr TPageGrid cSubPageGrid{{10, -1, 250, 438}, {265, 0, 720, 437}, {5, 5, 352, 427}, {362, 5, 352, 427}};
inline constexpr TPageGrid cDetailsGrid{{10, -1, 250, 396}, {265, 0, 720, 395}, {5, 5, 352, 385}, {362, 5, 352, 385}};
inline constexpr TPageGrid cPartsListGrid{
    {10, -1, 250, 438}, {265, 0, 720, 437}, {5, 222, 352, 182}, {362, 222, 352, 182}};
inline constexpr TPageGrid cAccessoriesGrid{// the accessory left, its properties right of it
                                            {10, -1, 250, 438},
                                            {265, 0, 720, 437},
                                            {362, 222, 352, 210},
                                            {5, 222, 352, 210}};
inline constexpr TPageGrid cProjectGrid{{}, {10, 45, 975, 465}, {5, 5, 480, 455}, {490, 5, 480, 455}};

// A heading over nothing would only ask questions.
inline void HideWhileEmpty(TVantoLabel& aHeading, const TVantoRichEdit& aText) {
    const auto update = [&] { aHeading.setHidden(aText.document()->isEmpty()); };
    QObject::connect(aText.document(), &QTextDocument::contentsChanged, &aHeading, update);
    update();
}

// Hints at the left, beside them two blocks on a light-blue ground.
struct TBlocksFrame : TFrameManager {
    TBlocksFrame(QWidget* aOwner, const TPageGrid& aGrid, const QString& aBlock1 = {}, const QString& aBlock2 = {},
                 QSize aDesignSize = {})
        : TFrameManager(aOwner, aDesignSize), grid(aGrid), block1(aBlock1), block2(aBlock2) {}
    const TPageGrid grid;
    const QString block1, block2;  // captions
    VANTO(TVantoShapePanel, PnlHints, *this, grid.hints);
    VANTO(TVantoLabel, LabelHintsCaption, PnlHints, "~hint", Heading);
    VANTO(TVantoRichEdit, LabelHintsContents, PnlHints, {10, 34, grid.hints.w - 20, grid.hints.h - 44});
    VANTO(TVantoPanel, PnlBlueBackground, *this, grid.content, cLightBlue);
    VANTO(TVantoShapePanel, PanelBlock1, PnlBlueBackground, grid.block1);
    VANTO(TVantoLabel, LabelBlock1, PanelBlock1, block1, Heading);
    VANTO(TVantoShapePanel, PanelBlock2, PnlBlueBackground, grid.block2);
    VANTO(TVantoLabel, LabelBlock2, PanelBlock2, block2, Heading);
};

// The same as a main page, with its title.
struct TPageFrame : TBlocksFrame {
    TPageFrame(QWidget* aOwner, const QString& aTitle, const QString& aBlock1 = {}, const QString& aBlock2 = {},
               const TPageGrid& aGrid = cStandardGrid, QSize aDesignSize = {})
        : TBlocksFrame(aOwner, aGrid, aBlock1, aBlock2, aDesignSize), title(aTitle) {
        HideWhileEmpty(LabelHintsCaption, LabelHintsContents);
    }
    const QString title;
    VANTO(TVantoLabel, LabelMainTitle, *this, title, Title, {275, 18});
};

// Below the title and tabs of a main page, which also has the caption of the hints.
struct TSubPageFrame : TBlocksFrame {
    TSubPageFrame(QWidget* aOwner, const TPageGrid& aGrid, const QString& aBlock1 = {}, const QString& aBlock2 = {})
        : TBlocksFrame(aOwner, aGrid, aBlock1, aBlock2) {
        LabelHintsCaption.hide();
        LabelHintsContents.org = {10, 6, 230, aGrid.hints.h - 16};
    }
};
