#include "database/TSqlTranslator.h"

#include "core/Numbers.h"
#include "database/TDatabaseFunctions.h"
#include "support/TTestWorld.h"

namespace {

// "1|a;2|b"
QString Rows(IDataset_Intf& aDataset) {
    QStringList rows;
    for (aDataset.First(); !aDataset.GetEof(); aDataset.Next()) {
        QStringList row;
        for (const auto& field : aDataset.GetFields()) row.append(aDataset.Field_Get(field).GetAsString());
        rows.append(row.join(u'|'));
    }
    return rows.join(u';');
}

TEST(TSqlTranslator, GivesTheRowsThatTheOldTextMeans) {
    TTestWorld world;
    const struct {
        const char *Text, *Rows;
    } cases[] = {
        {"SELECT TOP 2 NUMMER_MOTDAT FROM MOTDAT WHERE MOT_TYP_MOTDAT = 1", "7;8"},
        {"SELECT COUNT(*) FROM (SELECT TOP 3 * FROM MOTDAT WHERE (MOT_TYP_MOTDAT = 1)) m;", "3"},
        {"SELECT 3 / 4, (1/4), 4.5/ 2, '1/4 TOP 3', \"ID_\"/8 FROM (SELECT 4 AS ID_) t",
         "0.75|0.25|2.25|1/4 TOP 3|0.5"},
        {"SELECT CONVERT(Replace('1-S-', '-S-', '5'), SQL_INTEGER) + 1, CONVERT('1.5', SQL_DOUBLE) + 1", "16|2.5"},
        {"SELECT COUNT(*) FROM MOTDAT WHERE NUMMER_MOTDAT IN (*)", "0"},
        {"SELECT UCASE('äb'), Concat('a', 5, 'b'), Cast('1.5' as SQL_DOUBLE) * 2, True, SUBSTRING('1234', 2, 1)",
         "ÄB|a5b|3|1|2"},
        {"SELECT COUNT(*) FROM MOTDAT WHERE MOT_NAME_MOTDAT LIKE 'wnkb%'", "0"},
        // patterns: open ends, none of them, OR and AND, three ways to quote, never with regard to case
        {"SELECT NUMMER_MOTDAT FROM MOTDAT WHERE CONTAINS(MOT_NAME_MOTDAT, [*-SB]) AND MOT_TYP_MOTDAT = 1",
         "8;10;12;14"},
        {"SELECT NUMMER_AXISDATA FROM ZD_AXISDATA WHERE CONTAINS(ZYL_NAME_AXISDATA, ['VYBC'])", "23;24"},
        {"SELECT COUNT(*) FROM ZD_AXISDATA WHERE CONTAINS(ZYL_NAME_AXISDATA, [VYB])", "0"},
        {"SELECT NUMMER_MOTDAT FROM MOTDAT WHERE CONTAINS(MOT_NAME_MOTDAT, [vmua* OR vpna* AND *B])", "19;20;22"},
        {"SELECT NUMMER_CONTROL FROM CONTROL WHERE NOT CONTAINS(CONT_NAME_CONTROL, \"*-AS-*\" ) AND "
         "NOT CONTAINS(CONT_NAME_CONTROL, 'Q*')",
         "14"},
    };
    const auto query = gDatabase->CreateQuery();
    for (const auto& [text, rows] : cases) {
        query->Query(QString::fromUtf8(text));
        EXPECT_EQ(Rows(*query), QString::fromUtf8(rows)) << text;
    }
    EXPECT_EQ(world.TakeErrors(), QStringList());
}

TEST(TSqlTranslator, FindsTheLargestAcceleration) {
    TTestWorld world;
    const auto query = gDatabase->CreateQuery();
    // The load's own inertia alone counts when it is very large.
    query->Query(
        "SELECT MAX(_SHAFTTORQUESPITZ_DRIVEDATA) AS Torque FROM ZD_DRIVEDATA WHERE NUMMER_DRIVEDATA IN (SELECT "
        "NUMMER_DRIVEDATA FROM ALLOC_ELK_Rot, ZD_DRIVEDATA WHERE MOT_NR_ALLOCELK = MOT_NR_DRIVEDATA AND "
        "GTR_NR_ALLOCELK = GTR_NR_DRIVEDATA AND CONTROL_NR_ALLOCELK = CONT_NR_DRIVEDATA)");
    const double torque = query->Field_Get("Torque").GetAsFloat();
    EXPECT_NEAR(TDatabaseFunctions::MaxAcceleration(1e6, 0, 0) * 1e6, torque, torque * 1e-6);
    EXPECT_EQ(world.TakeErrors(), QStringList());
}

TEST(TSqlTranslator, JoinsConditions) {
    const QStringList conditions{"a = 1", "", "b = 2"};
    const struct {
        const char *Header, *Text;
    } cases[] = {
        {"SELECT * FROM t", "SELECT * FROM t WHERE (( a = 1 ) AND ( b = 2 )) after tail"},
        {"SELECT * FROM t WHERE c = 3", "SELECT * FROM t WHERE c = 3 AND (( a = 1 ) AND ( b = 2 )) after tail"},
        {"SELECT (SELECT 1 FROM u WHERE x) FROM t",
         "SELECT (SELECT 1 FROM u WHERE x) FROM t WHERE (( a = 1 ) AND ( b = 2 )) after tail"},
        {"SELECT * FROM ( SELECT * FROM t WHERE c",
         "SELECT * FROM ( SELECT * FROM t WHERE c AND (( a = 1 ) AND ( b = 2 )) after tail"},
        {"SELECT 'WHERE' FROM t", "SELECT 'WHERE' FROM t WHERE (( a = 1 ) AND ( b = 2 )) after tail"},
    };
    for (const auto& [header, text] : cases) EXPECT_EQ(JoinSql(conditions, header, " after", " tail"), text);
    EXPECT_EQ(JoinSql({}, "SELECT 1", "", ""), "SELECT 1");
}

TEST(TSqlTranslator, ATextThatBreaksOffEndsAsItsError) {
    for (const char* end : {"[", "\"", "['", "", "("}) {
        const QString text = TranslateSql(QStringLiteral("SELECT * FROM t WHERE CONTAINS(a, ") + end);
        EXPECT_FALSE(text.endsWith(')')) << text.toStdString();
    }
}

TEST(TSqlTranslator, OutsideTextStaysAValue) {
    EXPECT_EQ(SqlNumber("2,5"), "2.5");
    EXPECT_EQ(SqlNumber("1 OR 1=1"), "-1");
    EXPECT_EQ(SqlNumberList({"4", "x); DROP TABLE t", "", "9"}), "4, 9");
    EXPECT_EQ(SqlNumberList({}), "-1");
    EXPECT_EQ(SqlText("it's"), "'it''s'");
}

}  // namespace
