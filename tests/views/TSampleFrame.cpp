/*
 * Builds a frame in its surroundings and fills it with sample contents, so that it can be looked
 * at without real data. The constructor searches homes for the frame's class and creates either
 * the page around it, with the frame in one of its panels, or the frame alone. Show() then sets
 * the language, passes the page's controls to Fill(), translates the page and sizes it for the
 * zoom. Fill() finds its samples in texts and pictures by object name, so a control that is
 * renamed falls back to general contents without an error.
 */
#include "views/TSampleFrame.h"

#include <QCoreApplication>
#include "controls/TRbCbButtonList.h"
#include "controls/TStringGridEx.h"
#include "controls/TVantoComboBox.h"
#include "controls/TVantoEdit.h"
#include "controls/TVantoGrid.h"
#include "controls/TVantoLabel.h"
#include "controls/TVantoPanel.h"
#include "controls/TVantoProgressbar.h"
#include "controls/TVantoTabSet2008.h"
#include "controls/VantoWidgets.h"
#include "core/ITranslateEngine.h"
#include "model/TUserSettings.h"
#include "views/ProductPictures.h"
#include "views/TranslateFrames.h"

namespace {

struct THome {           // where a frame that doesn't stand alone is shown
    QStringList frames;  // in the order of the tabs
    // The page is a class name for TFrameManager::Create(), the panel is the object name of the
    // widget in that page that becomes the frame's parent.
    const char *page, *panel;
};
// The place of a class in its list is also the index of the tab that Fill() selects, so the order
// must match the tab texts below. The empty string keeps the place of a tab without a class here:
// TFrameSystemData is at 3, like ~SystemData in TabGuiPartsList. TformSub_ResultFilterRot has its
// own entry for the same page, so that its index is 0 and it selects ~Axis, just as
// TformSub_ResultFilterLin does.
const THome homes[] = {
    {{"TFrameLinearAxisFilter", "TFrameSelFilterMotor", "TFrameSelFilterGear", "TFrameControllerSelFilter",
      "TFrameSelFilterExpertOrdercode"},
     "TFrameMainFilter",
     "PnlSelectionFilter"},
    {{"TFrameExpertFilterAll"}, "TFrameMainExpertFilter", "PnlSelectionFilter"},
    {{"TFrameResultDiagram", "TFrameTorqueSpeedDiagram", "TFrameDynamicData", "TFrameProductDataAxis",
      "TFrameProductDataMotor"},
     "TFrameMainResultDetails",
     "PnlResultDetails"},
    {{"TFramePartsListShow", "TFrameAccessories", "", "TFrameSystemData"}, "TFrameMainPartsList", "pnlPartsList"},
    {{"TformSub_MassMomOfInertia"}, "Tform_MassMomOfInertia", "Panel1"},
    {{"TformSub_MotionCalc"}, "Tform_MotionCalc", "Panel1"},
    {{"TformSub_ResultFilterLin", "TformSub_ResultFilterMotor", "TformSub_ResultFilterController"},
     "Tform_ResultFilter",
     "Panel1"},
    {{"TformSub_ResultFilterRot"}, "Tform_ResultFilter", "Panel1"},
};

// What code writes at run time: items of lists, tabs and combo boxes, texts of labels and memos.
const QHash<QString, QStringList> texts = {
    {"TFrameExpertFilterAll.cbAxisTechnology", {"~Toothbelt"}},
    {"TFrameExpertAxisFilter.cbAxisTechnology", {"~Toothbelt"}},
    {"cbAxisTechnology", {"~Toothbelt\n0.420 .. 0.655 s", "~Spindle\n0.880 .. 1.920 s"}},
    {"lbCriticalAndTotalTime", {"~CycleTime (~Maximal,\n~100_Page \"~Results\")"}},
    {"LbVoltageValueSettings", {"230; 400 VAC"}},
    {"lbMovedMassFromInertiaCalc", {"~MovedMass: 12.5 kg"}},
    {"LabelHintsContents",
     {"~FilterSelection\n> 500 ~Systems (~Static)\n14 ~Actuators\n\n~MaxMovedMass\n~HelpInputsMaxMovedMass"}},
    {"cbProductFamiliesAxes", {"KJT", "KZVA", "VRZ", "VQTC", "VQTF", "VYBA", "VYBB", "VYBC"}},
    {"cbProductFamilyAC", {"WNKB-AS", "WNKA-AS", "WNKC-AS", "WNKD-AS"}},
    {"cbProductFamilyEC", {"WNLF-EC"}},
    {"cbProductFamilyST", {"WNKA-ST (~aControlOpenLoop)", "WNKA-ST (~aControlClosedLoop)"}},
    {"CBProductFamiliesControllersAC", {"QRVA-AS", "QRVB-AS"}},
    {"cbProductFamiliesControllersST", {"QRVB-ST", "QRVC-ST", "QRVD-ST"}},
    {"cbNoOfPhasesServo", {"~SinglePhase (100 ... 240 VAC)", "~ThreePhase (200 ... 500 VAC)"}},
    {"comboBusConnection", {"EtherCAT", "PROFINET", "CANopen"}},
    {"TabGuiFilter", {"~Axis", "~Motor", "~Gear", "~Controller", "~System - Expert"}},
    {"TabguiDetails", {"~Diagrams", "~Motor ~Diagram", "~DynamicData", "~ProductData ~Axis", "~ProductData ~Motor"}},
    {"TabGuiPartsList", {"~PartsList", "~Accessories ~Axis", "~Accessories ~Motor ~Controller", "~SystemData"}},
    {"tabSetMassMomOfInertia",
     {"~30_Direct_input_of_J", "~32_Rotor", "~34_Square_form", "~38_Shaft_in_line_to_rotary_axis",
      "~36_Shaft_perpendicular_to_axis"}},
    {"tabSetMotionCalc",
     {"~Displacement - ~Speed - ~Displacement (~MaxSpeed)", "~MovingTime - ~Displacement - ~Speed",
      "~MovingTime - ~Displacement - ~Acceleration"}},
    {"tabSetResultFilter", {"~Axis", "~Motor", "~Controller"}},
    {"TabsetDetailsMP", {"~DrivingProfile", "~Axis", "~aGuideBall", "~aMotorServoAC"}},
    {"lbResAxisOrderCode", {"VRZ-120-600-ZR-0H"}},
    {"lbResMotorOrderCode", {"WNKB-AS-80-S-LS-A"}},
    {"lbResGearOrderCode", {"WGTB-80-P-G3"}},
    {"lbResControlerOrderCode", {"QRVA-AS-C5-3A-E2"}},
    {"lbResControlerVoltage", {"230 VAC"}},
    {"lbMaxMovedMassExt", {"~Horizontal"}},
    {"lbLifeTimeExt", {"~Mounting ~external"}},
    {"LabelResult", {"14 ~Results"}},
    {"LabelResultExt", {"~CycleTime (~Maximal) 2.5 s"}},
    {"LabelHintsContentsCommon", {"~helpDetailsDiagrams"}},
    {"pnAxisValue", {"~SpindleBall"}},
    {"pnAxisOrderCodeValue", {"VRZ-120-25x600-KF-GK"}},
    {"pnSizeValue", {"120"}},
    {"pnMotorValue", {"~aMotorServoAC"}},
    {"pnMotorOrderCodeValue", {"WNKB-AS-80-S-LS-AMB"}},
    {"pnVoltageValue", {"3 x 400 VAC"}},
    {"pnGearValue", {"3:1"}},
    {"lbSpeedValue", {"1.25 m/s"}},
    {"lbDisplacementValue", {"600 mm"}},
    {"lbAccelerationValue", {"12.5 m/s²"}},
    {"lbTimeValue", {"0.655 s"}},
    {"lbRmsXValue", {"1450 1/min"}},
    {"lbRmsYValue", {"1.25 Nm"}},
    {"lbAxisOrderCode", {"VRZ-120-25x600-KF-GK"}},
    {"lbOrderCodeMotor", {"WNKB-AS-80-S-LS-AMB"}},
    {"lbOrderCodeGear", {"WGTB-80-P-G3"}},
    {"lbOrderCodeController", {"QRVA-AS-C5-3A-E2"}},
    {"lbOrderCodeBrakeResist", {"CACR-KL2-40-W2000"}},
    {"reSysDataAxis", {"~Axis\n\nVRZ-120-25x600-KF-GK\n\n~Size = 120\n~UsableLength = 600 mm"}},
    {"reSysDataMotor", {"~Motor\n\nWNKB-AS-80-S-LS-AMB\n\n~Controller\n\nQRVA-AS-C5-3A-E2"}},
    {"reCurrentSelection", {"2 x SAMH-N8-SR-8-M8\n1 x BNN-80"}},
    {"pnLanguageContainer",
     {"Deutsch", "English", "English (US)", "Español", "Français", "Italiano", "Svenska", "Türkçe"}},
    {"lbLocalPathLink", {"C:\\Users\\Me\\AppData\\Local\\Velmora"}},
    {"ListBox1", {"1.0.0", "1.1.0", "1.2.0"}},
    {"lbCurrentVersionNumber", {"1.0.0"}},
    {"lbSupportPortalVersionNumber", {"1.1.0"}},
    {"LabelCopyright", {"© Vanto"}},
    {"RichEdit1", {"KJT, KZVA, VRZ, VQTC\nWNKB-AS, WNKA-ST\nQRVA-AS, QRVC-ST"}},
    {"cbAxis", {"~Displacement", "~Speed"}},
    {"cbFontName", {"Liberation Sans", "DejaVu Sans"}},
    {"cbAxisTechnologyType", {"~Toothbelt", "~SpindleBall", "~SpindleLead"}},
    {"cbAxisSize1", {"25", "32", "40", "50", "63"}},
    {"cbAxisSize2", {"70", "80", "100", "120", "160"}},
    {"cbMotorSizeAC", {"40", "60", "80", "100", "130"}},
    {"cbMotorSizeST", {"28", "42", "57", "86"}},
    {"cbGearRatio", {"~WithoutGear", "3:1", "5:1", "8:1"}},
    {"ListBoxDensity", {"~Material-Steel 7.85", "~Material-Alu 2.7", "Cu 8.9", "Ti 4.5"}},
    {"lbMpCalcMode", {"~Displacement - ~Speed - ~Displacement (~MaxSpeed)"}},
    {"lbHeaderInputHints", {"~hint"}},
    {"TFrameMessagesSmall.LabelBlock", {"~HelpCalcSystems01"}},
    {"TFrameMessagesSmall.LabelMainTitle", {"~hint"}},
    {"TFrameMotorAxisGuideDetails.LabelMainTitle", {"~Details, ~DrivingProfile"}},
    {"TFrameAccessories.LabelBlock2", {"SAMH-N8"}},
    {"MemoMessageSmall", {"~HelpInputsMaxMovedMass"}},
    {"lbAxisMotorCombCount", {"2604"}},
    {"lbPath", {"~localPath"}},
    {"meInputHints", {"~Error_InvalidValue"}},
    {"cbElectricalConnection", {"M8x1\n3-pin", "M12x1\n5-pin"}},
    {"cbStandardLengthSelection", {"600", "800"}},
    {"cbCableLength", {"2.5 m", "5 m"}},
    {"cbPrimarySupply", {"24 VDC"}},
    {"lbxTarvikMp", {"~Displacement", "~Speed", "~Acceleration"}},
    {"lbxExcelMp", {"A", "B", "C"}},
};

// Picture table and numbers of the pictures of an image, or of the items of a list.
const QHash<QString, std::pair<int, QList<int>>> pictures = {
    {"ImApplicationLinear", {PicGlobal, {5}}},
    {"ImApplicationRotary", {PicGlobal, {6}}},
    {"rbAxisConstructionType", {PicGlobal, {3, 4}}},
    {"cbAxisTechnology", {PicGlobal, {11, 13}}},
    {"imgAssemblyPosAxial", {PicGlobal, {31}}},
    {"ImgAssemblyPosRadial", {PicGlobal, {41}}},
    {"ImgAxisConstruction1", {PicGlobal, {41}}},
    {"ImgAxisConstruction2", {PicGlobal, {42}}},
    {"ImgAxisConstruction3", {PicGlobal, {45}}},
    {"ImgAxisConstruction4", {PicGlobal, {46}}},
    {"RbListCoreOrFullRange", {PicGlobal, {602}}},
    {"cbProductFamiliesAxes", {PicAxis, {9, 1, 3, 11, 12, 13, 72, 4}}},
    {"cbProductFamilyAC", {PicMotor, {51, 4, 27, 72}}},
    {"cbProductFamilyEC", {PicMotor, {45}}},
    {"cbProductFamilyST", {PicMotor, {7, 69}}},
    {"CBProductFamiliesControllersAC", {PicController, {13, 14}}},
    {"cbProductFamiliesControllersST", {PicController, {16, 1, 6}}},
    {"ImgAxis", {PicAxis, {3}}},
    {"ImgMotor", {PicMotor, {51}}},
    {"ImgController", {PicController, {13}}},
    {"imgWarningSignHints", {PicGlobal, {300}}},
    {"ImgPartsList", {PicAxis, {3}}},
    {"ImgAccessory", {PicMotor, {51}}},
    {"imgActuatorServiceLife", {PicGlobal, {8}}},
    {"ImgMassMom", {PicGlobal, {251}}},
    {"fImageVantoLogo", {PicGlobal, {1}}},
    {"ImageVantoLogo", {PicGlobal, {1}}},
};

// Returns a pointer into homes, valid for the whole run, or nullptr for a frame that stands alone.
// The class name must match in full, including case.
const THome* HomeOf(const QString& aClass) {
    const auto home =
        std::find_if(std::begin(homes), std::end(homes), [&](auto& a) { return a.frames.contains(aClass); });
    return home == std::end(homes) ? nullptr : home;
}

// Looks up the picture with index aItem for a control. A name that isn't in the table gives an
// empty list of numbers, and an index past the end is treated alike: both return a null pixmap.
// RbListCoreOrFullRange has one number, for instance, so its items from 1 on get no picture.
QPixmap Picture(const QString& aName, int aItem = 0) {
    // Keeps what was read for all later frames, by table and number, so controls with the same
    // picture share one entry. It holds QImage because a static object outlives the QApplication,
    // which a QPixmap must not do.
    static QHash<std::pair<int, int>, QImage> loaded;
    const auto& [table, numbers] = pictures.value(aName);
    if (aItem >= numbers.size()) return {};
    auto& picture = loaded[{table, numbers[aItem]}];
    // A picture that couldn't be read stays null in the cache and is therefore asked for again at
    // the next call.
    if (picture.isNull()) picture = GetGraphicFromDb(table, numbers[aItem]);
    return QPixmap::fromImage(picture);
}

// Gives one control its sample. The first type that matches decides, so a type derived from
// another one in this chain has to be tested before it.
void Fill(TVantoControl& aControl, const QString& aClass) {
    const QString name = aControl.self->objectName();
    // A text for this class wins over the general one for the name: cbAxisTechnology has two items
    // with times, but only ~Toothbelt in TFrameExpertFilterAll. The class is that of the sampled
    // frame, even if the control belongs to the page around it.
    const QStringList own = texts.value(aClass + '.' + name, texts.value(name));
    const auto translated = [&](QStringList aKeys) {
        for (auto& key : aKeys) key = TranslateCapitalized(key);
        return aKeys;
    };
    // Items are handed over as they stand in the table, unlike those of tabs and list boxes, which
    // are translated here. Without an entry the list keeps the items it has.
    if (auto* list = dynamic_cast<TRbCbButtonList*>(&aControl)) {
        if (!own.isEmpty()) list->SetItems(own);
        list->SetValue(0, true);
        for (int i = 0; i < list->Count(); ++i) list->GetItem(i)->SetBmp(Picture(name, i));
    } else if (auto* edit = dynamic_cast<TVantoEdit*>(&aControl)) {
        // Four decimals, so that an edit which shows fewer has something to round.
        if (edit->NumbersOnly)
            edit->SetValue(1234.5678);
        else
            edit->SetText("Vanto");
    } else if (auto* combo = dynamic_cast<TVantoComboBox*>(&aControl)) {
        // Items that are already there stay, also those from an earlier Show(). The order code
        // stands in where the table has none, so that there is an item to select.
        if (!combo->count()) combo->SetItems(own.isEmpty() ? QStringList{"VRZ-120-25x600"} : own);
        combo->SetItemIndex(0);
    } else if (auto* image = dynamic_cast<TVantoImage*>(&aControl)) {
        image->SetPicture(Picture(name));
    } else if (auto* tabs = dynamic_cast<TVantoTabSet2008*>(&aControl)) {
        // Tabs without texts in the table keep their pages and their selection.
        if (own.isEmpty()) return;
        tabs->UpdatePages(translated(own));
        // Selects the tab the sampled frame belongs to: TFrameDynamicData is at 2 in its list,
        // which is ~DynamicData in TabguiDetails. A frame that stands alone gets the first tab.
        const THome* home = HomeOf(aClass);
        tabs->SetTabIndex(home ? int(home->frames.indexOf(aClass)) : 0);
    } else if (auto* box = dynamic_cast<TVantoListBox*>(&aControl)) {
        box->SetItems(translated(own));
    } else if (auto* bar = dynamic_cast<TVantoProgressbar*>(&aControl)) {
        bar->SetMaxPos(100);
        bar->SetPosition(64);
    } else if (auto* grid = dynamic_cast<TVantoGrid*>(&aControl)) {
        // Only a grid that has no columns yet gets these 14.
        if (!grid->ColCount()) grid->SetColWidths({25, 25, 35, 130, 45, 70, 110, 60, 55, 85, 85, 85, 85, 65});
        grid->SetRowCount(12);
        // Row 0 holds the heads, the others the product of row and column, which tells the cells
        // apart: row 4 in column 3 shows 12.
        for (int c = 0; c < grid->ColCount(); ++c)
            for (int r = 0; r < 12; ++r)
                grid->SetCellObject(c, r, {.Text = r ? QString::number(r * c) : TranslateCapitalized("~No")});
    } else if (auto* plain = dynamic_cast<TStringGridEx*>(&aControl)) {
        plain->SetRowCount(8);
        for (int c = 0; c < plain->ColCount(); ++c)
            for (int r = 0; r < 8; ++r) plain->SetCells(c, r, QString::number(r * c));
    } else if (auto* label = dynamic_cast<TVantoLabel*>(&aControl);
               label && own.isEmpty() && label->LabelStyle() == TVantoLabel::Value) {
        label->SetCaption("1234.568");
    } else if (aControl.key.isEmpty() && !own.isEmpty()) {
        aControl.SetCaption(TranslateCapitalized(own[0]));
    }
}

}  // namespace

