#include "catalogue/SourceFile.h"

#include <QFile>
#include <QStringDecoder>

std::vector<TSourceLine> ReadSourceLines(const QString& aFolder, const QString& aFile) {
    QFile file(aFolder + '/' + aFile);
    if (!file.open(QIODevice::ReadOnly)) throw TSource_Exception(aFile, 0, file.errorString());
    QStringDecoder utf8(QStringDecoder::Utf8);
    const QString text = utf8(file.readAll());
    if (utf8.hasError()) throw TSource_Exception(aFile, 0, QStringLiteral("not in UTF-8"));
    std::vector<TSourceLine> lines;
    int number = 0;
    for (const QString& line : text.split('\n')) {
        ++number;
        if (!line.trimmed().isEmpty() && !line.startsWith('#')) lines.push_back({number, line});
    }
    return lines;
}

QString TSourceRow::Text(const char* aColumn) const {
    const auto text = fTexts.constFind(QString::fromLatin1(aColumn));
    Require(text != fTexts.constEnd(), QStringLiteral("no column %1").arg(QString::fromLatin1(aColumn)));
    return *text == u"-" ? QString() : *text;
}

QStringList TSourceRow::List(const char* aColumn, QChar aSeparator) const {
    QStringList parts = Text(aColumn).split(aSeparator, Qt::SkipEmptyParts);
    for (QString& part : parts)
        if (part == u"-") part.clear();
    return parts;
}

int TSourceRow::ToInt(const QString& aText) const {
    bool ok = false;
    const int value = aText.toInt(&ok);
    Check(ok, QStringLiteral("\"%1\" is no whole number").arg(aText));
    return value;
}

double TSourceRow::ToNumber(const QString& aText) const {
    bool ok = false;
    const double value = aText.toDouble(&ok);
    Check(ok, QStringLiteral("\"%1\" is no number").arg(aText));
    return value;
}

TSourceTables::TSourceTables(const QString& aFolder, const QString& aFile) : fFile(aFile) {
    TTable* table = nullptr;
    QStringList columns;
    for (const auto& [number, text] : ReadSourceLines(aFolder, aFile)) {
        const auto check = [&, line = number](bool aCondition, const QString& aText) {
            if (!aCondition) throw TSource_Exception(aFile, line, aText);
        };
        QStringList parts = text.section(QStringLiteral(" #"), 0, 0).simplified().split(' ');
        if (text.startsWith('@')) {
            const QString name = parts[0].mid(1);
            check(!fTables.contains(name), QStringLiteral("table \"%1\" stands already above").arg(name));
            table = &fTables[name];
            table->Line = number;
            columns.clear();
            continue;
        }
        check(table, QStringLiteral("a table begins with \"@\" and its name"));
        if (columns.isEmpty()) {
            columns = parts;
            table->Columns = parts.join(' ');
            table->Line = number;
            continue;
        }
        check(parts.size() >= columns.size(), QStringLiteral("%1 columns expected").arg(columns.size()));
        TSourceRow row(aFile, number);
        for (int i = 0; i + 1 < columns.size(); ++i) row.Set(columns[i], parts.takeFirst());
        row.Set(columns.last(), parts.join(' '));
        table->Rows.push_back(row);
    }
}

const std::vector<TSourceRow>& TSourceTables::Table(const char* aName, const QString& aColumns) const {
    const auto table = fTables.constFind(QString::fromLatin1(aName));
    if (table == fTables.constEnd())
        throw TSource_Exception(fFile, 0, QStringLiteral("no table \"%1\"").arg(QString::fromLatin1(aName)));
    if (table->Columns != aColumns)
        throw TSource_Exception(fFile, table->Line, QStringLiteral("columns expected: %1").arg(aColumns));
    return table->Rows;
}
