#pragma once

#include "controls/TVantoComboBox.h"
#include "controls/TVantoGrid.h"
#include "views/SharedBlocks.h"

// Sub-pages of the parts list.

struct TFramePartsListShow : TSubPageFrame {
    explicit TFramePartsListShow(QWidget* aOwner)
        : TSubPageFrame(aOwner, cPartsListGrid, "~Selection", "~ChangeOrderLength") {
        HideAll({&lbCableLength, &cbCableLength, &pnlUnit_m, &btnSwitchJQXView, &ImgPartsList, &btAddToBasket,
                 &lbNoOptions});
        fg_PartsListGrid.RightMouseButtonSetsSelectedRow = fg_OrderCodeOptionsGrid.RightMouseButtonSetsSelectedRow =
            true;
        fg_PartsListGrid.spokenKey = "~PartsList";
        fg_OrderCodeOptionsGrid.spokenKey = "~Options";
        edRequiredStrokeReserve.MinusSignAllowed = true;
        pnlPartsListGrid.lower();  // first for the Tab key
    }
    TVantoRichEdit& RiEditHintsContents = LabelHintsContents;
    VANTO(TVantoImage, ImgPartsList, PnlHints, {10, 6, 230, 100});
    VANTO(TVantoShapePanel, pnlPartsListGrid, PnlBlueBackground, {5, 5, 710, 212});
    VANTO(TVantoGrid, fg_PartsListGrid, pnlPartsListGrid, {20, 90, 55, 55, 280, 208}, {1, 1, 708, 210});
    VANTO(TVantoLabel, lbCableLength, PanelBlock1, "~CableLength", Note, {130, 12, 90, 14});
    VANTO(TVantoComboBox, cbCableLength, PanelBlock1, {}, {303}, {222, 7, 90, 22});
    VANTO(TVantoLabel, pnlUnit_m, PanelBlock1, "m", Note, {318, 12, 24, 14});
    VANTO(TVantoLabel, lbNoOptions, PanelBlock1, "~NoFurtherOptions", Note, {10, 40, 332, 28});
    VANTO(TVantoGrid, fg_OrderCodeOptionsGrid, PanelBlock1, {84, 264}, {1, 36, 350, 145});
    VANTO(TVantoButton, btnSwitchJQXView, PanelBlock2, "switch JQX view");
    VANTO(TVantoRadioButtonList, rbOrderLengthSelection, PanelBlock2, {"~UsableLength", "~StandardLength"});
    VANTO(TVantoLabel, lbPartsListUsableLength, PanelBlock2, "~UsableLength");
    VANTO(TReadOnlyEdit, edPartsListUsableLength, PanelBlock2, "mm", 2, {48});
    VANTO(TVantoLabel, lbStandardLength, PanelBlock2, "~StandardLength");
    VANTO(TVantoComboBox, cbStandardLengthSelection, PanelBlock2);
    VANTO(TVantoLabel, pnUnitStandardOrderLength, PanelBlock2, "mm", Unit);
    VANTO(TVantoLabel, lbIntegratedStrokeReserve, PanelBlock2, "~StrokeReserve, ~Integrated");
    VANTO(TReadOnlyEdit, edIntegratedStrokeReserve, PanelBlock2, "mm", 2, {320});
    VANTO(TVantoLabel, lbStrokeReserve, PanelBlock2, "~StrokeReserve (~bothSides)");
    VANTO(TVantoEdit, edRequiredStrokeReserve, PanelBlock2, "mm", 1, {316});
    VANTO(TVantoLabel, lbPartsListTotalDisplacement, PanelBlock2, "~TotalDisplacement (~Axis)");
    VANTO(TReadOnlyEdit, edPartsListTotalDisplacement, PanelBlock2, "mm", 0, {235});
    VANTO(TVantoButton, btnCopyToClipboard, PnlBlueBackground, "~CopyToClipboard", {8, 410, 184, 22});
    VANTO(TVantoButton, btStartExport, PnlBlueBackground, "~Export ~PartsList (~ShopImport_Opt1A)",
          {195, 410, 204, 22});
    VANTO(TVantoButton, btAddToBasket, PnlBlueBackground, "~Export Vanto Online ~basket", {402, 410, 312, 22});
};

