#include "localaudiometadatawriter.h"

#include "audio/flactagwriter.h"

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

} // namespace

QMap<QString, QString> changedTags(const Values &wanted, const Values &known, const QSet<QString> &always)
{
    QMap<QString, QString> tags = tagsOf(wanted);
    const QMap<QString, QString> knownTags = tagsOf(known);
    tags.removeIf([&](const auto &tag) {
        return tag.value() == knownTags.value(tag.key()) && !always.contains(tag.key());
    });
    return tags;
}

void write(const Change &change)
{
    if (change.tags.isEmpty() && !change.replacesCover
        && FLACTagWriter::fields(change.path).value(releaseTag) == change.musicBrainzReleaseID)
        return;
    QMap<QString, QString> tags = change.tags;
    tags.insert(releaseTag, change.musicBrainzReleaseID);
    FLACTagWriter::update(tags, change.replacesCover ? change.cover : std::nullopt, change.replacesCover,
        change.path);
}

} // namespace LocalAudioMetadataWriter
} // namespace Orvane
