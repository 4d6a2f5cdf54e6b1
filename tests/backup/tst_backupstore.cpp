/*
 * Runs a backup store against a simulated drive, disc service and MusicBrainz server, and checks
 * what it tells the screen and a workflow. init() builds the whole chain anew for each test, and
 * makeReady() takes the store to the point where a backup can be made. The store works
 * asynchronously, so the tests start something, check the state that must hold at once, and then
 * let QTRY_VERIFY run the event loop until the outcome shows.
 */
#include "backup/audiocdbackupstore.h"
#include "base/settings.h"
#include "musicbrainz/musicbrainzservice.h"
#include "musicbrainzserver.h"
#include "simulateddiscservice.h"

#include <QDir>
#include <QTemporaryDir>
#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

// The disc, its plan and its backup as the screen and a workflow see them.
class TestBackupStore : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void backsUpTheDisc();
    void followsTheDisc();
    void staysUsableWithoutMusicBrainz();
    void leavingEndsTheUsersBackupOnly();
    void othersKeepTheDrive();
    void comparesTwoReads();

private:
    // Setting a destination is not enough: the disc has to be read and the destination looked at
    // before a backup is offered, hence the wait.
    void makeReady()
    {
        m_store->setDestination(QUrl::fromLocalFile(m_root->path()));
        m_store->startMonitoring();
        QTRY_VERIFY(m_store->canCreateBackup());
    }

    // Members are destroyed in reverse order, so whatever is built on another member must be
    // declared after it. The store comes last because it holds on to the drives, the service and
    // the settings.
    std::unique_ptr<QTemporaryDir> m_root;
    std::unique_ptr<SimulatedDrive> m_drive;
    std::unique_ptr<SimulatedScsi> m_scsi;
    std::unique_ptr<SimulatedDiscService> m_discService;
    std::unique_ptr<OpticalDrives> m_drives;
    std::unique_ptr<MusicBrainzServer> m_server;
    std::unique_ptr<MusicBrainzService> m_musicBrainz;
    std::unique_ptr<Settings> m_settings;
    std::unique_ptr<AudioCDBackupStore> m_store;
};

namespace {

SimulatedCD makeDisc(const QString &title) { return { .title = title, .tracks = { { .sectors = 2000 } } }; }

} // namespace

void TestBackupStore::init()
{
    // Assigning the new objects below would destroy the old ones in the wrong order. The store
    // therefore goes first, then the drives, then the disc service, before the simulated hardware
    // under them is replaced.
    m_store.reset();
    m_drives.reset();
    m_discService.reset();
    m_root = std::make_unique<QTemporaryDir>();
    m_scsi = std::make_unique<SimulatedScsi>();
    m_drive = std::make_unique<SimulatedDrive>();
    m_drive->insert(makeDisc(u"First"_s));
    m_scsi->plugIn(*m_drive);
    m_discService = std::make_unique<SimulatedDiscService>(*m_scsi);
    m_drives = std::make_unique<OpticalDrives>(*m_scsi, *m_discService);
    m_server = std::make_unique<MusicBrainzServer>(std::vector<ServedRelease>());
    const QUrl address(m_server->address({}));
    m_musicBrainz = std::make_unique<MusicBrainzService>(address, address);
    // The settings live in the temporary folder, so no test finds the destination that an earlier
    // one chose.
    m_settings = std::make_unique<Settings>(m_root->filePath(u".settings"_s));
    m_store = std::make_unique<AudioCDBackupStore>(*m_drives, *m_musicBrainz, *m_settings);
}

void TestBackupStore::backsUpTheDisc()
{
    m_store->startMonitoring();
    QTRY_VERIFY(m_store->disc()->isKnown());
    QCOMPARE(m_store->disc()->inspection().album(), u"First"_s);
    // The disc is known, but no destination has been set yet.
    QVERIFY(!m_store->canCreateBackup());
    QCOMPARE(m_store->backupAvailabilityReason(), u"Wählen Sie zuerst einen Backup-Stammordner aus."_s);

    makeReady();
    m_store->createBackup();
    QVERIFY(m_store->isCreatingBackup());
    QCOMPARE(m_store->progress().totalSectors, 2000);
    QTRY_VERIFY(!m_store->isCreatingBackup());
    QCOMPARE(m_store->errorMessage(), QString());
    QVERIFY(QFile::exists(m_store->result().binPath));
    QCOMPARE(m_store->progress().processedSectors, 2000);
    QTRY_VERIFY(m_store->hasBackup());
    QCOMPARE(m_store->backupAvailabilityReason(), u"Für diese Audio-CD existiert bereits ein Backup."_s);

    // The store isn't told when files vanish, so checkDestination() makes it look again.
    QDir(m_store->backupFolder()).removeRecursively();
    m_store->checkDestination();
    QTRY_VERIFY(m_store->canCreateBackup());
}

