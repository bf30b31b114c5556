#include <QTest>

#include "core/MessageIds.h"
#include "diagrams/TDiagramStrg.h"
#include "diagrams/TMotionDiagram.h"
#include "diagrams/TMotorDiagram.h"
#include "model/TUserSelected.h"
#include "model/TUserSettingsMgr.h"
#include "results/TResultsWorld.h"

namespace {

constexpr double cJerk = 1498.13, cPerMinute = 9.549297;

class Diagrams : public TResultsWorld {
protected:
    Diagrams() {
        gUserSettingsMgr = std::make_unique<TUserSettingsMgr>();
        gUserSettingsMgr->Initialize(gLogging);
        gUserSettingsMgr->InitUserSettings();
        gResultStatus_Input->SelectedSystemId = 1;
        AddResult("SystemId 1, AngularSpeedEffective_Motor 168.5, TorqueEffective_Motor 0.385");
    }
    ~Diagrams() override { gUserSettingsMgr.reset(); }

    static TCONTROLLERPOSITIONRESULT& AddSimulatedStep(double aTarget, double aSpeed, double aAcceleration,
                                                       double aDeceleration, double aTime, double aPause) {
        auto& step = gControllerPositionListManager->ListControllerPosResult.emplace_back();
        step.SystemId = 1;
        step.TargetPosition = aTarget;
        step.SpeedMax = aSpeed;
        step.AccelerationMax = aAcceleration;
        step.DecelerationMax = -aDeceleration;
        step.JerkMax_Actuator = cJerk;
        step.PlanningTime = aTime + aPause;
        step.PauseTime = aPause;
        ++gResultStatus_Input->ControllerPositionCount;
        return step;
    }
    static void Show(TADiagram& aDiagram) {
        aDiagram.resize(720, 370);
        aDiagram.show();
        aDiagram.DrawDiagram(false);
    }
    static QList<double> Range(const QCPAxis* aAxis) { return {aAxis->range().lower, aAxis->range().upper}; }
    // Height in pixels between the drawn line and where a value belongs.
    static double Offset(const QCPGraph& aLine, double aKey, double aValue) {
        const auto& points = *aLine.data();
        const auto next = std::min(points.findBegin(aKey, false), points.constEnd() - 1);
        const auto before = std::max(next - 1, points.constBegin());
        const double room = next->key - before->key, share = room > 0 ? (aKey - before->key) / room : 1;
        const double drawn = share > 0 ? std::lerp(before->value, next->value, share) : next->value;
        return std::abs(aLine.valueAxis()->coordToPixel(drawn) - aLine.valueAxis()->coordToPixel(aValue));
    }
};

TEST_F(Diagrams, AxesEndWithFewDigits) {
    const QList<QPair<double, double>> cases{{1234, 1300}, {980, 980}, {57.3, 58},      {12.06, 13},    {9.55, 10},
                                             {2.37, 2.4},  {1, 1},     {0.0123, 0.014}, {-1234, -1300}, {0, 0}};
    for (const auto& [value, end] : cases) EXPECT_NEAR(TADiagram::CalculateMaxDiagramValue(value), end, 1e-9) << value;
}

TEST_F(Diagrams, MotionIsDrawnWhereItBelongs) {
    AddSimulatedStep(0.5, 1, 10, 8, 0.6185, 0.2);
    AddSimulatedStep(0.5, 0, 0, 0, 0, 0.0815);  // a pause
    AddSimulatedStep(-0.3, 1.5, 5.707, 5.707, 0.8, 0.2);
    TMotionDiagram diagram;
    ASSERT_TRUE(diagram.PlotData.CalcDiagramData(-1));
    Show(diagram);
    EXPECT_EQ(Range(diagram.xAxis), QList({0.0, 2.0}));
    const struct {
        double Time, Values[3];
    } cases[] = {{0.05, {10.906, 0.4666, 10}}, {0.3, {246.66, 1, 0}}, {0.55, {482.65, 0.5267, -8}},
                 {0.6, {498.99, 0.1267, -8}},  {0.7, {500, 0, 0}},    {0.85, {500, 0, 0}},
                 {1.1, {388, -1.13, -5.707}},  {1.3, {100, -1.5, 0}}, {1.8, {-300, 0, 0}}};
    for (const auto& c : cases)
        for (int i = 0; i < 3; ++i) EXPECT_LT(Offset(*diagram.graph(i), c.Time, c.Values[i]), 1) << c.Time << ' ' << i;

    // one step alone begins when and where the others have ended
    ASSERT_TRUE(diagram.PlotData.CalcDiagramData(3));
    diagram.DrawDiagram(false);
    EXPECT_EQ(Range(diagram.xAxis), QList({0.9, 2.0}));
    EXPECT_LT(Offset(*diagram.graph(0), 1.3, 100), 1);
}

TEST_F(Diagrams, TurningBeginsAtTheStartAngleAndARunUpEndsAtItsSpeed) {
    gMotionTask_Input->ApplicationType = TApplicationType::AtRot;
    gMotionTask_Input->StartPosition = M_PI / 2;
    auto& step = AddSimulatedStep(2.5 * M_PI, 0, 0, 0, 0.4, 0.1);
    step.AngularSpeedMax_Axis = 10 * M_PI;
    step.AngularAccelerationMax_Axis = 203.1;
    step.AngularDecelerationMax_Axis = -203.1;
    step.JerkMax_Actuator = 1e6;
    TMotionDiagram diagram;
    ASSERT_TRUE(diagram.PlotData.CalcDiagramData(-1));
    Show(diagram);
    EXPECT_EQ(Range(diagram.yAxis), QList({90.0, 450.0}));

    gMotionTask_Input->SelectedMpMode = TMotionTableType::mtMpRunUpAndContOp;
    gMotionTask_Input->StartPosition = 0;
    step.TargetPosition = 5000 * step.AngularSpeedMax_Axis;
    step.PlanningTime = 5000;
    ASSERT_TRUE(diagram.PlotData.CalcDiagramData(-1));
    diagram.DrawDiagram(false);
    EXPECT_NEAR(diagram.PlotData.Steps[0].End, 0.1547 + 0.0002, 1e-4);
    EXPECT_EQ(Range(diagram.yAxis2), QList({0.0, 300.0}));
    EXPECT_LT(Offset(*diagram.graph(1), 0.1547 / 2, 150), 1);
    // the axis has room for the deceleration too
    const QCPRange acceleration = diagram.graph(2)->valueAxis()->range();
    EXPECT_EQ(acceleration.lower, -acceleration.upper);
}

TEST_F(Diagrams, RectangleZoomsAllAxesAlikeAndDoubleClickGoesBack) {
    AddSimulatedStep(-0.5, 1, 10, 10, 0.7, 0.2);
    TMotionDiagram diagram;
    diagram.PlotData.CalcDiagramData(-1);
    diagram.EnableMouse();
    Show(diagram);
    const QCPAxis *speed = diagram.yAxis2, *position = diagram.yAxis;
    EXPECT_EQ(Range(speed), QList({-1.0, 0.0}));
    const auto drag = [&](double aFromShare, double aToShare) {  // of the height, from above
        const QRect area = diagram.axisRect()->rect();
        const QPoint from(area.left(), area.top() + int(area.height() * aFromShare));
        const QPoint to(area.right(), area.top() + int(area.height() * aToShare));
        QTest::mousePress(&diagram, Qt::LeftButton, {}, from);
        QTest::mouseMove(&diagram, to);
        QTest::mouseRelease(&diagram, Qt::LeftButton, {}, to);
    };
    const double error = 3.0 / diagram.axisRect()->height();  // three pixels
    for (const double lower : {-0.5, -0.25}) {
        drag(0, 0.5);
        EXPECT_NEAR(speed->range().lower, lower, error);
        EXPECT_NEAR(speed->range().upper, 0, error);
        EXPECT_NEAR(position->range().lower, lower * 500, 500 * error);
    }
    drag(0.3, 0.3);  // no rectangle
    EXPECT_NEAR(speed->range().lower, -0.25, error);
    QTest::mouseDClick(&diagram, Qt::LeftButton);
    EXPECT_EQ(Range(speed), QList({-1.0, 0.0}));
}

TEST_F(Diagrams, MotorCurveWithTheOperatingPoints) {
    const auto addPoint = [](double aSpeed, double aTorque) {
        auto& step = AddSimulatedStep(0, 0, 0, 0, 0, 0);
        step.AngularSpeedMax_Motor = aSpeed / cPerMinute;
        step.TorqueMaxMotor = -aTorque;
    };
    addPoint(2700, 0.5853);
    addPoint(4894, 1.282);
    for (int i = 3; i <= 40; ++i) addPoint(2700, 0.5853);
    gUserSelected_Input->SelMpStepsTorqueSpeedDiagram = {0, 1, 39};

    TMotorDiagram diagram;
    diagram.Steps = ReadStepPoints();
    diagram.Effective = ReadEffectivePoint();
    Show(diagram);
    EXPECT_EQ(Range(diagram.xAxis), QList({0.0, 5000.0}));  // without a curve

    const QList<std::array<double, 3>> points{{0, 1.6, 4.172},    {2700, 1.33, 4.172},  {3600, 1.24, 4.172},
                                              {4000, 1.2, 3.733}, {4894, 1.111, 1.349}, {5400, 0, 0}};
    QString curve;
    for (const auto& [speed, nominal, peak] : points)
        curve += QString("0;%1;%2;%3;0;0;0;0;0;").arg(speed / cPerMinute, 0, 'g', 10).arg(nominal).arg(peak);
    ITable_Intf& table = *gDatabase->GetZD_KennArray();
    table.Append_StartUpdate();
    table.Field_Set("SIMU_ID", 1);
    table.Field_Set("KennlinienArrayType", "KennlinienArrayMotorkennlinie");
    table.Field_Set("KennlinienArray", curve);
    ASSERT_TRUE(table.Append_StopUpdate());
    ASSERT_TRUE(diagram.PlotData.LoadData());
    EXPECT_NEAR(diagram.PlotData.TorquesAt(3800 / cPerMinute).Torque, (4.172 + 3.733) / 2, 1e-4);
    diagram.DrawDiagram(false);
    EXPECT_EQ(Range(diagram.xAxis), QList({0.0, 6000.0}));
    EXPECT_EQ(Range(diagram.yAxis), QList({0.0, 5.0}));
    for (const auto& [speed, nominal, peak] : points) {
        EXPECT_LT(Offset(*diagram.graph(0), speed, peak), 1) << speed;
        EXPECT_LT(Offset(*diagram.graph(1), speed, nominal), 1) << speed;
    }
    QStringList marks;
    for (int i : {2, 3})
        for (const auto& mark : *diagram.graph(i)->data())
            marks += QString::number(mark.key, 'f', 1) + ' ' + QString::number(mark.value, 'f', 4);
    EXPECT_EQ(marks, QStringList({"2700.0 0.5853", "4894.0 1.2820", "1609.1 0.3850"}));
}

}  // namespace
