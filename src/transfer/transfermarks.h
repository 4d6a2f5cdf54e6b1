#pragma once

#include "transfermodels.h"

#include <QList>

namespace Orvane {

struct NetMDDiscInfo;

// Takes its mark from every track that isn't on the disc any more. Each of the disc's tracks vouches for one
// mark only, which then follows it when it is moved or renamed.
QList<TransferTrack> withMarksOf(const NetMDDiscInfo &disc, QList<TransferTrack> tracks);

// Every track of the list is on the disc.
bool areRecorded(const QList<TransferTrack> &tracks);

} // namespace Orvane
