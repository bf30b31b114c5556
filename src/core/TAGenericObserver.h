#pragma once

#include <QVector>
#include <algorithm>
#include <functional>
#include <memory>
#include <utility>

// A list of callbacks. They may attach and detach while they are called: who has been detached isn't called any more,
// who is new waits for the next round.
template<class... A>
class TAGenericObserver {
public:
    using TCallback = std::function<void(A...)>;
    void attach(const void* aKey, TCallback aCallback) {  // does nothing when the key is there already
        if (std::none_of(fEntries.begin(), fEntries.end(), HasKey(aKey))) Append(aKey, std::move(aCallback));
    }
    void detach(const void* aKey) { fEntries.removeIf(HasKey(aKey)); }
    void detachAll() { fEntries.clear(); }
    void notify(A... a) {  // in the order of attaching; an exception ends the round
        const QVector<std::weak_ptr<TEntry>> round(fEntries.begin(), fEntries.end());
        for (const auto& weak : round)
            if (const auto entry = weak.lock()) entry->Callback(a...);
    }

protected:
    struct TEntry {
        const void* Key;
        TCallback Callback;
    };
    void Append(const void* aKey, TCallback aCallback) {
        fEntries.append(std::make_shared<TEntry>(TEntry{aKey, std::move(aCallback)}));
    }

private:
    static auto HasKey(const void* aKey) {
        return [aKey](const std::shared_ptr<TEntry>& aEntry) { return aEntry->Key == aKey; };
    }
    QVector<std::shared_ptr<TEntry>> fEntries;
};
