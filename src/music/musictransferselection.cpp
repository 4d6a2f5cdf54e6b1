/*
 * Collects what a transfer to disc needs from the library: the tracks of an album, their files,
 * and the texts and cover for a label. albumTracks reads an album page by page;
 * makeTransferSelection turns such a list, or any other, into paths and label texts. A text goes
 * on the label only when the tracks agree on it. A missing source or an empty album ends the work
 * with a MediaLibraryError, so no partial selection is returned.
 */
#include "musictransferselection.h"

#include "library/medialibraryrepository.h"

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// The text that the function gives for all tracks which have one; empty when they differ.
template <class Function>
QString commonText(const std::vector<MediaTrack> &tracks, Function textOf)
{
    QString common;
    for (const MediaTrack &track : tracks) {
        const QString text = textOf(track);
        // Tracks without a text have no say: "1999", "", "1999" gives "1999", while "1999", "2001"
        // gives nothing.
        if (text.isEmpty() || text == common)
            continue;
        if (!common.isEmpty())
            return {};
        common = text;
    }
    return common;
}

QString numberText(std::optional<int> number) { return number ? QString::number(*number) : QString(); }

QString commonAlbumTitle(const std::vector<MediaTrack> &tracks)
{
    // Stricter than commonText: a track without an album counts as different, so "A" and "" have
    // no common title. front() is reached only when there is a track.
    const auto isOfSameAlbum = [&](const MediaTrack &track) { return track.album == tracks.front().album; };
    return !tracks.empty() && std::ranges::all_of(tracks, isOfSameAlbum) ? tracks.front().album : QString();
}

} // namespace

std::vector<MediaTrack> albumTracks(MediaLibraryRepository &library, const QString &albumKey)
{
    constexpr qint64 pageSize = 500;
    std::vector<MediaTrack> tracks;
    for (;;) {
        // The last track read marks where the next page begins; the first page has no such mark.
        const auto last = tracks.empty() ? std::nullopt : std::optional(tracks.back());
        const std::vector<MediaTrack> page
            = library.fetchTracks({ .albumKey = albumKey }, MediaTrackSort::Album, last, pageSize);
        tracks.insert(tracks.end(), page.begin(), page.end());
        // A full page may have a successor. An album of exactly 500 tracks takes a second fetch,
        // which brings none and ends the loop.
        if (qint64(page.size()) == pageSize)
            continue;
        if (tracks.empty())
            throw MediaLibraryError(QCoreApplication::translate(
                "MusicLibraryStore", "Dieses Album enthält keine verfügbaren Tracks."));
        return tracks;
    }
}

QString TrackFolders::file(const MediaTrack &track)
{
    auto folder = m_folders.constFind(track.sourceID);
    if (folder == m_folders.cend()) {
        const std::optional<MediaSource> source = m_library.source(track.sourceID);
        if (!source)
            throw MediaLibraryError(
                tr("Die Musikquelle für %1 ist nicht mehr verfügbar.").arg(track.title));
        // insert() returns the new entry's position, so found and new folders are used alike
        // below. A missing source throws before this and leaves no entry.
        folder = m_folders.insert(track.sourceID, m_library.resolvedFolder(*source));
    }
    return *folder + u'/' + track.relativePath;
}

MusicTransferSelection makeTransferSelection(
    MediaLibraryRepository &library, const std::vector<MediaTrack> &tracks, const QString &title)
{
    MusicTransferSelection selection;
    TrackFolders folders(library);
    // The files keep the order of the tracks.
    for (const MediaTrack &track : tracks)
        selection.files << folders.file(track);
    selection.suggestedDiscTitle = title.isEmpty() ? commonAlbumTitle(tracks) : title;

    TransferLabelContext &label = selection.labelContext;
    label.title = selection.suggestedDiscTitle;
    // The choice between album artist and artist is made for each track on its own, before the
    // texts are compared.
    label.artist = commonText(tracks, [](const MediaTrack &track) {
        return track.albumArtist.isEmpty() ? track.artist : track.albumArtist;
    });
    label.year = commonText(tracks, [](const MediaTrack &track) { return numberText(track.year); });
    label.discNumber = commonText(tracks, [](const MediaTrack &track) { return numberText(track.discNumber); });
    // The first track with a cover provides it; the others need not have the same one.
    const auto withCover
        = std::ranges::find_if(tracks, [](const MediaTrack &track) { return !track.artwork.isEmpty(); });
    if (withCover != tracks.end())
        label.artworkData = library.artwork(withCover->artwork);
    return selection;
}

} // namespace Orvane
