/*
 * Decodes audio files to 16-bit stereo samples at 44.1 kHz, either just to check them or to make
 * big-endian PCM or ATRAC3 frames of them. One decoding loop serves every path: it looks for a
 * stop, reads a block, hands it to the consumer it was given and reports progress. For ATRAC3 the
 * samples go through a temporary WAVE file to the external encoder, whose output is read back and
 * checked for whole frames. Each call makes its own decoder.
 */
#include "transferaudioconverter.h"

#include "atracencoder.h"
#include "audio/audiodecoder.h"
#include "base/files.h"
#include "logging/betadiagnosticsrecorder.h"
#include "logging/logging.h"
#include "netmd/netmderror.h"

#include <QCoreApplication>
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QTemporaryDir>
#include <QtEndian>

#include <algorithm>
#include <optional>

namespace Orvane::TransferAudioConverter {

using namespace Qt::StringLiterals;

namespace {

constexpr int sampleRate = 44'100;
// Two channels of two bytes each.
constexpr int bytesPerFrame = 4;

struct TransferAudioConverterTexts
{
    Q_DECLARE_TR_FUNCTIONS(TransferAudioConverter)
};

// Both counts are in frames of the source's own rate, not of 44.1 kHz. An unknown length gives 0,
// and the limit of 1 covers files that run longer than their stated duration.
double fractionRead(const AudioDecoder &decoder)
{
    const double sourceFrames = decoder.durationSeconds() * decoder.sourceSampleRate();
    return sourceFrames > 0 ? std::min(1.0, decoder.sourceFramesRead() / sourceFrames) : 0;
}

// Hands each block to the consumer; returns the number of frames.
template <typename Consumer>
qint64 decode(AudioDecoder &decoder, const std::stop_token &stop, const ProgressHandler &progress,
    const Consumer &consume)
{
    qint64 frames = 0;
    for (;;) {
        // Asked before every block, so a stop waits for one block at most.
        throwIfStopped(stop);
        const std::span<const qint16> block = decoder.read();
        if (block.empty())
            break;
        consume(block);
        // The block counts single samples, two to a frame: 4096 samples are 2048 frames.
        frames += qint64(block.size() / 2);
        if (progress)
            progress(fractionRead(decoder));
    }
    // Holds for every caller, so neither the check nor an encoder accepts a file without a single
    // frame.
    if (frames == 0)
        throw NetMDError::audioConversion(TransferAudioConverterTexts::tr("Die SP-PCM-Ausgabe ist leer."));
    return frames;
}

TransferAudioValidationResult validate(
    AudioDecoder &decoder, const std::stop_token &stop, const ProgressHandler &progress)
{
    const qint64 decoded = decode(decoder, stop, progress, [](auto) {});
    const qint64 read = decoder.sourceFramesRead();
    // The decoder has refused a file that is too short; formats
    // that don't count their length end where they end.
    const qint64 expected = decoder.expectedSourceFrames().value_or(read);
    // Without a known length, expected equals read. With one, the larger number is reported:
    // 99,990 frames read of 100,000 expected give 100,000.
    return { .decodedFrames = decoded,
        .sourceFramesRead = std::max(read, expected),
        .expectedSourceFrames = expected };
}

// Makes the 44 bytes of a PCM WAVE header. The RIFF size leaves out the first 8 of them, hence 36
// plus the data.
QByteArray waveHeader(qint64 dataSize)
{
    QByteArray header;
    // The argument's type decides how many bytes are written, so the casts in the calls below are
    // part of the format.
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
            throw FileError(writeError(file));
    };
    // The header with length 0 keeps the place; the final one is just as long and overwrites it
    // without touching the samples.
    check(file.open(QIODevice::WriteOnly) && file.write(waveHeader(0)) > 0);
    AudioDecoder decoder(source, sampleRate);
    QByteArray bytes;
    const qint64 frames = decode(decoder, stop, progress, [&](std::span<const qint16> block) {
        bytes.resize(qsizetype(block.size_bytes()));
        // WAVE wants the low byte first, whatever the machine's own order.
        qToLittleEndian<qint16>(block.data(), qsizetype(block.size()), bytes.data());
        // A partial write counts as a failure too, for instance on a full disk.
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

TransferAudioValidationResult validateSource(const QString &path, int trackNumber, const QString &codec,
    const std::stop_token &stop, const ProgressHandler &progress)
{
    const QFileInfo info(path);
    const QString type = info.suffix().toUpper();
    BetaDiagnosticsRecorder &diagnostics = BetaDiagnosticsRecorder::shared();
    diagnostics.log(
        u"Source-Preflight gestartet · Track %1 · Typ %2 · Codec %3"_s.arg(trackNumber).arg(type, codec),
        BetaLogCategory::Transfer);
    // Lives outside the try block so that the handler can still ask it for its position. If it is
    // empty there, opening the file failed; otherwise decoding did.
    std::optional<AudioDecoder> decoder;
    try {
        decoder.emplace(path, sampleRate);
        const TransferAudioValidationResult result = validate(*decoder, stop, progress);
        diagnostics.log(u"Source-Preflight OK · Track %1 · Frames %2 · Dauer %3 s"_s.arg(trackNumber)
                            .arg(result.decodedFrames)
                            .arg(result.seconds(), 0, 'f', 3),
            BetaLogCategory::Transfer);
        return result;
    } catch (const Error &error) {
        const QString phase = decoder ? u"Quelldatei decodieren"_s : u"Audiodatei öffnen"_s;
        const QString position = decoder ? QString::number(decoder->sourceFramesRead()) : u"–"_s;
        // One call, so that a "%" in a file's name is not taken for a place.
        logError(AppLogger::transfer(), { BetaLogCategory::Transfer, BetaLogCategory::Errors },
            u"Source-Preflight FEHLER · Track %1 · Datei %2 · Typ %3 · Codec %4 · Phase %5 · %6 · Frame/Packet %7"_s
                .arg(QString::number(trackNumber), info.fileName(), type, codec, phase, error.description(),
                    position));
        // Passes on the same exception; for an album, forEachTrack() makes a TrackError of it.
        throw;
    }
}

QByteArray encodeSP(
    const QString &path, const std::stop_token &stop, const ProgressHandler &progress, int threads)
{
    AudioDecoder decoder(path, sampleRate, threads);
    // Grows with what is really decoded: a forged length must not ask for all memory.
    QByteArray bytes;
    decode(decoder, stop, progress, [&bytes](std::span<const qint16> block) {
        const qsizetype end = bytes.size();
        // Makes room at the end and converts straight into it: a block of 4096 samples adds 8192
        // bytes.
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
    // The conversion has reported up to 0.1 by now, and nothing more is reported from here. In an
    // album the meter gets its 1 once this function has returned.
    AtracEncoder::run(wave, track, mode, stop);

    // The folder goes with both files when the function returns, so the result has to be in memory
    // before that.
    const QByteArray bytes = readWhole(track, QFileInfo(track).size());
    const int frameSize = AtracEncoder::frameSize(mode);
    // With 96 bytes to a frame, 9,600 bytes are 100 frames, while 9,650 leave 50 over and are
    // refused. This catches output that was cut off although the encoder reported success.
    if (bytes.isEmpty() || bytes.size() % frameSize != 0) {
        throw NetMDError::audioConversion(
            TransferAudioConverterTexts::tr("Der %1-Encoder lieferte keine vollständigen ATRAC3-Frames.")
                .arg(shortName(mode)));
    }
    logLP4(mode,
        u"ATRAC3-LP4-Datei erzeugt · %1 Bytes · %2 Frames"_s.arg(bytes.size()).arg(bytes.size() / frameSize));
    return bytes;
}

void requireEncoder(TransferTargetMode mode)
{
    // SP is made by the decoder alone and needs no external program.
    if (mode != TransferTargetMode::SpStereo)
        AtracEncoder::requireProgram(mode);
}

} // namespace Orvane::TransferAudioConverter
