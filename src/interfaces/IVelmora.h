#pragma once

#include <QList>
#include <QString>
#include <memory>

#include "core/GlobalTypes.h"

class IFilterThreadMgr;
class IReport;

// The door to the shared services of the program, and what it is busy with.
class IVelmora {
public:
    virtual ~IVelmora() = default;
    virtual QString FileVersion() const = 0;                     // "1.0.0"
    virtual QString LocalUserPath() const = 0;                   // folder of the user's own data, '/' at the end
    virtual IFilterThreadMgr& FilterThreadMgr() = 0;             // made on first use
    virtual IReport& GetReport() = 0;                            // the same
    virtual void RemoveReport() = 0;                             // the next one reads its template anew
    virtual QString LanguageToStartApplicationWith() const = 0;  // from the command line, else empty

    virtual bool IsOpened_AnyPopUp() const = 0;
    virtual bool IsOpened_ResultPopUp() const { return false; }
    virtual bool IsOpened_DiagramSettings() const { return false; }
    bool DrawDiagram_Allowed() const {
        return (!fIsLoadingProject && !IsOpened_AnyPopUp()) || fIsCreatingReport || IsOpened_DiagramSettings();
    }

    // The documents that can be printed, as the print selection groups them.
    using enum TDocuType;
    static QList<TDocuType> DocuSpecTypes() { return {DtCoverSheet, DtInquiry, DtMotionProfile}; }
    static QList<TDocuType> DocuSolutionTypes() {
        return {DtProposal, DtPartsList, DtMotionDiagram, DtDiagramSteps, DtMotorDiagram, DtDynamicData, DtProductData};
    }
    static QList<TDocuType> DocuDetailsTypes() {
        return {DtMPDetailsGeneral, DtMPDetailsAxis, DtMPDetailsGuide, DtMPDetailsMotor};
    }
    static QList<TDocuType> DocuResultTypes() { return {DtResultList, DtResultCompare}; }

    bool IsLoadingProject() const { return fIsLoadingProject; }
    virtual void SetIsLoadingProject(bool aValue) { fIsLoadingProject = aValue; }  // takes input from the main menu
    void SetIsCreatingReport(bool aValue) { fIsCreatingReport = aValue; }
    bool InstallationCompleted() const { return fInstallationCompleted; }
    void SetInstallationCompleted(bool aValue) { fInstallationCompleted = aValue; }

protected:
    bool fIsLoadingProject = false, fIsCreatingReport = false, fInstallationCompleted = false;
};
inline std::shared_ptr<IVelmora> gVelmora;
