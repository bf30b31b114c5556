// Conditions on motors and controllers.
#include "core/Numbers.h"
#include "core/ProductFamilies.h"
#include "database/IADSDatabase.h"
#include "database/TSqlTranslator.h"
#include "selection/TAFILTER.h"

using namespace Qt::Literals::StringLiterals;

constexpr int DrivePackagesOnly = 16;  // product state

static QString InList(const QString& aColumn, const QStringList& aItems) {
    return u'(' + aColumn + u" IN ("_s + aItems.join(u", "_s) + u") )"_s;
}

static QString BrakeSQL(int aBrake) {
    QStringList clauses;
    if (aBrake & 1) clauses += u"(MASSE_BREM_DRIVEDATA= 0)"_s;
    if (aBrake & 2) clauses += u"(MASSE_BREM_DRIVEDATA> 0)"_s;
    return clauses.isEmpty() ? QString() : u'(' + clauses.join(u" OR "_s) + u')';
}

static QString TechnologySQL(const TSelectionInput& aInput, const QString& aTypeColumn, int aTechnology) {
    QStringList types;
    for (const auto& motor : aInput.Products.GetMotorsOnly()) {
        const QString type = u"(%1)"_s.arg(motor->MotTyp);
        if ((motor->TechnologyGuiAs2Exp & aTechnology) == motor->TechnologyGuiAs2Exp && !types.contains(type))
            types += type;
    }
    return types.isEmpty() ? QString() : InList(aTypeColumn, types);
}

// Controllers of AC servo motors by their supply. aPhases: 1 single phase, 2 three phases
static QString ServoVoltageClassSQL(const QString& aTypeColumn, const QString& aVoltageColumn, int aPhases) {
    switch (aPhases & 3) {
        case 0:
            return u" (%1 = -99)"_s.arg(aTypeColumn);
        case 1:
            return u" (%1 = 2) AND (%2 < 400)"_s.arg(aTypeColumn, aVoltageColumn);
        case 2:
            return u" (%1 = 2) AND (%2 > 400)"_s.arg(aTypeColumn, aVoltageColumn);
        default:
            return u" (%1 = 2)"_s.arg(aTypeColumn);
    }
}

// Stepper motors in the result. Controllers of the series QRVD have 24 V only.
static QString ResultStepperVoltageSQL(const TSelectionInput& aInput) {
    const int families = aInput.ResultFilter.ControllerProdFamilySum();
    if (families < 1) return {};
    const auto qrvd = aInput.Products.GetController(u"QRVD-ST"_s);
    const int bit = qrvd ? qrvd->SortedNameIndexAs2Exp : 0;
    QStringList parts;
    if (qrvd && (families & bit) == bit) parts += u" (CONT_NAME_CONTROL LIKE 'QRVD%') AND (VOLTAGE_ = 24)"_s;
    if (!qrvd || families != bit) {
        QStringList voltages;
        if (aInput.ResultFilter.ControllerVoltageStepper & 1) voltages += u"(24)"_s;
        if (aInput.ResultFilter.ControllerVoltageStepper & 2) voltages += u"(48)"_s;
        parts += voltages.isEmpty()
                     ? u" (MOT_TYP_MOTDAT = -99)"_s
                     : u" ( (CONT_NAME_CONTROL NOT LIKE 'QRVD%') AND "_s + InList(u"VOLTAGE_"_s, voltages) + u')';
    }
    return u" OR ( (MOT_TYP_MOTDAT = 1) AND ("_s + parts.join(u" OR "_s) + u") )"_s;
}

static QString VoltageSQL(const TSelectionInput& aInput, bool aIsResult) {
    const TProductFilter_Input& input = aIsResult ? aInput.ResultFilter : aInput.Filter;
    const QString typeColumn = aIsResult ? u"MOT_TYP_MOTDAT"_s : u"MOT_TYP_DRIVEDATA"_s;
    QString sql = u" (%1 = 5)"_s.arg(typeColumn);
    if (input.MotorTechnology & input.AcServo)
        sql += u" OR ("_s +
               ServoVoltageClassSQL(typeColumn, aIsResult ? u"ZKS_CONTROL"_s : u"ZKS_DRIVEDATA"_s,
                                    input.ControllerVoltageServoNoOfPhases) +
               u')';
    if (!aIsResult) return sql + u" OR (MOT_TYP_DRIVEDATA = 1)"_s;
    return input.MotorTechnology & input.Steppers ? sql + ResultStepperVoltageSQL(aInput) : sql;
}

