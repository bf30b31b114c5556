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
    explicit TResultDocument(const QByteArray& aText);

    QList<int> Messages;
    int Controls = 0;
    // "Drive 0 dForceMax": component, step (0 = whole profile), name; "Control 2 dPlanningTime"; several joined by "+"
    double Value(const QString& aWhere) const;

    QHash<QString, double> Values;
};

// An input document from component numbers and values, "Drive dStroke 1, Motor iDbNr 3", and for each motion step
// "dTargetPosition 0.8, dMass 10".
QByteArray InputDocument(int aId, const QString& aValues, const QStringList& aSteps);

// Loads the library and calls it; the file of the run lies in the folder.
void CallLibrary(const QString& aFolder, int aRun, const char* aTarget, int aSystem, const char* aMode,
                 const std::function<void(int)>& aProgress);

// Product file and run file in a folder of their own.
class TSmallWorld {
public:
    TSmallWorld();
    ~TSmallWorld();

    // "MOT_TYP 2, STIL_MOM 1.6": a row of a product table; names without the table's ending, the last value counts.
    void AddProduct(const QString& aTable, const QString& aValues);
    void Protect(const QString& aTable);  // gives its columns other names, as a protected product file has them
    int AddSystem(const QString& aValues, const QStringList& aSteps);
    int AddDocument(const QByteArray& aDocument);  // gives its SIMU_ID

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
