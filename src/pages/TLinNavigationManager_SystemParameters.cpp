// The page of the system parameters of a linear application.
#include "core/MessageIds.h"
#include "core/Numbers.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "model/ModelFunctions.h"
#include "model/Products.h"
#include "model/TDataManager.h"
#include "model/TFilterOptions.h"
#include "model/TGLOBALPARAM.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "model/TUserSettings.h"
#include "pages/TLinNavigationManager.h"
#include "views/InputFrames.h"
#include "views/MainPages.h"
#include "views/ProductPictures.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

static constexpr int cGantry = 2;                      // bit of the construction
static constexpr int cToothbelt = 2, cSpindle = 92;    // axis technologies
static constexpr int cLeadScrew = 8, cBallScrew = 84;  // kinds of spindle

static bool HasAll(int aBits, int aWanted) { return (aBits & aWanted) == aWanted; }

int TLinNavigationManager::GetConstructionID(int aAxisTechnology) const {
    if (aAxisTechnology != cToothbelt && aAxisTechnology != cSpindle) return -1;
    return (gProductFilter_Input->AxisConstruction & cGantry ? 10 : 20) + (aAxisTechnology == cToothbelt ? 1 : 3) +
           (gProductFilter_Input->IsGuideAllowed ? 0 : 1);
}

static void SetPicture(TRbCbButton& aItem, int aImageId) {
    aItem.SetBmp(QPixmap::fromImage(GetGraphicFromDb(PicGlobal, aImageId)));
}

void TLinNavigationManager::UpdateSystemParameterPage() {
    TranslateFrame();
    FillSystemParameterPage();
}

void TLinNavigationManager::FillSystemParameterPage() {
    auto* frame = dynamic_cast<TFrameLinearSystemParameter*>(gMainFrame.data());
    if (!frame) return;
    UpdateSystemparameter();
    UpdateSystemParameterInputs(*frame);
    UpdateAssemblyPosAxial();

    auto& construction = frame->rbAxisConstructionType;
    if (!construction.ImagesAssigned()) {
        SetPicture(*construction.GetItem(0), 3);
        SetPicture(*construction.GetItem(1), 4);
    }
    construction.SetValue(gProductFilter_Input->AxisConstruction & cGantry ? 0 : 1, true);
    frame->clbWithGuide.SetValue(0, gProductFilter_Input->IsGuideAllowed);
    frame->clbWithGuide.ItemEnabled(0, gProgramStatus.IsGuideSelectionEnabled);
    frame->clbWithCalculationGantryAsYoke.SetValue(0, gProductFilter_Input->WithCalculationGantryAsYoke);
    UpdateAxisTechnology(*frame);
    UpdateMainPages();
}

void TLinNavigationManager::UpdateSystemParameterInputs(TFrameLinearSystemParameter& aFrame) {
    const TMotionTask& task = *gMotionTask_Input;
    constexpr double shortest = 0.001, noLimit = -1;  // m or s
    const double smallestMass = aFrame.EdMaxMovedMass.MinValue, smallestForce = aFrame.EdExternalForceMax.MinValue;
    const bool isMassValid = gDataManager->IsWithGuideCalculation()
                                 ? !IsValueOutOfRange(task.MovedMassMax.Value, smallestMass, task.MovedMassMax.Max)
                                 : IsFloatGreater(task.MovedMassMax.Value, smallestMass);
    const auto isWithin = [](const TInputValue& aValue, double aMin, double aMax) {
        return !IsValueOutOfRange(aValue.Value, aMin, aMax);
    };
    const int forceDecimals = GetActiveUnitOfMeasure() == TUnitOfMeasure::SI ? 1 : 2;
    const struct {
        TVantoEdit& Edit;
        const TInputValue& Value;
        int Decimals;
        bool IsValid;
    } inputs[] = {
        {aFrame.EdMaxMovedMass, task.MovedMassMax, 3, isMassValid},
        {aFrame.edUsableLength, task.UsableLength, 3, isWithin(task.UsableLength, shortest, task.UsableLength.Max)},
        {aFrame.edRepetitionAccuracy, task.RepetitionAccuracy, 3,  // any axis may be better than needed
         !IsFloatLess(task.RepetitionAccuracy.Value, task.RepetitionAccuracy.Min)},
        {aFrame.EdExternalForceMax, task.ExternalForceMaxAbs, forceDecimals,
         isWithin(task.ExternalForceMaxAbs, smallestForce, task.ExternalForceMaxAbs.Max)},
        {aFrame.Time.EdCriticalAndTotalTime, gUserSettings_Input->TotalTime, 3,
         isWithin(gUserSettings_Input->TotalTime, shortest, noLimit)}};
    for (const auto& input : inputs) {
        if (!input.Edit.Edit().hasFocus()) {  // else the user is typing
            input.Edit.SetBtnCaption(input.Value.GetUnitText());
            input.Edit.SetText(FloatToStrDecimals(input.Decimals, true, input.Value.Value_Factored()));
        }
        input.Edit.SetInvalidInput(!input.IsValid);
    }
    constexpr double highestPrecision = 1e-5;  // m
    if (task.RepetitionAccuracy.Value >= 0 && task.RepetitionAccuracy.Value < highestPrecision) {
        aFrame.cbHighestPrecision.ItemEnabled(0, false);
        aFrame.cbHighestPrecision.SetValue(0, true);
    }
}

