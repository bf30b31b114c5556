// The one table of all frames and pop-up forms. Nothing else knows every class; from a static library the linker would
// drop classes that register themselves.
#include "views/PageFrames.h"

namespace {

using TMake = TFrameManager* (*)(QWidget*);

#define FRAME(Class)                                                                                \
    {                                                                                               \
        QStringLiteral(#Class), [](QWidget* aOwner) -> TFrameManager* { return new Class(aOwner); } \
    }

const QHash<QString, TMake>& Classes() {
    static const QHash<QString, TMake> classes{};
    return classes;
}

}  // namespace

TFrameManager* TFrameManager::Create(const QString& aClass, QWidget* aOwner) {
    const TMake make = Classes().value(aClass);
    return make ? make(aOwner) : nullptr;
}

QStringList TFrameManager::ClassNames() {
    QStringList result = Classes().keys();
    result.sort();
    return result;
}
