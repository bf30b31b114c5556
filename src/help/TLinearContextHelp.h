#pragma once

#include <QPointer>
#include <QTimer>
#include <QWidget>

#include "interfaces/IAContextHelp.h"

// Finds the help panel of the page that is shown, and who composes its texts.
class TLinearContextHelp : public IAContextHelp {
public:
    TLinearContextHelp();
    TApplicationType ApplicationType() const override { return TApplicationType::AtLin; }
    void ManageHelp(const TVantoControl* aControl) override;
    void Refresh() override;
    void RefreshNow() override;

    static QString CreateSelFilterCountStr();

private:
    void Show();

    // After the events at hand: a list knows its item under the mouse then, a page its refused inputs.
    QTimer fShowTimer;
    QPointer<QWidget> fControl;  // explained last
    // What the page says about itself, until something changes: some pages ask the database.
    QPointer<QWidget> fPage;
    QString fPageText;
};

class TRotaryContextHelp : public TLinearContextHelp {
public:
    TApplicationType ApplicationType() const override { return TApplicationType::AtRot; }
};

class TExpertContextHelp : public TLinearContextHelp {
public:
    TApplicationType ApplicationType() const override { return TApplicationType::AtExpert; }
};

class TStartContextHelp : public TLinearContextHelp {  // before a kind is chosen: pop-ups
public:
    TApplicationType ApplicationType() const override { return TApplicationType::AtNone; }
};
