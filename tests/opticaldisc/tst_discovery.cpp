/*
 * Runs AudioCDDiscoveryService against simulated drives and against folders that pose as mounted
 * CD volumes. Before a test, init builds a fresh drive, plugs it into a fresh bus and hands that
 * bus to a service that sees no volumes. Tests then insert discs or make the drive fail, and look
 * at what opticalMedium and discover report. The two differ on purpose: the first tells of a
 * medium of whatever kind, the second wants one with audio tracks. Tests about volumes build their
 * own service with their own list.
 */
#include "audio/cdrippererror.h"
#include "audiofiles.h"
#include "opticaldisc/audiocddiscoveryservice.h"
#include "simulatedscsi.h"

#include <QDir>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestDiscovery : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void findsTheDisc();
    void namesAlbums_data();
    void namesAlbums();
    void leavesOutDataTracks();
    void passesOverOtherDiscs();
    void tellsWhyItCannotRead();
    void titlesBelongToTheDisc();
    void readsMountedVolumes();
    void refusesOtherSound();

private:
    // Members are destroyed from the last to the first, so the service goes before the bus it
    // uses, and the bus before the drive plugged into it.
    std::unique_ptr<SimulatedDrive> m_drive;
    std::unique_ptr<SimulatedScsi> m_scsi;
    std::unique_ptr<AudioCDDiscoveryService> m_service;
};

namespace {

// Writes tracks as "number title · artist", so that order, numbering and fallback names are
// checked in a single comparison.
QStringList titles(const AudioCDInfo &disc)
{
    QStringList lines;
    for (const CDAudioTrack &track : disc.tracks)
        lines << u"%1 %2 · %3"_s.arg(track.number).arg(track.title, track.artist);
    return lines;
}

// Gives back the error that discover throws, or nothing if it ends normally, whether or not it
// found a disc. Other exceptions pass through and fail the test.
std::optional<AudioCDDiscoveryError> failure(AudioCDDiscoveryService &service)
{
    try {
        service.discover({});
        return std::nullopt;
    } catch (const AudioCDDiscoveryError &error) {
        return error;
    }
}

} // namespace

// Qt Test calls this before each test function and each data row, so no disc or fault carries over
// from one to the next.
void TestDiscovery::init()
{
    m_drive = std::make_unique<SimulatedDrive>();
    m_scsi = std::make_unique<SimulatedScsi>();
    m_scsi->plugIn(*m_drive);
    m_service
        = std::make_unique<AudioCDDiscoveryService>(*m_scsi, [] { return std::vector<MountedVolume>(); });
}

// An empty drive is no error, both calls just find nothing. Track 2 starts at 32 + 750 = 782. A
// sector holds 588 frames and 75 sectors make a second, so its 1500 sectors last 20 seconds.
// Having no text of its own, it gets a numbered title and the album's performer.
void TestDiscovery::findsTheDisc()
{
    QCOMPARE(m_service->opticalMedium({}), std::nullopt);
    QCOMPARE(m_service->discover({}), std::nullopt);

    // Still starting when it is looked at.
    m_drive->insert({ .title = u"Nachtfahrt"_s,
                        .performer = u"Grüne Welle"_s,
                        .tracks = { { .sectors = 750, .title = u"Ampel"_s }, { .sectors = 1500 } },
                        .firstSector = 32 },
        4);
    const auto medium = m_service->opticalMedium({});
    const auto disc = m_service->discover({});
    QVERIFY(medium && disc);
    QCOMPARE(medium->volumePath, u"/dev/sr0"_s);
    QVERIFY(isSameDisc(medium->tableOfContents, disc->tableOfContents));
    QCOMPARE(disc->driveName, medium->driveName);
    QCOMPARE(disc->albumTitle, u"Nachtfahrt"_s);
    QCOMPARE(disc->albumArtist, u"Grüne Welle"_s);
    QVERIFY(disc->hasCDText);
    QCOMPARE(titles(*disc), (QStringList { u"1 Ampel · Grüne Welle"_s, u"2 Track 02 · Grüne Welle"_s }));
    QCOMPARE(disc->tracks[1].source, CDTrackSource(SectorRange { .first = 782, .count = 1500 }));
    QCOMPARE(disc->tracks[1].frameCount, 1500 * 588);
    QCOMPARE(disc->tracks[1].durationSeconds, 20.0);
}

