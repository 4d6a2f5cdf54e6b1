/*
 * Builds the editable draft of a disc from a stored record or a recorder's reading, and merges a
 * finished edit into a newer state of the same disc. Group names are held twice, as a list and as
 * the text the user edits; setGroups() sets both together, so that a later difference shows an
 * edit. Tracks are matched by number when a recorder reads the disc again, and by comparison of
 * whole lists when edits are merged.
 */
#include "discdraft.h"

#include "base/newid.h"

#include "netmddiscinfo.h"

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

RecordingMode mode(const NetMDTrackEncoding &encoding)
{
    switch (encoding.kind) {
    case NetMDTrackEncoding::SpStereo:
    case NetMDTrackEncoding::SpMono:
        return RecordingMode::Sp;
    case NetMDTrackEncoding::Lp2:
        return RecordingMode::Lp2;
    case NetMDTrackEncoding::Lp4:
        return RecordingMode::Lp4;
    case NetMDTrackEncoding::Unknown:
        break;
    }
    return RecordingMode::Unknown;
}

// Unknown for an empty list as well as for mixed modes: SP, SP gives SP, but SP, LP2 gives
// Unknown.
RecordingMode commonMode(const std::vector<TrackDraft> &tracks)
{
    const auto differs
        = [&](const TrackDraft &track) { return track.recordingMode != tracks.front().recordingMode; };
    if (tracks.empty() || std::ranges::any_of(tracks, differs))
        return RecordingMode::Unknown;
    return tracks.front().recordingMode;
}

} // namespace

DiscDraft::DiscDraft()
    : id(newID())
{
}

DiscDraft::DiscDraft(const MiniDisc &disc, std::vector<MDTrack> tracks, QByteArray artwork)
    : MiniDiscEntry(disc)
    , id(newID())
    , recordID(disc.id)
    , artworkData(std::move(artwork))
    , tracks(std::move(tracks))
{
    setGroups(disc.groups);
}

void DiscDraft::setGroups(const QStringList &names)
{
    m_groups = names;
    groupsText = names.join(u", "_s);
}

QStringList DiscDraft::normalizedGroups() const
{
    // Splitting would cut a stored name such as "Rock, Pop" in two, so the list is used while the
    // text still matches it. An edited "A, ,B" gives A and B.
    const bool isUnedited = groupsText == m_groups.join(u", "_s);
    QStringList names;
    for (const QString &name : isUnedited ? m_groups : groupsText.split(u',')) {
        if (const QString trimmed = name.trimmed(); !trimmed.isEmpty())
            names << trimmed;
    }
    return names;
}

void DiscDraft::normalizeTrackNumbers()
{
    qint64 number = 0;
    for (TrackDraft &track : tracks)
        track.trackNumber = ++number;
}

void DiscDraft::forgetMusic()
{
    discTitle.clear();
    artist.clear();
    album.clear();
    year.reset();
    genre.clear();
    artworkData.clear();
    tracks.clear();
    setGroups({});
}

void DiscDraft::takeContents(const NetMDDiscInfo &disc)
{
    discTitle = disc.title;
    QStringList names;
    for (const NetMDGroupInfo &group : disc.groups)
        names << group.name;
    setGroups(names);

    // Taken out first, so that tracks the recorder no longer reports drop out.
    std::vector<TrackDraft> known = std::exchange(tracks, {});
    for (const NetMDTrackInfo &read : disc.tracks) {
        TrackDraft track;
        const auto same = std::ranges::find(known, qint64(read.number), &TrackDraft::trackNumber);
        if (same != known.end()) {
            // The whole track is copied; the lines after the branch then overwrite what the
            // recorder knows.
            track = *same;
            // An id belongs to one track, should a number be there twice.
            known.erase(same);
        } else {
            track.id = newID();
        }
        track.trackNumber = read.number;
        track.title = read.title;
        track.durationSeconds = read.durationSeconds;
        track.recordingMode = mode(read.encoding);
        track.groupName = read.groupName.value_or(QString());
        tracks.push_back(track);
    }
    recordingMode = commonMode(tracks);
}

bool DiscDraft::takeEdits(const DiscDraft &edited, const DiscDraft &original)
{
    // A field the user left alone keeps this draft's value, even where that has changed since the
    // original was made.
    const auto take = [&](auto field) {
        if (edited.*field != original.*field)
            this->*field = edited.*field;
    };
    take(&DiscDraft::mdNumber);
    take(&DiscDraft::discTitle);
    take(&DiscDraft::artist);
    take(&DiscDraft::album);
    take(&DiscDraft::year);
    take(&DiscDraft::genre);
    take(&DiscDraft::discColor);
    take(&DiscDraft::manufacturer);
    take(&DiscDraft::discType);
    take(&DiscDraft::recordingMode);
    take(&DiscDraft::notes);
    take(&DiscDraft::artworkData);
    // m_groups stays as it is, so normalizedGroups() splits a text that differs from it.
    take(&DiscDraft::groupsText);

    // Tracks are taken as a whole list or not at all; single tracks are not merged.
    if (tracks == original.tracks) {
        tracks = edited.tracks;
        return true;
    }
    // Saving numbers the tracks, which is no edit.
    DiscDraft numbered = original;
    // Original numbers 1 and 3 become 1 and 2 here, so edited tracks with just that difference
    // don't count as lost edits.
    numbered.normalizeTrackNumbers();
    return edited.tracks == numbered.tracks;
}

} // namespace Orvane
