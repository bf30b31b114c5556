#pragma once

// Both tell the user, through gDialogs, when there is nothing to export or the file can't be written.
void ExportPartsListToXls();  // "stuel.xls" in the local user folder: texts separated by tabs
void ExportPartsListToCsv();  // the user chooses the file
