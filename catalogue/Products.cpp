/*
 * Turns the source tables into the articles of the catalogue and finds out which of them work
 * together. The constructor does it all in a fixed order: it reads axes, modules, motors, gears
 * and controllers, joins the latter three to drives, joins drives and axes by way of mounting
 * kits, and at last drops what nobody uses and numbers the rest. Technical data that the source
 * doesn't give is worked out from size and type by simple formulas. Drives, kits and mechanics
 * point to other articles instead of copying them, so articles must keep their addresses once they
 * are joined.
 */
#include "catalogue/Products.h"

#include <QRegularExpression>
#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

using std::ceil, std::floor, std::max, std::min, std::pow, std::numbers::pi;

// Halves go up: 2.5 becomes 3 and -2.5 becomes -2.
static int Round(double aValue) { return int(floor(aValue + 0.5)); }

// Sets both columns together so that they can't disagree. States other than 2 and 8, such as 20
// and 32, share the sales status 4.
void SetState(TValues& aValues, int aState) {
    aValues.Set("_PREFERENCE", aState);
    aValues.Set("_SALESSTATUS", aState == 2 ? 32 : aState == 8 ? 512 : 4);
}

// Columns that all axes and modules have.
static void SetMechanics(TAxis& aAxis, const TSourceRow& aRow, int aState) {
    // Size and DrvTyp must be set before the call, as they are copied into columns here.
    aAxis.Series = aRow.Text("series");
    aAxis.Set("ZYL_NAME", aAxis.Series);
    aAxis.Set("ZYL_DURCH", aAxis.Size);
    aAxis.Set("DRV_TYP", aAxis.DrvTyp);
    aAxis.Set("SONDER_EXT", QStringLiteral("$$$-None"));
    aAxis.Set("TEMP_MIN", -10);
    aAxis.Set("TEMP_MAX", 60);
    aAxis.Set("_DOMAINPROPS", 1);
    for (const char* factor : {"_CORRFACMASS", "_CORRFACLENGTH"}) aAxis.Set(factor, 1);
    SetState(aAxis, aState);
}

