#include "views/TDialogs.h"

#include <QAbstractButton>
#include <QFileDialog>
#include <QMessageBox>
#include <QScopedValueRollback>
#include <QStandardPaths>
#include "controls/Look.h"
#include "controls/TResizeBroker.h"
#include "core/Files.h"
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

static QString GetFileName(QFileDialog::AcceptMode aMode, const char* aTitle, const QString& aExtension,
                           const QString& aProposal = {}) {
    static QString folder = QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation);
    const QScopedValueRollback active(gProgramStatus.IsMessageDlgIsActive, true);
    const QString ending = u'.' + aExtension;
    QFileDialog dialog(Owner(), TranslateCapitalized(QLatin1StringView(aTitle)), folder, u'*' + ending);
    dialog.setAcceptMode(aMode);
    for (const auto& [label, text] :
         {std::pair(QFileDialog::LookIn, "~FileLookIn"),
          {QFileDialog::FileName, "~FileName"},
          {QFileDialog::FileType, "~FileType"},
          {QFileDialog::Accept, aMode == QFileDialog::AcceptSave ? "~FileSave" : "~FileOpen"},
          {QFileDialog::Reject, "~Cancel"}})
        dialog.setLabelText(label, TranslateCapitalized(QLatin1StringView(text)));
    dialog.setDefaultSuffix(aExtension);
    dialog.setFileMode(aMode == QFileDialog::AcceptSave ? QFileDialog::AnyFile : QFileDialog::ExistingFile);
    dialog.setOption(QFileDialog::DontConfirmOverwrite);  // it doesn't know the whole name yet
    if (QFileInfo(aProposal).isAbsolute()) dialog.setDirectory(ExtractFolder(aProposal));
    dialog.selectFile(ExtractLastPathPart(aProposal));
    if (!dialog.exec()) return {};
    QString file = dialog.selectedFiles().value(0);
    folder = ExtractFolder(file);
    if (!file.endsWith(ending, Qt::CaseInsensitive)) file += ending;
    return file;
}

QString TDialogs::GetSaveFileName(const QString& aExtension, const QString& aProposal) {
    const QString file = GetFileName(QFileDialog::AcceptSave, "~FileSaveAs", aExtension, aProposal);
    const bool isAllowed = !CheckFileExists(file) || Confirm(file + QStringLiteral("\r\n\r\n~FileProgr ~EditReplace?"));
    return isAllowed ? file : QString();
}

QString TDialogs::GetOpenFileName(const QString& aExtension) {
    return GetFileName(QFileDialog::AcceptOpen, "~FileOpen", aExtension);
}
