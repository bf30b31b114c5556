#pragma once

#include <QSaveFile>

// Joins the documents of a run into one file of the user's folder, for support: the head of the first one, then the
// drive system of each. Any thread.
class TDocumentDump {
public:
    enum TKind { GuiPro, RadEdo };  // inputs, results; also the file's name
    TDocumentDump(TKind aKind, const QString& aFolder);
    void Add(const QByteArray& aDocument);
    bool Commit();  // until then the former file stays

private:
    const QByteArray fStart;  // of a drive system
    QSaveFile fFile;
    bool fIsFirst = true;
};
