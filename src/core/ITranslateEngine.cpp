#include "core/ITranslateEngine.h"

#include <QDir>
#include <QFile>
#include <QHash>
#include <QRegularExpression>
#include <mutex>
#include <shared_mutex>

namespace {

const QString english = QStringLiteral("ENGB");

const QRegularExpression keyForm(QStringLiteral("~([\\p{L}\\p{N}_]+(?:[-&][\\p{L}\\p{N}_]+)*)"));

// The dictionary file: one line per key, columns separated by tabs; the first line holds "~" and the language codes.
// Where word by word would be clumsy, a line gives the wording of several keys together: "~Motor ~Size".
struct TDictionary {
    QStringList Codes;
    QHash<QString, QStringList> Texts;     // by key, one text for each code
    QHash<QString, QString> KeysByFolded;  // many texts spell a key with other capitals than the dictionary
    QHash<QString, QStringList> Wordings;  // of several keys, by the first one

    bool Read(const QString& aFile) {
        QFile file(aFile);
        if (!file.open(QIODevice::ReadOnly)) return false;
        for (const QString& line : QString::fromUtf8(file.readAll()).split('\n')) {
            if (line.isEmpty() || line.startsWith('#')) continue;
            QStringList columns = line.split('\t');
            const QString key = columns.takeFirst();
            if (Codes.isEmpty()) {
                if (key != "~" || columns.isEmpty()) return false;
                Codes = columns;
                continue;
            }
            for (QString& text : columns) text = Unescape(text);
            if (key.startsWith('~')) Wordings[keyForm.match(key).captured(1).toCaseFolded()] += key;
            Texts.insert(key, columns);
            if (!KeysByFolded.contains(key.toCaseFolded())) KeysByFolded.insert(key.toCaseFolded(), key);
        }
        return !Texts.isEmpty();
    }
    QString Text(const QString& aKey, const QString& aCode) const {
        auto entry = Texts.constFind(aKey);
        if (entry == Texts.cend()) entry = Texts.constFind(KeysByFolded.value(aKey.toCaseFolded()));
        if (entry == Texts.cend()) return {};
        const QString text = entry->value(Codes.indexOf(aCode));
        return text.isEmpty() ? entry->value(Codes.indexOf(english)) : text;
    }

    // The longest wording that aText can take at aStart, where aKey stands; "": none.
    QString WordingAt(const QString& aText, qsizetype aStart, const QString& aKey) const {
        QString longest;
        const QStringView text = QStringView(aText).mid(aStart);
        for (const QString& wording : Wordings.value(aKey.toCaseFolded())) {
            const QChar next = text.size() > wording.size() ? text[wording.size()] : QChar();
            if (wording.size() > longest.size() && text.startsWith(wording, Qt::CaseInsensitive) &&
                !next.isLetterOrNumber() && next != '_')
                longest = wording;
        }
        return longest;
    }

private:
    static QString Unescape(QString aText) {
        for (qsizetype i = aText.indexOf('\\'); i >= 0 && i + 1 < aText.size(); i = aText.indexOf('\\', i + 1)) {
            const QChar sign = aText[i + 1];
            aText.replace(i, 2,
                          sign == 'n'   ? QStringLiteral("\r\n")
                          : sign == 't' ? QStringLiteral("\t")
                                        : QString(sign));
        }
        return aText;
    }
};

class TTranslateEngine : public ITranslateEngine, public std::enable_shared_from_this<TTranslateEngine> {
public:
    bool Initialize(const QString& aInstallPath) override {
        TDictionary dictionary;
        if (!dictionary.Read(QDir(aInstallPath).filePath("Tables/Language.dat"))) return false;
        const std::unique_lock lock(fMutex);
        fDictionary = std::move(dictionary);
        return true;
    }
    void SetLanguages(const QStringList& aCodes) override {
        const std::unique_lock lock(fMutex);
        fLanguages = aCodes;
    }
    void SetLanguage(int aIndex) override {
        const std::unique_lock lock(fMutex);
        fLanguage = aIndex;
    }
    QString Translate(const QString& aText, bool aIsSql, int aLanguage) const override {
        QString result = aText.contains('~') ? ReplaceKeys(aText, aLanguage) : aText;
        return aIsSql ? result.replace('\'', "''") : result;
    }
    QString TranslateNone() const override { return Translate("~None", false, -1).remove('[').remove(']'); }
    QString ManualOverrideText(const QString& aText, const QString& aGerman, const QString& aEnglish) const override {
        if (!aText.contains('~')) return {};
        const std::shared_lock lock(fMutex);
        return Code(-1) == "DE" ? aGerman : aEnglish;
    }
    TTranslate_Func GetTranslate_Func() const override {
        return [self = shared_from_this()](const QString& aText, bool aIsSql, int aLanguage) {
            return self->Translate(aText, aIsSql, aLanguage);
        };
    }

private:
    QString Code(int aLanguage) const { return fLanguages.value(aLanguage == -1 ? fLanguage : aLanguage, english); }

    QString ReplaceKeys(const QString& aText, int aLanguage) const {
        const std::shared_lock lock(fMutex);
        const QString code = Code(aLanguage);
        QString result;
        qsizetype end = 0;  // of what has been taken over
        for (auto matches = keyForm.globalMatch(aText); matches.hasNext();) {
            const auto match = matches.next();
            if (match.capturedStart() < end) continue;  // in a wording
            QString key = match.captured(1);
            if (const QString wording = fDictionary.WordingAt(aText, match.capturedStart(), key); !wording.isEmpty()) {
                result += aText.mid(end, match.capturedStart() - end) + fDictionary.Text(wording, code);
                end = match.capturedStart() + wording.size();
                continue;
            }
            QString text = fDictionary.Text(key, code);
            while (text.isEmpty()) {  // "~Axis-Motor" is the key "Axis" with plain text behind it
                const auto cut = std::max(key.lastIndexOf('-'), key.lastIndexOf('&'));
                if (cut < 0) break;
                key.truncate(cut);
                text = fDictionary.Text(key, code);
            }
            if (text.isEmpty()) continue;
            result += aText.mid(end, match.capturedStart() - end) + text;
            end = match.capturedStart(1) + key.size();
        }
        return result + aText.mid(end);
    }

    mutable std::shared_mutex fMutex;
    TDictionary fDictionary;
    QStringList fLanguages;
    int fLanguage = -1;
};

}  // namespace

std::shared_ptr<ITranslateEngine> CreateTranslateEngine() { return std::make_shared<TTranslateEngine>(); }

QString GetLowVoltageServoMotorText() { return "~MotorStepper_Abbr, ~aControlClosedLoop"; }

QString GetShopExport7Text() { return gTranslateEngine->Translate("~ShopExport_7").remove(" 1"); }
