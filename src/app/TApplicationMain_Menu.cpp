#include <QLibraryInfo>
#include <QMenuBar>
#include "app/TApplicationMain.h"
#include "core/ITranslateEngine.h"
#include "core/MessageIds.h"
#include "core/Platform.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "core/Verbatim.h"
#include "database/IADSDatabase.h"
#include "exchange/WebAddresses.h"
#include "interfaces/IDialogs.h"
#include "interfaces/IVelmora.h"
#include "model/TMotionTask.h"
#include "model/TProjectDataManager.h"
#include "model/TUserSettingsMgr.h"
#include "pages/TASelFilterNavigationMgr.h"
#include "views/MainPages.h"
#include "views/ProductPictures.h"
#include "views/TAdapterFrame.h"
#include "views/TPopUp_Control.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

namespace {
struct TMenuItem {
    const char* Name = nullptr;    // null: a separator
    const char* Action = nullptr;  // what messages call it
    const char* ShortCut = "";
    const char* Missing = "";  // what it needs, shown while it can't be chosen
};
using TMenu = std::pair<const char*, std::vector<TMenuItem>>;
}  // namespace

static constexpr char cNeedsApplication[] = "~Select: ~Application";

// The captions come from TranslateMainMenu.
void TApplicationMain::CreateMenu() {
    static const TMenu menus[]{
        {"MenuItemFile",
         {{"MenuItemFileNew", "AFileNew", "Ctrl+N"},
          {"MenuItemFileOpen", "AFileOpen", "Ctrl+O"},
          {"MenuItemFileSave", "AFileSave", "Ctrl+S", cNeedsApplication},
          {"MenuItemFileSaveAs", "AFileSaveAs", "", cNeedsApplication},
          {},
          {"MenuItemRecentFiles", nullptr, "", "~RecentProjects: ~None"},
          {},
          {"MenuItemFilePrint", "APrint", "Ctrl+P", cNeedsApplication},
          {},
          {"MenuItemExitAndApply", "AExitAndApply", "", "~Select: ~Result"},
          {"MenuItemFileExit", "AExit", "Ctrl+Shift+F4"}}},
        {"MenuItemProgramSettings",
         {{"MenuItemSettingsLanguageSelect", "ASelectLanguage"},
          {"MenuItemSettingsUnitSelect"},
          {"MenuItemSettingsDiagram"},
          {"MenuItemSettingsLocalpath"},
          {},
          {"MenuItemSettingsDetails", "ADetails"},
          {"MenuItemSettingsZoomResultList", "AResultZoom"},
          {},
          {"MenuItemExpertFuncs", "AExpertFuncs"}}},
        {"MenuItemApplicationSettings", {{"MenuItemSettingsLifetime", nullptr, "", "~Required: ~LinearDrives"}}},
        {"menuItemApplicationSelection", {{"menuItemExpertTool"}, {"menuItemVelmora"}}},
        {"MenuItemHelpMenu",
         {{"MenuItemHelpInternetUpdate", nullptr, "", "~Version: ~Current"},
          {"MenuItemHelpAbout"},
          {"MenuItemReleaseNotes"},
          {},
          {"MenuItemHelpInternetOptions", nullptr, "", "Internet ~not ~available"},
          {"MenuItemHelpInternetAccess"}}},
        {"MenuItemHelpInternetOptions", {{"MenuItemHelpInternetInternet"}, {"MenuItemHelpInternetWorldwide"}}}};
    const auto send = [](TMessageId aMessage) { return [aMessage] { gBroker->SetMessage(aMessage); }; };
    const auto open = [](QString (*aAddress)()) {
        return [aAddress] {
            OpenPage(aAddress());
            gBroker->SetMessage(msgCheckInternet);
        };
    };
    const QHash<QString, std::function<void()>> commands{
        {u"MenuItemFileNew"_s, [this] { BeginNewProject(); }},
        {u"MenuItemFileOpen"_s, [this] { AFileOpenExecute(); }},
        {u"MenuItemFileSave"_s, [this] { AFileSaveExecute(); }},
        {u"MenuItemFileSaveAs"_s, [this] { AFileSaveAsExecute(); }},
        {u"MenuItemFilePrint"_s, send(msgOpenPrintDialog)},
        {u"MenuItemExitAndApply"_s, [this] { AExitAndApplyExecute(); }},
        {u"MenuItemFileExit"_s, [this] { close(); }},
        {u"MenuItemSettingsLanguageSelect"_s, send(msgOpenLanguageSettings)},
        {u"MenuItemSettingsUnitSelect"_s, send(msgOpenUnitSettings)},
        {u"MenuItemSettingsDiagram"_s, send(msgOpenDiagramSettings)},
        {u"MenuItemSettingsLocalpath"_s, send(msgOpenPathInfo)},
        {u"MenuItemSettingsLifetime"_s, send(msgOpenLifeTimeSettings)},
        {u"menuItemExpertTool"_s, [this] { BeginExpertProject(); }},
        {u"menuItemVelmora"_s, [this] { tabSetGUI.SetTabIndex(0); }},
        {u"MenuItemHelpAbout"_s, send(msgShowSplash)},
        {u"MenuItemReleaseNotes"_s,
         [] {
             const QString file = gDatabase->GetInstallPath() + u"ReleaseNotes.html"_s;
             if (!ShellExecuteOpen(file)) gDialogs->ShowWarning(u"~FileOpen ~not ~possible: "_s + Verbatim(file));
         }},
        {u"MenuItemHelpInternetUpdate"_s, send(msgOpenUpdate)},
        {u"MenuItemHelpInternetAccess"_s, send(msgCheckInternet)},
        {u"MenuItemHelpInternetInternet"_s, open(HomeAddress)},
        {u"MenuItemHelpInternetWorldwide"_s, open(WorldwideAddress)},
        {u"MenuItemSettingsDetails"_s,
         [this] {
             gUserSettingsMgr->SetIsDetailsOn(!gUserSettingsMgr->IsDetailsOn());
             UpdateDetailsPage();
         }},
        {u"MenuItemSettingsZoomResultList"_s,
         [this] {
             gUserSettingsMgr->SetIsResultZoomOn(!gUserSettingsMgr->IsResultZoomOn());
             gBroker->SetMessage(msgReadResultGrid);
             StartResizeTimer();
         }},
        {u"MenuItemExpertFuncs"_s, [this] {
             gProgramStatus.UseVantoExpertFuncs = fActions[u"AExpertFuncs"_s]->isChecked();
             if (TAdapterFrame().IsFilterFrame()) gSelFilterNavigationMgr->Initialize();  // with one page more or less
         }}};

    for (const auto& [name, items] : menus) {
        QMenu* menu = findChild<QMenu*>(QLatin1StringView(name));  // of another menu
        if (!menu) menu = menuBar()->addMenu(QString());
        menu->setObjectName(QLatin1StringView(name));
        menu->setToolTipsVisible(true);
        connect(menu, &QMenu::aboutToShow, this, [this, menu] {
            UpdateKWBMenuItemSave();
            fActions[u"AExpertFuncs"_s]->setVisible(gProgramStatus.IsVantoExpertUser);
            fActions[u"MenuItemSettingsLifetime"_s]->setEnabled(!IsRotary());
            for (auto* action : menu->actions())
                action->setToolTip(action->isEnabled() ? QString() : TranslateCapitalized(action->data().toString()));
        });
        for (const auto& item : items) {
            if (!item.Name) {
                menu->addSeparator();
                continue;
            }
            if (item.Name == "MenuItemRecentFiles"_L1 || item.Name == "MenuItemHelpInternetOptions"_L1) {
                auto* further = menu->addMenu(QString());
                further->setObjectName(item.Name);
                further->setEnabled(false);
                further->menuAction()->setData(item.Missing);
                continue;
            }
            QAction* action = menu->addAction(QString());
            action->setObjectName(QLatin1StringView(item.Name));
            action->setShortcut(QKeySequence(QLatin1StringView(item.ShortCut)));
            action->setData(item.Missing);
            connect(action, &QAction::triggered, this, [this, command = commands[action->objectName()]] {
                if (gPopUpControl->IsOpened_AnyPopUp()) return;  // a shortcut can be quicker than its end
                FinishInput();
                command();
            });
            for (const char* key : {item.Name, item.Action})
                if (key) fActions.insert(QLatin1StringView(key), action);
        }
    }
    EnableProjectItems(false);
    fActions[u"AFileSaveAs"_s]->setVisible(!gProgramStatus.IsKwbCaller);
    fActions[u"AExitAndApply"_s]->setVisible(gProgramStatus.IsKwbCaller);
    for (const auto& item : {u"ADetails"_s, u"AResultZoom"_s, u"AExpertFuncs"_s, u"MenuItemHelpInternetAccess"_s})
        fActions[item]->setCheckable(true);
    for (const auto& item : {u"MenuItemHelpInternetUpdate"_s, u"MenuItemHelpInternetAccess"_s})
        fActions[item]->setVisible(false);
}

