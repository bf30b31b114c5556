#include "model/TFilterOptions.h"
#include "selection/LinearFixture.h"

class LinearSelection : public LinearFixture {
protected:
    // The number of the help message that explains the empty selection.
    int Cause() {
        Help->Number = 0;
        if (Count().second > 0) return 0;
        [[maybe_unused]] const bool isExplained = WaitFor([&] { return Help->Number != 0; });
        return Help->Number;
    }
};

// What the range of products is made for; it may grow or shrink a little.
TEST_F(LinearSelection, CountsOrdinaryAndExtremeTasks) {
    const struct {
        const char* Name;
        std::function<void()> Set;
        int Axes, Combinations;
    } tasks[] = {
        {"10 kg, 500 mm", [&] { SetTask(10, 0.5, Horizontal, Gantry); }, 30, 440},
        {"complete range", [&] { Filter.ProductStateRb = 36; }, 57, 2823},
        {"protected slide", [&] { Filter.ProductStateRb = 4, Filter.GuideDesign = 136; }, 16, 294},
        {"without guide", [&] { SetTask(10, 0.5, Horizontal, Gantry, false), Filter.GuideDesign = 226; }, 14, 109},
        {"5 kg upright", [&] { SetTask(5, 0.3, Vertical, Gantry); }, 30, 663},
        {"cantilever", [&] { SetTask(5, 0.3, Vertical, Cantilever); }, 12, 268},
        {"cylinder", [&] { SetTask(5, 0.3, Vertical, Cantilever, false); }, 25, 730},
        {"2 kg cantilever", [&] { SetTask(2, 0.2, Horizontal, Cantilever); }, 10, 186},
        {"0.01 mm", [&] { SetTask(1, 0.05, Horizontal, Cantilever), Task.RepetitionAccuracy.Value = 1e-5; }, 17, 38},
        {"0.01 mm gantry", [&] { SetTask(1, 0.2, Horizontal, Gantry); }, 6, 32},
        {"60 kg, 2 m", [&] { SetTask(60, 2, Horizontal, Gantry), Task.RepetitionAccuracy.Value = 1e-4; }, 7, 80},
        {"3 kg, 4 m", [&] { SetTask(3, 4, Horizontal, Gantry); }, 3, 37},
        {"2000 N", [&] { SetTask(0, 0.2, 0, Cantilever, false), Task.ExternalForceMaxAbs.Value = 2000; }, 8, 206},
        {"500 kg", [&] { SetTask(500, 0.5, Vertical, Gantry), Task.ExternalForceMaxAbs.Value = 0; }, 0, 0},
        {"20 m", [&] { SetTask(10, 20, Horizontal, Gantry); }, 0, 0},
        {"200 kg cantilever", [&] { SetTask(200, 0.5, Horizontal, Cantilever); }, 0, 0},
        {"9999 N", [&] { SetTask(10, 0.5, Horizontal, Gantry), Task.ExternalForceMaxAbs.Value = 9999; }, 0, 0},
        {"no gear ratio",
         [&] { Task.ExternalForceMaxAbs.Value = 0, Filter.GearRatios_AcSt.clear(), Filter.GearRatios_Ec.clear(); }, 30,
         299},
        {"nor without gear unit", [&] { Filter.GearRatiosDefault = 2; }, 30, 0},
    };
    for (const auto& task : tasks) {
        task.Set();
        const auto [axes, combinations] = Count();
        const auto isNear = [](int aCount, int aExpected) {
            return 2 * aCount >= aExpected && aCount <= 2 * aExpected;
        };
        EXPECT_TRUE(isNear(axes, task.Axes) && isNear(combinations, task.Combinations))
            << task.Name << ": " << axes << " axes, " << combinations << " combinations";
    }
    EXPECT_EQ(World.TakeErrors(), QStringList());
}

TEST_F(LinearSelection, LeavesTheLoadToAnExternalGuide) {
    SetTask(3, 0.1, Horizontal, Cantilever);
    Task.MassDistanceYAxis.Value = 0.25;
    const int onGuide = Count().second;
    Filter.WithCalculationGuide = false;
    const int all = Count().second;
    EXPECT_GT(all, onGuide);
    Task.AssemblyPosRadial.Value = Vertical;  // nobody sees it now
    EXPECT_EQ(Count().second, all);
}

