#include "views/TranslateFrames.h"

#include <QMenu>
#include "controls/TVantoPanel.h"
#include "core/ILogging.h"
#include "core/ITranslateEngine.h"
#include "core/ProductFamilies.h"
#include "core/TProgramStatus.h"
#include "interfaces/IAContextHelp.h"
#include "interfaces/IVelmora.h"
#include "model/TGLOBALPARAM.h"
#include "model/TMotionTask.h"
#include "model/TUserSettings.h"
#include "partslist/TBillOfMaterials.h"
#include "views/Captions.h"
#include "views/DetailsFrames.h"
#include "views/FilterFrames.h"
#include "views/InputFrames.h"
#include "views/ResultFrames.h"
#include "views/TPopUp_Control.h"
#include "views/TTab_Control.h"

using namespace Qt::Literals::StringLiterals;

QString TranslateCapitalized(const QString& aText, bool aIsSql, int aLanguage) {
    static const QStringList withoutCapitals{u"ZHCN"_s, u"ZHTW"_s, u"JA"_s, u"KO"_s};
    QString text = gTranslateEngine->Translate(aText, aIsSql, aLanguage).remove(u'\r');
    if (!text.isEmpty() && text[0] >= u'a' && text[0] <= u'z' &&
        !withoutCapitals.contains(gUserSettings_Input->LanguageName))
        text[0] = text[0].toUpper();
    return text;
}

QString SetTechnologyName(int aKind, int aCode, const QString& aText) {
    constexpr int axis = 10, motor = 20;
    if (aKind == motor && !aText.isEmpty()) {
        const QString key = GetMotorDesignationByTypeChar(aText[0]);
        if (key.isEmpty()) DeveloperMessage(u"DEBUG SetTechnologyName: MotTyp not found: "_s + aText[0]);
        return TranslateCapitalized(key);
    }
    const auto item = gPartsList->ItemFromPartslist(TPartsListComponent::PcAxis);
    if (aKind != axis || aCode != 2 || !item) return {};
    return TranslateCapitalized(item->IsToothbelt()                                                ? u"~Toothbelt"_s
                                : item->IsSpindleBall() || item->IsSpindleBallWithCentralSupport() ? u"~SpindleBall"_s
                                : item->IsLeadScrew()                                              ? u"~SpindleLead"_s
                                : item->IsSpindleBallRace() ? u"~SpindleBallRace"_s
                                : item->IsCogWheel()        ? u"~CogWheel"_s
                                                            : QString());
}

// ---- frames

template<class... F>
static void SetCaptionsOf(TFrameManager& aFrame) {
    const auto set = [&]<class T>(T* aFound) { return aFound && (SetCaptions(*aFound), true); };
    (set(dynamic_cast<F*>(&aFrame)) || ...);
}
void SetCaptions(TFrameManager& aFrame) {
    SetCaptionsOf<TFrameLinearSystemParameter, TFrameRotSystemParameter, TFrameMainLinearGuide,
                  TFrameControllerSelFilter, TFrameSelFilterExpertOrdercode, TFrameMainLinearResult,
                  TFrameMainRotResult, TFrameMainResultDetails, TFrameResultDiagram, TFrameTorqueSpeedDiagram,
                  TFrameDynamicData, TFrameProductDataAxis, TFrameProductDataMotor>(aFrame);
}

static void TranslateSubTabs() {
    if (auto* filter = dynamic_cast<TFrameMainFilter*>(gMainFrame.data()))
        TTab_Control::SelFilter.TranslateAvailablePages(filter->TabGuiFilter);
    else if (auto* partsList = dynamic_cast<TFrameMainPartsList*>(gMainFrame.data()))
        TTab_Control::PartsList.TranslateAvailablePages(partsList->TabGuiPartsList);
    else if (auto* details = dynamic_cast<TFrameMainResultDetails*>(gMainFrame.data()))
        TTab_Control::Details.TranslateAvailablePages(details->TabguiDetails);
}

void SetAccessKeys() {
    if (!gMainFrame) return;
    QString taken;
    for (const auto* menu : gMainFrame->window()->findChildren<QMenu*>())
        taken += menu->title().section(u'&', 1).left(1);
    gMainFrame->ForEachControl([&](TVantoControl& a) {
        if (auto* button = dynamic_cast<TVantoButton*>(&a); button && !button->isHidden()) button->SetAccessKey(taken);
    });
}

void TranslateFrame() {
    if (gPopUpControl && gPopUpControl->IsOpened_AnyPopUp()) {
        gPopUpControl->TranslatePopUp();
    } else if (gMainFrame) {
        for (auto* frame : {gMainFrame.data(), gSubFrame.data()})
            if (frame) SetCaptions(*frame);
        gMainFrame->Translate(TranslateCapitalized);
        SetAccessKeys();
        TranslateSubTabs();
    }
    // While another kind of application is loaded, the help may still be that of the one before.
    if (gContextHelp && gContextHelp->ApplicationType() == gMotionTask_Input->ApplicationType) gContextHelp->Refresh();
}

