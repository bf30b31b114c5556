#pragma once

#include <functional>
#include <memory>
#include "core/ILogging.h"
#include "model/TUserSettings.h"

// Keeps gUserSettings_Input and the settings table of this program version alike: every setter writes both at once.
// GUI thread only. Setters work after InitUserSettings.
class TUserSettingsMgr {
public:
    TUserSettingsMgr();
    void Initialize(std::shared_ptr<ILogging> aLogging) { fLogging = std::move(aLogging); }
    std::function<void()> OnRead;  // settings have been read: the main window ticks its actions for details and zoom

    // Reads the table. The first start of a version takes over the newest older one; a damaged table is put aside.
    void InitUserSettings();
    void ReadUserSettingsTable();
    void UpdateUserSettingsTable();                       // writes all of them in one transaction
    void WriteScreenSettings();                           // fits the stored window to the first screen
    QString ReadLanguageCodeFromTable(int aIndex) const;  // "-9999" outside the offered languages

    void TotalTimeLimit_SetValue(double aValue);
    void DefaultAmbientTemperature_SetValue(double aValue);  // these three also set the input motion task
    void DefaultServoVoltage1Phase_SetValue(double aValue);
    void DefaultServoVoltage3Phases_SetValue(double aValue);

#define SETTING(type, name)                                 \
    type name() const { return gUserSettings_Input->name; } \
    void Set##name(const type& aValue) {                    \
        gUserSettings_Input->name = aValue;                 \
        Write(QStringLiteral(#name));                       \
    }
    SETTING(int, CyclesPer)
    SETTING(int, NoOfCycles)
    SETTING(int, NoOfShifts)
    SETTING(int, ProductionPlant)
    SETTING(QString, ExcelToMpCols)
    SETTING(qint64, LastUpdateCheckTime)
    SETTING(int, ScreenLeft)
    SETTING(int, ScreenTop)
    SETTING(int, ScreenWidth)
    SETTING(int, ScreenHeight)
    SETTING(int, ZdPenWidth)
    SETTING(int, ZdTicks)
    SETTING(int, ZdFontSize)
    SETTING(int, ZdMarginLeft)
    SETTING(int, ZdMarginTop)
    SETTING(int, ZdMarginRight)
    SETTING(int, ZdMarginBottom)
    SETTING(QString, ZdFontName)
    SETTING(bool, ZdShowAxisCaption)
    SETTING(bool, ZdShowGridLine)
    SETTING(bool, ZdShowSpeed)
    SETTING(bool, ZdShowAcceleration)
    SETTING(bool, ZdShowHub)
    SETTING(int, ZdSpeedColor)
    SETTING(int, ZdAccelerationColor)
    SETTING(int, ZdHubColor)
    SETTING(int, ZdTimeColor)
#undef SETTING

    bool IsDetailsOn() const { return gUserSettings_Input->IsDetailsOn; }
    bool IsResultZoomOn() const { return gUserSettings_Input->IsResultZoomOn; }
    void SetIsDetailsOn(bool aValue);
    void SetIsResultZoomOn(bool aValue);

    int LanguageCode() const { return gUserSettings_Input->LanguageCode; }
    void SetLanguageCode(int aIndex);  // place among the offered languages; sets the name and the translation too
    QString LanguageName() const { return gUserSettings_Input->LanguageName; }

    TUnitOfMeasure UnitOfMeasure() const { return gUserSettings_Input->SelModeOfUnitsOfQty; }
    TUnitOfMeasure UnitOfMeasureMp() const { return gUserSettings_Input->SelModeOfMPUnitsOfQty; }
    // aScope 1: the general system, which the motion profile follows unless it is SI_USA; 5: the motion profile alone
    void UpdateSelUnitOfMeasure(int aSystem, int aScope);

    // Column widths of the result list in pixels. Outside 25 to 800 a column takes its default width.
    const QStringList& ResultgridColsLin() const { return fLin.Widths; }
    const QStringList& ResultgridColsRot() const { return fRot.Widths; }
    void SetResultGridColWidthLin(int aColumn, int aWidth) { SetGridWidth(fLin, aColumn, aWidth); }
    void SetResultGridColWidthRot(int aColumn, int aWidth) { SetGridWidth(fRot, aColumn, aWidth); }

    // work area of the first screen: WorkWidth and WorkHeight are its right and bottom edge
    int WorkLeft = 0, WorkTop = 0, WorkWidth = 0, WorkHeight = 0;

    // true: the ambient temperature of the project is not the user's default one
    bool CompareUserSettingsAndProjectValues(double& aLoadedValue, double& aValue) const;

private:
    struct TGrid {       // a result list
        QString Column;  // of the settings table, followed by the number
        int (*DefaultWidth)(int);
        QStringList Widths = {};
        bool SetWidth(int aIndex, int aWidth);  // false: no such column
    };
    void SetGridWidth(TGrid& aGrid, int aColumn, int aWidth);
    void Write(const QString& aColumn);  // its present value
    void WriteAll();
    bool TakeOverOlderTable();
    void UseLanguage(const QStringList& aCodes);  // the first one that is offered, else English
    void UseDefaults();                           // in the input motion task

    std::shared_ptr<ILogging> fLogging;
    TGrid fLin{QStringLiteral("ResultGridCol"), TUserSettings::ReadResListDefaultColWidth_Lin};
    TGrid fRot{QStringLiteral("ResultGridCol_Rot"), TUserSettings::ReadResListDefaultColWidth_Rot};
};
inline std::unique_ptr<TUserSettingsMgr> gUserSettingsMgr;
