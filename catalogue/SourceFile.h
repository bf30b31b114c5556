#pragma once

#include <QStringList>
#include <vector>
#include "core/Exceptions.h"

// A fault in a source file: "texts.tsv:12: …".
struct TSource_Exception : TAKyrelException {
    TSource_Exception(const QString& aFile, int aLine, const QString& aText)
        : TAKyrelException(QStringLiteral("%1:%2: %3").arg(aFile).arg(aLine).arg(aText)) {}
};

struct TSourceLine {
    int Number;
    QString Text;
};

// Lines of <folder>/<file>, without empty ones and comments ("#" in front).
std::vector<TSourceLine> ReadSourceLines(const QString& aFolder, const QString& aFile);
