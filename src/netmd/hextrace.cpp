/*
 * Writes a reply to standard output as one line of hexadecimal text, flushed at once, if the
 * marker file passes isOwnFile().
 */
#include "hextrace.h"

#include "base/files.h"
#include "base/formats.h"

#include <cstdio>

namespace Orvane {

void traceReply(const QString &operation, QByteArrayView reply)
{
    if (!isOwnFile(QStringLiteral("/tmp/orvane-m04-hardware-test-enabled")))
        return;
    std::printf("M0.4 %s RX: %s\n", qUtf8Printable(operation), qUtf8Printable(hexText(reply)));
    std::fflush(stdout);
}

} // namespace Orvane
