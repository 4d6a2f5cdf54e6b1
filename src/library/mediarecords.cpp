#include "mediarecords.h"

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

QString rawValue(MediaTrackSort sort)
{
    switch (sort) {
    case MediaTrackSort::Title:
        return u"Titel"_s;
    case MediaTrackSort::Artist:
        return u"Künstler"_s;
    case MediaTrackSort::Album:
        return u"Album"_s;
    case MediaTrackSort::Year:
        return u"Jahr"_s;
    case MediaTrackSort::Duration:
        return u"Dauer"_s;
    }
    Q_UNREACHABLE();
}

std::optional<MediaTrackSort> mediaTrackSort(const QString &text)
{
    const auto found
        = std::ranges::find(allMediaTrackSorts, text, [](MediaTrackSort sort) { return rawValue(sort); });
    return found == allMediaTrackSorts.end() ? std::nullopt : std::optional(*found);
}

} // namespace Orvane
