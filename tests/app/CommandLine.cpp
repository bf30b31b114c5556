#include <gtest/gtest.h>

#include <QDir>

#include "app/TCommandLine.h"

TEST(CommandLine, KnowsItsKeys) {
    const struct {
        QStringList Arguments;
        bool IsKwbCaller;
        QString XmlOutPath, Language;
    } cases[] = {{{}, false, "", ""},
                 {{"caller=kwb", "other", "xmloutpath=/Home/Out=1/List.xml"}, true, "/Home/Out=1/List.xml", ""},
                 {{"/CALLER=KWB"}, true, "", ""},
                 {{"CALLER=KWB", "a", "b", "c", "XMLOUTPATH=/late"}, true, "", ""},
                 {{"CALLER=other", "XMLOUTPATH=/x"}, false, "", ""},
                 {{"-Lng=DE"}, false, "", "DE"},
                 {{"LNG="}, false, "", ""},
                 {{"project", "LNG=DE"}, false, "", ""}};
    for (const auto& c : cases) {
        const TCommandLine line(c.Arguments);
        EXPECT_EQ(line.IsKwbCaller, c.IsKwbCaller) << qPrintable(c.Arguments.join(u' '));
        EXPECT_EQ(line.XmlOutPath, c.XmlOutPath) << qPrintable(c.Arguments.join(u' '));
        EXPECT_EQ(line.Language, c.Language) << qPrintable(c.Arguments.join(u' '));
    }
}

TEST(CommandLine, AsksForToolsOfAFew) {
    EXPECT_TRUE(TCommandLine({"app=Expert", "a.xpd"}).IsWithExpertTool);
    EXPECT_TRUE(TCommandLine({"APP=TEST"}).IsTest);
    const TCommandLine ordinary({"a.xpd", "APP=EXPERT"});  // only as the first one
    EXPECT_FALSE(ordinary.IsWithExpertTool || ordinary.IsTest);
}

TEST(CommandLine, FindsTheProject) {
    EXPECT_EQ(TCommandLine({"/a/b c.XPD"}).ProjectFile, "/a/b c.XPD");
    EXPECT_EQ(TCommandLine({"Velmora.exe", " /a/b.xpd "}).ProjectFile, "/a/b.xpd");
    EXPECT_EQ(TCommandLine({"LNG=DE", "b.xpd"}).ProjectFile, QDir::current().filePath("b.xpd"));
    EXPECT_EQ(TCommandLine({"CALLER=KWB", "/a/b.xpd"}).ProjectFile, "");
}
