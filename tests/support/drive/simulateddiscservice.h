#pragma once

#include "opticaldisc/discservice.h"
#include "simulatedscsi.h"

namespace Orvane {

// The desktop around simulated drives: it announces their discs, and its eject opens their trays.
class SimulatedDiscService : public DiscService
{
    Q_OBJECT

public:
    explicit SimulatedDiscService(SimulatedScsi &scsi);
    ~SimulatedDiscService() override;

    QCoro::Task<void> eject(QString volumePath) override;

private:
    SimulatedScsi &m_scsi;
};

} // namespace Orvane
