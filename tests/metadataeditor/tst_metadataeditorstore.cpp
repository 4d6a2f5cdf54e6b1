/*
 * Tests the editor's store from opening an album to the tags and pictures found in the files
 * afterwards. Each test gets its own folder, server, service and store from init(), opens a
 * document made by album(), edits it through the store and saves. The store hands its commits to
 * take(), which records them for the tests to inspect. Searches, covers and saves finish later in
 * the event loop, so the tests wait for a state before they check results.
 */
#include "audiofiles.h"
#include "democovers.h"
#include "musicbrainzserver.h"

#include "audio/flactagwriter.h"
#include "base/files.h"
#include "metadataeditor/metadataeditorstore.h"
#include "musicbrainz/musicbrainzservice.h"

#include <QFile>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// All texts derive from the ID: "a" gives "Release a" with the single track "Song a", which the
// tests compare with. A cover number of 0 means no cover.
ServedRelease release(const QString &id, int cover)
{
    return { .id = id,
        .title = u"Release "_s + id,
        .artist = u"Band"_s,
        .media = { { .tracks = { { .title = u"Song "_s + id } } } },
        .cover = cover > 0 ? demoCover(cover) : QByteArray() };
}

std::vector<ServedRelease> releases()
{
    // Two releases with covers and 118 without, numbered 3 to 120, make 120 in all. At 50 hits a
    // page, a search needs three pages: 50, 50 and 20.
    std::vector<ServedRelease> releases { release(u"a"_s, 1), release(u"b"_s, 2) };
    for (int number = 3; number <= 120; ++number)
        releases.push_back(release(QString::number(number), 0));
    return releases;
}

} // namespace

// Qt Test runs the private slots as tests, with init() before and cleanup() after each one.
// Helpers therefore belong in the plain private section, or they would run as tests themselves.
class TestMetadataEditorStore : public QObject
{
    Q_OBJECT

private:
    QString path(const QString &name) const { return m_folder->filePath(name); }
    QString tag(const QString &file, const QString &name) const
    {
        // The file is read anew on each call, so this sees what is on disk and not what the store
        // believes. A missing tag gives an empty string, which is how the tests check that a tag
        // is gone.
        return FLACTagWriter::fields(path(file)).value(name);
    }

    // As the music library describes these files, whose titles are their names.
    MetadataEditorDocument album(
        const QStringList &files, const QString &title = u"Unbekanntes Album"_s) const
    {
        MetadataEditorDocument document;
        document.sourceTitle = title;
        document.albumFields.album = title;
        document.albumFields.discNumber = u"1"_s;
        for (const QString &file : files) {
            MetadataEditorTrack track;
            track.id = track.libraryTrackID = file;
            track.sourcePath = path(file);
            track.title = file;
            // The files from writeFiles() say "A" here. A save that also wrote fields nobody
            // edited would put "A, B" into them and be noticed.
            track.artist = u"A, B"_s;
            // The size is taken before the track is added, so the files get discs 1, 2, 3 and so
            // on, while the album field stays at "1". discNumbersChangeOnlyByTyping() relies on
            // this difference.
            track.discNumber = QString::number(document.tracks.size() + 1);
            document.tracks.push_back(track);
        }
        return document;
    }

    void writeFiles(const QStringList &files) const
    {
        for (const QString &file : files) {
            writeAudioFile(path(file),
                { .seconds = 0.1,
                    .tags = { { "title", file }, { "artist", u"A"_s }, { "album", u"Album of "_s + file },
                        { "date", u"1999-03-22"_s }, { "MUSICBRAINZ_ALBUMID", u"old"_s } } });
        }
    }

    template <class Value>
    void editTrack(int index, Value MetadataEditorTrack::*field, const Value &value)
    {
        // The store takes edits for the selected track only, so this moves the selection and
        // leaves it there. The whole track is read and set back with one field changed, so the
        // others arrive as they were.
        m_store->setSelectedIndex(index);
        MetadataEditorTrack track = m_store->selectedTrack();
        track.*field = value;
        m_store->setSelectedTrack(track);
    }

