// The one table of all frames and pop-up forms. Nothing else knows every class; from a static library the linker would
// drop classes that register themselves.
#include "views/DetailsFrames.h"
#include "views/ExpertFrames.h"
#include "views/FilterFrames.h"
#include "views/InputFrames.h"
#include "views/PartsListFrames.h"
#include "views/PopUpForms.h"
#include "views/ResultFrames.h"
#include "views/TfrDebugFrame.h"

namespace {

using TMake = TFrameManager* (*)(QWidget*);

#define FRAME(Class)                                                                                \
    {                                                                                               \
        QStringLiteral(#Class), [](QWidget* aOwner) -> TFrameManager* { return new Class(aOwner); } \
    }

const QHash<QString, TMake>& Classes() {
    static const QHash<QString, TMake> classes{
        FRAME(TFrameApplicationSelection),
        FRAME(TFrameLinearSystemParameter),
        FRAME(TFrameRotSystemParameter),
        FRAME(TFrameMainLinearGuide),
        FRAME(TFrameMainMotionProfile),
        FRAME(TFrameMainProjectData),
        FRAME(TFrameMainLinearResult),
        FRAME(TFrameMainRotResult),
        FRAME(TFrameMainResultDetails),
        FRAME(TFrameMainPartsList),
        FRAME(TFrameMainFilter),
        FRAME(TFrameLinearAxisFilter),
        FRAME(TFrameSelFilterMotor),
        FRAME(TFrameSelFilterGear),
        FRAME(TFrameControllerSelFilter),
        FRAME(TFrameSelFilterExpertOrdercode),
        FRAME(TFrameResultDiagram),
        FRAME(TFrameTorqueSpeedDiagram),
        FRAME(TFrameDynamicData),
        FRAME(TFrameProductDataAxis),
        FRAME(TFrameProductDataMotor),
        FRAME(TFramePartsListShow),
        FRAME(TFrameAccessories),
        FRAME(TFrameSystemData),
        FRAME(TFrameExpertSystemParameter),
        FRAME(TFrameMainExpertFilter),
        FRAME(TFrameMainExpertResult),
        FRAME(TFramePrintDialog),
        FRAME(TFrameLifeTimeSettings),
        FRAME(TFrameMotionProfileToExcel),
        FRAME(TFrameSimulationProgress),
        FRAME(TFrameMessagesSmall),
        FRAME(TFrameResultsCompare),
        FRAME(TFrameMotorAxisGuideDetails),
        FRAME(Tform_LanguageSettings),
        FRAME(Tform_UnitSettings),
        FRAME(Tform_PathInfo),
        FRAME(TFormSaveDialog),
        FRAME(Tform_Update),
        FRAME(Tform_Info),
        FRAME(Tform_Install),
        FRAME(Tform_DiagramSettings),
        FRAME(Tform_ProductMatrix),
        FRAME(Tform_MassMomOfInertia),
        FRAME(Tform_MotionCalc),
        FRAME(Tform_ResultFilter),
        FRAME(TformSub_MassMomOfInertia),
        FRAME(TformSub_MotionCalc),
        FRAME(TformSub_ResultFilterRot),
        FRAME(TformSub_ResultFilterLin),
        FRAME(TformSub_ResultFilterMotor),
        FRAME(TformSub_ResultFilterController),
        FRAME(TfrDebugFrame),
    };
    return classes;
}

}  // namespace

TFrameManager* TFrameManager::Create(const QString& aClass, QWidget* aOwner) {
    const TMake make = Classes().value(aClass);
    return make ? make(aOwner) : nullptr;
}

QStringList TFrameManager::ClassNames() {
    QStringList result = Classes().keys();
    result.sort();
    return result;
}
