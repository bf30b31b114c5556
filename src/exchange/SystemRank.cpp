#include "exchange/SystemRank.h"

#include "core/Numbers.h"
#include "model/TDataManager.h"

constexpr int None = -99;

int CombinePreference(int aMechanical, int aDrive) {
    constexpr int individual = 2, coreRange = 4, notForNew = 8, drivePackage = 16, completeRange = 32;
    if (aMechanical == None || aDrive == None) return None;
    if (aMechanical == aDrive) return aMechanical;
    for (int* state : {&aMechanical, &aDrive}) *state &= ~drivePackage;  // a package takes both sides
    const auto isRegular = [](int aState) { return aState == coreRange || aState == completeRange; };
    // One side has the bit, the other is one of the regular states or just that.
    const auto isMixed = [&](int aBit) {
        const auto fits = [&](int aState) { return isRegular(aState) || aState == aBit; };
        return ((aMechanical & aBit) && fits(aDrive)) || ((aDrive & aBit) && fits(aMechanical));
    };
    return (aMechanical & aDrive & coreRange) | ((aMechanical | aDrive) & notForNew) |
           (isMixed(individual) ? individual : 0) | (isMixed(completeRange) ? completeRange : 0);
}

int CombineSalesStatus(int aMechanical, int aDrive) {
    if (aMechanical == aDrive) return aMechanical;
    const auto isValid = TDataManager::IsValidPwrBase2SalesStatus;
    if (isValid(aMechanical) && isValid(aDrive)) return ((aMechanical | aDrive) & 32) ? 32 : 4;
    return aMechanical == None || aDrive == None ? None : 512;
}

int SystemRank(const TRankedSystem& aSystem) {
    int rank = aSystem.Rank;
    if (aSystem.IsClosedLoopStepper) rank += 232;
    const QString& version = aSystem.SpecialVersion;
    rank += version.contains(u"PU1") ? 1 : version.contains(u"PU2") ? 2 : 0;
    if (version.contains(u"-Z")) ++rank;
    const QString& type = aSystem.DriveType;
    if (type.size() > 3) {
        const QChar design = type[3];
        rank += design == u'3' ? 1 : design == u'2' ? 2 : design == u'4' ? 3 : design == u'6' ? -1 : 0;
        if (type[2] == u'4') rank += 4;
    }
    return rank + int(RoundHalfAwayFromZero(aSystem.GearRatio / 10));
}

QString BuildLfdCode(const QString& aFirst, const QString& aSecond, const QString& aThird) {
    return aFirst.rightJustified(8, u'0') + aSecond.rightJustified(8, u'0') + aThird.rightJustified(9, u'0');
}
