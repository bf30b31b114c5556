#pragma once

#include <QRegularExpression>

#include "core/ITranslateEngine.h"
#include "help/ContextTexts.h"
#include "model/NumberRows.h"
#include "selection/SelectionFixture.h"

// Types both ends of each range that the help panel names. The field takes them; those that were found for an empty
// selection bring systems back.
template<class TCount>
void TypeBothEnds(TCount aCount) {
    struct TEnd {
        TInputValue* Input;
        double Value;
        QString Text;
    };
    QVector<TEnd> ends;
    const auto found = gFilterManager->Selection().FoundLimits;  // until the next count
    for (const TTaskInput& row : TaskInputs) {
        TInputValue& input = (*gMotionTask_Input).*row.At;
        if (!row.RangeHelp || input.Value == 0) continue;
        static const QRegularExpression range("\n([\\d.]+) [^<]+ (<=?) .* <= ([\\d.]+) ");
        const QString text = gTranslateEngine->Translate(DisplayHelpFrameSystemParameter(row.RangeHelp), false, 1);
        const auto match = range.match(text);
        EXPECT_TRUE(match.hasMatch()) << qPrintable(text);
        for (const int end : {1, 3}) {
            if (end == 1 && match.captured(2) == "<") continue;
            const double value = match.captured(end).toDouble() / input.Factor();
            EXPECT_TRUE(row.Range().Contains(value)) << qPrintable(text);
            if (found && ((*found).*row.At).Max >= 0) ends.push_back({&input, value, text});
        }
    }
    for (const auto& [input, value, text] : ends) {
        const double entered = std::exchange(input->Value, value);
        EXPECT_GT(aCount(), 0) << value << ": " << qPrintable(text);
        input->Value = entered;
    }
}
