#pragma once

#include "base/error.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QSqlDatabase>
#include <QSqlQuery>

#include <concepts>
#include <memory>
#include <optional>

class QSqlError;

// The one place that knows how Orvane keeps its records: an SQLite file and a thin layer over Qt Sql.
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
    explicit DatabaseError(const QSqlError &error);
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

    QSqlDatabase m_connection;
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
        int place = 0;
        (m_query.bindValue(place++, stored(values)), ...);
        execute();
    }

    bool next();

    template <class... Values>
    void read(Values &...values) const
    {
        int column = 0;
        (restore(m_query.value(column++), values), ...);
    }

    // How many rows the statement changed.
    int changedRows() const { return m_query.numRowsAffected(); }

private:
    void execute();

    // A null text would be stored as "absent".
    static QVariant stored(const QString &text) { return text.isNull() ? QVariant(QLatin1String("")) : text; }
    static QVariant stored(const QByteArray &bytes) { return bytes.isNull() ? QByteArray("") : bytes; }
    static QVariant stored(const QDateTime &time) { return time.toMSecsSinceEpoch(); }
    static QVariant stored(bool flag) { return int(flag); }
    static QVariant stored(std::integral auto number) { return qint64(number); }
    static QVariant stored(double number) { return number; }
    template <class Value>
    static QVariant stored(const std::optional<Value> &value)
    {
        return value ? stored(*value) : QVariant();
    }

    static void restore(const QVariant &value, QString &text) { text = value.toString(); }
    static void restore(const QVariant &value, QByteArray &bytes) { bytes = value.toByteArray(); }
    static void restore(const QVariant &value, QDateTime &time)
    {
        // For the local time the system's time zone would be looked up, file access and all, for every value.
        time = QDateTime::fromMSecsSinceEpoch(value.toLongLong(), Qt::UTC);
    }
    static void restore(const QVariant &value, bool &flag) { flag = value.toLongLong() != 0; }
    template <std::integral Number>
    static void restore(const QVariant &value, Number &number)
    {
        number = Number(value.toLongLong());
    }
    static void restore(const QVariant &value, double &number) { number = value.toDouble(); }
    template <class Value>
    static void restore(const QVariant &value, std::optional<Value> &optional)
    {
        if (value.isNull())
            optional.reset();
        else
            restore(value, optional.emplace());
    }

    QSqlQuery m_query;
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