// Names are trimmed, and a title that merely says "Audio CD" counts as no text at all. Tracks that
// agree on a performer lend it to the album, and one without a performer doesn't disturb that.
// Nova and NOVA differ, which makes a compilation. A performer given for the album wins over
// differing tracks, so a guest doesn't make one, but "Various Artists" does.
void TestDiscovery::namesAlbums_data()
{
    QTest::addColumn<QString>("title");
    QTest::addColumn<QString>("performer");
    QTest::addColumn<QStringList>("trackPerformers");
    // "album · artist", with a plus for a compilation and an asterisk for CD-Text.
    QTest::addColumn<QString>("expected");
    const QString unknown = u"Unbekanntes Album · Unbekannter Interpret"_s;
    QTest::newRow("no text") << QString() << QString() << QStringList { QString() } << unknown;
    QTest::newRow("generic title") << u" Audio CD "_s << QString() << QStringList { QString() } << unknown;
    QTest::newRow("one artist") << u" Hits "_s << QString() << QStringList { u"A"_s, u"A"_s, QString() }
                                << u"Hits · A*"_s;
    QTest::newRow("two artists") << QString() << QString() << QStringList { u"Nova"_s, u"NOVA"_s }
                                 << u"Unbekanntes Album · Various Artists+*"_s;
    QTest::newRow("guest") << u"Hits"_s << u"A"_s << QStringList { u"A"_s, u"A & B"_s } << u"Hits · A*"_s;
    QTest::newRow("sampler") << u"Hits"_s << u"Various Artists"_s << QStringList { u"A"_s, u"B"_s }
                             << u"Hits · Various Artists+*"_s;
}

// The disc gets one track for each listed performer, and an empty string makes a track without
// one.
void TestDiscovery::namesAlbums()
{
    QFETCH(QString, title);
    QFETCH(QString, performer);
    QFETCH(QStringList, trackPerformers);
    QFETCH(QString, expected);
    SimulatedCD cd { .title = title, .performer = performer };
    for (const QString &trackPerformer : trackPerformers)
        cd.tracks.push_back({ .performer = trackPerformer });
    m_drive->insert(cd);
    const auto disc = m_service->discover({});
    QVERIFY(disc);
    QCOMPARE(u"%1 · %2%3%4"_s.arg(disc->albumTitle, disc->albumArtist,
                 disc->isCompilation ? u"+"_s : QString(), disc->hasCDText ? u"*"_s : QString()),
        expected);
}

// The data track in the second session is missing from the tracks to play but stays in the table
// of contents, which describes the whole disc. Track 2 must keep its own 2000 sectors.
void TestDiscovery::leavesOutDataTracks()
{
    m_drive->insert({ .tracks = { { .sectors = 1000 }, { .sectors = 2000 },
                          { .sectors = 3000, .isAudio = false, .session = 2 } } });
    const auto disc = m_service->discover({});
    QVERIFY(disc);
    QCOMPARE(disc->tracks.size(), 2);
    QCOMPARE(disc->tracks[1].frameCount, 2000 * 588);
    QCOMPARE(disc->tableOfContents->tracks.size(), 3);
}

// A data disc in the first drive is still a medium, but it mustn't hide an audio disc in the
// second, so both calls move on to sr1 once there is one.
void TestDiscovery::passesOverOtherDiscs()
{
    SimulatedDrive second(u"/dev/sr1"_s);
    m_scsi->plugIn(second);
    m_drive->insert({ .tracks = { { .isAudio = false } } });
    QCOMPARE(m_service->opticalMedium({})->volumePath, u"/dev/sr0"_s);
    QCOMPARE(m_service->discover({}), std::nullopt);

    second.insert({ .tracks = { {} } });
    QCOMPARE(m_service->opticalMedium({})->volumePath, u"/dev/sr1"_s);
    QCOMPARE(m_service->discover({})->volumePath, u"/dev/sr1"_s);

    // A DVD has no table of this kind.
    second.eject();
    // Sense key 5 with code 0x24 means that the drive rejects a field of the request. That is
    // taken as "not an audio CD" and not as a read error, so discover finds nothing instead of
    // throwing.
    m_drive->misbehave(SimulatedDrive::ReadToc, SimulatedDrive::sense(5, 0x24));
    QCOMPARE(m_service->discover({}), std::nullopt);
}

// A drive that may not be opened is no trouble while it is empty. With a disc in it, discover
// reports the refusal, while opticalMedium still names the medium and merely lacks its table.
void TestDiscovery::tellsWhyItCannotRead()
{
    m_scsi->refuseOpening(EACCES);
    QVERIFY(!failure(*m_service));
    m_drive->insert({ .tracks = { {} } });
    auto error = failure(*m_service);
    QVERIFY(error);
    QCOMPARE(error->kind(), AudioCDDiscoveryError::AccessDenied);
    QCOMPARE(error->volumePath(), u"/dev/sr0"_s);
    QVERIFY(error->detail().contains(u"„cdrom“"));
    QVERIFY(!m_service->opticalMedium({})->tableOfContents);

    m_scsi->refuseOpening(0);
    // Sense key 3 is a medium error, so unlike a rejected request it has to surface. The detail
    // shows key, code and qualifier as 03/02/00.
    m_drive->misbehave(SimulatedDrive::ReadToc, SimulatedDrive::sense(3, 0x02));
    error = failure(*m_service);
    QVERIFY(error);
    QCOMPARE(error->kind(), AudioCDDiscoveryError::Unreadable);
    QVERIFY(error->detail().contains(u"03/02/00"));
}

