#include "betalogsanitizer.h"

#include <QDir>
#include <QRegularExpression>

namespace Orvane {

using namespace Qt::StringLiterals;

QString BetaLogSanitizer::sanitize(QString text)
{
    static const QRegularExpression fileAddress(u"file:///[^\\s]+"_s);
    static const QRegularExpression homePath(u"~/[^\\s]+"_s);
    static const QRegularExpression otherPath(
        u"/(?:Users|Volumes|private|var|tmp|home|run/media|run/user|media|mnt)/[^\\s]+"_s);
    static const QRegularExpression mailAddress(
        u"[A-Z0-9._%+-]+@[A-Z0-9.-]+\\.[A-Z]{2,}"_s, QRegularExpression::CaseInsensitiveOption);

    // The home folder only as a whole name: in "/home/anna"
    // the home "/home/ann" would leave the rest readable.
    const QString home = QDir::homePath();
    if (home != QDir::rootPath())
        text.replace(QRegularExpression(QRegularExpression::escape(home) + u"(?![^/\\s])"_s), u"~"_s);
    text.replace(fileAddress, u"<file>"_s);
    text.replace(homePath, u"~/…"_s);
    text.replace(otherPath, u"<path>"_s);
    text.replace(mailAddress, u"<email>"_s);
    // Last: replaced earlier, the name would tear an address or a path apart and leave its other half.
    const QString user = qEnvironmentVariable("USER");
    if (!user.isEmpty())
        text.replace(user, u"<user>"_s);
    return text;
}

} // namespace Orvane
