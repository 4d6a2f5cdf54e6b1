/*
 * Runs the library scanner over folders built afresh for each test and checks what it reads,
 * skips, reports and refuses. Most scans go through one helper, which hands the scanner a counting
 * reader and a manifest of known signatures. Records of finished batches go back into that
 * manifest, so a second scan in the same test sees the files as known. The reader outlives the
 * single test, while folder and manifest are renewed before each one.
 */
#include "audio/ffmpegmetadatareader.h"
#include "audio/mediafilestatus.h"
#include "audiofiles.h"
#include "music/medialibraryscanner.h"

#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include <QTest>

#include <atomic>
#include <fcntl.h>
#include <filesystem>
#include <sys/stat.h>
#include <unistd.h>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

// Answers from the name alone, and counts.
class CountingReader : public AudioMetadataReading
{
public:
    // Counts first, then calls the hook, then may fail, so damaged files count as read too. The
    // word is looked for in the full path: a folder named that way would make all files in it
    // fail.
    MediaTrackMetadata read(
        const QString &path, const QString &relativePath, const MediaFileSignature &signature) const override
    {
        ++count;
        if (onRead)
            onRead();
        if (path.contains(u"damaged"_s))
            throw MetadataError::noAudioTrack();
        return { { .relativePath = relativePath,
            .fileName = QFileInfo(path).fileName(),
            .fileSize = signature.fileSize,
            .modifiedAt = signature.modifiedAt } };
    }

    // Mutable because read() is const, and atomic so that reads on several threads would still add
    // up.
    mutable std::atomic<int> count = 0;
    // Runs inside read(), which lets a test act while the scanner is in the middle of a file.
    std::function<void()> onRead;
};

} // namespace

// Each test fills m_root, scans it and compares the summary, the batches and the number of reads.
class TestScanner : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void readsOnlyWhatChanged();
    void walksTheFolder();
    void survivesUnreadableSubfolders();
    void stops();
    void readsNoFurtherFileOnceStopped();
    void scansSingleFiles();
    void findsRelativePaths();
    void sharesCovers();

private:
    // Writes a file below m_root, with its folders, and returns the full path. One byte is enough
    // for the counting reader, which never opens the file. Trouble ends the program with qFatal,
    // because QVERIFY returns nothing and can't be used in a function with a result.
    QString create(const QString &relativePath, const QByteArray &content = "x") const
    {
        const QString path = m_root + u'/' + relativePath;
        QDir().mkpath(QFileInfo(path).path());
        QFile file(path);
        if (!file.open(QIODevice::WriteOnly) || file.write(content) != content.size())
            qFatal("Can't write %s", qPrintable(path));
        return path;
    }

    // Scans m_root in batches of up to 200 records. What the previous scan left in batches,
    // reports and read count is cleared, but the manifest stays, since it carries the knowledge
    // from one scan to the next.
    MediaScanSummary scan(std::stop_token stop = {})
    {
        m_batches.clear();
        m_reports.clear();
        m_reader->count = 0;
        const auto persist = [this](const MediaScanBatch &batch) {
            m_batches.push_back(batch);
            // Plays the part of the library: a file whose signature is stored here is unchanged
            // for the next scan.
            for (const MediaTrackMetadata &track : batch.records)
                m_manifest.insert(track.relativePath, track.signature());
        };
        return MediaLibraryScanner(m_reader).scanBatched(
            m_root, 200, m_manifest, m_otherSources, persist,
            [this](const MediaScanProgress &progress) { m_reports.push_back(progress); }, stop);
    }

    // Optional so that init() can replace it; emplace() destroys the old folder with its files
    // before making the new one.
    std::optional<QTemporaryDir> m_folder;
    QString m_root;
    std::shared_ptr<CountingReader> m_reader = std::make_shared<CountingReader>();
    // Signatures by path relative to m_root, as the scanner last saw the files.
    QHash<QString, MediaFileSignature> m_manifest;
    // Folders relative to m_root that the scan leaves out.
    QStringList m_otherSources;
    std::vector<MediaScanBatch> m_batches;
    std::vector<MediaScanProgress> m_reports;
};

