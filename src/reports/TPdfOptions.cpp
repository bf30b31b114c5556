#include "reports/TPdfOptions.h"

#include <QDialogButtonBox>
#include <QFileInfo>
#include <QFormLayout>
#include <QLineEdit>
#include <QPushButton>
#include "core/Files.h"
#include "core/Verbatim.h"
#include "interfaces/IDialogs.h"
#include "reports/ReportPdf.h"
#include "views/TDialogs.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

TPdfOptions::TPdfOptions(QString& aFileName, TPdfProperties& aProperties)
    : QDialog(DialogOwner()), fFolder(ExtractFolder(aFileName)) {
    setWindowTitle(TranslateCapitalized(u"~Change Pdf ~Options"_s));
    auto* form = new QFormLayout(this);
    const auto add = [&](const QString& aCaption, QString& aText) {
        auto* edit = new QLineEdit(aText);
        edit->setMinimumWidth(400);
        form->addRow(TranslateCapitalized(aCaption), edit);
        fEdits.append({edit, &aText});
    };
    add(u"~FileProgr"_s, aFileName);
    add(u"~Title"_s, aProperties.Title);
    add(u"~Subject"_s, aProperties.Subject);
    add(u"~Author"_s, aProperties.Author);
    add(u"~Keywords"_s, aProperties.Keywords);
    auto* buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
    buttons->button(QDialogButtonBox::Ok)->setText(TranslateCapitalized(u"~Ok"_s));
    buttons->button(QDialogButtonBox::Cancel)->setText(TranslateCapitalized(u"~Cancel"_s));
    connect(fEdits.first().first, &QLineEdit::textChanged, buttons, [buttons](const QString& aName) {
        buttons->button(QDialogButtonBox::Ok)->setEnabled(!aName.trimmed().isEmpty());
    });
    connect(buttons, &QDialogButtonBox::accepted, this, &QDialog::accept);
    connect(buttons, &QDialogButtonBox::rejected, this, &QDialog::reject);
    form->addRow(buttons);
}

bool TPdfOptions::Ask() {
    while (exec() == Accepted) {
        QString name = fEdits.first().first->text().trimmed();
        if (!name.endsWith(u".pdf", Qt::CaseInsensitive)) name += u".pdf";
        name = fFolder.absoluteFilePath(name);
        if (QFileInfo::exists(name) && !gDialogs->Confirm(Verbatim(name) + u"\r\n\r\n~FileProgr ~EditReplace?"_s))
            continue;
        for (const auto& [edit, text] : fEdits) *text = edit->text();
        *fEdits.first().second = name;
        return true;
    }
    return false;
}
