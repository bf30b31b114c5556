#include "database/IADSDatabase.h"
#include "selection/SelectionFixture.h"
#include "selection/TLinearFilter.h"

class Conditions : public SelectionFixture {
protected:
    Conditions() {
        AddFamily(TProductFactory::CreateActuator(), "KJT", 1, 2);
        AddFamily(TProductFactory::CreateActuator(), "VRZ", 2, 92);
        for (const auto& [name, type, bit, technology] :
             {std::tuple{"WNKB-AS", 2, 1, 1}, {"WNLF-EC", 5, 2, 2}, {"WNKA-ST", 1, 4, 8}, {"WNKA-ST-E", 1, 8, 16}}) {
            const auto motor = TProductFactory::CreateMotor();
            motor->MotTyp = type;
            AddFamily(motor, name, bit, technology);
        }
        for (const auto& [name, type, bit] : {std::tuple{"QRVA-AS", 2, 1},
                                              {"QRVB-AS", 2, 2},
                                              {"WNLF-EC", 5, 4},
                                              {"QRVD-ST", 1, 8},
                                              {"QRVC-ST", 1, 16}}) {
            const auto controller = TProductFactory::CreateController();
            controller->MotTyp = type;
            AddFamily(controller, name, bit, 0);
        }
    }
    static void AddFamily(const std::shared_ptr<IProduct>& aProduct, const char* aName, int aBit, int aTechnology) {
        aProduct->Name = aName;
        aProduct->SortedNameIndexAs2Exp = aBit;
        aProduct->TechnologyGuiAs2Exp = aTechnology;
        aProduct->ShowInOptionsList = true;
        gProducts->AddProduct(aProduct);
    }
};

