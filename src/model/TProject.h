#pragma once

#include "model/TExpertInput.h"
#include "model/TMassMomentOfInertia.h"
#include "model/TMotionTask.h"
#include "model/TPartsListData.h"
#include "model/TProductFilter_Input.h"
#include "model/TProjectFile.h"
#include "model/TResultStatus.h"
#include "model/TSolutionRequ.h"
#include "model/TUserSelected.h"
#include "model/TUserSettings.h"

enum class TProjectMode { PmmInput, PmmLoad };

// One set of containers under the names that a project file uses. It holds no data of its own: every member refers to
// a property of a container, and writing it writes there.
class TProject {
public:
    explicit TProject(TProjectMode aMode);  // the edited containers, or those of the loaded file
    TProject(const TProject&) = delete;

    TMotionTask& fMotionTask;
    TProductFilter_Input& fProductFilter_Sel;
    TProductFilter_Input& fProductFilter_Res;  // the same one in both projects
    TUserSettings& fUserSettings;
    TUserSelected& fUserSelected;
    TSolutionRequ& fSolutionRequ;
    TProjectFile& fProjectFile;
    TExpertInput& fExpertInput;
    TMassMomentOfInertia& fMassMomentOfInertia;
    TResultStatus& fResultStatus;
    TPartsListData& fPartsListData;

    // motion task
    TInputValue &UsableLength = fMotionTask.UsableLength, &RepetitionAccuracy = fMotionTask.RepetitionAccuracy;
    TInputValue& MovedMassMax = fMotionTask.MovedMassMax;
    TInputValue &MassDistanceXAxis = fMotionTask.MassDistanceXAxis, &MassDistanceYAxis = fMotionTask.MassDistanceYAxis,
                &MassDistanceZAxis = fMotionTask.MassDistanceZAxis;
    TInputValue &ExternalForceDistanceYAxis = fMotionTask.ExternalForceDistanceYAxis,
                &ExternalForceDistanceZAxis = fMotionTask.ExternalForceDistanceZAxis;
    TInputValue &ExternalForceMaxAbs = fMotionTask.ExternalForceMaxAbs,
                &ExternalTorqueMaxAbs = fMotionTask.ExternalTorqueMaxAbs;
    TInputValue &MotorCableLength = fMotionTask.MotorCableLength, &FinalSpeed = fMotionTask.FinalSpeed;
    TInputValue &Excentricity = fMotionTask.Excentricity, &MassMomentOfInertia = fMotionTask.MassMomOfInertiaMax;
    TInputValue &AssemblyPositionAxial = fMotionTask.AssemblyPosAxial,
                &AssemblyPositionRadial = fMotionTask.AssemblyPosRadial;
    TInputValue& ServiceLifeDisplacement = fMotionTask.ServiceLifeDisplaceCircBalls;
    TInputValue &VoltageValueServoSinglePhase = fMotionTask.ServoVoltageSinglePhase,
                &VoltageValueServoThreePhase = fMotionTask.ServoVoltageThreePhase;
    double& TemperatureProject = fMotionTask.AmbientTemperature.Value;  // kelvin
    double& StartPosition = fMotionTask.StartPosition;
    bool& Decelerating = fMotionTask.Decelerating;
    TMotionTableType& MotionProfile = fMotionTask.SelectedMpMode;
    double ExternalForceMaxInclSignSingleMp() const { return fMotionTask.ExternalForceMaxInclSignSingleMp(); }
    double ExternalTorqueMaxInclSignSingleMp() const { return fMotionTask.ExternalTorqueMaxInclSignSingleMp(); }

    // product selection
    int &AxisConstruction = fProductFilter_Sel.AxisConstruction, &AxisTechnology = fProductFilter_Sel.AxisTechnology;
    int &SpindleTechnologyType = fProductFilter_Sel.SpindleTechnologyType,
        &GuideTechnologyType = fProductFilter_Sel.GuideTechnologyType,
        &GuideDesignType = fProductFilter_Sel.GuideDesign;
    int &MountingKit = fProductFilter_Sel.MountingKitTechnology, &ActuatorDomain = fProductFilter_Sel.ActuatorDomainRb;
    int &MotorTechnology = fProductFilter_Sel.MotorTechnology, &MotorBrake = fProductFilter_Sel.MotorBrake;
    int& GearRatiosDefault = fProductFilter_Sel.GearRatiosDefault;
    int &NoOfPhasesControllerServo = fProductFilter_Sel.ControllerVoltageServoNoOfPhases,
        &VoltageValueStepper = fProductFilter_Sel.ControllerVoltageStepper;
    int SafeForFood() const { return fProductFilter_Sel.SafeForFood(); }
    void SetSafeForFood(int aValue) { fProductFilter_Sel.SetSafeForFood(aValue); }
    int ProductState() const { return fProductFilter_Sel.ProductStateCombiOrAxis(); }
    void SetProductState(int aBits);

