/*
 * Builds the product database and the files that go with it, and puts them in their places only
 * when all are written. The sources are read first, then products, combinations of axes and
 * drives, order codes, accessories, plain tables and pictures go into one database, which is
 * checked before anything is replaced. One number source passes through products, order codes and
 * accessories, so its additions are known only at the end. Until the final renames an exception
 * leaves the existing files alone, and a guard removes the unfinished ones.
 */
#include "catalogue/BuildCatalogue.h"

#include <QDir>
#include <QFile>
#include <QScopeGuard>
#include <filesystem>
#include "catalogue/Checks.h"
#include "catalogue/Ordering.h"
#include "catalogue/Pictures.h"
#include "database/TableDefinitions.h"

static const char* AllocationTable(const TAxis& aAxis) {
    // The last two characters "00" mean unguided: "1100" goes to ALLOC_ELK_GNG, "1111" to
    // ALLOC_ELK_GG and "4100" to ALLOC_ELK_CNG. For "0" and "9" in front the guide makes no
    // difference. CheckProductFile later compares the rows of these tables together with those of
    // ZylElkMaster.
    const bool guided = !aAxis.DrvTyp.endsWith(u"00");
    if (aAxis.DrvTyp[0] == '1') return guided ? "ALLOC_ELK_GG" : "ALLOC_ELK_GNG";
    if (aAxis.DrvTyp[0] == '0' || aAxis.DrvTyp[0] == '9') return "ALLOC_ELK_Rot";
    return guided ? "ALLOC_ELK_CG" : "ALLOC_ELK_CNG";
}

// For load tests an axis comes again with other numbers and slightly other values.
static TAxis Copy(const TAxis& aAxis, int aCopy) {
    TAxis axis = aAxis;
    if (aCopy == 0) return axis;
    // Both fields get the same new number: axis 12 becomes 2012 in copy 2. The copies stay apart
    // while the original numbers are below 1000. The rule on missing order codes looks at axes 1
    // to 999 only, so copies need none.
    axis.Set("NUMMER", axis.Set("ZYL_NR", axis.Int("NUMMER") + 1000 * aCopy));
    axis.Set("SONDER_EXT", 'L' + QString::number(aCopy));
    // Copy 5 multiplies these values by 1.01. Values that the axis lacks are passed over and not
    // created.
    for (const char* value :
         {"MAS_HOR", "MAS_VER", "F_NUTZ", "F_MAX_X", "M_MAX_K", "V_MAX_ACHS", "A_MAX_ZUL", "FY_MAX", "FZ_MAX", "MX_MAX",
          "MY_MAX", "MZ_MAX", "MASSE_KOLB_ACH", "MASSE_STAN_ACH", "_MASSE_KOLB_SUM", "_MASSE_STAN_SUM"})
        if (axis.Has(value)) axis.Set(value, axis[value] * (1 + 0.002 * aCopy));
    return axis;
}

// Gives those that are sold as drive package.
static std::vector<TPackage> WriteCombinations(TProductFile& aFile, const TProducts& aProducts, int aScale) {
    // Neighbouring mechanics with the same source are the kits of one axis, whose own rows are
    // written once, at the first of them. Mechanics must therefore be grouped by axis: one that
    // came back later would be written twice and break the rule of unique numbers.
    std::vector<TPackage> packages;
    // Further mechanics count from 100001, above the axis numbers that first rows use.
    // Combinations count from 1 through all copies, so their numbers never repeat.
    int otherMechanics = 100000, combination = 0;
    TValues screwData;  // all axes share the one row of ACHDAT
    screwData.Set("ACHS_DB", 1);
    for (int copy = 0; copy < aScale; ++copy) {
        // Reset for each copy, so that its first mechanic begins a new axis even if the source is
        // the one that ended the copy before.
        const TAxis* last = nullptr;
        TAxis axis;
        for (const auto& [source, kit, drives] : aProducts.Mechanics) {
            // Axes without a series are written only once, in the unchanged round 0.
            if (copy > 0 && source->Series.isEmpty()) continue;
            const bool first = source != last;
            if (first) {
                last = source;
                axis = Copy(*source, copy);
                aFile.Add("ZD_AXISDATA", {&axis});
                aFile.Add("ZYLDAT", {&axis, &screwData});
            }
            TValues number;  // queries of the axis list join the first row of an axis by the axis number
            // Axis 12 with three kits gets the numbers 12, 100001 and 100002 if it is the first
            // axis with several kits.
            number.Set("NUMMER", first ? axis.Int("NUMMER") : ++otherMechanics);
            aFile.Add("ZD_MECHDATA", {&number, &axis, kit, kit->Coupling});
            for (const TDrive* drive : drives) {
                const QVariantList row{++combination,
                                       axis.Int("NUMMER"),
                                       kit->Int("NUMMER"),
                                       drive->Int("MOT_NR"),
                                       drive->Int("CONT_NR"),
                                       drive->Int("GTR_NR"),
                                       axis.Int("_RANG") + drive->Int("_RANG"),
                                       (*drive)["_FI_RATIO_LIN"]};
                // The same row goes into both tables, since the check on ZylElkMaster compares the
                // counts.
                aFile.AddRow(AllocationTable(axis), row);
                aFile.AddRow("ZylElkMaster", row);
                // Both sides must have the preference 20, and load test copies never count. The
                // package gets source and not axis, because axis is a local copy that the next
                // source overwrites.
                if (copy == 0 && axis.Int("_PREFERENCE") == 20 && drive->Int("_PREFERENCE") == 20)
                    packages.push_back({combination, source, drive});
            }
        }
    }
    return packages;
}

