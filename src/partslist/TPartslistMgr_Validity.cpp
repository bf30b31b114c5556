// Why a component of the selected system can't be ordered.
#include "core/Exceptions.h"
#include "core/ILogging.h"
#include "core/ITranslateEngine.h"
#include "core/Texts.h"
#include "database/IADSDatabase.h"
#include "interfaces/THelpMessageData.h"
#include "model/ModelFunctions.h"
#include "model/TProductFilter_Input.h"
#include "model/TResultStatus.h"
#include "partslist/TPartslistMgr.h"

using namespace Qt::Literals::StringLiterals;
using enum TPartsListComponent;

void TPartslistMgr::AddReason(int aBit) {
    fNoZylDueToPreference |= aBit;
    fInvalidOrderCode = true;
}

static void SetMessage(const QString& aText, TMsgHandlingType aHandling = TMsgHandlingType::MhNoAction) {
    gHelpMessageData.Init();
    gHelpMessageData.HeaderWindow = u"~ResultList"_s;
    gHelpMessageData.HeaderBlock = u"~System ~NotAvailable"_s;
    gHelpMessageData.MessageText = aText;
    gHelpMessageData.CloseWindowHandling = aHandling;
}

namespace {
struct TPart {
    int Reason;
    TQuzarTab Tab;
    QString Caption;
    IDataset_Intf* Table;
    QString Number, Name;  // its columns
};
}  // namespace

static TPart PartOf(TPartsListComponent aPart) {
    switch (aPart) {
        case PcAxis:
            return {1, QzActuator, u"~Axis"_s, GetActiveMechTable(), u"ZYL_NR_MECHDATA"_s, u"ZYL_NAME_MECHDATA"_s};
        case PcMotor:
            return {2, QzMotor, u"~Motor"_s, gDatabase->GetMotDat(), u"NUMMER_MOTDAT"_s, u"MOT_NAME_MOTDAT"_s};
        case PcControl:
            return {4,
                    QzController,
                    u"~Controller"_s,
                    gDatabase->GetControl(),
                    u"NUMMER_CONTROL"_s,
                    u"CONT_NAME_CONTROL"_s};
        case PcGear:
            return {8, QzGear, u"~Gear"_s, gDatabase->GetGtrDat(), u"NUMMER_GTRDAT"_s, u"GTR_NAME_GTRDAT"_s};
        default:
            return {16,
                    QzMountingKit,
                    u"~MountingKit"_s,
                    gDatabase->GetMounting(),
                    u"NUMMER_MOUNTING"_s,
                    u"MOUNT_NAME_MOUNTING"_s};
    }
}

// The product range of its first configuration; "" when nothing is known of it.
static QString ProductRange(const TPart& aPart) {
    const auto configuration = gDatabase->ReadMultipleComponentTableDataSet(
        u"SAP_QUZAR"_s, u"_PREFERENCE_SAPQUZAR, TYPECODE_SAPQUZAR"_s,
        u"QUZAR_DB_SAPQUZAR = ? AND QUZAR_TAB_SAPQUZAR = ?"_s,
        {aPart.Table->Field_Get(aPart.Number).GetAsInteger(), int(aPart.Tab)});
    switch (configuration->Field_Get(u"_PREFERENCE_SAPQUZAR"_s, u"0"_s).GetAsInteger()) {
        case 1:
            return u"~ExtendedOptions"_s;
        case 2:
            return u"~CoreRange"_s;
        case 3:
            return u"~aNotForNewProjects"_s;
        case 5:
            return u"~FullRange"_s;
        default:
            return {};
    }
}

static void ExplainProductRange(const TPart& aPart) {
    constexpr int extended = 2, core = 4;
    const int selected = gProductFilter_Input->ProductStateCombiOrAxis();
    const QString range = ProductRange(aPart), chosen = selected & core ? u" '~CoreRange'"_s : QString();
    const QString text =
        u"~PleaseNote\r\n* %1 ~Unknown ~in ~ProductRange%2\r\n    - %3\r\n    - ~ProductRange = %4\r\n"_s.arg(
            aPart.Caption, chosen, aPart.Table->Field_Get(aPart.Name).GetAsString(),
            range.isEmpty() ? u"~unknown"_s : range);
    if (range.isEmpty())
        return SetMessage(text + u"~enquiry:\r\n~msgVantoOffer01\r\n~msgVantoOffer02\r\n"_s,
                          TMsgHandlingType::MhInputValue);
    const QString page = !(selected & extended)                                        ? u"~FilterSelection"_s
                         : !(gProductFilter_Res->ProductStateCombiOrAxis() & extended) ? u"~FilterView"_s
                                                                                       : QString();
    SetMessage(text + u"* ~Select ~ProductRange '%1'\r\n"_s.arg(range) +
               (page.isEmpty() ? page : u"   * ~100_Page '%1'"_s.arg(page)));
}

bool TPartslistMgr::IsInvalidComponentSapQuzarData(QString& aOrderCode, TPartsListComponent aPart) {
    if (aOrderCode == u"NoSuitablePreference") {
        const TPart part = PartOf(aPart);
        AddReason(part.Reason);
        ExplainProductRange(part);
        gLogging->Error(TNoOrderCode_Exception(u"no order code in the product range: "_s + part.Caption));
        aOrderCode = gTranslateEngine->Translate(u"~NothingFound"_s);
        return true;
    }
    if (aOrderCode == u"noJQXFoundInSAPQUZAR") {
        AddReason(32);
        SetMessage(u"~PleaseNote\r\n* ~JQX: \r\n    - ~msgNoOrderCodeYet\r\n"_s, TMsgHandlingType::MhInputValue);
        gLogging->Warn(TNoOrderCode_Exception(u"drive package without order code"_s));
        aOrderCode = gTranslateEngine->Translate(u"~NothingFound"_s);
        return true;
    }
    if (CheckUndefinedOrderCode(aOrderCode, aPart)) {
        AddReason(64);
        return true;
    }
    if (CheckDistanceToCenterOfMass()) {
        AddReason(128);
        return true;
    }
    return false;
}

static QString SelectedSystem() { return QString::number(gResultStatus_Input->SelectedSystemId); }

// One such code spoils the whole system; only its own component explains it.
bool TPartslistMgr::CheckUndefinedOrderCode(const QString& aOrderCode, TPartsListComponent aPart) {
    const QString system = SelectedSystem() + u'=';
    for (const QString& line : std::as_const(fUndefinedOrdercodeList)) {
        if (!line.startsWith(system)) continue;
        const QStringList captions{{},           u" ~Axis:"_s,        u" ~Motor:"_s, u" ~Controller:"_s,
                                   u" ~Gear:"_s, u" ~MountingKit:"_s, u" ~Guide:"_s, u" ~ExternalBrakeResist:"_s};
        if (line.mid(system.size()).toInt() == int(aPart))
            SetMessage(u"~PleaseNote\r\n"_s + GetShopExport7Text() + captions.value(int(aPart)) + LineBreak +
                       aOrderCode + u" = ~unknown"_s);
        return true;
    }
    return false;
}

bool TPartslistMgr::CheckDistanceToCenterOfMass() {
    if (!fDistanceToCenterOfMassList.contains(SelectedSystem())) return false;
    SetMessage(u"~PleaseNote\r\n  ~OrChangeUserInputs\r\n   * ~HelpDistanceMass\r\n  ~Or\r\n   * ~Movedmass"_s);
    return true;
}

bool TPartslistMgr::AreThereInvalidPartsListItems() {
    return std::ranges::any_of(gPartsList->List(), [](const auto& aItem) { return aItem->InvalidPartsListItem; });
}