TEST_F(Conditions, SayWhatTheInputsMean) {
    auto& filter = *gProductFilter_Input;
    auto& result = *gProductFilter_Res;
    auto& task = *gMotionTask_Input;
    const double deg = std::atan(1) / 45;
    const struct {
        std::function<void()> Set;
        std::function<QString(const TSelectionInput&)> Sql;
        QString Expected;
    } cases[] = {
        // axes
        {[&] { task.AmbientTemperature.Value = 298.15; }, TAFILTER::AxisTemperatureSQL,
         " (TEMP_MIN_MECHDATA <= 25) AND (TEMP_MAX_MECHDATA >= 25)"},
        {[&] { filter.ProductStateRb = filter.ProductStateCbJqx = 0, filter.ProductStateCbSpecialRange = 2; },
         [](auto& a) { return TAFILTER::PreferenceSQL(a, "_MECHDATA"); }, " (_PREFERENCE_MECHDATA = -99)"},
        {[&] { filter.ProductStateRb = 36; }, [](auto& a) { return TAFILTER::PreferenceSQL(a, "_DRIVEDATA"); },
         " ((_PREFERENCE_DRIVEDATA & 4 ) = 4) OR ((_PREFERENCE_DRIVEDATA & 32 ) = 32) OR ((_PREFERENCE_DRIVEDATA & 2) "
         "= "
         "2)"},
        {[] {}, [](auto&) { return TAFILTER::FilterProductState(0, false); }, ""},
        {[&] { filter.ProductStateRb = filter.ProductStateCbSpecialRange = 0, filter.ProductStateCbJqx = 16; },
         [](auto& a) { return TAFILTER::GantryExclusionSQL(a, FtSystemNow); }, ""},
        {[&] { task.AssemblyPosAxial.Value = 45 * deg; },
         [](auto& a) { return TAFILTER::GantryExclusionSQL(a, FtSystemNow); }, "(ZYL_NAME_MECHDATA <> 'VYBC')"},
        {[] {}, [](auto& a) { return TAFILTER::GantryExclusionSQL(a, FtResult20); }, ""},
        {[&] { filter.AxisTechnology = 92, gProgramStatus.IsWithLeadScrew = 0; },
         [](auto& a) { return TLinearFilter::AxisTechnologySQL(a, 0); },
         " (DRV_TYP_MECHDATA LIKE '_2__') OR (DRV_TYP_MECHDATA LIKE '_4__') OR (DRV_TYP_MECHDATA LIKE '_6__')"},
        {[&] { gProgramStatus.IsWithLeadScrew = 3; }, [](auto& a) { return TLinearFilter::AxisTechnologySQL(a, 0); },
         " (DRV_TYP_MECHDATA LIKE '_2__') OR (DRV_TYP_MECHDATA LIKE '_3__') OR (DRV_TYP_MECHDATA LIKE '_4__')"
         " OR (DRV_TYP_MECHDATA LIKE '_6__')"},
        {[&] { filter.AxisTechnology = 2; }, [](auto& a) { return TLinearFilter::AxisTechnologySQL(a, 0); },
         " (DRV_TYP_MECHDATA LIKE '_1__')"},
        {[&] { filter.AxisConstruction = 4; }, [](auto& a) { return TLinearFilter::GuideDesignSQL(a, 0); },
         " NOT (DRV_TYP_MECHDATA LIKE '___0')"},
        {[&] { filter.AxisConstruction = 2, filter.GuideTechnologyType = 18; },
         [](auto& a) { return TLinearFilter::GuideTechnologySQL(a, 0); },
         " (DRV_TYP_MECHDATA LIKE '__1_') OR (DRV_TYP_MECHDATA LIKE '__4_') AND NOT (ZYL_NAME_MECHDATA= 'KJT')"},
        {[&] { filter.MountingKitTechnology = 0; }, TLinearFilter::MountingKitTechnologySQL, ""},
        // motors and controllers
        {[&] { filter.MotorBrake = 3; }, [](auto& a) { return TAFILTER::MotorPropertySQL(a, 0, 0); },
         "((MASSE_BREM_DRIVEDATA= 0) OR (MASSE_BREM_DRIVEDATA> 0))"},
        {[&] { filter.MotorTechnology = 3; }, [](auto& a) { return TAFILTER::MotorPropertySQL(a, 0, 1); },
         "(MOT_TYP_DRIVEDATA IN ((2), (5)) )"},
        {[] {}, [](auto& a) { return TAFILTER::MotorPropertySQL(a, 0, 2); },
         " (MOT_TYP_DRIVEDATA = 5) OR ( (MOT_TYP_DRIVEDATA = 2)) OR (MOT_TYP_DRIVEDATA = 1)"},
        {[&] { filter.ControllerVoltageServoNoOfPhases = 1; },
         [](auto& a) { return TAFILTER::MotorPropertySQL(a, 0, 2); },
         " (MOT_TYP_DRIVEDATA = 5) OR ( (MOT_TYP_DRIVEDATA = 2) AND (ZKS_DRIVEDATA < 400)) OR (MOT_TYP_DRIVEDATA = 1)"},
        {[&] { filter.ControllerVoltageServoNoOfPhases = 0; },
         [](auto& a) { return TAFILTER::MotorPropertySQL(a, 0, 2); },
         " (MOT_TYP_DRIVEDATA = 5) OR ( (MOT_TYP_DRIVEDATA = -99)) OR (MOT_TYP_DRIVEDATA = 1)"},
        {[&] { filter.MotorTechnology = 8; }, [](auto& a) { return TAFILTER::MotorPropertySQL(a, 0, 3); },
         " (MOT_TYP_DRIVEDATA <> (1) )"},  // drive packages only
        {[&] { filter.ControllerVoltageStepper = 0; }, [](auto& a) { return TAFILTER::MotorPropertySQL(a, 0, 3); }, ""},
        {[] {}, TAFILTER::CtrlMotTypSQL,
         " ( (MOT_TYP_DRIVEDATA = 2) ) OR ( (MOT_TYP_DRIVEDATA = 5) ) OR ( (MOT_TYP_DRIVEDATA = 1) AND ("
         " ((CONT_NAME_DRIVEDATA LIKE 'QRVD%') AND (ZKS_DRIVEDATA = 24)) OR (CONT_NAME_DRIVEDATA NOT LIKE 'QRVD%') ))"},
        {[] {}, TAFILTER::SafetySQL, "_SAFETY_DRIVEDATA = 0"},
        {[&] {
             filter.SafetyAdd = QStringList{"2", "1) OR (1=1", "4"};
         },
         TAFILTER::SafetySQL,
         "_SAFETY_DRIVEDATA = 0 OR ((_SAFETY_DRIVEDATA & 2) = 2) OR ((_SAFETY_DRIVEDATA & 4) = 4)"},
        {[&] { filter.FieldbusAdd = QStringList{""}; }, TAFILTER::FieldbusSQL, " (MOT_TYP_DRIVEDATA = -99)"},
        // gear units
        {[&] {
             filter.GearRatios_Ec = QStringList{"5", "10"}, filter.GearRatios_AcSt = QStringList{"7"};
         },
         TAFILTER::GearRatioSQL,
         "((INTVAR_GTR_DRIVEDATA = 1) OR (GTR_I_DRIVEDATA = 1) OR  ( (GTR_I_DRIVEDATA IN (5, 10) ) AND"
         " (MOT_TYP_DRIVEDATA = 5) )  OR  ( (GTR_I_DRIVEDATA IN (7) ) AND (MOT_TYP_DRIVEDATA IN (2, 1)) ) )"},
        {[&] { filter.GearRatiosDefault = 1; },
         TAFILTER::GearRatioSQL,  // without gear unit
         "((INTVAR_GTR_DRIVEDATA = 1) OR (GTR_I_DRIVEDATA = 1))"},
        {[&] { filter.GearRatiosDefault = 2, filter.GearRatios_Ec.clear(), filter.GearRatios_AcSt.clear(); },
         TAFILTER::GearRatioSQL, "(GTR_I_DRIVEDATA = -99)"},
        {[&] { result.GearRatioAdd = QStringList{"---"}; }, TAFILTER::ResultGearRatioSQL, "(GTR_NR_ALLOCELK = 0)"},
        {[&] {
             result.GearRatioAdd = QStringList{"---", "1", "2,5"};
         },
         TAFILTER::ResultGearRatioSQL, "(GTR_NR_ALLOCELK = 0) OR (GTR_NR_ALLOCELK <> 0 AND GTR_I_GTRDAT IN (1, 2.5))"},
        {[&] { filter.MountingKitTechnology = 4; }, TAFILTER::MountingKitGearSQL,
         " (GTR_NAME_DRIVEDATA LIKE '%-A-G%')"},
        {[] {}, TAFILTER::GearByAssemblySQL, " NOT (GTR_NAME_DRIVEDATA LIKE 'WGTB-40%')"},  // still 45°
    };
    for (const auto& [set, sql, expected] : cases) {
        set();
        EXPECT_EQ(sql({}), expected);
    }
    EXPECT_EQ(World.TakeErrors(), QStringList());
}

