#include "views/TfrDebugFrame.h"

TfrDebugFrame::TTab::TTab(TfrDebugFrame& aFrame, const QString& aCaption, const TNames& aNames,
                          const QList<TButton>& aButtons)
    : caption(aCaption),
      page("", aFrame, {10, 35, 975, 475}, cLightBlue),
      list(aNames.list, page, {}, {}, 20, {5, 5, 965, 190}),
      grid(aNames.grid, page, {}, {5, 255, 965, 197}),
      count(aNames.count, page, "", 0, {}, {5, 200, 110, 22}),
      input(aNames.input, page, "", TVantoEdit::FreeText, {}, {400, 200, 570, 22}),
      time(aNames.time, page, "", TVantoLabel::Note, {125, 204, 250, 14}),
      hint("", page, "", TVantoLabel::Note, {5, 455, 965, 14}) {
    QStringList hints;
    if (*aNames.list && *aNames.count) hints += "Right mouse button: Complete condition string";
    if (*aNames.grid) hints += "I.o. to read data, Db has to be decrypted";
    if (caption == u"ActuatorFilter") hints += "ATTENTION: the actuator technology filter is not included";
    hint.SetCaption(hints.join("   |   "));
    const std::pair<TVantoControl*, const char*> parts[] = {{&list, aNames.list},
                                                            {&grid, aNames.grid},
                                                            {&count, aNames.count},
                                                            {&input, aNames.input},
                                                            {&time, aNames.time}};
    for (const auto& [part, name] : parts) part->self->setVisible(*name);
    count.SetReadOnly(true);
    const int width = aButtons.size() > 6 ? 130 : 160;
    int x = 5;
    for (const auto& [text, command] : aButtons) {
        buttons.push_back(std::make_unique<TVantoButton>("", page, text, Place{x, 227, width, 22}));
        buttons.back()->SetCaption(text);
        buttons.back()->OnClick = [&aFrame, command] { aFrame.Execute(command); };
        x += width + 4;
    }
    grid.raise();  // last for the Tab key
}

TfrDebugFrame::TfrDebugFrame(QWidget* aOwner) : TFrameManager(aOwner) {
    using enum TCommand;
    const QList<TButton> filter{{"Start Filter", StartFilter},
                                {"Clear Filter", ClearFilter},
                                {"Alle Auswählen", TickAll},
                                {"Alle Abwählen", TickNone},
                                {"Export to csv", ExportRows}};
    const struct {
        const char* caption;
        TTab::TNames names;
        QList<TButton> buttons;
    } table[] = {
        {"SystemFilter",
         {"clbSystemfilter", "DBGridProductFilter", "edProductFilterCount", "lbProductFilterTime", "Input"},
         {{"Start filter", StartFilter},
          {"ClearFilter", ClearFilter},
          {"alle Auswählen", TickAll},
          {"alle Abwählen", TickNone},
          {"Show SQL", ShowRows},
          {"Clear SQL", ShowAllRows},
          {"Klammer - Prüfung", CheckBrackets}}},
        {"ActuatorFilter",
         {"clbActuatorFilter", "DBGridActuatorFilter", "edActuatorFilterCount", "lbActuatorFilterTime", ""},
         filter},
        {"MotorFilter", {"clbMotorFilter", "DBGridMotorFilter", "edMotorFilterCount", "lbMotorFilterTime", ""}, filter},
        {"MotorNames",
         {"clbMotorNames", "dbgrid_motor_names", "edMotNamesFilterCount", "lbMotNamesFilterTime", ""},
         filter},
        {"ControllerNames",
         {"clbControllerNameFilter", "dbgrid_controller_names", "edControllerNamesCount", "lbControllerNamesTime", ""},
         filter},
        {"ResultFilter",
         {"clbResultfilter", "", "edResultCount", "", ""},
         {{"Show Ok-Results", ShowPassedResults},
          {"ShowResultsWithoutOk", ShowMissingResults},
          {"alle Auswählen", TickAll},
          {"alle Abwählen", TickNone}}},
        {"Product Matrix filter", {"", "DBGrid4", "Edit2", "", "Input2"}, {{"Start", ShowRows}}},
        {"Accessories", {"", "DBGridAccessories", "", "", ""}, {}},
        {"create GuiPro/RadEdo",
         {"clbGuiProRadEdo", "", "", "", ""},
         {{"Create", CreateFiles}, {"DebugForm", ShowInputs}}},
    };
    QStringList captions;
    for (const auto& row : table) {
        tabs.push_back(std::make_unique<TTab>(*this, row.caption, row.names, row.buttons));
        captions << row.caption;
    }
    tabs.back()->list.SetItems({"GuiPro", "RadEdo"});
    PageControl.UpdatePages(captions);
    PageControl.OnClick = [this] { ShowTab(PageControl.TabIndex()); };
    PageControl.SetTabIndex(0);
}

void TfrDebugFrame::ShowTab(int aIndex) {
    for (size_t i = 0; i < tabs.size(); ++i) tabs[i]->page.setVisible(int(i) == aIndex);
}
