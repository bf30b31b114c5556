#pragma once

#include <QStringList>
#include <functional>
#include "core/Numbers.h"

// In every text that is stored, compared, exported or split; a view turns it into "\n".
inline const QString LineBreak = QStringLiteral("\r\n");

QString CopyToNthChar(const QString& aText, const QString& aSeparator, int aCount);  // all when there are fewer
QString CopyAfterSubStr(const QString& aText, const QString& aPart);                 // all when aPart is missing
QString ReplaceCharsByLineBreak(const QString& aChars, const QString& aText);        // each of these characters
// Unchanged when aItem occurs anywhere in aList, also as part of another item.
QString AppendIfMissing(const QString& aSeparator, const QString& aItem, const QString& aList);
QByteArray ToAnsi(const QString& aText);  // Windows-1252; '?' for what it lacks
QString FromAnsi(const QByteArray& aBytes);
QStringList GetSubStringsOfLength(const QString& aText, int aLength);  // distinct, in order of appearance
// aPatternFormat is a regular expression in which "%s" stands for aText itself. Ignores case; false for "".
bool IsMatchOfEscapedPattern(const QString& aText, const QString& aPatternFormat);
// "~ShopExportSettings_Choose" comes first.
void SortListKeepChooseFirst(QStringList& aList,
                             const std::function<bool(const QString&, const QString&)>& aLess = CompareStrAsFloat);

// The digits of four parts, "1.2.3" → "001002003000"; "-1" (unknown) stays.
QString VersionToDigitStr(const QString& aVersion);
qint64 VersionToNumber(const QString& aVersion);

QString GetTodayDateStr();                                                   // yyyy-mm-dd
QString TickSpanToTimeText(qint64 aStart, qint64 aEnd, bool aMilliseconds);  // of ms: "hh:mm:ss" or "hh:mm:ss.zzz"