TEST_F(Conditions, LeaveTheAxesThatFit) {
    const auto axes = [&](const QString& aCondition, const QString& aColumn) {
        const auto query = gDatabase->CreateQuery();
        query->Query({aCondition, "NUMMER_MECHDATA > 0"},
                     "SELECT MIN(" + aColumn + ") AS A, MAX(" + aColumn + ") AS B FROM ZD_MECHDATA", "");
        return std::pair(query->Field_Get("A").GetAsFloat(), query->Field_Get("B").GetAsFloat());
    };
    for (const double length : {1.001, 1.0005, 1.0002}) {  // the first is 1000.9999… mm in binary
        gMotionTask_Input->UsableLength.Value = length;
        EXPECT_GE(axes(TLinearFilter::StrokeSQL({}), "MAX_HUB_MECHDATA").first, 1001);
    }

    for (const auto& [required, from] : {std::pair{2e-5, 0.01}, {0.007e-3, 0.005}, {0.003e-3, 0.0}}) {
        gMotionTask_Input->RepetitionAccuracy.Value = required;
        const auto [best, worst] =
            axes(TLinearFilter::RepetitionAccuracySQL({}) + " OR ZYL_NAME_MECHDATA = 'none'", "WIEDERHOL_MECHDATA");
        EXPECT_TRUE(best == -9999 || (best >= from && worst <= required * 1000))
            << required << ": " << best << " " << worst;
    }
    EXPECT_EQ(World.TakeErrors(), QStringList());
}

// Lists that project files fill: no text becomes part of a statement, and every statement stays valid.
TEST_F(Conditions, KeepOutsideTextsOutOfTheStatements) {
    const QStringList texts[] = {{""}, {"'); DROP TABLE ZD_MECHDATA; --"}, {"1) OR (1=1"}, {"25", "abc"}, {"2'5"}};
    gMotionTask_Input->AssemblyPosAxial.Value = 0;
    const auto rows = [&](const QString& aCondition, const QString& aTable) {
        const auto query = gDatabase->CreateQuery();
        query->Query({aCondition}, "SELECT * FROM " + aTable, "");
        return query->RecordCount();
    };
    const int mechanics = rows("1=1", "ZD_MECHDATA"), drives = rows("1=1", "ZD_DRIVEDATA");
    for (const auto& list : texts) {
        for (auto* input : {gProductFilter_Input.get(), gProductFilter_Res.get()})
            input->AxisSize = input->GearRatios_Ec = input->GearRatios_AcSt = input->GearRatioAdd = input->MotorSize =
                input->FieldbusAdd = input->SafetyAdd = list;
        gProductFilter_Res->IsOptSizesAxis = false;
        EXPECT_LT(rows(TAFILTER::GetAxisSizeFilter({}), "ZD_MECHDATA"), mechanics) << list.join(',').toStdString();
        gProductFilter_Input->GearRatiosDefault = 2;
        EXPECT_LT(rows(TAFILTER::GearRatioSQL({}), "ZD_DRIVEDATA"), drives);
        rows(TAFILTER::SafetySQL({}), "ZD_DRIVEDATA");
        EXPECT_LT(rows(TAFILTER::FieldbusSQL({}), "ZD_DRIVEDATA"), drives);
        rows(TAFILTER::ResultMotorSizeSQL({}), gDatabase->GetZd_Result()->GetTableName());
        rows(TAFILTER::ResultGearRatioSQL({}), gDatabase->GetZd_Result()->GetTableName());
    }
    EXPECT_EQ(World.TakeErrors().filter("querying"), QStringList());
    EXPECT_GT(rows("1=1", "ZD_MECHDATA"), 0);
}