TEST_F(LinearSelection, TakesTheLargestMassInPoundsToo) {
    const auto count = [&](double aMass) { return SetTask(aMass, 0.5, Horizontal, Gantry), Count().second; };
    const int all = count(15.04);  // 33.158 lb are shown for it
    EXPECT_EQ(count(33.158 * 0.45359237), all);
    EXPECT_LT(count(15.05), all);
}

TEST_F(LinearSelection, NamesTheInputThatLeavesNothing) {
    const TMotionTask task = Task;
    const TProductFilter_Input filter = Filter;
    for (const auto& [cause, set, spoil] : Causes()) {
        Task = task, Filter = filter;
        SetTask(10, 0.5, Horizontal, Gantry);
        set();
        EXPECT_GT(Count().second, 0) << cause;
        const TMotionTask before = Task;
        const TProductFilter_Input beforeFilter = Filter;
        spoil();
        EXPECT_EQ(Cause(), cause) << Help->Criteria.join(' ').toStdString();
        ReadLimits();  // those of the page may be known or not
        EXPECT_EQ(Cause(), cause) << Help->Criteria.join(' ').toStdString();
        Task = before, Filter = beforeFilter;
    }
    EXPECT_EQ(World.TakeErrors(), QStringList());
}

TEST_F(LinearSelection, NamesTheBrakeWhenNoMotorHasOne) {
    gDatabase->CreateQuery()->Execute(  // hides the table of the product file
        "CREATE TABLE ZD_DRIVEDATA AS SELECT * FROM zd.ZD_DRIVEDATA WHERE MASSE_BREM_DRIVEDATA = 0");
    EXPECT_EQ(Cause(), 0);
    Filter.MotorBrake = 2;
    EXPECT_EQ(Cause(), 277);
    Filter.MotorBrake = 4;
    SetTask(15, 0.5, Vertical, Gantry);
    Filter.AxisTechnology = 2;  // nothing else holds the load
    EXPECT_EQ(Cause(), 278);
}

TEST_F(LinearSelection, ReadsTheLimitsOfTheInputs) {
    const auto readAll = [&] {
        ReadLimits();
        return QVector{Task.UsableLength.Max, Task.RepetitionAccuracy.Min, Task.ExternalForceMaxAbs.Max,
                       gFilterOptions->ProductDataSpeedMax};
    };
    const QVector gantry{5.4, 5e-6, 3200.0, 10.0};  // VYBA-120, VQTC-15, VRZ-160, VYBA
    EXPECT_EQ(readAll(), gantry);
    Filter.GuideTechnologyType = 8, Filter.GuideDesign = 4;  // no such axis
    EXPECT_EQ(readAll(), gantry);
    EXPECT_EQ(World.TakeErrors(), QStringList());
}

TEST_F(LinearSelection, AnswersTheProductMatrixAndTheExpertPages) {
    auto& selection = gFilterManager->LinearProductSelection();
    SetTask(10, 0.5, Horizontal, Gantry);
    const auto variants = [&](bool aIsComplete) {
        selection.ReadAxisProductMatrix(aIsComplete);
        return gDatabase->GetZD_AxisDataQuery()->RecordCount();
    };
    const int fitting = variants(true);
    EXPECT_GT(fitting, 0);
    EXPECT_LT(fitting, variants(false));

    const int axes = Count().first;
    const auto actuators = selection.ReadExpertPropsActuator(), kits = selection.ReadExpertPropsMountKit();
    EXPECT_GE(actuators->RecordCount(), axes);  // some with several type codes
    EXPECT_TRUE(actuators->Field_Get("TYPECODE_SAPQUZAR").GetAsString().contains("%%"));
    EXPECT_TRUE(kits->Field_Get("TYPECODE_SAPQUZAR").GetAsString().startsWith("VCSA-"));
    EXPECT_EQ(World.TakeErrors(), QStringList());
}
