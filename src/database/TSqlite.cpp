#include "database/TSqlite.h"

#include <sqlite3.h>

#include <QRegularExpression>
#include <QUrl>
#include <cerrno>
#include <cmath>
#include "core/Exceptions.h"
#include "core/Files.h"
#include "database/TableDefinitions.h"

constexpr int ProductFileId = 1514422612;  // "ZDAT", set by the program that builds the product file
constexpr int MaxStatements = 256;

// ---- functions of the query dialect

static QString TextOf(sqlite3_value* aValue) {
    return QString::fromUtf8(reinterpret_cast<const char*>(sqlite3_value_text(aValue)), sqlite3_value_bytes(aValue));
}

static void SetText(sqlite3_context* aContext, const QString& aText) {
    const QByteArray utf8 = aText.toUtf8();
    sqlite3_result_text(aContext, utf8.constData(), int(utf8.size()), SQLITE_TRANSIENT);
}

// "*" stands for any characters, also none
static bool MatchesTerm(QStringView aText, const QStringList& aParts) {
    if (aParts.size() == 1) return aText == aParts.first();
    if (aText.size() < aParts.first().size() + aParts.last().size() || !aText.startsWith(aParts.first()) ||
        !aText.endsWith(aParts.last()))
        return false;
    aText = aText.sliced(aParts.first().size()).chopped(aParts.last().size());
    for (int i = 1; i + 1 < aParts.size(); ++i) {
        const auto at = aText.indexOf(aParts[i]);
        if (at < 0) return false;
        aText = aText.sliced(at + aParts[i].size());
    }
    return true;
}

using TPattern = QVector<QVector<QStringList>>;  // one of: all of: term, cut at "*"

static TPattern ReadPattern(const QString& aText) {
    static const QRegularExpression either(QStringLiteral("\\s+OR\\s+"), QRegularExpression::CaseInsensitiveOption);
    static const QRegularExpression both(QStringLiteral("\\s+AND\\s+"), QRegularExpression::CaseInsensitiveOption);
    TPattern pattern;
    for (const auto& group : aText.trimmed().toCaseFolded().split(either)) {
        pattern.append(QVector<QStringList>());
        for (const auto& term : group.split(both)) pattern.last().append(term.split(u'*'));
    }
    return pattern;
}

static void Contains(sqlite3_context* aContext, int, sqlite3_value** aValues) {
    if (sqlite3_value_type(aValues[0]) == SQLITE_NULL) return;
    auto* pattern = static_cast<TPattern*>(sqlite3_get_auxdata(aContext, 1));
    std::unique_ptr<TPattern> created;
    if (!pattern) {
        created = std::make_unique<TPattern>(ReadPattern(TextOf(aValues[1])));
        pattern = created.get();
    }
    const QString text = TextOf(aValues[0]).toCaseFolded();
    const bool found = std::any_of(pattern->cbegin(), pattern->cend(), [&text](const auto& aGroup) {
        return std::all_of(aGroup.cbegin(), aGroup.cend(),
                           [&text](const auto& aTerm) { return MatchesTerm(text, aTerm); });
    });
    sqlite3_result_int(aContext, found);
    if (created)  // read once for all rows of a statement
        sqlite3_set_auxdata(aContext, 1, created.release(), [](void* aOld) { delete static_cast<TPattern*>(aOld); });
}

static void Concat(sqlite3_context* aContext, int aCount, sqlite3_value** aValues) {
    QString text;
    for (int i = 0; i < aCount; ++i) text += TextOf(aValues[i]);
    SetText(aContext, text);
}

static void UpperCase(sqlite3_context* aContext, int, sqlite3_value** aValues) {
    if (sqlite3_value_type(aValues[0]) != SQLITE_NULL) SetText(aContext, TextOf(aValues[0]).toUpper());
}

static void Power(sqlite3_context* aContext, int, sqlite3_value** aValues) {
    if (sqlite3_value_type(aValues[0]) == SQLITE_NULL || sqlite3_value_type(aValues[1]) == SQLITE_NULL) return;
    sqlite3_result_double(aContext, std::pow(sqlite3_value_double(aValues[0]), sqlite3_value_double(aValues[1])));
}

