#include "reports/TReportProgress.h"

#include <QProgressBar>
#include "views/TDialogs.h"
#include "views/TranslateFrames.h"

using namespace Qt::Literals::StringLiterals;

TReportProgress::~TReportProgress() {
    if (fWindow) ActivatePopUp();
}

void TReportProgress::Show(qsizetype aDone, qsizetype aCount) {
    constexpr int moment = 500, steps = 1000;  // ms; so many answers to the user's clicks
    if (!fWindow) {
        if (fSince.elapsed() < moment) return;
        fBusy.reset();
        fWindow.emplace(TranslateCapitalized(u"~msgCreatingDocuments"_s), TranslateCapitalized(u"~Cancel"_s), 0, steps,
                        DialogOwner());
        fWindow->setWindowTitle(TranslateCapitalized(u"~Documentation"_s));
        fWindow->findChild<QProgressBar*>()->setFormat(u"%p %"_s);
        fWindow->setWindowModality(Qt::ApplicationModal);
        fWindow->setMinimumDuration(0);
        fWindow->setAutoReset(false);
        fWindow->setValue(0);
    }
    fWindow->setValue(int(aDone * steps / aCount));  // lets the window answer
    if (fWindow->wasCanceled()) throw TStopped();
}
