/*
 * Takes a transfer store through whole transfers, from files on disk to the tracks of a simulated
 * recorder. init() builds settings, recorder, USB ports, recorder store and transfer store anew
 * for each test, and cleanup() takes the working parts down in reverse. The helpers import() and
 * transfer() start work and run the event loop until it ends, whatever the outcome, so a test then
 * checks stage, messages and disc itself. To interfere in the middle, tests hang a notifier on the
 * progress and act when a certain stage comes up.
 */
#include "audiofiles.h"
#include "base/settings.h"
#include "netmd/netmdstore.h"
#include "simulatedrecorder.h"
#include "simulatedusb.h"
#include "transfer/transferscreen.h"

#include <QDir>
#include <QTemporaryDir>
#include <QTest>
#include <QTimer>

#include <sys/stat.h>
#include <unistd.h>

using namespace Orvane;
using namespace Qt::StringLiterals;

// From files to a recorded disc, with a recorder that answers on the wire.
class TestTransferStore : public QObject
{
    Q_OBJECT

private slots:
    // Each object uses those made before it, so the order matters. The transfer store comes last,
    // when the disc has already been read.
    void init()
    {
        m_folder = std::make_unique<QTemporaryDir>();
        m_settings = std::make_unique<Settings>(m_folder->filePath(u"settings"_s));
        SimulatedSession::provideKeys(*m_settings, m_folder->filePath(u"keys.json"_s));
        m_recorder = std::make_unique<SimulatedRecorder>();
        // The raw title of a disc with groups: "0;Mix" names the disc and "1-1;Old" is a group
        // that holds track 1.
        m_recorder->insert(
            { .title = "0;Mix//1-1;Old//", .tracks = { { .title = "First", .seconds = 60 } } });
        m_usb = std::make_unique<SimulatedUsb>();
        m_usb->plugIn(*m_recorder);
        m_netMD = std::make_unique<NetMDStore>(*m_usb, *m_settings);
        m_netMD->startMonitoring();
        QTRY_VERIFY(m_netMD->hasDisc() && m_netMD->canRead());
        // Reading the disc has sent commands. Without this, later checks with wasWrittenTo()
        // wouldn't be about the test alone.
        m_recorder->forgetCommands();
        m_store = std::make_unique<TransferStore>(*m_settings);
    }

    void cleanup()
    {
        qunsetenv("ORVANE_STAND_IN_ENCODER");
        // The transfer store goes first, as its work may still use the recorder store, and that in
        // turn uses the ports and the recorder.
        m_store.reset();
        m_netMD.reset();
        m_usb.reset();
        m_recorder.reset();
    }

    void recordsAFolder()
    {
        // 0x1234 in each first left sample.
        const auto signal
            = [](qint64 frame, int channel) { return frame == 0 && channel == 0 ? 0x1234 / 32768.0 : 0.0; };
        // The file names and the track numbers disagree on purpose: b.wav is number 1 and must be
        // recorded first.
        writeAudioFile(file(u"Album/b.wav"_s),
            { .seconds = 1, .tags = { { "title", u"Grüße …"_s }, { "track", u"1"_s } }, .signal = signal });
        writeAudioFile(file(u"Album/a.wav"_s),
            { .seconds = 3, .tags = { { "title", u"Second"_s }, { "track", u"2"_s } }, .signal = signal });
        m_store->setPrefixTrackNumbers(true);
        import({ .paths = { file(u"Album"_s) }, .labelContext = TransferLabelContext {
                    .artist = u"Band"_s
                } });
        // Without a suggested title, the folder gives the disc its name.
        QCOMPARE(m_store->discTitle(), u"Album"_s);
        QCOMPARE(m_store->progress().text, u"2 Titel vorbereitet."_s);

        std::vector<double> steps;
        // The notifier works for as long as this object lives, so it has to be kept.
        const auto watching
            = m_store->bindableProgress().addNotifier([&] { steps.push_back(m_store->progress().fraction); });
        transfer();
        QCOMPARE(m_store->errorMessage(), QString());
        QCOMPARE(m_store->progress().stage, TransferWorkflowStage::Finished);
        QCOMPARE(m_store->resultMessage(), u"2 von 2 Tracks erfolgreich übertragen."_s);

        const SimulatedDisc disc = *m_recorder->disc();
        // Only the disc's own title is replaced. The group around the old track survives, and the
        // new tracks are not in it.
        QCOMPARE(disc.title, "0;Album//1-1;Old//");
        QCOMPARE(disc.tracks.size(), size_t(3));
        // The recorder's character set is small, so "ü" becomes "ue", "ß" becomes "ss" and "…"
        // three dots.
        QCOMPARE(disc.tracks[1].title, "01. Gruesse ...");
        QCOMPARE(disc.tracks[2].title, "02. Second");
        // The first sample arrives with its high byte first, and nothing is put before it.
        QVERIFY(disc.tracks[1].audio.startsWith("\x12\x34"));

        // By playing time: the first track is a quarter of the whole, and nothing ever goes back.
        QVERIFY(std::ranges::is_sorted(steps));
        // 1 s of 1 + 3 s is 0.25. Both this and 1.0 are exact in binary, so comparing for equality
        // works.
        QVERIFY(std::ranges::find(steps, 0.25) != steps.end());
        QCOMPARE(steps.back(), 1.0);

        const LabelSetWorkflowDraft draft = m_store->completedLabelDraft().value();
        QCOMPARE(draft.suggestedName, u"Album"_s);
        QCOMPARE(draft.metadata.artist, u"Band"_s);
        QCOMPARE(draft.metadata.mode, u"SP"_s);
        // The label shows the titles as they were written to the disc, with number and replaced
        // letters.
        QCOMPARE(draft.metadata.trackTitles, (QStringList { u"01. Gruesse ..."_s, u"02. Second"_s }));
    }

