#pragma once

#include "base/operationprogress.h"

#include <QDateTime>
#include <QtQml/qqmlregistration.h>

namespace Orvane {

// How far a rip is. The item is the track being ripped; its number is the one on the CD, 0 before the first.
struct CDRipProgress : Orvane::OperationProgress
{
    Q_GADGET
    QML_VALUE_TYPE(cdRipProgress)
    Q_PROPERTY(int completedTracks MEMBER completedTracks CONSTANT)
    Q_PROPERTY(QDateTime startedAt MEMBER startedAt CONSTANT)

public:
    int completedTracks = 0;
    // Invalid while there was no rip.
    QDateTime startedAt;

    bool operator==(const CDRipProgress &) const = default;
};

} // namespace Orvane
