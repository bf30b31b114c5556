#include "database/TypedTables.h"

#include "core/Texts.h"

bool IComponentTable::IsVariantIntegrated(int aLargestVariant) {
    const int variant = Read(u"INT_VAR").GetAsInteger();
    return NummerAsInteger() > 0 && variant >= 1 && variant <= aLargestVariant;
}

double IMechTable::StrokeReserveAsFloat_Total_SI() {
    return (StrokeReserve_ADAsFloat() + StrokeReserve_LDAsFloat()) / 1000;
}

QString IMechTable::OrderCode_Default() {
    if (NummerAsInteger() < 1) return {};
    const QString extension = Read(u"SONDER_EXT").GetAsString();
    const bool hasExtension = !extension.isEmpty() && extension != u"$$$-None";
    return hasExtension ? NameAsString() + u'-' + extension : NameAsString();
}

int IMotDat::MotTyp_Default() { return NummerAsInteger() > 0 ? MotTypAsInteger() : 0; }
QString IMotDat::Name_Short() { return CopyToNthChar(Read(u"MOT_NAME").GetAsString(), QStringLiteral("-"), 2); }
QString IMotDat::OrderCode_Default() { return IsIntegrated() ? QString() : Read(u"MOT_NAME").GetAsString(); }

double IGtrDat::TransmissionAsFloat() {
    const double ratio = Read(u"GTR_I").GetAsFloat();
    return ratio > 0 ? ratio : 1;
}

QString IGtrDat::NameAsString_Short() { return CopyToNthChar(Read(u"GTR_NAME").GetAsString(), QStringLiteral("-"), 1); }

bool IGtrDat::IsGearInclAngledGear() {
    return !IsFloatEqual(TransmissionAsFloat(), 1) || Read(u"MRO").GetAsFloat() > 0;
}

QString IMounting::OrderCode_Default() { return IsIntegrated() ? QString() : Read(u"MOUNT_NAME").GetAsString(); }

QString IZD_Result::ControlName_Short() {
    return CopyToNthChar(Field_Get(QStringLiteral("CONT_NAME_CONTROL")).GetAsString(), QStringLiteral("-"), 1);
}

bool IZD_Result::IsOrvaneControlMode() {
    return Field_Get(QStringLiteral("MOT_TYP_MOTDAT")).GetAsInteger() == 1 &&
           Field_Get(QStringLiteral("CTL_Mode_")).GetAsInteger() == 1;
}
