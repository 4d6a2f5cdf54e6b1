/*
 * Times the converting, encoding, checking and indexing of audio files beside ffmpeg, flac and
 * mpd. Each benchmark first makes its files in a temporary folder, untimed, and then hands race()
 * two pieces of work; an empty std::function stands for a program that isn't installed. The random
 * generators keep their default seed, so the sound is the same each time. folderScan() times its
 * first scan itself, because the index has to be emptied before each round.
 */
#include "audio/flacencoder.h"
#include "audiofiles.h"
#include "benchmarks.h"
#include "music/audiofilecheckstore.h"
#include "music/musicindexing.h"
#include "transfer/transferaudioconverter.h"

#include <QDir>
#include <QFile>
#include <QLocalSocket>
#include <QProcess>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <QThread>

#include <functional>
#include <optional>
#include <random>

using namespace Qt::StringLiterals;

// Beside other programs that do the same on the same files; their time is the one allowed.
namespace Orvane::Benchmarks {

namespace {

// Decodes to raw 16-bit stereo at 44.1 kHz and throws the result away, so no writing to disk is in
// the time. execute() waits until ffmpeg has ended, and -y keeps it from asking before it writes
// to a path that exists.
void convertWithFFmpeg(const QString &path)
{
    QProcess::execute(u"ffmpeg"_s,
        { u"-v"_s, u"error"_s, u"-y"_s, u"-i"_s, path, u"-f"_s, u"s16be"_s, u"-ar"_s, u"44100"_s, u"-ac"_s,
            u"2"_s, u"/dev/null"_s });
}

// Enough of mpd's protocol to have it update its index and to wait for that.
class MusicPlayerDaemon
{
public:
    // Returns only when mpd takes commands and has finished any update it began by itself, so that
    // a later update() times nothing else.
    MusicPlayerDaemon(const QString &folder, const QString &music)
    {
        const QString socket = folder + u"/mpd.socket"_s;
        QFile settings(folder + u"/mpd.conf"_s);
        if (!settings.open(QIODevice::WriteOnly))
            qFatal("Can't write mpd's settings");
        settings.write(u"music_directory \"%1\"\ndb_file \"%2/mpd.db\"\nbind_to_address \"%3\"\n"
                       "audio_output {\n type \"null\"\n name \"none\"\n}\n"_s.arg(music, folder, socket)
                           .toUtf8());
        // Closing flushes the settings, which mpd reads as soon as it starts.
        settings.close();
        m_process.start(u"mpd"_s, { u"--no-daemon"_s, settings.fileName() });
        // mpd makes its socket some time after its start, so connecting is repeated until it
        // works.
        while (!m_socket.isOpen()) {
            QThread::msleep(20);
            m_socket.connectToServer(socket);
            m_socket.waitForConnected();
        }
        // mpd greets first; left unread, the greeting would be taken for the answer to the first
        // command.
        answer();
        waitForUpdate();
    }

    ~MusicPlayerDaemon()
    {
        // mpd has to be gone before its folder is. In folderScan() the peer is declared after the
        // temporary folder and is therefore destroyed before it.
        m_process.terminate();
        m_process.waitForFinished();
    }
    Q_DISABLE_COPY_MOVE(MusicPlayerDaemon)

    void update()
    {
        m_socket.write("update\n");
        answer();
        waitForUpdate();
    }

private:
    // mpd answers the update command at once and works on in the background; its status has an
    // updating_db line until it is done.
    void waitForUpdate()
    {
        do {
            QThread::msleep(1);
            m_socket.write("status\n");
        } while (answer().contains("updating_db"));
    }

    // An answer ends with the line OK, but the greeting is OK MPD and a version, so it needs a
    // test of its own. Apart from these, the loop ends when nothing arrives for 30 seconds, the
    // default of waitForReadyRead().
    QByteArray answer()
    {
        QByteArray text;
        while (!text.endsWith("OK\n") && !text.startsWith("OK MPD") && m_socket.waitForReadyRead())
            text += m_socket.readAll();
        return text;
    }

