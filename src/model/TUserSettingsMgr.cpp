#include "model/TUserSettingsMgr.h"
#include "model/ModelFunctions.h"

#include <QFile>
#include <QGuiApplication>
#include <QRegularExpression>
#include <QScopeGuard>
#include <QScreen>
#include <optional>
#include <variant>
#include "core/Files.h"
#include "core/ITranslateEngine.h"
#include "core/Numbers.h"
#include "core/TUnitsOfMeasure.h"
#include "database/IADSDatabase.h"
#include "database/TDataUpdate.h"
#include "database/TableDefinitions.h"
#include "interfaces/IVelmora.h"
#include "model/TMotionTask.h"

namespace {
using S = TUserSettings;
struct TColumn {
    const char* Name;
    std::variant<TInputValue S::*, double S::*, int S::*, qint64 S::*, bool S::*, QString S::*, TUnitOfMeasure S::*> At;
    const char* Unreadable = nullptr;  // the value then; null: it stays as it is
};

const TColumn Columns[] = {
    {"TotalTime", &S::TotalTime},
    {"DefaultAmbientTemp", &S::DefaultAmbientTemperature},
    {"DutyRatioMin", &S::DutyRatioMin},
    {"DefaultServoVoltage1Phase", &S::DefaultServoVoltage1Phase, "-1"},  // a new application warns of it
    {"DefaultServoVoltage3Phases", &S::DefaultServoVoltage3Phases, "-1"},
    {"Pressure", &S::Pressure},
    {"PauseTime", &S::PauseTime},
    {"DetailsOn", &S::IsDetailsOn},
    {"ResultZoom", &S::IsResultZoomOn},
    {"LanguageCode", &S::LanguageCode},
    {"Language", &S::LanguageName},
    {"CyclesPer", &S::CyclesPer},
    {"NoOfCycles", &S::NoOfCycles},
    {"NoOfShifts", &S::NoOfShifts},
    {"ZdPenWidth", &S::ZdPenWidth},
    {"ZdTicks", &S::ZdTicks},
    {"ZdMarginLeft", &S::ZdMarginLeft},
    {"ZdMarginTop", &S::ZdMarginTop},
    {"ZdMarginRight", &S::ZdMarginRight},
    {"ZdMarginBottom", &S::ZdMarginBottom},
    {"ZdFontSize", &S::ZdFontSize},
    {"ZdFontName", &S::ZdFontName},
    {"ZdSpeedColor", &S::ZdSpeedColor},
    {"ZdAccelerationColor", &S::ZdAccelerationColor},
    {"ZdHubColor", &S::ZdHubColor},
    {"ZdTimeColor", &S::ZdTimeColor},
    {"ZdShowAxisCaption", &S::ZdShowAxisCaption},
    {"ZdShowGridLine", &S::ZdShowGridLine},
    {"ZdShowSpeed", &S::ZdShowSpeed},
    {"ZdShowAcceleration", &S::ZdShowAcceleration},
    {"ZdShowHub", &S::ZdShowHub},
    {"ProductionPlant", &S::ProductionPlant},
    {"ExcelToMpCols", &S::ExcelToMpCols},
    {"LastUpdateCheckTime", &S::LastUpdateCheckTime},
    {"ScreenLeft", &S::ScreenLeft},
    {"ScreenTop", &S::ScreenTop},
    {"ScreenWidth", &S::ScreenWidth},
    {"ScreenHeight", &S::ScreenHeight},
    {"SelModeOfUnitsOfQty", &S::SelModeOfUnitsOfQty},
    {"SelModeOfMPUnitsOfQty", &S::SelModeOfMPUnitsOfQty},
};

// Reads a setting from the text of its column; false, and no change, when the text is none.
template<class T>
bool Parse(const QString& aText, T& aValue) {
    bool isValue = !aText.isEmpty();
    if constexpr (std::is_same_v<T, QString>) {
        if (isValue) aValue = aText;
    } else if constexpr (std::is_same_v<T, TInputValue>) {
        isValue = Parse(aText, aValue.Value);
    } else if constexpr (std::is_same_v<T, double>) {
        const double number = aText.toDouble(&isValue);
        isValue = isValue && std::isfinite(number);
        if (isValue) aValue = number;
    } else if constexpr (std::is_same_v<T, bool>) {  // any number but 1 is off
        if (isValue)
            aValue = aText == QLatin1String("1") || aText.compare(QLatin1String("true"), Qt::CaseInsensitive) == 0;
    } else if constexpr (std::is_same_v<T, TUnitOfMeasure>) {
        const int number = aText.toInt(&isValue);
        isValue = isValue && number >= 0 && number <= int(TUnitOfMeasure::SI_USA);
        if (isValue) aValue = TUnitOfMeasure(number);
    } else {
        const qint64 number = aText.toLongLong(&isValue);
        isValue = isValue && T(number) == number;
        if (isValue) aValue = T(number);
    }
    return isValue;
}

void ReadColumn(ITable_Intf& aTable, const TColumn& aColumn, S& aSettings) {
    const QString text = aTable.Field_Get(QLatin1String(aColumn.Name), {}).GetAsString();
    std::visit(
        [&](auto at) {
            if (!Parse(text, aSettings.*at) && aColumn.Unreadable)
                Parse(QLatin1String(aColumn.Unreadable), aSettings.*at);
        },
        aColumn.At);
}

QVariant ValueOf(const TColumn& aColumn) {
    return std::visit(
        [](auto at) -> QVariant {
            const auto& value = (*gUserSettings_Input).*at;
            if constexpr (std::is_same_v<decltype(at), TInputValue S::*>)
                return value.Value;
            else if constexpr (std::is_same_v<decltype(at), TUnitOfMeasure S::*>)
                return int(value);
            else
                return value;
        },
        aColumn.At);
}

// The languages that the program offers, in table order.
QStringList OfferedLanguages() {
    QStringList codes;
    ITable_Intf* languages = gDatabase->GetZD_LanguageCODE();
    languages->Filter(QStringLiteral("Selected_LANG=True"));
    for (languages->First(); !languages->GetEof(); languages->Next())
        codes += languages->Field_Get(QStringLiteral("Sprachcode ISO 639")).GetAsString();
    languages->Close();
    return codes;
}

QString StartLanguage() { return gVelmora ? gVelmora->LanguageToStartApplicationWith() : QString(); }

// "DE" where the system's own windows are German; may be a language that isn't offered.
QString SystemLanguage() { return QLocale::system().uiLanguages().value(0).left(2).toUpper(); }

// All writes until its end become one transaction.
auto OneTransaction() {
    gDatabase->GetZDSettingsConnection()->BeginUpdate();
    return qScopeGuard([] { gDatabase->GetZDSettingsConnection()->EndUpdate(); });
}
}  // namespace

