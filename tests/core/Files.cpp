#include "core/Files.h"

#include <gtest/gtest.h>

#include <unistd.h>
#include <QDateTime>
#include <QDir>
#include <QTemporaryDir>
#include "../support/TSizeLimit.h"

namespace {

class TFiles : public testing::Test {
protected:
    QString Path(const QString& aName) const { return fFolder.filePath(aName); }
    void Create(const QString& aName, const QByteArray& aContents = "former") const {
        QDir().mkpath(ExtractFolder(Path(aName)));
        QFile file(Path(aName));
        ASSERT_TRUE(file.open(QIODevice::WriteOnly) && file.write(aContents) == aContents.size());
    }
    QByteArray Read(const QString& aName) const {
        QFile file(Path(aName));
        return file.open(QIODevice::ReadOnly) ? file.readAll() : "missing";
    }
    QTemporaryDir fFolder;
};

TEST_F(TFiles, WritesWholeFilesOnly) {
    TFileWriter writer;
    ASSERT_TRUE(writer.Initialize(Path("a.csv"), true));
    writer.WriteNoTimestamp(QStringLiteral("Größe"), true);
    writer.WriteNoTimestamp("1", false);
    EXPECT_FALSE(QFile::exists(Path("a.csv")));
    ASSERT_TRUE(writer.Commit());
    EXPECT_EQ(Read("a.csv"), "Größe\r\n1");

    ASSERT_TRUE(writer.Initialize(Path("a.csv"), false));
    writer.WriteNoTimestamp("2", true);
    ASSERT_TRUE(writer.Commit());
    EXPECT_EQ(Read("a.csv"), "Größe\r\n12\r\n");
    EXPECT_FALSE(writer.Commit());  // nothing begun

    EXPECT_FALSE(writer.Initialize(Path("missing/a.csv"), true));
    EXPECT_TRUE(writer.Error().startsWith("No such file")) << qPrintable(writer.Error());
    writer.WriteNoTimestamp("lost", true);
    EXPECT_FALSE(writer.Commit());
}

TEST_F(TFiles, KeepsTheFormerFileOnAFullDisk) {
    for (const bool overwrite : {true, false}) {
        for (const int size : {2000, 10000, 1000000}) {  // below, within and above the buffer of a file
            SCOPED_TRACE(size);
            Create("a.csv");
            TFileWriter writer;
            {
                const TSizeLimit limit(1000);
                ASSERT_TRUE(writer.Initialize(Path("a.csv"), overwrite));
                writer.WriteNoTimestamp(QString(size, 'x'), false);
                EXPECT_FALSE(writer.Commit());
            }
            EXPECT_EQ(writer.Error(), "File too large (" + Path("a.csv") + ')');  // the system's reason and the file
            EXPECT_EQ(Read("a.csv"), "former");
            EXPECT_EQ(GetFolderFiles(fFolder.path(), "*", true).size(), 1);  // nothing left behind
        }
    }
}

// Folders forbid an administrator nothing: he tries it as another user.
class TOtherUser {
public:
    TOtherUser() { EXPECT_TRUE(Become(65534)); }
    ~TOtherUser() { EXPECT_TRUE(Become(0)); }

private:
    bool Become(uid_t aUser) const { return !fIsAdministrator || setresuid(aUser, aUser, 0) == 0; }
    const bool fIsAdministrator = getuid() == 0;
};

TEST_F(TFiles, WritesIntoTheFileWhereItCantBeReplaced) {
    const QFile::Permissions read(0x5555), write(0x6666), own = read | QFile::WriteOwner;  // as digits of chmod
    QFile::setPermissions(fFolder.path(), own);
    Create("shared/a.csv");
    QFile::setPermissions(Path("shared/a.csv"), write);
    QFile::setPermissions(Path("shared"), read);
    {
        const TOtherUser user;
        TFileWriter writer;
        EXPECT_FALSE(writer.Initialize(Path("shared/b.csv"), true));
        for (const int length : {10, 3}) {
            ASSERT_TRUE(writer.Initialize(Path("shared/a.csv"), true)) << qPrintable(writer.Error());
            writer.WriteNoTimestamp(QString(length, 'x'), false);
            EXPECT_TRUE(writer.Commit()) << qPrintable(writer.Error());
            EXPECT_EQ(Read("shared/a.csv"), QByteArray(length, 'x'));
        }
        const TSizeLimit limit(1000);
        ASSERT_TRUE(writer.Initialize(Path("shared/a.csv"), true));
        writer.WriteNoTimestamp(QString(2000, 'y'), false);
        EXPECT_FALSE(writer.Commit());
        EXPECT_EQ(Read("shared/a.csv"), "xxx");
    }
    QFile::setPermissions(Path("shared"), own);
}

TEST_F(TFiles, RemovesWhatKilledSavesLeft) {
    Create("real.xpd");
    ASSERT_TRUE(QFile::link("real.xpd", Path("a.xpd")));
    for (const char* name : {"real.xpd.77.saving", "real.xpd.78.saving", "real.xpd.backup", "other.xpd.77.saving"}) {
        Create(name);
        QFile file(Path(name));
        ASSERT_TRUE(file.open(QIODevice::ReadWrite));
        const bool isYoung = file.fileName().contains("78");  // another program may be at it
        ASSERT_TRUE(file.setFileTime(QDateTime::currentDateTime().addSecs(isYoung ? 0 : -100),
                                     QFileDevice::FileModificationTime));
    }
    TFileWriter writer;
    ASSERT_TRUE(writer.Initialize(Path("a.xpd"), true) && writer.Commit());
    EXPECT_EQ(QDir(fFolder.path()).entryList(QDir::Files),
              (QStringList{"a.xpd", "other.xpd.77.saving", "real.xpd", "real.xpd.78.saving", "real.xpd.backup"}));
    EXPECT_EQ(Read("real.xpd"), "");
    EXPECT_TRUE(QFileInfo(Path("a.xpd")).isSymLink());
}

TEST(Paths, AreTakenApart) {
    const struct {
        const char *Path, *Folder, *Parent, *Last, *Extension;
    } cases[] = {
        {"a/b.txt", "a/", "a", "b.txt", ".txt"},
        {"a\\b\\c.tar.gz", "a/b/", "a/b", "c.tar.gz", ".gz"},
        {"a/b/", "a/b/", "a", "b", "b"},
        {"/a\\b/c.d", "/a\\b/", "/a\\b", "c.d", ".d"},  // a folder of another name
        {"b", "", "", "b", "b"},
        {"/b", "/", "/", "b", "b"},
        {"", "", "", "", ""},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.Path);
        EXPECT_EQ(ExtractFolder(c.Path), c.Folder);
        EXPECT_EQ(GetParentFolder(c.Path), c.Parent);
        EXPECT_EQ(ExtractLastPathPart(c.Path), c.Last);
        EXPECT_EQ(ExtractFileExtension(c.Path), c.Extension);
    }
    for (const char* first : {"a", "a/", "a\\"})
        for (const char* second : {"b", "/b", "\\b"}) EXPECT_EQ(JoinPath(first, second), "a/b");
    EXPECT_EQ(JoinPath("/", "b"), "/b");
    EXPECT_EQ(JoinPath("", "/b"), "/b");
    EXPECT_EQ(JoinPath("a/", ""), "a/");
}

