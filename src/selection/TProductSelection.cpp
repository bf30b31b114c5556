#include "selection/TProductSelection.h"

#include "core/Exceptions.h"
#include "core/MessageIds.h"
#include "core/Numbers.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "core/TUnitsOfMeasure.h"
#include "core/Texts.h"
#include "database/TDatabaseFunctions.h"
#include "interfaces/IAContextHelp.h"
#include "interfaces/IAHelpMessages.h"
#include "interfaces/IVelmora.h"
#include "interfaces/THelpMessageData.h"
#include "model/InputRanges.h"
#include "model/Products.h"
#include "model/TFilterOptions.h"
#include "model/TProjectDataManager.h"
#include "model/TSolutionRequ.h"
#include "selection/TLimitSearch.h"

using namespace Qt::Literals::StringLiterals;

// The user goes on with inputs: what follows here would be started again at once.
static bool IsInputAtRest() { return gProgramStatus.FilterThreadTimerStatus == TStatus::SaFinished; }

// ---- conditions

QStringList TProductSelection::AxisSelectionConditions(const TSelectionInput& aInput, const QString& aWithout) const {
    QStringList conditions = SqlOf(CreateActuatorFilter(aInput));
    conditions.removeOne(aWithout);
    return conditions;
}

QString TProductSelection::FilterAxisIdList(const TSelectionInput& aInput) const {
    return AmongSQL(u"ZYL_NR_MECHDATA"_s, AxisSelectionConditions(aInput), u" FROM ZD_MECHDATA"_s);
}

QString TProductSelection::AxisFamilyWithAxesSQL(const TSelectionInput& aInput) const {
    return AmongSQL(u"ZYL_NAME_MECHDATA"_s, AxisSelectionConditions(aInput, AxisFamilySQL(aInput)),
                    u" FROM ZD_MECHDATA"_s);
}

QString TProductSelection::CountAxesSQL(const TSelectionInput& aInput) const {  // a motor alone is none
    return PrepareSql(AxisSelectionConditions(aInput) + QStringList(u"ZYL_NR_MECHDATA <> 0"_s),
                      CreateSQLHeader(aInput, 32));
}

QStringList TProductSelection::CreateSystemFilter(const TSelectionInput& aInput) const {
    return SqlOf(SystemConditions(aInput, FilterAxisIdList(aInput)));
}

TConditions TProductSelection::SystemConditions(const TSelectionInput& aInput, const QString& aAxes) const {
    return TConditions{{273, aAxes}} + CombinationConditions(aInput) +
           TConditions{{279, ProductStateSQL(aInput, FtSystemNow)},
                       {283, CouplingSQL(aInput)},
                       {275, GearByAssemblySQL(aInput)},
                       {275, GearRatioSQL(aInput)},
                       {275, MountingKitGearSQL(aInput)}} +
           SizingConditions(aInput);
}

static void ShowDevelopers(QStringList aConditions, QStringList& aShown) {
    aConditions.removeAll({});
    aShown = aConditions;
}
void TProductSelection::FilterDebugMotorNames() {
    ShowDevelopers(SqlOf(MotorConditions({}, FtSystemNow)), gProgramStatus.DebugMotorFilter);
}
void TProductSelection::FilterDebugControllerNames() {
    ShowDevelopers(SqlOf(MotorConditions({}, FtSystemNow)), gProgramStatus.DebugControllerFilter);
}
void TProductSelection::FilterDebugMotorController() {
    ShowDevelopers(SqlOf(CombinationConditions({})), gProgramStatus.DebugMotorFilter);
}

// ---- families

// The distinct values of the first column that a query finds.
static QStringList ReadValues(const QStringList& aConditions, const QString& aHeader, const QString& aAfter) {
    const auto query = gDatabase->CreateQuery();
    QStringList values;
    if (!query->Query(TAFILTER::PrepareSql(aConditions, aHeader, aAfter))) return values;
    const QString column = query->GetFields().value(0);
    for (; !query->GetEof(); query->Next()) values += query->Field_Get(column).GetAsString();
    values.removeDuplicates();
    return values;
}

QStringList TProductSelection::ReadAxisFamilyNameList() const {
    const TSelectionInput input;
    return ReadValues({AxisFamilyWithAxesSQL(input)}, CreateSQLHeader(input, 30), u" ORDER BY ZYL_NAME_MECHDATA"_s);
}

