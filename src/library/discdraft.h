#pragma once

#include "minidisc.h"

namespace Orvane {

struct NetMDDiscInfo;

using TrackDraft = MDTrack;

// A disc while it is edited. Nothing of it is stored until it is saved.
struct DiscDraft : MiniDiscEntry
{
    // A new disc.
    DiscDraft();
    // A stored one.
    DiscDraft(const MiniDisc &disc, std::vector<MDTrack> tracks, QByteArray artwork);

    // The group names as they are to be stored.
    QStringList normalizedGroups() const;
    void setGroups(const QStringList &names);

    // 1, 2, 3 … in the list's order.
    void normalizeTrackNumbers();

    // All that is about the music. What is about the disc itself stays: number, colour, type, maker and notes.
    void forgetMusic();

    // Title, groups, tracks and mode as the recorder read them. A track that was there under the same number
    // keeps its id and what a recorder doesn't know.
    void takeContents(const NetMDDiscInfo &disc);

    // What the user changed since the editing began; all else stays. So do tracks that aren't the original's any
    // more: the disc was recorded anew meanwhile. False when edits of the tracks are lost by that.
    bool takeEdits(const DiscDraft &edited, const DiscDraft &original);

    bool operator==(const DiscDraft &) const = default;

    // Tells one editing from another, also of the same disc.
    QString id;
    // The stored disc that is edited; empty for a new one.
    QString recordID;
    // Empty without a cover.
    QByteArray artworkData;
    // Separated by commas, as the user edits them.
    QString groupsText;
    std::vector<TrackDraft> tracks;

private:
    // The names that groupsText was made from: one with a comma in it stays whole while the text is unedited.
    QStringList m_groups;
};

} // namespace Orvane
