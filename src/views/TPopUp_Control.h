#pragma once

#include <memory>
#include "views/TPopUp.h"

// Dims the main window and keeps the mouse from it.
class TfrShadow : public QWidget {
public:
    explicit TfrShadow(QWidget& aMainWindow);

protected:
    void paintEvent(QPaintEvent*) override;
    bool eventFilter(QObject* aObject, QEvent* aEvent) override;
};
inline QPointer<TfrShadow> gShadowForm;

// Shows pop-ups, one at a time: over the dimmed main window, modal, at its zoom. `gDialogFrame` is the form.
// The buttons send msgPopUpOk and msgPopUpCancel, as Enter and Esc do; what answers these calls SetModalResult.
class TPopUp_Control : public QObject {
public:
    explicit TPopUp_Control(QWidget& aMainWindow) : fMainWindow(aMainWindow) {}
    ~TPopUp_Control() override { Release(); }
    std::function<void()> OnReleased;  // the main window lays itself out again

    void Open(std::unique_ptr<TPopUp> aPopUp);      // returns while it is shown; the pop-up is told its result
    int ShowModal(std::unique_ptr<TPopUp> aPopUp);  // waits: only where the answer is needed at once
    void SetModalResult(int aResult);               // ends it, unless it refuses OK
    void Release();                                 // closes it and everything that belongs to it
    void ShowShadowFrame();

    // Builds a page in the panel of the open form, in place of the one before.
    TFrameManager* Initialize_Sub(const QString& aPageClass);
    TFrameManager* FormSub_PopUp_Opened() const { return fPage; }

    bool IsOpened_AnyPopUp() const { return fWindow; }
    bool IsOpened_ResultPopUp() const;
    bool IsOpened_DiagramSettings() const;

    void SetEvents();
    void TranslatePopUp();
    void Update();
    bool Act(const TMessage& aMessage);  // true: the open pop-up has done what it asks for
    // Writes the help text for the control under the mouse, or for the form, into its help panel. Returns the number.
    THelpMsg ManageHelp(const TVantoControl* aControl, const std::function<QString(THelpMsg)>& aHelpText);

private:
    void Build(std::unique_ptr<TPopUp> aPopUp);
    void Finish(int aResult);
    void Close(int aResult);

    QWidget& fMainWindow;
    std::shared_ptr<TPopUp> fPopUp;  // may close itself
    QPointer<TPopUpWindow> fWindow;
    QPointer<TFrameManager> fPage;
};
inline std::unique_ptr<TPopUp_Control> gPopUpControl;
