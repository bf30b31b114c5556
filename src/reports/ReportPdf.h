#pragma once

#include <QByteArray>
#include "interfaces/IReport.h"
#include "reports/TReportDocument.h"

struct TPdfProperties {
    QString Title, Subject, Creator, Author, Keywords;
};

// A file for the archive (PDF/A-1b): texts can be searched, pictures keep every pixel.
QByteArray CreatePdf(const TReportDocument& aDocument, const TPdfProperties& aProperties,
                     const TReportSteps& aProgress = {});