    void recordsInEachLongPlayMode()
    {
        writeAudioFile(file(u"song.flac"_s), { .seconds = 2 });
        import({ .paths = { file(u"song.flac"_s) } });
        // The store itself doesn't mind a repetition, so the second round adds the same song in
        // the other mode.
        for (const auto mode : { TransferTargetMode::Lp2, TransferTargetMode::Lp4 }) {
            m_store->setTargetMode(mode);
            transfer();
            QCOMPARE(m_store->errorMessage(), QString());
            QVERIFY(!m_recorder->disc()->tracks.back().audio.isEmpty());
        }
        const std::vector<NetMDTrackInfo> &tracks = m_netMD->disc()->tracks;
        QCOMPARE(tracks.size(), size_t(3));
        // Read back from the recorder, and thus independent of the mode that was set in the store.
        QCOMPARE(tracks[1].encoding.displayName(), u"LP2"_s);
        QCOMPARE(tracks[2].encoding.displayName(), u"LP4"_s);
    }

    void asksBeforeItRecordsTheSameAgain()
    {
        writeAudioFile(file(u"song.wav"_s), { .seconds = 1 });
        import({ .paths = { file(u"song.wav"_s) } });
        DiscLibraryStore library;
        // The question before a repetition is the screen's, so this test starts its transfers
        // there and not with transfer().
        TransferScreen screen(*m_store, *m_netMD, library);
        const auto trackCount = [this] { return m_recorder->disc()->tracks.size(); };

        screen.startTransfer();
        QTRY_VERIFY(!m_store->isTransferring());
        QCOMPARE(trackCount(), size_t(2));
        screen.startTransfer();
        // The click only raises the question; the recording waits for repeatTransfer().
        QVERIFY(screen.asksToRepeat() && !m_store->isTransferring());
        screen.repeatTransfer();
        QTRY_VERIFY(!m_store->isTransferring());
        QCOMPARE(trackCount(), size_t(3));

        // Another disc gets its copy without a question.
        m_recorder->insert({});
        m_netMD->readDisc();
        // The swapped disc must have been read, or the store would still compare with the old one.
        QTRY_VERIFY(m_netMD->canRead());
        screen.startTransfer();
        // It runs at once, which shows that nothing was asked.
        QVERIFY(m_store->isTransferring());
        QTRY_VERIFY(!m_store->isTransferring());
        QCOMPARE(trackCount(), size_t(1));
    }

    void goesOnWhereItStopped_data()
    {
        QTest::addColumn<bool>("isPulled");
        QTest::newRow("cancelled") << false;
        QTest::newRow("plug pulled") << true;
    }

