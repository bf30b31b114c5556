#pragma once

#include "core/GlobalTypes.h"

struct TControllerPositions;

// The motion steps as a calculation-tool document has them: in gXpdParamLin for linear and expert applications, in
// gXpdParamRot for rotary ones.
TControllerPositions& ActiveControllerPositions();

void DeleteControllerPosMp();
// Appends the steps of a motion profile, or start values when it has none. aStructure numbers the profile as a project
// file does: 1 is the detailed profile of a rotary application. Forces: the simulation takes them relative to the movement.
void FillControllerPosFromMp(int aStructure, TXMLType aKind);

// "<=" is "le" in a document, and so on; "" for any other text.
QString ConditionStrToXml(const QString& aComparison);
QString ConditionXmlToStr(const QString& aCode);
