#pragma once

#include "audio/audiocd.h"
#include "base/error.h"

#include <QCoroTask>
#include <QObject>

namespace Orvane {

class DiscEjectError : public ErrorType<DiscEjectError>
{
public:
    using ErrorType::ErrorType;
};

// What the desktop does with discs: it tells when one comes or goes, and it ejects. The demo and tests put a
// simulated one here.
class DiscService : public QObject
{
    Q_OBJECT

public:
    // A drive's device file or the folder where a disc is mounted. Unmounts the disc's volumes first.
    // Throws a DiscEjectError.
    virtual QCoro::Task<void> eject(QString volumePath) = 0;

signals:
    // Some disc, of any kind, in any drive; several of them in a row for one that comes.
    void changed(Orvane::AudioCDSystemEvent event);
};

} // namespace Orvane
