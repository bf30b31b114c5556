#include "database/TSqlTranslator.h"

#include <QHash>
#include <QVector>
#include <cmath>
#include "core/Exceptions.h"
#include "core/ILogging.h"

namespace {

enum class TKind { Word, Number, Text, Name, Symbol, Space };
struct TToken {
    TKind Kind;
    QString Text;
};

class TTranslation {
public:
    explicit TTranslation(const QString& aSql) {
        Split(aSql);
        fLimits.append(QString());
    }
    QString Run();
    bool EndsAfterWhere() const;  // on the bracket level where the text ends

private:
    void Split(const QString& aSql);
    bool IsWord(int aAt, QStringView aWord) const {
        return aAt >= 0 && aAt < fTokens.size() && fTokens[aAt].Kind == TKind::Word &&
               aWord.compare(fTokens[aAt].Text, Qt::CaseInsensitive) == 0;
    }
    bool IsSymbol(int aAt, QChar aSymbol) const {
        return aAt >= 0 && aAt < fTokens.size() && fTokens[aAt].Kind == TKind::Symbol && fTokens[aAt].Text == aSymbol;
    }
    // nearest token that is no space, in steps of 1 or -1; outside the text when there is none
    int Beside(int aAt, int aStep = 1) const {
        do aAt += aStep;
        while (aAt >= 0 && aAt < fTokens.size() && fTokens[aAt].Kind == TKind::Space);
        return aAt;
    }
    // the next token on the same bracket level that aIsIt accepts, at most up to the end of the level
    template<class T>
    int Find(int aAt, T aIsIt) const;
    void Remove(int aFrom, int aTo) { fTokens.remove(aFrom, aTo - aFrom); }
    QString Join(int aFrom, int aTo) const;

    void Select(int aAt);
    void Into(int aAt);
    void Convert(int aAt);
    void ContainsPattern(int aAt);
    void MakeReal(int aAt);

