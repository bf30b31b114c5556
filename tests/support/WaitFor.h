#pragma once

#include <QTest>

// Lets the program work until the condition holds. Only a dead program reaches the limit: a busy machine doesn't.
template<class T>
[[nodiscard]] bool WaitFor(T aCondition) {
    constexpr int limit = 10 * 60 * 1000;  // ms
    return QTest::qWaitFor(aCondition, limit);
}