void TestScanner::init()
{
    m_folder.emplace();
    m_root = m_folder->path();
    m_manifest.clear();
    m_otherSources.clear();
}

void TestScanner::readsOnlyWhatChanged()
{
    // One file more than a batch holds, so the last batch has a single record. Numbers 0 to 200
    // divided by 10 give the folders "Album 0" to "Album 20", which makes 21.
    for (int number = 0; number < 201; ++number)
        create(u"Album %1/%2.flac"_s.arg(number / 10).arg(number));
    MediaScanSummary summary = scan();
    QCOMPARE(m_batches.size(), 2u);
    QCOMPARE(m_batches[0].records.size(), 200u);
    QCOMPARE(m_batches[1].records.size(), 1u);
    QCOMPARE(summary.progress.newFiles, 201);
    // The reader gives no title or other tags, and all the records count as fallbacks.
    QCOMPARE(summary.fallbackCount, 201);
    QCOMPARE(summary.seenRelativePaths.size(), 201);
    // The 21 folders count as visited; a report at every 25th entry, for the full batch and at the end.
    QCOMPARE(summary.progress.filesVisited, 222);
    QCOMPARE(m_reports.size(), 222u / 25 + 2);
    QCOMPARE(m_reports.back(), summary.progress);

    // The manifest now knows all 201 files, so nothing is read and no batch is handed over.
    summary = scan();
    QCOMPARE(m_reader->count, 0);
    QCOMPARE(summary.progress.unchangedFiles, 201);
    QVERIFY(m_batches.empty());

    // Later by a millisecond, and nothing else.
    const QByteArray path = QFile::encodeName(m_root + u"/Album 3/35.flac"_s);
    struct stat status;
    QCOMPARE(::stat(path.constData(), &status), 0);
    timespec times[] { status.st_atim, status.st_mtim };
    // The remainder keeps the nanoseconds in the range utimensat() accepts. 999,500,000 becomes
    // 500,000 without a carry into the seconds, which still differs from the old time.
    times[1].tv_nsec = (times[1].tv_nsec + 1'000'000) % 1'000'000'000;
    QCOMPARE(::utimensat(AT_FDCWD, path.constData(), times, 0), 0);
    summary = scan();
    QCOMPARE(m_reader->count, 1);
    QCOMPARE(summary.progress.changedFiles, 1);
}

void TestScanner::walksTheFolder()
{
    // What was chosen may be a symbolic link; what lies in it is not followed.
    const QString elsewhere = m_root + u"/elsewhere"_s;
    // Both names are built before m_root moves down to "music", so they lie beside the scanned
    // folder and not in it.
    const QString chosen = m_root + u"/chosen"_s;
    m_root += u"/music"_s;
    create(u"../elsewhere/far.mp3"_s);
    create(u"Track.MP3"_s);
    // A folder with the ending of an audio file: it has to be walked, not read.
    create(u"Live.flac/inner.wav"_s);
    create(u"damaged.m4a"_s);
    create(u".hidden.mp3"_s);
    create(u".hidden/x.mp3"_s);
    create(u"track.mp3.part"_s);
    QVERIFY(QFile::link(elsewhere, m_root + u"/linked"_s));
    QVERIFY(QFile::link(elsewhere + u"/far.mp3"_s, m_root + u"/linked.mp3"_s));
    // Keeps the real folder at hand, as m_root becomes the link to it further down.
    const std::filesystem::path root = m_root.toStdString();
    // The bytes f6 and df are not valid UTF-8, so no QString can name this file and create() is of
    // no use. The "e" is written as \x65 because a hex escape takes in all hex digits that follow,
    // and "\xdfe" would be one character too large.
    std::filesystem::copy_file(root / "Track.MP3", root / "Gr\xf6\xdf\x65.mp3");
    std::filesystem::create_directory(root / "Gr\xf6\xdf\x65");
    create(u"Ripped/CDs/x.mp3"_s);
    m_otherSources = { u"Ripped/CDs"_s };
    QVERIFY(QFile::link(m_root, chosen));
    m_root = chosen;

    const MediaScanSummary summary = scan();
    // Qt can't remove what it can't name.
    std::filesystem::remove(root / "Gr\xf6\xdf\x65.mp3");
    // Both are removed ahead of the checks on the summary, since a failing check leaves the
    // function at once.
    std::filesystem::remove(root / "Gr\xf6\xdf\x65");
    QStringList read;
    for (const MediaTrackMetadata &track : m_batches.at(0).records)
        read += track.relativePath;
    read.sort();
    QCOMPARE(read, (QStringList { u"Live.flac/inner.wav"_s, u"Track.MP3"_s }));
    QVERIFY(!summary.seenRelativePaths.contains(u"Live.flac"_s));
    // A file that can't be read is still there, so it counts as seen although it brings no record.
    QVERIFY(summary.seenRelativePaths.contains(u"damaged.m4a"_s));
    // The damaged one, and the file and the folder whose names are no text.
    QCOMPARE(summary.issues.size(), 3);
    // Track.MP3, inner.wav and damaged.m4a. Hidden, linked and partial files don't count, nor does
    // the one under "Ripped/CDs".
    QCOMPARE(summary.progress.audioFilesFound, 3);
}