TEST_F(TFiles, FindsFilesWithoutRegardToCase) {
    for (const char* name : {"Tables/B.xpd", "Tables/a.XPD", "Tables/Old/c.xpd", "Tables/d.txt"}) Create(name);
    const QString tables = Path("Tables");
    EXPECT_EQ(GetFolderFiles(tables, "*.xpd", false), (QStringList{tables + "/B.xpd", tables + "/a.XPD"}));
    EXPECT_EQ(GetFolderFiles(tables, "*.xpd", true).size(), 3);
    EXPECT_EQ(GetFolderFiles("", "*", true), QStringList());
    EXPECT_EQ(GetSubFolders(fFolder.path(), "OLD", true), QStringList(tables + "/Old"));
    EXPECT_EQ(FindInstalledFile(fFolder.path(), "tables\\old/C.XPD"), tables + "/Old/c.xpd");
    EXPECT_EQ(FindInstalledFile(fFolder.path(), "Tables/*.txt"), "");
    EXPECT_TRUE(CheckFileExists(tables + "/d.txt"));
    EXPECT_FALSE(CheckFileExists(tables));
}

TEST_F(TFiles, DeletesFoldersButNotWhatLinksPointTo) {
    Create("kept/a.txt");
    Create("gone/sub/.b");
    ASSERT_TRUE(QFile::link(Path("kept"), Path("gone/link")));
    ASSERT_TRUE(QFile::link(Path("kept"), Path("link")));
    EXPECT_TRUE(DeleteFolder(Path("gone/"), nullptr));
    EXPECT_TRUE(DeleteFolder(Path("link/"), nullptr));
    EXPECT_TRUE(DeleteFolder(Path("gone"), nullptr));  // no longer there
    EXPECT_TRUE(DeleteFolder("", nullptr));
    EXPECT_EQ(QDir(fFolder.path()).entryList(QDir::AllEntries | QDir::NoDotAndDotDot), QStringList("kept"));
    EXPECT_EQ(Read("kept/a.txt"), "former");

    EXPECT_FALSE(DeleteFileSafe(Path("kept")));
    EXPECT_TRUE(DeleteFileSafe(Path("kept/a.txt")));
    EXPECT_FALSE(DeleteFileSafe(Path("kept/a.txt")));
}

}  // namespace
