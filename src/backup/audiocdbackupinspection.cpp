/*
 * Answers what a disc is called and which id it has, from the MusicBrainz release where there is
 * one and else from the disc itself. Nothing is cached: each answer is worked out from the public
 * fields as they are at the call.
 */
#include "audiocdbackupinspection.h"

#include "base/sha256.h"

#include <QCoreApplication>
#include <QStringList>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

struct AudioCDBackupInspectionTexts
{
    Q_DECLARE_TR_FUNCTIONS(AudioCDBackupInspection)
};

// Blank candidates count as missing. Artist and album end their lists with a fixed text, so they
// come out filled.
QString firstText(std::initializer_list<QString> candidates)
{
    for (const QString &candidate : candidates) {
        if (const QString text = candidate.trimmed(); !text.isEmpty())
            return text;
    }
    return {};
}

} // namespace

double AudioCDBackupInspection::seconds() const { return playingSeconds(disc.tracks); }

QString AudioCDBackupInspection::artist() const
{
    return firstText({ release ? release->albumArtist : QString(), disc.albumArtist,
        AudioCDBackupInspectionTexts::tr("Unbekannter Interpret") });
}

QString AudioCDBackupInspection::album() const
{
    return firstText({ release ? release->title : QString(), disc.albumTitle,
        AudioCDBackupInspectionTexts::tr("Unbekanntes Album") });
}

std::optional<qint64> AudioCDBackupInspection::year() const
{
    if (release && release->year)
        return release->year;
    return disc.year ? std::optional<qint64>(*disc.year) : std::nullopt;
}

QString AudioCDBackupInspection::barcode() const
{
    return release ? release->barcode.value_or(QString()).trimmed() : QString();
}

// Two tracks of 15000 and 20000 frames are hashed as "1:15000|2:20000". The id becomes part of the
// backup's folder name, so another format would no longer find existing backups.
QString AudioCDBackupInspection::stableDiscID() const
{
    if (discReference)
        return discReference->discID;
    std::vector<CDAudioTrack> tracks = disc.tracks;
    // Makes the id independent of the order in which the tracks are listed.
    std::ranges::stable_sort(tracks, {}, &CDAudioTrack::number);
    QStringList lengths;
    for (const CDAudioTrack &track : tracks)
        lengths << u"%1:%2"_s.arg(track.number).arg(track.frameCount);
    return u"toc-"_s + sha256(lengths.join(u'|').toUtf8()).first(16);
}

std::optional<AudioCDBackupInspection::TrackTexts> AudioCDBackupInspection::trackMetadata(int number) const
{
    const auto find = [number](const auto &tracks) -> std::optional<TrackTexts> {
        const auto track
            = std::ranges::find_if(tracks, [number](const auto &entry) { return entry.number == number; });
        if (track == tracks.end())
            return std::nullopt;
        return TrackTexts { track->title, track->artist };
    };
    // A track in the release wins as a whole; an empty title there isn't filled from the disc.
    const std::optional<TrackTexts> ofRelease = release ? find(release->tracks) : std::nullopt;
    return ofRelease ? ofRelease : find(disc.tracks);
}

} // namespace Orvane
