/*
 * Builds the texts that stand for a track's format, a track's title and a group.
 */
#include "netmddiscinfo.h"

namespace Orvane {

QString NetMDTrackEncoding::displayName() const
{
    switch (kind) {
    case SpStereo:
        return QStringLiteral("SP Stereo");
    case SpMono:
        return QStringLiteral("SP Mono");
    case Lp2:
        return QStringLiteral("LP2");
    case Lp4:
        return QStringLiteral("LP4");
    case Unknown:
        break;
    }
    // Codec 10 and channel 255 give "0A/FF" in the brackets.
    return tr("Unbekannt (%1)").arg(QString::asprintf("%02X/%02X", codec, channel));
}

QString NetMDTrackInfo::displayTitle() const
{
    return title.isEmpty() ? QStringLiteral("Titel %1").arg(number) : title;
}

QString NetMDGroupInfo::id() const
{
    // A group "Live" with tracks 1 and 2 gives "Live|1,2", which keeps groups of the same name
    // apart.
    QStringList numbers;
    for (const int number : trackNumbers)
        numbers << QString::number(number);
    return name + u'|' + numbers.join(u',');
}

} // namespace Orvane
