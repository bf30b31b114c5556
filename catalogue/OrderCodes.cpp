/*
 * Composes the order codes of the products and writes them as rows of SAP_QUZAR, links packages to
 * their combinations in Alloc_Jqx, and writes the code patterns of the series to ZD_PROPCODE.
 * TWriter builds the texts, and its codes for SAP_QUZAR go through TOrderCodes::Add, which numbers
 * the row, finds the part number and collects an article for each new pair of code and stroke. Row
 * numbers and new part numbers follow the order of calls, so a changed order changes them. The
 * articles are moved out at the end.
 */
#include "catalogue/Ordering.h"
#include "core/Numbers.h"

using namespace Qt::StringLiterals;

namespace {

// QUZAR_TAB: kind of a component in SAP_QUZAR
enum TKind { Axis = 1, Motor = 9, Gear = 10, Controller = 15, Kit = 25, Resistor = 51, GuideUnit = 55, Package = 70 };

struct TRow {
    TKind Kind;
    const TValues* Component = nullptr;  // none: belongs to any
    QString Code;
    int Stroke = 0;  // mm, 0: any
    QString CableLength = {};
    QVariant GuideUnit = {};  // its row
};

class TOrderCodes {
public:
    TOrderCodes(TProductFile& aFile, TNumbers& aNumbers) : fFile(aFile), fNumbers(aNumbers) {}

    // Returns the number of the new row, to which Alloc_Jqx and the guide unit column refer. A row
    // is written on each call, even if its code and stroke are known already; then just the part
    // number is shared.
    int Add(const TRow& aRow) {
        const TValues* component = aRow.Component;
        const int state = component ? component->Int("_PREFERENCE") : 4;
        // A state that is not listed gives 0, since the operator [] of a const QHash returns a
        // default value. Without a component the state is 4, hence preference 2.
        static const QHash<int, int> preferences{{2, 1}, {4, 2}, {20, 2}, {8, 3}, {32, 5}};
        const bool isPackage = aRow.Kind == Package;
        // Both conditions count: "VCRA-60-%%" with stroke 100 is not configurable although it has
        // the place for the stroke, with stroke 0 it is.
        const bool configurable = aRow.Stroke == 0 && aRow.Code.contains(u"%%");
        fFile.AddRow("SAP_QUZAR",
                     {++fRows, int(aRow.Kind), component ? component->Int("NUMMER") : 0, aRow.Code, PartNumber(aRow),
                      aRow.Stroke, aRow.CableLength, configurable ? 1 : 0, aRow.GuideUnit,
                      isPackage ? 4 : preferences[state], component ? component->Int("_SALESSTATUS") : 4});
        return fRows;
    }

    std::vector<TOrderArticle> Articles;

private:
    // Same code and stroke, same number. Its first digit tells the kind.
    QString PartNumber(const TRow& aRow) {
        static const QHash<int, int> digits{{Axis, 1}, {Motor, 2},     {Gear, 3},    {Controller, 4},
                                            {Kit, 5},  {GuideUnit, 6}, {Package, 7}, {Resistor, 9}};
        // Inserts an empty text for a new pair, filled below. The early return also means that an
        // article keeps the component of the first row with this code and stroke.
        QString& number = fPartNumbers[{aRow.Code, aRow.Stroke}];
        if (!number.isEmpty()) return number;
        // The digit is both the kind in TNumbers and the start of its range: new axis numbers
        // begin at 1000001, new motor numbers at 2000001. The stroke is appended to the code, as
        // TNumbers knows no strokes.
        const int digit = digits[aRow.Kind];
        const QString code = aRow.Stroke ? aRow.Code + ' ' + QString::number(aRow.Stroke) : aRow.Code;
        number = QString::number(fNumbers.Of(QString::number(digit), code, digit * 1000000 + 1));
        // The casts are unchecked: rows of kind Axis and Package must come with a TAxis, those of
        // kind Motor with a TMotor.
        Articles.push_back(
            {aRow.Code, number,
             aRow.Kind == Axis || aRow.Kind == Package ? static_cast<const TAxis*>(aRow.Component) : nullptr,
             aRow.Kind == Motor ? static_cast<const TMotor*>(aRow.Component) : nullptr});
        return number;
    }

