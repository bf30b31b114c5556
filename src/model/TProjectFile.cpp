#include "model/TProjectFile.h"

#include <QFile>
#include <QRegularExpression>
#include <QStringDecoder>
#include "core/Exceptions.h"
#include "core/Platform.h"
#include "core/Texts.h"

const QVector<QPair<QString, QString TProjectFile::*>>& TProjectFile::DefaultsKeys() {
    using O = TProjectFile;
    static const QVector<QPair<QString, QString O::*>> keys{
        {QStringLiteral("CustomerID"), &O::CustomerID},
        {QStringLiteral("CustomerDepartment"), &O::CustomerDepartment},
        {QStringLiteral("CustomerFax"), &O::CustomerFax},
        {QStringLiteral("CustomerEditor"), &O::CustomerEditor},
        {QStringLiteral("CustomerEmail"), &O::CustomerEmail},
        {QStringLiteral("CustomerPhone"), &O::CustomerTelephone},
        {QStringLiteral("CustomerAddress1"), &O::CustomerAddress1},
        {QStringLiteral("CustomerAddress2"), &O::CustomerAddress2},
        {QStringLiteral("CustomerAddress3"), &O::CustomerAddress3},
        {QStringLiteral("ProjectID"), &O::ProjectID},
        {QStringLiteral("ProjectName1"), &O::ProjectName1},
        {QStringLiteral("ProjectName2"), &O::ProjectName2},
        {QStringLiteral("ProjectEngineer"), &O::ProjectEditor},
        {QStringLiteral("ProjectEmail"), &O::ProjectEmail},
        {QStringLiteral("VantoAddress1"), &O::VantoAddress1},
        {QStringLiteral("VantoAddress2"), &O::VantoAddress2},
        {QStringLiteral("ProjectRemarks"), &O::ProjectRemarks}};
    return keys;
}

QString TProjectFile::DefaultsFile() {
    static const QRegularExpression forbidden(QStringLiteral("[<>:\"/\\\\|?*\\x00-\\x1f]"));
    return GetLocalAppDataProductPath() + QStringLiteral("ProjectAdminSettings_") +
           GetWindowsUserName().replace(forbidden, QStringLiteral("_")) + QStringLiteral(".txt");
}

void TProjectFile::Init() {
    QByteArray contents;
    try {
        QFile file(DefaultsFile());
        if (file.open(QIODevice::ReadOnly)) contents = file.readAll();
    } catch (const TSystem_Exception&) {  // a user without a name has no defaults
    }
    QStringDecoder utf8(QStringDecoder::Utf8);  // skips the byte-order mark
    QString text = utf8(contents);
    if (utf8.hasError()) text = FromAnsi(contents);  // an older program wrote the file

    QHash<QString, QString> values;
    for (const QString& line : text.split(QLatin1Char('\n'))) {
        const int separator = int(line.indexOf(QLatin1Char('=')));
        if (separator > 0)
            values[line.left(separator).trimmed().toLower()] = line.mid(separator + 1).remove(QLatin1Char('\r'));
    }
    for (const auto& [key, property] : DefaultsKeys()) this->*property = values.value(key.toLower());
}
