#pragma once

#include <QStringList>

// What the program was started with. The quotation system starts it with CALLER=KWB and the file for the parts list, XMLOUTPATH=…
struct TCommandLine {
    explicit TCommandLine(const QStringList& aArguments);  // without the program

    bool IsKwbCaller = false;
    QString XmlOutPath;
    QString Language;               // "DE"
    QString ProjectFile;            // to open
    bool IsWithExpertTool = false;  // APP=EXPERT: a menu leads to the expert application
    bool IsTest = false;            // APP=TEST: shows developers what the program works with
};