void TestScanner::survivesUnreadableSubfolders()
{
    create(u"a/1.mp3"_s);
    create(u"b/2.mp3"_s);
    // The administrator can read every folder, so be someone else for a moment.
    const uid_t user = ::geteuid();
    constexpr uid_t nobody = 65534;
    // Takes all rights from the folder, scans, and puts the rights back. m_root is opened first
    // because a temporary folder admits its owner alone; when folder is m_root itself, the second
    // chmod() wins.
    const auto scanWithout = [&](const QString &folder) {
        const QByteArray name = QFile::encodeName(folder);
        ::chmod(QFile::encodeName(m_root).constData(), 0755);
        ::chmod(name.constData(), 0);
        // Runs when the scan throws as well. The old user has to return first, as another one may
        // not change the rights of the folder.
        const auto restore = qScopeGuard([&] {
            QVERIFY(::seteuid(user) == 0);
            ::chmod(name.constData(), 0755);
        });
        if (user == 0 && ::seteuid(nobody) != 0)
            qFatal("Can't become another user");
        return scan();
    };
    // One closed subfolder costs an issue and an entry in unreadableFolders, while its neighbour
    // is scanned as usual.
    const MediaScanSummary summary = scanWithout(m_root + u"/a"_s);
    QCOMPARE(summary.issues.size(), 1);
    QVERIFY(summary.issues.front().startsWith(m_root + u"/a/: "_s));
    QCOMPARE(summary.unreadableFolders, QStringList(u"a"_s));
    QCOMPARE(summary.seenRelativePaths, QSet { u"b/2.mp3"_s });

    // Without the root there is nothing to report on: a closed or missing one throws instead of
    // giving an empty summary.
    QVERIFY_EXCEPTION_THROWN(scanWithout(m_root), Error);
    m_root += u"/missing"_s;
    QVERIFY_EXCEPTION_THROWN(scan(), Error);
}

