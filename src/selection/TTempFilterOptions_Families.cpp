// The product families of the database and their variants.
#include <numbers>

#include "core/Numbers.h"
#include "core/ProductFamilies.h"
#include "database/IADSDatabase.h"
#include "model/TFilterOptions.h"
#include "model/TProductFactory.h"
#include "model/TProductFilter_Input.h"
#include "selection/TTempFilterOptions.h"

using namespace Qt::Literals::StringLiterals;

template<class P>
static void AddFamily(const std::shared_ptr<P>& aFamily, const QString& aName, int aTechnology, bool aIsOption) {
    aFamily->Name = aName;
    aFamily->TechnologyGuiAs2Exp = aTechnology;
    aFamily->ShowInOptionsList = aIsOption;
    if (aIsOption) {
        aFamily->SortedNameIndexBit = int(gProducts->Only<P>(true).size());
        aFamily->SortedNameIndexAs2Exp = 1 << aFamily->SortedNameIndexBit;
    }
    gProducts->AddProduct(aFamily);
}

// A snapshot from before the families were read takes them over: reading them is no change of the input.
static void UpdateSnapshots(std::initializer_list<int TProductFilter_Input::*> aFamilies,
                            QStringList TProductFilter_Input::*aNames) {
    for (auto* snapshot : {gProductFilter_ApplSnapshot.get(), gProductFilter_SimuSnapshot.get(),
                           gProductFilter_Loaded.get(), gProductFilter_Res.get()}) {
        const auto isRead = [=](auto aBits) { return snapshot->*aBits >= 0; };
        if (std::any_of(aFamilies.begin(), aFamilies.end(), isRead)) continue;
        for (const auto bits : aFamilies) snapshot->*bits = gProductFilter_Input.get()->*bits;
        snapshot->*aNames = gProductFilter_Input.get()->*aNames;
    }
}

// Chooses the families that are named, or all of them and writes down their names.
class TFamilyChoice {
public:
    explicit TFamilyChoice(QStringList& aNames) : fNames(aNames), fIsAll(aNames.isEmpty()) {}
    void Add(const IProduct& aFamily, int& aFamilies) {
        if (fIsAll) fNames += aFamily.Name;
        if (fNames.contains(aFamily.Name)) aFamilies |= aFamily.SortedNameIndexAs2Exp;
    }

private:
    QStringList& fNames;
    const bool fIsAll;
};

static int& FamiliesOf(int aTechnology, int& aAc, int& aEc, int& aSt) {
    return aTechnology == 1 ? aAc : aTechnology == 2 ? aEc : aSt;
}

static void Extend(QString& aLimit, const QString& aValue, bool aIsSmallerBetter = false) {
    if (aLimit.isEmpty() || (aIsSmallerBetter ? CompareStrAsFloat(aValue, aLimit) : CompareStrAsFloat(aLimit, aValue)))
        aLimit = aValue;
}

void TTempFilterOptions::ReadAxisFamilyNamesExt(IQuery_Intf* aQuery) {
    TProductFilter_Input& input = *gProductFilter_Input;
    gFilterOptions->AvailableAxisTechnology = 0;
    gProducts->ClearActuators();
    if (!aQuery) return;
    const bool isChosen = input.AxisProdFamily > 0;
    TFamilyChoice choice(input.ActuatorNameList);
    int chosen = 0;
    for (; !aQuery->GetEof(); aQuery->Next()) {
        const auto read = [&](const QString& aColumn) { return aQuery->Field_Get(aColumn).GetAsString(); };
        const QString name = read(u"ZYL_NAME_MECHDATA"_s), type = read(u"DRV_TYP_MECHDATA"_s);
        const int size = aQuery->Field_Get(u"ZYL_DURCH_MECHDATA"_s).GetAsInteger();
        auto family = gProducts->GetActuator(name);
        if (!family) {
            family = TProductFactory::CreateActuator();
            family->DrvTyp = type;
            AddFamily(family, name, 0, family->ShowInProductFamilySelection(name));
            if (!isChosen) choice.Add(*family, chosen);
        }
        auto variant = family->Contains(type, size);
        if (!variant) {
            variant = TProductFactory::CreateActuator();
            variant->Name = name;
            variant->DrvTyp = type;
            variant->ZylDurch = size;
            variant->TechnologyGuiAs2Exp = family->GetAxisTechnologyGuiBitValue(type);
            family->AddVariant(variant);
        }
        family->TechnologyGuiAs2Exp |= variant->TechnologyGuiAs2Exp;
        gFilterOptions->AvailableAxisTechnology |= variant->TechnologyGuiAs2Exp;
        for (auto* actuator : {family.get(), variant.get()}) {
            Extend(actuator->MaxHub, read(u"MAX_HUB_MECHDATA"_s));
            Extend(actuator->MaxMassHorVer, read(u"MaxMassHorVer"_s));
            Extend(actuator->RepetitionAccuracy, read(u"WIEDERHOL_MECHDATA"_s), true);
        }
    }
    if (chosen > 0) input.AxisProdFamily = chosen;
    UpdateSnapshots({&TProductFilter_Input::AxisProdFamily}, &TProductFilter_Input::ActuatorNameList);
}