    // Lists come from project files too and end up in queries: writing keeps known families and plain numbers only.
    const QStringList& ActuatorNameList() const { return fProductFilter_Sel.ActuatorNameList; }
    const QStringList& MotorNameList() const { return fProductFilter_Sel.MotorNameList; }
    const QStringList& ControllerNameList() const { return fProductFilter_Sel.ControllerNameList; }
    const QStringList& AxisSizeSelection() const { return fProductFilter_Sel.AxisSize; }
    const QStringList& AxisSizeResult() const { return fProductFilter_Res.AxisSize; }
    const QStringList& GearRatioAdd() const { return fProductFilter_Sel.GearRatioAdd; }
    const QStringList& GearRatios_AcSt() const { return fProductFilter_Sel.GearRatios_AcSt; }
    const QStringList& GearRatios_Ec() const { return fProductFilter_Sel.GearRatios_Ec; }
    const QStringList& FieldbusAdd() const { return fProductFilter_Sel.FieldbusAdd; }
    void SetActuatorNameList(const QStringList& aList) { fProductFilter_Sel.ActuatorNameList = KnownFamilies(aList); }
    void SetMotorNameList(const QStringList& aList) { fProductFilter_Sel.MotorNameList = KnownFamilies(aList); }
    void SetControllerNameList(const QStringList& aList) {
        fProductFilter_Sel.ControllerNameList = KnownFamilies(aList);
    }
    void SetAxisSizeSelection(const QStringList& aList) { fProductFilter_Sel.AxisSize = Numbers(aList); }
    void SetAxisSizeResult(const QStringList& aList) { fProductFilter_Res.AxisSize = Numbers(aList); }
    void SetGearRatioAdd(const QStringList& aList) { fProductFilter_Sel.GearRatioAdd = Numbers(aList); }
    void SetGearRatios_AcSt(const QStringList& aList) { fProductFilter_Sel.GearRatios_AcSt = Numbers(aList); }
    void SetGearRatios_Ec(const QStringList& aList) { fProductFilter_Sel.GearRatios_Ec = Numbers(aList); }
    void SetFieldbusAdd(const QStringList& aList) { fProductFilter_Sel.FieldbusAdd = Numbers(aList); }

    // solution and settings
    TInputValue& RunUpTime = fSolutionRequ.RunUpTime;
    TInputValue &TotalTime = fUserSettings.TotalTime, &PauseTime = fUserSettings.PauseTime;
    TInputValue &Pressure = fUserSettings.Pressure, &DutyRatio = fUserSettings.DutyRatioMin;
    int &CyclesPer = fUserSettings.CyclesPer, &NumberOfCycles = fUserSettings.NoOfCycles,
        &NumberOfShifts = fUserSettings.NoOfShifts;

    // mass moment of inertia
    TMMoIMode& MMOIMode = fMassMomentOfInertia.MMOIMode;
    TInputValue &MMOIMovedMassInput = fMassMomentOfInertia.MovedMassInput,
                &MMOIMovedMassResult = fMassMomentOfInertia.MovedMassResult;
    TInputValue &MMOIMassMomOfInertiaInput = fMassMomentOfInertia.MassMomOfInertiaInput,
                &MMOIMassMomOfInertiaResult = fMassMomentOfInertia.MassMomOfInertiaResult;
    TInputValue& MMOIExcentricity = fMassMomentOfInertia.Excentricity;
    double MMOIDensity() const { return fMassMomentOfInertia.Density(); }
    void SetMMOIDensity(double aValue) { fMassMomentOfInertia.SetDensity(aValue); }
    TInputValue MMOIDimension1() const { return fMassMomentOfInertia.Dimension1(); }
    TInputValue MMOIDimension2() const { return fMassMomentOfInertia.Dimension2(); }
    TInputValue MMOIDimension3() const { return fMassMomentOfInertia.Dimension3(); }
    void MMOIDimension1_SetValue(double aValue) { fMassMomentOfInertia.Dimension1_SetValue(aValue); }
    void MMOIDimension2_SetValue(double aValue) { fMassMomentOfInertia.Dimension2_SetValue(aValue); }
    void MMOIDimension3_SetValue(double aValue) { fMassMomentOfInertia.Dimension3_SetValue(aValue); }

    // chosen system and parts list
    QString &SelMot_Voltage = fResultStatus.SelMot_Voltage, &SelMot_CtlMode = fResultStatus.SelMot_CtlMode;
    bool& ShowJQXpartsList = fPartsListData.ShowJQXpartsList;

