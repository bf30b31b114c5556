#include "model/TProductFilter_Input.h"

#include "model/Products.h"

QStringList TProductFilter_Input::DefaultMotorNameList() {
    return {QStringLiteral("WNKC-AS"), QStringLiteral("WNKA-AS"), QStringLiteral("WNKB-AS"),
            QStringLiteral("WNLF-EC"), QStringLiteral("WNKA-ST"), QStringLiteral("WNKA-ST-E"),
            QStringLiteral("WNKD-AS")};
}

int TProductFilter_Input::Sum(int aFirst, int aSecond, int aThird) {
    if (aFirst < 0 && aSecond < 0 && aThird < 0) return -1;
    return std::max(aFirst, 0) | std::max(aSecond, 0) | std::max(aThird, 0);
}

void TProductFilter_Input::ControllerProdFamilySum_SetValue(int aValue) {
    ControllerProdFamilyAC = ControllerProdFamilyEC = ControllerProdFamilyST = aValue < 0 ? -1 : 0;
    if (aValue < 0) return;
    for (const auto& controller : gProducts->Only<IController>()) {
        const int chosen = controller->SortedNameIndexAs2Exp & aValue;
        switch (controller->TechnologyGuiAs2Exp) {
            case 1:
                ControllerProdFamilyAC |= chosen;
                break;
            case 2:
                ControllerProdFamilyEC |= chosen;
                break;
            case 8:
                ControllerProdFamilyST |= chosen;
                break;
        }
    }
}

bool TProductFilter_Input::UpdateAxistechnologyBySpindleTechnology() {
    if (!(AxisTechnology & Screws)) return false;
    const int before = AxisTechnology;
    AxisTechnology &= ~Screws;
    if (SpindleTechnologyType & 1) AxisTechnology |= LeadScrew;
    if (SpindleTechnologyType & 2) AxisTechnology |= BallScrews;
    return AxisTechnology != before;
}

void TProductFilter_Input::UpdateMotorTechnologyFilterValue() {
    const int families = MotorProdFamilySum();
    if (families <= 0) return;
    int technologies = 0;
    for (const auto& motor : gProducts->GetMainMotorsOnly())
        if (motor->SortedNameIndexAs2Exp & families) technologies |= motor->TechnologyGuiAs2Exp;
    if (technologies) MotorTechnology = technologies;
}

void TProductFilter_Input::InitGearRatioList() { GearRatioAdd = TProductFilter_Input().GearRatioAdd; }