static QString ControlModeSQL(const TSelectionInput& aInput, bool aIsResult) {
    const TProductFilter_Input& input = aIsResult ? aInput.ResultFilter : aInput.Filter;
    const bool isPackagesOnly = input.ProductStateCombiOrAxis() == DrivePackagesOnly;
    const bool isOpen = input.MotorTechnology & input.OpenLoopStepper,
               isClosed = input.MotorTechnology & input.ClosedLoopStepper;
    if (aIsResult) {
        QStringList modes;
        if (isOpen && !isPackagesOnly) modes += u"(0)"_s;
        if (isClosed) modes += u"(1)"_s;
        return u" (MOT_TYP_MOTDAT <> (1) )"_s +
               (modes.isEmpty() ? QString()
                                : u" OR ( (MOT_TYP_MOTDAT = (1) ) AND ("_s + InList(u"CTL_Mode_"_s, modes) + u") )"_s);
    }
    QString sql = u" (MOT_TYP_DRIVEDATA <> (1) )"_s;
    if (!isPackagesOnly) {
        const QString exclusion = isOpen && !isClosed ? TAFILTER::OrvaneExclusionSQL(aInput) : QString();
        sql += u" OR ( (MOT_TYP_DRIVEDATA = (1) )"_s +
               (exclusion.isEmpty() ? QString() : u" AND ("_s + exclusion + u')') + u')';
    } else if (isClosed) {
        sql += u" OR (MOT_TYP_DRIVEDATA = (1) )"_s;
    }
    return sql;
}

QString TAFILTER::MotorPropertySQL(const TSelectionInput& aInput, int aFilterType, int aKind) {
    const bool isResult = IsResultFilterInput(aFilterType);
    const TProductFilter_Input& input = aInput.FilterOf(aFilterType);
    const int phases = input.ControllerVoltageServoNoOfPhases;
    if (phases < 0 || input.MotorTechnology < 0 || input.MotorBrake < 0 || input.ControllerVoltageStepper < 1 ||
        (aKind == 0 ? input.MotorBrake : input.MotorTechnology) < 1)
        return {};
    const QString typeColumn = isResult ? u"MOT_TYP_MOTDAT"_s : u"MOT_TYP_DRIVEDATA"_s;
    const QString sql = aKind == 0   ? BrakeSQL(input.MotorBrake)
                        : aKind == 1 ? TechnologySQL(aInput, typeColumn, input.MotorTechnology)
                        : aKind == 2 ? VoltageSQL(aInput, isResult)
                                     : ControlModeSQL(aInput, isResult);
    return sql.isEmpty() ? u" (%1 = -99)"_s.arg(typeColumn) : sql;
}

QString TAFILTER::CtrlMotTypSQL(const TSelectionInput& aInput) {
    QStringList types;
    for (const auto& controller : aInput.Products.GetMainControllersOnly()) {
        const QString type = u" ( (MOT_TYP_DRIVEDATA = %1) )"_s.arg(controller->MotTyp);
        if (controller->MotTyp != 1 && !types.contains(type)) types += type;
    }
    QStringList steppers;
    if (aInput.Products.ContainsController(u"QRVD-ST"_s))
        steppers += u" ((CONT_NAME_DRIVEDATA LIKE 'QRVD%') AND (ZKS_DRIVEDATA = 24))"_s;
    if (aInput.Products.ContainsController(u"QRVC-ST"_s)) steppers += u" (CONT_NAME_DRIVEDATA NOT LIKE 'QRVD%')"_s;
    if (!steppers.isEmpty()) types += u" ( (MOT_TYP_DRIVEDATA = 1) AND ("_s + steppers.join(u" OR"_s) + u" ))"_s;
    return types.isEmpty() ? u" (MOT_TYP_DRIVEDATA = -99)"_s : types.join(u" OR"_s);
}

// One test for each bit value of a list. The lists also come from project files.
static QStringList BitTests(const QString& aColumn, const QStringList& aBitValues) {
    QStringList tests;
    for (const QString& value : aBitValues) {
        bool isNumber = false;
        const int bits = value.trimmed().toInt(&isNumber);
        if (isNumber) tests += u"((%1 & %2) = %2)"_s.arg(aColumn).arg(bits);
    }
    return tests;
}

QString TAFILTER::FieldbusSQL(const TSelectionInput& aInput) {
    const QStringList tests = BitTests(u"_FIELDBUS_DRIVEDATA"_s, aInput.Filter.FieldbusAdd);
    return tests.isEmpty() ? u" (MOT_TYP_DRIVEDATA = -99)"_s : tests.join(u" OR "_s);
}

QString TAFILTER::SafetySQL(const TSelectionInput& aInput) {  // controllers without safety functions always pass
    return (QStringList{u"_SAFETY_DRIVEDATA = 0"_s} + BitTests(u"_SAFETY_DRIVEDATA"_s, aInput.Filter.SafetyAdd))
        .join(u" OR "_s);
}

QString TAFILTER::CableLengthSQL(const TSelectionInput& aInput) {
    return u"(%1>=0.1) AND (%1<=25)"_s.arg(FloatToStrUS(aInput.Task.MotorCableLength.Value));
}

