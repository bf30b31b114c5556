#pragma once

#include "interfaces/THelpMessageData.h"
#include "views/GuiProcedures.h"
#include "views/TPopUp.h"

struct TFrameMessagesSmall;

// Makes frame and window as high as a long text needs, up to a limit. aLeast: for the text.
void FitHeight(TFrameMessagesSmall& aFrame, int aLeast);

// The message window: shows what gHelpMessageData holds now, with the buttons that it asks for.
class TMessagesPopUp : public TPopUp {
public:
    TMessagesPopUp() : TPopUp(QStringLiteral("TFrameMessagesSmall")) {}
    void Translate() override;
    void Closed(int) override { FocusInvalidInput(); }

protected:
    const THelpMessageData fMessage = gHelpMessageData;  // the next one may be composed meanwhile
};
