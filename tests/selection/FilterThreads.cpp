#include "database/IADSDatabase.h"
#include "selection/SelectionFixture.h"

class FilterThreads : public SelectionFixture {
protected:
    const QString Endless = "WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n) SELECT COUNT(*) FROM n";

    // What a request answers: "counts of its statements" and "done".
    void Request(TFilterType aKind, const QString& aName, const QStringList& aStatements) {
        Velmora->Threads.FilterQueryThread(
            aKind, aStatements,
            [=, this](const TFilterResults& aResults) {
                QString answer = aName;
                for (const auto& result : aResults) answer += ' ' + QString::number(result.RecordCount);
                Answers += answer;
            },
            [=, this] { Answers += aName + " done"; });
    }
    QStringList WaitForAnswers(int aCount) {
        [[maybe_unused]] const bool isThere = WaitFor([&] { return Answers.size() >= aCount; });
        return Answers;
    }
    void WaitUntilTheyRun() {  // a later one has answered
        Request(FtZeroResult, "later", {"SELECT TOP 1 * FROM ZD_MECHDATA"});
        EXPECT_EQ(WaitForAnswers(2), (QStringList{"later 1", "later done"}));
        Answers.clear();
    }
    QStringList Answers;
};

TEST_F(FilterThreads, AnswerTheNewestRequestOfAKindAtOnce) {
    Request(FtTrafficLightAxes, "old", {Endless});
    WaitUntilTheyRun();
    Request(FtTrafficLightAxes, "new", {"SELECT TOP 3 * FROM ZD_MECHDATA"});
    Request(FtAxisTechnology, "other kind", {"SELECT TOP 2 * FROM ZD_MECHDATA"});
    EXPECT_EQ(WaitForAnswers(4).filter("new"), (QStringList{"new 3", "new done"}));
    EXPECT_EQ(Answers.filter("other kind"), (QStringList{"other kind 2", "other kind done"}));
    EXPECT_EQ(Answers.size(), 4);
    EXPECT_EQ(World.TakeErrors(), QStringList());
}

TEST_F(FilterThreads, ExplainACountWhileLimitsAreRead) {
    const QString some = "SELECT TOP 5 * FROM ZD_MECHDATA";
    Request(FtZeroResult, "why", {some});
    Request(FtMinMaxValuesTotal, "limits", {some});
    EXPECT_EQ(WaitForAnswers(4).filter("why").size(), 2);
    Answers.clear();
    Request(FtZeroResult, "why", {some});
    Request(FtTrafficLightAxes, "new count", {some});
    EXPECT_EQ(WaitForAnswers(2), (QStringList{"new count 5", "new count done"}));
}

TEST_F(FilterThreads, StopAtTheFirstStatementThatFindsNothing) {
    const QString some = "SELECT TOP 5 * FROM ZD_MECHDATA", none = "SELECT * FROM ZD_MECHDATA WHERE 1=0";
    Request(FtMinMaxValuesTotal, "a", {some, none, some});
    EXPECT_EQ(WaitForAnswers(2), (QStringList{"a 5 0", "a done"}));
}

TEST_F(FilterThreads, TellNothingAfterAFailure) {
    Request(FtMinMaxValuesTotal, "a", {"SELECT * FROM NoTable"});
    EXPECT_EQ(WaitForAnswers(1), QStringList{"a done"});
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
