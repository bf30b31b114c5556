#pragma once

#include "catalogue/SourceFile.h"

// Numbers that stored projects and orders name. Articles of numbers.txt keep theirs, others get the next free one.
class TNumbers {
public:
    void Read(const TSourceTables& aSource);
    // aKind: as in numbers.txt; aFirst: of the kind's numbers
    int Of(const QString& aKind, const QString& aCode, int aFirst = 1);
    const QStringList& Added() const { return fAdded; }  // lines that numbers.txt lacks

private:
    struct TKind {
        QHash<QString, int> Numbers;  // by code
        int Last = 0;
    };
    QHash<QString, TKind> fKinds;
    QStringList fAdded;
};
