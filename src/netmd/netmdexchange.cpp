/*
 * Turns the status byte of a recorder's reply into a decision and supplies small helpers for
 * polling and diagnostics. isFinal tells a poll loop what to do: true ends it, false calls for
 * another poll, and a refusal or unknown status leaves by exception. GraceAfterStop keeps its own
 * count, so each wait needs a fresh object.
 */
#include "netmdexchange.h"

#include "netmderror.h"

#include "logging/betadiagnosticsrecorder.h"

namespace Orvane::NetMDExchange {

using namespace Qt::StringLiterals;

namespace {

enum ReplyStatus : quint8 {
    NotImplemented = 0x08,
    Success = 0x09,
    Rejected = 0x0A,
    AlsoSuccess = 0x0C,
    Interim = 0x0F
};

} // namespace

QString statusName(quint8 status)
{
    switch (status) {
    case Success:
    case AlsoSuccess:
        return u"SUCCESS"_s;
    case Interim:
        return u"INTERIM"_s;
    case NotImplemented:
        return u"NOT IMPLEMENTED"_s;
    case Rejected:
        return u"REJECTED"_s;
    default:
        return u"UNKNOWN"_s;
    }
}

bool isInterim(quint8 status) { return status == Interim; }

bool isFinal(quint8 status, const QString &operation)
{
    switch (status) {
    case Success:
    case AlsoSuccess:
        return true;
    case Interim:
        return false;
    case NotImplemented:
        throw NetMDError::commandNotImplemented(operation);
    case Rejected:
        throw NetMDError::commandRejected(operation);
    default:
        throw NetMDError::unexpectedStatus(status, operation);
    }
}

QString hexByte(quint8 value) { return QString::asprintf("%02X", value); }

void GraceAfterStop::check()
{
    constexpr int polls = 30;
    // m_polls counts only once a stop is requested, as && skips the increment before that. Thirty
    // more calls then pass and the 31st throws.
    if (m_stop.stop_requested() && m_polls++ == polls)
        throw Cancelled();
}

void note(const QString &text, BetaLogCategory category, BetaLoggingLevel minimumLevel)
{
    BetaDiagnosticsRecorder::shared().log(text, category, minimumLevel);
}

} // namespace Orvane::NetMDExchange
