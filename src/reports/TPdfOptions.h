#pragma once

#include <QDialog>

class QLineEdit;
struct TPdfProperties;

// Lets the user change name and properties of a PDF file before it is written.
class TPdfOptions : public QDialog {
public:
    TPdfOptions(QString& aFileName, TPdfProperties& aProperties);
    bool Ask();  // false: cancelled, nothing changed

private:
    QList<std::pair<QLineEdit*, QString*>> fEdits;
};
