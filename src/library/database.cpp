#include "database.h"

#include "mediaschema.h"
#include "minidiscschema.h"

#include "base/files.h"
#include "base/newid.h"
#include "base/program.h"
#include "base/textorder.h"

#include <QFileInfo>
#include <QUrl>

#include <sqlite3.h>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Raise it with every change to the tables, and have createTables() bring older files up to it.
constexpr int schemaVersion = 2;

// Marks a file as ours: "Orvn".
constexpr int applicationID = 0x4f72766e;

template <class Value>
Value readValue(DatabaseConnection &connection, const QString &sql)
{
    DatabaseQuery query(connection, sql);
    query.run();
    Value value {};
    if (query.next())
        query.read(value);
    return value;
}

void createTables(DatabaseConnection &connection)
{
    const int version = readValue<int>(connection, u"PRAGMA user_version"_s);
    if (version == schemaVersion)
        return;
    if (version < 1) {
        connection.run(u"CREATE TABLE SortKeys (version TEXT NOT NULL) STRICT"_s);
        connection.run(u"INSERT INTO SortKeys VALUES ('')"_s);
        createMiniDiscTables(connection);
    }
    if (version < 2)
        createMediaTables(connection);
    connection.run(u"PRAGMA application_id = %1"_s.arg(applicationID));
    connection.run(u"PRAGMA user_version = %1"_s.arg(schemaVersion));
}

// Another locale or another release of ICU orders texts differently. The music index, which may be large, is
// sorted anew by MediaLibraryRepository::renewSortKeys().
void renewSortKeys(DatabaseConnection &connection)
{
    const QString version = TextOrder::keyVersion();
    if (readValue<QString>(connection, u"SELECT version FROM SortKeys"_s) == version)
        return;
    renewMiniDiscSortKeys(connection);
    connection.run(u"UPDATE SortKeys SET version = ?"_s, version);
}

} // namespace

DatabaseError::DatabaseError(sqlite3 *connection)
    : DatabaseError([&] {
        const int code = sqlite3_extended_errcode(connection);
        // While it makes the index of the write-ahead log, a full disk has a code of its own.
        switch (code == SQLITE_IOERR_SHMSIZE ? SQLITE_FULL : code & 0xff) {
        case SQLITE_BUSY:
        case SQLITE_LOCKED:
            return tr("Die Datenbank ist gerade durch einen anderen Vorgang belegt.");
        case SQLITE_READONLY:
            return tr("Die Datenbank ist schreibgeschützt.");
        case SQLITE_CORRUPT:
        case SQLITE_NOTADB:
            return tr("Die Datenbankdatei ist beschädigt.");
        case SQLITE_FULL:
            return tr("Auf dem Datenträger der Datenbank ist kein Platz mehr.");
        case SQLITE_CANTOPEN:
            return tr("Die Datenbankdatei lässt sich nicht öffnen.");
        default:
            return tr("Die Datenbank meldet einen Fehler: %1")
                .arg(QString::fromUtf8(sqlite3_errmsg(connection)));
        }
    }())
{
}

std::unique_ptr<OrvaneDatabase> OrvaneDatabase::makeContainer(bool inMemory)
{
    if (inMemory)
        return std::unique_ptr<OrvaneDatabase>(new OrvaneDatabase(InMemory()));
    createFolder(Program::dataFolder());
    return std::make_unique<OrvaneDatabase>(userFile());
}

QString OrvaneDatabase::userFile() { return Program::dataFolder() + u"/Orvane-v1.sqlite"_s; }

OrvaneDatabase::OrvaneDatabase(const QString &file)
    : m_address(QUrl::fromLocalFile(QFileInfo(file).absoluteFilePath()).toString(QUrl::FullyEncoded))
{
    prepare();
}

OrvaneDatabase::OrvaneDatabase(InMemory)
    : m_address(u"file:/%1?vfs=memdb"_s.arg(newID()))
    , m_keeper(std::make_unique<DatabaseConnection>(*this))
{
    prepare();
}

OrvaneDatabase::~OrvaneDatabase() = default;

void OrvaneDatabase::prepare()
{
    DatabaseConnection connection(*this);
    checkOrigin(connection);
    // Counts only for a new file. Fewer pages to write make a scan quicker.
    connection.run(u"PRAGMA page_size = 8192"_s);
    connection.run(u"PRAGMA journal_mode = WAL"_s);
    // Also finds out whether the file can be written at all.
    DatabaseTransaction transaction(connection);
    createTables(connection);
    renewSortKeys(connection);
    transaction.commit();
}

void OrvaneDatabase::checkOrigin(DatabaseConnection &connection) const
{
    const bool isNew = readValue<int>(connection, u"SELECT count(*) FROM sqlite_schema"_s) == 0;
    if (!isNew && readValue<int>(connection, u"PRAGMA application_id"_s) != applicationID)
        throw DatabaseError(tr("Die Datei ist keine Orvane-Datenbank."));
    if (readValue<int>(connection, u"PRAGMA user_version"_s) > schemaVersion)
        throw DatabaseError(
            tr("Sie wurde von einer neueren Orvane-Version angelegt. Bitte Orvane aktualisieren."));
}