// Creates the widgets but leaves the contents to Show(), which has to run before the window is
// worth a picture.
TSampleFrame::TSampleFrame(const QString& aClass) : fClass(aClass), fWindow(std::make_unique<QWidget>()) {
    const THome* home = HomeOf(aClass);
    // Set before the page is created, since it is also the size used below for a page without a
    // DesignSize.
    fWindow->resize(1000, 515);
    if (!home) {
        fPage = fFrame = TFrameManager::Create(aClass, fWindow.get());
    } else {
        fPage = TFrameManager::Create(home->page, fWindow.get());
        // The panel is searched for by object name at any depth of the page, so the name in homes
        // must be exactly that of the widget.
        fFrame = TFrameManager::Create(aClass, fPage->findChild<QWidget*>(home->panel));
        fFrame->show();
    }
    // The size at zoom 1. Show() multiplies this one and not the current size, so repeated calls
    // don't add up.
    fSize = fPage->DesignSize.isEmpty() ? fWindow->size() : fPage->DesignSize;
}
// Members are destroyed in reverse order, so the window goes after the pointers to page and frame
// and takes its child widgets with it. References from Window(), Frame() and Page() end here.
TSampleFrame::~TSampleFrame() = default;

// May be called repeatedly on the same widgets, and fills them anew each time. With the default
// size and a zoom of 1.5 the window becomes 1500 x 773, as QSize rounds 772.5 up.
void TSampleFrame::Show(int aLanguage, double aZoom) {
    if (!gUserSettings_Input) gUserSettings_Input = std::make_unique<TUserSettings>();
    // Has to come before Fill(), which already translates some of the texts in the current
    // language.
    gTranslateEngine->SetLanguage(aLanguage);
    fPage->ForEachControl([this](TVantoControl& a) { Fill(a, fClass); });
    fPage->Translate(TranslateCapitalized);
    fWindow->resize(fSize * aZoom);
    // Sent after the window has its new size and before the tabs are put in order and the page is
    // shown.
    gResizeBroker.SetMessage(aZoom);
    fPage->OrderTabs();
    fPage->show();
    fWindow->show();
    // Handles the pending layout and paint events, so that the caller can grab the window at once.
    QCoreApplication::processEvents();
}
