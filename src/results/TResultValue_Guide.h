#pragma once

#include <array>

#include "results/TResultValues.h"

// Loads of the guide in each phase and their ratio to what it permits, for its table. The pause has the load of
// constant speed.
class TResultValue_Guide : public TResultValues {
public:
    QString F_y_Guide(TCalcMode aCalcMode, int aStep) const { return Text(2, Load(aCalcMode, aStep, Fy)); }
    QString F_z_Guide(TCalcMode aCalcMode, int aStep) const { return Text(2, Load(aCalcMode, aStep, Fz)); }
    QString M_x_Guide(TCalcMode aCalcMode, int aStep) const { return Text(101, Load(aCalcMode, aStep, Mx)); }
    QString M_y_Guide(TCalcMode aCalcMode, int aStep) const { return Text(101, Load(aCalcMode, aStep, My)); }
    QString M_z_Guide(TCalcMode aCalcMode, int aStep) const { return Text(101, Load(aCalcMode, aStep, Mz)); }

    double Percent_F_y(TCalcMode aCalcMode, int aStep) const { return std::abs(Percent(aCalcMode, aStep, Fy)); }
    double Percent_F_z(TCalcMode aCalcMode, int aStep) const {
        return Percent(aCalcMode, aStep, Fz);
    }  // signed from here on
    double Percent_M_x(TCalcMode aCalcMode, int aStep) const { return Percent(aCalcMode, aStep, Mx); }
    double Percent_M_y(TCalcMode aCalcMode, int aStep) const { return Percent(aCalcMode, aStep, My); }
    double Percent_M_z(TCalcMode aCalcMode, int aStep) const { return Percent(aCalcMode, aStep, Mz); }
    double F_v_OfOnePhase(TCalcMode aCalcMode, int aStep) const;  // the five together
    double Fv_CubeShare(TCalcMode aCalcMode, int aStep) const {
        return CalcCubeShare(aStep, aCalcMode, F_v_OfOnePhase(aCalcMode, aStep));
    }

    // Of a step (CmAllPhasesOfStep) or the cycle (CmCycle); 0 for a step that doesn't exist.
    double LoadFactorGuide_AbsMax(TCalcMode aCalcMode, int aStep) const;
    double LoadFactorGuide_Mean_StepOrCycle(TCalcMode aCalcMode, int aStep) const;  // cubic mean over the way

    // The same two of the whole cycle for any system: from its steps and what its guide permits. Any thread.
    using TLoads = std::array<double, 5>;  // Fy, Fz in N, Mx, My, Mz in N·m
    struct TCycleLoads {
        double AbsMax, Mean;
    };
    static TCycleLoads CycleLoads(std::span<const TCONTROLLERPOSITIONRESULT> aSteps, const TLoads& aPermitted);

    TTableHeader ReadTableHeader(TDocuType aDocuType, int aCol) const;  // DtProductData

private:
    enum TDirection { Fy, Fz, Mx, My, Mz };
    struct TLoadSum {  // over the phases of steps
        double AbsMax = 0, Cubes = 0;
        void Add(const TRecord& aRecord, const TLoads& aPermitted);
    };

    static TLoads Loads(const TRecord& aRecord, TCalcMode aCalcMode);
    static TLoads PermittedLoads();
    static double LoadFactor(const TRecord& aRecord, TCalcMode aCalcMode, const TLoads& aPermitted);
    double Load(TCalcMode aCalcMode, int aStep, TDirection aDirection) const {
        return Loads(StepRecord(aStep), aCalcMode)[aDirection];
    }
    double Percent(TCalcMode aCalcMode, int aStep, TDirection aDirection) const {
        return Ratio(Load(aCalcMode, aStep, aDirection), PermittedLoads()[aDirection]);
    }
    std::pair<int, int> Steps(TCalcMode aCalcMode, int aStep) const;  // first, and the one behind the last
    TLoadSum SumOfLoads(TCalcMode aCalcMode, int aStep) const;
};