// An axis as its size, construction, drive and guide make it. aPitch: mm per revolution of the screw.
static void SetAxis(TAxis& aAxis, double aPitch) {
    enum { Belt, Screw, MiniSlide, Cylinder };
    // The four digits of the type steer what follows: "1214" is construction 1, drive 2, guide 1,
    // design 4. AddAxis() has checked them by now.
    const int construction = aAxis.DrvTyp[0].digitValue(), drive = aAxis.DrvTyp[1].digitValue();
    const int guide = aAxis.DrvTyp[2].digitValue(), design = aAxis.DrvTyp[3].digitValue();
    // Drive 1 makes a belt axis of any construction; otherwise the construction decides. "1111" is
    // therefore Belt and "1214" Screw.
    const int kind = drive == 1 ? Belt : construction == 1 ? Screw : construction == 3 ? MiniSlide : Cylinder;
    const bool cantileverBelt = construction == 2, leadScrew = drive == 3, isLong = design == 2 || design == 4;
    const double s = aAxis.Size;
    // The arguments stand in the order of the enum above, and a new kind needs a place in both.
    // They are all evaluated, whichever kind the axis has.
    const auto pick = [kind](double aBelt, double aScrew, double aMini, double aCylinder) {
        return std::array{aBelt, aScrew, aMini, aCylinder}[kind];
    };
    // Gives back the rounded number, so the formulas below go on with what the file will hold.
    const auto set = [&aAxis](const char* aColumn, double aValue) { return aAxis.Set(aColumn, aValue); };

    // The useful force in N is the base of masses, friction, torque and rank. A screw axis of size
    // 40 gets 0.094 * 1600 = 150.4, with a lead screw 90.24. The speed limit is in m/s: a pitch of
    // 10 mm gives 0.05 * 10 = 0.5.
    const double force = set(
        "F_NUTZ", pick((cantileverBelt ? 0.09 : 0.125) * s * s, 0.094 * s * s, 0.16 * s * s, 500 * pow(s / 32, 2.8)) *
                      (leadScrew ? 0.6 : 1));
    set("MAS_HOR", force / pick(25, 10, 12, 12));
    set("MAS_VER", force / pick(45, 20, 25, 25));
    set("V_MAX_ACHS", leadScrew ? 0.025 * aPitch : kind != Belt ? 0.05 * aPitch : s < 40 || cantileverBelt ? 3 : 5);
    set("A_MAX_ZUL", leadScrew ? 5 : pick(cantileverBelt ? 30 : 50, 20, 15, 15));
    // Grows with the force: 150.4 N on a screw axis give 10 + 0.08 * 150.4 = 22.03.
    const double friction =
        set("REIB_Z1", pick(3 + 0.03 * force, 10 + 0.08 * force, 5 + 0.04 * force, 5 + 0.04 * force));
    set("_F_R0_SUM", friction);
    // A factor on the force, not a force like the friction above; F_MAX_X multiplies it
    // accordingly.
    const double loadFriction = set("REIB_Z4", leadScrew ? 1.2 : pick(guide == 3 ? 0.1 : 0.01, 0.05, 0.05, 0.05));
    set("WIEDERHOL", leadScrew ? 0.05 : pick(0.08, 0.02, 0.02, 0.02));

    // a belt moves by the teeth of its pulley, 10 mm each
    const double feed = kind == Belt ? 10 * ceil(s / 8) : aPitch;
    // The diameter of the screw in mm, with a lower limit for small sizes: size 40 gives 2 * 4 =
    // 8, and size 25 gives 2 * Round(2.5) = 6. A belt has none.
    const double screw = pick(0, max(6, 2 * Round(s / 10)), max(4, Round(s / 4)), max(5, Round(s / 2.6)));
    // For a belt this follows from the feed: size 40 has 5 teeth, so 50 mm per revolution and a
    // diameter of 50 / pi = 15.92.
    const double diameter = set("WIRK_DURCH", kind == Belt ? feed / pi : 0.9 * screw);
    // The column holds mm, the local value m. A pitch of 10 mm is stored as 1.592 and goes into
    // the torque as 0.001592.
    const double radius = set("_RADIUS_MOM", feed / 2 / pi) / 1000;
    const double perStroke = set("TRAEG_HUB", kind == Belt ? 0.12 * pow(s / 80, 1.3) : 7.7e-4 * pow(screw, 4));
    const double length = set("NULL_LAENG", kind == Belt ? 0.1 : 0.05 + 0.002 * s);
    // The part of the screw that is there even at stroke 0; perStroke counts for the length beyond
    // it.
    const double screwInertia = set("TRAEG_SP", kind == Belt ? 0 : perStroke * length);
    // A belt runs over two pulleys, so the same inertia goes into both columns and twice into the
    // sum. For a screw it is 0 and only the screw counts.
    const double pulley = set("TRAEG_MOMA", kind == Belt ? 1.6e-7 * s * pow(diameter, 4) : 0);
    set("TRAEG_MOMB", pulley);
    set("_INERTIA_ROT", 2 * pulley + screwInertia);
    set("_L_0", kind == Belt ? 4 * s : 0);
    set("LAUFLEIST", leadScrew ? 100 : kind == Belt ? 5000 : 10000);
    set("E_MOD", kind == Belt ? 70000 : 210000);
    set("KNICK_EUL", pick(0, drive == 4 ? 16e-6 : 4e-6, 4e-6, 1e-6));
    set("S2_KNICK", 2);
    set("VPNB_I", 1);

    // The exponents let the mass grow faster than the area of the cross section. Long designs of
    // construction 1 weigh half as much again.
    const double slide =
        set("MASSE_KOLB_ACH", pick(cantileverBelt ? 1.5 * pow(s / 60, 2.5) : 1.6 * pow(s / 80, 2.5),
                                   1.6 * pow(s / 80, 2.5), 0.3 * pow(s / 20, 2.2), 0.35 * pow(s / 32, 2.3)) *
                                  (construction == 1 && isLong ? 1.5 : 1));
    const double rod = set("MASSE_STAN_ACH",
                           pick(cantileverBelt ? 3.2 * pow(s / 60, 1.7) : 0, 0, pow(s / 20, 2), 0.9 * pow(s / 32, 2)));
    // A cylinder with a guide moves more than its piston and rod. The extra goes into the sums
    // only, the columns of the bare parts stay as they are.
    const bool guidedCylinder = kind == Cylinder && guide != 0;
    set("_MASSE_KOLB_SUM", slide + (guidedCylinder ? 0.8 * pow(s / 32, 2) : 0));
    // Used again below for the weight that bends a cantilever.
    const double moved = set("_MASSE_STAN_SUM", rod + (guidedCylinder ? 1.5 * pow(s / 32, 1.5) : 0));

    // The drive has to bring the useful force, the friction and the friction of the load, and 25 %
    // more. For size 40 with a screw: 1.25 * (150.4 + 22.03 + 0.05 * 150.4) = 224.9 N. With a
    // pitch of 10 mm that permits a torque of 1.2 * 224.9 * 0.001592 = 0.4296 Nm.
    const double axial = set("F_MAX_X", 1.25 * (force + friction + loadFriction * force));
    set("M_MAX_K", 1.2 * axial * radius);
    set("_RANG", Round(8 * pow(force, 0.4)));

    // Indexed by the guide digit. The pattern in AddAxis() lets 0 to 6 through, so a further guide
    // needs both a strength here and a change there.
    static constexpr double guideStrength[] = {0.05, 1, 0.7, 0.35, 2.2, 0.8, 0.9};
    const double leverage = construction == 1 ? 1 : 2;
    // Size 40 of construction 1 with guide 1 carries 0.6 * 1 * 1600 = 960 N, with guide 2 only 672
    // N. The permitted moments follow from this load and the size as lever, and long designs bear
    // twice the moment about y and z.
    const double load = set("FZ_MAX", (construction == 1 ? 0.6 : 0.25) * guideStrength[guide] * s * s);
    set("FY_MAX", load);
    set("MX_MAX", 0.15 * leverage * load * s / 1000);
    set("MZ_MAX", set("MY_MAX", 0.6 * leverage * load * s / 1000 * (isLong ? 2 : 1)));
    set("TRAEG_IY", 0.035 * pow(s, 4));
    set("TRAEG_IZ", 0.045 * pow(s, 4));
    set("LAENG_L06", 2.2 * s);
    set("LAENG_L13", 0.8 * s);
    set("KJTA_L2", 50 + 1.5 * s);
    set("KJTA_A", 20 + 0.5 * s);
    set("KJTA_Q", 9.81 * (cantileverBelt ? moved : 4 * pow(s / 60, 1.8)));
    // in 10³ mm⁴, so that the permitted deflection of the sizing formula counts in mm
    set("KJTA_IY", cantileverBelt ? 4e-5 * pow(s, 4) : 0);
    set("ZVBK_ZF", 0.3 * s);
}

TProducts::TProducts(const TSourceTables& aSource, const QStringList& aOnly, TNumbers& aNumbers)
    : fNumbers(aNumbers), fOnly(aOnly) {
    // Comes first because the entries for "none" must be at the front of their lists, where Kit()
    // looks for them.
    AddNone();
    ReadAxes(aSource);
    ReadModules(aSource);
    ReadMotors(aSource);
    // Possible only now: IsWanted() is asked for axes, modules and motors, but not for gears and
    // controllers, which are read in full whatever aOnly says.
    for (const QString& article : fOnly)
        if (!fFound.contains(article)) throw TAKyrelException(QStringLiteral("There is no article %1.").arg(article));
    ReadGears(aSource);
    ReadControllers(aSource);
    // Drives must be complete before axes look for them, and nothing may be left out before the
    // axes have chosen.
    JoinDrives();
    JoinAxes();
    LeaveOutUnused();
}

