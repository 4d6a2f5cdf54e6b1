#pragma once

#include "tour.h"

#include "webserver.h"

namespace Orvane {

// The demo asks this one for updates, so that nothing leaves the
// computer. There is no newer release until the tour publishes one.
class DemoUpdates
{
public:
    DemoUpdates();
    void publish(const QString &version);

private:
    WebServer m_server;
};

// Settings, updates and the windows of the help menu.
std::vector<Tour::Stop> shellStops(Application &application, DemoUpdates &updates);

} // namespace Orvane