void TApplicationMain::ShowWebCheck(bool aIsVersionKnown, bool aIsNewVersion) {
    fActions[u"MenuItemHelpInternetAccess"_s]->setChecked(gProgramStatus.HasInternetAccess);
    findChild<QMenu*>(u"MenuItemHelpInternetOptions"_s)->setEnabled(gProgramStatus.HasInternetAccess);
    QAction& update = *fActions[u"MenuItemHelpInternetUpdate"_s];
    update.setVisible(aIsVersionKnown);
    update.setEnabled(aIsNewVersion);
    constexpr int newVersion = 500;
    if (aIsNewVersion) LoadImageFromDb(PicGlobal, img_Update, newVersion);
    img_Update.setVisible(aIsNewVersion);
    TranslateMainMenu();
}

void TApplicationMain::EnableDisableMenuItem(const QString& aName, TMenuItemAction aAction) {
    if (auto* action = fActions.value(aName)) action->setEnabled(aAction == TMenuItemAction::MiaEnable);
}

void TApplicationMain::EnableProjectItems(bool aIsProject) {
    for (const auto& item : {u"AFileSaveAs"_s, u"APrint"_s}) fActions[item]->setEnabled(aIsProject);
    fActions[u"AFileSave"_s]->setEnabled(aIsProject && !gProjectDataManager->IsExchangeFile());
}

