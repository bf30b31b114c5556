#include "selection/TResultListing.h"

#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/TProgramStatus.h"
#include "database/IADSDatabase.h"
#include "model/TPropertyHandler.h"
#include "selection/TFilterManager.h"

static void FollowSelection(TProductFilter_Input& aFilter) {
    TPropertyHandler::UpdateObject(*gProductFilter_Input, aFilter, false);
    TAFILTER::SetAxisTechnology(aFilter);
}

bool TResultListing::BeginsFilterAnew() {
    return gProgramStatus.IsResultFilterInInitialState ||
           TPropertyHandler::IsModified(*gProductFilter_Input, *gProductFilter_SimuSnapshot) ||
           TPropertyHandler::IsModified(*gProductFilter_Input, *gProductFilter_ApplSnapshot);
}

// True: Cancel in the result filter goes back to what is chosen for these results.
static bool UpdateFilter() {
    const bool isNew = TResultListing::BeginsFilterAnew();
    if (isNew) {
        FollowSelection(*gProductFilter_Res);
        TPropertyHandler::UpdateObject(*gProductFilter_Input, *gProductFilter_ApplSnapshot, true);
    }
    return isNew;
}

TListRenewal::TListRenewal() : TBaseThread(gLogging), fFilter(gFilterManager->Results().Copy()) {}

TResultListing::TResultListing()
    : TBaseThread(gLogging),
      fIsNew(UpdateFilter()),
      fOpenFilter(*gProductFilter_Res),
      fFilter(gFilterManager->Results().Copy()) {
    FollowSelection(fOpenFilter);
    fOpenFilter.IsOptSizesAxis = true;
    if (fIsNew) fFilter->ForgetFormerResults();
}

void TResultListing::List() {
    fFilter->Lifted.clear();
    fFilter->ReadAllResultAxisSizes(fInput);
    fFilter->ReadAllResultMotorSizes(fInput);
    fFilter->ReadAllResultGearRatios(fInput);
    fConditions = fFilter->CreateResultFilterView(fInput);
    fFilter->NumberResultView(fInput);
}

void TResultListing::DoExecute() {
    List();
    const auto first = gDatabase->CreateQuery();
    first->Query(QStringLiteral("SELECT TOP 1 SystemId FROM ") + gDatabase->GetResultTempTableName());
    if (first->RecordCount() > 0) return;
    IsFilterKept = false;
    fInput.ResultFilter = fOpenFilter;
    fFilter->ForgetFormerResults();
    List();
}

void TResultListing::TakeOver() {
    *gProductFilter_Res = fInput.ResultFilter;
    if (fIsNew || !IsFilterKept) {
        gProgramStatus.IsResultFilterInInitialState = false;
        *gProductFilter_ResSnapshot = *gProductFilter_Res;
    }
    gProgramStatus.DebugResultFilter = fConditions;
    TResultFilter& results = gFilterManager->Results();
    results = *fFilter;
    const QString message = results.FormatResultList();
    if (!message.isEmpty()) gBroker->SetMessage(msgShowWarning, 0, message);
}
