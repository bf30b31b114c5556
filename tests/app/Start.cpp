#include <QDir>
#include <QFile>
#include "TTestProgram.h"
#include "database/IADSDatabase.h"
#include "database/RunLock.h"
#include "database/TSqlite.h"
#include "interfaces/IVelmora.h"
#include "model/TProjectFile.h"
#include "model/TUserSettingsMgr.h"
#include "views/InputFrames.h"

using namespace Qt::Literals::StringLiterals;

class Start : public TTestProgram {
protected:
    static bool IsStartPageShown() { return dynamic_cast<TFrameApplicationSelection*>(gMainFrame.data()); }
    QStringList FilesOfUser() const {  // that the program leaves when it ends
        QDir user(Installation.InstallPath() + u"../Vanto/Velmora"_s);
        QStringList files;
        for (const auto& folder : {u"."_s, u"V1.0.0"_s, u"V1.0.0/Tables"_s})
            for (const auto& file : QDir(user.filePath(folder)).entryList(QDir::AllEntries | QDir::NoDotAndDotDot))
                files += file;
        files.sort();
        return files;
    }
    const QStringList Installed{"Tables", "V1.0.0", "ZD_Settings001000000000.adt", "config.json", "zd.add"};
};

TEST_F(Start, InstallsTheProductDataOnce) {
    ASSERT_TRUE(Window->Start());
    EXPECT_TRUE(Window->isVisible());  // with the progress
    EXPECT_FALSE(IsStartPageShown());
    ASSERT_TRUE(WaitFor([] { return IsStartPageShown(); }));
    EXPECT_TRUE(gVelmora->InstallationCompleted());
    const TProjectFile& versions = *gProjectFile_Input;
    for (const auto& version : {versions.ProductVersionInfo, versions.DataVersionInfo, versions.QuzarVersionInfo,
                                versions.AllocationVersionInfo, versions.ProductModelVersionInfo})
        EXPECT_FALSE(version.isEmpty());

    Run({"LNG=DE"});
    ASSERT_TRUE(Window->Start());
    EXPECT_TRUE(IsStartPageShown());
    EXPECT_EQ(gUserSettingsMgr->LanguageName(), u"ENGB");  // what the user has counts more
    Window.reset();
    EXPECT_EQ(FilesOfUser(), Installed);
    EXPECT_TRUE(Shown.isEmpty());
}

TEST_F(Start, TakesOverOtherProductDataOfTheSameVersion) {
    ASSERT_TRUE(Window->Start());
    ASSERT_TRUE(WaitFor([] { return IsStartPageShown(); }));
    const QSize size(600, 500);  // that the user has chosen
    Window->resize(size);
    Window->close();
    const QString file = Installation.InstallPath() + u"Tables/zd.add"_s, copy = file + u".copy"_s;
    ASSERT_TRUE(QFile::copy(file, copy) && QFile::remove(file) && QFile::rename(copy, file));
    TSqlite(file, TSqlite::TMode::ReadWrite).Exec(u"UPDATE ZD_Version SET Version_ = 'next'"_s);
    for (const bool isAlone : {false, true}) {
        SCOPED_TRACE(isAlone);
        Run();
        const auto other = LockFile(gDatabase->GetLocaluserPathVersion() + u"Run5.lock"_s);
        ASSERT_TRUE(other->tryLock(0));
        QFile tables(gDatabase->GetTablesPath() + u"ZD_Run5.adt"_s);  // without them that program is just starting, too
        ASSERT_TRUE(isAlone || tables.open(QIODevice::WriteOnly));
        ASSERT_TRUE(Window->Start());
        ASSERT_TRUE(WaitFor([] { return IsStartPageShown(); }));
        EXPECT_EQ(gDatabase->GetVersion_Database() == u"next", isAlone);  // another program needs its files
        EXPECT_EQ(Window->size(), size);
        tables.remove();
    }
}

TEST_F(Start, KeepsGoodProductDataWhenOthersAreDamaged) {
    ASSERT_TRUE(Window->Start());
    ASSERT_TRUE(WaitFor([] { return IsStartPageShown(); }));
    QFile file(Installation.InstallPath() + u"Tables/zd.add"_s);
    ASSERT_TRUE(file.remove() && file.open(QIODevice::WriteOnly) && file.write("damaged"));
    file.close();
    for (int start = 1; start <= 2; ++start) {
        Run();
        ASSERT_TRUE(Window->Start());
        ASSERT_TRUE(WaitFor([] { return IsStartPageShown(); }));
        EXPECT_EQ(Shown.size(), start);
    }
    EXPECT_TRUE(Shown[0].contains(u"zd.add"_s) && Shown[0].endsWith(u"stay in use."_s)) << qPrintable(Shown[0]);
}

