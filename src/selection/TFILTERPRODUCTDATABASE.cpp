#include "selection/TFILTERPRODUCTDATABASE.h"

#include "core/MessageIds.h"
#include "core/TBroker.h"
#include "core/Texts.h"
#include "database/IADSDatabase.h"
#include "database/TSqlTranslator.h"
#include "model/TDataManager.h"
#include "model/TExpertInput.h"
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "selection/TFilterManager.h"
#include "selection/TLinearProductSelection.h"

using namespace Qt::Literals::StringLiterals;

constexpr QStringView Choose = u"~ShopExportSettings_Choose";

static bool IsChosen(const QString& aText) { return !aText.isEmpty() && aText != u"-1" && aText != Choose; }

static void AddNew(QStringList& aList, const QString& aText) {
    if (!aList.contains(aText)) aList += aText;
}

// Without the place of an option that is still open: "__" and the character behind it.
static QString SelectionCode(const QString& aTypeCode) {
    const auto open = aTypeCode.indexOf(u"__");
    return open < 0 ? aTypeCode : QString(aTypeCode).remove(open, 3);
}

// Toothbelt and screw axes of that series stand in the table with every slide.
static bool IsSlideWanted(const QString& aCode) {
    if (!aCode.contains(u"VRZ")) return true;
    if (IsRotary()) return false;
    for (const auto& [bit, slide] : {std::pair{4, u"-GV"_s}, {8, u"-GP"_s}, {16, u"-GQ"_s}})
        if (gProductFilter_Input->GuideDesign & bit) return aCode.contains(slide);
    return true;
}

void TFILTERPRODUCTDATABASE::ReadCurrentDataForAxisExpertFilter() {
    AxisOrdercodeProps.clear();
    const auto axes = gFilterManager->LinearProductSelection().ReadExpertPropsActuator();
    if (axes->RecordCount() == 0) return;
    const auto read = [&](const QString& aColumn) { return axes->Field_Get(aColumn).GetAsString(); };

    QStringList wanted;
    const auto want = [&](const QString& aColumn, const QString& aChosen) {
        if (IsChosen(aChosen)) wanted += aColumn + u" = "_s + SqlNumber(aChosen);
    };
    want(u"ZYL_DURCH_MECHDATA"_s, gExpertInput_Input->SelAxisSize);
    want(u"SPINDEL_ST_MECHDATA"_s, gExpertInput_Input->SelSpindlePitch);
    if (!wanted.isEmpty()) axes->Filter(wanted.join(u" AND "_s));
    QStringList codes;
    for (; !axes->GetEof(); axes->Next()) {
        const QString origin = read(u"TYPECODE_SAPQUZAR"_s), code = SelectionCode(origin);
        if (codes.contains(code)) continue;
        codes += code;
        constexpr int StandardStrokes = 1;
        const int strokes = axes->Field_Get(u"_STDSTROKES_MECHDATA"_s).GetAsInteger();
        if (strokes != StandardStrokes) {
            if (IsSlideWanted(code)) AxisOrdercodeProps += {code, origin, strokes};
            continue;
        }
        const auto rows = gDatabase->ReadMultipleComponentTableDataSet(u"SAP_QUZAR"_s, u"ST_HUB_SAPQUZAR"_s,
                                                                       u"TYPECODE_SAPQUZAR = ?"_s, {origin});
        for (; !rows->GetEof(); rows->Next())
            if (const int stroke = rows->Field_Get(u"ST_HUB_SAPQUZAR"_s).GetAsInteger(); stroke > 0)
                AxisOrdercodeProps += {QString(code).replace(u"%%"_s, QString::number(stroke)), origin, stroke};
    }

    // All sizes and pitches to choose from, unless the present choice leaves nothing.
    if (!codes.isEmpty()) axes->Filter_Reset();
    const bool isWithPitch = gProductFilter_Input->SpindleTechnologyType > 0;
    AXISSIZEMODE = QStringList{Choose.toString()};
    SpindlePitchMode = isWithPitch ? QStringList{Choose.toString()} : QStringList();
    for (axes->First(); !axes->GetEof(); axes->Next()) {
        AddNew(AXISSIZEMODE, read(u"ZYL_DURCH_MECHDATA"_s));
        if (isWithPitch) AddNew(SpindlePitchMode, read(u"SPINDEL_ST_MECHDATA"_s));
    }
    SortListKeepChooseFirst(AXISSIZEMODE);
    SortListKeepChooseFirst(SpindlePitchMode);
}

