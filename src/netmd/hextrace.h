#pragma once

#include <QByteArrayView>
#include <QString>

namespace Orvane {

// "18 09 80"
QString hexText(QByteArrayView bytes);

// Prints a recorder's reply to standard output when the marker file for hardware tests exists. Replies hold
// titles, so they go nowhere else.
void traceReply(const QString &operation, QByteArrayView reply);

} // namespace Orvane
