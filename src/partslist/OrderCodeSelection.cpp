#include "partslist/OrderCodeSelection.h"

#include "model/TPartsListData.h"
#include "model/TProjectFile.h"

using namespace Qt::Literals::StringLiterals;

void InitOrderCodeOptionNames() {
    const TProjectFile& project = *gProjectFile_Input;
    TPartsListData& data = *gPartsListData_Input;
    const auto complete = [](const QString& aCode, const QString& aOpenPlace) {
        const bool isOpen = aCode.contains(u"-..."_s) || aCode.contains(aOpenPlace, Qt::CaseInsensitive);
        return isOpen ? QString() : aCode;
    };
    const bool isPackage = project.OrderCodeAxis.contains(u'+');  // has its motor cable and controller in its code
    if (isPackage) data.SelectedPackageOCodeOptionName = project.OrderCodeAxis;  // else it is shown by its components
    data.SelectedAxisOCodeOptionName = isPackage ? QString() : project.OrderCodeAxis;
    data.SelectedMountingKitOCodeOptionName = project.OrderCodeMounting;
    data.SelectedMotorOCodeOptionName = complete(project.OrderCodeMotor, u"x"_s);
    data.SelectedControllerOCodeOptionName = isPackage ? QString() : complete(project.OrderCodeController, u"-Mx"_s);
}

void ClearOrderCodeSelections() {
    for (QString* text :
         {&gProjectFile_Input->OrderCodeAxis, &gProjectFile_Input->OrderCodeMounting,
          &gProjectFile_Input->OrderCodeMotor, &gProjectFile_Input->OrderCodeController,
          &gPartsListData_Input->SelectedAxisOCodeOptionName, &gPartsListData_Input->SelectedMountingKitOCodeOptionName,
          &gPartsListData_Input->SelectedMotorOCodeOptionName, &gPartsListData_Input->SelectedControllerOCodeOptionName,
          &gPartsListData_Input->SelectedPackageOCodeOptionName})
        text->clear();
}
