/*
 * Drives the MiniDisc library through its store and checks what reaches the list model, the
 * selection, the error message and the SQL tables. Saves and imports are coroutines, so the tests
 * hand them to QCoro::waitFor, which keeps the event loop turning until a result is there; a few
 * start several first to test how they get on together. Discs from a recorder are values built by
 * hand, so no device is needed. init gives a test its own database, and cleanup takes the store
 * and the connection down before it.
 */
#include "library/disclibrarystore.h"
#include "library/minidiscrepository.h"
#include "library/netmddiscinfo.h"

#include "base/files.h"
#include "base/newid.h"

#include <QAbstractItemModelTester>
#include <QBuffer>
#include <QImage>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>

#include <cmath>
#include <sys/stat.h>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// The fresh ID lets a test follow a track through later saves. The number is left open, so a draft
// built from these needs normalizeTrackNumbers before it is saved.
TrackDraft track(const QString &title, double seconds = 60)
{
    TrackDraft track;
    track.id = newID();
    track.title = title;
    track.durationSeconds = seconds;
    return track;
}

// Plays the recorder. { 10, 20 } gives track 1 "R1" with 10 seconds and track 2 "R2" with 20. With
// SP on all tracks an import ends up as RecordingMode::Sp; tests that need another mode change the
// encoding afterwards.
NetMDDiscInfo recorderDisc(const QString &title, const std::vector<double> &durations)
{
    NetMDDiscInfo disc;
    disc.title = title;
    for (const double seconds : durations) {
        // Taken before the push, so the size of 0 makes the first number 1.
        const int number = int(disc.tracks.size()) + 1;
        disc.tracks.push_back({ number, u"R%1"_s.arg(number), seconds, NetMDTrackEncoding::SpStereo, {} });
    }
    return disc;
}

// A cover has to be a picture that can be decoded, since the store refuses damaged files. That is
// why this one is really encoded.
QByteArray pngFile()
{
    QByteArray bytes;
    QBuffer file(&bytes);
    QImage picture(8, 8, QImage::Format_RGB32);
    picture.fill(Qt::red);
    // The buffer needs no open() of its own: the image writer opens a closed device for writing.
    picture.save(&file, "PNG");
    return bytes;
}

} // namespace

class TestDiscCollection : public QObject
{
    Q_OBJECT

private:
    // Declared first so that it is destroyed last, after the connection and the store that are set
    // up from it.
    std::unique_ptr<OrvaneDatabase> m_database;
    std::unique_ptr<DatabaseConnection> m_connection;
    std::unique_ptr<DiscLibraryStore> m_store;

    // Returns the ID of the new record, read from the selection because a saved disc becomes the
    // selected one. A refused save gives an empty string, which tests use to expect a failure.
    QString add(const QString &number, const QString &title = {}, std::vector<TrackDraft> tracks = {})
    {
        DiscDraft draft;
        draft.mdNumber = number;
        draft.discTitle = title;
        draft.tracks = std::move(tracks);
        draft.normalizeTrackNumbers();
        return save(draft) ? m_store->selectedDiscID() : QString();
    }

    // Blocks the test, but not the event loop, until the store is done. A refused or failed save
    // comes back as nullopt, with the reason in errorMessage().
    std::optional<MiniDisc> save(const DiscDraft &draft) { return QCoro::waitFor(m_store->save(draft)); }

    // Reads the model and not the table, so a search text that is set narrows the result.
    QStringList listed() const
    {
        QStringList numbers;
        for (const auto &disc : m_store->discs()->discs())
            numbers << disc->mdNumber;
        return numbers;
    }

