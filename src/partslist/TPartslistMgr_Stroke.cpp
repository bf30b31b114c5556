// The stroke that the axis is ordered with.
#include <QScopedValueRollback>
#include "core/Exceptions.h"
#include "database/IADSDatabase.h"
#include "interfaces/THelpMessageData.h"
#include "model/ModelFunctions.h"
#include "model/TMotionTask.h"
#include "partslist/TPartslistMgr.h"

using enum TPartsListComponent;

static bool IsLinear() { return !IsRotary(); }

TORDERLENGTH& TPartslistMgr::OrderLength() {
    fOrderLength.Actuator = gPartsList->ItemFromPartslist(PcAxis);
    return fOrderLength;
}

bool TPartslistMgr::ReadOrderCodeOfAxis(IPartsListItem& aAxis) {
    const bool isPackage = aAxis.IsJQX();
    const QString code = isPackage ? TOrderCodeReader::ReadJQXOrderCode(aAxis, OrderLength())
                                   : TOrderCodeReader::ReadAxisOrderCode(aAxis, OrderLength());
    if (TakeOrderCode(aAxis, code, isPackage ? PcJQX : PcAxis)) return true;
    aAxis.PartNo.clear();
    return false;
}

void TPartslistMgr::UpdatePartslistItemActuatorJQX() {
    LocateSystem();
    TORDERLENGTH& length = OrderLength();
    const auto axis = length.Actuator;
    if (!axis) return;
    if (IsLinear()) {
        length.InitStrokeReserve(GetActiveMechTable()->StrokeReserveAsFloat_Total_SI(), TORDERLENGTH::UsableLength());
        length.UpdateOrderLength(*gPartsList, TORDERLENGTH::UsableLength());
        const QScopedValueRollback pending(gHelpMessageData);  // the page asks for the explanation itself
        axis->ErrorMsgType = length.IsValidStrokeReserve();
    }
    SetItemOrderCode(TOrderCodeType::OtDetailed, *axis, axis->OrderCodeSapQuzar);
    UpdateOrdercodeOptions(*axis);
}

void TPartslistMgr::SelectOrderLength(int aStandardStroke) {
    TORDERLENGTH& length = OrderLength();
    if (!length.Actuator) return;
    if (aStandardStroke >= 0) {
        length.CreateStandardStrokeLength(aStandardStroke);
    } else {
        if (!IsLinear()) throw TNotYetImplemented_Exception(QStringLiteral("X-Length for rotary application?"));
        length.CreateVariableStrokeLength(TORDERLENGTH::UsableLength());
    }
    if (ReadOrderCodeOfAxis(*length.Actuator)) UpdateOrderCodeWithLength();
}

void TPartslistMgr::UpdateOrderCodeWithLength() {
    UpdatePartslistItemActuatorJQX();
    if (const auto guide = gPartsList->ItemFromPartslist(PcExternalGuide)) WriteExternalGuide(*guide);
    Changed();
    Observer_UpdateOrdercodeWithLength.notify();
}
