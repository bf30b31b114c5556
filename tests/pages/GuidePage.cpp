#include <numbers>
#include "model/TMotionTask.h"
#include "pages/PagesWorld.h"
#include "selection/TPRODUCTMATRIXFILTER.h"
#include "views/InputFrames.h"

namespace {

class GuidePage : public PagesWorld {
protected:
    GuidePage() { InsertMainPageAfter(PgGuide, PgFilter); }
    TMotionTask& Task = *gMotionTask_Input;
};

TEST_F(GuidePage, ShowsWhatTheConstructionAndTheForceAskFor) {
    auto& frame = GoTo<TFrameMainLinearGuide>(PgGuide);
    const struct {
        const char* Case;
        int Construction;
        double Force, Axial;
        bool WithCalculation, HasForce, HasSides, HasLateral, IsEnabled;
    } cases[] = {{"gantry", 2, 0, 0, true, false, true, false, true},
                 {"force", 2, 100, 0, true, true, true, false, true},
                 {"vertical", 2, 0, std::numbers::pi / 2, true, false, false, false, true},
                 {"cantilever", 4, 0, 0, true, false, true, true, true},
                 {"without calculation", 4, 100, 0, false, true, true, true, false}};
    for (const auto& c : cases) {
        Task.ExternalForceMaxAbs.Value = c.Force;
        Task.AssemblyPosAxial.Value = c.Axial;
        gProductFilter_Input->AxisConstruction = c.Construction;
        gProductFilter_Input->WithCalculationGuide = c.WithCalculation;
        gNavigationManager->UpdateFrame();
        EXPECT_EQ(!frame.edForceDistanceY.isHidden(), c.HasForce) << c.Case;
        EXPECT_EQ(!frame.rbAssemblyPositionRadialSelection.isHidden(), c.HasSides) << c.Case;
        EXPECT_EQ(frame.clbWithCalcGuideAndLateral.IsVisible(1), c.HasLateral) << c.Case;
        EXPECT_EQ(frame.edMassDistanceXAxis.isEnabled(), c.IsEnabled) << c.Case;
        EXPECT_EQ(frame.edForceDistanceY.isEnabled(), c.IsEnabled) << c.Case;
    }
}

TEST_F(GuidePage, TakesDistancesAndReadsTheMatrixOnceForEach) {
    auto& frame = GoTo<TFrameMainLinearGuide>(PgGuide);
    EXPECT_EQ(frame.sgProductMatrix.RowCount(), gFilterManager->ProductMatrixFilter().Lines().size());
    int readings = 0;
    gBroker->Actions[msgReadAxisProductMatrix] = [&](auto&) { ++readings; };
    frame.edMassDistanceYAxis.SetText("20");
    frame.edMassDistanceYAxis.OnChange();
    frame.edMassDistanceYAxis.OnExit();
    EXPECT_EQ(Task.MassDistanceYAxis.Value, 0.02);
    EXPECT_EQ(readings, 1);
    gNavigationManager->UpdateFrame();
    EXPECT_EQ(readings, 1);
    TVantoEdit& x = frame.edMassDistanceXAxis;  // further back on the slide
    x.Edit().selectAll();
    QTest::keyClicks(&x.Edit(), "-50");
    EXPECT_EQ(Task.MassDistanceXAxis.Value, -0.05);
    TVantoEdit& z = frame.edMassDistanceZAxis;  // emptied, which changes nothing
    z.Edit().selectAll();
    QTest::keyClick(&z.Edit(), Qt::Key_Delete);
    QTest::keyClick(&z.Edit(), Qt::Key_Return);
    EXPECT_EQ(z.Text(), "0");
    frame.rbAssemblyPositionRadialSelection.SetClick(1);
    EXPECT_EQ(Task.AssemblyPosRadial.Value, std::numbers::pi / 2);
    EXPECT_TRUE(frame.rbAssemblyPositionRadialSelection.IsChecked(1));
}

}  // namespace