// What stands for "none" fits everything and changes nothing.
void TProducts::AddNone() {
    // Its series and code stay empty. Fits() and Kit() know it by the series, and the empty code
    // gives it the number 0.
    TAxis& axis = Axes.emplace_back();
    axis.DrvTyp = '0';
    axis.Set("DRV_TYP", axis.DrvTyp);
    for (const char* name : {"ZYL_NAME", "SONDER_EXT"}) axis.Set(name, QStringLiteral("$$$-None"));
    // Limits so high that they don't bind.
    for (const char* limit : {"MAS_HOR", "MAS_VER", "F_NUTZ", "F_MAX_X", "V_MAX_ACHS", "A_MAX_ZUL", "M_MAX_K"})
        axis.Set(limit, 1e9);
    for (const char* factor : {"VPNB_I", "_CORRFACMASS", "_CORRFACLENGTH"}) axis.Set(factor, 1);
    // A lever of 1000 mm = 1 m makes force and torque the same number.
    axis.Set("_RADIUS_MOM", 1000);
    axis.Set("S2_KNICK", 2);
    axis.Set("TEMP_MIN", -50);
    axis.Set("TEMP_MAX", 100);
    axis.Set("_RANG", 0);
    SetState(axis, 4);
    // Gets no _PREFERENCE, so AddDrive() has to leave it out when it gathers the states.
    TGear& gear = Gears.emplace_back();
    for (const char* value : {"GTR_I", "GTR_WIRK"}) gear.Set(value, 1);
    for (const char* value : {"MRO", "TRAEG_GTRA", "INT_VAR"}) gear.Set(value, 0);
    Couplings.emplace_back().Set("NUMMER", 0);
    TKit& kit = Kits.emplace_back();
    kit.Set("NUMMER", 0);
    kit.Coupling = &Couplings.front();
}

bool TProducts::IsWanted(const QString& aArticle) {
    // Noted even if it isn't wanted, so that the constructor can tell an article that doesn't
    // exist from one that was merely left out. An empty fOnly wants everything.
    if (!fFound.contains(aArticle)) fFound.append(aArticle);
    return fOnly.isEmpty() || fOnly.contains(aArticle);
}

void TProducts::ReadAxes(const TSourceTables& aSource) {
    for (const auto& row : aSource.Table("axes", QStringLiteral("series drv sizes leads guides stroke step"))) {
        fSeries.insert(row.Text("series"));
        const QString drive = row.Text("drv");
        // First the construction, then the drive. The kinds in SetAxis() and the kits below rely
        // on these digits.
        row.Check(drive.size() == 2 && QStringLiteral("1234").contains(drive[0]) &&
                      QStringLiteral("12346").contains(drive[1]),
                  QStringLiteral("drv \"%1\" is unknown").arg(drive));
        // By size: "40:5+10" gives size 40 the leads 5 and 10.
        QHash<QString, QStringList> leads;
        for (const QString& lead : row.List("leads")) leads[lead.section(':', 0, 0)] = lead.section(':', 1).split('+');
        row.Check((drive[1] == '1') == leads.isEmpty(), QStringLiteral("a screw, and only a screw, needs leads"));
        // An axis with fixed strokes becomes one article per stroke, the others get a single one
        // with 0.
        const QList<int> strokes =
            row.Text("stroke") == u"fix" ? QList{50, 100, 150, 200} : QList{0};  // 0: as long as ordered
        for (const QString& size : row.List("sizes")) {
            row.Check(leads.isEmpty() || leads.contains(size), QStringLiteral("size %1 has no lead").arg(size));
            if (!IsWanted(row.Text("series") + '-' + size)) continue;
            // Gives one axis for each mix of lead, guide and stroke. A belt has no leads and runs
            // once with "0". Fixed strokes end at 8 times the size: size 16 gets 50 and 100, but
            // not 150. Stroke 0 passes for any size.
            for (const QString& lead : leads.value(size, {QStringLiteral("0")}))
                for (const QString& guide : row.List("guides"))
                    for (const int stroke : strokes)
                        if (stroke <= 8 * row.ToInt(size))
                            AddAxis(row, row.ToInt(size), row.ToNumber(lead), guide, stroke);
        }
    }
    // Overwrites single columns after the formulas have run, so what was derived from the old
    // value stays. The modules aren't read yet and can't be changed this way.
    for (const auto& row : aSource.Table("special", QStringLiteral("series drv size column value"))) {
        CheckSeries(row, row.Text("series"));
        QString value = row.Text("value");
        // A trailing "s" means times size: "0.5s" gives 20 for size 40.
        const bool perSize = value.endsWith('s');
        if (perSize) value.chop(1);
        // The drv matches as a prefix and an empty size stands for all, so one row can change many
        // axes. Later rows win over earlier ones.
        for (TAxis& axis : Axes)
            if (axis.Series == row.Text("series") && axis.DrvTyp.startsWith(row.Text("drv")) &&
                (row.Text("size").isEmpty() || axis.Size == row.Int("size")))
                axis.Set(row.Text("column").toLatin1().constData(), row.ToNumber(value) * (perSize ? axis.Size : 1));
    }
}

