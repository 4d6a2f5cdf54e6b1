/*
 * Fills gaps in a track's tags with hints from its relative path and decides which folder stands
 * for its album. The path is taken apart from the inside out: a disc folder first, then the album,
 * then the artist. Both the hints and the album's identity recognize disc folders by the same
 * function, so that they agree on what belongs together.
 */
#include "mediametadatanormalizer.h"

#include "base/strictvalues.h"

#include <QStringList>

#include <algorithm>
#include <limits>

using namespace Qt::StringLiterals;

namespace Orvane::MediaMetadataNormalizer {

namespace {

struct FolderHints
{
    QString album;
    QString artist;
    std::optional<int> discNumber;
    bool isCompilation = false;
};

bool isEmpty(const QString &text) { return QStringView(text).trimmed().isEmpty(); }

// Outermost first.
QStringList folders(const QString &relativePath)
{
    QStringList parts = relativePath.split(u'/', Qt::SkipEmptyParts);
    if (!parts.isEmpty())
        parts.removeLast();
    return parts;
}

bool isCompilationFolder(const QString &folder)
{
    static const QStringList names { u"compilation"_s, u"compilations"_s, u"sampler"_s,
        u"various artists"_s };
    return names.contains(folder.trimmed().toLower());
}

// "CD_2", "cd-2" and "Disc 2" all give 2, since "_" and "-" count as blanks. Without a positive
// number behind the prefix the folder is an ordinary one. The result is wide, so that a number too
// large for an int still marks a disc folder.
std::optional<qint64> discNumber(const QString &folder)
{
    const QString name = folder.toLower().replace(u'_', u' ').replace(u'-', u' ').trimmed();
    for (const QStringView prefix : { u"disc", u"disk", u"cd" }) {
        if (!name.startsWith(prefix))
            continue;
        const auto number = parseSignedInteger(QStringView(name).sliced(prefix.size()).trimmed());
        // A missing number compares as less than 0, so this covers it too.
        if (number > 0)
            return number;
    }
    return {};
}

// "Künstler/Album/CD 2/01 Lied.flac" gives disc 2, "Album" and "Künstler"; "Album/01 Lied.flac"
// gives the album alone. A sampler's folder counts at whatever depth it stands.
FolderHints folderHints(const QString &relativePath)
{
    FolderHints hints;
    QStringList remaining = folders(relativePath);
    hints.isCompilation = std::ranges::any_of(remaining, isCompilationFolder);
    if (remaining.isEmpty())
        return hints;
    if (const auto number = discNumber(remaining.last())) {
        if (number <= std::numeric_limits<int>::max())
            hints.discNumber = int(*number);
        // Removed even when its number didn't fit, or "CD 3000000000" would become the album.
        remaining.removeLast();
    }
    if (!remaining.isEmpty())
        hints.album = remaining.takeLast();
    if (!remaining.isEmpty() && !isCompilationFolder(remaining.last()))
        hints.artist = remaining.last();
    return hints;
}

QString withoutExtension(const QString &fileName)
{
    const qsizetype dot = fileName.lastIndexOf(u'.');
    // A dot at the very front begins a hidden file's name, not an extension: ".flac" stays whole.
    return dot > 0 ? fileName.first(dot) : fileName;
}

} // namespace

MediaTrackMetadata normalize(MediaTrackMetadata track)
{
    const FolderHints hints = folderHints(track.relativePath);
    // Sets the mark only when a value really changes, so a fallback that is empty itself leaves no
    // trace.
    const auto fill = [&track](QString &value, const QString &fallback) {
        if (!isEmpty(value) || fallback.isEmpty())
            return;
        value = fallback;
        track.usedFallbackMetadata = true;
    };
    fill(track.title, withoutExtension(track.fileName));
    fill(track.album, hints.album);
    // Above a sampler stands no artist's folder.
    if (!hints.isCompilation)
        fill(track.artist, hints.artist);
    if (!track.discNumber && hints.discNumber) {
        track.discNumber = hints.discNumber;
        track.usedFallbackMetadata = true;
    }
    // Looks at the album artist before the step below may fill it in. A mark already set is never
    // taken back.
    track.isCompilation
        = track.isCompilation || isCompilationArtist(track.albumArtist) || hints.isCompilation;
    if (track.isCompilation)
        fill(track.albumArtist, compilationArtist.toString());
    return track;
}

bool isCompilationArtist(const QString &name)
{
    static const QStringList names { u"various artists"_s, u"various"_s, u"v.a."_s, u"va"_s,
        u"verschiedene interpreten"_s };
    return names.contains(name.trimmed().toLower());
}

// "Künstler/Album/CD 2/01.flac" and its neighbour in "CD 1" both give "Künstler/Album". A disc
// folder without a folder above it stays, as the result would otherwise be empty like that of a
// file in no folder.
QString albumDirectoryIdentity(const QString &relativePath)
{
    QStringList remaining = folders(relativePath);
    if (remaining.size() > 1 && discNumber(remaining.last()))
        remaining.removeLast();
    return remaining.join(u'/');
}

} // namespace Orvane::MediaMetadataNormalizer
