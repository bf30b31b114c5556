#pragma once

#include <QImage>
#include <QString>

class IField_Intf;
class IDataset_Intf;

// The tables of results as a whole. GUI thread.

bool IsResultAvailable();  // the result list has a row
// Moves a table or query of results to the selected system. False: it isn't in there.
bool LocateSelectedSystem(IDataset_Intf& aResults);
// What the result list says about the selected system, wherever its readers have left it.
IField_Intf ListedValue(const QString& aColumn);
// Moves Zd_Result to the selected system, and the component tables with it. The answer is for one button of the details
// page: false only when the system was found in a rotary application.
bool LocateSelectedSystemResult();
void MarkForComparison(const QString& aSystemId, bool aIsMarked = true);  // its page follows with msgUpdatePage
int ResultCompare_Count();                                                // results that are marked

void ResetImageTableMasters();
int GetImgIdAxis();  // of the selected system; -1: none
int GetImgIdMotor();
int GetImgIdControl();
void WriteReportImage(const QVariant& aImage, const QString& aField);  // a QImage, or the data of a QPicture

void EmptyKennArrayTable();        // the characteristic curves
void EmptySystemLists();           // which systems the last import has hidden, left out or found without order code
void ResetResultsForNewProject();  // also what the parts list and the result filter know of them
