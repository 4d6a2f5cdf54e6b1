/*
 * Runs createBackup() against a simulated drive and checks the files it leaves after success,
 * failure, refusal and sudden death. For each test init() inserts the same disc and goes through
 * discovery, preparing the source and planning, in that order, since each step needs the result of
 * the one before. The tests then damage the disc, the source, the plan or the process and call
 * create(). The simulated disc also supplies the bytes a correct image must have.
 */
#include "backup/audiocdbackuperror.h"
#include "backup/backupcreation.h"
#include "base/outcome.h"
#include "opticaldisc/audiocddiscoveryservice.h"
#include "simulatedscsi.h"

#include <QCryptographicHash>
#include <QDir>
#include <QJsonDocument>
#include <QJsonObject>
#include <QProcess>
#include <QTemporaryDir>
#include <QTest>

#include <csignal>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace Orvane;
using namespace Qt::StringLiterals;

// From the drive to the disc's folder, and what is left when that goes wrong.
class TestBackupCreation : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void writesAnExactImage();
    void failuresLeaveNothing_data();
    void failuresLeaveNothing();
    void refusesBeforeItBegins_data();
    void refusesBeforeItBegins();
    void outlivesNoKill();

private:
    // Without an argument the token belongs to no stop source, so such a run cannot be cancelled.
    AudioCDBackupResult create(const std::stop_token &stop = {})
    {
        return createBackup(*m_scsi, m_inspection, m_source, m_plan, m_processedSectors, stop);
    }

    std::unique_ptr<QTemporaryDir> m_root;
    std::unique_ptr<SimulatedDrive> m_drive;
    std::unique_ptr<SimulatedScsi> m_scsi;
    AudioCDBackupInspection m_inspection;
    NativeCDBackupSource m_source;
    AudioCDBackupPlan m_plan;
    std::atomic<int> m_processedSectors = 0;
};

namespace {

// The tracks add up to 500 + 309 = 809 sectors, which sectorCount must match. The disc does not
// start at sector 0, so a mix-up of disc and image positions shows.
const SimulatedCD disc { .title = u"Album"_s,
    .performer = u"Artist"_s,
    .tracks = { { .sectors = 500, .title = u"Intro"_s }, { .sectors = 309 } },
    .firstSector = 32 };
constexpr int sectorCount = 809;

// A file that cannot be opened gives the same result as an empty one.
QByteArray contentOf(const QString &path)
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

} // namespace

void TestBackupCreation::init()
{
    m_root = std::make_unique<QTemporaryDir>();
    // Replaced before the drive, so that the old bus is gone when the drive plugged into it is
    // destroyed. The order of the members does the same at the end.
    m_scsi = std::make_unique<SimulatedScsi>();
    m_drive = std::make_unique<SimulatedDrive>();
    m_drive->insert(disc);
    m_scsi->plugIn(*m_drive);
    // The function passed in reports no mounted volumes, which keeps the discs of the machine
    // running the test out of it.
    m_inspection.disc
        = *AudioCDDiscoveryService(*m_scsi, [] { return std::vector<MountedVolume>(); }).discover({});
    m_source = prepareBackupSource(*m_scsi, availableDrives(*m_scsi).front(), m_inspection.disc, {});
    m_plan = planBackup(m_inspection, m_root->path());
}

