// Lets a failed comparison show the text of a QString. Every test includes it through the precompiled header.
#pragma once

#include <QString>
#include <ostream>

inline void PrintTo(const QString& aText, std::ostream* aStream) { *aStream << '"' << aText.toStdString() << '"'; }
