#pragma once

#include "interfaces/THelpMessageData.h"
#include "views/GuiProcedures.h"
#include "views/TPopUp.h"

struct TFrameMessagesSmall;

// Makes frame and window as high as a long text needs, up to a limit. aLeast: for the text.
void FitHeight(TFrameMessagesSmall& aFrame, int aLeast);

// The message window, with the buttons that the message asks for.
class TMessagesPopUp : public TPopUp {
public:
    explicit TMessagesPopUp(const THelpMessageData& aMessage = gHelpMessageData)
        : TPopUp(QStringLiteral("TFrameMessagesSmall")), fMessage(aMessage) {}
    void Translate() override;
    void Closed(int) override { FocusInvalidInput(); }

protected:
    const THelpMessageData fMessage;  // a copy: the next one may be composed meanwhile
};