void TestBackupCreation::writesAnExactImage()
{
    // Sector 100 fails twice and can then be read, which explains the two errors and two retries
    // expected in the manifest.
    m_drive->scratch(100, 2);
    const AudioCDBackupResult result = create();

    // Image sector 0 is disc sector 32. At 2,352 bytes per audio sector, the image has 1,902,768
    // bytes.
    QByteArray expected(qsizetype(sectorCount) * bytesPerSector, '\0');
    for (int sector = 0; sector < sectorCount; ++sector)
        disc.play(disc.firstSector + sector,
            std::span(expected).subspan(size_t(sector) * bytesPerSector, bytesPerSector));
    QVERIFY(contentOf(result.binPath) == expected);
    QCOMPARE(result.byteCount, expected.size());
    QCOMPARE(m_processedSectors.load(), sectorCount);

    QProcess check;
    // sha256sum looks for the names in its list relative to this folder, so the check also shows
    // that the list suits the finished backup. It exits with 0 only if the sums match.
    check.setWorkingDirectory(result.folderPath);
    check.start(u"sha256sum"_s, { u"-c"_s, m_plan.sha256Path() });
    QVERIFY(check.waitForFinished());
    QCOMPARE(check.exitCode(), 0);

    const QJsonObject manifest = QJsonDocument::fromJson(contentOf(m_plan.manifestPath())).object();
    QCOMPARE(manifest[u"readErrorCount"].toInt(), 2);
    QCOMPARE(manifest[u"retryCount"].toInt(), 2);
    QCOMPARE(manifest[u"sha256"].toString(), result.sha256);
    // Image, cue sheet, checksum and manifest. Hidden files are counted as well, so a leftover
    // temporary file would make it five.
    QCOMPARE(QDir(result.folderPath).entryList(QDir::Files | QDir::Hidden).size(), 4);
    QCOMPARE(m_plan.existingBackupState(), AudioCDBackupPresence::Complete);
}

void TestBackupCreation::failuresLeaveNothing_data()
{
    QTest::addColumn<QString>("mishap");
    QTest::addColumn<QString>("message");
    const QString unread = AudioCDBackupError::readFailed().description();
    const QString otherDisc = NativeCDSectorReaderError::discChanged().description();
    QTest::newRow("scratch") << u"scratch"_s << unread;
    QTest::newRow("pulled plug") << u"unplug"_s << unread;
    QTest::newRow("disc taken out") << u"eject"_s << unread;
    QTest::newRow("another disc") << u"swap"_s << otherDisc;
    QTest::newRow("another disc, and nobody tells") << u"swap quietly"_s << otherDisc;
    // The text of the system error for a write beyond the file size limit, which stands in for a
    // full disk here.
    QTest::newRow("full disk") << u"full disk"_s << u"File too large"_s;
    // An empty message marks the row that must end as cancelled.
    QTest::newRow("cancelled") << u"cancel"_s << QString();
}

void TestBackupCreation::failuresLeaveNothing()
{
    QFETCH(QString, mishap);
    QFETCH(QString, message);
    std::stop_source stop;
    rlimit limit;
    ::getrlimit(RLIMIT_FSIZE, &limit);
    // Only the soft limit is changed, since a process may raise it again up to the hard one.
    const rlim_t usualLimit = limit.rlim_cur;
    SimulatedCD other = disc;
    // One more sector in the first track gives the other disc a different table of contents.
    other.tracks[0].sectors = 501;
    constexpr int inTheMiddle = 30;
    if (mishap == u"scratch")
        m_drive->scratch(600);
    else if (mishap == u"unplug")
        m_drive->beforeCommand(inTheMiddle, [this] { m_scsi->unplug(*m_drive); });
    else if (mishap == u"eject")
        m_drive->beforeCommand(inTheMiddle, [this] { m_drive->eject(); });
    else if (mishap == u"swap")
        m_drive->beforeCommand(inTheMiddle, [&] { m_drive->insert(other); });
    else if (mishap == u"swap quietly")
        m_drive->beforeCommand(inTheMiddle, [&] {
            // With the notice used up by someone else, createBackup() has to find out by other
            // means that the disc is a different one.
            m_drive->insert(other);
            // The drive tells the first who asks, whoever that is.
            NativeCDSectorReader(*m_scsi, m_drive->path).hasMedium();
        });
    else if (mishap == u"cancel")
        m_drive->beforeCommand(inTheMiddle, [&] { stop.request_stop(); });
    else {
        // Ignoring the signal turns it into a failed write; otherwise it would end the whole test
        // program. The limit falls about halfway into the image.
        std::signal(SIGXFSZ, SIG_IGN);
        limit.rlim_cur = 1'000'000;
        ::setrlimit(RLIMIT_FSIZE, &limit);
    }

    const auto result = attempt([&] { return create(stop.get_token()); });
    // Restored before the checks, because a failing one returns at once and would leave the limit
    // in force for later tests.
    limit.rlim_cur = usualLimit;
    ::setrlimit(RLIMIT_FSIZE, &limit);

    QVERIFY(!result.value);
    QCOMPARE(result.isCancelled(), message.isEmpty());
    QVERIFY2(result.failure().contains(message), qPrintable(result.failure()));
    // The folder of the disc must be gone, but the artist's folder above it stays.
    QVERIFY(!QFile::exists(m_plan.folderPath()));
    QVERIFY(QFile::exists(m_plan.artistPath()));
}

