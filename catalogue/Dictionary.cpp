/*
 * Turns texts.tsv into the bytes of the language file and into a lookup of its keys. The
 * constructor checks line by line and raises an exception at the first bad one. The same key
 * search serves wordings while reading and, later, texts of the product data.
 */
#include "catalogue/Dictionary.h"

#include <QRegularExpression>
#include "catalogue/SourceFile.h"

// what the program recognises behind a "~"
static const QString KeyForm = QStringLiteral(R"([\p{L}\p{N}_]+(?:[-&][\p{L}\p{N}_]+)*)");

TDictionary::TDictionary(const QString& aSourceFolder) : fFile("~\tDE\tENGB\n") {
    // Keys must stand above the wordings that use them, because MissingKey knows only the lines
    // read so far.
    const QString name = QStringLiteral("texts.tsv");
    const QRegularExpression keyForm(QRegularExpression::anchoredPattern(KeyForm));
    const QRegularExpression digits(QStringLiteral("^[0-9]+$"));
    for (const auto& [number, text] : ReadSourceLines(aSourceFolder, name)) {
        const auto fail = [&](const QString& aText) { throw TSource_Exception(name, number, aText); };
        const QStringList columns = text.split('\t');
        if (columns.size() != 4) fail(QStringLiteral("4 columns expected: key, English, German, place"));
        const QString& key = columns[0];
        const bool isWording = key.startsWith('~');  // of several keys
        if (isWording && !MissingKey(key).isEmpty()) fail(QStringLiteral("\"%1\" is unknown").arg(MissingKey(key)));
        // A key of digits alone is refused although it has the form of a key.
        if (!isWording && (!keyForm.match(key).hasMatch() || digits.match(key).hasMatch()))
            fail(QStringLiteral("\"%1\" can't be a key").arg(key));
        if (columns[1].isEmpty() || columns[2].isEmpty()) fail(QStringLiteral("\"%1\" lacks a text").arg(key));
        if ((columns[1] + columns[2]).contains('~'))
            fail(QStringLiteral("a text must not hold \"~\""));  // it would be translated again
        if (const auto other = fKeys.constFind(key.toLower()); other != fKeys.constEnd())
            fail(QStringLiteral("\"%1\" stands already in line %2").arg(key).arg(*other));
        // Lower case makes "Gear" and "gear" the same key, here and in MissingKey.
        fKeys[key.toLower()] = number;
        // German comes before English, the reverse of the source columns.
        fFile += QStringLiteral("%1\t%2\t%3\n").arg(key, columns[2], columns[1]).toUtf8();
    }
}

QString TDictionary::MissingKey(const QString& aText) const {
    // The longest form counts: "~A-B, ~C" holds the keys "A-B" and "C", and a "-" at the end of a
    // key is not part of it.
    static const QRegularExpression keys('~' + KeyForm);
    for (auto match = keys.globalMatch(aText); match.hasNext();) {
        const QString key = match.next().captured().mid(1);
        if (!fKeys.contains(key.toLower())) return key;
    }
    return {};
}
