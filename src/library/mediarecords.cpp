/*
 * Gives each track order its fixed German name. The switch has no default, and a value outside the
 * enum is undefined behaviour there.
 */
#include "mediarecords.h"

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

} // namespace Orvane
