// The details of systems that were really simulated, against their result documents and figures worked out by hand.
#include "core/TUnitsOfMeasure.h"
#include "database/IADSDatabase.h"
#include "diagrams/TDiagramStrg.h"
#include "model/TResultStatus.h"
#include "pages/PagesWorld.h"
#include "partslist/PartsListActions.h"
#include "results/StepDetails.h"
#include "simulation/TSmallWorld.h"
#include "views/DetailsFrames.h"
#include "views/ResultFrames.h"

namespace {

class Details : public PagesWorld {
protected:
    Details() : PagesWorld(TTestWorld::TCatalogue::Whole) {
        AddPartsListActions();
        gDiagramStrg = std::make_unique<TDiagramStrg>();
        ReadFamilies();
        gProductFilter_Input->ActuatorNameList = QStringList{"KJT"};
        gMotionTask_Input->MovedMassMax.Value = 10;
        GoTo(PgSystemParameter);
        GoTo(PgFilter);
        gVelmora->FilterThreadMgr().TerminateThreads(FtAllKinds);
        gFilterManager->Selection().ActivateFilterSystemIdList(FtSystemNow, false);
        GoTo(PgResults);
        EXPECT_TRUE(WaitFor([] { return !gNavigationManager->Simulation.IsRunning(); }));
        EXPECT_GT(gFilterManager->Results().SystemFilterCount, 0);
    }
    ~Details() override {
        gDiagramStrg.reset();
        gUserSettingsMgr->UpdateSelUnitOfMeasure(int(TUnitOfMeasure::SI), 1);
    }