void TApplicationMain::UpdateDetailsPage() {
    if (gUserSettingsMgr->IsDetailsOn()) {
        InsertMainPageAfter(PgDetails, OwnMainPage(PgResults));
        if (IsLastEnabledPage(PgPartsList)) EnableMainPage(PgDetails);
    } else {
        RemoveMainPage(PgDetails);
    }
    TranslateTabGuiMain();
}

// File dialogs, and the context menus of text fields.
void TApplicationMain::TranslateToolkit() {
    QCoreApplication::removeTranslator(&fToolkitTexts);
    const QString language = gUserSettings_Input->LanguageName.left(2).toLower();
    if (fToolkitTexts.load(u"qtbase_"_s + language, QLibraryInfo::path(QLibraryInfo::TranslationsPath)))
        QCoreApplication::installTranslator(&fToolkitTexts);
}

void TApplicationMain::TranslateMainCaptionsAndMenu() {
    TranslateToolkit();
    TranslateMainMenu();
    gProgramStatus.MainCaption = u"Velmora - %1 %2"_s.arg(TranslateCapitalized(u"~Version"_s), gVelmora->FileVersion());
    if (gMotionTask_Input->IsKind({TApplicationType::AtExpert})) gProgramStatus.MainCaption += u" (Expert)"_s;
    UpdateCaption();
}

void TApplicationMain::UpdateCaption() {
    QString caption = gProgramStatus.MainCaption;
    if (gProjectDataManager->IsProjectLoaded()) {
        caption += u"   "_s + TranslateCapitalized(u"~Project: "_s) + gProjectDataManager->LoadedProject_File;
        if (gProjectDataManager->IsModifiedLoadedProject()) caption += gTranslateEngine->Translate(u" (~modified)"_s);
    }
    setWindowTitle(caption);
}
