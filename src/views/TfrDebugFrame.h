#pragma once

#include "controls/TStringGridEx.h"
#include "controls/TVantoTabSet2008.h"
#include "views/SharedBlocks.h"

// Page for developers: the conditions of the filters and what they find. Its texts aren't translated.
struct TfrDebugFrame : TFrameManager {
    explicit TfrDebugFrame(QWidget* aOwner);
    void ShowTab(int aIndex);

    enum class TCommand {  // what a button does on its tab
        StartFilter,
        ClearFilter,
        TickAll,
        TickNone,
        ShowRows,  // those that meet the input
        ShowAllRows,
        CheckBrackets,
        ExportRows,
        ShowPassedResults,
        ShowMissingResults,
        CreateFiles,
        ShowInputs
    };
    struct TButton {
        QString Caption;
        TCommand Command;
    };
    virtual void Execute(TCommand) {}

    // One tab: conditions, buttons, number of rows found and time taken, rows. A part without name is missing.
    struct TTab {
        struct TNames {
            const char *list, *grid, *count, *time, *input;
        };
        TTab(TfrDebugFrame& aFrame, const QString& aCaption, const TNames& aNames, const QList<TButton>& aButtons);
        const QString caption;
        TVantoPanel page;
        TVantoCheckListBox list;
        TStringGridEx grid;
        TVantoEdit count, input;
        TVantoLabel time, hint;
        std::vector<std::unique_ptr<TVantoButton>> buttons;
    };
    VANTO(TVantoTabSet2008, PageControl, *this, {10, 10, 975, 25});
    std::vector<std::unique_ptr<TTab>> tabs;
};