// aGuide: "code:state"; aStroke: mm, 0: any between the limits
void TProducts::AddAxis(const TSourceRow& aRow, int aSize, double aLead, const QString& aGuide, int aStroke) {
    const QString drive = aRow.Text("drv");
    TAxis& axis = Axes.emplace_back();
    axis.Size = aSize;
    axis.DrvTyp = drive + aGuide.section(':', 0, 0);
    // Has to pass before SetAxis(), which uses the third digit as an index.
    aRow.Check(QRegularExpression(QStringLiteral("^..[0-6][0-57]$")).match(axis.DrvTyp).hasMatch(),
               QStringLiteral("guide \"%1\" is unknown").arg(aGuide));
    SetMechanics(axis, aRow, aRow.ToInt(aGuide.section(':', 1)));
    // The axis gets its number by this code, so it must contain whatever tells two axes apart,
    // including lead, guide and stroke.
    axis.Code =
        QStringLiteral("%1-%2-%3-%4P-%5").arg(aRow.Text("series")).arg(aSize).arg(axis.DrvTyp).arg(aLead).arg(aStroke);
    // Set() gives the rounded lead on as the pitch. For a belt it is 0, and SetAxis() takes the
    // feed from the pulley instead.
    SetAxis(axis, axis.Set("SPINDEL_ST", aLead));
    axis.Set("_STDSTROKES", aRow.Int("step"));
    // With a fixed stroke both limits are the same.
    int shortest = aStroke, longest = aStroke;
    if (!aStroke) {
        shortest = aRow.ToInt(aRow.Text("stroke").section('-', 0, 0));
        longest = aRow.ToInt(aRow.Text("stroke").section('-', 1));
        // The limit grows with the size and is cut to whole 50 mm by the integer division: a screw
        // axis of size 32 gets 32 * 22 = 704, so 700. The factor must stay in front of the
        // division.
        if (drive != u"14")  // a supported screw doesn't whip
            longest = min(longest, aSize * (drive[1] == '1' ? 45 : drive[0] == '1' ? 22 : 20) / 50 * 50);
        // Tested after the cut, which may have pushed the longest stroke down to the shortest.
        aRow.Check(0 < shortest && shortest < longest, QStringLiteral("the smallest stroke must be below the largest"));
    }
    axis.Set("MIN_HUB", shortest);
    axis.Set("MAX_HUB", longest);
}

void TProducts::ReadModules(const TSourceTables& aSource) {
    for (const auto& row : aSource.Table("modules", QStringLiteral("series drv size ratio state"))) {
        const QString drive = row.Text("drv");
        row.Check(drive == u"91" || drive == u"98", QStringLiteral("drv \"%1\" is unknown").arg(drive));
        fSeries.insert(row.Text("series"));
        // The series is noted above even if this size isn't wanted.
        if (!IsWanted(row.Text("series") + '-' + row.Text("size"))) continue;
        TAxis& axis = Axes.emplace_back();
        axis.Size = row.Int("size");
        axis.DrvTyp = drive + QStringLiteral("71");
        axis.Code = row.Text("series") + '-' + row.Text("size");
        SetMechanics(axis, row, row.Int("state"));
        // forces are torques at the input of the module, the lever of 1 m leaves them as they are
        const bool belt = drive == u"91";
        // The torque belongs to the output, so the input sees it divided by the ratio: a belt
        // module of size 90 has 0.012 * 8100 = 97.2, and with ratio 5 an F_NUTZ of 19.44.
        const double s = axis.Size, ratio = axis.Set("VPNB_I", row.Number("ratio"));
        const double torque = axis.Set("M_MAX_K", (belt ? 0.012 : 0.019) * s * s);
        axis.Set("_RADIUS_MOM", 1000);
        axis.Set("S2_KNICK", 2);
        for (const char* stroke : {"MIN_HUB", "MAX_HUB"}) axis.Set(stroke, 0);
        axis.Set("F_NUTZ", torque / ratio);
        axis.Set("F_MAX_X", 1.25 * torque / ratio);
        // In rad/s. Set() would make 31.42 of the first one, which is slightly more than 300
        // 1/min.
        axis.Keep("V_MAX_ACHS", belt ? 31.41593 : 20.94395);  // 300 and 200 1/min
        axis.Set("A_MAX_ZUL", 200);
        // The inner Set() is done first and gives its rounded result to the outer one, so both
        // columns agree.
        axis.Set("MAS_VER", axis.Set("MAS_HOR", 0.9 * s * s));
        axis.Set("_INERTIA_ROT", 100 * axis.Set("MASSE_KOLB_ACH", 2e-5 * pow(s, 3) / ratio));
        axis.Set("_F_R0_SUM", axis.Set("REIB_Z1", 0.01 * torque / ratio));
        axis.Set("REIB_Z2", 5e-6 * torque / ratio);
        axis.Set("WIEDERHOL", 0.03);
        axis.Set("_RANG", Round(40 * pow(torque, 0.4)));
    }
}

