#pragma once

#include "logging/logging.h"

#include <QString>

#include <chrono>
#include <stop_token>

// What the exchange of commands and the upload of audio have in common, within the transport.
namespace Orvane::NetMDExchange {

inline constexpr std::chrono::milliseconds pauseBetweenPolls { 100 };

// The status with which each reply begins, as the diagnostics name it.
QString statusName(quint8 status);
// The recorder is still at work.
bool isInterim(quint8 status);
// False while the recorder is still at work. Throws when it refused.
bool isFinal(quint8 status, const QString &operation);
// "0F"
QString hexByte(quint8 value);

// A stopped wait still collects a reply that is on its way, but doesn't wait for minutes.
class GraceAfterStop
{
public:
    explicit GraceAfterStop(const std::stop_token &stop)
        : m_stop(stop)
    {
    }

    // Before each poll.
    void check();

private:
    const std::stop_token &m_stop;
    int m_polls = 0;
};

// A line for the diagnostics only.
void note(const QString &text, BetaLogCategory category = BetaLogCategory::NetMD,
    BetaLoggingLevel minimumLevel = BetaLoggingLevel::ReproduceProblem);

} // namespace Orvane::NetMDExchange