    void editGenre(const QString &genre)
    {
        MetadataEditorAlbumFields fields = m_store->albumFields();
        fields.genre = genre;
        m_store->setAlbumFields(fields);
    }

    // The details come a second later.
    void searchAndSelect(const QString &releaseID)
    {
        // The fields are set by property name. A misspelled name would not fail to compile but
        // quietly create a dynamic property, and the search would run without that value.
        ReleaseLookup &lookup = *m_store->lookup();
        lookup.setProperty("artist", u"Band"_s);
        lookup.setProperty("album", u"Release"_s);
        lookup.search();
        QTRY_VERIFY(!lookup.isSearching());
        lookup.selectRelease(releaseID);
    }

    void save()
    {
        m_store->save();
        // save() only starts the work, and isSaving() is true as soon as it returns. If the wait
        // times out, the macro leaves just this helper: the calling test runs on, already marked
        // as failed.
        QTRY_VERIFY(!m_store->isSaving());
    }

    QCoro::Task<QString> take(MetadataEditorCommit commit)
    {
        // The coroutine waits for nothing, so the commit is recorded by the time the call returns.
        // The empty answer means success; the tests expect no error message after it.
        m_commits.push_back(commit);
        co_return QString();
    }

    std::unique_ptr<QTemporaryDir> m_folder;
    std::vector<MetadataEditorCommit> m_commits;
    std::unique_ptr<MusicBrainzServer> m_server;
    std::unique_ptr<MusicBrainzService> m_service;
    std::unique_ptr<MetadataEditorStore> m_store;

private slots:
    void init()
    {
        // Replacing the folder deletes the one of the test before, with its files, so the same
        // file names can be used in each test.
        m_folder = std::make_unique<QTemporaryDir>();
        m_commits.clear();
        m_server = std::make_unique<MusicBrainzServer>(releases());
        const QUrl address(m_server->address({}));
        m_service = std::make_unique<MusicBrainzService>(address, address);
        m_store = std::make_unique<MetadataEditorStore>(*m_service,
            [this](MetadataEditorCommit commit, std::optional<AudioCDInfo>) { return take(commit); });
    }

    void cleanup()
    {
        // The store refers to the service, so it is destroyed first. The server stays until init()
        // replaces it, when nothing uses it any more.
        m_store.reset();
        m_service.reset();
    }

    void savesWhatWasEditedAndNothingElse()
    {
        const QStringList files { u"1.flac"_s, u"2.mp3"_s, u"3.FLAC"_s };
        writeFiles({ files[0], files[1] });
        // The copy takes over all tags of 1.flac, so both files are expected to hold "Album of
        // 1.flac" and only the edited title tells them apart. The upper-case ending must count as
        // FLAC too.
        QFile::copy(path(files[0]), path(files[2]));
        const QByteArray mp3 = readWhole(path(files[1]), 1'000'000);
        m_store->open(album(files));
        editGenre(u"Dub"_s);
        editTrack(2, &MetadataEditorTrack::title, u"New"_s);
        QVERIFY(m_store->isChanged());
        const QSignalSpy completed(m_store.get(), &MetadataEditorStore::saved);
        save();

        QCOMPARE(m_store->errorMessage(), QString());
        QVERIFY(m_store->isSaved());
        // A save that had to leave a file out still ends in isSaved(), but the signal for a
        // complete one does not come.
        QCOMPARE(completed.size(), 0);
        QCOMPARE(m_store->statusMessage(), u"Gespeichert. Eine nicht schreibbare Datei blieb unverändert."_s);
        QVERIFY(!m_store->isChanged());
        QCOMPARE(m_commits.size(), size_t(1));
        // The genre was changed for three tracks, but the commit holds only the two whose files
        // were written.
        QCOMPARE(m_commits[0].tracks.size(), size_t(2));
        QCOMPARE(tag(files[0], u"TITLE"_s), files[0]);
        QCOMPARE(tag(files[2], u"TITLE"_s), u"New"_s);
        for (const QString &file : { files[0], files[2] }) {
            QCOMPARE(tag(file, u"GENRE"_s), u"Dub"_s);
            // The one shown for all is a placeholder, and the artist two names in one.
            QCOMPARE(tag(file, u"ALBUM"_s), u"Album of 1.flac"_s);
            QCOMPARE(tag(file, u"ARTIST"_s), u"A"_s);
            QCOMPARE(tag(file, u"DATE"_s), u"1999-03-22"_s);
            // This is the one tag expected to vanish without having been edited. The album, artist
            // and date above keep what the file had, whatever the editor shows.
            QCOMPARE(tag(file, u"MUSICBRAINZ_ALBUMID"_s), QString());
        }
        QVERIFY(readWhole(path(files[1]), 1'000'000) == mp3);
    }

