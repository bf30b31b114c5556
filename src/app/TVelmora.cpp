#include "app/TVelmora.h"

#include <QCoreApplication>
#include "core/Platform.h"
#include "reports/TReports.h"
#include "selection/TFilterThreadMgr.h"
#include "views/TPopUp_Control.h"

TVelmora::TVelmora() : fFileVersion(GetFileVersionText(QCoreApplication::applicationFilePath(), 0)) {}
TVelmora::~TVelmora() = default;

QString TVelmora::LocalUserPath() const { return GetLocalAppDataProductPath(); }

IFilterThreadMgr& TVelmora::FilterThreadMgr() {
    if (!fFilterThreadMgr) fFilterThreadMgr = std::make_unique<TFilterThreadMgr>();
    return *fFilterThreadMgr;
}

IReport& TVelmora::GetReport() {
    if (!fReport) fReport = std::make_unique<TReports>();
    return *fReport;
}
void TVelmora::RemoveReport() { fReport.reset(); }

bool TVelmora::IsOpened_AnyPopUp() const { return gPopUpControl && gPopUpControl->IsOpened_AnyPopUp(); }
bool TVelmora::IsOpened_ResultPopUp() const { return gPopUpControl && gPopUpControl->IsOpened_ResultPopUp(); }
bool TVelmora::IsOpened_DiagramSettings() const { return gPopUpControl && gPopUpControl->IsOpened_DiagramSettings(); }

void TVelmora::SetIsLoadingProject(bool aValue) {
    fIsLoadingProject = aValue;
    Observer_Gui.notifyProjectLoading(aValue);
}
