#include "model/ModelInstances.h"

#include "model/Products.h"
#include "model/TDataManager.h"
#include "model/TFilterOptions.h"
#include "model/TProjectDataManager.h"
#include "model/TProxySettings.h"
#include "model/TXpdParam.h"

namespace {
// Every container, in the order of creation.
template<class F>
void ForEachInstance(F aFunction) {
    const auto all = [&](auto&... instance) { (aFunction(instance), ...); };
    all(gMotionTask_Input, gMotionTask_Loaded, gMotionTask_SimuSnapshot, gMotionTask_FilterSnapshot);
    all(gProductFilter_Input, gProductFilter_Loaded, gProductFilter_SimuSnapshot, gProductFilter_ApplSnapshot,
        gProductFilter_FilterSnapshot, gProductFilter_Res, gProductFilter_ResSnapshot);
    all(gUserSettings_Input, gUserSettings_Loaded, gUserSettings_LimitsSnapshot);
    all(gUserSelected_Input, gUserSelected_Loaded, gFilterOptions);
    all(gSolutionRequ_Input, gSolutionRequ_Loaded, gSolutionRequ_LimitsSnapshot);
    all(gResultStatus_Input, gResultStatus_Loaded);
    all(gXpdGlobalParam, gDataManager);
    all(gProjectFile_Input, gProjectFile_Loaded, gExpertInput_Input, gExpertInput_Loaded);
    all(gMassMomentOfInertia_Input, gMassMomentOfInertia_Loaded, gMassMomentOfInertia_Buffer);
    all(gPartsListData_Input, gPartsListData_Loaded);
}
}  // namespace

void CreateModelInstances() {
    ForEachInstance([]<class T>(std::unique_ptr<T>& instance) { instance = std::make_unique<T>(); });
    gProjectFile_Input->Init();
    gProjectFile_Loaded->Init();
    gProjectDataManager = std::make_unique<TProjectDataManager>();  // refers to the containers
}

void ReleaseModelInstances() {
    gProjectDataManager.reset();
    ForEachInstance([](auto& instance) { instance.reset(); });
}

void RegisterModelClasses() {
    TClassRegistry::Register<IProducts>(QStringLiteral("uProducts.TProducts"));
    TClassRegistry::Register<IAxisConfiguration>(QStringLiteral("uAxisConfiguration.TAxisConfiguration"));
    TClassRegistry::Register<IMotorConfiguration>(QStringLiteral("uMotorConfiguration.TMotorConfiguration"));
    TClassRegistry::Register<IControllerConfiguration>(
        QStringLiteral("uControllerConfiguration.TControllerConfiguration"));
    TClassRegistry::Register<IActuator>(QStringLiteral("uActuator.TActuator"));
    TClassRegistry::Register<IMotor>(QStringLiteral("uMotor.TMotor"));
    TClassRegistry::Register<IGear>(QStringLiteral("uGear.TGear"));
    TClassRegistry::Register<IController>(QStringLiteral("uController.TController"));
    TClassRegistry::Register<IProxySettings>(QStringLiteral("uProxySettings.TProxySettings"));
}