    void writesWhatWasAppliedEvenWhereItWasGuessed()
    {
        // Nothing but the file's name told what this editor shows.
        writeAudioFile(path(u"Song a.flac"_s), { .seconds = 0.1 });
        MetadataEditorDocument document = album({ u"Song a.flac"_s }, u"Release a"_s);
        document.albumFields.albumArtist = u"Band"_s;
        document.tracks[0].title = u"Song a"_s;
        document.tracks[0].artist = u"Band"_s;
        // The track now shows just what release "a" has for it, so applying the release alters
        // none of these values. It must count as a change all the same, or the file would stay
        // without tags.
        document.tracks[0].trackNumber = document.tracks[0].trackTotal = document.tracks[0].discTotal
            = u"1"_s;
        m_store->open(document);
        searchAndSelect(u"a"_s);
        // searchAndSelect() returns before the details have come, so applying has to wait for
        // them.
        QTRY_VERIFY(m_store->lookup()->hasRelease());
        m_store->applyAllFromMusicBrainz();
        QVERIFY(m_store->isChanged());
        save();
        QVERIFY(!m_store->isChanged());
        const QMap<QString, QString> tags = FLACTagWriter::fields(path(u"Song a.flac"_s));
        const QMap<QString, QString> expected { { u"TITLE"_s, u"Song a"_s }, { u"ARTIST"_s, u"Band"_s },
            { u"ALBUM"_s, u"Release a"_s }, { u"ALBUMARTIST"_s, u"Band"_s }, { u"TRACKNUMBER"_s, u"1"_s },
            { u"TRACKTOTAL"_s, u"1"_s }, { u"DISCNUMBER"_s, u"1"_s }, { u"DISCTOTAL"_s, u"1"_s },
            { u"COMPILATION"_s, u"0"_s } };
        for (auto tag = expected.begin(); tag != expected.end(); ++tag)
            QCOMPARE(tags.value(tag.key()), tag.value());
    }

    void leavesNothingThatContradictsAnEdit()
    {
        // One tag here holds both number and total. When the number 3 becomes 5, the 12 must
        // survive as TRACKTOTAL; when the disc total 2 becomes 3, the 1 must survive as
        // DISCNUMBER.
        writeAudioFile(path(u"1.flac"_s),
            { .seconds = 0.1,
                .tags = { { "track", u"3/12"_s }, { "disc", u"1/2"_s }, { "ALBUM ARTIST", u"Band"_s } } });
        MetadataEditorDocument document = album({ u"1.flac"_s });
        // The document has to agree with the file from here on, so that the three edits below are
        // the only differences to save.
        document.albumFields.albumArtist = u"Band"_s;
        document.tracks[0].trackNumber = u"3"_s;
        document.tracks[0].trackTotal = u"12"_s;
        document.tracks[0].discTotal = u"2"_s;
        m_store->open(document);
        MetadataEditorAlbumFields fields = m_store->albumFields();
        fields.albumArtist.clear();
        m_store->setAlbumFields(fields);
        editTrack(0, &MetadataEditorTrack::trackNumber, u"5"_s);
        editTrack(0, &MetadataEditorTrack::discTotal, u"3"_s);
        save();
        QCOMPARE(m_store->errorMessage(), QString());
        QCOMPARE(tag(u"1.flac"_s, u"TRACKNUMBER"_s), u"5"_s);
        QCOMPARE(tag(u"1.flac"_s, u"TRACKTOTAL"_s), u"12"_s);
        QCOMPARE(tag(u"1.flac"_s, u"DISCNUMBER"_s), u"1"_s);
        QCOMPARE(tag(u"1.flac"_s, u"DISCTOTAL"_s), u"3"_s);
        // The album artist was cleared, so this spelling of the tag has to go as well, or the file
        // would still name the band.
        QCOMPARE(tag(u"1.flac"_s, u"ALBUM ARTIST"_s), QString());
    }