TEST_F(Start, KeepsTheSettingsOfAnAdministrator) {
    const QString own = gDatabase->GetLocaluserPathVersion();
    const auto start = [&](const QString& aFolder, const QByteArray& aSettings) {
        Window.reset();
        QFile file(aFolder + u"config.json"_s);
        ASSERT_TRUE(QDir().mkpath(aFolder) && file.open(QIODevice::WriteOnly));
        file.write(aSettings);
        file.close();
        Run();
        ASSERT_TRUE(Window->Start());
        ASSERT_TRUE(WaitFor([] { return IsStartPageShown(); }));
    };
    const auto mail = [] { return gDatabase->GetConfigText(u"SupportMail"_s); };
    start(own + u"../V0.9.0/"_s, R"({"KyrelConfigs": {"SupportMail": "old@example.com", "NumberOfGears": 1}})");
    start(own + u"../V0.10.0/"_s, R"({"KyrelConfigs": {"SupportMail": "other@example.com"}})");
    EXPECT_EQ(mail(), u"old@example.com") << "this version has its own settings since its first start";
    EXPECT_EQ(gDatabase->GetNumberOfGears(), 50);
    QFile::remove(own + u"config.json"_s);
    Run();
    EXPECT_EQ(mail(), u"other@example.com") << "of the newest version";
    EXPECT_TRUE(Shown.isEmpty());

    const QByteArray damaged = "{\"KyrelConfigs\": {\n\"SupportMail\": \"own@example.com\",}}";
    start(own, damaged);
    EXPECT_EQ(mail(), u"");
    EXPECT_TRUE(Shown.value(0).contains(u"config.json (~FileLine 2)")) << qPrintable(Shown.join(u'|'));
    QFile aside(own + u"config.json.damaged"_s);
    EXPECT_TRUE(aside.open(QIODevice::ReadOnly) && aside.readAll() == damaged);
}

TEST_F(Start, TakesTheLanguageOfTheFirstStart) {
    Run({"lng=DE"});
    ASSERT_TRUE(Window->Start());
    ASSERT_TRUE(WaitFor([] { return IsStartPageShown(); }));
    EXPECT_EQ(gUserSettingsMgr->LanguageName(), u"DE");
}

TEST_F(Start, SpeaksTheLanguageOfTheSystemAtFirst) {
    qputenv("LANGUAGE", "de_AT:en");
    const auto restore = qScopeGuard([] { qunsetenv("LANGUAGE"); });
    Run();
    ASSERT_TRUE(Window->Start());
    ASSERT_TRUE(WaitFor([] { return IsStartPageShown(); }));
    EXPECT_EQ(gUserSettingsMgr->LanguageName(), u"DE");
}

TEST_F(Start, WaitsForTheInstallationOfAnotherProgram) {
    const auto lock = LockFile(gDatabase->GetLocaluserPath() + u"install.lock"_s);
    ASSERT_TRUE(lock->tryLock(0));
    ASSERT_TRUE(Window->Start());
    EXPECT_FALSE(IsStartPageShown());
    lock->unlock();
    ASSERT_TRUE(WaitFor([] { return IsStartPageShown(); }));
    EXPECT_TRUE(Shown.isEmpty());
}

TEST_F(Start, EndsDuringTheInstallation) {
    ASSERT_TRUE(Window->Start());
    Window->close();
    Window.reset();
    for (const auto& file : FilesOfUser()) EXPECT_TRUE(Installed.contains(file)) << qPrintable(file);
    Run();
    ASSERT_TRUE(Window->Start());
    EXPECT_TRUE(WaitFor([] { return IsStartPageShown(); }));
}

TEST_F(Start, NamesWhatIsMissing) {
    QFile::remove(Installation.InstallPath() + u"Tables/zd.add"_s);
    ASSERT_TRUE(Window->Start());
    ASSERT_TRUE(WaitFor([this] { return !Window->isVisible(); }));
    EXPECT_TRUE(Shown.value(0).startsWith(u"Installation not complete")) << qPrintable(Shown.join(u'|'));
    EXPECT_TRUE(Shown.value(0).contains(u"Tables/zd.add is missing\r\n")) << qPrintable(Shown.join(u'|'));

    QFile::remove(Installation.InstallPath() + u"Tables/Language.dat"_s);
    Run();
    EXPECT_FALSE(Window->Start());
    EXPECT_TRUE(Shown.value(1).endsWith(u"Tables/Language.dat")) << qPrintable(Shown.join(u'|'));
}
