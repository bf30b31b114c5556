#pragma once

#include <QString>

class TVantoRichEdit;

// The main pages (TMainPage). gProgramStatus.fAvailablePageMain has them in the order of the main tabs, fEnabledPages
// those that can be chosen.

// Rebuilds the list of pages when an application begins.
struct TProgramInitFuncs {
    static void InitAvailablePages();         // without guide and motion profile: the system parameters add them
    static void CreateDefaultEnabledPages();  // filter and guide stay enabled when they were
};

int IndexOfMainPage(int aPage);  // tab index, the last one; -1: not available
bool IsMainPageAvailable(int aPage);
void InsertMainPageAfter(int aPage, int aBefore);  // nothing when it stands there already
void RemoveMainPage(int aPage);
void SetTargetTabByPageId(int aPage);
int ActivePageId();            // page shown; 0: none
bool IsResultPage(int aPage);  // results, details, parts list
bool IsLeavingInputPage();     // to a page without results

void EnableMainPage(int aPage);  // only with an orderable system; pages behind the results only with results
bool IsLastEnabledPage(int aPage);
void UpdateMainTabsEnabled();            // shows what fEnabledPages says
void DisableDetailsAndPartsListPages();  // and after them what follows the order codes of the chosen system
void EnableDetailsAndPartsListPages();
void UpdateResultDependentPages();

void ChangeMainPageByProgram(int aPage);
void InitHelpForActivePage();     // forgets the message being composed and shows the active page again
void RunResultPagesNavigation();  // builds the accessories behind a busy message

void SetCursorAndRepaint(Qt::CursorShape aCursor);  // hourglass for what blocks the window; the arrow ends it
void ClearPartsListGrid();
void NotifyPartsListChanged();
void ShowPendingHelpMessage();       // when a part of the chosen system can't be ordered
void UpdateGuideSelectionEnabled();  // linear: off when no axis is left to choose a guide for

// Text with marks of three characters: #7 K and one more begin blue bold text, #7 k and one more end it.
void WriteMarkedTextToRichEdit(const QString& aText, TVantoRichEdit& aEdit);
void LoadTextFileToRichEdit(const QString& aFile, TVantoRichEdit& aEdit);  // headings bold; nothing without the file
