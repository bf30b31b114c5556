#pragma once

#include <QStringList>
#include <list>
#include <vector>
#include "catalogue/Numbers.h"
#include "catalogue/ProductFile.h"
#include "catalogue/SourceFile.h"

// The articles and what joins with what, worked out from products.txt.
// Articles that nothing uses are left out. The first of Axes, Gears, Kits and Couplings has number 0 and stands for
// "none".

struct TAxis : TValues {
    QString Series, DrvTyp;
    QString Code;  // in numbers.txt: several axes can have the same order codes
    int Size = 0;
    bool HasOwnMotor() const { return Series == u"VMUA" || Series == u"VPNA"; }
};

struct TMotor : TValues {
    QString Series, Winding;
    int Type = 0, Flange = 0;
    double Current = 0;
};

struct TGear : TValues {
    QString Series;
    QStringList Flanges, Types;
    int Size = 0;
    bool Angled = false;
    bool IsNone() const { return Series.isEmpty(); }
    bool IsBuiltIn() const { return Int("INT_VAR") != 0; }  // inside an axis of the same size
};

struct TKit : TValues {
    const TValues* Coupling = nullptr;
};

// Motor, controller and gear unit. As values: its columns of ZD_DRIVEDATA that no part has.
struct TDrive : TValues {
    const TMotor* Motor = nullptr;
    const TValues* Controller = nullptr;
    const TGear* Gear = nullptr;
    QString Flange;  // what a mounting kit must fit
    int FlangeSize = 0;
    bool IsBuiltIn() const { return Motor->Int("INT_VAR") != 0 || Gear->IsBuiltIn(); }
};

// An axis with a mounting kit and the drives that fit it.
struct TMechanics {
    const TAxis* Axis;
    const TKit* Kit;
    std::vector<const TDrive*> Drives;
};

class TProducts {
public:
    // aOnly: articles such as "VRZ-80" (axis and size) and "WNKB-AS-60" (motor and flange); empty: all
    TProducts(const TSourceTables& aSource, const QStringList& aOnly, TNumbers& aNumbers);

    void CheckSeries(const TSourceRow& aRow, const QString& aSeries) const {
        aRow.Check(fSeries.contains(aSeries), QStringLiteral("series \"%1\" is unknown").arg(aSeries));
    }

    // lists, because their members point to each other
    std::list<TAxis> Axes;
    std::list<TMotor> Motors;
    std::list<TGear> Gears;
    std::list<TValues> Controllers;
    std::list<TKit> Kits;
    std::list<TDrive> Drives;
    std::list<TMechanics> Mechanics;
    std::list<TValues> Couplings;

private:
    bool IsWanted(const QString& aArticle);
    void AddNone();
    void ReadAxes(const TSourceTables& aSource);
    void AddAxis(const TSourceRow& aRow, int aSize, double aLead, const QString& aGuide, int aStroke);
    void ReadModules(const TSourceTables& aSource);
    void ReadMotors(const TSourceTables& aSource);
    void ReadGears(const TSourceTables& aSource);
    void ReadControllers(const TSourceTables& aSource);
    void AddDrive(const TMotor& aMotor, const TValues& aController, const TGear& aGear);
    void JoinDrives();
    void JoinAxes();
    const TKit& Kit(const TAxis& aAxis, const TDrive& aDrive, bool aParallel);
    const TValues& Coupling(int aFlange, bool aParallel);
    void LeaveOutUnused();

    TNumbers& fNumbers;
    QStringList fOnly, fFound;
    QSet<QString> fSeries;  // all of products.txt
    QHash<QString, const TKit*> fKits;
    QHash<QPair<int, bool>, const TValues*> fCouplings;
};

void SetState(TValues& aValues, int aState);  // _PREFERENCE and _SALESSTATUS
