#include "pages/TDebugForm.h"

#include <QDialogButtonBox>
#include <QListWidget>
#include <QPushButton>
#include <QTabWidget>
#include <QVBoxLayout>
#include "model/TMotionTask.h"
#include "model/TProductFilter_Input.h"
#include "model/TPropertyHandler.h"

static constexpr const char* cPages[] = {"Productfilter_SelInput", "ProductFilter_ResInput", "Motiontask",
                                         "MotionTaskImage"};

TDebugForm::TDebugForm(QWidget* aOwner) : QDialog(aOwner, Qt::Tool), fPages(new QTabWidget) {
    setWindowTitle(QStringLiteral("DebugForm"));
    resize(450, 600);
    for (const char* page : cPages) fPages->addTab(new QListWidget, QLatin1String(page));
    auto* buttons = new QDialogButtonBox;
    const auto add = [&](const char* aCaption, auto aDo) {
        auto* button = buttons->addButton(QLatin1String(aCaption), QDialogButtonBox::ActionRole);
        connect(button, &QPushButton::clicked, this, aDo);
    };
    add("Update", [this] { Update(); });
    add("Button4", [] { gMotionTask_Input->MovedMassMax.Value = 10; });
    add("Close", [this] { close(); });
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(fPages);
    layout->addWidget(buttons);
}

void TDebugForm::Update() {
    const auto values = [this]() -> QStringList {
        switch (fPages->currentIndex()) {
            case 0:
                return TPropertyHandler::GetPropertiesValues(*gProductFilter_Input);
            case 1:
                return TPropertyHandler::GetPropertiesValues(*gProductFilter_Res);
            case 2:
                return TPropertyHandler::GetPropertiesValues(*gMotionTask_Input);
            default:
                return TPropertyHandler::GetPropertiesValues(*gMotionTask_FilterSnapshot);
        }
    };
    auto* list = static_cast<QListWidget*>(fPages->currentWidget());
    list->clear();
    list->addItems(values());
}