    void goesOnWhereItStopped()
    {
        QFETCH(bool, isPulled);
        // The three lengths differ, so that requiredSeconds() tells which tracks are left.
        writeAudioFile(file(u"Album/a.wav"_s), { .seconds = 10 });
        writeAudioFile(file(u"Album/b.wav"_s), { .seconds = 15 });
        // Long enough to be interrupted in it at the latest.
        writeAudioFile(file(u"Album/c.wav"_s), { .seconds = 60 });
        m_store->setPrefixTrackNumbers(true);
        import({ .paths = { file(u"Album"_s) } });
        DiscLibraryStore library;
        TransferScreen screen(*m_store, *m_netMD, library);
        {
            // Lives only in this block. If it were still there later, it would stop the second
            // transfer as well.
            const auto stopping = m_store->bindableProgress().addNotifier([&] {
                const TransferProgress &now = m_store->progress();
                // Waits for the second track, so "a" is finished by then and "b" is under way.
                if (now.itemNumber != 2 || now.stage != TransferWorkflowStage::Transferring)
                    return;
                if (isPulled)
                    m_recorder->unplug();
                else
                    m_store->cancel();
            });
            transfer();
        }
        // Cancelling is no error, but losing the recorder is.
        QCOMPARE(m_store->errorMessage().isEmpty(), !isPulled);
        if (isPulled) {
            // Only the disc tells how far the last track came.
            m_usb->plugIn(*m_recorder);
            QTRY_VERIFY_WITH_TIMEOUT(m_netMD->hasDisc() && m_netMD->canRead(), 10'000);
        }
        // "b" may or may not have been completed before the stop took effect. "First" and "a" make
        // two tracks, so a third one is "b".
        const bool hasSecond = m_recorder->disc()->tracks.size() > 2;
        QCOMPARE(recordedTracks(), hasSecond ? u"a|b"_s : u"a"_s);
        // Of 10 + 15 + 60 s there remain 60 without "a" and "b", or 75 without "a" alone.
        QCOMPARE(m_store->requiredSeconds(), hasSecond ? 60.0 : 75.0);

        // What is on the disc stays where it is, or the numbers would not fit.
        m_store->move(m_store->tracks().at(1).id, -1);
        // Neither call may have an effect: "b" can't move above the recorded "a", and "a" can't be
        // removed.
        m_store->remove(m_store->tracks().first().id);
        QCOMPARE(m_store->tracks().first().title, u"a"_s);

        screen.startTransfer();
        // Going on with the rest is not a repetition, so it starts without a question.
        QVERIFY(!screen.asksToRepeat());
        QTRY_VERIFY_WITH_TIMEOUT(!m_store->isTransferring(), 30'000);
        QCOMPARE(m_store->errorMessage(), QString());
        QStringList titles;
        const SimulatedDisc disc = *m_recorder->disc();
        for (const SimulatedTrack &track : disc.tracks)
            titles << QString::fromLatin1(track.title);
        // "a" is there once, and the numbering goes on as if there had been no break.
        QCOMPARE(titles, (QStringList { u"First"_s, u"01. a"_s, u"02. b"_s, u"03. c"_s }));
        // Counts the whole selection and not just what the second run recorded.
        QCOMPARE(m_store->resultMessage(), u"3 von 3 Tracks erfolgreich übertragen."_s);
        // Without "First", which was on the disc before.
        QCOMPARE(m_store->completedLabelDraft()->metadata.trackTitles, titles.mid(1));

        // Another disc has nothing of it, and no result to show. It is read by itself.
        m_recorder->eject();
        // The empty recorder must be noticed first, so that the next disc counts as another one.
        QTRY_VERIFY_WITH_TIMEOUT(!m_netMD->hasDisc(), 10'000);
        m_recorder->insert({ .tracks = { { .title = "Other", .seconds = 60 } } });
        QTRY_COMPARE_WITH_TIMEOUT(recordedTracks(), QString(), 10'000);
        QCOMPARE(m_store->resultMessage(), QString());
        // The selection itself stays, ready to be recorded on the new disc.
        QCOMPARE(m_store->tracks().size(), 3);
    }

    void onlyWhatIsOnTheDiscCountsAsRecorded()
    {
        // "a" and "c" have the same length, so length alone can't tell which of them is missing.
        writeAudioFile(file(u"Album/a.wav"_s), { .seconds = 3 });
        writeAudioFile(file(u"Album/b.wav"_s), { .seconds = 4 });
        writeAudioFile(file(u"Album/c.wav"_s), { .seconds = 3 });
        import({ .paths = { file(u"Album"_s) } });
        transfer();
        QCOMPARE(recordedTracks(), u"a|b|c"_s);

        // Of two that are equally long, the right one is missed.
        const auto edit = [this](const auto &change) {
            change();
            QTRY_VERIFY(m_netMD->canRead());
            m_store->compareWithDisc(*m_netMD);
        };
        // Track 4 is "c", as "First" is number 1. A new title and a new place must not cost it its
        // mark.
        edit([this] { m_netMD->renameTrack(4, u"Coda"_s); });
        edit([this] { m_netMD->moveTrack(4, 1); });
        QCOMPARE(recordedTracks(), u"a|b|c"_s);
        // After the move the order is Coda, First, a, b, so number 3 is "a".
        edit([this] { m_netMD->eraseTrack(3); });
        QCOMPARE(recordedTracks(), u"b|c"_s);

        // Another disc with a track of the same number, length and title.
        m_recorder->insert({ .tracks = { { .title = "x", .seconds = 9 }, { .title = "y", .seconds = 9 },
                                 { .title = "b", .seconds = m_netMD->disc()->tracks[2].durationSeconds } } });
        edit([this] { m_netMD->readDisc(); });
        // Number 3, length and title all fit "b", yet the disc is another one.
        QCOMPARE(recordedTracks(), QString());
        transfer();
        // With no marks left all three are recorded again, after the three that were there.
        QCOMPARE(m_recorder->disc()->tracks.size(), size_t(6));
    }

    void theNextReadingCompletesARecording()
    {
        writeAudioFile(file(u"song.wav"_s));
        import({ .paths = { file(u"song.wav"_s) }, .suggestedDiscTitle = u"New"_s });
        DiscLibraryStore library;
        // The test calls nothing on the screen and doesn't use compareWithDisc(). The store must
        // learn of the next reading without its help.
        const TransferScreen screen(*m_store, *m_netMD, library);
        // The plug is pulled when the track is finished, but hasn't said so.
        m_recorder->misbehave(QByteArray::fromHex("1800080046f003010348ff"),
            { .kind = SimulatedRecorder::Fault::VanishUnheard });
        transfer();
        // The store can't know that the track was completed, so it has to report a failure
        // although the disc has both tracks.
        QCOMPARE(m_store->progress().stage, TransferWorkflowStage::Failed);
        QVERIFY(!m_store->completedLabelDraft());
        QCOMPARE(m_recorder->disc()->tracks.size(), size_t(2));

        // The fault has to end before the recorder goes back in.
        m_recorder->behave();
        m_usb->plugIn(*m_recorder);
        // No second transfer is started; reading the disc is enough to turn the failure into a
        // result.
        QTRY_COMPARE_WITH_TIMEOUT(m_store->progress().stage, TransferWorkflowStage::Finished, 10'000);
        QCOMPARE(m_store->resultMessage(), u"1 von 1 Tracks erfolgreich übertragen."_s);
        QVERIFY(m_store->completedLabelDraft());
        // The track is there, but the disc title comes after the tracks and was not written any
        // more.
        QCOMPARE(m_store->errorMessage(), u"Alle Tracks sind aufgenommen. Der Disc-Titel „New“ fehlt noch."_s);
    }

    void aRecordingWithoutItsTitleIsARecording()
    {
        writeAudioFile(file(u"song.wav"_s));
        import({ .paths = { file(u"song.wav"_s) }, .suggestedDiscTitle = u"New"_s });
        // Of the command that gives the disc its title.
        m_recorder->misbehave(
            QByteArray::fromHex("1807022018010000"), { .kind = SimulatedRecorder::Fault::Vanish });
        transfer();
        // Here the track had been confirmed before the recorder vanished, so the result stands at
        // once and the missing title is just reported beside it.
        QCOMPARE(m_store->progress().stage, TransferWorkflowStage::Finished);
        QCOMPARE(m_store->resultMessage(), u"1 von 1 Tracks erfolgreich übertragen."_s);
        QVERIFY(m_store->completedLabelDraft());
        QVERIFY(!m_store->errorMessage().isEmpty());
    }

    void realLengthsCount()
    {
        writeAudioFile(file(u"song.wav"_s), { .seconds = 20 });
        import({ .paths = { file(u"song.wav"_s) } });
        // The file has grown since it was chosen.
        writeAudioFile(file(u"song.wav"_s), { .seconds = 40 });
        // 30 s lie between the 20 s known from the import and the 40 s the file has now.
        m_recorder->insert({ .totalSeconds = 30 });
        m_netMD->readDisc();
        QTRY_VERIFY(m_netMD->canRead());
        DiscLibraryStore library;
        TransferScreen screen(*m_store, *m_netMD, library);
        // Still judged by the length from the import: 20 s fit into 30.
        QVERIFY(screen.canTransfer());
        m_recorder->forgetCommands();
        transfer();
        QVERIFY(m_store->errorMessage().contains(u"benötigt 0:40, frei 0:30"_s));
        QVERIFY(!m_recorder->wasWrittenTo());
        // The store has taken over the real length, so the screen now counts 40 − 30 = 10 s too
        // many.
        QCOMPARE(screen.obstacle(), u"0:10 zu lang für diese MiniDisc."_s);
    }

    void refusesWhatCannotBeRecorded_data()
    {
        // The rows are made before init() has built the stores for them, so each carries a
        // function to be run later on the test object.
        QTest::addColumn<std::function<void(TestTransferStore &)>>("prepare");
        QTest::addColumn<QString>("error");
        const auto row
            = [](const char *name, const QString &error, std::function<void(TestTransferStore &)> prepare) {
                  QTest::newRow(name) << std::move(prepare) << error;
              };
        // Umlauts are replaced, as recordsAFolder() shows, but "é" is refused.
        const QString cafe = u"Der Titel kann nicht auf die MiniDisc geschrieben werden: enthält das nicht "
                             "unterstützte Zeichen „é“ (U+00E9)"_s;
        // The missing file shows that no audio is decoded before.
        row("track title", cafe + u"\nTrack 1: „Café“"_s, [](TestTransferStore &test) {
            test.m_store->updateTitle(test.m_store->tracks().first().id, u"Café"_s);
            QFile::remove(test.file(u"song.flac"_s));
        });
        row("disc title", cafe, [](TestTransferStore &test) {
            test.m_store->setDiscTitle(u"Café"_s);
            QFile::remove(test.file(u"song.flac"_s));
        });
        // The file is whole when it is imported and cut afterwards, so the transfer has to find
        // out.
        row("cut file", u"nicht vollständig.\nsong.flac"_s, [](TestTransferStore &test) {
            QFile song(test.file(u"song.flac"_s));
            QVERIFY(song.resize(song.size() * 6 / 10));
        });
        // init() has provided the keys, so they are taken away again.
        row("no keys", u"Schlüssel"_s,
            [](TestTransferStore &test) { test.m_settings->remove(NetMDRecordingKeys::settingsKey); });
        // The song has 5 s and the disc 1 s.
        row("full disc", u"Nicht genügend Platz: benötigt 0:05, frei 0:01."_s, [](TestTransferStore &test) {
            test.m_recorder->insert({ .totalSeconds = 1 });
            test.m_netMD->readDisc();
            QTRY_VERIFY(test.m_netMD->canRead());
            // The reading above must not count when the test asks whether the disc was written to.
            test.m_recorder->forgetCommands();
        });
        // The long-play modes are the ones that need the encoder, so the mode has to change too.
        row("failing encoder", u"Kein Platz für Frames"_s, [](TestTransferStore &test) {
            test.m_store->setTargetMode(TransferTargetMode::Lp2);
            qputenv("ORVANE_STAND_IN_ENCODER", "message");
        });
    }

    void refusesWhatCannotBeRecorded()
    {
        QFETCH(std::function<void(TestTransferStore &)>, prepare);
        QFETCH(QString, error);
        writeAudioFile(file(u"song.flac"_s), { .seconds = 5 });
        import({ .paths = { file(u"song.flac"_s) } });
        // Runs after the import, so what it breaks is met by the transfer itself.
        prepare(*this);
        transfer();
        QVERIFY2(m_store->errorMessage().contains(error), qPrintable(m_store->errorMessage()));
        QCOMPARE(m_store->progress().stage, TransferWorkflowStage::Failed);
        QVERIFY(!m_recorder->wasWrittenTo());
        // A failure keeps the selection, so that it can be tried again.
        QCOMPARE(m_store->tracks().size(), 1);
    }

    void cancellingInTimeLeavesTheDiscAlone()
    {
        writeAudioFile(file(u"song.flac"_s));
        import({ .paths = { file(u"song.flac"_s) } });
        m_store->setTargetMode(TransferTargetMode::Lp2);

        // In each step; in the last one the encoder would work for a minute.
        qputenv("ORVANE_STAND_IN_ENCODER", "hang");
        // One attempt for each stage. The notifier is made anew in every round, so it reacts to
        // one stage alone.
        for (const auto stage : { TransferWorkflowStage::ValidatingTitles,
                 TransferWorkflowStage::ValidatingSources, TransferWorkflowStage::Converting }) {
            const auto cancelling = m_store->bindableProgress().addNotifier([this, stage] {
                if (m_store->progress().stage == stage)
                    QTimer::singleShot(0, m_store.get(), &TransferStore::cancel);
            });
            transfer();
            // A cancelled transfer goes back to idle and leaves no error, unlike a failed one.
            QCOMPARE(m_store->progress().stage, TransferWorkflowStage::Idle);
            QCOMPARE(m_store->errorMessage(), QString());
        }
        QVERIFY(!m_recorder->wasWrittenTo());
        // The work folder goes away even when the encoder was stopped in the middle.
        QCOMPARE(QDir::temp().entryList({ u"Orvane-Transfer-*"_s }), QStringList());

        // Between the end of the conversion and the first change of the disc.
        qunsetenv("ORVANE_STAND_IN_ENCODER");
        // Here cancel() is called from within the notifier, so that no step of the preparation
        // comes in between.
        const auto cancelling = m_store->bindableProgress().addNotifier([this] {
            if (m_store->progress().stage == TransferWorkflowStage::PreparingDisc)
                m_store->cancel();
        });
        transfer();
        QCOMPARE(m_store->progress().text, u"Transfer abgebrochen. Die NetMD-Session wurde geschlossen."_s);
        QCOMPARE(m_recorder->disc()->tracks.size(), size_t(1));
    }

    void waitsWhileTheDiscIsRead_data()
    {
        QTest::addColumn<bool>("isSwapped");
        QTest::newRow("same disc") << false;
        QTest::newRow("another disc") << true;
    }

    void waitsWhileTheDiscIsRead()
    {
        QFETCH(bool, isSwapped);
        writeAudioFile(file(u"song.wav"_s));
        import({ .paths = { file(u"song.wav"_s) } });
        // Starts a reading at the very moment when the transfer wants to use the disc.
        const auto reading = m_store->bindableProgress().addNotifier([&] {
            if (m_store->progress().stage != TransferWorkflowStage::PreparingDisc)
                return;
            if (isSwapped)
                m_recorder->insert({ .tracks = { { .title = "Other", .seconds = 50 } } });
            // On a busy machine a quick answer could be there before the reading is waited for.
            m_usb->useRealTime();
            m_recorder->misbehave(
                {}, { .kind = SimulatedRecorder::Fault::NothingPending, .count = 5, .isOnlyOnce = true });
            m_netMD->readDisc();
            // Makes sure that the reading is under way when the transfer goes on.
            QVERIFY(m_netMD->isReadingDisc());
        });
        transfer();
        // The same disc is recorded on after the wait. Another disc is refused with an error and
        // keeps its single track.
        QCOMPARE(m_store->errorMessage().isEmpty(), !isSwapped);
        QCOMPARE(m_recorder->disc()->tracks.size(), size_t(isSwapped ? 1 : 2));
    }

    void aCancelledImportChangesNothing()
    {
        writeAudioFile(file(u"old.wav"_s));
        // So many that reading them surely takes longer than cancelling.
        writeAudioFile(file(u"New/0.wav"_s), { .seconds = 0.1 });
        for (int number = 1; number < 300; ++number)
            QVERIFY(QFile::copy(file(u"New/0.wav"_s), file(u"New/%1.wav"_s.arg(number))));
        import({ .paths = { file(u"old.wav"_s) },
            .suggestedDiscTitle = u"Old"_s,
            .labelContext = TransferLabelContext {
                .artist = u"Old band"_s
            } });
        // Not import(), which would wait until everything was read.
        m_store->importSelection({ .paths = { file(u"New"_s) },
            .suggestedDiscTitle = u"New"_s,
            .labelContext = TransferLabelContext { .artist = u"New band"_s } });
        m_store->cancel();
        QTRY_VERIFY(!m_store->isAnalyzing());
        QCOMPARE(m_store->progress().text, u"Einlesen abgebrochen."_s);
        transfer();
        // Files, disc title and artist must all still be those of the first import, and not a
        // mixture.
        QCOMPARE(m_recorder->disc()->tracks.back().title, "old");
        QCOMPARE(m_store->completedLabelDraft()->metadata.title, u"Old"_s);
        QCOMPARE(m_store->completedLabelDraft()->metadata.artist, u"Old band"_s);
    }

    void readsFilesAndFolders()
    {
        // By plain text "Track 10" would come before "Track 2". The others test hidden files, a
        // subfolder, an extension in capitals, and a folder outside the selection.
        for (const QString &name : { u"A/Track 10.wav"_s, u"A/Track 2.wav"_s, u"A/.hidden.wav"_s,
                 u"A/Sub/Untagged.WAV"_s, u"B/Elsewhere.wav"_s })
            writeAudioFile(file(name), { .seconds = 0.1 });
        // Number 1 doesn't bring it to the front, because the other files in its folder have no
        // number.
        writeAudioFile(file(u"A/Zuerst.flac"_s), { .seconds = 0.1, .tags = { { "track", u"1"_s } } });
        for (const QString &name : { u"A/notes.txt"_s, u"A/broken.flac"_s }) {
            QFile text(file(name));
            QVERIFY(text.open(QFile::WriteOnly) && text.write("text") == 4);
        }
        // What a folder links to isn't part of it.
        QVERIFY(QFile::link(file(u"B"_s), file(u"A/link"_s)));

        const auto titles = [this] {
            QStringList list;
            for (const TransferTrack &track : m_store->tracks())
                list << track.title;
            return list.join(u'|');
        };
        import({ .paths = { file(u"A/Track 10.wav"_s), file(u"A"_s), file(u"A/gone.wav"_s) } });
        // "Track 10" was chosen by itself and with its folder, but appears once. Files of a folder
        // come before those of its subfolders.
        QCOMPARE(titles(), u"Track 2|Track 10|Zuerst|Untagged"_s);
        // Of notes.txt, broken.flac and the missing gone.wav, only two count as issues.
        QCOMPARE(m_store->analysisIssueCount(), 2);

        import({ .paths = { file(u"A/Track 10.wav"_s), file(u"A/Track 2.wav"_s), file(u"A/Track 10.wav"_s) },
            .preserveInputOrder = true });
        // The given order wins over the sorting, and the repeated file is left out.
        QCOMPARE(titles(), u"Track 10|Track 2"_s);
    }

    void keepsAlbumsTogether()
    {
        const auto add = [this](const QString &name, const QString &track, const QString &disc = {}) {
            QMap<QByteArray, QString> tags { { "title", name } };
            // An empty value means no tag at all, which differs from a tag without text.
            if (!track.isEmpty())
                tags["track"] = track;
            if (!disc.isEmpty())
                tags["disc"] = disc;
            writeAudioFile(file(u"Music/"_s + name + u".flac"_s), { .seconds = 0.1, .tags = tags });
        };
        add(u"Album 10/a"_s, u"1"_s);
        add(u"Album 2/a"_s, u"2"_s);
        add(u"Album 2/b"_s, u"1"_s);
        // Two CDs in one folder.
        add(u"Box/a"_s, u"1"_s, u"2"_s);
        // Disc 1 has "c" as its first track and "b" as its second, and disc 2 has "a".
        add(u"Box/b"_s, u"2"_s, u"1"_s);
        add(u"Box/c"_s, u"1"_s, u"1"_s);
        // One file without a number.
        add(u"Mix/a"_s, u"9"_s);
        add(u"Mix/b"_s, {});
        add(u"Mix/c"_s, u"1"_s);
        // Neither can be listed.
        QVERIFY(QDir().mkdir(file(u"Music/locked"_s)) && QFile::setPermissions(file(u"Music/locked"_s), {}));
        // The single byte is not valid UTF-8. Qt would encode the name differently, so the folder
        // is made and removed with POSIX calls.
        const QByteArray latin1 = QFile::encodeName(file(u"Music/"_s)) + "Caf\xe9";
        QCOMPARE(::mkdir(latin1.constData(), 0700), 0);

        import({ .paths = { file(u"Music"_s) } });
        // QTemporaryDir can't.
        QCOMPARE(::rmdir(latin1.constData()), 0);
        QStringList titles;
        for (const TransferTrack &track : m_store->tracks())
            titles << track.title;
        // Folders are in the order of their numbers, 2 before 10. Within them disc and track
        // decide, except in Mix, where one missing number makes the names decide.
        QCOMPARE(titles.join(u' '),
            u"Album 2/b Album 2/a Album 10/a Box/c Box/b Box/a Mix/a Mix/b Mix/c"_s);
        // Root can list every folder.
        QCOMPARE(m_store->analysisIssueCount(), ::geteuid() == 0 ? 1 : 2);
    }

    void aFolderMustFitOnADisc()
    {
        // Silence at a low sample rate in one channel keeps 20 minutes small and quick to write.
        const auto add = [this](int number) {
            writeAudioFile(file(u"Long/%1.flac"_s.arg(number)),
                { .seconds = 1200, .sampleRate = 8000, .channels = 1, .signal = [](qint64, int) {
                     return 0.0;
                 } });
        };
        for (int number = 1; number <= 4; ++number)
            add(number);
        import({ .paths = { file(u"Long"_s) } });
        // 4 × 1,200 s are exactly 80 minutes, which still fit.
        QCOMPARE(m_store->tracks().size(), 4);

        add(5);
        import({ .paths = { file(u"Long"_s) } });
        // The fifth file makes 100 minutes. The import ends with nothing, not with the four that
        // would fit.
        QCOMPARE(m_store->tracks().size(), 0);
        QCOMPARE(m_store->progress().text, u"Auswahl zu groß für den gewählten Transfermodus."_s);
        QCOMPARE(m_store->errorMessage(),
            u"Auswahl zu groß für den gewählten Transfermodus.\nIm Modus SP können maximal etwa 80 Minuten "
            "übertragen werden. Das Einlesen wurde abgebrochen."_s);
        m_store->startTransfer(*m_netMD);
        // Starting after that asks for another selection instead of beginning a transfer.
        QCOMPARE(m_store->errorMessage(), u"Bitte einen kleineren Ordner oder eine andere Auswahl wählen."_s);

        m_store->setTargetMode(TransferTargetMode::Lp2);
        import({ .paths = { file(u"Long"_s) } });
        // LP2 holds twice as much as SP, 160 minutes, so the 100 fit.
        QCOMPARE(m_store->tracks().size(), 5);
    }

    void aWorkflowHasTheStoreToItself()
    {
        writeAudioFile(file(u"song.wav"_s));
        QVERIFY(m_store->workflowClaim().claim(u"A"_s));
        QVERIFY(!m_store->workflowClaim().claim(u"B"_s));
        m_store->importSelection({ .paths = { file(u"song.wav"_s) } });
        // Refused on the spot, so there is nothing to wait for.
        QVERIFY(!m_store->isAnalyzing());
        QCOMPARE(m_store->errorMessage(),
            u"Der MiniDisc-Transfer wird derzeit von einem aktiven Workflow verwendet."_s);

        TransferSelection selection { .paths = { file(u"song.wav"_s) } };
        // The holder of the claim may import. waitFor() runs the event loop until the task is
        // done.
        QVERIFY(QCoro::waitFor(m_store->importForWorkflow(u"A"_s, selection, {})).value);
        QCOMPARE(m_store->tracks().size(), 1);
        // "B" doesn't hold the claim and gets an error, just as an ordinary start is refused
        // below.
        QVERIFY(QCoro::waitFor(m_store->transferForWorkflow(u"B"_s, *m_netMD, {}, {})).error);
        m_store->startTransfer(*m_netMD);
        QVERIFY(!m_store->isTransferring());
        m_store->workflowClaim().release(u"B"_s);
        // Releasing with the wrong name has no effect, so "A" still holds the claim.
        QVERIFY(!m_store->workflowClaim().claim(u"B"_s));
        m_store->workflowClaim().release(u"A"_s);
        QVERIFY(m_store->workflowClaim().claim(u"B"_s));
    }

    void endsWithWorkUnderWay()
    {
        writeAudioFile(file(u"song.flac"_s));
        import({ .paths = { file(u"song.flac"_s) } });
        m_store->setTargetMode(TransferTargetMode::Lp2);
        qputenv("ORVANE_STAND_IN_ENCODER", "hang");
        m_store->startTransfer(*m_netMD);
        // The encoder must be running, for that is the work the destructor has to end.
        QTRY_COMPARE(m_store->progress().stage, TransferWorkflowStage::Converting);
        // Destroys the store in the middle of its work, while the recorder store it was given
        // still lives. cleanup() copes with the empty pointer.
        m_store.reset();
        QVERIFY(!m_recorder->wasWrittenTo());
    }

private:
    // The titles marked as recorded, as in "a|b", without the number prefix that the disc has;
    // empty if there are none.
    QString recordedTracks() const
    {
        QStringList titles;
        for (const TransferTrack &track : m_store->tracks()) {
            if (track.recorded)
                titles << track.title;
        }
        return titles.join(u'|');
    }

    // Creates the folders on the way, so that a test can write to the path at once.
    QString file(const QString &name) const
    {
        const QString path = m_folder->filePath(name);
        QDir().mkpath(QFileInfo(path).path());
        return path;
    }

    // A timeout in here ends this helper but not the test, which goes on and is counted as failed.
    void import(const TransferSelection &selection)
    {
        m_store->importSelection(selection);
        QTRY_VERIFY_WITH_TIMEOUT(!m_store->isAnalyzing(), 30'000);
    }

    // Starts at the store and so passes by the screen's question about repetitions.
    void transfer()
    {
        m_store->startTransfer(*m_netMD);
        QTRY_VERIFY_WITH_TIMEOUT(!m_store->isTransferring(), 30'000);
    }

    std::unique_ptr<QTemporaryDir> m_folder;
    std::unique_ptr<Settings> m_settings;
    std::unique_ptr<SimulatedRecorder> m_recorder;
    std::unique_ptr<SimulatedUsb> m_usb;
    std::unique_ptr<NetMDStore> m_netMD;
    std::unique_ptr<TransferStore> m_store;
};

// No window is opened here, so the tests run without a display.
QTEST_GUILESS_MAIN(TestTransferStore)
#include "tst_transferstore.moc"