static QStringList ReadFamilies(int aFilterType, int aHeader, const QString& aOrder) {
    const TSelectionInput input;
    return ReadValues(TAFILTER::SqlOf(TAFILTER::MotorConditions(input, aFilterType)),
                      TAFILTER::CreateSQLHeader(input, aHeader), aOrder);
}
QStringList TProductSelection::FilterMotorFamilyList(int aFilterType) {
    return ReadFamilies(aFilterType, 71, u" ORDER BY MOT_NAME_SHORT_DRIVEDATA"_s);
}
QStringList TProductSelection::FilterControlFamilyList(int aFilterType) {
    return ReadFamilies(aFilterType, 40, u" ORDER BY CONT_NAME_SHORT_DRIVEDATA"_s);
}

void TProductSelection::ReadOfferedFamilies() {
    constexpr int motorsOfThePage = 73, controllersOfThePage = 42;
    QStringList motors = FilterMotorFamilyList(motorsOfThePage);
    for (const QString& name : QStringList(motors)) motors += name + u"-E"_s;  // listed without it
    gFilterOptions->OfferedMotors = FamiliesNamed(gProducts->GetMainMotorsOnly(), motors);
    gFilterOptions->OfferedControllers =
        FamiliesNamed(gProducts->GetMainControllersOnly(), FilterControlFamilyList(controllersOfThePage));
}

void TProductSelection::ReadAxisFamilies(const QString& aAxes) {
    const TSelectionInput input;
    const auto query = gDatabase->CreateQuery();
    const QString family = u" ZYL_NAME_MECHDATA, DRV_TYP_MECHDATA, ZYL_DURCH_MECHDATA"_s;
    query->Query(
        {aAxes, GuideSQL(input)}, CreateSQLHeader(input, 31),
        u" GROUP BY"_s + family + u", MAX_HUB_MECHDATA, WIEDERHOL_MECHDATA, MaxMassHorVer ORDER BY"_s + family);
    TTempFilterOptions::ReadAxisFamilyNamesExt(query.get());
}

// ---- the brake is up to the program until the user decides

double TProductSelection::RecommendBrake(const TSelectionInput& aInput, const TAskDatabase& aAsk) const {
    const TMotionTask& task = aInput.Task;
    const bool isPulled = !IsAssemblyPosHorizontal(task.AssemblyPosAxial.Value) || task.ExternalForceMaxAbs.Value != 0;
    const bool isOpen = aInput.MayRecommendBrake && aInput.Filter.MotorBrake == TProductFilter_Input::WithoutBrake;
    return isOpen && isPulled ? ReadAxisGliding(aInput, aAsk) : 0;
}

static QString BrakeHintText(double aGliding) {
    QStringList forces;
    if (gMotionTask_Input->ExternalForceMaxAbs.Value > 0) forces += u"~AdditionalForce"_s;
    if (!IsAssemblyPosHorizontal(gMotionTask_Input->AssemblyPosAxial.Value)) forces += u"~Gravity"_s;
    if (forces.isEmpty()) return {};
    return forces.join(u" ~And "_s) + u" - ~Friction (~Axis) = "_s + ValueText(QtyForce, aGliding) +
           u" (max. ~with ~friction /2)"_s + LineBreak +
           u"~FilterSelection '~Motor', ~property ~aBrake: '~without' => '~aVantoRecommend'"_s;
}

static void TakeRecommendedBrake(double aGliding) {  // and tell the user
    int& brake = gProductFilter_Input->MotorBrake;
    if (aGliding <= 0 || brake != TProductFilter_Input::WithoutBrake) return;
    gProgramStatus.InputStatusMotorBrake = std::exchange(brake, TProductFilter_Input::BrakeAsRecommended);
    gHelpMessageData.Init();
    gHelpMessageData.HeaderWindow = u"~aBrake"_s;
    gHelpMessageData.MessageText = BrakeHintText(aGliding);
    gBroker->SetMessage(msgTranslatePage);
    gHelpMessageData.Init();
}

void TProductSelection::AdaptInputs() { TakeRecommendedBrake(RecommendBrake({}, AskNow)); }

// ---- counts

static QString TechnologiesSQL(const QString& aAxes, const QStringList& aConditions) {
    return TAFILTER::PrepareSql(
        aConditions, TDatabaseFunctions::AxisTechnologySelectSql(u"_MECHDATA"_s, FtSelActuator) + u" FROM "_s + aAxes,
        u") AS Alias"_s);
}

static void PrepareInputs() {
    TAFILTER::SetAxisTechnology(*gProductFilter_Input);
    if (gMpManager) gMpManager->FollowSystemParameters();
}

