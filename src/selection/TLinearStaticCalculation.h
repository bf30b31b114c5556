#pragma once

#include <QHash>
#include <QString>

// Static sizing of a linear axis: conditions that the database evaluates for all axes or combinations at once,
// and a few numbers for the products that the component tables stand on. SI units.
class TLinearStaticCalculation {
public:
    // --- conditions

    static QString FilterMaxAllowedMassFromDbSql();  // permitted payload, an expression
    static QString ReadMovedProductMass_M_SF_Sql();  // moved mass of the axis, an expression
    // aIndex: 0 payload limit, 1 and 3 mass from the forces with and without motor, 2 mass from the feed force
    static QString StaticCalcMovedMassMaxSql(int aIndex);
    static QString StaticCalcExternalForceMax(int aMode);  // 1 axis, 2 feed force of the drive
    static QString StaticCalcVantoRecommendSql();          // brake

    // TLinearStaticCalculation_Guide.cpp
    static QString StaticCalcGuideLoadSql();
    static QString StaticCalcMassInertiaRatioStr();
    static QString StaticCalcMovedMassMaxCantiTB();  // toothed-belt cantilever axes
    static QString Deflection_VYBCTB();

    // --- numbers, from the current rows of the component tables

    double CalcMovedProductMass();                                                             // kg
    double CalcFrictionForceValue(bool aWithBrake, bool aHalfBreakaway, double aForce) const;  // N
    void UpdateGlidingOfAxis(double& aGliding, double& aTotalGlidingForce);  // N; above 0 the axis slides
    static double UpdateMaxAllowedMassAxial();                               // kg

private:
    static QString PayloadLimitSql();
    static QString MassFromForcesSql(bool aIsWithMotor);
    static QString MassFromFeedForceSql();

    // Parts of the conditions
    static QString NonZeroSql(const QString& aColumn);
    static QString MovedMassSql();
    static QString UsableLengthSql();
    static QString AssemblySinSql();           // of the axial position, without sign
    static QString AxialLoadSql(QChar aSign);  // largest of the motion profile, + or - the weight of the axis itself
    static QString AxialForceSql();            // their sum without sign
    static QString FeedFrictionSql();          // of the loaded axis
    static QString MassFromForceSql();         // follows a force: the mass that it moves
    static QString BucklingForceSql();

    QHash<int, QHash<double, double>> fTotalProductMassMemorize;  // kg by product number and usable length
};