TUserSettingsMgr::TUserSettingsMgr() {
    QStringList columns;
    for (const auto& column : FindTableDefinition(QStringLiteral("ZD_Settings"))->Columns) columns += column.Name;
    for (TGrid* grid : {&fLin, &fRot})
        for (int i = 0; columns.contains(grid->Column + QString::number(i)); ++i)
            grid->Widths += QString::number(grid->DefaultWidth(i));
}

void TUserSettingsMgr::InitUserSettings() {
    ITable_Intf* table = gDatabase->GetZD_Settings();
    const QString file = JoinPath(gDatabase->GetLocaluserPathVersion(), table->GetTableName() + QStringLiteral(".adt"));
    const bool isDamaged = TDataUpdate::IsDamaged(file);
    if (isDamaged) {
        gDatabase->GetZDSettingsConnection()->SetConnectPath(gDatabase->GetZDSettingsConnection()->GetConnectPath());
        TDataUpdate::PutAsideDamaged(file);
    }
    const bool isNew = table->RecordCount() == 0;  // also when the program was ended before it had written the row
    if (!isNew)
        ReadUserSettingsTable();
    else if (isDamaged || !TakeOverOlderTable())
        gUserSettings_Input->LanguageName = StartLanguage().isEmpty() ? SystemLanguage() : StartLanguage();
    if (!table->CreateTable(gDatabase) && fLogging) fLogging->Error(QStringLiteral("Could not create ZD_Settings.adt"));
    UpdateUserSettingsTable();
    if (isNew) ReadUserSettingsTable();
}