void TTempFilterOptions::ReadControlFamilyNamesExt() {
    TProductFilter_Input& input = *gProductFilter_Input;
    if (input.ControllerProdFamilySum() > 0) return;
    gProducts->ClearControllers();
    input.ControllerProdFamilyAC = input.ControllerProdFamilyEC = input.ControllerProdFamilyST = 0;
    TFamilyChoice choice(input.ControllerNameList);
    const auto query = gDatabase->CreateQuery();
    query->Query(CreateSQLHeader({}, 41) +
                 u" GROUP BY CONT_NAME_DRIVEDATA, MOT_TYP_DRIVEDATA, _FIELDBUS_DRIVEDATA, _SAFETY_DRIVEDATA,"
                 " CONT_NAME_SHORT_DRIVEDATA ORDER BY CONT_NAME_DRIVEDATA, MOT_TYP_DRIVEDATA"_s);
    for (; !query->GetEof(); query->Next()) {
        const QString name = query->Field_Get(u"CONT_NAME_SHORT_DRIVEDATA"_s).GetAsString();
        const int type = query->Field_Get(u"MOT_TYP_DRIVEDATA"_s).GetAsInteger();
        auto family = gProducts->GetController(name);
        if (!family) {
            family = TProductFactory::CreateController();
            family->MotTyp = type;
            AddFamily(family, name, family->getMotorTechnologyGuiBitValue(type),
                      family->showInProductFamilySelection(name));
            if (name != u"QRXK-ST2")
                choice.Add(*family, FamiliesOf(family->TechnologyGuiAs2Exp, input.ControllerProdFamilyAC,
                                               input.ControllerProdFamilyEC, input.ControllerProdFamilyST));
        }
        const QStringList parts = query->Field_Get(u"CONT_NAME_DRIVEDATA"_s).GetAsString().split(u'-');
        const QString current = parts.value(2), voltage = parts.value(3), phase = parts.value(4);
        auto variant = family->Contains(type, current, voltage, phase);
        if (!variant) {
            variant = TProductFactory::CreateController();
            variant->Name = name;
            variant->MotTyp = type;
            variant->RatedCurrent = current;
            variant->InputVoltage = voltage;
            variant->Phase = phase;
            family->AddVariant(variant);
        }
        variant->Fieldbus |= query->Field_Get(u"_FIELDBUS_DRIVEDATA"_s).GetAsInteger();
        variant->Safety |= query->Field_Get(u"_SAFETY_DRIVEDATA"_s).GetAsInteger();
    }
    for (const auto& family : gProducts->Only<IController>()) {
        family->UpdateFieldbus();
        family->UpdateSafety();
    }
    UpdateSnapshots({&TProductFilter_Input::ControllerProdFamilyAC, &TProductFilter_Input::ControllerProdFamilyEC,
                     &TProductFilter_Input::ControllerProdFamilyST},
                    &TProductFilter_Input::ControllerNameList);
}

void TTempFilterOptions::ReadGearFamilyNamesExt() {
    gProducts->ClearGears();
    const auto query = gDatabase->CreateQuery();
    const QString columns = u"GTR_NAME_DRIVEDATA, GTR_I_DRIVEDATA, MOT_TYP_DRIVEDATA"_s;
    query->Query(CreateSQLHeader({}, 85) + u" WHERE INTVAR_GTR_DRIVEDATA = 0 GROUP BY "_s + columns + u" ORDER BY "_s +
                 columns);
    for (; !query->GetEof(); query->Next()) {
        const QString name = query->Field_Get(u"GTR_NAME_DRIVEDATA"_s).GetAsString().section(u'-', 0, 0);
        if (name.isEmpty()) continue;  // drives without gear unit
        auto family = gProducts->GetGear(name);
        if (!family) {
            family = TProductFactory::CreateGear();
            family->Name = name;
            family->SortedNameIndexBit = gProducts->GetCountGear();
            gProducts->AddProduct(family);
        }
        const double ratio = query->Field_Get(u"GTR_I_DRIVEDATA"_s).GetAsFloat();
        auto variant = family->Contains(ratio);
        if (!variant) {
            variant = TProductFactory::CreateGear();
            variant->Name = name;
            variant->Transmission = ratio;
            family->AddVariant(variant);
        }
        const int motorType = 1 << query->Field_Get(u"MOT_TYP_DRIVEDATA"_s).GetAsInteger();
        family->MotTypeBits |= motorType;
        variant->MotTypeBits |= motorType;
    }
}

