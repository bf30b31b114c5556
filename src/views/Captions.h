#pragma once

#include "controls/TVantoControl.h"
#include "views/TranslateFrames.h"

// Part of TranslateFrame: keys and units that depend on model and state. One overload for each frame that has some.

class TFrameManager;
struct TFrameControllerSelFilter;
struct TFrameDynamicData;
struct TFrameLinearSystemParameter;
struct TFrameMainLinearGuide;
struct TFrameMainLinearResult;
struct TFrameMainResultDetails;
struct TFrameMainRotResult;
struct TFrameProductDataAxis;
struct TFrameProductDataMotor;
struct TFrameResultDiagram;
struct TFrameRotSystemParameter;
struct TFrameSelFilterExpertOrdercode;
struct TFrameTorqueSpeedDiagram;

void SetCaptions(TFrameManager& aFrame);  // by the class of the frame

void SetCaptions(TFrameLinearSystemParameter& aFrame);
void SetCaptions(TFrameRotSystemParameter& aFrame);
void SetCaptions(TFrameMainLinearGuide& aFrame);
void SetCaptions(TFrameControllerSelFilter& aFrame);
void SetCaptions(TFrameSelFilterExpertOrdercode& aFrame);
void SetCaptions(TFrameMainLinearResult& aFrame);
void SetCaptions(TFrameMainRotResult& aFrame);
void SetCaptions(TFrameMainResultDetails& aFrame);
void SetCaptions(TFrameResultDiagram& aFrame);
void SetCaptions(TFrameTorqueSpeedDiagram& aFrame);
void SetCaptions(TFrameDynamicData& aFrame);
void SetCaptions(TFrameProductDataAxis& aFrame);
void SetCaptions(TFrameProductDataMotor& aFrame);

inline void SetKey(TVantoControl& aControl, const QString& aText) {  // or a text without keys
    aControl.key = aText;
    if (!aText.contains(u'~')) aControl.SetCaption(aText);  // the translation leaves it as it is
}
inline void ShowText(TVantoControl& aControl, const QString& aKey) {  // at once, and after a change of the language
    aControl.key = aKey;
    aControl.SetCaption(TranslateCapitalized(aKey));
}
QString ServoVoltagesText();         // of the supplies that are allowed: "230; 400 VAC"
QString MovedMassFromInertiaCalc();  // "~MovedMass: 2.5 kg"; empty without it
