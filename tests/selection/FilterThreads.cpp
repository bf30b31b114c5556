#include "database/IADSDatabase.h"
#include "selection/SelectionFixture.h"

class FilterThreads : public SelectionFixture {
protected:
    const QString Endless = "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n) SELECT COUNT(*) FROM n";

    // What a request answers: counts of its statements
    void Request(TFilterType aKind, const QString& aName, const QStringList& aStatements) {
        const auto answer = std::make_shared<QString>(aName);
        Velmora->Threads.FilterQueryThread(
            aKind,
            [=](const TAskDatabase& aAsk) {
                for (const QString& statement : aStatements)
                    *answer += ' ' + QString::number(aAsk(statement).RecordCount);
            },
            [=, this](bool aIsComplete) { Answers += aIsComplete ? *answer : aName + " failed"; });
    }
    QStringList WaitForAnswers(int aCount) {
        [[maybe_unused]] const bool isThere = WaitFor([&] { return Answers.size() >= aCount; });
        return Answers;
    }
    void WaitUntilTheyRun() {  // a later one has answered
        Request(FtZeroResult, "later", {"SELECT TOP 1 * FROM ZD_MECHDATA"});
        EXPECT_EQ(WaitForAnswers(1), QStringList("later 1"));
        Answers.clear();
    }
    QStringList Answers;
};

TEST_F(FilterThreads, AnswerTheNewestRequestOfAKindAtOnce) {
    Request(FtTrafficLightAxes, "old", {Endless});
    WaitUntilTheyRun();
    Request(FtTrafficLightAxes, "new", {"SELECT TOP 3 * FROM ZD_MECHDATA"});
    Request(FtAxisTechnology, "other kind", {"SELECT TOP 2 * FROM ZD_MECHDATA"});
    QStringList answers = WaitForAnswers(2);
    answers.sort();
    EXPECT_EQ(answers, (QStringList{"new 3", "other kind 2"}));
    EXPECT_EQ(World.TakeErrors(), QStringList());
}

TEST_F(FilterThreads, ExplainACountWhileLimitsAreRead) {
    const QString some = "SELECT TOP 5 * FROM ZD_MECHDATA";
    Request(FtZeroResult, "why", {some});
    Request(FtMinMaxValuesTotal, "limits", {some});
    EXPECT_EQ(WaitForAnswers(2).filter("why").size(), 1);
    Answers.clear();
    Request(FtZeroResult, "why", {some});
    Request(FtTrafficLightAxes, "new count", {some});
    EXPECT_EQ(WaitForAnswers(1), QStringList("new count 5"));
}

TEST_F(FilterThreads, TellOfAFailure) {
    Request(FtMinMaxValuesTotal, "a", {"SELECT * FROM NoTable", "SELECT TOP 5 * FROM ZD_MECHDATA"});
    EXPECT_EQ(WaitForAnswers(1), QStringList("a failed"));
    EXPECT_FALSE(World.TakeErrors().isEmpty());
}

TEST_F(FilterThreads, EndOnDemandAndWithTheirManager) {
    for (const auto kind : {FtTrafficLightAxes, FtAxisTechnology, FtMinMaxValuesTotal}) Request(kind, "a", {Endless});
    WaitUntilTheyRun();
    Velmora->Threads.TerminateThreads(FtAllKinds);
    EXPECT_EQ(QGuiApplication::overrideCursor(), nullptr);
    Request(FtAxisTechnology, "b", {Endless});
    WaitUntilTheyRun();
    EXPECT_EQ(Answers, QStringList());
}