static void ExtendLimits(IMotor& aFamily, IQuery_Intf& aMotor) {
    const auto read = [&](const QString& aColumn) { return aMotor.Field_Get(aColumn).GetAsFloat(); };
    const auto extend = [](double& aLimit, double aValue) { aLimit = std::max(aLimit, aValue); };
    constexpr double RadPerSecond = 2 * std::numbers::pi / 60;
    extend(aFamily.MaxMaximumTorque, read(u"SPITZ_MOM_MOTDAT"_s));
    const bool isStepper = aFamily.MotTyp == 1;
    const double torque = read(isStepper ? u"STIL_MOM_MOTDAT"_s : u"BEMESS_MOM_MOTDAT"_s);
    extend(aFamily.MaxNominalTorque, torque);
    if (isStepper)
        extend(aFamily.MaxSpeed, read(u"DREH_MAX_MOTDAT"_s) * RadPerSecond);
    else
        extend(aFamily.MaxNominalPower, read(u"NENN_DREH_MOTDAT"_s) * torque * RadPerSecond);
}

void TTempFilterOptions::ReadMotorFamilyNamesExt() {
    TProductFilter_Input& input = *gProductFilter_Input;
    gFilterOptions->AvailableMotorTechnology = 0;
    gProducts->ClearMotors();
    const bool isChosen = input.MotorProdFamilySum() > 0;
    if (!isChosen) input.MotorProdFamilyAC = input.MotorProdFamilyEC = input.MotorProdFamilyST = 0;
    TFamilyChoice choice(input.MotorNameList);
    const auto query = gDatabase->CreateQuery(), motors = gDatabase->CreateQuery();
    const QString columns = u" MOT_NAME_DRIVEDATA, MOT_TYP_DRIVEDATA, DIMENSION_DRIVEDATA, FLANSCH_DRIVEDATA"_s;
    query->Query(CreateSQLHeader({}, 72) + u" GROUP BY MOT_NR_DRIVEDATA,"_s + columns +
                 u", MOT_NAME_SHORT_DRIVEDATA ORDER BY"_s + columns);
    motors->Query(u"SELECT * FROM MOTDAT"_s);  // the shared table may follow the selected system
    for (; !query->GetEof(); query->Next()) {
        const auto read = [&](const QString& aColumn) { return query->Field_Get(aColumn).GetAsString(); };
        const int type = query->Field_Get(u"MOT_TYP_DRIVEDATA"_s).GetAsInteger();
        const QString series = read(u"MOT_NAME_SHORT_DRIVEDATA"_s), dimension = read(u"DIMENSION_DRIVEDATA"_s),
                      flange = read(u"FLANSCH_DRIVEDATA"_s);
        const bool isInMotDat = motors->Locate_DataSet(u"NUMMER_MOTDAT"_s, read(u"MOT_NR_DRIVEDATA"_s));
        for (const bool isClosedLoop : {false, true}) {  // a stepper series is two families
            if (isClosedLoop && type != 1) break;
            const QString name = isClosedLoop ? series + u"-E"_s : series;
            auto family = gProducts->GetMotor(name);
            if (!family) {
                family = TProductFactory::CreateMotor();
                family->MotTyp = type;
                family->TechnologyProdAs2Exp = family->GetPwrMotorTechnology(type);
                AddFamily(family, name, family->GetMotorTechnologyGuiBitValue(type, isClosedLoop),
                          family->ShowInProductFamilySelection(name));
                gFilterOptions->AvailableMotorTechnology |= family->TechnologyGuiAs2Exp;
                if (!isChosen)
                    choice.Add(*family, FamiliesOf(family->TechnologyGuiAs2Exp, input.MotorProdFamilyAC,
                                                   input.MotorProdFamilyEC, input.MotorProdFamilyST));
            }
            if (!family->Contains(type, dimension, flange)) {
                const auto variant = TProductFactory::CreateMotor();
                variant->Name = name;
                variant->MotTyp = type;
                variant->Dimension = dimension;
                variant->Flansch = flange;
                family->AddVariant(variant);
            }
            if (isInMotDat) ExtendLimits(*family, *motors);
        }
    }
    const QString stepper = ProductFamilyTypeToStr(TProductFamilyType::MtWNKA_ST);
    const auto openLoop = gProducts->GetMotor(stepper), closedLoop = gProducts->GetMotor(stepper + u"-E"_s);
    if (openLoop && closedLoop) {
        closedLoop->MaxMaximumTorque = 1.1 * openLoop->MaxMaximumTorque;
        closedLoop->MaxNominalTorque = 1.1 * openLoop->MaxNominalTorque;
    }
    UpdateSnapshots({&TProductFilter_Input::MotorProdFamilyAC, &TProductFilter_Input::MotorProdFamilyEC,
                     &TProductFilter_Input::MotorProdFamilyST},
                    &TProductFilter_Input::MotorNameList);
}
