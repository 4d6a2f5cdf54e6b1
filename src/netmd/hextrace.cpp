#include "hextrace.h"

#include "base/files.h"

#include <cstdio>

namespace Orvane {

QString hexText(QByteArrayView bytes)
{
    return QString::fromLatin1(bytes.toByteArray().toHex(' ')).toUpper();
}

void traceReply(const QString &operation, QByteArrayView reply)
{
    if (!isOwnFile(QStringLiteral("/tmp/orvane-m04-hardware-test-enabled")))
        return;
    std::printf("M0.4 %s RX: %s\n", qUtf8Printable(operation), qUtf8Printable(hexText(reply)));
    std::fflush(stdout);
}

} // namespace Orvane