QString TAFILTER::FeatherKeySQL() { return u"(PASSFEDER_DRIVEDATA=1) AND (GTR_NR_DRIVEDATA=0)"_s; }

QString TAFILTER::OrvaneExclusionSQL(const TSelectionInput& aInput) {
    QString sql;
    for (const QString& series : GetOrvaneOnly(aInput.Task.ApplicationType))
        sql += u" (MOT_NAME_DRIVEDATA NOT LIKE "_s + SqlText(series + u'%') + u')';
    return sql;
}

QString TAFILTER::ResultMotorSizeSQL(const TSelectionInput& aInput) {
    QStringList sizes;
    for (const QString& size : aInput.ResultFilter.MotorSize) sizes += SqlText(size == u"---" ? u"0"_s : size);
    return u"MOT_SIZE_ IN ("_s + (sizes.isEmpty() ? u"'-1'"_s : sizes.join(u',')) + u')';
}

QString TAFILTER::ChopperSQL(const TSelectionInput& aInput) {
    return u" (NOT MOT_TYP_MOTDAT = 1) OR ( (MOT_TYP_MOTDAT = 1) AND ((%1.R_CHOPPER_CONTROL=0)"
           " OR NOT (((%1.Chopper + (1.0 / 1000000.0)) < %1.R_CHOPPER_CONTROL)"
           " OR ((%1.PowerChopper - (1.0 / 1000000.0)) > %1.P_NENN_CHOPPER_CONTROL))))"_s.arg(aInput.Results);
}

// A family of stepper motors stands for the motors built into two axis series too.
static QString ContainedMotorNames(const QString& aName) {
    const QStringList steppers{u"WNKA-ST"_s, u"VMUA-ST"_s, u"VPNA-ST"_s};
    return steppers.contains(aName) ? u'\'' + steppers.join(u"','"_s) + u'\'' : SqlText(aName);
}

QString TAFILTER::MotorFamilySQL(const TSelectionInput& aInput) {
    const QString stepper = ProductFamilyTypeToStr(TProductFamilyType::MtWNKA_ST);
    QString names;
    for (const auto& motor : aInput.Products.GetMainMotorsOnly()) {
        const QString name = motor->Name.contains(stepper) ? stepper : motor->Name;
        const int bit = motor->SortedNameIndexAs2Exp;
        if ((bit & aInput.Filter.MotorProdFamilySum()) == bit && !names.contains(name))
            names += (names.isEmpty() ? QString() : u", "_s) + ContainedMotorNames(name);
    }
    return u"MOT_NAME_SHORT_DRIVEDATA IN ("_s + (names.isEmpty() ? u"'$$$-None'"_s : names) + u')';
}

QString TAFILTER::ControllerFamilySQL(const TSelectionInput& aInput) {
    QStringList names;
    for (const auto& controller : aInput.Products.GetMainControllersOnly()) {
        const int bit = controller->SortedNameIndexAs2Exp;
        if ((bit & aInput.Filter.ControllerProdFamilySum()) == bit) names += SqlText(controller->Name);
    }
    return u"CONT_NAME_SHORT_DRIVEDATA IN ("_s + (names.isEmpty() ? u"'$$$-None'"_s : names.join(u", "_s)) + u')';
}

TConditions TAFILTER::MotorConditions(const TSelectionInput& aInput, int aFilterType) {
    constexpr int MotorsOfThePage = 73, ControllersOfThePage = 42;
    const TProductFilter_Input& input = aInput.Filter;
    TConditions conditions;
    if (aInput.Task.AmbientTemperature.Value > 1) conditions += {263, DriveTemperatureSQL(aInput)};
    conditions += {279, PreferenceSQL(aInput, u"_DRIVEDATA"_s)};
    if (!(input.MotorBrake & 4)) conditions += {277, MotorPropertySQL(aInput, aFilterType, 0)};
    if (aFilterType != MotorsOfThePage && aFilterType != ControllersOfThePage)
        for (const int kind : {1, 2, 3}) conditions += {276, MotorPropertySQL(aInput, aFilterType, kind)};
    conditions += {280, CtrlMotTypSQL(aInput)};
    if (aInput.Task.MotorCableLength.Value > 0) conditions += {303, CableLengthSQL(aInput)};
    conditions += {276, SafetySQL(aInput)};
    if (aInput.IsRotary() && input.FeatherKeyAllowed == 1) conditions += {276, FeatherKeySQL()};
    if (!input.FieldbusAdd.isEmpty() && input.FieldbusAdd != QStringList{u"0"_s})
        conditions += {276, FieldbusSQL(aInput)};
    return conditions;
}

TConditions TAFILTER::CombinationConditions(const TSelectionInput& aInput) {
    return MotorConditions(aInput, FtSystemNow) +
           TConditions{{276, MotorFamilySQL(aInput)}, {276, ControllerFamilySQL(aInput)}};
}