static void Pi(sqlite3_context* aContext, int, sqlite3_value**) { sqlite3_result_double(aContext, M_PI); }

// ---- connection

TSqlite::TSqlite(const QString& aFile, TMode aMode) {
    // Statistics that nobody reads would make all threads wait for one lock at every allocation.
    [[maybe_unused]] static const int withoutStatistics = sqlite3_config(SQLITE_CONFIG_MEMSTATUS, 0);
    const int access = aMode == TMode::ReadOnly ? SQLITE_OPEN_READONLY
                       : aMode == TMode::Create ? SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE
                                                : SQLITE_OPEN_READWRITE;
    const int result = sqlite3_open_v2(aFile.toUtf8().constData(), &fDb,
                                       access | SQLITE_OPEN_NOMUTEX | SQLITE_OPEN_URI | SQLITE_OPEN_EXRESCODE, nullptr);
    if (result != SQLITE_OK) {
        const QString reason = QString::fromUtf8(sqlite3_errmsg(fDb));
        sqlite3_close(fDb);
        throw TAKyrelException(QStringLiteral("%1: %2").arg(aFile, reason));
    }
    // A misspelt column in double quotes is an error and not a text.
    sqlite3_db_config(fDb, SQLITE_DBCONFIG_DQS_DML, 0, nullptr);
    sqlite3_db_config(fDb, SQLITE_DBCONFIG_DQS_DDL, 0, nullptr);
    sqlite3_busy_timeout(fDb, 5000);
    struct {
        const char* Name;
        int Arguments;
        void (*Function)(sqlite3_context*, int, sqlite3_value**);
    } constexpr functions[] = {
        {"contains", 2, Contains}, {"concat", -1, Concat}, {"ucase", 1, UpperCase}, {"power", 2, Power}, {"pi", 0, Pi}};
    for (const auto& function : functions)
        sqlite3_create_function(fDb, function.Name, function.Arguments, SQLITE_UTF8 | SQLITE_DETERMINISTIC, nullptr,
                                function.Function, nullptr, nullptr);
    Exec(QStringLiteral("PRAGMA case_sensitive_like = ON"));
}

TSqlite::~TSqlite() {
    ForgetStatements();
    sqlite3_close(fDb);
}

void TSqlite::ForgetStatements() {
    for (auto* statement : std::as_const(fStatements)) sqlite3_finalize(statement);
    fStatements.clear();
}

QString TSqlite::RunFile(const QString& aTablesPath, int aRunNumber) {
    return JoinPath(aTablesPath, QStringLiteral("ZD_Run%1.adt").arg(aRunNumber));
}

// What the user must know: the file's name and what is wrong with it.
static TAKyrelException Unusable(const QString& aFile, const QString& aReason) {
    return TAKyrelException(QStringLiteral("The product data %1 can't be used: %2").arg(aFile, aReason));
}

std::unique_ptr<TSqlite> TSqlite::OpenRun(const QString& aTablesPath, const QString& aProductFile, int aRunNumber,
                                          bool aColumnMap) {
    const QString products = JoinPath(aTablesPath, aProductFile);
    if (!CheckFileExists(products)) throw Unusable(products, QStringLiteral("it is missing"));
    auto db = std::make_unique<TSqlite>(RunFile(aTablesPath, aRunNumber), TMode::Create);
    // The run file is worthless after a crash. Large pages hold a whole document of the simulation; deleted ones needn't
    // be overwritten.
    for (const char* setting :
         {"page_size = 16384", "secure_delete = OFF", "synchronous = OFF", "journal_mode = WAL", "temp_store = MEMORY"})
        db->Exec(QStringLiteral("PRAGMA ") + QLatin1String(setting));
    db->AttachProducts(products, aColumnMap);
    return db;
}

