/*
 * Prepares what a ripped track's file says of it: the cover with its type and size, and the texts
 * as "NAME=value" entries.
 */
#include "flacmetadata.h"

#include <QBuffer>
#include <QImageReader>

namespace Orvane {

using namespace Qt::StringLiterals;

std::optional<FLACCoverArtwork> coverArtworkOf(const QByteArray &imageFile)
{
    QBuffer bytes;
    bytes.setData(imageFile);
    QImageReader image(&bytes);
    const QByteArray format = image.format();
    // Only these two are asked for their size, which of other formats may mean reading it all.
    const QSize size = format == "jpeg" || format == "png" ? image.size() : QSize();
    // Other formats, unreadable bytes and a missing size all end here.
    if (size.isEmpty())
        return {};
    return FLACCoverArtwork { imageFile, u"image/"_s + QString::fromLatin1(format), size.width(),
        size.height() };
}

QStringList FLACMetadata::comments() const
{
    // These nine are written even when empty or zero, for example "TRACKTOTAL=0".
    QStringList entries {
        u"TITLE="_s + title,
        u"ARTIST="_s + artist,
        u"ALBUM="_s + album,
        u"ALBUMARTIST="_s + albumArtist,
        u"TRACKNUMBER="_s + QString::number(trackNumber),
        u"TRACKTOTAL="_s + QString::number(trackTotal),
        u"DISCNUMBER="_s + QString::number(discNumber),
        u"DISCTOTAL="_s + QString::number(discTotal),
        u"COMPILATION="_s + (isCompilation ? u'1' : u'0'),
    };
    // An absent value leaves out the whole entry; one that is present but empty still gives
    // "LABEL=".
    const auto add = [&entries](const QString &name, const std::optional<QString> &value) {
        if (value)
            entries.append(name + u'=' + *value);
    };
    const auto yearText = year ? std::optional(QString::number(*year)) : std::nullopt;
    // A full date goes before the year: "1999-03" stays as it is, while the year 1999 alone gives
    // both "DATE=1999" and "YEAR=1999".
    add(u"DATE"_s, date && !date->isEmpty() ? date : yearText);
    add(u"YEAR"_s, yearText);
    add(u"MUSICBRAINZ_ALBUMID"_s, releaseID);
    add(u"LABEL"_s, label);
    add(u"RELEASECOUNTRY"_s, country);
    add(u"RELEASETYPE"_s, releaseType);
    add(u"EDITION"_s, edition);
    return entries;
}

} // namespace Orvane
