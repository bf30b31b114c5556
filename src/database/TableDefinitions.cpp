#include "database/TableDefinitions.h"

#include <QFile>
#include <QHash>
#include "core/Exceptions.h"

static QString ColumnList(const QString& aColumns) {
    QStringList names = aColumns.split(QStringLiteral(", "));
    for (auto& name : names) name = QuotedName(name);
    return names.join(QStringLiteral(", "));
}

static QVector<TTableDefinition> ReadDefinitions() {
    Q_INIT_RESOURCE(database);  // a static library loses its resources otherwise
    static const QHash<QString, TTableFile> files{{QStringLiteral("@product"), TTableFile::Product},
                                                  {QStringLiteral("@run"), TTableFile::Run},
                                                  {QStringLiteral("@files"), TTableFile::Files},
                                                  {QStringLiteral("@settings"), TTableFile::Settings},
                                                  {QStringLiteral("@reports"), TTableFile::Reports}};
    QFile source(QStringLiteral(":/database/schema.tsv"));
    Require(source.open(QIODevice::ReadOnly), QStringLiteral("schema.tsv is missing"));
    QVector<TTableDefinition> tables;
    auto file = TTableFile::Product;
    const QStringList lines = QString::fromUtf8(source.readAll()).split(u'\n');
    for (const QString& line : lines) {
        if (line.isEmpty() || line.startsWith(u'#')) continue;
        if (line.startsWith(u'@')) {
            Require(files.contains(line), line);
            file = files.value(line);
            continue;
        }
        const QStringList parts = line.split(u'\t');
        Require(parts.size() >= 3, line);
        if (tables.isEmpty() || tables.last().Name != parts[0]) tables.append({parts[0], file, {}, {}});
        auto& table = tables.last();
        const bool isIndex = parts[2] == u"INDEX";
        if (!isIndex) table.Columns.append({parts[1], parts[2]});
        if (isIndex || parts.value(3) == u"yes") table.Indices.append(parts[1]);
    }
    return tables;
}

QString QuotedName(const QString& aName) { return u'"' + QString(aName).replace(u'"', QStringLiteral("\"\"")) + u'"'; }

QString TTableDefinition::CreateTableSql(const QString& aTableName) const {
    QStringList columns;
    for (const auto& column : Columns) columns.append(QuotedName(column.Name) + u' ' + column.Type);
    return QStringLiteral("CREATE TABLE %1 (%2)")
        .arg(QuotedName(aTableName.isEmpty() ? Name : aTableName), columns.join(QStringLiteral(", ")));
}

QStringList TTableDefinition::CreateIndexSql(const QString& aTableName) const {
    const QString table = aTableName.isEmpty() ? Name : aTableName;
    QStringList statements;
    for (const auto& columns : Indices)
        statements.append(QStringLiteral("CREATE INDEX IF NOT EXISTS %1 ON %2 (%3)")
                              .arg(QuotedName(table + u'.' + columns), QuotedName(table), ColumnList(columns)));
    return statements;
}

const QVector<TTableDefinition>& TableDefinitions() {
    static const QVector<TTableDefinition> tables = ReadDefinitions();
    return tables;
}

const TTableDefinition* FindTableDefinition(const QString& aName) {
    static const auto byName = [] {
        QHash<QString, const TTableDefinition*> names;
        for (const auto& table : TableDefinitions()) names.insert(table.Name.toLower(), &table);
        return names;
    }();
    return byName.value(aName.toLower());
}