    // Counts past the store, over the test's own connection, so that rows the store no longer
    // shows are found too. The table name is put into the text because SQL can't bind one as a
    // value. The result is -1 if the query gives no row.
    int rows(const QString &table)
    {
        DatabaseQuery query(*m_connection, u"SELECT count(*) FROM "_s + table);
        query.run();
        int count = -1;
        if (query.next())
            query.read(count);
        return count;
    }

private slots:
    void init()
    {
        m_database = OrvaneDatabase::makeContainer(true);
        m_connection = std::make_unique<DatabaseConnection>(*m_database);
        m_store = std::make_unique<DiscLibraryStore>();
        m_store->configure(*m_database);
    }

    void cleanup()
    {
        // In the reverse order of init, as the store and the connection work on the database.
        m_store.reset();
        m_connection.reset();
        m_database.reset();
    }

    void numbersAreOrderedUniqueAndProposed()
    {
        m_store->newDisc();
        QCOMPARE(m_store->presentedDraft()->mdNumber, u"MD-0001"_s);
        // Saved out of order and one with blanks around it: the number is trimmed before it is
        // stored, and the list sorts by it.
        for (const QString &number : { u"MD-0002"_s, u"MD-0010"_s, u" MD-0001\n"_s })
            QVERIFY(!add(number).isEmpty());
        QCOMPARE(listed(), (QStringList { u"MD-0001"_s, u"MD-0002"_s, u"MD-0010"_s }));

        // Differs from a stored number in letter case alone and still counts as taken. Both
        // refusals must leave the three records as they are.
        QVERIFY(add(u"md-0001"_s).isEmpty());
        QCOMPARE(m_store->errorMessage(), u"Diese MD-Nummer ist bereits vergeben."_s);
        QVERIFY(add(u"  "_s).isEmpty());
        QCOMPARE(m_store->errorMessage(), u"Bitte eine MD-Nummer eingeben."_s);
        QCOMPARE(m_store->discs()->count(), 3);

        add(u"md-0004"_s);
        // Neither a search nor the letter case hides a number that is taken.
        m_store->setSearchText(u"nothing has this"_s);
        m_store->newDisc();
        // Taken are 1, 2, 4 and 10, so the lowest gap is 3. Once that is saved the next one is 5,
        // and not 11, as the highest number plays no part.
        QCOMPARE(m_store->presentedDraft()->mdNumber, u"MD-0003"_s);
        QVERIFY(save(*m_store->presentedDraft()));
        m_store->newDisc();
        QCOMPARE(m_store->presentedDraft()->mdNumber, u"MD-0005"_s);
    }