void TSqlite::CheckProducts(const QString& aSchema) {
    TStatement id(*this, QStringLiteral("PRAGMA %1.application_id").arg(aSchema), {}, false);
    if (!id.Step() || id.Int(0) != ProductFileId) throw TAKyrelException(QStringLiteral("it is another kind of file"));
}

void TSqlite::CheckProductFile(const QString& aFile) {
    if (!CheckFileExists(aFile)) throw Unusable(aFile, QStringLiteral("it is missing"));
    try {
        TSqlite(aFile, TMode::ReadOnly).CheckProducts(QStringLiteral("main"));
    } catch (const TAKyrelException& e) { throw Unusable(aFile, e.Message()); }
}

void TSqlite::AttachProducts(const QString& aFile, bool aColumnMap) {
    try {
        const QString uri =
            QStringLiteral("file:%1?mode=ro").arg(QString::fromLatin1(QUrl::toPercentEncoding(aFile, "/")));
        Exec(QStringLiteral("ATTACH ? AS zd"), {uri});
        // Keeps the reader's lock: taking it anew costs more than reading a row.
        Exec(QStringLiteral("PRAGMA zd.locking_mode = EXCLUSIVE"));
        CheckProducts(QStringLiteral("zd"));
    } catch (const TAKyrelException& e) { throw Unusable(aFile, e.Message()); }
    // Results of queries. Not in "temp": each new table there would make all prepared statements void.
    Exec(QStringLiteral("ATTACH ':memory:' AS q"));
    if (!aColumnMap) return;
    QHash<QString, QStringList> views;
    try {
        TStatement map(*this, QStringLiteral("SELECT Table_, Plain_, Stored_ FROM zd.ZD_ColumnMap ORDER BY rowid"));
        while (map.Step())
            views[map.Text(0)].append(QuotedName(map.Text(2)) + QStringLiteral(" AS ") + QuotedName(map.Text(1)));
    } catch (const TAKyrelException&) {
        return;  // a developer's file has no map
    }
    // The view hides the table. Datasets need its row ids.
    for (auto view = views.cbegin(); view != views.cend(); ++view)
        Exec(QStringLiteral("CREATE TEMP VIEW %1 AS SELECT _rowid_ AS _rowid_, %2 FROM zd.%1")
                 .arg(QuotedName(view.key()), view.value().join(QStringLiteral(", "))));
}

void TSqlite::Fail() {
    const int kind = sqlite3_errcode(fDb) & 0xFF;
    const bool isFull = kind == SQLITE_FULL || (kind == SQLITE_IOERR && sqlite3_system_errno(fDb) == ENOSPC);
    const QString reason = isFull ? QStringLiteral("~DiskFull: ") + QString::fromUtf8(sqlite3_db_filename(fDb, "main"))
                                  : QString::fromUtf8(sqlite3_errmsg(fDb));
    if (isFull || kind == SQLITE_IOERR || kind == SQLITE_READONLY) DiskError = reason;
    if (kind == SQLITE_CORRUPT || kind == SQLITE_NOTADB) throw TDamagedFile_Exception(reason);
    throw TAKyrelException(reason);
}

void TSqlite::Exec(const QString& aSql, const QVariantList& aValues, bool aKeep) {
    TStatement statement(*this, aSql, aValues, aKeep);
    while (statement.Step()) {}
}

void TSqlite::RollBack() {
    if (!sqlite3_get_autocommit(fDb)) Exec(QStringLiteral("ROLLBACK"));
}

qint64 TSqlite::Changes() const { return sqlite3_total_changes64(fDb); }
qint64 TSqlite::LastInsertId() const { return sqlite3_last_insert_rowid(fDb); }

qint64 TSqlite::DataVersion() {
    TStatement version(*this, QStringLiteral("PRAGMA main.data_version"));
    return version.Step() ? version.Int(0) : 0;
}

void TSqlite::SetCancelFlag(const std::atomic<bool>* aFlag) {
    // Looked at every few microseconds. An interrupt from outside could come just before the statement begins and be lost.
    const auto isSet = [](void* aData) { return int(static_cast<const std::atomic<bool>*>(aData)->load()); };
    sqlite3_progress_handler(fDb, aFlag ? 1000 : 0, aFlag ? +isSet : nullptr, const_cast<std::atomic<bool>*>(aFlag));
}

