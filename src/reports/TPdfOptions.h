#pragma once

#include <QDialog>
#include <QDir>

class QLineEdit;
struct TPdfProperties;

// Lets the user change name and properties of a PDF file before it is written.
class TPdfOptions : public QDialog {
public:
    TPdfOptions(QString& aFileName, TPdfProperties& aProperties);
    bool Ask();  // any number of times, with the entries as they are; false: cancelled, nothing changed

private:
    const QDir fFolder;  // of names without one
    QList<std::pair<QLineEdit*, QString*>> fEdits;
};
