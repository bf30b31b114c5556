// The page of the gear units: a check box for each ratio of the product data.
#include <QRegularExpression>
#include "core/Numbers.h"
#include "model/TDataManager.h"
#include "model/TFilterOptions.h"
#include "model/TProductFilter_Input.h"
#include "pages/TASelFilterNavigationMgr.h"
#include "views/FilterFrames.h"

using namespace Qt::Literals::StringLiterals;

constexpr int cAcAndStepper = 2 | 4, cEc = 32;  // motor types that a gear unit fits
constexpr const char* cMotorTypes = "motorTypes";

static bool IsStandard(double aRatio) { return aRatio == 3 || aRatio == 5; }  // with AC servo and stepper motors

static QList<QWidget*> GearRatioBoxes(const TFrameSelFilterGear& aFrame) {
    static const QRegularExpression name(u"^transmission"_s);
    return aFrame.findChildren<QWidget*>(name);
}

void TASelFilterNavigationMgr::CreateGearRatioBoxes(TFrameSelFilterGear& aFrame) {
    if (!GearRatioBoxes(aFrame).isEmpty()) return;
    struct TGroup {
        const char* Name;
        int MotorTypes;
        bool (*Contains)(double aRatio);
        TVantoPanel& Panel;
        TVantoLabel* Stages[3];
        int Counts[3] = {};
    };
    TGroup groups[] = {
        {"transmissionAC_",
         cAcAndStepper,
         IsStandard,
         aFrame.pnlACStdGears,
         {&aFrame.lbStdGearRatiosACST1Stage, &aFrame.lbStdGearRatiosACST2Stage, &aFrame.lbStdGearRatiosACST3Stage}},
        {"transmissionAC_",
         cAcAndStepper,
         [](double aRatio) { return !IsStandard(aRatio); },
         aFrame.pnlSpecialGearsAC,
         {&aFrame.lbSpecialGearRatiosACST1Stage, &aFrame.lbSpecialGearRatiosACST2Stage,
          &aFrame.lbSpecialGearRatiosACST3Stage}},
        {"transmissionEC_",
         cEc,
         [](double aRatio) { return aRatio <= 40; },
         aFrame.pnlECStdGears,
         {&aFrame.lbStdGearRatiosEC1Stage, &aFrame.lbStdGearRatiosEC2Stage, &aFrame.lbStdGearRatiosEC3Stage}}};

    QStringList stages = gProducts->GetAllGearTransmissions();
    IProducts::CreateGearStagesList(stages);
    const QStringList motorTypes = gProducts->GetAllGearTransmissionsAndMotTypes();
    for (int i = 0; i < stages.size(); ++i) {
        const QString text = stages[i].section(u'=', 0, 0);
        const double ratio = StrToFloatAnySep(text);
        const int stage = stages[i].section(u'=', 1).toInt() - 1, types = motorTypes[i].section(u'=', 1).toInt();
        for (auto& group : groups) {
            if (ratio == 1 || !(types & group.MotorTypes) || !group.Contains(ratio)) continue;
            constexpr int perRow = 5, width = 50, height = 20, belowLabel = 15;
            const Place label = group.Stages[stage]->org;
            const int place = group.Counts[stage]++;
            auto* box = new TVantoCheckListBox(
                (group.Name + text.toLatin1()).constData(), group.Panel, {GearRatioToStr(true, ratio)}, {}, height,
                {label.x + place % perRow * width, label.y + belowLabel + place / perRow * height, width, height});
            box->SetFilterValues({text});
            box->setProperty(cMotorTypes, types & group.MotorTypes);
        }
    }
    for (const auto& group : groups)
        for (int stage = 0; stage < 3; ++stage) group.Stages[stage]->setVisible(group.Counts[stage]);
}

void TASelFilterNavigationMgr::UpdateGearFilter(TFrameSelFilterGear& aFrame) {
    const TProductFilter_Input& filter = *gProductFilter_Input;
    constexpr int withGear = 2;
    WriteList(aFrame.cbNoOrAngledOrIntegrGearbox, filter.GearRatiosDefault, TFilterOptions::GearRatiosDefault());
    int motorTypes = 0;
    for (const QString& line : gDataManager->MotorTechnology_Mapping())
        if (filter.MotorTechnology & line.section(u'=', 0, 0).toInt()) motorTypes |= 1 << line.section(u'=', 1).toInt();
    for (auto* widget : GearRatioBoxes(aFrame)) {
        auto& box = dynamic_cast<TVantoCheckListBox&>(*widget);
        const int types = box.property(cMotorTypes).toInt();
        const QStringList& chosen = types & cEc ? filter.GearRatios_Ec : filter.GearRatios_AcSt;
        box.SetValue(0, chosen.contains(box.FilterValues().value(0)));
        box.ItemEnabled(0, filter.GearRatiosDefault & withGear && types & motorTypes);
    }
}