DatabaseConnection::DatabaseConnection(const OrvaneDatabase &database)
{
    sqlite3 *connection = nullptr;
    // One thread at a time uses a connection, so it needs no lock of its own.
    const int result = sqlite3_open_v2(database.m_address.toUtf8().constData(), &connection,
        SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_URI | SQLITE_OPEN_NOMUTEX, nullptr);
    m_connection.reset(connection);
    if (result != SQLITE_OK)
        throw DatabaseError(connection);
    sqlite3_busy_timeout(connection, 10'000);
    run(u"PRAGMA foreign_keys = ON"_s);
    // With a write-ahead log this keeps the file whole through a power failure, without a wait at each
    // commit.
    run(u"PRAGMA synchronous = NORMAL"_s);
    // 32 MB at most: lists of a large library stay in memory.
    run(u"PRAGMA cache_size = -32000"_s);
}

DatabaseConnection::~DatabaseConnection() = default;

void DatabaseConnection::Closer::operator()(sqlite3 *connection) const { sqlite3_close(connection); }

DatabaseQuery::DatabaseQuery(DatabaseConnection &connection, const QString &sql)
    : m_connection(connection.m_connection.get())
{
    const QByteArray text = sql.toUtf8();
    sqlite3_stmt *statement = nullptr;
    const int result
        = sqlite3_prepare_v2(m_connection, text.constData(), int(text.size()) + 1, &statement, nullptr);
    m_statement.reset(statement);
    if (result != SQLITE_OK)
        throw DatabaseError(m_connection);
}

void DatabaseQuery::Finalizer::operator()(sqlite3_stmt *statement) const { sqlite3_finalize(statement); }

void DatabaseQuery::reset()
{
    m_state = State::Idle;
    sqlite3_reset(m_statement.get());
    sqlite3_clear_bindings(m_statement.get());
}

void DatabaseQuery::execute()
{
    m_changedRows = 0;
    if (step())
        m_state = State::AtFirstRow;
    else
        m_changedRows = sqlite3_changes(m_connection);
}

bool DatabaseQuery::next()
{
    if (m_state == State::Idle)
        return false;
    if (std::exchange(m_state, State::AtLaterRow) == State::AtFirstRow)
        return true;
    return step();
}

bool DatabaseQuery::step()
{
    switch (sqlite3_step(m_statement.get())) {
    case SQLITE_ROW:
        return true;
    case SQLITE_DONE:
        break;
    default:
        const DatabaseError error(m_connection);
        reset();
        throw error;
    }
    // Lets go of what it read, and of the file with it.
    reset();
    return false;
}

void DatabaseQuery::bind(int place, const QString &text)
{
    const QByteArray bytes = text.toUtf8();
    // With null in place of an empty text's bytes SQLite would store that there is none.
    sqlite3_bind_text(m_statement.get(), place, bytes.constData(), int(bytes.size()), SQLITE_TRANSIENT);
}

void DatabaseQuery::bind(int place, const QByteArray &bytes)
{
    sqlite3_bind_blob(m_statement.get(), place, bytes.constData(), int(bytes.size()), SQLITE_TRANSIENT);
}

void DatabaseQuery::bind(int place, double number) { sqlite3_bind_double(m_statement.get(), place, number); }

void DatabaseQuery::bindNumber(int place, qint64 number)
{
    sqlite3_bind_int64(m_statement.get(), place, number);
}

bool DatabaseQuery::isNull(int column) const
{
    return sqlite3_column_type(m_statement.get(), column) == SQLITE_NULL;
}

qint64 DatabaseQuery::number(int column) const { return sqlite3_column_int64(m_statement.get(), column); }

void DatabaseQuery::readColumn(int column, QString &text) const
{
    const auto *bytes = reinterpret_cast<const char *>(sqlite3_column_text(m_statement.get(), column));
    text = QString::fromUtf8(bytes, sqlite3_column_bytes(m_statement.get(), column));
}

void DatabaseQuery::readColumn(int column, QByteArray &bytes) const
{
    const auto *data = static_cast<const char *>(sqlite3_column_blob(m_statement.get(), column));
    bytes = QByteArray(data, sqlite3_column_bytes(m_statement.get(), column));
}

void DatabaseQuery::readColumn(int column, double &number) const
{
    number = sqlite3_column_double(m_statement.get(), column);
}

DatabaseTransaction::DatabaseTransaction(DatabaseConnection &connection)
    : m_connection(connection)
{
    // Takes the right to write at once: taken later it may be refused, with half the work done.
    m_connection.run(u"BEGIN IMMEDIATE"_s);
}

DatabaseTransaction::~DatabaseTransaction()
{
    if (!m_isOpen)
        return;
    try {
        m_connection.run(u"ROLLBACK"_s);
    } catch (const DatabaseError &) {
        // After some failures, such as a full disk, SQLite has already undone everything itself.
    }
}

void DatabaseTransaction::commit()
{
    m_connection.run(u"COMMIT"_s);
    m_isOpen = false;
}

} // namespace Orvane
