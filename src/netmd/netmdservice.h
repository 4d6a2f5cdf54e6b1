#pragma once

#include "netmddevice.h"
#include "netmddiscreader.h"
#include "netmdencodedtrack.h"
#include "netmdrecordingkeys.h"
#include "netmdtransport.h"
#include "netmdwriteservice.h"

#include <optional>

namespace Orvane {

struct NetMDConnectionState
{
    enum Kind { NoDevice, Connecting, Connected, MultipleDevices };

    Kind kind = NoDevice;
    // While connecting and connected.
    std::optional<NetMDDeviceDescriptor> device;
    // How many there are; Orvane connects to none of several.
    int deviceCount = 0;

    // The recorder to work with, null in every state but Connected.
    const NetMDDeviceDescriptor *connectedDevice() const { return kind == Connected ? &*device : nullptr; }
    bool operator==(const NetMDConnectionState &) const = default;
};

struct NetMDStatusSnapshot
{
    NetMDDiscoverySnapshot discovery;
    NetMDConnectionState connectionState;

    bool operator==(const NetMDStatusSnapshot &) const = default;
};

// One recorder and what can be done with its disc. Blocks: its functions are called on one SerialQueue. They
// throw NetMDError, or Cancelled when asked to stop.
class NetMDService
{
    Q_DECLARE_TR_FUNCTIONS(NetMDService)

public:
    // The USB access must outlive it.
    explicit NetMDService(Usb &usb)
        : m_transport(usb)
    {
    }

    // Looks which recorders there are. One that stands alone is "connecting" until connect() has succeeded.
    NetMDStatusSnapshot refresh();
    NetMDStatusSnapshot connect();
    NetMDStatusSnapshot disconnect();

    NetMDDiscInfo readDisc(const NetMDDiscReader::Progress &progress, const std::stop_token &stop);

    using Edit = std::function<void(NetMDWriteService &)>;
    // Changes the disc and reads it again.
    NetMDDiscInfo change(const Edit &edit, const NetMDDiscReader::Progress &progress);

    using TransferProgress = std::function<void(const NetMDTransferProgress &)>;
    // Records the tracks after those on the disc, which must still be the one given, renames it unless the
    // title is empty, and reads it again. The report counts the finished tracks, also when it throws.
    NetMDDiscInfo transfer(const NetMDDiscInfo &disc, std::vector<NetMDEncodedTrack> tracks,
        const QString &discTitle, const NetMDRecordingKeys &keys, const TransferProgress &progress,
        const std::stop_token &stop, NetMDTransferReport &report);

private:
    template <class Operation>
    auto withRecorder(const Operation &operation);

    NetMDTransport m_transport;
    NetMDStatusSnapshot m_status;
    // After a failure nobody knows what the recorder still has to say; a new connection clears that.
    bool m_needsReconnect = false;
};

} // namespace Orvane
