#pragma once

#include <QCoreApplication>
#include <QTest>
#include "controls/TRbCbButtonList.h"
#include "controls/TSpeaker.h"
#include "controls/TVantoButton.h"
#include "controls/TVantoComboBox.h"
#include "controls/TVantoEdit.h"
#include "controls/TVantoGrid.h"
#include "controls/TVantoLabel.h"
#include "controls/TVantoPanel.h"
#include "controls/TVantoShapeEx.h"
#include "controls/TVantoTabSet2008.h"

// A small page with one control of each kind that takes input.
struct TPage : QWidget {
    const struct TSpoken {
        TSpoken() { InstallSpeaker(); }
    } spoken;
    VANTO(TVantoTabSet2008, tabs, *this, {10, 6, 400, 28});
    VANTO(TVantoShapePanel, block, *this, {10, 40, 352, 455});
    VANTO(TVantoLabel, heading, block, "Inputs", TVantoLabel::Heading);
    VANTO(TVantoLabel, lbSection, block, "Axis", TVantoLabel::Section);
    VANTO(TVantoShapeEx, line, block);
    VANTO(TVantoLabel, lbMass, block, "Mass");
    VANTO(TVantoEdit, edMass, block, "kg", 3, {42, 44});
    VANTO(TVantoLabel, lbForce, block, "Force");
    VANTO(TVantoEdit, edForce, block, "N", 1, {52, 55});
    VANTO(TVantoRadioButtonList, rbPosition, block, {"Horizontal", "Vertical", "User-defined"}, {41});
    VANTO(TVantoEdit, edAngle, block, "°", 0);
    VANTO(TVantoCheckListBox, cbFamily, block, {"A", "B", "C"}, {60, 61});
    VANTO(TVantoLabel, lbCable, block, "Cable");
    VANTO(TVantoComboBox, comboCable, block, {"1.5", "2.5"});
    VANTO(TVantoButton, btReset, block, "Reset");
    VANTO(TVantoGrid, grid, *this, {25, 30, 70}, {400, 40, 300, 200});

    TPage() {
        for (auto* widget : findChildren<QWidget*>())
            if (auto* control = dynamic_cast<TVantoControl*>(widget))
                control->Translate([](const QString& aText, bool, int) { return aText; });
        tabs.UpdatePages({"One", "Two", "Three"}, {true, false, true});
        grid.SetRowCount(200);
        resize(800, 500);
        gResizeBroker.SetMessage(1);
        show();
        activateWindow();
        QCoreApplication::processEvents();
    }
};
