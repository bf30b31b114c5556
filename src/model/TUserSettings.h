#pragma once

#include <memory>
#include "core/GlobalTypes.h"
#include "model/Properties.h"

// The user's settings. What a project file carries is copied and compared, the rest stays the user's own.
struct TUserSettings {
    TInputValue TotalTime = Quantity(QtyTime, 60);  // cycle-time limit of the results
    TInputValue DutyRatioMin = Quantity(QtyPercent, 0.25);
    TInputValue PauseTime = Quantity(QtyTime, 0.2);
    TInputValue Pressure = Quantity(QtyPressure);
    int NoOfCycles = 1, NoOfShifts = 1;
    int CyclesPer = 1;  // 1 minute, 2 hour, 3 day, 4 week, 5 month
    double DefaultAmbientTemperature = 298.15;
    double DefaultServoVoltage1Phase = 230, DefaultServoVoltage3Phases = 400;
    bool IsDetailsOn = true, IsResultZoomOn = true;
    int LanguageCode = -1;  // place among the offered languages; -1 until they are known
    QString LanguageName = QStringLiteral("ENGB");
    TUnitOfMeasure SelModeOfUnitsOfQty = TUnitOfMeasure::SI;
    TUnitOfMeasure SelModeOfMPUnitsOfQty = TUnitOfMeasure::SI;  // motion profile; SI or USA
    int ProductionPlant = -1;
    QString ExcelToMpCols;  // one hexadecimal digit per quantity
    qint64 LastUpdateCheckTime = 0;
    int ScreenLeft = -1, ScreenTop = -1, ScreenWidth = 1024, ScreenHeight = 737;  // -1, -1: not placed yet
    // The motion diagram: curves and captions, layout in pixels, colours with red in the low byte.
    bool ZdShowHub = true, ZdShowSpeed = true, ZdShowAcceleration = true;
    bool ZdShowGridLine = true, ZdShowAxisCaption = true;
    int ZdTicks = 5, ZdPenWidth = 2, ZdFontSize = 8;
    int ZdMarginLeft = 60, ZdMarginTop = 20, ZdMarginRight = 110, ZdMarginBottom = 40;
    QString ZdFontName = QStringLiteral("Trebuchet MS");
    int ZdHubColor = 0xFF0000, ZdSpeedColor = 0x008000, ZdAccelerationColor = 0x0000FF, ZdTimeColor = 0;

    static int ReadResListDefaultColWidth_Lin(int aColumn);
    static int ReadResListDefaultColWidth_Rot(int aColumn);

    static constexpr auto properties() {
        using O = TUserSettings;
        return std::tuple{PROPERTY(TotalTime),
                          PROPERTY(DutyRatioMin),
                          PROPERTY(PauseTime),
                          PROPERTY(Pressure),
                          PROPERTY(NoOfCycles),
                          PROPERTY(NoOfShifts),
                          PROPERTY(CyclesPer),
                          PROPERTY(DefaultAmbientTemperature, UseNone),
                          PROPERTY(DefaultServoVoltage1Phase, UseNone),
                          PROPERTY(DefaultServoVoltage3Phases, UseNone),
                          PROPERTY(IsDetailsOn, UseNone),
                          PROPERTY(IsResultZoomOn, UseNone),
                          PROPERTY(LanguageCode, UseNone),
                          PROPERTY(LanguageName, UseNone),
                          PROPERTY(SelModeOfUnitsOfQty, UseNone),
                          PROPERTY(SelModeOfMPUnitsOfQty, UseNone),
                          PROPERTY(ProductionPlant, UseNone),
                          PROPERTY(ExcelToMpCols, UseNone),
                          PROPERTY(LastUpdateCheckTime, UseNone),
                          PROPERTY(ScreenLeft, UseNone),
                          PROPERTY(ScreenTop, UseNone),
                          PROPERTY(ScreenWidth, UseNone),
                          PROPERTY(ScreenHeight, UseNone),
                          PROPERTY(ZdShowHub, UseNone),
                          PROPERTY(ZdShowSpeed, UseNone),
                          PROPERTY(ZdShowAcceleration, UseNone),
                          PROPERTY(ZdShowGridLine, UseNone),
                          PROPERTY(ZdShowAxisCaption, UseNone),
                          PROPERTY(ZdTicks, UseNone),
                          PROPERTY(ZdPenWidth, UseNone),
                          PROPERTY(ZdFontSize, UseNone),
                          PROPERTY(ZdMarginLeft, UseNone),
                          PROPERTY(ZdMarginTop, UseNone),
                          PROPERTY(ZdMarginRight, UseNone),
                          PROPERTY(ZdMarginBottom, UseNone),
                          PROPERTY(ZdFontName, UseNone),
                          PROPERTY(ZdHubColor, UseNone),
                          PROPERTY(ZdSpeedColor, UseNone),
                          PROPERTY(ZdAccelerationColor, UseNone),
                          PROPERTY(ZdTimeColor, UseNone)};
    }
};
inline std::unique_ptr<TUserSettings> gUserSettings_Input, gUserSettings_Loaded;
inline std::unique_ptr<TUserSettings> gUserSettings_LimitsSnapshot;  // TotalTime of the last evaluation of results
