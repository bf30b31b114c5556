#pragma once

#include <QHash>
#include <QSet>
#include <functional>
#include "core/GlobalTypes.h"

// What one run prints, and what it changes of the template. Objects have the names that the template gives them, in
// any case; a name that it lacks changes nothing.
class TReportRun {
public:
    void SetPageVisible(TDocuType aKind, bool aVisible) {
        aVisible ? void(fKinds.insert(aKind)) : void(fKinds.remove(aKind));
    }
    void SetText(const QString& aName, const QString& aText) { fTexts.insert(aName.toLower(), aText); }
    void SetVisible(const QString& aName, bool aVisible) { Put(fHidden, aName, !aVisible); }
    void SetBold(const QString& aName, bool aBold) { Put(fBold, aName, aBold); }

    bool IsPageVisible(TDocuType aKind) const { return fKinds.contains(aKind); }
    QString Text(const QString& aName, const QString& aElse) const { return fTexts.value(aName.toLower(), aElse); }
    bool IsVisible(const QString& aName) const { return !fHidden.contains(aName.toLower()); }
    bool IsBold(const QString& aName) const { return fBold.contains(aName.toLower()); }

private:
    static void Put(QSet<QString>& aNames, const QString& aName, bool aIn) {
        aIn ? void(aNames.insert(aName.toLower())) : void(aNames.remove(aName.toLower()));
    }
    QSet<TDocuType> fKinds;
    QSet<QString> fHidden, fBold;
    QHash<QString, QString> fTexts;
};

// Is called between rows or pages of long documents. What it throws stops the work.
using TReportSteps = std::function<void(qsizetype aDone, qsizetype aCount)>;

// Lays the report tables out by the template and brings them to paper, file or screen.
class IReport {
public:
    virtual ~IReport() = default;
    virtual void Prepare() = 0;                              // a new run, no page visible yet
    virtual TReportRun& GetReport() = 0;                     // what the run changes
    virtual void LayOut(const TReportSteps& aProgress) = 0;  // what the tables hold; these bring it to the user
    virtual bool StartPreview() = 0;                         // false: has told him why not, or he has stopped it
    virtual bool StartPrint() = 0;
    virtual QString StartPDFExport(const QString& aFileName, bool aShow) = 0;  // the file written; empty: none
};
