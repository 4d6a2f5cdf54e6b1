/*
 * Runs a NetMDStore against a simulated USB bus and recorder and compares what the store shows
 * with what the simulated disc holds afterwards. init() builds a fresh chain for each test and
 * data row: settings with keys, a recorder plugged into the bus, a disc with five tracks, and a
 * monitoring store that has already read it. Plain edits are started by a call and finish later,
 * so tests poll the store's state with QTRY macros, which keep the event loop running. Transfers
 * and workflow calls are coroutines, and QCoro::waitFor() drives them to their result. Several
 * tests end by asking whether the recorder is idle, so that an exchange left half done is noticed.
 */
#include "base/settings.h"
#include "library/minidiscrepository.h"
#include "netmd/minidiscscreen.h"
#include "netmd/netmdcrypto.h"
#include "netmd/netmdgroupheader.h"
#include "netmd/netmdstore.h"
#include "simulatedrecorder.h"
#include "simulatedusb.h"

#include <QElapsedTimer>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTest>
#include <QThread>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

SimulatedDisc groupedDisc()
{
    // Most expected values below rest on this layout: the disc title "Best of", tracks 1 and 2 in
    // one group, 3 and 4 in another, and track 5 without a title or a group.
    return { .title = "0;Best of//1-2;Side A//3-4;Side B//",
        .tracks = { { .title = "One", .seconds = 61 }, { .title = "Two", .seconds = 62 },
            { .title = "Three", .seconds = 63 }, { .title = "Four", .seconds = 64 },
            { .title = "", .seconds = 65 } } };
}

// "One|Two|…"
QString titles(const std::optional<NetMDDiscInfo> &disc)
{
    // No disc, a disc without tracks and a disc with one untitled track all give an empty string.
    // The untitled fifth track of groupedDisc() shows as a bar at the end: "One|Two|Three|Four|".
    QStringList titles;
    if (disc) {
        for (const NetMDTrackInfo &track : disc->tracks)
            titles << track.title;
    }
    return titles.join(u'|');
}

NetMDEncodedTrack encoded(const QString &title, NetMDTransferFormat format, qsizetype size)
{
    NetMDEncodedTrack track { .title = title, .format = format };
    // The title is handed over twice, as text and as the bytes for the disc. Encoding throws for a
    // title that can't be written, so the titles used here must be encodable.
    track.titleBytes = NetMDGroupHeader::encodeTitle(title);
    // With random audio, a lost, repeated or swapped piece shows when the recorded bytes are
    // compared.
    track.bytes = NetMDCrypto::randomBytes(int(size));
    return track;
}

} // namespace