// ---- statement

TStatement::TStatement(TSqlite& aDb, const QString& aSql, const QVariantList& aValues, bool aKeep)
    : fDb(aDb), fSql(aSql), fKeep(aKeep) {
    fStatement = fDb.fStatements.take(fSql);
    if (!fStatement) {
        const QByteArray sql = fSql.toUtf8();
        const char* rest = nullptr;
        if (sqlite3_prepare_v3(fDb.fDb, sql.constData(), int(sql.size()), fKeep ? SQLITE_PREPARE_PERSISTENT : 0,
                               &fStatement, &rest))
            fDb.Fail();
        const bool isOne = fStatement && QByteArray(rest).trimmed().isEmpty();
        if (!isOne) {
            sqlite3_finalize(fStatement);
            throw TAKyrelException(QStringLiteral("not exactly one statement"));
        }
    }
    int place = 0;
    for (const auto& value : aValues) {
        ++place;
        switch (value.typeId()) {
            case QMetaType::UnknownType:
            case QMetaType::Nullptr:
                sqlite3_bind_null(fStatement, place);
                break;
            case QMetaType::Bool:
            case QMetaType::Int:
            case QMetaType::UInt:
            case QMetaType::LongLong:
                sqlite3_bind_int64(fStatement, place, value.toLongLong());
                break;
            case QMetaType::Float:
            case QMetaType::Double:
                sqlite3_bind_double(fStatement, place, value.toDouble());
                break;
            case QMetaType::QByteArray: {
                const auto bytes = value.toByteArray();
                sqlite3_bind_blob64(fStatement, place, bytes.constData(), quint64(bytes.size()), SQLITE_TRANSIENT);
                break;
            }
            default: {
                const auto text = value.toString().toUtf8();
                sqlite3_bind_text(fStatement, place, text.constData(), int(text.size()), SQLITE_TRANSIENT);
            }
        }
    }
}

TStatement::~TStatement() {
    if (!fKeep || fDb.fStatements.contains(fSql)) {  // a second one of the same text was in use
        sqlite3_finalize(fStatement);
        return;
    }
    sqlite3_reset(fStatement);
    sqlite3_clear_bindings(fStatement);
    if (fDb.fStatements.size() >= MaxStatements) fDb.ForgetStatements();
    fDb.fStatements.insert(fSql, fStatement);
}

bool TStatement::Step() {
    const int result = sqlite3_step(fStatement);
    if (result != SQLITE_ROW && result != SQLITE_DONE) fDb.Fail();
    return result == SQLITE_ROW;
}

int TStatement::ColumnCount() const { return sqlite3_column_count(fStatement); }
QString TStatement::ColumnName(int aColumn) const {
    return QString::fromUtf8(sqlite3_column_name(fStatement, aColumn));
}
QString TStatement::ColumnType(int aColumn) const {
    return QString::fromUtf8(sqlite3_column_decltype(fStatement, aColumn));
}
qint64 TStatement::Int(int aColumn) const { return sqlite3_column_int64(fStatement, aColumn); }

QString TStatement::Text(int aColumn) const {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(fStatement, aColumn));
    return QString::fromUtf8(text, sqlite3_column_bytes(fStatement, aColumn));
}

QVariant TStatement::Value(int aColumn) const {
    auto* value = sqlite3_column_value(fStatement, aColumn);  // one look-up: whole rows of 70 columns are read
    switch (sqlite3_value_type(value)) {
        case SQLITE_INTEGER:
            return qint64(sqlite3_value_int64(value));
        case SQLITE_FLOAT:
            return sqlite3_value_double(value);
        case SQLITE_TEXT:
            return TextOf(value);
        case SQLITE_BLOB:
            return QByteArray(static_cast<const char*>(sqlite3_value_blob(value)), sqlite3_value_bytes(value));
        default:
            return {};
    }
}
