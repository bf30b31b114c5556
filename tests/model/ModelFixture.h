#pragma once

#include <gtest/gtest.h>

#include "core/TBroker.h"
#include "model/ModelInstances.h"
#include "model/TProductFactory.h"

// A fresh model without product data.
class ModelFixture : public testing::Test {
protected:
    ModelFixture() {
        RegisterModelClasses();
        gBroker = std::make_unique<TBroker>();
        gAxisConfiguration = TProductsFactory::CreateAxisConfiguration();
        gMotorConfiguration = TProductsFactory::CreateMotorConfiguration();
        gControllerConfiguration = TProductsFactory::CreateControllerConfiguration();
        gProducts = TProductsFactory::CreateProducts();
        CreateModelInstances();
    }
    ~ModelFixture() override {
        ReleaseModelInstances();
        gProducts.reset();
        gBroker.reset();
    }
};
