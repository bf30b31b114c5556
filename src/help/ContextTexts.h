#pragma once

#include "core/GlobalTypes.h"
#include "interfaces/IAHelpMessages.h"

// What the help panel says about the control with a help number, page by page. Texts with keys; empty: nothing of its
// own, the page explains itself. The texts of the result pages are about the selected system.

QString DisplayHelpFrameSystemParameter(THelpMsg aHelpMsg);
QString DisplayHelpFrameFilter(THelpMsg aHelpMsg);  // 0: what is chosen on the other sub-pages
QString DisplayHelpFrameGuide(THelpMsg aHelpMsg);
QString CreateHelpTextMotionProfile(THelpMsg aHelpMsg);
QString DisplayHelpFramePartsList(THelpMsg aHelpMsg);              // 0: what can be done with the list
QString MissingPartsText();                                        // cables and power supplies; empty: all are ordered
QString DisplayHelpFrameExpertSystemParameter(THelpMsg aHelpMsg);  // 0: what is still to be chosen
QString DisplayHelpFrameOrderCodes(THelpMsg aHelpMsg);             // the same, of the page where it is chosen
QString DisplayHelpFrameExpertResult(THelpMsg aHelpMsg);           // 0: what the warning sign means
QString DisplayHelpFrameResultDiagram(THelpMsg aHelpMsg);
QString DisplayHelpFrameDynamicData(THelpMsg aHelpMsg);
QString DisplayHelpFrameProductDataAxis(THelpMsg aHelpMsg);
QString DisplayHelpFrameProductDataMotor(THelpMsg aHelpMsg);
QString DisplayHelpFramePopUpForms(THelpMsg aHelpMsg);  // of the open one

QString CreateCommonLinearHelp(THelpMsg aHelpMsg);     // ranges of linear inputs
QString CreateHelpTextFilterInput(THelpMsg aHelpMsg);  // options, on the filter page and in the result filter
QString CreateResFilterCountStr();                     // how many results remain

QString DisplayHelpFrameResult(THelpMsg aHelpMsg);
QString CreateHelpTextWarningSign();  // what the warning sign of the selected system means
// Tooltip of a load column ("LoadFactorMotorBar") for any system of the list, translated. Moves no cursor.
QString CreateHelpTextLoadColumn(const QString& aField, int aSystemId);
QString CreateHelpTextRow(int aSystemId);  // of its other columns: what neighbouring rows may differ in
QString AxisTechnologyText();              // of the kind under the mouse, else of all
