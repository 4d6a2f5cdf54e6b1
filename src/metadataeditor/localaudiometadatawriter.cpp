/*
 * Works out which tags of a FLAC file have to change and writes just those. Both the wanted and
 * the known values are turned into tags by tagsOf, and changedTags keeps the differences. write()
 * adds what the file's own notation calls for, clears other names of the same value, and leaves
 * the file alone when nothing is left to do.
 */
#include "localaudiometadatawriter.h"

#include "audio/audiofiletags.h"
#include "audio/flactagwriter.h"

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

MetadataEditorWriteError MetadataEditorWriteError::readOnlyFormat(const QString &format)
{
    return MetadataEditorWriteError(
        tr("Das Format %1 wird in dieser Version nur lesend unterstützt.").arg(format));
}

MetadataEditorWriteError MetadataEditorWriteError::noDocument()
{
    return MetadataEditorWriteError(tr("Im Metadaten-Editor ist keine Quelle geöffnet."));
}

namespace LocalAudioMetadataWriter {

namespace {

const QString releaseTag = u"MUSICBRAINZ_ALBUMID"_s;

// The tags as a file would hold them. A track's own disc numbers and comment go before the
// album's: with an empty track comment and the album comment "Live", COMMENT is "Live".
QMap<QString, QString> tagsOf(const Values &values)
{
    const auto &[album, track] = values;
    const auto either
        = [](const QString &first, const QString &second) { return first.isEmpty() ? second : first; };
    return {
        { u"TITLE"_s, track.title },
        { u"ARTIST"_s, track.artist },
        { u"ALBUM"_s, album.album },
        { u"ALBUMARTIST"_s, album.albumArtist },
        { u"DATE"_s, album.year },
        { u"YEAR"_s, album.year },
        { u"GENRE"_s, album.genre },
        { u"TRACKNUMBER"_s, track.trackNumber },
        { u"TRACKTOTAL"_s, track.trackTotal },
        { u"DISCNUMBER"_s, either(track.discNumber, album.discNumber) },
        { u"DISCTOTAL"_s, either(track.discTotal, album.discTotal) },
        { u"COMPILATION"_s, album.compilation ? u"1"_s : u"0"_s },
        { u"COMMENT"_s, either(track.comment, album.comment) },
    };
}

// What the reader would find as well, and perhaps first.
void removeOtherNames(QMap<QString, QString> &tags)
{
    for (const auto &names :
        { TagNames::albumArtist, TagNames::year, TagNames::track, TagNames::disc, TagNames::compilation }) {
        const auto key = [](const char *name) { return QString::fromLatin1(name).toUpper(); };
        // A group of names is touched only if one of them is about to be written; otherwise the
        // file keeps what it has.
        if (std::ranges::none_of(names, [&](const char *name) { return tags.contains(key(name)); }))
            continue;
        // An empty value removes the tag, so the names not being written don't survive with an old
        // value.
        for (const char *name : names) {
            if (!tags.contains(key(name)))
                tags.insert(key(name), QString());
        }
    }
}

} // namespace

QMap<QString, QString> changedTags(const Values &wanted, const Values &known, const QSet<QString> &always)
{
    QMap<QString, QString> tags = tagsOf(wanted);
    const QMap<QString, QString> knownTags = tagsOf(known);
    // Compares finished tags, not fields: a new album comment changes nothing for a track that has
    // its own.
    tags.removeIf([&](const auto &tag) {
        return tag.value() == knownTags.value(tag.key()) && !always.contains(tag.key());
    });
    return tags;
}

void write(const Change &change)
{
    const QMap<QString, QString> present = FLACTagWriter::fields(change.path);
    QMap<QString, QString> tags = changedTags(change.wanted, change.known, change.always);
    // For a file that holds "3/12" in one tag, a change of the number to 4 alone would lose the
    // 12. So number and total are both written as soon as either changes.
    for (const auto &[number, total] : FLACTagWriter::numbersOfTotals) {
        // A new number would take the total with it.
        if (!present.value(number).contains(u'/') || (!tags.contains(number) && !tags.contains(total)))
            continue;
        for (const QString &name : { QString(number), QString(total) })
            tags.insert(name, tagsOf(change.wanted).value(name));
    }
    // Has to come before the release tag is inserted below, after which the tags are never empty.
    if (tags.isEmpty() && !change.replacesCover && present.value(releaseTag) == change.musicBrainzReleaseID)
        return;
    removeOtherNames(tags);
    tags.insert(releaseTag, change.musicBrainzReleaseID);
    FLACTagWriter::update(
        tags, change.replacesCover ? change.cover : std::nullopt, change.replacesCover, change.path);
}

} // namespace LocalAudioMetadataWriter
} // namespace Orvane
