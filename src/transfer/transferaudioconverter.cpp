#include "transferaudioconverter.h"

#include "atracencoder.h"
#include "audio/audiodecoder.h"
#include "base/files.h"
#include "diagnostics/betadiagnosticsrecorder.h"
#include "diagnostics/logging.h"
#include "netmd/netmderror.h"

#include <QCoreApplication>
#include <QDir>
#include <QElapsedTimer>
#include <QFile>
#include <QFileInfo>
#include <QTemporaryDir>
#include <QtEndian>

#include <algorithm>
#include <atomic>
#include <mutex>
#include <numeric>
#include <optional>
#include <thread>

namespace Orvane::TransferAudioConverter {

using namespace Qt::StringLiterals;

namespace {

constexpr int sampleRate = 44'100;
constexpr int bytesPerFrame = 4;

QString tr(const char *text) { return QCoreApplication::translate("TransferAudioConverter", text); }

double fractionRead(const AudioDecoder &decoder)
{
    const double sourceFrames = decoder.durationSeconds() * decoder.sourceSampleRate();
    return sourceFrames > 0 ? std::min(1.0, decoder.sourceFramesRead() / sourceFrames) : 0;
}

// Hands each block to the consumer; returns the number of frames.
template <class Consumer>
qint64 decode(AudioDecoder &decoder, const std::stop_token &stop, const ProgressHandler &progress,
    const Consumer &consume)
{
    qint64 frames = 0;
    for (;;) {
        if (stop.stop_requested())
            throw Cancelled();
        const std::span<const qint16> block = decoder.read();
        if (block.empty())
            break;
        consume(block);
        frames += qint64(block.size() / 2);
        if (progress)
            progress(fractionRead(decoder));
    }
    if (frames == 0)
        throw NetMDError::audioConversion(tr("Die SP-PCM-Ausgabe ist leer."));
    return frames;
}

TransferAudioValidationResult validate(
    AudioDecoder &decoder, const std::stop_token &stop, const ProgressHandler &progress)
{
    const qint64 decoded = decode(decoder, stop, progress, [](auto) {});
    const qint64 read = decoder.sourceFramesRead();
    // The decoder has refused a file that is too short; formats that don't count their length end where they
    // end.
    const qint64 expected = decoder.expectedSourceFrames().value_or(read);
    return { .decodedFrames = decoded,
        .sourceFramesRead = std::max(read, expected),
        .expectedSourceFrames = expected };
}

QByteArray waveHeader(qint64 dataSize)
{
    QByteArray header;
    const auto append = [&header](auto value) {
        value = qToLittleEndian(value);
        header.append(reinterpret_cast<const char *>(&value), sizeof value);
    };
    header += "RIFF";
    append(quint32(36 + dataSize));
    header += "WAVEfmt ";
    append(quint32(16));
    append(quint16(1));
    append(quint16(2));
    append(quint32(sampleRate));
    append(quint32(sampleRate * bytesPerFrame));
    append(quint16(bytesPerFrame));
    append(quint16(16));
    header += "data";
    append(quint32(dataSize));
    return header;
}

void convertToWave(const QString &source, const QString &target, const std::stop_token &stop,
    const ProgressHandler &progress)
{
    QFile file(target);
    const auto check = [&file](bool isDone) {
        if (!isDone)
            throw FileError(file.errorString());
    };
    check(file.open(QIODevice::WriteOnly) && file.write(waveHeader(0)) > 0);
    AudioDecoder decoder(source, sampleRate);
    QByteArray bytes;
    const qint64 frames = decode(decoder, stop, progress, [&](std::span<const qint16> block) {
        bytes.resize(qsizetype(block.size_bytes()));
        qToLittleEndian<qint16>(block.data(), qsizetype(block.size()), bytes.data());
        check(file.write(bytes) == bytes.size());
    });
    // The length is known only now.
    check(file.seek(0) && file.write(waveHeader(frames * bytesPerFrame)) > 0 && file.flush());
}

void logLP4(TransferTargetMode mode, const QString &text)
{
    if (mode == TransferTargetMode::Lp4)
        logLine(AppLogger::transfer(), BetaLogCategory::Transfer, text);
}

} // namespace

TransferAudioValidationResult validateFileToEnd(
    const QString &path, const std::stop_token &stop, const ProgressHandler &progress)
{
    AudioDecoder decoder(path, sampleRate);
    return validate(decoder, stop, progress);
}

void validateSource(const QString &path, int trackNumber, const QString &codec, const std::stop_token &stop,
    const ProgressHandler &progress)
{
    const QFileInfo info(path);
    const QString type = info.suffix().toUpper();
    BetaDiagnosticsRecorder &diagnostics = BetaDiagnosticsRecorder::shared();
    diagnostics.log(
        u"Source-Preflight gestartet · Track %1 · Typ %2 · Codec %3"_s.arg(trackNumber).arg(type, codec),
        BetaLogCategory::Transfer);
    std::optional<AudioDecoder> decoder;
    try {
        decoder.emplace(path, sampleRate);
        const TransferAudioValidationResult result = validate(*decoder, stop, progress);
        diagnostics.log(u"Source-Preflight OK · Track %1 · Frames %2 · Dauer %3 s"_s.arg(trackNumber)
                            .arg(result.decodedFrames)
                            .arg(double(result.decodedFrames) / sampleRate, 0, 'f', 3),
            BetaLogCategory::Transfer);
    } catch (const Error &error) {
        const QString phase = decoder ? u"Quelldatei decodieren"_s : u"Audiodatei öffnen"_s;
        const QString position = decoder ? QString::number(decoder->sourceFramesRead()) : u"–"_s;
        // One call, so that a "%" in a file's name is not taken for a place.
        logError(AppLogger::transfer(), { BetaLogCategory::Transfer, BetaLogCategory::Errors },
            u"Source-Preflight FEHLER · Track %1 · Datei %2 · Typ %3 · Codec %4 · Phase %5 · %6 · Frame/Packet %7"_s
                .arg(QString::number(trackNumber), info.fileName(), type, codec, phase, error.description(),
                    position));
        throw;
    }
}

QByteArray encodeSP(const QString &path, const std::stop_token &stop, const ProgressHandler &progress)
{
    AudioDecoder decoder(path, sampleRate);
    // Grows with what is really decoded: a forged length must not ask for all memory.
    QByteArray bytes;
    decode(decoder, stop, progress, [&bytes](std::span<const qint16> block) {
        const qsizetype end = bytes.size();
        bytes.resize(end + qsizetype(block.size_bytes()));
        qToBigEndian<qint16>(block.data(), qsizetype(block.size()), bytes.data() + end);
    });
    return bytes;
}

QByteArray encodeMDLP(const QString &path, TransferTargetMode mode, const std::stop_token &stop,
    const ProgressHandler &progress)
{
    // Only the user can enter it, and it goes on every way out.
    const QTemporaryDir folder(QDir::tempPath() + u"/Orvane-Transfer-XXXXXX"_s);
    if (!folder.isValid())
        throw FileError(folder.errorString());
    const QString wave = folder.filePath(u"source.wav"_s);
    const QString track = folder.filePath(u"track.raw"_s);
    // The encoder takes most of the time, and doesn't tell how far it is.
    convertToWave(path, wave, stop,
        progress ? [&progress](double fraction) { progress(fraction / 10); } : ProgressHandler());
    logLP4(mode, u"LP4-Encoding gestartet"_s);
    AtracEncoder::run(wave, track, mode, stop);

    const QByteArray bytes = readWhole(track, QFileInfo(track).size());
    const int frameSize = AtracEncoder::frameSize(mode);
    if (bytes.isEmpty() || bytes.size() % frameSize != 0) {
        throw NetMDError::audioConversion(
            tr("Der %1-Encoder lieferte keine vollständigen ATRAC3-Frames.").arg(shortName(mode)));
    }
    logLP4(mode,
        u"ATRAC3-LP4-Datei erzeugt · %1 Bytes · %2 Frames"_s.arg(bytes.size()).arg(bytes.size() / frameSize));
    return bytes;
}

void requireEncoder(TransferTargetMode mode)
{
    if (mode != TransferTargetMode::SpStereo)
        AtracEncoder::requireProgram(mode);
}

namespace {

// Sums up what the threads of an album report.
class AlbumMeter
{
public:
    AlbumMeter(const QList<TransferTrack> &tracks, const AlbumProgressHandler &handler)
        : m_handler(handler)
        , m_fractions(std::size_t(tracks.size()))
    {
        for (const TransferTrack &track : tracks)
            m_seconds.push_back(std::max(track.durationSeconds, 1.0));
        m_sinceReport.start();
    }

