#pragma once

#include <QStringList>
#include <memory>

#include "core/GlobalTypes.h"
#include "core/TClassRegistry.h"

struct TSelectionInput;

// The help and diagnosis messages of the loaded application kind. A message is composed into gHelpMessageData.
class IAHelpMessages : public virtual IInterface {
public:
    // aInput: what the message is about, with the limits that it names.
    // aCriteria: "help number=count" for each condition of a selection that has been applied before.
    // aCount: what was left before the condition that aNumber stands for.
    virtual void CreateHelpMessage(THelpMsg aNumber, const TSelectionInput& aInput, const QStringList& aCriteria = {},
                                   double aCount = 0) = 0;
    virtual void CreateHelpMessageResults(TResultHintKind aKind, int aSystemId) = 0;
    // Shows what the simulation says about the system of an expert, from its result.
    virtual void CreateHelpMsgForExpertResult(const QString& /*aDocument*/) {}
};
inline std::shared_ptr<IAHelpMessages> gHelpMessages;
