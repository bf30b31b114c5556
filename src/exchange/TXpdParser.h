#pragma once

#include <QStringList>
#include <memory>
#include <vector>

#include "core/GlobalTypes.h"

// A calculation-tool document to look values up in: a project file, or what the simulation found for one system.
// Structures, groups and motion steps count from 0. Names are compared without regard to case. What the document lacks
// reads as the default.
class TXpdParser {
public:
    // Fails also when the file has no active drive system, or a text where a number belongs.
    // On failure the former document stays, and LoadError names file and reason; else that is empty.
    void LoadProjectFile(const QString& aFile);
    const QString& LoadError() const { return fLoadError; }
    const QStringList& Corrected() const { return fCorrected; }  // for the user: values that count as 0
    void LoadRadedo(const QString& aText);                       // raises TAKyrelException when it is none

    QString GetGlobalParam(const QString& aName) const;
    QString GetProgramInformation(const QString& aName) const;
    QString GetSettingParam(int aGroup, const QString& aName) const;

    // A rotary project has a structure for each of its motion profiles, every other document one.
    int GetNumberOfSystemStructuresXpd() const { return int(fDocument.Structures.size()); }
    int GetActiveSystemStructureXpd() const;      // these two raise when there is none
    int GetDetailedSystemStruct() const;          // that of the detailed motion profile
    TApplicationType GetApplicationType() const;  // linear when the file says nothing
    // "iMessage": the codes with which the simulation judges the system
    QStringList GetSystemblockValues(int aStructure, const QString& aName) const;

    // Of the first group of that kind: "Guide", "Info", "Parameter", "Result" …
    QString GetComponentValue(int aStructure, TXpdMainParts aComponent, const QString& aGroupKind, const QString& aName,
                              const QString& aDefault = {}) const;
    int GetAccessoryCount(TXpdMainParts aComponent) const;  // of the first structure
    QString GetAccessoryValue(TXpdMainParts aComponent, int aAccessory, const QString& aName) const;

    int GetMotionProfileStepsCount(int aStructure) const;
    QString GetMotionProfileValue(int aStructure, int aStep, const QString& aName) const;

private:
    struct TParameter {
        QString Name, Value;
    };
    using TParameters = std::vector<TParameter>;
    struct TGroup {
        QString Kind;
        TParameters Parameters;
    };
    using TGroups = std::vector<TGroup>;
    struct TComponent {
        TGroups Groups, Accessories;
    };
    struct TStructure {
        TParameters Parameters;
        TGroups SystemGroups;
        std::vector<TComponent> Components;
        std::vector<TGroups> Controls;
    };
    struct TDocument {
        TGroups ProgramInformation, GlobalParameter;
        std::vector<TStructure> Structures;
    };
    static TDocument Parse(const QByteArray& aText);
    void CheckProject();  // raises TAKyrelException with what is wrong
    static const TParameter* Find(const TParameters& aParameters, const QString& aName);
    static QString Value(const TParameters& aParameters, const QString& aName);
    const TStructure& Structure(int aIndex) const;  // an empty one outside the document
    int FindStructure(const QString& aParameter, const QStringList& aValues) const;  // -1: none

    TDocument fDocument;
    QString fLoadError;
    QStringList fCorrected;
};
inline TXpdParser gLoadedProject_Parser;  // the project file that was opened last