    QVector<TToken> fTokens;
    QStringList fLimits;  // what comes at the end of each open bracket level
};

void TTranslation::Split(const QString& aSql) {
    const auto size = aSql.size();
    const auto take = [&](qsizetype aFrom, auto aIsPart) {
        while (aFrom < size && aIsPart(aSql[aFrom])) ++aFrom;
        return aFrom;
    };
    const auto isWordPart = [](QChar c) { return c.isLetterOrNumber() || c == u'_' || c == u'$'; };
    for (qsizetype at = 0, end = 0; at < size; at = end) {
        const QChar c = aSql[at];
        auto kind = TKind::Symbol;
        end = at + 1;
        if (c.isSpace()) {
            kind = TKind::Space;
            end = take(at, [](QChar x) { return x.isSpace(); });
        } else if (c.isDigit() || (c == u'.' && end < size && aSql[end].isDigit())) {
            kind = TKind::Number;
            end = take(at, [](QChar x) { return x.isLetterOrNumber() || x == u'.'; });
            if (aSql[end - 1].toLower() == u'e' && end < size && (aSql[end] == u'-' || aSql[end] == u'+'))
                end = take(end + 1, [](QChar x) { return x.isDigit(); });
        } else if (isWordPart(c)) {
            kind = TKind::Word;
            end = take(at, isWordPart);
        } else if (c == u'\'' || c == u'"' || c == u'[') {
            kind = c == u'\'' ? TKind::Text : TKind::Name;
            const QChar close = c == u'[' ? u']' : c;
            while (end < size) {
                if (aSql[end++] != close) continue;
                if (c == u'[' || end >= size || aSql[end] != close) break;  // a doubled quote belongs to the text
                ++end;
            }
        }
        fTokens.append({kind, aSql.mid(at, end - at)});
    }
}

template<class T>
int TTranslation::Find(int aAt, T aIsIt) const {
    int level = 0;
    for (; aAt < fTokens.size(); ++aAt) {
        if (level == 0 && aIsIt(aAt)) return aAt;
        if (IsSymbol(aAt, u'(')) ++level;
        if (IsSymbol(aAt, u')') && --level < 0) break;
    }
    return aAt;
}

QString TTranslation::Join(int aFrom, int aTo) const {
    QString text;
    for (int i = aFrom; i < aTo; ++i) text += fTokens[i].Text;
    return text;
}

void TTranslation::Select(int aAt) {
    const int top = Beside(aAt);
    const int number = Beside(top);
    if (!IsWord(top, u"TOP") || number >= fTokens.size()) return;
    fLimits.last() = QStringLiteral(" LIMIT ") + fTokens[number].Text;
    Remove(top, Beside(number));
}

void TTranslation::Into(int aAt) {
    const int select = Beside(-1);
    if (fLimits.size() > 1 || !IsWord(select, u"SELECT")) return;
    const int table = Beside(aAt);
    if (table >= fTokens.size()) return;
    fTokens[select].Text.prepend(QStringLiteral("CREATE TABLE %1 AS ").arg(fTokens[table].Text));
    for (int i = aAt; i <= table; ++i) fTokens[i] = {TKind::Space, {}};
}

void TTranslation::Convert(int aAt) {
    static const QHash<QString, QString> types{{QStringLiteral("SQL_INTEGER"), QStringLiteral("INTEGER")},
                                               {QStringLiteral("SQL_DOUBLE"), QStringLiteral("REAL")}};
    const int comma = Find(Beside(aAt) + 1, [this](int i) { return IsSymbol(i, u','); });
    const int type = Beside(comma);
    if (!IsSymbol(comma, u',') || type >= fTokens.size()) return;
    fTokens[aAt].Text = QStringLiteral("CAST");
    fTokens[comma].Text = QStringLiteral(" AS");
    fTokens[type].Text = types.value(fTokens[type].Text.toUpper(), fTokens[type].Text);
}

// The pattern stands in brackets or double quotes, perhaps with single ones inside.
void TTranslation::ContainsPattern(int aAt) {
    const int comma = Find(Beside(aAt) + 1, [this](int i) { return IsSymbol(i, u','); });
    const int pattern = Beside(comma);
    if (pattern >= fTokens.size() || fTokens[pattern].Kind != TKind::Name) return;
    QString text = fTokens[pattern].Text;
    text = text.mid(1, text.size() - 2).trimmed();  // its end may be missing
    if (text.size() > 1 && text.startsWith(u'\'') && text.endsWith(u'\'')) text = text.mid(1).chopped(1);
    fTokens[pattern] = {TKind::Text, SqlText(text)};
}

// 100 / 95 would be 1.
void TTranslation::MakeReal(int aAt) {
    if (aAt < 0 || aAt >= fTokens.size() || fTokens[aAt].Kind != TKind::Number) return;
    auto& text = fTokens[aAt].Text;
    if (std::all_of(text.cbegin(), text.cend(), [](QChar c) { return c.isDigit(); })) text += QStringLiteral(".0");
}

QString TTranslation::Run() {
    while (!fTokens.isEmpty() && (fTokens.last().Kind == TKind::Space || IsSymbol(int(fTokens.size()) - 1, u';')))
        fTokens.removeLast();
    for (int at = 0; at < fTokens.size(); ++at) {
        if (fTokens[at].Kind == TKind::Symbol) {
            if (IsSymbol(at, u'(')) fLimits.append(QString());
            if (IsSymbol(at, u')') && fLimits.size() > 1) fTokens[at].Text.prepend(fLimits.takeLast());
            if (IsSymbol(at, u'/')) {
                MakeReal(Beside(at, -1));
                MakeReal(Beside(at));
            }
            continue;
        }
        if (fTokens[at].Kind != TKind::Word) continue;
        const int open = Beside(at);
        const bool isCall = IsSymbol(open, u'(');
        if (IsWord(at, u"SELECT")) Select(at);
        if (IsWord(at, u"INTO")) Into(at);
        if (!isCall) continue;
        if (IsWord(at, u"CONVERT")) Convert(at);
        if (IsWord(at, u"CONTAINS")) ContainsPattern(at);
        if (IsWord(at, u"IN") && IsSymbol(Beside(open), u'*') && IsSymbol(Beside(Beside(open)), u')'))
            fTokens[Beside(open)].Text = QStringLiteral("-1");  // an empty list finds nothing
    }
    return Join(0, int(fTokens.size())) + fLimits.first();
}

bool TTranslation::EndsAfterWhere() const {
    QVector<bool> levels{false};
    for (int at = 0; at < fTokens.size(); ++at) {
        if (IsSymbol(at, u'(')) levels.append(false);
        if (IsSymbol(at, u')') && levels.size() > 1) levels.removeLast();
        if (IsWord(at, u"WHERE")) levels.last() = true;
    }
    return levels.last();
}

}  // namespace

QString TranslateSql(const QString& aSql) { return TTranslation(aSql).Run(); }

QString JoinSql(const QStringList& aConditions, const QString& aHeader, const QString& aAfter, const QString& aTail) {
    QString conditions;
    for (int i = 0; i < aConditions.size(); ++i) {
        if (aConditions[i].isEmpty()) {
            if (gLogging)
                gLogging->Error(TEmptyFilterCondition_Exception(
                    QStringLiteral("Empty filter condition at WhereCondition #: ") + QString::number(i)));
            continue;
        }
        conditions += (conditions.isEmpty() ? QString() : QStringLiteral(" AND ")) + QStringLiteral("( ") +
                      aConditions[i] + QStringLiteral(" )");
    }
    if (!conditions.isEmpty())
        conditions = (TTranslation(aHeader).EndsAfterWhere() ? QStringLiteral(" AND (") : QStringLiteral(" WHERE (")) +
                     conditions + u')';
    return aHeader + conditions + aAfter + aTail;
}

static QString ReadNumber(const QString& aText) {
    const QString text = aText.trimmed().replace(u',', u'.');
    bool isNumber = false;
    const double number = text.toDouble(&isNumber);
    return isNumber && std::isfinite(number) ? text : QString();
}

QString SqlNumber(const QString& aText) { return SqlNumberList({aText}); }

QString SqlNumberList(const QStringList& aTexts) {
    QStringList numbers;
    for (const auto& text : aTexts)
        if (const auto number = ReadNumber(text); !number.isEmpty()) numbers.append(number);
    return numbers.isEmpty() ? QStringLiteral("-1") : numbers.join(QStringLiteral(", "));
}

QString SqlText(const QString& aText) { return u'\'' + QString(aText).replace(u'\'', QStringLiteral("''")) + u'\''; }
