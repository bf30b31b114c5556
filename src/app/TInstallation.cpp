#include "app/TInstallation.h"

#include "core/Exceptions.h"
#include "core/TBaseThread.h"
#include "core/TProgramStatus.h"
#include "database/IADSDatabase.h"
#include "database/TDataUpdate.h"
#include "interfaces/IVelmora.h"
#include "views/PopUpForms.h"
#include "views/TObserver_GUI.h"
#include "views/TPopUp_Control.h"
#include "views/TranslateFrames.h"

namespace {

class TInstallThread : public TBaseThread {
public:
    explicit TInstallThread(std::function<void(int)> aProgress) : TBaseThread(gLogging) {
        TDataUpdate::OnProgress = [progress = std::move(aProgress)](int aSteps) {
            QMetaObject::invokeMethod(
                qApp, [=] { progress(aSteps); }, Qt::QueuedConnection);
        };
        TDataUpdate::OnBusy = [this] {
            if (Terminated()) throw TAKyrelException(QStringLiteral("The installation was broken off."));
        };
    }
    ~TInstallThread() override { TDataUpdate::OnProgress = nullptr, TDataUpdate::OnBusy = nullptr; }
    bool IsCompleted = false;

protected:
    void DoExecute() override {
        IsCompleted = TDataUpdate::InstallLocalUserDataBase();
        TDataUpdate::DeleteTempInstallFolder();
    }
};

}  // namespace

TInstallation::TInstallation(QWidget& aMainWindow, std::function<void(bool)> aDone)
    : fWindow(std::make_unique<QWidget>(&aMainWindow)) {
    gPopUpControl->ShowShadowFrame();
    auto* form = new Tform_Install(fWindow.get());
    form->Translate(TranslateCapitalized);
    form->LabelBlock.SetCaption(form->LabelBlock.text() + QLatin1Char(' ') + gVelmora->FileVersion());
    form->img_newProducts.SetPicture(QPixmap(gDatabase->GetInstallPath() + QStringLiteral("Help/NewProducts.png")));
    const double zoom = gProgramStatus.ScaleFactor;
    fWindow->setAutoFillBackground(true);
    fWindow->resize(form->DesignSize * zoom);
    fWindow->move((aMainWindow.size() / 2 - fWindow->size() / 2).width(),
                  (aMainWindow.size() / 2 - fWindow->size() / 2).height());
    form->ForEachControl([&](TVantoControl& a) { a.SetZoomfactor(zoom); });
    form->show();
    fWindow->raise();
    fWindow->show();

    const auto thread = std::make_shared<TInstallThread>([form = QPointer(form)](int aSteps) {
        if (form) ProgressBarUpdate(form->ProgressBarDbInit, aSteps);
    });
    thread->OnTerminate = [done = std::move(aDone), &thread = *thread] { done(thread.IsCompleted); };
    fThread = thread;
    thread->Start();
}

TInstallation::~TInstallation() {
    fThread->OnTerminate = nullptr;
    fThread->Terminate();
    fThread->WaitFor();
    if (gPopUpControl) gPopUpControl->Release();  // the dimming layer
}
