#include "database/IADSDatabase.h"
#include "model/TExpertInput.h"
#include "model/TFilterOptions.h"
#include "model/TPropertyHandler.h"
#include "selection/SelectionFixture.h"
#include "selection/TFILTERPRODUCTDATABASE.h"
#include "selection/TPRODUCTMATRIXFILTER.h"

// Families, sizes and order codes that the pages offer, from the whole range.
class ProductLists : public SelectionFixture {
protected:
    ProductLists() : SelectionFixture(TApplicationType::AtLin, TTestWorld::TCatalogue::Whole) { ReadFamilies(); }
    TProductFilter_Input& Filter = *gProductFilter_Input;
};

TEST_F(ProductLists, HoldEveryFamilyWithItsLimits) {
    EXPECT_EQ(Filter.ActuatorNameList, (QStringList{"KJT", "KZVA", "VQTC", "VQTF", "VRZ", "VYBA", "VYBB", "VYBC"}));
    EXPECT_EQ(Filter.AxisProdFamily, 255);
    EXPECT_EQ(gFilterOptions->AvailableAxisTechnology, 94);
    EXPECT_EQ(gFilterOptions->AvailableMotorTechnology, 27);
    const auto vyba = gProducts->GetActuator("VYBA");
    EXPECT_EQ(vyba->MaxHub, "5400");  // 45 times the largest size
    EXPECT_EQ(vyba->RepetitionAccuracy, "0.08");
    EXPECT_TRUE(vyba->Contains("1127", 120));
    EXPECT_FALSE(vyba->Contains("1127", 100));

    const auto openLoop = gProducts->GetMotor("WNKA-ST"), closedLoop = gProducts->GetMotor("WNKA-ST-E");
    EXPECT_EQ(openLoop->MaxMaximumTorque, 9);
    EXPECT_DOUBLE_EQ(closedLoop->MaxMaximumTorque, 9.9);
    EXPECT_EQ(closedLoop->TechnologyGuiAs2Exp, 16);
    EXPECT_EQ(closedLoop->Variants().Count(), openLoop->Variants().Count());
    EXPECT_FALSE(gProducts->GetMotor("VMUA-ST")->ShowInOptionsList);
    EXPECT_EQ(gProducts->GetController("QRVD-ST")->Fieldbus, 513);
    // steppers and AC motors 6, EC motors 32
    EXPECT_EQ(gProducts->GetAllGearTransmissionsAndMotTypes(),
              (QStringList{"1=6", "3=6", "5=38", "8=6", "10=32", "16=6", "20=32", "40=32"}));
    for (const auto* snapshot : {gProductFilter_Loaded.get(), gProductFilter_SimuSnapshot.get()})
        EXPECT_FALSE(gPropertyHandler.IsModified(Filter, *snapshot));  // reading is no input
    EXPECT_EQ(World.TakeErrors(), QStringList());
}

TEST_F(ProductLists, LeaveChosenFamiliesAlone) {
    const auto controller = gProducts->GetController("QRVA-AS");
    Filter.AxisProdFamily = 2;
    Filter.ActuatorNameList = QStringList{"KZVA"};
    Filter.MotorProdFamilyAC = Filter.MotorProdFamilyEC = 0;
    Filter.MotorProdFamilyST = 2;
    const TProductFilter_Input before = Filter;
    ReadFamilies();
    EXPECT_FALSE(gPropertyHandler.IsModified(before, Filter));
    EXPECT_EQ(gProducts->GetController("QRVA-AS"), controller);

    // a project file names them only
    Filter.AxisProdFamily = Filter.MotorProdFamilyAC = Filter.MotorProdFamilyEC = Filter.MotorProdFamilyST = -1;
    Filter.ControllerProdFamilySum_SetValue(-1);
    Filter.ActuatorNameList = QStringList{"VRZ", "unknown"};
    Filter.MotorNameList = QStringList{"WNLF-EC", "WNKA-ST"};
    Filter.ControllerNameList = QStringList{"QRVC-ST"};
    ReadFamilies();
    EXPECT_EQ(Filter.AxisProdFamily, gProducts->GetActuator("VRZ")->SortedNameIndexAs2Exp);
    EXPECT_EQ(Filter.MotorProdFamilyAC, 0);
    EXPECT_EQ(Filter.MotorProdFamilyEC, gProducts->GetMotor("WNLF-EC")->SortedNameIndexAs2Exp);
    EXPECT_EQ(Filter.MotorProdFamilyST, gProducts->GetMotor("WNKA-ST")->SortedNameIndexAs2Exp);
    EXPECT_EQ(Filter.ControllerProdFamilySum(), gProducts->GetController("QRVC-ST")->SortedNameIndexAs2Exp);
}

