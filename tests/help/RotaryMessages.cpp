// The messages that explain an empty selection of the rotary application.
#include <QRegularExpression>
#include <random>

#include "core/ITranslateEngine.h"
#include "core/TUnitsOfMeasure.h"
#include "help/THelpMessagesFactory.h"
#include "help/TPanelRanges.h"
#include "model/TMassMomentOfInertia.h"
#include "selection/RotaryFixture.h"

class RotaryMessages : public RotaryFixture {
protected:
    RotaryMessages() {
        gTranslateEngine->SetLanguages({"DE", "ENGB"});
        gHelpMessages = THelpMessagesFactory::CreateRotaryHelpmessages();
    }
    ~RotaryMessages() override { TUnitsOfMeasure::SetUnitSystem(TUnitOfMeasure::SI); }
    static QString Text(int aLanguage = 1) {
        return gTranslateEngine->Translate(gHelpMessageData.MessageText, false, aLanguage).remove('\r');
    }
    QString Explain() {
        gHelpMessageData.Init();
        EXPECT_EQ(Count(), 0);
        EXPECT_TRUE(WaitFor([&] { return !gHelpMessageData.MessageText.isEmpty(); }));
        return Text();
    }
    // Each value that the text offers must bring systems back.
    int FollowTheNumbers(const QString& aText) {
        const struct {
            QString Caption;
            TInputValue& Input;
        } inputs[] = {{"Mass moment of inertia <=", Task.MassMomOfInertiaMax},
                      {"Additional torque <=", Task.ExternalTorqueMaxAbs},
                      {"Final rotational speed <=", Task.FinalSpeed},
                      {"Run-up time >=", RunUpTime}};
        int offers = 0;
        for (const auto& [caption, input] : inputs) {
            const auto match = QRegularExpression(caption + " ([\\d.]+) ").match(aText);
            if (!match.hasMatch()) continue;
            ++offers;
            const double entered = std::exchange(input.Value, match.captured(1).toDouble() / InUnitOf(input, 1));
            EXPECT_GT(Count(), 0) << qPrintable(match.captured());
            input.Value = entered;
        }
        return offers;
    }
};

TEST_F(RotaryMessages, NameCauseAndWhatBringsSystemsBack) {
    const QHash<int, std::pair<QString, int>> expected{
        {246, {"Increase:\n     * Run-up time >= 0.0", 1}},
        {262, {"Ambient temperature = 69.9 °C\nRotary module: out of range.", 0}},
        {263, {"Motor: out of range.", 0}},
        {264, {"Additional torque on the rotary module\nFilter selection: 0 Results\n     * Input value = 170 Nm", 1}},
        {265, {"     * Mass moment of inertia = 5 kgcm²\n     * Additional torque = 500 Nm\n", 1}},
        {266, {"     * Input value = 10000 kgcm²\n\nBefore this condition", 1}},
        {267,
         {"     * Gear ratio\nand\nChange on page 'Filter selection': 'Product range'\n     * Full range\n3. Enquiry",
          1}},
        {269, {"1. Keep within the range\n     0 < Final rotational speed <= ", 1}},
        {273, {"1. Choose a different technology", 0}},
        {275, {"1. Increase 'Gear ratio'\n", 0}},
        {276, {"1. Extend 'Motor technology'\n", 0}},
        {279, {"     * Select 'Full range'\n     * Select 'Extended options'\n", 0}},
        {282, {"Select: Axis technology (Page 'System parameters')", 0}},
        {283, {"Select: 'Motor mounting' (Page 'Filter selection | Motor')\n", 0}},
        {303, {"0.1 m <= Cable length <= 25 m\n", 0}}};
    for (const TCause& cause : Causes()) {
        Begin(cause);
        Count();
        cause.Change();
        const QString text = Explain();
        const auto [part, offers] = expected[cause.Help];
        EXPECT_TRUE(text.contains(part)) << cause.Help << ": " << qPrintable(part + " in\n" + text);
        EXPECT_FALSE((text + Text(0)).contains(QRegularExpression("[~{}#]"))) << qPrintable(text);
        EXPECT_EQ(FollowTheNumbers(text), offers) << cause.Help << qPrintable(text);
    }
    for (const THelpMsg ofResultFilter : {273, 274, 275, 276, 279, 281}) {
        gHelpMessages->CreateHelpMessage(ofResultFilter, {}, {});
        EXPECT_NE(Text(), "") << ofResultFilter;
    }
    Task.SelectedMpMode = RunUp;
    gHelpMessages->CreateHelpMessage(281, {}, {});
    EXPECT_TRUE(Text().contains("Reduce\nAdditional torque, Final rotational speed\n2. Enquiry")) << qPrintable(Text());
    EXPECT_EQ(World.TakeErrors(), QStringList());
}

// Random tasks, with one cause and with several: who follows the message gets further.
TEST_F(RotaryMessages, LeadOutOfRandomTasks) {
    std::mt19937 engine(1);
    const auto random = [&](double aFrom, double aTo) {
        return std::exp(std::uniform_real_distribution(std::log(aFrom), std::log(aTo))(engine));
    };
    ReadLimits();
    int alone = 0, together = 0;
    for (int i = 0; i < 24; ++i) {
        const auto units = i % 3 ? TUnitOfMeasure::SI : TUnitOfMeasure::USA;
        TUnitsOfMeasure::SetUnitSystem(units);
        for (const TTaskInput& input : TaskInputs) (Task.*input.At).AdaptUnitOfMeasure(units);
        Filter.AxisTechnology = i % 2 ? 2 : 4;
        Task.SelectedMpMode = i % 4 < 2 ? Detailed : RunUp;
        Task.MassMomOfInertiaMax.Value = random(1e-4, 10);
        Task.ExternalTorqueMaxAbs.Value = random(0.1, 300);
        Task.FinalSpeed.Value = random(1, 600);
        RunUpTime.Value = random(0.01, 20);
        if (Count() > 0) continue;
        const QString text = Explain();
        TypeBothEnds([this] { return Count(); });
        const bool isTogether = text.contains("Change these together\n");
        EXPECT_NE(FollowTheNumbers(text) > 0, isTogether) << qPrintable(text);
        ++(isTogether ? together : alone);
        if (!isTogether) continue;
        if (text.contains("     * Mass moment of inertia\n")) Task.MassMomOfInertiaMax.Value = 1e-5;
        if (text.contains("     * Additional torque\n")) Task.ExternalTorqueMaxAbs.Value = 0;
        if (text.contains("     * Final rotational speed\n")) Task.FinalSpeed.Value = 0.2;
        EXPECT_GT(Count(), 0) << qPrintable(text);
    }
    EXPECT_GT(alone, 2);
    EXPECT_GT(together, 0);
}