void TProducts::ReadMotors(const TSourceTables& aSource) {
    for (const auto& row : aSource.Table("motors", QStringLiteral("series typ f l wind M0 MN Mp nN nmax J I state"))) {
        const QString series = row.Text("series"), winding = row.Text("wind");
        const int type = row.Int("typ");
        const double standstill = row.Number("M0"), rated = row.Number("MN"), peak = row.Number("Mp");
        const double speed = row.Number("nN"), speedMax = row.Number("nmax"), current = row.Number("I");
        row.Check(type == 1 || type == 2 || type == 5, QStringLiteral("typ %1 is unknown").arg(type));
        row.Check((type == 2) == (winding == u"LS" || winding == u"HS"), QStringLiteral("wind doesn't fit the type"));
        // Together with the next two checks this keeps the divisors below, M0, nN and nmax - nN,
        // above 0 and lets the torque curves fall or stay level.
        row.Check(0 < rated && rated <= standstill && standstill <= peak, QStringLiteral("MN <= M0 <= Mp must hold"));
        row.Check(0 < speed && speed < speedMax, QStringLiteral("nN < nmax must hold"));
        row.Check(row.Number("J") > 0 && current > 0, QStringLiteral("J and I must be above 0"));
        fSeries.insert(series);
        if (!IsWanted(series + '-' + row.Text("f"))) continue;
        // Each row gives two motors, one without and one with brake.
        for (const bool brake : {false, true}) {
            TMotor& motor = Motors.emplace_back();
            motor.Series = series;
            motor.Winding = winding;
            motor.Type = type;
            motor.Flange = row.Int("f");
            motor.Current = current;
            // The name is series, flange, length, for type 2 the winding, and a last part for
            // system and brake: a WNKC-AS ends in "AR" or, with brake, "ARB". A built-in motor
            // without brake has no last part. The number of the motor is asked for by this name,
            // so it has to be unique.
            QStringList name{series, row.Text("f"), row.Text("l")};
            if (type == 2) name.append(winding);
            const QString system = series == u"WNKC-AS"                           ? QStringLiteral("R")
                                   : series == u"WNKA-AS" || series == u"WNKD-AS" ? QStringLiteral("S")
                                                                                  : QStringLiteral("M");
            const bool isBuiltIn = series == u"VMUA-ST" || series == u"VPNA-ST";
            const QString kind = isBuiltIn ? QString() : type == 1 ? QStringLiteral("S") : 'A' + system;
            if (const QString last = kind + (brake ? QStringLiteral("B") : QString()); !last.isEmpty())
                name.append(last);
            motor.Set("MOT_NAME", name.join('-'));
            motor.Set("MOT_NAME_SHORT", series);
            motor.Set("MOT_TYP", type);
            motor.Set("FLANSCH", row.Text("f"));
            motor.Set("DIMENSION", row.Text("l"));
            motor.Set("ANSTEUER", type == 1   ? QStringLiteral("ST")
                                  : type == 2 ? QStringLiteral("AC")
                                              : QStringLiteral("EC"));
            // Fits() looks at this to keep built-in motors to their own axes and away from gears.
            motor.Set("INT_VAR", isBuiltIn ? 1 : 0);
            motor.Set("STIL_MOM", standstill);
            motor.Set("BEMESS_MOM", rated);
            motor.Set("SPITZ_MOM", peak);
            motor.Set("DREH_MAX", speedMax);
            // Torque lost per 1/min on the continuous curve, 0 or negative. For M0 = 1.2, MN = 1
            // and nN = 3000 it is -0.2 / 3000.
            const double slope = (rated - standstill) / speed;
            // Here the knee lies at nN and the highest speed counts as the rated one.
            if (type == 1) {
                motor.Set("NENN_DREH", speedMax);
                motor.Set("KNICK_MAX", speed);
                motor.Set("NENN_KNICK", speed);
            } else {
                // the continuous curve ends where it meets the peak curve, which falls to 0 at the highest speed
                const double bend = motor.Set("KNICK_MAX", 0.6 * speedMax), fall = -peak / (speedMax - bend);
                motor.Set("NENN_DREH", speed);
                // Where both lines give the same torque: M0 + slope * n = fall * (n - nmax),
                // solved for n. With the numbers above, Mp = 3 and nmax = 6000, bend is 3600 and
                // fall -3 / 2400 = -0.00125. That gives n = -6.3 / -0.001183 = 5324, and a torque
                // of 0.845 on either line.
                motor.Set("NENN_KNICK", (fall * speedMax + standstill) / (fall - slope));
                motor.Set("_MotorTorqueM2Section1Part", slope);
                motor.Set("_MotorTorqueM2Section1End", standstill + slope * motor["NENN_KNICK"]);
                motor.Set("_MotorTorqueM2Section2Part", fall);
            }
            // The line from Mp at nN down to MN at nmax.
            if (type == 1) motor.Set("_MotorTorqueM2StepperSection2Part", (rated - peak) / (speedMax - speed));
            motor.Set("MRO", 0.003 + 0.015 * standstill);
            motor.Set("NENNSTROM", current);
            // Current is taken as proportional to torque: 4 A at M0 = 1.2 become 10 A at Mp = 3.
            motor.Set("STROM_MAX", current * peak / standstill);
            // For type 2 the voltage must equal U_NETZ of a controller, or Fits() finds none.
            motor.Set("STRANGSPAN", type != 2 ? 48 : winding == u"LS" ? 230 : 400);
            motor.Set("TEMP_MAX", type == 2 ? 40 : 50);
            const double inertia = motor.Set("TRAEG_ROTO", row.Number("J"));
            motor.Set("TRAEG_BREM", brake ? 8 * inertia + 0.5 : 0);
            // AddDrive() takes a mass above 0 as the sign that there is a brake.
            motor.Set("MASSE_BREM", brake ? 0.2 + 0.1 * standstill : 0);
            motor.Set("HM_BREMSE", brake ? 1.2 * standstill : 0);
            SetState(motor, row.Int("state"));
        }
    }
}

void TProducts::ReadGears(const TSourceTables& aSource) {
    // One gear for each ratio in the list.
    for (const auto& row : aSource.Table("gears", QStringLiteral("series f shape ratios M2 flanges typ state")))
        for (const QString& ratioText : row.List("ratios")) {
            const QString shape = row.Text("shape");
            row.Check(shape == u"P" || shape == u"A", QStringLiteral("shape \"%1\" is unknown").arg(shape));
            TGear& gear = Gears.emplace_back();
            gear.Series = row.Text("series");
            gear.Size = row.Int("f");
            gear.Angled = shape == u"A";
            gear.Flanges = row.List("flanges");
            gear.Types = row.List("typ");
            const double ratio = gear.Set("GTR_I", row.ToNumber(ratioText));
            row.Check(ratio > 1 || (ratio == 1 && gear.Angled),
                      QStringLiteral("ratio 1 exists only as angled gear unit"));
            gear.Set("GTR_NAME", QStringLiteral("%1-%2-%3-G%4").arg(gear.Series, row.Text("f"), shape, ratioText));
            // M2 is the torque at the output, the column holds that at the input, which can be
            // compared with the motor: 40 Nm at ratio 5 are 8 Nm.
            gear.Set("DREH_MOM", row.Number("M2") / ratio);
            gear.Set("MRO", 4e-4 * gear.Size);
            // The share of the torque that is lost: an angled gear with ratio 12 loses 0.04 + 0.03
            // + 0.03 = 0.1, so its efficiency is 0.9.
            const double loss = gear.Set("MM", 0.04 + (ratio > 10 ? 0.03 : 0) + (gear.Angled ? 0.03 : 0));
            gear.Set("GTR_WIRK", 1 - loss);
            gear.Set("TRAEG_GTRA", 2e-5 * pow(gear.Size, 3));
            gear.Set("ALPHA_MAX", 3e6 / gear.Size);
            gear.Set("INT_VAR", gear.Series == u"KJTA" ? 2 : 0);
            SetState(gear, row.Int("state"));
        }
}

