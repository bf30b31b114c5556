#pragma once

#include "model/Products.h"

// Products and their tables, made by the registered names of their classes: null when a name is missing.
class TProductFactory {
public:
    static std::shared_ptr<IActuator> CreateActuator();
    static std::shared_ptr<IController> CreateController();
    static std::shared_ptr<IGear> CreateGear();
    static std::shared_ptr<IMotor> CreateMotor();
};

class TProductsFactory {
public:
    static std::shared_ptr<IProducts> CreateProducts();
    static std::shared_ptr<IAxisConfiguration> CreateAxisConfiguration();
    static std::shared_ptr<IMotorConfiguration> CreateMotorConfiguration();
    static std::shared_ptr<IControllerConfiguration> CreateControllerConfiguration();
};
