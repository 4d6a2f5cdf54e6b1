#pragma once

#include "base/error.h"

#include <QCoreApplication>
#include <QDateTime>

#include <concepts>
#include <memory>
#include <optional>

struct sqlite3;
struct sqlite3_stmt;

// The one place that knows how Orvane keeps its records: a thin layer over SQLite itself, since scans and
// lists spend most of their time here.
//   DatabaseConnection connection(database);
//   DatabaseTransaction transaction(connection);
//   connection.run(u"UPDATE MDTrack SET title = ? WHERE id = ?"_s, title, id);
//   transaction.commit();
//
//   DatabaseQuery query(connection, u"SELECT title, year FROM MiniDisc WHERE artist = ?"_s);
//   query.run(artist);
//   while (query.next())
//       query.read(disc.discTitle, disc.year);
namespace Orvane {

class DatabaseConnection;

class DatabaseError : public ErrorType<DatabaseError>
{
    Q_DECLARE_TR_FUNCTIONS(DatabaseError)

public:
    using ErrorType::ErrorType;
    explicit DatabaseError(sqlite3 *connection);
};

// The opened database. Any thread may open it and make connections to it.
class OrvaneDatabase
{
    Q_DECLARE_TR_FUNCTIONS(OrvaneDatabase)

public:
    // The user's database, created where there is none; in memory it is gone with the object. Throws a
    // DatabaseError with the reason when it can't be opened; the file then stays as it was.
    static std::unique_ptr<OrvaneDatabase> makeContainer(bool inMemory = false);
    static QString userFile();

    explicit OrvaneDatabase(const QString &file);
    ~OrvaneDatabase();
    Q_DISABLE_COPY_MOVE(OrvaneDatabase)

private:
    friend class DatabaseConnection;
    struct InMemory
    {
    };

    explicit OrvaneDatabase(InMemory);
    void prepare();
    void checkOrigin(DatabaseConnection &connection) const;

    // What SQLite is told to open.
    QString m_address;
    // A database in memory lives as long as someone is connected.
    std::unique_ptr<DatabaseConnection> m_keeper;
};

// Belongs to the thread that makes it and costs less than a millisecond: work on a SerialQueue makes one of
// its own for each operation. It outlives its queries, and the database outlives it.
class DatabaseConnection
{
public:
    explicit DatabaseConnection(const OrvaneDatabase &database);
    ~DatabaseConnection();
    Q_DISABLE_COPY_MOVE(DatabaseConnection)

    // For a statement without a result.
    template <class... Values>
    void run(const QString &sql, const Values &...values);

private:
    friend class DatabaseQuery;

    struct Closer
    {
        void operator()(sqlite3 *connection) const;
    };

    std::unique_ptr<sqlite3, Closer> m_connection;
};

// One statement, prepared once; run it as often as needed. Values are bound in the order of the question
// marks and read in the order of the columns: texts, bytes, numbers, flags, times (in milliseconds, read as
// UTC), and each as an optional where it may be absent.
class DatabaseQuery
{
public:
    DatabaseQuery(DatabaseConnection &connection, const QString &sql);

    template <class... Values>
    void run(const Values &...values)
    {
        reset();
        int place = 0;
        (bind(++place, values), ...);
        execute();
    }

    bool next();

    template <class... Values>
    void read(Values &...values) const
    {
        int column = 0;
        (readColumn(column++, values), ...);
    }

    // How many rows the statement changed.
    int changedRows() const { return m_changedRows; }

private:
    enum class State { Idle, AtFirstRow, AtLaterRow };

    struct Finalizer
    {
        void operator()(sqlite3_stmt *statement) const;
    };

    void reset();
    void execute();
    bool step();

    void bind(int place, const QString &text);
    void bind(int place, const QByteArray &bytes);
    void bind(int place, const QDateTime &time) { bind(place, time.toMSecsSinceEpoch()); }
    void bind(int place, std::integral auto number) { bindNumber(place, qint64(number)); }
    void bind(int place, double number);
    template <class Value>
    void bind(int place, const std::optional<Value> &value)
    {
        // A place without a value is null.
        if (value)
            bind(place, *value);
    }
    void bindNumber(int place, qint64 number);

    bool isNull(int column) const;
    qint64 number(int column) const;
    void readColumn(int column, QString &text) const;
    void readColumn(int column, QByteArray &bytes) const;
    void readColumn(int column, QDateTime &time) const
    {
        // For the local time the system's time zone would be looked up, file access and all, for every value.
        time = QDateTime::fromMSecsSinceEpoch(number(column), Qt::UTC);
    }
    void readColumn(int column, bool &flag) const { flag = number(column) != 0; }
    template <std::integral Number>
    void readColumn(int column, Number &value) const
    {
        value = Number(number(column));
    }
    void readColumn(int column, double &number) const;
    template <class Value>
    void readColumn(int column, std::optional<Value> &value) const
    {
        if (isNull(column))
            value.reset();
        else
            readColumn(column, value.emplace());
    }

    sqlite3 *m_connection;
    std::unique_ptr<sqlite3_stmt, Finalizer> m_statement;
    State m_state = State::Idle;
    int m_changedRows = 0;
};

template <class... Values>
void DatabaseConnection::run(const QString &sql, const Values &...values)
{
    DatabaseQuery(*this, sql).run(values...);
}

// Everything since its beginning is undone unless it is committed. Other connections go on reading meanwhile;
// one that wants to write waits, so work that takes long prepares its rows before it begins.
class DatabaseTransaction
{
public:
    explicit DatabaseTransaction(DatabaseConnection &connection);
    ~DatabaseTransaction();
    Q_DISABLE_COPY_MOVE(DatabaseTransaction)

    void commit();

private:
    DatabaseConnection &m_connection;
    bool m_isOpen = true;
};

} // namespace Orvane