void TProducts::ReadControllers(const TSourceTables& aSource) {
    for (const auto& row :
         aSource.Table("controllers", QStringLiteral("name typ U ZKS I state fieldbus Rint Pint Rmin"))) {
        TValues& controller = Controllers.emplace_back();
        controller.Set("CONT_NAME", row.Text("name"));
        // The first two parts of the name: "QRVC-ST" from "QRVC-ST-C5-8".
        controller.Set("CONT_NAME_SHORT", row.Text("name").section('-', 0, 1));
        controller.Set("MOT_TYP", row.Int("typ"));
        const bool isInMotor = row.Text("name").startsWith(u"WNLF");
        controller.Set("INT_VAR", isInMotor ? 1 : 0);
        controller.Set("PFC", isInMotor ? 1 : 0);  // its voltage is that of the link
        controller.Set("U_NETZ", row.Int("U"));
        controller.Set("ZKS", row.Int("ZKS"));
        const double current = controller.Set("I_NENN", row.Number("I"));
        row.Check(current > 0, QStringLiteral("I must be above 0"));
        // The peak factor by motor type: 1 for type 1, 3 for type 2, 2 for type 5. As typ is the
        // index, it must lie between 0 and 5.
        controller.Set("I_MAX", current * std::array{1, 1, 3, 1, 1, 2}[size_t(row.Int("typ"))]);
        controller.Set("_FIELDBUS", row.Int("fieldbus"));
        controller.Set("R_CHOPPER", row.Number("Rint"));
        controller.Set("P_NENN_CHOPPER", row.Number("Pint"));
        controller.Set("R_MIN_CHOPPER", row.Number("Rmin"));
        SetState(controller, row.Int("state"));
    }
}

static bool Fits(const TMotor& aMotor, const TValues& aController) {
    const QString name = aController.Text("CONT_NAME");
    const double current = aController["I_NENN"];
    // The type comes first, the special cases next, and the comparison of voltage and current
    // last. A built-in motor goes by the name of the controller alone, and type 5 takes any
    // controller of its type.
    if (aMotor.Type != aController.Int("MOT_TYP")) return false;
    if (aMotor.Int("INT_VAR")) return name.startsWith(u"QRVC-ST-C5-") || name.startsWith(u"QRVD-ST-C5-");
    // The controller may be somewhat too small but not far too large: a motor with 4 A takes 3.08
    // to 16 A here, and for type 2 below 3.48 to 12.8 A.
    if (aMotor.Type == 1) return aMotor.Current <= 1.3 * current && current <= 4 * aMotor.Current;
    if (aMotor.Type == 5) return true;
    return aController["U_NETZ"] == aMotor["STRANGSPAN"] && aMotor.Current <= 1.15 * current &&
           current <= 3.2 * aMotor.Current && (aMotor.Series != u"WNKC-AS" || name.startsWith(u"QRVA"));  // resolver
}

static bool Fits(const TMotor& aMotor, const TGear& aGear) {
    // The standstill torque must get through the gear; the peak may exceed it, as AddDrive() cuts
    // it to what the gear bears.
    return !aMotor.Int("INT_VAR") && aGear.Types.contains(QString::number(aMotor.Type)) &&
           aGear.Flanges.contains(aMotor.Text("FLANSCH")) && aGear["DREH_MOM"] >= aMotor["STIL_MOM"];
}

void TProducts::JoinDrives() {
    for (const TMotor& motor : Motors)
        for (const TValues& controller : Controllers) {
            if (!Fits(motor, controller)) continue;
            // The gear "none" has no types or flanges and would fail in Fits(), so it is let
            // through first. It gives the drive without gear.
            for (const TGear& gear : Gears)
                if (gear.IsNone() || Fits(motor, gear)) AddDrive(motor, controller, gear);
        }
}

