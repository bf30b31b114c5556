#pragma once

#include "selection/TAFILTER.h"
#include "selection/TZeroResultDiagnosis.h"

// The product selection of an application kind. After an input one worker counts what is left; when that is nothing,
// another one finds out why. What takes a TSelectionInput runs in these workers too.
class TProductSelection : public TAFILTER {
public:
    virtual ~TProductSelection() = default;
    int SystemFilterCount = -1;    // complete combinations that the inputs leave; -1: not counted yet
    int ActuatorFilterCount = -1;  // axes
    // When nothing was left: each with the limit up to which it alone brings systems back. Until the next count.
    std::optional<TMotionTask> FoundLimits;
    void Initialize() { SystemFilterCount = ActuatorFilterCount = -1; }

    // 2 and 3 count later, 4 reads the technologies that are left at once, 5 the limits of the inputs later, 7 the
    // possible acceleration of rotary drives at once. aCopyToDebug: nothing but the conditions on axes, for developers.
    void CreateFilterDiagnosis(int aFilterType, bool aCopyToDebug);
    // 10 opens ZDQuery at once, 11 and 12 count later. aDebugOnly: nothing but the conditions.
    void ActivateFilterSystemIdList(int aFilterType, bool aDebugOnly);
    void CountAxes();
    // To what follows from the inputs, when nobody has waited for their count
    virtual void AdaptInputs();
    // The conditions on motors and controllers for developers, the first two without those on families
    static void FilterDebugMotorNames();
    static void FilterDebugControllerNames();
    static void FilterDebugMotorController();

    // Names of the families that the inputs leave, for motors and controllers the short ones
    QStringList ReadAxisFamilyNameList() const;
    static QStringList FilterMotorFamilyList(int aFilterType);
    static QStringList FilterControlFamilyList(int aFilterType);
    static void ReadOfferedFamilies();  // of both, into gFilterOptions
    // The combination of the current result would be offered for these inputs too.
    bool IsSelectedLeft(const TSelectionInput& aInput) const;
    virtual void ReadAxisFamilyNamesExt() const = 0;  // into gProducts, all that the construction leaves

protected:
    virtual QString ChosenTechnologySQL(const TSelectionInput& aInput) const = 0;
    // What counts is also what explains an empty selection, in this order.
    virtual TConditions CreateActuatorFilter(const TSelectionInput& aInput) const = 0;
    virtual TConditions SizingConditions(const TSelectionInput& aInput) const = 0;  // on combinations, beside choices
    virtual QStringList CreateSystemFilter(const TSelectionInput& aInput) const;
    virtual QString CountAxesSQL(const TSelectionInput& aInput) const;
    virtual QString CountSQL(const TSelectionInput& aInput) const;  // Axes, Systems, and a sum for each technology
    // All on axes, perhaps without one of them
    QStringList AxisSelectionConditions(const TSelectionInput& aInput, const QString& aWithout = {}) const;
    QString AxisFamilyWithAxesSQL(const TSelectionInput& aInput) const;  // families that the inputs leave an axis
    QString FilterAxisIdList(const TSelectionInput& aInput) const;       // axes that are left
    static void ReadAxisFamilies(const QString& aAxes);  // into gProducts, those that meet the condition

    // N, by which the load exceeds the friction of an axis: it would slide
    virtual double ReadAxisGliding(const TSelectionInput&, const TAskDatabase&) const { return 0; }
    virtual QString MinMaxValuesSQL(const TSelectionInput& aInput) const = 0;
    // Limits of the inputs
    virtual void ReadMinMaxValues(const TFilterResult& aResult, TMotionTask& aTask, TInputValue& aRunUpTime) const = 0;
    virtual void ReadMotionLimits(const TFilterResult& aResult) = 0;  // the rest of it, on the GUI thread
    virtual void CalcPossibleAccDecMax() {}

    // Why these inputs leave nothing
    virtual void CheckSystemZeroResult(const TSelectionInput& aInput);
    bool IsAnySystemLeft(const TSelectionInput& aInput, const TAskDatabase& aAsk, const QString& aAmong = {}) const;
    virtual void FindWaysOut(TSelectionInput& aInput, const TAskDatabase& aAsk) const = 0;  // only for texts
    // Number of the message, 0: all of them within the limits of the products
    virtual THelpMsg CheckInputLimits(const TSelectionInput& aInput) const = 0;

private:
    TConditions SystemConditions(const TSelectionInput& aInput, const QString& aAxes) const;
    void CountLater();
    void ReadCounts(const TFilterResult& aCounts, double aGliding);
    static void ReadTechnologies(const TFilterResult& aResult);
    void SystemFilterDone(const TSelectionInput& aInput);
    void UpdateMinMaxValues();
    double RecommendBrake(const TSelectionInput& aInput, const TAskDatabase& aAsk) const;
};
