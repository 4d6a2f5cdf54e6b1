/*
 * Rips a CD's tracks to FLAC files from an order that is fixed when the job is made. prepare() has
 * to run before rip(), since it finds out which signs the disk takes and sets the target folder
 * that the track paths are built from. For each track, rip() waits for the drive, streams samples
 * from the reader into the encoder, and finishes the file only when the length agrees with the
 * disc's table of contents. Most drive errors are turned into CDRipperError on the way out.
 */
#include "ripjob.h"

#include "audio/cdrippererror.h"
#include "base/files.h"
#include "base/formats.h"
#include "base/strictvalues.h"
#include "logging/logging.h"

#include <QFileInfo>

#include <algorithm>
#include <cmath>

namespace Orvane {

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

namespace {

constexpr int framesPerChunk = 32768;
constexpr int readinessChecks = 5;
constexpr auto readinessPause = 400ms;
// In seconds: one CD sector, which is 588 frames at 44.1 kHz.
constexpr double longestDeviation = 1.0 / 75;

void logDetail(const CDAudioTrack &track, const QString &text)
{
    logLine(AppLogger::cdRipper(), BetaLogCategory::CDRipper, u"Track %1 · "_s.arg(track.number) + text,
        BetaLoggingLevel::ReproduceProblem);
}

// What the drive says, in the ripper's words.
[[noreturn]] void throwForRipper(const NativeCDSectorReaderError &error, const CDAudioTrack &track)
{
    // Other kinds, DiscChanged among them, pass through unchanged, so callers have to expect both
    // error types.
    switch (error.kind()) {
    case NativeCDSectorReaderError::NoMedium:
        throw CDRipperError::discEjected();
    case NativeCDSectorReaderError::CommandFailed:
    case NativeCDSectorReaderError::CommandRefused:
    case NativeCDSectorReaderError::ShortRead:
        logError(AppLogger::cdRipper(), { BetaLogCategory::Errors },
            u"Track %1 nicht lesbar · "_s.arg(track.number) + error.technicalDetail());
        throw CDRipperError::unreadableTrack(track.number);
    default:
        throw error;
    }
}

} // namespace

// The reader is built from m_order.disc, as the parameter has been moved from by then. This relies
// on m_order being declared before m_reader.
RipJob::RipJob(Scsi &scsi, RipOrder order)
    : m_scsi(scsi)
    , m_order(std::move(order))
    , m_reader(scsi, m_order.disc)
{
}

void RipJob::requireDestination() const
{
    if (!QFileInfo(m_order.destination).isWritable())
        throw CDRipperError::destinationUnavailable();
}

// Needs at least one track in the order, because the first one is used to test the drive.
void RipJob::requireReady(const std::stop_token &stop)
{
    requireDestination();
    try {
        waitUntilReadable(m_order.tracks.front(), stop);
    } catch (const CDRipperError &error) {
        // Before the rip has begun, a missing disc means that there is no audio CD, not that one
        // was taken out.
        if (error.kind() == CDRipperError::DiscEjected)
            throw CDRipperError::noAudioCD();
        throw;
    }
}

RipLayout RipJob::prepare()
{
    requireDestination();
    // The test makes a folder in the destination, so it comes after the check that this can be
    // written to.
    m_signs = signsFor(m_order.destination);
    const RipLayout layout
        = ripLayout(m_order.destination, albumOf(m_order.disc, m_order.metadata), m_order.metadata, m_signs);
    createFolder(layout.targetFolder);
    // Set only once the folder exists; createFolder() leaves by an exception when it fails.
    m_targetFolder = layout.targetFolder;
    return layout;
}

QString RipJob::title(const CDAudioTrack &track) const { return titleOf(track, m_order.metadata).title; }

FLACMetadata RipJob::tags(const CDAudioTrack &track) const
{
    // Takes the first candidate that has a value. With no edited total, a release of 12 tracks and
    // a disc of 14, the track total is 12; without a release it is 14.
    const auto firstNumber = [](std::initializer_list<std::optional<qint64>> candidates, qint64 fallback) {
        const auto found = std::ranges::find_if(candidates, &std::optional<qint64>::has_value);
        return found == candidates.end() ? fallback : **found;
    };
    // Stands in for a track that wasn't edited, so the fields below can be read without a null
    // check.
    const MetadataEditorTrack none;
    const MetadataEditorTrack *edited = m_order.metadata ? m_order.metadata->cdTrack(track.number) : nullptr;
    const MetadataEditorTrack &fields = edited ? *edited : none;
    const RipAlbum album = albumOf(m_order.disc, m_order.metadata);
    const TrackTitle names = titleOf(track, m_order.metadata);

    FLACMetadata tags;
    tags.title = names.title;
    tags.artist = names.artist;
    tags.album = album.title;
    tags.albumArtist = album.artist;
    tags.year = album.year;
    tags.isCompilation = album.isCompilation;
    tags.trackNumber = track.number;

    std::optional<qint64> releaseTracks;
    std::optional<qint64> releaseDiscs;
    MetadataEditorAlbumFields albumFields;
    if (m_order.metadata) {
        albumFields = m_order.metadata->albumFields;
        tags.coverArtwork = m_order.metadata->coverArtwork;
        if (const std::optional<MusicBrainzRelease> &release = m_order.metadata->musicBrainzRelease) {
            releaseTracks = release->trackCount;
            releaseDiscs = release->discTotal;
            tags.date = release->date;
            tags.releaseID = release->id;
            tags.label = release->label;
            tags.country = release->country;
            tags.releaseType = release->releaseType;
            tags.edition = release->edition;
        }
    }
    tags.trackTotal = firstNumber(
        { parseSignedInteger(fields.trackTotal), releaseTracks }, qint64(m_order.disc.tracks.size()));
    tags.discNumber = firstNumber(
        { parseSignedInteger(fields.discNumber), parseSignedInteger(albumFields.discNumber) }, 1);
    // The track's own field goes before the album's, and both before the release; with none of
    // them the disc counts as the only one.
    tags.discTotal = firstNumber({ parseSignedInteger(fields.discTotal),
                                     parseSignedInteger(albumFields.discTotal), releaseDiscs },
        1);
    return tags;
}

// Returns when the track can be inspected and throws after the last failed check. A stop is
// noticed before each check, so it doesn't have to wait for all five.
void RipJob::waitUntilReadable(const CDAudioTrack &track, const std::stop_token &stop)
{
    for (int check = 1;; ++check) {
        throwIfStopped(stop);
        try {
            m_reader.inspect(track, stop);
            return;
        } catch (const NativeCDSectorReaderError &error) {
            // Waiting doesn't bring the right disc back.
            const auto kind = error.kind();
            if (kind == NativeCDSectorReaderError::DiscChanged || check == readinessChecks)
                throwForRipper(error, track);
        } catch (const Error &) {
            if (check == readinessChecks) {
                // The drive gave no reason of its own, so the volume's path decides: if it is
                // still there, the drive is only busy, else the disc is out.
                throw QFileInfo::exists(m_order.disc.volumePath) ? CDRipperError::driveTemporarilyUnavailable()
                                                                 : CDRipperError::discEjected();
            }
        }
        m_scsi.sleep(readinessPause, stop);
    }
}

QString RipJob::rip(const CDAudioTrack &track, std::atomic<double> &fraction, const std::stop_token &stop)
{
    // Done for every track, not just the first, as the disc may be taken out between two of them.
    waitUntilReadable(track, stop);
    const QString path = ripTrackPath(m_targetFolder, track.number, title(track), m_signs);
    const FLACCompression compression = m_order.compression;
    logDetail(track, u"Trackquelle · "_s + track.sourceContainer + u'/' + track.sourceCompression);
    logDetail(track, u"CDDA Read gestartet · 44,1 kHz · 16 Bit · Stereo · signed integer · ohne Resampling"_s);
    logDetail(track,
        compression.isAdvanced
            ? u"FLAC-Encoding gestartet · libFLAC · Kompressionsstufe %1"_s.arg(compression.level)
            : u"FLAC-Encoding gestartet · Standardencoder"_s);

    FLACEncoder encoder(path, tags(track), compression);
    qint64 encoded = 0;
    const auto encode = [&](std::span<const char> samples) {
        // Throwing from here is how a stop gets out of a running read: the exception passes
        // through the reader, and finish() is never reached.
        throwIfStopped(stop);
        encoder.write(samples);
        // A frame is two channels of 16 bits, so 4 bytes: 131072 bytes are 32768 frames.
        encoded += qint64(samples.size() / 4);
        // The lower bound avoids dividing by zero for a track without frames, the upper one keeps
        // surplus samples from showing more than 1.
        fraction = std::min(1.0, double(encoded) / double(std::max<qint64>(1, track.frameCount)));
    };
    const auto tellFailure = [&](int attempt, int sector, const NativeCDSectorReaderError &error) {
        logDetail(track,
            u"Sektor %1 · Versuch %2 · "_s.arg(sector).arg(attempt) + error.description());
    };
    qint64 frames = 0;
    try {
        frames = m_reader.read(track, framesPerChunk, encode, stop, tellFailure);
    } catch (const NativeCDSectorReaderError &error) {
        throwForRipper(error, track);
    }

    // The frame count must match exactly and the duration within one sector: 180.00 seconds read
    // against 180.02 listed is 0.02 off, more than 0.0133, and fails. Written as a negated
    // comparison, the test also refuses a duration that isn't a number.
    const double seconds = double(frames) / framesPerSecond;
    logDetail(track, u"PCM gelesen · %1 Frames"_s.arg(frames));
    // Before the file gets its name.
    if (frames != track.frameCount || !(std::abs(seconds - track.durationSeconds) <= longestDeviation))
        throw CDRipperError::flacEncoding(tr("Die gerippte Tracklänge weicht von der CD-TOC ab."));
    encoder.finish();
    logDetail(track, u"FLAC-Encoding beendet · Dauer "_s + DurationFormatter::string(seconds));
    return path;
}

} // namespace Orvane
