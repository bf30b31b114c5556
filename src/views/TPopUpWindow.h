#pragma once

#include <QDialog>
#include "controls/VantoWidgets.h"
#include "views/TFrameManager.h"

class TVantoButton;
class TVantoEdit;

enum TModalResult : int { MrOk = 1, MrCancel = 2, MrNo = 7 };

int ResultOf(const TVantoButton& aButton);                   // by its name; 0: it ends no window
TVantoButton* ButtonOf(TFrameManager& aFrame, int aResult);  // null: none to be seen

// Window over the main window, at its zoom as far as the screen has room. Enter and Esc press the frame's buttons; while
// OK isn't possible, Enter goes to a number that is still 0.
// Where even the smallest zoom is too large its content scrolls, all but the buttons that end it.
class TPopUpWindow : public QDialog, public TVantoControl {
    TScrollBox fView{this};

public:
    QWidget Content;                 // the owner of its frame
    bool AsksForEachNumber = false;  // Enter presses OK only behind the last one that is 0
    // aShare: of the main window's size, which the user may change; empty: the frame's design size.
    explicit TPopUpWindow(QWidget* aMainWindow, QSizeF aShare = {});
    void Show(TFrameManager& aFrame);  // its content; the size is that of its design
    double Fitting(double aFactor) const;
    void ZoomContent(double aFactor);  // window and frame
    void SetLeastHeight(int aHeight);  // in design pixels; a window that the user has made lower scrolls
    void SetZoomfactor(double aFactor) override;
    void reject() override;  // Esc and the window's own button

protected:
    void keyPressEvent(QKeyEvent* aEvent) override;
    void resizeEvent(QResizeEvent* aEvent) override;
    void showEvent(QShowEvent* aEvent) override;

private:
    TVantoEdit* NextZero() const;        // to which Enter goes; null: it presses a button
    void Press(int aResult, int aElse);  // a window without buttons waits for the program
    QMargins Frame() const;
    void FillWindow();
    void KeepButtonsInView();
    QPointer<TFrameManager> fFrame;
    QPointer<QWidget> fGround;  // behind the buttons, over what scrolls
    const QSizeF fShare;
    int fLeastHeight = 0;
};
