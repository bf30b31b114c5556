#include "core/TBroker.h"

#include <gtest/gtest.h>

#include <stdexcept>

TEST(Broker, NestedMessageLeavesTheOuterOneAsItWas) {
    TBroker broker;
    QStringList seen;
    broker.meldeAn(&broker, [&](const TMessage& aMessage) {
        if (aMessage.Id == 1) broker.SetMessage(2, 0.5, "inner", {"b"});
        seen +=
            QStringLiteral("%1 %2 %3 %4").arg(aMessage.Id).arg(aMessage.Value).arg(aMessage.Text).arg(aMessage.List[0]);
        EXPECT_EQ(broker.Current().Id, aMessage.Id);
    });
    broker.meldeAn(&seen, [&](const TMessage& aMessage) { seen += QString::number(aMessage.Id); });
    broker.SetMessage(1, 7, "outer", {"a"});
    EXPECT_EQ(seen, QStringList({"2 0.5 inner b", "2", "1 7 outer a", "1"}));
    EXPECT_EQ(broker.Current().Text, "outer");
}

TEST(Broker, ExceptionReachesTheSenderAndSkipsTheRest) {
    TBroker broker;
    QVector<int> seen;
    broker.meldeAn(&broker, [&](const TMessage& aMessage) {
        if (aMessage.Id == 2) throw std::runtime_error("inner");
        EXPECT_THROW(broker.SetMessage(2), std::runtime_error);
        EXPECT_EQ(broker.Current().Id, 1);
    });
    broker.meldeAn(&seen, [&](const TMessage& aMessage) { seen += aMessage.Id; });
    broker.SetMessage(1);
    EXPECT_EQ(seen, QVector<int>({1}));
    EXPECT_THROW(broker.SetMessage(2), std::runtime_error);
    EXPECT_EQ(broker.Current().Id, 2);
}

TEST(Broker, HandlersMaySubscribeAndUnsubscribeWhileAMessageRuns) {
    TBroker broker;
    QStringList seen;
    const int first = 0, second = 0, third = 0;
    broker.meldeAn(&first, [&](const TMessage&) {
        const QString name = "first";  // must outlive the handler's own removal
        broker.meldeAb(&first);
        broker.meldeAb(&second);
        broker.meldeAn(&third, [&](const TMessage&) { seen += "third"; });
        seen += name;
    });
    broker.meldeAn(&second, [&](const TMessage&) { seen += "second"; });
    broker.meldeAn(&second, [&](const TMessage&) { seen += "second again"; });
    broker.SetMessage(1);
    broker.SetMessage(1);
    EXPECT_EQ(seen, QStringList({"first", "third"}));
}

TEST(Observer, CallsEachKeyOnceInOrder) {
    TAGenericObserver<int> observer;
    QVector<int> seen;
    const int first = 0, second = 0;
    observer.attach(&first, [&](int aValue) { seen += aValue; });
    observer.attach(&second, [&](int aValue) { seen += 10 * aValue; });
    observer.attach(&first, [&](int aValue) { seen += 100 * aValue; });
    observer.notify(1);
    observer.detach(&first);
    observer.notify(2);
    observer.detachAll();
    observer.notify(3);
    EXPECT_EQ(seen, QVector<int>({1, 10, 20}));
}
