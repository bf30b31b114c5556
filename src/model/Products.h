#pragma once

#include <QPixmap>
#include <QStringList>
#include <map>
#include <memory>
#include "core/TAGenericList.h"
#include "model/TechnologyTables.h"

class IProducts;

// A product family, or one of its variants: a variant is an object of the same class with the family's name.
class IProduct : public virtual IInterface {
public:
    QString Name;  // of the series
    QPixmap Image;
    int SortedNameIndexBit = -1;    // running number of the family; -1: not offered as an option
    int SortedNameIndexAs2Exp = 0;  // family bit; 0: always counts as chosen
    int TechnologyGuiAs2Exp = 0;
    int TechnologyProdAs2Exp = 0;  // 2^motor type
    bool ShowInOptionsList = false;
    IProducts& Variants() const;

    virtual void AddVariant(const std::shared_ptr<IProduct>& aVariant);
    virtual QString ToString() const;  // for the log

protected:
    virtual QString ClassName() const { return QStringLiteral("TProduct"); }

private:
    mutable std::shared_ptr<IProducts> fVariants;
};

class IActuator : public IProduct {
public:
    QString DrvTyp;
    int ZylDurch = 0;                                   // size
    QString MaxHub, MaxMassHorVer, RepetitionAccuracy;  // mm, kg, mm; empty: not known yet

    void Init(const std::shared_ptr<IAxisConfiguration>& aConfiguration) { fConfiguration = aConfiguration; }
    std::shared_ptr<IActuator> Contains(const QString& aDrvTyp, int aZylDurch) const;  // null: no such variant
    int GetAxisTechnologyGuiBitValue(const QString& aDrvTyp) const;
    int GetAxisTechnologyFilterBitValue(int aIndex) const;
    bool ShowInProductFamilySelection(const QString& aFamily) const;
    QString HelpMessageProductFamily() const;

protected:
    QString ClassName() const override { return QStringLiteral("TActuator"); }

private:
    std::shared_ptr<IAxisConfiguration> fConfiguration;
};

class IMotor : public IProduct {
public:
    int MotTyp = 0;  // 1 stepper, 2 AC servo, 3 DC servo, 4 linear motor, 5 EC servo
    QString Dimension, Flansch;
    double MaxMaximumTorque = 0, MaxNominalTorque = 0, MaxNominalPower = 0, MaxSpeed = 0;  // N·m, N·m, W, rad/s

    void Init(const std::shared_ptr<IMotorConfiguration>& aConfiguration) { fConfiguration = aConfiguration; }
    std::shared_ptr<IMotor> Contains(int aMotTyp, const QString& aDimension, const QString& aFlansch) const;
    bool IsStepperMotor() const { return TechnologyGuiAs2Exp == 8; }
    bool IsOrvaneMotor() const { return TechnologyGuiAs2Exp == 16; }
    int GetMotorTechnologyGuiBitValue(int aMotTyp, bool aOrvane) const;
    int GetPwrMotorTechnology(int aMotTyp) const;
    int GetPwrSelMotorTechnology(int aIndex) const;
    bool ShowInProductFamilySelection(const QString& aFamily) const;
    QString HelpMessageProductFamily() const;

protected:
    QString ClassName() const override { return QStringLiteral("TMotor"); }

private:
    std::shared_ptr<IMotorConfiguration> fConfiguration;
};

class IGear : public IProduct {
public:
    double Transmission = 0;  // of a variant
    int MotTypeBits = 0;      // motor types it can be combined with: 2, 4, 32 for the types 1, 2, 5

    std::shared_ptr<IGear> Contains(double aTransmission) const;
    QString ToString() const override;

protected:
    QString ClassName() const override { return QStringLiteral("TGear"); }
};

class IController : public IProduct {
public:
    int MotTyp = 0;                             // type of the motor it drives
    int Fieldbus = 0, Safety = 0;               // bits
    QString RatedCurrent, InputVoltage, Phase;  // of a variant, as in the product data

