#include "model/TProductFactory.h"

namespace {
template<class I>
std::shared_ptr<I> Create(const char* aName) {
    return TClassRegistry::Create<I>(QLatin1String(aName));
}
}  // namespace

std::shared_ptr<IActuator> TProductFactory::CreateActuator() {
    auto actuator = Create<IActuator>("uActuator.TActuator");
    if (actuator) actuator->Init(gAxisConfiguration);
    return actuator;
}

std::shared_ptr<IController> TProductFactory::CreateController() {
    auto controller = Create<IController>("uController.TController");
    if (controller) controller->Init(gControllerConfiguration, gMotorConfiguration);
    return controller;
}

std::shared_ptr<IGear> TProductFactory::CreateGear() { return Create<IGear>("uGear.TGear"); }

std::shared_ptr<IMotor> TProductFactory::CreateMotor() {
    auto motor = Create<IMotor>("uMotor.TMotor");
    if (motor) motor->Init(gMotorConfiguration);
    return motor;
}

std::shared_ptr<IProducts> TProductsFactory::CreateProducts() { return Create<IProducts>("uProducts.TProducts"); }

std::shared_ptr<IAxisConfiguration> TProductsFactory::CreateAxisConfiguration() {
    return Create<IAxisConfiguration>("uAxisConfiguration.TAxisConfiguration");
}

std::shared_ptr<IMotorConfiguration> TProductsFactory::CreateMotorConfiguration() {
    return Create<IMotorConfiguration>("uMotorConfiguration.TMotorConfiguration");
}

std::shared_ptr<IControllerConfiguration> TProductsFactory::CreateControllerConfiguration() {
    return Create<IControllerConfiguration>("uControllerConfiguration.TControllerConfiguration");
}
