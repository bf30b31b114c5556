#include "views/TMessagesPopUp.h"

#include "views/DialogFrames.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

void TMessagesPopUp::Translate() {
    auto& frame = Form<TFrameMessagesSmall>();
    frame.LabelMainTitle.SetCaption(TranslateCapitalized(fMessage.HeaderWindow));
    frame.LabelBlock.SetCaption(TranslateCapitalized(fMessage.HeaderBlock));
    Place& text = frame.MemoMessageSmall.org;  // below the heading, which may have several lines
    const int top = 22 + frame.LabelBlock.NeedHeight(text.w, 1);
    text.h += text.y - top;
    text.y = top;
    frame.MemoMessageSmall.SetText(TranslateCapitalized(fMessage.MessageText));

    static const std::pair<QString, QString> buttons[] = {
        // by TMsgHandlingType; empty: hidden
        {u"~Ok"_s, {}}, {u"~Ok"_s, {}}, {u"~Ok"_s, u"~enquiry"_s}, {u"~Yes"_s, u"~Non"_s}, {u"~Ok"_s, {}}, {{}, {}}};
    const auto& [ok, cancel] = buttons[int(fMessage.CloseWindowHandling)];
    const auto show = [](TVantoButton& aButton, const QString& aKey) {
        aButton.SetCaption(TranslateCapitalized(aKey));
        aButton.setVisible(!aKey.isEmpty());
    };
    show(frame.ButtonOK, ok);
    show(frame.ButtonCancel, cancel);
    if (cancel.isEmpty()) frame.ButtonOK.org = frame.ButtonCancel.org;  // alone at the right
}
