/*
 * Builds the description of an audio CD either from a drive's table of contents and CD-Text or
 * from the track files of a mounted volume. Both ways send each track through makeTrack, which
 * fills in missing titles and artists, and leave the result absent when no track was found.
 * nameAlbum must come last, because without an album artist it derives one from the finished
 * tracks.
 */
#include "audiocdreading.h"

#include "audio/audiofiletags.h"
#include "audio/cdrippererror.h"
#include "base/strictvalues.h"
#include "cddatrackfile.h"
#include "cdtext.h"
#include "nativecdsectorreader.h"

#include <QCoreApplication>
#include <QDir>
#include <QRegularExpression>
#include <QSet>

#include <algorithm>
#include <limits>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

struct AudioCDTexts
{
    Q_DECLARE_TR_FUNCTIONS(AudioCD)
};

QString unknownArtist() { return AudioCDTexts::tr("Unbekannter Interpret"); }
QString anyDriveName() { return AudioCDTexts::tr("Audio-CD-Laufwerk"); }

// Both the English words, as a disc may carry them, and their translation count, in upper or lower
// case.
bool isVariousArtists(const QString &artist)
{
    return artist.compare(u"Various Artists", Qt::CaseInsensitive) == 0
        || artist.compare(AudioCDTexts::tr("Various Artists"), Qt::CaseInsensitive) == 0;
}

// What the disc says of itself; empty texts where it says nothing.
CDAudioTrack makeTrack(int number, const QString &title, const QString &artist, qint64 frameCount)
{
    // The number is padded to two digits: track 7 without a title becomes "Track 07".
    return { .number = number,
        .title = title.isEmpty() ? u"Track %1"_s.arg(number, 2, 10, QChar(u'0')) : title,
        .artist = artist.isEmpty() ? unknownArtist() : artist,
        .durationSeconds = double(frameCount) / framesPerSecond,
        .frameCount = frameCount };
}

void nameAlbum(AudioCDInfo &disc, const QString &name, const QString &artist)
{
    // Kept in lower case, because the name is lowered before the comparison: "Audio CD" is taken
    // for no name at all.
    static const QStringList genericNames { u"audio cd"_s, u"audio-cd"_s, u"untitled cd"_s, u"untitled"_s };
    const QString title = name.trimmed();
    const bool isMeaningful = !title.isEmpty() && !genericNames.contains(title.toLower());
    disc.albumTitle = isMeaningful ? title : AudioCDTexts::tr("Unbekanntes Album");
    // Only ever adds to what the tracks have set, so a disc with track titles but no album name
    // keeps its mark.
    disc.hasCDText = disc.hasCDText || isMeaningful || !artist.isEmpty();

    // One guest singer doesn't make a compilation of an album that has an artist.
    if (!artist.isEmpty()) {
        disc.albumArtist = artist;
        disc.isCompilation = isVariousArtists(artist);
        return;
    }
    QSet<QString> artists;
    for (const CDAudioTrack &track : disc.tracks)
        artists.insert(track.artist);
    // The placeholder isn't an artist. Tracks by "A", "A" and an unknown one leave just "A", who
    // becomes the album artist, and the disc is no compilation.
    artists.remove(unknownArtist());
    disc.isCompilation = artists.size() > 1;
    if (disc.isCompilation)
        disc.albumArtist = AudioCDTexts::tr("Various Artists");
    else
        disc.albumArtist = artists.isEmpty() ? unknownArtist() : *artists.constBegin();
}

int leadingNumber(const QString &fileName, int fallback)
{
    const auto end = std::ranges::find_if_not(fileName, [](QChar character) { return character.isNumber(); });
    const std::optional<qint64> number = parseInteger(QStringView(fileName.begin(), end));
    // A number too large for an int is treated like none, so the cast can't overflow.
    return number && *number <= std::numeric_limits<int>::max() ? int(*number) : fallback;
}

QString titleInName(const QString &fileName, int number)
{
    // Anchored at the start, so only the first number goes: "02 99 Balloons" becomes "99
    // Balloons", and "03 - Song" becomes "Song".
    static const QRegularExpression numbering(
        u"^\\s*\\d+\\s*[-._]?\\s*"_s, QRegularExpression::UseUnicodePropertiesOption);
    const QString title = QString(fileName).remove(numbering).trimmed();
    // Names such as "1 Audio Track" say nothing about the music. The empty result lets makeTrack
    // supply its own title.
    const bool isGeneric
        = title.contains(u"audio track", Qt::CaseInsensitive) || title == QString::number(number);
    return isGeneric ? QString() : title;
}

} // namespace