void TProductSelection::CreateFilterDiagnosis(int aFilterType, bool aCopyToDebug) {
    if (!gProgramStatus.IsFilterAllowed) return;
    PrepareInputs();
    if (aCopyToDebug)
        return ShowDevelopers(AxisSelectionConditions({}, ChosenTechnologySQL({})), gProgramStatus.DebugActuatorFilter);
    switch (aFilterType) {
        case FtTrafficLightAxes:
        case FtAxisTechnology:
            return CountLater();
        case FtAxisTechnologyNow:
            return ReadTechnologies(
                AskNow(TechnologiesSQL(u"ZD_MECHDATA"_s, AxisSelectionConditions({}, ChosenTechnologySQL({})))));
        case FtMinMaxValuesTotal:
            return UpdateMinMaxValues();
        case FtPossibleAcceleration:
            return CalcPossibleAccDecMax();
        default:
            throw TNotYetDefined_Exception(u"unknown filter type"_s);
    }
}

void TProductSelection::ActivateFilterSystemIdList(int aFilterType, bool aDebugOnly) {
    if (!gProgramStatus.IsFilterAllowed) return;
    if (aFilterType != FtSystemNow) return CreateFilterDiagnosis(FtTrafficLightAxes, false);
    PrepareInputs();
    if (!aDebugOnly) AdaptInputs();
    const TSelectionInput input;
    const QStringList conditions = CreateSystemFilter(input);
    if (aDebugOnly) return ShowDevelopers(conditions, gProgramStatus.DebugSystemFilter);
    gDatabase->GetZDQuery()->Query(PrepareSql(conditions, CreateSQLHeader(input, FtSystemNow)));
    SystemFilterCount = gDatabase->GetZDQuery()->RecordCount();
    CountAxes();
    SystemFilterDone(input);
}

void TProductSelection::CountAxes() { ActuatorFilterCount = AskNow(CountAxesSQL({})).RecordCount; }

void TProductSelection::CountLater() {
    struct TCounts {
        TSelectionInput Input;
        TFilterResult Found;
        double Gliding = 0;  // above 0: counted with the brake that this recommends
    };
    const auto counts = std::make_shared<TCounts>();
    FoundLimits.reset();
    gVelmora->FilterThreadMgr().FilterQueryThread(
        FtTrafficLightAxes,
        [=, this](const TAskDatabase& aAsk) {
            counts->Gliding = RecommendBrake(counts->Input, aAsk);
            if (counts->Gliding > 0) counts->Input.Filter.MotorBrake = TProductFilter_Input::BrakeAsRecommended;
            counts->Found = aAsk(CountSQL(counts->Input));
        },
        [=, this](bool aIsComplete) {
            if (aIsComplete) {
                ReadCounts(counts->Found, counts->Gliding);
                *gMotionTask_FilterSnapshot = counts->Input.Task;
                *gProductFilter_FilterSnapshot = counts->Input.Filter;
            } else {
                Initialize();
            }
            if (IsInputAtRest()) SystemFilterDone(counts->Input);
        });
}

// One statement: the conditions on axes are its longest part. More than 600 combinations are never told apart.
QString TProductSelection::CountSQL(const TSelectionInput& aInput) const {
    const QString technology = ChosenTechnologySQL(aInput), chosen = u" FROM Fitting WHERE IsChosen"_s;
    const QString fitting =
        PrepareSql(AxisSelectionConditions(aInput, technology),
                   u"SELECT ZYL_NR_MECHDATA, ZYL_NAME_MECHDATA, DRV_TYP_MECHDATA, ("_s +
                       (technology.isEmpty() ? u"1"_s : technology) + u") AS IsChosen FROM ZD_MECHDATA"_s);
    const QString systems =
        PrepareSql(SqlOf(SystemConditions(aInput, u"ZYL_NR_MECHDATA IN (SELECT ZYL_NR_MECHDATA"_s + chosen + u')')),
                   u"SELECT 1 FROM "_s + AllocationJoin(aInput), u" LIMIT 600"_s);
    // Other technologies of the families that are left: the user may choose them too.
    const QString families = u"ZYL_NAME_MECHDATA IN (SELECT ZYL_NAME_MECHDATA"_s + chosen + u')';
    return u"WITH Fitting AS ("_s + fitting + u") SELECT (SELECT COUNT(DISTINCT ZYL_NR_MECHDATA)"_s + chosen +
           u" AND ZYL_NR_MECHDATA <> 0) AS Axes, (SELECT COUNT(*) FROM ("_s + systems +
           u")) AS Systems, Technologies.* FROM ("_s +
           TechnologiesSQL(u"Fitting"_s, {aInput.IsRotary() ? QString() : families}) + u") AS Technologies"_s;
}

