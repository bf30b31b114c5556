#include "catalogue/BuildCatalogue.h"

#include <gtest/gtest.h>

#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include "core/Exceptions.h"
#include "database/TSqlite.h"

namespace {

QByteArray ReadAll(const QString& aFile) {
    QFile file(aFile);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

int Count(const QTemporaryDir& aFolder, const char* aSql) {
    TSqlite file(aFolder.filePath("Tables/zd.add"), TSqlite::TMode::ReadOnly);
    TStatement count(file, QString::fromLatin1(aSql));
    return count.Step() ? int(count.Int(0)) : -1;
}

TEST(Catalogue, HoldsTheWholeRangeAndIsTheSameEveryTime) {
    const QTemporaryDir first, second;
    BuildCatalogue({.Out = first.path()});
    BuildCatalogue({.Out = second.path()});
    for (const char* name :
         {"Tables/zd.add", "Tables/Language.dat", "Help/SupportedComponents.txt", "Help/NewProducts.png"}) {
        EXPECT_FALSE(ReadAll(first.filePath(name)).isEmpty()) << name;
        EXPECT_TRUE(ReadAll(first.filePath(name)) == ReadAll(second.filePath(name))) << name;
    }
    const struct {
        const char* Sql;
        int Expected;
    } counts[] = {
        {"SELECT COUNT(*) FROM ZD_AXISDATA WHERE NUMMER_AXISDATA > 0", 250},
        {"SELECT COUNT(*) FROM MOTDAT", 74},
        {"SELECT COUNT(*) FROM GTRDAT WHERE NUMMER_GTRDAT > 0", 28},
        {"SELECT COUNT(*) FROM CONTROL", 17},
        {"SELECT COUNT(*) FROM ZylElkMaster", 38060},
        {"SELECT COUNT(*) FROM Alloc_Jqx", 28 * 6},
    };
    for (const auto& [sql, expected] : counts) EXPECT_EQ(expected, Count(first, sql)) << sql;
}

TEST(Catalogue, KeepsNamedArticlesAndRepeatsAxesForLoadTests) {
    const QStringList only{"VMUA-30", "VRZ-80", "WNKA-ST-57", "VMUA-ST-30"};
    const QTemporaryDir once, thrice;
    BuildCatalogue({.Out = once.path(), .Only = only});
    BuildCatalogue({.Out = thrice.path(), .Only = only, .Scale = 3});
    EXPECT_EQ(
        0, Count(once, "SELECT COUNT(*) FROM ZD_AXISDATA WHERE ZYL_NAME_AXISDATA NOT IN ('VMUA', 'VRZ', '$$$-None')"));
    EXPECT_EQ(0, Count(once, "SELECT COUNT(*) FROM CONTROL WHERE CONT_NAME_CONTROL LIKE 'QRVA%'"));  // AC only
    const char* const withAxis = "SELECT COUNT(*) FROM ZylElkMaster WHERE ZYL_NR_ALLOCELK > 0";
    EXPECT_GT(Count(once, withAxis), 100);
    EXPECT_EQ(3 * Count(once, withAxis), Count(thrice, withAxis));
    EXPECT_THROW(BuildCatalogue({.Out = once.path(), .Only = {"VRZ-81"}}), TAKyrelException);
}

// A faulty source ends the run with file and line, and what was there before stays.
TEST(Catalogue, RefusesBadSources) {
    const struct {
        const char *File, *Text, *Changed, *Error;
    } cases[] = {
        {"texts.tsv", "AxisDesign\t", "axis\t", "\"axis\" stands already in line "},
        {"texts.tsv", "AxisDesign\t", "12\t", "\"12\" can't be a key"},
        {"texts.tsv", "AxisDesign\t", "AxisDesign\t~", "a text must not hold \"~\""},
        {"texts.tsv", "~Axis ~Size\t", "~Axis ~Sizes\t", "\"Sizes\" is unknown"},
        {"products.txt", "KJT    11  25,32", "KJT    17  25,32", "drv \"17\" is unknown"},
        {"products.txt", "series drv size ratio state", "series drv size i state",
         "columns expected: series drv size ratio"},
        {"products.txt", "WNKB-AS 2   40  S LS   0.18", "WNKB-AS 2   40  S LS   0.08", "MN <= M0 <= Mp must hold"},
        {"ordering.txt", "VYBA   -   1", "VYBX   -   1", "series \"VYBX\" is unknown"},
        {"numbers.txt", "axis 2 ", "axis 1 KJT-25-1100-0P-0\naxis 2 ", "this code has a number already"},
        {"tables.tsv", "Selected_LANG", "Selected", "column \"Selected\" is unknown"},
    };
    const QTemporaryDir out;
    QDir(out.path()).mkdir("Tables");
    QFile old(out.filePath("Tables/zd.add"));
    ASSERT_TRUE(old.open(QIODevice::WriteOnly) && old.write("old") == 3);
    old.close();
    for (const auto& [name, text, changed, error] : cases) {
        const QTemporaryDir sources;
        for (const QString& source : QDir(":/catalogue").entryList())
            QFile::copy(":/catalogue/" + source, sources.filePath(source));
        QByteArray content = ReadAll(sources.filePath(name));
        const auto place = content.indexOf(text);
        ASSERT_GE(place, 0) << text;
        const QByteArray line = name + (':' + QByteArray::number(content.left(place).count('\n') + 1)) + ": ";
        QFile::remove(sources.filePath(name));
        QFile file(sources.filePath(name));
        ASSERT_TRUE(file.open(QIODevice::WriteOnly) && file.write(content.replace(text, changed)) > 0);
        file.close();
        try {
            BuildCatalogue({.Out = out.path(), .Sources = sources.path()});
            ADD_FAILURE() << "accepted: " << changed;
        } catch (const TAKyrelException& raised) {
            EXPECT_TRUE(QByteArray(raised.what()).startsWith(line + error)) << raised.what();
        }
        EXPECT_EQ("old", ReadAll(out.filePath("Tables/zd.add")));
        EXPECT_EQ(QStringList("zd.add"), QDir(out.filePath("Tables")).entryList(QDir::Files));
    }
}

}  // namespace
