#include "selection/ProductOptions.h"

#include <gtest/gtest.h>

#include "model/TFilterOptions.h"

using enum TInputCategory;

TEST(ProductOptions, UnderstandNamesOfOlderProjectFiles) {
    const struct {
        int Before;
        const char* Name;
        TInputCategory Category;
        int After;
    } bits[] = {{84, "SpindleBallScrew", IcAxisTechnologySpindle, 84},
                {4, "SPINDLEBALLSCREW", IcAxisTechnologySpindle, 84},
                {2, "SPINDLELEADSCREW", IcAxisTechnologySpindle, 10},
                {0, "PREFERRED", IcProductStateCore, 4},
                {0, "EXTENDED", IcProductStateExtd, 2},
                {1, "EXTENDED", IcProductStateCore, 1}};
    for (const auto& [before, name, category, after] : bits) {
        int value = before;
        AddBitValue_ByOldName(value, name, &TFilterOptions::ProductStatusSpecialRange(), category);
        EXPECT_EQ(value, after) << name;
    }
    EXPECT_EQ(GetFamilyName_ByOldName("wnka", IcProductFamiliesMotor), "WNKA-AS");
    EXPECT_EQ(GetFamilyName_ByOldName("ECO_CONT_ST", IcProductFamiliesController), "QRVD-ST");
    EXPECT_EQ(GetFamilyName_ByOldName("WNKA", IcProductFamiliesController), "");
}

TEST(ProductOptions, TellOptionsApart) {
    EXPECT_TRUE(IsScrewTechnologySelected(92, "Screw", IcAxisTechnologyMain));
    EXPECT_TRUE(IsScrewTechnologySelected(8, "Screw", IcAxisTechnologyMain));
    EXPECT_FALSE(IsScrewTechnologySelected(4, "Screw", IcAxisTechnologyMain));
    EXPECT_FALSE(IsScrewTechnologySelected(92, "Screw", IcAxisTechnologySpindle));
    EXPECT_TRUE(IsOptionS1("VRZ-80-s1-GP"));
    EXPECT_TRUE(IsOptionF1OrPU1("X-PU1") && IsOptionF1OrPU1("X-F1"));
    EXPECT_FALSE(IsOptionF1OrPU1("X-PU2") || IsOptionP0("X-P3") || IsOptionP3("X-P0") || IsOptionPU2("X-PU1"));
}