bool TUserSettingsMgr::TakeOverOlderTable() {
    QStringList files = GetFolderFiles(gDatabase->GetLocaluserPath(), QStringLiteral("ZD_Settings*.adt"), true);
    const auto name = [](const QString& file) { return ExtractLastPathPart(file).toLower(); };
    std::sort(files.begin(), files.end(), [&](const auto& a, const auto& b) { return name(a) > name(b); });
    ITable_Intf* table = gDatabase->GetZD_Settings();
    const QString own = name(table->GetTableName()) + QStringLiteral(".adt");
    const auto newest = std::find_if(files.cbegin(), files.cend(), [&](const QString& file) {
        return name(file) != own && !TDataUpdate::IsDamaged(file);
    });
    if (newest == files.cend()) return false;

    IConnection_Intf* connection = gDatabase->GetZDSettingsConnection();
    const auto restore = qScopeGuard([=, tableName = table->GetTableName(), path = connection->GetConnectPath()] {
        connection->SetConnectPath(path);
        table->SetTableName(tableName);
    });
    connection->SetConnectPath(ExtractFolder(*newest));
    table->SetTableName(ExtractLastPathPart(*newest).chopped(4));
    ReadUserSettingsTable();
    return true;
}

void TUserSettingsMgr::ReadUserSettingsTable() {
    ITable_Intf* table = gDatabase->GetZD_Settings();
    {
        const auto transaction = OneTransaction();
        const QStringList fields = table->GetFields();
        S read = *gUserSettings_Input;
        for (const TColumn& column : Columns)
            if (fields.contains(QLatin1String(column.Name), Qt::CaseInsensitive))
                ReadColumn(*table, column, read);
            else if (fLogging)
                fLogging->Error(
                    QStringLiteral("missing column: %1 when reading ZD_Settings").arg(QLatin1String(column.Name)));
        for (TGrid* grid : {&fLin, &fRot})
            for (int i = 0; i < grid->Widths.size(); ++i)
                if (const QString column = grid->Column + QString::number(i);
                    fields.contains(column, Qt::CaseInsensitive))
                    grid->SetWidth(i, table->Field_Get(column).GetAsInteger());

        // The offered languages change with the product data: the code of a language counts, not its place.
        const auto text = [table](const char* column) {
            return table->Field_Get(QLatin1String(column), {}).GetAsString();
        };
        const QStringList languages = text("LanguageCode").isEmpty()
                                          ? QStringList{StartLanguage(), LanguageName()}
                                          : QStringList{text("Language"), ReadLanguageCodeFromTable(read.LanguageCode)};
        *gUserSettings_Input = read;
        UseLanguage(languages);
        UpdateSelUnitOfMeasure(int(read.SelModeOfUnitsOfQty), 1);
        UpdateSelUnitOfMeasure(int(read.SelModeOfMPUnitsOfQty), 5);
        UseDefaults();
        WriteScreenSettings();
        WriteAll();  // fills columns that were empty
    }
    table->Close();
    if (OnRead) OnRead();
}

