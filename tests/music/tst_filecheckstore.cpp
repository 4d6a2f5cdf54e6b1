/*
 * Runs one store through three checks: a folder, a list without audio files, and a list that is
 * cancelled at once. The checks run in the background, so the test waits for isChecking() to turn
 * false before it reads the message and the results.
 */
#include "audiofiles.h"
#include "base/files.h"
#include "music/audiofilecheckstore.h"

#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestFileCheckStore : public QObject
{
    Q_OBJECT

private:
    const QTemporaryDir m_folder;

private slots:
    void checksAFolderInOrder()
    {
        const QString folder = m_folder.filePath(u"Album"_s);
        createFolder(folder + u"/.hidden"_s);
        for (const QString &name : { u"Track 10.flac"_s, u"Track 2.flac"_s, u".hidden/x.flac"_s })
            writeAudioFile(folder + u'/' + name);
        writeAtomically(folder + u"/notes.txt"_s, "text");
        AudioFileCheckStore store;
        // The second check counts, whatever becomes of the first.
        store.checkFolder(QUrl::fromLocalFile(m_folder.path()));
        store.checkFolder(QUrl::fromLocalFile(folder));
        QTRY_VERIFY(!store.isChecking());
        QCOMPARE(store.statusMessage(), u"Prüfung abgeschlossen"_s);
        // Of the four files only the two tracks directly in Album count; the text file and the one
        // below .hidden are left out.
        QCOMPARE(store.totalCount(), 2);
        QCOMPARE(store.results()->count(), 2);
        // Numbers in names compare by value: character by character, "Track 10" would come before
        // "Track 2".
        QCOMPARE(store.results()->results().front().fileName, u"Track 2.flac"_s);

        store.checkFiles({ QUrl::fromLocalFile(folder + u"/notes.txt"_s) });
        QTRY_VERIFY(!store.isChecking());
        QCOMPARE(store.statusMessage(), u"Keine unterstützten Audiodateien gefunden"_s);

        const QUrl track = QUrl::fromLocalFile(folder + u"/Track 2.flac"_s);
        // No event loop runs between these two calls, so the cancellation comes before any result
        // could be delivered.
        store.checkFiles({ track, track });
        store.cancel();
        QTRY_VERIFY(!store.isChecking());
        QCOMPARE(store.statusMessage(), u"Prüfung abgebrochen"_s);
        QCOMPARE(store.results()->count(), 0);
    }
};

QTEST_GUILESS_MAIN(TestFileCheckStore)

#include "tst_filecheckstore.moc"
