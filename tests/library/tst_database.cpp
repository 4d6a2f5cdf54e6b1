/*
 * Checks how a database is opened, refused, shared in memory and brought up to date. Tests that
 * need a file make it in a temporary folder of their own. They close it by leaving an inner scope,
 * so that the next opening starts from what is on disk.
 */
#include "library/database.h"
#include "library/minidiscrepository.h"

#include "base/files.h"

#include <QTemporaryDir>
#include <QTest>

#include <thread>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestDatabase : public QObject
{
    Q_OBJECT

private slots:
    void keepsItsRecords()
    {
        QTemporaryDir folder;
        // %, ? and # have a meaning of their own in a URI, and the ö and ß are not ASCII. The file
        // must still appear under exactly this name.
        const QString file = folder.filePath(u"Größe 100%?#.sqlite"_s);
        DiscDraft draft;
        draft.mdNumber = u"MD-0001"_s;
        {
            const OrvaneDatabase database(file);
            MiniDiscRepository(database).create(draft);
        }
        QVERIFY(QFileInfo::exists(file));
        const OrvaneDatabase database(file);
        QCOMPARE(MiniDiscRepository(database).fetch().size(), size_t(1));
    }

    void refusesWhatItCannotUse_data()
    {
        // Empty content keeps the valid file that the test makes first, and "half" stands for the
        // beginning of that file. Anything else replaces it.
        QTest::addColumn<QByteArray>("content");
        QTest::addColumn<QString>("change");
        QTest::addColumn<QString>("reason");
        QTest::newRow("no database") << QByteArray(5000, 'x') << QString() << u"beschädigt"_s;
        QTest::newRow("cut off") << QByteArray("half") << QString() << u"beschädigt"_s;
        QTest::newRow("newer") << QByteArray() << u"PRAGMA user_version = 999"_s << u"neueren"_s;
        QTest::newRow("another program's")
            << QByteArray() << u"PRAGMA application_id = 7"_s << u"keine Orvane"_s;
    }

    void refusesWhatItCannotUse()
    {
        QFETCH(QByteArray, content);
        QFETCH(QString, change);
        QFETCH(QString, reason);
        QTemporaryDir folder;
        const QString file = folder.filePath(u"a.sqlite"_s);
        {
            const OrvaneDatabase database(file);
            DatabaseConnection connection(database);
            if (!change.isEmpty())
                connection.run(change);
        }
        if (content == "half")
            content = readWhole(file, 1'000'000).first(10'000);
        if (!content.isEmpty())
            writeAtomically(file, content);

        const QByteArray before = readWhole(file, 1'000'000);
        try {
            const OrvaneDatabase database(file);
            QFAIL("It was opened.");
        } catch (const DatabaseError &error) {
            QVERIFY2(error.description().contains(reason), qPrintable(error.description()));
        }
        QCOMPARE(readWhole(file, 1'000'000), before);
        // A refusal must leave neither changed bytes nor a journal or other file beside the
        // database.
        QCOMPARE(QDir(folder.path()).entryList(QDir::Files), QStringList { u"a.sqlite"_s });
    }

    void memoryIsSharedByThreadsAndThenGone()
    {
        const auto database = OrvaneDatabase::makeContainer(true);
        DatabaseConnection connection(*database);
        connection.run(u"CREATE TABLE Note (text TEXT, time INTEGER, flag INTEGER, size REAL)"_s);
        const QDateTime time = QDateTime::fromMSecsSinceEpoch(1'700'000'000'123);
        // The other thread has its own connection and must find the table made here. It is joined
        // before the query, so the row is there.
        std::thread writer([&] {
            DatabaseConnection other(*database);
            other.run(
                u"INSERT INTO Note VALUES (?, ?, ?, ?)"_s, QString(), time, true, std::optional<double>());
        });
        writer.join();

        DatabaseQuery query(connection, u"SELECT text, time, flag, size FROM Note"_s);
        query.run();
        QVERIFY(query.next());
        std::optional<QString> text;
        QDateTime readTime;
        bool flag = false;
        // Starts with a value so that reading NULL has to clear it. The null QString, by contrast,
        // comes back as an empty text and not as a missing one.
        std::optional<double> size = 1;
        query.read(text, readTime, flag, size);
        QCOMPARE(text, std::optional(u""_s));
        QCOMPARE(readTime, time);
        QVERIFY(flag);
        QVERIFY(!size);

        const auto another = OrvaneDatabase::makeContainer(true);
        DatabaseConnection fresh(*another);
        // A second database in memory is separate from the first, so the table is unknown there.
        QVERIFY_EXCEPTION_THROWN(fresh.run(u"SELECT * FROM Note"_s), DatabaseError);
    }

    void sortKeysOfAnotherOrderAreRenewed()
    {
        QTemporaryDir folder;
        const QString file = folder.filePath(u"a.sqlite"_s);
        {
            const OrvaneDatabase database(file);
            MiniDiscRepository repository(database);
            for (const QString &number : { u"MD-2"_s, u"MD-10"_s }) {
                DiscDraft draft;
                draft.mdNumber = number;
                repository.create(draft);
            }
            DatabaseConnection connection(database);
            // Spoils both derived columns. Compared as bytes, MD-10 comes before MD-2, and an
            // empty search text matches no search.
            connection.run(u"UPDATE MiniDisc SET mdNumberKey = CAST(mdNumber AS BLOB), searchText = ''"_s);
            // The foreign version is what tells the next opening to build the keys again.
            connection.run(u"UPDATE SortKeys SET version = 'older'"_s);
        }
        const OrvaneDatabase database(file);
        const MiniDiscList found = MiniDiscRepository(database).fetch(u"md"_s);
        QCOMPARE(found.size(), size_t(2));
        // Finding both shows that the search texts are back, and MD-2 in front shows that numbers
        // are again compared by value.
        QCOMPARE(found[0]->mdNumber, u"MD-2"_s);
    }
};

QTEST_GUILESS_MAIN(TestDatabase)
#include "tst_database.moc"