    // project file
    QString &CustomerID = fProjectFile.CustomerID, &CustomerDepartment = fProjectFile.CustomerDepartment,
            &CustomerFax = fProjectFile.CustomerFax, &CustomerEditor = fProjectFile.CustomerEditor,
            &CustomerEmail = fProjectFile.CustomerEmail, &CustomerTelephone = fProjectFile.CustomerTelephone,
            &CustomerAddress1 = fProjectFile.CustomerAddress1, &CustomerAddress2 = fProjectFile.CustomerAddress2,
            &CustomerAddress3 = fProjectFile.CustomerAddress3;
    QString &ProjectID = fProjectFile.ProjectID, &ProjectName1 = fProjectFile.ProjectName1,
            &ProjectName2 = fProjectFile.ProjectName2, &ProjectEditor = fProjectFile.ProjectEditor,
            &ProjectEmail = fProjectFile.ProjectEmail, &VantoAddress1 = fProjectFile.VantoAddress1,
            &VantoAddress2 = fProjectFile.VantoAddress2, &ProjectRemarks = fProjectFile.ProjectRemarks;
    QString &KeyWord = fProjectFile.KeyWord, &Action = fProjectFile.Action;
    std::array<QString, 11>& ColumnOnOff = fProjectFile.ColumnOnOff;
    QString &OrderCodeAxis = fProjectFile.OrderCodeAxis, &OrderCodeMounting = fProjectFile.OrderCodeMounting,
            &OrderCodeMotor = fProjectFile.OrderCodeMotor, &OrderCodeCoupling = fProjectFile.OrderCodeCoupling,
            &OrderCodeGear = fProjectFile.OrderCodeGear, &OrderCodeController = fProjectFile.OrderCodeController;
    QString &PartNoAxis = fProjectFile.PartNoAxis, &PartNoMounting = fProjectFile.PartNoMounting,
            &PartNoMotor = fProjectFile.PartNoMotor, &PartNoCoupling = fProjectFile.PartNoCoupling,
            &PartNoGear = fProjectFile.PartNoGear, &PartNoController = fProjectFile.PartNoController;
    QString &IdbNrAxis = fProjectFile.IdbNrAxis, &IdbNrMounting = fProjectFile.IdbNrMounting,
            &IdbNrMotor = fProjectFile.IdbNrMotor, &IdbNrCoupling = fProjectFile.IdbNrCoupling,
            &IdbNrGear = fProjectFile.IdbNrGear, &IdbNrController = fProjectFile.IdbNrController;
    QString &ExternAxis = fProjectFile.ExternAxis, &ExternMounting = fProjectFile.ExternMounting,
            &ExternMotor = fProjectFile.ExternMotor, &ExternCoupling = fProjectFile.ExternCoupling,
            &ExternGear = fProjectFile.ExternGear, &ExternController = fProjectFile.ExternController;
    QString& GearRatio = fProjectFile.GearRatio;
    QString &ProductVersionInfo = fProjectFile.ProductVersionInfo, &DataVersionInfo = fProjectFile.DataVersionInfo,
            &QuzarVersionInfo = fProjectFile.QuzarVersionInfo,
            &AllocationVersionInfo = fProjectFile.AllocationVersionInfo,
            &ProductModelVersionInfo = fProjectFile.ProductModelVersionInfo,
            &FileStructureVersionInfo = fProjectFile.FileStructureVersionInfo;

    // Values as a project file writes them. An unknown text leaves the value as it is.
    QString Application() const;  // "Linear", "Rotary", "Expert"
    QString AxisConstruction_String() const;
    QString GuideAllowed_String() const;
    QString FeatherKeyAllowed_String() const;
    QString WithCalculationGantryAsYoke_String() const;
    QString WithCalculationLateralAcc_String() const;
    QString WithCalculationGuide_String() const;
    QString MotorBrake_String() const;
    QString GuideDesignCover_String() const;
    QString GuideDesignExtended_String() const;
    QString& AnyGearRatio_String = fProjectFile.AnyGearRatio;
    QString AxisSizeMode() const;  // "optimised" or "free"
    QString ShowJQXpartsList_XPD() const;
    QString ActuatorDomain_String() const;
    QString MMOIMode_String() const;
    void SetAxisConstruction_String(const QString& aText);
    void SetGuideAllowed_String(const QString& aText);
    void SetFeatherKeyAllowed_String(const QString& aText);
    void SetWithCalculationGantryAsYoke_String(const QString& aText);
    void SetWithCalculationLateralAcc_String(const QString& aText);
    void SetWithCalculationGuide_String(const QString& aText);
    void SetMotorBrake_String(const QString& aText);
    void SetAxisSizeMode(const QString& aText);
    void SetShowJQXpartsList_XPD(const QString& aText);
    void SetActuatorDomain_String(const QString& aText);
    void SetMMOIMode_String(const QString& aText);

    void InitLIN();  // start values of a new linear application
    void InitExpert();
    void InitROT();  // … of a rotary one
    void InitFieldbusList() { fProductFilter_Sel.FieldbusAdd = QStringList{QStringLiteral("0")}; }
    void InitGearRatioList() { fProductFilter_Sel.InitGearRatioList(); }
    void AdaptUnitOfMeasure(TUnitOfMeasure aSystem);

private:
    explicit TProject(bool aInput);
    void InitCommon();
    static QStringList KnownFamilies(const QStringList& aNames);
    static QStringList Numbers(const QStringList& aTexts);
};