void TUserSettingsMgr::UpdateUserSettingsTable() {
    ITable_Intf* table = gDatabase->GetZD_Settings();
    {
        const auto transaction = OneTransaction();
        WriteAll();
    }
    for (const TGrid* grid : {&fLin, &fRot}) {  // widths of columns that the grid no longer has
        const QRegularExpression width(QStringLiteral("^%1(\\d+)$").arg(grid->Column),
                                       QRegularExpression::CaseInsensitiveOption);
        for (const QString& field : table->GetFields())
            if (const auto match = width.match(field);
                match.hasMatch() && match.captured(1).toInt() >= grid->Widths.size())
                table->Delete_DataField(field);
    }
    table->Close();
}

void TUserSettingsMgr::WriteAll() {
    ITable_Intf* table = gDatabase->GetZD_Settings();
    const QStringList fields = table->GetFields();
    const auto write = [&](const QString& column, const QVariant& value) {
        if (fields.contains(column, Qt::CaseInsensitive)) table->Field_Set(column, value);
    };
    for (const TColumn& column : Columns) write(QLatin1String(column.Name), ValueOf(column));
    for (const TGrid* grid : {&fLin, &fRot})
        for (int i = 0; i < grid->Widths.size(); ++i) write(grid->Column + QString::number(i), grid->Widths[i]);
}

void TUserSettingsMgr::Write(const QString& aColumn) {
    const auto column = std::find_if(std::begin(Columns), std::end(Columns), [&](const TColumn& candidate) {
        return aColumn == QLatin1String(candidate.Name);
    });
    gDatabase->GetZD_Settings()->Field_Set(aColumn, ValueOf(*column));
}

void TUserSettingsMgr::WriteScreenSettings() {
    const QScreen* screen = QGuiApplication::primaryScreen();
    if (!screen) return;
    const QRect area = screen->availableGeometry();
    WorkLeft = area.x();
    WorkTop = area.y();
    WorkWidth = area.x() + area.width();
    WorkHeight = area.y() + area.height();

    S read = *gUserSettings_Input;
    for (const TColumn& column : Columns)
        if (QLatin1String(column.Name).startsWith(QLatin1String("Screen")))
            ReadColumn(*gDatabase->GetZD_Settings(), column, read);
    const auto transaction = OneTransaction();
    SetScreenLeft(read.ScreenLeft < WorkWidth ? read.ScreenLeft : 0);
    SetScreenTop(read.ScreenTop < WorkHeight ? read.ScreenTop : 0);
    SetScreenWidth(std::min(read.ScreenWidth, WorkWidth));
    SetScreenHeight(std::min(read.ScreenHeight, WorkHeight));
}

QString TUserSettingsMgr::ReadLanguageCodeFromTable(int aIndex) const {
    return OfferedLanguages().value(aIndex, QStringLiteral("-9999"));
}

void TUserSettingsMgr::UseLanguage(const QStringList& aCodes) {
    const QStringList offered = OfferedLanguages();
    for (const QString& code : aCodes + QStringList{QStringLiteral("ENGB")})
        if (const int index = int(offered.indexOf(code)); index >= 0) return SetLanguageCode(index);
}

void TUserSettingsMgr::SetLanguageCode(int aIndex) {
    const QStringList offered = OfferedLanguages();
    if (aIndex < 0 || aIndex >= offered.size()) return;
    const auto transaction = OneTransaction();
    gUserSettings_Input->LanguageCode = aIndex;
    gUserSettings_Input->LanguageName = offered[aIndex];
    Write(QStringLiteral("LanguageCode"));
    Write(QStringLiteral("Language"));
    if (QLocale::system().language() == QLocale::C)  // without regional settings the language says how numbers look
        SetNumberLocale(QLocale(GetLocaleFromLanguage(offered[aIndex])));
    if (!gTranslateEngine) return;
    gTranslateEngine->SetLanguages(offered);
    gTranslateEngine->SetLanguage(aIndex);
}

