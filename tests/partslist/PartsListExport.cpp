#include "partslist/PartsListExport.h"

#include <gtest/gtest.h>

#include <QFile>

#include "database/IADSDatabase.h"
#include "interfaces/IDialogs.h"
#include "model/ModelInstances.h"
#include "model/TPartsListData.h"
#include "model/TProjectFile.h"
#include "model/TUserSettings.h"
#include "partslist/OrderCodeSelection.h"
#include "partslist/TBillOfMaterials.h"
#include "support/TTestWorld.h"

namespace {

class TDialogs : public IDialogs {
public:
    void ShowInformation(const QString& aText) override { Information += aText; }
    void ShowWarning(const QString& aText) override { Warnings += aText; }
    QString GetSaveFileName(const QString&, const QString&) override { return File; }
    QStringList Information, Warnings;
    QString File;
};

class PartsListExport : public testing::Test {
protected:
    PartsListExport() {
        CreateModelInstances();
        gPartsList = std::make_unique<IPartsList>();
        gDialogs = std::make_unique<TDialogs>();
    }
    ~PartsListExport() override {
        gDialogs.reset();
        gPartsList.reset();
        ReleaseModelInstances();
    }
    static TDialogs& Dialogs() { return static_cast<TDialogs&>(*gDialogs); }
    static QByteArray Contents(const QString& aFile) {
        QFile file(aFile);
        return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray("missing");
    }
    TTestWorld World;
};

}  // namespace

TEST_F(PartsListExport, WritesBothFiles) {
    const QString table = gDatabase->GetLocaluserPath() + "stuel.xls";
    ExportPartsListToXls();
    EXPECT_EQ(Contents(table), "missing");
    EXPECT_EQ(Dialogs().Information.size(), 1);

    for (int i = 1; i <= 3; ++i) {
        const auto item = std::make_shared<IPartsListItem>();
        item->PartNo = QString::number(1000000 + i);
        item->Designation = "Größe €";
        item->SetOrderCode(QString("C-%1").arg(i));
        gPartsList->Add(item);
    }
    gUserSettings_Input->ProductionPlant = 7;
    ExportPartsListToXls();
    EXPECT_EQ(Contents(table),
              "007\t0\t10\t*\t\tAxis-motor combination\t\r\n"
              "007\t0\t20\t1000002\tVanto\tGr\xf6\xdf"
              "e \x80\t0\t1\tST\t0\t\tC-2\tx\tx\t\r\n"
              "007\t0\t30\t1000003\tVanto\tGr\xf6\xdf"
              "e \x80\t0\t1\tST\t0\t\tC-3\tx\tx\t\r\n");

    ExportPartsListToCsv();  // cancelled
    Dialogs().File = gDatabase->GetLocaluserPath() + "list.csv";
    ExportPartsListToCsv();
    EXPECT_EQ(Contents(Dialogs().File),
              "PartNo;Amount;OrderCode\r\n1000001;1;C-1\r\n1000002;1;C-2\r\n1000003;1;C-3\r\n");
    EXPECT_EQ(Dialogs().Warnings, QStringList());
    Dialogs().File = gDatabase->GetLocaluserPath() + "no folder/list.csv";
    ExportPartsListToCsv();
    EXPECT_EQ(Dialogs().Warnings.size(), 1);
}

TEST_F(PartsListExport, TakesOptionsFromOrderCodes) {
    TProjectFile& project = *gProjectFile_Input;
    const TPartsListData& data = *gPartsListData_Input;
    const struct {
        QString TProjectFile::*Code;
        QString TPartsListData::*Name;
        int TPartsListData::*Index;
        const char* Text;
        bool IsChosen;
    } cases[] = {
        {&TProjectFile::OrderCodeMotor, &TPartsListData::SelectedMotorOCodeOptionName,
         &TPartsListData::SelectedOrderCodeOptionMotor, "WNKB-AS-60-S-LS-AM", true},
        {&TProjectFile::OrderCodeMotor, &TPartsListData::SelectedMotorOCodeOptionName,
         &TPartsListData::SelectedOrderCodeOptionMotor, "WNKB-AS-60-S-LS-xM", false},
        {&TProjectFile::OrderCodeAxis, &TPartsListData::SelectedAxisOCodeOptionName,
         &TPartsListData::SelectedOrderCodeOptionAxis, "VYBA-80-500", true},
        {&TProjectFile::OrderCodeAxis, &TPartsListData::SelectedAxisOCodeOptionName,
         &TPartsListData::SelectedOrderCodeOptionAxis, "VRZ-80-500", false},
        {&TProjectFile::OrderCodeController, &TPartsListData::SelectedControllerOCodeOptionName,
         &TPartsListData::SelectedOrderCodeOptionControl, "QRVD-ST-...", false},
        {&TProjectFile::OrderCodeController, &TPartsListData::SelectedControllerOCodeOptionName,
         &TPartsListData::SelectedOrderCodeOptionControl, "QRVA-AS-M0", true},
        {&TProjectFile::OrderCodeController, &TPartsListData::SelectedControllerOCodeOptionName,
         &TPartsListData::SelectedOrderCodeOptionControl, "QRVA-AS-kv", false},
        {&TProjectFile::OrderCodeMounting, &TPartsListData::SelectedMountingKitOCodeOptionName,
         &TPartsListData::SelectedOrderCodeOptionMountingKit, "VCSA-A-60", true},
    };
    for (const auto& c : cases) {
        ClearOrderCodeSelections();
        project.*c.Code = c.Text;
        InitOrderCodeOptionNames();
        EXPECT_EQ(data.*c.Name, c.IsChosen ? c.Text : "") << c.Text;
        EXPECT_EQ(data.*c.Index, c.IsChosen ? 0 : -1) << c.Text;
    }
    ClearOrderCodeSelections();
    EXPECT_EQ(project.OrderCodeMounting, "");
}
