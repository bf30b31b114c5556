#include "core/Texts.h"

#include <QDate>
#include <QRegularExpression>
#include <algorithm>

QString CopyToNthChar(const QString& aText, const QString& aSeparator, int aCount) {
    if (aCount <= 0) return {};
    qsizetype end = -aSeparator.size();
    for (int i = 0; i < aCount; ++i) {
        end = aText.indexOf(aSeparator, end + aSeparator.size());
        if (end < 0) return aText;
    }
    return aText.left(end);
}

QString CopyAfterSubStr(const QString& aText, const QString& aPart) {
    const qsizetype place = aText.indexOf(aPart);
    return place < 0 ? aText : aText.mid(place + aPart.size());
}

QString ReplaceCharsByLineBreak(const QString& aChars, const QString& aText) {
    QString text;
    for (const QChar sign : aText) {
        if (aChars.contains(sign))
            text += LineBreak;
        else
            text += sign;
    }
    return text;
}

QString AppendIfMissing(const QString& aSeparator, const QString& aItem, const QString& aList) {
    if (aList.isEmpty()) return aItem;
    return aList.contains(aItem) ? aList : aList + aSeparator + aItem;
}

// The signs 0x80 to 0x9F of Windows-1252; all others are those of Latin-1.
static constexpr QStringView cAnsiSigns = u"€\x81‚ƒ„…†‡ˆ‰Š‹Œ\x8dŽ\x8f\x90‘’“”•–—˜™š›œ\x9džŸ";

QByteArray ToAnsi(const QString& aText) {
    QByteArray bytes = aText.toLatin1();
    for (qsizetype i = 0; i < aText.size(); ++i)
        if (const auto place = cAnsiSigns.indexOf(aText[i]); place >= 0) bytes[i] = char(0x80 + place);
    return bytes;
}

QString FromAnsi(const QByteArray& aBytes) {
    QString text = QString::fromLatin1(aBytes);
    for (QChar& sign : text)
        if (sign >= u'\x80' && sign < u'\xa0') sign = cAnsiSigns[sign.unicode() - 0x80];
    return text;
}

QStringList GetSubStringsOfLength(const QString& aText, int aLength) {
    QStringList list;
    if (aLength <= 0) return list;
    for (qsizetype i = 0; i + aLength <= aText.size(); ++i) list.append(aText.mid(i, aLength));
    list.removeDuplicates();
    return list;
}

bool IsMatchOfEscapedPattern(const QString& aText, const QString& aPatternFormat) {
    if (aText.isEmpty()) return false;
    const QString pattern = QString(aPatternFormat).replace(QStringLiteral("%s"), QRegularExpression::escape(aText));
    return QRegularExpression(pattern, QRegularExpression::CaseInsensitiveOption).match(aText).hasMatch();
}

void SortListKeepChooseFirst(QStringList& aList, const std::function<bool(const QString&, const QString&)>& aLess) {
    const QString choose = QStringLiteral("~ShopExportSettings_Choose");
    const bool hasChoose = aList.removeAll(choose) > 0;
    std::stable_sort(aList.begin(), aList.end(), aLess);
    if (hasChoose) aList.prepend(choose);
}

QString VersionToDigitStr(const QString& aVersion) {
    if (aVersion == u"-1") return aVersion;
    const QStringList parts = aVersion.split(u'.');
    QString text;
    for (int i = 0; i < 4; ++i) {
        QString digits;
        for (const QChar sign : parts.value(i))
            if (sign >= u'0' && sign <= u'9') digits += sign;
        text += digits.rightJustified(3, u'0');
    }
    return text;
}

qint64 VersionToNumber(const QString& aVersion) { return VersionToDigitStr(aVersion).toLongLong(); }

QString GetTodayDateStr() { return QDate::currentDate().toString(Qt::ISODate); }

QString TickSpanToTimeText(qint64 aStart, qint64 aEnd, bool aMilliseconds) {
    const qint64 span = std::max<qint64>(aEnd - aStart, 0);
    const QString text = QStringLiteral("%1:%2:%3")
                             .arg(span / 3600000, 2, 10, QChar(u'0'))
                             .arg(span / 60000 % 60, 2, 10, QChar(u'0'))
                             .arg(span / 1000 % 60, 2, 10, QChar(u'0'));
    return aMilliseconds ? text + QStringLiteral(".%1").arg(span % 1000, 3, 10, QChar(u'0')) : text;
}
