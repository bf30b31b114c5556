#include "core/ITranslateEngine.h"
#include "core/Verbatim.h"

#include <gtest/gtest.h>

#include <QDir>
#include <QFile>
#include <QTemporaryDir>

namespace {

class Translation : public testing::Test {
protected:
    void SetUp() override {
        QFile file(fFolder.filePath("Tables/Language.dat"));
        ASSERT_TRUE(QDir(fFolder.path()).mkdir("Tables") && file.open(QIODevice::WriteOnly));
        file.write(
            "~\tDE\tENGB\n"
            "# a remark\n\n"
            "Motor\tMotor\tmotor\n"
            "Details\tEinzelheiten\tdetails\n"
            "SystemData\tSystemdaten\tsystem data\n"
            "58_Density\tDichte\tdensity\n"
            "max\tmax\tat most\n"
            "KF-GK_Abbr\tKF-GK\tBG\n"
            "HelpJQXEasy&Fast\tschnell\tfast\n"
            "Größe\tGröße\tsize\n"
            "None\t[keine]\t[none]\n"
            "Quote\tGeht's?\tIt's 5'\n"
            "Lines\teins\\nzwei\\\\n\\tdrei\tone\n"
            "OnlyEnglish\t\tEnglish\n"
            "OnlyGerman\tDeutsch\t\n"
            "ShopExport_7\tBestellcode 1\torder code 1\n"
            "~Motor ~Größe\tMotorgröße\tmotor size\n"
            "~Motor ~Größe (~max\tMotorgröße (höchstens\tmotor size (up to\n");
        file.close();
        gTranslateEngine = CreateTranslateEngine();
        ASSERT_TRUE(gTranslateEngine->Initialize(fFolder.path()));
        gTranslateEngine->SetLanguages({"DE", "ENGB", "ZHCN"});
        gTranslateEngine->SetLanguage(0);
    }
    void TearDown() override { gTranslateEngine.reset(); }
    QTemporaryDir fFolder;
};

}  // namespace

TEST_F(Translation, KeepsNamesOfFiles) {
    const QString name = "/tmp/~Details/~Motor.xpd";
    const QString text = gTranslateEngine->Translate("~Größe: " + Verbatim(name));
    EXPECT_EQ(WithoutMarks(gTranslateEngine->Translate(text)), "Größe: " + name);
}

TEST_F(Translation, ReplacesKeysAndKeepsTheRest) {
    const struct {
        const char *Text, *German, *English;
    } rows[] = {
        {"", "", ""},
        {"Motor", "Motor", "Motor"},
        {"~Details/~SystemData", "Einzelheiten/Systemdaten", "details/system data"},
        {"'~Motor'", "'Motor'", "'motor'"},
        {"~58_Density[kg/dm³]", "Dichte[kg/dm³]", "density[kg/dm³]"},
        {"~max.\r\n~Größe", "max.\r\nGröße", "at most.\r\nsize"},
        {"~KF-GK_Abbr, ~HelpJQXEasy&Fast", "KF-GK, schnell", "BG, fast"},
        {"~details ~MOTOR", "Einzelheiten Motor", "details motor"},
        {"~Motor-Details&x", "Motor-Details&x", "motor-Details&x"},
        {"~Unknown-Key ~ or (~12.5 in) ~Motor~", "~Unknown-Key ~ or (~12.5 in) Motor~",
         "~Unknown-Key ~ or (~12.5 in) motor~"},
        {"~None", "[keine]", "[none]"},
        {"~Lines", "eins\r\nzwei\\n\tdrei", "one"},
        {"~Details: ~motor ~größe 80", "Einzelheiten: Motorgröße 80", "details: motor size 80"},
        {"~Motor ~Größe (~max. 80)", "Motorgröße (höchstens. 80)", "motor size (up to. 80)"},
        {"~Motor ~Größen", "Motor ~Größen", "motor ~Größen"},
        {"~OnlyEnglish ~OnlyGerman", "English Deutsch", "English ~OnlyGerman"},
    };
    for (const auto& row : rows) {
        const QString german = gTranslateEngine->Translate(row.Text);
        EXPECT_EQ(german, row.German);
        EXPECT_EQ(gTranslateEngine->Translate(german), german) << "translated twice";
        for (int english : {1, 2, 3, -2})  // 2 is a language without texts, the others are no languages
            EXPECT_EQ(gTranslateEngine->Translate(row.Text, false, english), row.English) << english;
    }
}

TEST_F(Translation, DoublesQuotesForQueries) {
    EXPECT_EQ(gTranslateEngine->Translate("~Quote", true), "Geht''s?");
    EXPECT_EQ(gTranslateEngine->Translate("O'Neill", true, 1), "O''Neill");
}

TEST_F(Translation, SpecialTexts) {
    EXPECT_EQ(gTranslateEngine->TranslateNone(), "keine");
    EXPECT_EQ(gTranslateEngine->ManualOverrideText("done", "a", "b"), "");
    EXPECT_EQ(gTranslateEngine->ManualOverrideText("~x", "a", "b"), "a");
    EXPECT_EQ(gTranslateEngine->GetTranslate_Func()("~Details", false, 1), "details");
    EXPECT_EQ(GetShopExport7Text(), "Bestellcode");
    gTranslateEngine->SetLanguage(1);
    EXPECT_EQ(gTranslateEngine->TranslateNone(), "none");
    EXPECT_EQ(gTranslateEngine->ManualOverrideText("~x", "a", "b"), "b");
}

TEST_F(Translation, KeepsItsTextsWhenAnotherFileCannotBeRead) {
    const QTemporaryDir other;
    EXPECT_FALSE(gTranslateEngine->Initialize(other.path()));
    EXPECT_EQ(gTranslateEngine->Translate("~Details"), "Einzelheiten");
}