    QProcess m_process;
    QLocalSocket m_socket;
};

} // namespace

void conversion()
{
    const QTemporaryDir folder;
    std::minstd_rand random;
    // The noise can't be predicted, so the lossless files don't shrink to almost nothing as those
    // of a plain tone would. The sum stays between -0.4 and 0.5.
    const auto noisyTone = [&random](qint64 frame, int) {
        return 0.4 * std::sin(double(frame) / 20) + 0.1 * double(random()) / double(std::minstd_rand::max());
    };
    struct Source
    {
        QString name;
        AudioFileContent content;
    };
    // The name is both label and file ending: 48.flac becomes a.48.flac and so doesn't overwrite
    // a.flac, from which the album below is copied.
    const Source sources[] { { u"flac"_s, {} }, { u"wav"_s, {} }, { u"mp3"_s, { .encoder = "libmp3lame" } },
        { u"m4a"_s, { .encoder = "aac" } }, { u"48.flac"_s, { .sampleRate = 48000 } } };
    const bool hasPeer = isInstalled(u"ffmpeg"_s);
    const auto peersWork = [hasPeer](const QStringList &paths) {
        // Captures the paths by value, since the work runs after this function has returned.
        return hasPeer ? [paths] { std::ranges::for_each(paths, convertWithFFmpeg); }
                       : std::function<void()>();
    };
    for (const Source &source : sources) {
        const QString path = folder.filePath(u"a."_s + source.name);
        AudioFileContent content = source.content;
        content.seconds = 240;
        content.signal = noisyTone;
        writeAudioFile(path, content);
        race(
            u"convert 4 minutes of %1 to SP"_s.arg(source.name),
            [&] {
                TransferAudioConverter::encode(
                    { { .sourcePath = path } }, TransferTargetMode::SpStereo, {}, {});
            },
            peersWork({ path }));
    }

    QList<TransferTrack> album;
    QStringList paths;
    for (int number = 0; number < 12; ++number) {
        const QString path = folder.filePath(u"%1.flac"_s.arg(number));
        // Needs the a.flac that the loop above wrote.
        QFile::copy(folder.filePath(u"a.flac"_s), path);
        album.append({ .sourcePath = path, .durationSeconds = 240 });
        paths.append(path);
    }
    race(
        u"convert an album of 12 such FLAC files to SP"_s,
        [&] { TransferAudioConverter::encode(album, TransferTargetMode::SpStereo, {}, {}); },
        peersWork(paths));
}

void flacEncoding()
{
    constexpr int tracks = 10;
    constexpr int seconds = 60;
    const QTemporaryDir folder;
    const QString sound = folder.filePath(u"sound"_s);
    std::minstd_rand random;
    std::vector<qint16> samples(size_t(44100) * seconds * 2);
    for (size_t index = 0; index < samples.size(); ++index)
        samples[index] = qint16(9000 * std::sin(double(index) / 40) + double(random() % 3000));
    QFile file(sound);
    if (!file.open(QIODevice::ReadWrite))
        qFatal("Can't write the samples");
    file.write(reinterpret_cast<const char *>(samples.data()), qint64(samples.size() * 2));

    // The same minute ten times makes the ten minutes of the label. All tracks read through one
    // file handle, which the track before left at its end, hence the seek.
    const auto encode = [&](FLACCompression compression) {
        for (int track = 0; track < tracks; ++track) {
            const QString path = folder.filePath(u"own.flac"_s);
            QFile::remove(path);
            FLACEncoder encoder(path, {}, compression);
            file.seek(0);
            // Each chunk has up to 32768 stereo frames of 4 bytes; an empty one means the end.
            for (QByteArray chunk; !(chunk = file.read(32768 * 4)).isEmpty();)
                encoder.write({ chunk.constData(), size_t(chunk.size()) });
            encoder.finish();
        }
    };
    // The samples have no header, so the options must tell flac the format that the vector has in
    // memory.
    const auto encodeWithPeer = [&](FLACCompression compression) {
        for (int track = 0; track < tracks; ++track)
            QProcess::execute(u"flac"_s,
                { u"--silent"_s, u"--force"_s, u"-%1"_s.arg(compression.encoderLevel()),
                    u"--force-raw-format"_s, u"--endian=little"_s, u"--sign=signed"_s, u"--channels=2"_s,
                    u"--bps=16"_s, u"--sample-rate=44100"_s, u"-o"_s, folder.filePath(u"peer.flac"_s),
                    sound });
    };
    const bool hasPeer = isInstalled(u"flac"_s);
    for (const FLACCompression compression : { FLACCompression { false, 5 }, FLACCompression { true, 8 } })
        race(
            u"encode 10 minutes to FLAC at level %1"_s.arg(compression.encoderLevel()),
            [&] { encode(compression); },
            hasPeer ? [&] { encodeWithPeer(compression); } : std::function<void()>());
}

void fileCheck()
{
    const QTemporaryDir folder;
    std::minstd_rand random;
    writeAudioFile(folder.filePath(u"0.flac"_s),
        { .seconds = 240, .signal = [&](qint64 frame, int) {
             return 0.3 * std::sin(double(frame) / 40) + 0.1 * double(random() % 1000) / 1000;
         } });
    QStringList files { folder.filePath(u"0.flac"_s) };
    for (int number = 1; number < 12; ++number) {
        files << folder.filePath(u"%1.flac"_s.arg(number));
        QFile::copy(files.first(), files.last());
    }
    // checkFolder() returns before the check is done, so events are handled until it is;
    // WaitForMoreEvents sleeps in between instead of spinning. A new store for each run starts
    // without earlier results.
    const auto check = [&] {
        AudioFileCheckStore store;
        store.checkFolder(QUrl::fromLocalFile(folder.path()));
        while (store.isChecking())
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    };
    // xargs starts one flac for each file and as many at a time as the processor has threads, so
    // the peer uses all cores too.
    const auto checkWithPeer = [&] {
        QProcess::execute(u"xargs"_s,
            QStringList { u"-P"_s, QString::number(QThread::idealThreadCount()), u"-n"_s, u"1"_s, u"-a"_s,
                folder.filePath(u"list"_s), u"flac"_s, u"-t"_s, u"-s"_s });
    };
    QFile list(folder.filePath(u"list"_s));
    if (!list.open(QIODevice::WriteOnly))
        qFatal("Can't write the list of files");
    list.write(files.join(u'\n').toUtf8());
    list.close();
    race(u"check an album of 12 FLAC files of 4 minutes"_s, check,
        isInstalled(u"flac"_s) ? checkWithPeer : std::function<void()>());
}

void folderScan()
{
    const QTemporaryDir folder;
    const QString music = folder.filePath(u"music"_s);
    const QString waiting = folder.filePath(u"waiting"_s);
    for (int number = 0; number < 10'000; ++number) {
        // File 100 is track 5 of album 8 by band 2: 100 / 12 = 8, 8 / 3 = 2 and 100 % 12 + 1 = 5.
        const int album = number / 12;
        const QString path = waiting + u"/Band %1/Album %2/"_s.arg(album / 3).arg(album);
        QDir().mkpath(path);
        writeAudioFile(path + u"%1.flac"_s.arg(number),
            { .seconds = 0.1,
                .tags
                = { { "title", u"Lied Nummer %1"_s.arg(number) }, { "artist", u"Band %1"_s.arg(album / 3) },
                    { "album", u"Album %1"_s.arg(album) }, { "track", QString::number(number % 12 + 1) },
                    { "date", u"1999"_s }, { "genre", u"Rock"_s } } });
    }
    QDir().mkdir(music);
    // mpd starts on an empty folder and the files move in afterwards, so that its start doesn't
    // index them.
    std::optional<MusicPlayerDaemon> peer;
    if (isInstalled(u"mpd"_s))
        peer.emplace(folder.path(), music);
    QDir().rename(waiting, music + u"/all"_s);
    const auto updatePeer = [&peer] { peer->update(); };

    const OrvaneDatabase database(folder.filePath(u"index.sqlite"_s));
    MediaLibraryRepository repository(database);
    const MediaSource source = repository.addSource(music);
    const auto scan = [&] {
        MusicIndexing::scanSource(repository, MediaLibraryScanner(), source, [](const auto &) {}, {});
    };
    double time = 1e9;
    double peersTime = 1e9;
    for (int run = 0; run < 3; ++run) {
        // Otherwise the later rounds would find the files in the index already and no longer time
        // a first scan.
        repository.resetMediaIndex();
        time = std::min(time, timeOf(scan));
        if (!peer)
            continue;
        // It forgets what it can't find, too.
        QDir().rename(music, waiting);
        QDir().mkdir(music);
        // This update finds an empty folder and drops all songs. Once the files are back at their
        // old paths, the timed update has to read each of them again.
        peer->update();
        QDir().rmdir(music);
        QDir().rename(waiting, music);
        peersTime = std::min(peersTime, timeOf(updatePeer));
    }
    printTime(u"first scan of 10,000 FLAC files into the index"_s, time, peersTime);
    // The index is full by now, so this times a scan that finds nothing new.
    race(u"scan them again"_s, scan, peer ? updatePeer : std::function<void()>());
}

} // namespace Orvane::Benchmarks