    void tellsWhichFilesAFailureLeftAsTheyWere()
    {
        const QStringList files { u"1.flac"_s, u"2.flac"_s, u"3.flac"_s, u"4.flac"_s };
        writeFiles(files);
        const QByteArray third = readWhole(path(files[2]), 1'000'000);
        // The save goes through the files in order and stops here: 1 and 2 are written and
        // committed, 3 and 4 are left alone. That is why the message says 2 of 4 and the album
        // still counts as changed.
        writeAtomically(path(files[2]), "no FLAC");
        m_store->open(album(files));
        editGenre(u"Dub"_s);
        save();
        QVERIFY(m_store->errorMessage().contains(u"2 von 4 Dateien"_s));
        QVERIFY(m_store->errorMessage().startsWith(u"„3.flac“"_s));
        QVERIFY(m_store->errorMessage().contains(files[1]));
        QVERIFY(m_store->isChanged());
        QCOMPARE(m_commits.size(), size_t(1));
        QCOMPARE(m_commits[0].tracks.size(), size_t(2));
        QCOMPARE(tag(files[1], u"GENRE"_s), u"Dub"_s);
        QCOMPARE(tag(files[3], u"GENRE"_s), QString());

        // The user thinks better of it: no file may keep what the first attempt wrote.
        writeAtomically(path(files[2]), third);
        // This makes the genre empty again, as it was on opening. Comparing with the opened album
        // alone would find nothing to write, so the store must also know that the first two files
        // already got "Dub".
        editGenre({});
        save();
        QCOMPARE(m_store->errorMessage(), QString());
        QCOMPARE(tag(files[1], u"GENRE"_s), QString());
    }

    void discNumbersChangeOnlyByTyping()
    {
        m_store->open(album({ u"1.flac"_s, u"2.flac"_s }));
        // Setting the album fields back unchanged must not spread their disc number "1" over the
        // tracks: the second one keeps its "2". Only a different value, the "3" below, reaches
        // them.
        m_store->setAlbumFields(m_store->albumFields());
        m_store->setSelectedIndex(1);
        QCOMPARE(m_store->selectedTrack().discNumber, u"2"_s);
        MetadataEditorAlbumFields fields = m_store->albumFields();
        fields.discNumber = u"3"_s;
        m_store->setAlbumFields(fields);
        QCOMPARE(m_store->selectedTrack().discNumber, u"3"_s);
    }

    void editsAreNotLostWithoutAQuestion()
    {
        const MetadataEditorDocument first = album({ u"1.flac"_s }, u"First"_s);
        const MetadataEditorDocument second = album({ u"2.flac"_s }, u"Second"_s);
        m_store->open(first);
        editGenre(u"Dub"_s);
        // The second album does not open while the first has edits. Answering false keeps the
        // first one with its genre, and closing then asks again.
        m_store->open(second);
        QVERIFY(m_store->asksToDiscard());
        m_store->answerDiscard(false);
        QCOMPARE(m_store->title(), u"First"_s);
        QCOMPARE(m_store->albumFields().genre, u"Dub"_s);
        m_store->close();
        QVERIFY(m_store->asksToDiscard());
        m_store->answerDiscard(true);
        QVERIFY(!m_store->hasDocument());
        m_store->open(second);
        QCOMPARE(m_store->title(), u"Second"_s);
    }

