#pragma once

#include <QHash>
#include <QString>
#include <functional>
#include <memory>

// Base of every interface whose objects are created by name. Inherit it virtually.
struct IInterface {
    virtual ~IInterface() = default;
};

// Creates objects by registered name, so that a folder can ask for a class of a folder further down.
// Each folder registers its classes in one function that main calls: from a static library the linker would drop
// a class that registers itself.
class TClassRegistry {
public:
    template<class C>
    static void Register(const QString& aName) {  // "uGear.TGear": unit, point, class
        fCreators[aName] = [] { return std::make_shared<C>(); };
    }
    template<class I>
    static std::shared_ptr<I> Create(const QString& aName) {  // null: unknown name, or the object is no I
        const auto create = fCreators.value(aName);
        return create ? std::dynamic_pointer_cast<I>(create()) : nullptr;
    }

private:
    inline static QHash<QString, std::function<std::shared_ptr<IInterface>()>> fCreators;
};
