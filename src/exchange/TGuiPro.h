#pragma once

#include <QHash>
#include <QTimer>
#include <functional>

#include "exchange/XpdWriter.h"

class IQuery_Intf;

// Writes what the simulation library needs: each remaining combination of the product selection gives the documents of
// one to four drive systems, rows of the emptied exchange table. GUI thread.
class TGuiPro {
public:
    TGuiPro();
    // Goes on in the event loop, a few milliseconds at a time, and calls aDone at the end. gGlobalParam->StopSimulation
    // ends it early; so does the end of this object, without aDone.
    void CreateGuiProText(std::function<void()> aDone);

private:
    struct TSupply {
        int ControlMode, Voltage;
    };
    void WriteSlice();
    void WriteCombinationSystems();
    void WriteSystem(const QString& aVoltage, const QString& aControlMode);
    QVector<TSupply> StepperSupplies() const;  // the systems that a combination with a stepper motor stands for
    QString OrderCode(int aTableNo, const QString& aNumber);
    double StrokeForSimu(const QString& aAxis);  // m
    void CheckExpertCombination() const;

    QTimer fTimer;
    std::function<void()> fDone;
    IQuery_Intf& fCombinations;
    TXpdSystem fSystem;
    int fSystems = 0;                                     // written so far
    QHash<std::pair<int, QString>, QString> fOrderCodes;  // by table and number
    QHash<QString, double> fStrokes;                      // by axis
};