void TestDiscovery::titlesBelongToTheDisc()
{
    const SimulatedCD first { .title = u"Erste"_s, .tracks = { { .title = u"Eins"_s } } };
    const SimulatedCD second { .title = u"Zweite"_s, .tracks = { { .sectors = 900, .title = u"Zwei"_s } } };
    // Swaps the discs just before a different command in each round. Whichever disc the result
    // describes, table, album and track title must all come from that one. A round whose command
    // is never reached simply reports the first disc.
    for (int command = 0; command < 12; ++command) {
        m_drive->insert(first);
        m_drive->beforeCommand(command, [&] { m_drive->insert(second); });
        const auto disc = m_service->discover({});
        QVERIFY(disc);
        // The lead-out tells the discs apart: 750 for the first, whose track has the default
        // length, and 900 for the second.
        const bool isFirst = disc->tableOfContents->leadOutSector == 750;
        QCOMPARE(disc->albumTitle, isFirst ? u"Erste"_s : u"Zweite"_s);
        QCOMPARE(disc->tracks[0].title, isFirst ? u"Eins"_s : u"Zwei"_s);
        // Disarms the hook, so that the old swap can't fire again in the next round.
        m_drive->beforeCommand(command, [] {});
    }
}

void TestDiscovery::readsMountedVolumes()
{
    const QTemporaryDir folder;
    const QString volume = folder.filePath(u"Greatest Hits"_s);
    QDir().mkdir(volume);
    // Sound is written under one fixed name and then renamed, so the files differ in name and tags
    // but not in how they were made. Names must be distinct, as QFile::rename doesn't overwrite.
    const auto add = [&volume](const QString &name, const QMap<QByteArray, QString> &tags = {}) {
        writeAudioFile(volume + u"/track.aiff"_s, { .seconds = 0.1, .tags = tags });
        QFile::rename(volume + u"/track.aiff"_s, volume + u'/' + name);
    };
    // Leading numbers set the order, so 10 comes after 9, and the separator behind them is
    // dropped. "7. 7 Seas" loses just the first 7. A bare number or "Audio Track" is no title and
    // becomes "Track 01" or "Track 09". Bonus has no number, goes last and gets 9, its place in
    // the list. The text file and the hidden file are left out.
    for (const auto &name :
        { u"10 Finale.aiff"_s, u"9 Audio Track.aiff"_s, u"03 - Intro.aif"_s, u"4_Outro.AIFF"_s, u"5.cdda"_s,
            u"7. 7 Seas.aiff"_s, u"01 - 1.aiff"_s, u"Bonus.aiff"_s, u"8 Cover.txt"_s, u".2 x.aiff"_s })
        add(name);
    // Tags win over the file name. The one known artist also becomes the album's, yet the other
    // tracks stay without one.
    add(u"6 Datei.aiff"_s, { { "title", u"Getaggt"_s }, { "author", u"Nova"_s } });

    // The ext4 folder is listed first and must be skipped, since the file system type marks a CD
    // volume. The album takes its title from the folder's name.
    AudioCDDiscoveryService service(*m_scsi, [&] {
        return std::vector<MountedVolume> { { folder.path(), u"ext4"_s }, { volume, u"fuse.cddafs"_s } };
    });
    QCOMPARE(service.opticalMedium({})->volumePath, volume);
    const auto disc = service.discover({});
    QVERIFY(disc);
    QCOMPARE(disc->albumTitle, u"Greatest Hits"_s);
    QCOMPARE(disc->albumArtist, u"Nova"_s);
    const QString unknown = u" · Unbekannter Interpret"_s;
    const QStringList expected { u"1 Track 01"_s + unknown, u"3 Intro"_s + unknown, u"4 Outro"_s + unknown,
        u"5 Track 05"_s + unknown, u"6 Getaggt · Nova"_s, u"7 7 Seas"_s + unknown, u"9 Track 09"_s + unknown,
        u"10 Finale"_s + unknown, u"9 Bonus"_s + unknown };
    QCOMPARE(titles(*disc), expected);
    QCOMPARE(disc->tracks[0].source, CDTrackSource(volume + u"/01 - 1.aiff"_s));
    QCOMPARE(disc->tracks[0].frameCount, 4410);

    // A drive with a disc in it comes first.
    m_drive->insert({ .tracks = { {} } });
    QCOMPARE(service.discover({})->volumePath, u"/dev/sr0"_s);
}

// A single file at 48 kHz makes the whole volume unreadable instead of being left out, and the
// message names the track by its number.
void TestDiscovery::refusesOtherSound()
{
    const QTemporaryDir volume;
    writeAudioFile(volume.filePath(u"1 A.aiff"_s), { .seconds = 0.1 });
    writeAudioFile(volume.filePath(u"2 B.aiff"_s), { .seconds = 0.1, .sampleRate = 48000 });
    AudioCDDiscoveryService service(*m_scsi, [&] {
        return std::vector<MountedVolume> { { volume.path(), u"cddafs"_s } };
    });
    const auto error = failure(service);
    QVERIFY(error);
    QCOMPARE(error->kind(), AudioCDDiscoveryError::Unreadable);
    QCOMPARE(error->detail(), u"Track 2 liegt nicht als 44,1 kHz / 16 Bit / Stereo-CD-Audio vor."_s);
}

QTEST_GUILESS_MAIN(TestDiscovery)
#include "tst_discovery.moc"
