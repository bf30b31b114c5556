#pragma once

#include <QDialog>

class QTabWidget;

// What the inputs hold, for developers. Stays on top while they go on.
class TDebugForm : public QDialog {
public:
    explicit TDebugForm(QWidget* aOwner);
    void Update();  // of the page in view

private:
    QTabWidget* fPages;
};
