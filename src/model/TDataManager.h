#pragma once

#include <QStringList>
#include <memory>
#include "core/GlobalTypes.h"

// Questions about the model as a whole: conversions, parts of queries, and whether an input has changed since a snapshot.
class TDataManager {
public:
    void Init();  // the pages read their lists and family data again
    bool AxisTechnologyGuiInitialised = false;

    TMotionTableType ReadActiveMp() const;
    // A project file numbers its motion profiles: in rotary applications 0 is the run-up profile, 1 the detailed one.
    void WriteMotionProfileMode(int aStructure);
    TMotionTableType ConvertMpEnumToMpMode(int aStructure) const;
    int ConvertMpTypeToXpdSystemStruc(TMotionTableType aType) const;
    int ConvertXpdSystemStrucToMPType(int aIndex) const;

    void BackupSimuInput();
    bool IsModifiedSimuInput() const;
    bool IsModifiedFilterInput() const;
    bool IsModifiedZdResultLimits() const;

    bool IsGearAllowed(int aInputKind) const;  // 20 to 22: the result filter, others: the selection
    bool IsWithGuideCalculation() const;
    bool IsGuideWithoutGuideCalc() const;
    bool IsLateralAccActive() const;
    void Reset_AxisTechnology();
    TAxisTechnologyType CreateAxisTechnology_Type(TProductFamilyType aFamily) const;

    QString SubAllocElkName() const;  // the table of combinations that fits the selection
    QString GetSalesStatusSql(const QString& aColumn, bool aFromConfiguration) const;
    static bool IsValidPwrBase2SalesStatus(int aCode);
    int ReadControllerVoltageAC(double aZks) const;  // V, from the DC-link voltage
    static void ChangeWsdlLink(QStringList& aWsdl, const QString& aLink, const QString& aServer);

    QStringList AxisTechnology_Translation() const;      // "bit=~Key"
    QStringList MotorTechnology_Mapping() const;         // "technology bit=motor type"
    QStringList FieldbusController_Translation() const;  // "code=text"
};
inline std::unique_ptr<TDataManager> gDataManager;
