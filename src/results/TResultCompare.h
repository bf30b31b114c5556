#pragma once

#include <array>
#include <memory>
#include "results/StepDetails.h"

class IQuery_Intf;

// The systems that the user has marked in the result list, side by side. The same texts for the screen and the report.
class TResultCompare {
public:
    // A column without designation isn't shown: it belongs to the guide, and none is calculated.
    static QVector<TTableHeader> ReadResultCompareHeader();

    TResultCompare();
    ~TResultCompare();
    const QStringList& getSelectedSystems() const { return fSystems; }  // their ids, in the order of the result list
    // What the products of a system can do, and what they do in the simulation. Slow: each needs a parts list. The
    // selected system and what the user has chosen for it stay.
    using TRows = std::array<QVector<TDetailsCell>, 2>;
    TRows ReadResultCompareDataRows(int aIndex);

private:
    TRows ReadRows() const;  // of the system that is selected now

    std::unique_ptr<IQuery_Intf> fMarked;
    QStringList fSystems;
};