static void WriteProducts(TProductFile& aFile, const TProducts& aProducts) {
    for (const auto& drive : aProducts.Drives)
        aFile.Add("ZD_DRIVEDATA", {&drive, drive.Motor, drive.Controller, drive.Gear});
    for (const auto& motor : aProducts.Motors) aFile.Add("MOTDAT", {&motor});
    for (const auto& gear : aProducts.Gears) aFile.Add("GTRDAT", {&gear});
    for (const auto& controller : aProducts.Controllers) aFile.Add("CONTROL", {&controller});
    for (const auto& kit : aProducts.Kits) aFile.Add("MOUNTING", {&kit});
    for (const auto& coupling : aProducts.Couplings) aFile.Add("KUPDAT", {&coupling});
    // The one row that ACHS_DB = 1 in WriteCombinations points to. The checks reject axes whose
    // ACHS_DB has no row here.
    aFile.AddRow("ACHDAT", {1, 1.2});
}

// tables.tsv: product tables as they are
static void WriteTables(TProductFile& aFile, const QString& aSources) {
    const QString name = QStringLiteral("tables.tsv");
    const TTableDefinition* table = nullptr;
    bool isHeader = false;
    // A line "@name" chooses the table, the next line must repeat its column names in the defined
    // order, and the lines after it are rows. A table with nothing but its header adds no rows.
    for (const auto& [number, text] : ReadSourceLines(aSources, name)) {
        const auto check = [&, line = number](bool aCondition, const QString& aText) {
            if (!aCondition) throw TSource_Exception(name, line, aText);
        };
        if (text.startsWith('@')) {
            table = FindTableDefinition(text.mid(1));
            check(table, QStringLiteral("table \"%1\" is unknown").arg(text.mid(1)));
            isHeader = true;
            continue;
        }
        // Stops text that comes before the first "@" line, while table is still null.
        check(table, QStringLiteral("a table begins with \"@\" and its name"));
        const QStringList texts = text.split('\t');
        // Must come before the loop, which uses the same index for the texts and the defined
        // columns.
        check(texts.size() == table->Columns.size(), QStringLiteral("%1 columns expected").arg(table->Columns.size()));
        QVariantList row;
        for (int i = 0; i < texts.size(); ++i) {
            if (isHeader)
                check(texts[i] == table->Columns[i].Name, QStringLiteral("column \"%1\" is unknown").arg(texts[i]));
            // An empty field becomes null in columns of numbers, but stays an empty text in TEXT
            // columns.
            row.append(texts[i].isEmpty() && table->Columns[i].Type != u"TEXT" ? QVariant() : texts[i]);
        }
        if (!isHeader) aFile.AddRow(table->Name.toLatin1().constData(), row);
        isHeader = false;
    }
}