    TProductFile& fFile;
    TNumbers& fNumbers;
    int fRows = 0;
    QHash<QPair<QString, int>, QString> fPartNumbers;
};

// An empty ending leaves the code without a hyphen: "X" with "" and "PU1" gives "X" and "X-PU1".
// An empty list gives no codes at all.
QStringList WithEndings(const QString& aCode, const QStringList& aEndings) {
    QStringList codes;
    for (const QString& ending : aEndings) codes.append(ending.isEmpty() ? aCode : aCode + '-' + ending);
    return codes;
}

// WithGuideUnit makes WriteAxes refer to a guide unit row of the same size and stroke.
struct TAxisCode {
    QString Code;
    bool WithGuideUnit = false;
};

// What an axis code has in common up to its endings; "%%" is the place of the stroke.
std::vector<TAxisCode> AxisBodies(const TAxis& aAxis) {
    const QString article = u"%1-%2"_s.arg(aAxis.Series).arg(aAxis.Size);
    if (aAxis.DrvTyp[0] == '9') return {{article}};
    // Indexed by the second and third characters of DrvTyp, which must be digits from 0 to 6.
    static const QStringList drives{u""_s, u"TB"_s, u"BS"_s, u"LS"_s, u"BSS"_s, u""_s, u"BS"_s};
    static const QStringList guides{u"FA"_s, u"KF"_s, u"RF"_s, u"GF"_s, u"HD"_s, u"KF"_s, u"KF"_s};
    static const QHash<QChar, QString> slides{{'2', u"GV"_s}, {'3', u"GP"_s}, {'4', u"GQ"_s}};
    // Parts that do not apply stay empty and are removed before joining, so that no double hyphens
    // arise. Series VMUB, size 60, DrvTyp "1112" and no pitch give "VMUB-60-%%-TB-KF-GV-Q-0H".
    const auto body = [&](const QString& aDrive, const QString& aGuide) {
        const double pitch = aAxis["SPINDEL_ST"];
        QStringList parts{article,
                          u"%%"_s,
                          aDrive,
                          pitch > 0 ? FloatToStrUS(pitch) + 'P' : u""_s,
                          aGuide,
                          aAxis.DrvTyp[3] == '1' && aAxis.Series == u"VRZ" ? u"GK"_s : slides.value(aAxis.DrvTyp[3]),
                          aAxis.Series == u"VMUB" ? u"Q"_s : u""_s,
                          u"0H"_s};
        parts.removeAll(u""_s);
        return parts.join('-');
    };
    const bool isCylinder = aAxis.DrvTyp[0] == '4', external = aAxis.DrvTyp[3] == '5';
    const QString drive = drives[aAxis.DrvTyp[1].digitValue()];
    const QString guide = isCylinder ? u""_s : guides[aAxis.DrvTyp[2].digitValue()];
    if (aAxis.Series == u"KJTA") return {{body(u"ZR-WV"_s, guide)}, {body(u"ZR-GVL"_s, guide)}};
    // The first code has guide KF and no guide unit, the second the guide from the list and a row
    // for the unit. WritePackages takes the first entry, so the order matters.
    if (aAxis.Series == u"VMUA" && external)
        return {{body(drive, u"KF"_s)}, {body(drive, guide), true}};  // or built in
    const QString code = body(drive, guide);
    // The hyphens limit the replacement to the whole part GQ; one always follows, as "0H" stands
    // at the end. The variant with GV comes first and is the one used for packages.
    if (aAxis.DrvTyp[3] == '4') return {{QString(code).replace(u"-GQ-"_s, u"-GV-"_s)}, {code}};  // protected or not
    return {{code, external}};
}

// Stroke 0 stands for a code with its stroke left open. MIN_HUB 50 and MAX_HUB 300 with
// _STDSTROKES set give 0, 50, 100, 150, 200 and 300; equal limits give that one stroke. The list
// can be empty for VXJA with drive '3', and then the axis gets no rows.
QList<int> Strokes(const TAxis& aAxis) {
    const int shortest = aAxis.Int("MIN_HUB"), longest = aAxis.Int("MAX_HUB");
    if (shortest == longest) return {shortest};
    QList<int> strokes;
    if (aAxis.Series != u"VXJA" || aAxis.DrvTyp[1] != '3') strokes.append(0);  // else in standard strokes only
    if (aAxis.Int("_STDSTROKES"))
        for (const int stroke : {25, 50, 100, 150, 200, 300, 400, 500, 750, 1000})
            if (shortest <= stroke && stroke <= longest) strokes.append(stroke);
    return strokes;
}

class TWriter {
public:
    TWriter(TProductFile& aFile, const TSourceTables& aSource, const TProducts& aProducts, TNumbers& aNumbers)
        : fFile(aFile), fSource(aSource), fProducts(aProducts), fCodes(aFile, aNumbers) {}

