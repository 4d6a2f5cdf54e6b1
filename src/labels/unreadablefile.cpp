#include "unreadablefile.h"

#include "base/files.h"

#include <QFileInfo>

namespace Orvane {

using namespace Qt::StringLiterals;

void moveUnreadableAside(const QString &path)
{
    const QFileInfo file(path);
    // Somebody may have taken it away meanwhile.
    if (file.exists())
        moveToFreeName(
            path, file.path() + u'/' + file.completeBaseName() + u"-unreadable."_s + file.suffix());
}

} // namespace Orvane
