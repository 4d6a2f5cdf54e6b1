#include "audiofiles.h"
#include "base/settings.h"
#include "studio/studiostore.h"

#include <QDir>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>

#include <cmath>

using namespace Orvane;
using namespace Qt::StringLiterals;

// The deck with a music library of real files; the sound card takes samples at the usual pace, but is none.
class TestStudioStore : public QObject
{
    Q_OBJECT

private:
    QString path(const QString &name) const { return m_folder->filePath(name); }

    // An album of the library, whose tracks need not have files.
    void index(const QString &album, const QStringList &fileNames)
    {
        MediaLibraryRepository library(*m_database);
        const QString source = library.addSource(m_folder->path()).id;
        MediaScanBatch batch;
        for (const QString &fileName : fileNames) {
            MediaTrackMetadata &track = batch.records.emplace_back();
            track.fileName = fileName;
            track.relativePath = album + u'/' + fileName;
            track.title = fileName.section(u'.', 0, 0);
            track.album = album;
            track.artist = u"Echolot"_s;
            track.trackNumber = int(batch.records.size());
            track.durationSeconds = 1;
            track.codec = u"flac"_s;
            track.bitrate = 900'000;
        }
        library.persist(batch, source, QDateTime::currentDateTime());
        library.finishImport(source);
    }

    void write(const QString &name, double seconds)
    {
        QDir(m_folder->path()).mkpath(QFileInfo(name).path());
        writeAudioFile(path(name), { .seconds = seconds });
    }

    MediaAlbum album(const QString &title)
    {
        return MediaLibraryRepository(*m_database).fetchAlbums(title, {}, 1).at(0);
    }

    QStringList albumTitles() const
    {
        QStringList titles;
        for (const StudioAlbum &album : m_store->albums()->albums())
            titles << album.title;
        return titles;
    }

    std::unique_ptr<QTemporaryDir> m_folder;
    std::unique_ptr<OrvaneDatabase> m_database;
    std::unique_ptr<Settings> m_settings;
    std::unique_ptr<StudioStore> m_store;

    void makeStore()
    {
        m_store.reset();
        m_store = std::make_unique<StudioStore>(*m_settings);
        m_store->configure(*m_database);
    }

private slots:
    void init()
    {
        m_store.reset();
        m_folder = std::make_unique<QTemporaryDir>();
        m_settings = std::make_unique<Settings>(path(u"settings"_s));
        m_database = std::make_unique<OrvaneDatabase>(path(u"library.sqlite"_s));
    }

    void cleanupTestCase() { m_store.reset(); }

    void playsAnAlbumToItsEnd()
    {
        for (const QString &name : { u"one"_s, u"two"_s, u"three"_s })
            write(u"Album/"_s + name + u".flac"_s, 0.4);
        index(u"Album"_s, { u"one.flac"_s, u"two.flac"_s, u"three.flac"_s });
        makeStore();
        QCOMPARE(m_store->titleLine(), u"––  Bereit"_s);
        QStringList titles;
        connect(m_store.get(), &StudioStore::currentTrackChanged, this, [&] {
            if (!m_store->currentTitle().isEmpty()
                && titles.value(titles.size() - 1) != m_store->currentTitle())
                titles << m_store->currentTitle();
        });
        m_store->playFromLibrary(album(u"Album"_s));
        QTRY_VERIFY(m_store->isPlaying());
        QCOMPARE(m_store->titleLine(), u"01  one"_s);
        QCOMPARE(m_store->audioDescription(), u"FLAC · 44.1 kHz · 16 Bit · 900 kbit/s · Stereo"_s);
        QTRY_VERIFY(m_store->leftMeter() > 0.1);
        QTRY_VERIFY(m_store->positionSeconds() > 0);
        QTRY_VERIFY(m_store->isStopped());
        QCOMPARE(titles, QStringList({ u"one"_s, u"two"_s, u"three"_s }));
        QCOMPARE(m_store->positionSeconds(), 0);
        QCOMPARE(m_store->leftMeter(), 0);
        QCOMPARE(m_store->errorMessage(), QString());
    }
};

QTEST_GUILESS_MAIN(TestStudioStore)
#include "tst_studiostore.moc"
