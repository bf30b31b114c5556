#include "views/ResultFrames.h"

#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "database/IADSDatabase.h"

void SelectAllResults(bool aSelected) {
    constexpr int notSelected = 1, selected = 2;
    gDatabase->GetZd_Result()->SetAll(QStringLiteral("Selected"), aSelected ? selected : notSelected);
    gBroker->SetMessage(msgFormatResultList);
    gBroker->SetMessage(msgReadResultGrid);
}