    void Init(const std::shared_ptr<IControllerConfiguration>& aControllerConfiguration,
              const std::shared_ptr<IMotorConfiguration>& aMotorConfiguration);
    // Blanks around the arguments and their case don't matter.
    std::shared_ptr<IController> Contains(int aMotTyp, const QString& aCurrent, const QString& aVoltage,
                                          const QString& aPhase) const;
    void UpdateFieldbus();  // adds the bits of all variants
    void UpdateSafety();
    bool IsServoController() const;
    bool IsStepperController() const;
    int getMotorTechnologyGuiBitValue(int aMotTyp) const;
    int getControllerTechnologySelectBitValue(int aIndex) const;
    bool showInProductFamilySelection(const QString& aFamily) const;
    QString HelpMessageProductFamily() const;
    QString ToString() const override;

protected:
    QString ClassName() const override { return QStringLiteral("TController"); }

private:
    std::shared_ptr<IControllerConfiguration> fControllerConfiguration;
    std::shared_ptr<IMotorConfiguration> fMotorConfiguration;
};

// Products in the order in which they were added: the families of the program, or the variants of a family.
class IProducts : public virtual IInterface, public TAGenericList<std::shared_ptr<IProduct>> {
public:
    void AddProduct(const std::shared_ptr<IProduct>& aProduct) { Add(aProduct); }

    template<class P>
    QVector<std::shared_ptr<P>> Only(bool aMainOnly = false) const {
        QVector<std::shared_ptr<P>> found;
        for (const auto& product : List())
            if (auto wanted = std::dynamic_pointer_cast<P>(product);
                wanted && (!aMainOnly || product->ShowInOptionsList))
                found += wanted;
        return found;
    }
    auto GetActuatorsOnly() const { return Only<IActuator>(); }
    auto GetMotorsOnly() const { return Only<IMotor>(); }
    auto GetMainMotorsOnly() const { return Only<IMotor>(true); }  // those offered as options
    auto GetMainControllersOnly() const { return Only<IController>(true); }
    int GetCountGear() const { return int(Only<IGear>().size()); }

    // by exact name; null when absent
    std::shared_ptr<IActuator> GetActuator(const QString& aName) const { return Find<IActuator>(aName); }
    std::shared_ptr<IMotor> GetMotor(const QString& aName) const { return Find<IMotor>(aName); }
    std::shared_ptr<IController> GetController(const QString& aName) const { return Find<IController>(aName); }
    std::shared_ptr<IGear> GetGear(const QString& aName) const { return Find<IGear>(aName); }
    bool ContainsMotor(const QString& aName) const { return GetMotor(aName) != nullptr; }
    bool ContainsController(const QString& aName) const { return GetController(aName) != nullptr; }
    bool ContainsGear(const QString& aName) const { return GetGear(aName) != nullptr; }

    void ClearActuators() { ClearOnly<IActuator>(); }
    void ClearMotors() { ClearOnly<IMotor>(); }
    void ClearControllers() { ClearOnly<IController>(); }
    void ClearGears() { ClearOnly<IGear>(); }

    int GetActuatorSelectAllValue() const;                   // all family bits of the actuators
    QStringList GetActuatorTechnologies() const;             // those that the application kind offers, as decimal texts
    QStringList GetAllGearTransmissions() const;             // ascending, with '.'
    QStringList GetAllGearTransmissionsAndMotTypes() const;  // "ratio=motor-type bits"
    static void CreateGearStagesList(QStringList& aRatios);  // "ratio" becomes "ratio=stages"
    static QStringList GetFieldbusOrderAdaption();           // "fieldbus code=index", none first
    QString ToString() const;

private:
    std::map<double, int> GearRatios() const;  // of all variants, with the types of their motors
    template<class P>
    std::shared_ptr<P> Find(const QString& aName) const {
        for (const auto& product : Only<P>())
            if (product->Name == aName) return product;
        return nullptr;
    }
    template<class P>
    void ClearOnly() {
        for (const auto& product : Only<P>()) Remove(product);
    }
};
inline std::shared_ptr<IProducts> gProducts;

// Of the families chosen; a project file holds them.
template<class P>
QStringList NamesOf(const P& aProducts, int aFamilies) {
    QStringList names;
    for (const auto& product : aProducts)
        if (const int family = product->SortedNameIndexAs2Exp; (family & aFamilies) == family) names += product->Name;
    return names;
}
template<class P>
int FamiliesNamed(const P& aProducts, const QStringList& aNames) {
    int families = 0;
    for (const auto& product : aProducts)
        if (aNames.contains(product->Name)) families |= product->SortedNameIndexAs2Exp;
    return families;
}
