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
    // does so until the audio has arrived; after that the track is finished.
    void record(NetMDEncodedTrack track, int number, const Progress &progress, const std::stop_token &stop);

    // What the track takes on the disc.
    static double requiredSeconds(const NetMDEncodedTrack &track);

private:
    void recordInSession(
        NetMDEncodedTrack track, int number, const Progress &progress, const std::stop_token &stop);
    QByteArray agreeOnSessionKey(const std::stop_token &stop);

    NetMDTransport &m_transport;
    NetMDRecordingKeys m_keys;
};

} // namespace Orvane
