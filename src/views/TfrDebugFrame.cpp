#include "views/TfrDebugFrame.h"

TfrDebugFrame::TTab::TTab(TfrDebugFrame& aFrame, const QString& aCaption, const TNames& aNames,
                          const QStringList& aButtons)
    : caption(aCaption),
      page("", aFrame, {10, 35, 975, 475}, cLightBlue),
      list(aNames.list, page, {}, {}, 20, {5, 5, 965, 190}),
      grid(aNames.grid, page, {}, {5, 255, 965, 215}),
      count(aNames.count, page, "", 0, {}, {5, 200, 110, 22}),
      input(aNames.input, page, "", TVantoEdit::FreeText, {}, {400, 200, 570, 22}),
      time(aNames.time, page, "", TVantoLabel::Note, {125, 204, 250, 14}) {
    const std::pair<TVantoControl*, const char*> parts[] = {{&list, aNames.list},
                                                            {&grid, aNames.grid},
                                                            {&count, aNames.count},
                                                            {&input, aNames.input},
                                                            {&time, aNames.time}};
    for (const auto& [part, name] : parts) part->self->setVisible(*name);
    count.SetReadOnly(true);
    const int width = aButtons.size() > 6 ? 130 : 160;
    int x = 5;
    for (const QString& text : aButtons) {
        buttons.push_back(std::make_unique<TVantoButton>("", page, text, Place{x, 227, width, 22}));
        buttons.back()->SetCaption(text);
        x += width + 4;
    }
    grid.raise();  // last for the Tab key
}

TfrDebugFrame::TfrDebugFrame(QWidget* aOwner) : TFrameManager(aOwner) {
    const QStringList filter{"Start Filter", "Clear Filter", "Alle Auswählen", "Alle Abwählen", "Export to csv"};
    const struct {
        const char* caption;
        TTab::TNames names;
        QStringList buttons;
    } table[] = {
        {"SystemFilter",
         {"clbSystemfilter", "DBGridProductFilter", "edProductFilterCount", "lbProductFilterTime", "Input"},
         {"Start filter", "ClearFilter", "alle Auswählen", "alle Abwählen", "Show SQL", "Clear SQL",
          "Klammer - Prüfung"}},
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
         {"Show Ok-Results", "ShowResultsWithoutOk", "alle Auswählen", "alle Abwählen"}},
        {"Product Matrix filter", {"", "DBGrid4", "Edit2", "", "Input2"}, {"Start"}},
        {"Accessories", {"", "DBGridAccessories", "", "", ""}, {}},
        {"create GuiPro/RadEdo", {"clbGuiProRadEdo", "", "", "", ""}, {"Create"}},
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
