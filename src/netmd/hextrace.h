#pragma once

#include <QByteArrayView>
#include <QString>

namespace Orvane {

// Prints a recorder's reply to standard output when the marker file for hardware tests exists. Replies hold
// titles, so they go nowhere else.
void traceReply(const QString &operation, QByteArrayView reply);

} // namespace Orvane
