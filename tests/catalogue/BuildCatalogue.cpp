#include "catalogue/BuildCatalogue.h"

#include <gtest/gtest.h>

#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include "core/Exceptions.h"

namespace {

QByteArray ReadAll(const QString& aFile) {
    QFile file(aFile);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

// A faulty source ends the run with file and line, and what was there before stays.
TEST(Catalogue, RefusesBadSources) {
    const struct {
        const char* File;
        QByteArray Text, Error;
    } cases[] = {
        {"texts.tsv", "Axis\tAxis\tAchse\tall\n\n# note\naxis\tAxis\tAchse\tall\n",
         "texts.tsv:4: \"axis\" stands already in line 1"},
        {"texts.tsv", "12\tTwelve\tZwölf\tall\n", "texts.tsv:1: \"12\" can't be a key"},
        {"texts.tsv", "Axis\tAxis\tAchse\n", "texts.tsv:1: 4 columns expected: key, English, German, place"},
        {"texts.tsv", "Axis\t~Axis\tAchse\tall\n", "texts.tsv:1: a text must not hold \"~\""},
    };
    const QTemporaryDir sources, out;
    QDir(out.path()).mkdir("Tables");
    const QString product = out.filePath("Tables/Language.dat");
    QFile old(product);
    ASSERT_TRUE(old.open(QIODevice::WriteOnly) && old.write("old") == 3);
    old.close();
    for (const auto& [name, text, error] : cases) {
        QFile file(sources.filePath(name));
        ASSERT_TRUE(file.open(QIODevice::WriteOnly) && file.write(text) == text.size());
        file.close();
        try {
            BuildCatalogue({.Out = out.path(), .Sources = sources.path()});
            ADD_FAILURE() << "accepted: " << text.constData();
        } catch (const TAKyrelException& raised) { EXPECT_EQ(error, QByteArray(raised.what())); }
        EXPECT_EQ("old", ReadAll(product));
    }
}

}  // namespace