    TFrameMainResultDetails& Open(const QString& aAxis, int aSize, const QString& aMotor, const QString& aGear) {
        const auto system = gDatabase->CreateQuery();
        system->Query("SELECT SystemId FROM " + gDatabase->GetZd_Result()->GetTableName() +
                          " WHERE DRV_TYP_MECHDATA = ? AND ZYL_DURCH_MECHDATA = ? AND MOT_NAME_MOTDAT = ? AND "
                          "GTR_NAME_GTRDAT = ? ORDER BY SystemId",
                      {aAxis, aSize, aMotor, aGear});
        EXPECT_GT(system->RecordCount(), 0);
        gResultStatus_Input->SelectedSystemId = system->Field_Get("SystemId").GetAsInteger();
        gCommonInputManager->CreatePartsListHandling();
        return GoTo<TFrameMainResultDetails>(PgDetails);
    }
    // Of all tabs: "1500 1/min" by the name of the edit.
    static QMap<QString, QString> Shown(TFrameMainResultDetails& aPage) {
        QMap<QString, QString> texts;
        for (int tab = 0; tab < aPage.TabguiDetails.Tabs().size(); ++tab) {
            aPage.TabguiDetails.SetTabIndex(tab);
            gSubFrame->ForEachControl([&](TVantoControl& a) {
                const auto* edit = dynamic_cast<TVantoEdit*>(&a);
                if (edit && edit->isVisible())
                    texts[edit->objectName()] = (edit->Text() + ' ' + edit->BtnCaption()).trimmed();
            });
        }
        return texts;
    }
};

// What the simulation has answered: edit, quantity code, place in the result document.
const struct {
    const char* Edit;
    int Quantity;
    const char* Place;
} Simulated[] = {
    {"edAccelerationMax", 23, "Drive 0 dAccelerationMax"},
    {"edCalcMaxAcc", 23, "Drive 0 dAccelerationMax"},
    {"edDecelerationMax", 23, "Drive 0 dDecelerationMax"},
    {"edCalcMaxFeedForce", 2, "Drive 0 dForceMax"},
    {"edCalcMaxSpeed", 22, "Drive 0 dSpeedMax"},
    {"edSpeedMax", 22, "Drive 0 dSpeedMax"},
    {"edMaxJerk", 24, "Drive 0 dMaxJerk"},
    {"edEmergencyDisplacementMax", 10, "Drive 0 dEmergencyDisplacement"},
    {"edMaxRotSpeedMotor", 122, "Motor 0 dAngularSpeed"},
    {"edTorqueAcc", 101, "Motor 0 dTorqueMax"},
    {"edTorqueEffective", 101, "Motor 0 dTorqueEffective"},
    {"edPowerMaxCalc", 210, "Motor 0 dPowerMax"},
    {"edPowerEffective", 210, "Motor 0 dPowerEffective"},
    {"edCurrentEffective", 220, "Motor 0 dCurrentEffective"},
    {"edCurrentEmergency", 220, "Motor 0 dEmergencyCurrent"},
    {"edPowerBrakingRes", 210, "Motor 0 dPowerChopper"},
};

// Product data, and what follows from several values; by hand from the catalogue. Belt with gear unit; screw without.
const struct {
    const char *Edit, *Belt, *Screw;  // empty: not shown
} Calculated[] = {
    {"edBrakingEnergyMax", "8000 Hz", "0 J"},
    {"edCalcMaxTorqueInputShaft", "2.91 Nm", "0.025 Nm"},
    {"edCircuitVoltage", "325 VDC", ""},
    {"edCurrentMaxCalc", "3.84 A", "1 A"},
    {"edDutyRatioMax", "65.3 %", "95.5 %"},
    {"edEfficiencyFactor", "96 %", ""},
    {"edFeedConstant", "70 mm", "5 mm"},
    {"edForceFy", "1500 N", "960 N"},
    {"edForceFz", "1500 N", "960 N"},
    {"edForceLossesAxis", "17.4 N", "24.4 N"},
    {"edGearInertia", "0.043 kgcm²", ""},
    {"edGearTorqueOut", "5.65 Nm", ""},
    {"edGearTransmissionRatio", "3:1", ""},
    {"edHalfStepFrequency", "", "9800 Hz"},
    {"edInertiaAxis", "0.71 kgcm²", "0.002 kgcm²"},
    {"edInertiaRot", "0.16 kgcm²", "0.018 kgcm²"},
    {"edInertiaSpindlePinion", "0.039 kgcm²", "0.02 kgcm²"},
    {"edIntermediatePositions", "Any", "Any"},
    {"edInternalBrakeResistor", "100 Ω", ""},
    {"edInternalBrakeResistorPower", "30 W", ""},
    {"edMassMomentExtern", "1.51 kgcm²", "0.089 kgcm²"},
    {"edMassMomentRatio", "10.436", "5.948"},
    {"edMassMomentRot", "0.079 kgcm²", "0.024 kgcm²"},
    {"edMassMomentTran", "13.12 kgcm²", "0.065 kgcm²"},
    {"edMaxAcceleration", "50 m/s²", "20 m/s²"},
    {"edMaxCurrent", "6.29 A", ""},
    {"edMaxCurrentControl", "6 A", "2 A"},
    {"edMaxEnvirTemp", "25 °C", "25 °C"},
    {"edMaxEnvirTempAxis", "60 °C", "60 °C"},
    {"edMaxEnvirTempMotor", "40 °C", "50 °C"},
    {"edMaxMoment", "5.48 Nm", "0.21 Nm"},
    {"edMaxRotSpeedPinion", "1500 1/min", "1470 1/min"},
    {"edMaxSpeed", "5 m/s", "0.25 m/s"},
    {"edMaxTorque", "2 Nm", ""},
    {"edPauseTime", "0.4 s", "0.4 s"},
    {"edPlanningLimitForce", "312.5 N", "150.4 N"},
    {"edRatedCurrent", "2.2 A", "1 A"},
    {"edRatedCurrentControl", "2 A", "2 A"},
    {"edRatedSpeedRot", "3000 1/min", "3000 1/min"},
    {"edRatedTorque", "0.64 Nm", "0.14 Nm"},
    {"edRatedVoltage", "230 V", "48 V"},
    {"edRepetitionAccuracy", "0.08 mm", "0.02 mm"},
    {"edTorqueLossesMotorGear", "0.22 Nm", "0.009 Nm"},
    {"edTorqueMx", "11.25 Nm", "5.76 Nm"},
    {"edTorqueMy", "45 Nm", "23.04 Nm"},
    {"edTorqueMz", "45 Nm", "23.04 Nm"},
    {"edTotalTime", "1.153 s", "8.943 s"},
    {"edTravelTime", "0.753 s", "8.543 s"},
    {"edUsableLengthMax", "1800 mm", "850 mm"},
    {"edVoltageLogicSection", "24 VDC", "24 VDC"},
    {"edVoltagePowerSection", "230 VAC", "24 VDC"},
};

TEST_F(Details, AgreeWithSimulationAndCatalogueInBothUnitSystems) {
    const struct {
        const char* Axis;
        int Size;
        const char *Motor, *Gear;
        QMap<QString, QString> Imperial;
    } systems[] = {
        {"1111",
         50,
         "WNKB-AS-60-S-LS-AM",
         "WGTB-60-P-G3",
         {{"edFeedConstant", "2.756 in"}, {"edMassMomentTran", "4.483 lb in²"}, {"edMassMomentRatio", "10.436"}}},
        {"1211", 40, "WNKA-ST-28-M-S", "", {{"edFeedConstant", "0.197 in"}, {"edHalfStepFrequency", "9800 Hz"}}}};
    for (const auto& system : systems) {
        auto& page = Open(system.Axis, system.Size, system.Motor, system.Gear);
        const bool isBelt = system.Size == 50;
        ITable_Intf& exchange = *gDatabase->GetZd_SimuExchange();
        ASSERT_TRUE(exchange.Locate_DataSet("SIMU_ID", QString::number(gResultStatus_Input->SelectedSystemId)));
        const TResultDocument document(exchange.Field_Get("RadEdo").GetAsString().toUtf8());
        for (const auto units : {TUnitOfMeasure::SI, TUnitOfMeasure::USA}) {
            gUserSettingsMgr->UpdateSelUnitOfMeasure(int(units), 1);
            const auto shown = Shown(page);
            QMap<QString, QString> expected = system.Imperial;
            for (const auto& field : Simulated)
                if (shown.contains(field.Edit))
                    expected[field.Edit] =
                        TUnitsOfMeasure::FloatToStrStdValueAndQty(field.Quantity, document.Value(field.Place));
            for (const auto& field : Calculated) {
                const QString text = isBelt ? field.Belt : field.Screw;
                if (units == TUnitOfMeasure::SI && !text.isEmpty()) expected[field.Edit] = text;
            }
            for (auto text = expected.begin(); text != expected.end(); ++text)
                EXPECT_EQ(shown[text.key()], text.value()) << qPrintable(text.key());
            if (units == TUnitOfMeasure::SI) { EXPECT_EQ(shown.keys(), expected.keys()); }
        }
        gUserSettingsMgr->UpdateSelUnitOfMeasure(int(TUnitOfMeasure::SI), 1);
    }
    EXPECT_EQ(World.TakeErrors(), QStringList());
}

// The first step of the belt, by hand: what loads axis, guide and motor while it accelerates.
TEST_F(Details, ShowWhatLoadsThePartsInEachPhase) {
    Open("1111", 50, "WNKB-AS-60-S-LS-AM", "WGTB-60-P-G3");
    const auto texts = [](const TDetailsTable& aTable, const QList<int>& aColumns) {
        QStringList cells;
        for (const int column : aColumns) cells += aTable.Rows[0].Cells[column].Text;
        return cells.join(", ");
    };
    EXPECT_EQ(texts(CreateMotionDetails(TDocuType::DtDynamicData), {2, 3}), "79.553, 0.091");
    EXPECT_EQ(texts(CreateAxisDetails(), {0, 4, 7, 8, 9}), "1.1, -243.4, 255.8, 312.5, 78 %");
    EXPECT_EQ(texts(CreateGuideDetails(), {3, 8}), "102.9, 7 %");
    EXPECT_EQ(texts(CreateMotorDetails(), {4, 5, 6, 9}), "-1.04, -0.14, 1.19, 95 %");
}

}  // namespace
