#pragma once

#include <QHash>
#include <QTimer>
#include <functional>

#include "exchange/XpdWriter.h"
#include "selection/TStepperSupply.h"

class IQuery_Intf;

// Writes documents of the input project: project files, and what the simulation library needs. GUI thread.
class TGuiPro {
public:
    TGuiPro();
    // Empty: saved. Else the reason for the user, with the name of the file; a former file is then as it was.
    // Brings numbers and order codes of the input project up to date: copy it into the loaded one after a successful save.
    [[nodiscard]] static QString SaveProjectFile(const QString& aFileName);

    // Each remaining combination of the product selection gives the documents of one to four drive systems, rows of the
    // emptied exchange table. Goes on in the event loop, a few milliseconds at a time, and calls aDone at the end.
    // gGlobalParam->StopSimulation ends it early; so does the end of this object, without aDone.
    // So does a disk that doesn't take them all: Failure then tells why.
    void CreateGuiProText(std::function<void()> aDone);
    QString Failure;

private:
    void WriteSlice();
    void WriteCombinationSystems();
    void WriteSystem(const QString& aVoltage, const QString& aControlMode);
    QList<TStepperSupply> StepperSupplies() const;  // the systems that a combination with a stepper motor stands for
    QString OrderCode(int aTableNo, const QString& aNumber);
    double StrokeForSimu(const QString& aAxis);  // m
    void CheckExpertCombination();

    QTimer fTimer;
    std::function<void()> fDone;
    IQuery_Intf& fCombinations;
    TXpdSystem fSystem;
    int fSystems = 0;                                     // written so far
    QHash<std::pair<int, QString>, QString> fOrderCodes;  // by table and number
    QHash<QString, double> fStrokes;                      // by axis
};
