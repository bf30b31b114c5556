#pragma once

#include "reports/TReportBlocks.h"
#include "reports/TReportTemplate.h"

// Places the documents of a run on pages.
class TReportLayout {
public:
    TReportLayout(const TReportTemplate& aTemplate, const TReportData& aData, const TReportRun& aRun,
                  const QString& aDate);
    TReportDocument LayOut(const TReportSteps& aProgress = {});

private:
    void LayOutPage(const QDomElement& aPage);
    void Put(const TReportStrips& aStrips, double aTop, TReportPage& aPage) const;
    TReportStrips Edge(const QString& aName, double aWidth);
    TReportStrips Foot(const QDomElement& aPage, double aWidth);
    void SetTitle(const QDomElement& aPage);

    const QDomElement fRoot;
    const TReportRun& fRun;
    TReportBlocks fBlocks;
    struct {
        double Left, Top, Right, Bottom;
    } fMargins;
    TReportDocument fDocument;
};
