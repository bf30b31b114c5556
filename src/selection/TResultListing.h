#pragma once

#include "core/TBaseThread.h"
#include "selection/TResultFilter.h"

// Lists what an import has brought, off the GUI thread: reads what the results offer, brings the result filter in line
// with it and numbers the systems that it leaves.
class TResultListing : public TBaseThread {
public:
    TResultListing();          // on the GUI thread: takes along what it needs of the model
    void TakeOver();           // there too, when it has ended
    bool IsFilterKept = true;  // false: the user's choice has left none and has given way

    const QString& Failure() const { return fException; }

protected:
    void DoExecute() override;

private:
    void List();

    const bool fIsNew;
    TSelectionInput fInput;
    TProductFilter_Input fOpenFilter;  // without the user's choice among other results
    const std::unique_ptr<TResultFilter> fFilter;
    QStringList fConditions;
};
