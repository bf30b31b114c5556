#pragma once

#include "model/TProjectDataManager.h"
#include "model/TSolutionRequ.h"
#include "selection/SelectionFixture.h"

inline constexpr auto RunUp = TMotionTableType::mtMpRunUpAndContOp, Detailed = TMotionTableType::mtMpDetail;

// The rotary application on the whole range of products.
class RotaryFixture : public SelectionFixture {
protected:
    RotaryFixture() : SelectionFixture(TApplicationType::AtRot, TTestWorld::TCatalogue::Whole) {
        gProjectDataManager->Project_Input.InitROT();
        ReadFamilies();
        Filter.MotorBrake = 4;
    }
    int Count() {
        Selection.ActivateFilterSystemIdList(FtSystemNow, false);
        return Selection.SystemFilterCount;
    }
    TInputValue& RunUpTime = gSolutionRequ_Input->RunUpTime;
    TMotionTask& Task = *gMotionTask_Input;
    TProductFilter_Input& Filter = *gProductFilter_Input;
    TRotaryProductSelection& Selection = gFilterManager->RotaryProductSelection();

    // Tasks that a single input spoils, and the message about it.
    struct TCause {
        int Technology;
        TMotionTableType Profile;
        std::function<void()> Change;
        THelpMsg Help;
    };
    QVector<TCause> Causes() {
        constexpr int DirectDrive = 2, RotaryModule = 4;
        return {
            {DirectDrive, Detailed, [&] { Task.MassMomOfInertiaMax.Value = 1; }, 267},
            {DirectDrive, Detailed, [&] { Task.ExternalTorqueMaxAbs.Value = 500; }, 265},
            {DirectDrive, Detailed, [&] { Task.AmbientTemperature.Value = 343; }, 263},
            {DirectDrive, Detailed, [&] { Filter.ProductStateRb = 0; }, 279},
            {DirectDrive, Detailed,
             [&] { Filter.MotorProdFamilyAC = Filter.MotorProdFamilyEC = Filter.MotorProdFamilyST = 0; }, 276},
            {DirectDrive, Detailed,
             [&] { Filter.GearRatiosDefault = 2, Filter.GearRatios_AcSt = Filter.GearRatios_Ec = QStringList{"77"}; },
             275},
            {DirectDrive, Detailed, [&] { Task.MotorCableLength.Value = 26; }, 303},
            {DirectDrive, RunUp, [&] { Task.FinalSpeed.Value = 700; }, 269},
            {DirectDrive, RunUp, [&] { RunUpTime.Value = 1e-5; }, 246},
            {RotaryModule, Detailed, [&] { Task.MassMomOfInertiaMax.Value = 1; }, 266},
            {RotaryModule, Detailed, [&] { Task.ExternalTorqueMaxAbs.Value = 170; }, 264},
            {RotaryModule, Detailed, [&] { Task.AmbientTemperature.Value = 343; }, 262},
            {RotaryModule, Detailed, [&] { Filter.FeatherKeyAllowed = 1; }, 273},
            {RotaryModule, Detailed, [&] { Filter.MountingKitTechnology = 6; }, 283},
            {RotaryModule, Detailed, [&] { Filter.AxisProdFamily = 1 << 20; }, 282},
            {RotaryModule, RunUp, [&] { Task.FinalSpeed.Value = 60; }, 269}};
    }
    // Begins each time with what all of them share.
    void Begin(const TCause& aCause) {
        Task = fTask, Filter = fFilter, *gSolutionRequ_Input = fRequirement;
        Task.MassMomOfInertiaMax.Value = 0.0005;
        Task.FinalSpeed.Value = 15;
        Task.SelectedMpMode = aCause.Profile;
        Filter.AxisTechnology = aCause.Technology;
    }

private:
    const TMotionTask fTask = Task;
    const TProductFilter_Input fFilter = Filter;
    const TSolutionRequ fRequirement = *gSolutionRequ_Input;
};