    void WriteAxes() {
        for (const auto& row : fSource.Table("endings", u"series drv design endings"_s))
            fProducts.CheckSeries(row, row.Text("series"));
        for (const TAxis& axis : fProducts.Axes) {
            if (axis.Series.isEmpty()) continue;
            // Bodies, endings and strokes are multiplied: 2 bodies, 3 endings and 6 strokes make
            // 36 axis rows. A new guide unit row is written while the argument is built, so it
            // precedes the axis row that refers to it.
            for (const auto& [body, withGuideUnit] : AxisBodies(axis))
                for (const QString& code : WithEndings(body, Endings(axis)))
                    for (const int stroke : Strokes(axis))
                        fCodes.Add({.Kind = Axis,
                                    .Component = &axis,
                                    .Code = code,
                                    .Stroke = stroke,
                                    .GuideUnit = withGuideUnit ? GuideUnitRow(axis.Size, stroke) : QVariant()});
        }
    }

    void WriteMotors() {
        for (const TMotor& motor : fProducts.Motors) {
            // Motors with INT_VAR set get no order codes; controllers and kits are left out by the
            // same column.
            if (motor.Int("INT_VAR")) continue;
            const QString name = motor.Text("MOT_NAME");
            QStringList codes;
            if (motor.Type == 1) {  // open and closed loop
                // The E goes behind the first character after the last hyphen: "M-57-SB" becomes
                // "M-57-SEB".
                QString closed = name;
                codes = {name, closed.insert(name.lastIndexOf('-') + 2, 'E')};
            } else if (motor.Type == 2) {  // without and with feather key
                // The K belongs to the fourth part, so the name needs at least four: "A-B-C-D-E"
                // becomes "A-B-C-DK-E".
                QStringList parts = name.split('-');
                parts[3] += 'K';
                codes = {name, parts.join('-')};
            } else {
                codes = WithEndings(name, {u"DIO"_s, u"CO"_s, u"EC"_s, u"PN"_s});
            }
            Add(Motor, motor, codes);
        }
    }

