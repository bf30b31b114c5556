#pragma once

#include <memory>
#include "core/GlobalTypes.h"
#include "model/Properties.h"

// View and choices of the parts-list page.
struct TPartsListData {
    TAvailablePagePartsList KindOfPartsList = TAvailablePagePartsList::PtShowPartsList;
    bool ShowJQXpartsList = true;    // a drive package as one row
    QStringList Accessories_Loaded;  // part number "<>" amount "=" order code "<>" parent
    QString SelectedAxisOCodeOptionName, SelectedMotorOCodeOptionName;  // type code of the chosen option
    QString SelectedControllerOCodeOptionName, SelectedMountingKitOCodeOptionName;
    QString SelectedPackageOCodeOptionName;
    double MotorCableLength = 0;  // m, that the cables were chosen for
    int Variants = 0;             // of the product filter, that the parts were chosen for; 0: not known yet
    bool IsChosen = false;        // any of it, by the user or in the project
    int Changes = 0;              // that the user has made in the parts list

    void Init() { *this = {}; }

    static constexpr auto properties() {
        using O = TPartsListData;
        return std::tuple{PROPERTY(KindOfPartsList, UseNone),
                          PROPERTY(ShowJQXpartsList, UseC),
                          PROPERTY(Accessories_Loaded, UseC),
                          PROPERTY(SelectedAxisOCodeOptionName, UseNone),
                          PROPERTY(SelectedMotorOCodeOptionName, UseNone),
                          PROPERTY(SelectedControllerOCodeOptionName, UseNone),
                          PROPERTY(SelectedMountingKitOCodeOptionName, UseNone),
                          PROPERTY(SelectedPackageOCodeOptionName, UseC),
                          PROPERTY(MotorCableLength, UseC),
                          PROPERTY(Variants, UseC),
                          PROPERTY(IsChosen, UseNone),
                          PROPERTY(Changes)};
    }
};
inline std::unique_ptr<TPartsListData> gPartsListData_Input, gPartsListData_Loaded;