void TLinNavigationManager::UpdateAxisTechnology(TFrameLinearSystemParameter& aFrame) {
    auto& list = aFrame.Technology.cbAxisTechnology;
    if (!gDataManager->AxisTechnologyGuiInitialised || !list.Count()) {
        gBroker->SetMessage(msgReadAllFamilyNames);
        gDataManager->AxisTechnologyGuiInitialised = true;
        QStringList technologies = gProducts->GetActuatorTechnologies(), values;
        SortAxisTechnology(technologies);
        list.Clear();
        for (const QString& technology : technologies) {
            const int bits = technology.toInt();
            const int option = TFilterOptions::AxisTechnology().GetIndex_ByBitValue(bits);
            if (option < 0 || !HasAll(gFilterOptions->AvailableAxisTechnology, bits)) continue;
            TRbCbButton& item = list.AddItem(TFilterOptions::AxisTechnology().GetText(option), technology);
            item.AttachObserved(aFrame.Technology.LbAxisTechnology);
            SetPicture(item, GetConstructionID(bits));
            values += TFilterOptions::AxisTechnology().GetName(option) + u'=' + technology;
        }
        list.SetFilterValues(values);
    }
    list.Translate(TranslateCapitalized);
    const TGLOBALPARAM& times = *gGlobalParam;
    const int chosen = gProductFilter_Input->AxisTechnology;
    for (int i = 0; i < list.Count(); ++i) {
        const int bits = list.ItemValue(i);
        const bool isSpindle = bits == cSpindle;
        list.SetValue(i, HasAll(chosen, bits) || (isSpindle && (chosen & cLeadScrew || HasAll(chosen, cBallScrew))));
        list.ExistPanelsShow(i, HasAll(gProgramStatus.ActuatorTechnologySum, bits));
        if (gDataManager->IsModifiedSimuInput()) continue;  // the times belong to other inputs
        const auto show = [&](const QString& aMin, const QString& aMax) {
            list.AddCaption(i, u"%1 .. %2 s"_s.arg(aMin, aMax));
        };
        if (isSpindle && times.TravelTimeSpindleExists) show(times.TravelTimeSpindleMin, times.TravelTimeSpindleMax);
        if (!isSpindle && times.TravelTimeToothBeltExists)
            show(times.TravelTimeToothBeltMin, times.TravelTimeToothbeltMax);
    }
}

// The guide has a page of its own while one is allowed.
void TLinNavigationManager::UpdateMainPages() {
    if (gProductFilter_Input->IsGuideAllowed)
        InsertMainPageAfter(PgGuide, PgFilter);
    else
        RemoveMainPage(PgGuide);
    InsertMainPageAfter(PgMotionProfile, IsMainPageAvailable(PgGuide) ? PgGuide : PgFilter);
    if (gProgramStatus.fEnabledPages.contains(PgMotionProfile)) EnableMainPage(PgGuide);
    EnableMainPage(PgProjectData);
}