    void WriteOthers() {
        for (const TGear& gear : fProducts.Gears)
            if (!gear.IsNone() && !gear.IsBuiltIn())
                Add(Gear, gear, {gear.Text("GTR_NAME").replace(u"WGTA-"_s, u"WGTA-X-"_s)});  // a calculated special
        for (const TValues& controller : fProducts.Controllers) {
            // "-Mx" is a placeholder, removed before the endings are added: "C-Mx" gives "C-M0"
            // and "C-M3". It is tested first, so such a name gets these two endings whatever its
            // beginning.
            const QString name = controller.Text("CONT_NAME");
            const QStringList endings = name.endsWith(u"-Mx"_s)      ? QStringList{u"M0"_s, u"M3"_s}
                                        : name.startsWith(u"QRVB"_s) ? QStringList{u"DIO"_s, u"CO"_s, u"EC"_s, u"PN"_s}
                                        : name.startsWith(u"QRVD"_s) ? QStringList{u"DIO"_s, u"LK"_s}
                                                                     : QStringList{u""_s};
            if (!controller.Int("INT_VAR"))
                Add(Controller, controller, WithEndings(QString(name).remove(u"-Mx"_s), endings));
        }
        for (const TKit& kit : fProducts.Kits)
            if (kit.Int("NUMMER") && !kit.Int("INT_VAR"))
                Add(Kit, kit,
                    WithEndings(kit.Text("MOUNT_NAME"),
                                kit.Int("_MOUNT_TYP") == 2 ? QStringList{u""_s, u"PU1"_s} : QStringList{u""_s}));
        // An entry of "for" is the beginning of a name and may cover several controllers; the
        // resistance is checked against the minimum of each. The row itself is written once,
        // without a component.
        for (const auto& row : fSource.Table("resistors", u"ohm watt for"_s)) {
            for (const QString& name : row.List("for"))
                for (const TValues& controller : fProducts.Controllers)
                    row.Check(
                        !controller.Text("CONT_NAME").startsWith(name) || row.Int("ohm") >= controller["R_MIN_CHOPPER"],
                        u"below the smallest resistance of %1"_s.arg(name));
            fCodes.Add({.Kind = Resistor, .Code = u"QHWA-XR1-%1-W%2"_s.arg(row.Int("ohm")).arg(row.Int("watt"))});
        }
    }

    // Three lengths and two buses give six rows for each package. Packages that differ in nothing
    // the code shows share part numbers, but each has its own rows, linked to its combination.
    void WritePackages(const std::vector<TPackage>& aPackages) {
        for (const auto& [combination, axis, drive] : aPackages) {
            // Only the first body of the axis is used, without its endings, and "%%" stays in the
            // code, so the stroke remains open.
            const QString body =
                AxisBodies(*axis).front().Code + ((*drive->Motor)["MASSE_BREM"] > 0 ? u"-ST-EB"_s : u"-ST-E"_s);
            for (const QString& length : {u"2.5"_s, u"5"_s, u"10"_s})
                for (const QString& bus : {u"DIO"_s, u"LK"_s})
                    fFile.AddRow("Alloc_Jqx",
                                 {combination, fCodes.Add({.Kind = Package,
                                                           .Component = axis,
                                                           .Code = u"%1-FL+%2E+C5%3"_s.arg(body, length, bus),
                                                           .CableLength = length})});
        }
    }

    // The rows of the pattern of each series, and of its drive package.
    void WritePatterns(const std::vector<TPackage>& aPackages) {
        // One pattern for each key: the first axis of a series supplies designation and texts,
        // later ones are skipped.
        QSet<QString> done;
        const auto write = [&](const TAxis& aAxis, const QString& aKey) {
            if (done.contains(aKey)) return;
            done.insert(aKey);
            const TSourceRow* found = nullptr;
            // A row with the key itself replaces "*" wherever it stands, while "*" counts only as
            // long as nothing was found.
            for (const auto& row : fSource.Table("patterns", u"key positions"_s))
                if (row.Text("key") == aKey || (row.Text("key") == u"*" && !found)) found = &row;
            Require(found, u"no pattern for %1"_s.arg(aKey));
            int position = 0;
            // Spaces separate positions, '|' the choices within one: "= A|B C" gives the key at
            // position 1, A and B at position 2 and C at position 3.
            for (const QString& codes : found->List("positions", ' ')) {
                ++position;
                for (const QString& code : codes.split('|'))
                    fFile.AddRow("ZD_PROPCODE",
                                 code == u"=" ? QVariantList{aKey, position, aKey, Designation(aAxis, aKey)}
                                              : QVariantList{aKey, position, code, PartText(*found, aAxis, code)});
            }
        };
        for (const TAxis& axis : fProducts.Axes)
            if (!axis.Series.isEmpty()) write(axis, axis.Series);
        // The suffix keeps these keys apart from the plain series, so a series with packages gets
        // a second pattern.
        for (const TPackage& package : aPackages) write(*package.Axis, package.Axis->Series + u"-JQX"_s);
    }

