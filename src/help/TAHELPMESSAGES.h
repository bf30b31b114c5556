#pragma once

#include <QHash>
#include <functional>
#include <optional>

#include "interfaces/IAHelpMessages.h"
#include "selection/TSelectionInput.h"

// Composes the messages. The numbers of an application kind come from its own class.
class TAHELPMESSAGES : public IAHelpMessages {
public:
    TAHELPMESSAGES();
    void CreateHelpMessage(THelpMsg aNumber, const TSelectionInput& aInput, const QStringList& aCriteria,
                           double aCount) override;
    void CreateHelpMessageResults(TResultHintKind aKind, int aSystemId) override;

    // The operations below add to the lines of the message that is being composed.

    void CreateLastHelpMessage(int aCount, const QStringList& aCriteria, int aKind);  // aKind: 15 axes, 16 systems
    void AddHintEnquiry();
    void AddHintSeveralOptions();
    void AddHintGearSelection();
    void AddHintMotorTechnology(int aBit);

    static QString ServiceLifeText();  // what that of ball screws depends on
    void CreateHelpMessageCore();      // the same, and what to do while too much is asked for

    // Longest travel that a ball screw can be asked for, m, and whether it considers the guide (a text with keys).
    static bool IsServiceLifeCircBallsWithGuide(double& aMax, QString& aHelpStr);

    // TAHELPMESSAGES_Results.cpp
    static double CreateMinAccTimeOfAllResults();                              // s; 1e6 without results
    static QString CreateHelpMessageResMpDetails(TResMpDetailHintType aKind);  // notes on formulas, translated

    // TAHELPMESSAGES_PartsList.cpp
    void UpdateCommonHelpForPopUpAndContext(TResultHintKind aKind);  // the stroke of the axis; other kinds add nothing
    static QString CreateHelpMessageUsableLengthMinStroke();         // translated; "" when the axis can be that short

    // TAHELPMESSAGES_Expert.cpp
    void CreateHelpMsgForExpertResult(const QString& aDocument) override;
    static constexpr int TravelTimeLimit = 8909;  // a code of the simulation
    static QString LimitText(int aCode);          // of the simulation, in the user's language
    static QString SelectedDocument();            // what the simulation says about the selected system
    static QMap<int, QString> ExceededLimits();   // that the system of an expert breaks: code and text

protected:
    struct TMessage {
        THelpMsg Number;
        QString HeaderWindow;      // empty: that of the sender
        QString Lines;             // see AddLines
        QString HeaderBlock = {};  // empty: the construction text
        bool IsForEnquiry = true;
    };
    virtual QVector<TMessage> Messages() const = 0;  // of the application kind

    // "#" at the beginning of a line is the next number. {force} is the value of that input with its unit, {force.max}
    // its limit. A line "{Name}" calls that builder.
    void AddLines(const QString& aLines);
    void AddList(const QString& aHead,
                 const QVector<std::pair<bool, QString>>& aItems);  // the true ones; none: no head
    // What an input accepts. Below 0 no limit is known: then what has to change.
    static QString RangeLines(double aLimit, const QString& aRange) {
        return aLimit < 0 ? QStringLiteral("{Limits}") : QStringLiteral("#. ~msgAdhere2Range\n     ") + aRange;
    }
    QHash<QString, std::function<void()>> fBuilders;
    const TMotionTask& Task() const { return fInput->Task; }
    const TProductFilter_Input& Filter() const { return fInput->Filter; }
    std::optional<TSelectionInput> fInput;  // that the message is about

private:
    QVector<TMessage> CommonMessages() const;
    QString CreateConstructionText() const;
    QString FieldText(const QString& aName, const QString& aPart) const;
    QString CriterionText(int aNumber) const;  // %1: how the load is mounted, %2: the actuator
    void AddHintLoadLimits();
    void AddHintLimits();
    void AddHintProductRange();
    void AddHintDrives();
    void AddHintTechnologies();
    void AddHintTemperature();
    static bool HasResultFilter();  // its window; else no text may send the user there
    static QString NoResultText();
    static QString FilterTimeText();
    static QString PreviousGoneText(int aSystemId);
    void ShowLines();  // the composed lines become the text

    int ProductRange() const;

    bool fIsResultFilter = false;  // that empties the list
    int fMsgIndex = 0;             // of the last numbered line
    int fCount = 0;
    QStringList fCriteria;
};
