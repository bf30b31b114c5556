#include <random>

#include "partslist/OrderCodeSelection.h"
#include "partslist/TPartsListWorld.h"

using namespace Qt::Literals::StringLiterals;
using enum TPartsListComponent;
using enum TAvailablePagePartsList;

namespace {

// A user who chooses at random. Another --gtest_random_seed meets other systems.
class Choices : public TPartsListWorld {
protected:
    Choices() : TPartsListWorld(TTestWorld::TCatalogue::Whole) {}

    int Any(qsizetype aCount) { return int(fRandom() % quint32(aCount)); }
    template<class L>
    auto AnyOf(const L& aList) {
        return aList[Any(aList.size())];
    }

    void ChooseOptions() {
        for (const auto component : {PcAxis, PcMountingKit, PcMotor, PcControl})
            if (const auto part = Part(component); part && !part->OrderCodeOptions.isEmpty())
                PartslistMgr().ReplacePartsListItemWith(*part, *AnyOf(TPARTSLISTITEM::TList(part->OrderCodeOptions)));
    }
    void ChooseLength() {
        TORDERLENGTH& length = PartslistMgr().OrderLength();
        if (!length.Actuator || length.Actuator->IsJQX()) return;
        const int choice = Any(length.StandardStrokes().size() + 1) - 1;
        if (choice >= 0 || length.Xlength) PartslistMgr().SelectOrderLength(choice);
        if (length.OrderLengthSelectionType != TORDERLENGTH::cVariable) return;
        length.Actuator->StrokeReserve.Value = (Any(60) - 10) / 1000.0;
        length.Actuator->StrokeReserveSetByInput = true;
        PartslistMgr().UpdateOrderCodeWithLength();
    }
    void ChooseAccessories() {
        TPartslistMgr& manager = PartslistMgr();
        for (const auto page : {PtAccessoriesAxis, PtAccessoriesMotor}) {
            gPartsListData_Input->KindOfPartsList = page;
            manager.CreateAccessories();
            TAccessoriesList& list = manager.GetSelectedAccessoriesList();
            for (int i = 0; i < 4 && list.Count() > 0; ++i) {
                list.SetSelectedItemIndex(Any(list.Count()));
                IPartsListItem& accessory = *list.SelectedItem();
                TAccessoriesManager::Show(accessory, *AnyOf(TPARTSLISTITEM::TList(accessory.OrderCodeOptions)));
                manager.MarkAccessoriesListItem();
                manager.SetQuantity(accessory, QString::number(1 + Any(9)));
            }
        }
    }

    static QString List() {  // accessories may stand in another order
        QStringList lines;
        for (const auto& item : gPartsList->List())
            lines += u"%1 x %2 %3 %4"_s.arg(item->Quantity, item->PartNo, item->ShownOrderCode(), item->Designation);
        lines.sort();
        return lines.join(u'\n');
    }
    static void SimulateAgain() {
        gPartsListData_Input->Accessories_Loaded = gPartsList->GetAccessories();
        BuildAgain();
        PartslistMgr().MarkAccessoriesListItemFromProject();
    }
    static void SaveAndOpen() {
        const auto code = [](TPartsListComponent aPart) {
            return PartslistMgr().GetPartOrderCode(TOrderCodeType::OtDetailed, aPart);
        };
        TProjectFile& project = *gProjectFile_Input;
        project.OrderCodeAxis = code(PcAxis);
        project.OrderCodeMounting = code(PcMountingKit);
        project.OrderCodeMotor = code(PcMotor);
        project.OrderCodeController = code(PcControl);
        TPartsListData loaded;
        loaded.ShowJQXpartsList = gPartsListData_Input->ShowJQXpartsList;
        loaded.MotorCableLength = gPartsListData_Input->MotorCableLength;
        loaded.Accessories_Loaded = gPartsList->GetAccessories();
        *gPartsListData_Input = loaded;
        gCommonInputManager = std::make_shared<TInputs>();
        InitOrderCodeOptionNames();
        BuildAgain();
        PartslistMgr().MarkAccessoriesListItemFromProject();
    }

private:
    std::mt19937 fRandom{quint32(testing::UnitTest::GetInstance()->random_seed())};
};

void ExpectDescribed(const IPartsListItem& aItem) {
    QString described;
    for (const QString& line : aItem.Systemcode)
        if (!line.startsWith(u"---")) described += line.section(u'=', 0, 0);
    const auto letters = [](QString aCode) { return aCode.remove(u'-').remove(u'+').toStdString(); };
    EXPECT_EQ(letters(described), letters(aItem.OrderCode()));
}

}  // namespace

TEST_F(Choices, StayUntilTheUserChangesThem) {
    const auto count = gDatabase->CreateQuery();
    count->Query("SELECT MAX(NUMMER_ALLOCELK) AS Last FROM ZylElkMaster");
    const int last = count->Field_Get("Last").GetAsInteger();
    for (int i = 0; i < 40; ++i) {
        *gProjectFile_Input = {};
        *gPartsListData_Input = {};
        gPartsListData_Input->ShowJQXpartsList = Any(2);
        gMotionTask_Input->MotorCableLength.Value = AnyOf(QList{2.5, 5.0, 7.0, 10.0});
        gMotionTask_Input->UsableLength.Value = (10 + Any(800)) / 1000.0;
        const QString system = QString("NUMMER_ALLOCELK >= %1").arg(1 + Any(last));
        SCOPED_TRACE(system.toStdString());
        Build(system);
        ChooseOptions();
        ChooseLength();
        ChooseAccessories();
        const std::string chosen = List().toStdString();
        if (const auto axis = Part(PcAxis); axis && axis->IsVantoCataloguePart) ExpectDescribed(*axis);
        for (const auto again : {SimulateAgain, SaveAndOpen, SimulateAgain}) {
            again();
            ASSERT_EQ(List().toStdString(), chosen);
        }
        for (const bool isPackage : {!gPartsListData_Input->ShowJQXpartsList, gPartsListData_Input->ShowJQXpartsList}) {
            gPartsListData_Input->ShowJQXpartsList = isPackage;
            SimulateAgain();
        }
        ASSERT_EQ(List().toStdString(), chosen);
    }
    EXPECT_EQ(World.TakeErrors().join('\n'), "");
}
