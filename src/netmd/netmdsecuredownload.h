#pragma once

#include "netmdencodedtrack.h"
#include "netmdrecordingkeys.h"
#include "netmdtransport.h"

namespace Orvane {

// Records encoded tracks through the recorder's secure session. Blocks, and throws NetMDError or Cancelled.
class NetMDSecureDownload
{
public:
    using Progress = std::function<void(NetMDTransferProgress::Phase, double fraction)>;

    NetMDSecureDownload(NetMDTransport &transport, NetMDRecordingKeys keys)
        : m_transport(transport)
        , m_keys(std::move(keys))
    {
    }

    // Records one track at the end of the disc. The number, from 1, is for the log. When asked to stop it
    // does so until the audio has arrived; after that the track is finished. Returns why the recorder didn't
    // take the track's title, which leaves the track itself unharmed.
    std::optional<NetMDError> record(
        NetMDEncodedTrack track, int number, const Progress &progress, const std::stop_token &stop);
    // After a failure: the track may be finished all the same, because only the last answer is missing.
    bool mayHaveFinished() const { return m_isFinishing; }

    // What the track takes on the disc, in SP time. Its audio counts, not what its file said of itself.
    static double requiredSeconds(const NetMDEncodedTrack &track);

private:
    std::optional<NetMDError> recordInSession(
        NetMDEncodedTrack track, int number, const Progress &progress, const std::stop_token &stop);
    QByteArray agreeOnSessionKey(const std::stop_token &stop);

    NetMDTransport &m_transport;
    NetMDRecordingKeys m_keys;
    bool m_isFinishing = false;
};

} // namespace Orvane