    void whatIsEditedDuringASaveIsStillToBeSaved()
    {
        writeFiles({ u"1.flac"_s });
        writeAtomically(path(u"cover.png"_s), demoCover(3));
        m_store->open(album({ u"1.flac"_s }));
        m_store->save();
        // The event loop has not run since save() was called, so the cover chosen next is certain
        // to come too late for this save. The album must therefore still count as changed when the
        // save is over.
        QVERIFY(m_store->isSaving());
        m_store->selectLocalCover(QUrl::fromLocalFile(path(u"cover.png"_s)));
        QTRY_VERIFY(!m_store->isSaving() && !m_store->cover().isEmpty());
        QVERIFY(m_store->isChanged());
        save();
        QVERIFY(!m_store->isChanged());
        // FLAC stores a picture's bytes as they are, so searching the whole file for them shows
        // whether the cover is in it.
        QVERIFY(readWhole(path(u"1.flac"_s), 10'000'000).contains(demoCover(3)));
    }

    void aDiscardedCoverLeavesTheFilesAgain()
    {
        writeFiles({ u"1.flac"_s, u"2.flac"_s });
        writeAtomically(path(u"cover.png"_s), demoCover(3));
        MetadataEditorDocument document = album({ u"1.flac"_s, u"2.flac"_s });
        document.coverArtwork = coverArtworkOf(demoCover(1));
        m_store->open(document);
        m_store->selectLocalCover(QUrl::fromLocalFile(path(u"cover.png"_s)));
        QTRY_VERIFY(m_store->isChanged());
        // With 2.flac gone, the save gets no further than 1.flac, which is then the only file
        // holding the new cover.
        QVERIFY(QFile::rename(path(u"2.flac"_s), path(u"away"_s)));
        m_store->save();
        QTRY_VERIFY(!m_store->isSaving());
        QVERIFY(readWhole(path(u"1.flac"_s), 10'000'000).contains(demoCover(3)));
        m_store->discardChanges();
        QVERIFY(QFile::rename(path(u"away"_s), path(u"2.flac"_s)));
        save();
        // The first file gets the cover the album was opened with, in place of the discarded one.
        // The second never received the discarded cover, so nothing is undone there and it stays
        // without a picture.
        QVERIFY(readWhole(path(u"1.flac"_s), 10'000'000).contains(demoCover(1)));
        QVERIFY(!readWhole(path(u"2.flac"_s), 10'000'000).contains(demoCover(1)));
    }

    void refusesCoversThatNoFileCanHold()
    {
        m_store->open(album({ u"1.flac"_s }));
        // The added bytes alone exceed the 16,777,215 that the 24-bit length of a FLAC metadata
        // block allows. The image in front is intact, so only the size can be the reason for
        // refusing.
        writeAtomically(path(u"large.png"_s), demoCover(3) + QByteArray(17'000'000, 'x'));
        m_store->selectLocalCover(QUrl::fromLocalFile(path(u"large.png"_s)));
        QTRY_VERIFY(m_store->errorMessage().contains(u"höchstens 16"_s));
        writeAtomically(path(u"text.jpg"_s), "no picture");
        // The first 500 bytes begin like a proper picture, so looking at the start of the file is
        // not enough to refuse it.
        writeAtomically(path(u"torn.png"_s), demoCover(3).first(500));
        for (const QString &file : { u"text.jpg"_s, u"torn.png"_s }) {
            // Without this, the message of the round before would satisfy the wait at once and the
            // second file would go untested.
            m_store->setErrorMessage({});
            m_store->selectLocalCover(QUrl::fromLocalFile(path(file)));
            QTRY_VERIFY(m_store->errorMessage().contains(u"JPEG- oder PNG-Bild"_s));
        }
        QVERIFY(!m_store->isChanged());
    }

    void aLateCoverDoesNotReachAnotherAlbum()
    {
        writeAtomically(path(u"cover.png"_s), demoCover(3));
        m_store->open(album({ u"1.flac"_s }));
        m_store->selectLocalCover(QUrl::fromLocalFile(path(u"cover.png"_s)));
        // The cover has not arrived yet and so is no edit, which lets the next album open without
        // a question. The fixed wait below gives the late cover time to do harm, as there is no
        // event to wait for when nothing should happen.
        m_store->open(album({ u"2.flac"_s }));
        QTest::qWait(200);
        QVERIFY(m_store->cover().isEmpty());
    }

