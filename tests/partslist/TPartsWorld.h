#pragma once

#include <gtest/gtest.h>

#include "database/IADSDatabase.h"
#include "model/ModelInstances.h"
#include "model/TDataManager.h"
#include "model/TMotionTask.h"
#include "model/TPartsListData.h"
#include "model/TProductFilter_Input.h"
#include "model/TProjectFile.h"
#include "model/TResultStatus.h"
#include "partslist/TBillOfMaterials.h"
#include "partslist/TPartsListJQXItem.h"
#include "support/TTestWorld.h"

// The small catalogue and a selected system, as the import of results leaves it.
class TPartsWorld : public testing::Test {
protected:
    explicit TPartsWorld(TTestWorld::TCatalogue aCatalogue = TTestWorld::TCatalogue::Small) : World(aCatalogue) {
        CreateModelInstances();
        gMotionTask_Input->ApplicationType = TApplicationType::AtLin;
        gPartsList = std::make_unique<IPartsList>();
    }
    ~TPartsWorld() override {
        gPartsList.reset();
        ReleaseModelInstances();
    }

    // The first combination that fits, with the columns of its components. The axis moves the usable length.
    static void SelectSystem(const QString& aCondition) {
        const auto system = gDatabase->CreateQuery();
        system->Query(
            "SELECT *, CONTROL_NR_ALLOCELK AS CTRL_NR_ALLOCELK, MIN_HUB_MECHDATA AS Hub_Min, MAX_HUB_MECHDATA AS "
            "Hub_Max, KUPP_NR_MECHDATA AS KUPP_NR_MOUNTING FROM ZylElkMaster "
            "INNER JOIN ZD_MECHDATA ON ZYL_NR_MECHDATA = ZYL_NR_ALLOCELK AND MOUNT_NR_MECHDATA = MOUNT_NR_ALLOCELK "
            "INNER JOIN MOTDAT ON NUMMER_MOTDAT = MOT_NR_ALLOCELK INNER JOIN CONTROL ON NUMMER_CONTROL = "
            "CONTROL_NR_ALLOCELK INNER JOIN GTRDAT ON NUMMER_GTRDAT = GTR_NR_ALLOCELK WHERE " +
            aCondition + " ORDER BY NUMMER_ALLOCELK LIMIT 1");
        ASSERT_EQ(system->RecordCount(), 1) << qPrintable(aCondition);
        ITable_Intf& result = *gDatabase->GetZd_Result();
        result.EmptyTable();
        result.Append_StartUpdate();
        const QStringList known = system->GetFields();
        for (const QString& field : result.GetFields())
            if (known.contains(field, Qt::CaseInsensitive))
                result.Field_Set(field, system->Field_Get(field).GetAsString());
        result.Field_Set("SystemId", 1);
        result.Field_Set("CTL_Mode_", 1);
        result.Field_Set("_PREFERENCE_ALLOCELK", 4);
        result.Field_Set("DRIVESTROKE_", gMotionTask_Input->UsableLength.Value);
        ASSERT_TRUE(result.Append_StopUpdate());
        gDatabase->MasterSourceIsResult();
        gResultStatus_Input->SelectedSystemId = 1;
    }

    TTestWorld World;
};
