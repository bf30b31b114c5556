#pragma once

#include "interfaces/IVelmora.h"
#include "views/TObserver_GUI.h"

inline const QString Copyright = QStringLiteral("© 2026 Vanto");

// The shared services of the program.
class TVelmora : public IVelmora {
public:
    TVelmora();
    ~TVelmora() override;  // ends and joins the filter threads

    QString FileVersion() const override { return fFileVersion; }
    QString LocalUserPath() const override;
    IFilterThreadMgr& FilterThreadMgr() override;
    IReport& GetReport() override;
    void RemoveReport() override;
    QString LanguageToStartApplicationWith() const override { return fLanguageToStartApplicationWith; }
    void SetLanguageToStartApplicationWith(const QString& aCode) { fLanguageToStartApplicationWith = aCode; }

    bool IsOpened_AnyPopUp() const override;
    bool IsOpened_ResultPopUp() const override;
    bool IsOpened_DiagramSettings() const override;

    void SetIsLoadingProject(bool aValue) override;
    TObserver_GUI Observer_Gui;  // told when a project is being loaded

private:
    const QString fFileVersion;
    QString fLanguageToStartApplicationWith;
    std::unique_ptr<IFilterThreadMgr> fFilterThreadMgr;
    std::unique_ptr<IReport> fReport;
};
