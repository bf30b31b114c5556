#pragma once

#include <QString>

// What decides the place of a drive system in the result list. Any thread.

// Product state of a combination from those of its axis side and its drive side; bits, -99 none.
int CombinePreference(int aMechanical, int aDrive);
int CombineSalesStatus(int aMechanical, int aDrive);

struct TRankedSystem {
    int Rank = 0;  // of the components together
    bool IsClosedLoopStepper = false;
    QString SpecialVersion, DriveType;  // of the axis
    double GearRatio = 1;
};
int SystemRank(const TRankedSystem& aSystem);  // lower = better

// Orders systems of the same rank: three numbers with leading zeros.
QString BuildLfdCode(const QString& aFirst, const QString& aSecond, const QString& aThird);
