#pragma once

#include "core/GlobalTypes.h"

void AddReportActions();  // for the messages of the print dialog

// There are results, and of the present inputs: a document never mixes both.
bool HasPrintableResults();
bool DocuType_IsValid(TDocuType aType);  // this document can be printed now

// Fills the report tables with the documents that are ticked. False: there is nothing to print, or the user knows why it
// failed. Selected system, parts list and diagram stay as they are.
bool BuildReport();