void TFILTERPRODUCTDATABASE::ReadCurrentDataForMotorExpertFilter() {
    IQuery_Intf& motors = *gDatabase->GetMotdatQuery();
    motors.Query(u"SELECT * FROM MOTDAT WHERE NUMMER_MOTDAT IN ("_s +
                 TAFILTER::PrepareSql(TAFILTER::SqlOf(TAFILTER::CombinationConditions({})),
                                      u"SELECT MOT_NR_DRIVEDATA FROM ZD_DRIVEDATA"_s) +
                 u')');
    if (motors.RecordCount() == 0) {
        if (gMotionTask_Input->ApplicationType != TApplicationType::AtExpert)
            gBroker->SetMessage(msgShowWarning, 0, u"No motor Id =  in the table for order codes"_s);
        return;
    }
    MOTORSelectionCODE.clear();
    MOTORSIZEMODE = QStringList{Choose.toString()};
    for (; !motors.GetEof(); motors.Next()) {
        const QString name = motors.Field_Get(u"MOT_NAME_MOTDAT"_s).GetAsString();
        const QString flange = motors.Field_Get(u"FLANSCH_MOTDAT"_s).GetAsString();
        const QString& size = gExpertInput_Input->SelMotorSize;
        if (!IsChosen(size) || size == flange) AddNew(MOTORSelectionCODE, name);
        if (!name.isEmpty() && !name.contains(u"integrated") && !flange.isEmpty()) AddNew(MOTORSIZEMODE, flange);
    }
    motors.First();
    MOTORSelectionCODE.sort();
    SortListKeepChooseFirst(MOTORSIZEMODE);
}

void TFILTERPRODUCTDATABASE::ReadCurrentDataForMountKitExpertFilter() {
    MountKitSelectionCode.clear();
    const auto kits = gFilterManager->LinearProductSelection().ReadExpertPropsMountKit();
    for (; !kits->GetEof(); kits->Next())
        AddNew(MountKitSelectionCode, SelectionCode(kits->Field_Get(u"TYPECODE_SAPQUZAR"_s).GetAsString()));
}

QString TFilterSapQuzar::ReadOrdercodeForGuiPro(int aTableNo) {
    static const QHash<int, QString> numbers{{QzActuator, u"ZYL_NR_MECHDATA"_s},
                                             {QzMotor, u"MOT_NR_DRIVEDATA"_s},
                                             {QzGear, u"GTR_NR_DRIVEDATA"_s},
                                             {QzController, u"CONT_NR_DRIVEDATA"_s},
                                             {QzMountingKit, u"MOUNT_NR_MECHDATA"_s}};
    const int component = gDatabase->GetZDQuery()->Field_Get(numbers.value(aTableNo)).GetAsInteger();
    const auto codes =
        gDatabase->ReadMultipleComponentTableDataSet(u"SAP_QUZAR"_s, u"TYPECODE_SAPQUZAR"_s,
                                                     gDataManager->GetSalesStatusSql(u"_SALESSTATUS_SAPQUZAR"_s, true) +
                                                         u" AND QUZAR_TAB_SAPQUZAR = ? AND QUZAR_DB_SAPQUZAR = ?"_s,
                                                     {aTableNo, component});
    return codes->Field_Get(u"TYPECODE_SAPQUZAR"_s).GetAsString();
}