    // Leaves the collection emptied, so call it once, after the last code was added.
    std::vector<TOrderArticle> TakeArticles() { return std::move(fCodes.Articles); }

private:
    void Add(TKind aKind, const TValues& aComponent, const QStringList& aCodes) {
        for (const QString& code : aCodes) fCodes.Add({.Kind = aKind, .Component = &aComponent, .Code = code});
    }

    // The first fitting row wins, so rows for special designs must stand before general ones.
    // Without a row the single empty ending keeps the plain code; an empty list would suppress the
    // axis.
    QStringList Endings(const TAxis& aAxis) const {
        for (const auto& row : fSource.Table("endings", u"series drv design endings"_s))
            if (row.Text("series") == aAxis.Series && aAxis.DrvTyp.startsWith(row.Text("drv")) &&
                aAxis.DrvTyp.endsWith(row.Text("design")))
                return row.List("endings");
        return {u""_s};
    }

    // Axes of equal size and stroke share one row. Rows count from 1, so 0 means not written yet.
    // The reference stays valid during Add, which does not touch fGuideUnits.
    int GuideUnitRow(int aSize, int aStroke) {
        int& row = fGuideUnits[{aSize, aStroke}];
        if (!row) row = fCodes.Add({.Kind = GuideUnit, .Code = u"VCRA-%1-%%"_s.arg(aSize), .Stroke = aStroke});
        return row;
    }

    static QString Designation(const TAxis& aAxis, const QString& aKey) {
        static const QHash<QChar, QString> constructions{{'1', u"~GantryAxis"_s},
                                                         {'2', u"~aAxisCantilever"_s},
                                                         {'3', u"~DriveMiniSlide"_s},
                                                         {'4', u"~DriveElectroCylinder"_s},
                                                         {'9', u"~RotaryModule"_s}};
        return aKey.endsWith(u"-JQX") ? u"~JQX"_s : constructions[aAxis.DrvTyp[0]];
    }

    // Runs through the whole table, unlike Endings: the last fitting row wins.
    QString PartText(const TSourceRow& aPattern, const TAxis& aAxis, const QString& aCode) const {
        QString text;
        for (const auto& row : fSource.Table("parts", u"code series text"_s))
            if (row.Text("code") == aCode && (row.Text("series") == aAxis.Series || row.Text("series").isEmpty()))
                text = row.Text("text");  // the one for the series stands behind the general one
        aPattern.Check(!text.isEmpty(), u"code \"%1\" has no text"_s.arg(aCode));
        return text;
    }

    TProductFile& fFile;
    const TSourceTables& fSource;
    const TProducts& fProducts;
    TOrderCodes fCodes;
    QHash<QPair<int, int>, int> fGuideUnits;
};

}  // namespace

// Numbers must be read into aNumbers beforehand, or listed codes would get new ones. The articles
// point to axes and motors of the caller, which must live as long as they do.
std::vector<TOrderArticle> WriteOrderCodes(TProductFile& aFile, const TSourceTables& aSource,
                                           const TProducts& aProducts, const std::vector<TPackage>& aPackages,
                                           TNumbers& aNumbers) {
    TWriter writer(aFile, aSource, aProducts, aNumbers);
    writer.WriteAxes();
    writer.WriteMotors();
    writer.WriteOthers();
    writer.WritePackages(aPackages);
    writer.WritePatterns(aPackages);
    return writer.TakeArticles();
}