void TProductSelection::ReadCounts(const TFilterResult& aCounts, double aGliding) {
    ReadTechnologies(aCounts);
    ActuatorFilterCount = aCounts.Field_Get(u"Axes"_s).GetAsInteger();
    SystemFilterCount = aCounts.Field_Get(u"Systems"_s).GetAsInteger();
    if (ActuatorFilterCount > 0 && IsInputAtRest()) TakeRecommendedBrake(aGliding);
}

void TProductSelection::SystemFilterDone(const TSelectionInput& aInput) {
    gBroker->SetMessage(msgUpdatePage);
    CheckSystemZeroResult(aInput);
}

void TProductSelection::ReadTechnologies(const TFilterResult& aResult) {
    const auto has = [&](const QString& aColumn) { return aResult.Field_Get(aColumn).GetAsInteger() > 0; };
    int& technologies = gProgramStatus.ActuatorTechnologySum;
    technologies = 0;
    if (IsRotary()) {
        if (has(u"SUMOFDIRECTDRIVE"_s)) technologies |= 2;
        if (has(u"SUMOFTOOTHBELT"_s)) technologies |= 4;
    } else {
        if (has(u"SUMOFTOOTHBELT"_s)) technologies |= 2;
        if (has(u"SUMOFSPINDLELEAD"_s) || has(u"SUMOFSPINDLEBALL"_s)) technologies |= 92;
    }
}

// ---- limits of the inputs

static QString TemperatureSql(const QString& aTable, const QStringList& aConditions) {  // aTable: suffix of its columns
    return TAFILTER::PrepareSql(
        aConditions, u"SELECT MAX(TEMP_MAX%1) AS MAXTEMP, MIN(TEMP_MIN%1) AS MINTEMP FROM ZD%1"_s.arg(aTable));
}

static bool HasTemperatures(const TFilterResult& aResult) {
    return !aResult.Field_Get(u"MAXTEMP"_s).GetAsString().isEmpty();
}

static void ReadTemperatures(const TFilterResult& aResult, double& aMin, double& aMax) {
    const auto toKelvin = [&](const QString& aColumn) {
        const IField_Intf celsius = aResult.Field_Get(aColumn);
        return celsius.GetAsString().isEmpty() ? -9999 : celsius.GetAsFloat() + ZeroCelsius;
    };
    aMin = toKelvin(u"MINTEMP"_s);
    aMax = toKelvin(u"MAXTEMP"_s);
}

void TProductSelection::UpdateMinMaxValues() {
    struct TLimits {
        TFilterResult Motors, Axes, Values;
    };
    const auto limits = std::make_shared<TLimits>();
    gVelmora->FilterThreadMgr().FilterQueryThread(
        FtMinMaxValuesTotal,
        [=, this, input = TSelectionInput()](const TAskDatabase& aAsk) {
            limits->Motors = aAsk(
                TemperatureSql(u"_DRIVEDATA"_s, {u"MOT_NR_DRIVEDATA <> 0"_s, MotorPropertySQL(input, FtSystemNow, 1)}));
            const QString axes = u"_MECHDATA"_s, isAxis = u"ZYL_NR_MECHDATA <> 0"_s;
            limits->Axes = aAsk(TemperatureSql(axes, {isAxis, AxisFamilySQL(input), AxisFamilyWithAxesSQL(input)}));
            if (!HasTemperatures(limits->Axes)) limits->Axes = aAsk(TemperatureSql(axes, {isAxis}));  // none is left
            limits->Values = aAsk(MinMaxValuesSQL(input));
        },
        [=, this](bool aIsComplete) {
            if (aIsComplete) {
                ReadTemperatures(limits->Motors, gFilterOptions->MinMotorTemp, gFilterOptions->MaxMotorTemp);
                ReadTemperatures(limits->Axes, gFilterOptions->MinActuatorTemp, gFilterOptions->MaxActuatorTemp);
                ReadMinMaxValues(limits->Values, *gMotionTask_Input, gSolutionRequ_Input->RunUpTime);
                ReadMotionLimits(limits->Values);
            }
            if (IsInputAtRest()) gBroker->SetMessage(msgUpdateSystemParameterPage);
        });
}

// ---- why nothing is left

static bool IsFilterMessageAllowed() {
    return !gProjectDataManager->IsProjectLoaded() || gProjectDataManager->IsModifiedLoadedProject() ||
           (gMpManager && gMpManager->IsModified()) ||
           gProgramStatus.fAvailablePageMain.value(gProgramStatus.TargetTabByProgram) == PgResults;
}

