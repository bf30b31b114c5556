#pragma once

#include <QByteArray>
#include <QHash>
#include <QString>

// The texts of the program and of the product data in all languages.
class TDictionary {
public:
    // texts.tsv: key, English, German, place where it is shown; below the keys the wordings of several keys together
    explicit TDictionary(const QString& aSourceFolder);
    QByteArray LanguageDat() const { return fFile; }
    // The first "~Key" of a text that the dictionary lacks; "" when it has all.
    QString MissingKey(const QString& aText) const;

private:
    QByteArray fFile;
    QHash<QString, int> fKeys;  // lower case → line
};
