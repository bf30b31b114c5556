#include "views/TMessagesPopUp.h"

#include "core/TProgramStatus.h"
#include "views/DialogFrames.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

void FitHeight(TFrameMessagesSmall& aFrame, int aLeast) {
    constexpr int standard = 165, highest = 400, scrollBar = 20;
    const double zoom = gProgramStatus.ScaleFactor;  // lines break elsewhere in small letters
    auto& memo = aFrame.MemoMessageSmall;
    const int top = 22 + aFrame.LabelBlock.NeedHeight(memo.org.w, zoom);  // the heading may have several lines
    const int needed = memo.TextHeight(memo.Text(), memo.org.w - scrollBar, zoom);
    const int more = qBound(aLeast, needed, highest) - standard;
    const int height = aFrame.DesignSize.height() + more + top - 40;
    memo.org.y = top;
    memo.org.h = standard + more;
    aFrame.ShapeBlock.org.h = height - 87;
    aFrame.ButtonOK.org.y = aFrame.ButtonCancel.org.y = height - 32;
    dynamic_cast<TVantoControl&>(*aFrame.window()).org.h = height;
}

void TMessagesPopUp::Translate() {
    auto& frame = Form<TFrameMessagesSmall>();
    frame.LabelMainTitle.SetCaption(TranslateCapitalized(fMessage.HeaderWindow));
    frame.LabelBlock.SetCaption(TranslateCapitalized(fMessage.HeaderBlock));
    frame.MemoMessageSmall.SetText(TranslateCapitalized(fMessage.MessageText));
    FitHeight(frame, 165);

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