static void ShowZeroResultMessage() {
    QString text = gHelpMessageData.MessageText;
    if (text.isEmpty()) return;
    if (gVelmora->IsOpened_AnyPopUp()) {
        if (const auto lineEnd = text.indexOf(LineBreak); lineEnd >= 0) text.insert(lineEnd, LineBreak);
        gBroker->SetMessage(msgShowWarning, 0, text);
        gHelpMessageData.Init();
        return;
    }
    gHelpMessageData.CloseWindowHandling = TMsgHandlingType::MhInputValue;
    if (gHelpMessageData.HeaderWindow.isEmpty()) gHelpMessageData.HeaderWindow = u"~FilterSelection"_s;
    gBroker->SetMessage(msgShowMessage);
}

bool TProductSelection::IsAnySystemLeft(const TSelectionInput& aInput, const TAskDatabase& aAsk,
                                        const QString& aAmong) const {
    return aAsk(PrepareSql(CreateSystemFilter(aInput) + QStringList(aAmong),
                           u"SELECT TOP 1 NUMMER_ALLOCELK FROM "_s + AllocationJoin(aInput)))
               .RecordCount > 0;
}

bool TProductSelection::IsSelectedLeft(const TSelectionInput& aInput) const {
    return IsAnySystemLeft(
        aInput, AskNow,
        u"NUMMER_ALLOCELK = "_s + gDatabase->GetZd_Result()->Field_Get(u"NUMMER_ALLOCELK"_s).GetAsString());
}

void TProductSelection::CheckSystemZeroResult(const TSelectionInput& aInput) {
    if (SystemFilterCount != 0) return;
    struct TExplanation {
        TSelectionInput Input;  // with the limits up to which one of them alone brings systems back
        THelpMsg Outside = 0;
        std::optional<TMotionTask> Limits;  // none: those of the products
        bool HasStepsBefore = true;         // those of the diagnosis hold for this load
        TZeroResultDiagnosis Diagnosis;
    };
    const auto explanation = std::make_shared<TExplanation>(aInput);
    gVelmora->FilterThreadMgr().FilterQueryThread(
        FtZeroResult,
        [=, this](const TAskDatabase& aAsk) {
            auto& [input, outside, limits, hasStepsBefore, diagnosis] = *explanation;
            // Those of the page may still be on their way.
            ReadMinMaxValues(aAsk(MinMaxValuesSQL(input)), input.Task, input.RunUpTime);
            outside = CheckInputLimits(input);
            if (outside == 238 && input.Task.UsableLength.Value < ShortestUsableLength) return;  // no task yet
            TLimitSearch search(input);
            const bool isLoadToBlame =
                search.Run([&](const TSelectionInput& aTrial) { return IsAnySystemLeft(aTrial, aAsk); });
            const auto diagnose = [&](const TSelectionInput& aTrial) {
                const QString select = u"SELECT TOP 11 * FROM "_s;
                TZeroResultDiagnosis found;
                found.Add(select + u"ZD_MECHDATA"_s, CreateActuatorFilter(aTrial));
                found.Add(select + AllocationJoin(aTrial), SystemConditions(aTrial, FilterAxisIdList(aTrial)));
                found.Run(aAsk);
                return found;
            };
            if (!outside) diagnosis = diagnose(input);
            FindWaysOut(input, aAsk);
            if (!isLoadToBlame) {  // but a choice: it must change before the load matters
                TSelectionInput withoutLoad = search.WithoutLoad();
                const TZeroResultDiagnosis choice = diagnose(withoutLoad);
                hasStepsBefore = !outside && choice.Cause() == diagnosis.Cause();
                if (!hasStepsBefore) diagnosis = choice;
                outside = 0;
                FindWaysOut(withoutLoad, aAsk);
                if (input.RunUpTime.Min == 0) input.RunUpTime = withoutLoad.RunUpTime;
            }
            limits = input.Task = search.Limits();
            input.Together = search.Together();
        },
        // Asked now: when the answer comes, the program is back from the results that the user wanted to see.
        [=, this, isMessageAllowed = IsFilterMessageAllowed()](bool aIsComplete) {
            if (!aIsComplete || !IsInputAtRest()) return;
            const auto& [input, outside, limits, hasStepsBefore, diagnosis] = *explanation;
            FoundLimits = limits;
            if (gContextHelp) gContextHelp->RefreshNow();
            if (outside)
                gHelpMessages->CreateHelpMessage(outside, input);
            else
                diagnosis.CreateHelpMessage(input, hasStepsBefore);
            if (isMessageAllowed) ShowZeroResultMessage();
        });
}
