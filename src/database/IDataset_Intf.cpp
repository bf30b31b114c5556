#include "database/IDataset_Intf.h"

#include <charconv>
#include <cmath>
#include "core/Numbers.h"

// Shortest text that reads back as the same number: 3, 12.5, 298.15
static QString FloatToText(double aValue) {
    const double size = std::fabs(aValue);
    const bool isPlain = size == 0 || (size >= 1e-5 && size < 1e15);
    char buffer[64];
    const auto end = std::to_chars(buffer, std::end(buffer), aValue,
                                   isPlain ? std::chars_format::fixed : std::chars_format::scientific);
    return QString::fromLatin1(buffer, end.ptr - buffer);
}

static bool ReadNumber(const QVariant& aValue, double& aResult) {
    if (aValue.typeId() != QMetaType::QString) {
        aResult = aValue.toDouble();
        return aValue.typeId() == QMetaType::LongLong || aValue.typeId() == QMetaType::Double;
    }
    const QString text = aValue.toString().trimmed();
    bool isNumber = false;
    aResult = QString(text).replace(u',', u'.').toDouble(&isNumber);
    return isNumber;
}

QString IField_Intf::GetAsString() const {
    if (!fExists) return fDefault;
    return fValue.typeId() == QMetaType::Double ? FloatToText(fValue.toDouble()) : fValue.toString();
}

double IField_Intf::GetAsFloat() const {
    double number = 0;
    if (ReadNumber(fValue, number) || ReadNumber(fDefault, number)) return number;
    return -9999;
}

qint64 IField_Intf::GetAsInt64() const {
    return fValue.typeId() == QMetaType::LongLong ? fValue.toLongLong() : RoundHalfAwayFromZero(GetAsFloat());
}

int IField_Intf::GetAsInteger() const {
    return int(qBound(qint64(std::numeric_limits<int>::min()), GetAsInt64(), qint64(std::numeric_limits<int>::max())));
}

bool IField_Intf::GetAsBoolean() const {
    double number = 0;
    return ReadNumber(fValue, number) ? number != 0 : fValue.toString().compare(u"true", Qt::CaseInsensitive) == 0;
}

QByteArray IField_Intf::GetAsBlobStream() const { return fValue.toByteArray(); }
