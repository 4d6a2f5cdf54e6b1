/*
 * Converts search kinds, metadata sources and cover choices to texts, and search kinds back from
 * them. One table serves both the fixed texts of rawValue() and the translated ones of
 * displayName(), so changing an entry changes both. musicBrainzSearchKind() is the inverse of
 * rawValue(), not of displayName().
 */
#include "musicbrainzrecords.h"

#include <QCoreApplication>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

struct MusicBrainzRecordsTexts
{
    // Gives the free functions a tr(). Its context must equal the one in the table's
    // QT_TRANSLATE_NOOP, or the translations aren't found.
    Q_DECLARE_TR_FUNCTIONS(MusicBrainzRecords)
};

// In the order of the enumeration.
constexpr std::array searchKindTexts { QT_TRANSLATE_NOOP("MusicBrainzRecords", "Disc-ID"),
    QT_TRANSLATE_NOOP("MusicBrainzRecords", "Artist"), QT_TRANSLATE_NOOP("MusicBrainzRecords", "Albumtitel"),
    QT_TRANSLATE_NOOP("MusicBrainzRecords", "Artist + Album"),
    QT_TRANSLATE_NOOP("MusicBrainzRecords", "Barcode"),
    QT_TRANSLATE_NOOP("MusicBrainzRecords", "Freie Suche") };

} // namespace

QString MusicBrainzMediumCandidate::id() const
{
    // Medium 2 of release "abc" gives "abc#2".
    return release.id + u'#' + QString::number(release.discNumber);
}

QString rawValue(MusicBrainzSearchKind kind) { return QString::fromUtf8(searchKindTexts.at(size_t(kind))); }

std::optional<MusicBrainzSearchKind> musicBrainzSearchKind(const QString &text)
{
    // Compares with the raw texts exactly: "Barcode" is found, "barcode" is not.
    const auto found = std::ranges::find(
        allMusicBrainzSearchKinds, text, [](MusicBrainzSearchKind kind) { return rawValue(kind); });
    return found == allMusicBrainzSearchKinds.end() ? std::nullopt : std::optional(*found);
}

QString displayName(MusicBrainzSearchKind kind)
{
    return MusicBrainzRecordsTexts::tr(searchKindTexts.at(size_t(kind)));
}

QString displayName(CDMetadataSource source)
{
    switch (source) {
    case CDMetadataSource::Manual:
        return MusicBrainzRecordsTexts::tr("Manuell");
    case CDMetadataSource::MusicBrainz:
        return u"MusicBrainz"_s;
    case CDMetadataSource::CDText:
        return u"CD-Text"_s;
    case CDMetadataSource::Fallback:
        return MusicBrainzRecordsTexts::tr("Fallback");
    }
    Q_UNREACHABLE();
}

QString CoverArtChoice::title() const
{
    // An image without types that isn't a front cover shows just the substitute label.
    const QString label
        = types.isEmpty() ? MusicBrainzRecordsTexts::tr("Weiteres Cover") : types.join(u", "_s);
    return isFront ? MusicBrainzRecordsTexts::tr("Front Cover · %1").arg(label) : label;
}

} // namespace Orvane
