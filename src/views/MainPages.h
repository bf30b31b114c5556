#pragma once

#include "core/GlobalTypes.h"

// The main pages (TMainPage). gProgramStatus.fAvailablePageMain has them in the order of the main tabs, fEnabledPages
// those that can be chosen.

// Rebuilds both lists when an application begins.
struct TProgramInitFuncs {
    static void InitAvailablePages();         // without guide and motion profile: the system parameters add them
    static void CreateDefaultEnabledPages();  // filter and guide stay enabled when they were
    static void BeginApplication(TApplicationType aKind);  // from the start page to the first page of its inputs
};

bool IsMainPageBuilt(int aPage);  // the others have no tab yet
int ActivePageId();               // of the page shown; 0: none
int OwnMainPage(int aPage);       // system parameters, filter or results: those of the application kind
int IndexOfMainPage(int aPage);   // tab index, the last one; -1: not available
bool IsMainPageAvailable(int aPage);
void InsertMainPageAfter(int aPage, int aBefore);  // nothing when it stands there already
void RemoveMainPage(int aPage);
void SetTargetTabByPageId(int aPage);
bool IsResultPage(int aPage);  // results, details, parts list
bool IsLeavingInputPage();     // to a page that needs no results

void EnableMainPage(int aPage);  // details and parts list: only with results and an orderable system
bool IsLastEnabledPage(int aPage);
void UpdateMainTabsEnabled();       // shows what fEnabledPages says
void UpdateResultDependentPages();  // details and parts list: only with valid order codes

void ChangeMainPageByProgram(int aPage);
void InitHelpForActivePage();  // forgets the message being composed and shows the active page again