struct TFrameAccessories : TSubPageFrame {
    explicit TFrameAccessories(QWidget* aOwner) : TSubPageFrame(aOwner, cAccessoriesGrid, "~Properties") {
        HideAll({&fg_SelectedAccessoriesGrid, &ImgAccessory});
        cbElectricalConnection.rowHeight = 28;  // two lines
        LabelHintsContents.org = {10, 290, 230, 138};
        LabelHintsContents.raise();  // last in its block for the Tab key
        for (auto* panel : {&PanelBlock2, &pnlAccessoriesListGrid})
            panel->lower();  // the last one is first for the Tab key
        lbFilteredAccessoriesAttention.SetFontColor(cRed);
        fg_AccessoriesGrid.spokenKey = "~Accessories";
        fg_AccessoriesGrid.SetFixedRowHeight(22);
        for (auto* grid : {&fg_AccessoriesGrid, &fg_SelectedAccessoriesGrid})
            grid->RightMouseButtonSetsSelectedRow = true;
        for (auto* grid : {&fg_AccessoriesGrid, &fg_SelectedAccessoriesGrid, &fg_AccessoriesFilteredGrid})
            grid->SelectedColor = cBlue;
    }
    VANTO(TVantoLabel, lbCurrentSelection, PnlHints, "~Current ~Selection", Section, {10, 6, 230, 20});
    VANTO(TVantoRichEdit, reCurrentSelection, PnlHints, {10, 32, 230, 250});
    VANTO(TVantoShapePanel, pnlAccessoriesListGrid, PnlBlueBackground, {5, 5, 710, 212});
    VANTO(TVantoGrid, fg_AccessoriesGrid, pnlAccessoriesListGrid, {20, 20, 90, 55, 55, 260, 208}, {1, 1, 708, 210});
    VANTO(TVantoGrid, fg_SelectedAccessoriesGrid, pnlAccessoriesListGrid, {}, {1, 1, 708, 210});
    VANTO(TVantoLabel, lbFilteredAccessoriesAttention, PanelBlock2, "", Note, {10, 32, 332, 14});
    VANTO(TVantoGrid, fg_AccessoriesFilteredGrid, PanelBlock2, {100, 220}, {1, 48, 350, 161});
    VANTO(TVantoButton, btDisableFilters, PanelBlock1, "~View ~All_01");
    VANTO(TVantoCheckListBox, clbWithCable, PanelBlock1, {"~With ~Wire"});
    VANTO(TVantoLabel, lbCableLength, PanelBlock1, "~CableLength");
    VANTO(TVantoComboBox, cbCableLength, PanelBlock1);
    VANTO(TVantoLabel, lbElectricalConnection, PanelBlock1, "~ElectricalConnection");
    VANTO(TVantoComboBox, cbElectricalConnection, PanelBlock1);
    VANTO(TVantoLabel, lbPrimarySupply, PanelBlock1, "~PrimarySupply");
    VANTO(TVantoComboBox, cbPrimarySupply, PanelBlock1);
    VANTO(TVantoImage, ImgAccessory, PnlHints, {10, 32, 230, 100});
};

struct TFrameSystemData : TSubPageFrame {
    explicit TFrameSystemData(QWidget* aOwner) : TSubPageFrame(aOwner, cSubPageGrid, "~Axis", "~Motor") {
        for (auto* text : {&reSysDataAxis, &reSysDataMotor}) text->rowHeight = 360;  // below codes of up to two lines
    }
    VANTO(TVantoRichEdit, reSysDataAxis, PanelBlock1);
    VANTO(TVantoRichEdit, reSysDataMotor, PanelBlock2);
};
