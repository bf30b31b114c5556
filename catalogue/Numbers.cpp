/*
 * Numbers listed in the table are loaded first, so that codes asked for later keep theirs, and a
 * code without one gets a number above the highest of its kind.
 */
#include "catalogue/Numbers.h"

#include <algorithm>

void TNumbers::Read(const TSourceTables& aSource) {
    for (const auto& row : aSource.Table("numbers", QStringLiteral("kind number code"))) {
        TKind& kind = fKinds[row.Text("kind")];
        const int number = row.Int("number");
        row.Check(!kind.Numbers.contains(row.Text("code")), QStringLiteral("this code has a number already"));
        kind.Numbers[row.Text("code")] = number;
        kind.Last = std::max(kind.Last, number);
    }
}

int TNumbers::Of(const QString& aKind, const QString& aCode, int aFirst) {
    TKind& kind = fKinds[aKind];
    int& number = kind.Numbers[aCode];
    // A missing code was just inserted with 0, so 0 cannot serve as a number.
    if (!number) {
        number = kind.Last = std::max(kind.Last + 1, aFirst);
        fAdded += QStringLiteral("%1 %2 %3").arg(aKind).arg(number).arg(aCode);
    }
    return number;
}
