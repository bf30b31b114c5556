#pragma once

#include "core/TBaseThread.h"
#include "selection/TResultFilter.h"

// Writes the list anew, off the GUI thread, when the user has changed what it is to hold.
class TListRenewal : public TBaseThread {
public:
    TListRenewal();                                        // on the GUI thread
    const QString& Failure() const { return fException; }  // then the former list is still there

protected:
    void DoExecute() override { fFilter->NumberResultView(fInput); }

private:
    const TSelectionInput fInput;
    const std::unique_ptr<TResultFilter> fFilter;
};

// Lists what an import has brought, off the GUI thread: reads what the results offer, brings the result filter in line
// with it and numbers the systems that it leaves.
class TResultListing : public TBaseThread {
public:
    TResultListing();                // on the GUI thread: takes along what it needs of the model
    void TakeOver();                 // there too, when it has ended
    bool IsFilterKept = true;        // false: the user's choice has left none and has given way
    static bool BeginsFilterAnew();  // the product selection is newer than the results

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