std::optional<AudioCDInfo> readDiscInDrive(
    Scsi &scsi, const NativeOpticalDrive &drive, const std::stop_token &stop)
{
    NativeCDSectorReader reader(scsi, drive.path);
    // Read before and after the CD-Text until two tables in a row agree. An undisturbed disc takes
    // two tables and one text; if another disc turns up in between, the tables differ and the text
    // is read again.
    DiscTableOfContents toc = reader.readTOC(stop);
    CDText text;
    // The titles must be those of the same disc.
    for (DiscTableOfContents previous; previous != toc; toc = reader.readTOC(stop)) {
        previous = toc;
        text = parseCDText(reader.readCDText(stop));
    }

    AudioCDInfo disc { .volumePath = drive.path, .driveName = driveName(drive), .tableOfContents = toc };
    // In CD-Text, entry 0 describes the album and the others go by track number.
    const CDText::Entry album = text.entry(0);
    for (const DiscTrack &track : toc.tracks) {
        // Skipped tracks still use up their number: if track 1 holds data, the list starts with 2.
        if (!track.isAudio())
            continue;
        const CDText::Entry own = text.entry(track.number);
        // A track without a performer inherits the album's, unless that is "Various Artists",
        // which names nobody; then makeTrack puts in the placeholder.
        const QString artist
            = own.performer.isEmpty() && !isVariousArtists(album.performer) ? album.performer : own.performer;
        disc.hasCDText = disc.hasCDText || own != CDText::Entry();
        CDAudioTrack &added = disc.tracks.emplace_back(
            makeTrack(track.number, own.title, artist, qint64(track.sectorCount()) * framesPerSector));
        // Sectors on the disc, where readMountedDisc stores a file path instead.
        added.source = SectorRange { .first = track.startSector, .count = track.sectorCount() };
        added.sourceContainer = u"CDDA"_s;
        added.sourceCompression = u"sowt"_s;
    }
    if (disc.tracks.empty())
        return std::nullopt;
    nameAlbum(disc, album.title, album.performer);
    return disc;
}

std::optional<AudioCDInfo> readMountedDisc(const QString &volumePath, const std::stop_token &stop)
{
    const QDir folder(volumePath);
    QFileInfoList files
        = folder.entryInfoList({ u"*.aiff"_s, u"*.aif"_s, u"*.cdda"_s }, QDir::Files, QDir::Name);
    // By name, "10" comes before "2"; the leading number puts that right. Files without one go
    // last and, as the sort is stable, stay in order of name.
    std::ranges::stable_sort(files, {}, [](const QFileInfo &file) {
        return leadingNumber(file.completeBaseName(), std::numeric_limits<int>::max());
    });

    AudioCDInfo disc { .volumePath = volumePath, .driveName = anyDriveName() };
    for (const QFileInfo &file : std::as_const(files)) {
        throwIfStopped(stop);
        const int position = int(disc.tracks.size()) + 1;
        // A file without a number gets its place in the list, so the third one becomes 3. Numbers
        // start at 1, so a leading 0 is raised.
        const int number = std::max(leadingNumber(file.completeBaseName(), position), 1);
        CDDAStreamInfo info;
        try {
            info = CDDATrackFile(file.filePath()).inspect();
        } catch (const CDDAReadError &) {
            // Replaced by an error that carries the track's number.
            throw CDRipperError::invalidAudioFormat(number);
        }
        const QHash<QByteArray, QString> tags = readTags(file.filePath()).texts;
        const QString taggedTitle = tags.value("title").trimmed();
        // "author" is used only when there is no "artist" tag at all; one that is present but
        // empty stays empty.
        const QString artist = tags.value("artist", tags.value("author")).trimmed();
        const QString title
            = taggedTitle.isEmpty() ? titleInName(file.completeBaseName(), number) : taggedTitle;
        disc.hasCDText = disc.hasCDText || !title.isEmpty() || !artist.isEmpty();
        CDAudioTrack &added = disc.tracks.emplace_back(makeTrack(number, title, artist, info.frameCount));
        added.source = file.filePath();
        added.sourceContainer = info.container;
        added.sourceCompression = info.compression;
    }
    if (disc.tracks.empty())
        return std::nullopt;
    // The volume's folder name serves as the album title. No artist is known for the whole disc,
    // so nameAlbum works it out from the tracks.
    nameAlbum(disc, folder.dirName(), {});
    return disc;
}

QString driveName(const NativeOpticalDrive &drive)
{
    // An empty drive description is allowed and gives the general name.
    return drive.product.isEmpty() ? anyDriveName() : drive.product;
}

} // namespace Orvane
