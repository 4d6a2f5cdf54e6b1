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

    // Whether there is a disc in the recorder.
    bool isDiscPresent();
    NetMDDiscInfo readDisc(const NetMDDiscReader::Progress &progress, const std::stop_token &stop);

    // The disc is to be read again after these two, also when they fail.
    using Edit = std::function<void(NetMDWriteService &)>;
    void change(const Edit &edit);

    using TransferProgress = std::function<void(const NetMDTransferProgress &)>;
    // Records the tracks after those on the disc, which must still be the one given, and renames it unless
    // the title is empty. The report counts the finished tracks, also when it throws.
    void transfer(const NetMDDiscInfo &disc, std::vector<NetMDEncodedTrack> tracks, const QString &discTitle,
        const NetMDRecordingKeys &keys, const TransferProgress &progress, const std::stop_token &stop,
        NetMDTransferReport &report);

private:
    void withRecorder(const std::function<void()> &operation);
    void reconnect();
    // Returns why one of them is without its title.
    std::optional<NetMDError> recordTracks(std::vector<NetMDEncodedTrack> tracks, int countBefore,
        const NetMDRecordingKeys &keys, const TransferProgress &progress, const std::stop_token &stop,
        NetMDTransferReport &report);
    // After a recording whose last answer is missing: whether the disc has so many tracks. Absent when the
    // recorder can't be asked any more.
    std::optional<bool> hasTracks(int count);

    NetMDTransport m_transport;
    NetMDStatusSnapshot m_status;
    // After a failure nobody knows what the recorder still has to say; a new connection clears that.
    bool m_needsReconnect = false;
};

} // namespace Orvane
