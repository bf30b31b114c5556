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
        gFilterManager->Selection().ReadAxisFamilyNamesExt();
    }
    // Axes and complete combinations.
    std::pair<int, int> Count() {
        TDatabaseFunctions::UpdateIsWithLeadScrew(Filter.AxisConstruction & 2, Filter.IsGuideAllowed);
        gMpManager->InitialiseFirstSteps();
        gFilterManager->Selection().ActivateFilterSystemIdList(FtSystemNow, false);
        return {gFilterManager->Selection().ActuatorFilterCount, gFilterManager->Selection().SystemFilterCount};
    }

    // For each cause one input that leaves nothing. Undone alone, it brings systems back.
    struct TCause {
        int Help;  // number of the message
        std::function<void()> Set, Spoil;
    };
    std::vector<TCause> Causes() {
        const auto belts = [=, this] { Filter.AxisTechnology = 2; };
        const auto packages = [=, this] { Filter.ProductStateRb = 0, Filter.WithCalculationGuide = false; };
        const auto size = [=, this](const char* aSize) { Filter.AxisSize = QStringList{aSize}; };
        // Large axes with drives that are rather weak for them
        const auto weakDrives = [=, this](double aMass, double aLength, double aAxial, const char* aSize) {
            SetTask(aMass, aLength, aAxial, Gantry);
            Filter.WithCalculationGuide = false, Filter.ProductStateRb = 36, Filter.MotorTechnology = 2;
            size(aSize);
        };
        return {
            {303, [] {}, [=, this] { Task.MotorCableLength.Value = 26; }},
            {240, [=, this] { weakDrives(10, 0.5, Horizontal, "160"); },
             [=, this] { Task.ExternalForceMaxAbs.Value = 4000; }},
            {241, [] {}, [=, this] { Task.RepetitionAccuracy.Value = 1e-6; }},
            {238, [] {}, [=, this] { Task.UsableLength.Value = 9; }},
            {242, [=, this] { SetTask(1, 2.5, Horizontal, Gantry); },
             [=, this] { Task.RepetitionAccuracy.Value = 1e-5; }},
            {254, [] {}, [=, this] { Task.MovedMassMax.Value = 2000; }},
            {255, [=, this] { SetTask(10, 1.2, Vertical, Gantry, false); },
             [=, this] { Task.MovedMassMax.Value = 2000; }},
            {258, [=, this] { weakDrives(10, 1.8, Horizontal, "160"); },
             [=, this] { Task.ExternalForceMaxAbs.Value = 3100; }},
            {260, [] {}, [=, this] { Task.MassDistanceXAxis.Value = 100; }},
            {262, [] {}, [=, this] { Task.AmbientTemperature.Value = 343.15; }},
            {263, [] {}, [=, this] { Task.AmbientTemperature.Value = 328.15; }},
            {273, [=, this] { SetTask(60, 2, Horizontal, Gantry); }, [=, this] { Filter.GuideTechnologyType = 8; }},
            {284, [=, this] { Filter.AxisTechnology = TProductFilter_Input::Screws; },
             [=, this] { Filter.ActuatorDomainRb = 4; }},
            {279, [] {}, [=, this] { Filter.ProductStateRb = Filter.ProductStateCbJqx = 0; }},
            {247, [=, this] { SetTask(2, 0.3, Horizontal, Gantry), packages(); },
             [=, this] { Task.AssemblyPosAxial.Value = Vertical; }},
            {261, [=, this] { SetTask(2, 1.7, Horizontal, Gantry), packages(); },
             [=, this] { Task.MovedMassMax.Value = 150; }},
            {283, belts, [=, this] { Filter.MountingKitTechnology = 2; }},
            {274, [] {}, [=, this] { size("15"); }},
            {282, [] {}, [=, this] { Filter.AxisProdFamily = 1 << 30; }},
            {276, [] {}, [=, this] { Filter.FieldbusAdd = QStringList{"1024"}; }},
            {275, [=, this] { Filter.GearRatiosDefault = 2; },
             [=, this] { Filter.GearRatios_AcSt = Filter.GearRatios_Ec = QStringList{"7"}; }},
            {257, [=, this] { weakDrives(50, 0.1, Vertical, "80"); }, [=, this] { Task.MovedMassMax.Value = 66; }},
            {256, [=, this] { SetTask(3.5, 1, Vertical, Cantilever), size("45"), Filter.ProductStateRb = 36; },
             [=, this] { Task.MovedMassMax.Value = 4.05; }},
            {259, [=, this] { weakDrives(130, 0.1, Vertical, "160"); }, [=, this] { Task.MovedMassMax.Value = 153; }},
            {268, [=, this] { SetTask(10, 0.5, Horizontal, Gantry, false); },
             [=, this] { Task.MovedMassMax.Value = 150; }},
        };
    }

    TMotionTask& Task = *gMotionTask_Input;
    TProductFilter_Input& Filter = *gProductFilter_Input;
};