    void report(std::size_t index, double fraction)
    {
        const std::lock_guard lock(m_mutex);
        const bool isFinished = fraction >= 1;
        // A finished track must not look unfinished to a late report of its decoder.
        m_fractions[index] = fraction;
        if (!m_handler || (!isFinished && m_sinceReport.elapsed() < 100))
            return;
        m_sinceReport.restart();
        const auto unfinished = std::ranges::find_if(m_fractions, [](double each) { return each < 1; });
        const double all = std::accumulate(m_seconds.begin(), m_seconds.end(), 0.0);
        const double done = std::inner_product(m_seconds.begin(), m_seconds.end(), m_fractions.begin(), 0.0);
        const auto current = std::min(unfinished, std::prev(m_fractions.end())) - m_fractions.begin();
        m_handler({ .trackIndex = int(current), .fraction = done / all });
    }

private:
    const AlbumProgressHandler &m_handler;
    std::mutex m_mutex;
    std::vector<double> m_seconds;
    std::vector<double> m_fractions;
    QElapsedTimer m_sinceReport;
};

// Several tracks at once, as many as the machine has cores. The first failure stops the others.
template <class Work>
void forEachTrack(const QList<TransferTrack> &tracks, const std::stop_token &stop,
    const AlbumProgressHandler &progress, const Work &work)
{
    std::stop_source stopAll;
    const std::stop_callback forward(stop, [&stopAll] { stopAll.request_stop(); });
    AlbumMeter meter(tracks, progress);
    std::atomic<int> next = 0;
    std::mutex failureMutex;
    std::optional<TrackError> failure;
    const auto takeTracks = [&] {
        for (int index = next++; index < tracks.size() && !stopAll.stop_requested(); index = next++) {
            const auto report
                = [&meter, index](double fraction) { meter.report(std::size_t(index), fraction); };
            try {
                work(index, stopAll.get_token(),
                    [&report](double fraction) { report(std::min(fraction, 0.99)); });
                report(1);
            } catch (const Cancelled &) {
                return;
            } catch (const std::exception &error) {
                const std::lock_guard lock(failureMutex);
                if (!failure)
                    failure.emplace(index, describe(error));
                stopAll.request_stop();
            }
        }
    };
    {
        std::vector<std::jthread> workers;
        const auto cores = std::max(1u, std::thread::hardware_concurrency());
        for (unsigned count = std::min(cores, unsigned(tracks.size())); count > 0; --count)
            workers.emplace_back(takeTracks);
    }
    if (stop.stop_requested())
        throw Cancelled();
    if (failure)
        throw *failure;
}

} // namespace

void validateSources(
    const QList<TransferTrack> &tracks, const std::stop_token &stop, const AlbumProgressHandler &progress)
{
    forEachTrack(
        tracks, stop, progress, [&tracks](int index, const std::stop_token &stopTrack, const auto &report) {
            const TransferTrack &track = tracks.at(index);
            validateSource(track.sourcePath, index + 1, track.codec, stopTrack, report);
        });
}

std::vector<QByteArray> encode(const QList<TransferTrack> &tracks, TransferTargetMode mode,
    const std::stop_token &stop, const AlbumProgressHandler &progress)
{
    requireEncoder(mode);
    std::vector<QByteArray> results(std::size_t(tracks.size()));
    forEachTrack(
        tracks, stop, progress, [&](int index, const std::stop_token &stopTrack, const auto &report) {
            const QString &path = tracks.at(index).sourcePath;
            results[std::size_t(index)] = mode == TransferTargetMode::SpStereo
                ? encodeSP(path, stopTrack, report)
                : encodeMDLP(path, mode, stopTrack, report);
        });
    return results;
}

} // namespace Orvane::TransferAudioConverter