void TUserSettingsMgr::UpdateSelUnitOfMeasure(int aSystem, int aScope) {
    TUnitOfMeasure &general = gUserSettings_Input->SelModeOfUnitsOfQty,
                   &profile = gUserSettings_Input->SelModeOfMPUnitsOfQty;
    const TUnitOfMeasure system = TUnitOfMeasure(aSystem);
    const bool isSingle = system == TUnitOfMeasure::SI || system == TUnitOfMeasure::USA;
    if (aScope == 1 && (isSingle || system == TUnitOfMeasure::SI_USA)) general = system;
    if (isSingle && (aScope == 1 || (aScope == 5 && general == TUnitOfMeasure::SI_USA))) profile = system;
    TUnitsOfMeasure::SetUnitSystem(GetActiveUnitOfMeasure());
    const auto transaction = OneTransaction();
    Write(QStringLiteral("SelModeOfUnitsOfQty"));
    Write(QStringLiteral("SelModeOfMPUnitsOfQty"));
}

void TUserSettingsMgr::UseDefaults() {
    gMotionTask_Input->AmbientTemperature.Value = gUserSettings_Input->DefaultAmbientTemperature;
    const auto use = [](TInputValue& voltage, double userDefault) {
        if (userDefault > 0) voltage.Value = userDefault;  // -1: the table holds none
    };
    use(gMotionTask_Input->ServoVoltageSinglePhase, gUserSettings_Input->DefaultServoVoltage1Phase);
    use(gMotionTask_Input->ServoVoltageThreePhase, gUserSettings_Input->DefaultServoVoltage3Phases);
}

void TUserSettingsMgr::TotalTimeLimit_SetValue(double aValue) {
    gUserSettings_Input->TotalTime.Value = aValue;
    Write(QStringLiteral("TotalTime"));
}
void TUserSettingsMgr::DefaultAmbientTemperature_SetValue(double aValue) {
    gUserSettings_Input->DefaultAmbientTemperature = gMotionTask_Input->AmbientTemperature.Value = aValue;
    Write(QStringLiteral("DefaultAmbientTemp"));
}
void TUserSettingsMgr::DefaultServoVoltage1Phase_SetValue(double aValue) {
    gUserSettings_Input->DefaultServoVoltage1Phase = gMotionTask_Input->ServoVoltageSinglePhase.Value = aValue;
    Write(QStringLiteral("DefaultServoVoltage1Phase"));
}
void TUserSettingsMgr::DefaultServoVoltage3Phases_SetValue(double aValue) {
    gUserSettings_Input->DefaultServoVoltage3Phases = gMotionTask_Input->ServoVoltageThreePhase.Value = aValue;
    Write(QStringLiteral("DefaultServoVoltage3Phases"));
}
void TUserSettingsMgr::SetIsDetailsOn(bool aValue) {
    gUserSettings_Input->IsDetailsOn = aValue;
    Write(QStringLiteral("DetailsOn"));
}
void TUserSettingsMgr::SetIsResultZoomOn(bool aValue) {
    gUserSettings_Input->IsResultZoomOn = aValue;
    Write(QStringLiteral("ResultZoom"));
}

bool TUserSettingsMgr::TGrid::SetWidth(int aIndex, int aWidth) {
    if (aIndex < 0 || aIndex >= Widths.size()) return false;
    Widths[aIndex] = QString::number(aWidth >= 25 && aWidth <= 800 ? aWidth : DefaultWidth(aIndex));
    return true;
}

void TUserSettingsMgr::SetGridWidth(TGrid& aGrid, int aColumn, int aWidth) {
    if (aGrid.SetWidth(aColumn, aWidth))
        gDatabase->GetZD_Settings()->Field_Set(aGrid.Column + QString::number(aColumn), aGrid.Widths[aColumn]);
}

bool TUserSettingsMgr::CompareUserSettingsAndProjectValues(double& aLoadedValue, double& aValue) const {
    aValue = gUserSettings_Input->DefaultAmbientTemperature;
    aLoadedValue = gMotionTask_Input->AmbientTemperature.Value;
    return !IsFloatEqual(aValue, aLoadedValue);
}
