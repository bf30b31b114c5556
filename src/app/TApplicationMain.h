#pragma once

#include <QHash>
#include <QMainWindow>
#include <QTimer>
#include <QTranslator>
#include "controls/TMouseHelp.h"
#include "controls/TVantoImage.h"
#include "controls/TVantoLabel.h"
#include "controls/TVantoPanel.h"
#include "controls/TVantoTabSet2008.h"
#include "controls/VantoWidgets.h"
#include "core/GlobalTypes.h"
#include "interfaces/IApplicationMain.h"

class TDISPATCHER;
struct TCommandLine;
class TInstallation;

// The main window: menus, main tabs and the area of the pages. The shared services live as long as it does.
class TApplicationMain : public QMainWindow, public IApplicationMain {
public:
    // aInstallPath: folder of the program file unless given
    explicit TApplicationMain(const TCommandLine& aCommandLine, const QString& aInstallPath = {});
    ~TApplicationMain() override;

    // Shows the window with the start page. The first start installs the product data before that and answers while it is
    // still at it. False: the program can't run and has told the user why.
    bool Start();

    void ResetInputForNewProject() override;

    // TApplicationMain_Menu.cpp
    void EnableDisableMenuItem(const QString& aName, TMenuItemAction aAction);  // "APrint" or the name of the item
    void TranslateMainCaptionsAndMenu();
    void ShowWebCheck(bool aIsVersionKnown, bool aIsNewVersion);  // and HasInternetAccess
    void UpdateCaption() override;

    // TApplicationMain_Project.cpp
    void AddLastFileName(const QString& aFile);  // to the recent files

    // TApplicationMain_Tabs.cpp
    void TabSetGUIChange(int aNewTab, bool& aAllowChange);
    bool ChangeTabset();

    // TApplicationMain_Layout.cpp
    void ResizeTimerTimer() override;
    void StartResizeTimer() override { fResizeTimer.start(); }
    void SetDesktopPanelHeight() override;
    void StartUiUpdateDelayTimer() override { fUiUpdateDelayTimer.start(); }

protected:
    void closeEvent(QCloseEvent* aEvent) override;
    void resizeEvent(QResizeEvent* aEvent) override;

private:
    static void OpenDatabase();
    static void ReadAllVersionInfo();
    bool ShowStartPage();

    bool AskSave(const QString& aQuestion = QStringLiteral("~FileSaveAsMBox"));
    void BeginNewProject();
    bool AFileSaveExecute();  // false: cancelled, or has told why not
    bool AFileSaveAsExecute();
    void AFileOpenExecute();
    void BeginExpertProject();
    void OpenProject(const QString& aFile);
    void LoadProject(const QString& aFile);
    static bool IsProjectVersionRefused();
    void ReadRecentFiles();

    // TApplicationMain_Quotation.cpp
    void UpdateKWBMenuItemSave();
    void AExitAndApplyExecute() override;
    bool WriteKwbBillOfMaterials();

    void CreateMenu();
    void TranslateToolkit();
    void EnableProjectItems(bool aIsProject);
    void UpdateDetailsPage();

    void UpdateApplicationWindowSize();
    void ResizeWithinScreen(QSize aSize);
    void SaveWindowGeometry();

    void FinishInput();  // that the user hasn't ended with Enter
    bool TabChange(int aNewTab);
    static bool CheckChangeToResultPages();
    static bool CheckLeaveInputPages();
    void ReturnToApplicationSelection();

    std::unique_ptr<TDISPATCHER> fDispatcher;
    std::unique_ptr<TInstallation> fInstallation;
    TMouseHelp fMouseHelp;
    QHash<QString, QAction*> fActions;  // of the menu items that do something
    QTimer fResizeTimer, fUiUpdateDelayTimer;
    bool fIsChangingPage = false;
    QString fAutoLoadProjectFromParam;
    int fFaultyConfigLine = 0;  // 0: none; the user is told when his language is known
    QTranslator fToolkitTexts;

    TScrollBox sbApplicationMain{this};
    QWidget fBackgroundPanel;
    VANTO(TVantoLabel, LabelProduct, fBackgroundPanel, "Velmora", TVantoLabel::Heading, {0, 20, 300, 32});
    VANTO(TVantoLabel, lbCrypt, fBackgroundPanel, "", TVantoLabel::Note, {0, 52, 980, 16});
    VANTO(TVantoImage, img_Update, fBackgroundPanel, {0, 20, 32, 32});
    VANTO(TVantoPanel, fDesktopPanel, fBackgroundPanel, {0, 70, 1000, 555});
    VANTO(TVantoTabSet2008, tabSetGUI, fDesktopPanel, {10, 6, 976, 28}, TVantoTabSet2008::Main);
    VANTO(TVantoPanel, ApplicationPanel, fDesktopPanel, {0, 40, 1000, 515});
    VANTO(TVantoLabel, fLabelCopyright, fBackgroundPanel, "", TVantoLabel::Note, {0, 630, 600, 16});
};
