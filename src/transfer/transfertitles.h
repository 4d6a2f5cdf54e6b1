#pragma once

#include "transfermodels.h"

#include <QList>
#include <QStringList>

#include <vector>

namespace Orvane {

struct NetMDDiscInfo;

// The titles of a transfer as they will stand on the disc.
struct TransferTitles
{
    QStringList tracks;
    std::vector<QByteArray> trackBytes;
};

// Throws an Error that names the first title, the disc's included, that the disc can't hold: found out after
// the recording, it would leave a disc without titles. The disc is null before one was read.
TransferTitles prepareTitles(const QList<TransferTrack> &tracks, bool prefixTrackNumbers,
    const QString &discTitle, const NetMDDiscInfo *disc);

} // namespace Orvane
