#pragma once

#include <QVector>
#include <functional>
#include <utility>

template<class... A>
class TAGenericObserver {
public:
    using TCallback = std::function<void(A...)>;
    // called in this order; a key that is there already is ignored
    void attach(const void* aKey, TCallback aCallback);
    void detach(const void* aKey);
    void detachAll();
    void notify(A... a);  // over a copy; skips what has been detached meanwhile; an exception ends the round
};
