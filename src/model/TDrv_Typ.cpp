#include "model/TDrv_Typ.h"

#include <algorithm>

TDrv_Typ::TDrv_Typ(const QString& aCode) : fCode(aCode) {
    const auto isDigit = [](QChar sign) { return sign >= QLatin1Char('0') && sign <= QLatin1Char('9'); };
    fIsType = aCode.size() == 4 && std::all_of(aCode.begin(), aCode.end(), isDigit);
}
