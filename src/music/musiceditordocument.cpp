/*
 * Builds the tag editor's document for one album from the library's records and from the tags in
 * its FLAC files. The tracks come first, each with values from the index plus totals and comment
 * from the file where it has them. The fields for the whole album are derived afterwards, since
 * the shared comment is taken from the finished tracks.
 */
#include "musiceditordocument.h"

#include "musictransferselection.h"

#include "audio/flactagwriter.h"
#include "base/files.h"
#include "library/medialibraryrepository.h"

#include <QFileInfo>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

QString numberText(std::optional<int> number, const QString &fallback = {})
{
    return number ? QString::number(*number) : fallback;
}

// "FLAC", "M4A · aac"
QString formatText(const MediaTrack &track)
{
    // The codec is added only when it says more than the suffix. Case and a leading dot are
    // ignored, so "flac" and ".flac" both add nothing to "FLAC".
    const QString extension = QFileInfo(track.fileName).suffix().toUpper();
    return track.codec.isEmpty() || track.codec.toUpper() == extension || track.codec.toUpper() == u'.' + extension
        ? extension
        : extension + u" · "_s + track.codec;
}

QMap<QString, QString> flacTags(const QString &path)
{
    // Decided by the suffix alone, in any case. An empty map makes the caller fall back to its own
    // values.
    if (QFileInfo(path).suffix().toLower() != u"flac")
        return {};
    try {
        return FLACTagWriter::fields(path);
    } catch (const FileError &) {
        // Its values in the index can still be edited.
        return {};
    }
}

// The only text among them; empty when there are none or several.
QString onlyComment(const std::vector<MetadataEditorTrack> &tracks)
{
    // Tracks without a comment don't count: "A", "", "A" gives "A", but "A", "B" gives nothing.
    QString only;
    for (const MetadataEditorTrack &track : tracks) {
        if (track.comment.isEmpty() || track.comment == only)
            continue;
        if (!only.isEmpty())
            return {};
        only = track.comment;
    }
    return only;
}

} // namespace

MetadataEditorDocument makeEditorDocument(MediaLibraryRepository &library, const MediaAlbum &album)
{
    const std::vector<MediaTrack> tracks = albumTracks(library, album.key);

    // A track without a disc number belongs to disc 1. Tracks on discs 1, 1 and 3 give a total of
    // 3, with two tracks counted for disc 1.
    int discTotal = 1;
    QHash<int, int> tracksOfDisc;
    for (const MediaTrack &track : tracks) {
        discTotal = std::max(discTotal, track.discNumber.value_or(1));
        ++tracksOfDisc[track.discNumber.value_or(1)];
    }

    MetadataEditorDocument document { .sourceKind = MetadataEditorSourceKind::MusicLibrary,
        .sourceTitle = album.title };
    TrackFolders folders(library);
    for (const MediaTrack &track : tracks) {
        const QString path = folders.file(track);
        const QMap<QString, QString> tags = flacTags(path);
        // The counted totals step in only when the tag is missing: twelve tracks on a disc and no
        // TRACKTOTAL give "12". A tag that is there but empty stays empty.
        document.tracks.push_back({ .id = track.id,
            .libraryTrackID = track.id,
            .sourcePath = path,
            .format = formatText(track),
            .durationSeconds = track.durationSeconds,
            .title = track.title,
            .artist = track.artist,
            .trackNumber = numberText(track.trackNumber),
            .trackTotal = tags.value(
                u"TRACKTOTAL"_s, QString::number(tracksOfDisc.value(track.discNumber.value_or(1)))),
            .discNumber = numberText(track.discNumber, u"1"_s),
            .discTotal = tags.value(u"DISCTOTAL"_s, QString::number(discTotal)),
            .comment = tags.value(u"COMMENT"_s) });
    }

    const MediaAlbumDetails details = library.albumDetails(album);
    document.sourceDescription = details.storageDescription;
    document.coverArtwork = coverArtworkOf(details.artworkData);
    // The first genre found stands for the album, even if later tracks have another one.
    const auto withGenre
        = std::ranges::find_if(tracks, [](const MediaTrack &track) { return !track.genre.isEmpty(); });
    // Taking the front track needs at least one, so an album without tracks must have thrown
    // before this point.
    document.albumFields = { .album = album.title,
        .albumArtist = album.albumArtist,
        .year = numberText(album.year),
        .genre = withGenre == tracks.end() ? QString() : withGenre->genre,
        .discNumber = numberText(tracks.front().discNumber, u"1"_s),
        .discTotal = QString::number(discTotal),
        .compilation = details.isCompilation,
        .comment = onlyComment(document.tracks) };
    return document;
}

} // namespace Orvane
