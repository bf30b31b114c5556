#include "support/TTestWorld.h"

#include <QDir>
#include <QFile>
#include <mutex>
#include "core/Exceptions.h"
#include "core/ILogging.h"
#include "core/ITranslateEngine.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "database/TDataUpdate.h"
#include "database/TDatabaseCon.h"

namespace {

class TErrorLog : public ILogging {  // any thread
public:
    void Initialize(const QString&, const QString&) override {}
    void Write(TLevel aLevel, const QString& aText) override {
        const std::lock_guard lock(fMutex);
        if (aLevel <= TLevel::Error) fErrors.append(aText);
    }
    void WriteToConsole(const QString&) override {}
    void WriteToTemp(const QString&, const QString&) override {}
    QStringList Take() {
        const std::lock_guard lock(fMutex);
        return std::exchange(fErrors, {});
    }

private:
    std::mutex fMutex;
    QStringList fErrors;
};

}  // namespace

TTestInstallation::TTestInstallation(TCatalogue aCatalogue) : fFormerHome(qgetenv("XDG_DATA_HOME")) {
    qputenv("XDG_DATA_HOME", fFolder.path().toUtf8());
    QDir().mkpath(InstallPath() + QStringLiteral("Tables"));
    const QLatin1String catalogue(aCatalogue == TCatalogue::Small ? SMALL_CATALOGUE : WHOLE_CATALOGUE);
    for (const char* file : {"/Tables/zd.add", "/Tables/Language.dat"})
        QFile::link(catalogue + QLatin1String(file), InstallPath() + QLatin1String(file));
}
TTestInstallation::~TTestInstallation() { qputenv("XDG_DATA_HOME", fFormerHome); }

TTestWorld::TTestWorld(TCatalogue aCatalogue) : TTestInstallation(aCatalogue) {
    gProgramStatus = {};
    gLogging = std::make_shared<TErrorLog>();
    gBroker = std::make_unique<TBroker>();
    gTranslateEngine = CreateTranslateEngine();
    gDatabaseCon = std::make_unique<TDatabaseCon>(gLogging, InstallPath());
    gDatabase = gDatabaseCon->GetDatasource();
    Require(gTranslateEngine->Initialize(InstallPath()) && TDataUpdate::InstallLocalUserDataBase(),
            TakeErrors().join(u'\n'));
    gDatabase->GetReportConnection()->SetConnectPath(gDatabase->GetReportsPath());
    gDatabase->CreateAllReportTables(gDatabase);
    for (auto* table :
         gDatabase->GetTempTableList() + QVector{gDatabase->GetZD_Settings(), gDatabase->GetZd_FileList()})
        table->CreateTable(gDatabase);
}

TTestWorld::~TTestWorld() {
    gDatabaseCon.reset();
    gTranslateEngine.reset();
    gBroker.reset();
    gLogging.reset();
    gProgramStatus = {};
}

QStringList TTestWorld::TakeErrors() { return static_cast<TErrorLog&>(*gLogging).Take(); }
