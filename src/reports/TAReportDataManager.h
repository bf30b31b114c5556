#pragma once

#include <QHash>
#include <functional>
#include <memory>
#include "core/GlobalTypes.h"
#include "interfaces/IReport.h"

class IField_Intf;
class ITable_Intf;
class TMotionTask;
class TPARTSLISTITEM;
struct TDetailsTable;
struct TInputValue;

// Writes the documents of one run into the report tables: finished texts in the language and the units of the user. What
// linear and rotary applications have in common; each adds its own. Results and component tables stand on the selected
// system.
class TAReportDataManager {
public:
    static std::unique_ptr<TAReportDataManager> CreateReportDataManager(TReportRun& aRun);  // null: no application
    explicit TAReportDataManager(TReportRun& aRun) : fRun(aRun) {}
    virtual ~TAReportDataManager() = default;

    void Write(TDocuType aKind);

    void WriteZD_GeneralData();  // titles, notes and pictures of all pages
    void WriteZD_CoverSheet();
    void WriteZD_FaxInquiry();
    void WriteZD_MotionProfile();
    void WriteZD_Proposal();
    void WriteZD_PartsList();
    void WriteZD_Systemdata();
    void WriteZD_DiagramData();
    void WriteZD_DiagramStepValues();
    void WriteZd_TorqueSpeedData();
    void WriteZD_DynamicData();
    void WriteZD_ProductData();
    virtual void WriteZd_MpDetailsGeneral();
    virtual void WriteZd_MpDetailsAxis() {}  // rotary applications have none of these three
    virtual void WriteZd_MpDetailsGuideLoad() {}
    virtual void WriteZd_ResultCompare() {}
    void WriteZD_MpDetailsMotor();
    void WriteZD_ResultList();

    std::function<void(int aStep, int aCount)> Progress;      // of the diagrams
    TReportSteps ListProgress = [](qsizetype, qsizetype) {};  // of result list and comparison
    static bool ClearTables();                                // all of them; false: has told the user why not

protected:
    using TRow = QHash<QString, QString>;  // texts by column
    static void Append(ITable_Intf* aTable, const TRow& aRow);

    // What linear and rotary applications add to a document, or say otherwise.
    virtual void AddFaxInquiry(TRow& aRow) = 0;
    virtual void AddProposal(TRow& aRow) = 0;
    virtual void AddDynamicData(TRow& aRow) = 0;
    virtual void AddProductData(TRow& aRow) = 0;

    // A table of steps with its captions; columns in the order of the table definition.
    static void WriteDetails(const QString& aTable, const QString& aSet, const TDetailsTable& aDetails);
    // Makes a column bold when a phase is above 100 %.
    void MarkOverload(const QString& aObject, const TDetailsTable& aDetails, int aColumn);

    static TRow Captions(std::initializer_list<std::pair<QString, QString>> aKeys);  // translated
    struct TLine {
        QString Column, Caption, Text;  // the column of the caption is called alike, with "lb" before it
    };
    static TRow Lines(std::initializer_list<TLine> aLines);  // those that have a text
    static TRow Times();
    static QString Result(const QString& aColumn, int aQuantity);  // of the selected system, with its unit
    static double Number(const QString& aColumn);                  // the same in SI
    static int MotorType();
    static std::shared_ptr<TPARTSLISTITEM> Item(TPartsListComponent aComponent);  // of the parts list; null: none
    static bool IsPossible(TInputValue TMotionTask::*aInput, double aValue);      // this drive would be offered, too

    TReportRun& fRun;

private:
    static TRow StepValues(int aStep);
    static TRow AxisData();  // of the catalogue, as the next ones
    static TRow MotorData();
    static TRow ControllerData();
    static TRow GearData();
    static QString Temperature(double aValue, const QString& aFrom);  // with its unit
    static QString Load(const IField_Intf& aPercent);                 // as on the result page
    QString WarningText() const;
    static void AddReminders(TRow& aRow);
};