void TProducts::AddDrive(const TMotor& aMotor, const TValues& aController, const TGear& aGear) {
    TDrive& drive = Drives.emplace_back();
    drive.Motor = &aMotor;
    drive.Controller = &aController;
    drive.Gear = &aGear;
    drive.FlangeSize = aGear.IsNone() ? aMotor.Flange : aGear.Size;
    // Kind, size and an "x" for angled gears, such as "P60x". The kit is named after this, so
    // drives with the same flange share one.
    const char kind = aGear.IsBuiltIn()  ? 'I'
                      : !aGear.IsNone()  ? 'P'
                      : aMotor.Type == 1 ? 'S'
                      : aMotor.Type == 2 ? 'A'
                                         : 'E';
    drive.Flange = kind + QString::number(drive.FlangeSize) + (aGear.Angled ? QStringLiteral("x") : QString());

    const double ratio = aGear["GTR_I"], friction = aGear["MRO"];
    // From motor torque to that of the output shaft: less the motor's friction, at most what the
    // gear bears, less the gear's losses, times the ratio. Example with M0 = 1.2, Mp = 3 and a
    // straight gear of size 60, ratio 5: 3 - 0.021 = 2.979, less 0.024 and 4 %, times 5 gives
    // 14.18.
    const auto atShaft = [&](double aTorque) {
        const double torque = aTorque - aMotor["MRO"];
        if (aGear.IsNone()) return torque;
        const double input = min(aGear["DREH_MOM"], torque);
        return ratio * (input - friction - aGear["MM"] * input);
    };
    drive.Set("_SHAFTTORQUESPITZ", atShaft(aMotor["SPITZ_MOM"]));
    drive.Set("_SHAFTTORQUESTIL", atShaft(aMotor["STIL_MOM"]));
    drive.Set("_MOTORGEARFRICTIONTORQUE", aMotor["MRO"] + friction);
    drive.Set("DM_DN", 1e-5 * aMotor["STIL_MOM"]);
    // The rotor's inertia is given in a unit 100 times as large as that of brake and gear. J = 0.1
    // with a brake gives 10 + 1.3 = 11.3.
    const double motorInertia = drive.Set("_J_MOTOR", 100 * aMotor["TRAEG_ROTO"] + aMotor["TRAEG_BREM"]);
    const double gearInertia = drive.Set("_J_GEAR", aGear["TRAEG_GTRA"]);
    // Seen from the output, inertia counts with the square of the ratio.
    drive.Set("_INERTIA_DRV", (motorInertia + gearInertia) * ratio * ratio);
    drive.Set("_TotalTransmRatio", ratio);
    drive.Set("INTVAR_GTR", aGear.Int("INT_VAR"));
    // In rad/s and still at the motor; Fits() divides by the ratio.
    drive.Keep("_Speed_MAX", aMotor["DREH_MAX"] * pi / 30);
    // the linear formula counts the motor itself, the rotary one only the load
    drive.Set("_FI_RATIO_ROT", drive.Set("_FI_RATIO_LIN", aMotor.Type == 2 ? 12 : 10) - 1);
    drive.Set("ZEITLIMIT", 20);
    drive.Set("TEMP_MIN", 0);
    drive.Set("PASSFEDER", aMotor.Type == 2 ? 1 : 0);
    // Type, peak torque, gear and brake each add their share: type 2 with Mp = 3, straight gear
    // and brake gives 200 + 52 + 40 + 15 = 307.
    drive.Set("_RANG", (aMotor.Type == 1   ? 40
                        : aMotor.Type == 5 ? 140
                                           : 200) +
                           Round(30 * sqrt(aMotor["SPITZ_MOM"])) +
                           (aGear.IsNone() ? 0
                            : aGear.Angled ? 70
                                           : 40) +
                           (aMotor["MASSE_BREM"] > 0 ? 15 : 0));

    std::vector<int> states{aMotor.Int("_PREFERENCE"), aController.Int("_PREFERENCE")};
    if (!aGear.IsNone()) states.push_back(aGear.Int("_PREFERENCE"));
    // A drive is 20 only if all its parts are. Otherwise one part with a strong state decides, and
    // as the last match stays, 8 beats 2 and 2 beats 32: parts with 32 and 8 give 8. Without any
    // of these it is 4.
    int state = std::ranges::all_of(states, [](int aState) { return aState == 20; }) ? 20 : 4;
    for (const int strong : {32, 2, 8})
        if (std::ranges::count(states, strong)) state = strong;
    SetState(drive, state);
}

static bool Fits(const TAxis& aAxis, const TDrive& aDrive) {
    if (aAxis.Series.isEmpty()) return !aDrive.IsBuiltIn();
    const QString& motor = aDrive.Motor->Series;
    // Holds both ways: an axis with its own motor takes no other, and a built-in motor goes into
    // no other axis. The names must match, as VMUA and VMUA-ST do, and torque and speed aren't
    // compared.
    if (aAxis.HasOwnMotor() || aDrive.Motor->Int("INT_VAR"))
        return motor == aAxis.Series + QStringLiteral("-ST") && aDrive.Motor->Flange == aAxis.Size;
    // A matching built-in gear isn't enough, the drive still has to pass the tests below.
    if (aDrive.Gear->IsBuiltIn() && (aDrive.Gear->Series != aAxis.Series || aDrive.Gear->Size != aAxis.Size))
        return false;
    // In m, so that N give Nm and rad/s give m/s. Size 40 with a screw of pitch 10 needs (150.4 +
    // 22.03) * 0.001592 = 0.2745 Nm.
    const double radius = aAxis["_RADIUS_MOM"] / 1000, torque = aDrive["_SHAFTTORQUESPITZ"];
    const double needed = (aAxis["F_NUTZ"] + aAxis["REIB_Z1"]) * radius;
    const double speed = aDrive["_Speed_MAX"] / (*aDrive.Gear)["GTR_I"] * radius / aAxis["VPNB_I"];
    // For those 0.2745 Nm the peak torque may lie between 0.137 and 0.604. The 0.15 keeps very
    // small axes from refusing even small motors.
    const bool strongEnough = 0.5 * needed <= torque, tooStrong = torque > max(2.2 * needed, 0.15);
    // A quarter of the highest speed is enough, and the flange has to suit the size: 10 to 77 for
    // size 40.
    return strongEnough && !tooStrong && speed >= 0.25 * aAxis["V_MAX_ACHS"] &&
           0.25 * aAxis.Size <= aDrive.FlangeSize && aDrive.FlangeSize <= 1.3 * aAxis.Size + 25;
}

// Axes of one kind and size share their mounting kits.
static QString KitClass(const TAxis& aAxis) {
    const QChar construction = aAxis.DrvTyp[0];
    // 9 has to be asked first, since the type "91.." would otherwise count as belt. Size 40 of
    // "1214" gives "S40".
    const char kind = construction == '9'      ? 'R'
                      : aAxis.DrvTyp[1] == '1' ? 'B'
                      : construction == '1'    ? 'S'
                      : construction == '3'    ? 'M'
                                               : 'C';
    return kind + QString::number(aAxis.Size);
}

static bool HasParallelKit(const TAxis& aAxis, const TDrive& aDrive) {
    // The first digit must be tested before the second: the type of "none" is just "0" and has no
    // second one.
    return QStringLiteral("14").contains(aAxis.DrvTyp[0]) && aAxis.DrvTyp[1] != '1' && aAxis.Size >= 25 &&
           !aAxis.HasOwnMotor() && !aDrive.Gear->Angled;
}

