/*
 * Lets the user set grid lines, ticks, font, colours and visible curves of the diagrams. Each
 * handler writes to gUserSettingsMgr first and then sends msgRefreshDiagramLayout, so the diagrams
 * redraw with the new setting. Two tables of member pointers tie the controls to the settings, so
 * that one piece of code serves all axes and another all curves.
 */
#include <QFontDatabase>

#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "model/ModelFunctions.h"
#include "model/TUserSettingsMgr.h"
#include "views/PopUpForms.h"
#include "views/TPopUp.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

// How the diagrams look. Every change is stored and shown at once.
class TDiagramSettingsPopUp : public TPopUp {
public:
    TDiagramSettingsPopUp() : TPopUp(u"Tform_DiagramSettings"_s) {}
    void SetEvents() override;
    QString Title() const override { return u"~DiagramPrp"_s; }
    void Fill() override;

private:
    using S = TUserSettingsMgr;
    // Links an entry of the axis list to the getter and setter of its colour.
    struct TAxis {
        const char* Name;
        int (S::*Color)() const;
        void (S::*SetColor)(const int&);
    };
    // The position in this table is also the index in cbAxis, which Fill builds from it, so both
    // keep the same order.
    static constexpr TAxis cAxes[]{{"~Time", &S::ZdTimeColor, &S::SetZdTimeColor},
                                   {"~Displacement", &S::ZdHubColor, &S::SetZdHubColor},
                                   {"~Speed", &S::ZdSpeedColor, &S::SetZdSpeedColor},
                                   {"~Acceleration", &S::ZdAccelerationColor, &S::SetZdAccelerationColor}};
    // Links a radio button to the caption and the setting of its curve. The single check box
    // cbShowAxis serves whichever curve is chosen.
    struct TCurve {
        TVantoRadioButton Tform_DiagramSettings::*Button;
        const char* Caption;
        bool (S::*IsShown)() const;
        void (S::*SetShown)(const bool&);
    };
    static constexpr TCurve cCurves[]{
        {&Tform_DiagramSettings::rbDisplacement, "~Displacement ~Visible", &S::ZdShowHub, &S::SetZdShowHub},
        {&Tform_DiagramSettings::rbSpeed, "~Speed ~Visible", &S::ZdShowSpeed, &S::SetZdShowSpeed},
        {&Tform_DiagramSettings::rbAcceleration, "~Acceleration ~Visible", &S::ZdShowAcceleration,
         &S::SetZdShowAcceleration}};

    Tform_DiagramSettings& Frame() const { return Form<Tform_DiagramSettings>(); }
    void ShowColor() const;
    void ShowCurve() const;
    void ChangeCurve() const;
    static void Redraw() { gBroker->SetMessage(msgRefreshDiagramLayout); }
};
POPUP(TDiagramSettingsPopUp)

void TDiagramSettingsPopUp::SetEvents() {
    // Refers to the form and not to a local object, so the handlers may still use it after
    // SetEvents has returned.
    auto& f = Frame();
    f.cbShowGridLine.OnClickCheck = [&] {
        gUserSettingsMgr->SetZdShowGridLine(f.cbShowGridLine.IsChecked(0));
        Redraw();
    };
    f.spTicks.OnChange = [&] {
        gUserSettingsMgr->SetZdTicks(f.spTicks.Value());
        Redraw();
    };
    f.cbFontName.OnChange = [&] {
        gUserSettingsMgr->SetZdFontName(f.cbFontName.currentText());
        Redraw();
    };
    f.cbAxis.OnChange = [this] { ShowColor(); };
    f.cbFontColor.OnChange = [&] {
        const QColor color = f.cbFontColor.Selected();
        // Packs the colour with red in the lowest byte: red 255, green 128 and blue 0 give 255 +
        // 128 * 256 = 33023.
        const int redLow = color.red() | color.green() << 8 | color.blue() << 16;
        (*gUserSettingsMgr.*cAxes[f.cbAxis.ItemIndex()].SetColor)(redLow);
        Redraw();
    };
    // Choosing a curve stores nothing; it only makes the check box show that curve's state.
    for (const auto& curve : cCurves) (f.*curve.Button).OnClickCheck = [this] { ShowCurve(); };
    f.cbShowAxis.OnClickCheck = [this] { ChangeCurve(); };
}

// Loads the stored settings into the controls. The axis and the radio button are chosen before
// ShowColor and ShowCurve, which read these choices.
void TDiagramSettingsPopUp::Fill() {
    auto& f = Frame();
    f.cbShowGridLine.SetValue(0, gUserSettingsMgr->ZdShowGridLine());
    f.spTicks.SetValue(gUserSettingsMgr->ZdTicks());
    // The stored font stays the user's choice where it isn't installed.
    QStringList fonts = QFontDatabase::families();
    const QString font = gUserSettingsMgr->ZdFontName();
    // Once the font is added, indexOf below finds it in any case and never gives -1.
    if (!fonts.contains(font)) fonts.prepend(font);
    f.cbFontName.SetItems(fonts);
    f.cbFontName.SetItemIndex(int(fonts.indexOf(font)));
    QStringList axes;
    for (const auto& axis : cAxes) axes += TranslateCapitalized(QString::fromLatin1(axis.Name));
    f.cbAxis.SetItems(axes);
    f.cbAxis.SetItemIndex(0);
    ShowColor();
    f.rbDisplacement.SetIsChecked(true);
    ShowCurve();
}

void TDiagramSettingsPopUp::ShowColor() const {
    const int color = (*gUserSettingsMgr.*cAxes[Frame().cbAxis.ItemIndex()].Color)();
    Frame().cbFontColor.SetSelected(QColor::fromRgb(ColorToARGB(color)));
}

void TDiagramSettingsPopUp::ShowCurve() const {
    for (const auto& curve : cCurves) {
        if (!(Frame().*curve.Button).IsChecked()) continue;
        Frame().cbShowAxis.SetCaption(0, TranslateCapitalized(QString::fromLatin1(curve.Caption)));
        // Taken from the settings and not from the box, which lets ChangeCurve use this to take
        // back a click it has refused.
        Frame().cbShowAxis.SetValue(0, (*gUserSettingsMgr.*curve.IsShown)());
    }
}

void TDiagramSettingsPopUp::ChangeCurve() const {
    const auto isShown = [](const TCurve& a) { return (*gUserSettingsMgr.*a.IsShown)(); };
    const bool isOn = Frame().cbShowAxis.IsChecked(0);
    // Showing a curve is always accepted, hiding it only while more than one is shown. The count
    // still includes the curve itself: with two shown, 2 > 1 and it is hidden; with only speed
    // shown, 1 > 1 fails and the setting stays.
    for (const auto& curve : cCurves)
        if ((Frame().*curve.Button).IsChecked() && (isOn || std::ranges::count_if(cCurves, isShown) > 1))
            (*gUserSettingsMgr.*curve.SetShown)(isOn);
    ShowCurve();  // the last one stays
    Redraw();
}
