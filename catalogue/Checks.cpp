/*
 * Tests the complete product file with SQL queries and raises an exception at the first row that
 * one of them returns. Fixed rules come first, then rules derived from the table definitions, such
 * as unique numbers and known text keys, and at last the picture filters, which are run on a
 * temporary result table. Nearly all of this goes through one helper, so a query must select the
 * offending rows, and an empty result means that the rule is kept.
 */
#include "catalogue/Checks.h"

#include "core/Exceptions.h"
#include "database/TableDefinitions.h"

using namespace Qt::StringLiterals;

// Each select gives the rows that break the rule.
static const struct {
    // Rule is the text for the message, and the columns of the first row found are added to it, so
    // a select should name the offender. Sql must have neither a limit nor a semicolon at its end,
    // because Check appends its own limit. The rule on part numbers joins its sources with UNION,
    // which drops equal pairs: one number with one code in fifty rows counts once, while the same
    // number with two codes stays as two rows and is reported.
    const char *Rule, *Sql;
} Rules[] = {
    {"ZD_MECHDATA: one row for axis and kit",
     "SELECT ZYL_NR_MECHDATA, MOUNT_NR_MECHDATA FROM ZD_MECHDATA GROUP BY 1, 2 HAVING COUNT(*) > 1"},
    {"ZD_DRIVEDATA: one row for motor, controller and gear unit",
     "SELECT MOT_NR_DRIVEDATA, CONT_NR_DRIVEDATA, GTR_NR_DRIVEDATA FROM ZD_DRIVEDATA GROUP BY 1, 2, 3 HAVING COUNT(*) "
     "> 1"},
    {"SAP_QUZAR: a component has each order code and stroke once",
     "SELECT TYPECODE_SAPQUZAR, ST_HUB_SAPQUZAR FROM SAP_QUZAR GROUP BY QUZAR_TAB_SAPQUZAR, QUZAR_DB_SAPQUZAR, 1, 2 "
     "HAVING COUNT(*) > 1"},
    {"part numbers: one article for each",
     "SELECT N FROM (SELECT TEILE_NR_SAPQUZAR AS N, TYPECODE_SAPQUZAR || ' ' || ST_HUB_SAPQUZAR AS A FROM SAP_QUZAR "
     "UNION SELECT ACC_PARTNR_ACC, TYPE_ACC FROM ZD_ACCESSORIES UNION SELECT PARTNO_, OrderCode_ FROM ZD_CONNPARTS) "
     "GROUP BY N HAVING COUNT(*) > 1"},
    {"part numbers: one for each article",
     "SELECT TYPECODE_SAPQUZAR, ST_HUB_SAPQUZAR FROM SAP_QUZAR GROUP BY 1, 2 HAVING COUNT(DISTINCT TEILE_NR_SAPQUZAR) "
     "> 1"},
    {"ZylElkMaster: axis and kit stand in ZD_MECHDATA",
     "SELECT NUMMER_ALLOCELK FROM ZylElkMaster WHERE NOT EXISTS (SELECT 1 FROM ZD_MECHDATA "
     "WHERE ZYL_NR_MECHDATA = ZYL_NR_ALLOCELK AND MOUNT_NR_MECHDATA = MOUNT_NR_ALLOCELK)"},
    {"ZylElkMaster: motor, controller and gear unit stand in ZD_DRIVEDATA",
     "SELECT NUMMER_ALLOCELK FROM ZylElkMaster WHERE NOT EXISTS (SELECT 1 FROM ZD_DRIVEDATA WHERE "
     "MOT_NR_DRIVEDATA = MOT_NR_ALLOCELK AND CONT_NR_DRIVEDATA = CONTROL_NR_ALLOCELK AND GTR_NR_DRIVEDATA = "
     "GTR_NR_ALLOCELK)"},
    {"ZylElkMaster: holds what the allocation tables hold",
     "SELECT A, M FROM (SELECT (SELECT COUNT(*) FROM ZylElkMaster) AS M, (SELECT COUNT(*) FROM ALLOC_ELK_GG) + "
     "(SELECT COUNT(*) FROM ALLOC_ELK_GNG) + (SELECT COUNT(*) FROM ALLOC_ELK_CG) + (SELECT COUNT(*) FROM "
     "ALLOC_ELK_CNG) + "
     "(SELECT COUNT(*) FROM ALLOC_ELK_Rot) AS A) WHERE A <> M"},
    {"ZD_AXISDATA, ZYLDAT: the axes of ZD_MECHDATA",
     "SELECT ZYL_NR_MECHDATA FROM ZD_MECHDATA WHERE ZYL_NR_MECHDATA NOT IN (SELECT NUMMER_AXISDATA FROM ZD_AXISDATA) "
     "OR ZYL_NR_MECHDATA NOT IN (SELECT NUMMER_ZYLDAT FROM ZYLDAT WHERE ACHS_DB_ZYLDAT IN (SELECT NUMMER_ACHDAT FROM "
     "ACHDAT)) "
     "UNION SELECT NUMMER_AXISDATA FROM ZD_AXISDATA WHERE NUMMER_AXISDATA NOT IN (SELECT ZYL_NR_MECHDATA FROM "
     "ZD_MECHDATA)"},
    {"MOUNTING, KUPDAT: the kits and couplings of ZD_MECHDATA",
     "SELECT NUMMER_MOUNTING FROM MOUNTING WHERE NUMMER_MOUNTING NOT IN (SELECT MOUNT_NR_MECHDATA FROM ZD_MECHDATA) "
     "OR KUPP_NR_MOUNTING NOT IN (SELECT NUMMER_KUPDAT FROM KUPDAT) UNION "
     "SELECT MOUNT_NR_MECHDATA FROM ZD_MECHDATA WHERE MOUNT_NR_MECHDATA NOT IN (SELECT NUMMER_MOUNTING FROM MOUNTING)"},
    {"MOTDAT, CONTROL, GTRDAT: the parts of ZD_DRIVEDATA",
     "SELECT NUMMER_DRIVEDATA FROM ZD_DRIVEDATA WHERE MOT_NR_DRIVEDATA NOT IN (SELECT NUMMER_MOTDAT FROM MOTDAT) "
     "OR CONT_NR_DRIVEDATA NOT IN (SELECT NUMMER_CONTROL FROM CONTROL) OR GTR_NR_DRIVEDATA NOT IN (SELECT "
     "NUMMER_GTRDAT FROM GTRDAT)"},
    {"ZD_MECHDATA: values that formulas divide by or compare with are above 0",
     "SELECT NUMMER_MECHDATA FROM ZD_MECHDATA WHERE MIN(VPNB_I_MECHDATA, _RADIUS_MOM_MECHDATA, S2_KNICK_MECHDATA, "
     "F_NUTZ_MECHDATA, M_MAX_K_MECHDATA) <= 0 OR (DRV_TYP_MECHDATA < '5' AND DRV_TYP_MECHDATA <> '0' AND "
     "MIN(FZ_MAX_MECHDATA, MX_MAX_MECHDATA, MY_MAX_MECHDATA, MZ_MAX_MECHDATA) <= 0)"},
    {"ZD_DRIVEDATA: values that formulas divide by or compare with are above 0",
     "SELECT NUMMER_DRIVEDATA FROM ZD_DRIVEDATA WHERE MIN(GTR_I_DRIVEDATA, _J_MOTOR_DRIVEDATA, "
     "_SHAFTTORQUESTIL_DRIVEDATA) <= 0"},
    {"SAP_QUZAR: an order code for every component that is not built in",
     "SELECT K, N FROM (SELECT 1 AS K, NUMMER_AXISDATA AS N FROM ZD_AXISDATA WHERE NUMMER_AXISDATA BETWEEN 1 AND 999 "
     "UNION SELECT 9, NUMMER_MOTDAT FROM MOTDAT WHERE INT_VAR_MOTDAT = 0 "
     "UNION SELECT 10, NUMMER_GTRDAT FROM GTRDAT WHERE INT_VAR_GTRDAT = 0 AND NUMMER_GTRDAT > 0 "
     "UNION SELECT 15, NUMMER_CONTROL FROM CONTROL WHERE INT_VAR_CONTROL = 0 "
     "UNION SELECT 25, NUMMER_MOUNTING FROM MOUNTING WHERE INT_VAR_MOUNTING = 0 AND NUMMER_MOUNTING > 0) "
     "WHERE NOT EXISTS (SELECT 1 FROM SAP_QUZAR WHERE QUZAR_TAB_SAPQUZAR = K AND QUZAR_DB_SAPQUZAR = N)"},
    {"SAP_QUZAR: axis codes hold the marks of options only where they mean them",
     "SELECT TYPECODE_SAPQUZAR FROM (SELECT TYPECODE_SAPQUZAR, replace(replace(replace(replace(TYPECODE_SAPQUZAR || "
     "'-', "
     "'-P0-', '--'), '-PU1-', '-'), '-PU2-', '-'), '-F1-', '-') AS T FROM SAP_QUZAR WHERE QUZAR_TAB_SAPQUZAR IN (1, "
     "70)) "
     "WHERE T LIKE '%P0%' OR T LIKE '%P3%' OR T LIKE '%F1%' OR T LIKE '%PU1%' OR T LIKE '%PU2%' OR T LIKE '%S1%' "
     "OR instr(T, '__')"},
    {"SAP_QUZAR: the braking resistors 9000001 to 9000010 with a resistance from character 10",
     "WITH N(X) AS (SELECT 9000001 UNION ALL SELECT X + 1 FROM N WHERE X < 9000010) SELECT X FROM N WHERE NOT EXISTS "
     "(SELECT 1 FROM SAP_QUZAR WHERE TEILE_NR_SAPQUZAR = X AND CAST(substr(TYPECODE_SAPQUZAR, 10) AS INTEGER) > 0)"},
    {"ZD_ACCESSORIES: clamping element 8700001 for the large parallel kits",
     "SELECT MOUNT_NAME_MOUNTING FROM MOUNTING WHERE (MOUNT_NAME_MOUNTING LIKE '%-110%' OR MOUNT_NAME_MOUNTING LIKE "
     "'%-145%') "
     "AND NOT EXISTS (SELECT 1 FROM ZD_ACCESSORIES WHERE ACC_PARTNR_ACC = '8700001')"},
    {"ZD_ACCESSORIES: fieldbus adapters and connectors of the controllers",
     "SELECT T FROM (SELECT 'QTLN-EP' AS T, 'QRVA%' AS C UNION SELECT 'QTLN-DN', 'QRVA%' UNION SELECT 'QTLN-EC', "
     "'QRVA%' "
     "UNION SELECT 'QTLN-PB', 'QRVA%' UNION SELECT 'QTLN-PN', 'QRVA%' UNION SELECT 'WOXT-D', 'QRVB-AS%' "
     "UNION SELECT 'WOXT-P3-D', 'QRVB-AS%') WHERE EXISTS (SELECT 1 FROM CONTROL WHERE CONT_NAME_CONTROL LIKE C) "
     "AND NOT EXISTS (SELECT 1 FROM ZD_ACCESSORIES WHERE TYPE_ACC = T)"},
    {"ZD_DRVTYP_TRANSLATION: one text for each guide code",
     "SELECT DISTINCT DRV_TYP_AXISDATA FROM ZD_AXISDATA WHERE NUMMER_AXISDATA > 0 AND "
     "(SELECT COUNT(*) FROM ZD_DRVTYP_TRANSLATION WHERE DRV_TYP = substr(DRV_TYP_AXISDATA, 3)) <> 1"},
};

