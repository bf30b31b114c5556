#pragma once

#include <QStringList>
#include <QVector>
#include <memory>

struct TAxisFamilyProps {
    QString ap_AxisSelectionCode;        // offered for selection
    QString ap_AxisSelectionCodeOrigin;  // as the configuration table holds it
    int ap_StdStroke = -1;               // mm
};

// The lists of the expert application, in which components are chosen by their order codes.
// Lists to choose from begin with "~ShopExportSettings_Choose".
class TFILTERPRODUCTDATABASE {
public:
    void ReadCurrentDataForAxisExpertFilter();
    void ReadCurrentDataForMotorExpertFilter();  // also fills the motor query of the database
    void ReadCurrentDataForMountKitExpertFilter();

    QStringList AXISSIZEMODE, SpindlePitchMode, MountKitSelectionCode, MOTORSIZEMODE, MOTORSelectionCODE;
    QVector<TAxisFamilyProps> AxisOrdercodeProps;
};
inline std::unique_ptr<TFILTERPRODUCTDATABASE> gFilterProductDatabase;

class TFilterSapQuzar {
public:
    // Type code of a component of the current combination; aTableNo: TQuzarTab
    static QString ReadOrdercodeForGuiPro(int aTableNo);
};
