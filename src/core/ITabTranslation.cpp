#include "core/ITabTranslation.h"

#include "core/TProgramStatus.h"

namespace {

class TTabTranslation : public ITabTranslation {
public:
    void Initialize(const TTabConditions& aConditions) override { fConditions = aConditions; }

    const QStringList& SelFilter_TabTranslation() override {
        return Fill(fSelFilter, [this] {
            QStringList lines{"~Motor=1", "~Gear= 2", "~Controller=3"};
            if (IsRotary()) return lines;
            lines.prepend("~Axis=0");
            if (gProgramStatus.UseVantoExpertFuncs) lines.append("~System - Expert=4");
            return lines;
        });
    }
    const QStringList& ResFilter_TabTranslation() override {
        return Fill(fResFilter, [] { return QStringList{"~Axis=0", "~Motor=1", "~Controller=3"}; });
    }
    const QStringList& MassMomOfInertia_TabTranslation() override {
        return Fill(fMassMomOfInertia, [] {
            return QStringList{"~30_Direct_input_of_J=0", "~32_Rotor=1", "~34_Square_form=2",
                               "~38_Shaft_in_line_to_rotary_axis=3", "~36_Shaft_perpendicular_to_axis=4"};
        });
    }
    const QStringList& MotionCalc_TabTranslation() override {
        return Fill(fMotionCalc, [this] {
            QStringList lines{"~Displacement - ~Speed - ~Displacement (~MaxSpeed)=0",
                              "~MovingTime - ~Displacement - ~Speed=1",
                              "~MovingTime - ~Displacement - ~Acceleration=2"};
            if (IsRotary())
                lines.replaceInStrings("~Displacement", "~Angle")
                    .replaceInStrings("~Speed", "~AngularSpeed")
                    .replaceInStrings("~MaxSpeed", "~AngularSpeedMax");
            return lines;
        });
    }
    const QStringList& PartsList_TabTranslation() override {
        return Fill(fPartsList, [] {
            return QStringList{"~PartsList=0", "~Accessories ~Axis=1", "~Accessories ~Motor ~Controller=2",
                               "~SystemData=3"};
        });
    }
    const QStringList& Details_TabTranslation() override {
        return Fill(fDetails, [this] {
            QStringList lines{"~Diagrams=0"};
            if (fConditions.HasTorqueSpeedDiagram()) lines.append("~Motor ~Diagram=1");
            lines.append("~DynamicData=2");
            if (!IsRotary() || fConditions.HasAxis()) lines.append("~ProductData ~Axis=5");
            lines.append("~ProductData ~Motor=4");
            return lines;
        });
    }

    void Reset_SelFilter_TabTranslation() override { fSelFilter.clear(); }
    void Reset_ResFilter_TabTranslation() override { fResFilter.clear(); }
    void Reset_MassMomOfInertia_TabTranslation() override { fMassMomOfInertia.clear(); }
    void Reset_MotionCalc_TabTranslation() override { fMotionCalc.clear(); }
    void Reset_PartsList_TabTranslation() override { fPartsList.clear(); }
    void Reset_Details_TabTranslation() override { fDetails.clear(); }

private:
    bool IsRotary() const { return fConditions.ApplicationType() == TApplicationType::AtRot; }
    template<class F>
    static const QStringList& Fill(QStringList& aList, F aLines) {
        if (aList.isEmpty()) aList = aLines();
        return aList;
    }
    TTabConditions fConditions;
    QStringList fSelFilter, fResFilter, fMassMomOfInertia, fMotionCalc, fPartsList, fDetails;
};

}  // namespace

std::shared_ptr<ITabTranslation> CreateTabTranslation() { return std::make_shared<TTabTranslation>(); }