static void Check(TProductFile& aFile, const QString& aRule, const QString& aSql) {
    // In a query made of several selects with UNION the limit applies to the whole result. One row
    // is enough, as the first case ends the check. Both texts go into a single arg call, so a "%1"
    // inside the rule or the data is not replaced in its turn.
    if (const auto rows = aFile.Select(aSql + u" LIMIT 1"_s); !rows.empty())
        throw TAKyrelException(
            u"The product data breaks a rule. %1. First case: %2"_s.arg(aRule, rows[0].join(u", "_s)));
}

// Every product of the catalogue has a picture, and the filters run on the result table.
static void CheckPictures(TProductFile& aFile) {
    // As a temporary table it belongs to the connection and never gets into the product file. Its
    // columns come from the same definition as the program's result table, so the filters find the
    // names they use.
    aFile.Execute(
        FindTableDefinition(u"Zd_Result"_s)->CreateTableSql().replace(u"CREATE TABLE"_s, u"CREATE TEMP TABLE"_s));
    // Table holds the picture filters, Name is the expression that shows the product in the
    // message, and Fill is the rest of the INSERT that puts the products into the result table.
    // Motors get CTL_MODE_ = 1 as well, and other columns not listed keep their defaults.
    const struct {
        const char *Table, *Name, *Fill;
    } tables[] = {
        {"ZD_IMGAXIS", "ZYL_NAME_MECHDATA || ' ' || DRV_TYP_MECHDATA",
         "(ZYL_NAME_MECHDATA, DRV_TYP_MECHDATA) SELECT DISTINCT ZYL_NAME_AXISDATA, DRV_TYP_AXISDATA FROM ZD_AXISDATA "
         "WHERE NUMMER_AXISDATA > 0"},
        {"ZD_IMGMOTOR", "MOT_NAME_MOTDAT",
         "(MOT_NAME_MOTDAT, MOT_TYP_MOTDAT, CTL_MODE_) SELECT MOT_NAME_MOTDAT, MOT_TYP_MOTDAT, 1 FROM MOTDAT"},
        {"ZD_IMGCONTROL", "CONT_NAME_CONTROL", "(CONT_NAME_CONTROL) SELECT CONT_NAME_CONTROL FROM CONTROL"},
    };
    for (const auto& [table, name, fill] : tables) {
        // The rows of the picture table before would otherwise be tested with the wrong filters.
        aFile.Execute(u"DELETE FROM Zd_Result"_s);
        aFile.Execute(u"INSERT INTO Zd_Result "_s + QLatin1StringView(fill));
        QStringList filters;
        // The brackets keep an OR inside one filter from mixing with the others: "a OR b" and "c"
        // become "(a OR b) OR (c)". A table needs at least one filter, since an empty list would
        // leave "NOT ()", which is no valid SQL.
        for (const QStringList& row : aFile.Select(u"SELECT Filter_ FROM %1"_s.arg(QLatin1StringView(table))))
            filters.append('(' + row[0] + ')');
        // Name and filters are filled in by one arg call, because a filter may itself contain "%"
        // and a digit, as in LIKE '%1'.
        Check(aFile, QLatin1StringView(table) + u": a picture for every product"_s,
              u"SELECT %1 FROM Zd_Result WHERE NOT (%2)"_s.arg(QLatin1StringView(name), filters.join(u" OR "_s)));
    }
}

