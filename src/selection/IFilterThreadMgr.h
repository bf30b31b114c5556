#pragma once

#include <QHash>
#include <functional>

#include "core/GlobalTypes.h"
#include "database/IDataset_Intf.h"

// What a query found, copied out of it: a worker hands it to the GUI thread.
class TFilterResult {
public:
    TFilterResult() = default;
    explicit TFilterResult(IQuery_Intf& aQuery);        // number of rows, and the first one
    void AddFirstRow(IQuery_Intf& aQuery);              // columns of a further query
    int RecordCount = 0;                                // of the first query
    IField_Intf Field_Get(const QString& aName) const;  // -9999 when missing

private:
    QHash<QString, IField_Intf> fFields;  // by name in upper case
};
using TReadFilterResults = std::function<void(const TFilterResult&)>;

// Runs the queries whose answer the user waits for while editing, each kind in a thread of its own: 2, 3, 5, and 11
// with 12. The newest request of a kind wins, an older one is interrupted and never answers. GUI thread only.
class IFilterThreadMgr {
public:
    virtual ~IFilterThreadMgr() = default;

    // The thread runs the statements; then, on the GUI thread, aRead takes over what they found, and aDone continues.
    // 11 and 12 run only when the inputs changed since the last finished count (12: or the motion profile);
    // otherwise the product selection gets that count again, and aDone isn't called.
    virtual void FilterQueryThread(TFilterType aKind, const QStringList& aStatements, TReadFilterResults aRead,
                                   std::function<void()> aDone) = 0;
    virtual void TerminateThreads(TFilterType aKind) = 0;  // FtAllKinds: all of them; doesn't wait
};