// The series by kind for the program's information window, which translates the headings.
static QByteArray SupportedComponents(const TProducts& aProducts) {
    // Each list begins with its heading, and the index given to add is the position here. Series
    // follow once each, in the order of the products.
    QStringList kinds[] = {{QStringLiteral("~Actuators")},
                           {QStringLiteral("~RotaryModule")},
                           {QStringLiteral("~Motors")},
                           {QStringLiteral("~Gear")},
                           {QStringLiteral("~Controller")}};
    const auto add = [&](int aKind, const QString& aSeries) {
        if (!aSeries.isEmpty() && !kinds[aKind].contains(aSeries)) kinds[aKind].append(aSeries);
    };
    for (const TAxis& axis : aProducts.Axes) add(axis.DrvTyp[0] == '9' ? 1 : 0, axis.Series);
    for (const TMotor& motor : aProducts.Motors) add(2, motor.Series);
    for (const TGear& gear : aProducts.Gears) add(3, gear.Series);
    for (const TValues& controller : aProducts.Controllers) add(4, controller.Text("CONT_NAME_SHORT"));
    QStringList parts;
    // Each block ends with a line break and the join adds another, which gives an empty line
    // between the blocks.
    for (const QStringList& kind : kinds) parts.append(kind.join('\n') + '\n');
    return parts.join('\n').toUtf8();
}

QStringList BuildCatalogue(const TCatalogueOptions& aOptions) {
    const auto source = [&](const char* aFile) { return TSourceTables(aOptions.Sources, QLatin1StringView(aFile)); };
    const TDictionary dictionary(aOptions.Sources);
    TNumbers numbers;
    if (aOptions.Only.isEmpty()) numbers.Read(source("numbers.txt"));  // a part of the range has its own
    const TProducts products(source("products.txt"), aOptions.Only, numbers);
    const TSourceTables ordering = source("ordering.txt");
    const QDir out(aOptions.Out);
    if (!out.mkpath(QStringLiteral("Tables")) || !out.mkpath(QStringLiteral("Help")))
        throw TSystem_Exception(QStringLiteral("%1 can't be written").arg(aOptions.Out));

    // everything lies beside its place until all of it is complete
    QStringList files;
    // Declared after files, so it runs before that list is destroyed. After a complete run the
    // ".new" files have been renamed and there is nothing left to remove.
    const auto cleaner = qScopeGuard([&] {
        for (const QString& file : files) QFile::remove(file + QStringLiteral(".new"));
    });
    // Remembers the final name for the guard and the renames, but returns the name to write to.
    const auto next = [&](const char* aName) {
        files.append(out.filePath(QLatin1StringView(aName)));
        return files.last() + QStringLiteral(".new");
    };
    const QString database = next("Tables/zd.add");
    // A database left by an interrupted run would otherwise be opened with its old contents.
    QFile::remove(database);
    {
        // The block ends the life of the file object before its file is renamed, which Windows
        // refuses while a file is open.
        TProductFile file(database);
        WriteProducts(file, products);
        const auto packages = WriteCombinations(file, products, aOptions.Scale);
        // WriteOrderCodes runs first, as its result is an argument: the accessories are matched
        // against the articles it gives.
        WriteAccessories(file, ordering, products, WriteOrderCodes(file, ordering, products, packages, numbers),
                         numbers);
        WriteTables(file, aOptions.Sources);
        WritePictures(file, source("pictures.txt"));
        file.Complete();
        CheckProductFile(file, dictionary);
    }
    for (const auto& [name, content] : {std::pair("Tables/Language.dat", dictionary.LanguageDat()),
                                        std::pair("Help/SupportedComponents.txt", SupportedComponents(products)),
                                        std::pair("Help/NewProducts.png", NewProductsPicture())}) {
        QFile file(next(name));
        // Flushing here brings a full disk to light while the error can still be raised; on
        // closing it would be lost.
        if (!file.open(QIODevice::WriteOnly) || file.write(content) != content.size() || !file.flush())
            throw TSystem_Exception(QStringLiteral("%1 can't be written: %2").arg(file.fileName(), file.errorString()));
    }
    for (const QString& file : files) {
        std::error_code error;
        // Replaces an existing file, which QFile::rename refuses to do. The UTF-16 text keeps
        // folder names beyond ASCII intact on every platform.
        std::filesystem::rename((file + QStringLiteral(".new")).toStdU16String(), file.toStdU16String(), error);
        if (error) throw TSystem_Exception(QStringLiteral("%1 can't be replaced").arg(file));
    }
    // With a part of the range the numbers were not read from numbers.txt, so the additions would
    // say nothing about what it lacks.
    return aOptions.Only.isEmpty() ? numbers.Added() : QStringList();
}