const TKit& TProducts::Kit(const TAxis& aAxis, const TDrive& aDrive, bool aParallel) {
    // Must come before the name is built, as KitClass() needs a full type.
    if (aAxis.Series.isEmpty()) return Kits.front();
    // Only the parallel kit has the housing in its name: flange 60 gives 85, as in
    // "VCSA-U-85-S40-A60".
    const int f = aDrive.FlangeSize, housing = f <= 42 ? 60 : f <= 60 ? 85 : f <= 86 ? 110 : 145;
    const QString name = aAxis.HasOwnMotor() ? QStringLiteral("VCSA-A-integrated")
                         : aParallel
                             ? QStringLiteral("VCSA-U-%1-%2-%3").arg(housing).arg(KitClass(aAxis), aDrive.Flange)
                             : QStringLiteral("VCSA-A-%1-%2").arg(KitClass(aAxis), aDrive.Flange);
    // The name is the key, so axes and drives that lead to the same name get the same kit. Axes
    // with their own motor all share one.
    if (const TKit* kit = fKits.value(name)) return *kit;
    TKit& kit = Kits.emplace_back();
    SetState(kit, 4);
    kit.Set("MOUNT_NAME", name);
    kit.Set("MOUNT_NR", kit.Set("NUMMER", fNumbers.Of(QStringLiteral("kit"), name)));
    kit.Set("_MOUNT_TYP", aParallel ? 2 : 1);
    kit.Set("INT_VAR", aAxis.HasOwnMotor() ? 1 : 0);
    kit.Coupling = aAxis.HasOwnMotor() ? &Couplings.front() : &Coupling(f, aParallel);
    kit.Set("KUPP_NR", kit.Coupling->Int("NUMMER"));
    return *(fKits[name] = &kit);
}

const TValues& TProducts::Coupling(int aFlange, bool aParallel) {
    // A reference into the map, filled at the end. Nothing else may be added to the map in
    // between.
    const TValues*& known = fCouplings[{aFlange, aParallel}];
    if (known) return *known;
    TValues& coupling = Couplings.emplace_back();
    coupling.Set("NUMMER", fNumbers.Of(QStringLiteral("coupling"), (aParallel ? 'U' : 'A') + QString::number(aFlange)));
    // Grows with the cube of the flange: 60 gives 0.5 * 8 = 4, in a parallel kit 16. The divisor
    // must stay a double, or the division would cut off the fraction.
    coupling.Set("KUPP_TRAEG", 0.5 * pow(aFlange / 30.0, 3) * (aParallel ? 4 : 1));
    // the filters know a parallel kit by its friction
    coupling.Set("KUPP_REIB_MOM", coupling.Set("REIB_MOM", aParallel ? 0.0004 * aFlange : 0));
    return *(known = &coupling);
}

void TProducts::JoinAxes() {
    for (const TAxis& axis : Axes) {
        // Starts empty for each axis, so an axis has one TMechanics per kit, with the drives that
        // fit this kit gathered in it. A motor with and without brake has the same flange and
        // lands in the same one.
        QHash<const TKit*, TMechanics*> found;
        for (const TDrive& drive : Drives) {
            if (!Fits(axis, drive)) continue;
            for (const bool parallel : {false, true}) {
                // Straight mounting comes first in the loop, so break leaves out just the parallel
                // kit.
                if (parallel && !HasParallelKit(axis, drive)) break;
                const TKit& kit = Kit(axis, drive, parallel);
                TMechanics*& mechanics = found[&kit];
                if (!mechanics) mechanics = &Mechanics.emplace_back(TMechanics{&axis, &kit, {}});
                mechanics->Drives.push_back(&drive);
            }
        }
    }
}

template<typename T>
static void LeaveOut(std::list<T>& aArticles, const QSet<const TValues*>& aUsed) {
    // Compares addresses, not contents. Removing from a std::list leaves the other elements where
    // they are, so pointers to them stay valid.
    aArticles.remove_if([&](const T& aArticle) { return !aUsed.contains(&aArticle); });
}

void TProducts::LeaveOutUnused() {
    // Must be complete before the first list is cut. A used drive keeps its motor, controller and
    // gear, so no pointer in a remaining drive is left dangling. An axis without a fitting drive
    // has no mechanics and goes.
    QSet<const TValues*> used;
    for (const TMechanics& mechanics : Mechanics) {
        used.insert(mechanics.Axis);
        for (const TDrive* drive : mechanics.Drives) used.unite({drive, drive->Motor, drive->Controller, drive->Gear});
    }
    LeaveOut(Axes, used);
    LeaveOut(Gears, used);
    LeaveOut(Motors, used);
    LeaveOut(Controllers, used);
    LeaveOut(Drives, used);
    const auto number = [&](const char* aKind, TValues& aArticle, const QString& aCode) {
        // 0 is kept for "none". Numbers are asked for after the cut, so dropped articles take
        // none.
        return aArticle.Set("NUMMER", aCode.isEmpty() ? 0 : fNumbers.Of(QLatin1StringView(aKind), aCode));
    };
    for (TAxis& axis : Axes) axis.Set("ZYL_NR", number("axis", axis, axis.Code));
    for (TGear& gear : Gears) number("gear", gear, gear.IsNone() ? QString() : gear.Text("GTR_NAME"));
    for (TMotor& motor : Motors) number("motor", motor, motor.Text("MOT_NAME"));
    for (TValues& controller : Controllers) number("controller", controller, controller.Text("CONT_NAME"));
    int last = 0;
    // Drives are counted from 1 in list order, without fNumbers, so their numbers shift when the
    // source changes. The loop has to come last because it copies the numbers of motor, gear and
    // controller, and reading one that isn't set yet would fail.
    for (TDrive& drive : Drives) {
        drive.Set("NUMMER", ++last);
        drive.Set("MOT_NR", drive.Motor->Int("NUMMER"));
        drive.Set("GTR_NR", drive.Gear->Int("NUMMER"));
        drive.Set("CONT_NR", drive.Controller->Int("NUMMER"));
    }
}
