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
