#pragma once

#include <QStringList>

#include "core/GlobalTypes.h"

// The one message on its way to the user: whoever has something to say fills it and sends msgShowMessage.
// The small message window translates and shows it. It is pending while MessageText isn't empty.
struct THelpMessageData {
    QString HeaderWindow;                                                 // title of the window
    QString HeaderBlock;                                                  // heading above the text
    QString MessageText;                                                  // lines separated by CR LF
    TMsgHandlingType CloseWindowHandling = TMsgHandlingType::MhNoAction;  // which buttons the window offers
    QStringList MessageTextLines = {};                                    // while it is composed
    void Init() { *this = {}; }
};
inline THelpMessageData gHelpMessageData;
