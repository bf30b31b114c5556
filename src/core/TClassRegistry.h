#pragma once

#include <QString>
#include <memory>

// base of every interface that a factory hands out (inherit it virtually)
struct IInterface {
    virtual ~IInterface() = default;
};

class TClassRegistry {
public:
    template<class C>
    static void Register(const QString& aName);  // "uGear.TGear": unit, point, class; needs C()
    // null: unknown name, or the object is no I
    template<class I>
    static std::shared_ptr<I> Create(const QString& aName);
};
