#pragma once

#include <QMetaEnum>
#include <QObject>
#include <QString>

// The enumerations that all folders share. Their numbers travel over the message bus and into files and tables: never renumber.
namespace GlobalTypes {
Q_NAMESPACE

enum class TApplicationType : quint8 { AtNone, AtLin, AtRot, AtExpert };
Q_ENUM_NS(TApplicationType)
enum class TUnitOfMeasure : quint8 { SI, USA, SI_USA, UnitNotSpecified };
Q_ENUM_NS(TUnitOfMeasure)
enum class TStatus : quint8 { SaNone, SaReady, SaRunning, SaFinished, saCancel };
Q_ENUM_NS(TStatus)
enum class TDocuType : quint8 {
    DtCoverSheet,
    DtInquiry,
    DtMotionProfile,
    DtProposal,
    DtPartsList,
    DtMotionDiagram,
    DtDiagramSteps,
    DtMotorDiagram,
    DtDynamicData,
    DtProductData,
    DtMPDetailsGeneral,
    DtMPDetailsAxis,
    DtMPDetailsGuide,
    DtMPDetailsMotor,
    DtResultList,
    DtResultCompare,
    DtNone
};
Q_ENUM_NS(TDocuType)
enum class TMsgHandlingType : quint8 {
    MhNoAction,
    MhHideESC,
    MhInputValue,
    MhDeleteMountingKitInPartsList,
    MhNoBasketExportPossible,
    MhHideButtons
};
Q_ENUM_NS(TMsgHandlingType)
enum class TPartsListComponent : quint8 {
    PcNone,
    PcAxis,
    PcMotor,
    PcControl,
    PcGear,
    PcMountingKit,
    PcExternalGuide,
    PcBrakeResistor,
    PcAccessory,
    PcMotorController,
    PcJQX
};
Q_ENUM_NS(TPartsListComponent)
enum class TOrderCodeType : quint8 { OtDetailed, OtResult, OtSapQuzar };
Q_ENUM_NS(TOrderCodeType)
enum class TStrokeCalcType : quint8 {
    ScNone,
    ScMinStrokeEqMaxStroke,
    ScStrokeResInDesign,
    ScStrokeResPLusStroke,
    ScStrokeResSeparateProp
};
Q_ENUM_NS(TStrokeCalcType)
enum class TAccessoriesFamily : quint8 {
    TNone,
    TAdapterRailMounting,
    TBlindPlate,
    TBusConnection,
    TCable,
    TCam,
    TCentralSupportAccs,
    TClampingElement,
    TCommissioning,
    TControlUnit,
    TEMVFilter,
    TFilterInductor,
    TGrooveCover,
    TInterfaceCardSwitch,
    THousing,
    TMainsfilter,
    TMotorEncoderCable,
    TPlug,
    TPilotSupplyLine,
    TPowerSupply,
    TProgrammingCable,
    TSafetyModule,
    TSensor,
    TShieldClamp
};
Q_ENUM_NS(TAccessoriesFamily)
enum class TAxisTechnologyType : quint8 { AtNoAxisTechnology, AtToothbelt, AtSpindle, AtToothbeltAndSpindle };
Q_ENUM_NS(TAxisTechnologyType)
enum class TInputCategory : quint8 {
    IcNotDefined,
    IcActuatorDomain,
    IcAxisTechnologyMain,
    IcAxisTechnologySpindle,
    IcBrake,
    IcControllerStepperVoltage,
    IcFeatherKey,
    IcGearRatiosDefault,
    IcGearRatioExt1,
    IcGearRatioExt2,
    IcGuideTechnology,
    IcGuideDesign,
    IcMotorTechnology,
    IcMountingKitTechnology,
    IcNoOfPhasesServo,
    IcProductFamiliesAxis,
    IcProductFamilyMotorAC,
    IcProductFamilyMotorEC,
    IcProductFamilyMotorST,
    IcProductFamiliesMotor,
    IcProductFamiliesControllerAC,
    IcProductFamiliesControllerST,
    IcProductFamiliesControllerEC,
    IcProductFamiliesController,
    IcProductStateCore,
    IcProductStateExtd,
    IcProductStateJqx,
    IcProductStateMotor
};
Q_ENUM_NS(TInputCategory)
enum class TMotionTableType : quint8 {
    mtMpUsableLength,
    mtMpCriticalStroke,
    mtMpDetail,
    mtMpRunUpAndContOp,
    mtMpDetailInit,
    mtMpDetailFromProject,
    mtTableSi,
    mtTableView,
    mtMpNone,
    mtMpError
};
Q_ENUM_NS(TMotionTableType)
enum class TMotionProfileGridColumns : quint8 {
    MpColStepNo,
    MpColMode,
    MpColStroke,
    MpColMass,
    MpColForce,
    MpColCompare_t,
    MpColTravelTime,
    MpColSpeed,
    MpColStroke_v,
    MpColTime_v,
    MpColAcceleration,
    MpColDeceleration,
    MpColPauseTime,
    MpColLateralAccelerationY,
    MpColLateralAccelerationZ,
    NoMpCol
};
Q_ENUM_NS(TMotionProfileGridColumns)
enum class TCalcMode : quint8 {
    CmAllPhasesOfStep,
    CmTime,
    CmAcceleration,
    CmSpeed,
    CmDisplacement,
    CmDeceleration,
    CmPause,
    CmCycle,
    CmMeanStepProduct,
    CmMeanCycleProduct,
    CmMaxAbsStepProduct,
    CmMaxAbsCycleProduct
};
Q_ENUM_NS(TCalcMode)
enum class TCalcValueType : quint8 { VtDefault, VtOperationPoint, VtMax, VtNominalMean = 4 };
Q_ENUM_NS(TCalcValueType)
enum class TCompareType : quint8 { CtCompare = 1, ctOnlyValue = 2, ctCalcValue = 3 };
Q_ENUM_NS(TCompareType)
enum class TFeatureType : quint8 { FtNone, FtSum, FtAcceleration, FtGravity, FtTranOnly };
Q_ENUM_NS(TFeatureType)
enum class TMomentOfInertiaType : quint8 {
    MiLinearProduct,
    MiLinearTotal,
    MiRotary,
    MiExternal,
    MiRatio,
    MiRotaryProduct
};
Q_ENUM_NS(TMomentOfInertiaType)
enum class TMMoIMode : quint8 { mmNoMMoIMode, mmDirectInput, mmRotor, mmSquare, mmShaftAxial, mmShaftAcross };
Q_ENUM_NS(TMMoIMode)
enum class TAvailablePageFilter : quint8 {
    PtAxisSelFilter,
    PtMotorSelFilter,
    PtGearSelFilter,
    PtControllerSelFilter,
    PtComponentFilter,
    PtNoFilterPage
};
Q_ENUM_NS(TAvailablePageFilter)
enum class TAvailablePageMMOI : quint8 {
    PtMMOIDirect,
    PtMMOIRotor,
    PtMMOISquare,
    PtMMOIAxial,
    PtMMOIRadial,
    PtNoMMOIPage
};
Q_ENUM_NS(TAvailablePageMMOI)
enum class TAvailablePageMotionProfileCalc : quint8 { PtS_V_SV, PtT_S_V, PtT_S_A };
Q_ENUM_NS(TAvailablePageMotionProfileCalc)
enum class TAvailablePagePartsList : quint8 {
    PtShowPartsList,
    PtAccessoriesAxis,
    PtAccessoriesMotor,
    PtSystemData,
    PtNoPartsListPage,
    PtAccessoriesForAccs
};
Q_ENUM_NS(TAvailablePagePartsList)
enum class TAvailablePageProductData : quint8 {
    PtMotionDiagram,
    PtMotorDiagram,
    PtDynamicData,
    PtDynamicDataLinMot,
    PtProductDataMotor,
    PtProductDataAxis,
    PtProductDataLinMot,
    PtNoProductDataPage
};
Q_ENUM_NS(TAvailablePageProductData)
enum class TDiagramTypes : quint8 {
    DiagramEditMp,
    DiagramResMpSingleStep,
    DiagramResMpAllSteps,
    DiagramResultMotor,
    DiagramReportResMpSingleStep,
    DiagramReportResMpAllStepsOffer,
    DiagramReportResMpAllStepsDiagrs,
    DiagramReportMotor,
    NoDiagram
};
Q_ENUM_NS(TDiagramTypes)
enum class TResMpDetailHintType : quint8 {
    ResMpHintMp,
    ResMpHintAxis,
    ResMpHintGuide,
    ResMpHintServLife,
    ResMpHintMotor,
    ResMpHintServoMot
};
Q_ENUM_NS(TResMpDetailHintType)
enum class TXMLType : quint8 { XmSimu, XmProject };
Q_ENUM_NS(TXMLType)
enum class TXpdMainParts : quint8 {
    xpdActuator,
    xpdMountingKit,
    xpdMotor,
    xpdCoupling,
    xpdGear,
    xpdController,
    xpdMotorCable,
    xpdEncoderCable
};
Q_ENUM_NS(TXpdMainParts)
enum class TMenuItemAction : quint8 { MiaDisable, MiaEnable };
Q_ENUM_NS(TMenuItemAction)
enum class TZdMessageType : quint8 { ZdHint, ZdWarning, ZdReport };
Q_ENUM_NS(TZdMessageType)
enum class TProductFamilyType : quint8 {
    AxNone,
    AxKJT,
    AxVRZ,
    AxKZVA,
    AxVQTC,
    AxVQTF,
    AxVYBA,
    AxVYBC,
    AxKJTA,
    AxVQTD,
    AxVMUB,
    AxVFZA,
    AxVYDA,
    AxVMUA,
    AxVXJA,
    AxVYBB,
    AxVQTB,
    AxMotor,
    AxRotary,
    AxVPNB,
    AxVKWA,
    AxVPNA,
    MountKNone,
    MountKMountingKit,
    MountKIntegrated,
    CtlNone,
    CtlQRVD_ST,
    CtlQRVC_ST,
    CtlQRVB_AS,
    CtlQRVB_ST,
    CtlQRVA_AS,
    CtlKPY_DC,
    CtlKPY_LAC,
    CtlWNLF_EC,
    CtlQRXK_ST,
    MtNone,
    MtYPH_DCI,
    MtWNLF_EC,
    MtWNKB_AS,
    MtWNKA_AS,
    MtWNKD_AS,
    MtWNKC_AS,
    MtWNKA_ST,
    MtWNKA_ST_E,
    MtStepperInJqxAxes,
    MtVFZAintegrated,
    JqxVYBC,
    JqxVMUA,
    JqxVPNA,
    GtrNone,
    GtrWGTA,
    GtrWGTB,
    GtrIntegrated,
    ExtGuideNone,
    ExtGuideVCRA,
    AccNone,
    IsAnTreloAccessory,
    NoProductFamilyDefined
};
Q_ENUM_NS(TProductFamilyType)

enum TFilterType : int {
    FtAllKinds = 0,
    FtTrafficLightAxes = 2,
    FtAxisTechnology = 3,
    FtAxisTechnologyNow = 4,
    FtMinMaxValuesTotal = 5,
    FtPossibleAcceleration = 7,
    FtSystemNow = 10,
    FtQuzarIdListCount = 11,
    FtQuzarIdListCountMp = 12,
    FtZeroResult = 13,
    FtSelActuator = 15,
    FtFamilyOfMaxima = 16,
    FtResult20 = 20,
    FtResult21 = 21,
    FtResult22 = 22
};
// Of a system; ImageId_ of the results holds the bits, -1 none.
enum TSystemWarning : int {
    SwSlides = 1,
    SwSlidesWithBrake = 2,
    SwHeldByBrake = 4,
    SwStandstill = SwSlides | SwSlidesWithBrake | SwHeldByBrake,
    SwCentreOfMass = 8,
    SwBrakingResistor = 16,
    SwNotContinuous = 32,
    SwSlowMotor = 64,
    SwStroke = 128
};
enum TResultHintKind : int {
    RhNoResult = 1,
    RhCycleTime = 2,
    RhRunUpTime = 3,
    RhServiceLife = 5,
    RhServiceLifeAndTime = 6,
    RhFilterChanged = 10,
    RhFilterTime = 11,
    RhStroke20 = 20,
    RhStroke21 = 21,
    RhStroke22 = 22,
    RhStroke23 = 23,
    RhBasket = 30,
    RhPreviousGone = 31,
    RhProjectGone = 32,
    RhCentreOfMass = 33
};
enum TMainPage : int {
    PgApplication = 1,
    PgSystemParameter = 2,
    PgFilter = 3,
    PgGuide = 4,
    PgMotionProfile = 5,
    PgResults = 10,
    PgDetails = 11,
    PgPartsList = 12,
    PgProjectData = 13,
    PgExpertSystemParameter = 100,
    PgExpertFilter = 101,
    PgExpertResults = 103,
    PgDebug = 200
};
enum TQuzarTab : int {
    QzNone = -1,
    QzActuator = 1,
    QzMotor = 9,
    QzGear = 10,
    QzController = 15,
    QzMountingKit = 25,
    QzBrakeResistor = 51,
    QzExternalGuide = 55,
    QzJqx = 70
};

using THelpMsg = quint16;  // number of a help text, 0 = none

// The member's name where a text or a file holds it ("PcAxis").
template<class T>
QString NameOf(T aValue) {
    return QString::fromLatin1(QMetaEnum::fromType<T>().valueToKey(int(aValue)));
}
}  // namespace GlobalTypes
using namespace GlobalTypes;
