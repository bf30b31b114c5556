#pragma once

#include "database/IDataset_Intf.h"

// Component tables with readers of the current row. A missing value reads as in Field_Get.
class IComponentTable : public virtual ITable_Intf {
public:
    QString NummerAsString() { return Read(u"NUMMER").GetAsString(); }
    int NummerAsInteger() { return Read(u"NUMMER").GetAsInteger(); }

protected:
    explicit IComponentTable(const QString& aSuffix) : fSuffix(aSuffix) {}
    IField_Intf Read(QStringView aStem) { return Field_Get(aStem.toString() + fSuffix); }
    bool IsVariantIntegrated(int aLargestVariant);  // built into another component

private:
    QString fSuffix;  // ending of the column names
};

class IMechTable : public IComponentTable {
public:
    QString NameAsString() { return Read(u"ZYL_NAME").GetAsString(); }
    QString Name_Short() { return NameAsString(); }
    QString ZylDurchAsString() { return Read(u"ZYL_DURCH").GetAsString(); }
    QString DrvTypeAsString() { return Read(u"DRV_TYP").GetAsString(); }
    int MinHubAsInteger() { return Read(u"MIN_HUB").GetAsInteger(); }                    // mm
    int MaxHubAsInteger() { return Read(u"MAX_HUB").GetAsInteger(); }                    // mm
    double RepAccuracyAsFloat() { return Read(u"WIEDERHOL").GetAsFloat(); }              // mm
    double StrokeReserve_ADAsFloat() { return Read(u"STROKERESERVE_AD").GetAsFloat(); }  // mm, drive side
    double StrokeReserve_LDAsFloat() { return Read(u"STROKERESERVE_LD").GetAsFloat(); }  // mm, bearing side
    double StrokeReserveAsFloat_Total_SI();                                              // m
    QString OrderCode_Default();  // name and special extension; "" without a number

protected:
    using IComponentTable::IComponentTable;
};

class IZD_MechData : public IMechTable {
protected:
    IZD_MechData() : IMechTable(QStringLiteral("_MECHDATA")) {}
};

class IZD_AxisData : public IMechTable {
protected:
    IZD_AxisData() : IMechTable(QStringLiteral("_AXISDATA")) {}
};

class IMotDat : public IComponentTable {
public:
    int MotTypAsInteger() { return Read(u"MOT_TYP").GetAsInteger(); }
    int MotTyp_Default();         // 0 without a motor
    QString Name_Short();         // series: the first two parts of the name
    QString OrderCode_Default();  // the name, "" when integrated
    bool IsIntegrated() { return IsVariantIntegrated(1); }

protected:
    IMotDat() : IComponentTable(QStringLiteral("_MOTDAT")) {}
};

class IGtrDat : public IComponentTable {
public:
    double TransmissionAsFloat();  // 1 without a gear unit
    QString NameAsString_Short();  // up to the first "-"
    bool IsGearInclAngledGear();   // an angled gear unit may have the ratio 1 and shows by its friction
    bool IsIntegrated() { return IsVariantIntegrated(2); }

protected:
    IGtrDat() : IComponentTable(QStringLiteral("_GTRDAT")) {}
};

class IControl : public IComponentTable {
public:
    bool IsIntegrated() { return IsVariantIntegrated(1); }

protected:
    IControl() : IComponentTable(QStringLiteral("_CONTROL")) {}
};

class IMounting : public IComponentTable {
public:
    QString OrderCode_Default();  // the name, "" when integrated
    bool IsIntegrated() { return IsVariantIntegrated(4); }

protected:
    IMounting() : IComponentTable(QStringLiteral("_MOUNTING")) {}
};

class IZD_Result : public virtual ITable_Intf {  // simulated systems
public:
    QString ZylNameAsString() { return Field_Get(QStringLiteral("ZYL_NAME_MECHDATA")).GetAsString(); }
    QString DrvTypeAsString() { return Field_Get(QStringLiteral("DRV_TYP_MECHDATA")).GetAsString(); }
    QString CtlModeAsString() { return Field_Get(QStringLiteral("CTL_Mode_")).GetAsString(); }
    QString ControlName_Short();  // up to the first "-"
    bool IsOrvaneControlMode();   // stepper motor in closed loop
};