// ---- main window

void TranslateMainMenu() {
    const auto lifeTime = [] {
        switch (gMotionTask_Input->ApplicationType) {
            case TApplicationType::AtNone:
                return u"~LifeTime"_s;
            case TApplicationType::AtRot:
                return u"~LifeTime (~MotorServo_Abbr DC)"_s;
            default:
                return u"~LifeTime (~SpindleLead)"_s;
        }
    };
    const std::pair<const char*, QString> captions[] = {
        {"MenuItemFile", u"~FileProgr"_s},
        {"MenuItemFileNew", u"~FileNew"_s},
        {"MenuItemFileOpen", u"~FileOpen"_s},
        {"MenuItemFileSave", u"~FileSave"_s},
        {"MenuItemFileSaveAs", u"~FileSaveAs"_s},
        {"MenuItemRecentFiles", u"~RecentProjects"_s},
        {"MenuItemFilePrint", u"~FilePrint"_s},
        {"MenuItemExitAndApply", gProgramStatus.IsKwbCaller ? u"~Apply ~and ~Save ~and ~FileExit"_s : QString()},
        {"MenuItemFileExit", u"~FileExit"_s},
        {"MenuItemProgramSettings", u"~Program"_s},
        {"MenuItemSettingsLanguageSelect", u"~SelectLanguage"_s},
        {"MenuItemSettingsUnitSelect", u"~Unit_of_Measurement"_s},
        {"MenuItemSettingsDiagram", u"~DiagramPrp"_s},
        {"MenuItemSettingsLocalpath", u"~localPath"_s},
        {"MenuItemSettingsDetails", u"~Details"_s},
        {"MenuItemSettingsZoomResultList", u"~Zoom ~ResultList"_s},
        {"MenuItemExpertFuncs", u"~SpecialGears"_s},
        {"MenuItemApplicationSettings", u"~Settings"_s},
        {"MenuItemSettingsLifetime", lifeTime()},
        {"menuItemApplicationSelection", u"~Application"_s},
        {"menuItemExpertTool", u"~ExpertTool"_s},
        {"menuItemVelmora", u"Velmora"_s},
        {"MenuItemHelpMenu", u"~About"_s},
        {"MenuItemHelpInternetUpdate", u"~New ~Version (Vanto ~SupportPortal)"_s},
        {"MenuItemHelpAbout", u"~Version - ~About"_s},
        {"MenuItemReleaseNotes", u"~ReleaseNotes (%1)"_s.arg(gVelmora->FileVersion())},
        {"MenuItemHelpInternetOptions", u"Internet"_s},
        {"MenuItemHelpInternetInternet", u"~Website"_s},
        {"MenuItemHelpInternetWorldwide", u"Vanto ~Worldwide"_s},
        {"MenuItemHelpInternetAccess",
         gProgramStatus.HasInternetAccess ? u"Internet: ~Available"_s : u"~Check: Internet ~available?"_s},
        {"MenuItemHistoryExpertTool", u"Expert Tool ~SoftwareUpdates"_s}};
    const QWidget* mainWindow = gGlobalParam->FrameParent->window();
    QHash<QObject*, QString> accessKeys;  // of the items of one menu
    for (const auto& [name, key] : captions) {
        if (key.isEmpty()) continue;
        const QString objectName = QString::fromLatin1(name), text = TranslateCapitalized(key);
        if (auto* menu = mainWindow->findChild<QMenu*>(objectName))
            menu->setTitle(WithAccessKey(text, accessKeys[menu->parent()]));
        if (auto* action = mainWindow->findChild<QAction*>(objectName))
            action->setText(WithAccessKey(text, accessKeys[action->parent()]));
    }
    TranslateTabGuiMain();
}

void TranslateTabGuiMain() {
    static const QHash<int, QString> captions{{PgApplication, u"~Application"_s},
                                              {PgSystemParameter, u"~SystemParameter"_s},
                                              {PgExpertSystemParameter, u"~SystemParameter"_s},
                                              {PgFilter, u"~FilterSelection"_s},
                                              {PgExpertFilter, u"~FilterSelection"_s},
                                              {PgGuide, u"~Guide"_s},
                                              {PgMotionProfile, u"~DrivingProfile"_s},
                                              {PgResults, u"~Results"_s},
                                              {PgExpertResults, u"~Results"_s},
                                              {PgDetails, u"~Details"_s},
                                              {PgPartsList, u"~PartsList"_s},
                                              {PgProjectData, u"~ProjectData"_s},
                                              {PgDebug, u"Debug"_s}};
    QStringList names;
    QList<bool> enabled;
    for (const quint8 page : gProgramStatus.fAvailablePageMain) {
        if (!captions.contains(page) || (page == PgDebug && !gProgramStatus.TestModus)) continue;
        names.append(TranslateCapitalized(captions[page]));
        enabled.append(gProgramStatus.fEnabledPages.contains(page));
    }
    gGlobalParam->TabGui->UpdatePages(names, enabled);
}
