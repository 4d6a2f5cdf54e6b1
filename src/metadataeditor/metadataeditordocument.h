#pragma once

#include "audio/audiocd.h"
#include "audio/flacmetadata.h"
#include "musicbrainz/musicbrainzrecords.h"

#include <QtQml/qqmlregistration.h>

// What the tag editor is given to edit, and what it hands back.
namespace Orvane {

enum class MetadataEditorSourceKind { AudioCD, MusicLibrary };

// "Audio-CD" or "Musikbibliothek", in the user's language.
QString displayName(MetadataEditorSourceKind kind);

// Numbers are texts, exactly as typed.
struct MetadataEditorAlbumFields
{
    Q_GADGET
    QML_VALUE_TYPE(metadataEditorAlbumFields)
    Q_PROPERTY(QString album MEMBER album)
    Q_PROPERTY(QString albumArtist MEMBER albumArtist)
    Q_PROPERTY(QString year MEMBER year)
    Q_PROPERTY(QString genre MEMBER genre)
    Q_PROPERTY(QString discNumber MEMBER discNumber)
    Q_PROPERTY(QString discTotal MEMBER discTotal)
    Q_PROPERTY(bool compilation MEMBER compilation)
    Q_PROPERTY(QString comment MEMBER comment)

public:
    QString album;
    QString albumArtist;
    QString year;
    QString genre;
    QString discNumber;
    QString discTotal;
    bool compilation = false;
    // Stands in for a track's empty comment when files are written.
    QString comment;

    bool operator==(const MetadataEditorAlbumFields &) const = default;
};

struct MetadataEditorTrack
{
    Q_GADGET
    QML_VALUE_TYPE(metadataEditorTrack)
    Q_PROPERTY(QString sourcePath MEMBER sourcePath)
    Q_PROPERTY(QString format MEMBER format)
    Q_PROPERTY(double durationSeconds MEMBER durationSeconds)
    Q_PROPERTY(QString title MEMBER title)
    Q_PROPERTY(QString artist MEMBER artist)
    Q_PROPERTY(QString trackNumber MEMBER trackNumber)
    Q_PROPERTY(QString trackTotal MEMBER trackTotal)
    Q_PROPERTY(QString discNumber MEMBER discNumber)
    Q_PROPERTY(QString discTotal MEMBER discTotal)
    Q_PROPERTY(QString comment MEMBER comment)
    Q_PROPERTY(bool isWritable READ isWritable)

public:
    QString id;
    // The indexed file's record; empty for a track of a CD.
    QString libraryTrackID;
    // Absent for a file.
    std::optional<int> cdTrackNumber;
    // Empty for a track of a CD.
    QString sourcePath;
    // "FLAC", "MP3" …; "CDDA" for a track of a CD.
    QString format;
    double durationSeconds = 0;
    QString title;
    QString artist;
    QString trackNumber;
    QString trackTotal;
    QString discNumber;
    QString discTotal;
    QString comment;

    // Tracks of a CD take every value, files only when their name says FLAC.
    bool isWritable() const;

    bool operator==(const MetadataEditorTrack &) const = default;
};

struct MetadataEditorDocument
{
    MetadataEditorSourceKind sourceKind = MetadataEditorSourceKind::MusicLibrary;
    QString sourceTitle;
    QString sourceDescription;
    // Absent for an album of files.
    std::optional<AudioCDInfo> audioCD;
    // Releases already found for the source.
    std::vector<MusicBrainzRelease> initialSuggestions;
    // Which of them to select; may be empty.
    QString initialSelectedReleaseID;
    MetadataEditorAlbumFields albumFields;
    std::vector<MetadataEditorTrack> tracks;
    std::optional<FLACCoverArtwork> coverArtwork;
    // The release that the values were last taken from.
    std::optional<MusicBrainzRelease> musicBrainzRelease;

    bool operator==(const MetadataEditorDocument &) const = default;
};

struct MetadataEditorCommit
{
    MetadataEditorSourceKind sourceKind = MetadataEditorSourceKind::MusicLibrary;
    MetadataEditorAlbumFields albumFields;
    // All tracks of a CD; of an album of files only those that were written.
    std::vector<MetadataEditorTrack> tracks;
    std::optional<FLACCoverArtwork> coverArtwork;
    // False when the files keep their own covers.
    bool replacesCover = false;
    // Present when the values were taken from it.
    std::optional<MusicBrainzRelease> musicBrainzRelease;

    // The values for a CD's track; null when there are none.
    const MetadataEditorTrack *cdTrack(int number) const;
};

} // namespace Orvane