void TestScanner::stops()
{
    for (int number = 0; number < 1'000; ++number)
        create(QString::number(number) + u".mp3"_s);
    std::stop_source source;
    // The stop comes from within the first batch, so with 1,000 files there are some left that
    // must not be read.
    const auto stopAfterFirstBatch = [&](const MediaScanBatch &) { source.request_stop(); };
    QVERIFY_EXCEPTION_THROWN(
        MediaLibraryScanner(m_reader).scanBatched(
            m_root, 200, {}, {}, stopAfterFirstBatch, [](const auto &) {}, source.get_token()),
        Cancelled);
    QVERIFY(m_reader->count < 1'000);
}

void TestScanner::readsNoFurtherFileOnceStopped()
{
    for (int number = 0; number < 40; ++number)
        create(QString::number(number) + u".mp3"_s);
    std::stop_source source;
    // Stops during the first read. The 40 files don't fill a batch of 200, so the scanner has to
    // look at the token between files, and it may not have begun a second one.
    m_reader->onRead = [&] { source.request_stop(); };
    QVERIFY_EXCEPTION_THROWN(scan(source.get_token()), Cancelled);
    // The reader is shared with the tests that follow, and the hook refers to a local variable.
    m_reader->onRead = {};
    QCOMPARE(m_reader->count, 1);
}

void TestScanner::scansSingleFiles()
{
    const QString known = create(u"A/known.mp3"_s);
    const QStringList files { known, create(u"A/new.mp3"_s), create(u"A/notes.txt"_s),
        create(u"A/damaged.mp3"_s), m_root + u"/A/missing.mp3"_s };
    // Takes the place of the manifest: the known file is answered with its present signature,
    // which makes it unchanged.
    const auto lookUp = [&](const QString &path) {
        return path == u"A/known.mp3"_s ? std::optional(mediaFileStatus(known).signature) : std::nullopt;
    };
    std::vector<MediaScanBatch> batches;
    std::vector<MediaScanProgress> reports;
    const MediaScanSummary summary = MediaLibraryScanner(m_reader).scanFiles(
        files, m_root, lookUp, [&](const MediaScanBatch &batch) { batches.push_back(batch); },
        [&](const MediaScanProgress &progress) { reports.push_back(progress); }, {});
    QCOMPARE(batches.size(), 1u);
    QCOMPARE(batches[0].records.size(), 1u);
    QCOMPARE(batches[0].records[0].relativePath, u"A/new.mp3"_s);
    QCOMPARE(batches[0].unchangedRelativePaths, QStringList(u"A/known.mp3"_s));
    QCOMPARE(reports.size(), 1u);
    QCOMPARE(summary.progress.filesVisited, 5);
    // Five paths leave one record, one unchanged path and two issues, so one of them is passed
    // over in silence.
    QCOMPARE(summary.issues.size(), 2);
    // A few chosen files say nothing about what else the folder holds, so no path is listed as
    // seen.
    QVERIFY(summary.seenRelativePaths.isEmpty());
}

void TestScanner::findsRelativePaths()
{
    QCOMPARE(
        MediaLibraryScanner::relativePath(u"/Music/Artist/01.flac"_s, u"/Music/"_s), u"Artist/01.flac"_s);
    // "/Music" is the beginning of the text "/Music2" but not its parent folder. For a file
    // outside the root the bare file name remains.
    QCOMPARE(MediaLibraryScanner::relativePath(u"/Music2/a.flac"_s, u"/Music"_s), u"a.flac"_s);
    QCOMPARE(MediaLibraryScanner::relativePath(u"/a/b.flac"_s, u"/"_s), u"a/b.flac"_s);
}

void TestScanner::sharesCovers()
{
    // No picture, just 1,000 letters: the size shows that the bytes of this file arrive as
    // artwork.
    create(u"Album/cover.jpg"_s, QByteArray(1000, 'c'));
    for (const QString &name : { u"1"_s, u"2"_s })
        writeAudioFile(m_root + u"/Album/"_s + name + u".flac"_s, { .seconds = 0.1 });
    std::vector<MediaTrackMetadata> tracks;
    // Built without the counting reader, so real audio files are needed here.
    MediaLibraryScanner().scanBatched(
        m_root, 200, {}, {}, [&](const MediaScanBatch &batch) { tracks = batch.records; },
        [](const auto &) {}, {});
    QCOMPARE(tracks.size(), 2u);
    QCOMPARE(tracks[0].artworkData.size(), 1000);
    QCOMPARE(tracks[0].artworkData.constData(), tracks[1].artworkData.constData());
}

QTEST_GUILESS_MAIN(TestScanner)
#include "tst_scanner.moc"
