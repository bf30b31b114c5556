// What the system parameters of linear and rotary applications have in common.
#include <QtMath>
#include "core/ILogging.h"
#include "core/Numbers.h"
#include "model/ModelFunctions.h"
#include "model/TFilterOptions.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "model/TUserSelected.h"
#include "model/TUserSettings.h"
#include "pages/TANAVIGATIONMANAGER.h"
#include "views/ProductPictures.h"
#include "views/SharedBlocks.h"

using namespace Qt::Literals::StringLiterals;

static bool IsRotary() { return gMotionTask_Input->ApplicationType == TApplicationType::AtRot; }

// Kelvin; limits below -1000 are unknown.
static bool IsTemperatureValid(double aValue) {
    const TFilterOptions& limits = *gFilterOptions;
    constexpr double unknown = -1000;
    return std::ranges::none_of(std::array{limits.MaxActuatorTemp, limits.MaxMotorTemp},
                                [=](double a) { return a >= unknown && IsFloatGreater(aValue, a); }) &&
           std::ranges::none_of(std::array{limits.MinActuatorTemp, limits.MinMotorTemp},
                                [=](double a) { return a >= unknown && IsFloatLess(aValue, a); });
}

void TANAVIGATIONMANAGER::UpdateSystemparameter() {
    auto* ambient = gMainFrame->Block<TAmbientBlock>();
    if (!ambient || ambient->edTempUser.Edit().hasFocus()) return;
    const TInputValue& temperature = gMotionTask_Input->AmbientTemperature;
    QString unit = temperature.GetUnitText();
    double value = temperature.Value;
    ambient->edTempUser.SetText(ConvertTemperatureValue(unit, value, false));
    const bool isValid = IsTemperatureValid(temperature.Value);
    ambient->edTempUser.SetInvalidInput(!isValid);
    ambient->btnTempOK.setEnabled(isValid &&
                                  !IsFloatEqual(temperature.Value, gUserSettings_Input->DefaultAmbientTemperature));
}

static int AssemblyPositionOf(double aAngle) {  // its place in the list
    if (IsAssemblyPosHorizontal(aAngle)) return 0;
    if (IsAssemblyPosVerticalUp(aAngle)) return 1;
    return IsRotary() || IsAssemblyPosVerticalDown(aAngle) ? 2 : 3;
}

void TANAVIGATIONMANAGER::UpdateAssemblyPosAxial() {
    auto* position = gMainFrame->Block<TAssemblyPositionBlock>();
    if (!position) return;
    const TInputValue& angle = gMotionTask_Input->AssemblyPosAxial;
    int& mode = gUserSelected_Input->SelectedAssemblyPosAxialMode;
    if (mode == -1) mode = AssemblyPositionOf(angle.Value);
    position->rbAssemblyPosAxialSelection.SetValue(mode, true);

    TVantoEdit& edit = position->edAssemblyPosAxial;
    const bool isUserDefined = TFilterOptions::AssemblyPositionSelection().IsNameAtIndex(mode, u"USERSELECTED"_s);
    const bool hasAppeared = isUserDefined && edit.isHidden();
    edit.setVisible(isUserDefined);
    if (!edit.Edit().hasFocus()) {
        edit.SetBtnCaption(angle.GetUnitText());
        edit.SetDecimals(angle.GetUnitText() == u"rad" ? 2 : 0);
        edit.SetText(FloatToStrDecimals(edit.Decimals(), true, angle.Value_Factored()));
    }
    // The user has just asked for it, and types over the former angle.
    if (hasAppeared && gMainFrame->isVisible()) edit.Edit().setFocus(Qt::TabFocusReason);

    constexpr int gantry = 2, gantryPicture = 3, cantileverPicture = 4, rotaryPicture = 101;
    const int picture = IsRotary()                                        ? rotaryPicture
                        : gProductFilter_Input->AxisConstruction & gantry ? gantryPicture
                                                                          : cantileverPicture;
    const QString shown = u"%1 %2"_s.arg(picture).arg(angle.Value);
    if (position->imgAssemblyPosAxial.property("shown") == shown) return;
    position->imgAssemblyPosAxial.setProperty("shown", shown);
    position->imgAssemblyPosAxial.SetPicture(
        QPixmap::fromImage(LoadImageRotated(PicGlobal, picture, qRadiansToDegrees(angle.Value))));
}

void TANAVIGATIONMANAGER::SortAxisTechnology(QStringList& aTechnologies) {
    static const QStringList order{u"2"_s, u"92"_s, u"4"_s, u"32"_s};  // linear 2, 92, 32; rotary 2, 4
    for (qsizetype i = 0; i < aTechnologies.size(); ++i)
        if (aTechnologies[i].toInt() < 0)
            DeveloperMessage(u"SortAxisTechnology, item %1 wrong value (=%2)"_s.arg(i).arg(aTechnologies[i]));
    std::ranges::stable_sort(aTechnologies, {}, [](const QString& a) {
        const auto rank = order.indexOf(a);
        return rank < 0 ? order.size() : rank;
    });
}
