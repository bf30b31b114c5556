#include "app/GlobalSingletons.h"

#include "app/TVelmora.h"
#include "core/ITabTranslation.h"
#include "core/ITranslateEngine.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "database/TDatabaseCon.h"
#include "diagrams/TDiagramStrg.h"
#include "exchange/TSIMULATION.h"
#include "exchange/TWebAccess.h"
#include "interfaces/IAContextHelp.h"
#include "interfaces/IAFilterInputMgr.h"
#include "interfaces/IAHelpMessages.h"
#include "interfaces/ICommonInputManager.h"
#include "interfaces/THelpMessageData.h"
#include "model/ModelInstances.h"
#include "model/TApplicationData.h"
#include "model/TGLOBALPARAM.h"
#include "model/TMotionTask.h"
#include "model/TProductFactory.h"
#include "model/TProxySettings.h"
#include "model/TUserSettingsMgr.h"
#include "motion/TMpManager.h"
#include "pages/TANAVIGATIONMANAGER.h"
#include "pages/TASelFilterNavigationMgr.h"
#include "pages/TRESULTGRID.h"
#include "partslist/TBillOfMaterials.h"
#include "results/TControllerPositionListManager.h"
#include "selection/IFilterThreadMgr.h"
#include "selection/TFILTERPRODUCTDATABASE.h"
#include "selection/TFilterManager.h"
#include "views/TDialogs.h"
#include "views/TPopUp_Control.h"

void CreateGlobalSingletons(QWidget& aMainWindow, const QString& aInstallPath) {
    gProgramStatus = {};
    gHelpMessageData.Init();
    TApplicationData::ApplicationTypeSelection = 0;
    gLogging = CreateLogging();
    gBroker = std::make_unique<TBroker>();
    gDatabaseCon = std::make_unique<TDatabaseCon>(gLogging, aInstallPath);
    gDatabase = gDatabaseCon->GetDatasource();
    gLogging->Initialize(QString::number(TApplicationData::TimeStamp()), QStringLiteral("Velmora_Logging"));
    gTranslateEngine = CreateTranslateEngine();
    gDialogs = std::make_unique<TDialogs>();

    gPartsList = std::make_unique<IPartsList>();
    gTabTranslation = CreateTabTranslation();
    gTabTranslation->Initialize({[] { return gMotionTask_Input->ApplicationType; },
                                 [] { return gPartsList->TorqueSpeedDiagramAvailable(); },
                                 [] { return gPartsList->IsSystemWithActuator(); }});
    gProducts = TProductsFactory::CreateProducts();
    gAxisConfiguration = TProductsFactory::CreateAxisConfiguration();
    gMotorConfiguration = TProductsFactory::CreateMotorConfiguration();
    gControllerConfiguration = TProductsFactory::CreateControllerConfiguration();
    CreateModelInstances();
    gFilterManager = std::make_unique<TFilterManager>();
    gControllerPositionListManager = std::make_unique<TControllerPositionListManager>();
    gSimulation = std::make_unique<TSIMULATION>();
    gDiagramStrg = std::make_unique<TDiagramStrg>();

    gPopUpControl = std::make_unique<TPopUp_Control>(aMainWindow);
    gGlobalParam = std::make_unique<TGLOBALPARAM>();
    gVelmora = std::make_shared<TVelmora>();
    gProxySettings = CreateProxySettings();
    gProxySettings->Initialize(gLogging);
    gWebAccess = std::make_unique<TWebAccess>();
}

// What uses others goes before them; the database is the last that writes into the log.
void FreeGlobalSingletons() {
    gWebAccess.reset();
    if (gVelmora) gVelmora->FilterThreadMgr().TerminateThreads(FtAllKinds);
    gNavigationManager.reset();
    gPopUpControl.reset();
    for (auto* frame : {&gSubFrame, &gMainFrame, &gDialogFrame}) TFrameManager::Release(*frame);
    gSelFilterNavigationMgr.reset();
    gResultGrid.reset();
    gResultFilterInputManager.reset();
    gInputManager.reset();
    gCommonInputManager.reset();
    gContextHelp.reset();
    gHelpMessages.reset();
    gFilterProductDatabase.reset();
    gMpManager.reset();
    gUserSettingsMgr.reset();
    gVelmora.reset();
    gGlobalParam.reset();
    gProxySettings.reset();
    gDiagramStrg.reset();
    gSimulation.reset();
    gControllerPositionListManager.reset();
    gFilterManager.reset();
    ReleaseModelInstances();
    gControllerConfiguration.reset();
    gMotorConfiguration.reset();
    gAxisConfiguration.reset();
    gProducts.reset();
    gTabTranslation.reset();
    gPartsList.reset();
    gDialogs.reset();
    gTranslateEngine.reset();
    gDatabaseCon.reset();
    gBroker.reset();
    gLogging.reset();
}
