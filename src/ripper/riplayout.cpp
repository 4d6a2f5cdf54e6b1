/*
 * Works out folder and file names for a rip from the album's names and the commit. Every name
 * built from a title or artist goes through sanitizedName(), with the signs that signsFor() found
 * the disk to accept. ripLayout() only puts paths together, while ripTrackPath() looks at the disk
 * for a free name and signsFor() briefly makes a folder there.
 */
#include "riplayout.h"

#include "base/files.h"
#include "base/newid.h"
#include "base/strictvalues.h"

#include <QCoreApplication>
#include <QFileInfo>
#include <QRegularExpression>

#include <algorithm>
#include <sys/stat.h>
#include <unistd.h>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Gives the free functions below a tr() with a context of its own.
struct RipLayoutTexts
{
    Q_DECLARE_TR_FUNCTIONS(RipLayout)
};

// Absent when the tracks disagree.
std::optional<qint64> commonDiscNumber(const std::vector<MetadataEditorTrack> &tracks)
{
    std::optional<qint64> common;
    for (const MetadataEditorTrack &track : tracks) {
        // Tracks without a readable number don't count as disagreeing: 1, none, 1 gives 1, but 1,
        // 2 gives nothing.
        const auto number = parseSignedInteger(track.discNumber);
        if (number && common && *number != *common)
            return std::nullopt;
        common = number ? number : common;
    }
    return common;
}

struct Disc
{
    std::optional<qint64> number;
    std::optional<qint64> total;
};

// The album's field goes before the release, and the tracks are asked last. They can supply only
// the number, never the total.
Disc discOf(const MetadataEditorCommit &commit)
{
    Disc disc { parseSignedInteger(commit.albumFields.discNumber),
        parseSignedInteger(commit.albumFields.discTotal) };
    if (commit.musicBrainzRelease) {
        disc.number = disc.number.value_or(commit.musicBrainzRelease->discNumber);
        disc.total = disc.total.value_or(commit.musicBrainzRelease->discTotal);
    }
    if (!disc.number)
        disc.number = commonDiscNumber(commit.tracks);
    return disc;
}

} // namespace

RipLayout ripLayout(const QString &destination, const RipAlbum &album,
    const std::optional<MetadataEditorCommit> &commit, NameSigns signs)
{
    const auto orElse = [](const QString &text, const QString &fallback) {
        return text.trimmed().isEmpty() ? fallback : text;
    };
    const QString artist = album.isCompilation
        ? u"Various Artists"_s
        : orElse(album.artist, RipLayoutTexts::tr("Unbekannter Interpret"));
    const QString title = orElse(album.title, RipLayoutTexts::tr("Unbekanntes Album"));
    const QString year = album.year ? u" (%1)"_s.arg(*album.year) : QString();
    const QString artistName = sanitizedName(artist, signs);
    const QString albumName = sanitizedName(artist + u" - "_s + title + year, signs);

    RipLayout layout;
    layout.albumFolder = destination + u'/' + artistName + u'/' + albumName;
    layout.targetFolder = layout.albumFolder;
    layout.summary = { u"Zielordner sanitisiert · "_s + artistName + u'/' + albumName };
    const Disc disc = commit ? discOf(*commit) : Disc();
    // An unknown total counts as one disc. Disc 2 of 3 goes to "CD2"; disc 4 of 3 stays in the
    // album's folder, and the log tells why.
    if (disc.total.value_or(1) < 2) {
        layout.summary += u"Albumziel · Single Disc · "_s + albumName;
    } else if (disc.number && *disc.number >= 1 && *disc.number <= *disc.total) {
        const QString folder = u"CD"_s + QString::number(*disc.number);
        layout.targetFolder += u'/' + folder;
        layout.summary
            += u"Albumziel · Multi Disc · Disc %1/%2 · %3"_s.arg(*disc.number).arg(*disc.total).arg(folder);
    } else {
        layout.summary += u"Albumziel · Multi Disc · Discnummer fehlt oder ist ungültig · "_s + albumName;
    }
    return layout;
}

QString ripTrackPath(const QString &targetFolder, int number, const QString &title, NameSigns signs)
{
    // Pads 7 to "07". The title is filled in last, so a "%1" inside it isn't taken for a place to
    // fill.
    const QString name = u"%1 - %2"_s.arg(number, 2, 10, QChar(u'0')).arg(sanitizedName(title, signs));
    // Room for the longest expected ending, 11 characters, so that adding a number doesn't make
    // the name too long.
    constexpr qsizetype ending = sizeof " (999).flac" - 1;
    const QString wanted = targetFolder + u'/' + shortened(name, largestName - ending) + u".flac"_s;
    QString path = wanted;
    // exists() follows links and denies one whose target is missing, yet its name is taken all the
    // same.
    for (int count = 1; QFileInfo(path).exists() || QFileInfo(path).isSymLink(); ++count)
        path = numberedPath(wanted, count);
    return path;
}

QString sanitizedName(const QString &text, NameSigns signs)
{
    static const QRegularExpression blanks(u"\\s+"_s, QRegularExpression::UseUnicodePropertiesOption);
    static const QRegularExpression uncommon(uR"([?*"<>|\\\p{Cc}])"_s);
    static const QRegularExpression outside(u"^[ .]+|[ .]+$"_s);
    QString name = text.trimmed();
    for (const char16_t separator : { u'/', u':', u'\0' })
        name.replace(separator, u'-');
    // Comes before blanks are joined, so a tab inside a name becomes "-" here but a space with
    // Any.
    if (signs == NameSigns::Common)
        name.replace(uncommon, u"-"_s);
    // Dots and spaces go from both ends: "..." ends up empty and becomes "Unbekannt", and no name
    // starts as a hidden one.
    name.replace(blanks, u" "_s).remove(outside);
    return name.isEmpty() ? u"Unbekannt"_s : shortened(name, largestName, 180);
}

NameSigns signsFor(const QString &folder)
{
    const QByteArray trial = QFile::encodeName(folder + u"/."_s + newID() + uR"(?*"<>|\)"_s);
    // Any failure, whatever its cause, leads to the narrower set, which fits in either case.
    if (::mkdir(trial.constData(), S_IRWXU) != 0)
        return NameSigns::Common;
    ::rmdir(trial.constData());
    return NameSigns::Any;
}

} // namespace Orvane
