#pragma once

#include "reports/TAReportDataManager.h"

// Documents of rotary applications. They share the columns of the linear ones: the captions say what a value is.
class TRotReportDataManager : public TAReportDataManager {
public:
    using TAReportDataManager::TAReportDataManager;

protected:
    void AddFaxInquiry(TRow& aRow) override;
    void AddProposal(TRow& aRow) override;
    void AddDynamicData(TRow& aRow) override;
    void AddProductData(TRow& aRow) override;

private:
    static TRow MountingPosition();
};
