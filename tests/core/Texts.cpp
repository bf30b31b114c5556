#include "core/Texts.h"

#include <gtest/gtest.h>

namespace {

TEST(Texts, CutsAndJoins) {
    EXPECT_EQ(CopyToNthChar("a;b;c", ";", 2), "a;b");
    EXPECT_EQ(CopyToNthChar("a;b;c", ";", 3), "a;b;c");
    EXPECT_EQ(CopyToNthChar("a;b;c", ";", 0), "");
    EXPECT_EQ(CopyToNthChar("a::b::c", "::", 2), "a::b");
    EXPECT_EQ(CopyAfterSubStr("a::b::c", "::"), "b::c");
    EXPECT_EQ(CopyAfterSubStr("abc", ";"), "abc");
    EXPECT_EQ(ReplaceCharsByLineBreak("|;", "a|b;c"), "a\r\nb\r\nc");
    EXPECT_EQ(AppendIfMissing(", ", "b", "a"), "a, b");
    EXPECT_EQ(AppendIfMissing(", ", "a", "abc"), "abc");
    EXPECT_EQ(AppendIfMissing(", ", "a", ""), "a");
    EXPECT_EQ(GetSubStringsOfLength("ababc", 2), (QStringList{"ab", "ba", "bc"}));
    EXPECT_EQ(GetSubStringsOfLength("ab", 3), QStringList());
}

TEST(Texts, MatchesPatternsWithTheTextItself) {
    EXPECT_TRUE(IsMatchOfEscapedPattern("a+b (1)", "^%s$"));
    EXPECT_TRUE(IsMatchOfEscapedPattern("Size 40", "size \\d+"));
    EXPECT_FALSE(IsMatchOfEscapedPattern("Size", "size \\d+"));
    EXPECT_FALSE(IsMatchOfEscapedPattern("", "%s"));
}

TEST(Texts, SortsNumbersBehindTheChoice) {
    QStringList list = {"10", "none", "2,5", "~ShopExportSettings_Choose", "1.5"};
    SortListKeepChooseFirst(list);
    EXPECT_EQ(list, (QStringList{"~ShopExportSettings_Choose", "1.5", "2,5", "10", "none"}));
}

TEST(Texts, ReadsVersions) {
    EXPECT_EQ(VersionToDigitStr("1.2.3"), "001002003000");
    EXPECT_EQ(VersionToDigitStr("1.2.3beta.44.5"), "001002003044");
    EXPECT_EQ(VersionToNumber("1.2.3"), 1002003000);
    EXPECT_EQ(VersionToNumber("-1"), -1);
    EXPECT_EQ(VersionToNumber(""), 0);
    EXPECT_EQ(TickSpanToTimeText(1000, 1000 + 3723004, false), "01:02:03");
    EXPECT_EQ(TickSpanToTimeText(1000, 1000 + 3723004, true), "01:02:03.004");
}

}  // namespace
