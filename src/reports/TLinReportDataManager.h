#pragma once

#include "reports/TAReportDataManager.h"

// Documents of linear and expert applications.
class TLinReportDataManager : public TAReportDataManager {
public:
    using TAReportDataManager::TAReportDataManager;
    void WriteZd_MpDetailsGeneral() override;
    void WriteZd_MpDetailsAxis() override;
    void WriteZd_MpDetailsGuideLoad() override;
    void WriteZd_ResultCompare() override;

protected:
    void AddFaxInquiry(TRow& aRow) override;
    void AddProposal(TRow& aRow) override;
    void AddDynamicData(TRow& aRow) override;
    void AddProductData(TRow& aRow) override;

private:
    enum class TTarget { Inquiry, Proposal, ProductData };
    static TRow InstallationData(TTarget aTarget);  // mounting position, mass, length and accuracy
    static void WriteGuideDistances(const QString& aPicture);
};
