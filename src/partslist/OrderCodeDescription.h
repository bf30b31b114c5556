#pragma once

#include <optional>

#include "partslist/TPARTSLISTITEM.h"

// Motor names and order codes are segments between "-" and "+", each for a feature: "WNKB-AS-60-S-LS-AMB".
// Only motors of the types 1, 2 and 5 have such names.

struct TMotorParameter {
    QString Series, Size, Length, Option, LastOption;
};
// Nothing for a motor that is built into another part. What is no motor name raises one of the exceptions for that.
std::optional<TMotorParameter> CreateMotorParameter(const QString& aMotorName, int aMotTyp);

// Describes each feature of the item's type code in its Systemcode.
void CreateMotorSystemData(IPartsListItem& aPartsListItem);

// The same for a controller: its variant, the last segment.
void CreateControllerSystemData(IPartsListItem& aController, const QString& aOrderCode);
