#pragma once

#include <QString>

// Names of files within a text that is still to be translated: a "~" in them begins no key, as a sign that nobody sees
// follows it.
inline const QString cNoKey = QStringLiteral("~\u2060");
inline QString Verbatim(QString aName) { return aName.replace(u'~', cNoKey); }
inline QString WithoutMarks(QString aTranslated) { return aTranslated.replace(cNoKey, QStringLiteral("~")); }