void TestBackupStore::followsTheDisc()
{
    makeReady();
    const QString firstFolder = m_store->backupFolder();
    m_drive->insert(makeDisc(u"Second"_s));
    // Without this wait, canCreateBackup() could still be answering for the first disc, and the
    // checks after it would pass too early.
    QTRY_VERIFY(m_store->disc()->isReading());
    QVERIFY(!m_store->canCreateBackup());
    QTRY_VERIFY(m_store->canCreateBackup());
    QVERIFY(m_store->backupFolder() != firstFolder);
    QCOMPARE(m_store->disc()->inspection().album(), u"Second"_s);

    // What happens during a backup is looked at afterwards.
    m_drive->beforeCommand(20, [this] { m_drive->eject(); });
    // The disc is ejected by the hook above while the backup is reading. The backup must end with
    // an error, and only then does the store take note of the empty drive and drop the result with
    // the disc.
    m_store->createBackup();
    QTRY_VERIFY(!m_store->isCreatingBackup());
    QVERIFY(!m_store->errorMessage().isEmpty());
    QTRY_VERIFY(!m_store->disc()->isKnown());
    QCOMPARE(m_store->statusText(), u"Keine Audio-CD eingelegt"_s);
    QCOMPARE(m_store->result(), AudioCDBackupResult());
}

void TestBackupStore::staysUsableWithoutMusicBrainz()
{
    // The failure is set before monitoring starts, so that the first lookup already meets it. The
    // title then has to come from the disc.
    m_server->failure = "503 Service Unavailable";
    makeReady();
    QCOMPARE(m_store->disc()->inspection().album(), u"First"_s);
}

void TestBackupStore::leavingEndsTheUsersBackupOnly()
{
    makeReady();
    m_drive->setSpeed(100);
    m_store->createBackup();
    m_store->stopMonitoring();
    // Stopping only asks the backup to end; it gives up a little later and takes its folder with
    // it.
    QTRY_VERIFY(!m_store->isCreatingBackup());
    QCOMPARE(m_store->statusText(), u"Audio-CD-Backup abgebrochen"_s);
    // Whoever comes back is told.
    QVERIFY(!m_store->errorMessage().isEmpty());
    QVERIFY(!QFile::exists(m_store->backupFolder()));

    QTRY_VERIFY(m_store->canCreateBackup());
    // While a workflow holds the claim, a backup started by the user is refused with a message,
    // even though the drive is free.
    QVERIFY(m_store->workflowClaim().claim(u"session"_s));
    m_store->createBackup();
    QVERIFY(!m_store->isCreatingBackup());
    QVERIFY(!m_store->errorMessage().isEmpty());
    QVERIFY(QCoro::waitFor(m_store->checkBackupForWorkflow()).value);
    const auto backup = m_store->backUpForWorkflow(u"session"_s, {});
    QVERIFY(m_store->isCreatingBackup());
    // Opening and leaving the screen must not touch a backup that belongs to a workflow. The
    // folder in the result shows that it ran to its end.
    m_store->startMonitoring();
    m_store->stopMonitoring();
    QTRY_VERIFY(!m_store->isCreatingBackup());
    QVERIFY(!m_store->result().folderPath.isEmpty());
}

void TestBackupStore::othersKeepTheDrive()
{
    makeReady();
    DriveReservation rip = m_drives->reserve(m_drive->path);
    QVERIFY(!m_store->canCreateBackup());
    QVERIFY(!m_store->backupAvailabilityReason().isEmpty());
    QVERIFY(!m_store->canEject());
    QVERIFY(!m_store->canRunDiagnostic());
    rip.release();
    // No waiting here: the store has to see the released drive at once.
    QVERIFY(m_store->canCreateBackup());

    m_store->ejectDisc();
    QTRY_VERIFY(!m_drive->hasDisc());
    QTRY_VERIFY(!m_store->disc()->isKnown());
}

void TestBackupStore::comparesTwoReads()
{
    makeReady();
    m_store->runDiagnostic();
    QVERIFY(!m_store->canCreateBackup());
    QTRY_VERIFY(!m_store->isRunningDiagnostic());
    const NativeCDSectorDiagnostic found = m_store->diagnostic();
    QCOMPARE(found.trackNumber, 1);
    QVERIFY(found.isBlockBReproducible());
    // The two blocks cover different parts of the track, so equal hashes would mean that the same
    // sectors had been read for both.
    QVERIFY(found.blockA.sha256 != found.blockB.sha256);
    QCOMPARE(found.blockB.startLBA, 750);
    // The end is exclusive: sectors 0 to 1999 are the track's and 2000 is the lead-out. 2000
    // sectors last 26.67 seconds, shown rounded as 0:27.
    QCOMPARE(found.tocText(), u"01 · LBA 0–2000 · 2000 · 0x00 · Audio · 0:27\nLead-Out · LBA 2000"_s);

    // The second block starts at sector 750, so a track of 765 sectors leaves just 15 for it.
    m_drive->insert({ .tracks = { { .sectors = 765 } } });
    QTRY_VERIFY(m_store->disc()->isReading());
    QTRY_VERIFY(m_store->canRunDiagnostic());
    m_store->runDiagnostic();
    QTRY_VERIFY(!m_store->isRunningDiagnostic());
    QCOMPARE(
        m_store->diagnosticError(), u"Der erste Audio-Track ist für den zweiten Diagnoseblock zu kurz."_s);
}

QTEST_GUILESS_MAIN(TestBackupStore)
#include "tst_backupstore.moc"
