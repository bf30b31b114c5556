#pragma once

#include <QByteArray>
#include <QHash>
#include <QStringList>
#include <QTemporaryDir>
#include <cstdint>
#include <functional>
#include <vector>

struct sqlite3;

// The numbers of a result document.
struct TResultDocument {
    QList<int> Messages;
    int Controls = 0;
    // "Drive 0 dForceMax": component, step (0 = whole profile), name; "Control 2 dPlanningTime"; several joined by "+"
    double Value(const QString& aWhere) const;

    QHash<QString, double> Values;
};

// Product file and run file in a folder of their own, and the library itself.
class TSmallWorld {
public:
    TSmallWorld();
    ~TSmallWorld();

    // "MOT_TYP 2, STIL_MOM 1.6": a row of a product table; names without the table's ending, the last value counts.
    void AddProduct(const QString& aTable, const QString& aValues);
    void Protect(const QString& aTable);  // gives its columns other names, as a protected product file has them
    // The component numbers, values and steps of an input document: "Drive dStroke 1, Motor iDbNr 3" and for each step
    // "dTargetPosition 0.8, dMass 10". The answer is its SIMU_ID.
    int AddSystem(const QString& aValues, const QStringList& aSteps);
    int AddDocument(const QByteArray& aDocument);

    void Run();  // a planning run over all systems
    void Call(const char* aTarget, int aSystem, const char* aMode);
    QByteArray Text(const QByteArray& aSql);
    TResultDocument Result(int aSystem);

    std::vector<int> Progress;            // of the last call
    std::function<void(int)> OnProgress;  // called within the library's call

private:
    sqlite3* Open(const char* aFile);
    QTemporaryDir fFolder;
    sqlite3* fProducts;
    sqlite3* fRun;
    int fCount = 0;
};
