#pragma once

#include <QStringList>
#include <functional>
#include "core/Numbers.h"

inline const QString LineBreak = QStringLiteral("\r\n");

// before the aCount-th separator; all when there are fewer; "" for aCount <= 0; also CopyToNthSubStr
QString CopyToNthChar(const QString& aText, const QString& aSeparator, int aCount);
// behind the first aPart; all when it is missing
QString CopyAfterSubStr(const QString& aText, const QString& aPart);
// each of these characters becomes CR LF
QString ReplaceCharsByLineBreak(const QString& aChars, const QString& aText);
// unchanged when aItem occurs anywhere in aList
QString AppendIfMissing(const QString& aSeparator, const QString& aItem, const QString& aList);
QStringList GetSubStringsOfLength(const QString& aText, int aLength);  // distinct, in order of appearance
// "%s" in the pattern = aText escaped; without case; false for ""
bool IsMatchOfEscapedPattern(const QString& aText, const QString& aPatternFormat);
// "~ShopExportSettings_Choose" stays or comes first
void SortListKeepChooseFirst(QStringList& aList,
                             const std::function<bool(const QString&, const QString&)>& aLess = CompareStrAsFloat);

// "1.2.3" → "001002003000"; "-1" stays; four parts, digits only
QString VersionToDigitStr(const QString& aVersion);
qint64 VersionToNumber(const QString& aVersion);                             // 1002003000; "-1" → -1; "" → 0
QString GetTodayDateStr();                                                   // yyyy-mm-dd
QString TickSpanToTimeText(qint64 aStart, qint64 aEnd, bool aMilliseconds);  // ms; "hh:mm:ss" or "hh:mm:ss.zzz"
