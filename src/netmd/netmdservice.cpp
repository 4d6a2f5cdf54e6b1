#include "netmdservice.h"

#include "netmdgroupheader.h"
#include "netmdsecuredownload.h"

#include "logging/betadiagnosticsrecorder.h"

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

void recordDevice(const NetMDDeviceDescriptor &device, const QString &event)
{
    const BetaDiagnosticsRecorder::Device record { device.modelName, device.usb.vendorID,
        device.usb.productID, device.usb.busNumber, device.usb.deviceAddress };
    BetaDiagnosticsRecorder::shared().recordDevice(record, event);
}

} // namespace

NetMDStatusSnapshot NetMDService::refresh()
{
    m_status.discovery = m_transport.discoverDevices();
    const std::vector<NetMDDeviceDescriptor> &found = m_status.discovery.netMDDevices;
    NetMDConnectionState &state = m_status.connectionState;

    if (const NetMDDeviceDescriptor *connected = state.connectedDevice()) {
        if (std::ranges::find(found, connected->id(), &NetMDDeviceDescriptor::id) != found.end())
            return m_status;
        disconnect();
    }
    if (found.empty())
        state = {};
    else if (found.size() == 1)
        state = { NetMDConnectionState::Connecting, found.front(), 1 };
    else
        state = { NetMDConnectionState::MultipleDevices, {}, int(found.size()) };
    return m_status;
}

NetMDStatusSnapshot NetMDService::connect()
{
    if (m_status.connectionState.kind == NetMDConnectionState::Connecting) {
        m_transport.connect(*m_status.connectionState.device);
        m_status.connectionState.kind = NetMDConnectionState::Connected;
        m_needsReconnect = false;
        recordDevice(*m_status.connectionState.device, u"Connect"_s);
    }
    return m_status;
}

NetMDStatusSnapshot NetMDService::disconnect()
{
    if (m_status.connectionState.connectedDevice())
        BetaDiagnosticsRecorder::shared().recordDisconnect();
    m_transport.disconnect();
    m_status.connectionState = {};
    return m_status;
}

template <class Operation>
auto NetMDService::withRecorder(const Operation &operation)
{
    const NetMDDeviceDescriptor *device = m_status.connectionState.connectedDevice();
    if (!device)
        throw NetMDError::noDevice();
    if (m_needsReconnect) {
        m_transport.disconnect();
        m_transport.connect(*device);
        recordDevice(*device, u"Reconnect"_s);
    }
    m_needsReconnect = true;
    auto result = operation();
    m_needsReconnect = false;
    return result;
}

NetMDDiscInfo NetMDService::readDisc(const NetMDDiscReader::Progress &progress, const std::stop_token &stop)
{
    return withRecorder([&] { return NetMDDiscReader(m_transport).read(progress, stop); });
}

NetMDDiscInfo NetMDService::change(const Edit &edit, const NetMDDiscReader::Progress &progress)
{
    return withRecorder([&] {
        NetMDWriteService writing(m_transport);
        edit(writing);
        return NetMDDiscReader(m_transport).read(progress);
    });
}

NetMDDiscInfo NetMDService::transfer(const NetMDDiscInfo &disc, std::vector<NetMDEncodedTrack> tracks,
    const QString &discTitle, const NetMDRecordingKeys &keys, const TransferProgress &progress,
    const std::stop_token &stop, NetMDTransferReport &report)
{
    const bool renames = !discTitle.isEmpty() && discTitle != disc.title;
    // Refuses a title that the disc can't hold before anything is recorded.
    if (renames)
        NetMDGroupHeader::encodeTitle(NetMDGroupHeader::withTitle(disc.rawTitle, discTitle));

    return withRecorder([&] {
        NetMDDiscReader reader(m_transport);
        const NetMDDiscInfo before = reader.read({}, stop);
        if (before.rawTitle != disc.rawTitle || before.tracks != disc.tracks)
            throw NetMDError::discChanged();
        if (!before.canBeWritten())
            throw NetMDError::writeProtected();
        double required = 0;
        for (const NetMDEncodedTrack &track : tracks)
            required += NetMDSecureDownload::requiredSeconds(track);
        if (before.capacity && required > before.capacity->availableSeconds + 1)
            throw NetMDError::insufficientCapacity(required, before.capacity->availableSeconds);

        const int count = int(tracks.size());
        NetMDSecureDownload download(m_transport, keys);
        for (int i = 0; i < count; ++i) {
            const QString title = tracks[size_t(i)].title;
            try {
                throwIfStopped(stop);
                const auto reportPhase = [&](NetMDTransferProgress::Phase phase, double fraction) {
                    progress({ i, count, title, phase, fraction });
                };
                download.record(std::move(tracks[size_t(i)]), i + 1, reportPhase, stop);
                report.recordedTracks = i + 1;
            } catch (const NetMDError &error) {
                throw error.withNote(tr("%1 von %2 Tracks wurden vollständig aufgenommen, „%3“ nicht mehr.")
                                         .arg(i)
                                         .arg(count)
                                         .arg(title));
            }
        }

        progress({ count - 1, count, tracks.empty() ? QString() : tracks.back().title,
            NetMDTransferProgress::FinishingDisc, 0 });
        NetMDDiscInfo after = reader.read();
        if (renames) {
            NetMDWriteService(m_transport).renameDisc(after, discTitle);
            after = reader.read();
        }
        progress({ count, count, {}, NetMDTransferProgress::Finished, 1 });
        return after;
    });
}

} // namespace Orvane