void CheckProductFile(TProductFile& aFile, const TDictionary& aDictionary) {
    // Some rules depend on how other code numbers things. Axes need an order code only from 1 to
    // 999, which leaves out the copies for load tests, numbered from 1000 upwards. The rule on
    // option marks first adds "-" to the code, so that a mark at the end is removed like one in
    // the middle: "X-F1" becomes "X-F1-" and then "X-", which holds no mark any more, while "XF1"
    // still does and is reported.
    for (const auto& [rule, sql] : Rules) Check(aFile, QString::fromUtf8(rule), QString::fromUtf8(sql));
    for (const auto& table : TableDefinitions()) {
        // Definitions also exist for tables of other files, which can't be queried here.
        if (table.File != TTableFile::Product) continue;
        const QString number = table.Columns[0].Name;
        // Only a first column whose name begins with NUMMER is taken as the row's own number.
        // Elsewhere the first column may repeat, as the part number does in ZD_CONNPARTS, where
        // one cable has a row for each series.
        if (number.startsWith(u"NUMMER"))
            Check(aFile, table.Name + u": numbers are unique"_s,
                  u"SELECT %1 FROM %2 GROUP BY 1 HAVING COUNT(*) > 1"_s.arg(number, table.Name));
        // Texts with "~" are translated by the program, so each key in them must be in the
        // dictionary. DISTINCT saves looking up the same text for thousands of rows. The pattern
        // '%~%' survives arg, which replaces "%" only in front of a digit. The column
        // id_PROPCODEID may hold "~" without a key that is known.
        for (const auto& column : table.Columns) {
            if (column.Type != u"TEXT") continue;
            for (const QStringList& row : aFile.Select(
                     u"SELECT DISTINCT %1 FROM %2 WHERE %1 LIKE '%~%'"_s.arg(QuotedName(column.Name), table.Name)))
                if (const QString key = aDictionary.MissingKey(row[0]);
                    !key.isEmpty() && column.Name != u"id_PROPCODEID")
                    throw TAKyrelException(u"%1: texts.tsv lacks the text \"%2\""_s.arg(table.Name, key));
        }
    }
    // Comes last, after the rules above have confirmed the product tables from which it fills the
    // result table.
    CheckPictures(aFile);
}