// The store, and everything below it, with a recorder that answers on the wire.
class TestNetMDStore : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        // The order matters: the bus needs a recorder to plug in, and the store is built on
        // references to the bus and the settings. The disc goes in before monitoring starts, so
        // the first reading already finds it.
        m_folder = std::make_unique<QTemporaryDir>();
        m_settings = std::make_unique<Settings>(m_folder->filePath(u"settings"_s));
        SimulatedSession::provideKeys(*m_settings, m_folder->filePath(u"keys.json"_s));
        m_recorder = std::make_unique<SimulatedRecorder>();
        m_usb = std::make_unique<SimulatedUsb>();
        m_usb->plugIn(*m_recorder);
        m_recorder->insert(groupedDisc());
        m_store = std::make_unique<NetMDStore>(*m_usb, *m_settings);
        m_store->startMonitoring();
        // Tests may use disc() without checking it because of this wait. If it runs out of time,
        // Qt counts init() as failed and doesn't run the test function.
        QTRY_VERIFY(m_store->hasDisc() && m_store->canRead());
    }

    void cleanup()
    {
        // Taken down against the order of building, so that the store never outlives the bus, nor
        // the bus the recorder. The folder and the settings stay until the next init() replaces
        // them.
        m_store.reset();
        m_usb.reset();
        m_recorder.reset();
    }

    void retailMAC()
    {
        // The standard's own example.
        const QByteArray key = QByteArray::fromHex("0123456789abcdeffedcba9876543210");
        // The space at the end belongs to the message: it makes 24 bytes, three whole blocks of
        // eight. The result is one block, 16 hex digits.
        QCOMPARE(NetMDCrypto::retailMAC("Now is the time for all ", key).toHex(), "a1c72e74ea3fa9b6");
    }

    void findsTheRecorderAndReadsItsDisc()
    {
        QCOMPARE(m_store->deviceName(), u"Sony MZ-N707"_s);
        QCOMPARE(m_store->disc()->title, u"Best of"_s);
        QVERIFY(m_recorder->isIdle());
    }

    void editsAndReadsAgain_data()
    {
        // The edit itself is a column. Since init() runs before each row, every edit starts from
        // groupedDisc() and not from the result of the row before.
        QTest::addColumn<std::function<void(NetMDStore &)>>("edit");
        QTest::addColumn<QByteArray>("rawTitle");
        QTest::addColumn<QString>("trackTitles");
        const auto row = [](const char *name, std::function<void(NetMDStore &)> edit, const char *rawTitle,
                             const QString &titles) {
            QTest::newRow(name) << std::move(edit) << QByteArray(rawTitle) << titles;
        };
        // The track titles for rows that change only the disc title or the groups.
        const QString before = u"One|Two|Three|Four|"_s;
        // The store writes what the disc can hold, "ue" for "ü" and "ss" for "ß". Only the piece
        // before the first "//" changes; the groups stay.
        row(
            "rename disc", [](NetMDStore &store) { store.renameDisc(u"Grüße"_s); },
            "0;Gruesse//1-2;Side A//3-4;Side B//", before);
        row(
            "rename track", [](NetMDStore &store) { store.renameTrack(2, u"2nd"_s); },
            "0;Best of//1-2;Side A//3-4;Side B//", u"One|2nd|Three|Four|"_s);
        row(
            "name an untitled track", [](NetMDStore &store) { store.renameTrack(5, u"Five"_s); },
            "0;Best of//1-2;Side A//3-4;Side B//", u"One|Two|Three|Four|Five"_s);
        // Position 3 lies inside "Side B", so "One" joins that group. "Side A" keeps "Two", now
        // track 1, and "Side B" covers "Three", "One" and "Four", now 2 to 4.
        row(
            "move into another group", [](NetMDStore &store) { store.moveTrack(1, 3); },
            "0;Best of//1;Side A//2-4;Side B//", u"Two|Three|One|Four|"_s);
        // Position 5 belongs to no group, so "Three" leaves "Side B", which shrinks to "Four" at
        // number 3. The untitled track moves up to 4, hence the two bars in a row.
        row(
            "move out of all groups", [](NetMDStore &store) { store.moveTrack(3, 5); },
            "0;Best of//1-2;Side A//3;Side B//", u"One|Two|Four||Three"_s);
        // The tracks behind the erased one move up, and the group ranges have to follow: 3-4
        // becomes 2-3, and 1-2 shrinks to 1.
        row(
            "erase a track", [](NetMDStore &store) { store.eraseTrack(2); },
            "0;Best of//1;Side A//2-3;Side B//", u"One|Three|Four|"_s);
        // Track 4 is in "Side B" already. It is taken out there, because a track may belong to one
        // group at most.
        row(
            "group", [](NetMDStore &store) { store.groupTracks(4, 5, u"Extra"_s); },
            "0;Best of//1-2;Side A//3;Side B//4-5;Extra//", before);
        // An empty name takes the tracks out of their group. "Side A" has no members left then and
        // disappears from the raw title.
        row(
            "ungroup", [](NetMDStore &store) { store.groupTracks(1, 2, {}); }, "0;Best of//3-4;Side B//",
            before);
        row("erase the disc", [](NetMDStore &store) { store.eraseDisc(); }, "", {});
    }

    void editsAndReadsAgain()
    {
        QFETCH(std::function<void(NetMDStore &)>, edit);
        QFETCH(QByteArray, rawTitle);
        QFETCH(QString, trackTitles);
        // On a busy machine the edit may be over when this returns.
        edit(*m_store);
        // isWritingDisc() also turns false after a failure, so the error is checked next.
        QTRY_VERIFY(!m_store->isWritingDisc());
        QCOMPARE(m_store->discError(), QString());
        QVERIFY(!m_store->operationMessage().isEmpty());
        // What the disc holds, and what the store read of it.
        QCOMPARE(m_recorder->disc()->title, rawTitle);
        QCOMPARE(m_store->disc()->rawTitle.toLatin1(), rawTitle);
        QCOMPARE(titles(m_store->disc()), trackTitles);
        QVERIFY(m_recorder->isIdle());
    }

    void leavesASwappedDiscAlone()
    {
        const SimulatedDisc other { .title = "Holiday", .tracks = { { .title = "Sea", .seconds = 200 } } };
        // The erase is asked for straight after the swap, without waiting for the store to show
        // the new disc. It was meant for the old disc and must not hit this one.
        m_recorder->insert(other);
        m_store->eraseDisc();
        QTRY_VERIFY(!m_store->isWritingDisc());
        QCOMPARE(m_recorder->disc()->tracks.size(), size_t(1));
        QCOMPARE(m_store->discError(), NetMDError::discChanged().description());
        // The refused edit also brings the display up to date: the store now shows the disc that
        // is really inserted.
        QCOMPARE(m_store->disc()->title, u"Holiday"_s);
    }

    void refusesATitleBeforeWriting()
    {
        // Drops the commands of the reading in init(), so that what follows concerns the rename
        // alone.
        m_recorder->forgetCommands();
        // A character outside what a MiniDisc title can hold. The encoding fails before anything
        // is sent, so the shown disc stays valid.
        m_store->renameTrack(1, u"\U0001f3b5"_s);
        QTRY_VERIFY(!m_store->isWritingDisc());
        QVERIFY(m_store->discError().contains(u"U+1F3B5"_s));
        QVERIFY(!m_recorder->wasWrittenTo());
        QVERIFY(m_store->hasDisc());
    }

    // Whatever the moment, the disc that is shown afterwards is the one in the recorder, and the next edit
    // works.
    void survivesAFailureAtEachStep()
    {
        // A first run without faults records the commands of one move. The loop then repeats the
        // same move and picks from this list the command that is to fail.
        m_recorder->forgetCommands();
        m_store->moveTrack(1, 3);
        QTRY_VERIFY(!m_store->isWritingDisc());
        const QList<QByteArray> steps = m_recorder->commands();
        // Makes sure that the steps used below, up to number 16, exist.
        QVERIFY(steps.size() > 20);
        // Reading again after the edit is the reader's own matter.
        for (int step = 0; step < 20; step += 4) {
            // Five steps, 0, 4, 8, 12 and 16, with two kinds of fault each make ten failures. In
            // one the recorder refuses the command, in the other it disappears from the bus.
            for (const auto kind : { SimulatedRecorder::Fault::Reject, SimulatedRecorder::Fault::Vanish }) {
                // Puts back the original disc, because the run before may have changed it. The
                // store must read it before the move, or it would refuse the edit as meant for
                // another disc.
                m_recorder->insert(groupedDisc());
                QTRY_VERIFY(m_store->canRead());
                m_store->readDisc();
                QTRY_VERIFY(m_store->canEdit());
                // The same command bytes can occur several times in the sequence. If the command
                // of step 8 was already sent twice before, the fault has to let two pass and
                // strike at the third.
                const int before = int(std::ranges::count(steps.first(step), steps[step]));
                m_recorder->misbehave(steps[step], { .kind = kind, .after = before });
                m_store->moveTrack(1, 3);
                QTRY_VERIFY(!m_store->isWritingDisc());
                // The fault has to end before the recorder is used again, for the next round and
                // for plugging it in below.
                m_recorder->behave();
                if (kind == SimulatedRecorder::Fault::Vanish) {
                    QVERIFY(!m_store->isConnected());
                    QVERIFY(!m_store->hasDisc());
                    // Only the beginning is compared, so the message may go on with details of the
                    // failure.
                    QVERIFY(m_store->discError().startsWith(NetMDError::deviceDisconnected().description()));
                    m_usb->plugIn(*m_recorder);
                    // The assignment below builds the new store before it destroys the old one.
                    // Stopping first keeps two stores from monitoring the same bus at once.
                    m_store->stopMonitoring();
                    m_store = std::make_unique<NetMDStore>(*m_usb, *m_settings);
                    m_store->startMonitoring();
                    QTRY_VERIFY(m_store->canEdit());
                } else if (m_store->hasDisc()) {
                    // After a refused command the store may have no disc to show, which is
                    // allowed. If it shows one, it must be the one in the recorder, whether or not
                    // the move took effect.
                    QCOMPARE(m_store->disc()->rawTitle.toLatin1(), m_recorder->disc()->title);
                }
            }
        }
    }

    void recordsByteForByte()
    {
        // Not whole frames, so that the last one has to be filled.
        const auto make = [] {
            std::vector<NetMDEncodedTrack> tracks;
            tracks.push_back(encoded(u"SP"_s, NetMDTransferFormat::SpStereo, 200'000));
            tracks.push_back(encoded(u"LP2"_s, NetMDTransferFormat::Lp2, 192 * 500));
            tracks.push_back(encoded(u"LP4"_s, NetMDTransferFormat::Lp4, 96 * 700 + 5));
            return tracks;
        };
        std::vector<NetMDEncodedTrack> tracks = make();
        // transfer() takes the tracks away by move, so the audio is copied first for the
        // comparison. This constructor of QByteArray makes a deep copy and doesn't share the data.
        std::vector<QByteArray> audio;
        for (const NetMDEncodedTrack &track : tracks)
            audio.emplace_back(track.bytes.constData(), track.bytes.size());

        m_recorder->forgetCommands();
        std::mutex lock;
        std::vector<NetMDTransferProgress> reports;
        const auto progress = [&](const NetMDTransferProgress &report) {
            // The lock lets reports come from another thread than the test's. The list is read
            // without it only after waitFor() has returned.
            const std::scoped_lock guard(lock);
            reports.push_back(report);
        };
        const NetMDTransferReport report
            = QCoro::waitFor(m_store->transfer(std::move(tracks), u"Mixtape"_s, progress, {}));
        QVERIFY(report.isComplete() && report.problem.isEmpty());

        const SimulatedDisc disc = *m_recorder->disc();
        QCOMPARE(disc.tracks.size(), size_t(8));
        for (size_t i = 0; i < audio.size(); ++i) {
            // The five tracks of groupedDisc() come first, so the new ones are at the indexes 5 to
            // 7.
            const QByteArray &recorded = disc.tracks[5 + i].audio;
            QVERIFY(recorded.startsWith(audio[i]));
            // What follows the sent bytes must be zeros only: the number of zeros in the rest has
            // to equal the length of the rest. An empty rest passes too.
            QCOMPARE(recorded.sliced(audio[i].size()).count('\0'), recorded.size() - audio[i].size());
        }
        QCOMPARE(titles(m_store->disc()), u"One|Two|Three|Four||SP|LP2|LP4"_s);
        // The new title replaces "Best of", while the group ranges stay as they were. The new
        // tracks, 6 to 8, belong to no group.
        QCOMPARE(disc.title, "0;Mixtape//1-2;Side A//3-4;Side B//");
        QCOMPARE(m_store->operationMessage(), u"Audiotransfer abgeschlossen."_s);
        // Before and after the recording, and no third time for the new title.
        QCOMPARE(m_recorder->commands().count(NetMDReadCommand::trackLength(0).bytes), 2);
        QCOMPARE(reports.back().phase, NetMDTransferProgress::Finished);
        // Track indexes count from 0, so the three tracks are 0, 1 and 2. The closing report
        // carries the number of tracks.
        QCOMPARE(reports.back().trackIndex, 3);
        QVERIFY(m_recorder->isIdle());
    }

    void pullingThePlugKeepsTheFinishedTracks()
    {
        const auto progress = [&](const NetMDTransferProgress &report) {
            // Index 1 is the second track. The first one is finished by then and has to survive;
            // the second is cut off in the middle.
            if (report.trackIndex == 1 && report.phase == NetMDTransferProgress::Uploading)
                m_recorder->unplug();
        };
        const NetMDTransferReport report = QCoro::waitFor(m_store->transfer(threeTracks(), {}, progress, {}));
        const QString error = report.problem;
        QCOMPARE(report.recordedTracks, 1);
        QVERIFY2(error.contains(u"getrennt"_s) && error.contains(u"1 von 3"_s), qPrintable(error));
        QCOMPARE(m_store->discError(), error);
        QVERIFY(!m_store->isConnected() && !m_store->hasDisc() && !m_store->isWritingDisc());
        // Five tracks from before and the finished "A". Nothing of "B" may count as a track.
        QCOMPARE(m_recorder->disc()->tracks.size(), size_t(6));
        QCOMPARE(m_recorder->disc()->tracks.back().title, "A");

        // A loose contact: the disc is read again, it is the same one, and what happened stays to be read.
        const int changes = m_store->discChanges();
        m_usb->plugIn(*m_recorder);
        QTRY_VERIFY(m_store->hasDisc() && m_store->canRead());
        QCOMPARE(m_store->discChanges(), changes);
        QCOMPARE(m_store->discError(), error);
        // Only a reading that is asked for clears the error. The automatic one after plugging in
        // leaves it, or the user could miss why the recording ended.
        m_store->readDisc();
        QTRY_VERIFY(m_store->canRead());
        QCOMPARE(m_store->discError(), QString());
    }

    void noticesAnotherDisc()
    {
        const int changes = m_store->discChanges();
        m_recorder->eject();
        QTRY_VERIFY(!m_store->hasDisc());
        m_recorder->insert({ .title = "Holiday", .tracks = { { .title = "Sea", .seconds = 200 } } });
        QTRY_VERIFY(m_store->hasDisc());
        QCOMPARE(m_store->disc()->title, u"Holiday"_s);
        // Taking one disc out and putting another in counts as one change, not two.
        QCOMPARE(m_store->discChanges(), changes + 1);
    }

    void labelsBelongToTheDiscAsItIs()
    {
        DiscLibraryStore library;
        MiniDiscScreen screen(*m_store, library);
        // Nobody listens to labelSetRequested yet. The same screen with the same disc makes the
        // offer as soon as the signal is connected below.
        QVERIFY(!screen.offersLabelSet());
        QStringList references;
        connect(&screen, &MiniDiscScreen::labelSetRequested, this, [&](const LabelSetWorkflowDraft &draft) {
            references << draft.sourceReference;
            // A failing check here returns from the lambda only, but it still marks the test as
            // failed.
            QCOMPARE(draft.metadata.trackTitles->size(), 5);
        });
        QVERIFY(screen.offersLabelSet());
        screen.requestLabelSet();
        m_store->readDisc();
        QTRY_VERIFY(m_store->canRead());
        screen.requestLabelSet();
        m_store->renameTrack(1, u"Other"_s);
        QTRY_VERIFY(m_store->canRead());
        screen.requestLabelSet();
        QCOMPARE(references.size(), 3);
        QVERIFY(references[0].startsWith(u"netmd:"_s));
        // Reading the same disc again must give the same reference, while a renamed track must
        // give a new one.
        QCOMPARE(references[1], references[0]);
        QVERIFY(references[2] != references[0]);
    }

    void aRecordingLeavesTheTracksBeforeItAlone()
    {
        DiscLibraryStore library;
        MiniDiscScreen screen(*m_store, library);
        QSignalSpy replaced(&screen, &MiniDiscScreen::discReplaced);
        const NetMDTransferReport report
            = QCoro::waitFor(m_store->transfer(threeTracks(), u"New"_s, {}, std::stop_token()));
        QVERIFY(report.isComplete());
        QCOMPARE(screen.trackCount(), 8);
        // Neither the new title nor the three added tracks make it another disc, because the five
        // old tracks still stand at the beginning.
        QCOMPARE(replaced.size(), 0);
        m_store->eraseDisc();
        QTRY_VERIFY(m_store->canRead());
        QCOMPARE(replaced.size(), 1);
        // Every disc begins with the tracks of an empty one.
        insertAndRead(groupedDisc());
        QCOMPARE(replaced.size(), 2);
    }

    void offersTheRecordOfThisDiscWhileThereIsOne()
    {
        const OrvaneDatabase database(m_folder->filePath(u"library.sqlite"_s));
        DiscLibraryStore library;
        library.configure(database);
        MiniDiscScreen screen(*m_store, library);
        screen.enterInCollection();
        // The record may arrive after enterInCollection() has returned, hence the waiting.
        QTRY_VERIFY(!screen.matchingRecords().isEmpty());
        m_store->renameDisc(u"Other"_s);
        QTRY_VERIFY(m_store->canRead());
        // The record is still found after the rename, so the match can't depend on the disc title
        // alone.
        QCOMPARE(screen.matchingRecords(), QStringList { u"MD-0001"_s });
        MiniDiscRepository repository(database);
        // Deletes the record without telling the screen. The next line doesn't wait, so the screen
        // has to notice by itself that it is gone.
        repository.remove(repository.fetch().front()->id);
        QCOMPARE(screen.matchingRecords(), QStringList());
    }

    void noKeyPressIsLostWhileTheDiscIsWritten()
    {
        DiscLibraryStore library;
        MiniDiscScreen screen(*m_store, library);
        m_usb->useRealTime();
        // The bus lets real time pass, so the pause after a reply that isn't ready keeps the first
        // move busy while the next key presses arrive.
        m_recorder->misbehave({}, { .kind = SimulatedRecorder::Fault::NothingPending, .isOnlyOnce = true });
        QVERIFY(screen.moveTrack(1, 2));
        QVERIFY(m_store->isWritingDisc());
        // Each call names the place where the track will be after the moves before it. "One" goes
        // from 1 to 2, 3 and 4, although the disc still has the old order.
        QVERIFY(screen.moveTrack(2, 3));
        QVERIFY(screen.moveTrack(3, 4));
        // Another track can't be moved meanwhile.
        QVERIFY(!screen.moveTrack(1, 2));
        QTRY_COMPARE(titles(m_store->disc()), u"Two|Three|Four|One|"_s);
    }

    void cancellingLeavesAUsableRecorder()
    {
        std::stop_source stop;
        const auto progress = [&](const NetMDTransferProgress &report) {
            if (report.trackIndex == 1 && report.phase == NetMDTransferProgress::Uploading)
                stop.request_stop();
        };
        const NetMDTransferReport report
            = QCoro::waitFor(m_store->transfer(threeTracks(), {}, progress, stop.get_token()));
        QVERIFY(report.wasCancelled && report.problem.isEmpty());
        QCOMPARE(report.recordedTracks, 1);
        QCOMPARE(m_store->discError(), QString());
        QCOMPARE(titles(m_store->disc()), u"One|Two|Three|Four||A"_s);
        QVERIFY(m_recorder->isIdle());
        // The cancelled recording left six tracks. A second one must run through on the same
        // connection, which makes nine.
        QVERIFY(QCoro::waitFor(m_store->transfer(threeTracks(), {}, {}, {})).isComplete());
        QCOMPARE(m_recorder->disc()->tracks.size(), size_t(9));
    }

    void theProgramsEndStopsARecording()
    {
        std::atomic_bool isUploading = false;
        const auto progress = [&](const NetMDTransferProgress &report) {
            isUploading = isUploading || report.phase == NetMDTransferProgress::Uploading;
            // Slows the recording down so that the program's end falls in the middle of it and not
            // after the last track.
            QThread::msleep(20);
        };
        QCoro::Task<NetMDTransferReport> recording = m_store->transfer(threeTracks(), {}, progress, {});
        QTRY_VERIFY(isUploading);
        // The two checks after this don't wait, so stopMonitoring() must have brought the recorder
        // to rest before it returns. The coroutine itself still needs the event loop to finish.
        m_store->stopMonitoring();
        QVERIFY(!m_store->isConnected());
        QVERIFY(m_recorder->isIdle());
        QTRY_VERIFY(recording.isReady());
        QVERIFY(QCoro::waitFor(recording).wasCancelled);
        QVERIFY(m_recorder->disc()->tracks.size() < 8);
    }

    void refusesToRecordBeforeTouchingTheDisc_data()
    {
        QTest::addColumn<std::function<void(TestNetMDStore &)>>("prepare");
        QTest::addColumn<QString>("problem");
        const auto row
            = [](const char *name, std::function<void(TestNetMDStore &)> prepare, const QString &problem) {
                  QTest::newRow(name) << std::move(prepare) << problem;
              };
        row(
            "no key file",
            [](TestNetMDStore &test) { test.m_settings->remove(NetMDRecordingKeys::settingsKey); },
            u"Schlüssel"_s);
        // Sets the permissions of the key file that init() created. The added right for others
        // alone is enough for the keys to be refused.
        row(
            "key file that others can read",
            [](TestNetMDStore &test) {
                QFile::setPermissions(test.m_folder->filePath(u"keys.json"_s),
                    QFile::ReadOwner | QFile::WriteOwner | QFile::ReadOther);
            },
            u"Schlüssel"_s);
        // The three tracks of threeTracks() need three seconds together, and the disc has one.
        row(
            "too little room", [](TestNetMDStore &test) { test.insertAndRead({ .totalSeconds = 1 }); },
            u"Nicht genügend Platz: benötigt 0:03, frei 0:01."_s);
        row(
            "write-protected", [](TestNetMDStore &test) { test.insertAndRead({ .isWriteProtected = true }); },
            NetMDError::writeProtected().description());
        // Uses insert() and not insertAndRead(), so the store still believes in the old disc when
        // the recording starts.
        row(
            "swapped disc", [](TestNetMDStore &test) { test.m_recorder->insert({ .title = "Other" }); },
            NetMDError::discChanged().description());
    }

    void refusesToRecordBeforeTouchingTheDisc()
    {
        QFETCH(std::function<void(TestNetMDStore &)>, prepare);
        QFETCH(QString, problem);
        prepare(*this);
        // Counted after prepare(), which may have put in another disc.
        const size_t before = m_recorder->disc()->tracks.size();
        const NetMDTransferReport report = QCoro::waitFor(m_store->transfer(threeTracks(), u"New"_s, {}, {}));
        QVERIFY2(report.problem.contains(problem), qPrintable(report.problem));
        QCOMPARE(report.recordedTracks, 0);
        QCOMPARE(m_recorder->disc()->tracks.size(), before);
        QVERIFY(m_recorder->disc()->title != "New");
    }

    void oneOperationAtATime()
    {
        // Slow enough that the first one surely still runs when the others are tried.
        m_usb->useRealTime();
        m_recorder->misbehave({}, { .kind = SimulatedRecorder::Fault::NothingPending });
        m_store->renameTrack(1, u"First"_s);
        QVERIFY(!m_store->canEdit() && !m_store->canRead());
        // Has no effect while the rename runs, and isn't made up for later: all five tracks are
        // still there at the end.
        m_store->eraseDisc();
        QCOMPARE(QCoro::waitFor(m_store->transfer(threeTracks(), {}, {}, {})).problem,
            NetMDError::concurrentOperation().description());
        QTRY_VERIFY(!m_store->isWritingDisc());
        QCOMPARE(titles(m_store->disc()), u"First|Two|Three|Four|"_s);
    }

    void aWorkflowHasTheStoreToItself()
    {
        QVERIFY(m_store->workflowClaim().claim(u"A"_s));
        // Claiming again under the same name succeeds, so a workflow may repeat its claim. Another
        // name is refused.
        QVERIFY(m_store->workflowClaim().claim(u"A"_s));
        QVERIFY(!m_store->workflowClaim().claim(u"B"_s));
        // While the claim lasts, the ordinary edits and readings are closed, and only the calls
        // that carry the holder's name get through.
        QVERIFY(m_store->canWrite() && !m_store->canEdit() && !m_store->canRead());
        QVERIFY(QCoro::waitFor(m_store->eraseDiscForWorkflow(u"B"_s)).error);
        QCOMPARE(m_recorder->disc()->tracks.size(), size_t(5));
        QVERIFY(QCoro::waitFor(m_store->eraseDiscForWorkflow(u"A"_s)).value);
        QVERIFY(m_store->disc()->tracks.empty());

        m_recorder->eject();
        // Both readings fail for lack of a disc, and the flags decide what remains. The first
        // leaves the shown disc and sets no error; the second removes the disc and sets one.
        QVERIFY(QCoro::waitFor(m_store->readDiscForWorkflow(u"A"_s, true, false, {})).error);
        QVERIFY(m_store->hasDisc() && m_store->discError().isEmpty());
        QVERIFY(QCoro::waitFor(m_store->readDiscForWorkflow(u"A"_s, false, true, {})).error);
        QVERIFY(!m_store->hasDisc() && !m_store->discError().isEmpty());
    }

    void saysWhyARecorderCannotBeUsed()
    {
        // Has a bus and a store of its own, because opening must be refused before the store looks
        // for recorders for the first time.
        SimulatedUsb usb;
        usb.refuseOpening(UsbStatus::accessDenied);
        SimulatedRecorder recorder;
        usb.plugIn(recorder);
        NetMDStore store(usb, *m_settings);
        store.startMonitoring();
        QTRY_VERIFY(store.lacksPermission());
        // A missing permission has no connection state of its own: the store stays at connecting
        // and lacksPermission() gives the reason.
        QCOMPARE(store.status().connectionState.kind, NetMDConnectionState::Connecting);

        SimulatedRecorder second;
        usb.plugIn(second);
        QTRY_COMPARE(store.status().connectionState.kind, NetMDConnectionState::MultipleDevices);
        // With two recorders the store can't tell which one is meant, and this takes the place of
        // the permission problem.
        QVERIFY(!store.lacksPermission());
    }

private:
    static std::vector<NetMDEncodedTrack> threeTracks()
    {
        std::vector<NetMDEncodedTrack> tracks;
        for (const QString &title : { u"A"_s, u"B"_s, u"C"_s })
            tracks.push_back(encoded(title, NetMDTransferFormat::SpStereo, 150'000));
        return tracks;
    }

    void insertAndRead(SimulatedDisc disc)
    {
        m_recorder->insert(std::move(disc));
        m_store->readDisc();
        // On a time-out this returns from the helper only; the calling test goes on, though it
        // already counts as failed.
        QTRY_VERIFY(!m_store->isReadingDisc());
    }

    // Members are destroyed in reverse order, so the store goes first and the folder with the
    // settings and key files last.
    std::unique_ptr<QTemporaryDir> m_folder;
    std::unique_ptr<Settings> m_settings;
    std::unique_ptr<SimulatedRecorder> m_recorder;
    std::unique_ptr<SimulatedUsb> m_usb;
    std::unique_ptr<NetMDStore> m_store;
};

// Runs with an event loop but without a GUI application, so nothing tested here may need windows.
QTEST_GUILESS_MAIN(TestNetMDStore)
#include "tst_netmdstore.moc"
