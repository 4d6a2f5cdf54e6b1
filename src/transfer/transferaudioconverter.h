#pragma once

#include "base/error.h"
#include "transfermodels.h"

#include <QList>

#include <functional>
#include <stop_token>
#include <vector>

// Checks audio files and prepares them for the recorder. All functions block, throw Cancelled when they are
// asked to stop, and an Error when a file or the encoder fails.
namespace Orvane::TransferAudioConverter {

// Called with 0 to 1, often, by the thread that does the work.
using ProgressHandler = std::function<void(double)>;

struct TransferAudioValidationResult
{
    // At 44.1 kHz.
    qint64 decodedFrames = 0;
    qint64 sourceFramesRead = 0;
    qint64 expectedSourceFrames = 0;

    double seconds() const { return decodedFrames / 44'100.0; }
};

// Decodes the whole file and keeps nothing. A file that ends too early is an error.
TransferAudioValidationResult validateFileToEnd(
    const QString &path, const std::stop_token &stop, const ProgressHandler &progress = {});

// The same, with lines in the transfer's log.
TransferAudioValidationResult validateSource(const QString &path, int trackNumber, const QString &codec, const std::stop_token &stop,
    const ProgressHandler &progress = {});

// 16-bit stereo samples at 44.1 kHz, high byte first.
QByteArray encodeSP(
    const QString &path, const std::stop_token &stop, const ProgressHandler &progress = {}, int threads = 1);

// The encoder's frames, for LP2 and LP4.
QByteArray encodeMDLP(const QString &path, TransferTargetMode mode, const std::stop_token &stop,
    const ProgressHandler &progress = {});

// Throws when the mode needs an encoder that is not installed. To be asked before any other work.
void requireEncoder(TransferTargetMode mode);

// A track of an album failed; the description is that of the failure itself.
class TrackError : public ErrorType<TrackError>
{
public:
    TrackError(int index, const QString &description)
        : ErrorType(description)
        , trackIndex(index)
    {
    }

    int trackIndex;
};

struct AlbumProgress
{
    // The first track that is not finished yet, from 0; several are worked on at once.
    int trackIndex = 0;
    // Of the album's playing time.
    double fraction = 0;
};

// Called from worker threads, one call at a time, a few times a second at most.
using AlbumProgressHandler = std::function<void(const AlbumProgress &)>;

// Whole albums, on all of the machine's cores. Both throw a TrackError for the first failure.
// Returns the tracks' real lengths in seconds.
std::vector<double> validateSources(
    const QList<TransferTrack> &tracks, const std::stop_token &stop, const AlbumProgressHandler &progress);
// One result for each track, in order. Move them on: they may hold hundreds of megabytes.
std::vector<QByteArray> encode(const QList<TransferTrack> &tracks, TransferTargetMode mode,
    const std::stop_token &stop, const AlbumProgressHandler &progress);
// The room that encode() takes in the folder for temporary files, at most.
qint64 temporaryBytes(const QList<TransferTrack> &tracks, TransferTargetMode mode);

} // namespace Orvane::TransferAudioConverter
