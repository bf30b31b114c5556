#pragma once

#include "views/TPopUp.h"

// The message window: shows gHelpMessageData, with the buttons that it asks for.
class TMessagesPopUp : public TPopUp {
public:
    TMessagesPopUp() : TPopUp(QStringLiteral("TFrameMessagesSmall")) {}
    void Translate() override;
};
