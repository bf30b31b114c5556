#include "partslist/OrderCodeSelection.h"

#include "model/TPartsListData.h"
#include "model/TProjectFile.h"

using namespace Qt::Literals::StringLiterals;

static bool ContainsOne(const QString& aCode, const QStringList& aSeries) {
    return std::any_of(aSeries.begin(), aSeries.end(), [&](const QString& aName) { return aCode.contains(aName); });
}

void InitOrderCodeOptionNames() {
    const TProjectFile& project = *gProjectFile_Input;
    TPartsListData& data = *gPartsListData_Input;
    // A code with an open place names no option.
    const auto choose = [](const QString& aCode, bool aIsComplete, QString& aName, int& aIndex) {
        aName = aIsComplete ? aCode : QString();
        if (aIsComplete) aIndex = 0;
    };
    if (ContainsOne(project.OrderCodeMotor, {u"WNKA-AS"_s, u"WNKC-AS"_s, u"WNLF-EC"_s, u"WNKB-AS"_s}))
        choose(project.OrderCodeMotor, !project.OrderCodeMotor.contains(u'x'), data.SelectedMotorOCodeOptionName,
               data.SelectedOrderCodeOptionMotor);
    choose(project.OrderCodeAxis,
           ContainsOne(project.OrderCodeAxis, {u"KJTA"_s, u"VYBA"_s, u"VPNA"_s, u"VYBC"_s, u"VMUA"_s, u"VXJA"_s}),
           data.SelectedAxisOCodeOptionName, data.SelectedOrderCodeOptionAxis);
    const QString& controller = project.OrderCodeController;
    const bool isComplete = ContainsOne(controller, {u"QRVD"_s, u"KPY"_s})
                                ? !controller.contains(u"-..."_s)
                                : controller.contains(u"QRVA"_s) && !controller.toUpper().contains(u"KV"_s);
    choose(controller, isComplete, data.SelectedControllerOCodeOptionName, data.SelectedOrderCodeOptionControl);
    choose(project.OrderCodeMounting, project.OrderCodeMounting.contains(u"VCSA"_s),
           data.SelectedMountingKitOCodeOptionName, data.SelectedOrderCodeOptionMountingKit);
}

void ClearOrderCodeSelections() {
    for (QString* text :
         {&gProjectFile_Input->OrderCodeAxis, &gProjectFile_Input->OrderCodeMounting,
          &gProjectFile_Input->OrderCodeMotor, &gProjectFile_Input->OrderCodeController,
          &gPartsListData_Input->SelectedAxisOCodeOptionName, &gPartsListData_Input->SelectedMountingKitOCodeOptionName,
          &gPartsListData_Input->SelectedMotorOCodeOptionName,
          &gPartsListData_Input->SelectedControllerOCodeOptionName})
        text->clear();
    for (int* index :
         {&gPartsListData_Input->SelectedOrderCodeOptionAxis, &gPartsListData_Input->SelectedOrderCodeOptionMountingKit,
          &gPartsListData_Input->SelectedOrderCodeOptionMotor, &gPartsListData_Input->SelectedOrderCodeOptionControl})
        *index = -1;
}
