#include "catalogue/BuildCatalogue.h"

#include <QDir>
#include <QSaveFile>
#include <filesystem>
#include "catalogue/Dictionary.h"
#include "catalogue/Ordering.h"

static const char* AllocationTable(const TAxis& aAxis) {
    const bool guided = !aAxis.DrvTyp.endsWith(u"00");
    if (aAxis.DrvTyp[0] == '1') return guided ? "ALLOC_ELK_GG" : "ALLOC_ELK_GNG";
    if (aAxis.DrvTyp[0] == '0' || aAxis.DrvTyp[0] == '9') return "ALLOC_ELK_Rot";
    return guided ? "ALLOC_ELK_CG" : "ALLOC_ELK_CNG";
}

// For load tests an axis comes again with other numbers and slightly other values.
static TAxis Copy(const TAxis& aAxis, int aCopy) {
    TAxis axis = aAxis;
    if (aCopy == 0) return axis;
    axis.Set("NUMMER", axis.Set("ZYL_NR", axis.Int("NUMMER") + 1000 * aCopy));
    axis.Set("SONDER_EXT", 'L' + QString::number(aCopy));
    for (const char* value :
         {"MAS_HOR", "MAS_VER", "F_NUTZ", "F_MAX_X", "M_MAX_K", "V_MAX_ACHS", "A_MAX_ZUL", "FY_MAX", "FZ_MAX", "MX_MAX",
          "MY_MAX", "MZ_MAX", "MASSE_KOLB_ACH", "MASSE_STAN_ACH", "_MASSE_KOLB_SUM", "_MASSE_STAN_SUM"})
        if (axis.Has(value)) axis.Set(value, axis[value] * (1 + 0.002 * aCopy));
    return axis;
}

// Gives those that are sold as drive package.
static std::vector<TPackage> WriteCombinations(TProductFile& aFile, const TProducts& aProducts, int aScale) {
    std::vector<TPackage> packages;
    int otherMechanics = 100000, combination = 0;
    for (int copy = 0; copy < aScale; ++copy) {
        const TAxis* last = nullptr;
        TAxis axis;
        for (const auto& [source, kit, drives] : aProducts.Mechanics) {
            if (copy > 0 && source->Series.isEmpty()) continue;
            const bool first = source != last;
            if (first) {
                last = source;
                axis = Copy(*source, copy);
                aFile.Add("ZD_AXISDATA", {&axis});
                aFile.Add("ZYLDAT", {&axis});
            }
            TValues number;  // queries of the axis list join the first row of an axis by the axis number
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
                aFile.AddRow(AllocationTable(axis), row);
                aFile.AddRow("ZylElkMaster", row);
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
    aFile.AddRow("ACHDAT", {1, 1.2});
}

void BuildCatalogue(const TCatalogueOptions& aOptions) {
    const TDictionary dictionary(aOptions.Sources);
    const TProducts products(TSourceTables(aOptions.Sources, QStringLiteral("products.txt")), aOptions.Only);
    const TSourceTables ordering(aOptions.Sources, QStringLiteral("ordering.txt"));
    const QString tables = aOptions.Out + QStringLiteral("/Tables");
    if (!QDir().mkpath(tables)) throw TSystem_Exception(QStringLiteral("%1 can't be created").arg(tables));
    const QString target = tables + QStringLiteral("/zd.add"), temporary = target + QStringLiteral(".new");
    QFile::remove(temporary);
    {
        TProductFile file(temporary);
        WriteProducts(file, products);
        const auto packages = WriteCombinations(file, products, aOptions.Scale);
        WriteAccessories(file, ordering, products, WriteOrderCodes(file, ordering, products, packages));
        file.Complete();
    }

    QSaveFile file(tables + QStringLiteral("/Language.dat"));
    if (!file.open(QIODevice::WriteOnly) || file.write(dictionary.LanguageDat()) < 0 || !file.commit())
        throw TSystem_Exception(QStringLiteral("%1 can't be written: %2").arg(file.fileName(), file.errorString()));
    std::error_code error;
    std::filesystem::rename(temporary.toStdU16String(), target.toStdU16String(), error);  // replaces in one step
    if (error) throw TSystem_Exception(QStringLiteral("%1 can't be replaced").arg(target));
}
