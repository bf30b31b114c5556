#include "views/TDialogs.h"

#include <QAbstractButton>
#include <QFileDialog>
#include <QMessageBox>
#include <QScopedValueRollback>
#include <QStandardPaths>
#include "controls/Look.h"
#include "controls/TResizeBroker.h"
#include "core/TProgramStatus.h"
#include "views/TranslateFrames.h"

static QWidget* Owner() {  // while a pop-up closes no window is active
    QWidget* active = QApplication::activeWindow();
    return active ? active : gResizeBroker.fHandle.data();
}

static int ShowBox(QMessageBox::Icon aIcon, const QString& aText,
                   QMessageBox::StandardButtons aButtons = QMessageBox::Ok) {
    const QScopedValueRollback active(gProgramStatus.IsMessageDlgIsActive, true);
    QMessageBox box(aIcon, QCoreApplication::applicationName(), TranslateCapitalized(aText), aButtons, Owner());
    box.setTextFormat(Qt::PlainText);
    QString accessKeys;
    for (const auto& [kind, key] :
         {std::pair(QMessageBox::Ok, "~Ok"), {QMessageBox::Yes, "~Yes"}, {QMessageBox::Cancel, "~Cancel"}})
        if (auto* button = box.button(kind)) button->setText(WithAccessKey(TranslateCapitalized(key), accessKeys));
    return box.exec();
}

void TDialogs::ShowInformation(const QString& aText) { ShowBox(QMessageBox::Information, aText); }
void TDialogs::ShowWarning(const QString& aText) { ShowBox(QMessageBox::Warning, aText); }
bool TDialogs::Confirm(const QString& aText) {
    return ShowBox(QMessageBox::Warning, aText, QMessageBox::Yes | QMessageBox::Cancel) == QMessageBox::Yes;
}

QString TDialogs::GetSaveFileName(const QString& aExtension) {
    const QScopedValueRollback active(gProgramStatus.IsMessageDlgIsActive, true);
    QFileDialog dialog(Owner(), TranslateCapitalized(QStringLiteral("~FileSaveAs")),
                       QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation), "*." + aExtension);
    dialog.setAcceptMode(QFileDialog::AcceptSave);
    dialog.setDefaultSuffix(aExtension);
    return dialog.exec() ? dialog.selectedFiles().value(0) : QString();
}
