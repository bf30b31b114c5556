#include "exchange/TGuiPro.h"

#include <QElapsedTimer>
#include <QTime>

#include "core/ILogging.h"
#include "core/ProductFamilies.h"
#include "core/TProgramStatus.h"
#include "core/Texts.h"
#include "database/TDatabaseFunctions.h"
#include "interfaces/IDialogs.h"
#include "model/ModelFunctions.h"
#include "model/TDataManager.h"
#include "model/TGLOBALPARAM.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "model/TXpdParam.h"
#include "selection/TExpertProductSelection.h"
#include "selection/TFILTERPRODUCTDATABASE.h"
#include "selection/TTempFilterOptions.h"

using namespace Qt::Literals::StringLiterals;

static bool IsKind(TApplicationType aKind) { return gMotionTask_Input->ApplicationType == aKind; }

TGuiPro::TGuiPro() : fCombinations(*gDatabase->GetZDQuery()) {
    fTimer.callOnTimeout([this] { WriteSlice(); });
}

void TGuiPro::CreateGuiProText(std::function<void()> aDone) {
    fDone = std::move(aDone);
    TDatabaseFunctions::CreateAndIsEmptyTempTable(gDatabase->GetZd_Result());
    gDatabase->GetZd_Result()->EmptyTable();
    if (fCombinations.GetSql().isEmpty())
        fCombinations.SetSql(gProgramStatus.StoreSqlText);
    else
        gProgramStatus.StoreSqlText = fCombinations.GetSql();
    fCombinations.First();

    gXpdGlobalParam->LifeCycles = QString::number(GetCycleTimeBaseFromSettings().CyclesPerYear);
    gXpdGlobalParam->LifeTime = u"0"_s;
    gXpdGlobalParam->TemperatureMotor = u"1000.00000"_s;
    if (!IsKind(TApplicationType::AtExpert)) gProjectFile_Input->GearRatio.clear();  // that of each gear unit counts
    fSystem = {};
    fSystem.Parts.ExternCoupling = fSystem.Parts.ExternController = u"False"_s;
    fSystems = 0;
    gDatabase->GetConnection()->TakeDiskError();  // a former one
    fTimer.start(0);
}

void TGuiPro::WriteSlice() {
    constexpr int sliceTime = 5;  // ms; storing what was written takes as long again
    QElapsedTimer time;
    time.start();
    const auto isStopped = [] { return gGlobalParam->StopSimulation.load(); };
    bool isEnd = isStopped();
    gDatabase->GetConnection()->BeginUpdate();
    while (!isEnd && time.elapsed() < sliceTime) {
        isEnd = fCombinations.GetEof();
        if (isEnd) break;
        WriteCombinationSystems();
        fCombinations.Next();
        isEnd = isStopped() || IsKind(TApplicationType::AtExpert);  // an expert has chosen one combination
    }
    gDatabase->GetConnection()->EndUpdate();
    Failure = gDatabase->GetConnection()->TakeDiskError();
    if (!isEnd && Failure.isEmpty()) return;
    fTimer.stop();
    if (IsKind(TApplicationType::AtExpert) && fSystems == 0 && !isStopped()) CheckExpertCombination();
    if (!isStopped()) {
        gGlobalParam->ProgressCountSimulation = 1;
        gDatabase->GetZd_SimuExchange()->Close();
    }
    if (const auto done = std::exchange(fDone, nullptr)) done();  // may end this object
}

// --- systems of a combination

QList<TStepperSupply> TGuiPro::StepperSupplies() const {
    if (IsKind(TApplicationType::AtExpert)) return {TExpertProductSelection::StepperSupply()};
    constexpr int drivePackage = 16;
    const TProductFilter_Input& input = *gProductFilter_Input;
    const bool isRotary = IsKind(TApplicationType::AtRot);
    const auto field = [this](const QString& aName) { return fCombinations.Field_Get(aName); };

    QVector<int> controlModes;
    const bool isClosedLoopOnly = isRotary ? TTempFilterOptions::GetOrvaneOnly(TApplicationType::AtRot)
                                                 .contains(field(u"ZYL_NAME_MECHDATA"_s).GetAsString())
                                           : input.ProductStateCombiOrAxis() == drivePackage;
    if ((input.MotorTechnology & input.OpenLoopStepper) && !isClosedLoopOnly) controlModes += 0;
    const int pitch = field(u"SPINDEL_ST_MECHDATA"_s).GetAsInteger();
    if ((input.MotorTechnology & input.ClosedLoopStepper) &&
        (pitch == 0 || pitch <= (isRotary ? 0 : GetRepetitionAccuracyMicrons())))
        controlModes += 1;

    QList<int> voltages = TStepperSupply::Voltages(field(u"CONT_NAME_DRIVEDATA"_s).GetAsString());
    if (voltages.size() > 1)  // there is something to choose
        voltages.removeIf([&](int a) { return !(input.ControllerVoltageStepper & (a / 24)); });
    QList<TStepperSupply> supplies;
    for (const int controlMode : controlModes)
        for (const int voltage : voltages) supplies.append({controlMode, voltage});
    return supplies;
}