TEST_F(ProductLists, ShowTheRemainingSizesInTheProductMatrix) {
    constexpr int Offered = 0xFFECD0, Remaining = 0xDC9100;
    auto& matrix = gFilterManager->ProductMatrixFilter();
    const auto rows = [&](const QString& aFamily) {  // "guide: sizes", remaining ones marked
        QStringList texts;
        for (const auto& line : matrix.Lines()) {
            if (line.ProductFamily != aFamily) continue;
            QString text = line.DrvTyp + ':';
            for (auto size = line.fSizes.cbegin(); size != line.fSizes.cend(); ++size)
                text += QString(" %1%2")
                            .arg(size.key())
                            .arg(size.value() == Remaining ? "*"
                                 : size.value() == Offered ? ""
                                                           : "?");
            texts += text;
        }
        return texts;
    };
    matrix.CreateProductMatrix();
    EXPECT_EQ(matrix.Lines().first().ProductFamily, " ~ProductCategories");
    EXPECT_EQ(matrix.SelFilterAxisSizes().mid(0, 3), (QStringList{"15", "20", "25"}));
    EXPECT_EQ(matrix.SelFilterAxisSizes().last(), "160");
    EXPECT_EQ(rows("VRZ"), (QStringList{"11: 50 70 80 120 160", "12: 50 70 80 120 160", "41: 50 70 80 120 160"}));
    EXPECT_EQ(rows("VYBA"), QStringList{"21: 60 80 120"});  // with and without cover

    gMotionTask_Input->UsableLength.Value = 3;  // 45 times the size, toothbelts only
    Filter.ProductStateRb = 36;
    gFilterManager->LinearProductSelection().ReadAxisProductMatrix(true);
    matrix.UpdateProductMatrix();
    EXPECT_EQ(rows("VRZ"),
              (QStringList{"11: 50 70* 80* 120* 160*", "12: 50 70 80 120 160", "41: 50 70* 80* 120* 160*"}));
    EXPECT_EQ(rows("VYBA"), QStringList{"21: 60 80* 120*"});

    Filter.GuideDesign = 136;  // protected guides have rows of their own
    matrix.CreateProductMatrix();
    EXPECT_EQ(rows("VYBA"), QStringList{"27: 60 80 120"});
    EXPECT_EQ(World.TakeErrors(), QStringList());
}

TEST_F(ProductLists, OfferOrderCodesToTheExpert) {
    gMotionTask_Input->ApplicationType = TApplicationType::AtExpert;
    TFILTERPRODUCTDATABASE lists;
    const QString choose = "~ShopExportSettings_Choose";
    const auto codes = [&](const QString& aSize, const QString& aPitch) {
        gExpertInput_Input->SelAxisSize = aSize;
        gExpertInput_Input->SelSpindlePitch = aPitch;
        lists.ReadCurrentDataForAxisExpertFilter();
        QStringList texts;
        for (const auto& axis : lists.AxisOrdercodeProps) texts += axis.ap_AxisSelectionCode;
        return texts;
    };
    const auto all = codes("-1", choose);
    EXPECT_EQ(lists.AXISSIZEMODE.mid(0, 3), (QStringList{choose, "40", "45"}));
    EXPECT_EQ(lists.SpindlePitchMode, (QStringList{choose, "0", "5", "10", "20", "25", "40"}));
    EXPECT_EQ(codes("80", "20"), all.filter("-80-").filter("-20P-"));
    EXPECT_EQ(lists.AXISSIZEMODE.size(), 10);
    EXPECT_EQ(codes("80 OR 1=1", ""), QStringList());
    EXPECT_EQ(lists.AXISSIZEMODE, QStringList{choose});

    Filter.AxisConstruction = 4;  // cylinders have standard strokes, one code for each
    Filter.IsGuideAllowed = false;
    Filter.AxisProdFamily = -1;
    Filter.ActuatorNameList.clear();
    gFilterManager->LinearProductSelection().ReadAxisFamilyNamesExt();
    gMotionTask_Input->UsableLength.Value = 0.1;
    const QStringList cylinders = codes("32", "5").filter("VMUB");
    EXPECT_TRUE(cylinders.contains("VMUB-32-100-BS-5P-Q-0H"));
    EXPECT_EQ(cylinders.filter("%%"), QStringList());

    lists.ReadCurrentDataForMotorExpertFilter();
    EXPECT_TRUE(lists.MOTORSelectionCODE.contains("WNKB-AS-60-M-LS-AM"));
    EXPECT_FALSE(lists.MOTORSelectionCODE.contains("WNKA-AS-60-M-LS-AS"));  // not in the core range
    EXPECT_EQ(lists.MOTORSIZEMODE.mid(0, 3), (QStringList{choose, "20", "28"}));
    lists.ReadCurrentDataForMountKitExpertFilter();
    EXPECT_FALSE(lists.MountKitSelectionCode.filter("VCSA-A-C32-").isEmpty());
    EXPECT_EQ(World.TakeErrors(), QStringList());
}

TEST_F(ProductLists, NameTheOrderCodeOfEachComponent) {
    gFilterManager->Selection().ActivateFilterSystemIdList(FtSystemNow, false);
    IQuery_Intf& systems = *gDatabase->GetZDQuery();
    ASSERT_TRUE(systems.Locate_DataSet("MOT_NAME_DRIVEDATA", "WNKB-AS-60-M-LS-AM"));
    const auto read = [](int aTable) { return TFilterSapQuzar::ReadOrdercodeForGuiPro(aTable); };
    EXPECT_EQ(read(QzMotor), "WNKB-AS-60-M-LS-AM");
    EXPECT_TRUE(read(QzActuator).startsWith(systems.Field_Get("ZYL_NAME_MECHDATA").GetAsString()));
    EXPECT_TRUE(read(QzController).startsWith("QRVA-AS"));
    EXPECT_TRUE(read(QzMountingKit).startsWith("VCSA-"));
}