    void aDiscComesBackAsItWasSaved()
    {
        DiscDraft draft;
        draft.mdNumber = u"MD-0001"_s;
        draft.discTitle = u" Title "_s;
        draft.artist = u" Artist "_s;
        draft.year = -5;
        draft.discColor = DiscColor::White;
        draft.discType = DiscType::Prerecorded;
        draft.recordingMode = RecordingMode::Lp2;
        draft.notes = u"a\nb"_s;
        // Split at the commas, trimmed and rid of empty parts, this leaves A and B.
        draft.groupsText = u" A, ,B ,"_s;
        draft.artworkData = "cover";
        // Lengths that make no sense are stored but not added up: 60.5 + 120 = 180.5, while -3 and
        // NAN count for nothing. One NAN in the sum would make the whole total NAN.
        draft.tracks
            = { track(u" one "_s, 60.5), track(u"two"_s, 120), track(u"three"_s, -3), track(u"?"_s, NAN) };
        draft.tracks[0].sourcePath = u"/music/one.flac"_s;
        draft.normalizeTrackNumbers();
        QVERIFY(save(draft));

        const MiniDisc disc = *m_store->selectedDisc();
        // Title and track titles are trimmed on saving, the artist is not.
        QCOMPARE(disc.discTitle, u"Title"_s);
        QCOMPARE(disc.artist, u" Artist "_s);
        QCOMPARE(disc.groups, (QStringList { u"A"_s, u"B"_s }));
        QCOMPARE(disc.trackCount, 4);
        QCOMPARE(disc.totalDurationSeconds, 180.5);
        QCOMPARE(disc.createdAt, disc.updatedAt);
        QCOMPARE(discArtwork(*m_database, disc.id), "cover");

        m_store->editSelectedDisc();
        DiscDraft edited = *m_store->presentedDraft();
        QCOMPARE(edited.recordID, disc.id);
        QCOMPARE(edited.groupsText, u"A, B"_s);
        QCOMPARE(edited.tracks[0].title, u"one"_s);
        QCOMPARE(edited.tracks[0].sourcePath, std::optional(u"/music/one.flac"_s));
        // Cuts the draft down to its MiniDiscEntry part. The title is the one field there that
        // saving may alter, so the rest, such as the year -5 and the line break in the notes, has
        // to come back unchanged.
        MiniDiscEntry expected = draft;
        expected.discTitle = u"Title"_s;
        QCOMPARE(static_cast<const MiniDiscEntry &>(edited), expected);

        // Without a pause both saves could get the same time, and updatedAt would not be greater.
        QTest::qSleep(2);
        // Two of the four tracks go, and their rows must go with them. The number changes in
        // letter case alone, which must not clash with the record's own old number.
        edited.tracks.erase(edited.tracks.begin(), edited.tracks.begin() + 2);
        edited.mdNumber = u"md-0001"_s;
        QVERIFY(save(edited));
        const MiniDisc updated = *m_store->selectedDisc();
        QCOMPARE(updated.mdNumber, u"md-0001"_s);
        QCOMPARE(updated.createdAt, disc.createdAt);
        QVERIFY(updated.updatedAt > disc.updatedAt);
        // The cover was not touched, so its version must stay although the record was written
        // again.
        QCOMPARE(updated.artworkVersion, disc.artworkVersion);
        QCOMPARE(rows(u"MDTrack"_s), 2);

        m_store->askForRemovalOfSelectedDisc();
        QVERIFY(m_store->removalQuestion().startsWith(u"md-0001 – Title wird nur aus Orvane entfernt."_s));
        m_store->confirmDeletion();
        QVERIFY(m_store->removalQuestion().isEmpty());
        // The question is gone at once, while the record is deleted later; hence the retrying
        // check.
        QTRY_VERIFY(m_store->selectedDiscID().isEmpty());
        // Tracks and cover have tables of their own and must not outlive their disc.
        QCOMPARE(rows(u"MiniDisc"_s) + rows(u"MDTrack"_s) + rows(u"MiniDiscArtwork"_s), 0);
    }

    // A draft holds enum values and can't carry such texts, so they are written by SQL. An unknown
    // colour falls back to Other, unknown types and modes to Unknown; even 'sp' is not taken for
    // RecordingMode::Sp.
    void unknownStoredTextsStillRead()
    {
        add(u"MD-0001"_s);
        m_connection->run(
            u"UPDATE MiniDisc SET discColorRaw = 'blue', discTypeRaw = '', recordingModeRaw = 'sp'"_s);
        const MiniDisc disc = *MiniDiscRepository(*m_database).fetch().front();
        QVERIFY(disc.discColor == DiscColor::Other);
        QVERIFY(disc.discType == DiscType::Unknown);
        QVERIFY(disc.recordingMode == RecordingMode::Unknown);
    }

