// The braking resistor besides the one in the controller.
#include "core/ILogging.h"
#include "core/ITranslateEngine.h"
#include "core/Numbers.h"
#include "core/ProductFamilies.h"
#include "core/TUnitsOfMeasure.h"
#include "database/IADSDatabase.h"
#include "partslist/TPartslistMgr.h"

using namespace Qt::Literals::StringLiterals;

namespace {

int MotorType() { return gDatabase->GetMotDat()->MotTypAsInteger(); }
double Result(const QString& aColumn) { return gDatabase->GetZd_Result()->Field_Get(aColumn).GetAsFloat(); }
double Control(const QString& aColumn) { return gDatabase->GetControl()->Field_Get(aColumn).GetAsFloat(); }
double RequiredResistance() { return gDatabase->GetZd_Result()->Field_Get(u"Chopper"_s).GetAsInteger(); }  // ohm

constexpr int cFirstPartNo = 9000001, cEcResistor = 10;
constexpr int cRatedPower[] = {200, 200, 200, 720, 800, 1440, 200, 1800, 1800, 60};  // W, by number from 1

// Which resistor a controller takes: the first line that fits.
const struct {
    const char* Controller;
    double Resistance, LargestPower;  // required: from this one on, up to that one; ohm, W
    int Resistor;
} cResistors[] = {
    {"QRVA-AS-C2-3A-Mx", 50, 200, 1},   {"QRVA-AS-C5-3A-Mx", 50, 200, 1},   {"QRVB-AS-C4-3A", 72, 200, 2},
    {"QRVB-AS-C2-3A", 100, 200, 3},     {"QRVB-AS-C5-11A", 100, 200, 3},    {"QRVB-AS-C2-11A", 240, 200, 7},
    {"QRVB-AS-C3-11A", 0, 200, 7},      {"QRVA-AS-C20-11A", 33, 1e9, 6},    {"QRVA-AS-C5-11A-Mx", 40, 1e9, 5},
    {"QRVA-AS-C10-11A-Mx", 40, 1e9, 5}, {"QRVA-AS-C15-11A-Mx", 40, 1e9, 5}, {"QRVB-AS-C5-11A", 100, 1e9, 9},
    {"QRVB-AS-C2-11A", 240, 1e9, 8},    {"QRVB-AS-C3-11A", 0, 1e9, 8}};

int ResistorOfController(double aResistance, double aPower) {
    QString name = gDatabase->GetControl()->Field_Get(u"CONT_NAME_CONTROL"_s).GetAsString();
    name.remove(u"-P3"_s);
    name = name.section(u"-G3"_s, 0, 0).remove(u"-G2"_s);
    for (const auto& line : cResistors)
        if (name == QLatin1String(line.Controller) && aResistance >= line.Resistance && aPower <= line.LargestPower)
            return line.Resistor;
    gLogging->Warn(u"No braking resistor for controller "_s + name);
    return 0;
}

}  // namespace

bool TPartslistMgr::IsBrakingResistorRequired(const TReadField& aSystem) {
    const auto read = [&](const QString& aColumn) { return aSystem(aColumn).GetAsFloat(); };
    switch (aSystem(u"MOT_TYP_MOTDAT"_s).GetAsInteger()) {
        case ServoEC:
            return read(u"BrakingEnergyMax"_s) > 0.7;
        case ServoAC:
            return read(u"Chopper"_s) > 0 &&
                   (IsFloatLess(read(u"Chopper"_s), read(u"R_CHOPPER_CONTROL"_s)) ||
                    IsFloatGreater(read(u"PowerChopper"_s), read(u"P_NENN_CHOPPER_CONTROL"_s)));
        default:
            return false;
    }
}

bool TPartslistMgr::HasCounterCurrentBrake() {
    return MotorType() == ServoEC || (MotorType() == Stepper && Result(u"R_CHOPPER_CONTROL"_s) == 0);
}

TPartslistMgr::TBrakingResistor TPartslistMgr::UpdateBrakingResistor() {
    const double resistance = RequiredResistance(), power = Result(u"PowerChopper"_s);
    const int number = MotorType() == ServoEC        ? cEcResistor
                       : IsBrakingResistorRequired() ? ResistorOfController(resistance, power)
                                                     : 0;
    if (number == 0) return {};
    TBrakingResistor resistor{QString::number(cFirstPartNo + number - 1), {}, 0, double(cRatedPower[number - 1])};
    if (power > resistor.Power) return {};
    const auto configuration = gDatabase->CreateQuery();
    configuration->Query(
        u"SELECT DISTINCT TYPECODE_SAPQUZAR FROM SAP_QUZAR WHERE TEILE_NR_SAPQUZAR = ? AND QUZAR_TAB_SAPQUZAR = ?"_s,
        {resistor.PartNo, int(QzBrakeResistor)});
    if (configuration->RecordCount() != 1) return {};
    resistor.OrderCode = configuration->Field_Get(u"TYPECODE_SAPQUZAR"_s).GetAsString();
    resistor.Resistance = resistor.OrderCode.mid(9).section(u'-', 0, 0).toDouble();  // "QHWA-XR1-100-W200"
    if (resistor.Resistance <= resistance && Control(u"R_MIN_CHOPPER_CONTROL"_s) <= resistor.Resistance)
        return resistor;
    gLogging->Warn(u"No braking resistor for %1 W, %2 ohm"_s.arg(power).arg(resistance));
    return {};
}

// Without a fitting one the line says what is needed.
bool TPartslistMgr::WriteBrakingResistor(IPartsListItem& aItem) {
    aItem.TypeOfComponent = TPartsListComponent::PcBrakeResistor;
    aItem.QuzarTab = QzBrakeResistor;
    aItem.QuzarDb = 0;
    aItem.setProductFamilyType_String(u"QHWA"_s);
    aItem.Designation = u"~BrakingResistor"_s;
    const TBrakingResistor resistor = UpdateBrakingResistor();
    aItem.PartNo = resistor.PartNo;
    aItem.BreakResistanceResistorValue = resistor.Resistance;
    aItem.BreakResistancePowerValue = resistor.Power;
    const double smallest = Control(u"R_MIN_CHOPPER_CONTROL"_s), largest = RequiredResistance();
    const QString code = !resistor.OrderCode.isEmpty() ? resistor.OrderCode
                         : smallest > largest
                             ? gTranslateEngine->Translate(u"~NoFittingBrakingResistor"_s)
                             : ValueText(QtyResistance, smallest) + u" <= R <= "_s + ValueText(QtyResistance, largest) +
                                   u" / P > "_s + ValueText(QtyPower, Result(u"PowerChopper"_s));
    SetItemOrderCode(TOrderCodeType::OtSapQuzar, aItem, code);
    SetItemOrderCode(TOrderCodeType::OtDetailed, aItem, code);
    return true;
}