    void loadsAllPagesOfTheSearchThatWasSent()
    {
        m_store->open(album({ u"1.flac"_s }));
        ReleaseLookup &lookup = *m_store->lookup();
        lookup.setProperty("artist", u"Band"_s);
        lookup.setProperty("album", u"Release"_s);
        lookup.search();
        QTRY_COMPARE(m_store->statusMessage(), u"50 von 120 Treffern geladen."_s);
        // The field changes after the search was sent. Further pages must still belong to the sent
        // search, so the total stays at 120.
        lookup.setProperty("album", u"something else"_s);
        lookup.loadMore();
        QTRY_COMPARE(m_store->statusMessage(), u"100 von 120 Treffern geladen."_s);
        lookup.loadMore();
        QTRY_COMPARE(m_store->statusMessage(), u"120 von 120 Treffern geladen."_s);
        QCOMPARE(lookup.results()->count(), 120);
        QVERIFY(!m_store->isChanged());
    }

    void aReleaseStaysWithTheValuesTakenFromIt()
    {
        MetadataEditorDocument document = album({ u"1.flac"_s });
        // No file is written to disk in this test. With a CD as the source, saving ends in a
        // commit nevertheless.
        document.sourceKind = MetadataEditorSourceKind::AudioCD;
        m_store->open(document);
        searchAndSelect(u"a"_s);
        QTRY_VERIFY(m_store->lookup()->hasRelease());
        m_store->applyAllFromMusicBrainz();
        save();
        editGenre(u"Dub"_s);
        // This goes back to the last save and not to the opening: the genre goes, while the
        // applied release stays and is part of the second commit.
        m_store->discardChanges();
        QCOMPARE(m_store->lookup()->results()->count(), 50);
        QCOMPARE(m_store->lookup()->selectedReleaseID(), u"a"_s);
        // Neither the details that load again nor another search matter to it.
        m_store->lookup()->search();
        save();
        QCOMPARE(m_commits.size(), size_t(2));
        QVERIFY(m_commits[1].musicBrainzRelease);
        QCOMPARE(m_commits[1].musicBrainzRelease->id, u"a"_s);
    }

    void aReleaseCountsBeforeItsCoversAreKnown()
    {
        MetadataEditorDocument document = album({ u"1.flac"_s });
        document.initialSelectedReleaseID = u"a"_s;
        // The suggestion brings one track along, which is enough for the release to count right
        // after opening. Both checks below run before the event loop does, while the cover is
        // still on its way.
        document.initialSuggestions = { { .id = u"a"_s, .title = u"Release a"_s, .tracks = { {} } } };
        m_store->open(document);
        QVERIFY(m_store->lookup()->hasRelease());
        QVERIFY(m_store->lookup()->isLoadingCover());
        QTRY_VERIFY(!m_store->lookup()->cover().isEmpty());
    }

    void onlyTheReleaseChosenLastCounts()
    {
        m_store->open(album({ u"1.flac"_s }));
        ReleaseLookup &lookup = *m_store->lookup();
        searchAndSelect(u"a"_s);
        // The details take about a second, so after 50 ms those of "a" are still outstanding when
        // "b" is chosen. If they were accepted late, the ID and the cover below would be those of
        // "a".
        QTest::qWait(50);
        lookup.selectRelease(u"b"_s);
        QTRY_VERIFY_WITH_TIMEOUT(!lookup.cover().isEmpty(), 10'000);
        QCOMPARE(lookup.release()->id, u"b"_s);
        QVERIFY(lookup.cover() == demoCover(2));

        m_store->applyAllFromMusicBrainz();
        m_store->applyCoverFromMusicBrainz();
        QCOMPARE(m_store->selectedTrack().title, u"Song b"_s);
        QCOMPARE(m_store->title(), u"Release b"_s);
        QVERIFY(m_store->cover() == demoCover(2));
        // Nothing was saved since opening, so this takes back all that was applied, down to the
        // file name as the title.
        m_store->discardChanges();
        QCOMPARE(m_store->selectedTrack().title, u"1.flac"_s);
        QVERIFY(!m_store->isChanged());
    }
};

// An application without a GUI is enough: the tests need only its event loop.
QTEST_GUILESS_MAIN(TestMetadataEditorStore)
#include "tst_metadataeditorstore.moc"
