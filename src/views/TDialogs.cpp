#include "views/TDialogs.h"

#include <QAbstractButton>
#include <QFileDialog>
#include <QMessageBox>
#include <QScopedValueRollback>
#include <QStandardPaths>
#include "core/TProgramStatus.h"
#include "views/TranslateFrames.h"

static void ShowBox(QMessageBox::Icon aIcon, const QString& aText) {
    const QScopedValueRollback active(gProgramStatus.IsMessageDlgIsActive, true);
    QMessageBox box(aIcon, QCoreApplication::applicationName(), TranslateCapitalized(aText), QMessageBox::Ok,
                    QApplication::activeWindow());
    box.setTextFormat(Qt::PlainText);
    box.button(QMessageBox::Ok)->setText(TranslateCapitalized(QStringLiteral("~Ok")));
    box.exec();
}

void TDialogs::ShowInformation(const QString& aText) { ShowBox(QMessageBox::Information, aText); }
void TDialogs::ShowWarning(const QString& aText) { ShowBox(QMessageBox::Warning, aText); }

QString TDialogs::GetSaveFileName(const QString& aExtension) {
    const QScopedValueRollback active(gProgramStatus.IsMessageDlgIsActive, true);
    QFileDialog dialog(QApplication::activeWindow(), TranslateCapitalized(QStringLiteral("~FileSaveAs")),
                       QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation), "*." + aExtension);
    dialog.setAcceptMode(QFileDialog::AcceptSave);
    dialog.setDefaultSuffix(aExtension);
    return dialog.exec() ? dialog.selectedFiles().value(0) : QString();
}
