#include "app/TCommandLine.h"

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
    }
}
