#pragma once

#include <gtest/gtest.h>

#include <cmath>
#include <random>

#include "model/ModelInstances.h"
#include "model/TFilterOptions.h"
#include "model/TMotionProfileListMgr.h"
#include "model/TMotionTask.h"
#include "model/TUserSelected.h"
#include "motion/TMpManager.h"

class TRandom {
public:
    double operator()(double aFrom, double aTo) {  // evenly over the orders of magnitude
        return std::exp(std::uniform_real_distribution(std::log(aFrom), std::log(aTo))(fEngine));
    }
    bool Chance() { return fEngine() % 2; }

private:
    std::mt19937 fEngine{1};
};

// A linear application with an axis of 0.5 m, 10 kg and 100 N; the product data allow 5 m/s and 50 m/s².
class TMotionWorld : public testing::Test {
protected:
    TMotionWorld() {
        CreateModelInstances();
        auto& task = *gMotionTask_Input;
        task.ApplicationType = TApplicationType::AtLin;
        task.UsableLength.Value = 0.5;
        task.MovedMassMax.Value = 10;
        task.ExternalForceMaxAbs.Value = 100;
        SetLimits(5, 50);
    }
    ~TMotionWorld() override {
        gMpManager.reset();
        gMotionProfileListMgr.ResetMpLists();
        ReleaseModelInstances();
    }
    static void SetLimits(double aSpeed, double aAcceleration) {
        gFilterOptions->ProductDataSpeedMax = aSpeed;
        gFilterOptions->ProductDataAccDecMax = gFilterOptions->PossibleAccDecMax = aAcceleration;
    }
    // 0.5 kg·m² and 20 N·m at 300 rad/s and 20000 rad/s²
    static void MakeRotary() {
        auto& task = *gMotionTask_Input;
        task.ApplicationType = TApplicationType::AtRot;
        task.MassMomOfInertiaMax.Value = 0.5;
        task.ExternalTorqueMaxAbs.Value = 20;
        SetLimits(300, 20000);
    }
    static TMpDiagnosis& Diagnosis() {
        if (!gMpManager) gMpManager = std::make_unique<TMpManager>();
        return gMpManager->MpDiagnosis;
    }
    static std::vector<TMotionProfileStep>& Steps() { return gMotionProfileListMgr.ActiveMotionProfileList().MpTable; }
};
