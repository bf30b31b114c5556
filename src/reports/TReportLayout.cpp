#include "reports/TReportLayout.h"

using namespace Qt::Literals::StringLiterals;

static double Height(const TReportStrips& aStrips) {
    double height = 0;
    for (const auto& strip : aStrips) height += strip.Height;
    return height;
}

TReportLayout::TReportLayout(const TReportTemplate& aTemplate, const TReportData& aData, const TReportRun& aRun,
                             const QString& aDate)
    : fRoot(aTemplate.Root()), fRun(aRun), fBlocks(fRoot, aData, aRun, aDate) {
    const QStringList margins = fRoot.attribute(u"margins"_s).split(u' ');
    const auto margin = [&](int aIndex) { return margins.value(aIndex).toDouble(); };
    fMargins = {margin(0), margin(1), margin(2), margin(3)};
}

TReportDocument TReportLayout::LayOut(const TReportSteps& aProgress) {
    if (aProgress) fBlocks.Progress = aProgress;
    QVector<QDomElement> documents;  // of each page
    for (auto e = fRoot.firstChildElement(u"page"_s); !e.isNull(); e = e.nextSiblingElement(u"page"_s)) {
        if (fRun.IsPageVisible(TReportTemplate::Kind(e))) LayOutPage(e);
        documents.resize(fDocument.Pages.size(), e);
    }
    fBlocks.Pages = int(fDocument.Pages.size());
    for (int i = 0; i < fBlocks.Pages; ++i) {  // now the number of pages is known
        TReportPage& page = fDocument.Pages[i];
        const double width = page.Size.width() - fMargins.Left - fMargins.Right;
        fBlocks.Page = i + 1;
        SetTitle(documents[i]);
        Put(Edge(u"header"_s, width), fMargins.Top, page);
        const TReportStrips foot = Foot(documents[i], width);
        Put(foot, page.Size.height() - fMargins.Bottom - Height(foot), page);
    }
    return fDocument;
}

void TReportLayout::LayOutPage(const QDomElement& aPage) {
    const QSizeF size = aPage.attribute(u"landscape"_s) == u"yes" ? QSizeF(297, 210) : QSizeF(210, 297);
    const double width = size.width() - fMargins.Left - fMargins.Right;
    SetTitle(aPage);
    const double top = fMargins.Top + Height(Edge(u"header"_s, width));
    const double bottom = size.height() - fMargins.Bottom - Height(Foot(aPage, width)) + 0.01;
    fBlocks.Room = bottom - top;
    const TReportStrips strips = fBlocks.Blocks(aPage, width, {aPage.attribute(u"data"_s)});
    if (std::ranges::none_of(strips, [](const auto& a) { return !a.Items.isEmpty(); })) return;

    double y = top;
    const TReportStrip* head = nullptr;  // captions that stand on the page
    bool turn = true, isTied = false;
    const auto needed = [&](int aIndex, const TReportStrip* aHead) {
        const auto& strip = strips[aIndex];
        return strip.Height + (strip.Head && strip.Head.get() != aHead ? strip.Head->Height : 0);
    };
    const auto put = [&](const TReportStrip& aStrip) {
        Put({aStrip}, y, fDocument.Pages.last());
        y += aStrip.Height;
    };
    for (int i = 0; i < strips.size(); ++i) {
        const TReportStrip& strip = strips[i];
        if (strip.IsBreak) {
            turn = true;
            continue;
        }
        double height = needed(i, head);
        for (int k = i; !isTied && strips[k].WithNext && k + 1 < strips.size(); ++k)
            height += needed(k + 1, strips[k].Head.get());
        isTied = strip.WithNext;
        turn |= y > top && y + height > bottom;
        if (strip.IsGap && (turn || y == top)) continue;
        if (turn) {
            fDocument.Pages.append({TReportTemplate::Kind(aPage), size, {}});
            y = top;
            head = nullptr;
            turn = false;
        }
        if (strip.Head && strip.Head.get() != head) put(*strip.Head);
        head = strip.Head.get();
        put(strip);
    }
}

void TReportLayout::Put(const TReportStrips& aStrips, double aTop, TReportPage& aPage) const {
    double y = aTop;
    for (const auto& strip : aStrips) {
        for (TReportItem item : strip.Items) {
            item.Move(fMargins.Left, y);
            aPage.Items.append(item);
        }
        y += strip.Height;
    }
}

TReportStrips TReportLayout::Edge(const QString& aName, double aWidth) {
    fBlocks.IsEdge = true;
    const TReportStrips strips = fBlocks.Blocks(fRoot.firstChildElement(aName), aWidth, {});
    fBlocks.IsEdge = false;
    return strips;
}

TReportStrips TReportLayout::Foot(const QDomElement& aPage, double aWidth) {
    return fBlocks.Blocks(aPage.firstChildElement(u"notes"_s), aWidth, {aPage.attribute(u"data"_s)}) +
           Edge(u"footer"_s, aWidth);
}

void TReportLayout::SetTitle(const QDomElement& aPage) {
    fBlocks.Title = fBlocks.Fill(aPage.attribute(u"title"_s), {aPage.attribute(u"data"_s)});
}
