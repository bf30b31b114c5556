#pragma once

#include <optional>
#include "interfaces/IReport.h"
#include "reports/ReportPdf.h"
#include "reports/TReportTemplate.h"

// Reads the template at the first use; lays out once what preview, printer and file then share.
class TReports : public IReport {
public:
    void Prepare() override;
    TReportRun& GetReport() override { return fRun; }
    void LayOut(const TReportSteps& aProgress) override;
    bool StartPreview() override;
    bool StartPrint() override;
    QString StartPDFExport(const QString& aFileName, bool aShow) override;

    static QString AskReportFileName();  // empty: cancelled

private:
    bool HasPages();  // tells the user when not
    static TPdfProperties Properties();
    bool WritePdf(const QString& aFileName, const TPdfProperties& aProperties);  // tells the user why not

    std::optional<TReportTemplate> fTemplate;
    TReportRun fRun;
    TReportDocument fDocument;
};