    // The numbers are hits among two discs: "Homogenic" by Björk, and "100%" without an artist.
    // The texts are trimmed and compared without letter case, but an o does not stand for an ö.
    void searches_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<int>("found");
        QTest::newRow("blanks") << u" \n"_s << 2;
        QTest::newRow("part of a name in another case") << u" ÖRK "_s << 1;
        QTest::newRow("accents count") << u"bjork"_s << 0;
        // As a LIKE pattern a bare % would match both discs; as a character it is found in "100%"
        // alone.
        QTest::newRow("wildcards are characters") << u"%"_s << 1;
        QTest::newRow("notes and years are not searched") << u"1997"_s << 0;
        // Would be found if title and artist were joined without a separator and searched as one
        // text.
        QTest::newRow("not across fields") << u"homogenicbj"_s << 0;
    }

    void searches()
    {
        QFETCH(QString, text);
        DiscDraft draft;
        draft.mdNumber = u"MD-0001"_s;
        draft.discTitle = u"Homogenic"_s;
        draft.artist = u"Björk"_s;
        draft.year = 1997;
        draft.notes = u"1997"_s;
        save(draft);
        add(u"MD-0002"_s, u"100%"_s);
        m_store->setSearchText(text);
        QTEST(m_store->discs()->count(), "found");
    }

    void aFailedChangeLeavesNothingBehind()
    {
        const QString id = add(u"MD-0001"_s, u"Old"_s, { track(u"a"_s), track(u"b"_s) });
        m_store->editSelectedDisc();
        DiscDraft draft = *m_store->presentedDraft();
        draft.discTitle = u"New"_s;
        draft.tracks = { track(u"c"_s), track(u"full"_s) };
        // Lets the save fail halfway, at the second track. RAISE(ABORT) takes back just the
        // failing INSERT, so the new title and the track "c" vanish only if the store rolls back
        // its whole transaction.
        m_connection->run(u"CREATE TRIGGER Full BEFORE INSERT ON MDTrack WHEN NEW.title = 'full' "
                          "BEGIN SELECT RAISE(ABORT, 'disk on fire'); END"_s);
        QVERIFY(!save(draft));
        QVERIFY(m_store->errorMessage().contains(u"disk on fire"_s));
        QVERIFY(m_store->isEditing());

        // The next save writes only what is its own.
        add(u"MD-0002"_s);
        // This save had a draft of its own, without a record ID, so it must not close the editor
        // that is still open for MD-0001.
        QVERIFY(m_store->isEditing());
        QCOMPARE(m_store->discs()->discs().front()->discTitle, u"Old"_s);
        QCOMPARE(m_store->tracks(id).size(), size_t(2));
        QCOMPARE(m_store->tracks(id)[1].title, u"b"_s);
    }

    void savingWritesOnlyWhatTheUserChanged_data()
    {
        QTest::addColumn<bool>("changesTracks");
        QTest::newRow("tracks left alone") << false;
        QTest::newRow("tracks changed") << true;
    }

    // The user's draft is older than the record it is saved to, because a recorder replaces the
    // disc while the editor is open. The save must compare the draft with the state the editing
    // started from and write just the fields that differ.
    void savingWritesOnlyWhatTheUserChanged()
    {
        QFETCH(bool, changesTracks);
        const QString id = add(u"MD-0001"_s, u"Old"_s, { track(u"a"_s), track(u"b"_s) });
        m_store->editSelectedDisc();
        DiscDraft edited = *m_store->presentedDraft();
        edited.notes = u"mine"_s;
        edited.groupsText = u"Rock"_s;
        if (changesTracks)
            edited.tracks[0].title = u"A"_s;
        // Comes after the editor was opened and before the save; otherwise there would be nothing
        // to merge.
        QVERIFY(QCoro::waitFor(m_store->replaceFromNetMD(recorderDisc(u"New"_s, { 10, 20, 30 }), id)));
        const std::vector<MDTrack> recorded = m_store->tracks(id);

        const std::optional<MiniDisc> saved = save(edited);
        QVERIFY(saved && !m_store->isEditing());
        // The draft still says "Old", but the user never changed the title, so the recorder's one
        // stays.
        QCOMPARE(saved->discTitle, u"New"_s);
        QCOMPARE(saved->notes, u"mine"_s);
        QCOMPARE(saved->groups, QStringList { u"Rock"_s });
        QVERIFY(m_store->tracks(id) == recorded);
        // The recorder's tracks win in both rows, and the save succeeds in both. Where the user
        // had changed a track, that change is lost, and the message has to say so.
        QCOMPARE(m_store->errorMessage().isEmpty(), !changesTracks);
    }

    void aRecorderImportLeavesTheEditorOpen()
    {
        m_store->newDisc();
        const DiscDraft draft = *m_store->presentedDraft();
        QVERIFY(QCoro::waitFor(m_store->importNetMDDiscAsNew(recorderDisc(u"Imported"_s, {}))));
        QVERIFY(m_store->presentedDraft() == draft);
        // The import took the number that was proposed.
        QVERIFY(!save(draft));
        // Open after the refusal, so the user can choose another number without losing the draft.
        QVERIFY(m_store->isEditing());
        m_store->cancelEditing();
        QVERIFY(!m_store->isEditing());
    }

    // A record matches if the trimmed, case-folded titles are equal, the number of tracks is the
    // same and no length is off by a full second. The search text set here hides the record from
    // the list, which must not hide it from the matching.
    void recorderDiscsFindTheirRecords()
    {
        const QString id = add(u"MD-0001"_s, u"Straße"_s, { track(u"a"_s, 180), track(u"b"_s, 60) });
        m_store->setSearchText(u"nothing has this"_s);
        const auto matches = [&](const QString &title, const std::vector<double> &durations) {
            const std::vector<MiniDisc> found = m_store->matchingDiscs(recorderDisc(title, durations));
            return found.size() == 1 && found[0].id == id;
        };
        // Folding turns ß into ss, so both spellings meet. The lengths are off by 0.9 seconds in
        // either direction; cutting them to whole seconds would compare 59 with 60 and fail.
        QVERIFY(matches(u"STRASSE"_s, { 180.9, 59.1 }));
        // Off by exactly 1 second, which is already too much.
        QVERIFY(!matches(u"Straße"_s, { 181, 60 }));
        QVERIFY(!matches(u"Straße"_s, { 180, NAN }));
        QVERIFY(!matches(u"Straße"_s, { 180 }));
        QVERIFY(matches(u" Straße "_s, { 180, 60 }));
    }

    // Replaces one record twice. As long as title and lengths agree it is the same music, and
    // artist and cover stay; otherwise whatever described the old music goes, while number, colour
    // and notes belong to the disc itself and stay.
    void anErasedDiscKeepsOnlyWhatIsAboutTheDisc()
    {
        DiscDraft draft;
        draft.mdNumber = u"MD-0007"_s;
        draft.discTitle = u"Old"_s;
        draft.artist = u"Band"_s;
        draft.year = 1999;
        draft.discColor = DiscColor::Red;
        draft.notes = u"mine"_s;
        draft.artworkData = "cover";
        draft.tracks = { track(u"a"_s) };
        draft.tracks[0].durationSeconds = 60;
        draft.tracks[0].artist = u"Band"_s;
        draft.normalizeTrackNumbers();
        QVERIFY(save(draft));
        const QString id = m_store->selectedDiscID();

        // The same music once more, in another mode.
        NetMDDiscInfo disc = recorderDisc(u"Old"_s, { 60.5 });
        disc.tracks[0].encoding = NetMDTrackEncoding::Lp2;
        const auto same = QCoro::waitFor(m_store->replaceFromNetMD(disc, id));
        QVERIFY(same && same->artist == u"Band"_s && same->recordingMode == RecordingMode::Lp2);
        QCOMPARE(m_store->artwork(id), "cover");
        QCOMPARE(m_store->tracks(id).front().artist, u"Band"_s);

        // The length is the same as before and a change of mode was no obstacle above, so the
        // title alone makes this other music.
        const auto other = QCoro::waitFor(m_store->replaceFromNetMD(recorderDisc(u"New"_s, { 60.5 }), id));
        QVERIFY(other && other->discTitle == u"New"_s);
        QVERIFY(other->artist.isEmpty() && !other->year);
        QVERIFY(m_store->artwork(id).isEmpty() && m_store->tracks(id).front().artist.isEmpty());
        QVERIFY(other->discColor == DiscColor::Red);
        QCOMPARE(other->notes + other->mdNumber, u"mineMD-0007"_s);
    }

    // An update takes title, groups, tracks and mode from the recorder and keeps what the recorder
    // can't know: number, colour, notes, cover and the artists of tracks.
    void recorderDiscsUpdateTheirRecords()
    {
        DiscDraft draft;
        draft.mdNumber = u"MD-0007"_s;
        draft.discColor = DiscColor::Red;
        draft.notes = u"mine"_s;
        draft.artworkData = "cover";
        draft.tracks = { track(u"a"_s), track(u"b"_s) };
        draft.tracks[1].artist = u"Artist"_s;
        draft.normalizeTrackNumbers();
        QVERIFY(save(draft));
        const QString id = m_store->selectedDiscID();

        NetMDDiscInfo read = recorderDisc(u"From the recorder"_s, { 10, 20, 30 });
        read.groups = { { u"Rock, Pop"_s, { 1, 2 } }, { u"Jazz"_s, { 3 } } };
        read.tracks[0].groupName = u"Rock, Pop"_s;
        // One LP2 track among SP ones leaves no single mode for the disc, hence Unknown below.
        read.tracks[2].encoding = NetMDTrackEncoding::Lp2;
        m_store->setSearchText(u"nothing has this"_s);
        const auto updated = QCoro::waitFor(m_store->updateFromNetMD(read, id));
        QVERIFY(updated);
        QCOMPARE(DiscLibraryStore::entryMessage(*updated), u"MD-0007 wurde aktualisiert."_s);
        m_store->setSearchText({});

        const MiniDisc disc = *m_store->discs()->discs().front();
        QCOMPARE(disc.discTitle, read.title);
        QCOMPARE(disc.mdNumber, u"MD-0007"_s);
        QCOMPARE(disc.notes, u"mine"_s);
        QVERIFY(disc.discColor == DiscColor::Red);
        QVERIFY(disc.discType == DiscType::Recordable);
        QVERIFY(disc.recordingMode == RecordingMode::Unknown);
        QCOMPARE(m_store->artwork(id), "cover");
        QCOMPARE(disc.groups, (QStringList { u"Rock, Pop"_s, u"Jazz"_s }));
        const std::vector<MDTrack> tracks = m_store->tracks(id);
        QCOMPARE(tracks.size(), size_t(3));
        // Title and length of the second track both changed, from "b" with 60 seconds to "R2" with
        // 20, so its record is found by its place on the disc. It keeps its ID and its artist.
        QCOMPARE(tracks[1].id, draft.tracks[1].id);
        QCOMPARE(tracks[1].artist, u"Artist"_s);
        QCOMPARE(tracks[1].title, u"R2"_s);
        QCOMPARE(tracks[0].groupName, u"Rock, Pop"_s);

        // A name with a comma survives an editing that leaves the groups alone.
        m_store->setSelectedDiscID(id);
        m_store->editSelectedDisc();
        // Split anew at the commas, the text of these two groups would give three.
        QCOMPARE(m_store->presentedDraft()->normalizedGroups(), disc.groups);

        // A record that is gone is no error to show: the result is empty and the message stays
        // empty too.
        QVERIFY(!QCoro::waitFor(m_store->updateFromNetMD(read, u"unknown"_s)));
        QVERIFY(m_store->errorMessage().isEmpty());

        const auto imported
            = QCoro::waitFor(m_store->importNetMDDiscAsNew(recorderDisc(u"New"_s, { 1 })));
        QVERIFY(imported);
        QCOMPARE(m_store->selectedDiscID(), imported->id);
        // Only MD-0007 is taken, so the import gets the lowest free number.
        QCOMPARE(DiscLibraryStore::entryMessage(*imported), u"MD-0001 wurde angelegt."_s);
        QCOMPARE(m_store->selectedDisc()->mdNumber, u"MD-0001"_s);
        QVERIFY(m_store->selectedDisc()->discType == DiscType::Unknown);
        QVERIFY(m_store->selectedDisc()->recordingMode == RecordingMode::Sp);
    }

    void aDiscEnteredTwiceMakesOneRecord()
    {
        const NetMDDiscInfo disc = recorderDisc(u"Mix "_s, { 10, 20 });
        auto first = m_store->enterNetMDDisc(disc);
        // Started before the first one is awaited. The second must find the record the first is
        // about to make, instead of looking too early and adding another.
        auto second = m_store->enterNetMDDisc(disc);
        const std::optional<MiniDisc> record = QCoro::waitFor(second);
        QVERIFY(record);
        QCOMPARE(record->id, QCoro::waitFor(first)->id);
        QCOMPARE(listed(), QStringList { u"MD-0001"_s });

        // Which of two is meant can't be known.
        QVERIFY(QCoro::waitFor(m_store->importNetMDDiscAsNew(disc)));
        // The import made MD-0002 as a twin of MD-0001. With two matches none is picked, and a
        // third record is made.
        QCOMPARE(QCoro::waitFor(m_store->enterNetMDDisc(disc))->mdNumber, u"MD-0003"_s);
    }

    // Another writer, such as the scan of a music folder, may hold the database for seconds.
    void savingDoesNotHoldUpTheMainThread()
    {
        QTemporaryDir folder;
        // A database in a file, with a connection for the store and one for the test, so that one
        // can really hold up the other.
        const OrvaneDatabase database(folder.filePath(u"a.sqlite"_s));
        DiscLibraryStore store;
        store.configure(database);
        store.newDisc();
        DatabaseConnection connection(database);
        // Stands for the scan. The saves below can't finish until it is reset.
        auto scan = std::make_unique<DatabaseTransaction>(connection);

        // Three calls are queued behind the lock and must return at once: a draft without a
        // number, the draft in the editor and an import.
        auto refused = store.save(DiscDraft());
        auto saved = store.save(*store.presentedDraft());
        auto imported = store.importNetMDDiscAsNew(recorderDisc(u"Mix"_s, {}));
        QVERIFY(store.isSaving());
        // Has no effect while the draft is being saved, as the editor is still open two lines on.
        store.cancelEditing();
        store.setSearchText(u"mix"_s);
        QVERIFY(store.isEditing());

        scan.reset();
        QVERIFY(QCoro::waitFor(imported));
        QVERIFY(QCoro::waitFor(saved));
        QVERIFY(!QCoro::waitFor(refused));
        // The successes that follow the refused save must not wipe out its message.
        QCOMPARE(store.errorMessage(), u"Bitte eine MD-Nummer eingeben."_s);
        QVERIFY(!store.isSaving());
        QVERIFY(!store.isEditing());
        // Two records were made, but the search set in the meantime shows just the import titled
        // "Mix".
        QCOMPARE(store.discs()->count(), 1);
    }

    void listKeepsItsRows()
    {
        // Checks the model's signals against its rows at every change below, so a wrong begin or
        // end call fails the test where it happens.
        const QAbstractItemModelTester tester(
            m_store->discs(), QAbstractItemModelTester::FailureReportingMode::QtTest);
        for (int number = 1; number <= 9; ++number)
            add(u"MD-%1"_s.arg(number), number % 2 ? u"odd"_s : u"even"_s);
        // MD-5, in row 4. A persistent index follows its row through inserts, removals and moves
        // but would be lost if the model were reset.
        const QPersistentModelIndex five = m_store->discs()->index(4);
        const QString id = five.data(DiscListModel::DiscID).toString();
        m_store->setSelectedDiscID(id);

        m_store->setSearchText(u"odd"_s);
        // The odd ones are MD-1, MD-3, MD-5, MD-7 and MD-9, so MD-5 is in row 2.
        QCOMPARE(five.row(), 2);
        m_store->setSearchText({});
        QCOMPARE(five.row(), 4);

        m_store->editSelectedDisc();
        DiscDraft draft = *m_store->presentedDraft();
        draft.mdNumber = u"MD-99"_s;
        // The new number sorts behind MD-9, which has to be told as one move and not as a removal
        // with an insert, or the index would become invalid.
        const QSignalSpy moves(m_store->discs(), &DiscListModel::rowsMoved);
        QVERIFY(save(draft));
        QCOMPARE(moves.count(), 1);
        QCOMPARE(five.row(), 8);
        QCOMPARE(five.data(DiscListModel::MDNumber), u"MD-99"_s);
        QCOMPARE(five.data(DiscListModel::DiscID), id);

        draft.recordID = id;
        draft.mdNumber = u"MD-0"_s;
        QVERIFY(save(draft));
        QCOMPARE(five.row(), 0);

        m_store->setSearchText(u"even"_s);
        // The disc is titled "odd" and falls out of the list. The selection must go with it.
        QVERIFY(!five.isValid());
        QVERIFY(m_store->selectedDiscID().isEmpty());
        QVERIFY(!m_store->hasSelectedDisc());
    }

    void chosenCovers()
    {
        QTemporaryDir folder;
        const QString file = folder.filePath(u"cover.png"_s);
        const QByteArray picture = pngFile();
        writeAtomically(file, picture);
        m_store->newDisc();
        QSignalSpy read(m_store.get(), &DiscLibraryStore::artworkRead);
        m_store->readArtwork(QUrl::fromLocalFile(file));
        QVERIFY(read.wait());
        // The bytes are those of the file, not a picture encoded anew.
        QCOMPARE(read.takeFirst().front().toByteArray(), picture);

        // Twenty bytes end inside the PNG header, right after the width, so there is a signature
        // but no picture.
        writeAtomically(folder.filePath(u"damaged.png"_s), picture.first(20));
        for (const QString &name : { u"missing.png"_s, u"damaged.png"_s }) {
            m_store->readArtwork(QUrl::fromLocalFile(folder.filePath(name)));
            QTRY_VERIFY(m_store->errorMessage().contains(name));
        }
        QVERIFY(read.isEmpty());

        // Saved while it is still being read: a pipe holds the reader up.
        const QString slow = folder.filePath(u"slow.png"_s);
        // Opening a pipe for reading blocks until a writer opens it, so the reading can't be over
        // before save() is called.
        QCOMPARE(::mkfifo(QFile::encodeName(slow).constData(), 0600), 0);
        // First nothing, which is no picture: the save must fail and leave the editor open, which
        // the second pass relies on. Then a real picture, which must end up in the record although
        // the draft was handed over before it was read.
        for (const QByteArray &content : { QByteArray(), picture }) {
            m_store->readArtwork(QUrl::fromLocalFile(slow));
            auto saved = m_store->save(*m_store->presentedDraft());
            QVERIFY(m_store->isSaving());
            QFile pipe(slow);
            QVERIFY(pipe.open(QIODevice::WriteOnly | QIODevice::Append));
            pipe.write(content);
            // The reader waits for the end of the data, which comes when the last writer closes
            // the pipe.
            pipe.close();
            const std::optional<MiniDisc> record = QCoro::waitFor(saved);
            QCOMPARE(record.has_value(), !content.isEmpty());
            QCOMPARE(m_store->isEditing(), content.isEmpty());
            if (record)
                QCOMPARE(m_store->artwork(record->id), content);
        }
    }
};

// Provides the QCoreApplication whose event loop the waiting needs; QImage works without a GUI
// one.
QTEST_GUILESS_MAIN(TestDiscCollection)
#include "tst_disccollection.moc"
