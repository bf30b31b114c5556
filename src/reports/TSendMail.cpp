#include "reports/TSendMail.h"

#include <QProcess>
#include "core/Files.h"
#include "core/ILogging.h"
#include "core/ITranslateEngine.h"
#include "core/Platform.h"
#include "core/Texts.h"
#include "database/IADSDatabase.h"
#include "interfaces/IDialogs.h"

using namespace Qt::Literals::StringLiterals;

QString TSendMail::SupportAddress() { return gDatabase->GetConfigText(u"SupportMail"_s); }

void TSendMail::DisplayMail(const QString& aAttachment) {
    OpenMail(SupportAddress(), u"Vanto Velmora customer enquiry"_s, gTranslateEngine->Translate(u"~EnquiryMailText"_s),
             aAttachment);
}

void TSendMail::OpenMail(const QString& aAddress, const QString& aSubject, const QString& aBody,
                         const QString& aAttachment) {
    const QString address = aAddress.isEmpty() ? SupportAddress() : aAddress;
    QStringList arguments{u"--utf8"_s, u"--subject"_s, aSubject, u"--body"_s, aBody};
    if (!aAttachment.isEmpty()) arguments += {u"--attach"_s, aAttachment};
    // The desktop's own script hands over to the mail program and ends at once; the window stays in use meanwhile.
    auto* mail = new QProcess(qApp);
    const auto done = [mail, address, aAttachment](bool aIsOpen) {
        mail->deleteLater();
        if (aIsOpen) return;
        gLogging->Error(u"xdg-email: "_s + mail->errorString());
        gDialogs->ShowInformation(u"~msgNoMailProgram"_s + LineBreak + u"    "_s + address);
        if (!aAttachment.isEmpty()) ShellExecuteOpen(ExtractFolder(aAttachment));
    };
    QObject::connect(mail, &QProcess::errorOccurred, mail, [done](QProcess::ProcessError aError) {
        if (aError == QProcess::FailedToStart) done(false);
    });
    QObject::connect(mail, &QProcess::finished, mail, [done](int aCode) { done(aCode == 0); });
    mail->start(u"xdg-email"_s, arguments + QStringList{address});
}
