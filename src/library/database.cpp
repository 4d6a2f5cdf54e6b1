#include "database.h"

#include "mediaschema.h"
#include "minidiscschema.h"

#include "base/files.h"
#include "base/newid.h"
#include "base/program.h"
#include "base/textorder.h"

#include <QFileInfo>
#include <QSqlError>
#include <QUrl>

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

DatabaseError::DatabaseError(const QSqlError &error)
    : DatabaseError([&] {
        const int code = error.nativeErrorCode().toInt();
        // Its own code for a full disk, while it makes the index of the write-ahead log.
        constexpr int noRoomForIndex = 10 | 19 << 8;
        // The primary result codes of SQLite; the higher bits only refine them.
        switch (code == noRoomForIndex ? 13 : code & 0xff) {
        case 5:
        case 6:
            return tr("Die Datenbank ist gerade durch einen anderen Vorgang belegt.");
        case 8:
            return tr("Die Datenbank ist schreibgeschützt.");
        case 11:
        case 26:
            return tr("Die Datenbankdatei ist beschädigt.");
        case 13:
            return tr("Auf dem Datenträger der Datenbank ist kein Platz mehr.");
        case 14:
            return tr("Die Datenbankdatei lässt sich nicht öffnen.");
        default:
            return tr("Die Datenbank meldet einen Fehler: %1").arg(error.databaseText());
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
    : m_connection(QSqlDatabase::addDatabase(u"QSQLITE"_s, newID()))
{
    m_connection.setDatabaseName(database.m_address);
    m_connection.setConnectOptions(u"QSQLITE_OPEN_URI;QSQLITE_BUSY_TIMEOUT=10000"_s);
    try {
        if (!m_connection.open())
            throw DatabaseError(m_connection.lastError());
        run(u"PRAGMA foreign_keys = ON"_s);
        // With a write-ahead log this keeps the file whole
        // through a power failure, without a wait at each commit.
        run(u"PRAGMA synchronous = NORMAL"_s);
        // 32 MB at most: lists of a large library stay in memory.
        run(u"PRAGMA cache_size = -32000"_s);
    } catch (...) {
        const QString name = m_connection.connectionName();
        m_connection = {};
        QSqlDatabase::removeDatabase(name);
        throw;
    }
}

DatabaseConnection::~DatabaseConnection()
{
    const QString name = m_connection.connectionName();
    m_connection = {};
    QSqlDatabase::removeDatabase(name);
}

DatabaseQuery::DatabaseQuery(DatabaseConnection &connection, const QString &sql)
    : m_query(connection.m_connection)
{
    m_query.setForwardOnly(true);
    if (!m_query.prepare(sql))
        throw DatabaseError(m_query.lastError());
}

void DatabaseQuery::execute()
{
    if (!m_query.exec())
        throw DatabaseError(m_query.lastError());
}

bool DatabaseQuery::next()
{
    if (m_query.next())
        return true;
    if (m_query.lastError().isValid())
        throw DatabaseError(m_query.lastError());
    return false;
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
