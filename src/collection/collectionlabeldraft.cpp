/*
 * Turns a disc of the collection, its tracks and its artwork into the draft of a label set. The
 * tracks are sorted first, since the titles and the durations are written as two parallel lists in
 * that order. Missing values become empty texts, and only the suggested name gets a substitute.
 * The functions keep no state and work on their own copy of the tracks.
 */
#include "collectionlabeldraft.h"

#include "base/textorder.h"

#include <QCoreApplication>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Equal track numbers are ordered by title; tracks equal in both keep the order they came in,
// because the sort is stable.
bool standsBefore(const MDTrack &left, const MDTrack &right)
{
    if (left.trackNumber != right.trackNumber)
        return left.trackNumber < right.trackNumber;
    return TextOrder::isLess(left.title, right.title);
}

// The disc's own artist, or the one that all its tracks share.
QString artistOf(const MiniDisc &disc, const std::vector<MDTrack> &tracks)
{
    if (const QString artist = disc.artist.trimmed(); !artist.isEmpty())
        return artist;
    QStringList artists;
    for (const MDTrack &track : tracks)
        artists << track.artist.trimmed();
    // Tracks without an artist don't count against a shared one: "A", "", "A" gives "A", while
    // "A", "B" gives an empty text.
    artists.removeAll(QString());
    artists.removeDuplicates();
    return artists.size() == 1 ? artists.first() : QString();
}

} // namespace

LabelSetWorkflowDraft makeCollectionLabelDraft(
    const MiniDisc &disc, std::vector<MDTrack> tracks, const QByteArray &artwork)
{
    std::ranges::stable_sort(tracks, standsBefore);

    QStringList titles;
    std::vector<double> durations;
    for (const MDTrack &track : tracks) {
        // The title goes in last, so a "%1" within it is left as it is. Track 3 without a title
        // becomes "3.", as the outer trimming takes the space.
        titles << u"%1. %2"_s.arg(track.trackNumber).arg(track.title.trimmed()).trimmed();
        durations.push_back(track.durationSeconds);
    }

    LabelSetWorkflowDraft draft;
    draft.sourceReference = u"collection:"_s + disc.id;
    MiniDiscLabelSetMetadata &metadata = draft.metadata;
    metadata.title = disc.discTitle.trimmed();
    metadata.artist = artistOf(disc, tracks);
    metadata.year = disc.year ? QString::number(*disc.year) : QString();
    metadata.notes = disc.notes;
    metadata.trackCount = QString::number(tracks.size());
    metadata.discNumber = disc.mdNumber;
    metadata.mode = disc.recordingMode == RecordingMode::Unknown ? QString() : rawValue(disc.recordingMode);
    metadata.coverData = artwork;
    metadata.trackTitles = titles;
    metadata.trackDurationsSeconds = durations;
    metadata.groups = disc.groups;
    metadata.sourceReference = draft.sourceReference;
    draft.suggestedName = metadata.title.isEmpty()
        ? QCoreApplication::translate("CollectionLabelDraft", "Unbenannte MiniDisc")
        : metadata.title;
    return draft;
}

} // namespace Orvane