void TGuiPro::WriteCombinationSystems() {
    const auto text = [this](const QString& aName) { return fCombinations.Field_Get(aName).GetAsString(); };
    TProjectFile& parts = fSystem.Parts;
    parts.IdbNrAxis = text(u"ZYL_NR_MECHDATA"_s);
    parts.IdbNrMounting = text(u"MOUNT_NR_MECHDATA"_s);
    parts.IdbNrCoupling = text(u"KUPP_NR_MOUNTING"_s);
    parts.IdbNrMotor = text(u"MOT_NR_DRIVEDATA"_s);
    parts.IdbNrGear = text(u"GTR_NR_DRIVEDATA"_s);
    parts.IdbNrController = text(u"CONT_NR_DRIVEDATA"_s);
    parts.OrderCodeAxis = OrderCode(QzActuator, parts.IdbNrAxis);
    parts.OrderCodeMounting = parts.IdbNrMounting == u"0" ? QString() : OrderCode(QzMountingKit, parts.IdbNrMounting);
    parts.OrderCodeMotor = OrderCode(QzMotor, parts.IdbNrMotor);
    parts.OrderCodeGear = OrderCode(QzGear, parts.IdbNrGear);
    if (!IsKind(TApplicationType::AtExpert)) parts.OrderCodeController = OrderCode(QzController, parts.IdbNrController);
    if (!IsKind(TApplicationType::AtRot)) fSystem.Stroke = StrokeForSimu(parts.IdbNrAxis);

    const int before = fSystems;
    fSystem.Number = before + 1;  // the same for all systems of the combination
    const int motorType = fCombinations.Field_Get(u"MOT_TYP_DRIVEDATA"_s).GetAsInteger();
    if (motorType == Stepper) {
        for (const TStepperSupply& supply : StepperSupplies())
            WriteSystem(QString::number(supply.Voltage), QString::number(supply.ControlMode));
        gProgramStatus.IsQueryCount_Int += qMax(0, fSystems - before - 1);
    } else {
        const double link = fCombinations.Field_Get(u"ZKS_DRIVEDATA"_s).GetAsFloat();
        WriteSystem(QString::number(motorType == ServoAC ? gDataManager->ReadControllerVoltageAC(link) : 0), u"1"_s);
    }
    gGlobalParam->ProgressCountAxisMotorComb = fSystems;
}

void TGuiPro::WriteSystem(const QString& aVoltage, const QString& aControlMode) {
    fSystem.Voltage = aVoltage;
    fSystem.ControlMode = aControlMode;
    ITable_Intf& exchange = *gDatabase->GetZd_SimuExchange();
    exchange.Append_StartUpdate();
    exchange.Field_Set(u"GuiPro"_s, WriteXMLOutput(TXMLType::XmSimu, fSystem));
    exchange.Field_Set(u"SIMU_ID"_s, ++fSystems);
    exchange.Field_Set(u"CancelFlag"_s, false);
    exchange.Field_Set(u"timeStr"_s, QLocale().toString(QTime::currentTime()));
    exchange.Append_StopUpdate();
}

// --- product data

QString TGuiPro::OrderCode(int aTableNo, const QString& aNumber) {
    const auto key = std::pair(aTableNo, aNumber);
    auto known = fOrderCodes.constFind(key);
    if (known == fOrderCodes.cend()) known = fOrderCodes.insert(key, TFilterSapQuzar::ReadOrdercodeForGuiPro(aTableNo));
    return *known;
}

static auto ReadValue(const QString& aTable, const QString& aField, const QString& aCondition, int aNumber) {
    return gDatabase->ReadMultipleComponentTableDataSet(aTable, aField, aCondition, {aNumber})->Field_Get(aField);
}
static auto MechValue(int aAxis, const QString& aField) {
    return ReadValue(u"ZD_MECHDATA"_s, aField, u"ZYL_NR_MECHDATA = ?"_s, aAxis);
}

// The first stroke of the configurations for axes with fixed strokes, else the smallest possible one; -1: none.
static double CreateStrokeForSimu(int aAxis) {
    const QString hasFixedStrokes = MechValue(aAxis, u"_STDSTROKES_MECHDATA"_s).GetAsString();
    double stroke = -1;
    if (hasFixedStrokes == u"1")
        stroke = ReadValue(u"SAP_QUZAR"_s, u"ST_HUB_SAPQUZAR"_s, u"QUZAR_DB_SAPQUZAR = ? AND QUZAR_TAB_SAPQUZAR = 1"_s,
                           aAxis)
                     .GetAsInteger();
    else if (hasFixedStrokes == u"0")
        stroke = MechValue(aAxis, u"MIN_HUB_MECHDATA"_s).GetAsFloat();
    if (stroke >= 0) return stroke / 1000;
    DeveloperMessage(u"CreateStrokeForSimu: STDSTROKES_ has wrong values"_s);
    return -1;
}

double TGuiPro::StrokeForSimu(const QString& aAxis) {
    auto known = fStrokes.constFind(aAxis);
    if (known == fStrokes.cend()) {
        double stroke = qMax(CreateStrokeForSimu(aAxis.toInt()), gMotionTask_Input->UsableLength.Value);
        if (IsKind(TApplicationType::AtExpert))  // his axis may be too short: the simulation tells him
            stroke = qMin(stroke, MechValue(aAxis.toInt(), u"MAX_HUB_MECHDATA"_s).GetAsFloat() / 1000);
        known = fStrokes.insert(aAxis, stroke);
    }
    return *known;
}

void TGuiPro::CheckExpertCombination() {
    const TProjectFile& parts = fSystem.Parts;
    gDialogs->ShowWarning(u"~msgNotStandardCombination"_s + LineBreak + LineBreak + u"~Axis = "_s +
                          parts.OrderCodeAxis + LineBreak + u"~Motor = "_s + parts.OrderCodeMotor + LineBreak +
                          u"~Gear = "_s + parts.OrderCodeGear + LineBreak + u"~Controller = "_s +
                          OrderCode(QzController, parts.IdbNrController));
}
