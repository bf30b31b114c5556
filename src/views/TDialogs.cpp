#include "views/TDialogs.h"

#include <QApplication>
#include <QFileDialog>
#include <QLineEdit>
#include <QScopedValueRollback>
#include <QStandardPaths>
#include <QTimer>
#include "controls/Look.h"
#include "controls/TResizeBroker.h"
#include "core/Files.h"
#include "core/TProgramStatus.h"
#include "core/Verbatim.h"
#include "views/DialogFrames.h"
#include "views/GuiProcedures.h"
#include "views/TMessagesPopUp.h"
#include "views/TranslateFrames.h"

QWidget* DialogOwner() { return gPreview ? gPreview.data() : gResizeBroker.fHandle.data(); }

void ActivatePopUp() {
    const auto activate = [] {  // later: asked for while it closes, the keyboard would be lost with it
        QWidget* popUp = QApplication::activeModalWidget();
        if (popUp && !popUp->isActiveWindow()) popUp->activateWindow();
    };
    QTimer::singleShot(100, qApp, activate);
}

static int ShowBox(const QString& aText, bool aIsQuestion = false) {
    const QScopedValueRollback active(gProgramStatus.IsMessageDlgIsActive, true);
    TPopUpWindow window(DialogOwner());
    window.setWindowModality(Qt::ApplicationModal);  // an open pop-up waits too
    TFrameMessagesSmall frame(&window.Content);
    window.Show(frame);
    window.setWindowTitle(QCoreApplication::applicationName());
    frame.LabelMainTitle.SetCaption(QCoreApplication::applicationName());
    frame.LabelBlock.hide();
    frame.MemoMessageSmall.SetText(WithoutMarks(TranslateCapitalized(aText)));
    // Without texts there is only the key.
    frame.ButtonOK.SetCaption(TranslateCapitalized(aIsQuestion ? "~Yes" : "~Ok").remove(u'~'));
    frame.ButtonCancel.SetCaption(TranslateCapitalized("~Cancel"));
    frame.ButtonCancel.setVisible(aIsQuestion);
    if (!aIsQuestion) frame.ButtonOK.org = frame.ButtonCancel.org;
    FitHeight(frame, 60);
    QString accessKeys;
    for (auto* button : {&frame.ButtonOK, &frame.ButtonCancel}) {
        button->SetAccessKey(accessKeys);
        button->OnClick = [&window, result = ResultOf(*button)] { window.done(result); };
    }
    window.ZoomContent(gProgramStatus.ScaleFactor);
    frame.ButtonOK.setFocus();
    frame.show();
    // A file dialog before it may still be handing the keyboard back to the main window.
    QTimer::singleShot(0, &window, [&window] { window.activateWindow(); });
    const int result = window.exec();
    ActivatePopUp();
    FocusInvalidInput();
    return result;
}

void TDialogs::ShowInformation(const QString& aText) { ShowBox(aText); }
void TDialogs::ShowWarning(const QString& aText) { ShowBox(aText); }
bool TDialogs::Confirm(const QString& aText) { return ShowBox(aText, true) == MrOk; }

namespace {

// The toolkit takes what stands behind a point for an ending: "Drive 1.5 kg" would not be found.
class TFileDialog : public QFileDialog {
public:
    using QFileDialog::QFileDialog;

protected:
    void accept() override {
        auto* name = findChild<QLineEdit*>(QStringLiteral("fileNameEdit"));  // none: the system shows its own dialog
        if (name && acceptMode() == AcceptOpen) {
            const QString typed = directory().absoluteFilePath(name->text()), whole = u'.' + defaultSuffix();
            if (!QFileInfo::exists(typed) && QFileInfo::exists(typed + whole)) name->setText(name->text() + whole);
        }
        QFileDialog::accept();
    }
};

}  // namespace

static QString GetFileName(QFileDialog::AcceptMode aMode, const char* aTitle, const QString& aExtension,
                           const QString& aProposal = {}) {
    static const QString documents = QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation);
    static QString folder = QFileInfo::exists(documents) ? documents : QDir::homePath();
    const QScopedValueRollback active(gProgramStatus.IsMessageDlgIsActive, true);
    const QString ending = u'.' + aExtension;
    const QString kind = aExtension == u"xpd" ? QStringLiteral("~Project ~FileProgr")
                                              : aExtension.toUpper() + QStringLiteral(" - ~FileProgr");
    TFileDialog dialog(DialogOwner(), TranslateCapitalized(QLatin1StringView(aTitle)), folder,
                       TranslateCapitalized(kind) + QStringLiteral(" (*") + ending + u')');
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
    const bool isChosen = dialog.exec();
    ActivatePopUp();
    if (!isChosen) return {};
    QString file = dialog.selectedFiles().value(0);
    folder = ExtractFolder(file);
    if (!file.endsWith(ending, Qt::CaseInsensitive)) file += ending;
    return file;
}

QString TDialogs::GetSaveFileName(const QString& aExtension, const QString& aProposal) {
    const QString file = GetFileName(QFileDialog::AcceptSave, "~FileSaveAs", aExtension, aProposal);
    const bool isOwn = QFileInfo(aProposal).isAbsolute() && QFileInfo(file) == QFileInfo(aProposal);
    const bool isAllowed =
        isOwn || !CheckFileExists(file) || Confirm(Verbatim(file) + QStringLiteral("\r\n\r\n~FileProgr ~EditReplace?"));
    return isAllowed ? file : QString();
}

QString TDialogs::GetOpenFileName(const QString& aExtension) {
    return GetFileName(QFileDialog::AcceptOpen, "~FileOpen", aExtension);
}
