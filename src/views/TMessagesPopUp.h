#pragma once

#include "interfaces/THelpMessageData.h"
#include "views/TPopUp.h"

// The message window: shows what gHelpMessageData holds now, with the buttons that it asks for.
class TMessagesPopUp : public TPopUp {
public:
    TMessagesPopUp() : TPopUp(QStringLiteral("TFrameMessagesSmall")) {}
    void Translate() override;

protected:
    const THelpMessageData fMessage = gHelpMessageData;  // the next one may be composed meanwhile
};
