#pragma once

#include <numbers>

#include "database/TDatabaseFunctions.h"
#include "selection/SelectionFixture.h"

constexpr int Gantry = 2, Cantilever = 4;
constexpr double Horizontal = 0, Vertical = std::numbers::pi / 2, Inclined = std::numbers::pi / 6;

// The linear application on the whole range of products.
class LinearFixture : public SelectionFixture {
protected:
    LinearFixture() : SelectionFixture(TApplicationType::AtLin, TTestWorld::TCatalogue::Whole) {
        ReadFamilies();
        Filter.MotorBrake = 4;
    }
    void SetTask(double aMass, double aLength, double aAxial, int aConstruction, bool aIsGuideAllowed = true) {
        Task.MovedMassMax.Value = aMass;
        Task.UsableLength.Value = aLength;
        Task.AssemblyPosAxial.Value = aAxial;
        Filter.AxisConstruction = aConstruction;
        Filter.IsGuideAllowed = aIsGuideAllowed;
        Filter.AxisProdFamily = -1;  // others are offered
        Filter.ActuatorNameList.clear();
        gFilterManager->ReadAxisFamilyNamesExt();
    }
    // Axes and complete combinations.
    std::pair<int, int> Count() {
        TDatabaseFunctions::UpdateIsWithLeadScrew(Filter.AxisConstruction & 2, Filter.IsGuideAllowed);
        gMpManager->InitialiseFirstSteps();
        gFilterManager->ActivateFilterSystemIdList(FtSystemNow, false);
        return {gFilterManager->ActuatorFilterCount(), gFilterManager->FilterCount()};
    }
    TMotionTask& Task = *gMotionTask_Input;
    TProductFilter_Input& Filter = *gProductFilter_Input;
};
