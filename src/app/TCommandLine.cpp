#include "app/TCommandLine.h"

#include <QFileInfo>

TCommandLine::TCommandLine(const QStringList& aArguments) {
    const auto holds = [&](int aIndex, const char* aKey) {
        return aArguments.value(aIndex).contains(QLatin1String(aKey), Qt::CaseInsensitive);
    };
    const auto value = [&](int aIndex) { return aArguments[aIndex].section(u'=', 1); };

    if (holds(0, "CALLER=") && value(0).compare(QStringLiteral("KWB"), Qt::CaseInsensitive) == 0) {
        IsKwbCaller = true;
        for (int i = 1; i <= 3 && XmlOutPath.isEmpty(); ++i)
            if (holds(i, "XMLOUTPATH=")) XmlOutPath = value(i);
    } else if (holds(0, "LNG=")) {
        Language = value(0);
    } else if (holds(0, "APP=")) {
        IsWithExpertTool = value(0).compare(QStringLiteral("EXPERT"), Qt::CaseInsensitive) == 0;
        IsTest = value(0).compare(QStringLiteral("TEST"), Qt::CaseInsensitive) == 0;
    }
    for (const QString& argument : aArguments)
        if (!IsKwbCaller && ProjectFile.isEmpty() && argument.trimmed().endsWith(u".xpd", Qt::CaseInsensitive))
            ProjectFile = QFileInfo(argument.trimmed()).absoluteFilePath();
}