void TestBackupCreation::refusesBeforeItBegins_data()
{
    QTest::addColumn<AudioCDBackupError::Kind>("kind");
    QTest::newRow("again") << AudioCDBackupError::BackupAlreadyExists;
    QTest::newRow("remains") << AudioCDBackupError::IncompleteBackupExists;
    QTest::newRow("unmounted disk") << AudioCDBackupError::DestinationUnavailable;
    QTest::newRow("data") << AudioCDBackupError::MixedMode;
    QTest::newRow("nothing to read") << AudioCDBackupError::InvalidTOC;
    QTest::newRow("too large") << AudioCDBackupError::NotEnoughSpace;
}

void TestBackupCreation::refusesBeforeItBegins()
{
    QFETCH(AudioCDBackupError::Kind, kind);
    // Both cases need a finished backup first. For the incomplete one, the cue sheet is then cut
    // to nothing.
    if (kind == AudioCDBackupError::BackupAlreadyExists || kind == AudioCDBackupError::IncompleteBackupExists)
        create();
    // The source is altered after init() prepared it: control flag 4 marks a data track, a
    // lead-out at the first sector leaves no sound, and the highest int asks for about 5
    // terabytes.
    if (kind == AudioCDBackupError::IncompleteBackupExists)
        QVERIFY(QFile::resize(m_plan.cuePath(), 0));
    else if (kind == AudioCDBackupError::DestinationUnavailable)
        m_plan.rootPath += u"/gone"_s;
    else if (kind == AudioCDBackupError::MixedMode)
        m_source.toc.tracks[1].controlFlags = 4;
    else if (kind == AudioCDBackupError::InvalidTOC)
        m_source.toc.leadOutSector = disc.firstSector;
    else if (kind == AudioCDBackupError::NotEnoughSpace)
        m_source.toc.leadOutSector = std::numeric_limits<int>::max();

    // Empties the record of commands sent by init() and the first backup, so the later check sees
    // those of the refused attempt alone.
    m_drive->takeCommands();
    const auto result = attempt([&] { return create(); });
    const auto *error = result.errorAs<AudioCDBackupError>();
    QVERIFY(error);
    QCOMPARE(error->kind(), kind);
    QVERIFY(m_drive->takeCommands().isEmpty());
    // A missing destination must not be created, as it may be the mount point of a disk that is
    // not there.
    QVERIFY(!m_plan.rootPath.endsWith(u"gone"_s) || !QFile::exists(m_plan.rootPath));
}

// Whatever counts as a backup afterwards must be one.
void TestBackupCreation::outlivesNoKill()
{
    int incomplete = 0;
    // Twenty rounds, killed after 0 to 38 milliseconds, to hit different stages of the work.
    for (int milliseconds = 0; milliseconds < 40; milliseconds += 2) {
        const pid_t process = ::fork();
        // The child has its own copy of the simulated drive, so the parent's stays as init() left
        // it. SIGKILL cannot be caught, so no cleanup runs.
        if (process == 0) {
            create();
            ::_exit(0);
        }
        QTest::qSleep(milliseconds);
        ::kill(process, SIGKILL);
        ::waitpid(process, nullptr, 0);
        if (m_plan.existingBackupState() == AudioCDBackupPresence::Complete) {
            const QJsonObject manifest = QJsonDocument::fromJson(contentOf(m_plan.manifestPath())).object();
            const QByteArray image = contentOf(m_plan.binPath());
            QCOMPARE(QString::fromLatin1(QCryptographicHash::hash(image, QCryptographicHash::Sha256).toHex()),
                manifest[u"sha256"].toString());
        } else {
            ++incomplete;
        }
        // Clears the way for the next round, whose backup would otherwise be refused because of
        // this one.
        QDir(m_plan.folderPath()).removeRecursively();
    }
    // If no round was caught unfinished, the kills came too late to show anything.
    QVERIFY(incomplete > 0);
}

QTEST_GUILESS_MAIN(TestBackupCreation)
#include "tst_backupcreation.moc"
