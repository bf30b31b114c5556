#pragma once

#include "core/GlobalTypes.h"

#include <QStringList>
#include <QVector>

// The program-wide state. Belongs to the GUI thread: what a worker finds out, its completion callback writes here.
struct TProgramStatus {
    QString ActiveTableNameMech = QStringLiteral("_MECHDATA");
    QString ActiveTableNameDrive = QStringLiteral("_DRIVEDATA");

    bool IsKwbCaller = false;  // started by the quotation system, which expects the parts list in XmlOUTPath
    QString XmlOUTPath;
    bool TestModus = false;
    QString MainCaption;
    double ScaleFactor = 1.0;  // zoom of the main window

    QVector<quint8> fAvailablePageMain;              // ids of the main pages in tab order
    QVector<quint8> fEnabledPages;                   // those that can be chosen
    int ActivePageMain = 0, TargetTabByProgram = 0;  // tab indexes
    bool IsFilterAllowed = false;                    // no selection is requested while false
    bool IsMessageDlgIsActive = false;
    bool IsEscPressed = false;  // while Esc or the window's own button answers a pop-up

    TStatus FilterThreadTimerStatus = TStatus::SaFinished;  // any other start value would swallow the first counts
    int ActuatorTechnologySum = 0;                          // bits
    int IsWithLeadScrew = -1;                               // -1: not determined yet
    bool IsGuideSelectionEnabled = true;
    bool IsAllowedBrakeWithVantoRecomd = false;
    int InputStatusMotorBrake = 0;  // bits
    bool IsResultFilterInInitialState = true;

    // What the last filter runs asked, for the developer page.
    QStringList DebugSystemFilter, DebugActuatorFilter, DebugMotorFilter, DebugControllerFilter, DebugResultFilter;
    QString StoreSqlText;
    int IsQueryCount_Int = -1;

    bool HasInternetAccess = false;
    QString SupportPortalVersion = QStringLiteral("-1");
    bool IsMsiInstallation = false, IsVantoExpertUser = false, UseVantoExpertFuncs = false;
    int SelectedExcelCol = 1;
    bool IsChangePdfOptionsAllowed = false;
    int PrintDocumentation = 0;    // documents to print: the bits are numbers of TDocuType
    QStringList LoadSaveFileList;  // recent files, newest first
};
inline TProgramStatus gProgramStatus;
