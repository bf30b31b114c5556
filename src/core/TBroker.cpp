#include "core/TBroker.h"

#include "core/Exceptions.h"

#include <QCoreApplication>
#include <QScopedValueRollback>
#include <QThread>

void TBroker::SetMessage(int aId, double aValue, const QString& aText, const QStringList& aList) {
    Require(!qApp || QThread::currentThread() == qApp->thread(), QStringLiteral("message from another thread"));
    const TMessage message{aId, aValue, aText, aList};
    QScopedValueRollback current(fCurrent, message);
    if (!fIsBusy) current.commit();
    const QScopedValueRollback busy(fIsBusy, true);
    notify(message);
}
