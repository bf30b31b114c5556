#pragma once

// aLast follows aWork also when that fails. For what may fail itself: from a scope guard that would end the program.
template<typename TWork, typename TLast>
void TryFinally(const TWork& aWork, const TLast& aLast) {
    try {
        aWork();
    } catch (...) {
        aLast();
        throw;
    }
    aLast();
}
