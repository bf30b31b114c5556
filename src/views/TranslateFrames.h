#pragma once

#include <QString>

// Captions of everything that is shown, in the current language. To be called after a page was built or its data
// changed, when a pop-up opens and when the language changes; any number of times.
// Controls hold the keys of their captions. Where a caption depends on the model, its key is chosen here first.

void TranslateFrame();       // the open pop-up, else the page with its sub-page and tabs; and their help text
void SetAccessKeys();        // its visible buttons can be reached from wherever the keyboard is, beside the menus
void TranslateMainMenu();    // with the main tabs
void TranslateTabGuiMain();  // one tab for each available page

// Captions begin with a capital: an ASCII letter, and not in languages without capitals. For views: line breaks are
// "\n". As a TTranslate_Func it takes two more arguments.
QString TranslateCapitalized(const QString& aText, bool aIsSql = false, int aLanguage = -1);

// aKind 10: technology of the axis in the parts list, aCode 2; aKind 20: of the motor whose type code aText begins.
QString SetTechnologyName(int aKind, int aCode, const QString& aText = {});  // empty: there is none
