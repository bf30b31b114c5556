#pragma once

#include <memory>
#include "model/Properties.h"

// Choices of the expert selection. "-1" and "~ShopExportSettings_Choose" both mean nothing chosen.
struct TExpertInput {
    QString SelAxisSize = QStringLiteral("-1"), SelSpindlePitch = QStringLiteral("-1"),
            SelAxisOrderCode = QStringLiteral("-1"), SelMountKitOrderCode = QStringLiteral("-1"),
            SelMotorSize = QStringLiteral("-1"), SelMotorOrderCode = QStringLiteral("-1"),
            SelExpGearRatio = QStringLiteral("-1"), SelGearOrderCode = QStringLiteral("-1"),
            SelCtlrOrderCode = QStringLiteral("-1");
    // Of a stepper motor; see TStepperSupply.
    int SelControlMode = -1, SelVoltage = -1;

    static constexpr auto properties() {
        using O = TExpertInput;
        return std::tuple{PROPERTY(SelAxisSize),          PROPERTY(SelSpindlePitch),  PROPERTY(SelAxisOrderCode),
                          PROPERTY(SelMountKitOrderCode), PROPERTY(SelMotorSize),     PROPERTY(SelMotorOrderCode),
                          PROPERTY(SelExpGearRatio),      PROPERTY(SelGearOrderCode), PROPERTY(SelCtlrOrderCode),
                          PROPERTY(SelControlMode),       PROPERTY(SelVoltage)};
    }
};
inline std::unique_ptr<TExpertInput> gExpertInput_Input, gExpertInput_Loaded;
