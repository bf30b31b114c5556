// Pages on which an expert chooses the parts of his system and looks at what it does.
#include "core/Texts.h"
#include "help/ContextTexts.h"
#include "model/TMotionTask.h"
#include "selection/TExpertProductSelection.h"

using namespace Qt::Literals::StringLiterals;

QString DisplayHelpFrameExpertSystemParameter(THelpMsg aHelpMsg) {
    if (aHelpMsg == 0) {
        const QString missing = TExpertProductSelection::MissingText();
        return missing.isEmpty() ? missing : missing + u"\r\n~100_Page '~FilterSelection'"_s;
    }
    const QString text = DisplayHelpFrameSystemParameter(aHelpMsg);
    return text.isEmpty() ? DisplayHelpFrameGuide(aHelpMsg) : text;  // its right half
}

QString DisplayHelpFrameOrderCodes(THelpMsg aHelpMsg) {
    const QString text = aHelpMsg == 64    ? u"~helpExpertSize"_s
                         : aHelpMsg == 312 ? u"~helpExpertOrderCode"_s
                         : aHelpMsg == 185 ? u"~HelpFilterVoltages"_s
                                           : QString();
    if (gMotionTask_Input->IsKind({TApplicationType::AtExpert}))
        return aHelpMsg == 0 ? TExpertProductSelection::MissingText() : text;
    return text + (text.isEmpty() ? QString() : LineBreak + LineBreak) + u"~helpOrderCodesOnly"_s;
}

QString DisplayHelpFrameExpertResult(THelpMsg aHelpMsg) {
    const QString text = DisplayHelpFrameResult(aHelpMsg);
    if (!text.isEmpty()) return text;
    return aHelpMsg == 0 ? CreateHelpTextWarningSign() : DisplayHelpFrameDynamicData(aHelpMsg);
}
